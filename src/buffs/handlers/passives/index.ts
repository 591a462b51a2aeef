/** The passive skills of all heroes. */
import type { BuffHandler } from '../../handler';
import { abyss } from './abyss';
import { court } from './court';
import { general } from './general';
import { hive } from './hive';
import { horde } from './horde';
import { kingdom } from './kingdom';
import { mountain } from './mountain';
import { spirits } from './spirits';
import { temple } from './temple';
import { wilds } from './wilds';

export const passives: Record<string, BuffHandler> = {
  ...general,
  ...kingdom,
  ...temple,
  ...court,
  ...mountain,
  ...horde,
  ...wilds,
  ...spirits,
  ...hive,
  ...abyss,
};
