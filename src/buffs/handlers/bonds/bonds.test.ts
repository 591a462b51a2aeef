import { beforeEach, describe, expect, test, vi } from 'vitest';
import Tags from '../../../../content/tables/Tags';
import { BuffField, lost } from '../../../../tests/support/buffs';
import { skill } from '../../../../tests/support/field';
import { silence } from '../../../../tests/support/silence';
import type { heroObject } from '../../../battle/heroObject';
import { HEROSTATE } from '../../../battle/vocabulary';
import type { buffObject } from '../../buffObject';
import { type BuffRow, providerType } from '../../buffRow';

let field: BuffField;
let hero: heroObject;
let mate: heroObject;
let enemy: heroObject;

/** Some of these come to .4 with a tenth added, others to .6. */
const attris = { PATT: 100, MATT: 106, SPD: 104, LUCK: 106, ER: 106, PDEF: 104, MDEF: 106, ESCost: 1005 };

beforeEach(silence);
beforeEach(() => {
  field = new BuffField();
  hero = field.hero('ours', 5, 18, attris);
  // Talents count as the hero's own.
  hero.getBuffMaster().setBuffsAttris(providerType.TALENT, 'static1', { PATT: 4 });
  mate = field.hero('ours', 7, 18);
  enemy = field.hero('theirs', 5, 20);
});

function bind(owner: heroObject, tag: string, Effect?: BuffRow['Effect']): buffObject {
  owner.getBuffMaster().addBuff(owner, { ...(Tags[tag] as object as BuffRow), Effect });
  return owner.getBuffMaster().getBuff(tag)!;
}

const given = () => hero.getBuffMaster().getTotleAttrisByType('TAG');

test.each<[tag: string, changes: Record<string, number>]>([
  ['Warrior', { PATT: 11 }],
  ['Archer', { SPD: 11 }],
  ['Magic', { MATT: 11 }],
  ['Tank', { HP: 1000 }],
  ['Spirit', { LUCK: 10 }],
  ['Elf', { ER: 11, SPD: 10 }],
  ['Human', { PATT: 10, MATT: 10, SPD: 10 }],
  ['Wolfs', { HP: 1000, PATT: 10, MATT: 10, SPD: 10 }],
  ['Large', {}],
])('%s adds a tenth', (tag, changes) => {
  bind(hero, tag, { certainProb: 100, calTime: 300 });
  field.tell(hero, 'beforeBattle');
  expect(given()).toEqual(changes);
});

test('guards begin with all their hit points, dwarves with a shield, helpers with energy', () => {
  bind(hero, 'Tank', { certainProb: 100 });
  bind(hero, 'Dwarves', { certainProb: 50 });
  bind(hero, 'Auxiliary', { certainProb: 100 });
  field.tell(hero, 'beforeBattle');
  expect([hero.battleAttris.curHP, hero.getBuffMaster().getAllShield(), hero.battleAttris.EV]).toEqual([
    11000, 500, 100.5,
  ]);
});

test('dragons are better at everything alone, and harder to beat together', () => {
  bind(hero, 'Dragon', { certainProb1: 0, certainProb2: 100 });
  field.tell(hero, 'beforeBattle');
  // Of what they have without talents
  const alone = { HP: 1000, PATT: 10, MATT: 10, PDEF: 10, MDEF: 10, SPD: 10, pCTR: 0, LUCK: 10 };
  expect(given()).toEqual(alone);
  hero.getBuffMaster().getBuff('Dragon')!.delSelf();
  bind(hero, 'Dragon', { certainProb1: 150, certainProb2: 100 });
  field.tell(hero, 'beforeBattle');
  expect(given()).toEqual({ ...alone, atkRa: 150, redRa: -150 });
});

test('a passive makes the pack worth more', () => {
  field.bear(hero, 'P10813', { calProb: 1000 });
  bind(hero, 'Wolfs', { certainProb: 100 });
  // With a luck of 106, half as much again
  expect(given()).toEqual({ HP: 1530, PATT: 15, MATT: 16, SPD: 15 });
});

test('humans begin strong, orcs grow stronger', () => {
  bind(hero, 'Human', { certainProb: 100, calTime: 300 });
  expect(field.pass(hero, 600, () => given().PATT)).toEqual([[303, undefined]]);
  bind(hero, 'Orc', { certainProb: 100, calTime: 300 });
  expect(field.pass(hero, 900, () => given().MATT)).toEqual([
    [303, 11],
    [603, 22],
  ]);
});

test('knights stand by each other', () => {
  for (const knight of [hero, mate, field.hero('ours', 9, 18)]) knight.tags = { Knight: 1 };
  field.hero('ours', 11, 18);
  mate.dieLogic(false);
  bind(hero, 'Knight', { certainProb: 50 });
  field.tell(hero, 'beforeBattle');
  expect(hero.getBuffMaster().getTotleAttrisByType('SKILL')).toEqual({ redRa: -100 });
});

test('luck for the whole team', () => {
  bind(hero, 'Auspicious', { calValue: 10, certainProb: 20, calValue1: 30 });
  field.tell(hero, 'beforeBattle');
  for (const lucky of [hero, mate]) {
    expect(lucky.getBuffMaster().getTotleAttris()).toMatchObject({ LUCK: 10, pCTR: 20, SPD: 30 });
  }
  expect(enemy.getBuffMaster().getTotleAttris()).toEqual({});
});

test('hunters and demons live on their kills, unless they fell first', () => {
  bind(hero, 'Demon', { calValue: 60, calValue1: 2 });
  bind(hero, 'BountyHunter', { certainProb: 100 });
  hero.calEvent('onKillHero', {});
  expect([given(), hero.battleAttris.EV]).toEqual([{ stealHP: 60 }, 120 + 100]);
  hero.dieLogic(false);
  hero.calEvent('onKillHero', {});
  expect(hero.battleAttris.EV).toBe(220);
});

test('the wild defend themselves by what they have lost, and no more once they are healed', () => {
  bind(hero, 'Wild', { certainProb: 100, certainProb1: 200, certainProb2: 50 });
  const hurtTo = (curHP: number) => {
    hero.battleAttris.curHP = curHP;
    hero.updateHP(null, 0);
    return given();
  };
  expect(hurtTo(9500)).toEqual({});
  expect(hurtTo(7500)).toEqual({ PDEF: 20, MDEF: 42, ER: 10 });
  expect(hurtTo(10000)).toEqual({ PDEF: 0, MDEF: 0, ER: 0 });
});

test('creatures of alchemy mend themselves once, then rest', () => {
  bind(hero, 'AlCre', { certainProb: 400, certainProb1: 150, certainProb2: 100, calTime: 300 });
  const hurt = (amount: number) => {
    hero.updateHP(null, -amount);
    return hero.battleAttris.curHP;
  };
  expect([hurt(5900), given(), hurt(100), given(), hurt(4000)]).toEqual([4100, {}, 5500, { SPD: 10 }, 1500]);
  expect(field.pass(hero, 600, () => hero.battleAttris.curHP)).toEqual([
    [300, 3000],
    [600, 4500],
  ]);
});

describe('goblins', () => {
  const Effect = { certainProb: 46, certainProb1: 31, certainProb2: 50 };
  const fall = (...fallen: heroObject[]) => {
    for (const each of fallen) each.dieLogic();
    return given();
  };

  test('fight by the fortunes of both sides', () => {
    bind(hero, 'Goblin', Effect);
    field.tell(hero, 'startBattle');
    // 4.78 each, made whole before it is doubled
    expect(given()).toEqual({ PATT: 10, MATT: 10, SPD: 0 });
    expect(fall(enemy)).toEqual({ PATT: 14, MATT: 15, SPD: 0 });
    expect(fall(enemy, enemy, enemy)).toEqual({ PATT: 19, MATT: 20, SPD: 0 });
    expect(fall(mate, mate, mate, mate)).toEqual({ PATT: 0, MATT: 0, SPD: 0 });
    expect(fall(mate)).toEqual({ PATT: -3, MATT: -3, SPD: 5 });
    expect(fall(mate, mate, mate, mate, mate)).toEqual({ PATT: -13, MATT: -13, SPD: 21 });
    expect(fall(enemy)).toEqual({ PATT: -10, MATT: -10, SPD: 16 });
  });

  test('of a later wave hear every death once more', () => {
    bind(hero, 'Goblin', Effect);
    hero.getBuffMaster().getBuff('Goblin')!.delSelf();
    bind(hero, 'Goblin', Effect);
    expect(fall(enemy)).toEqual({ PATT: 10, MATT: 10, SPD: 0 });
  });
});

test('insects devour those of their own who fall close by, which hurts', () => {
  bind(hero, 'Zerg', { certainProb: 200, certainProb1: 50, certainProb2: 100 });
  const far = field.hero('ours', 8, 18);
  for (const fallen of [far, enemy]) fallen.dieLogic();
  expect([given(), lost(hero)]).toEqual([{ pHPRecover: 200 }, 0]);
  mate.dieLogic();
  mate.dieLogic();
  expect(given()).toEqual({ pHPRecover: 200, HP: 1000, MATT: 22, PATT: 20 });
  expect(hero.battleAttris.curHP).toBe(10000 - 2 * Math.ceil((1000 / 1106) * 500));
});

describe('summoners', () => {
  const talents = [11, 22, 33, 44, 55];
  const call = (record: object) => {
    const heroData = structuredClone(record);
    hero.calEvent('beforeSummoning', { heroData });
    return heroData;
  };

  test('leave summons a few talents, the same in each replay, and move no draw of the battle', () => {
    bind(hero, 'Summoner', { calValue: 2, certainProb: 500 });
    const summon = () => {
      field.battle.setBattleRandomSeed(1700000000123);
      return [call({ t: talents }), call({ talents })];
    };
    const [own, enemys] = summon() as [{ t: number[] }, { talents: number[] }];
    expect([new Set(own.t).size, own.t.every((id) => talents.includes(id))]).toEqual([2, true]);
    expect(enemys.talents).toHaveLength(2);
    expect(summon()).toEqual([own, enemys]);
    expect([call({ t: [11] }), call({ b: 1 })]).toEqual([{ t: [11] }, { b: 1 }]);
    expect([field.drawn, hero.getBuffMaster().getBuff('Summoner')!.getParam().runeFix]).toEqual([[], 500]);
  });

  test('whose bond has not come about leave them none', () => {
    bind(hero, 'Summoner');
    expect(call({ t: talents })).toEqual({ t: [] });
    expect(hero.getBuffMaster().getBuff('Summoner')!.getParam().runeFix).toBe(0);
  });
});

test('a bolt opens the battle if anybody is in reach', () => {
  const bolt = skill({ cal: ['calMDa'] }, { Range: 5, calMDa: 99 });
  hero.correctSkillData = vi.fn(() => bolt as never);
  bind(hero, 'MaTech', { calMDa: 1.5 });
  field.tell(hero, 'startBattle');
  expect([field.flying(), bolt.Value.calMDa]).toEqual([1, 1.5]);
  enemy.setSelectable(false);
  field.tell(hero, 'startBattle');
  expect(field.flying()).toBe(1);
});

describe('assassins', () => {
  /** Takes its place on the grid by which they leap. */
  function stand(side: 'ours' | 'theirs', x: number, y: number, size = 2): heroObject {
    const standing = field.hero(side, x, y, {}, size);
    standing.heroFace = y <= 18 ? 'north' : 'south';
    standing.NSkill = skill({}, { Range: 1 });
    field.battle.setHeroToMap(standing, field.battle.getBattleAssassinMap());
    return standing;
  }

  const leap = (assassin: heroObject) => {
    bind(assassin, 'Assassin', { certainProb: 100, certainProb1: 200 });
    field.tell(assassin, 'startBattle');
    return `${assassin.getHeroPos().x},${assassin.getHeroPos().y}`;
  };

  const cells = (text: string) =>
    text
      .split(' ')
      .filter(Boolean)
      .map((cell) => cell.split(',').map(Number));

  test.each([
    ['behind the rearmost enemy in its columns', '1,15', '2,25 1,21 3,30', '', '1,27'],
    ['no further than the edge', '1,15', '1,37', '', '3,37'],
    ['past its own', '1,15', '1,21', '1,30', '1,23'],
    ['behind an enemy who stands behind it', '1,15', '1,5', '', '1,3'],
    ['from the other side, too', '1,25', '1,12 1,16', '', '1,10'],
    ['beside its prey where somebody stands behind', '3,15', '3,25', '4,27', '2,27'],
    ['so from the other side, too', '3,25', '3,12', '4,9', '2,10'],
    ['on the spot without anybody to find', '1,15', '3,25', '', '1,15'],
  ])('leap %s', (_what, from, enemies, mates, to) => {
    const [x, y] = cells(from)[0];
    const sides = y <= 18 ? (['ours', 'theirs'] as const) : (['theirs', 'ours'] as const);
    const assassin = stand(sides[0], x, y);
    for (const [x, y] of cells(mates)) stand(sides[0], x, y);
    for (const [x, y] of cells(enemies)) stand(sides[1], x, y);
    expect(leap(assassin)).toBe(to);
    expect(assassin.heroState).toBe(HEROSTATE.JUMP);
    const [column, row] = cells(to)[0];
    expect(field.battle.getMapCell(column, row)).toBe(assassin);
  });

  test('do not hunt each other, and stay hidden for a while', () => {
    const [first, second] = [stand('ours', 1, 15), stand('theirs', 1, 25)];
    bind(second, 'Assassin');
    expect([leap(first), first.isSelectable()]).toEqual(['1,15', false]);
    expect(first.getBuffMaster().getTotleAttris()).toEqual({ pCTR: 100, pCTD: 200 });
    expect(field.pass(first, 120, () => first.isSelectable())).toEqual([[90, true]]);
    expect(field.pass(second, 120, () => second.isSelectable())).toEqual([[93, true]]);
  });
});
