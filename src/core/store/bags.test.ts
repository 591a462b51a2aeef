import { beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { enterAs, heroAt } from '../../../tests/support/player';
import { loadTables } from '../../../tests/support/tables';
import { EventType, eventMgr } from '../eventMgr';
import { managers } from '../managers';
import { dataMgr } from './dataMgr';

beforeAll(loadTables);

describe('entry', () => {
  test('keeps the server clock and the records themselves, and copies what the player edits', () => {
    enterAs();
    const { playerData } = dataMgr;
    expect(dataMgr.groups).toEqual(playerData.groups);
    dataMgr.groups[1].teams[0].heroes.push({ pos: 0, x: 1, y: 1 });
    dataMgr.towerData.nowLayer = 9;
    dataMgr.exploreLineUp.heroes.push({ pos: 0, x: 4, y: 2 });
    expect(playerData.groups[1].teams[0].heroes).toEqual([]);
    expect(playerData.tower.nowLayer).toBe(1);
    expect(playerData.exploreLineUp.heroes).toEqual([]);

    const now = Date.now();
    const clock = vi.spyOn(Date, 'now').mockReturnValue(now);
    dataMgr.setTime({ serverTime: now + 90000 });
    expect(dataMgr.getTime()).toBe(now + 90000);
    dataMgr.init();
    expect(dataMgr.getTime()).toBe(now);
    clock.mockRestore();
  });

  test('asks for the endless record only when there is none, and files the answer with the player who asked', () => {
    const ask = vi.spyOn(managers.serverMgr, 'initEndlessDungeon').mockImplementation(() => {});
    enterAs();
    expect(ask).not.toHaveBeenCalled();

    enterAs((player) => delete player.playerData.endlessDungeon);
    const { playerData } = dataMgr;
    expect(ask).toHaveBeenCalledOnce();
    enterAs();
    ask.mock.calls[0][0]!({ towerSeed: 7 });
    expect(playerData.endlessDungeon).toEqual({ towerSeed: 7 });
    expect(dataMgr.getEndlessData()).not.toEqual({ towerSeed: 7 });
    ask.mockRestore();
  });

  test('reads days of the tables eight hours before those of UTC', () => {
    const day = Date.UTC(2026, 4, 1);
    expect(dataMgr.getLocalTime('2026-05-01')).toBe(day - 28800000);
    const isOpen = (time: number) => dataMgr.isWithinInterval(time, '2026-05-01', '2026-05-02', true);
    const borders = [day - 28800000, day - 28800000 + 1, day + 57600000 + 86400000 - 1, day + 57600000 + 86400000];
    expect(borders.map(isOpen)).toEqual([false, true, true, false]);
  });
});

describe('props', () => {
  beforeEach(() =>
    enterAs((player) => (player.playerData.PropsBag = { 9902: 80, 25: 3, 40: 5, 41: 0, 1500: 2, 9910: 500 })),
  );

  test.each([
    ['a price paid', { 9902: 50 }, [{ propID: '9902', type: 'prop', num: -30 }]],
    ['a prop that is new', { 9903: 10 }, [{ propID: '9903', type: 'prop', num: 10 }]],
    ['counts as they are', { 9902: 80, 41: 0, 9999: 0 }, []],
    ['no counts', undefined, undefined],
  ])('a reply with %s gives its changes and leaves the bag alone', (_, counts, changes) => {
    expect(dataMgr.judgePropChange(counts)).toEqual(changes);
    expect(dataMgr.getDiamondNum()).toBe(80);
  });

  test('new counts refresh the currency bars once', () => {
    const refreshed = vi.fn();
    eventMgr.addEvent(EventType.Asserts, 'refreshAsserts', refreshed);
    dataMgr.refreshProps(undefined);
    expect(refreshed).not.toHaveBeenCalled();
    dataMgr.refreshProps({ 9902: 0, 9903: 4 });
    expect(refreshed).toHaveBeenCalledOnce();
    expect([dataMgr.getDiamondNum(), dataMgr.getGoldNum()]).toEqual([0, 4]);
  });

  test('the storehouse leaves out currencies, talents and what has run out; vigour has a top', () => {
    expect(dataMgr.getStoreHouseShowProp()).toEqual([{ id: '40', num: 5 }]);
    expect(dataMgr.getMaxPower()).toBe(360);
  });
});

test('a record that is sent anew stays the same object, without what it no longer says', () => {
  enterAs(({ heroBag }) => (heroBag.heroes = [heroAt(0, 10101, { hp: 40 })]));
  const [known] = dataMgr.heroBag.heroes;
  const raised = heroAt(0, 10101, { s: [2, 1, 1] });
  dataMgr.addHeroes([raised]);
  expect(dataMgr.heroBag.heroes[0]).toBe(known);
  expect(known).toEqual(raised);
  // The line was lost, and all is sent once more.
  enterAs(({ heroBag }) => (heroBag.heroes = [heroAt(0, 10101), heroAt(1, 10102)]));
  expect(dataMgr.heroBag.heroes[0]).toBe(known);
  expect(dataMgr.heroBag.heroes).toEqual([heroAt(0, 10101), heroAt(1, 10102)]);
  expect([known!, raised].map((hero) => dataMgr.hasHero(hero))).toEqual([true, true]);
  dataMgr.delHeroes([0]);
  dataMgr.addHeroes([heroAt(0, 10103)]);
  expect(known).toEqual(heroAt(0, 10101));
  expect(dataMgr.hasHero(known!)).toBe(false);
});

test('records go to their own places in the bags', () => {
  enterAs();
  dataMgr.addHeroes([heroAt(1, 10101), heroAt(3, 10102), heroAt(5, 10103)]);
  dataMgr.addHeroes([heroAt(3, 10104), undefined as never]);
  dataMgr.addEquips([3, 5].map((hPos, bPos) => ({ bPos, hPos, id: 1, locked: 0 })));
  dataMgr.getEndlessData()!.heroes = { 1: 50, 3: 60 };
  dataMgr.delHeroes([1, 5]);
  expect(dataMgr.getEndlessData()!.heroes).toEqual({ 3: 60 });
  expect(dataMgr.equipBag.equips.map((equip) => equip!.hPos)).toEqual([3, null]);
  const { heroes } = dataMgr.heroBag;
  expect(heroes).toHaveLength(6);
  expect(heroes.flatMap((hero, pos) => (hero ? [pos, hero.b[0]] : []))).toEqual([3, 10104]);
  expect(dataMgr.getAllHeroNum()).toBe(1);

  dataMgr.addEquips([null, { bPos: 2, hPos: null, id: 1, locked: 0 }]);
  expect(dataMgr.getEquipTotalNum()).toBe(3);
  expect(dataMgr.equipBag.equips[2]?.id).toBe(1);
});
