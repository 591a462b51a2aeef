/** What surrounds a duel between friends, for points. */
import { dataMgr } from '../core/store/dataMgr';
import type { Fight } from '../fights/fight';
import { serverMgr } from '../net/serverMgr';
import { arenaBattle, goHome, returnToArena } from './arenaBattle';
import { arenaMgr } from './arenaMgr';
import { ArenaSheet } from './screens/ArenaSheet';

export const duelBattle: Fight = {
  question: arenaBattle.question,
  flee() {
    const { battleKey, attacker, defender } = arenaMgr.getWarContractInfo();
    const other = attacker.playerId === dataMgr.getPlayerID() ? defender : attacker;
    serverMgr.changePlayerWarPoint(battleKey, other.playerId, goHome, goHome);
  },
  report() {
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
      const { attacker } = arenaMgr.getWarContractInfo();
      page.showWinner(arenaMgr.judgeContractWarResult(), attacker.playerId === dataMgr.getPlayerID());
      const sheet = page.sheet(ArenaSheet);
      sheet.showPoints(0);
      sheet.showPlayer(arenaMgr.getInRecord() ? null : dataMgr.getUserInfo()!);
    },
    heard: (page, change) => page.sheet(ArenaSheet).showPoints(change),
    waits: true,
  },
  leave: returnToArena,
};
