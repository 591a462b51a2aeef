/** Every built route once, for a player who has what it takes. */
import { beforeAll, expect, it, vi } from 'vitest';
import { A_DAY, dayBegins } from '../../content/season';
import { cfgMgr } from '../../src/core/cfgMgr';
import { TOWERROOMSTATE } from '../../src/core/constants';
import { heroMgr } from '../../src/core/models/heroMgr';
import { dataMgr } from '../../src/core/store/dataMgr';
import type { CaughtHero } from '../../src/core/store/playerData';
import { RouteRule } from '../../src/net/routeRule';
import { AskingPlayer } from '../../tests/support/asking';
import { changesBetween, partsOf } from '../../tests/support/parts';
import { firstTroop } from '../../tests/support/player';
import { loadTables } from '../../tests/support/tables';
import { heroIndex } from '../bags';
import { families } from '.';

/** While heroes may be turned back, and new year is celebrated */
const spring = dayBegins(2) + A_DAY / 2;
const slots = [{ pos: 0, x: 1, y: 1 }];

let me: AskingPlayer;
let last: any;

beforeAll(async () => {
  await loadTables();
  me = new AskingPlayer(true);
  vi.setSystemTime(spring);
  me.context.paysNothing = true;
  me.context.hasPlayer = (playerId) => playerId === 'host';
  const { player } = me;
  for (const bag of ['heroBag', 'runeBag', 'equipBag'] as const) player[bag].maxNum += 100;
  hero(902).b[heroIndex.ID] = '10112';
  const talents = { 902: [1115, 1125, 1135], 904: [1115, 1125], 905: [], 906: [1011] };
  for (const [pos, t] of Object.entries(talents)) hero(Number(pos)).t = t;

  const { idle, runeDungeon, hotelDrawHeroes, handbook, storyDungeon } = player.playerData;
  storyDungeon.lastAwardTime = 0;
  player.playerData.sevenDay[0] = 0;
  Object.assign(player.playerData, { NEW_PLAYER: true, newPlayerGuiding: {} });
  player.playerData.NPCaEvents.staticEvents = [];
  me.has({ 9904: 300 });
  delete player.playerData.mapRecords[5020];
  Object.assign(runeDungeon, { nowLayer: 1, layerPass: 5 });
  Object.assign(hotelDrawHeroes, { currentDrawTimes: 2, drawTimes: 10 });
  delete idle.unlockedIdleArea[103];
  const net = { type: 11, time: 0 };
  const away = { missionID: 101, time: 0 };
  Object.assign(idle, { catchHeroes: [null, net, net, meet(0), meet(3)], dispatchs: { 2: away, 3: away } });
  handbook.heroes.heroQua.N![10101] = 2;
  handbook.heroes.quaProgress.N = 0;
  Object.assign(handbook.runes.runes, { 4001: 2222 });
  Object.assign(handbook.runes, { runesPoint: 4, runesProgress: -1 });
  Object.assign(handbook.talents.talents, { 121: 22222 });
  Object.assign(handbook.talents, { talentsPoint: 10, talentsProgress: -1 });
});

const hero = (pos: number) => me.player.heroBag.heroes[pos]!;

/** The hero that roams the player's area with these seeds. */
function meet(first: number): CaughtHero {
  const { idleArea, heroRandSeeds } = me.player.playerData.idle;
  return heroMgr.getAOnlineIdleHero_new(cfgMgr.getData('IdleArea')[idleArea], 2, heroRandSeeds.slice(first, first + 3));
}
const met = (heroSeedIndex: number) => ({ heroSeedIndex, idleHeroType: 2, heroData_client: meet(heroSeedIndex) });

function hired(order: number) {
  const { heroData, currency, heroPrice } = dataMgr.getHireHerosData()[order]!;
  return { order, heroData, currency, costNum: heroPrice };
}

/** The second festival of the month */
const inThunder = (request: object) => () => {
  vi.setSystemTime(dayBegins(20));
  return { activity: 'towerEquip', ...request };
};

/** The report of the battle that was just opened. */
const report = (gateID: unknown, result: number | string, more = {}) => ({
  battleReport: { battleID: last.battleID, gateID, report: { result, bEndSeed: 1 } },
  ...more,
});

/** Buffs wait to be chosen, and the chapter's reward to be claimed. */
function tell<Request extends object>(request: Request): Request {
  Object.assign(me.player.playerData.storyDungeon, { newBuffs: ['s101'], chapterAwards: [0, 1, 1, 1, 1, 0] });
  return request;
}
const storyReport = () => {
  const { roomID } = me.player.playerData.storyDungeon.enemyInfo!;
  const { battleReport } = report(roomID, -1);
  return { battleReport: { ...battleReport, heroes: { 0: 50 }, enemyInfo: { info: { hpList: [9] } } } };
};

const towerTeam = () => me.player.playerData.tower.towerLineUps[1].teams[0].heroes;

const endless = () => me.player.playerData.endlessDungeon!;

function endlessReport() {
  const { battleReport } = report(endless().enemyInfo!.roomID, 1);
  return { battleReport: { ...battleReport, heroes: { 0: 33 } } };
}

/** A week or a season has ended in a high division. */
function wait(best: 'weekTopDuan' | 'seasonTopDuan'): object {
  me.player.playerData.newArenaInfo.history[best] = 6;
  return {};
}

/** Everybody whom the first commission asks for */
function sent(): object {
  const [mission] = me.player.playerData.loopD!.missions;
  Object.assign(mission!, { ASK: [4101], Q: 'B' });
  return { missionIndex: 0, missionID: mission!.ID, heroes: [0, 1], doLevel: 1, timePlus: 3 };
}

function invite(): object {
  me.zone.bring('invitations', () => []).value.push({ host: 'asker', guest: 'friend', counts: true } as never);
  return {};
}

function waitForGuest(): object {
  vi.setSystemTime(Date.now() + 180_000);
  return {};
}

/** The run stands in the first room of a kind. */
function inRoom(kind: number, request: object): object {
  const nowRoomIndex = endless().towerMap!.findIndex(({ t }) => t === kind);
  Object.assign(endless(), { nowRoomIndex, nowLayer: endless().towerMap![nowRoomIndex].l });
  return request;
}

/** Some of what each changes in the player's record. */
const routes: [method: string, request: object | (() => object), ...changed: string[]][] = [
  ['heroCultivate.makeHeroLevelUp', { heroPos: 900, upNum: 1 }, 'heroes.900', 'PropsBag.9119'],
  ['heroCultivate.makeHeroBreachUp', { heroPos: 909 }, 'heroes.909', 'PropsBag.9120'],
  [
    'heroCultivate.makeHeroStarUp',
    () => ({ heroPos: 900, costHeroes: [], costProps: { [hero(900).b[heroIndex.ID]]: 1 } }),
    'heroes.900',
  ],
  ['heroCultivate.makeHeroSkillUp', { heroPos: 900, skillPos: 0 }, 'heroes.900'],
  ['heroCultivate.addHeroRuneFix', { heroPos: 900, costProps: { 9124: 1 } }, 'heroes.900', 'PropsBag.9124'],
  ['heroCultivate.heroRunesEquip', { heroPos: 900, runePos: 1000, runeDirec: 1 }, 'heroes.900', 'runes.1000'],
  ['heroCultivate.heroRunesUnwield', { heroPos: 900, runeDirec: 1 }, 'heroes.900', 'runes.1000'],
  ['heroCultivate.makeHeroLocked', { heroPos: 901, isLocked: 1 }, 'heroes.901'],
  ['heroCultivate.resetHeroSingleAttri', { heroPos: 900, useProp: 9301 }, 'heroes.900', 'PropsBag.9301'],
  ['heroCultivate.rebackHeroAttris', { heroPos: 900, resetType: 'rebackCostSingle' }, 'heroes.900', 'PropsBag.9903'],
  ['heroCultivate.resetHeroAllAttris', { heroPos: 900, useProp: 9306 }, 'heroes.900', 'PropsBag.9306'],
  ['heroCultivate.resetHero', { heroPos: 900 }, 'heroes.900', 'PropsBag.9119', 'PropsBag.9902'],
  ['heroCultivate.transferHeroAttris', { heroPos1: 902, heroPos2: 903 }, 'heroes.902', 'heroes.903'],
  ['heroCultivate.turnBackHeroAllTalents', { heroPos: 902 }, 'heroes.902', 'PropsBag.1115'],
  ['heroCultivate.replaceHeroTalent', { heroPos: 904, talentIndex: 0, newTalent: 1135 }, 'heroes.904', 'PropsBag.1135'],
  ['heroCultivate.giveHeroNewTalent', { heroPos: 905, usePropID: 1213 }, 'heroes.905', 'PropsBag.1213'],
  ['heroCultivate.rebackHeroTalent', { heroPos: 905 }, 'heroes.905', 'PropsBag.1213'],
  ['heroCultivate.fetchHeroTalent', { heroPos: 906, talentPos: 0, propID: 9314 }, 'PropsBag.1011', 'PropsBag.9314'],
  ['heroCultivate.heroOffEquip', { heroPos: 0, usePos: 0 }, 'heroes.0', 'equips.0'],
  ['heroCultivate.heroPutEquip', { heroPos: 0, usePos: 0, equipBagPos: 0 }, 'heroes.0', 'equips.0'],
  ['heroCultivate.adjustEquipPowLevel', { equipBagPos: 0, aimLevel: 20 }, 'equips.0', 'PropsBag.9903'],
  ['heroCultivate.lockEquipByBagPos', { equipBagPos: 0, isLocked: 1 }, 'equips.0'],

  ['runeCultivate.makeRuneLocked', { runePos: 1000, isLocked: 1 }, 'runes.1000'],
  ['runeCultivate.strengthRune', { runePos: 1000, costRunes: [1001] }, 'runes.1000', 'runes.1001', 'PropsBag.9903'],
  ['runeCultivate.createRunes', { costProps: { 9126: 8 } }, 'runes.1001', 'PropsBag.9126'],

  ['GroupsHandler.setGroupTeams', { id: 1, index: 1, heroes: slots }, 'groups.1'],
  ['GroupsHandler.setGroupTeamsOrder', { id: 6, order: [3, 1, 2] }, 'groups.6'],
  ['GroupsHandler.setExploreTeams', { heroes: slots }, 'exploreLineUp.heroes', 'idle.teamPower'],

  ['alchemyHandler.mixAttriJZ', { propID: 9301, num: 3 }, 'PropsBag.9301', 'PropsBag.9302'],
  ['alchemyHandler.mixFlowers', { propID: 9311, num: 3 }, 'PropsBag.9311', 'PropsBag.9312'],
  ['alchemyHandler.mixTalentJZ', { useProps: { 1212: 3 }, propQuality: 'R' }, 'PropsBag.1212', 'PropsBag.1213'],
  ['alchemyHandler.URTalents2SSR', { useProps: { 1115: 3 } }, 'PropsBag.1115'],

  ['settingHandle.resetPlayerName', { playerName: '沼泽里的鹅' }, 'userInfo.name'],
  ['settingHandle.updatePlayerAvatar', { avatar: '10101', avatarFrame: '1' }, 'userInfo.avatar'],
  ['settingHandle.initOriTroop', firstTroop, 'groups.1', 'exploreLineUp.heroes', 'NEW_PLAYER'],
  ['captainSellHeroHandle.sellHeroes', { sellHeroes: [950] }, 'heroes.950', 'PropsBag.9903'],
  ['playerHandler.useBagProp', { propID: 835, useNum: 1, useParam: '' }, 'PropsBag.835', 'PropsBag.9903'],

  ['mapGatesHandler.openAMap', { mapID: 5020 }, 'mapRecords.5020'],
  ['mapGatesHandler.startChallengeGate', { groupID: 1, mapID: 5020, gateID: 0 }, 'notes.battle'],
  ['mapGatesHandler.reportGateBattle', () => report('5020|0', 5), 'mapRecords.5020', 'PropsBag.9902'],

  ['TowerHandle.enterTower', { towerLayer: 1, groupID: 6 }, 'tower.towerLineUps', 'tower.nowLayer'],
  [
    'TowerHandle.updateTowerLineUp',
    () => ({ teamID: 1, heroesInfo: towerTeam().map((slot) => ({ ...slot, hp: 50 })) }),
    'tower.towerLineUps',
  ],
  ['TowerHandle.passRoom', { roomID: 100, teamID: 1 }, 'tower.layers'],
  ['TowerHandle.enterBattle', { roomID: 101, teamID: 1 }, 'tower.battleRoom', 'notes.battle'],
  [
    'TowerHandle.quitBattle',
    () => ({
      buffID: 'B1005',
      buffLayer: 999,
      roomID: 101,
      teamID: 1,
      heroesInfo: towerTeam(),
      enemyInfo: { wave: 1, hpList: [9] },
    }),
    'tower.roomRecord',
    'tower.towerLineUps',
  ],
  ['TowerHandle.enterBattle', { roomID: 101, teamID: 1 }, 'tower.battleRoom', 'notes.battle'],
  [
    'TowerHandle.reportTowerBattle',
    () => report(101, 1, { heroesInfo: towerTeam(), enemyInfo: null }),
    'tower.battleRoom',
  ],
  ['TowerHandle.passRoom', { roomID: 101, teamID: 1 }, 'tower.layers'],
  ['TowerHandle.towerChooseTalkResult', { talkID: 1, chooseIndex: 0, teamID: 1 }, 'tower.towerLineUps'],
  [
    'TowerHandle.enterNextLayer',
    () => {
      dataMgr.setRoomStateByID(1, '107', TOWERROOMSTATE.todayPass);
      return { layer: 1, roomID: 107 };
    },
    'tower.nowLayer',
  ],

  ['storyDungeonHandler.newStoryDungeon', {}, 'storyDungeon.lastAwardTime', 'PropsBag.9903'],
  ['storyDungeonHandler.enterStoryDungeon', { chapter: 6, heroes: { 0: 1 } }, 'storyDungeon.heroes'],
  ['storyDungeonHandler.startStoryBattle', { selfTeamInfo: { heroes: slots } }, 'notes.battle', 'notes.fielded'],
  ['storyDungeonHandler.quitStoryBattle', () => ({ battleID: last.battleID }), 'storyDungeon.heroes'],
  ['storyDungeonHandler.startStoryBattle', { selfTeamInfo: { heroes: slots } }, 'notes.battle'],
  ['storyDungeonHandler.reportStoryBattle', storyReport, 'storyDungeon.enemyInfo'],
  ['storyDungeonHandler.refreshStoryDunBuff', () => tell({}), 'storyDungeon.reBuffTimes'],
  ['storyDungeonHandler.getStoryDunBuff', { chooseIndex: 0 }, 'storyDungeon.buffs'],
  ['storyDungeonHandler.gainChapterAwards', () => tell({ chapter: 1 }), 'storyDungeon.chapterAwards', 'PropsBag.9902'],
  ['storyDungeonHandler.closeStoryAndAward', {}, 'storyDungeon.lastAwardTime', 'PropsBag.9903'],
  ['worldMasterHandler.getStoryDunRanking', { rankStart: 0, rankEnd: 9 }],

  ['arenaPlayerHandle.updateArenaInfo', {}, 'notes.arena', 'newArenaInfo.nowRankIndex'],
  ['arenaPlayerHandle.findArenaEnemy', {}, 'notes.arena', 'PropsBag.9319'],
  ['arenaPlayerHandle.reFreshArenaEnemy', () => ({ nowPlayerId: last.enemyData.playerId }), 'newArenaInfo.reFindTimes'],
  ['arenaPlayerHandle.startArenaBattle', { groupID: 6 }, 'newArenaInfo.challengeTimes'],
  ['arenaPlayerHandle.reportArenaBattle', () => report(1, 'asker'), 'newArenaInfo.nowPoint'],
  ['arenaMasterHandler.getArenaRankingList', { star: 0, end: 19 }],
  ['arenaMasterHandler.replayArenaBattle', () => ({ battleKey: me.player.notes.arena!.records[0].battleKey })],
  ['arenaPlayerHandle.getHistoryArenaAwards', {}, 'newArenaInfo.topDuanPro', 'PropsBag.9902'],
  ['arenaPlayerHandle.getLastWeekAwards', () => wait('weekTopDuan'), 'PropsBag.9902'],
  ['arenaPlayerHandle.getLastSeasonAwards', () => wait('seasonTopDuan'), 'PropsBag.9902'],
  ['arenaPlayerHandle.createAWarRoom', { groupID: 6 }, 'warData.warRoom'],
  ['arenaPlayerHandle.closeAWarRoom', () => ({ warRoomID: last.warData.warRoom }), 'warData.warRoom'],
  ['arenaPlayerHandle.createAWarRoom', { groupID: 6 }, 'warData.warRoom'],
  ['arenaPlayerHandle.receiveWarBattle', () => waitForGuest(), 'warData.warRoom', 'notes.duel'],
  ['arenaPlayerHandle.findWar2Battle', { groupID: 6, warRoomID: '1000' }, 'notes.duel', 'warData.warPoint'],
  [
    'arenaPlayerHandle.changePlayerWarPoint',
    () => ({ battleKey: last.warContractInfo.battleKey, winerId: 'asker' }),
    'warData.warPoint',
    'warData.warRecords',
  ],

  ['runeDungeonHandle.goHigherLayer', {}, 'runeDungeon.nowLayer'],
  ['runeDungeonHandle.starChallengeRuneGate', { groupID: 1, roomID: 201 }, 'notes.battle'],
  ['runeDungeonHandle.runeDungeonResult', () => report(201, 1, { costVigour: 10 }), 'runes.2003', 'PropsBag.9904'],
  ['runeDungeonHandle.refreshRuneRoomSeed', {}, 'PropsBag.9902'],

  ['treeDungeonHandle.treeDungeonStartBattle', { gateInfo: 5, groupID: 6 }, 'notes.battle', 'PropsBag.9904'],
  ['treeDungeonHandle.treeDungeonBattle', () => report(5, 3), 'treeDungeon.gateStars', 'PropsBag.9113'],
  ['treeDungeonHandle.treeDungeonCalStarRewards', {}, 'treeDungeon.lastGainTime', 'PropsBag.9113'],

  ['snowDungeonHandler.snowDailyUpdate', {}, 'snowDungeon.today0Time'],
  ['snowDungeonHandler.snowChallenge', { groupID: 1, layer: 6 }, 'snowDungeon.todayChallenge', 'PropsBag.9904'],
  ['snowDungeonHandler.snowBattleResult', () => report(6, 1), 'snowDungeon.nowLayer', 'PropsBag.9311'],
  ['snowDungeonHandler.mopUpSnowGate', { layer: 0 }, 'snowDungeon.todayChallenge', 'PropsBag.9311'],

  ['veinDungeonHandler.mopUpVeinGold', {}, 'PropsBag.9903', 'PropsBag.9904'],
  ['veinDungeonHandler.mopUpVeinDiamond', {}, 'PropsBag.9904'],
  ['veinDungeonHandler.veinUpdateWeekly', {}, 'veinDungeon.diamonds'],
  ['veinDungeonHandler.veinGoldChallenge', { layer: 0 }, 'veinDungeon.goldLayer', 'PropsBag.9903'],
  ['veinDungeonHandler.veinDiamondChallenge', { layer: 0 }, 'veinDungeon.diamondLayer', 'PropsBag.9902'],

  ['endlessDHandler.initEndlessDungeon', {}],
  ['endlessDHandler.weekRefreshEndlessD', {}, 'endlessDungeon.weekTime'],
  ['endlessDHandler.upEndLessDTech', { techID: 3031 }, 'endlessDungeon.tech', 'PropsBag.9932'],
  ['endlessDHandler.enterEndlessD', { heroes: { 0: 1, 1: 1 } }, 'endlessDungeon.heroes', 'endlessDungeon.towerMap'],
  ['endlessDHandler.enterEndlessDRoom', { roomIndex: 0 }, 'endlessDungeon.nowRoomIndex', 'endlessDungeon.enemyInfo'],
  ['endlessDHandler.startEndlessDBattle', { heroes: slots }, 'notes.battle'],
  ['endlessDHandler.quitEndlessDBattle', () => ({ battleID: last.battleID }), 'endlessDungeon.heroes'],
  ['endlessDHandler.startEndlessDBattle', { heroes: slots }, 'notes.battle'],
  ['endlessDHandler.reportEndlessDBattle', () => endlessReport(), 'endlessDungeon.nowLayer', 'endlessDungeon.heroes'],
  ['endlessDHandler.endlessDCampChoose', () => inRoom(4, { choose: 'search' }), 'endlessDungeon.once'],
  ['endlessDHandler.endlessDEventChoose', () => inRoom(5, { chooseIndex: 4 }), 'endlessDungeon.awardRecords'],
  [
    'endlessDHandler.refreshEndlessDBuffs',
    () => {
      Object.assign(endless(), { newBuffNum: 1, pickBuffs: [3101, 3102, 3103], reBuffTimes: 1 });
      return {};
    },
    'endlessDungeon.pickBuffs',
    'PropsBag.9902',
  ],
  ['endlessDHandler.pickAEndlessDBuff', { pickIndex: 2 }, 'endlessDungeon.towerBuffs', 'endlessDungeon.newBuffNum'],
  ['endlessDHandler.gainEndlessD', {}, 'endlessDungeon.towerMap', 'endlessDungeon.once', 'PropsBag.9932'],
  ['endlessDHandler.resetEndLessDTech', {}, 'endlessDungeon.reTechTimes', 'PropsBag.9932'],
  [
    'endlessDHandler.mopUpEndlessD',
    () => {
      Object.assign(endless(), { tech: { 3031: 1 }, topLayer: 25 });
      return {};
    },
    'endlessDungeon.openTimes',
    'PropsBag.9932',
  ],
  ['endlessDHandler.endlessDBuy', { goodID: 1, buyTimes: 2 }, 'PropsBag.9932', 'PropsBag.9119'],

  ['idleHandle.updateRandHeroSeeds', {}, 'idle.heroRandSeeds'],
  ['idleHandle.addIdleWaveCounts', {}, 'idle.doIdleWaves'],
  ['idleHandle.gainIdleProfit', {}, 'idle.lastGainTime', 'PropsBag.9903'],
  ['idleHandle.buyAIdleHeroByType', () => met(0), 'heroes.950'],
  ['idleHandle.addCatchSet', { pos: 0, catchSet: 11 }, 'idle.catchHeroes', 'PropsBag.9315'],
  ['idleHandle.canCelCatch', { pos: 1 }, 'idle.catchHeroes', 'PropsBag.9315'],
  ['idleHandle.addAIdleHero2Catch', () => ({ ...met(3), catchPos: 2 }), 'idle.catchHeroes'],
  ['idleHandle.tidyCatchHero', { pos: 3 }, 'idle.catchHeroes'],
  ['idleHandle.buyCatchHero', { catchPos: 4 }, 'idle.catchHeroes', 'heroes.1010'],
  ['idleHandle.unlockIdleArea', { areaID: 103 }, 'idle.unlockedIdleArea'],
  ['idleHandle.chooseIdleArea', { areaID: 103 }, 'idle.idleArea'],
  ['idleHandle.receiveDispatchAward', { teamID: 2 }, 'idle.dispatchs', 'PropsBag.9903'],
  ['idleHandle.cutDispatchMession', { teamID: 3 }, 'idle.dispatchs'],
  ['idleHandle.chooseDispatch', { teamID: 1, missionID: 101 }, 'idle.dispatchs'],

  ['callHeroesHotel.resetDailyRefreshTimes', {}, 'drawHeroCards.nextRefreshTime'],
  ['callHeroesHotel.refreshHires', {}, 'drawHeroCards.todayFreeTimes'],
  ['callHeroesHotel.refreshHiresByProp', {}, 'PropsBag.9213'],
  ['callHeroesHotel.buyHireHero', () => hired(0), 'drawHeroCards.hireHerosRand', 'heroes.1011'],
  ['callHeroesHotel.hotelGetExtraAward', { awardIndex: 0 }, 'hotelDrawHeroes.drawAwardProgress', 'PropsBag.9214'],
  ['callHeroesHotel.drawHeroCards', { drawTimes: 5, costProp: 9902 }, 'hotelDrawHeroes.drawTimes', 'heroes.1016'],
  ['callHeroesHotel.resetFreeDrawHero', {}, 'hotelDrawHeroes.currentDrawTimes'],
  ['callHeroesHotel.drawFreeHero', {}, 'hotelDrawHeroes.lastFreeTime', 'heroes.1017'],

  ['organizeEventHandle.ask4NewEvent', {}, 'NPCaEvents.events', 'NPCaEvents.lastEventTime'],
  [
    'organizeEventHandle.doEvent',
    () => ({ eventID: last.upInfo.events[0], eventIndex: 0, resultIndex: 0 }),
    'NPCaEvents.events',
    'NPCaEvents.relations',
  ],
  ['organizeEventHandle.doStaticEvent', { eventID: 7001, resultIndex: 0 }, 'NPCaEvents.staticEvents', 'PropsBag.9903'],
  ['organizeEventHandle.dailyResetEvent', {}, 'NPCaEvents.eventsNextResetTime'],
  ['organizeEventHandle.refreshEvents', {}, 'NPCaEvents.events', 'NPCaEvents.todayRefreshTimes'],
  ['organizeEventHandle.ask4Letter', { letterID: '1' }, 'NPCaEvents.NPCLetters', 'NPCaEvents.letterTimes'],
  ['organizeEventHandle.receiveLetter', {}, 'NPCaEvents.NPCLetters', 'PropsBag.9903'],
  ['organizeEventHandle.buyVigours', {}, 'NPCaEvents.todayBuyVigourTimes', 'PropsBag.9904'],
  ['organizeEventHandle.getBasicEventsInfo', {}],

  ['handbookHandle.getHandbookData', {}],
  ['handbookHandle.gainHeroAward', { heroQuality: 'N', heroID: 10101 }, 'handbook.heroes', 'PropsBag.9902'],
  ['handbookHandle.gainHeroProgressAward', { quality: 'N' }, 'handbook.heroes', 'PropsBag.9902'],
  ['handbookHandle.gainRuneAward', { runeID: 4001 }, 'handbook.runes', 'PropsBag.9902'],
  ['handbookHandle.gainRuneProgressAward', {}, 'handbook.runes', 'PropsBag.9902'],
  ['handbookHandle.gainTalentAward', { shortID: 121 }, 'handbook.talents', 'PropsBag.9902'],
  ['handbookHandle.gainTalentProgressAward', {}, 'handbook.talents', 'PropsBag.9902'],

  ['loopDHandler.initPlayerLoopD', {}, 'loopD.missions', 'notes.unionTime'],
  ['loopDHandler.refreshLoopMission', {}, 'loopD.missions', 'PropsBag.9902'],
  ['loopDHandler.startLoopMission', () => sent(), 'loopD.missions'],
  ['loopDHandler.speedUpLoopMission', { missionIndex: 0, speedUpTimes: 99 }, 'loopD.missions', 'PropsBag.9902'],
  ['loopDHandler.compeleLoopMission', { missionIndex: 0 }, 'loopD.dailyDo', 'PropsBag.9903'],
  ['loopDHandler.gainDailyMissionNumAward', {}, 'loopD.dailyGain', 'PropsBag.9536'],
  ['loopDHandler.LoopDShopBuy', { goodID: 10, buyNum: 1 }, 'loopD.shopRecord', 'PropsBag.9537'],
  ['loopDHandler.challengeBOSS', { level: 1, result: 'win', plusTimes: 2 }, 'loopD.BOSSLevel', 'PropsBag.9536'],

  ['inviteCodeHandler.bindInviteCode', () => beginner({ inviteCode: 'host' }), 'inviteInfo.beInvited', 'PropsBag.9902'],
  ['inviteCodeHandler.completeInviteMission', {}, 'inviteInfo.missionDone'],
  ['inviteCodeHandler.checkInviteProgress', () => invite(), 'inviteInfo.inviteOtherUsers'],
  ['inviteCodeHandler.gainInviteReward', {}, 'inviteInfo.inviteOtherUsers', 'PropsBag.9902'],
  ['inviteCodeHandler.gainSevenDayReward', { dayIndex: 0 }, 'sevenDay.0', 'PropsBag.9902'],

  ['mailGiftCodeHandle.getAllMailsInfo', {}],
  ['mailGiftCodeHandle.readMail', () => ({ mailID: Object.keys(last.mails)[0] })],
  ['mailGiftCodeHandle.gainMail', () => ({ mailID: last.mailInfo.mailID }), 'notes.mails', 'PropsBag.9902'],
  ['mailGiftCodeHandle.gainAllMail', {}, 'notes.mails', 'PropsBag.9903'],
  ['mailGiftCodeHandle.deleteMails', {}, 'notes.mails'],
  ['mailGiftCodeHandle.gainGiftCode', { giftCode: 'WINDMILL' }, 'giftCode.WINDMILL', 'PropsBag.9903'],

  ['achiveHandler.getAchiveData', {}, 'gameRecords.gates'],
  ['achiveHandler.achiveReward', { recordName: 'heroLevel' }, 'achiveRecords.heroLevel', 'PropsBag.9119'],

  ['goblinShopHandler.shopStoreResetDaily', {}, 'goblinShop.store'],
  ['goblinShopHandler.shopStoreRefresh', {}, 'goblinShop.store', 'PropsBag.9902'],
  ['goblinShopHandler.buyStoreGood', { buyPos: 0 }, 'goblinShop.store', 'PropsBag.9903'],
  ['goblinShopHandler.watchDiamondAd', {}, 'goblinShop.store', 'PropsBag.9902'],
  ['goblinShopHandler.refreshDrawTimes', {}, 'goblinShop.draws'],
  ['goblinShopHandler.shopDrawAGood', { dropPos: 7 }, 'goblinShop.draws'],
  ['goblinShopHandler.shopDrawRefresh', {}, 'goblinShop.draws'],
  ['goblinShopHandler.dailyResetDiamondBuy', {}, 'diamond2Gold.nextRefreshTime'],
  ['goblinShopHandler.diamondBuyGold', {}, 'diamond2Gold.todayBuyTimes', 'PropsBag.9903'],

  ['taskshandler.getActivityBaseInfo', { activity: 'spring' }],
  ['taskshandler.getTasksInfo', { activity: 'battlePass' }],
  [
    'taskshandler.getTasksRewardsWithMutiple',
    { activity: 'battlePass', type: 'day', idList: ['day01'] },
    'notes.pass',
    'PropsBag.9904',
  ],
  ['taskshandler.getSignRewards', { activity: 'spring', id: 1 }, 'PropsBag.9329'],
  ['taskshandler.getTreeRewards', { activity: 'spring', id: 2 }, 'PropsBag.9329', 'PropsBag.9902'],
  ['taskshandler.getBattleRewards', { activity: 'spring', id: 101 }, 'PropsBag.9329'],
  ['taskshandler.getExchangeRewards', inThunder({ goodID: 8, buyTimes: 2 }), 'PropsBag.9121', 'PropsBag.9934'],
  ['taskshandler.getDrawReward', inThunder({ costId: '9933', num: 5 }), 'PropsBag.9933', 'PropsBag.9934'],
  ['taskshandler.refreshDrawList', inThunder({ num: 25 }), 'PropsBag.9901'],

  ['rechargeHandle.updateDarkGoldShop', {}, 'gameRecharge.darkShop'],
  ['rechargeHandle.updateRechargeData', {}],
  ['rechargeHandle.darkShopBuyVPack', { bundlePos: 0, bundleID: 20701 }, 'gameRecharge.darkShop', 'PropsBag.9901'],
  ['rechargeHandle.darkShopBuyCommonPack', { bundleID: 20601 }, 'PropsBag.9901', 'PropsBag.9903'],
  [
    'rechargeHandle.darkShopBuyHeroPack',
    () => ({ heroPos: 4, heroBundleID: me.player.playerData.gameRecharge!.darkShop!.heroBuy[4] }),
    'gameRecharge.darkShop',
    'PropsBag.9901',
  ],
  ['rechargeHandle.gainAccrueRecharge', { acumPoint: 100 }, 'gameRecharge.acumRecord', 'PropsBag.9214'],
  ['rechargeHandle.buyDiamonds', { rechargeId: 'diamond_1' }, 'gameRecharge.buyDiamond', 'PropsBag.9902'],
  ['rechargeHandle.buyGiftPack', { giftPackId: 'gift_1' }, 'gameRecharge.todayBuy', 'PropsBag.9214'],
  ['rechargeHandle.buyVIPCard', { VIPCardId: 'VIP_month' }, 'gameRecharge.monthCard'],
  ['rechargeHandle.gainDaiyMonthCard', { VIPCardId: 'monthCard' }, 'gameRecharge.monthCard', 'PropsBag.9902'],
  ['rechargeHandle.testBuyAnyPack', { bundleID: 20703 }, 'PropsBag.9920'],

  ['newPlayerGuiding.recordPlayerGuiding', { guidingID: 'G11', value: 1 }, 'newPlayerGuiding.G11'],
];

/** Nobody who has come as far as the harbour needs an invitation. */
function beginner<Request>(request: Request): Request {
  delete me.player.playerData.mapRecords[5081];
  return request;
}

it('tries every route that the server answers, and the client knows each', () => {
  const answered = Object.entries(families).flatMap(([name, family]) =>
    Object.keys(family).map((method) => `${name}.${method}`),
  );
  expect(new Set(routes.map(([method]) => method))).toEqual(new Set(answered));
  const known = Object.values(RouteRule).map((route) => route.slice(route.indexOf('.') + 1));
  expect(known).toEqual(expect.arrayContaining(answered));
});

it.each(routes)('%s', (method, request, ...changed) => {
  const before = parts();
  last = me.askAnything(method, typeof request === 'function' ? request() : request);
  expect(last).toEqual(expect.any(Object));
  expect(Object.keys(changesBetween(before, parts()))).toEqual(expect.arrayContaining(changed));
});

function parts() {
  const { heroBag, runeBag, equipBag, notes, playerData } = me.player;
  const bags = { heroes: heroBag.heroes, runes: runeBag.runes, equips: equipBag.equips };
  return partsOf({ ...playerData, ...bags, notes });
}
