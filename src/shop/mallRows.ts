/** The rows of the tables that tell what dark gold and real money buy. */
import type { RewardEntry } from '../core/records';
import type { PropCounts } from '../core/store/playerData';
import type { Section } from '../core/tables';

/** Milliseconds; what has it is on sale strictly between them. */
export interface TimeWindow {
  startTime: number;
  endTime: number;
}

/** Over what a bundle's limit runs, or what it is instead; any other number is a plain bundle. */
export enum BundleType {
  day = 1,
  week = 2,
  month = 3,
  /** The player's prop with the bundle's id counts how many he has bought. */
  total = 4,
  /** Sold once, and owned from then on as that prop */
  once = 5,
  heroes = 6,
  pass = 7,
}

export interface BundleRow {
  GSID: number;
  Name: string;
  /** Paid where there is a `Discount`, and the full price of hero bundles */
  Price: number;
  OriginalPrice: number;
  /** The share that is paid: 0.7 */
  Discount?: number;
  /** Dark gold, or real money, for which nothing is sold here */
  Currencies: 'dg' | 'R';
  SellLimit?: number;
  BundleType: BundleType | number;
  /** The first entry gives the picture. */
  Content: RewardEntry[];
  /** Of hero bundles and passes */
  Intro?: string;
  CoverBG?: string;
  limitTime?: TimeWindow;
}

export interface MallSettings {
  /** Bundle ids */
  bundles: Section<{
    /** The stage above, and those for newcomers, of whom one at a time joins them */
    reconew: number[];
    reconoobbundle: number[];
    /** Six places, 1 to 6, each with what takes turns there: two by the day, two by the week, two by the month */
    Salezone: Record<string, number[]>;
    materialbundle: number[];
    passes: number[];
    newSpring: number[];
  }>;
  /**
   * What part of the price is paid in a hero zone, by how many of its bundles the player has. Cards tell the whole percents
   * that it takes off: 0.8 would show as −19%, since 1 − 0.8 is a little less than 0.2.
   */
  herobundles: Section<{ discount: number[] }>;
}

export interface RechargeRow {
  GSID: string;
  /** 1 diamonds, 2 gift packs; cards have none */
  rechargeType?: number;
  Props: PropCounts;
  /** Dollars */
  Price: number;
  /** Picture below "shoppingUI/" */
  Icon?: string;
  DailyLimit?: number;
}

export interface PackRow {
  GSID: string;
  Name: string;
  /** "R" shows no price. */
  Currencies: string;
  Price: number;
  Contents: { ID: number; num: number }[];
  /** What comes on top: dark gold and progress points */
  Comp: { ID: number; num: number }[];
  /** The contents count double until the player's count for the pack is above this. */
  DoubleTime: number;
}

interface PointsRow {
  point: number;
  Contents: RewardEntry[];
}

declare module '../core/tables' {
  interface Tables {
    Bundles: Record<string, BundleRow>;
    MallSettings: MallSettings;
    Recharge: Record<string, RechargeRow>;
    ecash: Record<string, PackRow>;
    Acum: PointsRow[];
  }
}
