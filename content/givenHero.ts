import type { RolledAttri } from '../src/core/models/heroRows';
import type { GivenHero } from '../src/core/store/rows';

const rolled: RolledAttri[] = ['HP', 'PATT', 'MATT', 'PDEF', 'MDEF', 'SPD', 'LUCK', 'pCTR'];

/** A hero whose rolls are all alike. */
export const given = (
  id: number | string,
  star: number,
  level: number,
  roll: number,
  talents: number[] = [],
): GivenHero => ({
  GSID: String(id),
  star,
  level,
  talents,
  attris: Object.fromEntries(rolled.map((attri) => [attri, roll])) as GivenHero['attris'],
});
