import type { heroObject } from '../../src/battle/heroObject';
import type { buffObject } from '../../src/buffs/buffObject';
import type { BuffRow } from '../../src/buffs/buffRow';
import { PassiveField } from './passives';

/** A field whose heroes have talents, or what a story run gives, with numbers that the test knows by heart. */
export class TalentField extends PassiveField {
  endow(hero: heroObject, row: object, Skill: BuffRow['Skill'] = {}): buffObject {
    const gift = { ...(row as BuffRow), Skill };
    hero.getBuffMaster().addBuff(hero, gift);
    return hero.getBuffMaster().getBuff(gift.GSID)!;
  }

  /** How often a draw was made since the last asking. */
  count(label: string): number {
    const { length } = this.drawn.filter((drawn) => drawn === label);
    this.drawn.length = 0;
    return length;
  }
}
