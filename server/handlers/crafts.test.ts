import { beforeAll, beforeEach, expect, it } from 'vitest';
import { heroMgr } from '../../src/core/models/heroMgr';
import { runeMgr } from '../../src/core/models/runeMgr';
import { AskingPlayer, posOf } from '../../tests/support/asking';
import { loadTables } from '../../tests/support/tables';
import { addRune, makeRune, runeIndex } from '../bags';

const { level, exp, direc } = runeIndex;
const GOLD = 9903;
let me: AskingPlayer;
beforeAll(loadTables);
beforeEach(() => {
  me = new AskingPlayer();
});

it('feeds runes to a rune, whose attributes grow as those of a ready-made one of that level', () => {
  const [rune, , worn] = [5, 4, 4].map((star) => addRune(me.player, makeRune(star, me.context, 1, 1)));
  worn.b[runeIndex.heroPos] = 0;
  const strengthen = (...costRunes: number[]) => me.ask('runeCultivate.strengthRune', { runePos: 0, costRunes });
  for (const wrong of [[], [0], [2], [1, 1]]) expect(strengthen(...wrong)).toBe(502);
  me.has({ [GOLD]: 2699 });
  expect(strengthen(1)).toBe(1201);
  me.has({ [GOLD]: 2700 });
  strengthen(1);
  expect([rune.b[level], rune.b[exp], me.count(GOLD), me.player.runeBag.runes[1]]).toEqual([2, 652 - 485, 0, null]);
  const main = runeMgr.getRuneMainAttriKey(rune)!;
  const { ori, add } = runeMgr.runePosCfg[1][main]!;
  expect(rune.m[main]).toBe(ori[4] + 2 * add[4]);
});

it('makes as many runes of fragments as they promise', () => {
  me.has({ 9126: 30 });
  const make = (count: number) => me.ask('runeCultivate.createRunes', { costProps: { 9126: count } });
  expect([make(1), make(25)]).toEqual([502, 502]);
  for (const [count, left] of [
    [2, 28],
    [8, 20],
  ]) {
    const { addRunes, upProps } = make(count!);
    expect([addRunes.length, upProps]).toEqual([count! / 2, { 9126: left }]);
  }
  me.player.runeBag.maxNum = 5 + 12;
  expect(make(2)).toBe(502);
});

it.each([
  ['three scrolls', 'mixAttriJZ', { propID: 9301, num: 3 }, { 9301: 0, 9302: 1 }],
  ['two scrolls', 'mixAttriJZ', { propID: 9301, num: 2 }, 502],
  ['the best scroll', 'mixAttriJZ', { propID: 9305, num: 3 }, 502],
  ['three flowers', 'mixFlowers', { propID: 9313, num: 3 }, { 9313: 0, 9316: 1 }],
  ['three books of one talent', 'mixTalentJZ', { useProps: { 1212: 3 }, propQuality: 'R' }, { 1212: 0, 1213: 1 }],
  ['books of two grades', 'mixTalentJZ', { useProps: { 1212: 2, 1213: 1 }, propQuality: 'R' }, 502],
  ['more than there is', 'mixAttriJZ', { propID: 9301, num: 6 }, 1201],
])('melts %s', (_, method, record, expected) => {
  me.has({ 9301: 3, 9305: 3, 9313: 3, 1212: 3, 1213: 3 });
  const reply = me.askAnything(`alchemyHandler.${method}`, record);
  expect(reply.upProps ?? reply).toEqual(typeof expected === 'number' ? expected : mergeHeld(expected));
});

/** 1213 was held before. */
const mergeHeld = (counts: Record<number, number>) => (1213 in counts ? { ...counts, 1213: counts[1213] + 3 } : counts);

it('breaks the best talent books into others', () => {
  me.has({ 1115: 2, 1125: 1 });
  const { upProps } = me.ask('alchemyHandler.URTalents2SSR', { useProps: { 1115: 2, 1125: 1 } });
  const gained = Object.entries<number>(upProps).filter(([id]) => id.endsWith('4'));
  expect(gained.reduce((sum, [, count]) => sum + count, 0)).toBe(3);
});

it('pays for sold heroes by their price, and frees line-ups of them', () => {
  const [sold, kept] = [me.hero(10101), me.hero(10102)];
  const places = [sold, kept].map((hero, i) => ({ pos: posOf(hero), x: 1 + 4 * i, y: 1 }));
  me.ask('GroupsHandler.setGroupTeams', { id: 1, index: 1, heroes: places });
  const { upProps } = me.ask('captainSellHeroHandle.sellHeroes', { sellHeroes: [0] });
  expect(upProps[GOLD] - 10000).toBe(Math.floor(30 * heroMgr.calHeroPrice(sold)));
  expect(me.player.playerData.groups[1].teams[0].heroes).toEqual([places[1]]);
  expect(me.ask('captainSellHeroHandle.sellHeroes', { sellHeroes: [0] })).toBe(502);
});

it('keeps a hero to one team of a group, and inside the board', () => {
  const place = (index: number, x: number) =>
    me.ask('GroupsHandler.setGroupTeams', {
      id: 6,
      index,
      heroes: [{ pos: posOf(me.player.heroBag.heroes[0]!), x, y: 1 }],
    });
  me.hero(10101);
  place(1, 1);
  const { changeTeams } = place(2, 1);
  expect(changeTeams[6].teams.map((team: any) => team.heroes.length)).toEqual([0, 1, 0]);
  expect(place(1, 15)).toBe(502);
  expect(me.ask('GroupsHandler.setGroupTeamsOrder', { id: 6, order: [3, 1, 1] })).toBe(502);
  expect(me.ask('GroupsHandler.setGroupTeamsOrder', { id: 6, order: [3, 1, 2] }).upLineUp[6].order).toEqual([3, 1, 2]);
});

it('counts what equipment does to the space and size of a hero', () => {
  const fight = () => me.ask('mapGatesHandler.startChallengeGate', { groupID: 1, mapID: 5010, gateID: 0 });
  const hero = me.hero(10201);
  const place = (x: number) =>
    me.ask('GroupsHandler.setGroupTeams', { id: 1, index: 1, heroes: [{ pos: posOf(hero), x, y: 1 }] });
  const { Space, Size } = heroMgr.getHeroRow(hero);
  me.has({ 9911: Space - 2 });
  place(1);
  expect([fight(), place(16 - Size)]).toEqual([502, 502]);
  // A full ring of shrinking takes a cell and two of space.
  me.player.equipBag.equips = [{ bPos: 0, hPos: 0, id: 61011, locked: 0, pow: Space }];
  hero.e = [0, null];
  place(16 - Size);
  expect(fight()).toMatchObject({ battleID: expect.any(Number) });
});

it.each([
  ['a bag of gold', 835, 2, '', { upProps: { 835: 3, [GOLD]: 30000 } }],
  ['a set of runes', 833, 1, 4001, { addRunes: [1, 2, 3, 4] }],
  ['a talent book for a flower', 1213, 1, '', { upProps: { 1213: 4, 9313: 1 } }],
  ['an unknown faction', 834, 1, 'constructor', 502],
  ['a prop that can only be spent', 9301, 1, '', 502],
])('uses %s', (_, propID, useNum, useParam, expected) => {
  me.has({ [propID]: 5 });
  const reply = me.ask('playerHandler.useBagProp', { propID, useNum, useParam });
  const report = reply.report && { ...reply.report, addRunes: reply.report.addRunes?.map(({ b }: any) => b[direc]) };
  if (typeof expected === 'number') expect(reply).toBe(expected);
  else expect(report).toMatchObject(expected);
});

it('opens as many boxes at once as there are', () => {
  me.has({ 831: 5000 });
  const { report } = me.ask('playerHandler.useBagProp', { propID: 831, useNum: 5000, useParam: '' });
  const books = Object.values(report.upProps!).reduce((sum, count) => sum + count, 0);
  expect([books, me.count(831)]).toEqual([5000, 0]);
});

it('turns the talents of a worthy hero into books', () => {
  me.has({ 9327: 2 });
  me.hero(10101, { talents: [1115, 1125, 1135] });
  me.hero(10101, { talents: [1115] });
  const reset = (useParam: number) => me.ask('playerHandler.useBagProp', { propID: 9327, useNum: 1, useParam });
  expect(reset(0).report).toMatchObject({ upProps: { 9327: 1, 1115: 1, 1135: 1 }, upHeroes: [{ t: [] }] });
  expect(reset(1)).toBe(502);
});

it('renames for a rising price', () => {
  const rename = (playerName: string) => me.ask('settingHandle.resetPlayerName', { playerName });
  expect(rename('沼泽里的鹅').userInfo).toMatchObject({ name: '沼泽里的鹅', reNameTimes: 1 });
  expect([rename('九个字的名字太长了'), rename(''), rename(' 　 ')]).toEqual([502, 502, 502]);
  expect(rename('goose').upProps).toEqual({ 9902: 200 });
});
