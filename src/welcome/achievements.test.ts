import { beforeAll, expect, it } from 'vitest';
import { loadTables } from '../../tests/support/tables';
import { cfgMgr } from '../core/cfgMgr';
import { dataMgr } from '../core/store/dataMgr';
import { isNextPassed, listAchievements, pickFinished, sortAll } from './achievements';

const row = (GSID: string) => ({
  GSID,
  Title: GSID,
  Intro: 'Aim',
  Demand: [10, 50, 100],
  Award: [{ 1: 1 }, { 2: 2 }, { 3: 3 }],
});

beforeAll(async () => {
  await loadTables();
  const names = ['a', 'b', 'c', 'd', 'e', 'null'];
  cfgMgr.takeTables([['Achive_main', Object.fromEntries(names.map((name) => [name, row(name)]))]]);
  dataMgr.playerData = {
    achiveRecords: { a: 1, b: 1, c: 3 },
    gameRecords: { a: 60, b: 150, c: 400, e: 9 },
  } as any;
});

it('shows the stage that comes next, and the last one when all are claimed', () => {
  const [a, b, c, d] = listAchievements('1');
  expect(a).toMatchObject({ jindu: 1, aim: 50, progerss: 60, state: 1, Award: { 2: 2 } });
  expect(c).toMatchObject({ jindu: 2, aim: 100, state: -1, Award: { 3: 3 } });
  expect(d).toMatchObject({ jindu: 0, progerss: 0, state: 0 });
  expect([a, b, c].map((entry) => isNextPassed(entry!))).toEqual([false, true, false]);
  expect(listAchievements('3')).toEqual([]);
});

it('lists what can be claimed first, and turns equals around each time', () => {
  const names = (list: { GSID: string }[]) => list.map(({ GSID }) => GSID).join('');
  const list = listAchievements('1');
  expect(names(pickFinished(list))).toBe('bac');
  expect([names(sortAll(list)), names(sortAll(list)), names(list)]).toEqual(['baedc', 'abdec', 'abdec']);
});
