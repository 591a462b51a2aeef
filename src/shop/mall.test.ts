import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { enterAs } from '../../tests/support/player';
import { loadTables } from '../../tests/support/tables';
import { cfgMgr } from '../core/cfgMgr';
import { GameVersion } from '../core/constants';
import { localStorageMgr } from '../core/localStorageMgr';
import { dataMgr } from '../core/store/dataMgr';
import { countdownText, timeLeft } from './bundleTime';
import { countLeft, getRecommended, getSlotBundles } from './mall';
import {
  areTimestampsInSameMonth,
  areTimestampsInSameWeek,
  arraysAreEqual,
  compareArrays,
  evaluateMarks,
  getNewBundles,
  getWeekNumber,
  hasNewPoints,
  isPeriodNew,
  isSameDay,
  noteClosing,
  noteOpening,
  notePoints,
  noteTab,
} from './mallMarks';
import type { BundleRow, MallSettings } from './mallRows';

const at = (year: number, month: number, day: number, hour = 0) => new Date(year, month - 1, day, hour);
let lists: MallSettings['bundles']['Settings'];

beforeAll(loadTables);
beforeEach(() => {
  enterAs();
  vi.useRealTimers();
  lists = structuredClone(cfgMgr.getData('MallSettings').bundles.Settings);
  vi.spyOn(cfgMgr.getData('MallSettings').bundles, 'Settings', 'get').mockReturnValue(lists);
});

it('takes turns by the day, by weeks that begin on Sunday, and by months of 30 days', () => {
  vi.stubEnv('TZ', 'Asia/Shanghai');
  const periods = Array.from({ length: 100000 }, (_, i) => i);
  lists.Salezone = { 1: periods, 3: periods, 5: periods, 6: [] };
  const slots = (year: number, month: number, day: number) => {
    vi.setSystemTime(at(year, month, day, 12));
    const [byDay, , byWeek, , byMonth, none] = getSlotBundles();
    expect(none).toBeNull();
    return [byDay!, byWeek!, byMonth!] as const;
  };
  const monday = slots(2024, 1, 1);
  expect([monday[0] % 3, monday[1] % 2]).toEqual([0, 1]);
  expect(slots(2024, 1, 6)).toEqual([monday[0] + 5, monday[1], monday[2]]);
  expect(slots(2024, 1, 7)).toEqual([monday[0] + 6, monday[1] + 1, monday[2]]);
  const months = [slots(2027, 7, 9), slots(2027, 8, 9), slots(2033, 2, 9), slots(2033, 3, 9)];
  expect(months.map(([, , month]) => month)).toEqual([699, 701, 768, 768]);
  vi.unstubAllEnvs();
});

it('recommends what the player does not own, and one bundle for newcomers', () => {
  Object.assign(lists, { reconew: [20703, 20401, 20001], reconoobbundle: [20001, 20002, 20003] });
  expect(getRecommended()).toEqual([20703, 20401, 20001, 20002]);
  Object.assign(dataMgr.playerData.PropsBag, { 9920: 1, 20001: 1, 20002: 1 });
  expect(getRecommended()).toEqual([20401, 20003]);
});

it.each([
  [{ SellLimit: 3, BundleType: 1 }, 1],
  [{ SellLimit: 3, BundleType: 2 }, 0],
  [{ SellLimit: 3, BundleType: 3 }, 3],
  [{ SellLimit: 3, BundleType: 4 }, 2],
  [{ SellLimit: 3, BundleType: 5 }, 0],
  [{ SellLimit: 3, BundleType: 0 }, 3],
  [{ BundleType: 5 }, null],
])('of %j %s are left', (row, left) => {
  Object.assign(dataMgr.playerData.PropsBag, { 7: 1 });
  dataMgr.refreshDarkShopData({ dayBuy: { 7: 2 }, weekBuy: { 7: 4 }, monthBuy: {} } as any);
  expect(countLeft(7, row as BundleRow)).toBe(left);
});

it.each([
  ['day', at(2024, 1, 6, 22), '00天02时00分00秒'],
  ['week', at(2024, 1, 7, 12), '00天12时00分00秒'],
  ['week', at(2024, 1, 8), '07天00时00分00秒'],
  ['month', at(2024, 2, 28), '02天00时00分00秒'],
] as const)('a %s from %s on lasts %s', (period, now, text) => {
  expect(countdownText(timeLeft(period, now))).toBe(text);
});

it('tells in its own way that the time is over', () => {
  expect([countdownText(0), countdownText(-5, 'date'), countdownText(61_400, 'date')]).toEqual([
    '00天00时00分00秒',
    '00日00时00分00秒',
    '00天00时01分01秒',
  ]);
});

it.each([
  [isSameDay, at(2024, 5, 1), at(2024, 5, 1, 23), 1],
  [isSameDay, at(2024, 5, 1, 23), at(2024, 5, 2), 0],
  [areTimestampsInSameWeek, at(2024, 1, 1), at(2024, 1, 2, 1), 0],
  [areTimestampsInSameWeek, at(2024, 1, 2, 1), at(2024, 1, 8, 1), 1],
  [areTimestampsInSameWeek, at(2023, 12, 31), at(2024, 1, 1), 0],
  [areTimestampsInSameMonth, at(2024, 5, 1), at(2024, 5, 31), 1],
  [areTimestampsInSameMonth, at(2023, 5, 1), at(2024, 5, 1), 0],
])('%o compares %s with %s', (compare, a, b, isSame) => {
  expect(compare(a.getTime(), b.getTime())).toBe(isSame);
});

it('counts weeks from the second of January', () => {
  const days = [at(2024, 1, 1), at(2024, 1, 8), at(2024, 1, 9, 1)];
  expect(days.map((day) => getWeekNumber(day.getTime()))).toEqual([0, 1, 2]);
});

it('takes lists for equal that differ only in their order', () => {
  expect([arraysAreEqual([1, 2], [2, 1]), arraysAreEqual([1], [1, 1]), arraysAreEqual([1], [2])]).toEqual([1, 0, 0]);
});

it('finds what is new by its place in the list', () => {
  expect([compareArrays([10, 30], [10, 20, 30]), compareArrays([9, 10], [10, 9]), compareArrays([1], [])]).toEqual([
    [20, 30],
    [],
    [],
  ]);
});

it('marks what the player has not seen yet, and not in the mainland', () => {
  localStorageMgr.init();
  const now = at(2024, 5, 1, 9).getTime();
  expect([isPeriodNew('day'), getNewBundles('proof')]).toEqual([false, []]);
  dataMgr.setGameVersion(GameVersion.International);
  const visit = (time: number) => [evaluateMarks(time), isPeriodNew('day'), isPeriodNew('month'), noteOpening(time)];
  const all = (isNew: boolean) => ({ hero: isNew, resident: isNew, proof: isNew });
  expect(visit(now)).toEqual([all(true), true, true, false]);
  expect(getNewBundles('resident')).toEqual(lists.materialbundle);
  for (const tab of ['hero', 'resident', 'proof'] as const) noteTab(tab);
  noteClosing();
  vi.setSystemTime(now);
  noteTab('hero');
  expect(visit(now + 60_000)[0]).toMatchObject({ resident: false, proof: false });
  expect(getNewBundles('resident')).toEqual([]);
  const [, isNewDay, isNewMonth] = visit(now + 86400_000);
  expect([isNewDay, isNewMonth]).toEqual([true, false]);
  lists.materialbundle.push(99999);
  expect(visit(now + 86460_000)[0]).toMatchObject({ resident: true, proof: false });
  dataMgr.setGameVersion(GameVersion.Mainland);
});

it('calls to the points that wait, until the player has looked', () => {
  localStorageMgr.init();
  expect(hasNewPoints()).toBe(false);
  Object.assign(dataMgr.playerData.PropsBag, { 9930: 100 });
  expect(hasNewPoints()).toBe(true);
  dataMgr.setDarkShopAcumRecord([100]);
  expect(hasNewPoints()).toBe(true);
  notePoints();
  expect(hasNewPoints()).toBe(false);
});
