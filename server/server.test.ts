/** The game's own client against the whole server, over a line. */
import { once } from 'node:events';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { fight } from '../src/battle/fight';
import { replayHost } from '../src/battle/replayHost';
import { BATTLETYPE } from '../src/core/battleKinds';
import { EventType, eventMgr } from '../src/core/eventMgr';
import { dataMgr } from '../src/core/store/dataMgr';
import { httpServiceRequst, httpTool } from '../src/net/accountClient';
import { pomelo } from '../src/net/pomelo';
import { serverMgr } from '../src/net/serverMgr';
import { firstTroop } from '../tests/support/player';
import { done, startServer } from '../tests/support/server';
import { loadTables } from '../tests/support/tables';
import '../tests/support/webSocket';

const server = startServer();
const phone = '13800000001';
/** The login record */
let info: any;

beforeAll(async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  await loadTables();
  eventMgr.addEvent(EventType.Asserts, 'refreshAsserts', () => {});
  httpTool.setIP(server.host, server.port);
  serverMgr.init(false, '', '', false);
  replayHost.start();
});

afterAll(() => pomelo.disconnect());

it('takes a player from the registration into a battle, which comes out the same when it is fought again', async () => {
  await done((success, failure) => httpServiceRequst.sendCode({ tel_num: phone }, success, failure));
  const register = { tel_num: phone, send_code: await server.codeFor(phone), password: 'goose1234' };
  const account = await done((success, failure) => httpServiceRequst.register(register, success, failure));
  info = await done((success, failure) => httpServiceRequst.login(account, success, failure));
  await done((success, failure) => serverMgr.connectGameServerGate('test', info, success, failure));
  const { serverList } = await done((success, failure) => serverMgr.entryGame(info, success, failure));
  info.serverInfo = serverList[0];
  await done((success, failure) => serverMgr.connectGameServer('test', info, () => success(), failure));
  const { oriTroopName, pickHeroes } = firstTroop;
  await done((success, failure) => serverMgr.initOriTroop(oriTroopName, pickHeroes, success, failure));

  const { battleID } = await done((success, failure) => serverMgr.startChallengeGate(1, 5010, 0, success, failure));
  const { isWin, stars, bEndSeed } = fightAsClient(battleID);
  expect(isWin).toBe(true);
  const result = 2 + stars.reduce((sum, star) => sum + star, 0);
  const report = { battleType: BATTLETYPE.GATE_BATTLE, battleID, gateID: '5010|0', report: { result, bEndSeed } };
  await done((success, failure) => serverMgr.reportGateBattle(report as any, success, failure));
  expect(dataMgr.getMapeRecordByID(5010).slice(0, 2)).toEqual([result, 1]);
  expect(await server.nextReplay()).toEqual({ battleID, isSame: true });
});

it('packs what is long, as browsers understand it', async () => {
  const socket = new WebSocket(`ws://${server.host}:${server.port}`);
  await once(socket, 'open');
  expect(socket.extensions).toContain('permessage-deflate');
  socket.terminate();
});

it('is there again after it was killed, on the same port and with the same players', async () => {
  const heroes = dataMgr.getAllHeroNum();
  const { port } = server;
  await server.kill();
  await server.start();
  expect(server.port).toBe(port);
  await done((success, failure) => serverMgr.connectGameServer('test', info, () => success(), failure));
  expect(dataMgr.getAllHeroNum()).toBe(heroes);
});

/** With all that the player has, of which the server's record of the battle holds only what counts. */
function fightAsClient(battleID: number) {
  const { heroBag, runeBag, equipBag, groups } = dataMgr;
  const legion = { teamHeroBag: heroBag.heroes, teamRuneBag: runeBag.runes, teamEquipBag: equipBag.equips };
  return fight({
    battleType: BATTLETYPE.GATE_BATTLE,
    battleID,
    gateID: '5010|0',
    selfTeam: { ...groups[1], teamLineUps: groups[1], ...legion },
  })!;
}
