/** Finds the fixed texts of labels in the language shown. */
import { platform } from '../engine';
import { zn } from './labels/zn';

/** In the order in which the game lists them. */
export const languageCodes = ['zn', 'tc', 'en', 'fr', 'ko', 'ja', 'sp', 'ge'] as const;
export type LanguageCode = (typeof languageCodes)[number];

/** As the world beyond the game calls them */
const tags: Record<LanguageCode, string> = {
  ...{ zn: 'zh-Hans', tc: 'zh-Hant', en: 'en', fr: 'fr' },
  ...{ ko: 'ko', ja: 'ja', sp: 'es', ge: 'de' },
};

/** Section → key → text: every language has the same. */
export type LabelTexts = typeof zn;

/** A section and a key in it: "other.return1". */
export type LabelKey = {
  [Section in keyof LabelTexts]: `${Section}.${keyof LabelTexts[Section] & string}`;
}[keyof LabelTexts];

/** What shows a text of the tables and wants to hear when the language changes. */
export interface Localized {
  applyLanguage(): void;
}

class LabelKit {
  language: LanguageCode = 'zn';
  /** Chinese comes with the game, the others with the dialog that offers them (`labels/translations.ts`). */
  private readonly languages: Partial<Record<LanguageCode, LabelTexts>> = { zn };
  private readonly shown = new Set<Localized>();

  init(language: LanguageCode): void {
    this.language = language;
    platform.useLetters(tags[language]);
  }

  knows(language: LanguageCode): boolean {
    return language in this.languages;
  }

  learn(texts: Partial<Record<LanguageCode, LabelTexts>>): void {
    Object.assign(this.languages, texts);
  }

  /** The text of a key, in Chinese as long as the language hasn't come; a key that no table knows shows itself. */
  text(key: LabelKey): string {
    const [section, name] = key.split('.') as [keyof LabelTexts, string];
    const texts: Record<string, Record<string, string>> = this.languages[this.language] ?? zn;
    return texts[section]?.[name] ?? key;
  }

  add(label: Localized): void {
    this.shown.add(label);
  }

  remove(label: Localized): void {
    this.shown.delete(label);
  }

  /** Writes every localised label again, in the language of now. */
  refresh(): void {
    for (const label of this.shown) label.applyLanguage();
  }
}

export const labelKit = new LabelKit();
