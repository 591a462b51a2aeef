/** The rows of the prop table and of the shops' settings. */
import type { propType } from '../constants';
import type { Section } from '../tables';
import type { Quality, TalentQuality } from './heroRows';

export interface PropRow {
  /** The prop's id; for a rune (`Type` 4) that of its set */
  GSID: number;
  Name: string;
  Type: propType;
  /** Picture among those of props */
  Icon: string;
  Quality: TalentQuality;
  Intro: string;
  Story: string;
  /** Where players get it */
  Comesfrom: string;
  /** How it is used from the storehouse, if it can be */
  UseProp?:
    | 'resetFavo'
    | 'pickruneSuit'
    | 'randTalentBall'
    | 'randRune'
    | 'Normal'
    | 'Draw'
    | 'talent2Flower'
    | 'pickAllTalents';
  /** What a random rune or hero is like */
  GoblinShop?: { runeStar?: number; heroQuality?: Quality };
}

export interface ShopSettings {
  /** The sets that a random rune is drawn from */
  Runes: Section<{ runeIDs: number[] }>;
  /** What three talent books melt into, by their quality; weights sum to 10000 */
  Alchemy: Section<{ talentJZMix: Partial<Record<Quality, Record<number, number>>> }>;
  /** Talent books that can be exchanged for flowers */
  talent2Flower: Section<{ talent: number[] }>;
  AvatarInfo: Section<{
    avatar: { default: number; common: number[] };
    avatarFrame: { default: number; special: number[] };
  }>;
  /** Prices by the times bought that day */
  Diamond2Gold: Section<{ dailyReSetTime: number; costDiamond: number[]; gainGold: number[] }>;
  DrawRefreshDrops: Section<{
    costs: (number | 'AD')[];
    currency: number;
    /** Draws a day */
    dailyResetTime: number;
    overCost: number;
  }>;
  StoreRefresh: Section<{ costs: number[]; overCost: number }>;
  WatchAdAwards: Section<{ awards: number[]; addDiamond: number; maxAddDiamond: number }>;
  /** What the shopkeepers say */
  ShopWords: Section<Record<'shopStore' | 'buyGoods' | 'drawcard' | 'drawcardbay' | 'captain', string[]>>;
}

declare module '../tables' {
  interface Tables {
    Props: Record<string, PropRow>;
    ShopSettings: ShopSettings;
  }
}
