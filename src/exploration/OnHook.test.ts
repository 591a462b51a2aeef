import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { describePlayer } from '../../server/player';
import { AskingPlayer } from '../../tests/support/asking';
import { firstTroop } from '../../tests/support/player';
import { loadTables } from '../../tests/support/tables';
import { getStartPosBySize } from '../battle/grid';
import { cfgMgr } from '../core/cfgMgr';
import { EventType, eventMgr } from '../core/eventMgr';
import { type IdleHeroEntry, type IdleWave, managers, onHookState } from '../core/managers';
import { heroMgr } from '../core/models/heroMgr';
import { dataMgr } from '../core/store/dataMgr';
import { serverMgr } from '../net/serverMgr';
import { guideMgr } from '../shell/guideMgr';
import { OnHook } from './OnHook';

let me: AskingPlayer;
/** What the label in the camp says, the waves that came, and what the server was asked */
let said: string;
let waves: IdleWave[];
let asked: string[];
/** Replies still on their way, when the line is slow */
let underWay: (() => void)[];
let isSlow: boolean;
let isDown: boolean;

beforeAll(async () => {
  await loadTables();
  managers.OnHook = OnHook;
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.spyOn(managers.camp, 'initIdleBattle').mockImplementation((wave) => waves.push(wave));
  vi.spyOn(serverMgr, 'requestServer').mockImplementation(({ route, paramentData, success, fail }) => {
    asked.push(route.split('.')[2]);
    const record = structuredClone(paramentData);
    const answer = () => {
      const reply = isDown
        ? 1000
        : onServer(() => structuredClone(me.askAnything(route.replace('gameLogic.', ''), record)));
      if (typeof reply === 'number') fail?.({ code: reply });
      else success?.(reply);
    };
    if (isSlow) underWay.push(answer);
    else answer();
  });
  eventMgr.addEvent(EventType.Asserts, 'refreshMainBattleLabel', (text) => {
    said = text;
  });
});

beforeEach(() => {
  me = new AskingPlayer();
  me.ask('settingHandle.initOriTroop', firstTroop);
  [said, waves, underWay, isSlow, isDown] = ['', [], [], false, false];
  Object.assign(OnHook, { countTime: 0 });
  enter();
});

/** Server and client share one store here, which each has to itself in turn. */
function onServer<T>(act: () => T): T {
  const client = { ...dataMgr };
  const result = act();
  Object.assign(dataMgr, client);
  return result;
}

function enter(): void {
  dataMgr.setServerData(structuredClone(describePlayer(me.player, Date.now())));
  asked = [];
  OnHook.init(() => {});
  OnHook.setOnHookState(onHookState.READY);
  OnHook.update(0);
}

function pass(seconds: number): void {
  for (let i = 0; i < seconds; i++) {
    vi.setSystemTime(Date.now() + 1000);
    OnHook.update(1);
  }
}

function endWave(): void {
  OnHook.setOnHookState(onHookState.BATTLEEND);
  OnHook.setBattleOver(true);
}

const beat = (hero: IdleHeroEntry) => OnHook.addHeroes2Panel(structuredClone(hero));

it('fights wave after wave: each is reported, and the next comes after half a minute', () => {
  const { doIdleWaves } = dataMgr.getIdleData();
  pass(1);
  expect(waves).toHaveLength(1);
  pass(20);
  expect(said).toBe('');
  endWave();
  pass(1);
  expect([said, asked]).toEqual(['距下一波刷新还有9秒', []]);
  pass(9);
  expect([said, waves.length]).toEqual(['距下一波刷新还有0秒', 1]);
  pass(3);
  expect([asked, waves.length]).toEqual([['addIdleWaveCounts'], 2]);
  expect(dataMgr.getIdleData().doIdleWaves).toBe(doIdleWaves + 1);
});

it('goes on when the clock is put back', () => {
  pass(1);
  endWave();
  vi.setSystemTime(Date.now() - 3 * 3600_000);
  pass(1);
  expect(said).toBe('距下一波刷新还有30秒');
  pass(32);
  expect(waves).toHaveLength(2);
});

it('gives a beaten team less time', () => {
  pass(31);
  endWave();
  OnHook.battleFailSetTime();
  pass(1);
  expect(said).toBe('距下一波刷新还有3秒');
  pass(4);
  expect(waves).toHaveLength(2);
});

it('spreads a wave around the team, as strong as the team is on average', () => {
  const { level, star, ID } = heroMgr.getDataDes();
  const team = dataMgr.exploreLineUp.heroes;
  const bag = dataMgr.getOriHeroBag(0);
  team.forEach(({ pos }, i) => {
    bag[pos]!.b[level] = 10 + i;
    bag[pos]!.b[star] = 2;
  });
  bag[team[0]!.pos] = null;
  OnHook.resetIdleSeed();
  const { first, total } = OnHook.spwanOneWave(6, 10)!;
  expect([first.length, total.length]).toEqual([6, 4]);
  const strength = Math.floor((11 + 12 + 13 + 14) / 5);
  expect(first.every(({ heroData: { b } }) => b[level] === strength && b[star] === 1)).toBe(true);
  const cells = first.flatMap((hero) => getStartPosBySize(hero, cfgMgr.getHeroesInofById(hero.heroData.b[ID]).Size));
  expect(new Set(cells.map(({ x, y }) => `${x} ${y}`)).size).toBe(cells.length);
  expect(cells.filter(({ x, y }) => x >= 4 && x <= 11 && y >= 5 && y <= 10)).toEqual([]);
  expect([...first.map(({ heroSeedIndex }) => heroSeedIndex), ...total]).toEqual([0, 3, 6, 9, 12, 15, 18, 21, 24, 27]);
  expect(first.map(({ heroSeedIndex }) => OnHook.juageSeedIndexIsIdle(heroSeedIndex))).not.toContain(false);
  expect(OnHook.juageSeedIndexIsIdle(total[0]!)).toBe(false);
});

it('brings ordinary heroes now and then, until the good ones are spent', () => {
  dataMgr.getIdleData().goodHeroNum = 2;
  OnHook.resetIdleSeed();
  const random = vi.spyOn(Math, 'random');
  const types = [0.19, 0.2, 0.1, 0.99, 0.1, 0.1].map((draw) => {
    random.mockReturnValue(draw);
    return OnHook.getIdleType();
  });
  random.mockRestore();
  expect(types).toEqual([1, 2, 1, 2, 2, 2]);
});

it.each([
  ['no area', () => (dataMgr.getIdleData().idleArea = 0), '请先选择挂机地区'],
  ['an empty line-up', () => (dataMgr.exploreLineUp.heroes = []), '探索阵容尚未配置，无法开启探索'],
  ['used seeds', () => OnHook.refreshSeedList(), '下一波敌人还在准备中!!'],
])('says what keeps the enemies away: %s', (_, change, text) => {
  change();
  pass(1);
  expect([said, waves]).toEqual([text, []]);
});

it('reports a wave once at a time, and again when that fails', () => {
  pass(31);
  endWave();
  isSlow = true;
  pass(5);
  expect(asked).toEqual(['addIdleWaveCounts']);
  isDown = true;
  underWay.pop()!();
  isDown = false;
  pass(1);
  underWay.pop()!();
  pass(1);
  expect([asked.length, waves.length]).toEqual([2, 2]);
});

it('begins anew with the main screen, whatever was under way', () => {
  pass(31);
  endWave();
  isSlow = true;
  pass(2);
  isSlow = false;
  enter();
  pass(1);
  expect([asked, waves.length]).toEqual([[], 2]);
});

it('asks for the enemies of a new team until they come', () => {
  pass(1);
  isDown = true;
  OnHook.updateRandHeroSeeds();
  OnHook.battleFailSetTime(6);
  OnHook.setOnHookState(onHookState.BATTLEEND);
  pass(4);
  isDown = false;
  pass(2);
  expect([asked.length, waves.length]).toEqual([3, 1]);
  pass(1);
  expect([asked.length, waves.length]).toEqual([3, 2]);
});

it('asks for no others once a reported wave has brought them', () => {
  pass(31);
  endWave();
  isDown = true;
  OnHook.updateRandHeroSeeds();
  isDown = false;
  pass(5);
  expect(asked).toEqual(['updateRandHeroSeeds', 'addIdleWaveCounts']);
});

it('catches a beaten hero in each net, and none that was bought', () => {
  me.has({ 9315: 9, 9917: 99 });
  const redrawn = vi.fn();
  eventMgr.addEvent(EventType.refreshHireHeroPanel, EventType.refreshHireHeroPanel, redrawn);
  for (const pos of [0, 2]) me.ask('idleHandle.addCatchSet', { pos, catchSet: 11 });
  enter();
  pass(1);
  const [bought, ...beaten] = waves[0]!.first;
  OnHook.addSaveSeedList(bought!.seedArry);
  isSlow = true;
  for (const hero of [bought!, ...beaten]) beat(hero);
  // The team is changed meanwhile. Other seeds would have the server forget who was caught.
  OnHook.updateRandHeroSeeds();
  for (const arrive of underWay) arrive();
  pass(4);
  expect(asked).toEqual(['addAIdleHero2Catch', 'addAIdleHero2Catch', 'updateRandHeroSeeds']);
  const caught = me.player.playerData.idle.catchHeroes!.map((slot: any) => slot?.heroData.a);
  const [first, second] = beaten.map(({ heroData }) => heroData.a);
  expect(caught).toEqual([first, undefined, second, undefined, undefined]);
  expect(redrawn).toHaveBeenCalledTimes(2);
  expect(dataMgr.getIdleData().catchHeroes).toEqual(me.player.playerData.idle.catchHeroes);
});

it('heroes of a wave can still be hired and caught after the team has moved on to another area', () => {
  me.has({ 9302: 1e5, 9315: 9, 9902: 1e5, 9903: 1e7 });
  me.ask('idleHandle.addCatchSet', { pos: 0, catchSet: 11 });
  const { idle } = me.player.playerData;
  const areas = Object.keys(cfgMgr.getData('IdleArea')).map(Number);
  const [second, third] = areas.filter((area) => area !== idle.idleArea);
  Object.assign(idle.unlockedIdleArea, { [second!]: 30, [third!]: 30 });
  enter();
  pass(1);
  const [hired, caught] = waves[0]!.first;
  const heroes = dataMgr.getAllHeroNum();
  for (const area of [second!, third!]) serverMgr.chooseIdleArea(area);
  const { heroData, currency, cost, idleHeroType, heroSeedIndex } = structuredClone(hired!);
  serverMgr.buyAIdleHero(heroSeedIndex, heroData, currency, cost, idleHeroType);
  expect(dataMgr.getAllHeroNum()).toBe(heroes + 1);
  beat(caught!);
  expect(dataMgr.getIdleData().catchHeroes![0]).toHaveProperty('heroData.a', caught!.heroData.a);
});

it('knows after a reload whom the player has bought from the field', () => {
  me.has({ 9902: 1e5, 9903: 1e7 });
  pass(1);
  const { heroData, currency, cost, idleHeroType, heroSeedIndex, seedArry } = waves[0]!.first[1]!;
  serverMgr.buyAIdleHero(heroSeedIndex, structuredClone(heroData), currency, cost, idleHeroType);
  enter();
  expect(OnHook.judgeSaveSeedList(seedArry)).toBe(false);
  me.ask('idleHandle.addIdleWaveCounts');
  enter();
  expect(OnHook.judgeSaveSeedList(seedArry)).toBe(true);
});

it('lets a net go on after a catch that failed', () => {
  me.has({ 9315: 9 });
  me.ask('idleHandle.addCatchSet', { pos: 0, catchSet: 11 });
  enter();
  pass(1);
  const [lost, next] = waves[0]!.first;
  isDown = true;
  beat(lost!);
  isDown = false;
  beat(next!);
  expect(dataMgr.getIdleData().catchHeroes![0]).toHaveProperty('heroData.a', next!.heroData.a);
});

it('fills a new net at once in the tutorial', () => {
  me.has({ 9315: 9 });
  me.ask('idleHandle.addCatchSet', { pos: 0, catchSet: 11 });
  enter();
  OnHook.guideCatchHero();
  expect(asked).toEqual([]);
  vi.spyOn(guideMgr, 'getIsInGuiding').mockReturnValueOnce(true);
  OnHook.guideCatchHero();
  expect(dataMgr.getIdleData().catchHeroes![0]).toHaveProperty('heroData');
});
