/*
 * Checks the texts of attributes and buffs first, then results that hang on the date. Just the
 * second group runs with a fixed server clock, set before each of its tests and taken away after.
 * The prop table written by the buff test is not put back.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { cfgMgr } from '../cfgMgr';
import { dataMgr } from '../store/dataMgr';
import { toolMgr } from '../toolMgr';

it.each([
  ['pHP1', 0.29, '29%'],
  ['pCTR', 0.125, '12%'],
  ['certainProb2', 125, '12.50%'],
  ['FAR', 125, '12%'],
  ['SPD', 1.5, '1.50'],
  ['HP', 120, 120],
])('shows the attribute %s of %f as %s', (key, value, text) => {
  expect(toolMgr.fixAttriNum(key, value)).toBe(text);
});

it('shows the parameters of a buff by the kind of their key', () => {
  const log = vi.spyOn(console, 'log').mockImplementation(() => {});
  Object.assign(cfgMgr.jsonData, { Props: { 9903: { Name: '金币' } } });
  expect(toolMgr.buffkeyTypeToValue('propID1', 9903)).toBe('金币');
  expect(toolMgr.buffkeyTypeToValue('prob1', 0.07)).toBe('7%');
  expect(toolMgr.buffkeyTypeToValue('value', 3)).toBe(3);
  // Must come before the two calls below, which log a missing prop and an unknown kind.
  expect(log).not.toHaveBeenCalled();
  expect(toolMgr.buffkeyTypeToValue('propID', 1)).toBe('');
  expect(toolMgr.buffkeyTypeToValue('other', 1)).toBe('');
  expect(log).toHaveBeenCalledTimes(2);
  log.mockRestore();
});

describe('by the clock of the server', () => {
  beforeEach(() => {
    vi.spyOn(dataMgr, 'getTime').mockReturnValue(new Date(2024, 4, 15, 10).getTime());
  });
  afterEach(() => vi.restoreAllMocks());

  // 18 years to the day are enough, one day less is not. 31 February is no date, and the 15 digits
  // yield none at first (day 00), so they are read again as 1990-01-01.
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
    vi.spyOn(dataMgr, 'getCreateTime').mockReturnValue(new Date(2024, 4, 13, 23).getTime());
    expect(toolMgr.intervalTime()).toBe(2);
  });
});
