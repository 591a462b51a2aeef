/** Where a player finds himself when he leaves the result of a battle: back where he began it, or one step further. */

import { BATTLETYPE } from '../core/battleKinds';
import { MAP_DIFFCULTY_STATES } from '../core/constants';
import { managers, notice } from '../core/managers';
import { dataMgr } from '../core/store/dataMgr';
import { isChapterDone } from '../core/store/mapProgress';
import type { Roster } from '../core/store/playerData';
import { serverMgr } from '../net/serverMgr';
import { gameScene } from '../shell/gameScene';
import { guideMgr } from '../shell/guideMgr';
import { backToStart } from '../shell/scene/battleView';
import type { EndedBattle } from './battleReport';

/** Whoever was invited has done his duty once this map is passed; test servers then open their shop of diamonds. */
const INVITED_UNTIL = 5040;
const SHOP_MAP = 5020;
/** Gates of a story chapter, and rooms of an endless floor */
const STAGES = 10;
const { EASY } = MAP_DIFFCULTY_STATES;

type Way = (ended: EndedBattle, isWin: boolean) => void;

/** Opens what follows, once the result has closed. */
export function leaveBattle(ended: EndedBattle, isWin: boolean): void {
  // A kind of battle without an entry in `ways` opens nothing here.
  ways[ended.battleMgrObj.getBattleType()]?.(ended, isWin);
}

const toArena: Way = () => {
  const openRecords = () => gameScene.openPanel('panel_arenaRecord');
  // After a recorded fight the list of records opens again on top of the arena, so the player is
  // back where he chose it.
  gameScene.openPage('page_mainArena', {}, managers.arenaMgr.getInRecord() ? openRecords : undefined);
};

/**
 * Entries written below the spread replace those that `backToStart` may hold for the same kind, so
 * the spread has to stay first.
 */
const ways: Partial<Record<BATTLETYPE, Way>> = {
  ...backToStart,
  [BATTLETYPE.GATE_BATTLE]: ({ mapID }) => returnToGates(Number(mapID)),
  [BATTLETYPE.TOWER_BATTLE]: (_, battleIsWin) =>
    gameScene.openPage('page_challengeLayer', { isRefresh: false, battleIsWin }),
  [BATTLETYPE.ORGANIZE_BATTLE](_, battleIsWin) {
    // The main view is chosen first, and the dialog then opens over it with the outcome of the
    // battle.
    gameScene.clickBtn(undefined, 'main', false);
    gameScene.openPage('page_dialog', { battleBack: true, battleIsWin });
  },
  [BATTLETYPE.STROY_BATTLE]: (_, isWin) => gameScene.openPage('page_storyDungeons', {}, () => goOnInStory(isWin)),
  [BATTLETYPE.ENDLESS_BATTLE]: (_, isWin) => gameScene.openPage('page_storyDungeons', {}, () => goOnInEndless(isWin)),
  [BATTLETYPE.PLAYERS_BATTLE]: toArena,
  [BATTLETYPE.CONTRACT_BATTLE]: toArena,
  [BATTLETYPE.ACTIVE_BATTLE]({ gateNum }, isWin) {
    gameScene.clickBtn(undefined, 'main', false);
    // This kind of battle must carry a `gateNum`; the assertion only quiets the compiler.
    managers.ActivitysMgr.overBattle(isWin, gateNum!);
  },
};

/** The campaign goes on at the gates of the map, with everything that the last one has opened. */
function returnToGates(mapIDNum: number): void {
  gameScene.clearFog();
  gameScene.askOpenMap();
  dataMgr.openNoticeData();
  gameScene.openPage('page_mapGate', { mapIDNum }, () => {
    // The guide is the last in line: it is asked only if no static event comes up and the team
    // change has nothing to tell.
    if (gameScene.judgeStaticEventTiming()) return;
    if (!dataMgr.judgeTeamChange()) guideMgr.judgeStartGuide();
  });
  gameScene.clickWorldBanner(undefined, 1);
  // Three conditions keep the mission from being sent too early, by players who were not invited,
  // or again once it is done.
  if (isChapterDone(INVITED_UNTIL, EASY) && dataMgr.getBeInvite() && !dataMgr.getInviteMissionDone()) {
    serverMgr.completeInviteMission();
  }
  if (serverMgr.getIsTest() && isChapterDone(SHOP_MAP, EASY)) gameScene.sideBanner(undefined, 'left', true, 1);
  gameScene.refreshDifficulty();
}

function goOnInStory(isWin: boolean): void {
  const { todayPass = 0, heroes } = dataMgr.getStoryData();
  // The number holds chapter and stage together: 307 is chapter 3, stage 7, and 300 is chapter 3,
  // stage 0.
  const [chapter, stage] = [Math.floor(todayPass / 100), todayPass % 100];
  const goOn = () => {
    if (isWin && stage === 0) gameScene.openPage('page_storyTabPage', { chapter, type: 'story' });
    else if (isWin && stage >= STAGES) notice('已通关所有章节!');
    else if (!isWin && !isAnybodyLeft(heroes)) notice('出征队伍已溃灭!');
    else gameScene.openPage('page_stroyHeroTroop', { state: 'story' });
  };
  // Stage 0 goes on directly. Any other stage shows the chapter's rewards first and hands `goOn`
  // over to that page.
  if (stage === 0) goOn();
  else gameScene.openPage('page_storyPageReward', { chapter }, goOn);
}

function goOnInEndless(isWin: boolean): void {
  const { awardRecords = [], heroes } = dataMgr.getEndlessData() ?? {};
  // After a defeat with survivors the player returns to his troop at once; the lines below deal
  // with victories and with a troop that is wiped out.
  if (!isWin && isAnybodyLeft(heroes)) {
    gameScene.openPage('page_stroyHeroTroop', { state: 'endless' });
    return;
  }
  // Every ten records make a floor: 20 give 2, so floor 3 opens after a victory, while 25 give 2.5
  // and the map simply stays. Zero is a whole number too, hence the test for more than 0.
  const floors = awardRecords.length / STAGES;
  const openFloor = () => {
    managers.endLessMgr.countChapterList();
    gameScene.openPage('page_storyTabPage', { chapter: floors + 1, type: 'endless' });
  };
  const isFloorDone = isWin && floors > 0 && Number.isInteger(floors);
  gameScene.openPage('page_endlessMap', {}, isFloorDone ? openFloor : undefined);
  if (!isWin) notice('出征队伍已溃灭!');
}

/**
 * A missing roster counts as empty, and so as nobody left.
 */
const isAnybodyLeft = (heroes: Roster = {}): boolean => Object.values(heroes).some((hp) => hp > 0);
