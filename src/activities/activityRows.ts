/** Rows of the tables of time-limited activities. */

import type { Quality } from '../core/models/heroRows';
import type { RewardEntry } from '../core/records';
import type { PropCounts } from '../core/store/playerData';
import type { GivenHero } from '../core/store/rows';
import type { Section } from '../core/tables';
import type { ExchangeRow } from '../shop/purchaseGoods';

/** Date texts of the first and the last day; tasks may have "-1" for a side without an end. */
export type DateRange = [first: string, last: string];

/** Which of its parts an activity has, and when */
interface ActivitySettings {
  activeTimeRange?: DateRange;
  taskTimeRange?: DateRange;
  battleTimeRange?: DateRange;
  signInTimeRange?: DateRange;
  /** The last text is the tree's end itself. */
  treeTime?: DateRange;
  /** Its daily tasks show without those of others. */
  only?: boolean;
}

export type ActivityName = 'spring' | 'battlePass' | 'towerEquip';

/** What tasks count */
export type Deed =
  | 'login'
  | 'gates'
  | 'victories'
  | 'harvests'
  | 'commissions'
  | 'recruits'
  | 'runes'
  | 'events'
  | 'levels'
  | 'purchases'
  | 'lots'
  | 'washings';

/** How a task comes: every day, in turns with others, with each third of the season, or every day of the spring */
export type TaskKind = 'daily' | 'turns' | 'season' | 'spring';

export interface TaskRow {
  GSID: string;
  Taskname: string;
  /** "avalue" stands for the target */
  Intro: string;
  /** The target, for a task that counts once */
  avalue: number;
  /** Experience of the pass */
  ExpReward: number;
  /** What it brings: the first is shown. `Rewards` is the same, for those who claim all at once. */
  Reward?: RewardEntry[];
  Rewards?: RewardEntry[];
  /** For the server: when it is given out, and what it counts */
  Kind: TaskKind;
  Deed: Deed;
}

/** A level of a month's pass */
export interface PassRow {
  GSID: number;
  /** The experience that reaches it */
  progress: number;
  RewardFree?: RewardEntry[];
  RewardVIP?: RewardEntry[];
}

/** A thing in the pool of the thunder trial, which can be drawn once until the pool is filled again */
export interface DrawPoolElement {
  type: 'prop' | 'hero' | 'randHero' | 'certainHero' | 'equip' | 'rune' | 'runeSuit' | 'runeHalfSuit';
  /** "random" for some hero of a quality */
  ID: number | string;
  num: number;
  quality?: Quality;
  data?: GivenHero;
}

interface ThunderSettings {
  drawPoolElements: Section<Record<string, DrawPoolElement>>;
  /** By place in the pool, from 1, in ten-thousandths */
  drawPoolProbs: Section<Record<string, number>>;
  drawPoolSettings: Section<{
    /** Prop → price of a draw; the player pays with the second one unless he chooses the first */
    drawCostPropID: PropCounts;
    /** Comes with every element */
    drawPoolGain: RewardEntry;
    /** In dark gold */
    refreshDrawPoolCost: number;
  }>;
}

/** Something unknown that rewards may hold */
interface DrawPoolRow {
  Name: string;
  /** Picture below "UI/" */
  Icon: string;
  Intro: string;
  /** Weights; each thing has its own */
  Probs: number[];
  Contents: RewardEntry[];
}

/** A node of the lucky tree */
export interface TreeRow {
  GSID: number;
  /** Of this node alone: one prop */
  cost: PropCounts;
  RewardFirst: RewardEntry[];
  RewardAfterFirst: RewardEntry[];
}

interface TextRow {
  txt: string;
}

declare module '../core/tables' {
  interface Tables {
    activeSettings: Record<ActivityName, Section<ActivitySettings>>;
    tasks: Record<string, TaskRow>;
    /** One for each month: `pass2402` */
    [pass: `pass${number}`]: Record<string, PassRow>;
    towerEquipSettings: ThunderSettings;
    activeExchange: Record<string, ExchangeRow>;
    DrawPools: Record<string, DrawPoolRow>;
    springSignInAwards: Record<string, { GSID: number; Rewards: RewardEntry[] }>;
    springTreeAwards: Record<string, TreeRow>;
    Endlessactive: Record<string, TextRow>;
    Activities: Record<string, TextRow>;
  }
}
