/** A hero's attributes in battle: its own, and what runes, talents, bonds and buffs add to them. */
import { Constant } from '../../core/constants';
import { methodsOf } from '../../core/methods';
import type { BasicAttris } from '../../core/models/heroAttributes';
import type { heroObject } from '../heroObject';
import { CALTYPE } from '../vocabulary';

export type HeroAttris = BasicAttris;
export type AttriName = keyof HeroAttris;
/** Attributes that fill and empty during the battle. */
export type Gauge = 'curHP' | 'EV' | 'actionValue';

/** Per mille of a kind of damage that a hero doesn't take. */
const noResists = { PHYAR: 0, FAR: 0, PAR: 0, LAR: 0, DAR: 0, WAR: 0, SAR: 0, TAR: 0, IAR: 0 };
export type HeroResists = typeof noResists;
export type ResistName = keyof HeroResists;

const resistOf: Partial<Record<string, ResistName>> = {
  [CALTYPE.calPDa]: 'PHYAR',
  [CALTYPE.calMFDa]: 'FAR',
  [CALTYPE.calMPDa]: 'PAR',
  [CALTYPE.calMLDa]: 'LAR',
  [CALTYPE.calMDDa]: 'DAR',
  [CALTYPE.calMWDa]: 'WAR',
  [CALTYPE.calMSDa]: 'SAR',
  [CALTYPE.calMTDa]: 'TAR',
  [CALTYPE.calMIDa]: 'IAR',
};

export const attributes = methodsOf<heroObject>()({
  getBasicAttris(): HeroAttris {
    return this.basicAttris;
  },

  /** Gathers the attributes anew; buffs may still change them. */
  getBattleAttris(): HeroAttris {
    this.countBattleAtrris();
    this.buffMaster.calBuffOnEvent('onGetAttris', { heroAttris: this.battleAttris });
    this.battleAttris.SPD = Math.min(this.battleAttris.SPD, Constant.HERO_MAX_SPEED);
    return this.battleAttris;
  },

  countBattleAtrris(): void {
    gather(this.battleAttris, this.basicAttris, this.buffMaster.getTotleAttris());
  },

  /** The attribute as it was before the battle: the hero's own with its talents. */
  getPreBattleAttri(name: AttriName): number {
    return this.basicAttris[name] + (this.buffMaster.getTotleAttrisByType('TALENT')[name] ?? 0);
  },

  /** Fills or empties a gauge, never below 0. */
  updateAttri(gauge: Gauge, delta: number): void {
    this.battleAttris[gauge] = Math.max(0, this.battleAttris[gauge] + delta);
    this.setEnergy();
  },

  initResist(): void {
    this.heroAttriResist = { ...noResists };
  },

  countBattleResist(): void {
    this.initResist();
    const totals = this.buffMaster.getTotleAttrisResist();
    for (const name of Object.keys(noResists) as ResistName[]) this.heroAttriResist[name] += totals[name] ?? 0;
  },

  /** Per mille against a kind of damage; none against plain magic. */
  getResist(kind: string): number {
    const name = resistOf[kind];
    return name ? this.heroAttriResist[name] : 0;
  },
});

/**
 * What nothing adds to a hero. Totals begin with it: where all of them hold the names in one order, they are gathered
 * several times faster.
 */
export const nothingAdded = (): Partial<HeroAttris> => ({
  HP: undefined,
  PATT: undefined,
  MATT: undefined,
  PDEF: undefined,
  MDEF: undefined,
  SPD: undefined,
  LUCK: undefined,
  pCTR: undefined,
  pCTD: undefined,
  ESCost: undefined,
  ER: undefined,
  pHit: undefined,
  pDoge: undefined,
  atkRa: undefined,
  redRa: undefined,
  pHPRecover: undefined,
  pHPReduction: undefined,
  stealHP: undefined,
  PDEFB: undefined,
  MDEFB: undefined,
  PDEFBR: undefined,
  MDEFBR: undefined,
  pConvert: undefined,
  addRange: undefined,
  pRange: undefined,
  imCtr: undefined,
});

/** All but the gauges. Written out, since every hit comes here several times and a loop takes five times as long. */
function gather(battle: HeroAttris, basic: HeroAttris, more: Partial<HeroAttris>): void {
  battle.HP = Math.max(0, basic.HP + (more.HP || 0));
  battle.PATT = Math.max(0, basic.PATT + (more.PATT || 0));
  battle.MATT = Math.max(0, basic.MATT + (more.MATT || 0));
  battle.PDEF = Math.max(0, basic.PDEF + (more.PDEF || 0));
  battle.MDEF = Math.max(0, basic.MDEF + (more.MDEF || 0));
  battle.SPD = Math.max(0, basic.SPD + (more.SPD || 0));
  battle.LUCK = Math.max(0, basic.LUCK + (more.LUCK || 0));
  battle.pCTR = Math.max(0, basic.pCTR + (more.pCTR || 0));
  battle.pCTD = Math.max(0, basic.pCTD + (more.pCTD || 0));
  battle.ESCost = Math.max(0, basic.ESCost + (more.ESCost || 0));
  battle.ER = Math.max(0, basic.ER + (more.ER || 0));
  battle.pHit = Math.max(0, basic.pHit + (more.pHit || 0));
  battle.pDoge = Math.max(0, basic.pDoge + (more.pDoge || 0));
  battle.atkRa = Math.max(0, basic.atkRa + (more.atkRa || 0));
  battle.redRa = Math.max(0, basic.redRa + (more.redRa || 0));
  battle.pHPRecover = Math.max(0, basic.pHPRecover + (more.pHPRecover || 0));
  battle.pHPReduction = Math.max(0, basic.pHPReduction + (more.pHPReduction || 0));
  battle.stealHP = Math.max(0, basic.stealHP + (more.stealHP || 0));
  battle.PDEFB = Math.max(0, basic.PDEFB + (more.PDEFB || 0));
  battle.MDEFB = Math.max(0, basic.MDEFB + (more.MDEFB || 0));
  battle.PDEFBR = Math.max(0, basic.PDEFBR + (more.PDEFBR || 0));
  battle.MDEFBR = Math.max(0, basic.MDEFBR + (more.MDEFBR || 0));
  battle.pConvert = Math.max(0, basic.pConvert + (more.pConvert || 0));
  battle.addRange = Math.max(0, basic.addRange + (more.addRange || 0));
  battle.pRange = Math.max(0, basic.pRange + (more.pRange || 0));
  battle.imCtr = Math.max(0, basic.imCtr + (more.imCtr || 0));
}
