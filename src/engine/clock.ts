import { attempt } from './faults';

/** A call that waits for its time. */
export interface Call {
  cancel(): void;
}

export interface Repeat {
  /** How often in all; endless when missing. */
  times?: number;
  /** Seconds before the first call, when they differ from those between calls. */
  first?: number;
}

/** What a call belongs to: once it is gone, the call never comes. */
interface Owner {
  readonly isValid: boolean;
}

class Waiting implements Call {
  cancelled = false;

  constructor(
    public due: number,
    readonly call: () => void,
    readonly owner: Owner | undefined,
    readonly interval: number,
    public left: number,
  ) {}

  cancel(): void {
    this.cancelled = true;
  }
}

/** Sums of frames are never exact: what is due within this many seconds is due now. */
export const INSTANT = 1e-6;

/** So many times a second moves what never comes to rest, such as flags and lights. */
const CALM = 20;

/** The game's time, in seconds since the start. The browser moves it on with every frame, a test by hand. */
class Clock {
  now = 0;
  /** Soonest first; calls of the same moment in the order in which they were asked for. */
  private calls: Waiting[] = [];

  /** The time for slow moves that never end. All take their steps together, and between them no frame is drawn for them. */
  get calm(): number {
    return Math.floor(this.now * CALM + INSTANT) / CALM;
  }

  /** Calls back once. A call without an owner outlives every screen. */
  after(seconds: number, call: () => void, owner?: Owner): Call {
    return this.add(new Waiting(this.now + seconds, call, owner, 0, 1));
  }

  /** Calls back again and again, until it is cancelled, has run often enough or its owner is gone. */
  every(seconds: number, call: () => void, repeat: Repeat = {}, owner?: Owner): Call {
    const { times = Number.POSITIVE_INFINITY, first = seconds } = repeat;
    return this.add(new Waiting(this.now + first, call, owner, seconds, times));
  }

  cancelAll(owner?: Owner): void {
    for (const call of this.calls) if (call.owner === owner) call.cancel();
  }

  /** Moves the time on and makes the calls that fall due, each at most once. */
  advance(seconds: number): void {
    this.now += seconds;
    const until = this.now + INSTANT;
    if (this.calls.length === 0 || this.calls[0]!.due > until) return;
    const due: Waiting[] = [];
    while (this.calls.length > 0 && this.calls[0]!.due <= until) due.push(this.calls.shift()!);
    for (const call of due) this.run(call);
  }

  private run(waiting: Waiting): void {
    if (waiting.cancelled || waiting.owner?.isValid === false || waiting.left <= 0) return;
    waiting.left--;
    attempt(waiting.call);
    if (waiting.left > 0 && !waiting.cancelled) {
      waiting.due = Math.max(waiting.due + waiting.interval, this.now);
      this.add(waiting);
    }
  }

  private add(waiting: Waiting): Waiting {
    let at = this.calls.length;
    while (at > 0 && this.calls[at - 1]!.due > waiting.due) at--;
    this.calls.splice(at, 0, waiting);
    return waiting;
  }
}

export const clock = new Clock();
