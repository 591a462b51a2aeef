import { afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { newPlayer } from '../../server/newPlayer';
import { silence } from '../../tests/support/silence';
import { acceptSockets, settle } from '../../tests/support/sockets';
import { loadTables } from '../../tests/support/tables';
import { EventType, eventMgr } from '../core/eventMgr';
import { managers, noticeType } from '../core/managers';
import { dataMgr } from '../core/store/dataMgr';
import { clock, Node, stage } from '../engine';
import { Peer, pomelo } from './pomelo';
import { RouteRule } from './routeRule';
import { serverMgr, serverState } from './serverMgr';
import { netSettings } from './settings';

const ENTRY = RouteRule.connectorHandler_EntryGame;
const NEVER = new Promise<object>(() => {});

/** The game server: whether it runs, how it answers, what it was asked on which line. */
let isUp: boolean;
let answers: Record<string, (record: any) => object>;
let asked: { line: number; route: string; record: any; id: number }[];
let lines: Peer[];

const overlay = new Node('panel_network');
const record = { account: 'quill', password: 'swordfish', certificate: 'sesame', host: '127.0.0.1', port: 1 };
const login = { ...record, serverInfo: { zone: 'goose', host: '127.0.0.1', port: 2 } };
const lost = { code: 503, str: '503' };

beforeAll(async () => {
  await loadTables();
  const canvas = new Node('Canvas');
  overlay.parent = canvas;
  canvas.parent = stage.scene;
});

beforeEach(silence);

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout', 'performance'] });
  vi.spyOn(stage, 'preload').mockResolvedValue();
  vi.spyOn(stage, 'load').mockResolvedValue();
  vi.spyOn(managers.noticeMgr, 'show');
  isUp = true;
  asked = [];
  lines = [];
  answers = { [ENTRY]: () => newPlayer('p1', '羽毛笔', Date.now()) };
  acceptSockets((socket) => {
    if (!isUp) return socket.close();
    const line = lines.length;
    const answer = (_: Peer, route: string, record: any, id: number) => {
      asked.push({ line, route, record, id });
      const reply = answers[route]?.(record);
      return reply === NEVER ? NEVER : { code: 200, ...reply };
    };
    lines.push(new Peer(socket, { heartbeat: 0, answer, take() {}, left() {} }));
  });
  await enter();
});

afterEach(async () => {
  clock.advance(60);
  await settle();
  vi.useRealTimers();
});

/** Boots as the login scene does, and enters the main scene. */
async function enter(): Promise<void> {
  stage.scene.name = 'NewLogin';
  serverMgr.setGameServerState(serverState.Login);
  pomelo.disconnect();
  serverMgr.init(false, '', '', false);
  serverMgr.setForce(false);
  serverMgr._connectData = { ...login };
  await new Promise<void>((entered, failed) =>
    serverMgr.connectGameServer('playerLogin', { ...login }, entered, failed),
  );
  serverMgr.setGameServerState(serverState.InGame);
  stage.scene.name = 'Game';
  overlay.active = false;
  asked = [];
}

/** Asks on a route of that name and notes in a list what is called back. */
function ask(route: string, came: unknown[], paramentData: object = {}): void {
  serverMgr.requestServer({
    route,
    paramentData,
    success: (reply) => came.push([route, reply]),
    fail: (reply) => came.push([route, 'fails', reply]),
  });
}

async function wait(seconds: number): Promise<void> {
  await settle();
  vi.advanceTimersByTime(1000 * seconds);
  clock.advance(seconds);
  await settle();
}

async function cutLine(): Promise<void> {
  lines.at(-1)!.end();
  await settle();
}

describe('A reply', () => {
  const mails = RouteRule.gameLogic_getAllMailsInfo;
  const leaves = { isBack: true };
  const ends = { isBack: false };

  test.each([
    ['r', { code: 200, x: 1 }, ['r', { code: 200, x: 1 }], ends],
    ['r', { code: 2000 }, ['r', 'fails', { code: 2000, str: '没有错误,但不是正确结果 ' }], ends],
    ['r', { code: 1000 }, ['r', 'fails', { code: 1000, str: '游戏正在更新请稍后再试！' }], ends],
    ['r', { code: 507 }, ['r', 'fails', { code: 507, str: '服务器暂时无法保存进度，请稍后再试！' }], ends],
    ['r', { code: 404 }, ['r', 'fails', { code: 404, str: 'code_error' }], ends],
    ['r', { code: 500 }, ['r', 'fails', undefined], leaves],
    [mails, { code: 500 }, [mails, 'fails', undefined], ends],
  ])('to %s with %o is called back once', async (route, reply, expected, { isBack }) => {
    const came: unknown[] = [];
    answers[route] = () => reply;
    ask(route, came);
    expect(overlay.active).toBe(true);
    await settle();
    expect(came).toEqual([expected]);
    expect(overlay.active).toBe(false);
    await wait(0.1);
    expect(serverMgr.getForce()).toBe(isBack);
    expect(stage.load).toHaveBeenCalledTimes(isBack ? 1 : 0);
  });

  test('tells that the server can not save, but not each time', async () => {
    const said = vi.spyOn(managers.noticeMgr, 'show');
    serverMgr.saidUnsaved = 0;
    answers.r = () => ({ code: 507 });
    for (const seconds of [1, 50, 20, 1]) {
      ask('r', []);
      await wait(seconds);
    }
    expect(said.mock.calls.map(([, text]) => text)).toEqual([
      '服务器暂时无法保存进度，请稍后再试！',
      '服务器暂时无法保存进度，请稍后再试！',
    ]);
  });

  test('with code 1000 marks the game as too old for the rest of the run', async () => {
    answers.r = () => ({ code: 1000 });
    ask('r', []);
    await settle();
    await enter();
    expect(serverMgr.getisLevelLow()).toBe(true);
  });
});

describe('A lost line', () => {
  test('is mended, and what was asked is asked again under the same ids, on a fresh store', async () => {
    const came: unknown[] = [];
    answers = { ...answers, a: () => NEVER, b: () => NEVER };
    ask('a', came, { n: 1 });
    ask('b', came);
    await settle();
    const ids = asked.map(({ id }) => id);
    answers.a = () => ({ diamonds: dataMgr.getDiamondNum() });
    answers.b = () => ({});
    answers[ENTRY] = () => {
      const reply = newPlayer('p1', '羽毛笔', Date.now());
      reply.player.playerData.PropsBag[9902] = 77;
      return reply;
    };
    await cutLine();
    ask('c', came);
    await settle();
    expect(asked.slice(2).map(({ line, route, record, id }) => [line, route, record.n, id])).toEqual([
      [1, ENTRY, undefined, ids[1] + 1],
      [1, 'a', 1, ids[0]],
      [1, 'b', undefined, ids[1]],
      [1, 'c', undefined, ids[1] + 2],
    ]);
    expect(came).toEqual([
      ['a', { code: 200, diamonds: 77 }],
      ['b', { code: 200 }],
      ['c', { code: 200 }],
    ]);
    expect(overlay.active).toBe(false);
  });

  test('is noticed by the next request, and of two on one route the later takes the place of the first', async () => {
    const came: unknown[] = [];
    await cutLine();
    expect(serverMgr.getIsConnect2GameServer()).toBe(false);
    await wait(60);
    expect(lines).toHaveLength(1);
    ask('a', came, { n: 1 });
    ask('b', came);
    ask('a', came, { n: 2 });
    await settle();
    expect(asked.map(({ route, record }) => [route, record.n])).toEqual([
      [ENTRY, undefined],
      ['a', 2],
      ['b', undefined],
    ]);
    expect(came).toHaveLength(2);
  });

  test.each([
    ['no server', () => (isUp = false)],
    ['a server that lets nobody in', () => (answers[ENTRY] = () => ({ code: 503 }))],
  ])('is given up after four attempts at %s; what waits fails once, and the player leaves', async (_, stop) => {
    const came: unknown[] = [];
    stop();
    await cutLine();
    const attempts = vi.spyOn(pomelo, 'init');
    serverMgr.requestServer({
      route: 'a',
      paramentData: {},
      fail: (reply) => {
        came.push(reply);
        ask('b', came);
      },
    });
    await settle();
    for (let pause = 0; pause < 3; pause++) {
      expect(came).toEqual([]);
      expect(pomelo.socket).toBeNull();
      expect(overlay.active).toBe(true);
      await wait(10);
    }
    expect(attempts).toHaveBeenCalledTimes(4);
    expect(came).toEqual([lost]);
    expect(managers.noticeMgr.show).toHaveBeenCalledWith(noticeType.WARNING, '重连超过最大次数!!,请重新登录');
    await wait(60);
    expect(came).toEqual([lost]);
    expect(attempts).toHaveBeenCalledTimes(4);
    expect(stage.load).toHaveBeenCalledOnce();
  });

  test('is given up without a further attempt or a word when the game was away for more than a minute', async () => {
    const came: unknown[] = [];
    isUp = false;
    await cutLine();
    ask('a', came);
    await settle();
    serverMgr.setRreconnectTime(dataMgr.getTime());
    isUp = true;
    vi.advanceTimersByTime(60_001);
    await wait(10);
    expect(came).toEqual([['a', 'fails', lost]]);
    expect(lines).toHaveLength(1);
    expect(managers.noticeMgr.show).not.toHaveBeenCalled();
  });

  test('is opened anew when the server can serve nobody; a second refusal is final', async () => {
    const came: unknown[] = [];
    answers.a = () => ({ code: 503 });
    ask('a', came);
    await settle();
    expect(asked.map(({ line, route }) => [line, route])).toEqual([
      [0, 'a'],
      [1, ENTRY],
      [1, 'a'],
    ]);
    expect(came).toEqual([['a', 'fails', { code: 503, str: '无法连接到服务器' }]]);
  });
});

describe('On the way back to the login', () => {
  test('the reconnection ends, all that waits fails once, and nothing more is asked', async () => {
    const came: unknown[] = [];
    await cutLine();
    answers[ENTRY] = () => NEVER;
    ask('a', came);
    await settle();
    serverMgr.backLogin();
    serverMgr.backLogin();
    ask('b', came);
    expect(came).toEqual([['a', 'fails', lost]]);
    await wait(60);
    expect(came).toHaveLength(1);
    expect(lines).toHaveLength(2);
    expect(stage.load).toHaveBeenCalledOnce();
  });

  test('an entry that the server refuses for good ends it too', async () => {
    await cutLine();
    answers[ENTRY] = () => ({ code: 500 });
    ask('a', []);
    await wait(60);
    expect(lines).toHaveLength(2);
    expect(stage.load).toHaveBeenCalledOnce();
  });

  test('the boot of the login scene forgets what waits and calls nobody', async () => {
    const came: unknown[] = [];
    isUp = false;
    await cutLine();
    ask('a', came);
    await settle();
    isUp = true;
    await enter();
    await wait(60);
    expect(lines).toHaveLength(2);
    ask('b', came);
    await settle();
    expect(came).toEqual([['b', { code: 200 }]]);
  });
});

describe('At the login', () => {
  beforeEach(() => {
    stage.scene.name = 'NewLogin';
    serverMgr.setGameServerState(serverState.Login);
  });

  test('a request without a line waits and mends nothing', async () => {
    const came: unknown[] = [];
    await cutLine();
    ask('a', came);
    await wait(60);
    expect(came).toEqual([]);
    expect(lines).toHaveLength(1);
    expect(overlay.active).toBe(false);
  });

  test('the gate gives the server list, and its loss is told at once', async () => {
    const came: unknown[] = [];
    const gate = RouteRule.gateHander_EntryGame;
    expect(serverMgr.getIsConnect2Gate()).toBe(false);
    await new Promise<void>((done) => serverMgr.connectGameServerGate('playerLogin', login, done));
    expect(serverMgr.getIsConnect2Gate()).toBe(true);
    answers[gate] = () => ({ serverList: [] });
    serverMgr.entryGame(login, (reply) => came.push(reply));
    await settle();
    expect(asked.map(({ record }) => record)).toEqual([{ version: 1660, certificate: 'sesame' }]);
    answers[gate] = () => NEVER;
    const note = (reply: any) => came.push(reply.str);
    serverMgr.entryGame(login, note, note);
    await settle();
    await cutLine();
    expect(serverMgr.getIsConnect2Gate()).toBe(false);
    serverMgr.entryGame(login, note, note);
    isUp = false;
    serverMgr.connectGameServerGate('playerLogin', login, () => {}, note);
    await settle();
    expect(came).toEqual([{ code: 200, serverList: [] }, ...Array(3).fill('无法连接到服务器')]);
  });

  test('the test entry needs an account from the settings', async () => {
    const enterAs = (number: number) =>
      new Promise<void>((entered, failed) =>
        serverMgr.test(number, 'goose', '127.0.0.1', 2, entered, () => failed('no account')),
      );
    await expect(enterAs(7)).rejects.toBe('no account');
    Object.assign(netSettings, { testAccountPrefix: 'tester', testCertificatePrefix: 'key' });
    await enterAs(7);
    expect(asked.at(-1)?.record).toMatchObject({ account: 'tester07', certificate: 'key07', zone: 'goose' });
  });

  test('the console learns neither passwords nor certificates', async () => {
    await enter();
    serverMgr.entryGame(login);
    await settle();
    const lines = [console.log, console.warn, console.error].flatMap((log) => vi.mocked(log).mock.calls);
    expect(lines.length).toBeGreaterThan(0);
    expect(JSON.stringify(lines)).not.toMatch(/swordfish|sesame/);
  });
});

describe('The server says', () => {
  const show = () => vi.mocked(managers.noticeMgr.show).mock.calls;

  test('that the player must leave, which means nothing at the login', async () => {
    serverMgr.setGameServerState(serverState.Login);
    lines[0].kick('maintenance');
    await settle();
    expect(show()).toEqual([]);
    await enter();
    lines[1].kick('maintenance');
    await wait(0.1);
    expect(show()).toEqual([[noticeType.WARNING, '强制下线,请稍后登录']]);
    expect(stage.load).toHaveBeenCalledWith('NewLogin');
  });

  test.each([
    ['Achive', {}, () => dataMgr.achiveDot, true],
    ['upVigour', { 9904: 5 }, () => dataMgr.getPowerNum(), 5],
    ['updateUPPool', { UP_1: { ID: '10101' } }, () => dataMgr.getHotelDrawHeroes().UPRecords?.UP_1.ID, '10101'],
    ['updateUPPool', {}, () => dataMgr.getHotelDrawHeroes().UPRecords, undefined],
    [
      'onFavoChange',
      { letterTimes: { L1: 1 }, buffs: { elf: { OB1: 1 } }, letters: { elf: { L1: 2 } } },
      () => dataMgr.getNPCaEvents(),
      expect.objectContaining({ letterTimes: { L1: 1 }, buffs: { elf: { OB1: 1 } }, letters: { elf: { L1: 2 } } }),
    ],
    ['GM_MSG', { worldHornData: { inWin: true, words: 'hear' } }, () => show()[0], [noticeType.FORCEMSG, 'hear']],
    ['GM_MSG', { worldHornData: { words: 'hear' } }, () => show()[0], [noticeType.MSG, 'hear']],
    ['onLeave', {}, () => serverMgr.getIsConnect2GameServer(), false],
  ])('%s', async (push, body, look, expected) => {
    lines[0].push(push, body);
    await settle();
    expect(look()).toEqual(expected);
  });

  test.each([
    ['helpCal', { battleInfo: { battleID: 7 } }, EventType.battleVerify, 'battleVerify', { battleID: 7 }],
    ['notifyWar', { battleKey: 'k' }, EventType.ContractWar, 'ContractWar', { warContractInfo: { battleKey: 'k' } }],
  ])('%s, to whom it concerns', async (push, body, event, key, expected) => {
    const listener = vi.fn();
    eventMgr.addEvent(event, key, listener);
    lines[0].push(push, body);
    await settle();
    expect(listener).toHaveBeenCalledWith(expected);
  });
});
