import { beforeEach, expect, test } from 'vitest';
import { BuffField, lost } from '../../../../tests/support/buffs';
import { skill } from '../../../../tests/support/field';
import { silence } from '../../../../tests/support/silence';
import type { heroObject } from '../../../battle/heroObject';
import { deal } from '../../deeds';

let field: BuffField;
let hero: heroObject;
let mate: heroObject;
let enemy: heroObject;

beforeEach(silence);
beforeEach(() => {
  field = new BuffField();
  hero = field.hero('ours', 5, 18);
  mate = field.hero('ours', 6, 18);
  enemy = field.hero('theirs', 5, 20);
});

test('every death brings a raven luck, its own too, more often with each wave', () => {
  field.bear(hero, 'P10403', { calValue: 10 });
  enemy.dieLogic();
  expect(hero.battleAttris.LUCK).toBe(210);
  field.bear(hero, 'P10403');
  mate.dieLogic();
  expect(hero.battleAttris.LUCK).toBe(230);
  hero.dieLogic();
  expect(hero.battleAttris.LUCK).toBe(250);
});

test('a turtle shelters those who are smaller, better the more there are', () => {
  mate.dieLogic(false);
  const [small, equal, distant] = [4, 7, 9].map((x) => field.hero('ours', x, 18));
  for (const [one, space] of [
    [hero, 8],
    [equal!, 8],
    [distant!, 1],
  ] as const)
    one.param.Space = space;
  field.bear(hero, 'P10644', { certainProb: 12.5, calValue: 3, Range: 3 });
  field.tell(hero, 'beforeBattle');
  expect([hero, small!, equal!, distant!].map((one) => one.getBattleAttris().redRa)).toEqual([1000, 963, 1000, 1000]);
});

test('a falcon is born fast', () => {
  hero.basicAttris.SPD = 105;
  field.bear(hero, 'P10722', { calProb: 100 });
  expect(hero.battleAttris.SPD).toBe(115);
});

test('a drunkard owes a part of each blow and pays it off bit by bit, until it kills', () => {
  const passive = field.bear(hero, 'P10743', { calProb: 100, calProb1: 300 });
  expect(hero.battleAttris.stealHP).toBe(100);
  expect(field.strike(enemy, hero, { calRPDa: 100 })).toBe(70);
  const payments = field.pass(hero, 600, () => lost(hero)).map(([frame, sum]) => `${frame}: ${sum}`);
  expect(payments.slice(0, 4)).toEqual(['18: 73', '36: 76', '54: 78', '72: 80']);
  expect([lost(hero), passive.getParam().damage]).toEqual([96, 4]);

  field.strike(enemy, hero, { calRPDa: 1000 });
  enemy.battleAttris.curHP = 1;
  field.strike(hero, enemy, { calRPDa: 10 });
  expect(field.pass(hero, 18, () => lost(hero))).toEqual([]);
});

test('a phoenix may rise from each enemy that still burns', () => {
  field.bear(hero, 'P10801', { calProb: 500, calProb1: 333 });
  const burning = [1, 2, 3].map((x) => field.hero('theirs', x, 30));
  burning[0]!.setSelectable(false);
  hero.dieLogic();
  expect(field.drawn).toEqual([]);
  for (const one of burning) field.give(hero, one, 2122);
  field.draws.余烬重燃 = 0.5;
  hero.calEvent('onDead', {});
  expect([field.drawn.length, hero.getIsDead()]).toEqual([3, true]);
  field.draws.余烬重燃 = 0.49;
  hero.calEvent('onDead', {});
  expect([field.drawn.length, hero.getIsRESURRECTING(), hero.battleAttris.curHP]).toEqual([4, true, 3330]);
});

test('a hyena lives on the blood that its prey loses each second, whoever wounded it', () => {
  hero.battleAttris.curHP = 5000;
  field.bear(hero, 'P10814', { calProb: 500 });
  field.strike(hero, enemy, { calPDa: 100 });
  expect(lost(hero)).toBe(5000);
  field.give(hero, enemy, 2101, { damage: { calPDa: 100 } });
  field.give(mate, enemy, 2101, { damage: { calPDa: 55 } });
  field.strike(hero, enemy, { calPDa: 100 });
  expect(lost(hero)).toBe(5000 - 77);
});

test('a hide hardens with the first scratch, by the luck of the moment', () => {
  Object.assign(hero.basicAttris, { PDEF: 200, MDEF: 105 });
  field.bear(hero, 'P10821', { calProb: 100 });
  field.strike(enemy, hero, { calRPDa: 1 });
  expect([hero.battleAttris.PDEF, hero.battleAttris.MDEF]).toEqual([220, 115]);
  hero.basicAttris.LUCK = 0;
  hero.getBattleAttris();
  field.strike(enemy, hero, { calRPDa: 1 });
  expect([hero.battleAttris.PDEF, hero.battleAttris.MDEF]).toEqual([200, 105]);
});

test('a wolf warms up with every skill, rounded up each time', () => {
  field.bear(hero, 'P10831', { calProb: 55, calProb1: 12.5 });
  const gains = [1, 2, 3].map(() => {
    field.cast(hero);
    return [hero.battleAttris.SPD, hero.battleAttris.pHPRecover];
  });
  expect(gains).toEqual([
    [105, 12.5],
    [110, 25.5],
    [115, 38.5],
  ]);
});

test('a furnace heats up with blows of skills and spits fireballs, which wait for somebody in reach', () => {
  hero.correctSkillData = () => skill({ damage: ['calMFDa'] }) as never;
  const passive = field.bear(hero, 'P10842', { calValue: 3, calValue1: 2, Range: 3, calMFDa: 0.5 });
  for (let i = 0; i < 2; i++) field.strike(enemy, hero, { calPDa: 10 });
  field.strike(enemy, hero, { calMCu: 10 });
  deal(null, hero, { calPDa: 10 });
  expect(field.pass(hero, 60, () => field.flying())).toEqual([]);
  field.strike(enemy, hero, { calPDa: 10 });
  expect([passive.getParam().beAttack, passive.getParam().fireNum]).toEqual([0, 2]);

  enemy.setSelectable(false);
  field.pass(hero, 30, () => 0);
  enemy.setSelectable(true);
  const before = field.flying();
  expect(field.pass(hero, 60, () => field.flying() - before)).toEqual([
    [6, 1],
    [18, 2],
  ]);
  field.run(60);
  expect(lost(enemy)).toBe(100);
});

test('dragon blood makes each critical hit heavier than the last', () => {
  field.bear(hero, 'P11002', { calProb: 100 });
  const hits = [0, 0.5, 0, 0].map((draw) => {
    field.draws.暴击 = draw;
    return field.strike(hero, enemy, { calRPDa: 100 });
  });
  expect(hits).toEqual([150, 100, 160, 170]);
});

test('a kirin shares its life with the team', () => {
  hero.basicAttris.HP = 9999;
  mate.battleAttris.curHP = 5000;
  field.bear(hero, 'P11281', { certainProb: 50 });
  field.tell(hero, 'startBattle');
  const { HP, curHP } = mate.battleAttris;
  expect([HP, curHP, hero.getBattleAttris().HP, enemy.getBattleAttris().HP]).toEqual([10499, 5499, 9999, 10000]);
});
