import { table } from '../../src/core/tables';
import { band } from '../gates/bands';
import { enemies } from '../gates/enemies';

const LAYERS = 15;
const POWER = 20000;
const GROWTH = 1.3;

/** The farther up the slope, the colder the welcome. */
export default table(
  'snowDungeon',
  Array.from({ length: LAYERS }, (_, layer) => ({
    Enemy: enemies([band(layer % 3 === 2 ? 'wolves' : 'frost', 30), band('frost', 66)], {
      power: POWER * GROWTH ** layer,
      star: Math.floor(layer / 4),
      skills: 2 + Math.floor(layer / 4),
    }),
  })),
);
