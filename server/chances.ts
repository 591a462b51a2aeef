/** What chance decides. `random` gives numbers from 0 up to 1, as `Math.random` does. */
import { sum } from '../src/core/sum';

export const pick = <T>(list: T[], random: () => number): T => list[Math.floor(list.length * random())];

/** The key that its weight picks. */
export function pickKey(weights: Record<string, number>, random: () => number): string {
  let left = sum(Object.values(weights)) * random();
  return Object.keys(weights).find((key) => (left -= weights[key]) < 0)!;
}

/** The thing of a list that its weight picks, as a key. */
export const pickWeighted = (things: (string | number)[], weights: number[], random: () => number): string =>
  pickKey(Object.fromEntries(things.map((thing, i) => [thing, weights[i]])), random);

/** A start for the seeded generators, never 0. */
export const newSeed = (random: () => number): number => 1 + Math.floor(233279 * random());
