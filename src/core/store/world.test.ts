import { afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { enterAs } from '../../../tests/support/player';
import { loadTables } from '../../../tests/support/tables';
import { cfgMgr } from '../cfgMgr';
import { Constant, MAP_GATE_STATES } from '../constants';
import { managers } from '../managers';
import { dataMgr } from './dataMgr';

const AN_HOUR = 3600000;

beforeAll(loadTables);
beforeEach(() => {
  vi.useFakeTimers();
  vi.setSystemTime(new Date(2026, 4, 10, 12));
  enterAs();
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

describe('faction letters', () => {
  let letter: string;
  let gap: number;

  beforeEach(() => {
    const [[id, row]] = Object.entries(cfgMgr.getData('OrganizeLetter'));
    letter = id;
    gap = row.GapHour * AN_HOUR;
    dataMgr.setLetters({ [row.Organize]: { [id]: 1 } });
    dataMgr.setLattterTimes({ [id]: Date.now() - gap, unknown: 0 });
  });

  test('are asked for when due, and not again while the answer is on its way', () => {
    const ask = vi.spyOn(managers.serverMgr, 'ask4Letter').mockImplementation(() => {});
    dataMgr.loop();
    dataMgr.loop();
    expect(ask.mock.calls).toEqual([[letter]]);
    vi.advanceTimersByTime(gap + 4999);
    dataMgr.loop();
    expect(ask).toHaveBeenCalledOnce();
    vi.advanceTimersByTime(1);
    dataMgr.loop();
    expect(ask).toHaveBeenCalledTimes(2);
  });

  test.each([
    ['ten wait to be opened', () => dataMgr.setNPCLetters(Array(10).fill({ ID: '1', level: 1 }))],
    ['its faction does not write it', () => dataMgr.setLetters({})],
    ['it is not due', () => dataMgr.setLattterTimes({ [letter]: Date.now() - gap + 1 })],
  ])('none is asked for when %s', (_, change) => {
    const ask = vi.spyOn(managers.serverMgr, 'ask4Letter').mockImplementation(() => {});
    change();
    dataMgr.loop();
    expect(ask).not.toHaveBeenCalled();
  });
});

test("faction buffs: their value at the player's level, and those that known factions grant", () => {
  const { Values } = cfgMgr.getData('OrganizeBuff').OB104;
  dataMgr.setNPCBuff({ theocracy: { OB104: 1, OB9: 1 }, goblinTribe: { OB102: 1 } });
  dataMgr.refreshKnownedNPC(['theocracy']);
  expect(dataMgr.getPlayerOBuff('theocracy', 'OB104')).toEqual(Values[1]);
  expect([dataMgr.getPlayerOBuff('theocracy', 'OB120'), dataMgr.getPlayerOBuff('nobody', 'OB104')]).toEqual([
    null,
    null,
  ]);
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(dataMgr.getPlayerOBuff('theocracy', 'OB9')).toBeNull();
  expect(error).toHaveBeenCalledWith(' organizeBuff Cfg is wrong ! buffID : ', 'OB9');
  expect(dataMgr.judgeCanshowBUff(['OB9', 'OB102', 'OB104'])).toEqual(['OB9', 'OB104']);
  expect(dataMgr.judgeNewKnownedNPC(['theocracy'])).toBeNull();
  expect(dataMgr.judgeNewKnownedNPC(['theocracy', 'elves'])).toBe('elves');
});

test('handbook rewards wait for a hero, for a whole rune set, for any quality of a talent', () => {
  const gains = () => [dataMgr.getHeroBookHookGain(), dataMgr.getRuneBookHookGain(), dataMgr.getTalentBookHookGain()];
  const { heroes, runes, talents } = dataMgr.playerData.handbook;
  heroes.heroQua.R = { 10102: 1 };
  runes.runes = { 1: 2212 };
  talents.talents = { 101: 11311 };
  expect(gains()).toEqual([false, false, false]);
  heroes.heroQua.R[10102] = 2;
  runes.runes = { 1: 2222 };
  talents.talents = { 101: 11211 };
  expect(gains()).toEqual([true, true, true]);
  dataMgr.setHeroBookHook(10102, 'R');
  dataMgr.setHeroBookHook(10103, 'R');
  expect([10102, 10103].map((id) => dataMgr.getHeroBookHookByID(id))).toEqual([3, 1]);
  expect([dataMgr.getRuneBookHookByID(2), dataMgr.getTalentBookHookByID(101)]).toEqual(['1111', '11211']);
});

describe('the dark-gold shop', () => {
  const open = () => {
    const refresh = vi.spyOn(managers.serverMgr, 'updateDarkGoldShop').mockImplementation(() => {});
    const unchanged = vi.fn();
    dataMgr.judgeRefreshDark(undefined, undefined, unchanged);
    return [refresh.mock.calls.length, unchanged.mock.calls.length];
  };
  const today = () => new Date(2026, 4, 10).getTime();
  const darkShop = (day: number) => ({ ...dataMgr.getDarkShopData()!, day });

  test('is refreshed on a new day of the server only', () => {
    dataMgr.refreshDarkShopData(darkShop(today()));
    expect(open()).toEqual([0, 1]);
    dataMgr.setTime({ serverTime: Date.now() + 12 * AN_HOUR });
    expect(open()).toEqual([1, 0]);
  });

  test('is refreshed for a player without one', () => {
    delete dataMgr.playerData.gameRecharge!.darkShop;
    expect(open()).toEqual([1, 0]);
    dataMgr.refreshgameRecharge(undefined);
    expect(open()).toEqual([2, 0]);
    expect([dataMgr.getTodayBuy(), dataMgr.getBuyMonthCard(), dataMgr.getMonthCard_ParrTodayRewardState()]).toEqual([
      null,
      null,
      0,
    ]);
  });
});

test('the first visit to the goblin shop makes its record', () => {
  enterAs(({ playerData }) => delete playerData.goblinShop);
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(dataMgr.getGoblinShopStore()).toEqual({});
  expect(error).toHaveBeenCalledWith('没有商店信息??');
  const store = { goods: [], goodsStock: [], storeRefreshTimes: 1, storeNextResetTime: 0, adTodayWatch: 0 };
  dataMgr.setGoblinShopStore(store);
  expect(dataMgr.getGoblinShopStore()).toBe(store);
  expect(dataMgr.playerData.goblinShop?.store).toBe(store);
});

test('a gift code is used up with its batch', () => {
  const spell = (time: number) =>
    Array.from(String(time), (digit) => Constant.g_numbet2Letter[Number(digit)][0]).join('');
  const batch = Date.UTC(2026, 0, 1);
  const codes = [spell(batch), spell(batch + 60000), spell(batch + 5 * AN_HOUR), 'toString'];
  const refused = () => codes.map((code) => dataMgr.judgeGiftCode(code));
  expect(refused()).toEqual([false, false, false, false]);
  dataMgr.setGiftCode(codes[2]);
  expect(refused()).toEqual([false, false, true, false]);
  dataMgr.setGiftCode(codes[0]);
  expect(refused()).toEqual([true, true, true, false]);
});

test.each([
  [[1, 1, 1, 1, 1, 1, 1], 6],
  [[0, 0, 0, 0, 0, 0, 0], -1],
])('signed days %j count %i', (days, count) => {
  dataMgr.setSignInInfo(days);
  expect(dataMgr.getSignInDayCount()).toBe(count);
});

test('features are announced once their gate is passed, unless they were before', () => {
  const { Settings } = cfgMgr.getData('NewPlayerInit').chapterUnlock;
  const [[feature, [map, gate]]] = Object.entries(Settings);
  const openPanel = vi.spyOn(managers.gameScene, 'openPanel');
  expect([dataMgr.openNoticeData(), dataMgr.judgeTeamChange()]).toEqual([false, false]);

  const gates = Array(gate).fill(MAP_GATE_STATES.PASS);
  dataMgr.addMapsRecord({ [map]: gates });
  expect([dataMgr.openNoticeData(), dataMgr.judgeTeamChange(), dataMgr.judgeTeamChange()]).toEqual([true, true, false]);
  const notice = { type: feature, newkeyG3: feature.slice(0, 3) };
  expect(openPanel).toHaveBeenCalledWith('panel_openShow', { paramList: expect.arrayContaining([notice]) });

  dataMgr.setNewPlayerGuiding(Object.fromEntries(Object.keys(Settings).map((key) => [key.slice(0, 3), 1])));
  expect(dataMgr.openNoticeData()).toBe(false);
});
