import { toChineseNumber } from '../src/core/tools/text';

const units = ['', 'one', 'two', 'three', 'four', 'five', 'six', 'seven', 'eight', 'nine', 'ten', 'eleven', 'twelve'];
const teens = ['thirteen', 'fourteen', 'fifteen', 'sixteen', 'seventeen', 'eighteen', 'nineteen'];
const tens = ['', '', 'twenty', 'thirty', 'forty', 'fifty', 'sixty', 'seventy', 'eighty', 'ninety'];
const irregularOrdinals: Record<string, string> = {
  one: 'first',
  two: 'second',
  three: 'third',
  five: 'fifth',
  eight: 'eighth',
  nine: 'ninth',
  twelve: 'twelfth',
};

/** The words of 1 to 99. */
export const numberWords = rows((n) => ({ zn: toChineseNumber(n), en: english(n) }));
export const ordinalWords = rows((n) => ({ zn: `第${toChineseNumber(n)}`, en: englishOrdinal(n) }));

function rows<Row>(row: (n: number) => Row): Record<number, Row> {
  return Object.fromEntries(Array.from({ length: 99 }, (_, i) => [i + 1, row(i + 1)]));
}

function english(n: number): string {
  if (n < 20) return [...units, ...teens][n];
  return [tens[Math.floor(n / 10)], units[n % 10]].filter(Boolean).join('-');
}

function englishOrdinal(n: number): string {
  return english(n).replace(/[a-z]+$/, (last) => irregularOrdinals[last] ?? `${last.replace(/y$/, 'ie')}th`);
}
