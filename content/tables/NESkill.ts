import { table } from '../../src/core/tables';
import { heroId } from '../heroId';
import { byId } from '../records';
import { beasts } from '../skills/beasts';
import { people } from '../skills/people';
import { type SkillSketch, skill } from '../skills/rows';
import { spirits } from '../skills/spirits';

const heroes = Object.entries<SkillSketch[]>({ ...people, ...beasts, ...spirits });

const rows = heroes.flatMap(([name, [normal, energy]]) => [
  skill(`N${heroId(name)}`, 'normal', normal),
  skill(`E${heroId(name)}`, 'energy', energy),
]);

export default table('NESkill', byId(rows));
