import { expect, it } from 'vitest';
import type { RuneRecord } from '../core/records';
import { sortRunes } from './runeLists';

const rune = (name: string, star: number, level: number, m = {}, e = {}): RuneRecord => ({
  b: [name, null, null, 0, 1, star, level, 0],
  m,
  e,
});

it.each([
  ['level', true, 'b c a d'],
  ['level', false, 'd c a b'],
  ['star', true, 'b d c a'],
  // Main and extra attribute count together; equal ones swap each time they meet.
  ['PATT', true, 'c a b d'],
])('by %s (descending: %s) they come as %s', (key, descending, names) => {
  const runes = [
    rune('a', 3, 5, { PATT: 10 }),
    rune('b', 5, 9),
    rune('c', 3, 5, { PATT: 6 }, { PATT: 6, HP: 90 }),
    rune('d', 4, 1),
  ];
  const sorted = sortRunes(runes, key, descending).map(({ b }) => b[0]);
  expect(sorted.join(' ')).toBe(names);
});
