import { sum } from './sum';
import { toolMgr } from './toolMgr';

/** The index of a weight, drawn from a slot of the seeded generator; -1 when the weights don't use the total up. */
export function drawByWeight(weights: number[], slot: number, total = sum(weights)): number {
  return pickByWeight(weights, toolMgr.seededRandom(slot) * total);
}

/**
 * The index of the weight that a drawn value falls to: each weight in turn is taken off the value, and the first that
 * leaves 0 or less is picked. -1 when the weights don't use the value up.
 */
export function pickByWeight(weights: number[], value: number): number {
  return weights.findIndex((weight) => (value -= weight) <= 0);
}
