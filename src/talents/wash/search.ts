import type { Component } from '../../engine';

/** Seconds that each flash lasts */
export const STEP = 0.2;
/** Flashes that look for what has changed; the last one stays on it. */
export const FLASHES = 7;

/**
 * Flashes one place after another, never one twice in a row, as if it looked for the target. The flash that finds it is left
 * to the caller, so the last one here falls on another place.
 */
export function searchFor(target: number, places: number, owner: Component, flash: (place: number) => void): void {
  let last = -1;
  const look = (isLast: boolean) => {
    const free = Array.from({ length: places }, (_, place) => place).filter(
      (place) => place !== last && !(isLast && place === target),
    );
    last = free[Math.floor(free.length * Math.random())]!;
    flash(last);
  };
  look(false);
  for (let i = 1; i < FLASHES - 1; i++) owner.after(STEP * i, () => look(i === FLASHES - 2));
}
