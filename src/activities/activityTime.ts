/** When activities are on. The server goes by the same. */
import { Constant } from '../core/constants';
import { dataMgr } from '../core/store/dataMgr';
import type { DateRange } from './activityRows';

/** Of the new year's sign-in */
export const SIGN_DAYS = 7;

/** When a time of the tables begins and ends: its last day belongs to it. */
export const rangeOf = ([first, last]: DateRange): { start: number; end: number } => ({
  start: dataMgr.getLocalTime(first),
  end: dataMgr.getLocalTime(last) + Constant.A_DAAY_TIME,
});

export function isInRange(range: DateRange, now = dataMgr.getTime()): boolean {
  const { start, end } = rangeOf(range);
  return start < now && now < end;
}

/** Tasks may have a side without an end. */
export function isTaskTime([first, last]: DateRange, now = dataMgr.getTime()): boolean {
  const isOpen = (text: string | number) => Number(text) === -1;
  const { start, end } = rangeOf([first, last]);
  return (isOpen(first) || start < now) && (isOpen(last) || now < end);
}

/** A season is a month, and comes in three batches of tasks: from the 1st, the 11th and the 21st on. */
export function batchOf(time: number): 1 | 2 | 3 {
  const day = new Date(time).getDate();
  return day > 20 ? 3 : day > 10 ? 2 : 1;
}
