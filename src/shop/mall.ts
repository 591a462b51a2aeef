/** What the dark-gold mall offers, for how much, and how many of it the player may still buy. The server goes by the same. */
import { cfgMgr } from '../core/cfgMgr';
import { Constant } from '../core/constants';
import type { Maybe } from '../core/records';
import { dataMgr } from '../core/store/dataMgr';
import { toolMgr } from '../core/toolMgr';
import { type BundleRow, BundleType, type TimeWindow } from './mallRows';

export const LUCKY_CHARM = 9329;
export const POINTS = 9930;
/** Whoever has it has bought the card for good. */
export const FOREVER_CARD = 9920;
/** So many points bring a lucky charm while it is spring. */
export const POINTS_FOR_CHARM = 10;
/** Bundles in a hero zone */
export const ZONE = 3;
const SPRING = 20901;
/** Cards for good go by other props than those with the bundle's id. */
const owned: Record<number, number> = { 20703: FOREVER_CARD, 20704: 9919 };

/** How long what lies in a place of the special offers stays there */
export const slotTimes = ['day', 'day', 'week', 'week', 'month', 'month'] as const;
const WEEK = 7 * Constant.A_DAAY_TIME;
const MONTH = 30 * Constant.A_DAAY_TIME;

const bundleLists = () => cfgMgr.getData('MallSettings').bundles.Settings;

export const isWithin = ({ startTime, endTime }: TimeWindow, now: number): boolean => startTime < now && now < endTime;

export const getSpring = (): TimeWindow => cfgMgr.getData('Bundles')[SPRING]!.limitTime!;

/** What lies today in the six places of the special offers; null where nothing takes turns */
export function getSlotBundles(): Maybe<number>[] {
  const periods = {
    day: Math.floor(toolMgr.dayStart(Date.now()) / Constant.A_DAAY_TIME),
    week: Math.floor(toolMgr.getWeekZeroTime() / WEEK),
    month: Math.floor(toolMgr.getMonthZeroTimen() / MONTH),
  };
  const { Salezone } = bundleLists();
  return slotTimes.map((time, i) => {
    const list = Salezone[i + 1] ?? [];
    return list[periods[time] % list.length] ?? null;
  });
}

/** What is recommended: all that the player doesn't own yet, and one bundle for newcomers */
export function getRecommended(): number[] {
  const { reconew, reconoobbundle } = bundleLists();
  const shown = reconew.filter((id) => dataMgr.getPropNumById(owned[id] ?? id) === 0);
  const first = reconoobbundle.find((id) => !shown.includes(id) && dataMgr.getPropNumById(id) === 0);
  return first === undefined ? shown : [...shown, first];
}

/** How many of a bundle were bought in the time over which its limit runs */
function countBought(id: number | string, type: number): number {
  const { dayBuy, weekBuy, monthBuy } = dataMgr.getDarkShopData() ?? {};
  switch (type) {
    case BundleType.day:
      return dayBuy?.[id] ?? 0;
    case BundleType.week:
      return weekBuy?.[id] ?? 0;
    case BundleType.month:
      return monthBuy?.[id] ?? 0;
    case BundleType.total:
    case BundleType.pass:
      return dataMgr.getPropNumById(id);
    default:
      return 0;
  }
}

/** How many more of a bundle the player may buy; null where nothing limits them */
export function countLeft(id: number | string, { SellLimit, ...row }: Partial<BundleRow>): number | null {
  const type = Number(row.BundleType);
  if (!SellLimit) return null;
  if (type === BundleType.once && dataMgr.getPropNumById(id) > 0) return 0;
  return Math.max(0, SellLimit - countBought(id, type));
}

/** What a bundle costs that is in no hero zone */
export const priceOf = ({ Discount, Price, OriginalPrice }: BundleRow): number =>
  Number(Discount ? Price : OriginalPrice);

/** What part of the price is paid for the next bundle of a hero zone; the record tells which were bought. */
export function getZoneFactor(record: number[]): number {
  const { discount } = cfgMgr.getData('MallSettings').herobundles.Settings;
  return discount[record.filter((step) => step > 0).length] ?? 1;
}
