/** What surrounds a battle against the boss of the adventurers' union. */
import { toolMgr } from '../core/toolMgr';
import type { Fight } from '../fights/fight';
import { serverMgr } from '../net/serverMgr';
import { gameScene } from '../shell/gameScene';
import { adUnionMgr } from './adUnionMgr';

export const unionBattle: Fight = {
  question: '是否退出挑战!',
  report({ battleMgrObj }) {
    const result = battleMgrObj.getIsWin() ? 'win' : 'lose';
    return (...answer) =>
      serverMgr.challengeBOSS(adUnionMgr.getNowBossID() % 10, result, adUnionMgr.changeTimes, ...answer);
  },
  result: { heard: (_, reply) => toolMgr.showReward(reply), refused: '网络连接出错' },
  leave: () => gameScene.openPage('page_adventurersUnion', {}, () => gameScene.openPanel('panel_adventurersUnionBoss')),
};
