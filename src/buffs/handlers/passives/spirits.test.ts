import { beforeEach, expect, test } from 'vitest';
import { BuffField, holds, lost } from '../../../../tests/support/buffs';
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

test('mist blinds hidden enemies too, soon after the beginning and then again and again', () => {
  field.row(2104, { Value: { calValue: 100, maxLayer: 6, time: 600 } });
  field.bear(hero, 'P10642', { calTime: 120, calTime1: 600, calValue: 2, Range: 3 });
  enemy.setSelectable(false);
  const layers = () => enemy.getBuffMaster().getBuff(2104)?.getLayer();
  expect(field.pass(hero, 160, layers)).toEqual([
    [33, 3],
    [153, 6],
  ]);
});

test('ice bursts when it dies: each enemy around is hurt, then frozen by chance, if it lives', () => {
  const weak = field.hero('theirs', 6, 20, { curHP: 50 });
  const distant = field.hero('theirs', 9, 18);
  hero.basicAttris.MATT = 77;
  field.bear(hero, 'P10723', { calProb: 500, calMIDa: 1.5, Range: 3, calTime: 90 });
  field.draws.冰爆 = 0.49;
  hero.dieLogic();
  expect([enemy, weak, distant].map((one) => [lost(one), holds(one, 2106)])).toEqual([
    [115, true],
    [10000, false],
    [0, false],
  ]);
  expect(field.drawn).toEqual(['冰爆', '冰爆']);
});

test('the heart of the earth takes a part of what two teammates suffer, and lives on it', () => {
  field.row(2123, { Value: { intervalTime: 300 } });
  const mates = [4, 6, 7].map((x) => field.hero('ours', x, 18));
  field.bear(hero, 'P10802', { Range: 3, calTime: 90, calProb: 300, calProb1: 500, calMDa: 0.5 });
  Object.assign(field.draws, { 取随机的英雄: 0.99, 大地之心: 0.5 });
  field.pass(hero, 60, () => 0);
  expect(field.drawn).toEqual(['取随机的英雄', '取随机的英雄']);
  expect(mates.map((mate) => holds(mate, 2123))).toEqual([false, true, true]);

  expect([field.strike(enemy, mates[1]!, { calPDa: 1000 }), lost(hero)]).toEqual([700, 300]);
  field.draws.大地之心 = 0.49;
  expect([field.strike(enemy, mates[1]!, { calPDa: 1000 }), lost(hero)]).toEqual([700, 300 + 300 - 50]);
  field.strike(enemy, hero, { calPDa: 1 });
  expect(field.drawn.filter((label) => label === '大地之心')).toHaveLength(2);
});
