/** What follows from the player's account: dates by the server's clock, age and display code. */
import { Constant } from '../constants';
import { dataMgr } from '../store/dataMgr';
import { dateFormat, dayStart } from './time';

/** From Sunday to Saturday of the server's current week. */
export function getWeekRange(): string {
  const now = new Date(dataMgr.getTime());
  const day = (weekday: number) =>
    dateFormat(new Date(now.getFullYear(), now.getMonth(), now.getDate() - now.getDay() + weekday).getTime());
  return `${day(0)} 00:00:00-${day(6)} 24:00:00`;
}

/** Whole days since midnight of the day on which the account was made. */
export function intervalTime(): number {
  return Math.floor((dataMgr.getTime() - dayStart(dataMgr.getCreateTime())) / Constant.A_DAAY_TIME);
}

/** Whether the holder of an ID number is of age. Numbers of 15 digits may give the year of birth by two. */
export function comFireIdAge(id: string): boolean {
  const today = new Date(dataMgr.getTime());
  let birthday = readDate(id.slice(6, 14));
  if (id.length === 15 && !(birthday && birthday <= today)) birthday = readDate(`19${id.slice(6, 12)}`);
  return !!birthday && new Date(birthday.getFullYear() + 18, birthday.getMonth(), birthday.getDate()) <= today;
}

/** The player's id in a form to read out: the hero dialog goes on from here. */
export function conversionID(): number[] {
  return Array.from(dataMgr.getPlayerID(), (character) => character.charCodeAt(0) ^ 0x5a);
}

/** Local midnight of a date of eight digits; null when there is no such day. */
function readDate(digits: string): Date | null {
  if (!/^\d{8}$/.test(digits)) return null;
  const [year, month, day] = [digits.slice(0, 4), digits.slice(4, 6), digits.slice(6)].map(Number);
  const date = new Date(year, month - 1, day);
  return date.getMonth() === month - 1 && date.getDate() === day ? date : null;
}
