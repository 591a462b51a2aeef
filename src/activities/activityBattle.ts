/** What surrounds a battle of an activity, which takes what came of it itself. */
import { BATTLETYPE } from '../core/battleKinds';
import type { Fight } from '../fights/fight';
import { gameScene } from '../shell/gameScene';
import { ActivitysMgr } from './ActivitysMgr';

export const activityBattle: Fight = {
  challenge: {
    intoPage: 'active_single',
    teams: 'single',
    enter({ gateNum }) {
      ActivitysMgr.nowChallengeing();
      return {
        battleType: BATTLETYPE.ACTIVE_BATTLE,
        randomSeed: Math.round(10000 * Math.random()),
        gateNum,
        gateConfig: ActivitysMgr.getActivityGateConfig(gateNum!),
      };
    },
  },
  question: '是否退出挑战!',
  flee: () => end(false, ''),
  leave: ({ gateNum }, isWin) => end(isWin, gateNum!),
};

function end(isWin: boolean, gate: number | string): void {
  gameScene.clickBtn(undefined, 'main', false);
  ActivitysMgr.overBattle(isWin, gate);
}
