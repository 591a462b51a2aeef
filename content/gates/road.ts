/** The long road behind the sixth map: gates that are told by a line and by who waits there. */
import type { GateRow } from '../../src/battle/gateRows';
import Maps from '../tables/Maps';
import { muster } from './bands';
import { gates } from './campaign';
import { rowOf } from './enemies';

/**
 * In thousands, the fight power of the enemies at the first gate of each map, and at the last. It grows as a team does whose
 * player comes twice a day (`scripts/weeks.ts`), so that he loses here and there; some companies need more of it to hold him.
 */
const POWER: Record<number, [first: number, last: number]> = {
  5061: [130, 420],
  5062: [370, 570],
  5063: [530, 810],
  5071: [760, 1000],
  5072: [960, 1250],
  5073: [1300, 1900],
  5081: [1700, 2800],
  5082: [2300, 3400],
  5083: [2900, 3700],
  5084: [3500, 5300],
  5091: [4100, 5900],
  5102: [5000, 7600],
  5104: [5900, 7300],
  5105: [6700, 10000],
  5112: [7900, 10000],
  5122: [9200, 14000],
  5131: [11000, 16000],
  5132: [12000, 16000],
  5133: [13000, 17000],
  5141: [15000, 20000],
  5151: [16000, 18000],
  5152: [18000, 24000],
  5161: [20000, 25000],
  5162: [22000, 25000],
  5171: [23000, 27000],
  5172: [24000, 29000],
  5173: [25000, 32000],
  5181: [26000, 31000],
  5182: [27000, 32000],
  5183: [28000, 33000],
};

/** On so many maps grows what `growing` tells. */
const GROWING_MAPS = 16;
/**
 * What grows from map to map, in even steps up to the last number: with power alone, all enemies would soon be at the highest
 * level.
 */
const growing = {
  star: [2, 5],
  skills: [3, 6],
  /** Of the last wave, and of those before */
  space: [70, 99],
  vanguard: [36, 45],
  /** How many talents, and of which grade; the stars of runes */
  talents: [2, 4],
  grade: [3, 5],
  runes: [3, 5],
} as const;

/** Of a kind, in a wave */
const HELPERS = 1;

interface Gift {
  /** Families of talents, and sets of runes */
  talents: number[];
  runes: number[];
}

/** With these any company is about as strong as its fight power tells. */
const common: Gift = { talents: [1070, 1220, 1130, 1350, 1010], runes: [4002] };

/** What suits a leader, by profession */
const gifts: Record<string, Gift> = {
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

/**
 * The gates of a map, in order: the line that tells of one, and its enemies by name, wave by wave. As many come as the wave
 * has room for. Who stands behind an exclamation mark comes alone, leads them, and has talents and runes of his own.
 * Lone swordsmen (独行剑客沈凌), and first waves that only fight hand to hand, are mostly stronger than their fight power
 * tells: too many of them hold players for weeks.
 */
export function road(map: number, told: Record<string, string | string[]>): GateRow[] {
  const grown = (value: keyof typeof growing) => {
    const [first, last] = growing[value];
    return Math.min(last, first + Math.floor(((last - first + 1) * farMaps.indexOf(map)) / GROWING_MAPS));
  };
  const equipped = ({ talents, runes }: Gift, turn: number) => ({
    talents: Array.from({ length: grown('talents') }, (_, i) => at(talents, turn + i) + grown('grade')),
    runes: [at(runes, turn), grown('runes')] as [number, number],
  });
  const climb = {
    power: POWER[map].map((power) => 1000 * power) as [number, number],
    steepness: 1.4,
    areElite: true,
    others: equipped(common, 0),
    star: grown('star'),
    skills: grown('skills'),
    isExact: true,
  };

  const sketches = Object.entries(told).map(([intro, enemies], gate) => {
    const waves = [enemies].flat();
    const leader = waves.join(' ').match(/![^ ]+/)?.[0];
    return {
      intro,
      waves: waves.map((wave, i) => muster(wave, grown(i < waves.length - 1 ? 'vanguard' : 'space'), HELPERS)),
      ...(leader && equipped(gifts[rowOf(leader).Profession], gate)),
    };
  });
  return gates(map, climb, sketches);
}

const at = (list: number[], place: number): number => list[place % list.length];
