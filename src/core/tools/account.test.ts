/*
 * Checks age, week and account days against a server clock held at 10:00 on 15 May 2024, a
 * Wednesday, so the expected dates hold on whichever day the tests run.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { dataMgr } from '../store/dataMgr';
import { toolMgr } from '../toolMgr';

beforeEach(() => {
  vi.spyOn(dataMgr, 'getTime').mockReturnValue(new Date(2024, 4, 15, 10).getTime());
});
afterEach(() => vi.restoreAllMocks());

it.each([
  ['11010120060515001X', true],
  ['11010120060516001X', false],
  ['11010120300101001X', false],
  ['11010120060231001X', false],
  ['110101900101001', true],
  ['', false],
])('knows whether the holder of %s is of age', (id, isOfAge) => {
  expect(toolMgr.comFireIdAge(id)).toBe(isOfAge);
});

it('names the week and counts the days of the account', () => {
  expect(toolMgr.getWeekRange()).toBe('2024-05-12 00:00:00-2024-05-18 24:00:00');
  // Counted from midnight of 13 May this is 58 hours, so 2 days; from 23:00 it would be 1.
  vi.spyOn(dataMgr, 'getCreateTime').mockReturnValue(new Date(2024, 4, 13, 23).getTime());
  expect(toolMgr.intervalTime()).toBe(2);
});
