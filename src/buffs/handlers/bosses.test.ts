import { beforeEach, describe, expect, test, vi } from 'vitest';
import BossBuff from '../../../content/tables/BossBuff';
import EndlessEvent from '../../../content/tables/EndlessEvent';
import RoomBuff from '../../../content/tables/RoomBuff';
import Talents from '../../../content/tables/Talents';
import { BuffField, holds, lost } from '../../../tests/support/buffs';
import { silence } from '../../../tests/support/silence';
import type { heroObject } from '../../battle/heroObject';

let field: BuffField;
let hero: heroObject;
let enemy: heroObject;

beforeEach(silence);
beforeEach(() => {
  field = new BuffField();
  hero = field.hero('ours', 5, 18, { PATT: 101, MATT: 55, pDoge: 31 });
  enemy = field.hero('theirs', 5, 20);
});

describe('an event of the endless run', () => {
  test('trades blood for a shield', () => {
    hero.battleAttris.curHP = 5001;
    field.endow(hero, EndlessEvent[4015], { certainProb1: 100, certainProb2: 250 });
    field.tell(hero, 'startBattle');
    expect([hero.battleAttris.curHP, hero.getBuffMaster().getAllShield()]).toEqual([4501, 2500]);
  });

  test('stuns for a second by each kind of damage', () => {
    field.endow(hero, EndlessEvent[4023], { certainProb: 500 });
    field.draws.迟缓重击 = 0.51;
    field.strike(hero, enemy, { calPDa: 1, calMCu: 1, calMDa: 1 });
    expect([field.count('迟缓重击'), holds(enemy, 2107)]).toEqual([2, false]);
    field.draws.迟缓重击 = 0.5;
    field.strike(hero, enemy, { calPDa: 1 });
    expect(field.given(enemy, '2107')?.totalTime).toBe(60);
  });
});

test.each([
  ['B1003', { certainProb: 100 }, {}, { PATT: 10 }],
  ['B1004', { certainValue: 50, certainValue1: 40 }, {}, { PDEF: 50, MDEF: 40 }],
  ['B1010', { certainProb: 100 }, {}, { MATT: 5 }],
  ['B1007', { certainProb: 100 }, { atkRa: -100 }, {}],
  ['B1011', { certainProb: 100 }, { atkRa: 100 }, {}],
  ['B1012', { certainProb: 100 }, { redRa: 100 }, {}],
  ['B1014', { certainProb: 500 }, { ER: 15 }, {}],
])('room buff %s changes attributes, or only says so', (id, Value, changes, told) => {
  const buff = field.endow(hero, { ...RoomBuff[id], Value });
  expect(hero.getBuffMaster().getTotleAttris()).toEqual(changes);
  expect(buff.getParam()).toMatchObject(told);
});

describe('a boss', () => {
  const energy = { Type: 'energy' } as const;

  test('takes luck away by normal attacks', () => {
    field.endow(hero, BossBuff[6001], { Value: 60 });
    const luck = (more = {}) => {
      field.strike(hero, enemy, { calPDa: 1 }, more);
      return enemy.getBattleAttris().LUCK;
    };
    expect([luck(energy), luck(), luck()]).toEqual([200, 140, 140]);
  });

  test('executes by normal attacks whom they leave with little', () => {
    field.endow(hero, BossBuff[6009], { certainProb: 150 });
    const onDead = vi.spyOn(enemy.getBuffMaster(), 'calBuffOnEvent');
    const struck = (curHP: number, more = {}) => {
      enemy.battleAttris.curHP = curHP;
      field.strike(hero, enemy, { calPDa: 1 }, more);
      return enemy.getIsAlive();
    };
    expect([struck(1502), struck(1501, energy), struck(1501)]).toEqual([true, true, false]);
    expect(onDead).toHaveBeenCalledWith('onDead', { heroObject: hero });
  });

  test('makes every wound bleed', () => {
    field.endow(hero, BossBuff[6010], { calPDa: 0.15, calTime: 2 });
    field.strike(hero, enemy, { calPDa: 5 });
    expect(field.given(enemy, '2101')).toMatchObject({ damage: { calPDa: 15 }, totalTime: 120 });
  });

  test('grows with kills, but not beside a talent that does so', () => {
    const kill = () => {
      hero.calEvent('onKillHero', {});
      return hero.getPreBattleAttri('PATT') - 101;
    };
    field.endow(hero, BossBuff[6003], { pPATT: 0.1, pMATT: 0.1 });
    expect([kill(), kill()]).toEqual([10, 20]);
    field.endow(hero, Talents[1343], { pPATT: 0.2, pMATT: 0 });
    expect(kill()).toBe(20 + 20);
  });

  test('grows with time, on from the whole sums that are shown', () => {
    field.endow(hero, BossBuff[6014], { calTime: 1, certainProb: 50 });
    expect(field.pass(hero, 126, () => hero.getBattleAttris().PATT)).toEqual([
      [63, 106],
      [123, 111],
    ]);
    expect(hero.battleAttris.MATT).toBe(55 + 2 * 3);
  });

  test('loses every shield from some time on', () => {
    field.endow(hero, BossBuff[6005], { calTime: 1 });
    const keepsShield = () => {
      const isKept = hero.getBuffMaster().getAllShield() > 0;
      hero.addShield(hero, 10);
      return isKept;
    };
    expect(field.pass(hero, 90, keepsShield)).toEqual([
      [3, true],
      [63, false],
    ]);
  });

  test('burns itself', () => {
    field.endow(hero, BossBuff[6006], { calTime: 0.5, calMDa: 0.1 });
    expect(field.pass(hero, 60, () => lost(hero))).toEqual([
      [30, 6],
      [60, 12],
    ]);
  });

  test('heals badly, for a time or for good', () => {
    field.endow(hero, BossBuff[6008], { calTime: 1, certainProb: 300 });
    field.endow(hero, BossBuff[6018], { certainProb: 200 });
    expect(field.pass(hero, 90, () => hero.getBattleAttris().pHPReduction)).toEqual([[63, 200]]);
  });

  test('freezes shortly after each normal attack', () => {
    field.endow(hero, BossBuff[6013], { calTime: 1 });
    const frozen = () => hero.getFrezze();
    field.cast(hero, true);
    expect(field.pass(hero, 30, frozen)).toEqual([]);
    field.cast(hero);
    expect(field.pass(hero, 75, frozen)).toEqual([
      [12, true],
      [75, false],
    ]);
  });

  test('panics at first', () => {
    field.endow(hero, BossBuff[6015], { calTime: 2 });
    field.tell(hero, 'startBattle');
    expect(field.given(hero, '2147')?.totalTime).toBe(120);
  });

  test('never loses more than a share of its life at once', () => {
    hero.basicAttris.HP = hero.battleAttris.HP = 9999;
    field.endow(hero, BossBuff[6017], { certainProb: 200 });
    expect([1998, 2000, 9000].map((calRPDa) => field.strike(enemy, hero, { calRPDa }))).toEqual([1998, 1999, 1999]);
  });
});
