/** The current language, and the texts that screens put together in code. */
import { cfgMgr } from '../core/cfgMgr';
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

class LanguageMgr {
  private language: LanguageCode = 'zn';

  /** Takes over the language that labels show. */
  init(): void {
    this.language = labelKit.language;
  }

  getLanguage(): LanguageCode {
    return this.language;
  }

  /** Changes the language of labels and of texts built in code alike. */
  setLanguage(language: LanguageCode): void {
    labelKit.init(language);
    this.language = language;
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

  getNumber(n: number): string | undefined {
    return this.wordOf(cfgMgr.getData('number'), n);
  }

  getOrdinals(n: number): string | undefined {
    const word = this.wordOf(cfgMgr.getData('ordinals'), n);
    return word && this.withBlank(word);
  }

  private wordOf(words: Words, n: number): string | undefined {
    return words[n]?.[this.language] ?? words[n]?.zn;
  }

  private withBlank(text: string): string {
    return this.language === 'zn' ? text : `${text} `;
  }
}

export const languageMgr = new LanguageMgr();

/** An attribute as players call it. */
export const attriName = (key: string): string => languageMgr.getManyStateInfo('attriType', key) ?? key;
