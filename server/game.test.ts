import fs, { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmdirSync, rmSync, writeFileSync } from 'node:fs';
import { syncBuiltinESMExports } from 'node:module';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import type { ArenaInfo } from '../src/core/store/playerData';
import type { Peer } from '../src/net/pomelo';
import { firstTroop } from '../tests/support/player';
import { loadTables } from '../tests/support/tables';
import type { AccountService } from './accounts';
import { GameServer } from './game';
import { getUpPools } from './handlers/callHeroesHotel';
import { Identities } from './identities';
import { judge } from './judges';
import { LineLogin } from './lineLogin';
import type { Player } from './player';
import { describeFight } from './recordedFights';

const getHolder = (certificate: string) => (certificate === 'forged' ? undefined : { account: certificate });
const accounts = { getHolder, enter: getHolder } as AccountService;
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
afterEach(() => {
  vi.restoreAllMocks();
  server.close();
  rmSync(folder, { recursive: true, force: true });
});

/** A player with the ten heroes of a beginner. */
function begin(run: string, account = 'me') {
  const peer = connect(run);
  enter(peer, account);
  server.answer(peer, 'gameLogic.settingHandle.initOriTroop', firstTroop, 2);
  return peer;
}

/** The same with some of them as his legion. */
function beginInArena(account = 'me') {
  const peer = begin(account, account);
  const { heroes } = firstTeam(enter(peer, account).player);
  server.answer(peer, 'gameLogic.GroupsHandler.setGroupTeams', { id: 6, index: 1, heroes }, 3);
  return peer;
}

const askArena = (peer: Peer, method: string, request: object, id: number): any =>
  server.answer(peer, `gameLogic.arenaPlayerHandle.${method}`, request, id);
const goose = (name: string) => join(folder, 'goose', name);

const firstTeam = ({ playerData }: Player) => playerData.groups[1].teams[0];

/** Changes the player's file, of which the server takes note at the next entry. */
function edit(change: (player: Player) => void, account = 'me'): string {
  const file = goose(`${account}.json`);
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
  const peer = beginInArena();
  const open = (id: number) => askArena(peer, 'createAWarRoom', { groupID: 6 }, id);
  vi.spyOn(Math, 'random').mockReturnValue(0);
  mkdirSync(goose('~room-1001.json.draft'));
  expect(() => open(4)).toThrow();
  rmdirSync(goose('~room-1001.json.draft'));
  expect(enter(peer).player.playerData.warData.warRoom).toBe(null);
  expect(readdirSync(join(folder, 'goose')).filter((name) => !name.endsWith('draft'))).toEqual(['me.json']);
  expect(open(5).warData.warRoom).toBe('1001');
  expect(JSON.parse(readFileSync(goose('~room-1001.json'), 'utf8'))).toMatchObject({
    room: { since: expect.any(Number) },
  });

  // All drafts were written and agreed on, and one of them had taken its place.
  writeFileSync(goose('~room-1001.json.draft'), '{}');
  writeFileSync(goose('~agreed.json'), '["me.json","~room-1001.json"]');
  server = start();
  enter(connect('run'));
  expect(readFileSync(goose('~room-1001.json'), 'utf8')).toBe('{}');
  expect(readdirSync(join(folder, 'goose'))).toEqual(['me.json', '~room-1001.json']);
});

it('keeps a change whole whose files another program is reading', () => {
  const peer = beginInArena();
  const busy = () => {
    throw Object.assign(new Error('busy'), { code: 'EPERM' });
  };
  // The agreement and the player's file are in place by then.
  const { renameSync } = fs;
  const rename = vi.spyOn(fs, 'renameSync');
  rename.mockImplementationOnce(renameSync).mockImplementationOnce(renameSync).mockImplementationOnce(busy);
  vi.spyOn(fs, 'rmSync').mockImplementationOnce(busy);
  syncBuiltinESMExports();
  const { warRoom } = askArena(peer, 'createAWarRoom', { groupID: 6 }, 4).warData;
  vi.restoreAllMocks();
  syncBuiltinESMExports();
  expect(readdirSync(goose('.'))).toEqual(['me.json', `~room-${warRoom}.json`]);
  expect(enter(peer).player.playerData.warData.warRoom).toBe(warRoom);
});

it('changes both players on the ladder by a fight, or neither', () => {
  const [me, friend] = [beginInArena(), beginInArena('friend')];
  const [mine, theirs] = [visitWith(1000, me), visitWith(1004, friend)];
  expect([mine, theirs]).toMatchObject([{ nowRankIndex: 66 }, { nowRankIndex: 66 }]);
  meetNext();
  const { enemyData } = askArena(me, 'findArenaEnemy', {}, 10);
  expect(enemyData).toMatchObject({ playerId: 'friend', arenaInfo: { arenaPoint: 1004, arenaRanking: 66 } });
  const { battleID } = askArena(me, 'startArenaBattle', { groupID: 6 }, 11);
  const defeat = { battleReport: { gateID: battleID, report: { result: 'friend', bEndSeed: 5 } } };
  mkdirSync(goose('~climber-friend.json.draft'));
  expect(() => askArena(me, 'reportArenaBattle', defeat, 12)).toThrow();
  rmdirSync(goose('~climber-friend.json.draft'));
  expect(askArena(friend, 'updateArenaInfo', {}, 12)).toMatchObject({ newArenaInfo: theirs, arenaRecords: [] });

  const { newArenaInfo, arenaBattleRecord } = askArena(me, 'reportArenaBattle', defeat, 12);
  expect(newArenaInfo.nowPoint).toBe(980);
  server = start();
  enter(friend, 'friend');
  const { newArenaInfo: raised, arenaRecords } = askArena(friend, 'updateArenaInfo', {}, 13);
  expect([raised.nowPoint, arenaRecords]).toEqual([1029, [arenaBattleRecord]]);
});

/** The player comes to the arena with so many points, and gets his place. */
function visitWith(points: number, peer: Peer): ArenaInfo {
  edit(({ playerData }) => (playerData.newArenaInfo.nowPoint = points), peer.run);
  enter(peer, peer.run);
  return askArena(peer, 'updateArenaInfo', {}, 5).newArenaInfo;
}

/** Whoever looks for an opponent finds the next above him. */
const meetNext = () => vi.spyOn(Math, 'random').mockReturnValue(3 / 8);

it('leaves players of an earlier game their places, legions, news and rooms, also when it was stopped while it moved them', () => {
  const [me, friend] = [beginInArena(), beginInArena('friend')];
  visitWith(1000, me);
  visitWith(979, friend);
  edit(({ playerData }) => (playerData.warData!.warRoom = '1234'));
  const legion = JSON.parse(readFileSync(goose('~legion-friend.json'), 'utf8'));
  for (const file of readdirSync(goose('.'))) if (file.startsWith('~')) rmSync(goose(file));

  const [attacker, defender] = ['stranger', 'friend'].map((playerId) => ({
    ...{ playerId, playerInfo: [playerId, '', ''], arenaInfo: { duan: 5 }, point: playerId === 'friend' ? 25 : -20 },
  }));
  const news = [{ battleKey: 'stranger|1|2', attacker, defender, winer: 'friend', time: Date.now() }];
  const ladder = {
    me: { playerInfo: ['me', '', ''], points: 1000, news: [], legion },
    friend: { playerInfo: ['friend', '', ''], points: 1004, news, legion },
    visitor: { playerInfo: ['visitor', '', ''], points: 2000, news: [] },
  };
  const owner = { playerId: 'me', playerInfo: { name: 'me', avatar: '', avatarFrame: '' }, warPoint: 800 };
  writeFileSync(goose('~ladder.json'), JSON.stringify(ladder));
  writeFileSync(goose('~rooms.json'), JSON.stringify({ 1234: { owner, legion, since: Date.now() } }));

  mkdirSync(goose('~climber-friend.json.draft'));
  expect(start).toThrow();
  rmdirSync(goose('~climber-friend.json.draft'));
  server = start();
  expect(readdirSync(goose('.')).filter((file) => /ladder|rooms/.test(file))).toEqual([]);
  enter(me);
  expect(askArena(me, 'updateArenaInfo', {}, 10).newArenaInfo).toMatchObject({ nowPoint: 1000, nowRankIndex: 68 });
  meetNext();
  expect(askArena(me, 'findArenaEnemy', {}, 11).enemyData).toMatchObject({ playerId: 'friend', arenaTeam: legion });
  enter(friend, 'friend');
  const { newArenaInfo, arenaRecords } = askArena(friend, 'updateArenaInfo', {}, 10);
  expect([newArenaInfo.nowPoint, arenaRecords]).toEqual([1004, news]);
  const { warContractInfo } = askArena(friend, 'findWar2Battle', { groupID: 6, warRoomID: '1234' }, 11);
  expect(warContractInfo).toMatchObject({ defender: owner, defenderTeam: legion });
});

it('keeps recorded fights for a month, however long it runs', () => {
  for (const [name, days] of Object.entries({ '~fight-1-1.json': 31, '~fight-2-2.json': 29, '~room-1234.json': 31 })) {
    writeFileSync(goose(name), '{}');
    fs.utimesSync(goose(name), 0, Date.now() / 1000 - days * 24 * 3600);
  }
  server.forgetFights();
  expect(readdirSync(goose('.'))).toEqual(['~fight-2-2.json', '~room-1234.json']);
});

it('tells a player in his zone that somebody has joined his room', async () => {
  const [owner, guest] = [beginInArena(), beginInArena('friend')];
  const { warRoom } = askArena(owner, 'createAWarRoom', { groupID: 6 }, 4).warData;
  expect(askArena(guest, 'findWar2Battle', { groupID: 6, warRoomID: warRoom }, 4)).toMatchObject({ code: 200 });
  await expect.poll(() => owner.push.mock.calls).toContainEqual(['notifyWar', {}]);
  expect(guest.push).not.toHaveBeenCalledWith('notifyWar', {});
});

describe('while a duel is judged', () => {
  let [me, friend]: ReturnType<typeof connect>[] = [];
  let battleKey: string;
  let winner: string;
  const claim = (peer: Peer) => askArena(peer, 'changePlayerWarPoint', { battleKey, winerId: 'me' }, 5);
  const lock = (peer: Peer) =>
    server.answer(peer, 'gameLogic.heroCultivate.makeHeroLocked', { heroPos: 0, isLocked: 1 }, 6);

  beforeEach(() => {
    [me, friend] = [beginInArena(), beginInArena('friend')];
    const { warContractInfo } = askArena(me, 'findWar2Battle', { groupID: 6, warRoomID: '1000' }, 4);
    const { time, defender } = warContractInfo;
    ({ battleKey } = warContractInfo);
    winner = judge('legions', describeFight(warContractInfo, { time, seed: time }, 'me', defender.playerId));
  });

  it('others are answered at once, and its player in turn', async () => {
    const judged = claim(me);
    const next = askArena(me, 'createAWarRoom', { groupID: 6 }, 6);
    expect(lock(friend)).toMatchObject({ code: 200 });
    const { warData } = await judged;
    expect(warData.warRecords).toMatchObject([{ battleKey, winer: winner }]);
    expect((await next).warData).toEqual({ ...warData, warRoom: expect.any(String) });
    expect(claim(me)).toMatchObject({ code: 200 });
  });

  it('its player may leave', async () => {
    const judged = claim(me);
    server.left(me);
    const { warData } = await judged;
    expect(enter(connect('later')).player.playerData.warData).toEqual(warData);
  });

  it.each(['me', 'anew'])('its player may come back as "%s", where he has what it brings', async (run) => {
    const judged = claim(me);
    const again = connect(run);
    const { player } = await enter(again);
    const { warData } = await judged;
    expect([player.playerData.warData, warData.warRecords]).toMatchObject([warData, [{ winer: winner }]]);
    if (run === me.run) expect(await claim(again)).toEqual(await judged);
  });
});

it('has all fights judged that were fought while a player was away, whatever chance brings', async () => {
  const me = beginInArena();
  visitWith(1000, me);
  edit(({ notes }) => (notes.arena!.seen -= 20 * 3600_000));
  enter(me);
  let luck = 0;
  vi.spyOn(Math, 'random').mockImplementation(() => (luck = (luck + 0.07) % 0.6));
  const { arenaRecords, newArenaInfo } = await askArena(me, 'updateArenaInfo', {}, 6);
  expect(arenaRecords).toHaveLength(2);
  expect(newArenaInfo.nowPoint).toBe(1000 + arenaRecords[0].defender.point + arenaRecords[1].defender.point);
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

it('knows at the entry whether a draw is free again, as the dot at the inn tells', () => {
  const peer = begin('run');
  const shown = () => enter(peer).player.playerData.hotelDrawHeroes.currentDrawTimes;
  edit(({ playerData: { hotelDrawHeroes } }) =>
    Object.assign(hotelDrawHeroes, { currentDrawTimes: 2, lastFreeTime: Date.now() }),
  );
  expect(shown()).toBe(2);
  edit(({ playerData }) => (playerData.hotelDrawHeroes.lastFreeTime = Date.now() - 24 * 3600_000));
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
