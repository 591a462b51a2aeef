import { table } from '../../src/core/tables';
import type { ExchangeRow } from '../../src/shop/purchaseGoods';
import { contentOf, type Gift } from '../gifts';
import { byId } from '../records';

const BADGE = 9537;

/** By how long a limit runs, what is sold: its price in badges, and how often. The number of a ware is its place here. */
const wares: [kind: number, gift: Gift, price: number, limit?: number][] = [
  [1, { 随机SSR英雄: 1 }, 1500, 1],
  [1, { 随机SR英雄: 1 }, 400, 3],
  [4, { SSR级英雄灵魂: 1 }, 1200, 1],
  [4, { 全属性洗练书卷·新: 1 }, 300, 4],
  [3, { 艾丽卡的介绍信: 1 }, 120, 5],
  [3, { 星辉石: 10 }, 100, 5],
  [3, { SR级英雄灵魂: 1 }, 260, 2],
  [3, { 被动秘卷: 1 }, 80, 5],
  [2, { 体力: 60 }, 40, 2],
  [2, { 悬赏挑战券: 1 }, 50, 1],
  [2, { 突破石: 100 }, 30, 3],
  [5, { 知识种子: 5000 }, 20],
  [5, { 金币: 10000 }, 15],
];

export default table(
  'loopExchange',
  byId(
    wares.map(([BundleType, gift, price, SellLimit = 0], i): ExchangeRow => {
      const [Name] = Object.keys(gift);
      return { GSID: i + 1, Name: Name!, Content: contentOf(gift), Price: { [BADGE]: price }, BundleType, SellLimit };
    }),
  ),
);
