/** The passive skills of all heroes. */
import type { BuffHandler } from '../../handler';
import { general } from './general';
import { kingdom } from './kingdom';
import { temple } from './temple';

export const passives: Record<string, BuffHandler> = {
  ...general,
  ...kingdom,
  ...temple,
};
