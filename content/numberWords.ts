import { toChineseNumber } from '../src/core/tools/text';
import type { LanguageCode } from '../src/i18n/labelKit';
import { mapValues } from './records';

type Word = (n: number) => string;

/** From one on */
const toTen: Record<string, string> = {
  en: 'one two three four five six seven eight nine ten',
  fr: 'un deux trois quatre cinq six sept huit neuf dix',
  ko: '한 두 세 네 다섯 여섯 일곱 여덟 아홉 열',
  sp: 'uno dos tres cuatro cinco seis siete ocho nueve diez',
  ge: 'eins zwei drei vier fünf sechs sieben acht neun zehn',
};

/**
 * They stand before a wave, a floor, a chapter or a gate, whose words are all masculine in French and Spanish. German,
 * French, Spanish and Korean write them with digits, as their players do, and English the long ones.
 */
const ordinals: Record<LanguageCode, Word> = {
  zn: hanOrdinal,
  tc: hanOrdinal,
  ja: hanOrdinal,
  en: englishOrdinal,
  fr: (n) => (n === 1 ? '1er' : `${n}e`),
  ko: (n) => `${n}번째`,
  sp: (n) => (/(^|[^1])1$|3$/.test(`${n}`) ? `${n}.er` : `${n}.º`),
  ge: (n) => `${n}.`,
};

export const numberWords = rows(10, {
  ...{ zn: toChineseNumber, tc: toChineseNumber, ja: toChineseNumber },
  ...mapValues(toTen, (words) => (n: number) => words.split(' ')[n - 1]!),
});
export const ordinalWords = rows(99, ordinals);

function rows(count: number, words: Record<string, Word>) {
  const numbers = Array.from({ length: count }, (_, i) => i + 1);
  return Object.fromEntries(numbers.map((n) => [n, mapValues(words, (word) => word(n))]));
}

function hanOrdinal(n: number): string {
  return `第${toChineseNumber(n)}`;
}

function englishOrdinal(n: number): string {
  const toTenth = 'first second third fourth fifth sixth seventh eighth ninth tenth'.split(' ');
  const ending = n > 13 && { 1: 'st', 2: 'nd', 3: 'rd' }[n % 10];
  return toTenth[n - 1] ?? `${n}${ending || 'th'}`;
}
