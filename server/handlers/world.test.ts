import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { cfgMgr } from '../../src/core/cfgMgr';
import { heroMgr } from '../../src/core/models/heroMgr';
import { dataMgr } from '../../src/core/store/dataMgr';
import { sum } from '../../src/core/sum';
import { AskingPlayer, noon } from '../../tests/support/asking';
import { firstTroop } from '../../tests/support/player';
import { loadTables } from '../../tests/support/tables';
import { heroIndex } from '../bags';
import { openBattle } from '../battles';
import { getUpPools } from './callHeroesHotel';
import { exploreAlone } from './idleHandle';

const [DIAMONDS, GOLD] = [9902, 9903];

let me: AskingPlayer;
beforeAll(loadTables);
beforeEach(() => {
  me = new AskingPlayer();
  me.ask('settingHandle.initOriTroop', firstTroop);
});

it('gives a beginner the chosen troop and five explorers, once', () => {
  const { groups, exploreLineUp, NEW_PLAYER, idle } = me.player.playerData;
  expect([groups[1].teams[0].heroes.length, exploreLineUp.heroes.length, NEW_PLAYER]).toEqual([5, 5, false]);
  expect(idle.teamPower).toBe(1);
  expect(me.ask('settingHandle.initOriTroop', firstTroop)).toBe(502);
  const offTheField = { ...firstTroop.pickHeroes, mage: { x: 99, y: 2 } };
  const request = { ...firstTroop, pickHeroes: offTheField };
  expect(new AskingPlayer().ask('settingHandle.initOriTroop', request)).toBe(502);
});

describe('the campaign', () => {
  const fight = (gateID: number, result: number) => {
    const opened = me.ask('mapGatesHandler.startChallengeGate', { groupID: 1, mapID: 5010, gateID });
    if (typeof opened === 'number') return opened;
    const report = { result, bEndSeed: 1 };
    const battleReport = { battleType: 1, battleID: opened.battleID, gateID: `5010|${gateID}`, report };
    return me.ask('mapGatesHandler.reportGateBattle', { battleReport });
  };

  it('pays for the first passage and for each star once, and opens the next gate', () => {
    const { FirstPass, Star1, Star2, Star3 } = cfgMgr.getData('Gates5010')[0];
    const before = { ...me.player.playerData.PropsBag };
    const earned = (prop: number) => me.count(prop) - (before[prop] ?? 0);
    expect(fight(1, 5)).toBe(502);
    expect(fight(0, -1)).toEqual({ report: {} });

    expect(fight(0, 3).report.upMaps![5010].slice(0, 3)).toEqual([3, 1, 0]);
    expect(earned(GOLD)).toBe(FirstPass[1][GOLD] + Star1[1][GOLD]);
    expect(earned(DIAMONDS)).toBe(0);
    fight(0, 5);
    expect(earned(GOLD)).toBe(FirstPass[1][GOLD] + Star1[1][GOLD]);
    expect([earned(DIAMONDS), earned(9301)]).toEqual([Star3[1][DIAMONDS], Star2[1][9301]]);
    expect([fight(0, 5), fight(1, 6)]).toEqual([{ report: {} }, 502]);
  });

  it('takes a report of the open battle only', () => {
    const { battleID } = openBattle(me.player, me.context, { kind: 1, gateID: '5010|0', groupID: 1 });
    const report = { battleType: 1, battleID, gateID: '5010|0', report: { result: 5, bEndSeed: 1 } };
    const send = (battleReport: object) => me.ask('mapGatesHandler.reportGateBattle', { battleReport });
    expect(send({ ...report, battleID: battleID + 1 })).toBe(502);
    expect(send({ ...report, gateID: '5010|7' })).toBe(502);
    expect(send(report)).toHaveProperty('report.upProps');
    expect(send(report)).toBe(502);
  });

  it('opens a map when one of its ways is passed, and refuses a team without room', () => {
    expect(me.ask('mapGatesHandler.openAMap', { mapID: 5020 })).toBe(502);
    me.player.playerData.mapRecords[5010][7] = 2;
    expect(me.ask('mapGatesHandler.openAMap', { mapID: 5020 }).upMaps[5020].slice(0, 2)).toEqual([1, 0]);
    me.has({ 9911: 10 });
    expect(fight(0, 5)).toBe(502);
  });
});

describe('exploration', () => {
  it('pays for waves, also for those while the player was away, and settles when it moves on', () => {
    const { idle } = me.player.playerData;
    const seeds = idle.heroRandSeeds;
    const before = idle.doIdleWaves;
    expect(me.ask('idleHandle.addIdleWaveCounts').idleInfo.heroRandSeeds).not.toEqual(seeds);
    exploreAlone(me.player, noon + 99 * 30_000);
    expect(idle.doIdleWaves - before).toBe(100);
    const { upProps, idleInfo } = me.ask('idleHandle.gainIdleProfit');
    expect(upProps[GOLD]).toBeGreaterThan(10000 + 100 * 15);
    expect([upProps[9101], idleInfo.doIdleWaves]).toEqual([expect.any(Number), 0]);
    expect(me.ask('idleHandle.chooseIdleArea', { areaID: 102 })).toBe(502);
    expect(me.ask('idleHandle.unlockIdleArea', { areaID: 102 })).toBe(502);
    me.player.playerData.mapRecords[5020] = Array(30).fill(2);
    me.ask('idleHandle.unlockIdleArea', { areaID: 102 });
    expect(me.ask('idleHandle.chooseIdleArea', { areaID: 102 }).idleInfo.idleArea).toBe(102);
  });

  it('brings all the time since the last wave with the next, at least one, and at most that of a long absence', () => {
    const { idle } = me.player.playerData;
    const fight = (seconds: number) => {
      const before = idle.doIdleWaves;
      vi.setSystemTime(Date.now() + 1000 * seconds);
      return me.ask('idleHandle.addIdleWaveCounts').idleInfo.doIdleWaves - before;
    };
    // What is left of a wave's time counts for the next.
    expect([fight(5), fight(50), fight(40), fight(1200)]).toEqual([1, 1, 2, 40]);
    fight(3 * 24 * 3600);
    expect(idle.doIdleWaves).toBe(20 * 120);
    expect(fight(31)).toBe(1);
  });

  it('counts no waves that come faster than anybody could fight them', () => {
    const { idle } = me.player.playerData;
    const before = idle.doIdleWaves;
    for (let i = 0; i < 50; i++) me.ask('idleHandle.addIdleWaveCounts');
    expect(idle.doIdleWaves).toBe(before + 1);
  });

  it('never takes anything, however the clock is set', () => {
    const { idle } = me.player.playerData;
    const gold = me.count(GOLD);
    vi.setSystemTime(noon - 3 * 3600_000);
    expect(me.ask('idleHandle.addIdleWaveCounts').idleInfo.doIdleWaves).toBeGreaterThan(0);
    expect(me.ask('idleHandle.gainIdleProfit').upProps[GOLD]).toBeGreaterThan(gold);
    idle.doIdleWaves = -360;
    vi.setSystemTime(noon);
    exploreAlone(me.player, noon);
    expect(idle.doIdleWaves).toBe(360);
  });

  it('sends teams to areas of their own, and pays when they are back', () => {
    const ask = (method: string, missionID?: number) =>
      me.askAnything(`idleHandle.${method}`, { teamID: 1, missionID });
    expect([ask('chooseDispatch', 102), ask('receiveDispatchAward')]).toEqual([502, 502]);
    expect(ask('chooseDispatch', 101).dispatchs).toEqual({ 1: { missionID: 101, time: noon } });
    expect([ask('chooseDispatch', 101), ask('receiveDispatchAward')]).toEqual([502, 502]);
    expect(ask('cutDispatchMession')).toEqual({ dispatchs: {} });

    const gold = () => {
      const before = me.count(GOLD);
      ask('chooseDispatch', 101);
      vi.setSystemTime(Date.now() + 4 * 3600_000);
      return ask('receiveDispatchAward').upProps[GOLD] - before;
    };
    const alone = gold();
    me.player.playerData.NPCaEvents.buffs = { dwarves: { OB132: 3 } };
    expect(gold() / alone).toBeCloseTo(1.15, 2);
  });

  it('sells and catches the very hero that the client met', () => {
    const { idle } = me.has({ 9902: 1e5, 9903: 1e7, 9315: 5 }).player.playerData;
    const meet = (heroSeedIndex: number) => {
      const area = cfgMgr.getData('IdleArea')[idle.idleArea];
      const seeds = idle.heroRandSeeds.slice(heroSeedIndex, heroSeedIndex + 3);
      const met = heroMgr.getAOnlineIdleHero_new(area, 2, seeds);
      return { met, record: { heroSeedIndex, idleHeroType: 2, heroData_client: structuredClone(met) } };
    };
    const { met, record } = meet(3);
    const { addHero, upProps } = me.ask('idleHandle.buyAIdleHeroByType', record);
    expect([addHero.a, addHero.t, upProps]).toEqual([
      met.heroData.a,
      met.heroData.t,
      { [met.currency]: expect.any(Number) },
    ]);
    expect(me.ask('idleHandle.buyAIdleHeroByType', record)).toBe(502);
    const forged = meet(0).record;
    forged.heroData_client.heroData.a = Array(8).fill(150);
    for (const wrong of [forged, meet(7).record, meet(90).record])
      expect(me.ask('idleHandle.buyAIdleHeroByType', wrong)).toBe(502);

    const other = meet(6);
    expect(me.ask('idleHandle.addAIdleHero2Catch', { ...other.record, catchPos: 0 })).toBe(502);
    expect(me.ask('idleHandle.addCatchSet', { pos: 1, catchSet: 11 })).toBe(502);
    me.ask('idleHandle.addCatchSet', { pos: 0, catchSet: 12 });
    expect(me.count(9315)).toBe(3);
    // It is only for heroes of greater talent.
    expect(me.ask('idleHandle.addAIdleHero2Catch', { ...other.record, catchPos: 0 })).toBe(502);
    me.ask('idleHandle.canCelCatch', { pos: 0 });
    me.ask('idleHandle.addCatchSet', { pos: 0, catchSet: 11 });
    me.ask('idleHandle.addAIdleHero2Catch', { ...other.record, catchPos: 0 });
    expect(me.ask('idleHandle.buyCatchHero', { catchPos: 0 }).addHero.a).toEqual(other.met.heroData.a);
    expect(idle.catchHeroes).toEqual([null, null, null, null, null]);
  });
});

it('waits for nothing longer because the clock was ahead for a while', () => {
  const { playerData, notes } = me.player;
  const live = () => [
    me.ask('organizeEventHandle.ask4NewEvent').upInfo?.events[0],
    me.ask('callHeroesHotel.resetDailyRefreshTimes').drawHeroCards.todayFreeTimes,
    me.ask('callHeroesHotel.resetFreeDrawHero').hotelDrawHeroes.currentDrawTimes,
  ];
  vi.setSystemTime(noon + 30 * 24 * 3600_000);
  me.has({ 9902: 1000 }).ask('callHeroesHotel.drawFreeHero', { UpPoolName: 'UP_1', poolID: '' });
  Object.assign(playerData.storyDungeon, { lastEnterTime: Date.now(), lastAwardTime: Date.now() - 1 });
  expect(live()).toEqual([expect.any(String), 1, 1]);
  me.ask('callHeroesHotel.refreshHires');
  notes.vigourTime = Date.now();

  vi.setSystemTime(noon);
  expect(me.ask('organizeEventHandle.ask4NewEvent')).toBe(502);
  expect(notes.vigourTime).toBe(noon);
  vi.setSystemTime(noon + 24 * 3600_000 + 1);
  expect(live()).toEqual([expect.any(String), 1, 0]);
  // A run that was under way is not settled by it.
  expect(playerData.storyDungeon).toMatchObject({ lastEnterTime: noon, lastAwardTime: 0 });
});

describe('the inn', () => {
  it('hires at the price that the client shows, and has new guests at midnight', () => {
    me.has({ 9902: 1e6, 9903: 1e8 });
    const offer = dataMgr.getHireHerosData()[2]!;
    const before = me.count(offer.currency);
    const request = { order: 2, heroData: offer.heroData, currency: offer.currency, costNum: offer.heroPrice };
    const other = dataMgr.getHireHerosData()[3]!.heroData;
    for (const wrong of [{ costNum: 1 }, { currency: 9904 }, { heroData: other }, { order: 3 }, { order: -1 }]) {
      expect(me.ask('callHeroesHotel.buyHireHero', { ...request, ...wrong })).toBe(502);
    }
    const { hireHero } = me.ask('callHeroesHotel.buyHireHero', request);
    expect([hireHero.a, before - me.count(offer.currency)]).toEqual([offer.heroData.a, offer.heroPrice]);
    expect(me.ask('callHeroesHotel.buyHireHero', request)).toBe(502);

    const { drawHeroCards } = me.ask('callHeroesHotel.resetDailyRefreshTimes');
    expect(drawHeroCards).toMatchObject({ todayFreeTimes: 1, todayAdTimes: 6 });
    expect(drawHeroCards.hireHerosRand).not.toContain(null);
    for (let i = 0; i < 7; i++) me.ask('callHeroesHotel.refreshHires');
    expect(me.ask('callHeroesHotel.refreshHires')).toBe(2000);
  });

  it('draws free, then for half, then for the full price; good heroes are certain after enough draws', () => {
    me.has({ 9902: 100000 });
    me.player.heroBag.maxNum = 200;
    const spent = (method: string, record = {}) => {
      const before = me.count(DIAMONDS);
      const reply = me.askAnything(`callHeroesHotel.${method}`, record);
      return typeof reply === 'number' ? reply : before - me.count(DIAMONDS);
    };
    const one = { drawTimes: 1, costProp: 9902 };
    const costs = [spent('drawFreeHero'), spent('drawFreeHero'), spent('drawFreeHero'), spent('drawHeroCards', one)];
    expect(costs).toEqual([0, 100, 502, 200]);

    const record = me.player.playerData.hotelDrawHeroes;
    for (let i = 0; i < 7; i++) {
      me.draws = [0.999];
      me.ask('callHeroesHotel.drawHeroCards', one);
    }
    expect(record).toMatchObject({ drawTimes: 10, baodiSR: 10 });
    const { upProps, addHeroes } = me.ask('callHeroesHotel.hotelGetExtraAward', { awardIndex: 0 });
    expect([upProps, addHeroes, record.drawAwardProgress]).toEqual([{ 9214: 1 }, [], 10]);
    expect(me.ask('callHeroesHotel.hotelGetExtraAward', { awardIndex: 0 })).toBe(502);
  });

  /** Chances that come again */
  const shuffle = () => {
    let seed = 1;
    me.context.random = () => (seed = (Math.imul(seed, 1664525) + 1013904223) >>> 0) / 2 ** 32;
  };

  it('brings a favoured hero as often as its rules promise, also to who has been there since last week', () => {
    const DRAWS = 10_000;
    shuffle();
    const record = me.has({ 9902: 1e9 }).player.playerData.hotelDrawHeroes;
    const sunday = new Date(2026, 5, 7).getTime();
    vi.setSystemTime(sunday);
    const pools = [sunday, sunday - 1].map((time) => getUpPools(time).UP_1!);
    const { UPChance, UP_1 } = heroMgr.settings.NewUPDrawHeroes.Settings;
    let [best, favoured] = [0, 0];
    for (let i = 0; i < DRAWS; i++) {
      record.baodiSSR = 1;
      me.player.heroBag.heroes = [];
      const { ID: poolID, index } = pools[i % 2]!;
      const pool = { UpPoolName: 'UP_1', poolID };
      const [hero] = me.ask('callHeroesHotel.drawHeroCards', { drawTimes: 1, costProp: 9902, ...pool }).addHeroes;
      if (heroMgr.getHeroQuality(hero) !== 'SSR') continue;
      best++;
      if (UP_1[index!].upHeroes.includes(String(hero.b[heroIndex.ID]))) favoured++;
    }
    expect(Math.abs(favoured / best - UPChance / 1000)).toBeLessThan(0.02);
  });

  it('draws by the rates that it shows, but for the heroes that are certain', () => {
    const DRAWS = 100_000;
    shuffle();
    const record = me.has({ 9902: 1e9 }).player.playerData.hotelDrawHeroes;
    const { HotelDrawHeroes, NewDrawHeroes } = heroMgr.settings;
    const drawn: Record<string, number> = {};
    for (let i = 0; i < DRAWS; i += 5) {
      Object.assign(record, { baodiSR: 99, baodiSSR: 99 });
      me.player.heroBag.heroes = [];
      const { addHeroes } = me.ask('callHeroesHotel.drawHeroCards', { drawTimes: 5, costProp: 9902 });
      for (const { b } of addHeroes) drawn[b[heroIndex.ID]] = (drawn[b[heroIndex.ID]] ?? 0) + 1;
    }
    const { drawHeroProb, drawHeroQuality } = HotelDrawHeroes.Settings.draw[0];
    drawHeroQuality.forEach((quality, index) => {
      const { heroes, probs } = NewDrawHeroes.Settings[quality];
      heroes.forEach((id, place) => {
        const expected = DRAWS * (drawHeroProb[index] / sum(drawHeroProb)) * (probs[place] / sum(probs));
        expect(Math.abs((drawn[id] ?? 0) - expected), id).toBeLessThan(5 * Math.sqrt(expected));
      });
    });
  });
});

it('marks new heroes, runes and talents in the handbook and pays for each once', () => {
  const { heroes } = me.player.playerData.handbook;
  expect(heroes.heroQua.N![10101]).toBe(2);
  const claim = { heroQuality: 'N', heroID: 10101 };
  expect(me.ask('handbookHandle.gainHeroAward', claim).upProps).toEqual({ [DIAMONDS]: 305 });
  expect(me.ask('handbookHandle.gainHeroAward', claim)).toBe(502);
  me.hero(10101, { talents: [1213] });
  expect(me.player.playerData.handbook.talents.talents[121]).toBe(11211);
  expect(me.ask('handbookHandle.gainTalentAward', { shortID: 121 }).handbook.talents.talents[121]).toBe(11311);
});

it.each<[name: string, request: object]>([
  ['mapGatesHandler.openAMap', { mapID: 'constructor' }],
  ['idleHandle.unlockIdleArea', { areaID: 'constructor' }],
  ['organizeEventHandle.doStaticEvent', { eventID: 7001, resultIndex: 'constructor' }],
  ['TowerHandle.passRoom', { roomID: 'constructor', teamID: 1 }],
  ['TowerHandle.towerChooseTalkResult', { talkID: 1, chooseIndex: 'constructor', teamID: 1 }],
  ['GroupsHandler.setGroupTeams', { id: 1, index: 1, heroes: [null] }],
  ['mapGatesHandler.reportGateBattle', {}],
])('%s refuses %j, and changes nothing', (name, request) => {
  me.player.playerData.mapRecords[5010].fill(5);
  openBattle(me.player, me.context, { kind: 1, gateID: '5010|0', groupID: 1 });
  const before = structuredClone(me.player);
  expect(me.askAnything(name, request)).toBe(502);
  expect(me.player).toEqual(before);
});

it('knows no other routes', () => {
  expect(me.askAnything('organizeEventHandle.constructor')).toBe(501);
  expect(me.askAnything('constructor.name')).toBe(501);
});
