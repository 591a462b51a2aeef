/** Points, rectangles and colours. Positions are in design pixels: x grows to the right, y upward, the origin is the middle. */

/** In one degree. */
export const RADIANS = Math.PI / 180;

export interface Point {
  x: number;
  y: number;
}

export interface Size {
  width: number;
  height: number;
}

/** A rectangle around its middle point. */
export interface Rect extends Point, Size {}

/** A colour as it may be written: 0xRRGGBB, "#RRGGBB" or "#RGB". */
export type Color = number | string;

export function toColor(color: Color): number {
  if (typeof color === 'number') return color;
  const digits = color.slice(1);
  return Number.parseInt(digits.length === 3 ? digits.replace(/./g, '$&$&') : digits.slice(0, 6), 16);
}

export function inRect(rect: Rect, point: Point): boolean {
  return Math.abs(point.x - rect.x) <= rect.width / 2 && Math.abs(point.y - rect.y) <= rect.height / 2;
}

export function clamp(value: number, min: number, max: number): number {
  return Math.max(min, Math.min(max, value));
}
