/** One hero on the battle grid: a hero of a line-up, an enemy or a summon. */
import type { buffMaster } from '../buffs/buffMaster';
import type { JUMPTYPE } from '../core/models/heroMgr';
import type { HeroRecord } from '../core/records';
import type { battleMgr } from './battleMgr';
import type { heroStatistics } from './battleStatistic';
import type { calBuffObject } from './calBuffObject';
import type { calObject } from './calObject';
import type { PassiveData, SeekKind, SkillData } from './skillRows';
import type { teamObject } from './teamObject';
import type { DamageLabelData, HeroActions, HeroReactions, HeroView, Point } from './view';
import { type Cell, type ControlType, type DIRECTION, HEROSTATE, type Vector2D, WAKL_STATE } from './vocabulary';

/** Values that a hero keeps for a while, by name. */
export interface HeroParam {
  Name: string;
  Space: number;
  [more: string]: any;
}

export type AttriName =
  | 'HP'
  | 'PATT'
  | 'MATT'
  | 'PDEF'
  | 'MDEF'
  | 'SPD'
  | 'LUCK'
  | 'pCTR'
  | 'pCTD'
  | 'ESCost'
  | 'ER'
  | 'curHP'
  | 'EV'
  | 'actionValue'
  | 'pHit'
  | 'pDoge'
  | 'atkRa'
  | 'redRa'
  | 'pHPRecover'
  | 'pHPReduction'
  | 'stealHP'
  | 'PDEFB'
  | 'MDEFB'
  | 'PDEFBR'
  | 'MDEFBR'
  | 'pConvert'
  | 'addRange'
  | 'pRange'
  | 'imCtr';
export type HeroAttris = Record<AttriName, number>;
export type Gauge = 'curHP' | 'EV' | 'actionValue';
export type ResistName = 'PHYAR' | 'FAR' | 'PAR' | 'LAR' | 'DAR' | 'WAR' | 'SAR' | 'TAR' | 'IAR';

type Hit = calObject | calBuffObject;
type Found = heroObject[] | Cell[];
type BuffParam = Record<string, any>;

export interface heroObject {
  // Life in the battle
  doHeroUpdate(frame: number): void;
  stateMachine(): void;
  setHeroState(state: HEROSTATE): void;
  setHeroRaiseState(): void;
  setHeroIntoRaiseState(): void;
  getIsAlive(): boolean;
  getIsDead(): boolean;
  getIsRESURRECTING(): boolean;
  judgeMission(normalReady: boolean, energyReady: boolean, skill?: SkillData): void;
  setWalkState(state: WAKL_STATE): void;
  setControlled(type: ControlType, from: heroObject | null, on: boolean, param?: BuffParam | null): boolean;
  setTempConotrollSuccess(success: boolean): void;
  setDizzy(from: heroObject | null, on: boolean): void;
  setFrezze(from: heroObject | null, on: boolean): void;
  setBanEnegy(from: heroObject | null, on: boolean): void;
  setIsConfusion(from: heroObject | null, on: boolean): void;
  setIsfear(from: heroObject | null, on: boolean): void;
  setAttack(from: heroObject | null, on: boolean): void;
  setSilent(from: heroObject | null, on: boolean): void;
  setImprison(from: heroObject | null, on: boolean): void;
  setSuperArmor(from: heroObject | null, on: boolean): void;
  getDizzy(): boolean;
  getFrezze(): boolean;
  getBanEnegy(): boolean;
  getIsConfusion(): boolean;
  getIsFear(): boolean;
  getImprison(): boolean;
  getSuperArmor(): boolean;
  clearControlled(): void;
  judgeEV(): boolean;
  judgeActionValue(): boolean;
  getHeroEnergyRate(): number;
  setEnergy(): void;
  setAccNum(n: number): boolean;
  recoverSelf(): void;

  // Skills
  correctSkillData(table: 'NESkill' | 'BSkill', level: number, id: string): SkillData;
  addPrepareHandle(frame: number, targets: Found): void;
  creatorSkillObj(handleName: string, frame: number, skill: SkillData, targets: Found): void;
  setItemHeroAction(action: keyof HeroActions, targets: Found): void;
  getLuckFixCalProb(prob: number): number;
  setNSkill(skill: SkillData): void;
  getNSkill(): SkillData;
  getESkill(): SkillData;
  getIsInESkill(): boolean;

  // Set-up and attributes
  initHero(entry: any, team: teamObject, uID: number, view: HeroView | null): void;
  initBloodAndEnergy(): void;
  setHeroBack(): void;
  getBattleAttris(): HeroAttris;
  countBattleAtrris(): void;
  countBattleResist(): void;
  getBasicAttris(): HeroAttris;
  getPreBattleAttri(name: AttriName | ResistName): number;
  updateAttri(gauge: Gauge, delta: number): void;
  getResist(kind: string): number;
  addHeroBuff(from: heroObject, id: number | string, param?: BuffParam | null): void;
  addTagBuff(from: heroObject, row: any): void;
  addTalentBuff(from: heroObject, row: any): void;
  addEquipBuff(from: heroObject, row: any): void;
  addRuneBuff(from: heroObject, row: any, pieces: number): void;
  addStoryBuff(from: heroObject, row: any): void;
  addEdnlessBuff(from: heroObject, row: any): void;
  initAllBuff(): void;
  getSummonHeroData(id: string | number, keepRunes: boolean): any;
  summoned(kind: number): void;

  // Targets and moves
  seekObj(kind: SeekKind, range: number, unselectable?: boolean): heroObject[];
  findAim(skill: SkillData): Found;
  random(heroes: heroObject[], n: number): heroObject[];
  ever(heroes: heroObject[], n: number, skill: SkillData): heroObject[];
  setPriorTarget(hero: heroObject | null): void;
  getHeroAttackRange(range: number, half?: boolean): number;
  findWalkDirection(): DIRECTION | 0;
  setTagAssassinToTarget(seconds: number): void;
  setMoveToTarget(seconds: number): void;
  setHeroBlinkToTarget(seconds: number): void;
  setHeroFlickerToTarget(seconds: number): void;
  setHeroFlashToTarget(seconds: number): void;
  setPos(cell: Cell): void;
  setHeroCanterVec(): void;
  getHeroMovePos(): Vector2D;
  getHeroCanterVec(): Vector2D;
  getPosToHero(from: Point, to: Point | null, hero?: heroObject | null): { direction: Vector2D; dis: number };
  getVecToHero(from: Point, to: Point | null, hero?: heroObject | null): { direction: Vector2D; dis: number } | null;

  // Hit points
  updateHP(hit: Hit | null, value: number | string): boolean;
  setIsDie(die: boolean): void;
  getHeroHPRate(): number;
  getShieldRate(): number;
  setBlood(): void;
  refreshBlood(): void;
  setBloodNoProcess(percent: number): void;
  addShield(provider: heroObject, value: number): void;
  clearAllShield(): void;
  dieLogic(raiseEvents?: boolean, killer?: heroObject | null): void;
  setHeroRise(): void;
  purify(): void;
  statisticsDamage(value: number, kind: string): void;
  statisticsInjury(value: number, kind: string): void;
  statisticsTreatment(value: number, kind: string): void;
  getHeroStatistics(): heroStatistics | null;
  getMaxStatistic(): { maxDa: number; maxDaGet: number; maxCure: number } | null;

  // The picture: each of these does nothing without one
  getItemCom(): HeroView | null;
  heroRecover(): void;
  setHeroBeAttack(reaction: { actionName: keyof HeroReactions; fromVec: Point }): void;
  receiveLabelData(label: DamageLabelData): void;
  receiveAttriEffect(attribute: string): void;
  setHeroOpacity(alpha: number): void;
  setHeroIcon(frameName: string): void;
  setHeroGoBack(): void;
  setHeroItemShow(delaySeconds: number): void;
  setHeroItemOnlyShow(): void;
  playSkillShot(sound: string, loop?: boolean): void;
}

export class heroObject {
  private static readonly heroPool: heroObject[] = [];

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
  oriData: any;
  oriWave = 0;
  isLeader = false;
  isBoss = false;
  param: HeroParam = { Name: '', Space: 0 };

  basicAttris!: HeroAttris;
  battleAttris!: HeroAttris;
  heroAttriResist!: Record<ResistName, number>;
  tags: Record<string, number> = {};

  heroSize = 2;
  /** The lowest column and row that the hero covers */
  heroPos: Cell = { x: 0, y: 0 };
  heroPosVec!: Vector2D;
  /** The centre, in pixels */
  heroVec!: Vector2D;

  walkPath: DIRECTION[] = [];
  walkDirection: DIRECTION | 0 = 0;
  walkDis = 0;
  walkState = WAKL_STATE.common;
  countFrame = 0;

  heroState = HEROSTATE.RELEX;

  NSkill!: SkillData;
  ESkill!: SkillData;
  PSkill!: PassiveData;
  curSkill!: SkillData;

  jumpType!: JUMPTYPE;
  jumpTime = 1;
  jumpDelayFrame = 0;
  isJumping = false;

  waveEndHpRate = 0;

  static getHeroObject(): heroObject {
    return heroObject.heroPool.pop() ?? new heroObject();
  }

  static collectHeroObject(hero: heroObject): void {
    if (!heroObject.heroPool.includes(hero)) heroObject.heroPool.push(hero);
  }

  declare static getCenter: (cell: Cell, size: number) => Cell;
  declare static judgeIsAttackRange: (hero: heroObject, target: heroObject, range: number, cell?: Cell) => boolean;
  declare static judgeHeroDis: (a: heroObject, b: heroObject) => number;
  declare static getLineAims: (
    to: Point,
    hero: heroObject,
    battle: battleMgr,
    width: number,
    seek?: SeekKind | null,
    clip?: boolean,
  ) => heroObject[];
  declare static getSumPos: (
    mother: heroObject,
    size: number,
    battle: battleMgr,
    north: boolean,
    skill: boolean,
  ) => Cell | null;
  declare static getAreaPoint: (cells: Cell[]) => Vector2D;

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

  getHeroData(): HeroRecord {
    return this.heroData;
  }

  getOriData(): any {
    return this.oriData;
  }

  getTags(): Record<string, number> {
    return this.tags;
  }
}
