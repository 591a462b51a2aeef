import { beforeEach, describe, expect, test, vi } from 'vitest';
import playerBuffs from '../../../content/tables/playerBuffs';
import { BuffField } from '../../../tests/support/buffs';
import { silence } from '../../../tests/support/silence';
import type { heroObject } from '../../battle/heroObject';
import { ControlType } from '../../battle/vocabulary';
import { heroMgr } from '../../core/models/heroMgr';

let field: BuffField;
let hero: heroObject;
let enemy: heroObject;

beforeEach(silence);
beforeEach(() => {
  field = new BuffField();
  hero = field.hero('ours', 5, 18, { HP: 9999, curHP: 5000 });
  hero.heroData = heroMgr.getRawHeroData('10101', 2, 11);
  enemy = field.hero('theirs', 5, 20);
});

test('a rest after each victory', () => {
  field.endow(hero, playerBuffs.s305, { certainProb: 300 });
  hero.calEvent('afterBattleWin', { heroObject: hero });
  expect(hero.battleAttris.curHP).toBe(7999);
  hero.calEvent('afterBattleWin', { heroObject: hero });
  expect([hero.getHeroHPRate(), hero.battleAttris.curHP]).toEqual([100, 9999]);
});

test('a shield and energy to begin with', () => {
  hero.basicAttris.ESCost = 101;
  field.endow(hero, playerBuffs.s1001, { pConvert: 150 });
  field.endow(hero, playerBuffs.s4005, { certainProb: 500 });
  field.tell(hero, 'beforeBattle');
  expect([hero.getBuffMaster().getAllShield(), hero.battleAttris.EV]).toEqual([1500, 50.5]);
});

test.each([
  ['s1201', { certainProb: 200, certainProb1: 100 }, { atkRa: 200, redRa: 100 }],
  ['s1401', { certainProb: 200 }, { redRa: -200 }],
])('%s changes rates of damage for the whole battle', (id, Skill, changes) => {
  field.endow(hero, playerBuffs[id], Skill);
  expect(hero.getBuffMaster().getTotleAttris()).toEqual(changes);
});

test('fury passes', () => {
  field.endow(hero, playerBuffs.s1501, { certainProb: 200, calTime: 1 });
  expect(field.pass(hero, 90, () => hero.getBattleAttris().atkRa)).toEqual([[63, 1000]]);
});

test('one rises once', () => {
  field.endow(hero, playerBuffs.s1301, { certainProb: 333 });
  hero.dieLogic();
  expect([hero.getIsRESURRECTING(), hero.battleAttris.curHP]).toEqual([true, 3330]);
  hero.dieLogic();
  expect(hero.getIsDead()).toBe(true);
});

test('rage counts the tenths of lost hit points whole', () => {
  field.endow(hero, playerBuffs.s2501, { certainProb: 101 });
  const rage = (rate: number) => {
    hero.battleAttris.curHP = Math.floor((rate / 100) * 9999);
    field.strike(enemy, hero, { calPDa: 0 });
    return hero.battleAttris.PATT - 100;
  };
  expect([91, 90, 80, 70, 30, 100].map(rage)).toEqual([0, 11, 22, 33, 77, 0]);
  expect(hero.getPreBattleAttri('PATT')).toBe(100);
});

test('controls are refused by chance', () => {
  field.endow(hero, playerBuffs.s4601, { certainProb: 500 });
  expect(hero.setControlled(ControlType.dizzy, enemy, true)).toBe(false);
  field.draws['免疫控制 buff'] = 0.51;
  expect([hero.setControlled(ControlType.dizzy, enemy, true), field.count('免疫控制 buff')]).toEqual([true, 2]);
});

/** At level 11 with 2 stars these make 2 × 1.5 times the value. */
const growth = { levelCoe: 0.1, starCoe: 0.25 };

test('the leader surpasses itself, and dies without a word', () => {
  const mate = field.hero('ours', 7, 18);
  vi.spyOn(hero.getTeam()!, 'getTeamLeader').mockReturnValue(hero);
  const Skill = { ...growth, calTime: 1, certainProb: 155, valueHP: 1000, valuePA: 10.5, valueMA: 7 };
  for (const one of [mate, hero]) field.endow(one, playerBuffs.s4205, Skill);
  field.endow(mate, playerBuffs.s4505, { ...growth, kvalue: 1, valueHP: 1, valuePA: 1, valueMA: 1 });
  // Hit points grow at a pace of their own.
  expect(hero.getBuffMaster().getTotleAttris()).toEqual({ HP: 3600, PATT: 31, MATT: 21, SPD: 15 });
  expect(field.pass(hero, 90, () => hero.getIsAlive())).toEqual([[63, false]]);
  expect([hero.getBuffMaster().isHaveBuff('s4205'), hero.getBuffMaster().getTotleAttris()]).toEqual([false, {}]);
  expect(field.pass(mate, 90, () => mate.getIsAlive())).toEqual([]);
  expect(mate.getBuffMaster().getTotleAttris()).toEqual({});
});

describe('the legacy of the fallen', () => {
  const Skill = { ...growth, kvalue: 0.5, valueHP: 101, valuePA: 11, valueMA: 0 };
  const gains = () => hero.getBuffMaster().getTotleAttris();

  test('goes to teammates nearby, and hurts', () => {
    field.endow(hero, playerBuffs.s4505, Skill);
    enemy.dieLogic();
    field.hero('ours', 8, 18).dieLogic();
    expect(gains()).toEqual({});
    field.hero('ours', 7, 18).dieLogic();
    expect([gains(), hero.battleAttris.curHP]).toEqual([{ HP: 151, PATT: 16, MATT: 0 }, 4849]);
    field.hero('ours', 5, 16).dieLogic();
    expect([gains(), hero.battleAttris.curHP]).toEqual([{ HP: 302, PATT: 32, MATT: 0 }, 4698]);
    hero.dieLogic();
    expect(gains()).toEqual({ HP: 302, PATT: 32, MATT: 0 });
  });

  test('counts twice in the second wave', () => {
    field.endow(hero, playerBuffs.s4505, Skill);
    hero.getBuffMaster().initBuff();
    field.endow(hero, playerBuffs.s4505, Skill);
    field.hero('ours', 7, 18).dieLogic();
    expect(gains()).toEqual({ HP: 302, PATT: 32, MATT: 0 });
  });
});
