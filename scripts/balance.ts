/**
 * Fights gates of the campaign with sample teams over several seeds and prints how it went: `npx tsx scripts/balance.ts 5010`.
 * The teams are at the level at which they are worth a third more than their foes; the last two columns show how often
 * they win when they are worth as much, and only three fifths.
 */
import { teamPower } from '../content/gates/power';
import { heroId } from '../content/heroId';
import { cfgMgr } from '../src/core/cfgMgr';
import { CURRENCY_ID } from '../src/core/constants';
import { type EnemyRecord, type GateData, zipTool } from '../src/core/gateData';
import { heroMgr } from '../src/core/models/heroMgr';
import type { HeroRecord } from '../src/core/records';
import { sum } from '../src/core/sum';
import { fightGate, percent, place, print } from './trials';

const SEEDS = 6;
/** What a player's team should be worth, against its foes */
const FITTING = 1.3;
const FIRST_SPACE = 40;

/** As players might gather them: as many of each list as the team has room for. */
const teams = [
  '赤誓僧人巴托 扈从托比 民兵里昂 学徒琪琪 见习修女安妮 盾墙队长索恩 守墓人莫尔 剑术教官罗德 圣光执事路加 掌旗官薇拉 盾剑卫士格兰 火枪手葛丽塔 审判官赛勒斯',
  '幻步舞者米娅 林风游侠奈尔 急咏者菲菲 月影侍女露娜 净泉祭司艾莉亚 盾墙队长索恩 秘银剑士瑟兰 霜鬃战狼 吟游诗人莉瑞尔 盾剑卫士格兰 林风游侠奈尔 陨星贤者艾瑟琳 大地之心',
  '铁甲犀 嗜血鬣狗 报丧鸦 雷鳗 疾风隼 盾墙队长索恩 霜鬃战狼 狼骑士洛加尔 图腾祭司莫卡 醉拳熊猫阿滚 引雷者多纳尔 迷雾之灵 石像艾森',
  '爆破狂人噼啪 哥布林窃贼咕叽 战鼓手咚嘎 毒牙猎手吱吱 破阵弩手卡卡 盾墙队长索恩 守墓人莫尔 狼骑士洛加尔 图腾祭司莫卡 火枪手葛丽塔 百炼机兵 复仇者卡恩 驮岩巨龟',
].map((names) => names.split(' ').map(heroId));

const asked = process.argv.slice(2);
print('gate', 'foes', 'space', 'power', 'levels', 'won by team', 'seconds', 'stars', 'even', 'weak');
let space = FIRST_SPACE;
for (const map of Object.keys(cfgMgr.getData('Maps'))) {
  cfgMgr.getData(`Gates${Number(map)}`).forEach((row, index) => {
    if (asked.length === 0 || asked.includes(map)) tryGate(`${map}|${index + 1}`, zipTool.fixGateData(row.Enemies)!);
    space += row.FirstPass[1][CURRENCY_ID.TROOP_Yu_MAX_1] ?? 0;
  });
}

function tryGate(name: string, gate: GateData): void {
  const foe = gate.enemies[1][0];
  /** How the battles of each team end that is worth so many times as much as its foes. */
  const fightWorth = (factor: number) =>
    teams.map((team) => {
      const heroes = trained(team, foe, gate.GCV! * factor);
      return fightGate(gate, heroes, place(heroes), SEEDS);
    });
  const fitting = fightWorth(FITTING);
  const won = fitting.flat().filter(({ isWin }) => isWin);
  const share = (battles: { isWin: boolean }[]) => percent(battles.map(({ isWin }) => isWin));
  print(
    name,
    foe.level,
    space,
    gate.GCV!,
    teams.map((team) => levelOf(trained(team, foe, gate.GCV! * FITTING))).join(' '),
    fitting.map(share).join(' '),
    Math.round(average(won.map(({ frames }) => frames)) / 60),
    average(won.map(({ stars }) => stars.filter(Boolean).length)).toFixed(1),
    share(fightWorth(1).flat()),
    share(fightWorth(0.6).flat()),
  );
}

function levelOf([hero]: HeroRecord[]): number {
  return hero.b[heroMgr.getDataDes().level];
}

/** The team at the lowest level at which it has a fight power; its stars and skills are those of its foes. */
function trained(team: string[], { starLevel, skillLevel }: EnemyRecord, power: number): HeroRecord[] {
  const ids = fill(team);
  const at = (level: number) =>
    ids.map((id) => ({ ...heroMgr.getRawHeroData(id, starLevel, level), a: Array(8).fill(100), s: skillLevel }));
  let level = 1;
  while (level < 80 && teamPower(at(level)) < power) level++;
  return at(level);
}

/** Those heroes of the list who still fit in. */
function fill(team: string[]): string[] {
  let left = space;
  return team.filter((id) => {
    const { Space } = cfgMgr.getHeroesInofById(id);
    if (Space > left) return false;
    left -= Space;
    return true;
  });
}

function average(numbers: number[]): number {
  return sum(numbers) / numbers.length;
}
