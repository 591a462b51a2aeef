/*
 * Checks copies, stored texts and random draws, the last by feeding Math.random fixed values or by
 * asking for results that hold for whatever is drawn.
 */
import { expect, it, vi } from 'vitest';
import { toolMgr } from '../toolMgr';

it('copies plain data deeply and shares functions', () => {
  const f = () => 1;
  const original = { list: [1, undefined, { a: [true, false] }], f, none: null };
  const copy = toolMgr.clone(original);
  expect(copy).toEqual({ list: [1, null, { a: [true, false] }], f, none: null });
  expect(copy.list[2]).not.toBe(original.list[2]);
  expect(toolMgr.clone(undefined)).toBeNull();
});

it('keeps a stored text that is not JSON', () => {
  const log = vi.spyOn(console, 'log').mockImplementation(() => {});
  expect(toolMgr.fixToObj('{"a":[1]}')).toEqual({ a: [1] });
  expect(toolMgr.fixToObj('parr')).toBe('parr');
  expect(log).toHaveBeenCalledWith('catch : ', expect.any(SyntaxError));
  log.mockRestore();
});

// Of [0, 4), 0.3 draws 1 and 0.5 draws 2. The 2 is refused each time, the 1 just as the very first
// draw, so in the third row a second 1 stands.
it.each([
  [false, [0.5, 0.3], 1],
  [true, [0.3, 0.5, 0.8], 3],
  [true, [0.3, 0.3], 1],
  [true, [0.5, 0.3], 1],
])('draws again for 2, and at first for 1 (%s): %j', (alsoOne, randoms, drawn) => {
  const random = vi.spyOn(Math, 'random');
  for (const value of randoms) random.mockReturnValueOnce(value);
  expect(toolMgr.getRandomNoSame(1, 2, 0, 4, alsoOne)).toBe(drawn);
  expect(random).toHaveBeenCalledTimes(randoms.length);
  random.mockRestore();
});

it('draws whole numbers from a range that is too small as well', () => {
  // The range holds nothing but the excluded 5, so it is returned rather than drawn again without
  // end.
  expect(toolMgr.getRandomNoSame(-1, 5, 5, 6)).toBe(5);
  expect(toolMgr.getRandomNoSameAndNum(9, 2, 5).sort()).toEqual([2, 3, 4]);
  expect(toolMgr.getRandomNoSameAndNum(2, 3, 3)).toEqual([]);
});
