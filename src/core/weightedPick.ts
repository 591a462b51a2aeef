/**
 * The index of the weight that a drawn value falls to: each weight in turn is taken off the value, and the first that
 * leaves 0 or less is picked. -1 when the weights don't use the value up.
 */
export function pickByWeight(weights: number[], value: number): number {
  return weights.findIndex((weight) => (value -= weight) <= 0);
}

export const sum = (numbers: number[]): number => numbers.reduce((total, number) => total + number, 0);
