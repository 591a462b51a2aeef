/** What surrounds a duel between friends, for points. */
import { managers } from '../core/managers';
import { dataMgr } from '../core/store/dataMgr';
import type { Fight } from '../fights/fight';
import { serverMgr } from '../net/serverMgr';
import { gameScene } from '../shell/gameScene';
import { returnToArena } from './arenaBattle';
import { ArenaSheet } from './screens/ArenaSheet';

export const duelBattle: Fight = {
  flee: () => gameScene.openPage('page_mainArena'),
  report() {
    const { arenaMgr } = managers;
    if (arenaMgr.getInRecord()) return undefined;
    const { battleKey } = arenaMgr.getWarContractInfo();
    const before = dataMgr.getWarPoint();
    return (success, failure) => {
      const tellChange = () => success(dataMgr.getWarPoint() - before);
      serverMgr.changePlayerWarPoint(battleKey, arenaMgr.judgeContractWarResult(), tellChange, failure);
    };
  },
  result: {
    show(page) {
      const { arenaMgr } = managers;
      page.showWinner(arenaMgr.judgeContractWarResult());
      const sheet = page.sheet(ArenaSheet);
      sheet.showPoints(0);
      sheet.showPlayer(arenaMgr.getInRecord() ? null : dataMgr.getUserInfo()!);
    },
    heard: (page, change) => page.sheet(ArenaSheet).showPoints(change),
    waits: true,
  },
  leave: returnToArena,
};
