/** Rows of the tables that tell what a player's records mean: factions, tower layers, the union, a player's beginning. */
import type { Quality, RolledAttri } from '../models/heroRows';
import type { RewardEntry } from '../records';
import type { Section } from '../tables';
import type { PropCounts } from './playerData';

export interface FactionBuffRow {
  /** The faction that grants it */
  Organize: string;
  /** Picture below "force/" */
  Icon: string;
  Intro: string;
  /** Names the parameters of `Values`, where their values are to stand */
  Describe: string;
  Values: Record<number, FactionBuffValue>;
}

/** What a faction buff gives at one level. */
export interface FactionBuffValue {
  /** Arrow shown: above 0 up, below 0 down */
  up?: number;
  /** Fractions that the code reads: discounts, and by hero quality the better odds for hire */
  prob1?: number;
  qArray?: Partial<Record<Quality, number>>;
  value1?: number;
  propID1?: number;
  [parameter: string]: unknown;
}

interface LetterRow {
  /** The faction that writes */
  Organize: string;
  /** Hours between two letters */
  GapHour: number;
  /** Letter level → ids of the texts to pick from */
  LetterInfos: Record<number, string[]>;
}

export interface TowerLayerRow {
  /** JSON: room id → place and exits of the room. The last two digits of an id are the room's index. */
  Rooms: string;
  /** Rooms that are open from the start */
  Enter: number[];
  /** Portal room → layer */
  NextLayer: Record<string, number>;
}

export interface UnionSettings {
  loopBoss: Section<{
    /** One row of `LoopGates` ids per week, by level */
    BOSS: number[][];
    loopEntrance: Record<number, PropCounts>;
    loopAward: Record<number, PropCounts>;
    loopBossAward: Record<number, PropCounts>;
  }>;
  loopSettings: Section<{ advanceTime: number; advance: number; loopRefresh: number }>;
  /** By grade: rewards for one, two and three conditions met */
  loopQuestAwards: Section<
    Record<'S' | 'A' | 'B' | 'C' | 'D', Record<number, PropCounts>> & { Times: Record<string, number> }
  >;
  /** Missions done in a day → reward */
  loopAwards: Section<Record<number, PropCounts>>;
}

/** A hero that a player is given, ready made. */
export interface GivenHero {
  GSID: string;
  star: number;
  level: number;
  talents: number[];
  attris: Record<RolledAttri, number>;
}

export type PlacedHero = GivenHero & { x: number; y: number };

/** Where a feature opens: a gate to pass, a gate that shows its button, the words until then, its fog on the map. */
export type UnlockRow = [
  map: number,
  gate: number,
  shownMap: number,
  shownGate: number,
  locked: string,
  fog: string,
  glow: string,
];

export interface BeginningSettings {
  /** The first three letters of each feature differ */
  chapterUnlock: Section<Record<string, UnlockRow>>;
  /** Map → speeds offered once it is passed, and the words at the button until then */
  battleSpeed: Section<Record<string, [speeds: number, locked: string]>>;
  /** The first troop by type; its first hero leads */
  initOriTroop: Section<Record<string, PlacedHero[]>>;
  /** Exploration heroes: two that every player gets, and five of which the player picks three */
  initHeroes: Section<{ heroes: PlacedHero[] }>;
  initExploreHeroes: Section<Record<string, PlacedHero>>;
  /** By renames done */
  initUserName: Section<{ resetNameCost: number[] }>;
  sevenDayRewards: Section<{ rewards: RewardEntry[] }>;
  /** For each guest who has come far enough, and for whoever names his inviter */
  inviteCodeRewards: Section<{ inviteRewards: PropCounts[]; guestRewards: PropCounts }>;
  /** Hints at the team space: number → threshold → words */
  TeamNotice: Section<Record<number, Record<number, string>>>;
  /** Heroes of the seven-day sign-in */
  [signIn: `${string}2` | `${string}7`]: Section<GivenHero>;
}

export interface HandbookSettings {
  /** Heroes by quality */
  HeroHandbook: Section<{ Qualities: Record<string, string[]> }>;
  /** Rune sets as they are shown, and points to be reached for one reward after the other */
  RuneHandbook: Section<{ Runes: number[]; PointArray: number[] }>;
  TalentHandbook: Section<{ PointArray: number[] }>;
  /** Talents as they are shown, without the digit that tells their grade */
  TalentsShow: Section<Record<'Talents' | 'Specail' | 'LeaderTalents', number[]>>;
  /** What the login scene tells the player */
  Tips: Section<{ Content: string[] }>;
}

declare module '../tables' {
  interface Tables {
    OrganizeBuff: Record<string, FactionBuffRow>;
    OrganizeLetter: Record<string, LetterRow>;
    LetterInfo: Record<string, { Content: [sender: string, text: string] }>;
    Towers: Record<string, TowerLayerRow>;
    /** Buffs of `RoomBuff` for those who flee, the mildest first */
    TowerSettings: { TowerEscape: Section<{ escapeList: string[] }> };
    LoopSettings: UnionSettings;
    NewPlayerInit: BeginningSettings;
    HandbookSettings: HandbookSettings;
  }
}
