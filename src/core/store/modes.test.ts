/*
 * Checks the records of the tower, the story and endless runs, the union and the idle heroes,
 * mostly by writing a record into the shared dataMgr and reading it back through its getters. Much
 * of this depends on the time, so a false clock stands at one minute before ten in the morning
 * until a test moves it. The clock is set before the player is entered, so that his records are
 * made under it. Real timers and the managers' own methods return after each test.
 */
import { afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { enterAs, heroAt } from '../../../tests/support/player';
import { loadTables } from '../../../tests/support/tables';
import { cfgMgr } from '../cfgMgr';
import { TOWERROOMSTATE } from '../constants';
import { managers } from '../managers';
import { dataMgr } from './dataMgr';
import type { EndlessRecord, UnionRecord } from './playerData';

const A_WEEK = 7 * 86400000;

beforeAll(loadTables);
beforeEach(() => {
  vi.useFakeTimers();
  vi.setSystemTime(new Date(2026, 4, 10, 9, 59));
  enterAs();
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

describe('ten in the morning', () => {
  // Half an hour after ten on the day before. At 9:59 this still belongs to the current period, at
  // 10:01 to the one before.
  const yesterday = new Date(2026, 4, 9, 10, 30).getTime();
  // Notes which of the two callbacks intoTower calls: the first when the tower is closed to the
  // player, the second when he gets in.
  const openTower = () => {
    const calls: string[] = [];
    dataMgr.intoTower(
      () => calls.push('not entered'),
      () => calls.push('entered'),
    );
    return calls;
  };

  test('closes the tower', () => {
    vi.spyOn(console, 'log').mockImplementation(() => {});
    expect(openTower()).toEqual(['not entered']);
    dataMgr.playerData.tower.lastEnterTime = yesterday;
    expect(openTower()).toEqual(['entered']);
    vi.setSystemTime(new Date(2026, 4, 10, 10, 1));
    expect(openTower()).toEqual(['not entered']);
  });

  test('begins a new story run, once the last is settled', () => {
    // The object is the stored record itself and no copy, so setting lastEnterTime on it below is
    // seen by getNewEnterStory.
    const run = dataMgr.getStoryData();
    expect(dataMgr.getNewEnterStory()).toBe(true);
    run.lastEnterTime = yesterday;
    vi.setSystemTime(new Date(2026, 4, 10, 10, 1));
    // Ten has passed, but the old run has no reward time yet. It has to be settled before a new
    // one may begin.
    expect(dataMgr.getNewEnterStory()).toBe(false);
    dataMgr.setLastRewardTime(yesterday);
    expect(dataMgr.getNewEnterStory()).toBe(true);
    // Back before ten the settled run still belongs to the current period, so the reward time
    // alone does not open a new one.
    vi.setSystemTime(new Date(2026, 4, 10, 9, 59));
    expect(dataMgr.getNewEnterStory()).toBe(false);
  });
});

describe('rosters', () => {
  beforeEach(() => dataMgr.addHeroes([heroAt(1, 10101), heroAt(2, 10102), heroAt(3, 10103)]));

  test('who rests: all but those in the line-up, the fallen among them', () => {
    // Heroes 1 and 2 both stand in the line-up, but 2 has no hit points left. He is listed with
    // the resting ones, and only 1 is missing.
    const fighting = [1, 2].map((pos) => ({ pos, x: pos, y: 1 }));
    vi.spyOn(managers.stroyMgr, 'getNowLineUpData').mockReturnValue({ 1: { heroes: fighting } });
    dataMgr.setStoryData({ ...dataMgr.getStoryData(), heroes: { 1: 60, 2: 0, 3: 100 } });
    expect(dataMgr.getStoryHeroes().map(({ b, hp }) => [b[1], hp])).toEqual([
      [2, 0],
      [3, 100],
    ]);
    // The hit points belong to the run, so they are put on copies. Written into the bag, they
    // would follow the hero into other modes.
    expect(dataMgr.heroBag.heroes[2]).not.toHaveProperty('hp');
  });

  test('the endless run adds the heroes of its events', () => {
    vi.spyOn(managers.endLessMgr, 'getEventHeroesBag').mockReturnValue({ 901: heroAt(901, 10104) });
    // Position 901 is not in the player's bag; that hero comes from the event bag and his hit
    // points from eventGetHeroes. Heroes 2 and 3 have no entry in this record and are not listed.
    dataMgr.setEndlessData({ ...dataMgr.getEndlessData()!, heroes: { 1: 0 }, eventGetHeroes: { 901: 40 } });
    expect(dataMgr.getEndlessHeroes().map(({ b, hp }) => [b[1], hp])).toEqual([
      [1, 0],
      [901, 40],
    ]);
    expect([1, 901].map((pos) => dataMgr.getEndlessHeroesHp(pos))).toEqual([undefined, 40]);
  });

  // New means that the key was not in the stored record. In the first row 5 has merely lost its
  // hit points, so 7 is announced, and 9 is passed over. Keys of a record are strings, hence '7'.
  test.each([
    ['the first that is new', { 5: 100 }, { 5: 0, 7: 100, 9: 100 }, '7'],
    ['nobody', { 5: 100 }, { 5: 100 }, null],
    ['the first of all without a stored record', undefined, { 5: 100 }, '5'],
    ['nobody in a run without such heroes', undefined, undefined, null],
  ])('an event hero is announced: %s', (_, stored, brought, announced) => {
    const announce = vi.spyOn(managers.endLessMgr, 'setNewHeroID');
    const record = (eventGetHeroes?: Record<string, number>) => ({ eventGetHeroes }) as EndlessRecord;
    // The earlier record is put in place directly, since setEndlessData would announce a hero for
    // it too.
    dataMgr.playerData.endlessDungeon = stored && record(stored);
    dataMgr.setEndlessData(record(brought));
    expect(announce).toHaveBeenCalledWith(announced);
  });
});

describe('the tower', () => {
  test('rooms are found by the last two digits of their id', () => {
    const rooms = Array(13).fill(TOWERROOMSTATE.noSeek);
    rooms[12] = TOWERROOMSTATE.todayPass;
    dataMgr.saveNowLayerInfo({ 3: rooms, 4: 1 });
    // The id 30512 ends in 12 and so means rooms[12], which is todayPass, or 3. Layer 4 is stored
    // as a single number and gives 2 for its room; layer 5 has no record and gives 1.
    expect([3, 4, 5].map((layer) => dataMgr.getRoomStateByID(layer, `${layer}0512`))).toEqual([3, 2, 1]);

    const error = vi.spyOn(console, 'error').mockImplementation(() => {});
    // Only layer 3 has a list in which a room can be set. For layer 4 the stored 1 is logged as
    // wrong data, for layer 5 the missing layer by its number.
    for (const layer of [3, 4, 5]) dataMgr.setRoomStateByID(layer, '312', TOWERROOMSTATE.oncePass);
    expect(dataMgr.getLayerRooms(3)).toHaveProperty([12], TOWERROOMSTATE.oncePass);
    expect(dataMgr.playerData.tower.layers[3]).toEqual(rooms);
    expect(error.mock.calls).toEqual([
      ['层数据错误 : ', 1],
      ['无层数据 : ', 5],
    ]);
  });

  test('replies write copies of their own into both records', () => {
    const lineUps = dataMgr.playerData.tower.towerLineUps;
    dataMgr.setTowerLineUps({ ...lineUps, 1: { order: [3, 1, 2], teams: [], buffs: { 7: 2 } } });
    // Team 2 is stored at place 1 of teams, by its own number. Its place in the order, which is
    // the last, has no influence.
    dataMgr.saveTowerTeamInfo(2, { index: 2, heroes: [{ pos: 4, x: 1, y: 1 }] });
    dataMgr.towerData.towerLineUps[1].teams[1].heroes[0].x = 5;
    expect(dataMgr.playerData.tower.towerLineUps[1].teams[1].heroes[0].x).toBe(1);
    expect(dataMgr.getTowerBuff()).toEqual({ 7: 2 });
  });
});

test('union bosses take weekly turns', () => {
  const bosses = cfgMgr.getData('LoopSettings').loopBoss.Settings.BOSS.length;
  // The week is a time in milliseconds. One week short of four full rounds leads to the last boss:
  // with three bosses it would be 11 weeks, and 11 modulo 3 is 2.
  dataMgr.setPlayerLoopD({ timeRecord: { week: (4 * bosses - 1) * A_WEEK } } as UnionRecord);
  expect([dataMgr.getLoopDBossLoop(), dataMgr.getPreLoopDBossLoop()]).toEqual([bosses - 1, 0]);
});

test('heroes away on missions, and goods bought, of all missions and groups', () => {
  const mission = { ID: 1, Q: 'A', ASK: [], costT: 60 };
  expect(dataMgr.getLoopDMissionsByHero()).toEqual([]);
  // The second mission has no heroes field, as nobody was sent on it, and must be skipped without
  // an error.
  dataMgr.setPlayerLoopD({
    ...dataMgr.playerData.loopD!,
    missions: [{ ...mission, heroes: [3, 5] }, mission, { ...mission, heroes: [8] }],
    shopRecord: { 1: { 101: 2 }, 2: { 201: 1, 202: 4 } },
  });
  expect(dataMgr.getLoopDMissionsByHero()).toEqual([3, 5, 8]);
  // The shop groups are flattened into one list and their numbers dropped. The ids stay strings,
  // because they are the keys of the record.
  expect(dataMgr.getLoopshopRecord()).toEqual([
    { id: '101', now: 2 },
    { id: '201', now: 1 },
    { id: '202', now: 4 },
  ]);
  dataMgr.setPlayerLoopD(undefined);
  expect([dataMgr.juageInitPlayerLoopD(), dataMgr.getLoopDMissionsByHero()]).toEqual([false, []]);
});

describe('seeds of idle heroes', () => {
  test('are found by hour, part and sub-part', () => {
    dataMgr.getIdleData().heroSeeds = [1, 2, 3];
    // The hour picks one of the three stored seeds, and the two other numbers vary it. The first
    // index is asked again at the end and gives the same seed, so earlier calls have no influence.
    // The exact numbers pin the formula, since another one would produce other heroes.
    const seeds = ['0|0|0', '0|0|1', '0|1|0', '2|19|35', '0|0|0'].map((text) => dataMgr.getSeedByIndex(text));
    expect(seeds).toEqual([12974537, 97301097, 60620713, 66107253, 12974537]);
  });

  test('tell when the hero appeared, in a ring of thirty hours', () => {
    vi.spyOn(console, 'log').mockImplementation(() => {});
    const now = Date.now();
    Object.assign(dataMgr.getIdleData(), { upIndex: 2, upIndexTime: now });
    // Hour 28 lies 4 hours before hour 2 in a ring of 30. Parts of 3 minutes and sub-parts of 5
    // seconds are added, here 9 minutes and 20 seconds.
    expect(dataMgr.getBornTime('28|3|4')).toBe(now - 4 * 3600000 + 3 * 180000 + 4 * 5000);
    expect(dataMgr.getBornTime('1|0|0')).toBe(now - 3600000);
    // Part 1 of the current hour would begin 3 minutes from now. A hero can not have appeared in
    // the future, so the time is held at now.
    expect(dataMgr.getBornTime('2|1|0')).toBe(now);
  });
});
