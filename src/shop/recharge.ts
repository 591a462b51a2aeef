/** What real money buys: how it is called, priced and limited. */

import { cfgMgr } from '../core/cfgMgr';
import { FormatsEnums } from '../core/constants';
import { dataMgr } from '../core/store/dataMgr';
import { toolMgr } from '../core/toolMgr';
import { labelKit } from '../i18n/labelKit';
import { languageMgr } from '../i18n/languageMgr';
import type { RechargeRow } from './mallRows';

const YUAN_FOR_A_DOLLAR = 6;
/** The last character of a pack's id tells which it is. */
const packNames = (['pack1', 'pack2', 'pack3', 'pack4', 'pack5', 'pack6'] as const).map(
  (pack) => `page_shoppingApp.${pack}` as const,
);

export const inYuan = ({ Price }: RechargeRow): string =>
  `${Math.round(YUAN_FOR_A_DOLLAR * Price)}${labelKit.text('page_shoppingApp.yuan')}`;

/** Packs go by the last character of their id. */
export const packName = ({ GSID }: RechargeRow): string =>
  labelKit.text(packNames[Number(GSID.slice(-1)) - 1] ?? 'page_shoppingApp.btnGift');

/** How many of a pack the player may still buy today */
export function packsLeft({ GSID, DailyLimit = 0 }: RechargeRow): number {
  const day = (time: number) => toolMgr.dateFormat(time, FormatsEnums._YMD);
  const isToday = day(dataMgr.getlastBuyTime() ?? dataMgr.getTime()) === day(dataMgr.getTime());
  return DailyLimit - (isToday ? (dataMgr.getTodayBuy()?.[GSID] ?? 0) : 0);
}

export const limitText = (left: number): string =>
  `${labelKit.text('page_shoppingApp.atMost')}${countWord(left)}${labelKit.text('page_shoppingApp.times')}`;

const countWord = (left: number): string | number =>
  (languageMgr.getLanguage() === 'zn' && ['零', '一', '两', '三'][left]) || left;

/** The first purchase of a diamond pack counts double. */
export const isFirst = ({ GSID }: RechargeRow): boolean => !(GSID in (dataMgr.getBuyDiamond() ?? {}));

/** Diamond packs, or gift packs with those that are sold out at the end */
export function packsOf(kind: 'diamond' | 'good'): RechargeRow[] {
  const rows = Object.values(cfgMgr.getData('Recharge'));
  if (kind === 'diamond') return rows.filter(({ rechargeType }) => rechargeType === 1);
  const packs = rows.filter(({ rechargeType }) => rechargeType === 2);
  return [...packs.filter((row) => packsLeft(row) > 0), ...packs.filter((row) => packsLeft(row) <= 0)];
}
