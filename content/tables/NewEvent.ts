import type { EventRow } from '../../src/core/store/factionRows';
import { table } from '../../src/core/tables';
import { type Dialogue, steps } from '../dialogues';
import { dailyEvents } from '../events/daily';
import { greatEvents } from '../events/great';
import { type Faction, factions } from '../factions';
import { awardOf, type Gift } from '../gifts';
import { byId } from '../records';

/** What an event takes, by its stars */
const vigour = [0, 5, 8, 12, 16, 20];
/** Backgrounds of the board's slots */
const types = { daily: { anybody: 1, friends: 2, foes: 4 }, great: { friends: 3, foes: 5 } };
const GREAT = 5;

type Shown = Pick<EventRow, 'Name' | 'Cover' | 'Star' | 'Type'>;

function row(GSID: number, Force: Faction, shown: Shown, told: Dialogue<Gift>): EventRow {
  const { results, ...scene } = steps(told);
  return {
    GSID,
    ...shown,
    Force,
    Cost: vigour[shown.Star],
    eventBg: `event_${factions[Force].land}`,
    ...scene,
    Awards: results.map((gift) => awardOf(gift, Force)),
  };
}

const rows = [
  ...dailyEvents.map(({ id, faction, circle, sketch: [Name, Cover, Star, told] }) =>
    row(id, faction, { Name, Cover, Star, Type: types.daily[circle] }, told),
  ),
  ...greatEvents.map(({ id, name, faction, side, told }) =>
    row(id, faction, { Name: name, Cover: factions[faction].crest, Star: GREAT, Type: types.great[side] }, told),
  ),
];

export default table('NewEvent', byId(rows));
