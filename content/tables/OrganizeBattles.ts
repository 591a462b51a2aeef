import { table } from '../../src/core/tables';
import { band, type KinName } from '../gates/bands';
import { enemies } from '../gates/enemies';
import { mapValues } from '../records';

/** Fights that a talk with a faction may end in. */
const battles: Record<number, [kin: KinName, power: number, floor: string]> = {
  1: ['soldiers', 3000, 'grass'],
  2: ['goblins', 4000, 'grass'],
  3: ['wolves', 8000, 'forest'],
  4: ['church', 16000, 'stone'],
  5: ['dwarves', 30000, 'cave'],
  6: ['elves', 45000, 'forest'],
  7: ['dead', 60000, 'waste'],
  8: ['dragons', 80000, 'lava'],
  9: ['demons', 100000, 'waste'],
  // A friendly one, for beginners
  10: ['soldiers', 1000, 'grass'],
};

export default table(
  'OrganizeBattles',
  mapValues(battles, ([kin, power, Floor]) => ({ Enemy: enemies([band(kin, 50)], { power }), Floor })),
);
