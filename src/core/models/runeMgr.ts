/**
 * Runes: the layout of a rune's record, its value, and the seeded rolls of runes that the player doesn't own yet.
 * The server rolls the same runes from the same recipes: the order of the draws and their slots must hold.
 */
import { cfgMgr } from '../cfgMgr';
import { SEEDTYPE } from '../constants';
import type { Maybe, RuneRecord } from '../records';
import { drawByWeight } from '../seededPick';
import { sum } from '../sum';
import { toolMgr } from '../toolMgr';
import type { Direction, RuneAttri, RuneRecipe, RuneSettings, RuneStar } from './runeRows';

const runeFields = ['ID', 'bagPos', 'heroPos', 'isLocked', 'direc', 'star', 'level', 'exp'] as const;

type RuneIndex = Record<(typeof runeFields)[number], number>;

const dataDes = Object.fromEntries(runeFields.map((name, index) => [name, index])) as RuneIndex;

/** What is smaller comes of binary numbers. */
const DIGITS = 9;

class RuneMgr {
  settings!: RuneSettings;
  /** Main attributes by slot direction */
  runePosCfg!: RuneSettings['runePos']['Settings'];
  /** The sets that a random rune is drawn from */
  RunesCfg!: { runeIDs: number[] };

  /** Takes the tables; runs at every start, once they are loaded. */
  init(): void {
    this.settings = cfgMgr.getData('RuneSettings');
    this.runePosCfg = this.settings.runePos.Settings;
    this.RunesCfg = cfgMgr.getData('ShopSettings').Runes.Settings;
  }

  getDataDes(): RuneIndex {
    return dataDes;
  }

  getRawRuneData(
    id: number | string,
    direc: number | string = 1,
    star: number | string = 1,
    level: number | string = 1,
  ): RuneRecord {
    return { b: [id, null, null, 0, Number(direc), Number(star), Number(level), 0], m: {}, e: {} };
  }

  /** A rune as its recipe says. Each direction draws from the slot of its own number. */
  getRune(type: number | string, star: number, direc: number, level: number | undefined, seed: number): RuneRecord {
    toolMgr.setSeed(direc, seed);
    const rune = this.getRawRuneData(type, direc, star);
    this.randMainAttri(rune);
    this.randOriExtraAttris(rune);
    const main = this.getRuneMainAttriKey(rune);
    if (level === undefined || level < 3 || !main) return rune;

    this.setRuneLevel(rune, level);
    const { ori, add } = this.runePosCfg[direc as Direction][main]!;
    this.setRuneMainAttri(rune, main, ori[star - 1] + add[star - 1] * level);
    const levels = this.settings.addExtra.Settings.addExtraLevel;
    const next = levels.findIndex((extraLevel) => extraLevel > level);
    this.addExtraAttris(rune, (next < 0 ? levels.length : next) - 1);
    return rune;
  }

  /** Rolls the runes of an enemy or an event hero. A rune's place in the list is its direction, empty ones included. */
  countRunesList(recipes: Maybe<RuneRecipe>[] | Record<string, Maybe<RuneRecipe>>): RuneRecord[] {
    return Object.values(recipes).flatMap((recipe, place) => {
      if (recipe === ('null' as unknown)) {
        console.error(`${'!'.repeat(34)}配关符文错误${'!'.repeat(25)}`);
        return [];
      }
      if (!recipe) return [];
      const { type, starLevel, strengthLevel, randSeed } = recipe;
      return this.getRune(type, starLevel, place + 1, strengthLevel, randSeed);
    });
  }

  /** A rune of a drawn set and direction. Its attributes go on from the state of its direction's slot. */
  getRandomRuneByStar(star: number, seed: number): RuneRecord {
    toolMgr.setSeed(SEEDTYPE.rune, seed);
    const { runeIDs } = this.RunesCfg;
    const id = runeIDs[Math.floor(toolMgr.seededRandom(SEEDTYPE.rune) * runeIDs.length)];
    const direc = Math.ceil(4 * toolMgr.seededRandom(SEEDTYPE.rune)) || 1;
    const rune = this.getRawRuneData(id, direc, star);
    this.randMainAttri(rune);
    this.randOriExtraAttris(rune);
    return rune;
  }

  randMainAttri(rune: RuneRecord): void {
    const direc = this.getRuneDirec(rune);
    const star = this.getRuneStar(rune);
    const position = this.runePosCfg[direc as Direction];
    const weights = Object.values(position.mainAttriRand);
    const picked = drawByWeight(weights, direc);
    const key = Object.keys(position.mainAttriRand)[picked] as RuneAttri;
    const value = position[key]?.ori[star - 1];
    if (value) rune.m = { [key]: value };
    else console.error('mainAttri  : ', key, '; runeStar : ', star);
  }

  randOriExtraAttris(rune: RuneRecord): void {
    const weights = this.settings.oriExtraNum.Settings[this.getRuneStar(rune) as RuneStar];
    this.addExtraAttris(rune, drawByWeight(weights, this.getRuneDirec(rune)));
  }

  addExtraAttris(rune: RuneRecord, count: number): void {
    for (let i = 0; i < count; i++) {
      const key = this.getNewExtraAttriKeyByDirec(this.getRuneDirec(rune));
      const value = key && this.getExtraAttriValueByStar(key, this.getRuneStar(rune));
      if (value) this.setRuneExtraAttri(rune, key, value);
    }
  }

  getNewExtraAttriKeyByDirec(direc: number): RuneAttri | undefined {
    const keys = this.settings.posExtraAttris.Settings[direc as Direction]?.attriKey;
    if (!keys) console.error('! runeDirec  : ', direc);
    return keys?.[Math.floor(toolMgr.seededRandom(direc) * keys.length)];
  }

  getExtraAttriValueByStar(attri: string, star: number): number | undefined {
    return this.settings.extraAttriValue.Settings[attri as RuneAttri]?.[star - 1];
  }

  /** What the rune is worth as food for another. */
  getRuneExp(rune: RuneRecord): number {
    const star = this.getRuneStar(rune) as RuneStar;
    const exps = this.settings.runeStarExp.Settings;
    const spent = sum(this.settings.runeStrength.Settings[star].slice(0, rune.b[dataDes.level]));
    return Math.round(rune.b[dataDes.exp] * exps.disRateEXP + spent * exps.disRateEXP + exps[star]);
  }

  /** How many runes fragments promise, by their counts. Shares like 0.05 add up to whole runes here. */
  countExpectedRunes(fragments: Record<string, number>): number {
    const { createRuneProb } = this.settings.MakeRune.Settings;
    const worth = (id: string) => sum(Object.values(createRuneProb[Number(id)]!));
    return Number(sum(Object.entries(fragments).map(([id, count]) => count * worth(id))).toFixed(DIGITS));
  }

  /** All attributes of a hero's runes, before its proficiency. */
  countRuneTotalAttri(runes: Maybe<RuneRecord>[] | Record<string, Maybe<RuneRecord>>): Record<string, number> {
    const totals: Record<string, number> = {};
    for (const rune of Object.values(runes)) {
      if (!rune) continue;
      for (const [key, value] of [...Object.entries(rune.m).slice(0, 1), ...Object.entries(rune.e)]) {
        totals[key] = (totals[key] ?? 0) + value;
      }
    }
    return totals;
  }

  getRuneMainAttriKey(rune: RuneRecord): RuneAttri | null {
    return (Object.keys(rune.m)[0] as RuneAttri) ?? null;
  }

  setRuneMainAttri(rune: RuneRecord, attri: string, value: number): void {
    rune.m[attri] = value;
  }

  setRuneExtraAttri(rune: RuneRecord, attri: string, value: number): void {
    rune.e[attri] = (rune.e[attri] ?? 0) + value;
  }

  setRuneLevel(rune: RuneRecord, level: number): void {
    rune.b[dataDes.level] = level;
  }

  getRuneDirec(rune: RuneRecord): number {
    return rune.b[dataDes.direc];
  }

  getRuneStar(rune: RuneRecord): number {
    return rune.b[dataDes.star];
  }
}

export const runeMgr = new RuneMgr();
