import { beforeAll, expect, it } from 'vitest';
import { heroAt } from '../../tests/support/player';
import { loadTables } from '../../tests/support/tables';
import { heroMgr } from '../core/models/heroMgr';
import type { HeroRecord } from '../core/records';
import { getHeroTypeNum, sortData } from './heroOrder';

beforeAll(loadTables);

const ids = [10101, 10102, 10103, 10104, 10105, 10841];

/** Many heroes who are equal in one thing or in all */
function crowd(): HeroRecord[] {
  const { star, level } = heroMgr.getDataDes();
  return Array.from({ length: 200 }, (_, i) => {
    const hero = heroAt(i, ids[(i * 7) % ids.length]!);
    hero.b[star] = (i * 5) % 3;
    hero.b[level] = (i * 11) % 4;
    return hero;
  });
}

it.each([
  ['quality', true],
  ['level', true],
  ['level', false],
  ['star', false],
  ['PATT', true],
])('sorts by %s, then by star and id, and leaves equals as players know them', (key, fromHigh) => {
  const heroes = crowd();
  const comesFirst = (a: HeroRecord, b: HeroRecord) => {
    const sign = fromHigh ? 1 : -1;
    for (const each of [key, 'star', 'ID']) {
      const difference = getHeroTypeNum(a, each) - getHeroTypeNum(b, each);
      if (difference !== 0) return sign * difference > 0;
    }
    return false;
  };
  const expected = [...heroes];
  for (let i = 0; i < expected.length; i++) {
    for (let j = i + 1; j < expected.length; j++) {
      if (comesFirst(expected[j]!, expected[i]!)) [expected[i], expected[j]] = [expected[j]!, expected[i]!];
    }
  }
  const { bagPos } = heroMgr.getDataDes();
  expect(sortData(heroes, key, fromHigh).map(({ b }) => b[bagPos])).toEqual(expected.map(({ b }) => b[bagPos]));
});

it('knows what a hero has of each key', () => {
  const hero = heroAt(0, 10105);
  const { PATT } = heroMgr.getHeroRow(hero).OriAttri;
  expect(['quality', 'ID', 'level', 'PATT', 'luck'].map((key) => getHeroTypeNum(hero, key))).toEqual([
    4,
    10105,
    1,
    80 * PATT,
    0,
  ]);
});
