/**
 * Time that is reckoned from the month in which the game is built: whoever starts it finds something on. The first month is
 * 0; windows end with the month before `end`.
 */
export function months(first: number, end: number): { startTime: number; endTime: number } {
  const built = new Date();
  const start = (month: number) => new Date(built.getFullYear(), built.getMonth() + month).getTime();
  return { startTime: start(first) - 1, endTime: start(end) };
}

/** The new year's festival, in the mall as everywhere */
export const spring = months(0, 1);
