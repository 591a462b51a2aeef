import { beforeEach, describe, expect, test } from 'vitest';
import { BuffField, holds } from '../../../tests/support/buffs';
import { skill } from '../../../tests/support/field';
import { silence } from '../../../tests/support/silence';
import { calObject } from '../../battle/calObject';
import type { heroObject } from '../../battle/heroObject';
import type { BuffApplication } from '../buffRow';

const FOREVER = Number.POSITIVE_INFINITY;

let field: BuffField;
/** Twice as lucky as most */
let giver: heroObject;
/** Half as lucky */
let bearer: heroObject;

beforeEach(silence);
beforeEach(() => {
  field = new BuffField();
  giver = field.hero('ours', 5, 18, { PATT: 1000, MATT: 2000, SPD: 300, LUCK: 400 });
  bearer = field.hero('theirs', 5, 20, {
    curHP: 5000,
    PATT: 800,
    MATT: 600,
    PDEF: 400,
    MDEF: 200,
    SPD: 90,
    LUCK: 100,
  });
});

const changes = () => bearer.getBuffMaster().getTotleAttris();

test.each<[id: number, given: BuffApplication, changes: Record<string, number>, end: number]>([
  [2104, {}, { pHit: -99 }, 93],
  [2104, { layer: 2 }, { pHit: -270 }, 93],
  [2104, { layer: 9 }, { pHit: -468 }, 93],
  [2105, {}, { PDEF: -20, MDEF: -10 }, 93],
  [2105, { buffData: { layer: 3 }, totalTime: 60 }, { PDEF: -60, MDEF: -30 }, 63],
  [2108, { Value: { calProb: 200 } }, { PDEF: -40 }, 93],
  [2108, { Value: { calProb: 200, certainProb: 200 } }, { PDEF: -80 }, 93],
  [2110, { Value: { calProb: 100 }, attri: { SPD: 25 } }, { SPD: -60 }, 93],
  [2110, { attri: { SPD: 25 } }, { SPD: -25 }, 93],
  [2110, {}, { SPD: 0 }, 93],
  [2111, { Value: { calValue: 7, calValue1: 8, calTime: 60 } }, { MDEF: 7, PDEF: 8 }, 63],
  [2111, { Value: { calValue: 7, calValue1: 8, calTime: 60 }, totalTime: 120 }, { MDEF: 7, PDEF: 8 }, 123],
  [2118, { Value: { calProb: 100 } }, { PATT: -200, MATT: -200 }, 93],
  [2119, { Value: { calValue: 7, calTime: 60 }, totalTime: 120 }, { MDEF: 7, PDEF: 7 }, 63],
  [2121, { attri: { MATT: -5, PATT: -6, SPD: -7 } }, { MATT: 5, PATT: 6, SPD: 7 }, FOREVER],
  [2134, { attri: { SPD: 30 } }, { SPD: 30 }, 93],
  [2135, { attri: { SPD: 30, PDEF: -50 }, Value: { totalTime: 60 }, totalTime: 120 }, { SPD: -30, PDEF: 50 }, 63],
  [2136, { attri: { SPD: 30 } }, { SPD: -30 }, 93],
  [2137, { attri: { PATT: 30 }, totalTime: 60 }, { PATT: 30, MATT: 30 }, FOREVER],
  [2138, { Value: { certainProb: 101 } }, { PATT: 81 }, FOREVER],
  [2139, { Value: { certainProb: 101 } }, { MATT: 61 }, FOREVER],
  [2140, { Value: { certainProb: 101 } }, { HP: 1011 }, FOREVER],
  [2141, { Value: { certainProb: 101 } }, { SPD: 10 }, FOREVER],
  [2149, { attri: { PDEF: 30 } }, { PDEF: -30 }, FOREVER],
  [2150, { Value: { calProb: 100, calProb1: 100, calTime: 60 } }, { MATT: 400, PATT: 400, SPD: 18 }, 63],
  [2151, { attri: { PATT: 30 } }, { PATT: 30 }, 93],
  [2152, { Value: { add: 2.25 } }, { HP: 5000, MATT: 300, PATT: 400 }, FOREVER],
  [2154, { Value: { certainProb: 50 } }, { atkRa: -50 }, 93],
  [2155, { Value: { certainProb: 50 }, attri: { pHPReduction: 70 } }, { pHPReduction: 50 }, 93],
  [2155, { Value: {}, attri: { pHPReduction: 70 } }, { pHPReduction: 70 }, 93],
  [2163, { Value: { calProb: 50 } }, { atkRa: -100 }, 93],
  [2165, { attri: { redRa: -50 } }, { redRa: -50 }, FOREVER],
  [2166, { Value: { calProb1: 50 } }, { redRa: 100 }, 93],
  [2167, { attri: { HP: 50 } }, { HP: 50 }, FOREVER],
  [2167, {}, { HP: 1 }, FOREVER],
  [2168, { attri: { LUCK: 1, pCTR: 2, SPD: 3 } }, { LUCK: 1, pCTR: 2, SPD: 3 }, FOREVER],
  [2171, { attri: { LUCK: 50 } }, { LUCK: -50 }, FOREVER],
  [2171, {}, { LUCK: -100 }, FOREVER],
  [
    2175,
    { Value: { calValue: 12.5, calValue1: 3, certainProb: 100, certainProb1: 30 } },
    { SPD: 12, PATT: 80, stealHP: 30 },
    93,
  ],
  [2177, { attri: { MDEF: 30 } }, { MDEF: -30 }, FOREVER],
])('status %i, given with %o', (id, given, expected, end) => {
  field.row(id, { Value: { time: 90, maxLayer: 6, calValue: 100, certainProb: 50 } });
  const before = { ...bearer.battleAttris };
  field.give(giver, bearer, id, given);
  expect(changes()).toEqual(expected);
  const ended = field.pass(bearer, 600, () => holds(bearer, id));
  expect(ended).toEqual(end === FOREVER ? [] : [[end, false]]);
  // What a hit or a range reads without gathering attributes is right again too.
  if (end !== FOREVER) expect(bearer.battleAttris).toEqual(before);
});

test('new hit points are there at once, and so is energy', () => {
  const gained = (id: number, given: BuffApplication) => {
    const before = { ...bearer.battleAttris };
    field.give(giver, bearer, id, given);
    return [bearer.battleAttris.curHP - before.curHP, bearer.battleAttris.EV - before.EV];
  };
  expect(gained(2140, { Value: { certainProb: 100 } })).toEqual([1000, 0]);
  expect(gained(2152, { Value: { add: 1.44 } })).toEqual([2000, 0]);
  expect(gained(2167, { attri: { HP: 50 } })).toEqual([50, 0]);
  expect(gained(2167, { attri: { HP: 60 } })).toEqual([60, 0]);
  expect(gained(2143, { Value: { certainProb: 101 } })).toEqual([0, 606]);
});

describe('given again', () => {
  test('a share is taken of what the first giving left', () => {
    field.row(2105, { Value: { time: 90, certainProb: 500, maxLayer: 6 } });
    field.give(giver, bearer, 2105);
    expect(changes().PDEF).toBe(-200);
    field.give(giver, bearer, 2105);
    expect(changes().PDEF).toBe(-200);
  });

  test('all givers count, each with what it gave last', () => {
    field.row(2136, { Value: { time: 90 } });
    field.give(giver, bearer, 2136, { attri: { SPD: 30 } });
    field.give(bearer, bearer, 2136, { attri: { SPD: -5 } });
    field.give(giver, bearer, 2136, { attri: { SPD: 20 } });
    expect(changes()).toEqual({ SPD: -25 });
  });

  test('any attribute: the first giver sets the amounts, and they run on from one name to the next', () => {
    field.give(giver, bearer, 2000, { attri: { stealHP: 50 } });
    field.give(bearer, bearer, 2000, { attri: { stealHP: 70 } });
    expect(changes()).toEqual({ stealHP: 50 });
    field.give(giver, bearer, 2000, { attri: { stealHP: 10 } });
    expect(changes()).toEqual({ stealHP: 60 });
    field.give(giver, bearer, 2133, { attri: { pCTD: 10, SPD: 5 } });
    expect(changes()).toEqual({ stealHP: 60, pCTD: 10, SPD: 15 });
  });
});

test('a frenzy is spent by hits of normal attacks only', () => {
  field.row(2175, { Value: { time: 90 } });
  field.give(giver, bearer, 2175, { Value: { calValue: 1, calValue1: 2, certainProb: 1, certainProb1: 1 } });
  const strike = (Type: 'normal' | 'energy') => {
    const sent = field.send(bearer, skill({}, {}, {}, { Type }), 'attack', { aimsHero: [giver] });
    calObject.getCalObject().initCal(sent, giver, { damage: { calPDa: 1 } });
    return holds(bearer, 2175);
  };
  expect([strike('normal'), strike('energy'), strike('energy'), strike('normal')]).toEqual([true, true, true, false]);
});

test("a stance follows the giver's, and grows with every giving", () => {
  field.buff('P10121');
  Object.assign(giver.basicAttris, { PDEF: 300, SPD: 200 });
  const given = { Value: { calProb: 200, calProb1: 400 } };
  field.give(giver, bearer, 2126, given);
  expect(changes()).toEqual({});
  giver.addHeroBuff(giver, 'P10121');
  const stance = giver.getBuffMaster().getBuff('P10121')!.getParam();
  field.give(giver, bearer, 2126, given);
  expect(changes()).toEqual({ SPD: 40 });
  stance.dun = 1;
  field.give(giver, bearer, 2126, given);
  field.give(giver, bearer, 2126, given);
  expect(changes()).toEqual({ SPD: 40, PDEF: 60 });
});
