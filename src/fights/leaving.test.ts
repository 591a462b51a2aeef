import { beforeEach, expect, it, vi } from 'vitest';
import { enter } from '../../tests/support/playing';
import { silence } from '../../tests/support/silence';
import { ActivitysMgr } from '../activities/ActivitysMgr';
import { arenaMgr } from '../arena/arenaMgr';
import { BATTLETYPE } from '../core/battleKinds';
import { MAP_GATE_STATES } from '../core/constants';
import { managers } from '../core/managers';
import { dataMgr } from '../core/store/dataMgr';
import { serverMgr } from '../net/serverMgr';
import { gameScene } from '../shell/gameScene';
import { guideMgr } from '../shell/guideMgr';
import { leaveBattle } from './leaving';

const { PASS, CHALLENGE } = MAP_GATE_STATES;
/** What opened, one after another, and what the player was told */
let way: (string | object)[];

beforeEach(silence);
beforeEach(async () => {
  // Entering comes before the spies, so that pages opened on the way in don't count as part of a
  // route.
  await enter({ advanced: true });
  way = [];
  const open = (name: string, record?: object, opened?: (node: any) => void) => {
    way.push(name);
    // An empty record leaves no trace, so a page opened with `{}` and one opened without a record
    // look the same in `way`.
    if (record && Object.keys(record).length > 0) way.push(record);
    // The callback runs at once and gets null for the node, so whatever it opens is listed right
    // after its page.
    opened?.(null);
  };
  vi.spyOn(gameScene, 'openPage').mockImplementation(open as typeof gameScene.openPage);
  vi.spyOn(gameScene, 'openPanel').mockImplementation(open as typeof gameScene.openPanel);
  vi.spyOn(gameScene, 'clickBtn').mockImplementation((_, key) => void way.push(key));
  vi.spyOn(managers.noticeMgr, 'show').mockImplementation((_, text) => void way.push(text));
});

function leave(kind: BATTLETYPE, isWin = true, mapID = 5010): typeof way {
  way = [];
  // The battle can tell nothing but its kind: a way back that asks it for more throws here.
  leaveBattle({ battleMgrObj: { getBattleType: () => kind } as any, mapID, gateNum: 4 }, isWin);
  return way;
}

it('every battle leads back to where it began', () => {
  const end = { battleIsWin: true };
  expect(leave(BATTLETYPE.TOWER_BATTLE)).toEqual(['page_challengeLayer', { isRefresh: false, ...end }]);
  expect(leave(BATTLETYPE.ORGANIZE_BATTLE)).toEqual(['main', 'page_dialog', { battleBack: true, ...end }]);
  expect(leave(BATTLETYPE.FORGE_BATTLE)).toEqual(['page_forge', { isRefresh: true }]);
  expect(leave(BATTLETYPE.TREE_BATTLE)).toEqual(['page_treeDungeon']);
  expect(leave(BATTLETYPE.VEIN_BATTLE)).toEqual(['page_vein']);
  expect(leave(BATTLETYPE.SNOW_BATTLE)).toEqual(['page_snow']);
  expect(leave(BATTLETYPE.LOOP_BATTLE)).toEqual(['page_adventurersUnion', 'panel_adventurersUnionBoss']);
  expect(leave(BATTLETYPE.GATE_TEST)).toEqual([]);
  const over = vi.spyOn(ActivitysMgr, 'overBattle').mockReturnValue();
  expect(leave(BATTLETYPE.ACTIVE_BATTLE, false)).toEqual(['main']);
  expect(over).toHaveBeenCalledWith(false, 4);
  expect(leave(BATTLETYPE.PLAYERS_BATTLE)).toEqual(['page_mainArena']);
  vi.spyOn(arenaMgr, 'getInRecord').mockReturnValue(true);
  expect(leave(BATTLETYPE.CONTRACT_BATTLE)).toEqual(['page_mainArena', 'panel_arenaRecord']);
});

const troop = (state: string) => ['page_stroyHeroTroop', { state }];
const reward = ['page_storyPageReward', { chapter: 3 }];

it.each([
  ['a chapter done', 300, true, 50, ['page_storyTabPage', { chapter: 3, type: 'story' }]],
  ['a gate won', 304, true, 50, [...reward, ...troop('story')]],
  ['all gates won', 310, true, 50, [...reward, '已通关所有章节!']],
  ['a gate lost', 304, false, 50, [...reward, ...troop('story')]],
  ['the last hero lost', 304, false, 0, [...reward, '出征队伍已溃灭!']],
] as const)('the story goes on after %s', (_, todayPass, isWin, hp, then) => {
  // Hero 1 is at 0 in all rows, so `hp` of hero 2 decides whether anyone is left: with 304 passed,
  // 50 leads to the troop page even after a defeat, 0 to the notice.
  Object.assign(dataMgr.getStoryData(), { todayPass, heroes: { 1: 0, 2: hp } });
  expect(leave(BATTLETYPE.STROY_BATTLE, isWin)).toEqual(['page_storyDungeons', ...then]);
});

it.each([
  ['a room', 12, true, 50, ['page_endlessMap']],
  ['the second floor', 20, true, 50, ['page_endlessMap', 'page_storyTabPage', { chapter: 3, type: 'endless' }]],
  ['a defeat', 20, false, 50, troop('endless')],
  ['the last hero lost', 12, false, 0, ['page_endlessMap', '出征队伍已溃灭!']],
] as const)('the endless run goes on after %s', (_, rooms, isWin, hp, then) => {
  // Only the length of `awardRecords` differs between rows: 12 leads back to the map, 20 also to
  // the chapter's page.
  dataMgr.setEndlessData({ ...dataMgr.getEndlessData()!, awardRecords: Array(rooms).fill(1), heroes: { 1: hp } });
  expect(leave(BATTLETYPE.ENDLESS_BATTLE, isWin)).toEqual(['page_storyDungeons', ...then]);
});

it('a gate leads to the next, and whoever was invited tells once that he has come so far', () => {
  const tell = vi.spyOn(serverMgr, 'completeInviteMission').mockImplementation(() => {});
  const guide = vi.spyOn(guideMgr, 'judgeStartGuide');
  vi.spyOn(gameScene, 'judgeStaticEventTiming').mockReturnValue(false);
  const states = dataMgr.getMapeRecordByID(5040);
  // The record is split into three equal stretches, and this is the last index of the first: 30
  // entries would give 9.
  const last = states.length / 3 - 1;
  const invited = vi.spyOn(dataMgr, 'getBeInvite').mockReturnValue(true as never);
  vi.spyOn(dataMgr, 'getInviteMissionDone').mockReturnValue(false);
  states[last] = CHALLENGE;
  expect(leave(BATTLETYPE.GATE_BATTLE)).toEqual(['page_mapGate', { mapIDNum: 5010 }]);
  expect([tell, guide].map((asked) => asked.mock.calls.length)).toEqual([0, 1]);
  states[last] = PASS;
  leave(BATTLETYPE.GATE_BATTLE);
  invited.mockReturnValue(false as never);
  leave(BATTLETYPE.GATE_BATTLE);
  expect(tell).toHaveBeenCalledOnce();
  vi.mocked(gameScene.judgeStaticEventTiming).mockReturnValue(true);
  // Of the four leaves, only the second tells the server; the guide is judged in the first three,
  // and this one skips it because a static event is due.
  leave(BATTLETYPE.GATE_BATTLE);
  expect(guide).toHaveBeenCalledTimes(3);
});
