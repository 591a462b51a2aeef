import type { FactionRow } from '../../src/core/store/factionRows';
import { table } from '../../src/core/tables';
import { greatEvents } from '../events/great';
import { type Faction, type FactionSketch, factions } from '../factions';
import { mapValues } from '../records';
import equips from './equips';
import NPC from './NPC';

const thresholds = [-1000, -500, 0, 500, 1000];
const states = ['战争', '敌对', '中立', '友好', '结盟'];
const circles = ['foes', 'foes', undefined, 'friends', 'friends'];

const equipId = (name: string) => Object.values(equips).find(({ Name }) => Name === name)!.GSID;

function row(faction: Faction, { name, crest, leader, land, intro, buffs, gifts }: FactionSketch): FactionRow {
  const chain = (wanted: 'friends' | 'foes') =>
    greatEvents.filter((event) => event.faction === faction && event.side === wanted).map(({ id }) => id);
  const ends: Record<number, string> = { 0: gifts.foes, 4: gifts.friends };
  return {
    Name: name,
    Intro: intro,
    Icon: crest,
    Master: Object.values(NPC).find(({ Name }) => Name === leader)!.dialogPic,
    thumbnail: `${land}_${faction}`,
    FavoRange: { FavosValue: thresholds },
    Favo: states.map((name, state) => ({
      name,
      ...(buffs[state] && { buffs: buffs[state] }),
      ...(ends[state] && { equipment: [equipId(ends[state])] }),
      eventGather: [`${faction}_anybody`, circles[state] ? [`${faction}_${circles[state]}`] : []].flat(),
      eventGatherProb: circles[state] ? [5000, 5000] : [10000],
    })),
    friendlyevent: chain('friends'),
    hostileevent: chain('foes'),
  };
}

export default table(
  'Organize',
  mapValues(factions, (sketch, id) => row(id as Faction, sketch)),
);
