/** What surrounds a fight in the arena, three teams against three. */
import { dataMgr } from '../core/store/dataMgr';
import { getBattleReport } from '../fights/battleReport';
import type { Fight } from '../fights/fight';
import type { page_battleResult } from '../fights/screens/page_battleResult';
import { serverMgr } from '../net/serverMgr';
import { gameScene } from '../shell/gameScene';
import { arenaMgr } from './arenaMgr';
import { ArenaSheet } from './screens/ArenaSheet';

const SHIELD_TIME = 3;

export const arenaBattle: Fight = {
  question: '是否退出竞技场',
  flee: goHome,
  report({ battleMgrObj }) {
    if (arenaMgr.getInRecord()) return undefined;
    const report = getBattleReport(battleMgrObj, 1, { groupID: 1, result: arenaMgr.judgeResult() });
    return (...answer) => serverMgr.reportArenaFight(report, ...answer);
  },
  result: {
    show(page) {
      const end = arenaMgr.getKnownEnd();
      if (end) page.showWinner(end.winer, end.isAttack);
      else page.sheet(ArenaSheet).keepRoom();
    },
    heard: handleArenaReport,
    waits: true,
  },
  leave: returnToArena,
};

/** A fight that was left is lost, and its home shows what that has changed, as far as the server tells. */
export function goHome(): void {
  gameScene.waitFor(
    (open) => arenaMgr.loginArena(open, open),
    () => gameScene.openPage('page_mainArena'),
  );
}

/** Whoever has watched a recorded fight comes back to the records. */
export function returnToArena(): void {
  const openRecords = () => gameScene.openPanel('panel_arenaRecord');
  gameScene.openPage('page_mainArena', undefined, arenaMgr.getInRecord() ? openRecords : undefined);
}

interface ArenaReply {
  arenaBattleRecord: { winer: string; attacker: { point: number } };
}

function handleArenaReport(page: page_battleResult, { arenaBattleRecord }: ArenaReply): void {
  const { changeLevel } = arenaMgr.getChangeData();
  const sheet = page.sheet(ArenaSheet);
  const { winer, attacker } = arenaBattleRecord;
  if (page.isWin !== (winer === dataMgr.getPlayerID())) page.showWinner(winer);
  sheet.showPoints(attacker.point);
  sheet.showDivision(dataMgr.getArenaInfo().nowDuan, changeLevel);
  arenaMgr.initScoreChange();
  if (changeLevel === 0) return;
  page.setClickEnable(false);
  page.after(SHIELD_TIME, () => page.setClickEnable(true));
}
