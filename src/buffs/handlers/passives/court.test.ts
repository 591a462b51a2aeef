import { beforeEach, describe, expect, test, vi } from 'vitest';
import { BuffField, holds } from '../../../../tests/support/buffs';
import { silence } from '../../../../tests/support/silence';
import type { heroObject } from '../../../battle/heroObject';

let field: BuffField;
let hero: heroObject;
let mate: heroObject;
let enemy: heroObject;

beforeEach(silence);
beforeEach(() => {
  field = new BuffField();
  hero = field.hero('ours', 5, 18, { MATT: 155 });
  mate = field.hero('ours', 6, 18);
  enemy = field.hero('theirs', 5, 20, { PDEF: 1000, MDEF: 1000 });
});

test('a teacher turns physical damage into true damage by chance, and draws at every hit', () => {
  field.bear(hero, 'P10301', { calProb: 500 });
  field.draws.剑术教官被动 = 0.5;
  expect(field.strike(hero, enemy, { calPDa: 100 })).toBe(50);
  field.draws.剑术教官被动 = 0.49;
  expect(field.strike(hero, enemy, { calPDa: 100, calRPDa: 7 })).toBe(100);
  expect(field.strike(hero, enemy, { calMDa: 100 })).toBe(50);
  expect(field.drawn.filter((label) => label === '剑术教官被动')).toHaveLength(3);
});

test('a falling star costs more and strikes harder, other skills do not', () => {
  field.bear(hero, 'P10302', { calProb: 250, calProb1: 101 });
  field.tell(hero, 'initHero');
  expect(hero.battleAttris.ESCost).toBe(6606);
  expect(field.strike(hero, enemy, { calRPDa: 100 }, { GSID: 'E10302' })).toBe(125);
  expect(field.strike(hero, enemy, { calRPDa: 100 }, { GSID: 'N10302' })).toBe(100);
});

test('some trade attributes', () => {
  field.bear(hero, 'P10303', { certainProb: 250, calProb1: 355 });
  field.tell(hero, 'initHero');
  expect([hero.battleAttris.MATT, hero.battleAttris.SPD]).toEqual([155 - 38, 135]);

  const dancer = field.hero('ours', 8, 18, { PDEF: 205, MDEF: 100 });
  field.bear(dancer, 'P11003', { calProb: 300, calProb1: 150 });
  field.tell(dancer, 'initHero');
  const { pDoge, PATT, PDEF, MDEF } = dancer.battleAttris;
  expect({ pDoge, PATT, PDEF, MDEF }).toEqual({ pDoge: 300, PATT: 85, PDEF: 205 - 30, MDEF: 85 });
});

test('a prophet begins ahead, with the energy for a skill', () => {
  field.bear(hero, 'P10401', { calValue: 300 });
  expect([hero.battleAttris.actionValue, hero.battleAttris.EV]).toEqual([18000, 6000]);
});

describe('a squire', () => {
  const strengths = () => [hero, mate].map(({ battleAttris: { PATT, MATT, SPD } }) => [PATT, MATT, SPD]);

  test('gives a part of his strength to the leader, who loses it with him', () => {
    vi.spyOn(hero.getTeam()!, 'getTeamLeader').mockReturnValue(mate);
    field.bear(hero, 'P10601', { certainProb: 100 });
    field.tell(hero, 'beforeBattle');
    const lent = [
      [90, 140, 90],
      [110, 115, 110],
    ];
    expect(strengths()).toEqual(lent);
    hero.basicAttris.PATT = 200;
    field.pass(hero, 57, () => 0);
    expect(mate.battleAttris.PATT).toBe(110);
    field.pass(hero, 3, () => 0);
    expect(mate.battleAttris.PATT).toBe(120);
    hero.dieLogic();
    expect(strengths()[1]).toEqual([100, 100, 100]);
  });

  test('who leads keeps his strength', () => {
    vi.spyOn(hero.getTeam()!, 'getTeamLeader').mockReturnValue(hero);
    field.bear(hero, 'P10602', { certainProb: 100 });
    field.tell(hero, 'beforeBattle');
    field.pass(hero, 120, () => 0);
    expect(strengths()[0]).toEqual([100, 155, 100]);
  });
});

test('spring water washes harm off those whom the energy skill heals, one draw for each', () => {
  field.bear(hero, 'P10622', { calProb: 500 });
  for (const one of [hero, mate]) field.give(enemy, one, 2101);
  field.cast(hero, false, [hero, mate]);
  expect(field.drawn).toEqual([]);
  field.draws['bd 净化'] = 0.51;
  field.cast(hero, true, [hero, mate]);
  expect([holds(hero, 2101), holds(mate, 2101), field.drawn]).toEqual([true, true, ['bd 净化', 'bd 净化']]);
  field.draws['bd 净化'] = 0.5;
  field.cast(hero, true, [mate]);
  expect([holds(hero, 2101), holds(mate, 2101)]).toEqual([true, false]);
});

test('a bard sings once more each time, and draws energy from the skills of teammates around', () => {
  const passive = field.bear(hero, 'P10641', { calValue: 3 });
  const distant = field.hero('ours', 12, 18);
  for (const one of [mate, distant, enemy, hero]) field.cast(one);
  expect([hero.battleAttris.EV, passive.getParam().times]).toEqual([180, 1]);
  field.cast(hero, true);
  expect([hero.battleAttris.EV, passive.getParam().times]).toEqual([180, 2]);
});

test('mithril adds magic to every stroke', () => {
  field.bear(hero, 'P11001', { calMDa: 0.2 });
  expect(field.strike(hero, enemy, { calRPDa: 10 })).toBe(10 + 16);
  expect(field.strike(hero, enemy, { calMDa: 9 })).toBe(20);
});
