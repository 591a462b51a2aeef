import { beforeEach, expect, it, vi } from 'vitest';
import type { Stage } from '../core/store/factionRows';
import { branchAt, findReward, type PlayedEvent } from './eventPaths';

beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => {}));

const Stages: Stage[] = [
  [3, 1, 2],
  [1, '……', 2],
  [2, 10301, '……', 3],
  [3, 3],
  [4, 1],
  [5, '1*4', '1*6'],
  [8, 1, 'won', 'lost'],
  [1, '……', 99],
  [1, '……', 8],
];
const event = { Stages, Choices: { 1: ['', 1], 2: ['', 5], 3: ['', 4] }, Awards: [{}, { favo: { elves: 5 } }] };

it.each([
  ['through lines and a single answer', 1, { favo: { elves: 5 } }],
  ['not beyond a choice', 0, null],
  ['not beyond chance', 5, null],
  ['not beyond a battle', 6, null],
  ['nowhere from a step that leads out of the event', 7, null],
  ['nowhere in a circle', 8, null],
])('an answer foretells its result %s', (_, step, award) => {
  expect(findReward(event as unknown as PlayedEvent, step)).toEqual(award);
});

it.each([
  [0, 7],
  [0.29, 7],
  [0.3, 9],
  [0.99, 9],
])('chance %d leads to step %d', (draw, step) => {
  expect(branchAt(['30*7', '70*9'], draw)).toBe(step);
});

it('chance leads nowhere without a weight', () => {
  expect(branchAt(['0*7', '0*9'], 0.5)).toBeUndefined();
});
