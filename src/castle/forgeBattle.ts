/** What surrounds a battle in the rune dungeon. */
import { BATTLETYPE } from '../core/battleKinds';
import { cfgMgr } from '../core/cfgMgr';
import { localStorageMgr } from '../core/localStorageMgr';
import { getBattleReport } from '../fights/battleReport';
import type { Fight } from '../fights/fight';
import { serverMgr } from '../net/serverMgr';
import { gameScene } from '../shell/gameScene';

export const forgeBattle: Fight = {
  challenge: {
    intoPage: 'forge',
    teams: 'single',
    open: ({ gateNum }, group, ...answer) => serverMgr.starChallengeRuneGate(group, gateNum!, ...answer),
    refused: '关卡怪物异常消失，请退出后重试！',
    enter: ({ gateNum }, randomSeed) => ({ battleType: BATTLETYPE.FORGE_BATTLE, randomSeed, gateNum }),
  },
  question: '是否放弃挑战',
  report({ battleMgrObj, gateNum }) {
    const report = getBattleReport(battleMgrObj, gateNum!);
    const { vigourCosts } = cfgMgr.getData('RuneSettings').RuneDungeon.Settings;
    const cost = vigourCosts[Number(localStorageMgr.getItem('costPowerIndex'))];
    return (...answer) => serverMgr.runeDungeonResult(report, battleMgrObj.getIsWin() ? cost : undefined, ...answer);
  },
  result: { givesRewards: true, refused: '网络连接断开' },
  leave: () => gameScene.openPage('page_forge', { isRefresh: true }),
};
