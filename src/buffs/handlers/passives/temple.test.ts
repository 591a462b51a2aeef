import { beforeEach, describe, expect, test } from 'vitest';
import PSkill from '../../../../content/tables/PSkill';
import { BuffField, holds, lost } from '../../../../tests/support/buffs';
import { skill } from '../../../../tests/support/field';
import { silence } from '../../../../tests/support/silence';
import type { heroObject } from '../../../battle/heroObject';
import { cfgMgr } from '../../../core/cfgMgr';

let field: BuffField;
let hero: heroObject;
let mate: heroObject;
let enemy: heroObject;

beforeEach(silence);
beforeEach(() => {
  field = new BuffField();
  hero = field.hero('ours', 5, 18, { MATT: 101 });
  mate = field.hero('ours', 6, 18, { curHP: 5000 });
  enemy = field.hero('theirs', 5, 20);
});

test('a prayer may shield whom it touches', () => {
  field.bear(hero, 'P10201', { calProb: 500, calMDa: 0.5 });
  field.draws.虔诚信仰 = 0.5;
  field.strike(hero, mate, { calMCu: 1 });
  expect(mate.getBuffMaster().getAllShield()).toBe(0);
  field.draws.虔诚信仰 = 0.49;
  field.strike(hero, mate, { calMCu: 1 });
  expect(mate.getBuffMaster().getAllShield()).toBe(51);
});

test('an oath costs hit points and shelters from fire', () => {
  hero.basicAttris.HP = hero.battleAttris.curHP = 9999;
  field.bear(hero, 'P10202', { certainProb: 100, certainProb1: 300 });
  field.tell(hero, 'initHero');
  expect([hero.battleAttris.HP, hero.battleAttris.curHP]).toEqual([9000, 9000]);
  expect(field.strike(enemy, hero, { calMFDa: 100 })).toBe(70);
});

test('light strikes an enemy in reach by chance', () => {
  field.bear(hero, 'P10203', { calTime: 60, calProb: 500, Range: 3, calMLDa: 2 });
  field.hero('theirs', 5, 30);
  field.draws.圣光惩戒 = 0.5;
  expect(field.pass(hero, 60, () => lost(enemy))).toEqual([]);
  field.draws.圣光惩戒 = 0;
  expect(field.pass(hero, 60, () => lost(enemy))).toEqual([[60, 202]]);
  enemy.setSelectable(false);
  expect(field.pass(hero, 60, () => lost(enemy))).toEqual([]);
  expect(field.drawn).toEqual(['圣光惩戒', '圣光惩戒', '圣光惩戒']);
});

test('blood becomes magic: what was gained before adds to each further gain', () => {
  hero.basicAttris.MATT = 100;
  field.bear(hero, 'P10204', { calValue: 2, calMDDa: 12.5, calMDa: 0.25, certainProb: 125, calProb: 1000 });
  // 25 for the blood and 100 for each eighth of the hit points that is lost; then 56 and 325 more.
  expect(field.pass(hero, 600, () => hero.battleAttris.MATT)).toEqual([
    [60, 225],
    [120, 606],
  ]);
  expect(lost(hero)).toBe(1250 + 2813);
});

describe('an angel', () => {
  const Value = { interval: 60, Range: 3, calMCu: 2.5, calProb: 500, calTime: 90 };

  test('heals the teammate who needs it most, never itself', () => {
    hero.ESkill = skill({}, { totalTime: 300 });
    hero.battleAttris.curHP = 1;
    const weaker = field.hero('ours', 4, 18, { curHP: 4000 });
    const distant = field.hero('ours', 12, 18, { curHP: 100 });
    const passive = field.bear(hero, 'P10242', Value);
    expect(passive.getParam().buffTotalTimes).toBe(300);
    field.pass(hero, 60, () => 0);
    expect([hero, mate, weaker, distant].map((one) => one.battleAttris.curHP)).toEqual([1, 5000, 4253, 100]);
  });

  test('may make it invincible at the first heal after an energy skill', () => {
    hero.ESkill = skill({});
    cfgMgr.jsonData.PSkill = { P10242: PSkill.P10242 };
    field.bear(hero, 'P10242', Value);
    mate.setSelectable(false);
    field.pass(hero, 57, () => 0);
    hero.addHeroBuff(hero, 'P10242', { isOnSkill: true });
    field.pass(hero, 60, () => 0);
    expect(field.drawn).toEqual([]);
    mate.setSelectable(true);
    field.draws.治疗天使 = 0.4;
    expect(field.pass(hero, 120, () => holds(mate, 2113))).toEqual([[60, true]]);
    expect([field.drawn, field.given(mate, '2113')]).toEqual([['治疗天使'], { Value, totalTime: 90 }]);
  });
});

test('a judge is hard on those who suffer', () => {
  field.bear(hero, 'P10233', { calProb: 125 });
  field.draws.暴击 = 0.99;
  expect(field.strike(hero, enemy, { calPDa: 100 })).toBe(100);
  field.give(hero, enemy, 2120);
  expect(field.strike(hero, enemy, { calPDa: 100 })).toBe(100);
  field.give(hero, enemy, 2101);
  expect(field.strike(hero, enemy, { calPDa: 100, calMCu: 100 })).toBe(169 - 150);
});

test('thunder hangs over every enemy from the beginning', () => {
  enemy.heroData = { s: [1, 1, 1] } as never;
  hero.heroData = { s: [1, 1, 1] } as never;
  hero.correctSkillData = () => skill({}) as never;
  const passive = field.bear(hero, 'P10251', { calProb: 300 });
  field.tell(hero, 'beforeBattle');
  expect(field.given(enemy, '2170')).toEqual({ Value: { calProb: 300 } });
  expect(holds(mate, 2170)).toBe(false);
  field.strike(hero, enemy, { calRPDa: 99999 });
  expect(passive.getParam().killHero).toBe(1);
});
