/** What a player is shown one after another when he comes to the main screen. */
import { cfgMgr } from '../../core/cfgMgr';
import { MAP_GATE_STATES } from '../../core/constants';
import { onHookState } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { OnHook } from '../../exploration/OnHook';
import { serverMgr } from '../../net/serverMgr';
import type { GameScene } from '../gameScene';
import { guideMgr } from '../guideMgr';

/** Each tells whether it has opened something, which goes on with the chain when it is done. */
const steps: ((scene: GameScene) => boolean)[] = [
  (scene) => scene.judgeStaticEventTiming(),
  () => guideMgr.judgeStartGuide(),
  (scene) => scene.showSignInBtn(),
  (scene) => scene.checkMonthCardReward(),
  (scene) => scene.showTeamExp(),
  () => {
    OnHook.setOnHookState(onHookState.READY);
    return false;
  },
];

export const loginSteps = methodsOf<GameScene>()({
  /** Shows what is next. Whoever is elsewhere meanwhile, as in his first battle, gets it when he is back in the camp. */
  loginStepCallBack(): void {
    this.isLoginWaiting = !this.gameUICamp.active || this.isLeaving || this.isCovered() || !this.clickEnable;
    if (this.isLoginWaiting) return;
    while (this.loginStep < steps.length) {
      this.loginStep++;
      if (steps[this.loginStep]?.(this)) return;
    }
  },

  /** Lets go of all screens for another view. What has just opened under a finger on its way there comes again in the camp. */
  leaveScreens(): void {
    const isShowing = !this.isLoginWaiting && this.loginStep < steps.length && this.isCovered();
    if (isShowing && !guideMgr.getIsInGuiding()) {
      this.loginStep--;
      this.isLoginWaiting = true;
    }
    this.releaseAllPages();
  },

  /** Every second. A tutorial goes on with what waits at its own end. */
  resumeLogin(): void {
    if (this.isLoginWaiting && !guideMgr.getIsInGuiding()) this.loginStepCallBack();
  },

  /** Opens the first event whose gates are all passed and that the player has not lived through. */
  judgeStaticEventTiming(): boolean {
    return Object.entries(cfgMgr.getData('StaticEvents')).some(
      ([id, row]) => id !== 'null' && Object.entries(row!.Timing).every(isBehind) && this.showStaticEvent(id),
    );
  },

  showStaticEvent(eventID: string): boolean {
    const eventInof = cfgMgr.getData('StaticEvents')[eventID];
    if (!eventInof || dataMgr.getStaticEventList().includes(eventID)) return false;
    this.openPage('page_dialog', { eventID, eventIndex: 0, eventInof, eventState: 'static' });
    return true;
  },

  /** Opens the sign-in while a day is unclaimed. */
  showSignInBtn(): boolean {
    this.hideSignIn();
    const today = toolMgr.intervalTime();
    const isDue = dataMgr.getSignInInfo().some((claimed, day) => day <= today && !claimed);
    if (!isDue) return false;
    this.openPanel('panel_signIn', { type: 'show' });
    return true;
  },

  /** Tells how heroes have grown while the player was away. */
  showTeamExp(): boolean {
    if (!dataMgr.getIdleData().heroLevelExps?.length) return false;
    this.openPanel('panel_offLineTeamExp');
    return true;
  },

  /** Asks for today's gift of a month card. The dialog that shows the first card's asks for the second's. */
  checkMonthCardReward(): boolean {
    const cards = { monthCard: dataMgr.getBuyMonthCard(), monthCard_parr: dataMgr.getBuyMonthCardParr() };
    const state = (['monthCard', 'monthCard_parr'] as const).find((name) => dataMgr.isCardGiftDue(cards[name]));
    if (!state) return false;
    serverMgr.gainDaiyMonthCard(
      state,
      ({ upProps }) => this.whenFree(() => this.openPanel('panel_monthReward', { award: upProps, state })),
      () => {
        console.log(`获取月卡奖励失败${state === 'monthCard' ? '' : 2}`);
        this.loginStepCallBack();
      },
    );
    return true;
  },

  /** Seven days, and the button has done its duty. */
  hideSignIn(): void {
    if (dataMgr.getSignInDayCount() >= 6) this.node_signIn.active = false;
  },
});

/** A gate that the player's record doesn't reach yet counts as passed. */
const isBehind = ([map, gate]: [string, number]): boolean =>
  !!dataMgr.getMapeRecord()[map] && !(dataMgr.getMapeRecordByID(map)[gate - 1]! <= MAP_GATE_STATES.CHALLENGE);
