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

/** What is gathered anew at every reading. */
const gathered: Exclude<AttriName, Gauge>[] = [
  'HP',
  'PATT',
  'MATT',
  'PDEF',
  'MDEF',
  'SPD',
  'LUCK',
  'pCTR',
  'pCTD',
  'ESCost',
  'ER',
  'pHit',
  'pDoge',
  'atkRa',
  'redRa',
  'pHPRecover',
  'pHPReduction',
  'stealHP',
  'PDEFB',
  'MDEFB',
  'PDEFBR',
  'MDEFBR',
  'pConvert',
  'addRange',
  'pRange',
  'imCtr',
];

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
    const totals = this.buffMaster.getTotleAttris();
    for (const name of gathered) this.battleAttris[name] = Math.max(0, this.basicAttris[name] + (totals[name] || 0));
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
