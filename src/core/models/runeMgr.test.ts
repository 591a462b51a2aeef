/*
 * Pins the rolls, strengthening and values of runes to exact numbers from the small game loaded
 * before each test. A fixed seed must give the same record every time, so a draw added, dropped or
 * moved can show up as a changed attribute. Spies and mocks are undone after each test, so a
 * forced draw can't leak into the next one.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { loadSmallGame } from '../../../tests/support/smallGame';
import { toolMgr } from '../toolMgr';
import { runeMgr } from './runeMgr';

beforeEach(loadSmallGame);
afterEach(() => {
  vi.restoreAllMocks();
});

it.each([
  [1, 1, { PATT: 20 }, { HP: 20, PATT: 1 }],
  [2, 2, { HP: 40 }, { HP: 40, PATT: 2, MATT: 2 }],
  [3, 3, { LUCK: 60 }, { HP: 60, PATT: 3, MATT: 3 }],
  [4, 4, { pCTR: 80 }, { HP: 120, PATT: 4, MATT: 4 }],
  [5, 1, { PATT: 100 }, { HP: 150, PATT: 5, MATT: 5, SPD: 10 }],
])('rolls a rune of %i stars for direction %i', (star, direc, m, e) => {
  runeMgr.init();
  expect(runeMgr.getRune(4002, star, direc, 10, 7)).toEqual({ b: [4002, null, null, 0, direc, star, 10, 0], m, e });
});

// The main value is 50 + 5 × level, so level 15 gives 125; below level 3, or without a level, the
// rune stays at level 1 with 50. Calls are counted because repeated keys merge in `e`: three
// opening extras, then one more by level 3 and five by level 15.
it.each([
  [undefined, 1, 50, 3],
  [2, 1, 50, 3],
  [3, 3, 65, 4],
  [5, 5, 75, 4],
  [6, 6, 80, 5],
  [15, 15, 125, 8],
])('strengthens a rune of level %s', (level, shown, value, extras) => {
  const added = vi.spyOn(runeMgr, 'setRuneExtraAttri');
  const rune = runeMgr.getRune(4001, 5, 1, level, 7);
  expect([rune.b[6], rune.m, added.mock.calls.length]).toEqual([shown, { PATT: value }, extras]);
});

// Without a main attribute the roll stops before strengthening, so the rune stays at level 1
// though 10 was asked for, but it keeps its opening extras.
it('leaves a rune without a main attribute where none is configured', () => {
  const logged = vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(toolMgr, 'seededRandom').mockReturnValue(0.9);
  expect(runeMgr.getRune(4001, 3, 4, 10, 7)).toEqual({ b: [4001, null, null, 0, 4, 3, 1, 0], m: {}, e: { SPD: 12 } });
  expect(logged).toHaveBeenCalledWith('mainAttri  : ', 'pCTD', '; runeStar : ', 3);
});

// Empty places and the text 'null' give no rune yet still use up a direction; for an object the
// order of its entries counts.
it('gives runes of a list the direction of their place', () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const recipe = { type: 4001, starLevel: 2, strengthLevel: 0, randSeed: 5 };
  const directions = (list: Parameters<typeof runeMgr.countRunesList>[0]) =>
    runeMgr.countRunesList(list).map((rune) => runeMgr.getRuneDirec(rune));
  expect(directions([recipe, null, recipe, recipe])).toEqual([1, 3, 4]);
  expect(directions({ rune1: 'null' as unknown as null, rune2: recipe })).toEqual([2]);
});

it('draws a random rune by its star; the lowest draw of all counts as direction 1', () => {
  expect(runeMgr.getRandomRuneByStar(3, 3)).toEqual({
    b: [4001, null, null, 0, 1, 3, 1, 0],
    m: { MATT: 30 },
    e: { MATT: 3 },
  });
  vi.spyOn(toolMgr, 'seededRandom').mockReturnValue(0);
  expect(runeMgr.getRuneDirec(runeMgr.getRandomRuneByStar(3, 3))).toBe(1);
});

it('values a rune as food by star, level and experience', () => {
  const rune = runeMgr.getRawRuneData(4001, 1, 3, 2);
  rune.b[7] = 5;
  expect(runeMgr.getRuneExp(rune)).toBe(38); // 20 + half of 10 + 20 + 5, halves upward
  // Level 0 has no strengthening costs to count, which leaves just the 20 of three stars.
  expect(runeMgr.getRuneExp(runeMgr.getRawRuneData(4001, 1, 3, 0))).toBe(20);
});

it('sums the attributes of runes', () => {
  const rune = (m: Record<string, number>, e = {}) => ({ ...runeMgr.getRawRuneData(4001), m, e });
  const runes = [rune({ HP: 10 }, { SPD: 2, HP: 1 }), null, rune({}, { SPD: 3 })];
  expect(runeMgr.countRuneTotalAttri(runes)).toEqual({ HP: 11, SPD: 5 });
});
