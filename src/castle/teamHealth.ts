/** How much of a team still stands, as the tower's bars and captions tell it. */
import type { LineUpSlot } from '../core/records';
import { sum } from '../core/sum';
import type { Color } from '../engine';

export interface Health {
  /** Whole; −1 is a team without heroes */
  percent: number;
  /** Of the bar, from 0 to 1 in tenths */
  share: number;
}

export function countHealth(slots: LineUpSlot[]): Health {
  if (slots.length === 0) return { percent: -1, share: 0 };
  const rate = sum(slots.map(({ hp = 0 }) => hp ?? 0)) / slots.length;
  return { percent: Math.floor(rate), share: Math.round(rate / 10) / 10 };
}

/** From red over yellow to green; grey for the fallen. */
export function getRGBColor(percent: number): Color | undefined {
  if (percent < 0 || percent > 100) return undefined;
  if (percent === 0) return toHex(117, 117, 117);
  const part = (of: number) => Math.round((of / 50) * 255);
  return percent <= 50 ? toHex(255, part(percent), 0) : toHex(part(100 - percent), 255, 0);
}

const toHex = (...channels: number[]): Color =>
  `#${channels.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`;
