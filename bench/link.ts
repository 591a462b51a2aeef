/** How fast the client and the local server, each in a thread of its own, talk over this machine's network. */
import { EventType, eventMgr } from '../src/core/eventMgr';
import { dataMgr } from '../src/core/store/dataMgr';
import { httpServiceRequst, httpTool } from '../src/net/accountClient';
import { pomelo } from '../src/net/pomelo';
import { serverMgr } from '../src/net/serverMgr';
import { done, TestServer } from '../tests/support/server';
import { loadTables } from '../tests/support/tables';
import '../tests/support/webSocket';

const NEW = 1;
const FULL = 2;
const REQUESTS = 1000;

const report = console.log;
// The login scene silences the console in the same way.
console.log = () => {};

async function time(work: () => Promise<unknown>): Promise<number> {
  const start = performance.now();
  await work();
  return performance.now() - start;
}

/** Registers a player of a kind and goes through the gate; what is left is to enter the game server. */
async function meet(type: number, account: string) {
  const info = await done((success, failure) =>
    httpServiceRequst.testAccountRegister({ type, account }, success, failure),
  );
  await done((success, failure) => serverMgr.connectGameServerGate('bench', info, success, failure));
  const { serverList } = await done((success, failure) => serverMgr.entryGame(info, success, failure));
  return { ...info, serverInfo: serverList[0] };
}

const enter = (info: any) =>
  done((success, failure) => serverMgr.connectGameServer('bench', info, () => success(), failure));

await loadTables();
eventMgr.addEvent(EventType.Asserts, 'refreshAsserts', () => {});
const server = await new TestServer().start();
httpTool.setIP(server.host, server.port);

await enter(await meet(NEW, 'BenchNew'));
const requests = async () => {
  for (let i = 0; i < REQUESTS; i++) await done((success, failure) => serverMgr.getHandbookData(success, failure));
};
await requests();
report(`${REQUESTS} requests one after another: ${(await time(requests)).toFixed(0)} ms`);

const full = await meet(FULL, 'BenchFull');
await enter(full);
const times: number[] = [];
for (let i = 0; i < 10; i++) times.push(await time(() => enter(full)));
times.sort((a, b) => a - b);
const { heroes } = dataMgr.heroBag;
report(`Enter with ${heroes.length} heroes: ${times[5].toFixed(0)} ms, at worst ${times[9].toFixed(0)} ms`);

pomelo.disconnect();
await server.stop();
