import { beforeEach, describe, expect, test, vi } from 'vitest';
import { BuffField, holds, lost } from '../../../tests/support/buffs';
import { skill } from '../../../tests/support/field';
import { silence } from '../../../tests/support/silence';
import { calBuffObject } from '../../battle/calBuffObject';
import type { DamageRecord } from '../../battle/damage';
import type { heroObject } from '../../battle/heroObject';
import { handlers } from '.';

let field: BuffField;
/** Twice as lucky as most */
let giver: heroObject;
let bearer: heroObject;
let attacker: heroObject;

beforeEach(silence);
beforeEach(() => {
  field = new BuffField();
  giver = field.hero('theirs', 3, 20, { LUCK: 400, curHP: 5000 });
  bearer = field.hero('theirs', 5, 20, { curHP: 5000 });
  attacker = field.hero('ours', 5, 18);
});

/** A hit of a skill on the bearer; answers the hit points that it cost. */
const strike = (damage: DamageRecord): number => field.strike(attacker, bearer, damage);

/** Damage of a buff, for which nobody stands. */
function hurt(damage: DamageRecord): number {
  const before = lost(bearer);
  calBuffObject.getCalBuffObject().initCalBuff(null, bearer, { damage });
  return lost(bearer) - before;
}

describe('invincibility', () => {
  beforeEach(() => {
    field.row(2113, { Value: { time: 90 } });
    field.give(giver, bearer, 2113);
  });

  test('voids all damage but no heals, for its time', () => {
    expect([strike({ calPDa: 100, calMCu: 30, calRMDa: 100 }), hurt({ calMPDa: 100 })]).toEqual([-30, 0]);
    field.pass(bearer, 93, () => 0);
    expect(hurt({ calMPDa: 100 })).toBe(100);
  });

  test('that comes in the middle of a deadly blow leaves one hit point, and the rest of the blow does nothing', () => {
    bearer.getBuffMaster().getBuff(2113)!.delSelf();
    handlers.Rescue = { onBeHurting: () => field.give(giver, bearer, 2113) };
    bearer.getBuffMaster().addBuff(bearer, { GSID: 1, Name: '', Handle: 'Rescue', OnEvent: ['onBeHurting'] });
    strike({ calPDa: 99999, calMDa: 100 });
    expect([bearer.getIsAlive(), bearer.battleAttris.curHP]).toEqual([true, 1]);
  });
});

test('a link sends a part of each blow of a skill to its giver', () => {
  field.row(2123, { Value: { intervalTime: 90 } });
  field.give(giver, bearer, 2123, { Value: { prob: 300 }, totalTime: 300 });
  const shared = (blow: () => number) => {
    const before = lost(giver);
    return [blow(), lost(giver) - before];
  };
  expect(shared(() => strike({ calPDa: 1001 }))).toEqual([701, 300]);
  expect(shared(() => strike({ calMCu: 100 }))).toEqual([-100, 0]);
  expect(shared(() => hurt({ calMPDa: 100 }))).toEqual([100, 0]);
  expect(field.pass(bearer, 120, () => holds(bearer, 2123))).toEqual([[90, false]]);
  field.give(giver, bearer, 2123, { Value: { prob: 2000 } });
  expect(shared(() => strike({ calPDa: 100 }))).toEqual([0, 100]);
});

test('a block takes its share of heavy blows, one layer each', () => {
  field.row(2164, { Value: { maxLayer: 9 } });
  field.give(giver, bearer, 2164, { Value: { certainProb: 50, calProb: 150 }, buffData: { layer: 2 } });
  expect([strike({ calPDa: 499 }), strike({ calPDa: 501 }), hurt({ calMPDa: 500 })]).toEqual([499, 351, 350]);
  expect([holds(bearer, 2164), strike({ calPDa: 500 })]).toEqual([false, 500]);
});

test('thorns answer each kind of damage of a skill, until a heal', () => {
  bearer.basicAttris.MATT = 55;
  field.give(giver, bearer, 2174, { Value: { totalTime: 60, calMSDa: 0.5 }, totalTime: 300 });
  const answered = (blow: () => number) => {
    const before = lost(attacker);
    blow();
    return lost(attacker) - before;
  };
  expect(answered(() => strike({ calPDa: 1, calMDa: 1 }))).toBe(54);
  expect(answered(() => strike({ calMCu: 1, calMDa: 1 }))).toBe(0);
  expect(answered(() => hurt({ calMPDa: 1 }))).toBe(0);
  expect(field.pass(bearer, 90, () => holds(bearer, 2174))).toEqual([[63, false]]);
});

test('a shield by the hit points before the battle, and the price of a skill', () => {
  field.give(giver, bearer, 2142, { Value: { certainProb: 101 } });
  expect(bearer.getBuffMaster().getAllShield()).toBe(1011);
  bearer.ESkill = skill({}, { certainProb: 55 });
  field.give(giver, bearer, 2157, { buffData: { param: { HP: 'certainProb' } } });
  expect([lost(giver), lost(bearer), holds(bearer, 2157)]).toEqual([5550, 5000, false]);
});

test('a burst at death strikes the teammates around: first all by magic, then all by might', () => {
  field.row(2162, { Value: { time: 300 } });
  const mate = field.hero('theirs', 7, 20);
  const far = field.hero('theirs', 9, 20);
  const blows: string[] = [];
  for (const hero of [giver, mate]) {
    vi.spyOn(hero, 'updateHP').mockImplementation((_hit, change) => {
      blows.push(`${hero === giver ? 'giver' : 'mate'} ${change}`);
      return false;
    });
  }
  bearer.basicAttris.MATT = 1000;
  field.give(giver, bearer, 2162, { Value: { calProb: 250, calPDa: 1.255, Range: 2 } });
  bearer.dieLogic();
  expect(blows).toEqual(['giver -500', 'mate -500', 'giver -125', 'mate -125']);
  expect(lost(far)).toBe(0);
});

test('lurking thunder strikes at energy skills by chance, as long as its giver lives', () => {
  giver.heroData = { s: [1, 1, 4] } as never;
  const learnt = vi.fn(() => skill({}) as never);
  giver.correctSkillData = learnt;
  field.give(giver, bearer, 2170, { Value: { calProb: 250 } });
  expect(learnt).toHaveBeenCalledWith('BSkill', 4, 'B00011');
  const cast = (isEnergy: boolean, draw: number) => {
    bearer.getIsInESkill = () => isEnergy;
    field.draws.蛰伏之雷 = draw;
    field.drawn.length = 0;
    const before = field.flying();
    bearer.getBuffMaster().calBuffOnEvent('onDoSkill', { heroObject: bearer, targets: [] });
    return [field.flying() - before, field.drawn.length];
  };
  expect([cast(true, 0.49), cast(true, 0.5), cast(false, 0)]).toEqual([
    [1, 1],
    [0, 1],
    [0, 0],
  ]);
  giver.dieLogic(false);
  expect(cast(true, 0)).toEqual([0, 0]);
});

describe('a charged barrier', () => {
  const Value = { calTime: 60, calTime1: 60, calValue: 1000, calProb1: 500, calProb2: 250, certainProb: 200 };

  test('counts each blow as far as it is resolved, then turns it into a shield and into attack', () => {
    Object.assign(bearer.basicAttris, { PATT: 1000, MATT: 100 });
    field.give(giver, bearer, 2117, { Value });
    expect([strike({ calPDa: 300, calMCu: 50 }), hurt({ calMPDa: 100 })]).toEqual([100, 50]);
    // 150 at the damage and once more at the heal; of buffs, what they dealt before the defence.
    expect(bearer.getBuffMaster().getBuff(2117)!.getParam().hurt).toBe(150 + 150 + 100);
    field.pass(bearer, 60, () => 0);
    expect(bearer.getBuffMaster().getTotleAttris()).toEqual({ MDEF: 0, PDEF: 0, MATT: 20, PATT: 100 });
    expect(giver.getBuffMaster().getAllShield()).toBe(200);
    hurt({ calMPDa: 100 });
    field.pass(bearer, 600, () => 0);
    expect(bearer.getBuffMaster().getTotleAttris()).toMatchObject({ PATT: 100 });
  });

  test('that nothing has struck only ends its defence', () => {
    field.give(giver, bearer, 2117, { Value });
    field.pass(bearer, 600, () => 0);
    expect(bearer.getBuffMaster().getTotleAttris()).toEqual({ MDEF: 0, PDEF: 0 });
    expect([giver.getBuffMaster().getAllShield(), holds(bearer, 2117)]).toEqual([0, true]);
  });
});
