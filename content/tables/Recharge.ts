import { table } from '../../src/core/tables';
import type { RechargeRow } from '../../src/shop/mallRows';
import { byId } from '../records';

const diamonds = [60, 300, 680, 1280, 3280, 6480];
const prices = [0.99, 4.99, 9.99, 19.99, 49.99, 99.99];

const packs: [price: number, limit: number, props: RechargeRow['Props']][] = [
  [0.99, 3, { 9214: 2, 9213: 3 }],
  [0.99, 3, { 9904: 120, 9903: 20000 }],
  [1.99, 2, { 9124: 30, 9125: 15, 9126: 5 }],
  [2.99, 2, { 9121: 20, 9221: 1 }],
  [4.99, 1, { 9214: 5, 9121: 10, 9304: 2 }],
  [1.99, 2, { 9111: 15, 9112: 10, 9113: 10 }],
];

export default table(
  'Recharge',
  byId<RechargeRow>([
    ...diamonds.map((count, i) => ({
      GSID: `diamond_${i + 1}`,
      rechargeType: 1,
      Props: { 9902: count },
      Price: prices[i]!,
      Icon: `diamonds${i + 1}`,
    })),
    ...packs.map(([Price, DailyLimit, Props], i) => ({
      GSID: `gift_${i + 1}`,
      rechargeType: 2,
      Props,
      Price,
      Icon: `gift${i + 1}`,
      DailyLimit,
    })),
    { GSID: 'month_daily', Props: { 9902: 100, 9904: 60, 9213: 1 }, Price: 0 },
    { GSID: 'VIP_month', Props: { 9902: 300 }, Price: 4.99 },
    { GSID: 'VIP_forever', Props: { 9920: 1, 9921: 1, 9922: 1 }, Price: 14.99 },
  ]),
);
