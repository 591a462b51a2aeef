import { beforeEach, describe, expect, test, vi } from 'vitest';
import storyBuffs from '../../../content/tables/storyBuffs';
import storyTopics from '../../../content/tables/storyTopics';
import { BuffField, holds, lost } from '../../../tests/support/buffs';
import { silence } from '../../../tests/support/silence';
import type { heroObject } from '../../battle/heroObject';
import { ControlType } from '../../battle/vocabulary';
import { cfgMgr } from '../../core/cfgMgr';
import { type BuffRow, providerType } from '../buffRow';

let field: BuffField;
let hero: heroObject;
let enemy: heroObject;

beforeEach(silence);
beforeEach(() => {
  field = new BuffField();
  const odd = { HP: 9999, PATT: 101, MATT: 55, PDEF: 99, MDEF: 33, SPD: 105, pCTR: 150, ER: 77 };
  hero = field.hero('ours', 5, 18, { ...odd, curHP: 5000 });
  enemy = field.hero('theirs', 5, 20);
});

/** Puts a hero under a topic or a chapter's buff, with numbers of the test. */
function put(bearer: heroObject, id: string, Value: Record<string, number>): void {
  bearer.getBuffMaster().addBuff(bearer, { ...((storyTopics[id] ?? storyBuffs[id]) as BuffRow), Value });
}

const changes = (): object => hero.getBuffMaster().getTotleAttris();
const all = { HP: 1499, PATT: 15, MATT: 8, PDEF: 14, MDEF: 4, SPD: 15, pCTR: 22, LUCK: 30 };
const less = Object.fromEntries(Object.entries(all).map(([name, value]) => [name, -value]));

describe("a chapter's buff", () => {
  test.each([
    ['s001', { stealHP: 150 }],
    ['s003', { SPD: 15 }],
    ['s004', { MATT: 8, PATT: 15 }],
    ['s005', { ER: 11 }],
    ['s008', { PDEF: 14, MDEF: 4 }],
    ['s009', { HP: 1499 }],
    ['s011', { pCTR: 22 }],
    ['s015', { PDEFBR: 150, MDEFBR: 150 }],
    ['s016', all],
    ['s017', { atkRa: 150 }],
    ['s018', { redRa: -150 }],
    ['s020', { atkRa: 150, redRa: -150 }],
  ])('%s changes attributes for the whole wave', (id, expected) => {
    put(hero, id, { certainProb: 150 });
    expect(changes()).toEqual(expected);
  });

  test('gives fury for five seconds', () => {
    put(hero, 's007', { certainProb: 150 });
    expect(field.pass(hero, 306, () => hero.getBattleAttris().atkRa)).toEqual([[303, 1000]]);
  });

  test('heals after the blows of skills, by chance', () => {
    put(hero, 's002', { certainProb: 500, certainProb1: 300 });
    const left = () => [field.strike(enemy, hero, { calRPDa: 100 }), field.count('急救')];
    expect(left()).toEqual([100 - 16, 1]);
    field.draws.急救 = 0.51;
    expect(left()).toEqual([100, 1]);
    field.strike(enemy, hero, { calMCu: 10 });
    put(hero, 'st9', { calMDa: 1 });
    hero.tags = { Magic: 1 };
    field.pass(hero, 60, () => 0);
    expect(field.count('急救')).toBe(0);
  });

  test('heals every second', () => {
    put(hero, 's012', { certainProb: 10 });
    expect(field.pass(hero, 120, () => lost(hero))).toEqual([
      [60, 4899],
      [120, 4799],
    ]);
  });

  test('protects at the beginning, by what talents made of the hero', () => {
    put(hero, 's010', { certainProb: 150 });
    put(hero, 's013', { calTime: 1.5 });
    hero.getBuffMaster().setBuffsAttris(providerType.TALENT, 'static', { HP: 1000 });
    field.tell(hero, 'beforeBattle');
    field.tell(hero, 'startBattle');
    expect([hero.getBuffMaster().getAllShield(), field.given(hero, '2113')?.totalTime]).toEqual([1650, 90]);
  });

  test('refuses controls by chance, and leaves wounds that heal badly', () => {
    put(hero, 's014', { certainProb: 500 });
    put(hero, 's019', { certainProb: 300, calTime: 2 });
    expect(hero.setControlled(ControlType.dizzy, enemy, true)).toBe(false);
    field.strike(hero, enemy, { calPDa: 1 });
    expect([enemy.getBattleAttris().pHPReduction, field.given(enemy, '2155')?.totalTime]).toEqual([300, 120]);
  });
});

describe('a topic', () => {
  const small = { certainProb: 100, certainProb1: 200, certainProb2: 300 };

  test.each<[string, string, Record<string, number>, object]>([
    ['st1', '', { certainProb: 150 }, { atkRa: -150 }],
    ['st2', '', { certainProb: 150 }, { HP: -1499 }],
    ['st2', 'Auxiliary', { certainProb: 150 }, { HP: 1499 }],
    ['st3', 'Archer', { certainProb: 150 }, { SPD: 15 }],
    ['st3', 'Elf', { certainProb: 150 }, { SPD: -15 }],
    ['st5', 'Elf', { certainProb: 100, certainProb1: 300 }, { ER: 23 }],
    ['st5', 'Archer', { certainProb: 100, certainProb1: 300 }, { ER: -7 }],
    ['st6', 'Goblin', { certainProb: 150, pHit: 80 }, all],
    ['st6', 'Human', { certainProb: 150, pHit: 80 }, { pHit: -80 }],
    ['st7', 'Human', { certainProb: 150 }, {}],
    ['st7', 'Goblin', { certainProb: 150 }, { PDEF: -14, MDEF: -4 }],
    ['st8', 'Normal', small, { atkRa: -100 }],
    ['st8', 'Medium', small, {}],
    ['st8', 'Large', small, { atkRa: 200 }],
    ['st10', 'Normal', small, { atkRa: 100 }],
    ['st19', 'Medium', small, { atkRa: -200 }],
    ['st10', 'Large', small, { atkRa: -300 }],
    ['st11', '', small, { pCTR: 15, pCTD: 300 }],
    ['st15', '', { certainProb: 500, certainProb2: 900 }, { MDEF: -14, SPD: -26 }],
    ['st16', 'Demon', { certainProb: 150 }, {}],
    ['st16', 'Goblin', { certainProb: 150 }, less],
    ['st18', '', small, { redRa: 100, pHPReduction: 200 }],
  ])('%s, for a hero of the kind "%s"', (id, tag, Value, expected) => {
    if (tag) hero.tags = { [tag]: 1 };
    put(hero, id, Value);
    expect(changes()).toEqual(expected);
  });

  test('spares those with a bond, or with somebody to support them', () => {
    vi.spyOn(hero.getTeam()!, 'getWorkTags').mockReturnValue([{ GSID: 'Elf', workCount: 1, tagCount: 2, count: 2 }]);
    field.hero('ours', 7, 18).tags = { Auxiliary: 1 };
    put(hero, 'st1', { certainProb: 150 });
    put(hero, 'st2', { certainProb: 150 });
    expect(changes()).toEqual({ HP: 1499 });
  });

  test('makes every wound bleed', () => {
    put(hero, 'st4', { calPDa: 0.15, calTime: 2 });
    field.strike(hero, enemy, { calMCu: 5 });
    expect(field.given(enemy, '2101')).toBeUndefined();
    field.strike(hero, enemy, { calPDa: 5 });
    expect(field.given(enemy, '2101')).toMatchObject({ damage: { calPDa: 15 }, totalTime: 120 });
  });

  test.each<[string, string, Record<string, number>, [number, number][]]>([
    ['st9', 'MaTech', { calMDa: 0.5 }, [[60, 28]]],
    ['st9', 'Archer', { calMDa: 0.5 }, []],
    [
      'st12',
      '',
      { certainProb: 10, certainProb1: 0, certainProb2: 0 },
      [
        [30, 100],
        [60, 200],
        [90, 300],
      ],
    ],
    ['st15', '', { certainProb: 1000, certainProb1: 500, certainProb2: 1000 }, [[60, 28]]],
  ])('%s wears heroes of the kind "%s" down', (id, tag, Value, losses) => {
    if (tag) hero.tags = { [tag]: 1 };
    hero.battleAttris.curHP = 9999;
    put(hero, id, Value);
    expect(field.pass(hero, 90, () => lost(hero))).toEqual(losses);
    hero.dieLogic(false);
    hero.setHeroRise();
    hero.battleAttris.curHP = 9999;
    expect(field.pass(hero, 90, () => lost(hero))).toEqual([]);
  });

  test('evens out luck, and leaves the energy of blows to demons', () => {
    put(hero, 'st13', { calValue: 111 });
    put(hero, 'st16', { certainProb: 0, certainProb1: 21 });
    hero.battleAttris.EV = 1000;
    field.strike(hero, enemy, { calMCu: 5 });
    field.strike(hero, enemy, { calPDa: 5, calMDa: 5 });
    expect([hero.getBattleAttris().LUCK, hero.battleAttris.EV]).toEqual([111, 1000 - 126]);
  });

  test('confuses those who kill, while they live', () => {
    put(hero, 'st14', { calTime: 2 });
    hero.calEvent('onKillHero', {});
    expect([hero.getIsConfusion(), field.given(hero, '2115')?.totalTime]).toEqual([true, 120]);
  });

  test('sends wind and lightning by the size of a hero', () => {
    vi.spyOn(cfgMgr, 'getHeroesInofById').mockReturnValue({ Space: 8 } as never);
    hero.basicAttris.MDEF = 0;
    const lightning = { baseCalProb: 30, probFix: 16, certainProb1: 100, calTime: 2 };
    put(hero, 'st17', { baseValue: 1, valueFix: 8, ...lightning });
    field.draws.雷暴骤风 = 0.45;
    expect(field.pass(hero, 60, () => lost(hero) - 4999)).toEqual([[60, 199]]);
    field.draws.雷暴骤风 = 0.44;
    expect(field.pass(hero, 60, () => lost(hero) - 4999)).toEqual([[60, 199 + 199 + 999]]);
    expect(field.given(hero, '2107')?.totalTime).toBe(120);
    hero.battleAttris.curHP = 1;
    field.count('');
    field.pass(hero, 60, () => 0);
    expect([hero.getIsAlive(), field.count('雷暴骤风'), holds(enemy, 2107)]).toEqual([false, 1, false]);
  });
});
