/** Sounds are made in threads of their own, as many as the machine has room for: they are most of the first start. */
import { once } from 'node:events';
import { availableParallelism } from 'node:os';
import { Worker } from 'node:worker_threads';
import type { Clip } from './synth';

const threads: { worker: Worker; turn: Promise<unknown> }[] = [];
let asked = 0;

export function makeSound(clip: Clip): Promise<Uint8Array> {
  const thread = (threads[asked++ % availableParallelism()] ??= {
    worker: new Worker(new URL('./thread.js', import.meta.url), { execArgv: [] }),
    turn: Promise.resolve(),
  });
  const made = thread.turn.then(() => make(thread.worker, clip));
  thread.turn = made.catch(() => {});
  return made;
}

/** An idle thread lets the build end. */
async function make(worker: Worker, clip: Clip): Promise<Uint8Array> {
  worker.ref();
  worker.postMessage(clip);
  const [sound] = await once(worker, 'message');
  worker.unref();
  return sound;
}
