/** The rows of the hero tables. */
import type { PropCounts } from '../store/playerData';
import type { GivenHero } from '../store/rows';
import type { Section } from '../tables';
import type { EffectRow } from './effectRow';

export type Quality = 'N' | 'R' | 'SR' | 'SSR' | 'UR';
/** From the plainest on */
export const qualities: Quality[] = ['N', 'R', 'SR', 'SSR', 'UR'];
/** `T` marks the talents of leaders. */
export type TalentQuality = Quality | 'T';
export const talentQualities: TalentQuality[] = [...qualities, 'T'];
/** Grade of an attribute roll */
export type Grade = 'D' | 'C' | 'B' | 'A' | 'S' | 'SS' | 'SSS';

/** The eight attributes that every hero rolls. */
export type RolledAttri = 'HP' | 'PATT' | 'MATT' | 'PDEF' | 'MDEF' | 'SPD' | 'LUCK' | 'pCTR';
export type OriAttri = Record<RolledAttri | 'pCTD' | 'ER' | 'ESCost', number>;

export interface HeroRow {
  /** Five digits; pictures are named after it */
  GSID: string;
  Name: string;
  Quality: Quality;
  Profession: string;
  /** Team space taken */
  Space: number;
  /** Side of the square of grid cells that the hero covers */
  Size: number;
  /** Bond tags and how much the hero counts for each */
  Tags: Record<string, number>;
  /** What the hero attacks with: 1 武力, 2 魔力, 3 both */
  bType: 1 | 2 | 3;
  OriAttri: OriAttri;
  Nskill: string;
  Eskill: string;
  Pskill: string;
  Intro: string;
  firstStory: string;
  /** Entries of `heroTxt` */
  Story: string[];
}

export interface HeroLevelRow {
  /** Per mille growth of `HP`, `PATT` and `MATT` */
  Promote: number;
  /** Experience to leave the level, per unit of space */
  UpExp: number;
  /** Breach material to leave the level, per unit of space; 0 where it needs none */
  BreachUp: number;
}

export interface TalentRow extends EffectRow {
  GSID: number;
  Quality: TalentQuality;
  IconName: string;
  /** Names each key of `Attri` and `Skill` once, where its value is to stand */
  Description: string;
  /** A permanent attribute; only the first key counts */
  Attri?: Record<string, number>;
  /** Numbers of the handler */
  Skill?: Record<string, number>;
}

export interface TagRow extends EffectRow {
  GSID: string;
  /** Rising counts at which the bond steps up; a tag without them is no bond */
  Layer?: number[];
  /** `Base` and one text per layer, naming the keys of `Effect` */
  Intro: Record<string, string>;
  Effect?: Record<number, Record<string, number>>;
  /** Share of fight power added at each step */
  Influence?: number[];
}

export interface GradeRow {
  quality: Grade;
  /** Percent; the upper bound belongs to the next grade */
  range: [number, number];
  probValue: number;
}

/** Odds of a talent's grade: weights and the names of the pools that they pick. */
export interface TalentOdds {
  QualityProb: number[];
  QualityName: Quality[];
}

type HeroTalentSettings = TalentOdds & { TalentNumProbs: number[] } & Record<Quality, number[]>;

interface SpecialTalent {
  /** Hero qualities that may get it */
  limit: Quality[];
  prob: number;
  qualityProb: number[];
  /** Talent ids, parallel to `qualityProb` */
  quality: number[];
}

export interface StarRow {
  promote: number;
  DEFpromote: number;
  /** Material heroes of the step to the next star */
  upCostHero?: number;
}

interface SkillCost {
  /** Props per unit of space, by level */
  class: number[];
  type: number[];
}

export interface UpPool {
  name: string;
  pic: string;
  type: string;
  upHeroes: string[];
}

export interface HeroSettings {
  HeroAttriQuality: Section<{ AttriQualities: GradeRow[] }>;
  /** Defence gained with every ten levels */
  HeroLevelDEF: Section<number[]>;
  HeroStars: Section<Record<0 | 1 | 2 | 3 | 4 | 5, StarRow> & Record<Quality, PropCounts[]>>;
  HeroRuneFix: Section<{
    OriUp: number;
    C_fix: number;
    C_rune: number;
    Rate: number;
    /** Proficiency experience by prop */
    propExp: PropCounts;
  }>;
  HeroPrice: Section<{
    HeroQualityBase: Record<Quality, number>;
    HeroQualityAdd: Record<Quality, number>;
    AttriQualityFix: Record<Grade, number>;
    TalentQualityFix: Record<TalentQuality, number>;
    /** By number of talents */
    TalentNumFix: number[];
    goldMultiple: number;
  }>;
  HeroSkills: Section<{
    0: SkillCost;
    1: SkillCost;
    2: SkillCost;
    classProp: Record<string, number>;
    typeProp: number[];
    costGold: Record<0 | 1 | 2, { goldID: number; costs: number[] }>;
  }>;
  ResetHeroCost: Section<{ heroLevels: number[]; resetCost: number[] }>;

  HeroTalents: Section<HeroTalentSettings>;
  HeroTalentsHotel: Section<TalentOdds>;
  LeaderTalents: Section<{ totalProb: number; prob: number; leaderTalents: number[] }>;
  SpecialTalents: Section<Record<string, SpecialTalent>>;
  TalentPoints: Section<Record<TalentQuality, number>>;

  HotelHireHero: Section<HireOdds[]>;
  HotelDrawHeroes: Section<
    Record<Quality, string[]> & {
      aDrawCost: PropCounts;
      tenDrawCost: PropCounts;
      /** By level of the adventurers' buff */
      draw: { drawHeroProb: number[]; drawHeroQuality: Quality[] }[];
    }
  >;
  HotelDrawInfo: Section<
    Record<Quality, number[]> & {
      /** Currencies at the positions of the weights above */
      costCurrency: number[];
      HireHeroQuality: Grade;
      HireHeroLeastTalents: number;
      HireHeroCertainNum: number;
      HireHeroCertainQuality: Quality;
    }
  >;
  NewDrawHeroes: Section<
    Record<Quality, { heroes: string[]; probs: number[] }> & {
      FreeDrawGapHour: number;
      extraAward: { drawProgress: number[]; awards: { ID: number; num: number }[] };
    }
  >;
  NewUPDrawHeroes: Section<{ UPChance: number; UP_1: UpPool[]; UP_2: UpPool[] }>;
  UPDrawHeroes: Section<{ nor: { name: string; pic: string; bg: string; type: 'comond' } }>;

  HeroRandAttri: Section<{
    costGold: number;
    rebackCostSingle: number;
    rebackCostTotal: number;
    /** Grades that each scroll can give, lowest first */
    singleAttri: Record<number, Partial<Record<Grade, number>>>;
    allAttris: Record<number, Partial<Record<Grade, number>>>;
  }>;
  FetchHeroTalent: Section<{ fetchCost: Record<TalentQuality, number>; fetchUse: Record<string, number> }>;
  GiveHeroTalent: Section<{
    rebackTalent: Record<TalentQuality, { base: number; add: number }>;
    favorableReback: number;
    favorableRebackTime: [string, string];
  }>;
  HeroRollback: Section<{
    rollbackMark: number;
    rollbackTime: [string, string];
    heroRollbackPlayer: string[];
    talentrollback: number[];
    permutationMark: number;
    permutationValue: Record<TalentQuality, number>;
    replaceFavorable: number;
    replaceFavorableTime: [string, string];
  }>;
  /** Experience, breach material, diamonds and gold paid per diamond of a sold hero's price */
  CaptainSellHero: Section<{ exRate: PropCounts }>;
}

export interface HireOdds {
  hireHeroProb: number[];
  hireHeroQuality: Quality[];
}

/** What kind of hero roams the field: 1 plain, 2 good. */
export type FieldType = 1 | 2;

export interface FieldHeroSettings {
  totalProb: number;
  onLineHeroQuality: Record<FieldType, { prob: number[]; quality: Quality[] }>;
  idleHeroType: Record<FieldType, TalentOdds & { prob: number[]; TalentNumProbs: number[] }>;
  outLineHeroCurrency: Partial<Record<Quality, number[]>> & { currencyType: number[] };
}

export interface IdleSettings {
  ReserveHero: Section<{ num: number }>;
  CatchHero: Section<{
    /** Nets that each kind of net costs */
    catchAim: Record<number, { cost: number }>;
    /** Campaign progress that opens each catch slot */
    catchSells: number[];
  }>;
  NewIdleCatchHero: Section<FieldHeroSettings>;
  IdleBaseDrop: Section<{
    idleExp: { base: number; teamPower: number; mainProgress: number; mirrorProgress: number };
    idleGold: { base: number; teamPower: number; mainProgress: number };
    idleCommond: { base: number; mirrorProgress: number };
    idleSpecial: { base: number; teamPower: number; mirrorProgress: number };
  }>;
}

/** The heroes that roam an idle area, by quality. */
export type AreaHeroes = Partial<Record<Quality, { prob: number[]; heroes: string[] }>>;

export interface IdleAreaRow {
  Name: string;
  Intro: string;
  /** Picture below "UI/" */
  Icon: string;
  /** Picture below "floor/" */
  Floor: string;
  /** Map → easy gate that must be passed first */
  Lock: Record<number, number>;
  /** What is special to the area, with its share of the drops */
  Props: Record<number, number>;
  Heroes: AreaHeroes;
  Enemies: {
    totalNum: number;
    /** On the field at the start; the others follow in batches */
    first: number;
    /** Seconds between two batches */
    interTime: number;
    interNum: number;
  };
}

/** A hero that an event of the endless run can bring; only the first of the list counts. */
export interface EventHeroRow {
  hero: { data: EventHeroData }[];
}

export interface EventHeroData extends GivenHero {
  /** One recipe for the runes of all four directions */
  runes: { type: number; star: number; level: number; seed: number };
}

declare module '../tables' {
  interface Tables {
    Heroes: Record<string, HeroRow>;
    HeroLevels: HeroLevelRow[];
    HeroSettings: HeroSettings;
    Talents: Record<string, TalentRow>;
    Tags: Record<string, TagRow>;
    IdleSetting: IdleSettings;
    IdleArea: Record<string, IdleAreaRow>;
    Eventhero: Record<string, EventHeroRow>;
    /** Stories that can be read in a hero's dialog */
    heroTxt: Record<string, { txt: string }>;
    /** Rules of talent reset and attribute transfer */
    HeroRollback: Record<string, { txt: string }>;
  }
}
