/**
 * Time that is reckoned from the month in which the game is built: whoever starts it finds something on. Days are those of
 * UTC+8, as in the tables' date texts.
 */
const ZONE = 8 * 3600000;
export const A_DAY = 86400000;

// Whatever this process starts reckons from the same month, also when that ends meanwhile: the game, its server, their tests.
const now = Number((process.env.SEASON_FROM ??= String(Date.now())));
const built = new Date(now + ZONE);
const year = built.getUTCFullYear();
const thisMonth = built.getUTCMonth();

/** When a day begins: of the month of the build the 1st, or of a later one. */
export const dayBegins = (day: number, month = 0): number => Date.UTC(year, thisMonth + month, day) - ZONE;

/** As tables name a day */
const dateText = (time: number): string => new Date(time + ZONE).toISOString().slice(0, 10);

/** The first and the last day of a time */
export type Days = [first: string, last: string];

export const days = (first: number, last: number): Days => [dateText(dayBegins(first)), dateText(dayBegins(last))];

/** The same as a window, which ends with its last day. */
export const windowOf = ([first, last]: Days): { startTime: number; endTime: number } => ({
  startTime: Date.parse(first) - ZONE,
  endTime: Date.parse(last) - ZONE + A_DAY,
});

/** Whole months by the clock of this machine. The first is 0; windows end with the month before `end`. */
export function months(first: number, end: number): { startTime: number; endTime: number } {
  const here = new Date(now);
  const start = (month: number) => new Date(here.getFullYear(), here.getMonth() + month).getTime();
  return { startTime: start(first) - 1, endTime: start(end) };
}

/**
 * The months from that of the build on, as the names of the pass's tables tell them: 2701. Far in the west the one before
 * may not have ended yet.
 */
export const monthsToCome = Array.from({ length: 13 }, (_, i) =>
  dateText(dayBegins(1, i - 1))
    .slice(2, 7)
    .replace('-', ''),
);

const lastDay = new Date(Date.UTC(year, thisMonth + 1, 0)).getUTCDate();

/** The festivals, one after the other: new year, in the mall as everywhere, and then thunder */
export const spring = days(1, 15);
export const thunder = days(16, lastDay);
export const wholeMonth = days(1, lastDay);
