import { beforeEach, describe, expect, test } from 'vitest';
import Talents from '../../../../content/tables/Talents';
import { BuffField, holds, lost } from '../../../../tests/support/buffs';
import { silence } from '../../../../tests/support/silence';
import type { heroObject } from '../../../battle/heroObject';
import { ControlType } from '../../../battle/vocabulary';

let field: BuffField;
let hero: heroObject;
let enemy: heroObject;

beforeEach(silence);
beforeEach(() => {
  field = new BuffField();
  hero = field.hero('ours', 5, 18, { curHP: 5000 });
  enemy = field.hero('theirs', 5, 20);
});

/** Sets the hit points in percent and lets a blow that does nothing tell of it. */
function sinkTo(rate: number): void {
  hero.battleAttris.curHP = rate * 100;
  field.strike(enemy, hero, { calPDa: 0 });
}

test('a shield to begin with', () => {
  hero.basicAttris.HP = 9999;
  field.endow(hero, Talents[1151], { pConvert: 150 });
  expect(hero.getBuffMaster().getAllShield()).toBe(1500);
});

test('first aid comes when hit points run low, then rests', () => {
  field.endow(hero, Talents[1201], { certainProb: 300, certainProb1: 333, calTime: 2 });
  const after = (rate: number) => {
    sinkTo(rate);
    return hero.battleAttris.curHP;
  };
  expect([after(31), after(30), after(30)]).toEqual([3100, 6330, 3000]);
  field.pass(hero, 117, () => 0);
  expect(after(30)).toBe(3000);
  field.pass(hero, 3, () => 0);
  expect(after(30)).toBe(6330);
});

test('a blow heals by each kind of damage that comes before a heal', () => {
  hero.basicAttris.MATT = 55;
  field.endow(hero, Talents[1231], { certainProb: 500, calMDa: 0.5 });
  expect(field.strike(enemy, hero, { calPDa: 100, calMDa: 100, calMCu: 1, calRPDa: 100 })).toBe(299 - 2 * 27);
  expect(field.count('受击回复')).toBe(2);
  expect([field.strike(enemy, hero, { calMCu: 1, calPDa: 1 }), field.count('受击回复')]).toEqual([0, 0]);
});

test('regeneration heals every second', () => {
  field.endow(hero, Talents[1331], { calMDa: 0.125 });
  expect(field.pass(hero, 120, () => lost(hero))).toEqual([
    [60, 4987],
    [120, 4974],
  ]);
});

test('rage grows with the hit points lost, by tenths as binary fractions count them', () => {
  Object.assign(hero.basicAttris, { PATT: 101, MATT: 50 });
  field.endow(hero, Talents[1401], { certainProb: 100 });
  const rage = (rate: number) => {
    sinkTo(rate);
    return [hero.getPreBattleAttri('PATT') - 101, hero.getPreBattleAttri('MATT') - 50];
  };
  expect([90, 80, 70, 41, 40, 30, 100].map(rage)).toEqual([
    [0, 0],
    [11, 5],
    [33, 15],
    [55, 25],
    [55, 25],
    [66, 30],
    [0, 0],
  ]);
});

test('each miss gives speed, up to a limit', () => {
  field.endow(hero, Talents[1411], { SPD: 20, MAX: 50 });
  field.draws.闪避 = -1;
  const speed = () => {
    field.strike(enemy, hero, { calPDa: 10 });
    return hero.getPreBattleAttri('SPD');
  };
  expect([speed(), speed(), speed(), speed()]).toEqual([120, 140, 150, 150]);
  field.draws.闪避 = 1;
  expect(speed()).toBe(150);
});

test('one may rise from every death', () => {
  field.endow(hero, Talents[1421], { certainProb: 500, certainProb1: 333 });
  const fall = () => {
    hero.dieLogic();
    return [hero.getIsRESURRECTING(), hero.battleAttris.curHP, field.count('复生')];
  };
  expect([fall(), fall()]).toEqual([
    [true, 3330, 1],
    [true, 3330, 1],
  ]);
  field.draws.复生 = 0.51;
  expect(fall()).toEqual([false, 0, 1]);
});

test('immunity to controls makes immune to all until the next update', () => {
  field.endow(hero, Talents[1441], { calTime: 2 });
  const control = () => [hero.setControlled(ControlType.dizzy, enemy, true), field.count('免疫控制')];
  hero.basicAttris.imCtr = 499;
  expect(control()).toEqual([true, 1]);
  hero.basicAttris.imCtr = 500;
  expect([control(), control()]).toEqual([
    [false, 1],
    [false, 0],
  ]);
  field.pass(hero, 3, () => 0);
  field.draws.免疫控制 = 0.51;
  expect(control()).toEqual([true, 1]);
});

test('the dying curse their killer', () => {
  field.endow(hero, Talents[1451], { certainProb: 300, calTime: 2 });
  hero.dieLogic();
  expect(holds(enemy, 2154)).toBe(false);
  hero.dieLogic(true, enemy);
  expect([enemy.getBattleAttris().atkRa, field.given(enemy, '2154')?.totalTime]).toEqual([700, 120]);
});

test('the steadfast shake off harm, by a chance for each kind of damage', () => {
  field.endow(hero, Talents[1471], { certainProb: 500 });
  field.row(2107, { Value: { time: 300 } });
  const stunned = (draw: number) => {
    field.draws.毅重 = draw;
    field.give(enemy, hero, 2107);
    field.strike(enemy, hero, { calPDa: 1, calMCu: 1, calMDa: 1 });
    return [holds(hero, 2107), hero.getDizzy(), field.count('毅重')];
  };
  expect(stunned(0.5)).toEqual([true, true, 2]);
  expect(stunned(0.49)).toEqual([false, false, 2]);
});

test('critical hits lose a part of what they have beyond others', () => {
  field.endow(hero, Talents[1481], { certainProb: 200 });
  Object.assign(enemy.basicAttris, { pCTR: 1000, pCTD: 2000 });
  expect(field.strike(enemy, hero, { calPDa: 100 })).toBe(180);
  enemy.basicAttris.pCTD = 900;
  expect(field.strike(enemy, hero, { calPDa: 100 })).toBe(90);
});

describe('a last stand', () => {
  test('outlives one deadly blow, invincible for its time, then hangs by a thread', () => {
    field.endow(hero, Talents[2025], { calTime: 2 });
    const struck = () => {
      field.strike(enemy, hero, { calPDa: 99999, calMCu: 100 });
      return [hero.getIsAlive(), hero.battleAttris.curHP];
    };
    expect([struck(), struck()]).toEqual([
      [true, 1],
      [true, 1],
    ]);
    field.pass(hero, 120, () => 0);
    field.strike(enemy, hero, { calMCu: 100 });
    expect(field.pass(hero, 6, () => hero.battleAttris.curHP)).toEqual([[3, 1]]);
    expect([holds(hero, 2113), struck()]).toEqual([false, [false, 0]]);
  });
});
