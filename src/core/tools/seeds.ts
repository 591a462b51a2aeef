/**
 * The seeded generator: a slot per feature, each an independent stream that the game server computes alike.
 * Plain double arithmetic on purpose: seeds may be large or have fractions.
 */
import type { Point } from '../../engine';
import { SEEDTYPE } from '../constants';
import { cubic, normalize } from './geometry';

type Slot = number | string;

const EMPTY_SLOT_SEED = 4117;
/** States lie below this. */
export const SEED_RANGE = 233280;

/** The ten first slots start at 1 to 10; any other is empty until it is seeded or drawn from. */
const slots: Record<Slot, number | undefined> = Object.fromEntries([1, 2, 3, 4, 5, 6, 7, 8, 9, 10].entries());

/** Seeds a slot; a missing seed empties it. */
export function setSeed(slot: Slot, seed?: number | string | null): void {
  slots[slot] = seed === undefined || seed === null ? undefined : Number(seed);
}

/** A real number in [min, max). A maximum of 0 counts as 1. Nothing is drawn when the maximum lies below the minimum. */
export function seededRandom(slot: Slot, min = 0, max = 1): number {
  const low = min || 0;
  const high = max || 1;
  if (high < low) {
    console.error('Wrong Method Use! max: %d, min: %d', high, low);
    return undefined!;
  }
  const state = nextSeed(slots[slot] ?? EMPTY_SLOT_SEED);
  slots[slot] = state;
  return low + (state / SEED_RANGE) * (high - low);
}

/** A whole number below 100,000,000, from a slot that its caller has seeded. */
export function highSeededRandom(slot: Slot): number {
  const state = nextSeed(slots[slot]!);
  slots[slot] = state;
  return Math.round((100000000 * state) / SEED_RANGE);
}

export function nextSeed(state: number): number {
  const next = 9301 * state + 49297;
  // Whole numbers divide ten times faster. Only the seed with which a stream begins may be larger, or have a fraction.
  const whole = next >>> 0;
  return whole === next ? whole % SEED_RANGE : next % SEED_RANGE;
}

/** The point at `t` (0 to 1) of a curved flight; the same seed always gives the same curve. */
export function bezier(t: number, start: Point, end: Point, seed: number): Point {
  if (t > 1) console.error('t 大于1');
  setSeed(SEEDTYPE.defult, seed);
  const side = seededRandom(SEEDTYPE.defult) > 0.5 ? 1 : -1;
  const bend = seededRandom(SEEDTYPE.defult, 0, 0.8);

  const way = { x: end.x - start.x, y: end.y - start.y };
  const u = normalize(way);
  const l = bend * (way.x ** 2 + way.y ** 2) ** 0.5;
  const c1 = { x: start.x + side * u.y * l, y: start.y - side * u.x * l };
  const c2 = { x: c1.x + (u.x * l) / 2, y: c1.y + (u.y * l) / 2 };

  return { x: cubic(t, start.x, c1.x, c2.x, end.x), y: cubic(t, start.y, c1.y, c2.y, end.y) };
}
