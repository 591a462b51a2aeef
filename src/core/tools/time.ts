/** Dates and durations, by the clock of the device. */
import { FormatsEnums } from '../constants';

/** Fills a pattern (`FormatsEnums`) with a time; now when there is none. */
export function dateFormat(time?: number, pattern: string = FormatsEnums.YMD): string {
  const date = time ? new Date(time) : new Date();
  const parts: Record<string, number> = {
    Y: date.getFullYear(),
    m: date.getMonth() + 1,
    d: date.getDate(),
    H: date.getHours(),
    i: date.getMinutes(),
    s: date.getSeconds(),
  };
  return pattern.replace(/[YmdHis]/g, (letter) => twoDigits(parts[letter]));
}

/** Year, month and day without leading zeros; the variants "hour" and "min" go on to the hour and the minute. */
export function fixTime(time: number, separator: string, variant: 'day' | 'hour' | 'min' = 'day'): string {
  const date = new Date(time);
  const parts = [date.getFullYear(), date.getMonth() + 1, date.getDate()];
  if (variant !== 'day') parts.push(date.getHours());
  if (variant === 'min') parts.push(date.getMinutes());
  return parts.join(separator);
}

/** A duration in milliseconds as "hh:mm:ss". */
export function countDown(milliseconds: number): string {
  return getTimeString(Math.round(milliseconds / 1000));
}

/** A duration in seconds as "hh:mm:ss"; the hours may grow beyond two digits. */
export function getTimeString(seconds: number): string {
  const whole = Math.floor(seconds);
  return [Math.floor(whole / 3600), Math.floor(whole / 60) % 60, whole % 60].map(twoDigits).join(':');
}

/** Local midnight of a time. */
export function dayStart(time: number): number {
  return new Date(time).setHours(0, 0, 0, 0);
}

/** Local midnight at the end of a time's day, which may last 23 or 25 hours. */
export function nextDay(time: number): number {
  return new Date(time).setHours(24, 0, 0, 0);
}

/** Milliseconds since the player did something. Where the clock was put back meanwhile he waits no longer. */
export function since(time: number, now = Date.now()): number {
  return now < time ? Number.POSITIVE_INFINITY : now - time;
}

/** Midnight at which the week began, also where the clock has changed since. */
export function getMondayTime(): number {
  const now = new Date();
  const weekday = now.getDay() || 7;
  return new Date(now.getFullYear(), now.getMonth(), now.getDate() - weekday + 1).getTime();
}

/** Midnight of the latest Sunday. */
export function getWeekZeroTime(): number {
  const now = new Date();
  return new Date(now.getFullYear(), now.getMonth(), now.getDate() - now.getDay()).getTime();
}

export function getMonthZeroTimen(): number {
  const now = new Date();
  return new Date(now.getFullYear(), now.getMonth(), 1).getTime();
}

export function getDaysOfMonth(time: number): number {
  const date = new Date(time);
  const month = date.getMonth() + 1;
  if (month === 2) return isLeapYear(date.getFullYear()) ? 29 : 28;
  return [4, 6, 9, 11].includes(month) ? 30 : 31;
}

export function isLeapYear(year: number): boolean {
  return (year % 4 === 0 && year % 100 !== 0) || year % 400 === 0;
}

function twoDigits(n: number): string {
  return String(n).padStart(2, '0');
}
