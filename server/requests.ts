/** Reads what clients send. What isn't as an honest client would send it is refused. */
import type { PropCounts } from '../src/core/store/playerData';
import { insist } from './refusal';

/** A whole number that a client sent, from `least` on. */
export function wholeNumber(value: unknown, least = 1): number {
  insist(Number.isSafeInteger(value) && (value as number) >= least);
  return value as number;
}

/** What a record holds under an id that a client sent. Names that every object inherits, such as "constructor", are no ids. */
export function entryAt<R extends object>(record: R, id: unknown): NonNullable<R[keyof R]> {
  const entry = Object.hasOwn(record, String(id)) && record[String(id) as keyof R];
  insist(entry);
  return entry;
}

/** Different places in a bag that a client sent. */
export function places(value: unknown, most: number): number[] {
  insist(Array.isArray(value) && value.length <= most && new Set(value).size === value.length);
  return value.map((place) => wholeNumber(place, 0));
}

/** Prop counts that a client wants to spend. */
export function counts(value: unknown): PropCounts {
  const entries = Object.entries((value ?? {}) as PropCounts);
  return Object.fromEntries(entries.map(([id, count]) => [id, wholeNumber(count)]));
}
