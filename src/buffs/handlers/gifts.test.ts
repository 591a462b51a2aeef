import { beforeEach, describe, expect, test } from 'vitest';
import { BuffField, lost } from '../../../tests/support/buffs';
import { silence } from '../../../tests/support/silence';
import { calBuffObject } from '../../battle/calBuffObject';
import type { DamageRecord } from '../../battle/damage';
import type { heroObject } from '../../battle/heroObject';
import { ControlType } from '../../battle/vocabulary';

let field: BuffField;
let bearer: heroObject;
let enemy: heroObject;

beforeEach(silence);
beforeEach(() => {
  field = new BuffField();
  bearer = field.hero('ours', 5, 18, { curHP: 5000 });
  enemy = field.hero('theirs', 5, 20, { curHP: 5000 });
});

function gift(id: number, Skill: Record<string, number>): void {
  field.row(id, { Skill });
  field.give(bearer, bearer, id);
}

const hurt = (damage: DamageRecord): DamageRecord =>
  calBuffObject.getCalBuffObject().initCalBuff(null, bearer, { damage });

test('a shield before the battle', () => {
  gift(3010, { pConvert: 111 });
  expect(bearer.getBuffMaster().getAllShield()).toBe(0);
  bearer.calEvent('beforeBattle', { heroObject: bearer });
  expect(bearer.getBuffMaster().getAllShield()).toBe(1110);
});

test('thorns give back a share of a blow, and leave the blow as it is', () => {
  gift(3011, { certainProb: 155 });
  expect([field.strike(enemy, bearer, { calPDa: 101 }), lost(enemy)]).toEqual([101, 5015]);
  hurt({ calMPDa: 100 });
  expect(lost(enemy)).toBe(5015);
});

test('two blades break defence only together', () => {
  const broken = () => {
    bearer.calEvent('startBattle', { heroObject: bearer });
    return bearer.getBuffMaster().getTotleAttris();
  };
  gift(3012, { DEFBR: 3 });
  expect(broken()).toEqual({});
  gift(3013, { DEFBR: 4 });
  expect(broken()).toEqual({ PDEFBR: 3, MDEFBR: 3 });
});

describe('by chance', () => {
  const chance = { certainProb: 300, calValue: 2 };

  test('crushing hits multiply every amount, and draw once', () => {
    gift(3014, chance);
    field.draws.致命一击 = 0.3;
    expect(field.strike(bearer, enemy, { calPDa: 100, calMDa: 10, calMCu: 30 })).toBe(160);
    expect(field.drawn.filter((label) => label === '致命一击')).toHaveLength(1);
    field.draws.致命一击 = 0.301;
    expect(field.strike(bearer, enemy, { calPDa: 100 })).toBe(100);
  });

  test('perfect blocks void damage, and draw at heals too', () => {
    gift(3015, chance);
    field.draws.完美格挡 = 0.3;
    expect(hurt({ calPDa: 100, calMCu: 30 })).toEqual({ calPDa: 'Invincible', calMCu: -30 });
    field.draws.完美格挡 = 0.301;
    expect(hurt({ calPDa: 100 })).toEqual({ calPDa: 100 });
    hurt({ calMCu: 1 });
    expect(field.drawn).toHaveLength(3);
  });

  test.each([
    [0.3, false],
    [0.301, true],
  ])('a control that draws %d succeeds: %s', (draw, succeeds) => {
    gift(3016, chance);
    field.draws.心灵净化 = draw;
    expect(bearer.setControlled(ControlType.dizzy, enemy, true)).toBe(succeeds);
    expect(bearer.dizzy).toBe(succeeds);
  });

  test('an energy skill costs nothing', () => {
    gift(3019, chance);
    const cast = (isEnergy: boolean, draw: number) => {
      bearer.getIsInESkill = () => isEnergy;
      field.draws.致命一击 = draw;
      bearer.calEvent('onDoSkill', { heroObject: bearer, targets: [] });
      return bearer.battleAttris.EV;
    };
    expect([cast(false, 0), cast(true, 0.301), cast(true, 0.3)]).toEqual([0, 0, 6000]);
  });
});

test('every few normal attacks bring one more', () => {
  gift(3018, { calValue: 2 });
  const cast = (isEnergy: boolean) => {
    bearer.getIsInESkill = () => isEnergy;
    bearer.calEvent('onDoSkill', { heroObject: bearer, targets: [] });
    return bearer.battleAttris.actionValue;
  };
  expect([false, true, false, false, false].map(cast)).toEqual([0, 0, 60000, 60000, 120000]);
});

test('a heal every five seconds, while the hero lives', () => {
  gift(3020, { certainProb: 10 });
  expect(field.pass(bearer, 600, () => lost(bearer))).toEqual([
    [300, 4900],
    [600, 4800],
  ]);
});
