/**
 * One hero on the battle grid: a hero of a line-up, an enemy or a summon. Its methods stand in `hero/` by concern. All
 * that it does is computed alike on every machine that fights the battle again.
 */
import type { buffMaster } from '../buffs/buffMaster';
import { withMethods } from '../core/methods';
import type { JUMPTYPE } from '../core/models/heroMgr';
import type { HeroRecord } from '../core/records';
import type { battleMgr } from './battleMgr';
import { areas } from './hero/areas';
import { attributes, type HeroAttris, type HeroResists } from './hero/attributes';
import { buffs } from './hero/buffs';
import { casting, type PreparedAction, type PreparedHandle } from './hero/casting';
import { controls } from './hero/controls';
import { effects } from './hero/effects';
import type { HeroEntry } from './hero/entry';
import { frameUpdate } from './hero/frameUpdate';
import * as geometry from './hero/geometry';
import { jumps } from './hero/jumps';
import { life } from './hero/life';
import { getLineAims } from './hero/lineAims';
import { picture } from './hero/picture';
import { setUp } from './hero/setUp';
import { summoning } from './hero/summoning';
import { targeting } from './hero/targeting';
import { walking } from './hero/walking';
import type { PassiveData, SkillData } from './skillRows';
import type { teamObject } from './teamObject';
import type { HeroView } from './view';
import { type Cell, type DIRECTION, HEROSTATE, type Vector2D, WAKL_STATE } from './vocabulary';

export type { AttriName, Gauge, HeroAttris, ResistName } from './hero/attributes';
export type { HeroEntry } from './hero/entry';

/** What a hero keeps for a while, by name. */
interface HeroParam {
  Name: string;
  Space: number;
  /** Seed of an enemy's attribute rolls */
  heroSeed?: number;
  haveLeaderTalent?: boolean;
  /** The target that it stays with, and the one that it was told to strike first */
  ever?: heroObject | null;
  setPriorTarget?: heroObject | null;
  /** Fireworks found nobody in reach */
  accumulation2?: boolean;
  /** Hits counted */
  accTiems?: number;
  /** Frames left: before it looks for a way to flee again, until its body is collected, until it has risen */
  isfearFindPathCD?: number;
  dispearCountdown?: number;
  RESURRECTING?: number;
  [more: string]: any;
}

export class heroObject extends withMethods(
  setUp,
  attributes,
  buffs,
  effects,
  summoning,
  frameUpdate,
  controls,
  casting,
  targeting,
  areas,
  walking,
  jumps,
  life,
  picture,
) {
  private static readonly heroPool: heroObject[] = [];

  static readonly getCenter = geometry.getCenter;
  static readonly judgeIsAttackRange = geometry.judgeIsAttackRange;
  static readonly judgeHeroCellsIsInRange = geometry.judgeHeroCellsIsInRange;
  static readonly judgeHeroDis = geometry.judgeHeroDis;
  static readonly judgePosAndSizeDisHero = geometry.judgePosAndSizeDisHero;
  static readonly getAreaPoint = geometry.getAreaPoint;
  static readonly getSumPos = geometry.getSumPos;
  static readonly getLineAims = getLineAims;

  team: teamObject | null = null;
  buffMaster!: buffMaster;
  itemHero: HeroView | null = null;
  /** The summoner */
  mother: heroObject | null = null;
  isCall = false;

  uID = 0;
  heroID = '';
  heroData!: HeroRecord;
  /** What the hero was set up from, and in which wave */
  oriData!: HeroEntry;
  oriWave = 0;
  isLeader = false;
  isBoss = false;
  param: HeroParam = { Name: '', Space: 0 };

  /** The hero's own attributes, and those with all that adds to them */
  basicAttris!: HeroAttris;
  battleAttris!: HeroAttris;
  heroAttriResist!: HeroResists;
  /** Bond tags, and how much the hero counts for each */
  tags: Record<string, number> = {};

  heroSize = 2;
  heroFace: 'north' | 'south' = 'north';
  /** The cell with the lowest column and row that the hero covers; the pixel that it has reached; its centre */
  heroPos: Cell = { x: 0, y: 0 };
  heroPosVec!: Vector2D;
  heroVec!: Vector2D;

  /** Steps still to go, the next one last */
  walkPath: DIRECTION[] = [];
  walkDirection: DIRECTION | 0 = 0;
  /** Pixels of the step under way */
  walkDis = 0;
  walkState = WAKL_STATE.common;
  /** Frames until it may look for a way again */
  countFrame = 0;

  heroState = HEROSTATE.RELEX;
  /** Verdicts that buffs may change while they are reached */
  _isDie = false;
  _tempConotrollSuccess = true;

  dizzy = false;
  frezze = false;
  banEnergy = false;
  isConfusion = false;
  isfear = false;
  /** Bars the normal attack */
  canAttack = false;
  /** Bars the energy skill */
  silent = false;
  imprison = false;
  superArmor = false;
  selectable = true;

  NSkill!: SkillData;
  ESkill!: SkillData;
  PSkill!: PassiveData;
  curSkill!: SkillData;
  /** Where it strikes */
  skillFace!: Vector2D;
  prepareHandle: PreparedHandle[] = [];
  heroBehaviorHandle: PreparedAction[] = [];
  doSkillEndTime = 0;

  jumpType!: JUMPTYPE;
  /** Seconds */
  jumpTime = 1;
  jumpDelayFrame = 0;
  isJumping = false;

  /** Percent, at the end of the last wave */
  waveEndHpRate = 0;

  static getHeroObject(): heroObject {
    return heroObject.heroPool.pop() ?? new heroObject();
  }

  static collectHeroObject(hero: heroObject): void {
    if (!heroObject.heroPool.includes(hero)) heroObject.heroPool.push(hero);
  }

  recoverSelf(): void {
    this.buffMaster.recoverSelf();
    this.buffMaster = undefined!;
    this.heroState = HEROSTATE.COLLECTRD;
    this.clearControlled();
    this.team = null;
    this.isCall = false;
    this.heroRecover();
    heroObject.collectHeroObject(this);
  }

  getTeam(): teamObject | null {
    return this.team;
  }

  getBattleMgr(): battleMgr | null {
    return this.team?.getBattleMgr() ?? null;
  }

  getBuffMaster(): buffMaster {
    return this.buffMaster;
  }

  getHeroUID(): number {
    return this.uID;
  }

  getHeroId(): string {
    return this.heroID;
  }

  getHeroName(): string {
    return this.param.Name;
  }

  getHeroSpace(): number {
    return this.param.Space;
  }

  getHeroSize(): number {
    return this.heroSize;
  }

  getHeroPos(): Cell {
    return this.heroPos;
  }

  isFaceNorth(): boolean {
    return this.heroFace === 'north';
  }

  getHeroData(): HeroRecord {
    return this.heroData;
  }

  getOriData(): HeroEntry {
    return this.oriData;
  }

  getTags(): Record<string, number> {
    return this.tags;
  }

  getIsLeader(): boolean {
    return this.isLeader;
  }

  getIsBoss(): boolean {
    return this.isBoss;
  }

  getParam(): HeroParam {
    return this.param;
  }

  setParam(name: string, value: unknown): void {
    this.param[name] = value;
  }

  setSelectable(selectable: boolean): void {
    this.selectable = selectable;
  }

  isSelectable(): boolean {
    return this.selectable;
  }

  /** The battle's current wave. */
  getWaveNum(): number {
    return this.getBattleMgr()?.getBattleWaveCount() ?? 0;
  }

  /** What hits count as the hero's own damage. */
  getHeroDamage(): number {
    return 1;
  }
}
