import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { cfgMgr } from '../../src/core/cfgMgr';
import { managers } from '../../src/core/managers';
import { heroMgr } from '../../src/core/models/heroMgr';
import type { StoryRecord } from '../../src/core/store/playerData';
import { CODES } from '../../src/net/codes';
import { AskingPlayer, noon, posOf } from '../../tests/support/asking';
import { letBattlesEnd } from '../../tests/support/battle';
import { loadTables } from '../../tests/support/tables';
import { bringUpToDate } from '../player';

const [DIAMONDS, GOLD, EXP] = [9902, 9903, 9119];
const A_DAY = 86400000;

let me: AskingPlayer;
let heroes: number[];
let run: StoryRecord;

beforeAll(loadTables);
beforeEach(() => {
  me = new AskingPlayer();
  heroes = [10101, 10102, 10103].map((id) => posOf(me.hero(id)));
  run = me.player.playerData.storyDungeon;
});

const list = (positions = heroes) => Object.fromEntries(positions.map((pos) => [pos, 1]));
const enter = (chapter = 1, positions = heroes) =>
  me.ask('storyDungeonHandler.enterStoryDungeon', { chapter, heroes: list(positions) });
const start = (...positions: number[]) =>
  me.ask('storyDungeonHandler.startStoryBattle', {
    selfTeamInfo: { heroes: positions.map((pos, i) => ({ pos, x: 1 + 3 * i, y: 1, hp: 100 })) },
  });

/** Fights with the first hero, which leaves him and the enemies with these hit points, whatever the report tells of them. */
function fight(result: number, hp = 100, hpList = [40]) {
  letBattlesEnd(result > 0, [hp], hpList);
  const { roomID } = run.enemyInfo!;
  const opened = start(heroes[0]!);
  if (typeof opened === 'number') return opened;
  return me.ask('storyDungeonHandler.reportStoryBattle', {
    battleReport: {
      ...opened,
      gateID: roomID,
      heroes: { [heroes[0]!]: 100 },
      enemyInfo: { roomID, info: { hpList: 'anything' } },
      report: { result, bEndSeed: 1 },
    },
  });
}

/** Wins until the run has come so far. */
function reach(pass: number): void {
  while (run.todayPass! < pass) {
    if (run.newBuffs.length > 0) me.ask('storyDungeonHandler.getStoryDunBuff', { chooseIndex: 0 });
    fight(1);
  }
}

describe('a day of the story run', () => {
  it('begins with the heroes who go, once', () => {
    expect([enter(2), enter(1, []), enter(1, [9])]).toEqual([502, 502, 502]);
    expect(enter()).toMatchObject({ storyDungeon: { todayPass: 100, heroes: { 0: 100, 1: 100, 2: 100 } } });
    expect(run).toMatchObject({ lastEnterTime: noon, chapterAwards: [0], enemyInfo: { info: { hpList: [] } } });
    expect(Math.floor(run.enemyInfo!.roomID! / 100)).toBe(1);
    expect(enter()).toBe(502);
  });

  it('takes no longer list than the chapter allows', () => {
    cfgMgr.getData('dungeonSettings').storyDungeon.Settings.heroSpaceLimit[0] = 13;
    expect(enter()).toBe(502);
    expect(enter(1, heroes.slice(1))).toHaveProperty('storyDungeon');
    cfgMgr.getData('dungeonSettings').storyDungeon.Settings.heroSpaceLimit[0] = 100;
  });

  it('counts heroes as light as their equipment makes them', () => {
    enter();
    const hero = me.player.heroBag.heroes[heroes[0]!]!;
    const space = vi.spyOn(managers.stroyMgr, 'getTeamSpace').mockReturnValue([heroMgr.getHeroSpace(hero) - 1]);
    expect(start(heroes[0]!)).toBe(502);
    const [bPos, hourglass] = [me.player.equipBag.equips.length, 61028];
    me.player.equipBag.equips.push({ bPos, hPos: heroes[0]!, id: hourglass, locked: 0, pow: 1e9 });
    hero.e = [bPos, null];
    expect(start(heroes[0]!)).toHaveProperty('battleID');
    space.mockRestore();
  });

  it('carries wounds on, on both sides', () => {
    enter();
    fight(-1, 30, [0, 55.5]);
    expect(run).toMatchObject({ todayPass: 100, heroes: { 0: 30 }, enemyInfo: { info: { hpList: [0, 55.5] } } });
    const [info] = vi.mocked(me.context.replay).mock.lastCall!;
    expect(info).toMatchObject({ gateID: 100, arenaEnemy: { info: { hpList: [] } } });
    expect(info.selfTeam.teams[0]!.heroes).toEqual([{ pos: 0, x: 1, y: 1, hp: 100 }]);
    fight(-1, 0);
    expect(start(heroes[0]!)).toBe(502);
    expect(start(heroes[1]!)).toHaveProperty('battleID');
  });

  it('halves the life of a team that gives up', () => {
    enter();
    const { battleID } = start(heroes[0]!, heroes[1]!);
    const quit = (id: number) => me.ask('storyDungeonHandler.quitStoryBattle', { playerId: 'asker', battleID: id });
    expect(quit(battleID + 1)).toBe(502);
    expect(quit(battleID)).toMatchObject({ storyDungeon: { heroes: { 0: 50, 1: 50, 2: 100 } } });
    expect(quit(battleID)).toBe(502);
  });

  it('offers three buffs after every third win, which end with the chapter', () => {
    enter();
    reach(103);
    expect(new Set(run.newBuffs.map((id) => id.slice(0, -1))).size).toBe(3);
    expect(fight(1)).toBe(502);
    const first = run.newBuffs;
    const refresh = () => me.ask('storyDungeonHandler.refreshStoryDunBuff');
    expect([refresh().upProps, refresh().upProps]).toEqual([{ [DIAMONDS]: 300 }, { [DIAMONDS]: 280 }]);
    expect(run.newBuffs).not.toEqual(first);
    const [, second] = run.newBuffs;
    expect(me.ask('storyDungeonHandler.getStoryDunBuff', { chooseIndex: 3 })).toBe(502);
    me.ask('storyDungeonHandler.getStoryDunBuff', { chooseIndex: 1 });
    expect([run.buffs, run.newBuffs, refresh()]).toEqual([[second], [], 502]);
    reach(109);
    expect([run.buffs.length, run.newBuffs.length]).toEqual([2, 3]);
    reach(200);
    expect(run).toMatchObject({ buffs: [], newBuffs: [], topPass: 200, chapterAwards: [0, 0] });
  });

  it('pays the ten gates up to where it ended, and nothing more that day', () => {
    enter();
    reach(203);
    const rewards = cfgMgr.getData('storyChapter');
    const gates = [...rewards[1]!.passGateRewards.slice(3), ...rewards[2]!.passGateRewards.slice(0, 3)];
    const gold = gates.reduce((sum, gate) => sum + gate[GOLD]!, 0);
    const settle = () => me.ask('storyDungeonHandler.closeStoryAndAward');
    const { upProps } = settle();
    expect(upProps).toEqual({ [GOLD]: 10000 + gold, [EXP]: expect.any(Number) });
    expect([settle(), fight(1), enter()]).toEqual([502, 502, 502]);
    vi.setSystemTime(noon + A_DAY);
    expect(me.ask('storyDungeonHandler.newStoryDungeon')).not.toHaveProperty('upProps');
    expect(enter(2)).toMatchObject({ storyDungeon: { todayPass: 200, topPass: 203 } });
  });

  it('is settled by itself once the next has begun, and no sooner', () => {
    enter();
    reach(101);
    expect(me.ask('storyDungeonHandler.newStoryDungeon')).not.toHaveProperty('upProps');
    expect(fight(-1)).toMatchObject({ storyDungeon: { todayPass: 101 } });
    vi.setSystemTime(noon + A_DAY);
    expect(enter()).toBe(502);
    const { upProps } = me.ask('storyDungeonHandler.newStoryDungeon');
    expect(upProps).toEqual({ [GOLD]: 10300, [EXP]: 100 });
    expect(enter()).toHaveProperty('storyDungeon');
  });
});

it('rewards the end of a chapter once, if there is room for who comes out of it', () => {
  enter();
  const claim = (chapter: number) => me.ask('storyDungeonHandler.gainChapterAwards', { chapter });
  expect(claim(1)).toBe(502);
  reach(400);
  const { heroBag } = me.player;
  heroBag.maxNum = 3;
  expect(claim(3)).toBe(CODES.ERROR_HEROBAG_NOT_ENOUGH);
  heroBag.maxNum = 4;
  expect(claim(3).report.addHeroes).toEqual([expect.objectContaining({ a: Array(8).fill(105) })]);
  expect([claim(3), claim(4)]).toEqual([502, 502]);
  expect(claim(1).report.upProps).toEqual({ [DIAMONDS]: 440, 9121: 4 });
});

it('ends the story with a mirror, and stays there', () => {
  Object.assign(run, { topPass: 2000, chapterAwards: Array(20).fill(0) });
  enter(20);
  reach(2009);
  expect(run.enemyInfo).toEqual({ roomID: 2013, info: { hpList: [] } });
  reach(2010);
  expect([run.todayPass, fight(1)]).toEqual([2010, 502]);
  expect(me.ask('storyDungeonHandler.gainChapterAwards', { chapter: 20 }).report.addHeroes).toHaveLength(1);
});

it('ranks the player among others, with those whom he sent most', () => {
  const ask = (rankStart: unknown, rankEnd: unknown) =>
    me.ask('worldMasterHandler.getStoryDunRanking', { rankStart, rankEnd });
  expect(ask(0, 49).rankingList).toHaveLength(30);
  expect(ask(-1, 'x')).toBe(502);
  enter();
  reach(200);
  const { ranking, useHeroes } = run.myRank!;
  expect(useHeroes).toEqual([['10101', 0, 1, []]]);
  const { rankingList } = ask(ranking! - 1, ranking! + 1);
  expect(rankingList).toEqual([
    expect.objectContaining({ topPass: expect.any(Number) }),
    expect.objectContaining({ topPass: 200, useHeroes, userInfo: expect.objectContaining({ name: 'asker' }) }),
    expect.any(Object),
  ]);
  expect(rankingList![0]!.topPass).toBeGreaterThan(200);
});

it('leads players on who were saved at the end of a chapter', () => {
  Object.assign(run, { todayPass: 510, topPass: 510, chapterAwards: [] });
  bringUpToDate(me.player);
  expect(run).toMatchObject({
    todayPass: 600,
    topPass: 600,
    chapterAwards: [0, 0, 0, 0, 0, 0],
    myRank: { ranking: 10 },
  });
});
