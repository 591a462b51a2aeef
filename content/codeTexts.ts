import type { CodeTexts } from '../src/i18n/languageMgr';
import { mapValues } from './records';

/** The form in which the game reads the texts of one language: each section knows its own name. */
export function codeTexts(sections: Record<string, CodeTexts[string]['Content']>): CodeTexts {
  return mapValues(sections, (Content, GSID) => ({ GSID, Content }));
}
