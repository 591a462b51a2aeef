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
  const { star } = runeMgr.getDataDes();
  const sign = descending ? 1 : -1;
  const ranked = runes.map((rune) => ({ rune, value: sign * amountOf(rune, key), star: sign * rune.b[star] }));
  for (let i = 0; i < ranked.length - 1; i++) {
    for (let j = i + 1; j < ranked.length; j++) {
      const [one, other] = [ranked[i]!, ranked[j]!];
      if (other.value > one.value || (other.value === one.value && other.star >= one.star)) {
        ranked[i] = other;
        ranked[j] = one;
      }
    }
  }
  ranked.forEach(({ rune }, i) => {
    runes[i] = rune;
  });
  return runes;
}

function amountOf({ b, m, e }: RuneRecord, key: string): number {
  const des = runeMgr.getDataDes();
  if (key === 'level' || key === 'star') return b[des[key]];
  return (m[key] ?? 0) + (e[key] ?? 0);
}
