/** What the main screen does with a player whose account shows that he has cheated. */
import { Constant } from '../../core/constants';
import { methodsOf } from '../../core/methods';
import { dataMgr } from '../../core/store/dataMgr';
import { languageMgr } from '../../i18n/languageMgr';
import { serverMgr } from '../../net/serverMgr';
import type { GameScene } from '../gameScene';

declare module '../../core/eventMgr' {
  interface Events {
    'youCheating.youCheating': null;
  }
}

const texts = (): string[] => languageMgr.getManyStateInfo('panel_cheatWarn', 'tips');
const backToLogin = () => serverMgr.backLogin();

export const cheating = methodsOf<GameScene>()({
  /** The player has been caught: all stands still, and he must log in again. */
  stopCheater(): void {
    this.idleHost.setGamePause();
    this.getGameBattle().pauseGame();
    this.openPanel('panel_cheatWarn', { content: '检测到作弊行为，即将退出游戏！', callBack: backToLogin });
  },

  /** Warns after a first offence, and turns the player away for a day after a second. Tells whether he may go on. */
  judgeCheat(): boolean {
    const offences = dataMgr.getCheatRecord();
    const since = dataMgr.getTime() - Math.max(0, ...offences.map(({ time }) => time));
    if (offences.length === 1 && since < Constant.A_DAAY_TIME) {
      this.openPanel('panel_cheatWarn', { content: texts()[1]! });
    }
    if (offences.length !== 2 || since > Constant.A_DAAY_TIME) return true;
    this.openPanel('panel_cheatWarn', { content: texts()[2]!, callBack: backToLogin });
    return false;
  },
});
