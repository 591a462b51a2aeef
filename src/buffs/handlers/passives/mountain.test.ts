import { beforeEach, expect, test, vi } from 'vitest';
import { BuffField, holds, lost } from '../../../../tests/support/buffs';
import { skill } from '../../../../tests/support/field';
import { silence } from '../../../../tests/support/silence';
import type { heroObject } from '../../../battle/heroObject';
import { cfgMgr } from '../../../core/cfgMgr';

let field: BuffField;
let hero: heroObject;
let enemy: heroObject;

beforeEach(silence);
beforeEach(() => {
  field = new BuffField();
  hero = field.hero('ours', 5, 18, { MATT: 101 });
  enemy = field.hero('theirs', 5, 20, { PDEF: 100 });
});

test('a pickaxe breaks armour by chance, even where it missed', () => {
  field.bear(hero, 'P10501', { calProb1: 500, calProb: 300, calTime: 90 });
  Object.assign(field.draws, { '被动 削甲': 0.5, 闪避: -1 });
  field.strike(hero, enemy, { calPDa: 10 });
  expect(holds(enemy, 2108)).toBe(false);
  field.draws['被动 削甲'] = 0.49;
  expect(field.strike(hero, enemy, { calPDa: 10 })).toBe(0);
  expect(enemy.battleAttris.PDEF).toBe(70);
  expect(field.pass(enemy, 120, () => holds(enemy, 2108))).toEqual([[93, false]]);
});

test('a gun is loaded again and again; the next normal attack fires it, energy skills do not', () => {
  const common = { ...skill({}), level: 4 };
  const explosive = skill({});
  hero.NSkill = common;
  const learn = vi.fn(() => explosive as never);
  hero.correctSkillData = learn;
  field.bear(hero, 'P10502', { calTime: 60 });
  expect(learn.mock.calls).toEqual([['BSkill', 4, 'B00001']]);
  const aim = () => {
    hero.calEvent('onBeforeSkill', { heroObject: hero });
    return hero.getNSkill();
  };
  field.pass(hero, 57, () => 0);
  expect(aim()).toBe(common);
  field.pass(hero, 3, () => 0);
  field.cast(hero, true);
  expect(aim()).toBe(explosive);
  field.cast(hero);
  expect(aim()).toBe(common);
});

test('a wall of shields rises for all who stand around', () => {
  const near = field.hero('ours', 8, 18);
  const hidden = field.hero('ours', 5, 16);
  const distant = field.hero('ours', 9, 18);
  hidden.setSelectable(false);
  hero.basicAttris.addRange = 1;
  hero.getBattleAttris();
  field.bear(hero, 'P10632', { calValue: 2, calMDa: 1.5 });
  field.tell(hero, 'beforeBattle');
  expect([hero, near, hidden, distant, enemy].map((one) => one.getBuffMaster().getAllShield())).toEqual([
    152, 152, 152, 0, 0,
  ]);
});

test('a machine repairs itself by what it dealt', () => {
  hero.battleAttris.curHP = 5000;
  field.bear(hero, 'P10702', { calProb: 500 });
  expect(hero.battleAttris.pDoge).toBe(500);
  field.draws.源动机体 = 0.5;
  field.strike(hero, enemy, { calRPDa: 100 });
  expect(hero.battleAttris.curHP).toBe(5000);
  field.draws.源动机体 = 0.49;
  field.strike(hero, enemy, { calRPDa: 100, calRMDa: 20 });
  expect(hero.battleAttris.curHP).toBe(5120);
});

test('thunder strikes who calls it, and gives energy', () => {
  field.bear(hero, 'P10803', { certainProb: 500, calMTDa: 2, calProb: 101 });
  Object.assign(hero.basicAttris, { LUCK: 100 });
  field.draws.万引天雷 = 0.49;
  hero.getBattleAttris();
  expect(field.pass(hero, 60, () => `${lost(hero)} ${hero.battleAttris.EV}`)).toEqual([[60, '202 303']]);
  field.draws.万引天雷 = 0.5;
  expect(field.pass(hero, 60, () => lost(hero))).toEqual([]);
});

test.each([
  [[1, 1, 2], 150, 100],
  [[2, 3], 100, 150],
  [[3], 125, 125],
])('armour against enemies of the kinds %s', (types, PDEF, MDEF) => {
  cfgMgr.jsonData.Heroes = Object.fromEntries(types.map((bType, i) => [i, { bType } as never]));
  enemy.dieLogic(false);
  enemy.heroID = '0';
  types.forEach((_, i) => (field.hero('theirs', 5 + i, 22).heroID = String(i)));
  Object.assign(hero.basicAttris, { PDEF: 100, MDEF: 100 });
  field.bear(hero, 'P11131', { calProb: 500 });
  field.tell(hero, 'beforeBattle');
  expect([hero.battleAttris.PDEF, hero.battleAttris.MDEF]).toEqual([PDEF, MDEF]);
});
