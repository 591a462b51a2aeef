import { beforeEach, describe, expect, it, vi } from 'vitest';
import { battleInfo, type HeroSketch, hero, legion } from '../../tests/support/battle';
import { giant, lamp, loadDrill, staff, sword } from '../../tests/support/drill';
import { cfgMgr } from '../core/cfgMgr';
import { EventType, eventMgr } from '../core/eventMgr';
import { managers } from '../core/managers';
import type { BattleInfo } from './replay';
import { replayHost } from './replayHost';
import { BATTLETYPE } from './vocabulary';

const report = vi.fn();
vi.spyOn(managers.serverMgr, 'notifyHelpCal').mockImplementation(report);
await loadDrill();
replayHost.start();
beforeEach(() => void report.mockReset());

/** As the game server asks for a replay. */
const push = (info: any) => eventMgr.dispatchEvent(EventType.battleVerify, 'battleVerify', info);

const strong = () => [hero(sword, { level: 60 }), hero(staff, { level: 60 })];
const weak = () => [hero(sword, { level: 1, star: 0 })];
const record = (battleType: BATTLETYPE, more: Partial<BattleInfo>, ...teams: HeroSketch[][]) =>
  battleInfo({ battleType, battleID: 4711, ...more }, ...teams);
const { GATE_BATTLE, TREE_BATTLE, TOWER_BATTLE, SNOW_BATTLE, ENDLESS_BATTLE, STROY_BATTLE } = BATTLETYPE;

it.each([
  ['a gate won with all stars', record(GATE_BATTLE, { gateID: '5010|3' }, strong()), 5],
  ['a gate of the second difficulty', record(GATE_BATTLE, { gateID: '5010|13' }, strong()), 5],
  ['a lost gate', record(GATE_BATTLE, { gateID: '5010|23' }, weak()), -1],
  ['a tower room', record(TOWER_BATTLE, { gateID: '101' }, strong()), 1],
  ['a snow gate', record(SNOW_BATTLE, { gateID: 0 }, strong()), 1],
])('reports %s', (_, info, result) => {
  push(info);
  expect(report.mock.calls).toEqual([[info.gateID, 4711, undefined, 1, result, expect.any(Number), info.battleType]]);
});

describe('a team that is too large', () => {
  const rows = [1, 5, 9].flatMap((x) => [1, 5].map((y) => hero(giant, { x, y, level: 60 })));

  it.each([
    [100, rows.slice(0, 5), 5],
    [108, [...rows.slice(0, 5), hero(sword, { x: 9, y: 7 })], -1],
  ])('of space %i', (_, team, result) => {
    push(record(GATE_BATTLE, { gateID: '5010|0' }, team));
    expect(report.mock.calls[0]![4]).toBe(result);
  });
});

describe('the world tree', () => {
  it.each([
    ['earns its stars by the time of all three teams', [strong(), strong(), strong()], 3],
    ['ends with the first defeat', [weak(), strong(), strong()], -1],
  ])('%s', (_, teams, result) => {
    const info = record(TREE_BATTLE, { gateID: 0 }, ...teams);
    push(info);
    expect(report.mock.calls).toEqual([[0, 4711, [1, 2, 3], 1, result, expect.any(Number), TREE_BATTLE]]);
  });
});

it.each([
  ['endless', ENDLESS_BATTLE, 5],
  ['story', STROY_BATTLE, 103],
])('keeps the enemies of a lost %s gate as they are', (_, battleType, gateID) => {
  const arenaEnemy = { roomID: 101, info: { hpList: [100, 0] } };
  const info = record(battleType, { gateID, arenaEnemy }, weak());
  info.selfTeam.teams[0]!.heroes[0]!.hp = 1;
  push(info);
  const [roomID, , , , result, , , enemyInfo] = report.mock.calls[0]!;
  expect([roomID, result]).toEqual([101, -1]);
  expect(enemyInfo.info.hpList[0]).toBeGreaterThan(0);
  expect(enemyInfo.info.hpList[1]).toBe(0);
});

describe('the arena', () => {
  const arena = (ours: HeroSketch[][], theirs: HeroSketch[][]): BattleInfo => ({
    ...record(BATTLETYPE.PLAYERS_BATTLE, { gateID: 9, playerId: 'me', enemyID: 'you' }, ...ours),
    arenaEnemy: legion(...theirs),
  });

  it.each([
    ['goes to who has more teams left', [strong(), weak(), weak()], [weak(), weak(), weak()], 'me'],
    ['passes over empty teams', [weak(), [], []], [strong(), [], []], 'you'],
  ])('%s', (_, ours, theirs, winner) => {
    push(arena(ours, theirs));
    const [gateID, battleID, group, team, result, bEndSeed] = report.mock.calls[0]!;
    expect([gateID, group, team, result]).toEqual([9, null, null, winner]);
    expect(battleID).toBe(bEndSeed);
  });

  it('is given up when nobody falls', () => {
    const healers = () => [[hero(lamp, { level: 1 }), hero(lamp, { level: 1 })], [], []];
    push(arena(healers(), healers()));
    expect(report).not.toHaveBeenCalled();
  });
});

it('waits for tables that are still on their way', async () => {
  let arrive!: () => void;
  const isHere = vi.spyOn(cfgMgr, 'isHere').mockReturnValue(false);
  const bring = vi.spyOn(cfgMgr, 'bring').mockReturnValue(new Promise((resolve) => (arrive = resolve)));
  push(record(GATE_BATTLE, { gateID: '5010|3' }, strong()));
  expect([report.mock.calls.length, bring.mock.calls]).toEqual([0, [['Gates5010']]]);
  isHere.mockRestore();
  arrive();
  await bring.mock.results[0]!.value;
  expect(report).toHaveBeenCalledTimes(1);
});

it('is free again after every record, however broken', () => {
  const error = vi.spyOn(console, 'error').mockReturnValue();
  const broken = [null, {}, record(SNOW_BATTLE, { gateID: 1 }, strong()), record(GATE_BATTLE, {}, strong())];
  const unknownHero = record(SNOW_BATTLE, { gateID: 0 }, strong());
  unknownHero.selfTeam.teamHeroBag[0]!.b[0] = 12;
  for (const info of [...broken, unknownHero, record(BATTLETYPE.VEIN_BATTLE, {}, strong())]) push(info);
  expect(report).not.toHaveBeenCalled();
  error.mockRestore();

  report.mockImplementationOnce(() => push(record(SNOW_BATTLE, { gateID: 0 }, weak())));
  push(record(SNOW_BATTLE, { gateID: 0 }, strong()));
  expect(report).toHaveBeenCalledTimes(1);
});
