/** How buffs count time. A hero's buffs hear of time at each of its updates, so every counter moves by three frames. */
import { type ControlType, SUBGROUPNUM } from '../battle/vocabulary';
import type { buffObject } from './buffObject';

/** What a buff counts, in frames. A record of one shape for all, since most of a battle is counting. */
export interface Timer {
  /** Since it began, and until it ends */
  buffDuringTime: number;
  buffTotalTimes: number;
  /** Since its last interval, and how long one is */
  onTimeGoes: number;
  buffIntervalTimes: number;
  /** Of a buff that rests after it acted */
  isReady: boolean;
  coolingTime: number;
  /** Of a buff that takes control */
  controlType: ControlType | undefined;
}

export const newTimer = (): Timer => ({
  buffDuringTime: undefined!,
  buffTotalTimes: undefined!,
  onTimeGoes: undefined!,
  buffIntervalTimes: undefined!,
  isReady: undefined!,
  coolingTime: undefined!,
  controlType: undefined,
});

/** A handler's own record, in which what the timer counts shows too. */
export class BuffParam {
  [more: string]: any;
  readonly #timer: Timer;

  constructor(timer: Timer) {
    this.#timer = timer;
  }

  static {
    for (const name of Object.keys(newTimer()) as (keyof Timer)[]) {
      Object.defineProperty(BuffParam.prototype, name, {
        get(this: BuffParam) {
          return this.#timer[name];
        },
        set(this: BuffParam, value: never) {
          this.#timer[name] = value;
        },
      });
    }
  }
}

/** Frames that a buff lasts: what its applier gave it, else what its row says. */
export const standardTotal = (buff: buffObject): number => buff.setTotalTime || buff.rowValue.time;

/** Without a total, as where a giver names none, a buff never ends by itself. */
export function startTimer({ timer }: buffObject, total: number): void {
  timer.buffDuringTime = 0;
  timer.buffTotalTimes = total;
}

/** Time passes; a buff whose time is over deletes itself. Answers whether it is still there. */
export function passTime(buff: buffObject): boolean {
  buff.timer.buffDuringTime += SUBGROUPNUM;
  return !endIfOver(buff, buff.timer.buffDuringTime);
}

/** A timer that the player does not see: the time left stays unknown to the buff's dialog. */
export function startHiddenTimer({ timer }: buffObject, total: number): void {
  timer.onTimeGoes = 0;
  timer.buffTotalTimes = total;
}

export function passHiddenTime(buff: buffObject): boolean {
  buff.timer.onTimeGoes += SUBGROUPNUM;
  return !endIfOver(buff, buff.timer.onTimeGoes);
}

/** Intervals without an end. */
export function startBeat({ timer }: buffObject, interval: number): void {
  timer.onTimeGoes = 0;
  timer.buffIntervalTimes = interval;
}

/** Answers whether an interval ended; what is left over counts for the next. */
export function passBeat({ timer }: buffObject): boolean {
  timer.onTimeGoes += SUBGROUPNUM;
  const isDue = timer.onTimeGoes >= timer.buffIntervalTimes;
  if (isDue) timer.onTimeGoes -= timer.buffIntervalTimes;
  return isDue;
}

/** Like `passBeat`, where the interval must be exceeded. */
export function passBeatBeyond({ timer }: buffObject): boolean {
  timer.onTimeGoes += SUBGROUPNUM;
  const isDue = timer.onTimeGoes > timer.buffIntervalTimes;
  if (isDue) timer.onTimeGoes -= timer.buffIntervalTimes;
  return isDue;
}

export function startIntervals(buff: buffObject, interval: number, total: number): void {
  startTimer(buff, total);
  startBeat(buff, interval);
}

/** Answers whether an interval ended. Only then does a buff whose time is over delete itself, without acting once more. */
export function passInterval(buff: buffObject): boolean {
  buff.timer.buffDuringTime += SUBGROUPNUM;
  return passBeat(buff) && !endIfOver(buff, buff.timer.buffDuringTime);
}

/** For handlers that rest after they acted. They are ready at first; `isReady` is theirs to clear. */
export function startCooldown({ timer }: buffObject, coolingTime: number): void {
  timer.isReady = true;
  timer.coolingTime = coolingTime;
  timer.onTimeGoes = 0;
}

export function coolDown({ timer }: buffObject): void {
  if (timer.isReady) return;
  timer.onTimeGoes += SUBGROUPNUM;
  if (timer.onTimeGoes < timer.coolingTime) return;
  timer.onTimeGoes = 0;
  timer.isReady = true;
}

function endIfOver(buff: buffObject, passed: number): boolean {
  const isOver = passed > buff.timer.buffTotalTimes;
  if (isOver) buff.delSelf();
  return isOver;
}
