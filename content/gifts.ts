/** What events give, told by name. */
import type { RewardEntry } from '../src/core/records';
import type { EventAward } from '../src/core/store/factionRows';
import { type Faction, factions } from './factions';
import { given } from './givenHero';
import { heroes } from './heroes';
import equips from './tables/equips';
import Props from './tables/Props';

/**
 * Name → count, of a prop, a hero or a piece of equipment. A faction's name tells how its favour changes, 好感 that of
 * the faction that the event belongs to, and 进度 which way its great event goes.
 */
export type Gift = Record<string, number>;

const ids = (rows: Record<string, { name: string } | { Name: string }>) =>
  new Map(Object.entries(rows).map(([id, row]) => ['name' in row ? row.name : row.Name, id]));
const known = { factions: ids(factions), heroes: ids(heroes), equips: ids(equips), props: ids(Props) };

export function awardOf(gift: Gift, own?: Faction): EventAward {
  const award: EventAward = {};
  for (const [name, count] of Object.entries(gift)) {
    const faction = name === '好感' ? own : known.factions.get(name);
    const [hero, equip, prop] = [known.heroes, known.equips, known.props].map((map) => map.get(name));
    if (name === '进度') award.progress = count > 0 ? 1 : -1;
    else if (faction) award.favo = { ...award.favo, [faction]: count };
    else if (hero) award.addInitHero = [given(hero, 0, 1, 105)];
    else if (equip) award.addEquip = [Number(equip)];
    else if (prop) award.addProps = { ...award.addProps, [prop]: count };
    else throw new Error(`Nothing is called ${name}`);
  }
  return award;
}

/** The same for what can be bought or claimed, as lists of contents have it. Heroes come as they are born. */
export function contentOf(gift: Gift): RewardEntry[] {
  return Object.entries(gift).map(([name, num]) => {
    const { addInitHero, addEquip, addProps = {} } = awardOf({ [name]: num });
    if (addInitHero) return { type: 'certainHero', ID: addInitHero[0]!.GSID, num: 1, data: addInitHero[0] };
    return addEquip ? { type: 'equip', ID: addEquip[0]!, num } : { type: 'prop', ID: Object.keys(addProps)[0]!, num };
  });
}
