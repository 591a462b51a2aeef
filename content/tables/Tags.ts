/*
 * Describes the bonds between heroes who share a tag, and expands them into table rows. A bond
 * lists its values by key, one list for each; `row` turns this around, so that each threshold of
 * heroes gets one block with a value for every key. Tags without layers, such as the three body
 * sizes, become rows with a name and a base text alone.
 */
import type { TagRow } from '../../src/core/models/heroRows';
import { table } from '../../src/core/tables';
import { mapValues } from '../records';

interface Bond {
  name: string;
  /** What heroes with the tag are */
  base: string;
  /** What the bond does; names each key of `Effect` once, a key that begins another first */
  text?: string;
  /**
   * How many heroes each layer needs, in rising order. `INFLUENCE` has three entries, so a fourth
   * layer would get an effect and a text but no share in the fight power.
   */
  Layer?: number[];
  /** Values for each layer. Where there is one more, the first counts before the lowest layer is reached. */
  Effect?: Record<string, number[]>;
  /**
   * May be left out, as the wolves do; the row then gets an empty list, not a missing field.
   */
  OnEvent?: string[];
}

/**
 * The keys are the tags themselves and end up in both `GSID` and `Handle`, so renaming one changes
 * both. The lists within one `Effect` must be equally long, even where a value does not change:
 * Goblin repeats 30 for `certainProb1` in both layers.
 */
const bonds: Record<string, Bond> = {
  Human: {
    name: '人类',
    base: '自由城邦的子民，善于抢占先机。',
    text: '开战后calTime秒内，武力、魔力与攻速提升certainProb。',
    Layer: [3, 6, 9],
    Effect: { certainProb: [80, 160, 280], calTime: [900, 1200, 1500] },
    OnEvent: ['onTimeGoes'],
  },
  Goblin: {
    name: '哥布林',
    base: '士气高昂时勇猛，士气低落时跑得飞快。',
    text: '敌人倒下则武力与魔力提升certainProb，同伴倒下则武力与魔力降低certainProb1、攻速提升certainProb2。',
    Layer: [2, 4],
    Effect: { certainProb: [40, 80], certainProb1: [30, 30], certainProb2: [50, 100] },
    OnEvent: ['startBattle', 'onPeopleDead'],
  },
  Elf: {
    name: '精灵',
    base: '林间的古老民族，动作与思绪同样轻快。',
    text: '攻速与能量回复提升certainProb。',
    Layer: [2, 4, 6],
    Effect: { certainProb: [60, 120, 200] },
    OnEvent: ['beforeBattle'],
  },
  Orc: {
    name: '兽人',
    base: '战斗越久，血越热。',
    text: '每过calTime秒，武力与魔力提升certainProb。',
    Layer: [2, 4],
    Effect: { certainProb: [30, 60], calTime: [300, 300] },
    OnEvent: ['onTimeGoes'],
  },
  Demon: {
    name: '恶魔',
    base: '以他人的生命为食。',
    text: '获得calValue‰的生命偷取，击杀时回复calValue1点能量。',
    Layer: [2, 4, 6],
    Effect: { calValue: [60, 110, 180], calValue1: [60, 120, 200] },
    OnEvent: ['onKillHero'],
  },
  Dragon: {
    name: '龙族',
    base: '独行的王者，聚在一起便是天灾。',
    text: '各项属性提升certainProb2，造成的伤害增加、受到的伤害减少certainProb1。',
    Layer: [2, 4],
    Effect: { certainProb1: [0, 100, 200], certainProb2: [50, 100, 150] },
    OnEvent: ['beforeBattle'],
  },
  Spirit: {
    name: '精怪',
    base: '山川风露所化，受命运眷顾。',
    text: '幸运提升certainProb。',
    Layer: [2, 4],
    Effect: { certainProb: [150, 300] },
    OnEvent: ['beforeBattle'],
  },
  Wild: {
    name: '野性',
    base: '荒野的孩子，受伤后更加危险。',
    text: '每失去certainProb的生命，便提升同样比例的物理防御、certainProb1的魔法防御与certainProb2的能量回复。',
    Layer: [2, 4, 6],
    Effect: { certainProb: [100, 100, 100], certainProb1: [60, 100, 150], certainProb2: [30, 50, 80] },
    OnEvent: ['onAfterHurt'],
  },
  Zerg: {
    name: '虫族',
    base: '没有尸体，只有口粮。',
    text: '受到的治疗提升certainProb，附近同伴倒下时，生命提升certainProb1，武力与魔力提升certainProb2。',
    Layer: [3, 6, 9],
    Effect: { certainProb: [100, 200, 300], certainProb1: [40, 70, 110], certainProb2: [30, 60, 100] },
    OnEvent: ['onPeopleDead'],
  },
  Wolfs: {
    name: '狼族',
    base: '狼群的力量在于狼，狼的力量在于狼群。',
    text: '生命、武力、魔力与攻速提升certainProb。',
    Layer: [2, 4, 6],
    Effect: { certainProb: [60, 120, 200] },
  },
  Dwarves: {
    name: '矮人',
    base: '每一面盾都传了三代人。',
    text: '开战时获得相当于生命certainProb的护盾。',
    Layer: [2, 4],
    Effect: { certainProb: [150, 320] },
    OnEvent: ['beforeBattle'],
  },
  Summoner: {
    name: '召唤师',
    base: '从不孤身作战。',
    text: '召唤物保留calValue个天赋与certainProb的符文精通。',
    Layer: [2, 4],
    Effect: { calValue: [0, 2, 4], certainProb: [200, 500, 900] },
    OnEvent: ['beforeSummoning'],
  },
  Warrior: {
    name: '战士',
    base: '阵线的主力。',
    text: '武力提升certainProb。',
    Layer: [2, 4, 6],
    Effect: { certainProb: [80, 160, 280] },
    OnEvent: ['beforeBattle'],
  },
  Archer: {
    name: '射手',
    base: '在敌人够不着的地方取胜。',
    text: '攻速提升certainProb。',
    Layer: [2, 4, 6],
    Effect: { certainProb: [60, 120, 200] },
    OnEvent: ['beforeBattle'],
  },
  Magic: {
    name: '法师',
    base: '脆弱而致命。',
    text: '魔力提升certainProb。',
    Layer: [2, 4, 6],
    Effect: { certainProb: [80, 160, 280] },
    OnEvent: ['beforeBattle'],
  },
  Tank: {
    name: '护卫',
    base: '站在最前面的人。',
    text: '生命提升certainProb。',
    Layer: [2, 4, 6],
    Effect: { certainProb: [100, 200, 350] },
    OnEvent: ['beforeBattle'],
  },
  Assassin: {
    name: '刺客',
    base: '开战时隐去身形，跃至敌阵后方。',
    text: '暴击率提升certainProb，暴伤提升certainProb1。',
    Layer: [2, 4],
    Effect: { certainProb: [100, 200], certainProb1: [200, 450] },
    OnEvent: ['startBattle', 'onTimeGoes'],
  },
  Knight: {
    name: '骑士',
    base: '与同袍共进退。',
    text: '每有一名骑士在场，受到的伤害减少certainProb。',
    Layer: [2, 4],
    Effect: { certainProb: [30, 50] },
    OnEvent: ['beforeBattle'],
  },
  Auxiliary: {
    name: '辅助',
    base: '胜利的另一半。',
    text: '开战时获得certainProb的能量。',
    Layer: [2, 4],
    Effect: { certainProb: [200, 450] },
    OnEvent: ['beforeBattle'],
  },
  Normal: { name: '普通体型', base: '占用两格见方的位置。' },
  Medium: { name: '中等体型', base: '占用三格见方的位置。' },
  Large: { name: '大型体型', base: '占用四格见方以上的位置。' },
  BountyHunter: {
    name: '赏金猎人',
    base: '收了钱，事情就会办妥。',
    text: '击杀时获得certainProb的能量。',
    Layer: [2, 4],
    Effect: { certainProb: [200, 400] },
    OnEvent: ['onKillHero'],
  },
  MaTech: {
    name: '魔导科技',
    base: '一半是齿轮，一半是咒文。',
    text: '开战时射出魔力calMDa的电光。',
    Layer: [2, 4],
    Effect: { calMDa: [1.5, 3] },
    OnEvent: ['startBattle'],
  },
  AlCre: {
    name: '炼金造物',
    base: '被造出来的生命，格外珍惜生命。',
    text: '生命不足certainProb时，恢复certainProb1的生命并提升certainProb2的攻速，冷却calTime秒。',
    Layer: [2, 3],
    Effect: { certainProb: [400, 500], certainProb1: [150, 250], certainProb2: [100, 200], calTime: [1800, 1200] },
    OnEvent: ['onTimeGoes', 'onAfterHurt'],
  },
  Auspicious: {
    name: '祥瑞',
    base: '它们出现的地方，运气总会好起来。',
    text: '全队幸运增加calValue、攻速增加calValue1、暴击率提升certainProb。',
    Layer: [1, 2, 4],
    Effect: { calValue: [10, 20, 40], certainProb: [20, 40, 80], calValue1: [10, 20, 40] },
    OnEvent: ['beforeBattle'],
  },
};

/** What each further layer of a bond adds to the fight power of its heroes. */
const INFLUENCE = [0.05, 0.12, 0.22];

/**
 * `mapValues` calls this with the bond and its key. For Human it gives the handler 'TagHuman' and
 * the blocks 3: { certainProb: 80, calTime: 900 }, 6: { certainProb: 160, calTime: 1200 } and 9: {
 * certainProb: 280, calTime: 1500 }.
 */
function row({ name, base, text, Layer, Effect, OnEvent = [] }: Bond, tag: string): TagRow {
  const common = { GSID: tag, Name: name, Handle: `Tag${tag}`, OnEvent };
  // All three parts are needed for a working bond, so if one is missing the others are dropped
  // without an error. The check also gives the lines below their types, as all three are optional
  // in `Bond`. An empty `Effect` would pass it and then throw at the next line, where there is no
  // first list to measure.
  if (!Layer || !Effect || !text) return { ...common, Intro: { Base: base } };
  // Only the first list is measured and stands for all. Dragon has two layers but three values, so
  // its thresholds are 0, 2 and 4, and a lone dragon already gets the block under 0, with
  // `certainProb1` 0 and `certainProb2` 50. Human has three of each and starts at 3.
  const thresholds = Object.values(Effect)[0].length > Layer.length ? [0, ...Layer] : Layer;
  // Takes one column across all the lists. A list shorter than the first would put undefined into
  // the last block.
  const block = (index: number) => mapValues(Effect, (values) => values[index]);
  // `Layer`, `Influence` and the numbered texts follow the real layers, whereas `Effect` follows
  // `thresholds` and may hold the extra block under 0, which has no text of its own. The same text
  // goes under every layer, since it names keys rather than numbers. Two layers take the
  // influences 0.05 and 0.12. As whole numbers, the keys of `Effect` are enumerated in rising
  // order.
  return {
    ...common,
    Layer,
    Influence: INFLUENCE.slice(0, Layer.length),
    Intro: { Base: base, ...Object.fromEntries(Layer.map((count) => [count, text])) },
    Effect: Object.fromEntries(thresholds.map((count, index) => [count, block(index)])),
  };
}

/**
 * The tag keys stay the keys of the table, so a row is found by the same string as its `GSID`.
 */
export default table('Tags', mapValues(bonds, row));
