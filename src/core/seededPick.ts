import { toolMgr } from './toolMgr';
import { pickByWeight, sum } from './weightedPick';

/** The index of a weight, drawn from a slot of the seeded generator; -1 when the weights don't use the total up. */
export function drawByWeight(weights: number[], slot: number, total = sum(weights)): number {
  return pickByWeight(weights, toolMgr.seededRandom(slot) * total);
}
