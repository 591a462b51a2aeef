/** Checks the methods of `serverMgr` that each send one route: what goes out, what the reply changes, who is told. */
import { afterEach, beforeAll, beforeEach, expect, vi } from 'vitest';
import type { EquipRecord, RuneRecord } from '../../src/core/records';
import { dataMgr } from '../../src/core/store/dataMgr';
import type { ServerRequest } from '../../src/net/requests';
import { type ServerMgr, serverMgr } from '../../src/net/serverMgr';
import { changesBetween, type Parts, partsOf } from './parts';
import { enterAs, heroAt } from './player';
import { loadTables } from './tables';

export const hero = heroAt(0, 10101);
export const other = heroAt(1, 10201);
export const rune = (bagPos: number): RuneRecord => ({ b: [1101, bagPos], m: {}, e: {} });
export const equip = (bPos: number): EquipRecord => ({ bPos, hPos: null, id: 1, locked: 0 });
export const slots = [{ pos: 0, x: 1, y: 1 }];
export const group = { name: 'geese', order: [1], teams: [{ index: 1, heroes: slots }] };

/** Gold as the server counts it, as award dialogs want it, and as the store holds it. There were 10,000 before. */
export const counts = { 9903: 10500 };
export const changes = [{ propID: '9903', type: 'prop', num: 500 }];
export const gold = { 'PropsBag.9903': 10500 };

/** A bit of everything in a reply, all that it changes in the store, and what award dialogs want of it */
export const gifts = { upProps: counts, addHeroes: [hero], addRunes: [rune(0)], addEquips: [equip(0)] };
export const given = { ...gold, 'heroes.0': hero, 'runes.0': rune(0), 'equips.0': equip(0) };
export const heard = { ...gifts, upProps: changes };

/** The callback hears nothing but that it is done. */
export const SILENCE = Symbol('silence');

/**
 * A method with its arguments, the route and record that it sends, a reply, all that this changes in the store, and
 * what the caller is told where it isn't the reply as it came.
 */
export type RouteCase = [
  method: keyof ServerMgr,
  args: unknown[],
  route: string,
  request: object,
  reply: object,
  stored: object,
  told?: any,
];

/** These tell nobody of a failure. */
const quiet = new Set(['askOpenMap', 'dailyResetDiamondBuy']);

/** The request that a method has sent last. */
export let sent: ServerRequest;

/** Enters as a player with a little of everything; the server is the test itself. */
export function catchRequests(): void {
  beforeAll(loadTables);
  beforeEach(() => {
    vi.spyOn(console, 'log').mockImplementation(() => {});
    vi.spyOn(serverMgr, 'requestServer').mockImplementation((request) => {
      sent = request;
    });
    vi.spyOn(dataMgr, 'getTime').mockReturnValue(1234);
    enterAs(({ playerData, heroBag, runeBag }) => {
      playerData.PropsBag = { 9902: 300, 9903: 10000, 9911: 40 };
      heroBag.heroes = [null, null, heroAt(2, 10301)];
      runeBag.runes = [null, null, rune(2)];
      playerData.tower.battleRoom = '10107|1';
      playerData.NPCaEvents.knownedNPC = ['elf'];
    });
    dataMgr.teamChangeData = [];
  });
  afterEach(() => {
    vi.restoreAllMocks();
  });
}

export function checkRoute(...[method, args, route, request, reply, stored, told = reply]: RouteCase): void {
  const success = vi.fn();
  const failure = vi.fn();
  const before = holdings();
  (serverMgr as any)[method](...structuredClone(args), success, failure);
  expect([sent.route.replace(/^\w+\./, ''), sent.paramentData]).toEqual([route, request]);

  sent.success?.(structuredClone(reply));
  expect(changesSince(before)).toEqual(stored);
  expect(success.mock.calls).toEqual([told === SILENCE ? [] : [told]]);

  const after = holdings();
  sent.fail?.({ code: 1201 });
  expect(failure.mock.calls).toEqual(quiet.has(method) ? [] : [[{ code: 1201 }]]);
  expect(changesSince(after)).toEqual({});
}

/** All that the store holds of the player. */
export function holdings(): Parts {
  const { playerData, heroBag, runeBag, equipBag, towerData, teamChangeData, simpleMails } = dataMgr;
  const bags = { heroes: heroBag.heroes, runes: runeBag.runes, equips: equipBag.equips };
  return partsOf({ ...playerData, ...bags, towerData, notices: teamChangeData, mails: simpleMails });
}

export const changesSince = (before: Parts): Record<string, unknown> => changesBetween(before, holdings());
