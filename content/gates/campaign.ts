/** Gates of the campaign: whom one meets, and what it earns. */
import type { GateRow } from '../../src/battle/gateRows';
import { CURRENCY_ID, DIAMONDS } from '../../src/core/constants';
import { sum } from '../../src/core/sum';
import Maps from '../tables/Maps';
import { enemies } from './enemies';

interface GateSketch {
  intro: string;
  waves: string[];
  /** Of the leader */
  talents?: number[];
  runes?: [set: number, star: number];
}

/** From the first gate of a map to its last. */
interface Climb {
  /** Fight power that the enemies have on easy; it grows by the same factor from gate to gate, unless the climb is steep. */
  power: [first: number, last: number];
  /** The higher, the later it grows: 1 is even. */
  steepness?: number;
  star?: number;
  skills?: number;
  areElite?: boolean;
  others?: Pick<GateSketch, 'talents' | 'runes'>;
  isExact?: boolean;
}

const { GOLD, HERO_EXP, MAIN_PROGRESS, TROOP_Yu_MAX_1: TEAM_SPACE } = CURRENCY_ID;
const WASHING_SCROLL = 9301;
/** One kind of lessons for each profession */
const LESSONS = [9101, 9102, 9103, 9104, 9105, 9106, 9107];
/** One for each skill of a hero */
const SCROLLS = [9111, 9112, 9113];
/** Up to this many gates from home rewards grow fast. */
const NEAR = 78;
const BREACH_STONE = 9120;
/** Behind so many gates a captain who is trained before the others stands at his first breach, and has found its stones. */
const FIRST_BREACH = 6;
/** What the team's space grows by at the middle and at the end of each map, up to a hundred behind this one */
const MORE_SPACE = 5;
const LAST_SPACE_MAP = 5052;

export function gates(
  map: number,
  { power: [first, last], steepness = 1, ...climb }: Climb,
  sketches: GateSketch[],
): GateRow[] {
  const count = Maps[map].GateNum;
  if (sketches.length !== count) throw new Error(`Map ${map} has ${count} gates, not ${sketches.length}`);
  return sketches.map(({ intro, waves, talents, runes }, index) => {
    const power = first * (last / first) ** ((index / (count - 1)) ** steepness);
    const Enemies = enemies(waves, { ...climb, power, talents, runes });
    const space = map > LAST_SPACE_MAP ? 0 : MORE_SPACE;
    return { Intro: intro, Enemies, ...rewards(gatesBefore(map) + index, index + 1, count, space) };
  });
}

/** On the road from the first map to this one. */
export function gatesBefore(map: number): number {
  const before = Object.values(Maps).slice(0, Object.keys(Maps).indexOf(String(map)));
  return sum(before.map(({ GateNum }) => GateNum));
}

/** The farther from home and the harder the difficulty, the more. */
function rewards(distance: number, number: number, last: number, space: number): Omit<GateRow, 'Intro' | 'Enemies'> {
  const pay = 300 + 40 * Math.min(distance, NEAR) + Math.max(0, distance - NEAR);
  const isMilestone = number === last / 2 || number === last;
  const byDifficulty = (props: (times: number) => Record<string, number>) => ({
    1: props(1),
    2: props(2),
    3: props(3),
  });
  return {
    FirstPass: byDifficulty((times) => ({
      [HERO_EXP]: pay * times,
      [GOLD]: pay * times,
      [LESSONS[number % LESSONS.length]]: 5 * times,
      [SCROLLS[number % SCROLLS.length]]: (2 + Math.floor(distance / 100)) * times,
      [MAIN_PROGRESS]: 1,
      ...(isMilestone && { [DIAMONDS]: 50 * times }),
      ...(!isMilestone && times === 1 && distance < FIRST_BREACH && { [BREACH_STONE]: 8 }),
      ...(isMilestone && times === 1 && space && { [TEAM_SPACE]: space }),
    })),
    Star1: byDifficulty((times) => ({ [GOLD]: pay * times })),
    Star2: byDifficulty((times) => ({ [HERO_EXP]: pay * times, [WASHING_SCROLL + times - 1]: 1 })),
    Star3: byDifficulty((times) => ({ [DIAMONDS]: 10 * times })),
  };
}
