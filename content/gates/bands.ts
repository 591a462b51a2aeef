/** Enemies by their kin, as many as take up a space: for dungeons whose fights come in long rows. */
import { FIELD_WIDTH, rowOf } from './enemies';

interface Kin {
  front: string;
  back: string;
  leader: string;
}

const kins = {
  goblins: {
    front: '哥布林窃贼咕叽 铁甲犀 哥布林窃贼咕叽',
    back: '毒牙猎手吱吱 破阵弩手卡卡 战鼓手咚嘎',
    leader: '爆破狂人噼啪',
  },
  wolves: { front: '霜鬃战狼 嗜血鬣狗 狼骑士洛加尔', back: '报丧鸦 疾风隼', leader: '苍狼王芬里斯' },
  elves: {
    front: '幻步舞者米娅 秘银剑士瑟兰',
    back: '林风游侠奈尔 急咏者菲菲 净泉祭司艾莉亚',
    leader: '吟游诗人莉瑞尔',
  },
  church: { front: '赤誓僧人巴托 盾剑卫士格兰', back: '圣光执事路加 见习修女安妮 守墓人莫尔', leader: '审判官赛勒斯' },
  soldiers: {
    front: '扈从托比 盾剑卫士格兰 剑术教官罗德',
    back: '林风游侠奈尔 掌旗官薇拉 学徒琪琪',
    leader: '不灭骑士奥兰多',
  },
  dwarves: { front: '矿镐矮人布洛克 盾墙队长索恩', back: '火枪手葛丽塔 引雷者多纳尔', leader: '大地之心' },
  machines: { front: '百炼机兵 石像艾森', back: '火枪手葛丽塔 雷鳗', leader: '源动机甲零式' },
  swarm: { front: '虫巢幼体 虫巢幼体 战虫堡垒', back: '毒囊虫 爆孢甲虫', leader: '虫巢之母' },
  demons: { front: '小恶魔 血肉苦修者 复仇者卡恩', back: '噬心术士维克多 报丧鸦', leader: '梦魇' },
  dead: { front: '血肉苦修者 石像艾森', back: '守墓人莫尔 迷雾之灵 报丧鸦', leader: '不灭骑士奥兰多' },
  frost: { front: '霜鬃战狼 狼骑士洛加尔', back: '冰晶元素 冰晶元素 疾风隼', leader: '霜语者伊莲' },
  spirits: { front: '石像艾森 铁甲犀', back: '迷雾之灵 冰晶元素 蝶翼小妖', leader: '唤石者伊芙' },
  dragons: { front: '龙血斗士伊格 铁甲犀', back: '引雷者多纳尔 雷鳗', leader: '炉心火龙' },
} satisfies Record<string, Kin>;

export type KinName = keyof typeof kins;

/** Smaller bands go without a leader. */
const LED_SPACE = 36;

/** A wave as `enemies` takes it: those in front and those behind in turn, until no more fit into the space. */
export function band(name: KinName, space: number): string {
  const { leader, ...ranks } = kins[name];
  const lines = { front: [] as string[], back: [] as string[] };
  let left = space;
  const join = (hero: string, rank: keyof typeof lines): boolean => {
    const { Space } = rowOf(hero);
    if (Space > left) return false;
    lines[rank].push(hero);
    left -= Space;
    return true;
  };
  if (space >= LED_SPACE)
    join(`!${leader}`, /Magic|Archer|Auxiliary/.test(rowOf(leader).Profession) ? 'back' : 'front');
  for (let i = 0, joined = true; joined; i++) {
    const next = (rank: string) => rank.split(' ')[i % rank.split(' ').length];
    joined = join(next(ranks.front), 'front');
    joined = join(next(ranks.back), 'back') || joined;
  }
  return [...rows(lines.front), ...rows(lines.back)].join(' / ');
}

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
