import { afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { enterAs } from '../../tests/support/player';
import { loadTables } from '../../tests/support/tables';
import { cfgMgr } from '../core/cfgMgr';
import { SEEDTYPE } from '../core/constants';
import { dataMgr } from '../core/store/dataMgr';
import type { EndlessRecord } from '../core/store/playerData';
import { toolMgr } from '../core/toolMgr';
import { ENDLESS_ROOM_TYPES, endLessMgr } from './endLessMgr';

const { NORMAL, BOSS, ABAND_CAMP, CHAOS_SOURCE } = ENDLESS_ROOM_TYPES;
const SEED = 4711;

const change = (record: Partial<EndlessRecord>) => Object.assign(dataMgr.getEndlessData()!, record);

beforeAll(loadTables);
beforeEach(() => {
  enterAs();
  dataMgr.setEndlessData({ ...dataMgr.getEndlessData()!, towerSeed: SEED });
});
afterEach(() => {
  vi.restoreAllMocks();
});

describe('rooms', () => {
  const rooms = (key: number) => cfgMgr.getData('EndlessRoom')[key];

  test('read the floor before in the first row, and begin with a seed of 0', () => {
    const { Normal } = rooms(0);
    expect(endLessMgr.createRandRoomByType(0, NORMAL, SEED)).toBe(
      Normal![Math.floor((49297 / 233280) * Normal!.length)],
    );
    expect(rooms(1).BOSS).toContain(endLessMgr.createRandRoomByType(10, BOSS, SEED));
    expect(rooms(2).BOSS).toContain(endLessMgr.createRandRoomByType(11, BOSS, SEED));
    expect(endLessMgr.createRandRoomByType(8, ABAND_CAMP, SEED)).toBe(0);
  });

  test('offer the same event whatever was drawn in between', () => {
    const events = () => [1, 2, 3].map((choice) => endLessMgr.createRandRoomByType(13, CHAOS_SOURCE, SEED, choice));
    const first = events();
    toolMgr.seededRandom(SEEDTYPE.ENDLESSD_SEED);
    expect(events()).toEqual(first);
    expect(new Set(first).size).toBe(3);
  });

  test('complain of what there is not', () => {
    const complain = vi.spyOn(console, 'error').mockImplementation(() => {});
    expect(endLessMgr.createRandRoomByType(3, CHAOS_SOURCE, SEED, 4)).toBeUndefined();
    expect(endLessMgr.createRandRoomByType(3, 9 as ENDLESS_ROOM_TYPES, SEED)).toBe(0);
    expect(complain.mock.calls).toEqual([
      [' wrong endless chaos_choose ! : ', 4],
      ['endlessD不存在的房间类型, roomType : ', 9],
    ]);
  });
});

describe('draws without repetition', () => {
  test('keep what the list has, and end when the pool has no more', () => {
    const list = [3, 1];
    endLessMgr.addRandomNumToArray(list, [1, 2, 3, 4], 9);
    expect(list.slice(0, 2)).toEqual([3, 1]);
    expect([...list].sort()).toEqual([1, 2, 3, 4]);
    endLessMgr.addRandomNumToArray(list, [], 1);
    expect(list).toHaveLength(4);
  });

  test('give the boss of a floor the same strength in every row, by the seed of the run', () => {
    const buffs = endLessMgr.coutNowBuff(59);
    const { BOSSrandbuffsValue } = cfgMgr.getData('EndlessSettings').BossBuffs.Settings;
    expect(endLessMgr.coutNowBuff(50)).toEqual(buffs);
    expect(new Set(buffs).size).toBe(1 + BOSSrandbuffsValue[5]);
    expect(endLessMgr.coutNowBuff(0)).toEqual(cfgMgr.getData('EndlessRoom')[1001].BOSSStaticBuffs);
    const others = [1, 2, 3, 4, 5].map((seed) => String(endLessMgr.coutNowBuff(59, seed)));
    expect(new Set(others).size).toBeGreaterThan(1);
  });

  test('picture each floor by a chapter', () => {
    const chapters = endLessMgr.countChapterList();
    expect(new Set(chapters).size).toBe(chapters.length);
    expect(chapters.every((chapter) => chapter in cfgMgr.getData('storyChapter'))).toBe(true);
    expect(endLessMgr.getChapterList()).toBe(chapters);
  });
});

test('a level begins at its very threshold; behind the last one the span is negative', () => {
  const { UpExp, MaxLevel } = cfgMgr.getData('EndlessSettings').dungeonExp.Settings;
  const levelAt = (nowExp: number) => {
    change({ nowExp, newBuffNum: 2 });
    const { nowLevel, nowExp: exp, nowLavelMaxExp, ...rest } = endLessMgr.countLevelData();
    expect(rest).toEqual({ maxLevel: MaxLevel, showDot: true });
    return [nowLevel, exp, nowLavelMaxExp];
  };
  expect(levelAt(UpExp[1] - 1)).toEqual([1, UpExp[1] - 1, UpExp[1]]);
  expect(levelAt(UpExp[1])).toEqual([2, 0, UpExp[2] - UpExp[1]]);
  expect(levelAt(UpExp.at(-1)! + 7)).toEqual([UpExp.length, 7, -UpExp.at(-1)!]);
});

test('the team has the space of its level, and more by a technique', () => {
  const { teamheroSpaceLimit } = cfgMgr.getData('EndlessSettings').endlessDungeon.Settings;
  expect(endLessMgr.getTeamSpace()).toEqual([teamheroSpaceLimit[0]]);
  change({ tech: { 3030: 2 } });
  const { PopulationCeiling } = cfgMgr.getData('EndlessTech')[3030].Attri as Record<string, number[]>;
  expect(endLessMgr.getTeamSpace()).toEqual([teamheroSpaceLimit[0] + PopulationCeiling[2]]);
});

test.each([
  [undefined, false, false, false],
  [0, false, false, false],
  [1, true, false, true],
  [10, false, true, true],
  [11, true, true, true],
  [100, false, false, true],
  [101, true, false, true],
  [110, false, true, true],
  [111, true, true, true],
  [200, true, true, true],
])('one-time awards of a layer at %s', (flags, first, second, isSearched) => {
  change({ nowLayer: 8, once: flags === undefined ? {} : { 8: flags } });
  expect([endLessMgr.juageLayerPicked1(8), endLessMgr.juageLayerPicked2(8)]).toEqual([first, second]);
  expect(endLessMgr.juageCanFindCamp()).toBe(isSearched);
});

test('awards come first the common, then the one-time ones, which may be out of reach', () => {
  const common = [
    { type: 'prop', ID: 9932, num: 5 },
    { type: 'hero', ID: 10101, num: 1 },
  ];
  expect(endLessMgr.countReward(common, [{ type: 'equip', ID: 7, num: 1 }], true)).toEqual([
    { propID: 9932, type: 'prop', num: 5, picked: false },
    {},
    { id: 7, type: 'equip', num: 1, picked: true },
  ]);
  expect(endLessMgr.countReward(undefined, undefined, false)).toEqual([]);
});
