/**
 * One hit of a skill on one hero, from the roll to the hit points. Buffs of both heroes have their say between the steps;
 * every draw is made at a fixed place, so that each client that repeats the battle gets the same.
 */
import type { battleMgr } from './battleMgr';
import { type DamageRecord, defenceAgainst, isElement, isHeal } from './damage';
import type { HeroAttris, heroObject } from './heroObject';
import { Hit } from './hit';
import { afterExtras, beforeExtras, type ExtraRecord, runExtras } from './hitExtras';
import type { skillObject } from './skillObject';
import { showHitEffect } from './skillPicture';
import { CALTYPE, type Cell } from './vocabulary';

/** What a skill brings to a hit: amounts already multiplied by its owner's attributes, and extra keys. */
export interface HitRecord {
  damage: DamageRecord;
  extra?: ExtraRecord[];
}

const CRITICAL_FACTOR = 1500;
const MOST_STOLEN = 1000;

export class calObject extends Hit {
  private static readonly pool: calObject[] = [];

  private calOnwer!: skillObject;
  private owner!: heroObject;
  /** The cell aimed at, if it was not a hero */
  aimPos: Cell | undefined;
  extra: ExtraRecord[] = [];
  /** The owner's critical chance and damage, per mille */
  calCTR = 0;
  private calCTD = 0;
  /** The critical factor in force for the amount at hand, per mille */
  private ctd = CRITICAL_FACTOR;
  private isCritical = false;
  private param: { addCTR?: number; addCTD?: number } = {};
  /** Per mille of the target's defences that this hit ignores */
  private PDEFBREAKRATE = 0;
  private MDEFBREAKRATE = 0;

  static getCalObject(): calObject {
    return calObject.pool.pop() ?? new calObject();
  }

  /** Resolves the hit at once. A cell stands for the hero on it, if the skill strikes that hero's side. */
  initCal(skill: skillObject, target: heroObject | Cell, record: HitRecord, damageFix = 1000): void {
    this.calOnwer = skill;
    this.owner = skill.getFrom();
    this.aimPos = 'x' in target ? target : undefined;
    const aim = 'x' in target ? this.heroOn(target) : target;
    if (aim?.getIsAlive()) {
      this.aimHero = aim;
      this.resolve(record, damageFix);
    }
    if (!calObject.pool.includes(this)) calObject.pool.push(this);
  }

  /** Another hit of the same skill, without extra keys. */
  strikeAlso(hero: heroObject, damage: DamageRecord): void {
    calObject.getCalObject().initCal(this.calOnwer, hero, { damage });
  }

  private heroOn(cell: Cell): heroObject | undefined {
    const { owner } = this;
    const found = owner.getBattleMgr()?.getMapCell(cell.x, cell.y);
    if (!found) return undefined;
    if (owner.getIsConfusion()) return found;
    const isMate = found.getTeam() === owner.getTeam();
    switch (this.calOnwer.getData().Aim.seek) {
      case 'enemy':
        return isMate ? undefined : found;
      case 'enemySelf':
        return isMate && found !== owner ? undefined : found;
      case 'mate':
      case 'onlyMate':
        return isMate ? found : undefined;
      default:
        return found;
    }
  }

  private resolve(record: HitRecord, damageFix: number): void {
    const { atkRa, pCTR, pCTD } = this.owner.getBattleAttris();
    this.ownerAddtionRa = atkRa;
    this.aimReductionRa = this.aimHero.getBattleAttris().redRa;
    this.calCTR = pCTR;
    this.calCTD = pCTD;
    this.damageFix = damageFix;
    this.extra = record.extra ?? [];
    this.calDamage = record.damage;
    // Some skills heal their owner before the blow: his buffs must not find there what an earlier hit has done.
    this.finalyDamage = {};
    this.isCritical = false;
    this.param = {};
    this.PDEFBREAKRATE = 0;
    this.MDEFBREAKRATE = 0;

    const own = this.owner.getBuffMaster();
    own.calBuffOnEvent('onBeforeCal', { calObject: this });
    this.immeExtra();
    this.aimHero.getBuffMaster().calBuffOnEvent('onBeHurt', { calObject: this });
    this.calResults();
    own.calBuffOnEvent('onAfterCal', { calObject: this });
  }

  // What buffs and the hero's hit points ask and change while the hit runs

  getCalOnwer(): skillObject {
    return this.calOnwer;
  }

  getFinalyDamage(): DamageRecord {
    return this.finalyDamage;
  }

  getIsCritical(): boolean {
    return this.isCritical;
  }

  setIsCritical(isCritical: boolean): void {
    this.isCritical = isCritical;
  }

  getCtd(): number {
    return this.ctd;
  }

  setCtd(ctd: number): void {
    this.ctd = ctd;
  }

  /** Each of these adds to what holds for this hit. */
  setPDEFBreak(rate: number): void {
    this.PDEFBREAKRATE += rate;
  }

  setMDEFBreak(rate: number): void {
    this.MDEFBREAKRATE += rate;
  }

  setAtkRa(rate: number): void {
    this.ownerAddtionRa += rate;
  }

  setRduRa(rate: number): void {
    this.aimReductionRa += rate;
  }

  /** Per mille on top of the owner's critical chance or damage. */
  setParam(name: 'addCTR' | 'addCTD', value: number): void {
    this.param[name] = value;
  }

  // Extra keys

  private immeExtra(): void {
    if (!runExtras(this, beforeExtras)) return;
    for (const [kind, amount] of Object.entries(this.calDamage)) {
      if (!Number.isNaN(amount)) continue;
      console.error('伤害处理伤害错误!!!!!!');
      this.calDamage[kind] = 1;
    }
  }

  private calAfterExtra(): void {
    runExtras(this, afterExtras);
  }

  // Results

  private calResults(): void {
    if (!this.owner.getBattleMgr()) return;
    if (this.aimHero.getIsAlive()) {
      for (const kind of Object.keys(this.calDamage)) {
        if (!this.calOne(kind)) continue;
        this.owner.getBuffMaster().calBuffOnEvent('onKillHero', { heroObject: this.aimHero });
        break;
      }
    }
    this.addCalEffect('hit');
    this.addDamagerLabel();
    this.calAfterExtra();
    this.aimHero.setHeroBeAttack({
      actionName: this.calOnwer.getData().HeroBeAttack ?? 'beNormalAttack',
      fromVec: this.owner.getHeroCanterVec(),
    });
  }

  /** Resolves and applies one amount; answers whether the target died of it. */
  private calOne(kind: string): boolean {
    const { change, isDie } = this.apply(kind, this.calFixValue(kind));
    if (typeof change === 'number' && change < 0) this.stealLife(-change);
    return isDie;
  }

  private stealLife(damage: number): void {
    const rate = Math.min(this.owner.getBattleAttris().stealHP, MOST_STOLEN);
    const heal = Math.floor((rate * damage) / 1000);
    if (heal <= 0) return;
    this.owner.updateHP(this, heal);
    this.owner.statisticsTreatment(heal, 'calMCu');
  }

  /** What becomes of one amount: damage above 0, a heal below, or a text. */
  private calFixValue(kind: string): number | string {
    let amount = this.calDamage[kind];
    if (typeof amount === 'string') return 'Invincible';
    if (Number.isNaN(amount)) {
      console.error('calObj:伤害数值错误');
      amount = 1;
    }
    const battle = this.aimHero.getBattleMgr();
    if (!battle) return 1;
    const aim = this.aimHero.getBattleAttris();
    const own = this.owner.getBattleAttris();
    this.ctd = CRITICAL_FACTOR;
    if (this.misses(battle, kind, own.pHit / 1000, aim.pDoge)) return 'Miss';
    // A computed name in a literal would take several times as long.
    const tempCalDamage: Record<string, number> = {};
    tempCalDamage[kind] = amount * this.drawCritical(battle);
    this.owner.getBuffMaster().calBuffOnEvent('onCalFixValue', { calObject: this, tempCalDamage });
    amount = tempCalDamage[kind];
    const result = isHeal(kind) ? this.heal(kind, amount) : this.hurt(kind, amount, own);
    if (!Number.isNaN(result)) return result;
    console.error('calObj:伤害数值错误');
    return 1;
  }

  /** A heal always arrives, but is drawn for too. */
  private misses(battle: battleMgr, kind: string, hitRate: number, dodge: number): boolean {
    const isHit = battle.seededRandom('命中') <= hitRate;
    if (isHeal(kind)) return false;
    return !isHit || battle.seededRandom('闪避') < dodgeRate(dodge) - Math.max(0, hitRate - 1);
  }

  /** Gives the factor by which the amount grows. The target's buffs may still take the edge off a critical hit. */
  private drawCritical(battle: battleMgr): number {
    const ctr = this.calCTR + (this.param.addCTR || 0);
    this.ctd = this.calCTD + (this.param.addCTD || 0);
    this.isCritical = ctr / 1000 >= battle.seededRandom('暴击');
    if (this.isCritical) this.aimHero.getBuffMaster().calBuffOnEvent('onbeCritical', { calObject: this });
    return this.isCritical ? this.ctd / 1000 : 1;
  }

  private heal(kind: string, amount: number): number {
    this.owner.statisticsTreatment(Math.floor(amount), kind);
    return -Math.floor(amount);
  }

  private hurt(kind: string, amount: number, own: HeroAttris): number {
    const resist = this.aimHero.getResist(kind);
    const result = this.lessen(amount, this.countDefence(kind, own), resist);
    if (resist > 1000) {
      this.aimHero.statisticsTreatment(-result, 'calMCu');
    } else {
      this.owner.statisticsDamage(result, kind);
      this.aimHero.statisticsInjury(result, kind);
    }
    return result;
  }

  /** The owner's `PDEFBR` and `MDEFBR` count whole, not per mille: 1 leaves no defence at all. */
  private countDefence(kind: string, own: HeroAttris): number {
    const name = defenceAgainst(kind);
    if (!name) return 0;
    const defence = this.aimDefence(name);
    const isPhysical = name === 'PDEF';
    const broken =
      (isPhysical ? this.PDEFBREAKRATE : this.MDEFBREAKRATE) / 1000 + (isPhysical ? own.PDEFBR : own.MDEFBR);
    return Math.max(0, defence - (isPhysical ? own.PDEFB : own.MDEFB)) * Math.max(0, 1 - broken);
  }

  // The picture

  /** Shows an effect of the skill where the target stands. */
  addCalEffect(name: string): void {
    showHitEffect(this.calOnwer, name, this.aimHero.getHeroCanterVec());
  }

  /** Heals show their own label when hit points change. */
  private addDamagerLabel(): void {
    if (!this.aimHero.getItemCom()) return;
    for (const [kind, result] of Object.entries(this.finalyDamage)) {
      const isNumber = typeof result === 'number';
      if (isNumber && result <= 0) continue;
      this.aimHero.receiveLabelData({
        num: isNumber ? result : 0,
        damageType: isElement(kind) ? CALTYPE.calMDa : (kind as CALTYPE),
        decorate: isNumber ? (this.isCritical ? ':' : '') : result,
        critical: this.isCritical,
        isLeft: null,
        fromHero: this.owner,
      });
    }
  }
}

/** Dodging grows ever more slowly with the attribute. */
export function dodgeRate(dodge: number): number {
  return dodge / (dodge + 880 * (1 - (5 * dodge) / (dodge + 7000)));
}
