/** How long the game server takes for one player in the arena, among few and among many, and for others while it judges a duel. */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { AccountService } from '../server/accounts';
import { GameServer } from '../server/game';
import { Identities } from '../server/identities';
import { CLIMBER, type Climber } from '../server/ladder';
import { LineLogin } from '../server/lineLogin';
import type { Peer } from '../src/net/pomelo';
import { loadTables } from '../tests/support/tables';

await loadTables();
const print = console.log;
console.log = console.debug = () => {};
const getHolder = (account: string) => ({ account, isAdvanced: true });
const accounts = { getHolder, enter: getHolder } as unknown as AccountService;
const median = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1]!;

for (const climbers of [100, 10_000]) {
  const folder = mkdtempSync(join(tmpdir(), 'arena-'));
  mkdirSync(join(folder, 'goose'));
  for (let i = 0; i < climbers; i++) {
    const playerId = `player${i}`;
    const climber: Climber = { playerId, playerInfo: [playerId, '', ''], points: i % 3000, hasLegion: false, news: [] };
    writeFileSync(join(folder, 'goose', `~${CLIMBER}${playerId}.json`), JSON.stringify(climber));
  }
  const start = performance.now();
  const login = new LineLogin(accounts, new Identities());
  const server = new GameServer(accounts, login, folder, { goose: '' }, { host: '', port: '' }, () => {});
  print(`Among ${climbers} players: ${Math.round(performance.now() - start)} ms to start`);
  await play(server);
  server.close();
  rmSync(folder, { recursive: true });
}

async function play(server: GameServer): Promise<void> {
  const times: Record<string, number[]> = {};
  let id = 0;
  const enter = (run: string) => {
    const peer = { run, push() {} } as unknown as Peer;
    server.answer(peer, 'connector.entryHandler.entryGame', { certificate: run, zone: 'goose' }, ++id);
    return async (method: string, request: object = {}): Promise<any> => {
      const asked = performance.now();
      const reply = await server.answer(peer, `gameLogic.${method}`, request, ++id);
      (times[method] ??= []).push(performance.now() - asked);
      return reply;
    };
  };
  const [me, other] = [enter('me'), enter('other')];
  for (let i = 0; i < 20; i++) {
    await me('arenaPlayerHandle.updateArenaInfo');
    const { warContractInfo } = await me('arenaPlayerHandle.findWar2Battle', { groupID: 6, warRoomID: '1000' });
    const { battleKey } = warContractInfo;
    const judged = me('arenaPlayerHandle.changePlayerWarPoint', { battleKey, winerId: 'me' });
    await other('heroCultivate.makeHeroLocked', { heroPos: 0, isLocked: i % 2 });
    await judged;
  }
  for (const [method, each] of Object.entries(times)) print(`  ${median(each).toFixed(1)} ms for ${method}`);
}
