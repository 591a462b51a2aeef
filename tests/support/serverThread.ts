/** The local server in a thread of a test, which tells the test what a player would find on the server's console. */
import { parentPort, workerData } from 'node:worker_threads';
import { startServer } from '../../server';

const { ahead, ...options } = workerData;
const { now } = Date;
if (ahead) Date.now = () => now() + ahead;

const { host, port } = await startServer({
  ...options,
  tellCode: (phone, code) => parentPort!.postMessage({ phone, code }),
  tellReplay: (isSame, battleID) => parentPort!.postMessage({ isSame, battleID }),
});
parentPort!.postMessage({ host, port });
