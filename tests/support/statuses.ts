import Buff from '../../content/tables/Buff';
import type { heroObject } from '../../src/battle/heroObject';
import type { BuffApplication, BuffRow } from '../../src/buffs/buffRow';
import { cfgMgr } from '../../src/core/cfgMgr';
import { Field } from './field';

/** A field whose heroes bear the statuses of the sample game, with numbers that the test knows by heart. */
export class StatusField extends Field {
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
