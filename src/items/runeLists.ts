/** By what lists of runes are narrowed and ordered. */
import { cfgMgr } from '../core/cfgMgr';
import { runeMgr } from '../core/models/runeMgr';
import type { RuneRow } from '../core/models/runeRows';
import type { RuneRecord } from '../core/records';

/** All sets by their ids; a row "null" stands for none. */
export const runeSets = (): [set: string, row: RuneRow][] =>
  Object.entries(cfgMgr.getData('Runes')).filter(([set]) => set !== 'null');

/** What runes can be ordered by besides their level. */
export const runeOrders = ['star', 'PATT', 'MATT', 'HP', 'PDEF', 'MDEF', 'SPD', 'LUCK', 'pCTR', 'pCTD'];

/**
 * Orders runes in place by an attribute, then by their stars. Players know the order in which equal ones come: it is that of
 * swapping any two that don't stand as they should, or are alike.
 */
export function sortRunes(runes: RuneRecord[], key: string, descending = true): RuneRecord[] {
  const ranks = ranksOf(runes, key, descending);
  // Thousands of runes make millions of steps: numbers in plain arrays, moved by hand, take a tenth of the time.
  const places = Int32Array.from(runes, (_, place) => place);
  for (let i = 0; i < ranks.length - 1; i++) {
    let rank = ranks[i]!;
    let place = places[i]!;
    for (let j = i + 1; j < ranks.length; j++) {
      const other = ranks[j]!;
      if (other < rank) continue;
      const otherPlace = places[j]!;
      ranks[j] = rank;
      places[j] = place;
      rank = other;
      place = otherPlace;
    }
    ranks[i] = rank;
    places[i] = place;
  }
  const before = [...runes];
  places.forEach((place, i) => {
    runes[i] = before[place]!;
  });
  return runes;
}

/** A number for each rune that is the higher the earlier it comes; those alike have the same. */
function ranksOf(runes: RuneRecord[], key: string, descending: boolean): Int32Array {
  const { star } = runeMgr.getDataDes();
  const sign = descending ? 1 : -1;
  const keys = runes.map((rune, place) => ({ place, value: sign * amountOf(rune, key), star: sign * rune.b[star] }));
  keys.sort((one, other) => one.value - other.value || one.star - other.star);
  const ranks = new Int32Array(runes.length);
  let rank = 0;
  keys.forEach(({ place, value, star }, i) => {
    const last = keys[i - 1];
    if (last && (last.value !== value || last.star !== star)) rank++;
    ranks[place] = rank;
  });
  return ranks;
}

function amountOf({ b, m, e }: RuneRecord, key: string): number {
  const des = runeMgr.getDataDes();
  if (key === 'level' || key === 'star') return b[des[key]];
  return (m[key] ?? 0) + (e[key] ?? 0);
}
