// Plays clips into sound files for threads.ts. A thread doesn't know TypeScript by itself.
import { parentPort } from 'node:worker_threads';
import { register } from 'tsx/esm/api';

register();
const { encodeClip } = await import('./synth.ts');
parentPort.on('message', async (clip) => parentPort.postMessage(await encodeClip(clip)));
