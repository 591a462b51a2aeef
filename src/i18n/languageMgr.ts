/** The current language, and the texts that screens put together in code. */
import { cfgMgr } from '../core/cfgMgr';
import { managers } from '../core/managers';
import { toChineseNumber } from '../core/tools/text';
import { type LanguageCode, labelKit } from './labelKit';

/** Section → key → a text, or a list of texts that is read by position. */
export type CodeTexts = Record<string, { GSID: string; Content: Record<string, string | string[]> }>;

/** Whole number → word by language */
type Words = Record<number, Partial<Record<LanguageCode, string>>>;

declare module '../core/tables' {
  interface Tables extends Record<LanguageCode, CodeTexts> {
    number: Words;
    ordinals: Words;
    rule: Record<string, { Rule: string }>;
  }
}

/** Where notices, questions and their titles stand, and what tutorials and the help say */
const SAID = [
  ['noticeMgr', 'show'],
  ['panel_tip', 'content'],
  ['panel_tip', 'showTip'],
  ['panel_tip', 'tittle'],
  ['HotUpdate', 'info'],
  ['gameBattle', 'tips'],
  ['panel_guide', 'words'],
  ['panel_help', 'texts'],
] as const;
const MARKS_AT_END = /[!！.。\s]+$/;
const A_NUMBER = /\d+/;
/** Places that the game names by their numbers: 第3关 */
const NUMBERED = /第(\d+)(章|关|层|波|回合) ?/g;
/** Where languages have the words for them */
const places: Record<string, [section: string, key: string]> = {
  章: ['total', 'chapter'],
  关: ['total', 'level'],
  层: ['total', 'layer'],
  波: ['total', 'wave'],
  回合: ['gameBattle', 'wave'],
};
/** What stands before such a number where the word follows it */
const BEFORE_NUMBER: Partial<Record<LanguageCode, string>> = { tc: '第', ja: '第', ko: '제' };
const LARGE_UNITS: Partial<Record<LanguageCode, readonly [string, string]>> = {
  zn: ['万', '亿'],
  tc: ['萬', '億'],
  ja: ['万', '億'],
  ko: ['만', '억'],
};

class LanguageMgr {
  private language: LanguageCode = 'zn';

  /** Takes over the language that labels show. */
  init(): void {
    this.language = labelKit.language;
  }

  getLanguage(): LanguageCode {
    return this.language;
  }

  /** Changes the language of labels and of texts built in code alike. Where its texts haven't come yet, labels follow. */
  setLanguage(language: LanguageCode): void {
    labelKit.init(language);
    this.language = language;
    if (labelKit.knows(language)) return;
    const texts = [import('./labels/translations'), cfgMgr.bring('language')];
    Promise.all(texts).then(() => labelKit.refresh(), console.error);
  }

  /**
   * The text or list of texts of a section, or all of the section with `whole`; in Chinese where a translation lacks it.
   * Outside Chinese a single text ends in a blank, since screens join it with what follows.
   */
  getManyStateInfo(section: string, key: string, whole = false): any {
    // Nobody waits for the table of a language: until it is there, it has no texts.
    const table = cfgMgr.jsonData[this.language];
    if (!table) return undefined;
    if (whole) return (table[section] ?? cfgMgr.getData('zn')[section])?.Content;
    const entry = table[section]?.Content[key] ?? cfgMgr.getData('zn')[section]?.Content[key];
    return typeof entry === 'string' ? this.withBlank(entry) : entry;
  }

  /**
   * A notice, a question or a numbered place ("第3关"), which the game gives in Chinese, in the language of now. It is found
   * by its text, whatever number that holds; one that no table has, as with a name in it, stays as it is.
   */
  translate(text: string): string {
    const table = cfgMgr.jsonData[this.language];
    if (this.language === 'zn' || !table) return text;
    const bare = text.replace(MARKS_AT_END, '');
    const listOf = (texts: CodeTexts, [section, key]: (typeof SAID)[number]) =>
      (texts[section]?.Content[key] ?? []) as string[];
    const find = (isMeant: (said: string) => boolean): string | undefined => {
      for (const place of SAID) {
        const i = listOf(cfgMgr.getData('zn'), place).findIndex(isMeant);
        if (i >= 0) return listOf(table, place)[i];
      }
    };
    const same = find((said) => said === text || said === bare);
    if (same !== undefined) return same;
    const number = bare.match(A_NUMBER)?.[0];
    const alike = number && find((said) => said.replace(A_NUMBER, number) === bare);
    if (alike) return alike.replace(A_NUMBER, number);
    return text.replace(NUMBERED, (_, n, word) => `${this.numbered(word, n)} `).trimEnd();
  }

  /** "Gate 3", or in the order of the Chinese "第3關" */
  private numbered(chinese: string, n: string): string {
    const word: string = [this.getManyStateInfo(...places[chinese]!)].flat()[0].trim();
    const before = BEFORE_NUMBER[this.language];
    return before ? `${before}${n}${word}` : `${capital(word)} ${n}`;
  }

  largeUnits(): readonly [string, string] | undefined {
    return LARGE_UNITS[this.language];
  }

  getNumber(n: number): string | undefined {
    return this.wordOf(cfgMgr.getData('number'), n);
  }

  getOrdinals(n: number): string | undefined {
    const word = this.wordOf(cfgMgr.getData('ordinals'), n);
    return word && this.withBlank(word);
  }

  /** What bears a number in an order: "第三关", "Third gate" */
  nth(n: number, place: 'wave' | 'layer' | 'chapter' | 'level' | 'chapter1'): string {
    const text = `${this.getOrdinals(n)}${this.getManyStateInfo('total', place)}`.trim();
    return ['tc', 'ja'].includes(this.language) ? text.replace(' ', '') : capital(text);
  }

  /** A number by itself: "三", or "3" */
  numeral(n: number): string {
    return ['zn', 'tc', 'ja'].includes(this.language) ? toChineseNumber(n) : `${n}`;
  }

  private wordOf(words: Words, n: number): string | undefined {
    return words[n]?.[this.language] ?? words[n]?.zn;
  }

  /** Before what follows the text: only Chinese needs no blank there. */
  withBlank(text: string): string {
    return this.language === 'zn' ? text : `${text} `;
  }
}

const capital = (text: string): string => text.charAt(0).toUpperCase() + text.slice(1);

export const languageMgr = new LanguageMgr();
managers.languageMgr = languageMgr;

/** An attribute as players call it. */
export const attriName = (key: string): string => languageMgr.getManyStateInfo('attriType', key) ?? key;
