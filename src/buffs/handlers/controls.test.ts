import { beforeEach, expect, test } from 'vitest';
import { BuffField, holds } from '../../../tests/support/buffs';
import { silence } from '../../../tests/support/silence';
import type { heroObject } from '../../battle/heroObject';
import { handlers } from '.';

let field: BuffField;
let giver: heroObject;
let bearer: heroObject;

beforeEach(silence);
beforeEach(() => {
  field = new BuffField();
  giver = field.hero('ours', 5, 18);
  bearer = field.hero('theirs', 5, 20);
});

test.each([
  [2106, 'frezze', true],
  [2107, 'dizzy', true],
  [2115, 'isConfusion', true],
  [2147, 'isfear', true],
  [2176, 'banEnergy', true],
  [2156, 'selectable', false],
] as const)('status %i holds %s for its time', (id, control, held) => {
  field.row(id, { Value: { time: 90 } });
  field.give(giver, bearer, id, { totalTime: 60 });
  expect(bearer[control]).toBe(held);
  expect(field.pass(bearer, 90, () => `${bearer[control]} ${holds(bearer, id)}`)).toEqual([[63, `${!held} false`]]);
  field.give(giver, bearer, id);
  bearer.getBuffMaster().getBuff(id)!.delSelf();
  expect(bearer[control]).toBe(!held);
});

test('whoever resists a control bears no status, and one held before ends', () => {
  field.row(2107, { Value: { time: 90 } });
  let isResisting = false;
  handlers.Resist = {
    beforeControl(_buff, { heroObject, BuffParam }) {
      heroObject.setTempConotrollSuccess(!isResisting);
      BuffParam!.buffTotalTimes += 30;
    },
  };
  bearer.getBuffMaster().addBuff(bearer, { GSID: 1, Name: '', Handle: 'Resist', OnEvent: ['beforeControl'] });
  field.give(giver, bearer, 2107);
  expect(field.pass(bearer, 60, () => bearer.dizzy)).toEqual([]);
  field.give(giver, bearer, 2107);
  expect(field.pass(bearer, 150, () => bearer.dizzy)).toEqual([[123, false]]);
  field.give(giver, bearer, 2107);
  isResisting = true;
  field.give(giver, bearer, 2107);
  expect([bearer.dizzy, holds(bearer, 2107)]).toEqual([false, false]);
});

test('a taunt draws the enemies around its giver, until it ends by itself', () => {
  const enemies = [
    [5, 20],
    [9, 18],
    [10, 18],
    [6, 20],
  ].map(([x, y]) => field.hero('theirs', x, y));
  enemies[3].dieLogic(false);
  const targets = () => enemies.map((hero) => hero.param.setPriorTarget ?? null);
  const mate = field.hero('ours', 1, 1);
  field.give(giver, mate, 2129, { Value: { calTime: 60 }, buffData: { time: 'calTime' }, totalTime: 300 });
  expect(targets()).toEqual([mate, mate, null, null]);
  enemies[0].purify();
  for (const enemy of enemies) field.pass(enemy, 63, () => 0);
  expect(targets()).toEqual([mate, null, null, null]);
  expect(field.pass(mate, 90, () => holds(mate, 2129))).toEqual([[63, false]]);
});

test.each([
  [2114, 63],
  [2116, 123],
  [2173, 123],
  [2120, undefined],
])('mark %i lasts %s frames', (id, end) => {
  field.row(id, { Value: { time: 90, maxLayer: 3 } });
  field.give(giver, bearer, id, { Value: { calTime: 60 }, totalTime: 120 });
  expect(field.pass(bearer, 300, () => holds(bearer, id))).toEqual(end ? [[end, false]] : []);
});
