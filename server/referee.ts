/** Has battles fought beside the server, which answers others meanwhile: two teams of healers take seconds. */
import { once } from 'node:events';
import { Worker } from 'node:worker_threads';
import { cfgMgr } from '../src/core/cfgMgr';
import type { Judge } from './judges';

export class Referee {
  private thread?: Worker;
  /** The battle that was handed in last */
  private last: Promise<unknown> = Promise.resolve();

  /** Judges one battle after another, each given as the text of what `judge` takes. */
  judge(battle: string): Promise<unknown> {
    const verdict = this.last.then(() => this.ask(battle));
    this.last = verdict.catch(() => {});
    return verdict;
  }

  close(): void {
    this.thread?.terminate();
  }

  private async ask(battle: string): Promise<unknown> {
    this.thread ??= this.hire();
    this.thread.postMessage(battle);
    const [verdict] = await once(this.thread, 'message');
    return verdict;
  }

  /** Of a battle that breaks it the thread dies, and the next one finds another. */
  private hire(): Worker {
    const thread = new Worker(new URL('./refereeThread.js', import.meta.url), { workerData: cfgMgr.jsonData });
    thread.on('error', () => (this.thread = undefined));
    thread.unref();
    return thread;
  }
}

/** A request needs to know how a battle ends that has yet to be judged. */
class Unjudged extends Error {
  constructor(readonly battle: string) {
    super('a battle has yet to be judged');
  }
}

/** A request that waits for verdicts: after each it is done again from its beginning, with the same luck. */
export class Errand {
  private readonly draws: number[] = [];
  private drawn = 0;
  private readonly verdicts = new Map<string, unknown>();

  constructor(private readonly referee: Referee) {}

  readonly random = (): number => (this.draws[this.drawn++] ??= Math.random());

  readonly judge: Judge = (...battle) => {
    const text = JSON.stringify(battle);
    if (!this.verdicts.has(text)) throw new Unjudged(text);
    return this.verdicts.get(text) as never;
  };

  /** @param act must change nothing when it fails */
  run<T>(act: () => T): T | Promise<T> {
    this.drawn = 0;
    try {
      return act();
    } catch (error) {
      if (!(error instanceof Unjudged)) throw error;
      return this.referee.judge(error.battle).then((verdict) => {
        this.verdicts.set(error.battle, verdict);
        return this.run(act);
      });
    }
  }
}
