import { beforeEach, describe, expect, test } from 'vitest';
import equips from '../../../content/tables/equips';
import { BuffField, holds, lost } from '../../../tests/support/buffs';
import { skill } from '../../../tests/support/field';
import { silence } from '../../../tests/support/silence';
import { calObject } from '../../battle/calObject';
import type { DamageRecord } from '../../battle/damage';
import type { heroObject } from '../../battle/heroObject';
import { ControlType } from '../../battle/vocabulary';

let field: BuffField;
let hero: heroObject;
let enemy: heroObject;

beforeEach(silence);
beforeEach(() => {
  field = new BuffField();
  hero = field.hero('ours', 5, 18, { MATT: 55, imCtr: 300 });
  enemy = field.hero('theirs', 5, 20, { curHP: 5000 });
});

const wear = (id: number, Skill: Record<string, any> = {}, ratio = 1) =>
  field.endow(hero, { ...equips[id], ratio }, Skill);

/** What a blow has become once the buffs of its owner have seen it. */
function aim(damage: DamageRecord): DamageRecord {
  field.strike(hero, enemy, damage);
  return damage;
}

test.each([
  [0.3, false],
  [0.301, true],
])('immunity to controls, at a draw of %d', (draw, isStunned) => {
  wear(61013);
  field.draws.免疫控制 = draw;
  expect(hero.setControlled(ControlType.dizzy, enemy, true)).toBe(isStunned);
});

test.each<[table: Record<string, number>, stun: number, fear: number]>([
  [{ dizzy: 0.5 }, 180, 120],
  [{ frezze: 0.5, isfear: 0.5 }, 120, 120],
  [{ all: -0.25, dizzy: 0.5 }, 90, 90],
  [{ dizzy: 0.5, all: 0.5 }, 270, 180],
])('%o changes the time of controls', (debuffTimePlus, stun, fear) => {
  wear(61014, { debuffTimePlus });
  const timeOf = (id: number) => {
    field.give(enemy, hero, id, { totalTime: 120 });
    return hero.getBuffMaster().getBuff(id)!.getParam().buffTotalTimes;
  };
  expect([timeOf(2107), timeOf(2147)]).toEqual([stun, fear]);
  expect(hero.setControlled(ControlType.silent, enemy, true)).toBe(true);
});

test('critical hits lose part of their edge, and death comes once in vain', () => {
  wear(61018, { certainProb: 300 });
  enemy.basicAttris.pCTR = 1000;
  expect(field.strike(enemy, hero, { calPDa: 100 })).toBe(135);
  wear(61019, { certainProb: 300 });
  hero.dieLogic();
  expect([hero.getIsRESURRECTING(), hero.battleAttris.curHP]).toEqual([true, 3000]);
  hero.dieLogic();
  expect(hero.getIsRESURRECTING()).toBe(false);
});

test('lightning comes for each kind of damage, before the blow', () => {
  wear(61020, { certainProb: 150, calMLDa: 0.5 });
  field.draws.神使勋章 = 0.15;
  expect(field.strike(hero, enemy, { calPDa: 10, calMCu: 1, calMDa: 10 })).toBe(2 * 28 + 20 - 1);
  field.draws.神使勋章 = 0.151;
  expect(field.strike(hero, enemy, { calPDa: 10 })).toBe(10);
});

describe('piercing', () => {
  test('grows with the charge', () => {
    wear(61026, { certainProb: 400 }, 0.5);
    expect(aim({ calPDa: 1000, calRPDa: 5 })).toEqual({ calPDa: 800, calRPDa: 200 });
    expect(aim({ calMDa: 1000 })).toEqual({ calMDa: 1000 });
  });

  test('blades leave wounds that heal badly', () => {
    wear(61029, { certainProb: 300, certainProb1: 250, calTime: 3 });
    aim({ calMCu: 10 });
    expect(holds(enemy, 2155)).toBe(false);
    expect(aim({ calPDa: 10 })).toEqual({ calPDa: 7, calRPDa: 3 });
    expect(field.given(enemy, '2155')).toMatchObject({ totalTime: 180, attri: { pHPReduction: 250 } });
    expect(enemy.getBattleAttris().pHPReduction).toBe(300);
  });
});

describe('a shield of moments', () => {
  const blow = (calPDa: number) => {
    const before = lost(hero);
    const sent = field.send(enemy, skill({}), 'attack', { aimsHero: [hero] });
    calObject.getCalObject().initCal(sent, hero, { damage: { calPDa } });
    return lost(hero) - before;
  };

  test('makes heavy blows cost a fixed share, a charge each', () => {
    const { param } = wear(61032, { calTime: 300, certainProb: 100 });
    expect(blow(1001)).toBe(1001);
    expect(field.pass(hero, 1500, () => param.ready)).toEqual([
      [300, 1],
      [600, 2],
      [900, 3],
    ]);
    expect([blow(1000), blow(1001), blow(3000), blow(5000), blow(1500)]).toEqual([1000, 1000, 1000, 1000, 1500]);
    // The fourth begins only once there is room for it.
    expect(field.pass(hero, 300, () => param.ready)).toEqual([[300, 1]]);
  });

  test('does nothing before it is fully charged', () => {
    wear(61032, { calTime: 3, certainProb: 100 }, 0.99);
    field.pass(hero, 30, () => 0);
    expect(blow(2000)).toBe(2000);
  });
});

test('weak points are found by the full charge, unless a talent finds them', () => {
  const numbers = { pRate: 0.2, pMultiPle: 3 };
  field.draws.直击弱点 = 0.2;
  wear(61035, numbers, 0.9);
  expect(field.strike(hero, enemy, { calPDa: 10 })).toBe(10);
  hero.getBuffMaster().getBuff(61035)!.delSelf();
  wear(61035, numbers);
  expect(field.strike(hero, enemy, { calPDa: 10 })).toBe(30);
  field.buff('1353');
  field.give(hero, hero, 1353);
  expect([field.count('直击弱点'), field.strike(hero, enemy, { calPDa: 10 }), field.count('直击弱点')]).toEqual([
    1, 10, 0,
  ]);
});

test('the first strike takes a share of what is left, then rests; a heal wastes it', () => {
  wear(61036, { calTime: 100, certainProb: 100, calValue: 450 });
  expect([1, 2].map(() => field.strike(hero, enemy, { calPDa: 1 }))).toEqual([451, 1]);
  field.pass(hero, 99, () => 0);
  expect(field.strike(hero, enemy, { calPDa: 1 })).toBe(1);
  field.pass(hero, 3, () => 0);
  enemy.battleAttris.curHP = 4000;
  expect(field.strike(hero, enemy, { calPDa: 1 })).toBe(401);
  field.pass(hero, 99, () => 0);
  expect(['calMCu', 'calPDa'].map((kind) => field.strike(hero, enemy, { [kind]: 1 }))).toEqual([-1, 1]);
});
