/**
 * What is new in the mall since the player last looked: red dots on tabs, "new" on cards. The device keeps one record for all
 * players, at every opening and click; the mainland's version shows none of it.
 */
import { cfgMgr } from '../core/cfgMgr';
import { Constant, GameVersion } from '../core/constants';
import { localStorageMgr, type ShoppingApp } from '../core/localStorageMgr';
import { dataMgr } from '../core/store/dataMgr';
import { POINTS } from './mall';

type Flag = 0 | 1;
const flag = (isSo: boolean): Flag => (isSo ? 1 : 0);
const save = (record: ShoppingApp): void => localStorageMgr.setshoppingApp(record);

// Times, by the device's calendar

const dateOf = (time: number): number[] => {
  const date = new Date(time);
  return [date.getFullYear(), date.getMonth(), date.getDate()];
};
const isAlike = (a: number, b: number, parts: number): Flag =>
  flag(`${dateOf(a).slice(0, parts)}` === `${dateOf(b).slice(0, parts)}`);

export const isSameDay = (a: number, b: number): Flag => isAlike(a, b, 3);
export const areTimestampsInSameMonth = (a: number, b: number): Flag => isAlike(a, b, 2);
export const areTimestampsInSameWeek = (a: number, b: number): Flag =>
  flag(!!isAlike(a, b, 1) && getWeekNumber(a) === getWeekNumber(b));

/** The first of January is week 0, the seven days after it week 1, and so on. */
export function getWeekNumber(time: number): number {
  const newYear = new Date(new Date(time).getFullYear(), 0, 1);
  const correction = newYear.getDay() === 0 ? 1 : 8 - newYear.getDay();
  return Math.ceil(Math.floor((time - newYear.getTime() + correction) / Constant.A_DAAY_TIME) / 7);
}

// Lists, compared as texts in order

const inOrder = <T>(list: T[]): T[] => [...list].sort();

export const arraysAreEqual = (a: unknown[], b: unknown[]): Flag =>
  flag(a.length === b.length && `${inOrder(a)}` === `${inOrder(b)}`);

/** What of the current list differs from what stands at the same place of the stored one */
export function compareArrays<T>(stored: unknown[], current: T[]): T[] {
  const before = inOrder(stored);
  return inOrder(current).filter((id, i) => id !== before[i]);
}

// The record

type Part = 'resident' | 'proof';
const parts = {
  resident: { click: 'clickResident', table: 'materialbundle' },
  proof: { click: 'clickProof', table: 'passes' },
} as const;
const periods = {
  day: { flag: 'isClickDay', time: 'dayClickTime', isSame: isSameDay },
  week: { flag: 'isClickWeek', time: 'weekClickTime', isSame: areTimestampsInSameWeek },
  month: { flag: 'isClickMonth', time: 'monthClickTime', isSame: areTimestampsInSameMonth },
} as const;
export type Period = keyof typeof periods;

const configured = (part: Part): number[] => cfgMgr.getData('MallSettings').bundles.Settings[parts[part].table];
const stored = (record: ShoppingApp, part: Part): unknown[] =>
  part === 'resident' ? record.resident.residentBundlesID : record.proof.proofBundlesID;

function store(record: ShoppingApp, part: Part): void {
  const list = [...configured(part)];
  if (part === 'resident') record.resident.residentBundlesID = list;
  else record.proof.proofBundlesID = list;
}

export const showsMarks = (): boolean => dataMgr.getGameVersion() !== GameVersion.Mainland;

/** Compares the record with the day and the tables. Tells which tabs get a dot. */
export function evaluateMarks(now: number): Record<'hero' | Part, boolean> {
  const record = localStorageMgr.getShoppingApp();
  const { special } = record;
  record.isClickHero = isSameDay(record.heroClickTime, now);
  for (const part of ['resident', 'proof'] as const) {
    record[part].isClick = arraysAreEqual(stored(record, part), configured(part));
    record[parts[part].click] = flag(compareArrays(stored(record, part), configured(part)).length > 0);
  }
  for (const period of Object.values(periods)) {
    special[period.flag] = period.isSame(special[period.time], now);
    if (!special[period.flag]) special.clickSpecail = 0;
  }
  save(record);
  return { hero: !record.isClickHero, resident: !record.resident.isClick, proof: !record.proof.isClick };
}

/** Notes that the mall has been opened. Tells whether what it shows today was seen before. */
export function noteOpening(now: number): boolean {
  const record = localStorageMgr.getShoppingApp();
  const { special } = record;
  const wasSeen = !!special.clickSpecail;
  if (!wasSeen) {
    for (const { flag, time } of Object.values(periods)) if (!special[flag]) special[time] = now;
    special.clickSpecail = 1;
    save(record);
  }
  for (const part of ['resident', 'proof'] as const) {
    if (record[parts[part].click] === 1) {
      record[parts[part].click] = 2;
      save(record);
    } else store(record, part);
  }
  return wasSeen;
}

export function noteClosing(): void {
  const record = localStorageMgr.getShoppingApp();
  for (const part of ['resident', 'proof'] as const) {
    if (record[parts[part].click] === 1) record[parts[part].click] = 2;
    else store(record, part);
    save(record);
  }
}

/** Notes that the player has opened a tab. */
export function noteTab(tab: 'hero' | Part): void {
  const record = localStorageMgr.getShoppingApp();
  if (tab === 'hero' ? record.isClickHero : record[tab].isClick) return;
  if (tab === 'hero') Object.assign(record, { heroClickTime: dataMgr.getTime(), isClickHero: 1 });
  else record[tab].isClick = 1;
  save(record);
}

export const isPeriodNew = (period: Period): boolean =>
  showsMarks() && !localStorageMgr.getShoppingApp().special[periods[period].flag];

/** The bundles of a part that the player has not seen there */
export const getNewBundles = (part: Part): number[] =>
  showsMarks() ? compareArrays(stored(localStorageMgr.getShoppingApp(), part), configured(part)) : [];

// Progress points

/** A mark can be claimed, or others were claimed since the player last looked. */
export function hasNewPoints(): boolean {
  const claimed = dataMgr.getDarkShopAcumRecord() ?? [];
  if (!arraysAreEqual(claimed, localStorageMgr.getDarkPointData())) return true;
  const points = dataMgr.getPropNumById(POINTS);
  return cfgMgr.getData('Acum').some(({ point }) => point <= points && !claimed.includes(point));
}

export const notePoints = (): void => localStorageMgr.setDarkPointData([...(dataMgr.getDarkShopAcumRecord() ?? [])]);
