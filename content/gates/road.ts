/** The long road behind the sixth map: gates that are told by a line and by who waits there. */
import type { GateRow } from '../../src/battle/gateRows';
import Maps from '../tables/Maps';
import { muster } from './bands';
import { gates, gatesBefore } from './campaign';
import { rowOf } from './enemies';

/** Fight power of the first and of the last gate's enemies; it grows by the same factor from gate to gate. */
const POWER = [130_000, 7_000_000] as const;
/**
 * What grows from map to map, in even steps up to the last number: with power alone, all enemies would soon be at the highest
 * level.
 */
const growing = {
  star: [1, 5],
  skills: [3, 6],
  /** Of the last wave, and of those before */
  space: [70, 99],
  vanguard: [36, 45],
  /** Of a leader: how many talents, and of which grade; the stars of his runes */
  talents: [2, 4],
  grade: [3, 5],
  runes: [2, 5],
} as const;

/** Of a kind, in a wave */
const HELPERS = 1;

/** Families of talents and sets of runes that suit a leader, by profession */
const gifts: Record<string, { talents: number[]; runes: number[] }> = {
  Warrior: { talents: [1010, 1100, 1340, 1080, 1400], runes: [4001, 4003, 4011] },
  Tank: { talents: [1000, 1240, 1150, 1470, 1030], runes: [4007, 4009, 4008] },
  Knight: { talents: [1030, 1190, 1000, 1440, 1010], runes: [4007, 4001, 4009] },
  Archer: { talents: [1070, 1220, 1130, 1350, 1010], runes: [4010, 4002, 4003] },
  Assassin: { talents: [1110, 1080, 1430, 1410, 1070], runes: [4011, 4010, 4012] },
  Magic: { talents: [1020, 1170, 1090, 1380, 1160], runes: [4005, 4006, 4004] },
  Auxiliary: { talents: [1090, 1200, 1020, 1370, 1120], runes: [4004, 4008, 4005] },
};

const maps = Object.keys(Maps).map(Number);
const farMaps = maps.slice(maps.indexOf(5061));
const gatesOnTheRoad = gatesBefore(farMaps.at(-1)!) + Maps[farMaps.at(-1)!].GateNum - gatesBefore(farMaps[0]);

/**
 * The gates of a map, in order: the line that tells of one, and its enemies by name, wave by wave. As many come as the wave
 * has room for. Who stands behind an exclamation mark comes alone, leads them, and has talents and runes.
 */
export function road(map: number, told: Record<string, string | string[]>): GateRow[] {
  const grown = (value: keyof typeof growing) => {
    const [first, last] = growing[value];
    return first + Math.floor(((last - first + 1) * farMaps.indexOf(map)) / farMaps.length);
  };
  const before = gatesBefore(map) - gatesBefore(farMaps[0]);
  const powerAt = (gate: number) => POWER[0] * (POWER[1] / POWER[0]) ** ((before + gate) / (gatesOnTheRoad - 1));
  const climb = {
    power: [powerAt(0), powerAt(Maps[map].GateNum - 1)] as [number, number],
    star: grown('star'),
    skills: grown('skills'),
    isExact: true,
  };

  const sketches = Object.entries(told).map(([intro, enemies], gate) => {
    const waves = [enemies].flat();
    const leader = waves.join(' ').match(/![^ ]+/)?.[0];
    const gift = leader && gifts[rowOf(leader).Profession];
    return {
      intro,
      waves: waves.map((wave, i) => muster(wave, grown(i < waves.length - 1 ? 'vanguard' : 'space'), HELPERS)),
      ...(gift && {
        talents: Array.from({ length: grown('talents') }, (_, i) => at(gift.talents, gate + i) + grown('grade')),
        runes: [at(gift.runes, gate), grown('runes')] as [number, number],
      }),
    };
  });
  return gates(map, climb, sketches);
}

const at = (list: number[], place: number): number => list[place % list.length];
