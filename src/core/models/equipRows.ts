/** The rows of the equipment tables. */
import type { Section } from '../tables';
import type { EffectRow } from './effectRow';

export interface EquipRow extends EffectRow {
  GSID: number;
  /** Picture below "equips/" */
  Icon: string;
  /** Quality of the frame */
  Rank?: string;
  /** 1 weapon, 2 armour, 3 pendant */
  Type: 1 | 2 | 3;
  /** Selects the prop that charges the piece */
  Class: number;
  /** The piece's story */
  Intro?: string;
  /** Attributes behind a prefix letter: those behind "X" grow with the charge, others count in full */
  Attris?: Record<string, number>;
  /** Names each key of `Attris`, where its value is to stand */
  AttrisDes?: string;
  /** Numbers of the handler */
  Skill?: Record<string, any>;
  /** Works at full charge only */
  Special?: EquipChanges;
  SpecialDescri?: string;
  /** Works always */
  Curse?: EquipChanges;
  CurseDescri?: string;
  Limit?: WearLimit;
  LimitDescri?: string;
}

/** Changes to the wearer's own row, and further attributes by name. */
export interface EquipChanges {
  changeSize?: number;
  spacePlus?: number;
  spaceAdd?: number;
  mainAttriPlus?: number;
  eSkillCostPlus?: number;
  addTag?: Record<string, number>;
  [attri: string]: number | Record<string, number> | undefined;
}

/** Who may wear a piece. The tags of a group are joined by "|". */
export interface WearLimit {
  /** Groups of which the hero may have no tag at all */
  noTags?: string[];
  /** Groups of which the hero needs one tag each */
  Tags?: string[];
  /** Strictly between the two */
  space?: [number, number];
  size?: number[];
}

export interface EquipSettings {
  equipCharge: Section<{
    chargeMaxLevel: number;
    /** Per level, either way */
    costPropValue: number;
    upEquipCostGold: number;
    cutEquipCostGold: number;
  }>;
  /** Charge prop by `Class` */
  chargeCostProp: Section<Record<number, number>>;
}

declare module '../tables' {
  interface Tables {
    equips: Record<string, EquipRow>;
    equipSettings: EquipSettings;
    /** Help of the charge dialog */
    Equipment: Record<string, { txt: string }>;
  }
}
