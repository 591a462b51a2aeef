/** Rewarded ads. This build shows none: whoever asks for one is rewarded at once. */
import { platform } from '../engine';
import { notice } from './managers';
import { dataMgr } from './store/dataMgr';

/** Where ads may be watched, by their names at the ad network */
export enum ScenarioID {
  EVENT = 'event',
  HIRE = 'hire',
  REFRESHDRAW = 'refreshDraw',
  DRAW = 'draw',
  GETDIAMON = 'getDiamonds',
}

interface AdRequest {
  Scenario: ScenarioID;
  onRewardCallBack?(): void;
  /** There was no ad to be had. */
  loadFailCallBack?(): void;
}

/** Whoever owns it watches no ads. */
export const PERMANENT_CARD = 9921;

class AdMgr {
  isShowAD = false;

  init(isShowAD: boolean): void {
    this.isShowAD = isShowAD;
  }

  /**
   * Does something for an ad that the player watches on a screen, where taps do nothing meanwhile. Windows has no ads, and the
   * card for good spares them.
   */
  watch(screen: { clickEnable: boolean }, Scenario: ScenarioID, act: () => void): void {
    if (platform.system === 'windows') act();
    else if (dataMgr.getPropNumById(PERMANENT_CARD) > 0) {
      act();
      notice('永久卡免广告');
    } else if (screen.clickEnable) {
      screen.clickEnable = false;
      const goOn = () => {
        screen.clickEnable = true;
      };
      const onRewardCallBack = () => {
        goOn();
        act();
      };
      this.showAdInScenario({ Scenario, onRewardCallBack, loadFailCallBack: goOn });
    }
  }

  showAdInScenario({ onRewardCallBack, loadFailCallBack }: AdRequest): void {
    const isSpared = dataMgr.getPropNumById(PERMANENT_CARD) > 0;
    if (this.isShowAD && !isSpared) {
      // No ad network is built in, so there is never an ad to load.
      loadFailCallBack?.();
      return;
    }
    notice(this.isShowAD ? '永久卡免广告' : '内测免广告');
    onRewardCallBack?.();
  }
}

export const adMgr = new AdMgr();
