import { expect, it, vi } from 'vitest';
import { SEEDTYPE } from '../constants';
import { toolMgr } from '../toolMgr';

it('starts the first ten slots at 1 to 10 and any other at 4117', () => {
  expect(toolMgr.seededRandom(3)).toBe(86501 / 233280);
  const first = toolMgr.seededRandom('new slot');
  toolMgr.setSeed('new slot', 4117);
  expect(toolMgr.seededRandom('new slot')).toBe(first);
});

it('counts a maximum of 0 as 1 and refuses a reversed range without a draw', () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  toolMgr.setSeed(SEEDTYPE.hero, 5);
  expect(toolMgr.seededRandom(SEEDTYPE.hero, 5, 3)).toBeUndefined();
  expect(error).toHaveBeenCalledWith('Wrong Method Use! max: %d, min: %d', 3, 5);
  expect(toolMgr.seededRandom(SEEDTYPE.hero, 0, 0)).toBe(((9301 * 5 + 49297) % 233280) / 233280);
  error.mockRestore();
});

it('keeps fractions of a seed, takes seeds as text and steps the high draw alike', () => {
  toolMgr.setSeed(SEEDTYPE.rune, '0.5');
  expect(toolMgr.seededRandom(SEEDTYPE.rune)).toBe((9301 * 0.5 + 49297) / 233280);
  toolMgr.setSeed(SEEDTYPE.rune, 4);
  expect(toolMgr.highSeededRandom(SEEDTYPE.rune)).toBe(Math.round((1e8 * 86501) / 233280));
});

it('curves a flight the same way for the same seed, from start to end', () => {
  const [from, to] = [
    { x: 0, y: 0 },
    { x: 100, y: 50 },
  ];
  expect(toolMgr.bezier(0, from, to, 7)).toEqual(from);
  expect(toolMgr.bezier(1, from, to, 7)).toEqual(to);
  const middle = toolMgr.bezier(0.5, from, to, 7);
  toolMgr.seededRandom(SEEDTYPE.defult);
  expect(toolMgr.bezier(0.5, from, to, 7)).toEqual(middle);
  expect(toolMgr.bezier(0.5, from, to, 8)).not.toEqual(middle);
});
