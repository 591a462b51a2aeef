/**
 * A skill in flight: one strike, shot, beam or link of a chain, from the moment that it leaves its owner until it has hit
 * and faded. It is updated on every third frame and always moves by three.
 */
import { buffSkill } from '../buffs/ids';
import { toolMgr } from '../core/toolMgr';
import { attackFor } from './damage';
import { getLineAims } from './hero/lineAims';
import type { heroObject } from './heroObject';
import { operations } from './operations';
import { flights } from './skillFlights';
import { showAreaEffect } from './skillPicture';
import type { HandleRow, SkillData } from './skillRows';
import type { BattleView, EffectView, Point } from './view';
import { type Cell, HADNLENAME, handleType, SUBGROUPNUM, Vector2D } from './vocabulary';

export interface SkillSetUp {
  skillOwner: heroObject;
  /** Heroes to strike, or the cells of an area */
  aimsHero?: heroObject[];
  aimsPos?: Cell[];
  /** Which of the heroes this strike is for, if it is for one */
  aimsIndex?: number;
  /** Its entry in the skill's `Handle` */
  handleName: string;
  skillData: SkillData;
  /** Pixels; without them it starts and ends with its owner */
  startPos?: Point | null;
  targetPos?: Point | null;
  /** Frame of the battle; now, unless it is given */
  creatTime?: number;
}

/** Place in the list of heroes where there never is one */
const NOBODY = 99;
const LINE_UNIT = 10;
const FLASH_WIDTH = 20;

export class skillObject {
  private static readonly pool: skillObject[] = [];

  skillOwner!: heroObject;
  skillData!: SkillData;
  handle!: HandleRow;
  handleType: handleType | undefined;
  aimsHeroArray: heroObject[] = [];
  aimsIndex = 0;
  private aimsPosArray: Cell[] = [];
  startPos!: Vector2D;
  targetPos!: Vector2D;
  curPos!: Vector2D;
  /** Frames counted since it set off, or since a link arrived */
  updateTimes = 0;
  private dispearCountdown = 0;
  /** It has struck or left the field, and only waits for its last frame */
  skillOver = false;
  isCollect = false;

  /** Of a shot on a curve: which curve, and how far it has come */
  seed = 1;
  flyTime = 0;
  /** Of a shot that passes through heroes: its way, whom it has struck, and how many more it may strike */
  direction!: Vector2D;
  targets: heroObject[] = [];
  continue = 0;

  itemSkill: EffectView | undefined;
  itemFlyEffect: EffectView | undefined;
  itemLinkEffect: EffectView | undefined;

  static getSkillObject(): skillObject {
    return skillObject.pool.shift() ?? new skillObject();
  }

  /** Sets one off; it flies and hits by itself. */
  static send(setUp: SkillSetUp): skillObject {
    const skill = skillObject.getSkillObject();
    skill.initSkill(setUp);
    setUp.skillOwner.getBattleMgr()!.addSkillObject(skill);
    return skill;
  }

  initSkill(setUp: SkillSetUp): void {
    const { skillOwner, handleName, skillData } = setUp;
    const creatTime = setUp.creatTime ?? skillOwner.getBattleMgr()!.getTotleCalTimes();
    const { heroVec } = skillOwner;
    const startPos = setUp.startPos ?? heroVec;
    const targetPos = setUp.targetPos ?? heroVec;
    this.isCollect = false;
    this.skillOwner = skillOwner;
    this.skillData = skillData;
    this.handle = skillData.Handle[handleName];
    this.handleType = HADNLENAME[toolMgr.getTypeString(handleName)!];
    this.aimsHeroArray = setUp.aimsHero ?? [];
    this.aimsPosArray = setUp.aimsPos ?? [];
    this.aimsIndex = setUp.aimsIndex ?? NOBODY;
    this.startPos = new Vector2D(startPos.x, startPos.y);
    this.targetPos = new Vector2D(targetPos.x, targetPos.y);
    this.updateTimes = 0;
    this.dispearCountdown = creatTime + this.handle.do! + this.handle.endTime!;
    this.skillOver = false;
    this.continue = 0;
    for (const { type } of this.handle.condition ?? []) if (type === 'randomStartPos') this.scatterStart();
    this.curPos = new Vector2D(this.startPos.x, this.startPos.y);
    skillData.skillFace ??= new Vector2D(targetPos.x - this.startPos.x, targetPos.y - this.startPos.y).normalize();
    this.setOff();
    if (skillData.Sound) skillOwner.playSkillShot(skillData.Sound, false);
  }

  private scatterStart(): void {
    this.startPos.x += this.drawOffset();
    this.startPos.y += this.drawOffset();
  }

  private drawOffset(): number {
    const draw = this.skillOwner.getBattleMgr()?.seededRandom('type') ?? 1;
    return -25 + Math.floor(50 * draw);
  }

  private setOff(): void {
    if (this.handleType) {
      flights[this.handleType].setOff?.(this);
      return;
    }
    const text = `init : handle类型错误${this.skillData.GSID}`;
    console.error(text);
    this.getView()?.showWarning(text);
    this.skillOver = true;
  }

  doSkillUpdate(frame: number): void {
    this.updateTimes += SUBGROUPNUM;
    if (!this.handleType) this.recoverSelf(false);
    else if (!this.skillOver) flights[this.handleType].update(this, frame);
    else if (!(frame < this.dispearCountdown)) this.recoverSelf(false);
  }

  /** Whether the frame of its hit has come with this update. A hit at frame 0 never comes. */
  isHitMoment(): boolean {
    const moment = this.handle.do!;
    return this.updateTimes - SUBGROUPNUM < moment && this.updateTimes >= moment;
  }

  /** It hits: runs the skill's operations on its targets. */
  cal(): void {
    const { Cal, GSID } = this.skillData;
    const heroes = this.heroesHit();
    const cells = this.isArea() ? this.aimsPosArray : [];
    for (const name of this.handle.cal ?? Object.keys(Cal)) {
      const operate = operations[name];
      if (operate) operate(this, Cal[name], heroes, cells);
      else console.error(`Skill ${GSID} has an unknown operation: ${name}`);
    }
    if (GSID === buffSkill.bomb) showAreaEffect(this, 'Target');
    // A shot that passes through heroes flies on until its count is spent; one that began with none is never stopped.
    if (!this.continue) this.end();
  }

  /** Jumps on from where it has struck. All links of a chain share one record of the skill. */
  linkTo(next: heroObject): void {
    const { skillOwner, skillData, targetPos: startPos } = this;
    skillObject.send({
      skillOwner,
      aimsHero: [next],
      aimsIndex: 0,
      handleName: 'linking',
      skillData,
      startPos,
      targetPos: next.getHeroCanterVec(),
    });
  }

  /** It acts no more, and leaves at its last frame. */
  end(): void {
    this.itemFlyEffect?.effectOver();
    this.itemFlyEffect = undefined;
    this.skillOver = true;
  }

  private isArea(): boolean {
    return this.skillData.Aim.func === 'area' || this.skillData.Aim.func === 'arcArea';
  }

  private heroesHit(): heroObject[] {
    switch (this.handleType) {
      case handleType.LINE:
        return this.heroesOnLine(
          this.aimedHeroes()[0]?.getHeroCanterVec() ?? this.targetPos,
          LINE_UNIT * this.handle.width!,
        );
      case handleType.FLASHATTACK:
        return this.heroesOnLine(this.skillData.oriVes!, FLASH_WIDTH, true);
      case handleType.FLYLINE:
        return this.targets.slice(-1);
      default:
        return this.aimedHeroes();
    }
  }

  private aimedHeroes(): heroObject[] {
    const { func } = this.skillData.Aim;
    if (func === 'some' || func === 'self') return this.aimsHeroArray.slice(this.aimsIndex, this.aimsIndex + 1);
    return this.isArea() ? [] : this.aimsHeroArray;
  }

  private heroesOnLine(to: Point, width: number, clip = false): heroObject[] {
    const battle = this.skillOwner.getBattleMgr();
    return battle ? getLineAims(to, this.skillOwner, battle, width, this.skillData.Aim.seek, clip) : [];
  }

  /** Leaves the battle for the free list. Its effects vanish at once, or fade. */
  recoverSelf(removeEffects = true): void {
    if (this.isCollect) return;
    this.isCollect = true;
    this.skillOwner.getBattleMgr()?.delSkillObject(this);
    for (const effect of [this.itemSkill, this.itemFlyEffect, this.itemLinkEffect]) {
      if (removeEffects) effect?.effectRecover();
      else effect?.effectOver();
    }
    this.itemSkill = undefined;
    this.itemFlyEffect = undefined;
    this.itemLinkEffect = undefined;
    skillObject.pool.push(this);
  }

  // What hits, heroes and buffs ask

  getFrom(): heroObject {
    return this.skillOwner;
  }

  getData(): SkillData {
    return this.skillData;
  }

  getHandleName(): HandleRow {
    return this.handle;
  }

  getSkillFace(): Vector2D | undefined {
    return this.skillData.skillFace;
  }

  getTargetPos(): Vector2D {
    return this.targetPos;
  }

  /** None in a battle that nobody watches. */
  getView(): BattleView | undefined {
    return this.skillOwner.getBattleMgr()?.getView();
  }

  /** The owner's attribute by which an amount of the kind is multiplied. */
  getAddtion(kind: string): number {
    const attack = kind === 'calHp' ? 'HP' : attackFor(kind);
    return attack ? this.skillOwner.getBattleAttris()[attack] : 1;
  }
}
