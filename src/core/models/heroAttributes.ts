/** A hero's attributes from its row, star, level and rolls; the grades of rolls; and what its runes add. */
import { cfgMgr } from '../cfgMgr';
import { methodsOf } from '../methods';
import type { HeroRecord, Maybe, RuneRecord } from '../records';
import { sum } from '../sum';
import type { HeroMgr } from './heroMgr';
import type { Grade, HeroRow, OriAttri } from './heroRows';
import { runeMgr } from './runeMgr';

/**
 * What a hero enters a battle with. Written out in one piece: battles read it all the time, and an object that is put
 * together from others is read several times slower.
 */
const newBasicAttris = ({ HP, PATT, MATT, PDEF, MDEF, SPD, LUCK, pCTR, pCTD, ESCost, ER }: OriAttri) => ({
  HP,
  PATT,
  MATT,
  PDEF,
  MDEF,
  SPD,
  LUCK,
  pCTR,
  pCTD,
  ESCost: ESCost * 60,
  curHP: HP,
  ER,
  pHit: 1000,
  pDoge: 0,
  atkRa: 1000,
  redRa: 1000,
  EV: 0,
  pHPRecover: 0,
  pHPReduction: 0,
  stealHP: 0,
  actionValue: 0,
  PDEFB: 0,
  MDEFB: 0,
  PDEFBR: 0,
  MDEFBR: 0,
  pConvert: 0,
  addRange: 0,
  pRange: 1000,
  imCtr: 0,
});

export type BasicAttris = ReturnType<typeof newBasicAttris>;

/** How strong a hero should be for the team space that it takes. */
export const strengthOfSpace = (space: number): number => Math.sqrt(1.139 * space ** 1.661) / 6;

/** Talents that raise low rolls. */
const rollTalents = { first: 1212, last: 1215 };

export const heroAttributes = methodsOf<HeroMgr>()({
  /** A copy of the hero's rolls as they count: its first roll talent lifts the low ones, the record keeps its own. */
  getLiftedRolls(hero: HeroRecord): number[] {
    const talent = hero.t.find((id) => id !== null && id >= rollTalents.first && id <= rollTalents.last);
    const least = talent ? cfgMgr.getTelentByID(talent).Attri!.fixQuality : 0;
    return hero.a.map((roll) => Math.max(roll, least));
  },

  /** Turns a row's attributes, in place, into those of a hero of this star and level. */
  correctOriAttri(attris: OriAttri, rolls: number[], star: number, level: number): void {
    const index = this.getDataDes();
    const { Promote } = cfgMgr.getData('HeroLevels')[level - 1];
    const { promote, DEFpromote } = this.settings.HeroStars.Settings[star as 0];
    const levelDEF = this.settings.HeroLevelDEF.Settings[Math.floor(level / 10)];
    for (const key of ['HP', 'PATT', 'MATT'] as const) {
      attris[key] = Math.floor((((((attris[key] * Promote) / 1000) * promote) / 1000) * rolls[index[key]]) / 100);
    }
    for (const key of ['PDEF', 'MDEF'] as const) {
      attris[key] = Math.floor((((attris[key] * DEFpromote) / 1000 + levelDEF) * rolls[index[key]]) / 100);
    }
    for (const key of ['SPD', 'LUCK', 'pCTR'] as const) {
      attris[key] = Math.floor((attris[key] * rolls[index[key]]) / 100);
    }
    attris.ER = Math.floor((attris.ER * Math.floor(sum(rolls) / rolls.length)) / 100);
  },

  /** A hero's attributes outside battles. Its equipment may have changed the row; rolls count as its talents lift them. */
  countAttris(hero: HeroRecord, row?: HeroRow, rolls?: number[]): OriAttri {
    const { star, level } = this.getDataDes();
    const attris = { ...(row ?? this.getHeroRow(hero)).OriAttri };
    this.correctOriAttri(attris, rolls ?? this.getLiftedRolls(hero), hero.b[star], hero.b[level]);
    return attris;
  },

  /** The attributes with which a hero enters a battle, before any effect. */
  countBasicAttri(ori: OriAttri, star: number, level: number, rolls: number[]): BasicAttris {
    const attris = { ...ori };
    this.correctOriAttri(attris, rolls, star, level);
    return newBasicAttris(attris);
  },

  /** The grade shown for a roll; none above the last. */
  countQuality(roll: number): Grade | undefined {
    const grades = cfgMgr.getAttriQualities();
    return (grades.find(({ range }) => range[1] > roll) ?? grades.findLast(({ range }) => range[1] === roll))?.quality;
  },

  /** The grade that a roll counts as in a price. Unlike the grade shown, the very top of the scale is outside it. */
  calHeroAttriQuality(roll: number): Grade {
    const grade = cfgMgr.getAttriQualities().find(({ range: [low, high] }) => low <= roll && roll < high);
    if (!grade) console.error('属性值不在任何品级内：', roll);
    return grade?.quality ?? 'D';
  },

  /** Experience at which the hero has learnt all about runes. */
  getHeroRuneMaxExp(hero: HeroRecord): number {
    const { C_fix, C_rune, Rate } = this.getHeroRuneFix();
    const space = this.getHeroSpace(hero);
    return (C_fix * space + C_rune * (space - 8)) * Rate * 5;
  },

  /** How strongly life and attack of the hero's runes count. `y` is its space with equipment. */
  getHeroRuneAdd({ heroData, y, nowExp }: { heroData: HeroRecord; y?: number; nowExp?: number }): number {
    const { OriUp } = this.getHeroRuneFix();
    const maxExp = this.getHeroRuneMaxExp(heroData);
    if (maxExp <= 0) return OriUp;
    const exp = nowExp || heroData.b[this.getDataDes().runeFix];
    const top = strengthOfSpace(y ?? this.getHeroSpace(heroData));
    return OriUp + (top - OriUp) * Math.min(1, exp / maxExp);
  },

  /**
   * What runes add to the hero's attributes, and the shares that complete sets add to its fight power. `space` is the one
   * with equipment.
   */
  getRuneAttri(runes: Maybe<RuneRecord>[], hero: HeroRecord, space?: number): RuneTotals {
    const runeAttris: Record<string, number> = {};
    const sets: Record<number, number> = {};
    for (const rune of runes) {
      if (!rune) continue;
      const set = rune.b[runeMgr.getDataDes().ID];
      sets[set] = (sets[set] ?? 0) + 1;
      for (const [key, value] of [...Object.entries(rune.m), ...Object.entries(rune.e)]) {
        if (key) runeAttris[key] = (runeAttris[key] ?? 0) + value;
      }
    }
    const factor = this.getHeroRuneAdd({ heroData: hero, y: space });
    for (const key of ['HP', 'PATT', 'MATT']) {
      if (key in runeAttris) runeAttris[key] = Math.round(runeAttris[key] * factor);
    }
    return { runeAttris, ...countSetPower(Object.values(sets)) };
  },
});

export interface RuneTotals {
  runeAttris: Record<string, number>;
  Rune2Fix: number;
  Rune4Fix: number;
}

/** Takes the number of runes worn of each set. */
function countSetPower(sets: number[]): { Rune2Fix: number; Rune4Fix: number } {
  if (sets.includes(4)) return { Rune2Fix: 0.15, Rune4Fix: 0.2 };
  if (sets.includes(3)) return { Rune2Fix: 0.15, Rune4Fix: 0 };
  const pairs = sets.filter((count) => count === 2).length;
  return { Rune2Fix: pairs > 0 ? 0.15 : 0, Rune4Fix: pairs > 1 ? 0.15 : 0 };
}
