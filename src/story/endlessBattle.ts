/** What surrounds a battle in a room of the endless run. */
import { TEAMNAME } from '../core/battleKinds';
import { notice } from '../core/managers';
import { dataMgr } from '../core/store/dataMgr';
import type { Fight } from '../fights/fight';
import { serverMgr } from '../net/serverMgr';
import { gameScene } from '../shell/gameScene';
import { STAGES } from './chapters';
import { endLessMgr } from './endLessMgr';
import { floorOf } from './endlessRooms';
import { isAnybodyLeft, NOBODY_LEFT, reportRun } from './runs';
import { RunSheet } from './screens/RunSheet';

export const endlessBattle: Fight = {
  question: '是否退出挑战,上阵的所有英雄当前血量减少30%!',
  flee: (lost) => gameScene.openPage('page_stroyHeroTroop', { state: 'endless', ...lost }),
  report: ({ battleMgrObj }) =>
    reportRun(battleMgrObj, TEAMNAME.ENDLESS, endLessMgr.getEnemyInfo(), (...report) =>
      serverMgr.reportEndlessDBattle(...report),
    ),
  result: {
    show(page) {
      page.advice.active = false;
      page.sheet(RunSheet).showEndless();
    },
    // Who has lost gains nothing.
    heard: (page) => page.isWin && page.sheet(RunSheet).refresUserExp(),
    refusedToWinner: '网络连接出错',
    waits: true,
  },
  leave: (_, isWin) => gameScene.openPage('page_storyDungeons', {}, () => goOn(isWin)),
};

function goOn(isWin: boolean): void {
  const { awardRecords = [], heroes } = dataMgr.getEndlessData() ?? {};
  if (!isWin && isAnybodyLeft(heroes)) {
    gameScene.openPage('page_stroyHeroTroop', { state: 'endless' });
    return;
  }
  const openFloor = () => {
    // The map may have shown it by itself.
    if (gameScene.getNowPage()?.name === 'page_storyTabPage') return;
    endLessMgr.countChapterList();
    gameScene.openPage('page_storyTabPage', { chapter: floorOf(awardRecords.length + 1), type: 'endless' });
  };
  const isFloorDone = isWin && awardRecords.length > 0 && awardRecords.length % STAGES === 0;
  gameScene.openPage('page_endlessMap', {}, isFloorDone ? openFloor : undefined);
  if (!isWin) notice(NOBODY_LEFT);
}
