import PSkill from '../../content/tables/PSkill';
import { calObject } from '../../src/battle/calObject';
import type { DamageRecord } from '../../src/battle/damage';
import type { heroObject } from '../../src/battle/heroObject';
import type { SkillData } from '../../src/battle/skillRows';
import type { buffObject } from '../../src/buffs/buffObject';
import type { BuffRow } from '../../src/buffs/buffRow';
import { skill } from './field';
import { lost, StatusField } from './statuses';

/** A field whose heroes have passives of the sample game, with numbers that the test knows by heart. */
export class PassiveField extends StatusField {
  bear(hero: heroObject, id: string, Value: BuffRow['Value'] = {}): buffObject {
    hero.getBuffMaster().addBuff(hero, { ...PSkill[id], Value } as BuffRow);
    return hero.getBuffMaster().getBuff(id)!;
  }

  tell(hero: heroObject, event: 'initHero' | 'beforeBattle' | 'startBattle'): void {
    hero.getBuffMaster().calBuffOnEvent(event, { heroObject: hero });
  }

  /** A hero begins a skill; nothing of it is in flight yet. */
  cast(hero: heroObject, isEnergy = false, targets: heroObject[] = []): void {
    hero.getIsInESkill = () => isEnergy;
    const args = { heroObject: hero, targets };
    hero.calEvent('onDoSkill', args);
    this.battle.getBattleEvent().onEventHappend('onOtherDoSkill', args);
  }

  /** One hit of a skill, at once; answers the hit points that it cost its target with all that came along. */
  strike(owner: heroObject, target: heroObject, damage: DamageRecord, more: Partial<SkillData> = {}): number {
    const before = lost(target);
    const sent = this.send(owner, skill({}, {}, {}, more), 'attack', { aimsHero: [target] });
    calObject.getCalObject().initCal(sent, target, { damage });
    return lost(target) - before;
  }
}
