/** Finds the fixed texts of labels in the language shown. */
import { begun } from './labels/begun';
import { en } from './labels/en';
import { zn } from './labels/zn';

/** In the order in which the game lists them. */
export const languageCodes = ['zn', 'tc', 'en', 'fr', 'ko', 'ja', 'sp', 'ge'] as const;
export type LanguageCode = (typeof languageCodes)[number];

/** A section and a name in it: "other.return1". */
export type LabelKey = {
  [Section in keyof typeof zn]: `${Section}.${keyof (typeof zn)[Section] & string}`;
}[keyof typeof zn];

type LabelTable = Record<string, Record<string, string>>;

/** A text that a table lacks shows in Chinese. */
const languages: Record<LanguageCode, LabelTable> = { zn, en, ...begun };

/** What shows a text of the tables and wants to hear when the language changes. */
export interface Localized {
  applyLanguage(): void;
}

class LabelKit {
  language: LanguageCode = 'zn';
  private shown = new Set<Localized>();

  init(language: LanguageCode): void {
    this.language = language;
  }

  /** The text of a key such as "other.return1"; one that no table knows shows itself. */
  text(key: string): string {
    const [section, name] = key.split('.');
    return languages[this.language][section]?.[name] ?? languages.zn[section]?.[name] ?? key;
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
