import { beforeAll, beforeEach, describe, expect, it } from 'vitest';
import { heroMgr } from '../../src/core/models/heroMgr';
import type { PropCounts } from '../../src/core/store/playerData';
import { AskingPlayer, posOf } from '../../tests/support/asking';
import { loadTables } from '../../tests/support/tables';
import { addRune, heroIndex, makeRune } from '../bags';

const { star, level, runeFix, isLocked } = heroIndex;
const rich: PropCounts = { 9119: 1e6, 9120: 1e4, 9121: 1e4, 9902: 1e5, 9903: 1e7 };
const militia = 10101;
const [EXP, BREACH, GOLD, DIAMONDS] = [9119, 9120, 9903, 9902];

let me: AskingPlayer;
beforeAll(loadTables);
beforeEach(() => {
  me = new AskingPlayer().has(rich);
});

describe('growing', () => {
  it('takes what levels, breaches, skills and proficiency cost, and gives all of it back at a reset', () => {
    const hero = me.hero(militia, { level: 8 });
    const before = { ...me.player.playerData.PropsBag };
    const heroPos = posOf(hero);
    me.has({ 9101: 100, 9111: 100, 9905: 100 });
    const space = heroMgr.getHeroSpace(hero);

    me.ask('heroCultivate.makeHeroLevelUp', { heroPos, upNum: 2, addExp: 0 });
    expect(hero.b[level]).toBe(10);
    expect(before[EXP] - me.count(EXP)).toBe(space * (Math.round(5 * 8 ** 1.7) + Math.round(5 * 9 ** 1.7)));
    expect(me.ask('heroCultivate.makeHeroLevelUp', { heroPos, upNum: 1 })).toBe(502);
    me.ask('heroCultivate.makeHeroBreachUp', { heroPos });
    expect([hero.b[level], me.count(BREACH)]).toEqual([11, rich[BREACH] - 5 * space]);
    me.ask('heroCultivate.makeHeroSkillUp', { heroPos, skillPos: 0 });
    me.ask('heroCultivate.addHeroRuneFix', { heroPos, costProps: { 9905: 40 } });
    expect([hero.s, hero.b[runeFix], me.count(9101), me.count(9111)]).toEqual([
      [2, 1, 1],
      40,
      100 - space,
      100 - space,
    ]);

    me.ask('heroCultivate.resetHero', { heroPos });
    expect([hero.b[level], hero.s, hero.b[runeFix]]).toEqual([1, [1, 1, 1], 0]);
    // The hero came at level 8, which counts like levels that were paid for.
    expect(me.count(EXP)).toBeGreaterThan(before[EXP]);
    expect([me.count(9101), me.count(9111), me.count(9905), me.count(GOLD)]).toEqual([100, 100, 100, before[GOLD]]);
  });

  it('raises a star with others of the kind, returning what they were trained with and wore', () => {
    const [hero, food, locked, other] = [
      me.hero(militia),
      me.hero(militia, { level: 3 }),
      me.hero(militia),
      me.hero(10102),
    ];
    locked.b[isLocked] = 1;
    const rune = addRune(me.player, makeRune(3, me.context, undefined, 2));
    me.ask('heroCultivate.heroRunesEquip', { heroPos: posOf(food), runePos: 0, runeDirec: 2 });
    const grow = (costHeroes: number[], costProps = {}) =>
      me.ask('heroCultivate.makeHeroStarUp', { heroPos: posOf(hero), costHeroes, costProps });

    for (const wrong of [hero, locked, other]) expect(grow([posOf(wrong)])).toBe(502);
    expect(grow([])).toBe(502);
    const exp = me.count(EXP);
    const { delHeroes, upRunes } = grow([posOf(food)]);
    expect([hero.b[star], delHeroes, upRunes]).toEqual([1, [posOf(food)], [rune]]);
    expect([me.player.heroBag.heroes[posOf(food)], rune.b[2]]).toEqual([null, null]);
    expect(me.count(EXP)).toBeGreaterThan(exp);
    expect(grow([], { 9219: 1, [militia]: 1 })).toBe(502);
    me.has({ [militia]: 1 });
    expect(grow([], { [militia]: 1 }).heroData.b[star]).toBe(2);
  });

  it.each([
    ['a hero that the player lacks', 'makeHeroLevelUp', { heroPos: 7, upNum: 1 }, 502],
    ['levels below none', 'makeHeroLevelUp', { heroPos: 0, upNum: -3 }, 502],
    ['a level that is too dear', 'makeHeroLevelUp', { heroPos: 0, upNum: 1 }, 1201],
    ['a breach where none is', 'makeHeroBreachUp', { heroPos: 0 }, 502],
    ['a skill that heroes lack', 'makeHeroSkillUp', { heroPos: 0, skillPos: 'length' }, 502],
    ['proficiency from gold', 'addHeroRuneFix', { heroPos: 0, costProps: { 9903: 5 } }, 502],
    ['proficiency from nothing', 'addHeroRuneFix', { heroPos: 0, costProps: {} }, 502],
    ['a negative price', 'addHeroRuneFix', { heroPos: 0, costProps: { 9905: -5 } }, 502],
  ])('refuses %s', (_, method, record, code) => {
    me = new AskingPlayer();
    me.hero(militia);
    expect(me.askAnything(`heroCultivate.${method}`, record)).toBe(code);
  });
});

describe('washing', () => {
  it('changes one roll within the grades of the scroll', () => {
    const hero = me.has({ 9305: 1 }).hero(militia);
    me.draws = [0, 0.99, 0.99];
    me.ask('heroCultivate.resetHeroSingleAttri', { heroPos: 0, useProp: 9305 });
    expect([hero.a, me.count(9305)]).toEqual([Array(8).fill(100).with(0, 149), 0]);
  });

  it('takes the latest washing back for gold, once', () => {
    const hero = me.has({ 9306: 1 }).hero(militia);
    me.ask('heroCultivate.resetHeroAllAttris', { heroPos: 0, useProp: 9306 });
    expect(hero.a.every((roll) => roll < 105)).toBe(true);
    const back = { heroPos: 0, resetType: 'rebackCostTotal' };
    expect(me.ask('heroCultivate.rebackHeroAttris', back).heroData.a).toEqual(Array(8).fill(100));
    expect(me.count(GOLD)).toBe(rich[GOLD] - 2000 - 50000);
    expect(me.ask('heroCultivate.rebackHeroAttris', back)).toBe(502);
  });

  const six = [1011, 1021, 1031, 1041, 1051, 1061];
  it.each([
    ['into a free place', [1011], 1022, [1011, 1022]],
    ['over a lower grade of its own', [1011, 1021], 1013, [1021, 1013]],
    ['over whatever chance picks', six, 1113, six.with(3, 1113)],
    ['not over a better one', [1013], 1012, 502],
    ['a leader talent in place of the other', [11, 1011], 12, [12, 1011]],
    ['not the humble heart into a proud one', [], 2014, 502],
  ])('implants a talent %s', (_, talents, book, expected) => {
    const hero = me.has({ [book]: 1 }).hero(book === 2014 ? 10301 : militia, { talents });
    const reply = me.ask('heroCultivate.giveHeroNewTalent', { heroPos: 0, usePropID: book });
    expect(reply.heroData?.t ?? reply).toEqual(expected);
    if (expected === 502) return;
    expect(me.count(book)).toBe(0);
    me.ask('heroCultivate.rebackHeroTalent', { heroPos: 0 });
    expect([hero.t, me.count(book)]).toEqual([talents, 1]);
    expect(me.count(DIAMONDS)).toBeLessThan(rich[DIAMONDS]);
  });

  it.each([
    ['drawn out', () => me.ask('heroCultivate.fetchHeroTalent', { heroPos: 0, talentPos: 0, propID: 9317 })],
    ['replaced', () => me.ask('heroCultivate.replaceHeroTalent', { heroPos: 0, talentIndex: 0, newTalent: 1145 })],
    ['taken out', () => me.ask('playerHandler.useBagProp', { propID: 9327, useNum: 1, useParam: 0 })],
    ['sold with its hero', () => me.ask('captainSellHeroHandle.sellHeroes', { sellHeroes: [0] })],
  ])('an implant is not undone once a talent was %s', (_, change) => {
    me.has({ 1011: 1, 1145: 1, 9317: 1, 9327: 1 }).hero(militia, { talents: [1115, 1125, 1135] });
    me.draws = [0.5, 0];
    me.ask('heroCultivate.giveHeroNewTalent', { heroPos: 0, usePropID: 1011 });
    expect(change()).toBeTypeOf('object');
    me.hero(militia);
    expect(me.ask('heroCultivate.rebackHeroTalent', { heroPos: 0 })).toBe(502);
  });

  it('draws a talent out, which may fail and is likelier then; the white flower leaves it', () => {
    const hero = me.has({ 9311: 2, 9314: 1 }).hero(militia, { talents: [1011] });
    const draw = (propID: number) => me.ask('heroCultivate.fetchHeroTalent', { heroPos: 0, talentPos: 0, propID });
    expect([draw(9314).heroData.t, me.count(1011)]).toEqual([[1011], 1]);
    me.draws = [0.55, 0.55];
    expect(draw(9311).heroData.t).toEqual([1011]);
    draw(9311);
    expect([hero.t, me.count(1011), me.count(9311)]).toEqual([[], 2, 0]);
  });
});

describe('gear', () => {
  it('moves a rune from one hero to another, whose old one comes free', () => {
    const [giver, taker] = [me.hero(militia), me.hero(10102)];
    for (const direc of [1, 1, 2]) addRune(me.player, makeRune(1, me.context, undefined, direc));
    const wear = (heroPos: number, runePos: number, runeDirec = 1) =>
      me.ask('heroCultivate.heroRunesEquip', { heroPos, runePos, runeDirec });
    wear(0, 0);
    wear(1, 1);
    expect(wear(1, 2)).toBe(502);
    const { upHeroes, upRunes } = wear(1, 0);
    expect(upHeroes).toEqual([giver, taker]);
    expect(upRunes.map(({ b }: any) => [b[1], b[2]])).toEqual([
      [0, 1],
      [1, null],
    ]);
    expect([giver.r[0], taker.r[0]]).toEqual([null, 0]);
  });

  it('charges equipment for gold and material, and gives the material back', () => {
    me = new AskingPlayer(true);
    const [equip] = me.player.equipBag.equips;
    const { upProps } = me.ask('heroCultivate.adjustEquipPowLevel', { equipBagPos: 0, aimLevel: 20 });
    expect([equip!.pow, Object.keys(upProps).length]).toEqual([20, 2]);
    expect(me.ask('heroCultivate.adjustEquipPowLevel', { equipBagPos: 0, aimLevel: 51 })).toBe(502);
    expect(me.ask('heroCultivate.heroOffEquip', { heroPos: 0, usePos: 'length' })).toBe(502);
    const { upEquipData, upHeroData } = me.ask('heroCultivate.heroOffEquip', { heroPos: 0, usePos: 0 });
    expect([upEquipData.hPos, upHeroData.e![0]]).toEqual([null, null]);
  });
});
