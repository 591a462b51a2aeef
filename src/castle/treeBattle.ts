/** What surrounds the battles of three teams that climb the world tree one after another. */
import { LOST, treeStars } from '../battle/outcome';
import { LAST_TEAM } from '../battle/replay';
import { BATTLETYPE } from '../core/battleKinds';
import { cfgMgr } from '../core/cfgMgr';
import { dataMgr } from '../core/store/dataMgr';
import { getBattleReport } from '../fights/battleReport';
import type { EndedBattle, Fight, Report } from '../fights/fight';
import type { page_battleResult } from '../fights/screens/page_battleResult';
import { serverMgr } from '../net/serverMgr';
import { gameScene } from '../shell/gameScene';
import { TimeSheet } from './screens/TimeSheet';
import { treeMgr } from './treeMgr';

const getCost = () => cfgMgr.getData('dungeonSettings').treeDungeon.Settings.costVigours;
/** Whether the next team climbs on */
const isGoingOn = (isWin: boolean) => isWin && treeMgr.getBatleTeamIndex() < LAST_TEAM;

export const treeBattle: Fight = {
  challenge: {
    intoPage: 'tree',
    teams: 'three',
    cost: getCost,
    refusal() {
      if (dataMgr.judgeThreeLineUpIsEmpty(BATTLETYPE.TREE_BATTLE)) return '请确认三个阵容上都有英雄';
      return dataMgr.getPowerNum() < getCost() ? '体力不足!' : null;
    },
    open(_challenge, group, ...answer) {
      treeMgr.resetBatleTeamIndex();
      treeMgr.resetBattleTime();
      serverMgr.treeDungeonStartBattle(treeMgr.getChallengeIndex(), group, ...answer);
    },
    enter(_challenge, randomSeed) {
      treeMgr.setBattleRandomSeed(randomSeed);
      return { battleType: BATTLETYPE.TREE_BATTLE, randomSeed };
    },
  },
  question: '是否中途退出世界树挑战,体力将不会返还!',
  report: reportTree,
  result: {
    show: showTree,
    givesRewards: true,
    refused: '网络连接出错',
    goesOn: ({ isWin }) => isGoingOn(isWin),
    next: nextTreeBattle,
  },
  leave: () => gameScene.openPage('page_treeDungeon'),
};

/** The three teams are one challenge: it is reported when the last has won or one has lost, unless it was done better before. */
function reportTree({ battleMgrObj }: EndedBattle): Report | undefined {
  const isWin = battleMgrObj.getIsWin();
  if (isGoingOn(isWin)) return undefined;
  const gate = treeMgr.getChallengeIndex();
  const result = isWin ? treeStars(treeMgr.getBattleTime()) : LOST;
  const best = dataMgr.getTreeData().gateStars[gate] ?? LOST;
  if (best > result) return undefined;
  const report = getBattleReport(battleMgrObj, gate, { result, battleID: treeMgr.getBattleRandomSeed() });
  return (...answer) => serverMgr.treeDungeonBattle(report, ...answer);
}

function showTree(page: page_battleResult): void {
  const { isWin } = page;
  const seconds = treeMgr.getBattleTime();
  const next = isGoingOn(isWin) ? () => page.nextTreeBattle() : null;
  page.sheet(TimeSheet).show(seconds, isWin ? treeStars(seconds) : LOST, next);
  page.showTip(next ? null : 'close');
}

function nextTreeBattle({ battleMgrObj }: EndedBattle): void {
  gameScene.closeAllPagePanel();
  treeMgr.addBatleTeamIndex();
  gameScene.intoBattle({ battleType: BATTLETYPE.TREE_BATTLE, randomSeed: battleMgrObj.getBattleSeed() });
}
