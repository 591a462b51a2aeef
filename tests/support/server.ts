/**
 * The local server for headless tests. It runs in a thread of its own, since client and server both keep a player in the
 * game's one store: so it also can be killed in the midst of things.
 */
import { EventEmitter, once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import { afterAll, beforeAll } from 'vitest';
import type { ServerOptions } from '../../server';
import type { Asked, Reply } from '../../src/core/managers';

/** Makes a promise of a request with its two callbacks. */
export const done = <Heard = any>(call: (success: Reply, failure: Reply) => Asked<Heard>): Promise<Heard> =>
  new Promise((success, failure) => call(success, (...refusal) => failure(new Error(JSON.stringify(refusal)))));

/** A game server that runs while the tests of a file do. */
export function startServer(options?: StartOptions): TestServer {
  const server = new TestServer();
  beforeAll(() => server.start(options));
  afterAll(() => server.stop());
  return server;
}

interface StartOptions extends Pick<ServerOptions, 'zones'> {
  /** What its clock shows at the start, and so that of its clients */
  time?: number;
}

export class TestServer {
  host = '';
  port = '';
  private readonly folder = mkdtempSync(join(tmpdir(), 'quillmoor-'));
  private readonly codes = new Map<string, string>();
  private readonly replays: { battleID: number; isSame: boolean }[] = [];
  private readonly news = new EventEmitter();
  private thread?: Worker;

  /** Starts on a free port, and after a kill on the same one with the same players. */
  async start({ time = Date.now(), ...options }: StartOptions = {}): Promise<this> {
    const workerData = { ...options, ahead: time - Date.now(), folder: this.folder, port: Number(this.port) };
    this.thread = new Worker(new URL('./serverThread.js', import.meta.url), { workerData });
    this.thread.on('message', (message) => this.hear(message));
    await Promise.race([
      once(this.news, 'port'),
      once(this.thread, 'error').then(([error]) => {
        throw error;
      }),
    ]);
    return this;
  }

  /** The code that was last sent to a phone, once there is one. Each can be asked for once. */
  async codeFor(phone: string): Promise<string> {
    while (!this.codes.has(phone)) await once(this.news, 'phone');
    const code = this.codes.get(phone)!;
    this.codes.delete(phone);
    return code;
  }

  /** The next battle that a client was given to fight again, and whether it came out the same. */
  async nextReplay(): Promise<{ battleID: number; isSame: boolean }> {
    while (this.replays.length === 0) await once(this.news, 'isSame');
    return this.replays.shift()!;
  }

  /** Ends it at once, whatever it is doing. */
  async kill(): Promise<void> {
    await this.thread?.terminate();
  }

  /** Ends it for good. */
  async stop(): Promise<void> {
    await this.kill();
    rmSync(this.folder, { recursive: true, force: true });
  }

  private hear(message: any): void {
    if (message.port) Object.assign(this, message);
    else if (message.phone) this.codes.set(message.phone, message.code);
    else this.replays.push(message);
    this.news.emit(Object.keys(message).find((key) => ['port', 'phone', 'isSame'].includes(key))!);
  }
}
