/** The places for wild heroes: each is empty, or holds a net or whom that has caught. */
import type { CatchNetSet, CaughtHero } from './playerData';

export const isTaken = (slot: unknown): slot is CatchNetSet | CaughtHero => !!slot && typeof slot === 'object';
export const isNet = (slot: unknown): slot is CatchNetSet => isTaken(slot) && 'type' in slot;
export const isCaught = (slot: unknown): slot is CaughtHero => isTaken(slot) && 'heroData' in slot;

/** From which heroes and talents on a net of such a type takes somebody */
export const tiersOf = (type: number): [hero: number, talent: number] => [Math.floor(type / 10), type % 10];
