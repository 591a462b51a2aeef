/** Heroes that carry all that a hero can, for battles in which whole builds count. */
import type { EquipRecord, RuneRecord } from '../../src/core/records';
import type { HeroSketch } from './battle';

interface Build {
  /** Up to six */
  talents: number[];
  /** One set for two runes, or one set twice for its full effect */
  sets: [number, number];
  /** Equipment, charged to the full */
  pieces: number[];
}

export const build = ({ talents, sets: [first, second], pieces }: Build): Partial<HeroSketch> => ({
  talents,
  runes: [
    rune(first, 1, { PATT: 40 }, { SPD: 12 }),
    rune(first, 2, { HP: 300 }, { PDEF: 15 }),
    rune(second, 3, { LUCK: 30 }, { MATT: 9 }),
    rune(second, 4, { pCTR: 80 }, { HP: 60 }),
  ],
  equips: pieces.map((id): EquipRecord => ({ bPos: null, hPos: null, id, locked: 0, pow: 100 })),
});

const rune = (set: number, direc: number, m: RuneRecord['m'], e: RuneRecord['e']): RuneRecord => ({
  b: [set, 0, 0, 0, direc, 5, 15, 0],
  m,
  e,
});

/** Deals a list out in turn, so that many hands hold all of it. */
export function dealer<T>(list: readonly T[]): (count: number) => T[] {
  let next = 0;
  return (count) => Array.from({ length: count }, () => list[next++ % list.length]!);
}
