/** Who plays and what he owns, the red dots on the buttons, and the two banners that the buttons hang on. */
import { ActivitysMgr } from '../../activities/ActivitysMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { Constant, CURRENCY_ID, DARK_GOLD, DIAMONDS, Mail_State } from '../../core/constants';
import { methodsOf } from '../../core/methods';
import { dataMgr } from '../../core/store/dataMgr';
import { isOpen } from '../../core/store/mapProgress';
import { toolMgr } from '../../core/toolMgr';
import { Label, type Node, type Point, type Size, Sprite, stopTweens, tween } from '../../engine';
import { serverMgr } from '../../net/serverMgr';
import { showPlayerHead } from '../../widgets/playerHead';
import type { GameScene } from '../gameScene';

/** The red dots, by the buttons that can bear one; the scene's layout puts them in. */
export type Dot = 'atlas' | 'mail' | 'achievement' | 'shop' | 'recruit' | 'force' | 'onhook';
const none = null as unknown as Node;
export const noDots: Record<Dot, Node> = {
  atlas: none,
  mail: none,
  achievement: none,
  shop: none,
  recruit: none,
  force: none,
  onhook: none,
};

type Side = 'left' | 'right';

const MAIL_LIFE = 30 * Constant.A_DAAY_TIME;
/** So long after the last look into its chest exploration asks for attention. */
const CHEST_TIME = 20 * Constant.A_HOUR_TIME;
/** From one button of a banner to the next */
export const BUTTON_STEP = 90;

/** Rolled up its cloth hangs lower, for the pull to stay in reach. */
const rightBanner = { down: { x: -26, y: -304, height: 1000 }, up: { x: -26, y: 226, height: 1388 } };

export const banners = methodsOf<GameScene>()({
  refreshUserInfo(): void {
    const user = dataMgr.getUserInfo();
    if (!user) return;
    showPlayerHead(user, this.headSprite, this.headKuang);
    this.playerName.text = user.name;
  },

  refreshAssets(): void {
    const count = (prop: number) => toolMgr.fixNum(dataMgr.getPropNumById(prop));
    this.campGoldLabel.text = count(CURRENCY_ID.GOLD);
    this.campDiamondLabel.text = count(DIAMONDS);
    this.campDarkLabel.text = count(DARK_GOLD);
    this.campPowerLabel.text = `${count(CURRENCY_ID.VIGOUR)}/${dataMgr.getMaxPower()}`;
  },

  // Dots

  showDot(dot: Dot, isShown: boolean): void {
    this.dotList[dot].active = isShown;
  },

  refreshDot(): void {
    const { shop, recruit } = this.cfgNewPlayerInit;
    const isRewardDue =
      dataMgr.getHeroBookHookGain() || dataMgr.getRuneBookHookGain() || dataMgr.getTalentBookHookGain();
    const isDrawFree = dataMgr.getHotelDrawHeroes().currentDrawTimes === 0;
    const { lastGainTime } = dataMgr.getIdleData();
    this.showDot('atlas', isRewardDue);
    this.showDot('shop', dataMgr.isDrawFree() && isOpen(shop));
    this.showDot('recruit', isDrawFree && isOpen(recruit));
    this.showDot('force', dataMgr.getNPCLetters().length > 0);
    this.showDot('onhook', !!lastGainTime && dataMgr.getTime() - lastGainTime > CHEST_TIME);
    this.askForDot('mail', (...answer) => serverMgr.getAllMailsInfo(...answer), hasNewMail);
    this.askForDot('achievement', (...answer) => serverMgr.getAchiveData(...answer), hasAchieved);
    this.judgeBanner();
  },

  /** Looks at what is due once the server has told how things stand. */
  askForDot(dot: Dot, request: (success: () => void, failure: () => void) => void, isDue: () => boolean): void {
    const answer = (isShown: boolean) => {
      if (this.isValid) this.showDot(dot, isShown);
    };
    request(
      () => answer(isDue()),
      () => answer(false),
    );
  },

  /** The server has told of an achievement. */
  showAchiveDot(): void {
    if (!dataMgr.getAchiveDot()) return;
    this.showDot('achievement', true);
    dataMgr.setAchiveDot(false);
  },

  // Banners

  /** The right banner hangs down while one of its buttons has a dot, the left one always. */
  judgeBanner(): void {
    this.after(0.3, () => {
      this.right = Object.values(this.dotList).some(({ active }) => active);
      this.sideBanner(undefined, 'right', true);
      this.left = true;
      this.sideBanner(undefined, 'left', true);
    });
  },

  /** Rolls a banner out or in, and the next time the other way. */
  sideBanner(_button: Node | undefined, side: Side, instant = false, forceOpen = 0): void {
    const isDown = this[side];
    const goal = side === 'left' ? this.placeLeft(isDown || forceOpen === 1) : rightBanner[isDown ? 'down' : 'up'];
    const [banner, button] =
      side === 'left' ? [this.leftBanner, this.leftRetractBtn] : [this.rightBanner, this.rightRetractBtn];
    button.scaleY = isDown ? -1 : 1;
    banner.getComponent(Sprite)!.frame = isDown ? 'UI/ZJM_18' : 'UI/ZJM_20';
    this[side] = !isDown;
    roll(banner, goal, instant);
    if (side === 'right') roll(button, { y: isDown ? -300 : -434 }, instant);
  },

  /** Hangs the shown buttons below each other, and tells where the banner then belongs. */
  placeLeft(isDown: boolean): Point {
    this.hideActivityNode();
    const buttons = this.leftBanner.children.filter(({ name }) => name !== 'pow');
    const shown = hang(buttons, -275, BUTTON_STEP);
    return { x: 27, y: isDown ? 165 - 100 * shown : 185 };
  },

  /** Activities show their buttons while they last. */
  hideActivityNode(): void {
    for (const button of this.node_activitys) button.active = isActivityOpen(button);
  },
});

/** Sets the shown buttons of a banner one after the other, and tells how many there are. */
export function hang(buttons: readonly Node[], start: number, step: number): number {
  let shown = 0;
  for (const button of buttons) {
    if (button.active) shown++;
    button.position = { x: 0, y: start + step * shown };
  }
  return shown;
}

/** Moves a part of a banner to where it belongs now. */
export function roll(node: Node, goal: Partial<Point & Size>, instant: boolean): void {
  stopTweens(node);
  if (instant) Object.assign(node, goal);
  else tween(node).to(0.5, goal, 'quadInOut').start();
}

/** While the activity of a button lasts, the button counts down. */
export function isActivityOpen(button: Node): boolean {
  const time = button.search('label_activityTime')!.getComponent(Label)!;
  return ActivitysMgr.hasOpenActivityOrBindLabel(button.name, time);
}

function hasNewMail(): boolean {
  const now = dataMgr.getTime();
  return Object.values(dataMgr.getSimpleMails()).some(
    ({ state, createTime }) => state === Mail_State.RAW && now - createTime < MAIL_LIFE,
  );
}

/** Whether a step of some achievement is reached and not yet claimed. */
function hasAchieved(): boolean {
  const records = dataMgr.getGameRecords();
  return Object.entries(dataMgr.getAchiveRecords()).some(([id, claimed]) => {
    const row = cfgMgr.getData('Achive_main')[id] ?? cfgMgr.getData('Achive_adventure')[id];
    const next = row?.Demand[claimed || 0];
    return id !== 'null' && next !== undefined && (records[id] || 0) >= next;
  });
}
