import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { cfgMgr } from '../../src/core/cfgMgr';
import { ENDLESS_ROOM_TYPES, endLessMgr } from '../../src/story/endLessMgr';
import { isOpen, juageState } from '../../src/story/endlessRooms';
import { AskingPlayer, noon, posOf } from '../../tests/support/asking';
import { letBattlesEnd } from '../../tests/support/battle';
import { loadTables } from '../../tests/support/tables';
import { happen } from '../endlessEvents';
import { buildFloor } from '../endlessFloors';
import { runOf } from '../endlessRun';

const { ELITE, BOSS, ABAND_CAMP, CHAOS_SOURCE } = ENDLESS_ROOM_TYPES;
const [DIAMONDS, DUST] = [9902, 9932];
const A_WEEK = 7 * 86400000;

let me: AskingPlayer;
let places: number[];
const run = () => runOf(me.player);
const ask = (method: string, request?: object) => me.askAnything(`endlessDHandler.${method}`, request);
const setOut = () => ask('enterEndlessD', { heroes: Object.fromEntries(places.map((pos) => [pos, 1])) });
const slots = (...chosen: number[]) => chosen.map((pos, i) => ({ pos, x: 1 + 3 * i, y: 1 }));

beforeAll(loadTables);
beforeEach(() => {
  vi.restoreAllMocks();
  me = new AskingPlayer();
  me.player.playerData.storyDungeon.topPass = 400;
  places = [10101, 10102, 10103].map((id) => posOf(me.hero(id)));
});

/** Sends heroes into the room in progress, and reports how that has ended. */
function report(fighting: number[], result: number, more: object = {}) {
  const { battleID } = ask('startEndlessDBattle', { heroes: slots(...fighting) });
  const gateID = run().enemyInfo!.roomID;
  return ask('reportEndlessDBattle', { battleReport: { battleID, gateID, report: { result, bEndSeed: 1 }, ...more } });
}

/** The same for a fight that leaves both sides with these hit points. */
function fight(result: number, left: Record<number, number>, enemies?: number[]) {
  letBattlesEnd(result > 0, Object.values(left), enemies);
  return report(Object.keys(left).map(Number), result);
}

/** Goes into a room to which the map leads, and does what there is to do. */
function pass(): void {
  const map = run().towerMap!;
  const index = map.findIndex((_, i) => isOpen(juageState(map, i)));
  ask('enterEndlessDRoom', { roomIndex: index });
  if (map[index].t === ABAND_CAMP) ask('endlessDCampChoose', { choose: 'search' });
  else if (map[index].t === CHAOS_SOURCE) ask('endlessDEventChoose', { chooseIndex: 4 });
  else fight(1, { [places[0]]: 90 });
  while (run().newBuffNum > 0) ask('pickAEndlessDBuff', { pickIndex: 1 });
}

it('builds floors on which every room can be reached and leads on, and no roads cross', () => {
  for (let seed = 1; seed <= 200; seed++) {
    let state = seed;
    const map = buildFloor(() => (state = (9301 * state + 49297) % 233280) / 233280);
    const rows = Array.from({ length: 10 }, (_, l) => map.flatMap((room, i) => (room.l === l ? i : [])));
    expect(map.map(({ l }) => l)).toEqual([...map.map(({ l }) => l)].sort((a, b) => a - b));
    expect(rows.slice(8).map(([room]) => map[room].t)).toEqual([ABAND_CAMP, BOSS]);
    rows.forEach((row, l) => {
      expect(row.length).toBeGreaterThan(0);
      expect(row.length).toBeLessThanOrEqual(l < 8 ? 4 : 1);
      if (l === 9) return;
      const roads = row.flatMap((room) => map[room].n!);
      expect(roads).toEqual([...roads].sort((a, b) => a - b));
      expect(row.every((room) => map[room].n!.length > 0)).toBe(true);
      expect([...new Set(roads)]).toEqual(rows[l + 1]);
    });
  }
});

it('leads through a floor, pays when it is settled, and for firsts only once', () => {
  setOut();
  const kinds: number[] = [];
  for (let room = 0; room < 10; room++) {
    expect(run().nowLayer).toBe(room);
    pass();
    kinds.push(run().awardRecords.at(-1)!);
  }
  expect(run()).toMatchObject({ nowLayer: 10, topLayer: 10, once: { 8: 100, 9: 100 } });
  expect(run().towerMap!.some(({ r }) => r)).toBe(false);
  expect(endLessMgr.countLevelData().nowLevel).toBe(1 + Object.values(run().towerBuffs).reduce((a, b) => a + b, 0));

  const { EliteCommondAwards, BOSSCommondAwards, BOSSNoceAwards_2, RestNoceAwards_1 } =
    cfgMgr.getData('EndlessSettings');
  const dustOf = (awards: typeof BOSSCommondAwards) => awards.Settings[1].find(({ ID }) => ID === DUST)!.num;
  const elites = kinds.filter((kind) => kind === ELITE).length;
  const common = elites * dustOf(EliteCommondAwards) + dustOf(BOSSCommondAwards);
  const firsts = dustOf(BOSSNoceAwards_2) + dustOf(RestNoceAwards_1);
  expect(ask('gainEndlessD').report.upProps[DUST]).toBe(common + firsts);
  expect([ask('gainEndlessD'), run().once]).toEqual([502, { 8: 111, 9: 111 }]);

  setOut();
  Object.assign(run(), { nowLayer: 8, nowRoomIndex: run().towerMap!.length - 2 });
  expect(ask('endlessDCampChoose', { choose: 'search' })).toBe(502);
  ask('endlessDCampChoose', { choose: 'rest' });
  expect(ask('gainEndlessD').report.upProps).toEqual({});
});

it('leads from the last floor to the same again, which pays as much', () => {
  const { BOSSCommondAwards, dungeonExp } = cfgMgr.getData('EndlessSettings');
  const floors = dungeonExp.Settings.Normal.length;
  const [dust] = BOSSCommondAwards.Settings[floors];
  setOut();
  const rooms = Array(10 * floors - 1).fill(ABAND_CAMP);
  for (const before of [rooms, [...rooms, ...rooms.slice(-10)]]) {
    const nowRoomIndex = run().towerMap!.length - 1;
    Object.assign(run(), { nowLayer: 10 * floors - 1, nowRoomIndex, awardRecords: before, enemyInfo: { roomID: 1 } });
    const { nowExp } = run();
    fight(1, { [places[0]]: 90 });
    expect(run()).toMatchObject({ nowLayer: 10 * floors - 10, topLayer: 10 * floors });
    expect(run().nowExp - nowExp).toBe(dungeonExp.Settings.BOSS.at(-1));
  }
  run().once = {};
  expect(ask('gainEndlessD').report.upProps[dust.ID]).toBe(dust.num);
});

it('keeps wounds on both sides, and those who flee lose a share of what is left', () => {
  const [a, b, c] = places;
  setOut();
  ask('enterEndlessDRoom', { roomIndex: 0 });
  fight(-1, { [a]: 0, [b]: 0 }, [0, 12.5]);
  expect(run().enemyInfo!.info).toEqual({ hpList: [0, 12.5] });
  expect(ask('startEndlessDBattle', { heroes: slots(a, c) })).toBe(502);
  const { battleID } = ask('startEndlessDBattle', { heroes: slots(c) });
  expect(ask('quitEndlessDBattle', { battleID: battleID + 1 })).toBe(502);
  ask('quitEndlessDBattle', { battleID });
  expect(run().heroes).toEqual({ [a]: 0, [b]: 0, [c]: 70 });
  fight(-1, { [c]: 0 }, [0, 3]);
  expect(ask('startEndlessDBattle', { heroes: slots(c) })).toBe(502);
  expect(ask('gainEndlessD').report.upProps).toEqual({});
});

describe('a report', () => {
  const [whole, beaten] = [{ 0: 100, 1: 100 }, { info: { hpList: Array(20).fill(0) } }];

  it.each<[told: string, more: object]>([
    ['nothing of wounds', {}],
    ['heroes without a scratch', { heroes: whole }],
    ['enemies whom nobody has beaten', { heroes: whole, enemyInfo: beaten }],
    ['nonsense', { heroes: 'all', enemyInfo: { info: { hpList: [-1, 'x'] } } }],
  ])('that tells of a defeat and of %s leaves both sides as hurt as the fight did', (_, more) => {
    setOut();
    ask('enterEndlessDRoom', { roomIndex: 0 });
    run().heroes![places[1]] = 60;
    report(places.slice(0, 2), -1, more);
    expect(run().heroes).toEqual({ [places[0]]: 0, [places[1]]: 0, [places[2]]: 100 });
    const { hpList } = run().enemyInfo!.info!;
    expect([hpList.length > 0, Math.max(...hpList) > 50]).toEqual([true, true]);
  });

  it('of another end than the fight has is refused', () => {
    setOut();
    ask('enterEndlessDRoom', { roomIndex: 0 });
    const before = structuredClone(run());
    expect(report([places[0]], 1, { heroes: whole })).toBe(502);
    letBattlesEnd(true, [5]);
    expect(report([places[0]], -1, { heroes: whole })).toBe(502);
    expect(run()).toEqual(before);
  });
});

it('has a battle fought again with what the run had at its start', () => {
  setOut();
  Object.assign(run(), { eventGetHeroes: { 40001: 60 }, towerBuffs: { 3101: 2 }, tech: { 3024: 1 } });
  ask('enterEndlessDRoom', { roomIndex: 0 });
  const { roomID } = run().enemyInfo!;
  fight(-1, { [places[0]]: 0, 40001: 0 }, [4]);
  const [[info]] = vi.mocked(me.context.replay).mock.calls;
  expect(info).toMatchObject({ arenaEnemy: { roomID, info: { hpList: [] } } });
  expect(info.selfTeam).toMatchObject({
    buffs: { 3101: 2 },
    tech: { 3024: 1 },
    nowLayer: 0,
    towerSeed: run().towerSeed,
  });
  expect(info.selfTeam.teams[0].heroes.map(({ pos, hp }) => [pos, hp])).toEqual([
    [places[0], 100],
    [40001, 60],
  ]);
  expect(run().eventGetHeroes).toEqual({ 40001: 0 });
});

it('forgets heroes who leave the bag', () => {
  setOut();
  const [sold, ...others] = places;
  expect(me.ask('captainSellHeroHandle.sellHeroes', { sellHeroes: [sold] })).toHaveProperty('upProps');
  expect(Object.keys(run().heroes!)).toEqual(others.map(String));
});

it('refuses what no honest client asks', () => {
  expect(ask('enterEndlessD', { heroes: {} })).toBe(502);
  expect(ask('enterEndlessD', { heroes: { 99: 1 } })).toBe(502);
  expect(ask('gainEndlessD')).toBe(502);
  setOut();
  expect(setOut()).toBe(502);
  expect([ask('enterEndlessDRoom', { roomIndex: 9 }), ask('enterEndlessDRoom', { roomIndex: 0.5 })]).toEqual([
    502, 502,
  ]);
  expect(ask('pickAEndlessDBuff', { pickIndex: 0 })).toBe(502);
  expect(ask('refreshEndlessDBuffs')).toBe(502);
  run().newBuffNum = 1;
  expect(ask('enterEndlessDRoom', { roomIndex: 0 })).toBe(502);
  run().newBuffNum = 0;
  ask('enterEndlessDRoom', { roomIndex: 0 });
  expect(ask('enterEndlessDRoom', { roomIndex: 1 })).toBe(502);
  expect(ask('startEndlessDBattle', { heroes: [] })).toBe(502);
  expect(ask('endlessDCampChoose', { choose: 'rest' })).toBe(502);
  expect(ask('endlessDEventChoose', { chooseIndex: 4 })).toBe(502);
});

it('allows three runs a week, the sweeps among them', () => {
  for (let i = 0; i < 2; i++) {
    setOut();
    ask('gainEndlessD');
  }
  expect(ask('mopUpEndlessD')).toBe(502);
  Object.assign(run(), { tech: { 3031: 1 }, topLayer: 21 });
  expect(ask('mopUpEndlessD').report.upProps[DUST]).toBe((15 + 60) * (1 + 2));
  expect([setOut(), ask('mopUpEndlessD')]).toEqual([502, 502]);
  vi.setSystemTime(noon + A_WEEK);
  expect(ask('weekRefreshEndlessD').endlessDungeon.openTimes).toBe(0);
  expect(setOut()).not.toBe(502);
});

it('takes dust for techniques, and gives it back for diamonds', () => {
  me.has({ [DUST]: 200, [DIAMONDS]: 300 });
  const learn = () => ask('upEndLessDTech', { techID: 3024 });
  expect([learn().upProps, learn().upProps]).toEqual([{ [DUST]: 140 }, { [DUST]: 20 }]);
  expect(learn()).not.toHaveProperty('upProps');
  expect(ask('resetEndLessDTech')).toMatchObject({
    upProps: { [DUST]: 200, [DIAMONDS]: 300 },
    endlessDungeon: { tech: {} },
  });
  expect(ask('resetEndLessDTech')).toBe(502);
  learn();
  expect(ask('resetEndLessDTech').upProps[DIAMONDS]).toBe(250);
  learn();
  setOut();
  expect(ask('resetEndLessDTech')).toBe(502);
});

it('offers other buffs for diamonds, first for nothing', () => {
  me.has({ [DIAMONDS]: 100 });
  setOut();
  Object.assign(run(), { newBuffNum: 2, tech: { 3029: 1 }, towerBuffs: { 3201: 1 } });
  const refresh = () => ask('refreshEndlessDBuffs').upProps?.[DIAMONDS];
  expect([refresh(), refresh(), refresh(), refresh(), refresh()]).toEqual([100, 100, 80, 40, undefined]);
  expect(new Set([...run().pickBuffs, 3201]).size).toBe(4);
  const [, chosen] = run().pickBuffs;
  ask('pickAEndlessDBuff', { pickIndex: 1 });
  expect(run()).toMatchObject({ newBuffNum: 1, towerBuffs: { [chosen]: 1 } });
  ask('pickAEndlessDBuff', { pickIndex: 0 });
  expect([run().newBuffNum, run().pickBuffs]).toEqual([0, []]);
});

describe('events', () => {
  const [hurt, well, fallen] = [20, 100, 0];
  const state = () => [...Object.values(run().heroes!), ...Object.values(run().eventGetHeroes!)];
  const expOf = (level: number) => cfgMgr.getData('EndlessSettings').dungeonExp.Settings.UpExp[level - 1];
  const count = () => Object.values(run().towerBuffs).reduce((sum, held) => sum + held, 0);

  beforeEach(() => {
    setOut();
    const heroes = Object.fromEntries(places.map((pos, i) => [pos, [hurt, well, fallen][i]]));
    Object.assign(run(), { heroes, eventGetHeroes: { 40002: 50 }, towerBuffs: { 3101: 1 }, nowExp: expOf(2) + 40 });
    me.player.notes.runLevel = 2;
  });

  it.each<[name: string, id: number, left: () => unknown, right: unknown]>([
    ['heals all who stand', 4001, state, [45, 100, 0, 75]],
    ['hurts all, but nobody falls', 4002, () => [state(), run().nowExp - expOf(2)], [[10, 90, 0, 40], 80]],
    ['gives a buff', 4003, count, 2],
    ['takes a buff and gives two', 4004, count, 2],
    ['teaches', 4005, () => run().nowExp - expOf(2), 65],
    ['makes forget', 4006, () => [state(), run().nowExp - expOf(2)], [[60, 100, 0, 90], 20]],
    ['lifts a fallen hero up', 4007, state, [20, 100, 50, 50]],
    ['heals the one who is hurt most', 4008, state, [80, 100, 0, 50]],
    ['takes half of the level', 4009, () => [count(), run().nowExp - expOf(2)], [2, 20]],
    ['takes a share of what is left', 4010, () => [state(), count()], [[16, 80, 0, 40], 2]],
    ['brings a hero', 4021, () => Object.keys(run().eventGetHeroes!).length, 2],
  ])('%s', (_name, id, left, right) => {
    happen(me.player, id, me.context);
    expect(left()).toEqual(right);
    expect(run().towerEventBuffs).toEqual({});
  });

  it('marks the run with what changes the heroes themselves, and has a deed for every other key', () => {
    happen(me.player, 4011, me.context);
    happen(me.player, 4011, me.context);
    expect(run().towerEventBuffs).toEqual({ 4011: 2 });
    for (const id of Object.keys(cfgMgr.getData('EndlessEvent'))) {
      const before = structuredClone(run());
      happen(me.player, Number(id), me.context);
      expect(run(), id).not.toEqual(before);
    }
  });

  it('come by a choice at a chaos source, as the seed says', () => {
    Object.assign(run(), { nowLayer: 3, nowRoomIndex: run().towerMap!.findIndex(({ t }) => t === CHAOS_SOURCE) });
    const event = (choice: number) => endLessMgr.createRandRoomByType(3, CHAOS_SOURCE, run().towerSeed, choice);
    expect(ask('endlessDEventChoose', { chooseIndex: 1, chooseEventID: event(2) })).toBe(502);
    expect(ask('endlessDEventChoose', { chooseIndex: 2, chooseEventID: event(2) })).toHaveProperty('endlessDungeon');
    expect(run().nowLayer).toBe(4);
  });

  it('that take a level back give no second buff for it', () => {
    const { newBuffNum } = run();
    run().nowExp = expOf(2) + 5;
    happen(me.player, 4006, me.context);
    expect(endLessMgr.countLevelData().nowLevel).toBe(1);
    happen(me.player, 4002, me.context);
    expect([endLessMgr.countLevelData().nowLevel, run().newBuffNum]).toEqual([2, newBuffNum]);
  });
});
