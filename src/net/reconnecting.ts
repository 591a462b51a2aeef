/**
 * Mending a lost line, and the way back to the login where that fails or the server wants it. What was asked meanwhile waits
 * in `requests.ts`.
 */
import { Constant } from '../core/constants';
import { managers, warn } from '../core/managers';
import { methodsOf } from '../core/methods';
import { dataMgr } from '../core/store/dataMgr';
import { clock, faults, stage } from '../engine';
import { loadingNetwork } from './loadingNetwork';
import { pomelo } from './pomelo';
import type { ServerMgr } from './serverMgr';
import { loginSceneName } from './settings';

/** Seconds between a failed attempt and the next. */
const PAUSE = 10;
/** Seconds that requests which fail now have to end before the login scene comes. */
const LEAVE = 0.1;

export const reconnecting = methodsOf<ServerMgr>()({
  /** Enters the game server again; after a failure once more, until there have been too many or it has taken too long. */
  reconnection(mended: () => void, givenUp: () => void): void {
    loadingNetwork.show();
    if (this.reconnectionNum > 0) {
      console.log('an attempt to reconnect is under way');
      return;
    }
    this.reconnectionNum++;
    this.isReconnection = true;
    this._isConnect2GameServer = false;
    const now = dataMgr.getTime();
    if (this._reconnectionTime > 0 && now - this._reconnectTime > Constant.A_MIN_TIME) {
      this.giveUp(givenUp);
      return;
    }
    if (this._reconnectionTime === 0) this._reconnectTime = now;
    this._reconnectionTime++;
    const success = () => {
      loadingNetwork.hide();
      this._reconnectionTime = 0;
      this.endReconnection();
      mended();
    };
    this.connectGameServer('reconnect', this._connectData!, success, () => this.tryAgain(mended, givenUp));
  },

  /** After a failed attempt */
  tryAgain(mended: () => void, givenUp: () => void): void {
    // The refusal itself may have sent the player back to the login.
    if (!this.isReconnection) return;
    // A line on which the player has not entered must not look open to other requests.
    pomelo.disconnect();
    this.reconnectionNum = 0;
    if (this._reconnectionTime > this._maxreconnectionTime) {
      this._reconnectionTime = 0;
      this.giveUp(givenUp);
      warn('重连超过最大次数!!,请重新登录');
    } else {
      loadingNetwork.show();
      this.nextAttempt = clock.after(PAUSE, () => this.reconnection(mended, givenUp));
    }
  },

  giveUp(givenUp: () => void): void {
    this.endReconnection();
    givenUp();
    this.backLogin();
  },

  /** Leads from the main scene back to the login, once. */
  backLogin(): void {
    if (this.isDropping || stage.scene.name !== 'Game') return;
    this.isDropping = true;
    if (this.reconnectionNum > 0) pomelo.disconnect();
    this.endReconnection();
    this.failRequests();
    managers.gameScene.leaveCamp();
    clock.after(LEAVE, () => {
      this.setForce(true);
      stage
        .preload(loginSceneName())
        .then(() => stage.load(loginSceneName()))
        .catch((error) => faults.report(error));
    });
  },

  setRreconnectTime(time: number): void {
    this._reconnectTime = time;
  },

  endReconnection(): void {
    this.nextAttempt?.cancel();
    this.nextAttempt = null;
    this.isReconnection = false;
    this.reconnectionNum = 0;
  },

  /** Ends everything that was under way, without a word to anybody. */
  forgetConnection(): void {
    this.endReconnection();
    this._reconnectionTime = 0;
    this.reconnectionRoutesMap.clear();
    this.isDropping = false;
  },
});
