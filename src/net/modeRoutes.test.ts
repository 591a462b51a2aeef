import { beforeEach, describe, expect, test, vi } from 'vitest';
import {
  catchRequests,
  changes,
  checkRoute,
  counts,
  gifts,
  given,
  gold,
  heard,
  hero,
  type RouteCase,
  rune,
  SILENCE,
  sent,
  slots,
} from '../../tests/support/routes';
import { managers } from '../core/managers';
import { dataMgr } from '../core/store/dataMgr';
import { toolMgr } from '../core/toolMgr';
import { serverMgr } from './serverMgr';

catchRequests();

const battleReport = { battleID: 7, gateID: 1, report: { result: 1, bEndSeed: 9 } };

const showReward = vi.fn();
beforeEach(() => {
  vi.spyOn(toolMgr, 'showReward').mockImplementation(showReward.mockReset());
});

type Method = RouteCase[0];
/** A method with its arguments and its request, where the route bears its name */
type Short = [method: Method, args: unknown[], request: object];

describe('The story run', () => {
  const storyDungeon = { todayPass: 101 };
  const stored = { 'storyDungeon.todayPass': 101 };

  test.each<Short>([
    ['enterStoryDungeon', [2, { 5: 1 }], { chapter: 2, heroes: { 5: 1 } }],
    ['reportStoryBattle', [battleReport], { battleReport }],
    ['quitStoryBattle', ['p1', 7], { playerId: 'p1', battleID: 7 }],
    ['getStoryDunBuff', [2], { chooseIndex: 2 }],
  ])('%s%j', (method, args, request) => {
    checkRoute(method, args, `storyDungeonHandler.${method}`, request, { storyDungeon }, stored);
  });

  test.each<RouteCase>([
    [
      'newStoryDungeon',
      [],
      'storyDungeonHandler.newStoryDungeon',
      {},
      { storyDungeon, upProps: counts, addHeroes: [hero] },
      { ...stored, ...gold, 'heroes.0': hero },
      { storyDungeon, upProps: changes, addHeroes: [hero] },
    ],
    [
      'startStoryBattle',
      [slots],
      'storyDungeonHandler.startStoryBattle',
      { selfTeamInfo: { heroes: slots } },
      { battleID: 7 },
      {},
    ],
    [
      'refreshStoryDunBuff',
      [],
      'storyDungeonHandler.refreshStoryDunBuff',
      {},
      { storyDungeon, upProps: counts },
      { ...stored, ...gold },
    ],
    [
      'closeStoryAndAward',
      [],
      'storyDungeonHandler.closeStoryAndAward',
      {},
      { storyDungeon, upProps: counts, addHeroes: [hero] },
      { ...stored, ...gold, 'heroes.0': hero },
      { storyDungeon, upProps: changes, addHeroes: [hero] },
    ],
    [
      'gainChapterAwards',
      [2],
      'storyDungeonHandler.gainChapterAwards',
      { chapter: 2 },
      { storyDungeon, report: { upProps: counts, addHeroes: [hero] } },
      { ...stored, ...gold, 'heroes.0': hero },
      { upProps: changes, addHeroes: [hero] },
    ],
    [
      'getStoryDunRanking',
      [0, 49],
      'worldMasterHandler.getStoryDunRanking',
      { rankStart: 0, rankEnd: 49 },
      { rankingList: [{ topPass: 305 }] },
      {},
      [{ topPass: 305 }],
    ],
  ])('%s%j', checkRoute);
});

describe('The endless run', () => {
  const endlessDungeon = { nowLayer: 3 };
  const stored = { 'endlessDungeon.nowLayer': 3 };

  test.each<Short>([
    ['weekRefreshEndlessD', [], {}],
    ['enterEndlessDRoom', [4], { roomIndex: 4 }],
    ['startEndlessDBattle', [slots], { heroes: slots }],
    ['quitEndlessDBattle', [7], { battleID: 7 }],
    ['reportEndlessDBattle', [battleReport], { battleReport }],
    ['endlessDEventChoose', [1, 'E2'], { chooseIndex: 1, chooseEventID: 'E2' }],
    ['endlessDCampChoose', ['rest'], { choose: 'rest' }],
    ['refreshEndlessDBuffs', [], {}],
    ['pickAEndlessDBuff', [2], { pickIndex: 2 }],
  ])('%s%j', (method, args, request) => {
    checkRoute(method, args, `endlessDHandler.${method}`, request, { endlessDungeon }, stored);
  });

  test.each<Short>([
    ['upEndLessDTech', ['T1'], { techID: 'T1' }],
    ['resetEndLessDTech', [], {}],
  ])('%s%j', (method, args, request) => {
    const reply = { endlessDungeon, upProps: counts };
    checkRoute(method, args, `endlessDHandler.${method}`, request, reply, { ...stored, ...gold });
  });

  test.each<Method>(['gainEndlessD', 'mopUpEndlessD'])('%s', (method) => {
    const reply = { endlessDungeon, report: gifts };
    const told = { endlessDungeon, report: heard };
    checkRoute(method, [], `endlessDHandler.${method}`, {}, reply, { ...stored, ...given }, told);
  });

  test('Entering gives the record alone, buying shows what was bought', () => {
    const heroes = { 5: 1 };
    const route = 'endlessDHandler.enterEndlessD';
    checkRoute('enterEndlessD', [heroes], route, { heroes }, { endlessDungeon }, stored, endlessDungeon);
    const goods = { goodID: 3, buyTimes: 2 };
    checkRoute('endlessDBuy', [goods], 'endlessDHandler.endlessDBuy', goods, { report: gifts }, given, {
      report: heard,
    });
    expect(showReward.mock.calls).toEqual([[heard, false, 'shopping']]);
  });
});

describe("The adventurers' union", () => {
  const loopD = { dailyDo: 1 };
  const stored = { 'loopD.dailyDo': 1 };

  test.each<[...Short, shown: unknown[][]]>([
    ['speedUpLoopMission', [{ missionIndex: 1, speedUpTimes: 2 }], { missionIndex: 1, speedUpTimes: 2 }, [[false]]],
    ['compeleLoopMission', [{ missionIndex: 1 }], { missionIndex: 1 }, [[false]]],
    ['refreshLoopMission', [{}], {}, [[false]]],
    ['gainDailyMissionNumAward', [{}], {}, [[true]]],
    ['challengeBOSS', [2, 'win', 3], { level: 2, result: 'win', plusTimes: 3 }, []],
  ])('%s%j', (method, args, request, shown) => {
    const told = { loopD, ...heard };
    checkRoute(method, args, `loopDHandler.${method}`, request, { loopD, ...gifts }, { ...stored, ...given }, told);
    expect(showReward.mock.calls.map(([reply, , , all = false]) => [reply, all])).toEqual(
      shown.map(([all]) => [told, all]),
    );
  });

  test.each<RouteCase>([
    ['initPlayerLoopD', [{}], 'loopDHandler.initPlayerLoopD', {}, { loopD }, {}, loopD],
    [
      'startLoopMission',
      [{ missionIndex: 1, missionID: 2, heroes: [5], doLevel: 3, timePlus: 0 }],
      'loopDHandler.startLoopMission',
      { missionIndex: 1, missionID: 2, heroes: [5], doLevel: 3, timePlus: 0 },
      { loopD },
      stored,
    ],
    [
      'loopDShopBuy',
      [{ goodID: 3, buyNum: 1 }],
      'loopDHandler.LoopDShopBuy',
      { goodID: 3, buyNum: 1 },
      { loopD, report: gifts },
      { ...stored, ...given },
      { loopD, report: heard },
    ],
  ])('%s%j', checkRoute);
});

describe('The arena', () => {
  const newArenaInfo = { nowPoint: 1230 };
  const stored = { 'newArenaInfo.nowPoint': 1230 };
  const warData = { warPoint: 12 };

  test.each<RouteCase>([
    [
      'updateArenaInfo',
      [],
      'arenaPlayerHandle.updateArenaInfo',
      {},
      { newArenaInfo, arenaRecords: [], upProps: counts },
      { ...stored, ...gold },
    ],
    [
      'reportArenaFight',
      [battleReport],
      'arenaPlayerHandle.reportArenaBattle',
      { battleReport },
      { newArenaInfo },
      stored,
    ],
  ])('%s%j sees how points change before the store takes them', (...route) => {
    const judge = vi.spyOn(managers.arenaMgr, 'judgeScoreChange').mockImplementation(() => {
      expect(dataMgr.playerData.newArenaInfo.nowPoint).not.toBe(1230);
    });
    checkRoute(...route);
    expect(judge).toHaveBeenCalledWith(newArenaInfo);
  });

  test.each<[...Short, route?: string]>([
    ['getHistoryArenaAwards', [], {}],
    ['getLastWeekAwards', [], {}],
    ['getLastSeasonAwards', [], {}],
    [
      'getgetLastSeasonRankAwardsLastSeasonAwards',
      ['rank', 3],
      { battleResults: { rank: 3 } },
      'getLastSeasonRankAwards',
    ],
  ])('%s%j', (method, args, request, route = method) => {
    const told = { newArenaInfo, upProps: changes };
    const reply = { newArenaInfo, upProps: counts };
    checkRoute(method, args, `arenaPlayerHandle.${route}`, request, reply, { ...stored, ...gold }, told);
  });

  test.each<Short>([
    ['createAWarRoom', [6], { groupID: 6 }],
    ['closeAWarRoom', ['r1'], { warRoomID: 'r1' }],
    ['receiveWarBattle', [], {}],
    ['changePlayerWarPoint', ['k1', 'p2'], { battleKey: 'k1', winerId: 'p2' }],
  ])('%s%j', (method, args, request) => {
    checkRoute(method, args, `arenaPlayerHandle.${method}`, request, { warData }, { 'warData.warPoint': 12 });
  });

  test.each<RouteCase>([
    // Without news of the player's own place it stays as it was.
    ['updateArenaInfo', [], 'arenaPlayerHandle.updateArenaInfo', {}, { arenaRecords: [], upProps: counts }, gold],
    [
      'findArenaEnemy',
      [],
      'arenaPlayerHandle.findArenaEnemy',
      {},
      { upProps: counts, enemyData: { playerId: 'p2', arenaTeam: {} } },
      gold,
    ],
    [
      'reFreshArenaEnemy',
      ['p2'],
      'arenaPlayerHandle.reFreshArenaEnemy',
      { nowPlayerId: 'p2' },
      { arenaData: { playerId: 'p3', arenaTeam: {} }, newArenaInfo },
      stored,
    ],
    ['starArenaBattle', [6], 'arenaPlayerHandle.startArenaBattle', { groupID: 6 }, { battleID: 7 }, {}],
    [
      'findWar2Battle',
      [6, 'r1'],
      'arenaPlayerHandle.findWar2Battle',
      { groupID: 6, warRoomID: 'r1' },
      { warContractInfo: {} },
      {},
    ],
    ['replayWarBattle', [6], 'arenaPlayerHandle.replayWarBattle', { groupID: 6 }, {}, {}],
    [
      'getArenaRankingList',
      [0, 19],
      'arenaMasterHandler.getArenaRankingList',
      { star: 0, end: 19 },
      { rankingList: [1] },
      {},
      [1],
    ],
    ['arena_getLastSeasonRank', ['p1'], 'arenaMasterHandler.getLastSeasonRank', { playerId: 'p1' }, { rank: 1 }, {}],
    [
      'arena_replayArenaBattle',
      ['k1'],
      'arenaMasterHandler.replayArenaBattle',
      { battleKey: 'k1' },
      { arenaBattle: '{}' },
      {},
    ],
  ])('%s%j', checkRoute);
});

describe('Shops', () => {
  const storeData = { adTodayWatch: 2 };
  const drawData = { todayDrawTimes: 1 };
  const diamond2Gold = { todayBuyTimes: 1 };
  const bought = { upProps: counts, addRune: rune(0) };
  const stored = { 'goblinShop.store': storeData };
  const drawn = { 'goblinShop.draws': drawData };

  test.each<RouteCase>([
    ['refreshDrawTimes', [], 'goblinShopHandler.refreshDrawTimes', {}, { drawData }, drawn],
    ['shopStoreResetDaily', [], 'goblinShopHandler.shopStoreResetDaily', {}, { storeData }, stored],
    [
      'refreshShopStroe',
      [],
      'goblinShopHandler.shopStoreRefresh',
      {},
      { storeData, upProps: counts },
      { ...stored, ...gold },
    ],
    [
      'shopDrawRefresh',
      [],
      'goblinShopHandler.shopDrawRefresh',
      {},
      { drawData, upProps: counts },
      { ...drawn, ...gold },
    ],
    [
      'shopDrawAGood',
      [3],
      'goblinShopHandler.shopDrawAGood',
      { dropPos: 3 },
      { drawData, report: bought },
      { ...drawn, ...gold, 'runes.0': rune(0) },
    ],
    [
      'watchDiamondAd',
      [],
      'goblinShopHandler.watchDiamondAd',
      {},
      { storeData, upProps: counts },
      { ...stored, ...gold, 'gameRecords.watchDiamondAdTimes': 1 },
      { storeData, upProps: changes },
    ],
    [
      'buyStoreGood',
      [3],
      'goblinShopHandler.buyStoreGood',
      { buyPos: 3 },
      { storeData, report: bought },
      { ...stored, ...gold, 'runes.0': rune(0) },
      { storeData, report: { ...bought, upProps: changes } },
    ],
    [
      'dailyResetDiamondBuy',
      [],
      'goblinShopHandler.dailyResetDiamondBuy',
      {},
      { diamond2Gold },
      { 'diamond2Gold.todayBuyTimes': 1 },
      SILENCE,
    ],
    [
      'buyGold',
      [],
      'goblinShopHandler.diamondBuyGold',
      {},
      { diamond2Gold, upProps: counts },
      { 'diamond2Gold.todayBuyTimes': 1, ...gold },
      { diamond2Gold, upProps: changes },
    ],
    [
      'gainDaiyMonthCard',
      ['monthCard'],
      'rechargeHandle.gainDaiyMonthCard',
      { VIPCardId: 'monthCard' },
      { upProps: counts },
      gold,
      { upProps: changes },
    ],
    [
      'darkShopBuyCommonPack',
      ['B1'],
      'rechargeHandle.darkShopBuyCommonPack',
      { bundleID: 'B1' },
      { report: gifts },
      given,
      heard,
    ],
  ])('%s%j', checkRoute);

  test.each<Short>([
    ['buyDiamonds', ['D1'], { rechargeId: 'D1' }],
    ['buyGiftPack', ['G1'], { giftPackId: 'G1' }],
    ['buyVIPCard', ['VIP_month'], { VIPCardId: 'VIP_month' }],
  ])('%s%j', (method, args, request) => {
    const reply = { upProps: counts, gameRecharge: { lastBuyTime: 9 } };
    const stored = { ...gold, 'gameRecharge.lastBuyTime': 9 };
    checkRoute(method, args, `rechargeHandle.${method}`, request, reply, stored, { ...reply, upProps: changes });
  });

  test.each<Short>([
    ['darkShopBuyVPack', [1, 'B1'], { bundlePos: 1, bundleID: 'B1' }],
    ['darkShopBuyHeroPack', [1, 'B1'], { heroPos: 1, heroBundleID: 'B1' }],
    ['gainAccrueRecharge', [60], { acumPoint: 60 }],
  ])('%s%j', (method, args, request) => {
    dataMgr.refreshgameRecharge({ buyDiamond: {}, todayBuy: {}, acumRecord: [], darkGoldDouble: {} });
    const darkShopInfo = { day: 9 };
    const isBundle = method !== 'gainAccrueRecharge';
    const reply = isBundle ? { darkShopInfo } : { acumRecordInfo: [60] };
    const stored = isBundle ? { 'gameRecharge.darkShop': darkShopInfo } : { 'gameRecharge.acumRecord': [60] };
    const changed = { ...stored, ...given };
    checkRoute(method, args, `rechargeHandle.${method}`, request, { ...reply, report: gifts }, changed, heard);
  });

  test('No slot, no request', () => {
    const success = vi.fn();
    vi.mocked(serverMgr.requestServer).mockClear();
    for (const slot of [Number.NaN, null]) serverMgr.buyStoreGood(slot as number, success, success);
    expect(serverMgr.requestServer).not.toHaveBeenCalled();
    expect(success).not.toHaveBeenCalled();
  });
});

describe('Activities', () => {
  const earned: [method: Method, route: string][] = [
    ['getActiveBattleReward', 'getBattleRewards'],
    ['getSignRewards', 'getSignRewards'],
    ['getTreeRewards', 'getTreeRewards'],
    ['getTasksRewardsWithMutiple', 'getTasksRewardsWithMutiple'],
    ['getDrawReward', 'getDrawReward'],
    ['getExchangeRewards', 'getExchangeRewards'],
  ];
  const request = { activity: 'spring', id: 3 };

  test.each(earned)('%s', (method, route) => {
    const result = { ...gifts, point: 2 };
    checkRoute(method, [request], `taskshandler.${route}`, request, { result }, given, {
      result: { ...heard, point: 2 },
    });
    expect(showReward).toHaveBeenCalledTimes(method === 'getExchangeRewards' ? 1 : 0);
  });

  test.each<RouteCase>([
    ['getActivityBaseInfo', [request], 'taskshandler.getActivityBaseInfo', request, { result: { point: 2 } }, {}],
    ['getTasksInfo', [request], 'taskshandler.getTasksInfo', request, { tasks: {} }, {}],
    ['refreshDrawList', [request], 'taskshandler.refreshDrawList', request, { result: gifts }, given],
  ])('%s', checkRoute);

  test.each<[method: Method, code: number, told: number, notices: number]>([
    ['getSignRewards', 2000, 1, 1],
    ['getSignRewards', 1201, 1, 0],
    ['refreshDrawList', 2000, 0, 1],
    ['refreshDrawList', 1201, 1, 0],
    ['getTasksRewardsWithMutiple', 2000, 1, 0],
  ])('%s refused with %d', (method, code, told, notices) => {
    const show = vi.spyOn(managers.noticeMgr, 'show').mockImplementation(() => {});
    const close = vi.spyOn(managers.ActivitysMgr, 'closeActivityPage');
    const failure = vi.fn();
    (serverMgr as any)[method](request, vi.fn(), failure);
    sent.fail?.({ code });
    expect(failure).toHaveBeenCalledTimes(told);
    expect(show.mock.calls).toEqual(notices ? [[3, '活动已结束!']] : []);
    expect(close).toHaveBeenCalledTimes(notices);
  });
});
