import { beforeEach, expect, test, vi } from 'vitest';
import {
  catchRequests,
  changes,
  checkRoute,
  counts,
  gold,
  hero,
  other,
  type RouteCase,
  rune,
  SILENCE,
  sent,
} from '../../tests/support/routes';
import { managers } from '../core/managers';
import { heroMgr } from '../core/models/heroMgr';
import { dataMgr } from '../core/store/dataMgr';
import { serverMgr } from './serverMgr';

catchRequests();

beforeEach(() => {
  // Whether exploration is loaded depends on the tests before.
  for (const name of ['changeArea', 'refreshSeedList'] as const) {
    vi.spyOn(managers.OnHook, name)
      .mockClear()
      .mockImplementation(() => {});
  }
});

const idle = { goodHeroNum: 9 };
const seeds = [5, 6, 7];
/** A hero of the field, and as it is hired. */
const veteran = { ...hero, b: [...hero.b] };
const { level, star } = heroMgr.getDataDes();
veteran.b[level] = 30;
veteran.b[star] = 4;
const offer = { heroData: hero, currency: 9903, cost: 500 };

test.each<RouteCase>([
  [
    'unlockIdleArea',
    [2],
    'unlockIdleArea',
    { areaID: 2 },
    { unlockIdleArea: { 1: 30, 2: 40 } },
    { 'idle.unlockedIdleArea': { 1: 30, 2: 40 } },
  ],
  [
    'gainIdleProfit',
    [],
    'gainIdleProfit',
    {},
    { lastGainTime: 99, upProps: counts },
    { 'idle.lastGainTime': 99, ...gold },
    { lastGainTime: 99, upProps: changes },
  ],
  [
    'buyAIdleHero',
    [3, veteran, 9903, 500, 1],
    'buyAIdleHeroByType',
    { heroSeedIndex: 3, heroData_client: offer, idleHeroType: 1 },
    { heroRandSeed: seeds, addHero: hero, upProps: counts },
    { 'idle.heroRandSeeds': seeds, 'heroes.0': hero, ...gold },
    { heroRandSeed: seeds, addHero: hero, upProps: changes },
  ],
  ['updateRandHeroSeeds', [], 'updateRandHeroSeeds', {}, { heroRandSeed: seeds }, { 'idle.heroRandSeeds': seeds }],
  [
    'chooseDispatch',
    [1, 'M2'],
    'chooseDispatch',
    { teamID: 1, missionID: 'M2' },
    { dispatchs: { 1: 'M2' } },
    { 'idle.dispatchs': { 1: 'M2' } },
  ],
  [
    'receiveDispatchAward',
    [1],
    'receiveDispatchAward',
    { teamID: 1 },
    { dispatchs: {}, upProps: counts },
    { 'idle.dispatchs': {}, ...gold },
    { dispatchs: {}, upProps: changes },
  ],
  ['cutDispatchMession', [1], 'cutDispatchMession', { teamID: 1 }, { dispatchs: {} }, { 'idle.dispatchs': {} }],
])('Exploration: %s%j', (method, args, route, ...rest) => checkRoute(method, args, `idleHandle.${route}`, ...rest));

test.each<RouteCase>([
  ['addIdleWaveCounts', [], 'addIdleWaveCounts', { finishWaveTime: 1234 }, {}, {}],
  [
    'chooseIdleArea',
    [2],
    'chooseIdleArea',
    { areaID: 2 },
    { upProps: counts },
    gold,
    { idleInfo: idle, upProps: changes },
  ],
  [
    'addAIdleHero2Catch',
    [veteran, 9903, 500, 1, 3, 0],
    'addAIdleHero2Catch',
    { heroData_client: offer, idleHeroType: 1, heroSeedIndex: 3, catchPos: 0 },
    {},
    {},
  ],
  ['addCatchSet', [1, 23], 'addCatchSet', { pos: 1, catchSet: 23 }, { upProps: counts }, gold],
  ['canCelCatch', [1], 'canCelCatch', { pos: 1 }, { upProps: counts }, gold],
  ['tidyCatchHero', [1], 'tidyCatchHero', { pos: 1 }, {}, {}],
  [
    'buyCatchHero',
    [1, hero, 9903, 500],
    'buyCatchHero',
    { catchPos: 1 },
    { addHero: other, upProps: counts },
    { 'heroes.1': other, ...gold },
    { idleInfo: idle, addHero: other, upProps: changes },
  ],
])('Exploration with a new record: %s%j', (method, args, route, request, reply, stored, told) => {
  const stores = { ...stored, 'idle.goodHeroNum': 9 };
  checkRoute(method, args, `idleHandle.${route}`, request, { idleInfo: idle, ...reply }, stores, told);
  expect(dataMgr.playerData.idle).toEqual(idle);
});

test('The idle battle follows to a new area, and takes over new seeds when a hero is hired but not with a line-up', () => {
  const move = vi.spyOn(managers.OnHook, 'changeArea');
  const refresh = vi.spyOn(managers.OnHook, 'refreshSeedList');
  serverMgr.chooseIdleArea(2);
  sent.success?.({ idleInfo: idle });
  expect(move).toHaveBeenCalledOnce();
  serverMgr.updateRandHeroSeeds();
  sent.success?.({ heroRandSeed: seeds });
  expect(refresh).not.toHaveBeenCalled();
  serverMgr.buyAIdleHero(3, veteran, 9903, 500, 1);
  sent.success?.({ heroRandSeed: seeds });
  expect(refresh).toHaveBeenCalledOnce();
  expect([veteran.b[level], veteran.b[star]]).toEqual([1, 0]);
});

const hires = { todayAdTimes: 3 };
const hiresStored = { 'drawHeroCards.todayAdTimes': 3 };
const draws = { drawTimes: 5 };
const drawsStored = { 'hotelDrawHeroes.drawTimes': 5 };
const pool = { UpPoolName: 'UP_1', poolID: 2 };

test.each<RouteCase>([
  ['refreshHires', [], 'refreshHires', {}, { drawHeroCards: hires }, hiresStored, SILENCE],
  [
    'refreshHiresByProp',
    [],
    'refreshHiresByProp',
    {},
    { drawHeroCards: hires, upProps: counts },
    { ...hiresStored, ...gold },
  ],
  ['resetHotelAdTimes', [], 'resetDailyRefreshTimes', {}, { drawHeroCards: hires }, hiresStored, SILENCE],
  [
    'hireAHotelHero',
    [0, hero, 9903, 500],
    'buyHireHero',
    { order: 0, heroData: hero, currency: 9903, costNum: 500 },
    { hireHero: hero, upProps: counts },
    { ...gold, 'heroes.0': hero, 'drawHeroCards.hireHerosRand': expect.toSatisfy(([first]) => first === null) },
  ],
  [
    'drawHeroCards',
    [undefined, 9902, 'UP_1', 2],
    'drawHeroCards',
    { drawTimes: 1, costProp: 9902, ...pool },
    { hotelDrawHeroes: draws, upProps: counts, addHeroes: [hero] },
    { ...drawsStored, ...gold, 'heroes.0': hero },
  ],
  ['resetFreeDrawHero', [], 'resetFreeDrawHero', {}, { hotelDrawHeroes: draws }, drawsStored],
  [
    'drawFreeHero',
    ['UP_1', 2],
    'drawFreeHero',
    pool,
    { addHero: hero, hotelDrawHeroes: draws, upProps: counts },
    { ...drawsStored, ...gold, 'heroes.0': hero },
  ],
  [
    'hotelGetExtraAward',
    [3],
    'hotelGetExtraAward',
    { awardIndex: 3 },
    { addHeroes: [hero], hotelDrawHeroes: draws, upProps: counts },
    { ...drawsStored, ...gold, 'heroes.0': hero },
    { addHeroes: [hero], hotelDrawHeroes: draws, upProps: changes },
  ],
])('The hotel: %s%j', (method, args, route, ...rest) => checkRoute(method, args, `callHeroesHotel.${route}`, ...rest));

const letters = [{ ID: 'L1', level: 1 }];
const results = {
  upProps: { ...counts, 9911: 50 },
  addHeroes: [hero],
  addEquips: [{ bPos: 0, hPos: null, id: 1, locked: 0 }],
  addRunes: [rune(0)],
  relations: { elf: 5 },
  knownedNPC: ['elf', 'dwarf'],
  relationsFlag: { elf: { active: true, native: false } },
  twoLevelEvents: { elf: 3 },
  words: 'Well done',
};
const resultsStored = {
  ...gold,
  'PropsBag.9911': 50,
  'heroes.0': hero,
  'runes.0': rune(0),
  'equips.0': results.addEquips[0],
  'NPCaEvents.relations': results.relations,
  'NPCaEvents.knownedNPC': results.knownedNPC,
  'NPCaEvents.relationsFlag': results.relationsFlag,
  'NPCaEvents.twoLevelEvents': results.twoLevelEvents,
};

test.each<RouteCase>([
  [
    'ask4NewEvent',
    [],
    'ask4NewEvent',
    {},
    { upInfo: { events: ['E1'], lastEventTime: 9 } },
    { 'NPCaEvents.events': ['E1'], 'NPCaEvents.lastEventTime': 9 },
  ],
  [
    'doEvent',
    ['E1', 0, 2],
    'doEvent',
    { eventID: 'E1', eventIndex: 0, resultIndex: 2 },
    { events: [null], report: results },
    { 'NPCaEvents.events': [null], ...resultsStored },
  ],
  [
    'doStaticEvent',
    ['S1', 2],
    'doStaticEvent',
    { eventID: 'S1', resultIndex: 2 },
    { staticEvents: ['S1'], report: results },
    {
      'NPCaEvents.staticEvents': ['S1'],
      ...resultsStored,
      'notices.0': { type: 'troop', open: false, teamNum: 1, old: 40, new: 50 },
    },
    { staticEvents: ['S1'], report: results, newNpc: 'dwarf' },
  ],
  [
    'dailyResetEvent',
    [],
    'dailyResetEvent',
    {},
    { todayRefreshTimes: 1, todayBuyVigourTimes: 2, eventsNextResetTime: 9 },
    {
      'NPCaEvents.todayRefreshTimes': 1,
      'NPCaEvents.todayBuyVigourTimes': 2,
      'NPCaEvents.eventsNextResetTime': 9,
    },
  ],
  [
    'refreshEvents',
    [],
    'refreshEvents',
    {},
    { upProps: counts, todayRefreshTimes: 1, events: ['E2'] },
    { ...gold, 'NPCaEvents.todayRefreshTimes': 1, 'NPCaEvents.events': ['E2'] },
  ],
  [
    'ask4Letter',
    ['L1'],
    'ask4Letter',
    { letterID: 'L1' },
    { NPCLetters: letters, letterTimes: { L1: 9 } },
    { 'NPCaEvents.NPCLetters': letters, 'NPCaEvents.letterTimes': { L1: 9 } },
  ],
  [
    'receiveLetter',
    [],
    'receiveLetter',
    {},
    { NPCLetters: letters, letterInfo: 'L2', upProps: counts },
    { 'NPCaEvents.NPCLetters': letters, ...gold },
    { NPCLetters: letters, letterInfo: 'L2', upProps: changes },
  ],
  [
    'buyVigours',
    [],
    'buyVigours',
    {},
    { todayBuyVigourTimes: 1, upProps: counts },
    { 'NPCaEvents.todayBuyVigourTimes': 1, ...gold },
    { todayBuyVigourTimes: 1, upProps: changes },
  ],
  ['getBasicEventsInfo', [{ x: 1 }], 'getBasicEventsInfo', { x: 1 }, { data: { twoLevelEvents: {} } }, {}],
])('The factions: %s%j', (method, args, route, ...rest) =>
  checkRoute(method, args, `organizeEventHandle.${route}`, ...rest),
);

test('Team space opens with the first that an event gives', () => {
  dataMgr.playerData.PropsBag[9911] = 0;
  serverMgr.doStaticEvent('S1', 0);
  sent.success?.({ staticEvents: [], report: { upProps: { 9911: 5 } } });
  serverMgr.doStaticEvent('S1', 0);
  sent.success?.({ staticEvents: [], report: { upProps: counts } });
  expect(dataMgr.teamChangeData).toEqual([{ type: 'troop', open: true, teamNum: 1 }]);
});

const handbook = { heroes: {}, runes: { runesPoint: 3 }, talents: {} };
const handbookStored = { 'handbook.heroes': {}, 'handbook.runes': { runesPoint: 3 }, 'handbook.talents': {} };

test.each<[method: RouteCase[0], args: unknown[], request: object]>([
  ['gainHeroAward', [10101, 'SR'], { heroQuality: 'SR', heroID: 10101 }],
  ['gainHeroProgressAward', ['SR'], { quality: 'SR' }],
  ['gainRuneAward', [11], { runeID: 11 }],
  ['gainRuneProgressAward', [], {}],
  ['gainTalentAward', [115], { shortID: 115 }],
  ['gainTalentProgressAward', [], {}],
])('The handbook: %s%j', (method, args, request) => {
  const reply = { handbook, upProps: counts };
  const stored = { ...handbookStored, ...gold };
  checkRoute(method, args, `handbookHandle.${method}`, request, reply, stored, { handbook, upProps: changes });
});

const shop = { day: 9 };

test.each<RouteCase>([
  ['getHandbookData', [], 'handbookHandle.getHandbookData', {}, { handbook }, handbookStored],
  [
    'initEndlessDungeon',
    [],
    'endlessDHandler.initEndlessDungeon',
    {},
    { endlessDungeon: { topLayer: 3 } },
    {},
    { topLayer: 3 },
  ],
  [
    'updateDarkGoldShop',
    [],
    'rechargeHandle.updateDarkGoldShop',
    {},
    { darkShopInfo: shop, report: 'new' },
    { 'gameRecharge.darkShop': shop },
    'new',
  ],
])('Records that are asked for: %s%j', checkRoute);
