/** How long a bundle may still be had. */

import { Constant } from '../core/constants';
import { toolMgr } from '../core/toolMgr';
import { labelKit } from '../i18n/labelKit';
import { isWithin } from './mall';
import type { TimeWindow } from './mallRows';

const { A_DAAY_TIME: A_DAY } = Constant;

/** Until the local day, week or month ends. Weeks end on Monday at 0:00. */
export function timeLeft(period: 'day' | 'week' | 'month', now: Date): number {
  const today = toolMgr.dayStart(now.getTime());
  if (period === 'day') return A_DAY - (now.getTime() - today);
  const date = new Date(today);
  if (period === 'week') return date.setDate(date.getDate() + ((8 - date.getDay()) % 7 || 7)) - now.getTime();
  const first = date.setDate(1);
  return toolMgr.getDaysOfMonth(now.getTime()) * A_DAY - (now.getTime() - first);
}

export const windowLeft = (window: TimeWindow, now: Date): number =>
  isWithin(window, now.getTime()) ? window.endTime - now.getTime() : 0;

/** Days, hours, minutes and seconds of two digits each. Once it is over, the open bundle has another word for days. */
export function countdownText(left: number, dayWhenOver: 'day' | 'date' = 'day'): string {
  const seconds = Math.max(0, Math.round(left / 1000));
  const two = (n: number) => String(Math.floor(n)).padStart(2, '0');
  const counts = [
    [seconds / 86400, left > 0 ? 'day' : dayWhenOver],
    [(seconds % 86400) / 3600, 'hour'],
    [(seconds % 3600) / 60, 'minute'],
    [seconds % 60, 'second'],
  ] as const;
  return counts.map(([count, unit]) => two(count) + labelKit.text(`page_shoppingApp.${unit}`)).join('');
}
