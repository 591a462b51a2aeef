/** Copies, JSON texts, lists and draws from the unseeded random source. */

/** A deep copy of plain data. Functions are shared; an absent value gives null. */
export function clone<T>(value: T): T {
  if (value === undefined || value === null) return null as T;
  if (typeof value !== 'object') return value;
  if (Array.isArray(value)) return [...value].map((member) => clone(member)) as T;
  const copy: Record<string, unknown> = {};
  for (const [key, member] of Object.entries(value)) {
    copy[key] = typeof member === 'object' && member !== null ? clone(member) : member;
  }
  return copy as T;
}

export function fixToSting(value: unknown): string {
  return typeof value === 'string' ? value : JSON.stringify(value);
}

/** Reads a stored text; one that is not JSON stays the text it is. */
export function fixToObj(value: unknown): any {
  if (typeof value !== 'string') return value;
  try {
    return JSON.parse(value);
  } catch (error) {
    console.log('catch : ', error);
    return value;
  }
}

/** The list without repeated values. */
export function arrSet<T>(list: T[]): T[] {
  return [...new Set(list)];
}

/** Whether two lists hold the same values. Sorts both in place. */
export function isEqualArrays(a: unknown[], b: unknown[]): boolean {
  if (a.length !== b.length) return false;
  a.sort();
  b.sort();
  return a.every((value, i) => value === b[i]);
}

/**
 * A random whole number of [min, max) other than `b`, unless the range holds nothing else. With `alsoA` set `a` is
 * unlikely too: drawn first, it is drawn once more.
 */
export function getRandomNoSame(a: number, b: number, min: number, max: number, alsoA = false): number {
  const draw = () => min + Math.floor(Math.random() * (max - min));
  let drawn = draw();
  if (alsoA && drawn === a) drawn = draw();
  while (drawn === b && max - min > 1) drawn = draw();
  return drawn;
}

/** Up to `count` different whole numbers of [min, max) in random order. */
export function getRandomNoSameAndNum(count: number, min: number, max: number, random = Math.random): number[] {
  const left = Array.from({ length: Math.max(0, Math.ceil(max - min)) }, (_, i) => min + i);
  const drawn: number[] = [];
  while (drawn.length < count && left.length > 0) {
    drawn.push(...left.splice(Math.floor(random() * left.length), 1));
  }
  return drawn;
}
