import type { RewardEntry } from '../../src/core/records';
import { table } from '../../src/core/tables';
import { contentOf, type Gift } from '../gifts';
import { byId } from '../records';

/** What hangs on each branch: in the first year, and ever after */
const branches: [first: Gift, later: Gift][] = [
  [{ 金币: 20000, 体力: 30 }, { 金币: 30000 }],
  [
    { 钻石: 60, 粗糙符文碎片: 5 },
    { 钻石: 60, 体力: 30 },
  ],
  [{ 艾丽卡的介绍信: 2, 星辉石: 3, 金币: 50000 }, { 艾丽卡的介绍信: 1 }],
  [{ 金雪荆花: 1, 钻石: 100 }, { 突破石: 30 }],
  [{ 符文匣: 1, 炽热矿晶: 5, 星辉石: 5 }, { 粗糙符文碎片: 20 }],
  [{ 天赋匣: 2 }, { 天赋匣: 1 }],
  [{ 神使勋章: 1 }, { 深渊矿晶: 3 }],
  [{ SSR级英雄灵魂: 1, 钻石: 150 }, { SR级英雄灵魂: 1 }],
  [{ 符文自选匣: 1 }, { 符文匣: 1, 钻石: 60 }],
];
const nest: RewardEntry = { type: 'drawPool', ID: 2, num: 1 };

const gifts = branches.map(([first, later]) => [contentOf(first), contentOf(later)]);

export default table(
  'springTreeAwards',
  byId(
    [...gifts, [contentOf({ 不死鸟: 1 }), [nest]]].map(([RewardFirst, RewardAfterFirst], i) => ({
      GSID: i + 1,
      cost: { 9329: 15 },
      RewardFirst: RewardFirst!,
      RewardAfterFirst: RewardAfterFirst!,
    })),
  ),
);
