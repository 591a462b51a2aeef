import { beforeAll, expect, test } from 'vitest';
import { cfgMgr } from '../src/core/cfgMgr';
import { loadTables } from '../tests/support/tables';
import { countRecords } from './gameRecords';
import { beginPlayer } from './player';

beforeAll(loadTables);

test('every achievement follows a counter, and none is reached at the start', () => {
  const records = countRecords(beginPlayer('new', false, 1e12));
  const rows = [...Object.values(cfgMgr.getData('Achive_main')), ...Object.values(cfgMgr.getData('Achive_adventure'))];
  expect(rows.filter(({ GSID, Demand }) => !(records[GSID] < Demand[0])).map(({ GSID }) => GSID)).toEqual([]);
});

test('counters keep the best that a player had', () => {
  const player = beginPlayer('advanced', true, 1e12);
  const before = { ...countRecords(player) };
  expect(before).toMatchObject({ heroLevel: 80, heroStar: 5, storyChapters: 6, arenaPoints: 2400, gates5010: 8 });
  player.heroBag.heroes = [];
  expect(countRecords(player)).toEqual(before);
});
