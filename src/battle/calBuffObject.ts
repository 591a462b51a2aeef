/** Damage or healing that a buff deals to one hero. It draws nothing: it never misses, is never dodged, never critical. */
import type { buffObject } from '../buffs/buffObject';
import { type DamageRecord, defenceAgainst, isHeal } from './damage';
import type { heroObject } from './heroObject';
import { Hit } from './hit';
import type { CALTYPE } from './vocabulary';

/** What stands before the number of each element. */
const glyphs: Partial<Record<string, string>> = {
  calMFDa: ';',
  calMPDa: '?',
  calMLDa: '<',
  calMDDa: 'B',
  calMWDa: '>',
  calMSDa: '@',
  calMTDa: 'A',
  calMIDa: '=',
};

export class calBuffObject extends Hit {
  private static readonly pool: calBuffObject[] = [];

  private calOnwer: buffObject | null = null;

  static getCalBuffObject(): calBuffObject {
    return calBuffObject.pool.pop() ?? new calBuffObject();
  }

  /** Resolves the hit at once and answers what became of each amount. Damage may come from no buff at all. */
  initCalBuff(
    owner: buffObject | null,
    target: heroObject,
    { damage }: { damage: DamageRecord },
    damageFix = 1000,
  ): DamageRecord {
    this.aimHero = target;
    this.calOnwer = owner;
    this.damageFix = damageFix;
    this.ownerAddtionRa = this.ownerHero?.getBattleAttris().atkRa ?? 1000;
    this.aimReductionRa = target.battleAttris.redRa;
    this.calDamage = { ...damage };
    target.getBuffMaster().calBuffOnEvent('onBeHurt', { calObject: this });
    const results = this.calResults();
    if (!calBuffObject.pool.includes(this)) calBuffObject.pool.push(this);
    return results;
  }

  getCalOnwer(): buffObject | null {
    return this.calOnwer;
  }

  getIsCritical(): boolean {
    return false;
  }

  /** The amounts before anything lessened them. */
  getFinalyDamage(): DamageRecord {
    return this.calDamage;
  }

  /** The hero that gave the buff, while the buff is there. */
  private get ownerHero(): heroObject | null {
    return this.calOnwer?.getFrom() ?? null;
  }

  private calResults(): DamageRecord {
    const results: DamageRecord = {};
    this.finalyDamage = results;
    if (this.aimHero.getIsAlive()) {
      for (const kind of Object.keys(this.calDamage)) {
        if (!this.apply(kind, this.calFixValue(kind)).isDie) continue;
        const killer = this.ownerHero;
        if (!killer) return results;
        killer.getBuffMaster().calBuffOnEvent('onKillHero', {});
        break;
      }
    }
    this.addDamagerLabel();
    return results;
  }

  private calFixValue(kind: string): number | string {
    let amount = this.calDamage[kind];
    if (typeof amount === 'string') return amount;
    if (Number.isNaN(amount)) {
      console.error('calBuffObj:伤害数值错误');
      amount = 1;
    }
    if (isHeal(kind)) {
      this.ownerHero?.statisticsTreatment(Math.floor(amount), kind);
      return -Math.floor(amount);
    }
    const resist = this.aimHero.getResist(kind);
    const result = this.lessen(amount, this.countDefence(kind), resist);
    if (resist > 1000) {
      this.ownerHero?.statisticsTreatment(-result, 'calMCu');
    } else {
      this.ownerHero?.statisticsDamage(result, kind);
      this.aimHero.statisticsInjury(result, kind);
    }
    if (!Number.isNaN(result)) return result;
    console.error('calBuffObj:伤害数值错误');
    return 1;
  }

  /** The defence as the hero last counted it, whole: buffs break none of it. */
  private countDefence(kind: string): number {
    const name = defenceAgainst(kind);
    return name ? this.aimDefence(name) : 0;
  }

  /** Heals show their own label when hit points change. */
  private addDamagerLabel(): void {
    if (!this.aimHero.getItemCom()) return;
    for (const [kind, result] of Object.entries(this.finalyDamage)) {
      if (typeof result === 'number' && result < 0) continue;
      const isNumber = typeof result === 'number';
      this.aimHero.receiveLabelData({
        num: isNumber ? result : 0,
        damageType: kind as CALTYPE,
        decorate: isNumber ? (glyphs[kind] ?? '') : result,
        critical: false,
        isLeft: null,
        fromHero: this.aimHero,
      });
    }
  }
}
