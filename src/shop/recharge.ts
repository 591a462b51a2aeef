/** What real money buys: how it is called, priced and limited. */
import { cfgMgr } from '../core/cfgMgr';
import { FormatsEnums } from '../core/constants';
import { dataMgr } from '../core/store/dataMgr';
import { toolMgr } from '../core/toolMgr';
import type { RechargeRow } from './mallRows';

const YUAN_FOR_A_DOLLAR = 6;
const packNames = ['招募礼包', '体力加油包', '符文碎片包', '升星礼包', '卓越礼包', '技能材料包'];

export const inYuan = ({ Price }: RechargeRow): string => `${Math.round(YUAN_FOR_A_DOLLAR * Price)}元`;

/** Packs go by the last character of their id. */
export const packName = ({ GSID }: RechargeRow): string => packNames[Number(GSID.slice(-1)) - 1] ?? '礼包';

/** How many of a pack the player may still buy today */
export function packsLeft({ GSID, DailyLimit = 0 }: RechargeRow): number {
  const day = (time: number) => toolMgr.dateFormat(time, FormatsEnums._YMD);
  const isToday = day(dataMgr.getlastBuyTime() ?? dataMgr.getTime()) === day(dataMgr.getTime());
  return DailyLimit - (isToday ? (dataMgr.getTodayBuy()?.[GSID] ?? 0) : 0);
}

export const limitText = (left: number): string => `限${['零', '一', '两', '三'][left] ?? left}次`;

/** The first purchase of a diamond pack counts double. */
export const isFirst = ({ GSID }: RechargeRow): boolean => !(GSID in (dataMgr.getBuyDiamond() ?? {}));

/** Diamond packs, or gift packs with those that are sold out at the end */
export function packsOf(kind: 'diamond' | 'good'): RechargeRow[] {
  const rows = Object.values(cfgMgr.getData('Recharge'));
  if (kind === 'diamond') return rows.filter(({ rechargeType }) => rechargeType === 1);
  const packs = rows.filter(({ rechargeType }) => rechargeType === 2);
  return [...packs.filter((row) => packsLeft(row) > 0), ...packs.filter((row) => packsLeft(row) <= 0)];
}
