import Buff from '../../content/tables/Buff';
import PSkill from '../../content/tables/PSkill';
import { calObject } from '../../src/battle/calObject';
import type { DamageRecord } from '../../src/battle/damage';
import type { heroObject } from '../../src/battle/heroObject';
import type { SkillData } from '../../src/battle/skillRows';
import type { buffObject } from '../../src/buffs/buffObject';
import type { BuffApplication, BuffRow } from '../../src/buffs/buffRow';
import { cfgMgr } from '../../src/core/cfgMgr';
import { Field, skill } from './field';

/** A field whose heroes bear what the sample game gives them, with numbers that the test knows by heart. */
export class BuffField extends Field {
  constructor() {
    super();
    cfgMgr.jsonData.Buff = Object.fromEntries(Object.entries(Buff).map(([id, row]) => [id, { ...row, Value: {} }]));
  }

  /** The numbers of a status. */
  row(id: number, numbers: Pick<BuffRow, 'Value' | 'Skill'>): void {
    Object.assign(cfgMgr.jsonData.Buff[id], numbers);
  }

  give(from: heroObject, hero: heroObject, id: number, given?: BuffApplication): void {
    hero.addHeroBuff(from, id, given);
  }

  /** The hero has a passive. */
  bear(hero: heroObject, id: string, Value: BuffRow['Value'] = {}): buffObject {
    return this.add(hero, { ...PSkill[id], Value } as BuffRow);
  }

  /** The hero has a talent, or what a story run gives. */
  endow(hero: heroObject, row: object, Skill: BuffRow['Skill'] = {}): buffObject {
    return this.add(hero, { ...(row as BuffRow), Skill });
  }

  private add(hero: heroObject, row: BuffRow): buffObject {
    hero.getBuffMaster().addBuff(hero, row);
    return hero.getBuffMaster().getBuff(row.GSID)!;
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

  /** How often a draw was made since the last asking. */
  count(label: string): number {
    const { length } = this.drawn.filter((drawn) => drawn === label);
    this.drawn.length = 0;
    return length;
  }

  /** Time passes for the buffs of one hero. Answers what was seen, where it changed, by frame. */
  pass<T>(hero: heroObject, frames: number, look: () => T): [frame: number, seen: T][] {
    const seen: [number, T][] = [[0, look()]];
    for (let frame = 3; frame <= frames; frame += 3) {
      hero.getBuffMaster().calBuffOnEvent('onTimeGoes', {});
      const now = look();
      if (now !== seen.at(-1)![1]) seen.push([frame, now]);
    }
    return seen.slice(1);
  }
}

export const holds = (hero: heroObject, id: number): boolean => hero.getBuffMaster().isHaveBuff(id);
export const lost = (hero: heroObject): number => hero.battleAttris.HP - hero.battleAttris.curHP;

/** All that anybody says when he gives a status. */
export function sayAll(priorTarget: heroObject): BuffApplication {
  const each = (value: number, names: string) => Object.fromEntries(names.split(' ').map((name) => [name, value]));
  return {
    Value: {
      ...each(60, 'calTime calTime1 totalTime'),
      ...each(100, 'calValue calValue1 calProb calProb1 calProb2 certainProb certainProb1'),
      ...each(2, 'Range Range1 calPDa calMIDa calMSDa calMCu add prob'),
    },
    damage: each(10, 'calPDa calRMDa calMPDa calMFDa calMDa'),
    attri: each(10, 'HP PATT MATT PDEF MDEF SPD LUCK pCTR redRa pHPReduction'),
    buffData: { time: 'calTime', param: { HP: 'Range', frezze: 'calProb' } },
    priorTarget,
  };
}
