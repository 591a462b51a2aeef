/** The rows of the skill tables, and a skill as one hero has it: the row at the hero's level. */
import type { EffectKind, EffectMotion, EffectSign } from './effectNames';
import type { heroObject } from './heroObject';
import type { HeroActions, HeroReactions } from './view';
import type { AIMFUNC, Vector2D } from './vocabulary';

/** Whom a skill looks for. */
export type SeekKind =
  | 'enemy'
  | 'mate'
  | 'onlyMate'
  | 'cureMate'
  | 'cureOnlyMate'
  | 'all'
  | 'allNotSelf'
  /** The spelling that shared damage on cells tests */
  | 'allNoSelf'
  | 'enemySelf';

type AimMethod = 'random' | 'ever' | 'lessHP' | 'lessHPV' | 'effectMax' | 'mateSureID' | 'haveBuff';

export interface AimRule {
  func: `${AIMFUNC}`;
  seek: SeekKind;
  method?: AimMethod | AimMethod[];
  /** How many targets; 99 takes all without a draw */
  num?: number;
  /** Side of the square of `area`, in cells */
  size?: number;
  /** The buff that `effectMax` and `haveBuff` look for */
  buffID?: string | number;
  /** The hero that `mateSureID` looks for */
  heroID?: string | number;
}

export type CastCondition =
  | 'compareHpHeight'
  | 'randomNum'
  | 'accumulation'
  | 'accumulation2'
  | 'blink'
  | 'flash'
  | 'flicker'
  | 'attackFlicker'
  /** Acts on the skill in flight, not on the cast */
  | 'randomStartPos';

/** One strike of a skill. Its key in `Handle` names the kind; digits may follow. Times are frames. */
export interface HandleRow {
  /** From the start of the cast until the strike is made */
  delay: number;
  /** From there until it hits; a strike with 0 never hits */
  do?: number;
  /** How long it stays after its hit */
  endTime?: number;
  condition?: { type: CastCondition }[];
  /** Operations of `Cal` to run, instead of all of them */
  cal?: string[];
  /** Pixels per frame */
  speed?: number;
  /** Width of a beam, in units of 10 pixels */
  width?: number;
  /** Entry of `Value`: how many heroes a `flyLine` passes through */
  continue?: string;
  /** Entries of `EffectData`: by default "skill" and "hit" */
  effectName?: string;
  hitEffectName?: string;
  /** Of a series: its length (0: as long as `times` strikes take), the time between strikes, their number */
  stayTime?: number | string;
  interval?: number;
  times?: number | string;
}

export interface SkillEffect {
  /** Without one nothing shows */
  sp?: EffectKind | 'sign';
  anim?: EffectMotion | EffectSign;
  loop?: boolean;
  scale?: number | [number, number];
  /** Frames */
  delay?: number;
  target?: 'selfArea' | 'self' | 'aim' | 'aimArea';
  direc?: [number, number];
  speed?: number;
}

/** What a skill row and the skill made from it have in common. */
interface SkillRules {
  Name: string;
  /** Text in which the keys of `Value` stand for their numbers */
  Intro: string;
  Type: 'normal' | 'energy' | 'call';
  Aim: AimRule;
  /** Strikes in the order in which a cast prepares them */
  Handle: Record<string, HandleRow>;
  /** Operation to argument; a hit runs them in this order */
  Cal: Record<string, any>;
  SkillBehavior: { end: number };
  HeroBehavior: { type: keyof HeroActions; delay: number }[];
  EffectData?: Record<string, SkillEffect>;
  Sound?: string;
  HeroBeAttack?: keyof HeroReactions;
  OnEvent?: string[];
}

/** A normal or energy skill, or one that buffs cast. */
export interface SkillRow extends SkillRules {
  GSID: string;
  /** Numbers by skill level, the first for level 1 */
  Value: Record<string, number[]>;
}

/** A hero's passive: a buff whose values depend on the skill level. */
export interface PassiveRow {
  GSID: string;
  Name: string;
  Intro: string;
  /** Name of the handler that runs it */
  Handle: string;
  Value: Record<string, number[]>;
  OnEvent?: string[];
  Type?: 'STATIC' | 'GOOD' | 'BAD';
  AddType?: 'NONE' | 'VALUE' | 'LAYER' | 'REFRESH' | 'UPDATE';
  EffectData?: Record<string, any>;
}

/** A skill at its level, as a hero holds it and every strike carries it. What comes from the row is shared with it. */
export interface SkillData extends SkillRules {
  GSID: string;
  level: number;
  Value: Record<string, number>;
  /** Where the hero faced when the strike was prepared */
  skillFace?: Vector2D;
  /** Where a flash began */
  oriVes?: Vector2D;
  /** Of a chain: whom it has struck, and how many links it made */
  lastTarget?: heroObject[];
  curlink?: number;
}

/** A passive at its level, ready to be added as a buff. */
export interface PassiveData extends Omit<PassiveRow, 'Value' | 'AddType'> {
  level: number;
  Value: Record<string, number>;
}

declare module '../core/tables' {
  interface Tables {
    NESkill: Record<string, SkillRow>;
    BSkill: Record<string, SkillRow>;
    PSkill: Record<string, PassiveRow>;
  }
}
