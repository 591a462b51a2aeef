/** The controls that others put on a hero. How long one lasts is up to the buff that set it. */
import type { Timer } from '../../buffs/timers';
import { methodsOf } from '../../core/methods';
import type { heroObject } from '../heroObject';
import { ControlType } from '../vocabulary';

const setters = {
  [ControlType.dizzy]: 'setDizzy',
  [ControlType.frezze]: 'setFrezze',
  [ControlType.banEnegy]: 'setBanEnegy',
  [ControlType.isConfusion]: 'setIsConfusion',
  [ControlType.isfear]: 'setIsfear',
  [ControlType.canAttack]: 'setAttack',
  [ControlType.silent]: 'setSilent',
  [ControlType.imprison]: 'setImprison',
} as const;

export const controls = methodsOf<heroObject>()({
  /** Puts a control on or takes it off; answers whether that took effect. Only putting on can be resisted. */
  setControlled(type: ControlType, from: heroObject | null, on: boolean, timer?: Timer): boolean {
    this._tempConotrollSuccess = true;
    if (on) {
      if (this.superArmor) return false;
      if (timer) timer.controlType = type;
      this.buffMaster.calBuffOnEvent('beforeControl', { heroObject: this, BuffParam: timer });
    }
    if (this._tempConotrollSuccess) this[setters[type]](from, on);
    return this._tempConotrollSuccess;
  },

  /** For buffs that answer `beforeControl`: false makes the control fail. */
  setTempConotrollSuccess(success: boolean): void {
    this._tempConotrollSuccess = success;
  },

  setDizzy(_from: heroObject | null, on: boolean): void {
    this.dizzy = on;
  },

  setFrezze(_from: heroObject | null, on: boolean): void {
    this.frezze = on;
  },

  setBanEnegy(_from: heroObject | null, on: boolean): void {
    this.banEnergy = on;
  },

  setIsConfusion(_from: heroObject | null, on: boolean): void {
    this.isConfusion = on;
    if (!on) this.setPriorTarget(null);
  },

  setIsfear(_from: heroObject | null, on: boolean): void {
    this.isfear = on;
  },

  setAttack(_from: heroObject | null, on: boolean): void {
    this.canAttack = on;
  },

  setSilent(_from: heroObject | null, on: boolean): void {
    this.silent = on;
  },

  setImprison(_from: heroObject | null, on: boolean): void {
    this.imprison = on;
  },

  /** Makes every control fail. */
  setSuperArmor(_from: heroObject | null, on: boolean): void {
    this.superArmor = on;
  },

  getDizzy(): boolean {
    return this.dizzy;
  },

  getFrezze(): boolean {
    return this.frezze;
  },

  getBanEnegy(): boolean {
    return this.banEnergy;
  },

  getIsConfusion(): boolean {
    return this.isConfusion;
  },

  getIsFear(): boolean {
    return this.isfear;
  },

  getImprison(): boolean {
    return this.imprison;
  },

  getSuperArmor(): boolean {
    return this.superArmor;
  },

  clearControlled(): void {
    this.dizzy = false;
    this.frezze = false;
    this.banEnergy = false;
    this.isConfusion = false;
    this.isfear = false;
    this.canAttack = false;
    this.silent = false;
    this.imprison = false;
  },
});
