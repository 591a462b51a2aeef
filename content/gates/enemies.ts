/** Enemies of fixed battles, told by names and packed as the tables keep them. */
import { type EnemyRecord, zipTool } from '../../src/core/gateData';
import type { HeroRow } from '../../src/core/models/heroRows';
import { sum } from '../../src/core/sum';
import { heroId } from '../heroId';
import Heroes from '../tables/Heroes';
import HeroLevels from '../tables/HeroLevels';
import { teamPower, toHero } from './power';

interface Strength {
  /** Fight power of all waves together; the enemies' level follows from it */
  power: number;
  star?: number;
  /** Level of their skills */
  skills?: number;
  talents?: number[];
  /** Four runes of a set, of a star */
  runes?: [set: number, star: number];
  /** Not only their leader has talents and runes */
  areElite?: boolean;
  /** What those have who don't lead, where it differs from their leader's */
  others?: Pick<Strength, 'talents' | 'runes'>;
  /** Some are a level behind, so that the power comes out as asked */
  isExact?: boolean;
}

/** Cells from one side of the battlefield to the other */
export const FIELD_WIDTH = 14;
/** Where the front line stands; the player's own ends at row 18. */
const FRONT_ROW = 22;
const LEVELS = { lowest: 2, highest: HeroLevels.length };

/**
 * Packs waves of enemies, each told line by line from the front, as in '铁甲犀 铁甲犀 / 疾风隼 !报丧鸦'. Who stands behind
 * an exclamation mark leads them.
 */
export function enemies(waves: string[], strength: Strength): string {
  const records = waves.map((wave, index) => formation(wave, strength, index + 1));
  const heroes = records.map((wave) => wave.map(toHero));
  const valuesAt = (level: number) => heroes.map((wave) => teamPower(wave, level));

  let { lowest, highest } = LEVELS;
  while (lowest < highest) {
    const level = Math.floor((lowest + highest) / 2);
    if (wholeValue(valuesAt(level)) < strength.power) lowest = level + 1;
    else highest = level;
  }
  for (const enemy of records.flat()) enemy.level = lowest;
  let WCVs = valuesAt(lowest);
  if (strength.isExact && lowest > LEVELS.lowest) {
    const step = wholeValue(WCVs) - wholeValue(valuesAt(lowest - 1));
    // Some weigh more than others, so it takes a few looks.
    for (let share = 0, look = 0; look < 3; look++) {
      share += (wholeValue(WCVs) - strength.power) / step;
      for (const wave of records) {
        wave.forEach((enemy, i) => {
          enemy.level = enemy.isBOSS || i < wave.length * (1 - share) ? lowest : lowest - 1;
        });
      }
      WCVs = records.map((wave) => teamPower(wave.map(toHero)));
    }
  }
  const byWave = Object.fromEntries(records.map((wave, index) => [index + 1, wave]));
  return zipTool.packGateData({ waveNum: waves.length, GCV: wholeValue(WCVs), WCVs, enemies: byWave });
}

/** Heroes take their wounds along from wave to wave, but a weak wave leaves few. */
function wholeValue(waves: number[]): number {
  const strongest = Math.max(...waves);
  return Math.round(strongest + 0.2 * (sum(waves) - strongest));
}

function formation(wave: string, strength: Strength, number: number): EnemyRecord[] {
  const records: EnemyRecord[] = [];
  let y = FRONT_ROW;
  for (const line of wave.split(' / ')) {
    const names = line.split(' ');
    const sizes = names.map((name) => rowOf(name).Size);
    const gap = (FIELD_WIDTH - sum(sizes)) / (names.length + 1);
    if (gap < 0) throw new Error(`No room for ${line}`);
    let x = 1 + gap;
    names.forEach((name, i) => {
      records.push(enemy(name, { x: Math.floor(x), y }, strength, 100 * number + records.length));
      x += sizes[i] + gap;
    });
    y += Math.max(...sizes);
  }
  return records;
}

function enemy(name: string, place: { x: number; y: number }, strength: Strength, seed: number): EnemyRecord {
  const { star = 0, skills = 1, areElite, others } = strength;
  const isBOSS = name.startsWith('!');
  const { talents = [], runes } = isBOSS ? strength : { ...strength, ...others };
  const isArmed = isBOSS || areElite;
  const rune = (slot: number) =>
    isArmed && runes
      ? { type: String(runes[0]), starLevel: runes[1], strengthLevel: 3 * runes[1], randSeed: seed + slot }
      : null;
  return {
    ID: rowOf(name).GSID,
    isBOSS,
    ...place,
    starLevel: star,
    level: LEVELS.lowest,
    attriRandSeed: 1000 + seed,
    talents: isArmed ? talents.map(String) : [],
    skillLevel: [skills, skills, skills],
    runes: { rune1: rune(1), rune2: rune(2), rune3: rune(3), rune4: rune(4) },
  };
}

/** Of a hero whose name may have an exclamation mark */
export const rowOf = (name: string): HeroRow => Heroes[heroId(name.replace('!', ''))];
