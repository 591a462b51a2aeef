import type { Use } from '../engine';

/** What a shared layout writes on its label: a text, or `localized('other.yes')`. */
export type Words = string | Use;

/** The attributes with which a label shows it: `<label {...wordsOf(title)} size={36} />`. */
export const wordsOf = (words: Words) => (typeof words === 'string' ? { text: words } : { with: words });
