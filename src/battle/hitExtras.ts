/**
 * What a skill adds to its hits beyond plain amounts. Rows write these keys into the argument lists of their operations;
 * some change a hit before it is resolved, the others act on what came of it.
 */
import { passive, status } from '../buffs/ids';
import { toolMgr } from '../core/toolMgr';
import { wholePower } from '../core/wholePower';
import { calBuffObject } from './calBuffObject';
import type { calObject } from './calObject';
import type { DamageRecord } from './damage';
import { judgeIsAttackRange } from './hero/geometry';
import type { heroObject } from './heroObject';
import type { skillObject } from './skillObject';
import { CELLSIZE } from './vocabulary';

/** Extra keys of one hit with their arguments; they act in the order in which the row writes them. */
export type ExtraRecord = Record<string, any>;

type Extra = (step: ExtraStep, argument: any) => void;

/** Runs those keys of a hit that the table knows. Answers whether the hit had any keys. */
export function runExtras(hit: calObject, table: Record<string, Extra>): boolean {
  if (hit.extra.length === 0 || !hit.getCalOnwer().getFrom().getBattleMgr()) return false;
  const step = new ExtraStep(hit);
  for (const record of hit.extra) for (const key of Object.keys(record)) table[key]?.(step, record[key]);
  return true;
}

/** The hit, those who take part in it, and the small steps from which the keys are made. */
class ExtraStep {
  readonly skill: skillObject;
  readonly owner: heroObject;
  readonly target: heroObject;
  readonly damage: DamageRecord;
  /** Kinds that a key adds on the way are not scaled by those after it. */
  private readonly kinds: string[];

  constructor(readonly hit: calObject) {
    this.skill = hit.getCalOnwer();
    this.owner = this.skill.getFrom();
    this.target = hit.getAimHero();
    this.damage = hit.getDamageValue();
    this.kinds = Object.keys(this.damage);
  }

  /** A number of the skill at its level. */
  value(key: string): number {
    return this.skill.getData().Value[key];
  }

  /** The same, scaled by the owner's luck. */
  luck(key: string): number {
    return this.owner.getLuckFixCalProb(this.value(key));
  }

  /** The same, times the owner's attribute for the kind that the key names. */
  power(key: string): number {
    return this.value(key) * this.skill.getAddtion(toolMgr.getTypeString(key)!);
  }

  draw(label: string): number {
    return this.owner.getBattleMgr()!.seededRandom(label);
  }

  every(change: (amount: number) => number): void {
    for (const kind of this.kinds) this.change(kind, change);
  }

  first(change: (amount: number) => number): void {
    if (this.kinds.length > 0) this.change(this.kinds[0], change);
  }

  private change(kind: string, change: (amount: number) => number): void {
    const amount = this.damage[kind];
    if (typeof amount === 'number') this.damage[kind] = change(amount);
  }

  give(hero: heroObject, buff: string, record: Record<string, any>): void {
    hero.addHeroBuff(this.owner, buff, { damage: {}, Value: {}, buffData: {}, totalTime: 0, ...record });
  }

  /** Heals the owner, and counts it among its deeds. */
  heal(amount: number): void {
    this.owner.updateHP(this.hit, amount);
    this.owner.statisticsTreatment(amount, 'calPCu');
  }

  /** Damage that the target has taken from this hit. */
  dealt(): number {
    let sum = 0;
    for (const result of Object.values(this.hit.getFinalyDamage())) {
      if (typeof result === 'number' && result > 0) sum += result;
    }
    return sum;
  }
}

const holds = (hero: heroObject, buff: string): boolean => hero.getBuffMaster().isHaveBuff(buff);

/** More damage for every `unit` of the hit points that a hero has lost. */
function byLost(step: ExtraStep, hero: heroObject, [unit, gain]: string[]): void {
  const lost = 1 - hero.getHeroHPRate() / 100;
  const rate = ((lost / (step.value(unit) / 1000)) * step.value(gain)) / 1000;
  step.every((amount) => amount + Math.floor(amount * rate));
}

/** A target with few hit points left dies at once. */
function beheaded(step: ExtraStep, limit: string): void {
  if (step.target.getHeroHPRate() / 100 <= step.value(limit) / 1000) step.target.dieLogic(true, step.owner);
}

/** Thunder by the target's hit points, limited by the owner's magic if the skill knows the limit. */
function extraDa(step: ExtraStep, [share, limit]: string[]): void {
  const factor = step.value(limit);
  const most = factor === undefined ? Number.POSITIVE_INFINITY : (step.owner.getBattleAttris().MATT * factor) / 1000;
  const calMTDa = Math.min(Math.floor((step.target.getBattleAttris().HP * step.value(share)) / 1000), most);
  calBuffObject.getCalBuffObject().initCalBuff(null, step.target, { damage: { calMTDa } });
}

export const beforeExtras: Record<string, Extra> = {
  byAimMatt(step, [share, limit]) {
    const most = Math.floor((step.owner.getBattleAttris().HP * step.luck(limit)) / 1000);
    const amount = Math.floor((step.target.getBattleAttris().MATT * step.luck(share)) / 1000);
    step.damage.calMDa = Math.min(amount, most);
  },

  toxin(step, [heal, time, cut]) {
    const { owner, target } = step;
    if (!holds(target, status.poison) && !holds(target, status.plague)) return;
    owner.updateHP(step.hit, Math.floor(owner.getBattleAttris().MATT * step.value(heal)));
    step.give(target, status.openWound, { attri: { pHPReduction: step.luck(cut) }, totalTime: step.value(time) });
  },

  byDis(step, [factor, cells]) {
    const from = step.owner.getHeroPos();
    const to = step.target.getHeroPos();
    const steps = Math.floor(Math.max(Math.abs(to.x - from.x), Math.abs(to.y - from.y)) / cells);
    step.every((amount) => Math.floor(amount * wholePower(factor / 1000, steps)));
  },

  byMDDa(step, gain) {
    const layers = step.target.getBuffMaster().getBuff(status.darkness)?.getLayer();
    if (layers !== undefined) step.every((amount) => amount * (1 + (layers * step.value(gain)) / 1000));
  },

  byEnergy(step, factor) {
    const { EV, ESCost } = step.owner.getBattleAttris();
    step.every((amount) => Math.floor(amount * (1 + (factor * EV) / ESCost)));
  },

  acc(step, [times, gain]) {
    if (!step.owner.setAccNum(step.value(times))) return;
    const more = step.power(gain);
    step.every((amount) => amount + more);
  },

  byDamage(step, gain) {
    const more = step.owner.getLuckFixCalProb(step.value(gain) / 1000);
    step.every((amount) => amount + more);
  },

  armorBreak(step, [rate]) {
    const broken = rate === 'certainProb' ? step.value(rate) : step.luck(rate);
    step.hit.setPDEFBreak(broken);
    step.hit.setMDEFBreak(broken);
  },

  MDFEBreak(step, rate) {
    step.hit.setMDEFBreak(step.luck(rate));
  },

  costPoisonlayer(step, [factor]) {
    const poison = step.target.getBuffMaster().getBuff(status.poison);
    if (!poison) return;
    const stored = poison.getBuffVilues().reduce((sum, { param }) => sum + (param.damage?.calMPDa ?? 0), 0);
    step.hit.strikeAlso(step.target, { calMDa: Math.floor((stored * step.value(factor)) / 1000) });
  },

  byLostHp: (step, keys) => byLost(step, step.target, keys),
  selfLostHp: (step, keys) => byLost(step, step.owner, keys),

  recoverByLostHp(step, [share]) {
    const { HP, curHP } = step.owner.getBattleAttris();
    const heal = Math.floor(((HP - curHP) * step.value(share)) / 1000);
    if (heal !== 0) step.heal(heal);
  },

  /** More in the middle of an area. */
  canter(step, { area, prob }) {
    const cell = step.hit.aimPos;
    if (!cell) return;
    const middle = step.skill.getTargetPos();
    const isNear = (at: number, to: number) => Math.abs((at - 0.5) * CELLSIZE - to) < (area / 2) * CELLSIZE;
    if (isNear(cell.x, middle.x) && isNear(cell.y, middle.y))
      step.first((amount) => amount * (step.value(prob) / 1000));
  },

  byMaxHp(step, share) {
    const more = (step.owner.getBattleAttris().HP * step.value(share)) / 1000;
    step.first((amount) => amount + more);
  },

  maxHpByMSDa(step, share) {
    step.damage.calMSDa = Math.floor((step.luck(share) / 1000) * step.owner.getBattleAttris().HP);
  },

  rateHit(step, [share, limit]) {
    const most = Math.round((step.owner.getBattleAttris().HP * step.luck(limit)) / 1000);
    const amount = Math.floor((step.target.getBattleAttris().HP * step.luck(share)) / 1000);
    step.damage.calRPDa = Math.min(amount, most);
  },

  addCTD: (step, rate) => step.hit.setParam('addCTD', step.value(rate)),
  addCTR: (step, rate) => step.hit.setParam('addCTR', step.value(rate)),

  doCTR(step) {
    step.hit.calCTR = 1000;
  },

  /** With the shield a stun, with the sword a bleeding: the stance is kept by the owner's passive. */
  qie(step) {
    const { owner, target } = step;
    const stance = owner.getBuffMaster().getBuff(passive.stances);
    if (!stance) return;
    if (stance.getParam().dun) {
      step.hit.addCalEffect('dunHit');
      if (step.luck('calProb') / 1000 > step.draw('isDUN')) {
        target.addHeroBuff(owner, status.stun, { ...step.skill.getData().Value });
      }
    } else {
      step.hit.addCalEffect('jianHit');
      if (step.luck('calProb1') / 1000 > step.draw('isNoDUN')) {
        const calPDa = Math.floor(owner.getBattleAttris().PATT * step.value('calPDa1'));
        step.give(target, status.bleeding, { damage: { calPDa } });
      }
    }
  },

  firstHit(step) {
    // By number, since the record of a summon that left may be another hero in the next wave.
    const struck: number[] = (step.owner.param.hitHero ??= []);
    if (struck.includes(step.target.uID)) return;
    const factor = (1000 + step.luck('calProb')) / 1000;
    step.every((amount) => amount * factor);
    struck.push(step.target.uID);
  },

  beheaded,
};

export const afterExtras: Record<string, Extra> = {
  byDaAddShield(step, [share]) {
    const shield = Math.floor((step.luck(share) / 1000) * step.dealt());
    if (shield > 0) step.owner.addShield(step.owner, shield);
  },

  /** Whether it heals or not, the target takes extra damage by the same numbers. */
  recover(step, keys) {
    const [chance, heal] = keys;
    if (step.draw('recover') <= step.luck(chance) / 1000) {
      step.heal(Math.floor(step.power(toolMgr.getTypeString(heal)!)));
    }
    extraDa(step, keys);
  },

  extraDa,

  recoverSpd(step, [chance, gain]) {
    if (step.draw('recoverSpd') <= step.luck(chance) / 1000) {
      step.owner.updateAttri('actionValue', step.value(toolMgr.getTypeString(gain)!));
    }
  },

  isDieAddHp(step, share) {
    const { owner, target } = step;
    if (!target.getIsDead()) return;
    step.give(owner, status.devoured, {
      attri: { HP: Math.floor((owner.getBattleAttris().HP * step.luck(share)) / 1000) },
    });
  },

  isDieAddCRD(step, gain) {
    if (step.target.getIsDead()) step.give(step.owner, status.bloodlust, { attri: { pCTD: step.value(gain) } });
  },

  around(step, [factor]) {
    const { owner, target } = step;
    for (const hero of target.getTeam()!.getTeamHeroes()) {
      if (hero === target || !judgeIsAttackRange(target, hero, 1)) continue;
      step.hit.strikeAlso(hero, { calPDa: step.value(factor) * owner.getBattleAttris().PATT });
    }
  },

  xixue(step, share) {
    const heal = Math.floor((step.value(share) / 1000) * step.dealt());
    if (heal > 0) step.heal(heal);
  },

  isShine(step, time) {
    if (holds(step.target, status.blindness))
      step.give(step.target, status.stun, { attri: {}, totalTime: step.value(time) });
  },

  beheaded,
};
