/** The passive skills of all heroes. */
import type { BuffHandler } from '../../handler';
import { general } from './general';

export const passives: Record<string, BuffHandler> = {
  ...general,
};
