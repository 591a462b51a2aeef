import type { battleMgr } from '../../battle/battleMgr';
import type { BattleHost } from '../../battle/view';
import { Component } from '../../engine';
import type { battleField } from './battleField';

/** What holds a battle and its field: the camp's idle battle, and the one that fills the screen. */
export abstract class BattleStage extends Component implements BattleHost {
  view!: battleField;
  battleMgrObj: battleMgr | null = null;
  battleId = 0;
  /** The player himself has paused it. */
  isHandlePause = false;

  abstract pauseGame(): void;
  abstract resumeGame(): void;
  abstract nextWave(): void;
  abstract showResult(): void;

  switchGamePause(): void {
    if (this.battleMgrObj?.isWorkIngState()) {
      this.isHandlePause = true;
      this.pauseGame();
    } else if (this.battleMgrObj?.isPauseState()) {
      this.isHandlePause = false;
      this.resumeGame();
    }
  }

  delay(milliseconds: number, then: () => void): void {
    this.after(milliseconds / 1000, then);
  }

  /** Gives all heroes, effects and numbers back, and the battle with them. */
  recoverGame(): void {
    this.clearBattleObj();
    this.battleMgrObj = null;
    this.view.clear();
  }

  clearBattleObj(): void {
    this.battleMgrObj?.clearBattleObj();
  }

  getBattleMgrObj(): battleMgr | null {
    return this.battleMgrObj;
  }
}
