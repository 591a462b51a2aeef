import type { CodeTexts } from '../src/i18n/languageMgr';

/** The form in which the game reads the texts of one language: each section knows its own name. */
export function codeTexts(sections: Record<string, CodeTexts[string]['Content']>): CodeTexts {
  return Object.fromEntries(Object.entries(sections).map(([GSID, Content]) => [GSID, { GSID, Content }]));
}
