import { beforeEach, expect, test, vi } from 'vitest';
import BSkill from '../../../../content/tables/BSkill';
import Talents from '../../../../content/tables/Talents';
import { BuffField, lost } from '../../../../tests/support/buffs';
import { silence } from '../../../../tests/support/silence';
import type { DamageRecord } from '../../../battle/damage';
import type { heroObject } from '../../../battle/heroObject';
import type { SkillData } from '../../../battle/skillRows';
import { cfgMgr } from '../../../core/cfgMgr';
import { heroMgr } from '../../../core/models/heroMgr';

let field: BuffField;
let hero: heroObject;
let enemy: heroObject;

beforeEach(silence);
beforeEach(() => {
  field = new BuffField();
  hero = field.hero('ours', 5, 18, { curHP: 5000 });
  enemy = field.hero('theirs', 5, 20);
});

test.each([
  [1163, 'calMFDa', '召唤火球'],
  [1173, 'calMTDa', '召唤雷击'],
  [1183, 'calMIDa', '召唤冰锥'],
] as const)('talent %i calls something down on whom its hero strikes, by chance', (id, kind, label) => {
  cfgMgr.jsonData.BSkill = BSkill;
  hero.heroData = heroMgr.getRawHeroData('10101', 1, 1);
  field.endow(hero, Talents[id], { [kind]: 2.5, certainProb: 500 });
  const hit = (...blow: [DamageRecord, Partial<SkillData>?]) => {
    const before = lost(enemy);
    field.strike(hero, enemy, ...blow);
    field.run(120);
    return [lost(enemy) - before, field.count(label)];
  };
  const sent = vi.spyOn(field.battle, 'addSkillObject');
  expect(hit({ calPDa: 10 })).toEqual([260, 1]);
  expect(sent.mock.lastCall![0].getTargetPos()).toEqual(enemy.getHeroCanterVec());
  expect(hit({ calPDa: 10, calMCu: 5 })).toEqual([5, 0]);
  expect(hit({ calPDa: 10 }, { Type: 'call' })).toEqual([10, 0]);
  field.draws[label] = 0.51;
  expect(hit({ calPDa: 10 })).toEqual([10, 1]);
});

test('a heavy hammer stuns by each kind of damage that was dealt, then rests', () => {
  field.endow(hero, Talents[1191], { Time: 2, Time1: 1, certainProb: 500 });
  const hit = () => {
    field.strike(hero, enemy, { calPDa: 10, calMDa: 10, calMCu: 10 });
    return field.count('重锤');
  };
  expect([hit(), field.given(enemy, '2107')?.totalTime, enemy.getDizzy()]).toEqual([2, 120, true]);
  field.pass(hero, 57, () => 0);
  expect(hit()).toBe(0);
  field.pass(hero, 3, () => 0);
  field.draws.闪避 = -1;
  expect([hit(), hit()]).toEqual([0, 0]);
  field.draws = { 重锤: 0.51 };
  expect([hit(), hit()]).toEqual([2, 2]);
});

test('each kill gives strength, that of a poison too, but none to the dead', () => {
  Object.assign(hero.basicAttris, { PATT: 105, MATT: 50 });
  field.endow(hero, Talents[1341], { pPATT: 0.1, pMATT: 0.25 });
  const strength = () => [hero.getPreBattleAttri('PATT'), hero.getPreBattleAttri('MATT')];
  field.strike(hero, enemy, { calPDa: 99999 });
  expect(strength()).toEqual([116, 63]);
  hero.calEvent('onKillHero', {});
  expect(strength()).toEqual([126, 75]);
  hero.dieLogic(false);
  hero.calEvent('onKillHero', {});
  expect(strength()).toEqual([126, 75]);
});

test('a blow at the weak point is multiplied, heals too', () => {
  field.endow(hero, Talents[1355], { pRate: 0.3, pMultiPle: 1.5 });
  enemy.battleAttris.curHP = 5000;
  field.draws.直击弱点 = 0.3;
  expect(field.strike(hero, enemy, { calPDa: 100, calMCu: 10 })).toBe(135);
  field.draws.直击弱点 = 0.31;
  expect(field.strike(hero, enemy, { calPDa: 100, calMCu: 10 })).toBe(90);
});

test('each magic kind may turn the magic of its target against it', () => {
  enemy.basicAttris.MATT = 33;
  field.endow(hero, Talents[1381], { certainProb: 500, calMDa: 0.5 });
  expect(field.strike(hero, enemy, { calPDa: 10, calMFDa: 10, calRMDa: 10, calMCu: 1 })).toBe(29 + 2 * 17);
  expect(field.count('奥术激荡')).toBe(2);
});

test('a touch drains energy, unless it heals; the draw is made all the same', () => {
  field.endow(hero, Talents[1391], { certainProb: 500, certainProb1: 2 });
  enemy.battleAttris.EV = 1010;
  field.strike(hero, enemy, { calPDa: 10, calMCu: 10 });
  expect([enemy.battleAttris.EV, field.count('乱魔之触')]).toEqual([1010, 1]);
  field.strike(hero, enemy, { calPDa: 10 });
  expect(enemy.battleAttris.EV).toBe(1010 - 121);
});

test('critical hits heal', () => {
  field.endow(hero, Talents[1431], { pMATT: 0.555 });
  field.strike(hero, enemy, { calPDa: 10 });
  expect(lost(hero)).toBe(5000);
  hero.basicAttris.pCTR = 1000;
  field.strike(hero, enemy, { calPDa: 10 });
  expect(lost(hero)).toBe(5000 - 55);
});

test('wounds that heal badly come from damage alone', () => {
  field.endow(hero, Talents[1461], { certainProb: 300, calTime: 2 });
  field.strike(hero, enemy, { calMCu: 10 });
  expect(field.given(enemy, '2155')).toBeUndefined();
  field.strike(hero, enemy, { calMCu: 10, calPDa: 10 });
  expect([enemy.getBattleAttris().pHPReduction, field.given(enemy, '2155')?.totalTime]).toEqual([300, 120]);
});
