import { beforeEach, expect, test } from 'vitest';
import { BuffField, lost } from '../../../../tests/support/buffs';
import { skill } from '../../../../tests/support/field';
import { silence } from '../../../../tests/support/silence';
import type { heroObject } from '../../../battle/heroObject';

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

test('a nightmare frightens those around its victim by chance', () => {
  const other = field.hero('theirs', 6, 20);
  const victims = [7, 8].map((x) => field.hero('theirs', x, 20, { curHP: 1 }));
  field.bear(hero, 'P10832', { calProb: 500, calTime: 90, Range: 3 });
  field.draws.未知恐惧 = 0.5;
  field.strike(hero, victims[0]!, { calRPDa: 10 });
  expect(other.isfear).toBe(false);
  field.draws.未知恐惧 = 0.49;
  field.strike(hero, victims[1]!, { calRPDa: 10 });
  expect([other.isfear, enemy.isfear]).toEqual([true, true]);
});

test('an avenger grows with each teammate that falls while he lives', () => {
  hero.basicAttris.PATT = hero.battleAttris.PATT = 105;
  field.bear(hero, 'P10901', { calProb: 50, calProb1: 100, calProb2: 100 });
  const strength = () => [hero.battleAttris.pCTR, hero.battleAttris.pCTD, hero.battleAttris.PATT];
  enemy.dieLogic();
  expect(strength()).toEqual([0, 1500, 105]);
  mate.dieLogic();
  field.hero('ours', 7, 18).dieLogic();
  expect(strength()).toEqual([100, 1700, 125]);
  hero.dieLogic();
  expect(strength()).toEqual([100, 1700, 125]);
});

test('an ascetic gives up hit points for good to be healed, then rests', () => {
  field.bear(hero, 'P10904', { calTime: 60, certainProb: 400, calMDa: 30, calMDa1: 8 });
  const life = () => [hero.battleAttris.HP, hero.battleAttris.curHP];
  field.strike(enemy, hero, { calRPDa: 5900 });
  expect(life()).toEqual([10000, 4100]);
  field.strike(enemy, hero, { calRPDa: 100 });
  expect(life()).toEqual([7500, 4800]);
  field.strike(enemy, hero, { calRPDa: 3000 });
  field.pass(hero, 57, () => 0);
  field.strike(enemy, hero, { calRPDa: 100 });
  expect(life()).toEqual([7500, 1700]);
  field.pass(hero, 3, () => 0);
  field.strike(enemy, hero, { calRPDa: 100 });
  expect(life()).toEqual([5625, 2400]);
});

test('imps poke along with other imps around, and draw at every skill that anybody begins', () => {
  for (const imp of [hero, mate]) imp.heroID = '10921';
  const [stranger, distant] = [4, 12].map((x) => field.hero('ours', x, 18));
  distant!.heroID = '10921';
  hero.NSkill = skill({ damage: ['calPDa'] }, { calPDa: 1 });
  field.bear(hero, 'P10921', { calProb: 0.4, Range: 3 });
  field.draws['小恶魔 被动'] = 0.4;
  for (const one of [hero, stranger!, distant!, enemy]) field.cast(one, false, [enemy]);
  field.cast(mate, false, []);
  expect([field.flying(), field.drawn.length]).toEqual([0, 5]);
  field.cast(mate, false, [enemy]);
  field.draws['小恶魔 被动'] = 0.41;
  field.cast(mate, false, [enemy]);
  expect(field.flying()).toBe(1);
  field.run(30);
  expect(lost(enemy)).toBe(100);
});

test('mirror cuts bring true damage before each further hit', () => {
  field.row(2173, { Value: { maxLayer: 10, time: 600 } });
  hero.getSummonHeroData = () => ({}) as never;
  field.bear(hero, 'P11042', { calPDa: 0.1 });
  expect(field.strike(hero, enemy, { calRPDa: 100 })).toBe(100);
  for (let i = 0; i < 3; i++) field.give(hero, enemy, 2173);
  expect(field.strike(hero, enemy, { calRPDa: 100 })).toBe(131);
});
