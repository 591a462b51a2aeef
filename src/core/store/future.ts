/**
 * Clocks are set right now and then. What a player's record says of a later time hasn't happened yet: it counts as now, or
 * he would wait until the clock has come there again.
 */
import { Constant } from '../constants';
import type { PlayerData } from './playerData';

/** Names of times in the records; letters have theirs in a record that is named so. */
const times = /^(time|day|week|startT|\w+Times?)$/;
/** These may lie ahead: when a new day begins, at most the longest day from now, and how long something was bought for. */
const dayBegins = /next\w*Time$/i;
const bought = 'endTime';
const LONGEST_DAY = 25 * Constant.A_HOUR_TIME;

export function forgetFuture(playerData: PlayerData, now: number): void {
  const { storyDungeon } = playerData;
  const isOnRun = storyDungeon.lastEnterTime !== storyDungeon.lastAwardTime;
  bringBack(playerData, now);
  // Were both the same now, the run would count as settled.
  if (isOnRun && storyDungeon.lastEnterTime === storyDungeon.lastAwardTime) storyDungeon.lastAwardTime = 0;
}

function bringBack(record: object, now: number, isOfTimes = false): void {
  for (const [name, value] of Object.entries(record)) {
    if (value && typeof value === 'object') bringBack(value, now, times.test(name));
    else if (typeof value !== 'number' || value <= now || name === bought) continue;
    else if (dayBegins.test(name) ? value > now + LONGEST_DAY : isOfTimes || times.test(name))
      (record as Record<string, number>)[name] = now;
  }
}
