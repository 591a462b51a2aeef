import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import type { Routes } from '../../src/net/routes/route';
import { AskingPlayer, noon } from '../../tests/support/asking';
import { loadTables } from '../../tests/support/tables';

const [GOLD, VIGOUR] = [9903, 9904];

let me: AskingPlayer;
beforeAll(loadTables);
beforeEach(() => {
  me = new AskingPlayer();
});

const ask = <M extends keyof Routes['organizeEventHandle']>(method: M, record = {}) =>
  me.ask(`organizeEventHandle.${method}`, record);
const record = () => me.player.playerData.NPCaEvents;

/** Has an event brought, and plays it to one of its results. */
function play(eventID: number, resultIndex: number) {
  record().events = [String(eventID), null, null];
  return ask('doEvent', { eventID, eventIndex: 0, resultIndex });
}

it('brings events of the factions near by, each minute one, and plays them for vigour', () => {
  me.draws = [0];
  expect(ask('ask4NewEvent').upInfo.events).toEqual(['1001', null, null]);
  expect(ask('ask4NewEvent')).toBe(502);
  vi.setSystemTime(noon + 60_000);
  me.draws = [0];
  expect(ask('ask4NewEvent').upInfo.events).toEqual(['1001', '1002', null]);

  const letter = { eventID: 1001, eventIndex: 0 };
  expect(ask('doEvent', { ...letter, resultIndex: 2 })).toBe(502);
  const { events, report } = ask('doEvent', { ...letter, resultIndex: 0 });
  expect(events).toEqual(['1002', null, null]);
  expect(report.upProps).toEqual({ [VIGOUR]: 115, [GOLD]: 12000 });
  expect(report).toMatchObject({ relations: { adventurers: 60 }, knownedNPC: ['adventurers'] });
  expect(report).not.toHaveProperty('twoLevelEvents');
  expect(ask('doEvent', { ...letter, resultIndex: 0 })).toBe(502);
});

it('plays the events of the story once, when their gates are passed', () => {
  const story = () => ask('doStaticEvent', { eventID: 7001, resultIndex: 0 });
  expect(story()).toBe(502);
  me.player.playerData.mapRecords[5010][0] = 2;
  expect([story().staticEvents, story()]).toEqual([['7001'], 502]);
});

it('has new acquaintances write at once, then from time to time', () => {
  play(1001, 0);
  const write = () => ask('ask4Letter', { letterID: '1' });
  for (const _ of ['at once', 'again, too early']) expect(write().NPCLetters).toEqual([{ ID: '1', level: 1 }]);
  vi.setSystemTime(noon + 8 * 3600_000);
  expect(write().NPCLetters).toHaveLength(2);
  expect(ask('receiveLetter')).toMatchObject({ letterInfo: { ID: '1' }, NPCLetters: [{ ID: '1' }] });
  expect(me.count(GOLD)).toBe(10000 + 2000 + 2000);
});

it('leaves a letter due while the box is full', () => {
  play(1001, 0);
  record().NPCLetters = Array.from({ length: 10 }, () => ({ ID: '2', level: 1 }));
  expect(ask('ask4Letter', { letterID: '1' })).toMatchObject({ NPCLetters: { length: 10 }, letterTimes: { 1: 0 } });
  ask('receiveLetter');
  expect(ask('ask4Letter', { letterID: '1' }).NPCLetters[9]).toEqual({ ID: '1', level: 1 });
});

it('leads step by step to an alliance, with its buffs and its gift', () => {
  record().relations.adventurers = 950;
  expect(play(1001, 0).report.twoLevelEvents).toEqual({ adventurers: 9001 });
  expect(ask('getBasicEventsInfo').data.twoLevelEvents).toEqual({ adventurers: 9001 });
  expect(ask('ask4NewEvent').upInfo.events).toEqual(['9001', null, null]);
  expect(play(9001, 0).report.twoLevelEvents).toEqual({ adventurers: 9002 });
  const { relationsFlag, twoLevelEvents, addEquips } = play(9002, 0).report;
  expect([relationsFlag!.adventurers, twoLevelEvents]).toEqual([{ active: true, native: false }, { adventurers: 0 }]);
  expect(addEquips).toEqual([expect.objectContaining({ id: 61036 })]);
  expect(vi.mocked(me.context.push).mock.lastCall).toEqual([
    'onFavoChange',
    { buffs: { adventurers: { OB117: 3 } }, letters: { adventurers: { 1: 3 } }, letterTimes: { 1: 0 } },
  ]);
});

it('goes back a step after a wrong answer, and leaves a great event when favour is lost', () => {
  record().relations.adventurers = 1200;
  play(1001, 0);
  play(9001, 0);
  expect(play(9002, 1).report.twoLevelEvents).toEqual({ adventurers: 9001 });
  me.has({ 834: 1 });
  me.ask('playerHandler.useBagProp', { propID: 834, useNum: 1, useParam: 'adventurers' });
  expect(record()).toMatchObject({ relations: { adventurers: 0 }, twoLevelEvents: { adventurers: 0 } });
});

it('leads those whom a faction hates to war', () => {
  record().relations.goblinTribe = -960;
  expect(play(1205, 0).report.twoLevelEvents).toEqual({ goblinTribe: 9251 });
  play(9251, 0);
  play(9252, 0);
  expect(record().relationsFlag.goblinTribe).toEqual({ active: false, native: true });
  expect(record().letters.goblinTribe).toEqual({});
});

it('begins a new day for events at five in the morning', () => {
  ask('dailyResetEvent');
  expect(new Date(record().eventsNextResetTime).getHours()).toBe(5);
  ask('refreshEvents');
  expect(new Set(record().events).size).toBe(3);
});
