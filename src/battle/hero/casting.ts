/**
 * Skills of a hero: when one starts, how it is broken into strikes, and how each becomes a skill in flight. Events and
 * draws come in a fixed order, which replays repeat.
 */
import { methodsOf } from '../../core/methods';
import type { battleMgr } from '../battleMgr';
import type { heroObject } from '../heroObject';
import { type SkillSetUp, skillObject } from '../skillObject';
import type { SkillData } from '../skillRows';
import type { HeroActions, Point } from '../view';
import { ACTIONMAX, AIMFUNC, type Cell, HEROSTATE, Vector2D } from '../vocabulary';
import { castConditions } from './castConditions';
import { getAreaPoint } from './geometry';
import { type Aims, isHeroes } from './targeting';

/** A strike that waits for its frame. */
export interface PreparedHandle {
  handleName: string;
  skillData: SkillData;
  frame: number;
  aims: Aims;
}

/** A motion that the picture plays at its frame. */
export interface PreparedAction {
  actionName: keyof HeroActions;
  target: Aims;
  frame: number;
}

/** A cast while it is prepared. */
export interface Cast {
  frame: number;
  targets: Aims;
  /** Frames after which the hero is free again; conditions lengthen it */
  end: number;
}

export const casting = methodsOf<heroObject>()({
  /** A hero at rest: the energy skill goes first, then the normal attack; without a target in reach it sets out. */
  startSkill(frame: number): void {
    const battle = this.getBattleMgr()!;
    const energyReady = this.judgeEV() && !this.silent;
    if (energyReady) {
      this.calEvent('onBeforeSkill', { heroObject: this });
      const targets = this.findAim(this.ESkill);
      if (targets.length > 0) {
        this.announceSkill(battle, this.ESkill, targets);
        this.setHeroState(HEROSTATE.DOSKILL);
        this.addPrepareHandle(frame, targets);
        this.getItemCom()?.shineBlue();
        this.updateAttri('EV', -this.battleAttris.ESCost);
        return;
      }
    }
    const normalReady = this.judgeActionValue();
    if (normalReady) {
      // A buff may exchange the normal attack here.
      this.calEvent('onBeforeSkill', { heroObject: this });
      const targets = this.findAim(this.NSkill);
      if (targets.length > 0) {
        if (this.canAttack) return;
        this.announceSkill(battle, this.NSkill, targets);
        // The state comes last here: a jump that the cast begins with only changes the hero's cell.
        this.addPrepareHandle(frame, targets);
        this.setHeroState(HEROSTATE.DOSKILL);
        this.updateAttri('actionValue', -ACTIONMAX);
        return;
      }
    }
    this.judgeMission(normalReady, energyReady);
  },

  announceSkill(battle: battleMgr, skill: SkillData, targets: Aims): void {
    this.curSkill = skill;
    const args = { heroObject: this, targets };
    this.calEvent('onDoSkill', args);
    battle.getBattleEvent().onEventHappend('onOtherDoSkill', args);
  },

  /** Breaks the current skill into motions and strikes, each with its frame. */
  addPrepareHandle(frame: number, targets: Aims): void {
    const skill = this.curSkill;
    if (this.getItemCom()) {
      for (const { type, delay } of skill.HeroBehavior) {
        this.heroBehaviorHandle.push({ actionName: type, target: targets, frame: frame + delay });
      }
    }
    const cast: Cast = { frame, targets, end: skill.SkillBehavior.end };
    for (const name of Object.keys(skill.Handle)) {
      if (name === 'seriesAttack') this.prepareSeries(cast);
      else if (this.meetConditions(name, cast)) this.prepareStrike(name, skill.Handle[name].delay + frame, targets);
    }
    this.doSkillEndTime = frame + cast.end;
  },

  prepareSeries(cast: Cast): void {
    const handle = this.curSkill.Handle.seriesAttack;
    const interval = handle.interval!;
    let stay = this.getNumber(handle.stayTime ?? 0);
    const count = stay ? Math.floor(stay / interval) : this.getNumber(handle.times!);
    stay ||= interval * count;
    for (let k = 0; k < count; k++) {
      this.prepareStrike('seriesAttack', handle.delay + cast.frame + interval * k, cast.targets);
    }
    if (stay) cast.end += interval * count;
  },

  /** All conditions of a strike run, also after one has dropped it. */
  meetConditions(name: string, cast: Cast): boolean {
    let isKept = true;
    for (const { type } of this.curSkill.Handle[name].condition ?? []) {
      if (castConditions[type]?.(this, cast, name) === false) isKept = false;
    }
    return isKept;
  },

  /** Each strike carries its own numbers and facing: what happens to the hero's skill later doesn't reach it. */
  prepareStrike(handleName: string, frame: number, aims: Aims, skill?: SkillData): void {
    const { curSkill, skillFace } = this;
    const source = skill ?? curSkill;
    const skillData = { ...source };
    skillData.Value = { ...source.Value };
    skillData.skillFace = skillFace;
    this.prepareHandle.push({ handleName, skillData, frame, aims });
  },

  /** A number, or the current skill's value of that name. */
  getNumber(value: number | string): number {
    return typeof value === 'number' ? value : this.curSkill.Value[value];
  },

  /** The state of a casting hero: what is due happens. */
  castSkill(frame: number): void {
    const { heroBehaviorHandle: motions, prepareHandle: strikes } = this;
    for (let due = takeDue(motions, frame); due; due = takeDue(motions, frame)) {
      this.setItemHeroAction(due.actionName, due.target);
    }
    for (let due = takeDue(strikes, frame); due; due = takeDue(strikes, frame)) {
      this.creatorSkillObj(due.handleName, frame, due.skillData, due.aims);
    }
    if (frame > this.doSkillEndTime) this.setHeroState(HEROSTATE.RELEX);
  },

  /** Sends a strike off: one at each target of a skill that picks them singly, else one for all. */
  creatorSkillObj(handleName: string, frame: number, skill: SkillData, targets: Aims): void {
    if (!this.getBattleMgr()) return;
    const aimsHero = targets as heroObject[];
    const aimsPos = targets as Cell[];
    const strike: SkillSetUp = { skillOwner: this, handleName, skillData: skill, creatTime: frame };
    switch (skill.Aim.func) {
      case AIMFUNC.some:
        aimsHero.forEach((target, aimsIndex) => {
          if (target.getIsAlive()) skillObject.send({ aimsHero, aimsIndex, targetPos: target.heroVec, ...strike });
          else this.breakOff(frame);
        });
        break;
      case AIMFUNC.self:
        skillObject.send({ aimsHero, aimsIndex: 0, ...strike });
        break;
      case AIMFUNC.around:
      case AIMFUNC.frontObj:
        skillObject.send({ aimsHero, ...strike });
        break;
      case AIMFUNC.arcArea:
        skillObject.send({ aimsPos, ...strike });
        break;
      case AIMFUNC.area: {
        const targetPos = getAreaPoint(aimsPos);
        skill.skillFace = new Vector2D(targetPos.x - this.heroVec.x, targetPos.y - this.heroVec.y).normalize();
        skillObject.send({ aimsPos, targetPos, ...strike });
      }
    }
  },

  /** A target has died: the rest of the cast is lost. */
  breakOff(frame: number): void {
    this.doSkillEndTime = frame;
    this.prepareHandle.length = 0;
  },

  /** Plays a motion towards the targets. */
  setItemHeroAction(action: keyof HeroActions, targets: Aims): void {
    const view = this.getItemCom();
    if (!view) return;
    switch (action) {
      case 'casting':
      case 'smashing':
        view[action]();
        break;
      case 'normalAttack':
      case 'sweepAttack':
      case 'thump':
      case 'fastContinuousAttack':
        if (isHeroes(targets) && targets.length > 0) {
          const way = wayToTouch(this, targets[0], (this.heroSize * 25) / 2);
          view[action](placeAt(this, way), way.normalize());
        }
        break;
      case 'rangedAttack':
      case 'rangedCasting':
      case 'rangedEnegyCasting':
        if (targets.length > 0) view[action](isHeroes(targets) ? targets[0].heroVec : getAreaPoint(targets));
        break;
      case 'multipleAttack':
        if (isHeroes(targets)) view.multipleAttack(targets.map((target) => placeAt(this, wayToTouch(this, target))));
    }
  },

  /** Per mille, as the hero's luck has it. */
  getLuckFixCalProb(prob: number): number {
    return prob * Math.max(0, this.battleAttris.LUCK / 200);
  },

  setNSkill(skill: SkillData): void {
    this.NSkill = skill;
  },

  getNSkill(): SkillData {
    return this.NSkill;
  },

  getESkill(): SkillData {
    return this.ESkill;
  },

  getIsInESkill(): boolean {
    return this.curSkill === this.ESkill;
  },
});

/** Takes the first entry whose frame has come out of the list. */
function takeDue<T extends { frame: number }>(list: T[], frame: number): T | undefined {
  for (let i = 0; i < list.length; i++) if (list[i].frame <= frame) return list.splice(i, 1)[0];
  return undefined;
}

const placeAt = (hero: heroObject, way: Vector2D): Point => ({ x: hero.heroVec.x + way.x, y: hero.heroVec.y + way.y });

/**
 * The way of a hero's centre until its body touches the target's. A single blow goes deeper by `overlap`, and that much
 * less far than the centre where the bodies overlap already.
 */
function wayToTouch(hero: heroObject, target: heroObject, overlap?: number): Vector2D {
  const bodies = hero.heroSize * 25 + target.heroSize * 25;
  const shorten = (way: number) => {
    const length = Math.abs(way);
    if (length >= bodies) return way - Math.sign(way) * (bodies - (overlap ?? 25));
    return overlap !== undefined && length > overlap ? way - Math.sign(way) * overlap : way;
  };
  return new Vector2D(shorten(target.heroVec.x - hero.heroVec.x), shorten(target.heroVec.y - hero.heroVec.y));
}
