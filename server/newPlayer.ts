/** What the game server answers when a player enters for the first time. The tables must be loaded. */
import { cfgMgr } from '../src/core/cfgMgr';
import { MAP_GATE_STATES, TOWERROOMSTATE } from '../src/core/constants';
import type { LineUpGroup } from '../src/core/records';
import { dataMgr } from '../src/core/store/dataMgr';
import type { EndlessRecord, EntryReply, FactionRecord, PlayerData, TowerRecord } from '../src/core/store/playerData';
import { toolMgr } from '../src/core/toolMgr';

const SINGLE_GROUPS = 5;
const THREE_TEAM_GROUPS = 5;

/** What the first explorers have found before their player joins them: enough for a hero's next level */
const FIRST_WAVES = 5;

/** Of duels between friends */
export const FIRST_WAR_POINTS = 800;

/** A record that was never reset is due: the route that resets it fills it. */
const NEVER = 0;

export function newPlayer(playerId: string, name: string, now: number): EntryReply {
  const playerData: PlayerData = {
    PropsBag: { 9902: 300, 9903: 10000, 9904: 120, 9910: 120, 9911: 40, 9917: 0 },
    userInfo: { name, reNameTimes: 0 },
    createTime: now,
    NEW_PLAYER: true,
    newPlayerGuiding: {},
    cheatRecord: [],
    ...noLineUps(),
    ...newCampaign(now),
    ...newDungeons(now),
    ...newOffers(now),
    NPCaEvents: noFactions(),
    handbook: {
      heroes: { heroQua: {}, quaPoint: {}, quaProgress: {} },
      runes: { runes: {}, runesProgress: -1 },
      talents: { talents: {}, talentsProgress: -1 },
    },
    inviteInfo: { missionDone: false, beInvited: false, inviteOtherUsers: {} },
    sevenDay: [0, 0, 0, 0, 0, 0, 0],
    giftCode: {},
    achiveRecords: {},
    gameRecords: { watchDiamondAdTimes: 0 },
  };
  return {
    player: {
      playerId,
      playerData,
      heroBag: { heroes: [], maxNum: 100 },
      runeBag: { runes: [], maxNum: 200 },
      equipBag: { equips: [], maxNum: 100 },
    },
    serverTime: now,
  };
}

/** Seeds as the server deals them out; the same start gives the same list. */
export function makeSeeds(start: number, count: number): number[] {
  const seeds: number[] = [];
  let seed = start;
  while (seeds.length < count) seeds.push((seed = toolMgr.nextSeed(seed)));
  return seeds;
}

const emptyGroup = (order: number[]): LineUpGroup => ({
  name: '',
  order,
  teams: order.map((index) => ({ index, heroes: [] })),
});

function noLineUps(): Pick<PlayerData, 'groups' | 'exploreLineUp'> {
  const groups = [
    ...Array.from({ length: SINGLE_GROUPS }, () => emptyGroup([1])),
    ...Array.from({ length: THREE_TEAM_GROUPS }, () => emptyGroup([1, 2, 3])),
  ];
  return {
    groups: Object.fromEntries(groups.map((group, i) => [i + 1, group])),
    exploreLineUp: { index: 1, heroes: [] },
  };
}

/** The first map with its first gate, the first area to explore. */
function newCampaign(now: number): Pick<PlayerData, 'mapRecords' | 'idle'> {
  const first = Object.values(cfgMgr.getData('Maps')).find((map) => !map.OpenCondition)!;
  const gates: MAP_GATE_STATES[] = Array(3 * first.GateNum).fill(MAP_GATE_STATES.LOCKED);
  gates[0] = MAP_GATE_STATES.CHALLENGE;
  const [area] = Object.keys(cfgMgr.getData('IdleArea'));
  return {
    mapRecords: { [first.GSID]: gates },
    idle: {
      idleArea: Number(area),
      unlockedIdleArea: { [area]: 30 },
      heroRandSeeds: makeSeeds(now, 90),
      goodHeroNum: 3,
      catchHeroes: [null, null, null, null, null],
      doIdleWaves: FIRST_WAVES,
      teamPower: 0,
      lastGainTime: now,
      heroSeeds: makeSeeds(now + 1, 30),
      upIndex: 0,
      upIndexTime: now,
      up2Time: now,
    },
  };
}

type Dungeons =
  | 'tower'
  | 'storyDungeon'
  | 'endlessDungeon'
  | 'treeDungeon'
  | 'veinDungeon'
  | 'runeDungeon'
  | 'snowDungeon'
  | 'newArenaInfo'
  | 'warData';

/** What an endless run has gained before its first room */
export const nothingGained = () => ({
  towerBuffs: {},
  towerEventBuffs: {},
  pickBuffs: [],
  newBuffNum: 0,
  reBuffTimes: 0,
  awardRecords: [],
  nowExp: 0,
});

/** No run is going. */
export const newEndlessRun = (now: number): EndlessRecord => ({
  ...nothingGained(),
  towerSeed: makeSeeds(now + 2, 1)[0],
  tech: {},
  reTechTimes: 0,
  once: {},
  openTimes: 0,
  weekTime: NEVER,
  topLayer: 0,
});

function newDungeons(now: number): Pick<PlayerData, Dungeons> {
  return {
    tower: newTower(),
    storyDungeon: { buffs: [], newBuffs: [], reBuffTimes: 0, chapterAwards: [] },
    endlessDungeon: newEndlessRun(now),
    treeDungeon: { gateStars: [], totalStars: 0, lastGainTime: NEVER },
    veinDungeon: { week0Time: NEVER, goldLayer: -1, diamondLayer: -1, diamonds: 0 },
    runeDungeon: { nowLayer: 1, layerPass: 0 },
    snowDungeon: { today0Time: NEVER, nowLayer: 0, todayChallenge: 0 },
    newArenaInfo: {
      nowPoint: 0,
      nowDuan: 0,
      seasonTopPoint: 0,
      seasonTopDuan: 0,
      topPoint: 0,
      topDuan: 0,
      topDuanPro: 0,
      history: { weekTopDuan: 0, seasonTopDuan: 0 },
      challengeTimes: 0,
      reFindTimes: 0,
    },
    warData: { warPoint: FIRST_WAR_POINTS, warRoom: null, warRecords: [] },
  };
}

/** Its first layer is open. */
function newTower(): TowerRecord {
  return {
    towerLineUps: {
      1: { ...emptyGroup([1, 2, 3]), buffs: {} },
      towerHeroBag: [],
      towerRuneBag: [],
      towerEquipBag: [],
    },
    layers: { 1: dataMgr.initLayerData(1, TOWERROOMSTATE.noSeek) },
    nowLayer: 1,
    roomRecord: {},
    battleRoom: null,
    lastEnterTime: NEVER,
  };
}

type Offers =
  | 'drawHeroCards'
  | 'hotelDrawHeroes'
  | 'fetchTalentPower'
  | 'gameRecharge'
  | 'RechargeRecord'
  | 'goblinShop'
  | 'diamond2Gold';

function newOffers(now: number): Pick<PlayerData, Offers> {
  const hireSeeds = makeSeeds(now + 3, 24);
  return {
    drawHeroCards: {
      hireHerosRand: Array.from({ length: 6 }, (_, offer) => hireSeeds.slice(4 * offer, 4 * offer + 4)),
      todayFreeTimes: 1,
      todayAdTimes: 6,
      nextRefreshTime: NEVER,
    },
    hotelDrawHeroes: {
      currentDrawTimes: 0,
      lastFreeTime: NEVER,
      drawTimes: 0,
      drawAwardProgress: 0,
      baodiSR: 10,
      baodiSSR: 50,
    },
    fetchTalentPower: 0,
    gameRecharge: {
      todayBuy: {},
      buyDiamond: {},
      darkShop: { day: NEVER, dayBuy: {}, weekBuy: {}, monthBuy: {}, heroBuy: [], heroBuyRecord: [] },
      acumRecord: [],
      darkGoldDouble: {},
    },
    RechargeRecord: {},
    goblinShop: {
      store: { goods: [], goodsStock: [], storeRefreshTimes: 0, storeNextResetTime: NEVER, adTodayWatch: 0 },
      draws: {
        drawsShow: Array(8).fill(null),
        todayDrawTimes: 0,
        drawNextResetTime: NEVER,
        drawQualities: [1, 1, 2, 2, 2],
      },
    },
    diamond2Gold: { todayBuyTimes: 0, nextRefreshTime: NEVER },
  };
}

function noFactions(): FactionRecord {
  return {
    knownedNPC: [],
    buffs: {},
    relations: {},
    relationsFlag: {},
    twoLevelEvents: {},
    NPCLetters: [],
    letters: {},
    letterTimes: {},
    events: [],
    staticEvents: [],
    todayRefreshTimes: 0,
    eventsNextResetTime: NEVER,
    lastEventTime: NEVER,
    todayBuyVigourTimes: 0,
  };
}
