/** The order in which lists show heroes. */
import { exchangeSort } from '../core/exchangeSort';
import { heroDataDes, heroMgr } from '../core/models/heroMgr';
import { qualities, type RolledAttri } from '../core/models/heroRows';
import type { HeroRecord } from '../core/records';

const isRolled = (key: string): key is RolledAttri => (heroDataDes.a as readonly string[]).includes(key);

/** What a hero has of a sort key. Who has fallen in a run comes after all others. */
export function getHeroTypeNum(hero: HeroRecord, key: string): number {
  if ((hero.hp ?? 1) <= 0) return -1;
  const des = heroMgr.getDataDes();
  if (key === 'ID' || key === 'level' || key === 'star') return Number(hero.b[des[key]]);
  if (key === 'tScore') return heroMgr.getTalentScore(hero);
  const row = heroMgr.getHeroRow(hero);
  if (key === 'quality') return qualities.indexOf(row.Quality);
  return isRolled(key) ? hero.a[des[key]] * row.OriAttri[key] : 0;
}

/**
 * Sorts heroes in place by a key, among equals by star and then by id, all from high to low or from low to high. By
 * "talent" those of equal score keep their order.
 */
export function sortData(heroes: HeroRecord[], key: string, fromHigh: boolean): HeroRecord[] {
  if (key === 'talent') {
    const sign = fromHigh ? -1 : 1;
    return heroes.sort((a, b) => sign * (heroMgr.getTalentScore(a) - heroMgr.getTalentScore(b)));
  }
  const ranked = heroes.map((hero) => ({
    hero,
    values: [key, 'star', 'ID'].map((each) => getHeroTypeNum(hero, each)),
    rank: 0,
  }));
  type Ranked = (typeof ranked)[number];
  const compare = ({ values: a }: Ranked, { values: b }: Ranked) => a[0]! - b[0]! || a[1]! - b[1]! || a[2]! - b[2]!;
  // One number for all three makes the many comparisons cheap.
  const rising = ranked.toSorted(compare);
  rising.forEach((each, i) => {
    const before = rising[i - 1];
    each.rank = before && compare(before, each) === 0 ? before.rank : i;
  });
  exchangeSort(ranked, ({ rank }) => (fromHigh ? rank : -rank)).forEach(({ hero }, i) => {
    heroes[i] = hero;
  });
  return heroes;
}
