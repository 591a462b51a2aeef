/** The rows of the rune tables. */
import type { Section } from '../tables';
import type { EffectRow } from './effectRow';
import type { Quality, RolledAttri } from './heroRows';

/** Slot of a hero that a rune fits */
export type Direction = 1 | 2 | 3 | 4;
export type RuneStar = 1 | 2 | 3 | 4 | 5;

/** A rune set. Its effects come with two and with four runes on one hero. */
export interface RuneRow extends EffectRow {
  GSID: number;
  Intro: Record<2 | 4, string>;
  Story: string;
  Effect2: Record<string, number>;
  Effect4: Record<string, number>;
}

/** Main value of an attribute by star: at the start, and gained with each level. */
export interface MainValue {
  ori: number[];
  add: number[];
}

/** Attributes that a rune can have */
export type RuneAttri = RolledAttri | 'pCTD';

/** What a direction's main attribute can be: its odds, whose order counts, and its values. */
type RunePosition = { mainAttriRand: Partial<Record<RuneAttri, number>> } & Partial<Record<RuneAttri, MainValue>>;

export interface RuneSettings {
  runePos: Section<Record<Direction, RunePosition>>;
  /** Weights of 0, 1, 2 ... extra attributes at the start */
  oriExtraNum: Section<Record<RuneStar, number[]>>;
  posExtraAttris: Section<Record<Direction, { attriKey: RuneAttri[] }>>;
  /** By star */
  extraAttriValue: Section<Partial<Record<RuneAttri, number[]>>>;
  /** Levels that bring one more extra attribute, the first excepted */
  addExtra: Section<{ addExtraLevel: number[] }>;
  /** Experience from each level to the next */
  runeStrength: Section<Record<RuneStar, number[]>>;
  runeStarExp: Section<Record<RuneStar, number> & { disRateEXP: number; expCostGoldRate: number }>;
  MakeRune: Section<{ createRuneProb: Record<number, Record<Quality, number>>; maxNum: number }>;
  RuneDungeon: Section<{
    baseCost: number;
    vigourCosts: number[];
    layerMission: number;
    refreshCost: Record<number, number>;
    /** Rooms that each layer can offer */
    towerGates: number[][];
  }>;
  RuneDungeonStory: Section<{ stories: string[] }>;
}

/** A rune before it is rolled, as enemies carry them. */
export interface RuneRecipe {
  /** Its set */
  type: number | string;
  starLevel: number;
  strengthLevel?: number;
  randSeed: number;
}

declare module '../tables' {
  interface Tables {
    Runes: Record<string, RuneRow>;
    RuneSettings: RuneSettings;
  }
}
