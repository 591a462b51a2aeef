import type { HelpSection } from '../core/helpTexts';
import { languageMgr } from './languageMgr';

/** Sections of help as the help dialog takes them, in the player's language where it has words for them. */
export const helpBlocks = (sections: readonly HelpSection[]): { title: string; text: string }[] =>
  sections.map(({ tittle, content }) => ({
    title: languageMgr.translate(tittle),
    text: content.map((line) => languageMgr.translate(line)).join('\n'),
  }));
