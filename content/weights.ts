/** Nearly equal weights that sum to exactly 10000; what doesn't divide goes to the first. */
export function evenly(count: number): number[] {
  const share = Math.floor(10000 / count);
  return Array.from({ length: count }, (_, index) => (index ? share : 10000 - share * (count - 1)));
}
