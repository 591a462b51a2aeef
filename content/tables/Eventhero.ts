import type { EventHeroData, EventHeroRow } from '../../src/core/models/heroRows';
import { table } from '../../src/core/tables';
import { mapValues } from '../records';

type Guest = Pick<EventHeroData, 'GSID' | 'star' | 'level' | 'talents'> & {
  /** All its rolls */
  roll: number;
  rune: number;
};

/** Heroes who join for the rest of an endless run. Their ids lie above every bag position, since they stand for one. */
const guests: Record<number, Guest> = {
  40001: { GSID: '10105', star: 3, level: 60, talents: [1004, 1204, 16], roll: 115, rune: 4007 },
  40002: { GSID: '10112', star: 3, level: 60, talents: [1024, 1184, 11], roll: 115, rune: 4006 },
  40003: { GSID: '10242', star: 3, level: 60, talents: [1094, 1124, 12], roll: 115, rune: 4005 },
  40004: { GSID: '10341', star: 3, level: 60, talents: [1344, 1084, 10], roll: 115, rune: 4003 },
  40005: { GSID: '10743', star: 4, level: 60, talents: [1404, 1104], roll: 120, rune: 4001 },
  40006: { GSID: '10801', star: 3, level: 60, talents: [1024, 1164], roll: 115, rune: 4012 },
  40007: { GSID: '10813', star: 3, level: 60, talents: [1054, 1354, 13], roll: 115, rune: 4002 },
  40008: { GSID: '11281', star: 3, level: 60, talents: [1004, 1334, 14], roll: 115, rune: 4009 },
};

function row({ roll, rune, ...hero }: Guest, id: string): EventHeroRow {
  const attris = { HP: roll, PATT: roll, MATT: roll, PDEF: roll, MDEF: roll, SPD: roll, LUCK: roll, pCTR: roll };
  return { hero: [{ data: { ...hero, attris, runes: { type: rune, star: 4, level: 9, seed: Number(id) } } }] };
}

export default table('Eventhero', mapValues(guests, row));
