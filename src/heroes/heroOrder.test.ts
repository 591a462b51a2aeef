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

it('goes by what a hero was born with, whatever its stars', () => {
  const [famous, gifted] = [heroAt(0, 10101), heroAt(1, 10101)];
  famous.b[heroMgr.getDataDes().star] = 5;
  gifted.a = famous.a.map((roll) => roll + 1);
  expect(sortData([famous, gifted], 'HP', true)).toEqual([gifted, famous]);
});

it('keeps heroes of equal talents in the order of the bag, both ways', () => {
  const [none, first, second] = [heroAt(0, 10101), heroAt(1, 10101), heroAt(2, 10841)];
  none.t = [];
  first.t = [1015];
  second.t = [1025];
  expect(sortData([none, first, second], 'talent', true)).toEqual([first, second, none]);
  expect(sortData([second, none, first], 'talent', false)).toEqual([none, second, first]);
});

it('puts the fallen last, whatever they were', () => {
  const [fallen, living] = [heroAt(0, 10841), heroAt(1, 10101)];
  fallen.b[heroMgr.getDataDes().star] = 5;
  fallen.hp = 0;
  expect(sortData([fallen, living], 'star', true)).toEqual([living, fallen]);
});
