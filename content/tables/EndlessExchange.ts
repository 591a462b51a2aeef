import { table } from '../../src/core/tables';
import type { ExchangeRow } from '../../src/shop/purchaseGoods';
import { byId } from '../records';
import Props from './Props';

/** Prop, how many of it, and its price in dust */
const goods: [prop: number, num: number, price: number][] = [
  [9119, 5000, 20],
  [9120, 200, 30],
  [9125, 20, 40],
  [9126, 5, 80],
  [9121, 5, 100],
  [9111, 1, 60],
  [9112, 1, 120],
  [9113, 1, 120],
  [9303, 1, 50],
  [9312, 1, 60],
  [9313, 1, 150],
  [9214, 1, 200],
  [9220, 1, 150],
  [9221, 1, 600],
];

const rows = goods.map(
  ([ID, num, price], i): ExchangeRow => ({
    GSID: i + 1,
    Name: Props[ID].Name,
    Content: [{ type: 'prop', ID, num }],
    Price: { 9932: price },
    // Nothing is limited.
    BundleType: 1,
    SellLimit: 0,
  }),
);

export default table('EndlessExchange', byId(rows));
