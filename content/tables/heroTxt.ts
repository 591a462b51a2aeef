import { table } from '../../src/core/tables';
import { heroes } from '../heroes';

/** The stories that can be read in a hero's dialog. */
export default table(
  'heroTxt',
  Object.fromEntries(Object.entries(heroes).map(([id, { name, story }]) => [id, { txt: `${name}\n${story}` }])),
);
