/** The reward tracks of the pass: one table for each month to come. */
import type { PassRow } from '../src/activities/activityRows';
import { contentOf, type Gift } from './gifts';
import { byId } from './records';
import { monthsToCome } from './season';

const LEVELS = 40;
const STEP = 100;

/** What takes turns on the way: for everybody, and for who holds the month's paid pass */
const free: Gift[] = [
  { 金币: 10000, 体力: 20 },
  { 突破石: 15, 荧光矿晶: 3 },
  { 知识种子: 5000, 蛛网: 2 },
  { 单属性洗练卷轴·旧: 2, 金币: 8000 },
  { 酒馆水牌: 2, 钻石: 30 },
  { 荧光矿晶: 10, 体力: 20 },
  { 精致符文碎片: 5, 普攻秘卷: 2 },
];
const paid: Gift[] = [
  { 金币: 30000, 钻石: 50 },
  { 突破石: 30, 炽热矿晶: 5 },
  { 知识种子: 15000, 能量秘卷: 3 },
  { 单属性洗练卷轴·新: 2, 钻石: 50 },
  { 完美符文碎片: 2, 体力: 60 },
  { 被动秘卷: 3, 紫雪荆花: 2 },
];
/** At every fifth level, one after another */
const great: [free: Gift, paid: Gift][] = [
  [
    { 艾丽卡的介绍信: 1, 钻石: 50 },
    { 星辉石: 5, 钻石: 200 },
  ],
  [
    { 天赋匣: 1, 钻石: 50 },
    { 艾丽卡的介绍信: 3, 符文匣: 1 },
  ],
  [
    { 星辉石: 3, 突破石: 20 },
    { SR级英雄灵魂: 2, 深渊矿晶: 3 },
  ],
  [
    { 艾丽卡的介绍信: 2, 竞技场入场券: 2 },
    { 单属性洗练卷轴·金: 2, 金雪荆花: 1 },
  ],
  [
    { 全属性洗练书卷·旧: 2, 钻石: 50 },
    { 全属性洗练书卷·金: 1, 钻石: 300 },
  ],
  [
    { SR级英雄灵魂: 1, 符文匣: 1 },
    { 符文自选匣: 1, 星辉石: 8 },
  ],
  [
    { 艾丽卡的介绍信: 2, 钻石: 100 },
    { SSR级英雄灵魂: 1, 天赋匣: 3 },
  ],
];
const last: [free: Gift, paid: Gift] = [
  { 星辉石: 10, 艾丽卡的介绍信: 3 },
  { SSR级英雄灵魂: 2, 暗雪荆花: 1 },
];

function track(month: number): Record<string, PassRow> {
  const levels = Array.from({ length: LEVELS }, (_, i): PassRow => {
    const level = i + 1;
    const turn = <T>(list: T[], place: number) => list[(place + month) % list.length]!;
    const plain: [Gift, Gift] = [turn(free, i), turn(paid, i)];
    const [RewardFree, RewardVIP] = level === LEVELS ? last : level % 5 ? plain : turn(great, level / 5);
    return {
      GSID: level,
      progress: STEP * level,
      RewardFree: contentOf(RewardFree),
      RewardVIP: contentOf(RewardVIP),
    };
  });
  return byId(levels);
}

export const passTables: Record<string, Record<string, PassRow>> = Object.fromEntries(
  monthsToCome.map((month, i) => [`pass${month}`, track(i)]),
);
