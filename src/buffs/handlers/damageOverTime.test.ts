import { beforeEach, describe, expect, test } from 'vitest';
import { BuffField, holds, lost } from '../../../tests/support/buffs';
import { skill } from '../../../tests/support/field';
import { silence } from '../../../tests/support/silence';
import { calObject } from '../../battle/calObject';
import type { heroObject } from '../../battle/heroObject';

let field: BuffField;
let giver: heroObject;
let bearer: heroObject;

beforeEach(silence);
beforeEach(() => {
  field = new BuffField();
  giver = field.hero('ours', 5, 18);
  bearer = field.hero('theirs', 5, 20, { PDEF: 1000, MDEF: 3000, curHP: 9000 });
});

describe('at intervals', () => {
  const times = { Value: { intervalTime: 60, time: 150 } };

  test.each([
    [2101, 'calPDa', 50],
    [2102, 'calRMDa', 100],
    [2103, 'calMPDa', 25],
    [2122, 'calMFDa', 25],
    [2158, 'calMPDa', 25],
    [2109, 'calMDa', -100],
  ])('status %i turns %s into %i lost hit points', (id, kind, loss) => {
    field.row(id, times);
    field.give(giver, bearer, id, { damage: { [kind]: 100 }, Value: { certainProb1: 0, calValue: 0 } });
    const seen = field.pass(bearer, 300, () => (holds(bearer, id) ? lost(bearer) : 'over'));
    expect(seen).toEqual([
      [60, 1000 + loss],
      [120, 1000 + 2 * loss],
      [180, 'over'],
    ]);
  });

  test('all who gave it strike as one', () => {
    field.row(2101, times);
    field.give(giver, bearer, 2101, { damage: { calPDa: 11 } });
    field.give(bearer, bearer, 2101, { damage: { calPDa: 5 } });
    expect(bearer.getBuffMaster().getBuff(2101)!.getParam().calPDa).toBe(16);
    expect(field.pass(bearer, 60, () => lost(bearer))).toEqual([[60, 1008]]);
  });

  test('given again before an interval ends, it never strikes', () => {
    field.row(2101, times);
    for (let i = 0; i < 5; i++) {
      field.give(giver, bearer, 2101, { damage: { calPDa: 100 } });
      expect(field.pass(bearer, 57, () => lost(bearer))).toEqual([]);
    }
  });

  test('a plague also makes unlucky and hard to heal, as long as it lasts', () => {
    field.row(2158, times);
    field.give(giver, bearer, 2158, { damage: { calMPDa: 1 }, Value: { certainProb1: 300, calValue: 40 } });
    expect(bearer.battleAttris).toMatchObject({ pHPReduction: 300, LUCK: 160 });
    bearer.purify();
    expect(bearer.battleAttris).toMatchObject({ pHPReduction: 0, LUCK: 200 });
  });
});

test('a fire leaps from the dead to the teammates beside, with all its strength and time', () => {
  field.row(2122, { Value: { intervalTime: 60, time: 300 } });
  const beside = field.hero('theirs', 6, 20);
  const hidden = field.hero('theirs', 4, 20);
  const away = field.hero('theirs', 7, 20);
  hidden.setSelectable(false);
  field.give(giver, bearer, 2122, { damage: { calMFDa: 10 }, totalTime: 90 });
  field.give(away, bearer, 2122, { damage: { calMFDa: 5 } });
  bearer.dieLogic();
  expect([beside, hidden, away].map((hero) => holds(hero, 2122))).toEqual([true, false, false]);
  expect(field.given(beside, '2122')).toMatchObject({ damage: { calMFDa: 15 }, totalTime: 90 });
  expect(beside.getBuffMaster().getBuff(2122)!.getFrom()).toBe(giver);
});

describe('a chill', () => {
  beforeEach(() => {
    field.row(2127, { Value: { intervalTime: 60, time: 120 } });
    field.row(2106, { Value: { time: 30 } });
    const roles = { frezze: 'calProb', beAttack: 'calProb1', breakArmor: 'calProb2', totalTime: 'calTime' };
    const Value = { calProb: 300, calProb1: 600, calProb2: 200, calTime: 45 };
    field.give(giver, bearer, 2127, { Value, buffData: { param: roles }, totalTime: 900 });
  });

  test('may freeze at each interval', () => {
    field.draws['寒气 冻结'] = 0.3;
    expect(field.pass(bearer, 60, () => holds(bearer, 2106))).toEqual([]);
    field.draws['寒气 冻结'] = 0.299;
    expect(field.pass(bearer, 60, () => holds(bearer, 2106))).toEqual([[60, true]]);
    expect(field.pass(bearer, 60, () => holds(bearer, 2127))).toEqual([[60, false]]);
  });

  test('breaks armour at physical blows of skills, and draws for no others', () => {
    const struckWith = (kind: string) => {
      const sent = field.send(giver, skill({}), 'attack', { aimsHero: [bearer] });
      calObject.getCalObject().initCal(sent, bearer, { damage: { [kind]: 1 } });
      return field.drawn.splice(0).filter((label) => label === '寒气 破甲').length;
    };
    expect([struckWith('calMDa'), holds(bearer, 2108)]).toEqual([0, false]);
    expect([struckWith('calPDa'), holds(bearer, 2108)]).toEqual([1, true]);
    expect(bearer.battleAttris.PDEF).toBe(800);
    expect(field.given(bearer, '2108')).toMatchObject({ totalTime: 45 });
  });
});

describe('true damage that grows', () => {
  test('begins late, gains levels up to a limit, and passes shields', () => {
    field.row(2161, {
      Value: { startTime: 60, intervalTime: 30, addTime: 60, levelLimit: 2, certainProb: 10 },
    });
    bearer.addShield(bearer, 99999);
    field.give(bearer, bearer, 2161);
    expect(field.pass(bearer, 230, () => lost(bearer))).toEqual([
      [93, 1100],
      [123, 1300],
      [153, 1500],
      [183, 1700],
      [213, 1900],
    ]);
  });

  test('has no limit for the short-lived, and its first stage is one frame shorter', () => {
    field.row(2172, { Value: { intervalTime: 57 } });
    field.give(bearer, bearer, 2172, { Value: { calTime1: 60, certainProb1: 10 } });
    expect(field.pass(bearer, 240, () => lost(bearer))).toEqual([
      [60, 1200],
      [117, 1400],
      [174, 1700],
      [231, 2100],
    ]);
  });

  test('kills without a word to any buff', () => {
    field.row(2122, { Value: { intervalTime: 600, time: 600 } });
    field.row(2172, { Value: { intervalTime: 0 } });
    const beside = field.hero('theirs', 6, 20);
    field.give(giver, bearer, 2122, { damage: { calMFDa: 10 } });
    field.give(bearer, bearer, 2172, { Value: { calTime1: 60, certainProb1: 900 } });
    field.pass(bearer, 3, () => 0);
    expect([bearer.getIsDead(), holds(beside, 2122)]).toEqual([true, false]);
    field.pass(bearer, 3, () => 0);
    expect(bearer.battleAttris.curHP).toBe(0);
  });
});
