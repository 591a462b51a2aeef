/** Numbers as short texts, and small operations on texts. */
import { managers } from '../managers';

/** Counts on labels: 12.3K, 1.23M; from 100,000,000 up in units of that size: 1B. */
export function fixNum(n: number): string {
  if (n >= 100000000) return `${Math.floor(n / 1000000) / 100}B`;
  if (n >= 1000000) return `${Math.floor(n / 10000) / 100}M`;
  if (n >= 10000) return `${Math.floor(n / 100) / 10}K`;
  return `${n}`;
}

/** Fight power: 123万, 1.23亿; in languages that count in thousands as other counts. */
export function fixFightNum(n: number): string {
  if (n < 1000000) return `${n}`;
  const units = managers.languageMgr.largeUnits();
  if (!units) return fixNum(n);
  return n >= 100000000 ? `${Math.floor(n / 1000000) / 100}${units[1]}` : `${Math.floor(n / 10000)}${units[0]}`;
}

const numerals = ['', '一', '二', '三', '四', '五', '六', '七', '八', '九'];
const places = ['', '十', '百', '千', '万', '十万', '百万', '千万', '亿', '十亿', '百亿', '千亿'];

/** A rank or chapter number in Chinese numerals; 0 gives an empty text. */
export function toChineseNumber(n: number): string {
  const digits = String(n);
  let text = '';
  let afterZero = false;
  for (let i = 0; i < digits.length; i++) {
    const digit = Number(digits[i]);
    if (digit === 0) afterZero = true;
    else text += (afterZero ? '零' : '') + numerals[digit] + places[digits.length - 1 - i];
  }
  return n < 100 ? text.replace(/^一十/, '十') : text;
}

/** The kinds of all keys that were asked for: battles ask for the few that there are over and over. */
const kinds = new Map<string, string | undefined>();

/** The kind of an attribute or buff key: its first run of letters, without the number that may follow. */
export function getTypeString(key: unknown): string | undefined {
  if (typeof key !== 'string') return undefined;
  if (!kinds.has(key)) kinds.set(key, key.match(/[a-zA-Z]+/)?.[0]);
  return kinds.get(key);
}

/** The key without its digits. */
export function keyType(key: string): string {
  return key.replace(/\d/g, '');
}

export function RemoveSpacesString(text: string): string {
  return text.replace(/\s/g, '');
}

export function removeLetters(text: string): string {
  return text.replace(/[a-zA-Z]/g, '');
}

/** Chinese characters are twice as wide as others. */
export function textWidth(text: string): number {
  return [...text].reduce((width, character) => width + (character.charCodeAt(0) > 255 ? 2 : 1), 0);
}

/** Indents each paragraph of a letter. */
export function testIndent(text: string): string {
  return text
    .split(/[\r\n]+/)
    .map((paragraph) => ' '.repeat(8) + paragraph)
    .join('\n');
}

export function convertToUtf8(text: string): Uint8Array {
  return new TextEncoder().encode(text);
}

/** The four characters behind "#" after a player's name; empty when name and id are too long to tell apart. */
export function nameAndIdTo4String(name: string, id: string | number): string {
  const text = name.padStart(24, '0') + String(id).padStart(16, '0');
  if (text.length > 40) return '';
  let tag = '';
  for (let block = 0; block < 40; block += 10) {
    let sum = 0;
    for (let i = block; i < block + 10; i++) sum += text.charCodeAt(i);
    tag += (sum % 36).toString(36);
  }
  return tag;
}
