/** The local server in a thread of a test, which tells the test what a player would find on the server's console. */
import { parentPort, workerData } from 'node:worker_threads';
import { startServer } from '../../server';

const { host, port } = await startServer({
  ...workerData,
  tellCode: (phone, code) => parentPort!.postMessage({ phone, code }),
  tellReplay: (isSame, battleID) => parentPort!.postMessage({ isSame, battleID }),
});
parentPort!.postMessage({ host, port });
