/**
 * What a battle shows and lets be heard. A battle that is replayed has no view, and nothing here ever answers back
 * into a battle's decisions: the same calls run with or without it.
 */
import type { summonedType } from '../core/constants';
import type { heroObject } from './heroObject';
import type { CALTYPE } from './vocabulary';

export interface Point {
  x: number;
  y: number;
}

/** One floating number over a hero. */
export interface DamageLabelData {
  /** 0 where `decorate` tells the outcome */
  num: number;
  damageType: CALTYPE | 'shield';
  /** Characters before the number, or "Miss" or "Invincible" */
  decorate: string;
  critical: boolean;
  isLeft: boolean | null;
  fromHero: heroObject;
}

/** An animation, played once or for as long as its maker holds it. */
export interface ShownEffect {
  /** Skeleton */
  sp: string;
  anim: string;
  /** On a hero's body, on the battle's own effect layer, or on the screen's layer above the field */
  on: HeroView | 'battle' | 'field';
  loop?: boolean;
  position?: Point;
  /** Where it points; without a direction it is not turned */
  direction?: Point;
  scale?: number | [number, number];
  /** On top of the battle's speed; 1 when not given */
  speed?: number;
  /** Frames before it shows */
  delay?: number;
  /** Milliseconds after which it ends by itself; without it the maker ends it */
  lasts?: number;
}

export interface EffectView {
  place(position: Point, direction?: Point, scale?: number | [number, number]): void;
  /** Fades out */
  effectOver(): void;
  /** Is gone at once */
  effectRecover(): void;
}

/** The actions that a skill row's `HeroBehavior` may name. */
export interface HeroActions {
  casting(): void;
  normalAttack(point: Point): void;
  sweepAttack(point: Point): void;
  thump(point: Point): void;
  fastContinuousAttack(point: Point, direction: Point, times?: number): void;
  multipleAttack(points: Point[]): void;
  smashing(): void;
  rangedAttack(point: Point): void;
  rangedCasting(point: Point): void;
  rangedEnegyCasting(point: Point): void;
}

/** The reactions that a skill row's `HeroBeAttack` may name. */
export interface HeroReactions {
  beNormalAttack(from: Point): void;
  beThump(from: Point): void;
  beSmashing(from: Point): void;
  beRangedAttack(from: Point): void;
  beRangedCasting(from: Point): void;
}

/** The body of one hero on the field. */
export interface HeroView extends HeroActions, HeroReactions {
  initHeroItem(hero: heroObject): void;
  setPositon(point?: Point): void;
  /** Where the body is now, which may lag behind the hero */
  getPosition(): Point;
  heroRecover(): void;

  /** Fractions of the maximum hit points */
  setBlood(hpRate: number, shieldRate: number): void;
  setBloodNoProcess(hpRate: number, shieldRate?: number): void;
  setEnergy(rate: number): void;
  showBooldBar(): void;
  hideBooldBar(): void;

  /** 0 to 255 */
  setHeroOpacity(alpha: number): void;
  setHeroActive(visible: boolean): void;
  setHeroIcon(frame: string): void;
  shine(): void;
  shineBlue(): void;
  getShieldEddect(): void;
  receiveAttriEffect(attribute: string): void;
  receiveLabelData(label: DamageLabelData): void;

  /** Falls onto the field after so many seconds */
  heroShow(delay: number): void;
  heroOnlyShow(): void;
  goBackWithFloor(): void;
  summoned(kind: summonedType, from: Point): void;
  movePosition(seconds: number, point: Point): void;
  jumpPosition(seconds: number, kind: string, point: Point): void;
  heroDead(): void;
  setHeroRise(): void;
}

export interface BattleView {
  /** A body for a hero that joins; none while the field is not shown */
  addHero(): HeroView | undefined;
  /** None while effects are off or their place is not shown */
  showEffect(effect: ShownEffect): EffectView | undefined;
  playSound(sound: string, loop: boolean, volume: number): void;
  /** A warning line for the player */
  showWarning(text: string): void;
  /** The glow of an arena fight that has lasted too long */
  setWhiteHot(on: boolean): void;

  /** A fallen hero of the idle battle drops something in the direction of the blow */
  idleFallReward(from: HeroView, direction: Point): void;
  /** The drops of a won idle wave fly into the box, those of a lost one vanish */
  allFlyToBox(): void;
  allFlyToDisPear(): void;
}

/** The screen, or the replay, in which a battle runs. */
export interface BattleHost {
  /** None for a battle that nobody watches */
  view?: BattleView;
  /** Runs something later on screen; a battle that nobody watches never waits */
  delay(milliseconds: number, then: () => void): void;
  nextWave(wave: number): void;
  showResult(): void;
}
