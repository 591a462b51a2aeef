import { beforeEach, expect, test } from 'vitest';
import { BuffField, holds, lost } from '../../../tests/support/buffs';
import { skill } from '../../../tests/support/field';
import { silence } from '../../../tests/support/silence';
import type { heroObject } from '../../battle/heroObject';

let field: BuffField;
let giver: heroObject;
let bearer: heroObject;

beforeEach(silence);
beforeEach(() => {
  field = new BuffField();
  giver = field.hero('ours', 3, 18);
  bearer = field.hero('ours', 5, 18, { MATT: 105, curHP: 5000 });
});

test('a trance heals and shelters its bearer, while the giver stands still', () => {
  const held = () => [giver.canAttack, giver.silent, giver.imprison];
  field.row(2146, { Value: { intervalTime: 60 } });
  field.give(giver, bearer, 2146, { Value: { calTime: 120, certainProb: 300, calMCu: 1.5 }, totalTime: 600 });
  expect([...held(), bearer.battleAttris.redRa]).toEqual([true, true, true, 700]);
  expect(field.pass(bearer, 180, () => 5000 - lost(bearer))).toEqual([
    [60, 157],
    [120, 314],
  ]);
  expect([...held(), bearer.battleAttris.redRa, holds(bearer, 2146)]).toEqual([false, false, false, 1000, false]);
});

test('a ring of frost wounds the enemies around, and slows those that survive by their speed before it', () => {
  field.row(2148, { Value: { intervalTime: 60 } });
  field.row(2110, { Value: { time: 600 } });
  const near = field.hero('theirs', 7, 18, { SPD: 99 });
  const weak = field.hero('theirs', 5, 20, { curHP: 1 });
  const far = field.hero('theirs', 8, 18);
  near.setSelectable(false);
  field.give(giver, bearer, 2148, { Value: { calTime: 120, Range1: 2, calMIDa: 2.5, calProb: 500 } });
  expect(field.pass(bearer, 240, () => lost(near))).toEqual([
    [60, 262],
    [120, 524],
  ]);
  expect([near.battleAttris.SPD, holds(near, 2110), holds(weak, 2110)]).toEqual([74, true, false]);
  expect([weak.getIsDead(), lost(far), holds(bearer, 2148)]).toEqual([true, 0, false]);
});

test('a sanctuary is first a wall, then heals by hits of the skill', () => {
  giver.correctSkillData = () => skill({}) as never;
  field.row(2111, { Value: {} });
  const mate = field.hero('ours', 5, 17, { curHP: 1000 });
  const far = field.hero('ours', 12, 18);
  field.give(giver, bearer, 2112, { Value: { calTime: 60, calTime1: 120, Range: 3, calValue: 10.5, calMCu: 2 } });
  expect([giver, bearer, mate, far].map((hero) => hero.battleAttris.PDEF)).toEqual([31, 31, 31, 0]);
  expect(field.pass(bearer, 57, () => giver.canAttack)).toEqual([]);
  expect(giver.canAttack).toBe(true);
  field.drawn.length = 0;
  expect(field.pass(bearer, 150, () => mate.battleAttris.curHP)).toEqual([
    [60, 1210],
    [120, 1420],
  ]);
  expect([giver.canAttack, far.battleAttris.curHP, holds(bearer, 2112)]).toEqual([false, 10000, false]);
  expect(field.drawn.filter((label) => label === '暴击')).toHaveLength(6);
  expect(field.flying()).toBe(6);
});
