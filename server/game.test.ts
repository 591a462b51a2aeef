import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmdirSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import type { Peer } from '../src/net/pomelo';
import { firstTroop } from '../tests/support/player';
import { loadTables } from '../tests/support/tables';
import type { AccountService } from './accounts';
import { GameServer } from './game';
import { getUpPools } from './handlers/callHeroesHotel';
import { Identities } from './identities';
import { LineLogin } from './lineLogin';
import type { Player } from './player';

const accounts = {
  enter: (certificate: string) => (certificate === 'forged' ? undefined : { account: certificate }),
} as AccountService;
const address = { host: '127.0.0.1', port: '3014' };
const raise = ['gameLogic.heroCultivate.makeHeroLevelUp', { heroPos: 0, upNum: 1 }] as const;

let folder: string;
let server: GameServer;
const start = () =>
  new GameServer(accounts, new LineLogin(accounts, new Identities()), folder, { goose: '鹅毛镇' }, address, vi.fn());
const connect = (run: string) => {
  const peer = { run, push: vi.fn(), kick: vi.fn(), end: vi.fn() };
  return peer as typeof peer & Peer;
};
const enter = (peer: Peer, certificate = 'me', zone = 'goose') =>
  server.answer(peer, 'connector.entryHandler.entryGame', { certificate, zone }, 1) as any;

beforeAll(loadTables);
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'game-'));
  server = start();
});
afterEach(() => rmSync(folder, { recursive: true, force: true }));

/** A player with the ten heroes of a beginner. */
function begin(run: string): Peer {
  const peer = connect(run);
  enter(peer);
  server.answer(peer, 'gameLogic.settingHandle.initOriTroop', firstTroop, 2);
  return peer;
}

const firstTeam = ({ playerData }: Player) => playerData.groups[1].teams[0];

/** Changes the player's file, of which the server takes note at the next entry. */
function edit(change: (player: Player) => void): string {
  const file = join(folder, 'goose', 'me.json');
  const player = JSON.parse(readFileSync(file, 'utf8'));
  change(player);
  writeFileSync(file, JSON.stringify(player));
  return file;
}

it('does a request once that comes twice, also when the server was killed between', () => {
  const peer = begin('run');
  const buy = ['gameLogic.callHeroesHotel.drawFreeHero', {}] as const;
  const first = server.answer(peer, ...buy, 9);
  expect(server.answer(peer, ...buy, 9)).toEqual(first);

  server = start();
  const again = connect('run');
  expect(enter(again).player.heroBag.heroes).toHaveLength(11);
  expect(server.answer(again, ...buy, 9)).toEqual(first);
  expect(server.answer(again, ...buy, 10)).toMatchObject({ code: 200, upProps: { 9902: 200 } });

  const otherRun = connect('other run');
  enter(otherRun);
  expect(server.answer(otherRun, ...buy, 9)).toEqual({ code: 502 });
  expect(enter(connect('run')).player.heroBag.heroes).toHaveLength(12);
});

it('does nothing twice, however much came between', () => {
  const peer = begin('run');
  const lock = (isLocked: number, id: number) =>
    server.answer(peer, 'gameLogic.heroCultivate.makeHeroLocked', { heroPos: 0, isLocked }, id);
  for (let id = 10; id < 50; id++) lock(id % 2, id);
  expect([lock(0, 10), lock(0, 19)]).toEqual([{ code: 503 }, { code: 503 }]);
  expect(lock(0, 49)).toMatchObject({ code: 200 });
  expect(enter(peer).player.heroBag.heroes[0].b[3]).toBe(1);
});

it('keeps nothing of a request that is refused, or that can not be written down', () => {
  const peer = begin('run');
  const file = edit(({ heroBag, playerData }) => {
    heroBag.maxNum = 12;
    playerData.PropsBag[9902] = 1000;
  });
  const before = enter(peer).player;
  const draw = (drawTimes: number, id: number) =>
    server.answer(peer, 'gameLogic.callHeroesHotel.drawHeroCards', { drawTimes, costProp: 9902 }, id);
  expect(draw(5, 5)).toEqual({ code: 1202 });
  expect(enter(peer).player).toEqual(before);

  mkdirSync(`${file}.draft`);
  expect(() => draw(1, 6)).toThrow('code 507');
  rmdirSync(`${file}.draft`);
  expect(enter(peer).player).toEqual(before);
  expect(draw(1, 6)).toMatchObject({ code: 200, upProps: { 9902: 800 } });
});

it('keeps what players share together with them, or neither, also when the server was killed in the midst of it', () => {
  const peer = begin('run');
  const { heroes } = firstTeam(enter(peer).player);
  server.answer(peer, 'gameLogic.GroupsHandler.setGroupTeams', { id: 6, index: 1, heroes }, 3);
  const open = (id: number): any =>
    server.answer(peer, 'gameLogic.arenaPlayerHandle.createAWarRoom', { groupID: 6 }, id);
  const goose = (name: string) => join(folder, 'goose', name);
  mkdirSync(goose('~rooms.json.draft'));
  expect(() => open(4)).toThrow();
  rmdirSync(goose('~rooms.json.draft'));
  expect(enter(peer).player.playerData.warData.warRoom).toBe(null);
  expect(readdirSync(join(folder, 'goose')).filter((name) => !name.endsWith('draft'))).toEqual(['me.json']);
  const { warRoom } = open(5).warData;
  expect(JSON.parse(readFileSync(goose('~rooms.json'), 'utf8'))).toMatchObject({
    [warRoom]: { since: expect.any(Number) },
  });

  // All drafts were written and agreed on, and one of them had taken its place.
  writeFileSync(goose('~rooms.json.draft'), '{"1234":{}}');
  writeFileSync(goose('~agreed.json'), '["me.json","~rooms.json"]');
  server = start();
  enter(connect('run'));
  expect(readFileSync(goose('~rooms.json'), 'utf8')).toBe('{"1234":{}}');
  expect(readdirSync(join(folder, 'goose'))).toEqual(['me.json', '~rooms.json']);
});

it('tells a player in his zone that somebody has joined his room', async () => {
  const [owner, guest] = ['me', 'friend'].map((account) => {
    const peer = connect(account);
    enter(peer, account);
    server.answer(peer, 'gameLogic.settingHandle.initOriTroop', firstTroop, 2);
    const { heroes } = firstTeam(enter(peer, account).player);
    server.answer(peer, 'gameLogic.GroupsHandler.setGroupTeams', { id: 6, index: 1, heroes }, 3);
    return peer;
  });
  const ask = (peer: Peer, method: string, request: object): any =>
    server.answer(peer, `gameLogic.arenaPlayerHandle.${method}`, { groupID: 6, ...request }, 4);
  const { warRoom } = ask(owner!, 'createAWarRoom', {}).warData;
  expect(ask(guest!, 'findWar2Battle', { warRoomID: warRoom })).toMatchObject({ code: 200 });
  await vi.waitFor(() => expect(owner!.push).toHaveBeenCalledWith('notifyWar', {}));
  expect(guest!.push).not.toHaveBeenCalledWith('notifyWar', {});
});

it('lets in who holds a certificate, at one place at a time', () => {
  const [here, there, sameGame] = ['a', 'b', 'b'].map(connect);
  expect(enter(here, 'forged')).toEqual({ code: 1105 });
  expect(enter(here, 'me', '../goose')).toEqual({ code: 2000 });
  expect(server.answer(here, ...raise, 2)).toEqual({ code: 1105 });
  enter(here);
  enter(there);
  expect(here.kick).toHaveBeenCalled();
  enter(sameGame);
  expect([there.kick, there.end].map((call) => vi.mocked(call).mock.calls.length)).toEqual([0, 1]);
  expect(readdirSync(join(folder, 'goose'))).toEqual(['me.json']);
});

it('lets a player enter again over the same line, whose old record is gone for good', () => {
  const peer = begin('run');
  enter(peer);
  expect([peer.end, peer.kick].map((call) => vi.mocked(call).mock.calls.length)).toEqual([0, 0]);
  server.answer(peer, 'gameLogic.heroCultivate.makeHeroLocked', { heroPos: 0, isLocked: 1 }, 9);
  server.refill(Date.now() + 3600_000);
  expect(enter(peer).player.heroBag.heroes[0].b[3]).toBe(1);
});

it('begins a new day at the entry, from where the client knows the price of vigour', () => {
  const peer = begin('run');
  const shown = () => enter(peer).player.playerData.NPCaEvents.todayBuyVigourTimes;
  edit(({ playerData }) => (playerData.NPCaEvents.todayBuyVigourTimes = 3));
  expect(shown()).toBe(3);
  edit(({ playerData }) => (playerData.NPCaEvents.eventsNextResetTime = Date.now()));
  expect(shown()).toBe(0);
});

it('gives vigour back every six minutes and tells the player', () => {
  const peer = begin('run');
  edit(({ playerData }) => (playerData.PropsBag[9904] = 100));
  enter(peer);
  server.refill(Date.now() + 3600_000);
  expect(peer.push).toHaveBeenCalledWith('upVigour', { 9904: 110 });
  server.refill(Date.now() + 9 * 3600_000);
  server.refill(Date.now() + 10 * 3600_000);
  const told = vi.mocked(peer.push).mock.calls.filter(([name]) => name === 'upVigour');
  expect(told.slice(1)).toEqual([['upVigour', { 9904: 120 }]]);
});

it('offers other heroes from Sunday to Saturday, as the poster says, also to who plays on past midnight', () => {
  const peer = begin('run');
  enter(peer);
  const next = new Date();
  next.setDate(next.getDate() + 7 - next.getDay());
  const [midnight, last] = [next.setHours(0, 0, 0, 0), next.setDate(next.getDate() + 6)];
  const told = () => vi.mocked(peer.push).mock.calls.filter(([name]) => name === 'updateUPPool');
  server.refill(midnight - 1);
  expect(told()).toEqual([]);
  server.refill(midnight);
  server.refill(last);
  expect(told()).toEqual([['updateUPPool', getUpPools(midnight)]]);
  expect(getUpPools(midnight)).not.toEqual(getUpPools(midnight - 1));
});

it('gives vigour later to a player who can not be written down now', () => {
  vi.spyOn(console, 'error').mockImplementationOnce(() => {});
  const peer = begin('run');
  const file = edit(({ playerData }) => (playerData.PropsBag[9904] = 100));
  enter(peer);
  mkdirSync(`${file}.draft`);
  server.refill(Date.now() + 3600_000);
  expect(peer.push).not.toHaveBeenCalled();
  rmdirSync(`${file}.draft`);
  server.refill(Date.now() + 3600_000);
  expect(peer.push).toHaveBeenCalledWith('upVigour', { 9904: 110 });
});
