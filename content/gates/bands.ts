/** Enemies by their kin, as many as take up a space: for dungeons whose fights come in long rows. */
import { FIELD_WIDTH, rowOf } from './enemies';

/** As `muster` takes them */
const kins = {
  goblins: '哥布林窃贼咕叽 铁甲犀 哥布林窃贼咕叽 毒牙猎手吱吱 破阵弩手卡卡 战鼓手咚嘎 !爆破狂人噼啪',
  wolves: '霜鬃战狼 嗜血鬣狗 狼骑士洛加尔 报丧鸦 疾风隼 !苍狼王芬里斯',
  elves: '幻步舞者米娅 秘银剑士瑟兰 林风游侠奈尔 急咏者菲菲 净泉祭司艾莉亚 !吟游诗人莉瑞尔',
  church: '赤誓僧人巴托 盾剑卫士格兰 圣光执事路加 见习修女安妮 守墓人莫尔 !审判官赛勒斯',
  soldiers: '扈从托比 盾剑卫士格兰 剑术教官罗德 林风游侠奈尔 掌旗官薇拉 学徒琪琪 !不灭骑士奥兰多',
  dwarves: '矿镐矮人布洛克 盾墙队长索恩 火枪手葛丽塔 引雷者多纳尔 !大地之心',
  machines: '百炼机兵 石像艾森 火枪手葛丽塔 雷鳗 !源动机甲零式',
  swarm: '虫巢幼体 虫巢幼体 战虫堡垒 毒囊虫 爆孢甲虫 !虫巢之母',
  demons: '小恶魔 血肉苦修者 复仇者卡恩 噬心术士维克多 报丧鸦 !梦魇',
  dead: '血肉苦修者 石像艾森 守墓人莫尔 迷雾之灵 报丧鸦 !不灭骑士奥兰多',
  frost: '霜鬃战狼 狼骑士洛加尔 冰晶元素 冰晶元素 疾风隼 !霜语者伊莲',
  spirits: '石像艾森 铁甲犀 迷雾之灵 冰晶元素 蝶翼小妖 !唤石者伊芙',
  dragons: '龙血斗士伊格 铁甲犀 引雷者多纳尔 雷鳗 !炉心火龙',
};

export type KinName = keyof typeof kins;

/** Smaller bands go without a leader. */
const LED_SPACE = 36;

/** A wave of a kin as `enemies` takes it. */
export function band(name: KinName, space: number): string {
  return muster(space >= LED_SPACE ? kins[name] : kins[name].replace(/ !.*/, ''), space);
}

/**
 * A wave of those who are named, from the front and from behind in turn, until no more fit into the space. Who stands behind
 * an exclamation mark comes once, and first. Of those who make all others stronger no more than so many helpers of a kind
 * come: their fight power doesn't tell what a dozen of them can do.
 */
export function muster(names: string, space: number, helpers = Number.POSITIVE_INFINITY): string {
  const lines = { front: [] as string[], back: [] as string[] };
  let left = space;
  const join = (hero?: string): boolean => {
    if (!hero || rowOf(hero).Space > left) return false;
    lines[rankOf(hero)].push(hero);
    left -= rowOf(hero).Space;
    return true;
  };
  const heroes = names.split(' ');
  for (const leader of heroes.filter(isLeader)) join(leader);
  const ranks = (['front', 'back'] as const).map((rank) =>
    heroes.filter((hero) => !isLeader(hero) && rankOf(hero) === rank),
  );
  const isWelcome = (hero: string) =>
    !isHelper(hero) || lines[rankOf(hero)].filter((other) => other === hero).length < helpers;
  for (let i = 0, joined = true; joined; i++) {
    const waiting = ranks.map((rank) => rank.filter(isWelcome));
    joined = waiting.map((rank) => join(rank[i % rank.length])).some(Boolean);
  }
  return [...rows(lines.front), ...rows(lines.back)].join(' / ');
}

const isHelper = (hero: string): boolean => rowOf(hero).Profession === 'Auxiliary' || hero === '盾墙队长索恩';
const isLeader = (hero: string): boolean => hero.startsWith('!');
const rankOf = (hero: string) => (/Magic|Archer|Auxiliary/.test(rowOf(hero).Profession) ? 'back' : 'front');

/** Breaks a rank that is wider than the field. */
function rows(heroes: string[]): string[] {
  const lines: string[][] = [];
  let width = FIELD_WIDTH;
  for (const hero of heroes) {
    const { Size } = rowOf(hero);
    if (width + Size > FIELD_WIDTH) {
      lines.push([]);
      width = 0;
    }
    lines.at(-1)!.push(hero);
    width += Size;
  }
  return lines.map((line) => line.join(' '));
}
