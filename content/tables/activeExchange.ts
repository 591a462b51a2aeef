import { table } from '../../src/core/tables';
import type { ExchangeRow } from '../../src/shop/purchaseGoods';
import { contentOf, type Gift } from '../gifts';
import { byId } from '../records';

const COIN = 9934;
const CHEST = 9935;
const [account, day] = [1, 2];

type Sketch = [gift: Gift, currency: number, price: number, limitOver: number, limit: number];

/** What thunder has left lying around */
const goods: Sketch[] = [
  [{ 雷光装备箱: 1 }, COIN, 600, account, 3],
  [{ 引雷之针: 1 }, CHEST, 2, account, 1],
  [{ 御风之靴: 1 }, CHEST, 2, account, 1],
  [{ 贯甲长枪: 1 }, CHEST, 3, account, 1],
  [{ 引雷者多纳尔: 1 }, COIN, 500, account, 1],
  [{ 雷鸣石: 1 }, COIN, 60, account, 10],
  [{ 艾丽卡的介绍信: 1 }, COIN, 80, account, 10],
  [{ 星辉石: 1 }, COIN, 30, account, 20],
  [{ 完美符文碎片: 1 }, COIN, 30, account, 20],
  [{ 深渊矿晶: 1 }, COIN, 40, account, 10],
  [{ 天赋匣: 1 }, COIN, 60, day, 1],
  [{ 体力: 60 }, COIN, 30, day, 2],
  [{ 金币: 20000 }, COIN, 20, day, 3],
];

export default table(
  'activeExchange',
  byId(
    goods.map(
      ([gift, currency, price, BundleType, SellLimit], i): ExchangeRow => ({
        GSID: i + 1,
        Name: Object.keys(gift)[0]!,
        Content: contentOf(gift),
        Price: { [currency]: price },
        BundleType,
        SellLimit,
      }),
    ),
  ),
);
