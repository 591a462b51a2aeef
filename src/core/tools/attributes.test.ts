/*
 * Checks the texts that attribute and buff values turn into, with a prop table set by the test
 * itself.
 */
import { expect, it, vi } from 'vitest';
import { cfgMgr } from '../cfgMgr';
import { toolMgr } from '../toolMgr';

// Shares are cleared of binary dust and then cut, so 0.29 gives 29% and 0.125 gives 12%; HP has no
// display and stays a number.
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
  expect(log).not.toHaveBeenCalled();
  expect(toolMgr.buffkeyTypeToValue('propID', 1)).toBe('');
  expect(toolMgr.buffkeyTypeToValue('other', 1)).toBe('');
  expect(log).toHaveBeenCalledTimes(2);
  log.mockRestore();
});
