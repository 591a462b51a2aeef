import { beforeEach, describe, expect, test } from 'vitest';
import { BuffField, holds, lost } from '../../../../tests/support/buffs';
import { skill } from '../../../../tests/support/field';
import { silence } from '../../../../tests/support/silence';
import type { heroObject } from '../../../battle/heroObject';

let field: BuffField;
let hero: heroObject;
let enemy: heroObject;

beforeEach(silence);
beforeEach(() => {
  field = new BuffField();
  hero = field.hero('ours', 5, 18);
  enemy = field.hero('theirs', 5, 20);
});

test('a worm feeds every mother that was there when it hatched, for as long as she lives', () => {
  const [first, second, late] = [1, 2, 3].map((x) => field.hero('ours', x, 18, { curHP: 5000 }));
  for (const mother of [first!, second!]) mother.heroID = '10851';
  field.bear(hero, 'P10833', { calProb: 333 });
  late!.heroID = '10851';
  field.strike(hero, enemy, { calRPDa: 100, calRMDa: 50 });
  expect([first!, second!, late!].map((mother) => 5000 - lost(mother))).toEqual([49, 49, 0]);
  first!.dieLogic();
  field.strike(hero, enemy, { calRPDa: 100 });
  expect([first!, second!].map((mother) => mother.battleAttris.curHP)).toEqual([0, 5082]);
});

test('spores burst where their bearer dies; who is healed bears none', () => {
  const neighbour = field.hero('theirs', 6, 20);
  field.bear(hero, 'P10941', { calTime: 300, Range: 1, calPDa: 0.5, calProb: 1000 });
  field.strike(hero, enemy, { calMCu: 1 });
  expect(holds(enemy, 2162)).toBe(false);
  field.strike(hero, enemy, { calPDa: 99999 });
  expect(lost(neighbour)).toBe(150);
});

describe('a sac of poison', () => {
  beforeEach(() => {
    field.row(2158, { Value: { intervalTime: 60, time: 300 } });
    hero.correctSkillData = () => skill({ damage: ['calPDa'] }, { calPDa: 1 }) as never;
    field.bear(hero, 'P10942', {
      certainProb: 500,
      calMPDa: 0.5,
      calMPDa1: 2,
      calTime: 300,
      certainProb1: 300,
      calValue: 40,
    });
  });

  test.each([
    [200, 25],
    [400, 13],
    [1, 5000],
    [0, 5000],
  ])('with %i luck poisons itself by %i each second', (LUCK, loss) => {
    hero.basicAttris.LUCK = LUCK;
    hero.getBattleAttris();
    expect(field.pass(hero, 60, () => lost(hero))).toEqual([[60, loss]]);
  });

  test('curses its killer', () => {
    field.strike(enemy, hero, { calRPDa: 99999 });
    const { LUCK, pHPReduction } = enemy.battleAttris;
    expect([LUCK, pHPReduction, field.flying()]).toEqual([160, 300, 2]);
    expect(field.pass(enemy, 60, () => lost(enemy))).toEqual([[60, 200]]);
    field.run(60);
    expect(lost(enemy)).toBe(300);
  });

  test('curses nobody when it dies by itself', () => {
    hero.dieLogic(true, hero);
    hero.calEvent('onDead', {});
    expect([holds(hero, 2158), field.flying()]).toEqual([false, 0]);
  });
});

test('rage grows with normal attacks until it frightens everybody around who is not dizzy', () => {
  field.row(2147, { Value: { time: 60 } });
  const dizzy = field.hero('theirs', 6, 20);
  dizzy.dizzy = true;
  enemy.setSelectable(false);
  const passive = field.bear(hero, 'P10951', { calValue: 2, calTime: 90, Range: 3 });
  field.cast(hero);
  field.cast(hero, true);
  expect([passive.getParam().nuqi, enemy.isfear]).toEqual([1, false]);
  field.cast(hero);
  expect([passive.getParam().nuqi, enemy.isfear, dizzy.isfear]).toEqual([0, true, false]);
  expect(field.pass(enemy, 120, () => enemy.isfear)).toEqual([[93, false]]);
});

test('a shell may turn a critical hit into a common one', () => {
  field.bear(hero, 'P11041', { calProb: 500 });
  Object.assign(field.draws, { 暴击: 0, 战虫堡垒: 0.51 });
  expect(field.strike(enemy, hero, { calRPDa: 100 })).toBe(150);
  field.draws.战虫堡垒 = 0.5;
  expect(field.strike(enemy, hero, { calRPDa: 100 })).toBe(100);
});
