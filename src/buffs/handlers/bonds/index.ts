/** What heroes with a tag in common bring to each other's fight. */
import type { BuffHandler } from '../../handler';
import { callings } from './callings';
import { races } from './races';

export const bonds: Record<string, BuffHandler> = { ...races, ...callings };
