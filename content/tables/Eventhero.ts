import type { EventHeroRow } from '../../src/core/models/heroRows';
import type { GivenHero } from '../../src/core/store/rows';
import { table } from '../../src/core/tables';
import { given } from '../givenHero';
import { mapValues } from '../records';

interface Guest {
  hero: GivenHero;
  /** The set of its runes */
  rune: number;
}

/** Heroes who join for the rest of an endless run. Their ids lie above every bag position, since they stand for one. */
const guests: Record<number, Guest> = {
  40001: { hero: given(10105, 3, 60, 115, [1004, 1204, 16]), rune: 4007 },
  40002: { hero: given(10112, 3, 60, 115, [1024, 1184, 11]), rune: 4006 },
  40003: { hero: given(10242, 3, 60, 115, [1094, 1124, 12]), rune: 4005 },
  40004: { hero: given(10341, 3, 60, 115, [1344, 1084, 10]), rune: 4003 },
  40005: { hero: given(10743, 4, 60, 120, [1404, 1104]), rune: 4001 },
  40006: { hero: given(10801, 3, 60, 115, [1024, 1164]), rune: 4012 },
  40007: { hero: given(10813, 3, 60, 115, [1054, 1354, 13]), rune: 4002 },
  40008: { hero: given(11281, 3, 60, 115, [1004, 1334, 14]), rune: 4009 },
};

function row({ hero, rune }: Guest, id: string): EventHeroRow {
  return { hero: [{ data: { ...hero, runes: { type: rune, star: 4, level: 9, seed: Number(id) } } }] };
}

export default table('Eventhero', mapValues(guests, row));
