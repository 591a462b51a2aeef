/** The player's possessions as the game server stores and sends them. */

/** Null where the server leaves a place empty. */
export type Maybe<T> = T | null;

/** One hero: short arrays whose places have names in `heroDataDes` (src/core/models/heroMgr). */
export interface HeroRecord {
  /** `ID`, `bagPos`, `lineUp`, `isLocked`, `star`, `level`, `nowExp`, `runeFix` */
  b: any[];
  /** Attribute rolls in percent: `HP`, `PATT`, `MATT`, `PDEF`, `MDEF`, `SPD`, `LUCK`, `pCTR` */
  a: number[];
  /** Up to six talent ids */
  t: Maybe<number>[];
  /** Levels of the normal, energy and passive skill */
  s: number[];
  /** Four rune slots: a position in the rune bag, a whole rune, or null */
  r: Maybe<number | RuneRecord>[];
  /** Two equipment slots: a position in the equipment bag, a whole piece, or null */
  e?: Maybe<number | EquipRecord>[];
  /** Hit-point rate, 0 to 100, where it carries over between battles */
  hp?: number;
  /** Place in an enemy wave, and its grid cell */
  index?: number;
  x?: number;
  y?: number;
}

export interface RuneRecord {
  /** `ID`, `bagPos`, `heroPos`, `isLocked`, `direc`, `star`, `level`, `exp` */
  b: any[];
  /** The main attribute and its value */
  m: Record<string, number>;
  /** Extra attributes and their sums */
  e: Record<string, number>;
}

export interface EquipRecord {
  bPos: Maybe<number>;
  hPos: Maybe<number>;
  id: number;
  locked: number;
  /** Charge level */
  pow?: number;
}

/** A hero placed in a team. */
export interface LineUpSlot {
  /** Position in the hero bag that the battle kind uses */
  pos: number;
  /** Top-left grid cell, from 1 */
  x: number;
  y: number;
  /** Hit-point rate, 0 to 100, where it carries over between battles */
  hp?: number;
}

export interface LineUpTeam {
  /** 1 to 3; the only team of a story or endless run has none */
  index?: number;
  /** The first is the leader */
  heroes: LineUpSlot[];
}

export interface LineUpGroup {
  name?: string;
  /** Team indexes in fighting order */
  order: number[];
  teams: LineUpTeam[];
  /** Tower only: room-buff id to count */
  buffs?: Record<string, number>;
}

/** How much the count of one prop changed. */
export interface PropChange {
  propID: number | string;
  type: 'prop';
  num: number;
}

/** A piece of equipment in the sum of a run. */
export interface EquipGain {
  type: 'equip';
  id: number;
  num: number;
}

/** One thing that the player has got: a changed prop, or what has come into a bag. */
export type Reward = PropChange | HeroRecord | RuneRecord | EquipRecord | EquipGain;

/** What a reply of the server gave, once the store has taken it. */
export interface Gains {
  upProps?: Maybe<PropChange[]>;
  addHeroes?: Maybe<HeroRecord[]>;
  addHero?: Maybe<HeroRecord>;
  addRunes?: Maybe<RuneRecord[]>;
  addEquips?: Maybe<EquipRecord[]>;
}

/** One entry of a reward or goods list. */
export interface RewardEntry {
  type: string;
  ID: number | string;
  num: number;
  [more: string]: any;
}
