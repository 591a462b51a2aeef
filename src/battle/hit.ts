/** What the hits of skills and those of buffs share while they are resolved. */
import type { buffObject } from '../buffs/buffObject';
import type { DamageRecord } from './damage';
import type { heroObject } from './heroObject';
import type { skillObject } from './skillObject';
import { DEF_B } from './vocabulary';

/** Nobody takes less than this share of a blow, per mille. */
const LEAST_TAKEN = 300;

export abstract class Hit {
  protected aimHero!: heroObject;
  /** Amounts by kind before they are resolved; buffs may change them until then */
  protected calDamage: DamageRecord = {};
  /** What became of them: damage above 0, a heal below, or a text such as "Miss" */
  protected finalyDamage: DamageRecord = {};
  /** The change of hit points about to be applied: negative for damage */
  protected fixValue: number | string = 0;
  /** Per mille: damage that the owner deals, damage that the target takes, this target's share of the blow */
  protected ownerAddtionRa = 1000;
  protected aimReductionRa = 1000;
  protected damageFix = 1000;

  /** The skill or the buff that deals it; damage may come from nobody */
  abstract getCalOnwer(): skillObject | buffObject | null;
  abstract getFinalyDamage(): DamageRecord;
  abstract getIsCritical(): boolean;

  getAimHero(): heroObject {
    return this.aimHero;
  }

  getDamageValue(): DamageRecord {
    return this.calDamage;
  }

  /** Replaces the change about to be applied. */
  setfixValue(kind: string, value: number | string): void {
    this.fixValue = value;
    this.finalyDamage[kind] = typeof value === 'number' ? -value : value;
  }

  /**
   * Applies what became of one amount, once the target's buffs have had their say. Answers the change of hit points, and
   * whether the target died of it.
   */
  protected apply(kind: string, result: number | string): { change: number | string; isDie: boolean } {
    this.finalyDamage[kind] = result;
    this.fixValue = typeof result === 'number' ? -result : result;
    this.aimHero.getBuffMaster().calBuffOnEvent('onBeHurting', { damage: [kind, this.fixValue], calObject: this });
    const change = this.fixValue;
    return { change, isDie: this.aimHero.updateHP(this, change) };
  }

  protected aimDefence(name: 'PDEF' | 'MDEF'): number {
    const attris = this.aimHero.battleAttris;
    if (Number.isNaN(attris[name])) {
      console.log(`isNaN(attri.${name})`);
      attris[name] = 0;
    }
    return attris[name];
  }

  /** What is left of an amount after a defence, the target's resistance to its kind and the rates of both heroes. */
  protected lessen(amount: number, defence: number, resist: number): number {
    this.ownerAddtionRa = Math.max(0, this.ownerAddtionRa);
    this.aimReductionRa = Math.max(LEAST_TAKEN, this.aimReductionRa);
    let left = (DEF_B / (DEF_B + defence)) * amount;
    left = (left * this.ownerAddtionRa) / 1000;
    left = (left * this.aimReductionRa) / 1000;
    left = (left * (1000 - resist)) / 1000;
    return Math.ceil((left * this.damageFix) / 1000);
  }
}
