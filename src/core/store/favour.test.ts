import { expect, test } from 'vitest';
import type { FactionRow } from './factionRows';
import { getFavourState } from './favour';

const elves = { FavoRange: { FavosValue: [-1000, -501, 0, 501, 1000] } } as FactionRow;
const none = { active: false, native: false };

test.each([
  ['without flags', none, { '-1200': 1, '-501': 1, '-500': 2, 0: 2, 500: 2, 501: 3, 1200: 3 }],
  ['after a war', { ...none, native: true }, { '-500': 0, '-499': 1, '-251': 1, '-250': 2, 501: 3, 1000: 3 }],
  ['after an alliance', { ...none, active: true }, { '-1000': 1, 249: 2, 250: 3, 499: 3, 500: 4 }],
])('the state of a favour %s', (_when, flags, states) => {
  const favours = Object.keys(states);
  expect(Object.fromEntries(favours.map((favour) => [favour, getFavourState(elves, Number(favour), flags)]))).toEqual(
    states,
  );
});
