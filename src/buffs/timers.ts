/** How buffs count time. A hero's buffs hear of time at each of its updates, so every counter moves by three frames. */
import { SUBGROUPNUM } from '../battle/vocabulary';
import type { buffObject } from './buffObject';

/** Frames that a buff lasts: what its applier gave it, else what its row says. */
export const standardTotal = (buff: buffObject): number => buff.setTotalTime || buff.rowValue.time;

/** Without a total, as where a giver names none, a buff never ends by itself. */
export function startTimer({ param }: buffObject, total: number): void {
  param.buffDuringTime = 0;
  param.buffTotalTimes = total;
}

/** Time passes; a buff whose time is over deletes itself. Answers whether it is still there. */
export function passTime(buff: buffObject): boolean {
  buff.param.buffDuringTime += SUBGROUPNUM;
  return !endIfOver(buff, buff.param.buffDuringTime);
}

/** A timer that the player does not see: the time left stays unknown to the buff's dialog. */
export function startHiddenTimer({ param }: buffObject, total: number): void {
  param.onTimeGoes = 0;
  param.buffTotalTimes = total;
}

export function passHiddenTime(buff: buffObject): boolean {
  buff.param.onTimeGoes += SUBGROUPNUM;
  return !endIfOver(buff, buff.param.onTimeGoes);
}

/** Intervals without an end. */
export function startBeat({ param }: buffObject, interval: number): void {
  param.onTimeGoes = 0;
  param.buffIntervalTimes = interval;
}

/** Answers whether an interval ended; what is left over counts for the next. */
export function passBeat({ param }: buffObject): boolean {
  param.onTimeGoes += SUBGROUPNUM;
  const isDue = param.onTimeGoes >= param.buffIntervalTimes;
  if (isDue) param.onTimeGoes -= param.buffIntervalTimes;
  return isDue;
}

/** Like `passBeat`, where the interval must be exceeded. */
export function passBeatBeyond({ param }: buffObject): boolean {
  param.onTimeGoes += SUBGROUPNUM;
  const isDue = param.onTimeGoes > param.buffIntervalTimes;
  if (isDue) param.onTimeGoes -= param.buffIntervalTimes;
  return isDue;
}

export function startIntervals(buff: buffObject, interval: number, total: number): void {
  startTimer(buff, total);
  startBeat(buff, interval);
}

/** Answers whether an interval ended. Only then does a buff whose time is over delete itself, without acting once more. */
export function passInterval(buff: buffObject): boolean {
  buff.param.buffDuringTime += SUBGROUPNUM;
  return passBeat(buff) && !endIfOver(buff, buff.param.buffDuringTime);
}

/** For handlers that rest after they acted. They are ready at first; `isReady` is theirs to clear. */
export function startCooldown({ param }: buffObject, coolingTime: number): void {
  Object.assign(param, { isReady: true, onTimeGoes: 0, coolingTime });
}

export function coolDown({ param }: buffObject): void {
  if (param.isReady) return;
  param.onTimeGoes += SUBGROUPNUM;
  if (param.onTimeGoes < param.coolingTime) return;
  param.onTimeGoes = 0;
  param.isReady = true;
}

function endIfOver(buff: buffObject, passed: number): boolean {
  const isOver = passed > buff.param.buffTotalTimes;
  if (isOver) buff.delSelf();
  return isOver;
}
