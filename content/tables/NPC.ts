import type { PersonRow } from '../../src/core/store/factionRows';
import { table } from '../../src/core/tables';
import type { Faction } from '../factions';
import { heroId } from '../heroId';
import { byId } from '../records';

/** Heroes who speak for their faction, or for nobody but themselves. */
const heroes: Record<Faction | 'null', string> = {
  adventurers: '剑术教官罗德 扈从托比',
  theocracy: '圣光执事路加 见习修女安妮 审判官赛勒斯',
  goblinTribe: '毒牙猎手吱吱 哥布林窃贼咕叽 爆破狂人噼啪',
  subhuman: '图腾祭司莫卡 狼骑士洛加尔',
  elves: '陨星贤者艾瑟琳 月影侍女露娜 净泉祭司艾莉亚',
  dwarves: '盾墙队长索恩 火枪手葛丽塔 矿镐矮人布洛克',
  undead: '守墓人莫尔 不灭骑士奥兰多',
  dragons: '远古巨龙奥索 龙血斗士伊格',
  demons: '噬心术士维克多 小恶魔 镜中魔影',
  null: '吟游诗人莉瑞尔 醉拳熊猫阿滚 先知阿尔文',
};

/** People who never fight. */
const others: Record<number, [name: string, faction: Faction]> = {
  20001: ['工会女主人艾丽卡', 'adventurers'],
  20002: ['点名的水手长', 'undead'],
};

const person = (GSID: number, Name: string, Organize: string): PersonRow => ({
  GSID,
  Name,
  dialogPic: `${GSID}_1`,
  Organize,
});

const people = [
  ...Object.entries(heroes).flatMap(([faction, names]) =>
    names.split(' ').map((name) => person(Number(heroId(name)), name, faction)),
  ),
  ...Object.entries(others).map(([id, [name, faction]]) => person(Number(id), name, faction)),
];

export default table('NPC', byId(people));
