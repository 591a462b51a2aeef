/** How buffs count time. A hero's buffs hear of time at each of its updates, so every counter moves by three frames. */
import { SUBGROUPNUM } from '../battle/vocabulary';
import type { buffObject } from './buffObject';

/** Frames that a buff lasts: what its applier gave it, else what its row says. */
export const standardTotal = (buff: buffObject): number => buff.setTotalTime || buff.rowValue.time;

export function startTimer(buff: buffObject, total = standardTotal(buff)): void {
  buff.param.buffDuringTime = 0;
  buff.param.buffTotalTimes = total;
}

/** Time passes; a buff whose time is over deletes itself. Answers whether it is still there. */
export function passTime(buff: buffObject): boolean {
  buff.param.buffDuringTime += SUBGROUPNUM;
  return !endIfOver(buff);
}

export function startIntervals(
  buff: buffObject,
  interval = buff.rowValue.intervalTime,
  total = standardTotal(buff),
): void {
  startTimer(buff, total);
  buff.param.onTimeGoes = 0;
  buff.param.buffIntervalTimes = interval;
}

/** Answers whether an interval ended. Only then does a buff whose time is over delete itself, without acting once more. */
export function passInterval(buff: buffObject): boolean {
  const { param } = buff;
  param.onTimeGoes += SUBGROUPNUM;
  param.buffDuringTime += SUBGROUPNUM;
  if (param.onTimeGoes < param.buffIntervalTimes) return false;
  param.onTimeGoes -= param.buffIntervalTimes;
  return !endIfOver(buff);
}

function endIfOver(buff: buffObject): boolean {
  const isOver = buff.param.buffDuringTime > buff.param.buffTotalTimes;
  if (isOver) buff.delSelf();
  return isOver;
}
