/** The thread in which battles are judged, with the tables of the one that has started it. */
import { parentPort, workerData } from 'node:worker_threads';
import { judge } from './judges';
import { takeTables } from './tables';

takeTables(workerData);
parentPort!.on('message', (battle) =>
  parentPort!.postMessage(judge(...(JSON.parse(battle) as Parameters<typeof judge>))),
);
