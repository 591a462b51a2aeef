import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { cfgMgr } from '../../src/core/cfgMgr';
import { AskingPlayer, noon, posOf } from '../../tests/support/asking';
import { loadTables } from '../../tests/support/tables';
import { heroIndex } from '../bags';
import { bringUpToDate } from '../player';

const [TICKET, BADGE, DIAMONDS, GOLD] = [9536, 9537, 9902, 9903];
const HOUR = 3600_000;
const DAY = 24 * HOUR;
/** `noon` is a Wednesday. */
const monday = new Date(2026, 5, 1).getTime();

let me: AskingPlayer;
beforeAll(loadTables);
beforeEach(() => {
  me = new AskingPlayer();
  me.ask('loopDHandler.initPlayerLoopD');
});

const union = () => me.player.playerData.loopD!;

/** Hangs up a commission of two hours: one hero of level 10, one human, and three of level 15. */
function post(place = 0, Q = 'B') {
  union().missions[place] = { ID: 1, Q, ASK: [4101, 3001, 4153], costT: 7200 };
}
const send = (heroes: unknown, more: object = {}) =>
  me.ask('loopDHandler.startLoopMission', {
    ...{ missionIndex: 0, missionID: 1, heroes, doLevel: 2, timePlus: 1 },
    ...more,
  });
const claim = (missionIndex = 0) => me.ask('loopDHandler.compeleLoopMission', { missionIndex });

it('posts six different commissions, each with what it asks', () => {
  const { missions, timeRecord } = union();
  expect(new Set(missions.map(({ ID }) => ID)).size).toBe(6);
  expect(timeRecord.week).toBe(monday);
  for (const { ID, Q, ASK } of missions) {
    expect(cfgMgr.getData('loopQuest')[ID]).toMatchObject({ Q, ASK });
    for (const ask of ASK) expect(cfgMgr.getData('QuestGlossary')[ask]!.Intro).toBeTruthy();
  }
  const before = [...missions];
  expect(me.ask('loopDHandler.initPlayerLoopD').loopD.missions).toEqual(before);
});

it('has commissions too for players who were saved while the board hung empty', () => {
  union().missions = [];
  bringUpToDate(me.player);
  expect(me.ask('loopDHandler.initPlayerLoopD').loopD.missions).toHaveLength(6);
  const { missions } = union();
  bringUpToDate(me.player);
  expect(union().missions).toBe(missions);
});

it('sends heroes away for as long as their multiple says, and pays for the conditions that they met', () => {
  post();
  const [lion, other] = [me.hero(10101, { level: 12 }), me.hero(10821, { level: 3 })].map(posOf);
  for (const [heroes, more] of [
    [[], {}],
    [[other], { doLevel: 0 }],
    [[lion], { doLevel: 3 }],
    [[lion, lion], {}],
    [[99], {}],
    [[lion], { timePlus: 4 }],
    [[lion], { timePlus: 0 }],
    [[lion], { missionID: 2 }],
    [[lion], { missionIndex: 6 }],
  ] as const) {
    expect(send(heroes, more)).toBe(502);
  }
  expect(send([lion, other], { timePlus: 3 }).loopD.missions[0]).toMatchObject({
    ...{ heroes: [lion, other], doL: 2, timePlus: 3, startT: noon, costT: 3 * 7200 },
  });
  expect(claim()).toBe(2000);

  // Nobody is at two places, or changes while he is away.
  post(1);
  expect(send([lion], { missionIndex: 1 })).toBe(502);
  me.has({ [DIAMONDS]: 1000 });
  expect(me.ask('heroCultivate.resetHero', { heroPos: lion })).toBe(502);
  expect(me.ask('captainSellHeroHandle.sellHeroes', { sellHeroes: [lion] })).toBe(502);

  vi.setSystemTime(noon + 6 * HOUR);
  const [gold, badges] = [me.count(GOLD), me.count(BADGE)];
  const { loopD, upProps } = claim();
  expect(upProps).toEqual({ [GOLD]: gold + 3 * 6000, [BADGE]: badges + 3 * 25 });
  expect(loopD.dailyDo).toBe(1);
  expect(loopD.missions[0]).not.toHaveProperty('startT');
  expect(claim()).toBe(2000);
});

it('sells time, but none that is not needed', () => {
  post();
  send([posOf(me.hero(10101, { level: 12 }))]);
  me.has({ [DIAMONDS]: 100 });
  const speedUp = (speedUpTimes: number) =>
    me.ask('loopDHandler.speedUpLoopMission', { missionIndex: 0, speedUpTimes });
  expect(speedUp(-1)).toBe(502);
  expect(speedUp(2).upProps).toEqual({ [DIAMONDS]: 88 });
  expect(speedUp(99).upProps).toEqual({ [DIAMONDS]: 28 });
  expect(speedUp(1)).toBe(2000);
  expect(claim().loopD.dailyDo).toBe(1);
});

it('changes the open commissions for diamonds; after five times something good is among them', () => {
  me.has({ [DIAMONDS]: 300 });
  post();
  send([posOf(me.hero(10101, { level: 12 }))]);
  const away = union().missions[0];
  const refresh = () => {
    // Nothing but the commonest
    me.draws = Array.from({ length: 10 }, () => 0.9);
    return me.ask('loopDHandler.refreshLoopMission');
  };
  const isGood = () => union().missions.some(({ Q }) => 'SA'.includes(Q));
  for (let i = 0; i < 5; i++) {
    refresh();
    expect(isGood()).toBe(false);
  }
  expect(union()).toMatchObject({ reTimes: 5, missions: [away, {}, {}, {}, {}, {}] });
  expect(refresh().upProps).toEqual({ [DIAMONDS]: 0 });
  expect(isGood()).toBe(true);
  expect(refresh()).toBe(1201);
});

it('pays for all marks of a day at once, and counts anew the next day', () => {
  const gain = () => me.ask('loopDHandler.gainDailyMissionNumAward');
  expect(gain()).toBe(2000);
  Object.assign(union(), { dailyDo: 4 });
  expect(gain()).toMatchObject({ loopD: { dailyGain: 3 }, upProps: { [TICKET]: 1, [DIAMONDS]: 330 } });
  expect(gain()).toBe(2000);
  vi.setSystemTime(noon + DAY);
  expect(me.ask('loopDHandler.initPlayerLoopD').loopD).toMatchObject({ dailyDo: 0, dailyGain: 0 });
});

it('lets the boss be fought level by level; each fight costs its tickets, and a new week brings a new boss', () => {
  me.has({ [TICKET]: 10 });
  const fight = (level: unknown, result: unknown, plusTimes: unknown = 1) =>
    me.ask('loopDHandler.challengeBOSS', { level, result, plusTimes });
  for (const [level, result, times] of [
    [2, 'win', 1],
    [0, 'win', 1],
    [1, 'draw', 1],
    [1, 'win', 0],
    [1, 'win', 0.5],
  ]) {
    expect(fight(level, result, times)).toBe(502);
  }
  expect(fight(1, 'win', 11)).toBe(1201);
  expect(fight(1, 'lose', 2)).toMatchObject({ loopD: { BOSSLevel: 0 }, upProps: { [TICKET]: 8, [BADGE]: 40 } });
  expect(fight(1, 'win')).toMatchObject({ loopD: { BOSSLevel: 1 }, upProps: { [TICKET]: 7, [BADGE]: 120 } });
  expect(fight(2, 'win').loopD.BOSSLevel).toBe(2);
  expect(fight(1, 'win').loopD.BOSSLevel).toBe(2);
  vi.setSystemTime(monday + 7 * DAY - 1);
  expect(me.ask('loopDHandler.initPlayerLoopD').loopD.BOSSLevel).toBe(2);
  vi.setSystemTime(monday + 7 * DAY);
  expect(me.ask('loopDHandler.initPlayerLoopD').loopD).toMatchObject({
    ...{ BOSSLevel: 0, timeRecord: { week: monday + 7 * DAY } },
  });
});

it('has another boss next Monday, though the clock was weeks ahead and set right on a Sunday', () => {
  vi.setSystemTime(monday + 20 * DAY);
  me.ask('loopDHandler.initPlayerLoopD');
  vi.setSystemTime(monday + 6 * DAY + 1);
  me.has({ [TICKET]: 1 }).ask('loopDHandler.challengeBOSS', { level: 1, result: 'win', plusTimes: 1 });
  expect(union()).toMatchObject({ BOSSLevel: 1, timeRecord: { week: monday } });
  vi.setSystemTime(monday + 7 * DAY);
  expect(me.ask('loopDHandler.initPlayerLoopD').loopD.BOSSLevel).toBe(0);
});

it('sells each ware as often as its limit says: in a week until Sunday', () => {
  const rows = Object.values(cfgMgr.getData('loopExchange'));
  const [forGood, , weekly, daily, unlimited] = [1, 4, 3, 2, 5].map(
    (kind) => rows.find(({ BundleType }) => BundleType === kind)!,
  );
  const buy = (goodID: unknown, buyNum: unknown = 1) => me.ask('loopDHandler.LoopDShopBuy', { goodID, buyNum });
  me.has({ [BADGE]: 10000 });
  expect([buy('constructor'), buy(weekly!.GSID, -1), buy(weekly!.GSID, 6)]).toEqual([502, 502, 2000]);
  expect(buy(weekly!.GSID, 5)).toMatchObject({ report: { upProps: { [BADGE]: 10000 - 5 * 120, 9214: 5 } } });
  expect(buy(unlimited!.GSID, 50).report.upProps).toMatchObject({ 9119: 250000 });
  const { addHeroes } = buy(forGood!.GSID).report;
  expect(addHeroes).toHaveLength(1);
  expect(me.player.heroBag.heroes[addHeroes![0]!.b[heroIndex.bagPos]]).toEqual(addHeroes![0]);
  expect(buy(daily!.GSID, 2)).toMatchObject({ loopD: { shopRecord: { 2: { [daily!.GSID]: 2 } } } });
  const sold = () => [forGood, weekly, daily].map((row) => typeof buy(row!.GSID) === 'number');
  expect(sold()).toEqual([true, true, true]);
  vi.setSystemTime(noon + 3 * DAY);
  expect(sold()).toEqual([true, true, false]);
  vi.setSystemTime(noon + 4 * DAY);
  expect(sold()).toEqual([true, false, false]);
});
