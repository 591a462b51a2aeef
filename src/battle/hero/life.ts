/** Hit points, shields, death, what comes after it, and who is credited with it all. */
import { Constant } from '../../core/constants';
import { EventType, eventMgr } from '../../core/eventMgr';
import { managers } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import type { HeroRecord } from '../../core/records';
import { toolMgr } from '../../core/toolMgr';
import type { heroStatistics, StatisticField, StatisticMaxima } from '../battleStatistic';
import { allMagic } from '../damage';
import type { heroObject } from '../heroObject';
import type { Hit } from '../hit';
import { type CALTYPE, HEROSTATE, SUBGROUPNUM, TEAMNAME, Vector2D } from '../vocabulary';
import type { IdleEntry } from './entry';
import { RISE_TIME } from './frameUpdate';

declare module '../../core/eventMgr' {
  interface Events {
    'IdleHerpDead.IdleHerpDead': HeroRecord;
  }
}

/** Per mille that count at most */
const MAX_HEAL_BONUS = 2000;
const MAX_HEAL_CUT = 1000;

const damages: Partial<Record<string, StatisticField>> = {
  ...allMagic('MDa'),
  calPDa: 'PDa',
  calRPDa: 'RDa',
  calRMDa: 'RDa',
};
const injuries: Partial<Record<string, StatisticField>> = {
  ...allMagic('MDaGet'),
  calPDa: 'PDaGet',
  calRPDa: 'RDaGet',
  calRMDa: 'RDaGet',
};
const treatments: Partial<Record<string, StatisticField>> = {
  calMCu: 'Cure',
  calPCu: 'Cure',
  Shield: 'Shield',
};

export const life = methodsOf<heroObject>()({
  /**
   * Takes damage (below 0) or heals; answers whether the hero died. A word such as "Miss" changes no hit points. A change
   * that comes too late for a dead hero still tells its buffs, and raises its death once more.
   */
  updateHP(hit: Hit | null | undefined, value: number | string | null | undefined): boolean {
    let change = value ?? Number.NaN;
    if (Number.isNaN(change)) {
      console.error('伤害出错');
      change = 1;
    }
    const isHurt = typeof change === 'number' && change < 0;
    this._isDie = false;
    if (typeof change === 'number' && this.getIsAlive()) {
      change = isHurt ? this.absorb(change) : this.countHeal(change, hit);
      this.changeHP(change);
    }
    const attris = this.battleAttris;
    if (Number.isNaN(attris.curHP)) {
      console.error('血量出错,回复满血');
      attris.curHP = attris.HP;
    }
    this.setBlood();
    this.buffMaster.calBuffOnEvent('onAfterHurt', { calObject: hit, value: change, isHurt });
    if (attris.curHP > attris.HP) attris.curHP = attris.HP;
    else if (attris.curHP <= 0) this.faceDeath(hit);
    return this._isDie;
  },

  /** The shields take what they can; answers the rest as a loss. */
  absorb(change: number): number {
    this.getItemCom()?.shine();
    return -this.buffMaster.deductionShield(-change);
  },

  countHeal(change: number, hit: Hit | null | undefined): number {
    const { pHPRecover, pHPReduction } = this.battleAttris;
    const raised = change + Math.floor((change * Math.min(pHPRecover, MAX_HEAL_BONUS)) / 1000);
    const heal = raised - Math.floor((raised * Math.min(pHPReduction, MAX_HEAL_CUT)) / 1000);
    if (heal > 0) this.showHeal(heal, 'calPCu', hit?.getIsCritical() ?? false);
    return heal;
  },

  /** Healing beyond the maximum may become a shield. */
  changeHP(change: number): void {
    const attris = this.battleAttris;
    attris.curHP += change;
    if (attris.curHP <= attris.HP) return;
    const shield = Math.floor(((attris.curHP - attris.HP) * attris.pConvert) / 1000);
    attris.curHP = attris.HP;
    if (shield > 0) this.addShield(this, shield);
  },

  /** Buffs may still hold the hero back from dying. */
  faceDeath(hit: Hit | null | undefined): void {
    this._isDie = true;
    this.buffMaster.calBuffOnEvent('onDeadly', { calObject: hit });
    if (!this._isDie) return;
    const blow = hit?.getCalOnwer();
    const view = this.getItemCom();
    if (view && this.team?.getTeamName() === TEAMNAME.IDLE) {
      const face = blow && 'getSkillFace' in blow ? blow.getSkillFace() : undefined;
      this.getBattleMgr()!
        .getView()!
        .idleFallReward(view, face ?? new Vector2D(0, 1));
    }
    this.dieLogic(true, blow?.getFrom());
  },

  /** For buffs that answer `onDeadly`: false keeps the hero alive. */
  setIsDie(isDie: boolean): void {
    this._isDie = isDie;
  },

  /** Some deaths pass without a word to any buff. */
  dieLogic(raiseEvents = true, killer?: heroObject | null): void {
    this.battleAttris.curHP = 0;
    this.prepareHandle.length = 0;
    this.heroBehaviorHandle.length = 0;
    this.setHeroState(HEROSTATE.DEAD);
    this.showFully();
    this.param.dispearCountdown = Constant.DispearCountdown;
    this.heroDead();
    const battle = this.getBattleMgr();
    if (!battle || !raiseEvents) return;
    battle.getBattleEvent().onEventHappend('onPeopleDead', { heroObject: this });
    this.buffMaster.calBuffOnEvent('onDead', { heroObject: killer });
  },

  /** The state of a dead hero, whose body lies where it fell for a while. */
  lieDead(): void {
    this.param.dispearCountdown = (this.param.dispearCountdown ?? Constant.DispearCountdown) - SUBGROUPNUM;
    if (this.param.dispearCountdown <= 0) this.beCollected();
  },

  /** Only now does the team count the hero as lost. */
  beCollected(): void {
    const battle = this.getBattleMgr()!;
    this.heroRecover();
    battle.delHeroFromMap(this);
    battle.getBattleEvent().deleteDeathHero(this);
    this.buffMaster.calBuffOnEvent('onCollect', { heroObject: this });
    this.team!.addSurvivor(-1);
    this.setHeroState(HEROSTATE.COLLECTRD);
    if (this.team!.getTeamName() === TEAMNAME.IDLE) this.offerForHire();
  },

  /** A wild hero that was beaten may be hired. What it had summoned bears the same seeds, but was never for hire. */
  offerForHire(): void {
    if (this.mother) return;
    const entry = this.oriData as IdleEntry;
    managers.OnHook.addHeroes2Panel(toolMgr.clone(entry));
    managers.OnHook.delIdleSeed2List(entry.heroSeedIndex);
    eventMgr.dispatchEvent(EventType.IdleHerpDead, EventType.IdleHerpDead, entry.heroData);
  },

  /** Back to life: the caller has given the hit points; it takes a while until the hero stands again. */
  setHeroRise(): void {
    this.isJumping = false;
    this.selectable = true;
    this.showFully();
    this.purify();
    this.clearControlled();
    this.getItemCom()?.setHeroRise();
    this.setHeroIntoRaiseState();
    this.setBlood();
    this.param.RESURRECTING = RISE_TIME;
  },

  // Bars

  /** Whole percent. Puts hit points outside their bounds right. */
  getHeroHPRate(): number {
    const attris = this.battleAttris;
    const rate = Math.ceil((attris.curHP / attris.HP) * 100);
    if (rate > 100) {
      console.log('当前血量超过上限!!');
      attris.curHP = attris.HP;
      return 100;
    }
    if (rate < 0) {
      attris.curHP = 0;
      return 0;
    }
    return rate;
  },

  getShieldRate(): number {
    return Math.round((this.buffMaster.getAllShield() / this.battleAttris.HP) * 100);
  },

  /** Reads the rate without a picture too: that keeps hit points within their bounds. */
  setBlood(): void {
    const rate = this.getHeroHPRate();
    this.getItemCom()?.setBlood(rate / 100, this.getShieldRate() / 100);
  },

  refreshBlood(): void {
    this.setBlood();
  },

  setBloodNoProcess(percent: number): void {
    this.getItemCom()?.setBloodNoProcess(percent / 100);
  },

  // Shields

  addShield(provider: heroObject, value: number): void {
    if (!(value > 0)) {
      console.error('护盾值小于零');
      return;
    }
    this.getItemCom()?.getShieldEddect();
    provider.statisticsTreatment(value, 'Shield');
    provider.buffMaster.calBuffOnEvent('onAddShield', { heroObject: this });
    this.buffMaster.addShield(provider, value);
    this.addShieldLabel(value);
    this.setBlood();
  },

  clearAllShield(): void {
    this.buffMaster.clearAllShield();
    this.setBlood();
  },

  addShieldLabel(value: number): void {
    this.showHeal(value, 'shield', false);
  },

  showHeal(num: number, damageType: 'calPCu' | 'shield', critical: boolean): void {
    const label = { num, damageType: damageType as CALTYPE, decorate: 'E', critical, isLeft: null, fromHero: this };
    this.receiveLabelData(label);
  },

  // Statistics

  statisticsDamage(value: number, kind: string): void {
    const field = damages[kind];
    if (Number.isNaN(value)) console.error('伤害统计!!');
    else if (field) this.record(field, value);
  },

  statisticsInjury(value: number, kind: string): void {
    const field = injuries[kind];
    if (Number.isNaN(value)) console.error('承伤统计!!');
    else if (field) this.record(field, value);
  },

  statisticsTreatment(value: number, kind: string): void {
    const field = treatments[kind];
    if (Number.isNaN(value)) console.error('治疗统计!!');
    else if (field) this.record(field, value);
  },

  /** What a summon does counts for its mother. */
  record(field: StatisticField, value: number): void {
    this.getBattleMgr()
      ?.getBattleStatistic()
      .recordStatistic((this.mother ?? this).uID, field, value);
  },

  getHeroStatistics(): heroStatistics | undefined {
    return this.getBattleMgr()?.getBattleStatistic().getStatisticByUID(this.uID);
  },

  getMaxStatistic(): StatisticMaxima | undefined {
    return this.getBattleMgr()?.getBattleStatistic().getMaxStatistic();
  },
});
