import { beforeEach, describe, expect, test, vi } from 'vitest';
import { BuffField, lost } from '../../../../tests/support/buffs';
import { skill } from '../../../../tests/support/field';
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

test('venom hurts more where there is poison already', () => {
  field.bear(hero, 'P10321', { calPDa: 0.5 });
  expect(field.strike(hero, enemy, { calPDa: 10 })).toBe(10);
  field.give(hero, enemy, 2103);
  expect(field.strike(hero, enemy, { calPDa: 10 })).toBe(60);
});

test('drums hasten two teammates, each by its own speed', () => {
  const mates = [4, 12].map((x) => field.hero('ours', x, 18, { SPD: 205 }));
  field.bear(hero, 'P10322', { calProb: 300, calTime: 90 });
  field.draws.取随机的英雄 = 0.99;
  field.tell(hero, 'beforeBattle');
  expect([hero, ...mates].map((one) => one.battleAttris.SPD)).toEqual([100, 205 + 61, 205 + 61]);
  expect(field.pass(mates[0]!, 100, () => mates[0]!.battleAttris.SPD)).toEqual([[93, 205]]);
});

describe('a bomber', () => {
  const Value = { calValue: 2, calTime: 60, calProb: 500, Range: 3, calPDa: 0.7, Range1: 2, calPDa1: 1.5 };
  let thrown: ReturnType<typeof vi.fn>;

  const arm = (bomber: heroObject) => {
    bomber.correctSkillData = () =>
      skill({ damage: ['calPDa'] }, { Range: 3 }, {}, { Aim: { func: 'area', seek: 'enemy', size: 3 } }) as never;
    thrown = vi.spyOn(field.battle, 'addSkillObject') as never;
    return field.bear(bomber, 'P10342', Value);
  };
  const targets = () => thrown.mock.calls.map(([{ targetPos }]) => [targetPos.x / 50 + 0.5, targetPos.y / 50 + 0.5]);

  test('aims by chance, else throws anywhere around: first some bombs at once, then one after another', () => {
    arm(hero);
    field.draws['自爆程序 瞄准'] = 0.5;
    field.tell(hero, 'beforeBattle');
    expect([targets(), field.drawn]).toEqual([
      [
        [5, 20],
        [5, 20],
      ],
      ['自爆程序 瞄准', '自爆程序 瞄准'],
    ]);
    field.run(60);
    expect(lost(enemy)).toBe(140);

    field.draws['自爆程序 瞄准'] = 0.51;
    field.drawn.length = 0;
    field.pass(hero, 60, () => 0);
    expect(targets().at(-1)).toEqual([6, 19]);
    expect(field.drawn).toEqual(['自爆程序 瞄准', '自爆程序 x', '自爆程序 y']);
  });

  test('keeps its bombs off the edge, and throws anywhere when nobody is in reach', () => {
    const cornered = field.hero('ours', 13, 37, {}, 2);
    arm(cornered);
    Object.assign(field.draws, { '自爆程序 x': 0.99, '自爆程序 y': 0 });
    field.pass(cornered, 60, () => 0);
    expect(targets()).toEqual([[12, 35]]);
  });

  test('goes up with all that is left', () => {
    const distant = field.hero('theirs', 5, 21);
    enemy.setSelectable(false);
    arm(hero);
    hero.dieLogic();
    expect([lost(enemy), lost(distant)]).toEqual([150, 0]);
  });
});

test('a wolf leaves its badly hurt rider once: he hides, bleeds, and lives on blood', () => {
  field.row(2156, { Value: { time: 600 } });
  field.bear(hero, 'P10402', { calProb: 100, calProb1: 200, calProb2: 300, calTime: 90, calPDa: 1 });
  field.tell(hero, 'initHero');
  hero.battleAttris.curHP = 12000;
  expect([hero.battleAttris.SPD, hero.battleAttris.HP]).toEqual([110, 12000]);
  field.strike(enemy, hero, { calRPDa: 6000 });
  expect(hero.isSelectable()).toBe(true);
  field.strike(enemy, hero, { calRPDa: 121 });
  const { SPD, HP, stealHP, curHP } = hero.battleAttris;
  expect({ SPD, HP, stealHP, curHP }).toEqual({ SPD: 100, HP: 10000, stealHP: 300, curHP: 5779 });
  expect(field.pass(hero, 100, () => hero.isSelectable())).toEqual([[93, true]]);
  field.strike(enemy, hero, { calRPDa: 3000 });
  expect([hero.isSelectable(), hero.battleAttris.curHP]).toEqual([true, 2779]);
});

describe('a butcher', () => {
  let prey: heroObject[];

  beforeEach(() => {
    prey = [50, 50, 10].map((curHP, i) => field.hero('theirs', 2 + 4 * i, 30, { curHP }));
    for (const one of prey) one.heroFace = 'south';
    enemy.battleAttris.curHP = 1;
    field.bear(hero, 'P10404', { calProb: 500, calProb1: 250, calProb2: 101 });
  });

  test('draws action, energy and might from each kill, and blinks to the weakest enemy', () => {
    field.strike(hero, enemy, { calRPDa: 10 });
    const { actionValue, EV, PATT } = hero.battleAttris;
    expect([actionValue, EV, PATT]).toEqual([30000, 1500, 110]);
    expect([hero.getHeroPos(), hero.jumpType]).toEqual([{ x: 10, y: 31 }, 'blink']);
    field.strike(hero, prey[0]!, { calRPDa: 100 });
    expect(hero.battleAttris.PATT).toBe(120);
  });

  test('takes the next one where there is no room, the later of equals', () => {
    for (const x of [9, 10, 11]) for (const y of [29, 30, 31]) field.battle.addHeroObj(prey[2]!, { x, y });
    field.strike(hero, enemy, { calRPDa: 10 });
    expect(hero.getHeroPos()).toEqual({ x: 6, y: 31 });
  });

  test('stays where it is while it is held', () => {
    hero.dizzy = true;
    field.strike(hero, enemy, { calRPDa: 10 });
    expect([hero.battleAttris.PATT, hero.getHeroPos()]).toEqual([110, { x: 5, y: 18 }]);
  });
});

test('ancestors lend might to those around, from the beginning and whenever their time is exceeded', () => {
  const [mate, distant] = [6, 9].map((x) => field.hero('ours', x, 18));
  hero.basicAttris.MATT = 101;
  field.bear(hero, 'P10843', { calTime: 60, calTime1: 90, calMDa: 0.5, Range: 3 });
  expect([hero, mate!, distant!].map((one) => one.battleAttris.PATT)).toEqual([100, 151, 100]);
  field.pass(mate!, 90, () => 0);
  field.pass(hero, 90, () => 0);
  expect(mate!.battleAttris.PATT).toBe(100);
  field.pass(hero, 3, () => 0);
  expect(mate!.battleAttris.PATT).toBe(151);
});

test('goblins know where it hurts, and make it hurt more', () => {
  field.bear(hero, 'P10903', { calProb: 500 });
  field.tell(hero, 'initHero');
  field.bear(hero, 'P11141', { certainProb: 100 });
  field.draws.暴击 = 0;
  expect(field.strike(hero, enemy, { calRPDa: 100 })).toBe(220);
  expect(enemy.getBattleAttris().redRa).toBe(1000);
});
