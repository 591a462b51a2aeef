/**
 * The frame around time-limited activities: which are on, their countdowns on the main screen's buttons, the pages that close
 * when one ends, and the way into and out of their battles.
 */

import type { ActivityGateRow } from '../battle/gateRows';
import { cfgMgr } from '../core/cfgMgr';
import { Constant } from '../core/constants';
import { managers, notice, warn } from '../core/managers';
import { dataMgr } from '../core/store/dataMgr';
import { toolMgr } from '../core/toolMgr';
import { Component, type Label, type Node } from '../engine';
import { labelKit } from '../i18n/labelKit';
import type { ActivityBase } from '../net/routes/activities';
import { serverMgr } from '../net/serverMgr';
import type { page } from '../widgets/page';
import type { DateRange } from './activityRows';
import { isInRange, rangeOf } from './activityTime';

const { A_SEC_TIME: A_SECOND } = Constant;

/** Gives the task screen the tasks of one activity. */
export class Activity extends Component {
  /** As the server knows it */
  activityName = '';
  datas: Record<string, any> = {};
  /** Its daily tasks show without those of others. */
  isOnly = true;

  initSetting(): void {}

  getTasks(_kind: 'day' | 'season'): unknown[] {
    return [];
  }
}

/** A countdown on a label. */
export class CountDownLabel {
  intervalTime = 0;
  s = 0;
  m = 0;
  h = 0;
  d = 0;

  constructor(
    milliseconds: number,
    public label: Label,
  ) {
    this.setIntervalTime(milliseconds);
  }

  setIntervalTime(milliseconds: number, prefix = ''): void {
    this.intervalTime = milliseconds;
    this.s = Math.floor(milliseconds / A_SECOND);
    this.m = Math.floor(this.s / 60);
    this.h = Math.floor(this.m / 60);
    this.d = Math.floor(this.h / 24);
    this.setLableString(prefix);
  }

  setLableString(prefix = ''): void {
    const two = (n: number) => String(n).padStart(2, '0');
    const { d, h, m, s } = this;
    const left =
      d > 0
        ? `${d}${labelKit.text('page_shoppingApp.day')}${two(h % 24)}${labelKit.text('page_shoppingApp.hour')}`
        : [h, m % 60, s % 60].map(two).join(':');
    this.label.text = prefix + left;
  }
}

/** The windows behind the main screen's buttons; that of the new year doesn't count down. */
const buttonRanges: Record<string, { range: () => DateRange; countsDown: boolean }> = {
  btn_newYear: { range: () => cfgMgr.getData('activeSettings').spring.Settings.activeTimeRange!, countsDown: false },
  btn_summonActivity: {
    range: () => cfgMgr.getData('activeSettings').towerEquip.Settings.activeTimeRange!,
    countsDown: true,
  },
  btn_fallBack: {
    range: () => cfgMgr.getData('HeroSettings').HeroRollback.Settings.rollbackTime,
    countsDown: true,
  },
};

/** Where the battles of an activity stand */
const battles: Record<string, 'towerEquipBattles' | 'springBattles'> = {
  towerEquip: 'towerEquipBattles',
  spring: 'springBattles',
};

/** How far the player is in an activity, as its page takes it */
interface BaseInfo {
  result: ActivityBase;
}

class ActivityFrame {
  activityPage: Record<string, page> = {};
  /** In the order in which they were registered */
  activityPageName: string[] = [];
  /** The activity of the challenge that was chosen last, and of the one that is being fought */
  nowChallengeAcitivityName = '';
  challengeingName = '';
  /** By button */
  countDownLabels: Record<string, CountDownLabel> = {};

  // Buttons of the main screen

  hasOpenActivityOrBindLabel(button: string, label?: Label): boolean {
    const activity = buttonRanges[button];
    if (!activity) return false;
    try {
      const range = activity.range();
      const now = dataMgr.getTime();
      if (!isInRange(range, now)) return false;
      if (activity.countsDown && label) {
        this.countDownLabels[button] = new CountDownLabel(rangeOf(range).end - now, label);
      }
      return true;
    } catch (error) {
      console.error(error);
      return false;
    }
  }

  openActivity({ flag }: { flag?: string }, opened?: () => void): void {
    const entered = (node: Node) => {
      this.register(node);
      opened?.();
    };
    if (flag === 'btn_summonActivity') {
      this.askBaseInfo('towerEquip', (reply) => managers.gameScene.openPage('page_activityThunder', reply, entered));
    } else if (flag === 'btn_fallBack') managers.gameScene.openPage('page_fallBack', undefined, entered);
  }

  /** Counts all buttons down. Once one has run out the banner is laid out anew. */
  update(seconds: number): void {
    if (seconds < 1) return;
    const over = Object.entries(this.countDownLabels).filter(([, countdown]) => {
      const left = countdown.intervalTime - A_SECOND * seconds;
      if (left >= 0) countdown.setIntervalTime(left);
      return left < 0;
    });
    for (const [button] of over) delete this.countDownLabels[button];
    if (over.length > 0) managers.gameScene.judgeBanner();
  }

  // Open pages

  /** The first page of a name stays, for as long as it lives. */
  addActivityPage(name: string, opened: page): void {
    if (!this.activityPageName.includes(name)) this.activityPageName.push(name);
    if (!this.activityPage[name]?.isValid) this.activityPage[name] = opened;
  }

  /** Closes every page of an activity that still shows. */
  closeActivityPage(): void {
    while (this.activityPageName.length > 0) {
      const name = this.activityPageName.pop()!;
      const opened = this.activityPage[name];
      delete this.activityPage[name];
      if (opened?.isValid && opened.node.active) opened.closeClick();
    }
  }

  // Battles

  showChallengePanel(activity: string, challenge: number): void {
    if (this.challengeingName) {
      console.log('当前有挑战未结束！！', this.challengeingName);
      return;
    }
    this.nowChallengeAcitivityName = activity;
    managers.gameScene.openPanel('panel_challenge', { intoPage: 'active_single', gateNum: challenge });
  }

  nowChallengeing(): void {
    this.challengeingName = this.nowChallengeAcitivityName;
  }

  getActivityGateConfig(challenge: number | string): ActivityGateRow | null {
    const table = battles[this.nowChallengeAcitivityName];
    if (table) return cfgMgr.getData(table)[challenge] ?? null;
    console.log('找不到战斗配置：', this.nowChallengeAcitivityName, challenge);
    return null;
  }

  /** Claims what was won, and leads back to the activity's page. */
  overBattle(isWin: boolean, challenge: number | string): void {
    const activity = this.challengeingName;
    this.challengeingName = '';
    if (!isWin) {
      notice('战斗失败');
      this.askBaseInfo(activity, (reply) => this.comeBack(activity, reply));
    } else if (activity in battles) {
      serverMgr.getActiveBattleReward(
        { activity, id: challenge },
        (reply) => {
          const info = { ...toolMgr.clone(reply), result: reply.result.baseInfo! };
          this.comeBack(activity, info, (node) => node.getComponent<Rewarding>(node.name)?.showReward(reply.result));
        },
        () => notice('!!获取奖励失败'),
      );
    }
  }

  initSetting(): void {}

  getTasks(_kind: 'day' | 'season'): unknown[] {
    return [];
  }

  private comeBack(activity: string, info: BaseInfo, opened?: (node: Node) => void): void {
    const { gameScene } = managers;
    if (activity === 'spring') gameScene.openPage('panel_newYearActivitys', info, opened);
    else {
      gameScene.openPage('page_activityThunder', info, (node) => {
        this.register(node);
        opened?.(node);
      });
    }
  }

  private register(node: Node): void {
    this.addActivityPage(node.name, node.getComponent<page>(node.name)!);
  }

  private askBaseInfo(activity: string, success: (reply: BaseInfo) => void): void {
    serverMgr.getActivityBaseInfo({ activity }, success, (reply) => {
      console.error('getActivityBaseInfo', reply);
      warn('网络异常！');
    });
  }
}

/** An activity's page, as a won battle comes back to it */
type Rewarding = page & { showReward(gains: object): void };

export const ActivitysMgr = new ActivityFrame();
managers.ActivitysMgr = ActivitysMgr;
