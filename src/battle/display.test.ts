import { beforeAll, describe, expect, it } from 'vitest';
import { fight, hero } from '../../tests/support/battle';
import { enterAs } from '../../tests/support/player';
import { loadTables } from '../../tests/support/tables';
import { MAP_GATE_STATES } from '../core/constants';
import { clockOf, countSpeeds, nextSpeed, readSpeedIndex, sceneOf, speedAt, topDealer } from './display';
import { BATTLETYPE } from './vocabulary';

beforeAll(loadTables);

it.each([
  ['a gate', { battleType: BATTLETYPE.GATE_BATTLE, mapID: '5010', gateNum: 0 }, '鹅毛镇', '第1关'],
  ['a snow gate', { battleType: BATTLETYPE.SNOW_BATTLE, gateNum: 4 }, '雪山', '第5关'],
  ['a room', { battleType: BATTLETYPE.TOWER_BATTLE, gateNum: '103', themeIndex: 1 }, '倒影之镇', '第1层'],
  ['a room high up', { battleType: BATTLETYPE.TOWER_BATTLE, gateNum: '1203', themeIndex: 1 }, '倒影之镇', '第12层'],
  ['the endless run', { battleType: BATTLETYPE.ENDLESS_BATTLE, gateNum: 101 }, '第3层', '第5关'],
])('says where one is: in %s', (_, entry, title, subtitle) => {
  enterAs(({ playerData }) => Object.assign(playerData, { endlessDungeon: { nowLayer: 24 } }));
  expect(sceneOf(entry)).toEqual({ title, subtitle, floor: expect.any(String) });
});

it.each([
  [0, '03:00', 1],
  [5459, '01:30', 1 - 5459 / 10800],
  [10800, '00:00', 0],
])('counts the time down: after %i frames %s', (frames, text, rate) => {
  expect(clockOf(frames)).toEqual({ text, rate });
});

it('shows who has dealt most, and of equals the last', () => {
  const { ours } = fight({ ours: ['10101', '10102', '10103'].map((id) => hero(id)), theirs: [hero('10101')] });
  const team = ours[0]!.getTeam()!;
  expect(topDealer(team)).toBeUndefined();
  for (const [i, damage] of [30, 30, 10].entries()) ours[i]!.statisticsDamage(damage, 'calPDa');
  expect(topDealer(team)).toEqual({ heroID: '10102', damage: 30 });
});

describe('speed', () => {
  const { PASS, STAR_1 } = MAP_GATE_STATES;
  const enterWith = (town: MAP_GATE_STATES, forest: MAP_GATE_STATES) =>
    enterAs(({ playerData }) => {
      playerData.mapRecords = { 5010: Array(24).fill(town), 5030: Array(60).fill(forest) };
    });

  it.each([
    ['none', PASS, PASS, [1, 1, 1], ['鹅毛镇', '鹅毛镇', '鹅毛镇']],
    ['one star', STAR_1, PASS, [2, 1, 2], [undefined, '低语森林', undefined]],
    ['stars in both maps', STAR_1, STAR_1, [2, 3, 1], [undefined, undefined, undefined]],
  ])('is earned by stars: %s', (_, town, forest, speeds, notices) => {
    enterWith(town, forest);
    let index = readSpeedIndex('0');
    for (const [i, speed] of speeds.entries()) {
      const next = nextSpeed(index);
      index = next.index;
      expect([speedAt(index), next.notice?.match(/鹅毛镇|低语森林/)?.[0]]).toEqual([speed, notices[i]]);
    }
  });

  it.each([
    ['4', 2],
    [null, 1],
    ['-1', 1],
    ['1.5', 1],
    ['fast', 1],
  ])('kept as %s is %i', (stored, speed) => {
    enterWith(STAR_1, STAR_1);
    expect([countSpeeds(), speedAt(readSpeedIndex(stored))]).toEqual([3, speed]);
  });
});
