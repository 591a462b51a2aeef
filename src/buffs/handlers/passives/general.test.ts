import { beforeEach, expect, test } from 'vitest';
import { BuffField, lost } from '../../../../tests/support/buffs';
import { silence } from '../../../../tests/support/silence';
import type { heroObject } from '../../../battle/heroObject';

let field: BuffField;
let hero: heroObject;
let enemy: heroObject;

beforeEach(silence);
beforeEach(() => {
  field = new BuffField();
  hero = field.hero('ours', 5, 18);
  enemy = field.hero('theirs', 5, 20);
});

test('some begin ahead, some are better at everything as far as they are lucky', () => {
  field.bear(hero, 'P1', { calValue: 200 });
  expect(hero.battleAttris.actionValue).toBe(12000);
  Object.assign(hero.basicAttris, { SPD: 555, pCTR: 99, LUCK: 400 });
  hero.getBattleAttris();
  field.bear(hero, 'P2', { calProb: 50 });
  const { HP, PATT, SPD, LUCK, pCTR } = hero.battleAttris;
  expect({ HP, PATT, SPD, LUCK, pCTR }).toEqual({ HP: 11000, PATT: 110, SPD: 610, LUCK: 440, pCTR: 108 });
});

test('wild ones recover by chance while they wound, and never draw for a heal', () => {
  hero.battleAttris.curHP = 5000;
  field.bear(hero, 'P3', { calProb: 500, calProb1: 33 });
  const label = `${hero.getHeroName()} 野性回复`;
  for (const [damage, draw, heals] of [
    [{ calPDa: 10 }, 0.49, 330],
    [{ calPDa: 10 }, 0.5, 0],
    [{ calPCu: 10, calMCu: 10 }, 0, 0],
  ] as const) {
    const before = lost(hero);
    field.draws[label] = draw;
    field.strike(hero, enemy, damage as never);
    expect(before - lost(hero)).toBe(heals);
  }
  expect(field.drawn.filter((drawn) => drawn === label)).toHaveLength(2);
});

test('a status that is given again adds nothing to what its giver holds', () => {
  const given = { damage: { calMPDa: 1 }, totalTime: 600 };
  for (let i = 0; i < 2; i++) enemy.addHeroBuff(hero, 2103, given);
  const poison = enemy.getBuffMaster().getBuff(2103)!;
  expect([poison.given.damage, given.damage]).toEqual([{ calMPDa: 2 }, { calMPDa: 1 }]);
});

test('two are for trying things out: one bears every common status, one stands still and heals every blow', () => {
  field.bear(hero, 'P99998');
  field.tell(hero, 'initHero');
  const statuses = Object.values(hero.getBuffMaster().getAllBuff()).filter((buff) => buff.getID() !== 'P99998');
  expect(statuses.map((buff) => [buff.getID(), buff.setTotalTime]).sort()).toEqual([
    [2101, 600],
    [2102, 600],
    [2103, 600],
    [2106, 300],
    [2107, 300],
    [2116, 600],
  ]);

  field.bear(enemy, 'P99999');
  field.tell(enemy, 'initHero');
  expect([enemy.frezze, enemy.dizzy, field.strike(hero, enemy, { calPDa: 99999 })]).toEqual([true, true, 0]);
  expect(enemy.getIsAlive()).toBe(true);
});
