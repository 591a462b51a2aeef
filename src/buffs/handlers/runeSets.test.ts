import { beforeEach, describe, expect, test } from 'vitest';
import Runes from '../../../content/tables/Runes';
import { BuffField, holds, lost } from '../../../tests/support/buffs';
import { silence } from '../../../tests/support/silence';
import type { heroObject } from '../../battle/heroObject';
import type { BuffRow } from '../buffRow';
import { deal } from '../deeds';

let field: BuffField;
let hero: heroObject;
let enemy: heroObject;

beforeEach(silence);
beforeEach(() => {
  field = new BuffField();
  hero = field.hero('ours', 5, 18, { PATT: 106, MATT: 106, LUCK: 106, PDEF: 106, MDEF: 104, ESCost: 1009 });
  enemy = field.hero('theirs', 5, 20);
});

function wear(set: number, effectLayer: number, Effect4: BuffRow['Effect4'] = {}): void {
  const row = { ...(Runes[set] as object as BuffRow), effectLayer, Effect2: { certainProb: 100 }, Effect4 };
  hero.getBuffMaster().addBuff(hero, row);
}

const given = () => hero.getBuffMaster().getTotleAttrisByType('RUNE');

/** Leaves a hero some percent of its hit points, and lets its buffs know. */
function hurtTo(target: heroObject, rate: number): void {
  target.battleAttris.curHP = (target.battleAttris.HP * rate) / 100;
  target.updateHP(null, 0);
}

test.each([
  [4001, { PATT: 11 }, { PATT: 11, stealHP: 50 }],
  [4002, { PATT: 11 }, { PATT: 11 }],
  [4003, { PATT: 11 }, { PATT: 11 }],
  [4004, { MATT: 10 }, { MATT: 10, LUCK: 0 }],
  [4005, { MATT: 11 }, { MATT: 11 }],
  [4006, { MATT: 11 }, { MATT: 11 }],
  [4007, { HP: 1000 }, { HP: 1000, redRa: -50 }],
  [4008, { HP: 1000 }, { HP: 1000 }],
  [4009, { HP: 1000 }, { HP: 1000 }],
  [4010, { pCTR: 100 }, { pCTR: 100 }],
  [4011, { pCTR: 100 }, { pCTR: 100 }],
  [4012, { pCTR: 100 }, { pCTR: 100 }],
])('set %d helps with three pieces, and more with four', (set, three, four) => {
  const numbers = { calValue: 50, certainProb: 100 };
  wear(set, 3, numbers);
  expect([given(), hero.battleAttris.actionValue]).toEqual([three, 0]);
  hero.getBuffMaster().getBuff(set)!.delSelf();
  wear(set, 4, numbers);
  expect([given(), hero.battleAttris.actionValue]).toEqual([four, set === 4002 ? 3000 : 0]);
});

test.each([
  [4003, { calValue: 0.1, certainProb: 100 }, 100, 100],
  [4003, { calValue: 0.1, certainProb: 100 }, 55, 140],
  [4006, { calValue: 0.7, certainProb: 250 }, 70, 100],
  [4006, { calValue: 0.7, certainProb: 250 }, 71, 125],
])('set %d with %o strikes a target at %d percent for %d', (set, numbers, rate, damage) => {
  wear(set, 4, numbers);
  hurtTo(enemy, rate);
  expect(field.strike(hero, enemy, { calPDa: 100 })).toBe(damage);
});

type State = [rate: number, changes: Record<string, number>];

test.each<[set: number, numbers: BuffRow['Effect4'], well: State, weak: State]>([
  [4004, { calValue: 0.7, certainProb: 300 }, [71, { LUCK: 32 }], [70, { LUCK: 0 }]],
  [4009, { calValue: 0.7, certainProb: 400 }, [71, { PDEF: 0, MDEF: 0 }], [70, { PDEF: 42, MDEF: 42 }]],
  // 1 - 0.8 falls just short of two tenths.
  [4011, { calValue: 0.1, certainProb: 80 }, [80, { pCTD: 80 }], [79, { pCTD: 160 }]],
])('set %d goes by the health of its hero', (set, numbers, well, weak) => {
  wear(set, 4, numbers);
  for (const [rate, changes] of [well, weak]) {
    hurtTo(hero, rate);
    expect(given()).toMatchObject(changes);
  }
});

test('a kill brings energy only with the whole set, and only to the living', () => {
  const kill = () => {
    hero.calEvent('onKillHero', {});
    return hero.battleAttris.EV;
  };
  wear(4005, 2, { certainProb: 300 });
  expect(kill()).toBe(0);
  hero.getBuffMaster().getBuff(4005)!.delSelf();
  wear(4005, 4, { certainProb: 300 });
  expect(kill()).toBe(302);
  hero.dieLogic(false);
  expect(kill()).toBe(302);
});

test('an arrow breaks through defence by chance', () => {
  wear(4010, 4, { calValue: 0.25, certainProb: 500 });
  Object.assign(enemy.basicAttris, { PDEF: 1000 });
  const strike = (draw: number) => {
    field.draws.云羿的逐日之箭 = draw;
    return field.strike(hero, enemy, { calPDa: 300 });
  };
  expect([strike(0.25), strike(0.24)]).toEqual([150, 200]);
});

describe('branches bind', () => {
  beforeEach(() => wear(4008, 4, { certainProb: 100, calTime: 45 }));
  const draws = () => field.drawn.splice(0).filter((label) => label === '春龙的束缚树枝').length;

  test('an attacker by each kind of its damage, until a heal', () => {
    field.draws.春龙的束缚树枝 = 0.1;
    field.strike(enemy, hero, { calPDa: 1, calMDa: 1, calMCu: 1, calRPDa: 1 });
    expect([draws(), holds(enemy, 2107)]).toEqual([2, false]);
    field.draws.春龙的束缚树枝 = 0.09;
    field.strike(enemy, hero, { calPDa: 1 });
    expect(field.given(enemy, '2107')!.totalTime).toBe(45);
  });

  test('neither its hero nor those whom nobody sent', () => {
    deal(hero.getBuffMaster().getBuff(4008)!, hero, { calPDa: 1 });
    deal(null, hero, { calPDa: 1 });
    expect(draws()).toBe(0);
  });
});

test('embers burst at death and strike whom they can reach', () => {
  const others = [field.hero('theirs', 8, 18), field.hero('theirs', 9, 18), field.hero('theirs', 2, 18)];
  others[2].setSelectable(false);
  wear(4012, 4, { calValue: 3, certainProb: 250 });
  hero.dieLogic();
  expect([enemy, ...others].map(lost)).toEqual([2500, 2500, 0, 0]);
});
