/** What surrounds a battle of the daily story run. */
import { TEAMNAME } from '../core/battleKinds';
import { notice } from '../core/managers';
import { dataMgr } from '../core/store/dataMgr';
import type { Fight } from '../fights/fight';
import { serverMgr } from '../net/serverMgr';
import { gameScene } from '../shell/gameScene';
import { readPass, STAGES } from './chapters';
import { isAnybodyLeft, NOBODY_LEFT, reportRun } from './runs';
import { RunSheet } from './screens/RunSheet';
import { stroyMgr } from './stroyMgr';

export const storyBattle: Fight = {
  question: '是否退出挑战,上阵的所有英雄当前血量减半!',
  flee(lost) {
    const { chapter } = readPass(dataMgr.getStoryData().todayPass);
    const openTroop = () => gameScene.openPage('page_stroyHeroTroop', { state: 'story', ...lost });
    // Each opens the next.
    openEntry(() => gameScene.openPage('page_storyPageReward', { chapter }, openTroop));
  },
  report: ({ battleMgrObj }) =>
    reportRun(battleMgrObj, TEAMNAME.STROY, stroyMgr.getEnemyInfo(), (...report) =>
      serverMgr.reportStoryBattle(...report),
    ),
  result: {
    show(page) {
      page.advice.active = false;
      page.sheet(RunSheet).showStory(page.isWin ? null : (stroyMgr.getEnemyInfo()?.info?.hpList ?? []));
    },
    refusedToWinner: '网络连接出错',
    waits: true,
  },
  leave: ({ mapID }, isWin) => openEntry(() => goOn(isWin, Number(mapID))),
};

/** The page of both books, and from there on into the run. Where a new day has begun it closes the run instead. */
function openEntry(goOn: () => void): void {
  gameScene.openPage('page_storyDungeons', {}, () => {
    if (!stroyMgr.hasDayEnded()) goOn();
  });
}

/** A won battle leads on only where the server knows of it. */
function goOn(isWin: boolean, fought: number): void {
  const { todayPass, heroes } = dataMgr.getStoryData();
  const { chapter, won } = readPass(todayPass);
  const open = () => {
    if (isWin && won === 0 && chapter !== fought) gameScene.openPage('page_storyTabPage', { chapter, type: 'story' });
    else if (isWin && won >= STAGES) notice('已通关所有章节!');
    else if (!isWin && !isAnybodyLeft(heroes)) notice(NOBODY_LEFT);
    else gameScene.openPage('page_stroyHeroTroop', { state: 'story' });
  };
  if (won === 0) open();
  else gameScene.openPage('page_storyPageReward', { chapter }, open);
}
