import { beforeEach, describe, expect, test, vi } from 'vitest';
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
  hero = field.hero('ours', 5, 17, { PDEF: 100, curHP: 5000 }, 2);
  mate = field.hero('ours', 6, 16);
  enemy = field.hero('theirs', 5, 20);
});

test.each([
  ['north', 16],
  ['south', 19],
] as const)('facing %s, one guards a teammate in front with the shield, else it fights with the sword', (face, row) => {
  hero.heroFace = face;
  field.battle.judgeIsCanPutHero({ x: 6, y: row }, 1, mate);
  const passive = field.bear(hero, 'P10121', { calValue: 10, calValue1: 3, calValue3: 20, calValue4: 2 });
  const stance = () => [passive.getParam().dun, hero.battleAttris.PDEF, hero.battleAttris.SPD];
  field.tell(hero, 'beforeBattle');
  expect(stance()).toEqual([1, 130, 90]);
  field.battle.judgeIsCanPutHero({ x: 7, y: row }, 1, mate);
  expect(stance()).toEqual([1, 130, 90]);
  field.cast(hero);
  expect(stance()).toEqual([0, 80, 140]);
});

test('one draws life from every death but its own, once more for each wave that it lived through', () => {
  hero.basicAttris.MATT = 55;
  field.bear(hero, 'P10102', { calMDa: 1.5 });
  enemy.dieLogic();
  expect(lost(hero)).toBe(5000 - 82);
  field.bear(hero, 'P10102');
  mate.dieLogic();
  expect(lost(hero)).toBe(5000 - 82 * 3);
  hero.dieLogic();
  expect(hero.battleAttris.curHP).toBe(0);
});

test('an amulet costs magic, and its protection fades step by step', () => {
  field.bear(hero, 'P10103', { certainProb: 155, certainProb1: 300, certainProb2: 50, calTime: 60, calValue: 2 });
  field.tell(hero, 'initHero');
  expect([hero.battleAttris.MATT, hero.battleAttris.redRa]).toEqual([85, 700]);
  expect(field.pass(hero, 600, () => hero.battleAttris.redRa)).toEqual([
    [60, 750],
    [120, 800],
  ]);
});

describe('a lone fighter', () => {
  const Value = { calProb: 300, calProb1: 200, calProb2: 500 };

  test('strikes harder without a teammate beside it, and turns excess chance into damage', () => {
    const criticals = () => `${hero.battleAttris.pCTR} ${hero.battleAttris.pCTD}`;
    field.bear(hero, 'P10104', Value);
    expect(field.pass(hero, 60, criticals)).toEqual([]);
    mate.dieLogic(false);
    expect(field.pass(hero, 60, criticals)).toEqual([[60, '300 1700']]);
    hero.basicAttris.pCTR = 900;
    field.pass(hero, 60, criticals);
    expect(criticals()).toBe('1000 1800');
  });

  test('follows up marks with normal attacks', () => {
    field.row(2116, { Value: { prob: 0.5, maxLayer: 9, time: 600 } });
    field.bear(hero, 'P10104', Value);
    expect(field.strike(hero, enemy, { calPDa: 10 })).toBe(10);
    for (let i = 0; i < 3; i++) field.give(hero, enemy, 2116);
    expect(field.strike(hero, enemy, { calPDa: 10 })).toBe(160);
    expect(field.strike(hero, enemy, { calPDa: 10 }, { Type: 'energy' })).toBe(10);
  });
});

describe('the undying', () => {
  test('rise again once in a while', () => {
    const passive = field.bear(hero, 'P10105', { calProb: 333, calTime: 100 });
    Object.assign(hero.basicAttris, { ESCost: 1001 });
    field.give(enemy, hero, 2101);
    field.strike(enemy, hero, { calRPDa: 99999 });
    const { curHP, EV, actionValue } = hero.battleAttris;
    expect([curHP, EV, actionValue, hero.getIsRESURRECTING()]).toEqual([3330, 333, 19980, true]);
    expect(field.pass(hero, 150, () => passive.getParam().isReady)).toEqual([[102, true]]);
    passive.getParam().isReady = false;
    hero.dieLogic();
    expect(hero.getIsDead()).toBe(true);
  });

  test('deal true damage by their own hit points only up to a share that the skill names', () => {
    field.bear(hero, 'P10105');
    hero.basicAttris.HP = 9999;
    expect(field.strike(hero, enemy, { calRPDa: 5000, calPDa: 5000 }, { Value: { calProb1: 50 } })).toBe(5500);
    expect(field.strike(hero, enemy, { calRPDa: 100 })).toBe(100);
  });
});

test('frost in the blood fills the energy by chance, when its time is exceeded', () => {
  field.bear(hero, 'P10112', { calTime: 60, calProb: 500 });
  field.draws.冰霜血脉 = 0.4;
  expect(field.pass(hero, 120, () => hero.battleAttris.EV)).toEqual([[63, 6000]]);
  field.draws.冰霜血脉 = 0.5;
  expect(field.pass(hero, 60, () => hero.battleAttris.EV)).toEqual([]);
});

test('a second shield gives heart', () => {
  field.row(2137, {});
  hero.basicAttris.MATT = 99;
  field.bear(hero, 'P10123', { calProb: 500, calMDa: 0.5, calTime: 240 });
  mate.addShield(hero, 100);
  expect(field.drawn).toEqual([]);
  field.draws.护盾鼓舞 = 0.51;
  mate.addShield(hero, 1);
  expect(mate.battleAttris.PATT).toBe(100);
  field.draws.护盾鼓舞 = 0.5;
  mate.addShield(hero, 1);
  expect([mate.battleAttris.PATT, field.given(mate, '2137')]).toEqual([
    149,
    expect.objectContaining({ totalTime: 240 }),
  ]);
  expect(field.drawn).toEqual(['护盾鼓舞', '护盾鼓舞']);
});

test('a light foot dodges more; a dodged hit leaves its action as it is', () => {
  const passive = field.bear(hero, 'P10132', { calProb: 150, calValue: 100 });
  field.draws.闪避 = 0;
  expect([field.strike(enemy, hero, { calPDa: 10 }), hero.getBattleAttris().pDoge]).toEqual([0, 150]);
  expect([passive.getParam().actionValue, hero.battleAttris.actionValue]).toEqual([100, 0]);
});

test('fireworks are laid by until the next energy skill; their maker hides in between', () => {
  hero.heroData = { s: [1, 3, 1] } as never;
  hero.NSkill = skill({}, { calValue: 2 });
  const learnt = vi.fn(() => skill({}) as never);
  hero.correctSkillData = learnt;
  const passive = field.bear(hero, 'P10143', { calTime: 60 });
  const { times, lastTimes } = passive.getParam();
  expect([times, lastTimes, learnt.mock.calls]).toEqual([0, 0, [['BSkill', 3, 'B00010']]]);
  const isSeen = () => hero.isSelectable();
  const count = () => [passive.getParam().times, passive.getParam().lastTimes];

  field.cast(hero);
  field.cast(hero);
  expect(field.pass(hero, 120, isSeen)).toEqual([[93, false]]);
  field.cast(hero, true);
  field.cast(hero);
  field.cast(hero, true);
  expect([count(), isSeen()]).toEqual([[6, 6], false]);
  field.strike(hero, enemy, { calPDa: 1 });
  expect(isSeen()).toBe(true);
  field.cast(hero);
  expect(field.pass(hero, 120, isSeen)).toEqual([[93, false]]);
  expect(count()).toEqual([2, 6]);

  field.cast(hero, true);
  passive.getParam().inUnChoose = true;
  expect(field.pass(hero, 330, isSeen)).toEqual([[303, true]]);

  field.strike(hero, enemy, { calPDa: 1 });
  for (const shy of [hero, mate, enemy]) shy.setSelectable(false);
  const seen = () => [hero, mate, enemy].filter((each) => each.isSelectable()).length;
  expect(field.pass(hero, 330, seen)).toEqual([[303, 1]]);
  expect(isSeen()).toBe(true);

  enemy.dieLogic();
  for (const shy of [hero, mate]) shy.setSelectable(false);
  expect(field.pass(hero, 600, isSeen)).toEqual([]);
});
