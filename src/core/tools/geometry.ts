/** Directions and curves in the plane. */
import type { Point } from '../../engine';

/** The unit vector; (0, 0) for a vector without length or a missing one. */
export function normalize(vector?: Partial<Point> | null): Point {
  const x = Number(vector?.x) || 0;
  const y = Number(vector?.y) || 0;
  const length = (x ** 2 + y ** 2) ** 0.5;
  return length ? { x: x / length, y: y / length } : { x: 0, y: 0 };
}

/** Degrees by which a picture that points up is turned to face a direction. */
export function getRotation(x: number, y: number): number {
  if (y === 0) return x > 0 ? -90 : 90;
  const degrees = (-Math.atan(x / y) * 180) / Math.PI;
  return y > 0 ? degrees : degrees + 180;
}

/** One axis of a curve at `t` (0 to 1), from `a` to `d` by way of the inner points `b` and `c`. */
export function cubic(t: number, a: number, b: number, c: number, d: number): number {
  const r = 1 - t;
  return r * r * r * a + 3 * r * r * t * b + 3 * r * t * t * c + t * t * t * d;
}
