import { beforeAll, expect, it } from 'vitest';
import { loadTables } from '../../tests/support/tables';
import { cfgMgr } from '../core/cfgMgr';
import { heroMgr } from '../core/models/heroMgr';
import { adUnionMgr } from './adUnionMgr';

beforeAll(async () => {
  await loadTables();
  const asks = {
    1: { Quality: 'SSR', num: 2 },
    2: { level: 30, num: 1 },
    3: { star: 2, num: 2 },
    4: { tags: 'Human', num: 1 },
    5: { sex: 'any', num: 1 },
    6: { sex: 'any', level: 10, star: 5, num: 3 },
  };
  const rows = Object.entries(asks).map(([id, Quest]) => [id, { Quest, Intro: `${id}` }]);
  cfgMgr.takeTables([['QuestGlossary', Object.fromEntries(rows)]]);
});

/** An SSR human, an SSR elf and a UR spirit */
const heroes = () => [
  heroMgr.getRawHeroData('10112', 2, 10),
  heroMgr.getRawHeroData('10251', 1, 29),
  heroMgr.getRawHeroData('10242', 3, 30),
];

it('counts who passes the first test that a condition names', () => {
  const judge = (...conditions: number[]) => adUnionMgr.getHeroSatisfyConditions(heroes(), conditions);
  expect(judge(1)[0]).toMatchObject({ nowNum: 2, result: true, type: 2 });
  expect(judge(4, 2, 4, 3, 5, 6)).toMatchObject([
    { id: 4, name: 'tags', value: 'Human', type: 3 },
    { id: 2, name: 'level', value: 30, maxNum: 1, nowNum: 1, result: true, type: 4, Intro: '2' },
    { id: 3, name: 'star', nowNum: 2, result: true, type: 1 },
    { id: 6, name: 'level', nowNum: 3, result: true },
  ]);
  expect(adUnionMgr.getHeroSatisfyConditions([], [2])).toMatchObject([{ nowNum: 0, result: false }]);
});
