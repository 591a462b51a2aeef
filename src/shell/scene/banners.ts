/** Who plays and what he owns, and the two banners that the buttons hang on. */
import { ActivitysMgr } from '../../activities/ActivitysMgr';
import { CURRENCY_ID, DARK_GOLD, DIAMONDS } from '../../core/constants';
import { methodsOf } from '../../core/methods';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { Label, type Node, type Point, type Size, Sprite, stage, stopTweens, tween } from '../../engine';
import { showPlayerHead } from '../../widgets/playerHead';
import type { GameScene } from '../gameScene';

type Side = 'left' | 'right';

/** From one button of a banner to the next */
export const BUTTON_STEP = 90;

/** What the left banner leaves free: exploration's signpost at the window's foot, and all above the upper button */
const SIGNPOST = 822;
/** From the last button to the lower edge of the pull */
const PULL = 29;
/** In wider windows the signpost stands beside it. */
const NARROW = 1000;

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
    const goal =
      side === 'left' ? this.placeLeft(isDown || forceOpen === 1, instant) : rightBanner[isDown ? 'down' : 'up'];
    const [banner, button] =
      side === 'left' ? [this.leftBanner, this.leftRetractBtn] : [this.rightBanner, this.rightRetractBtn];
    button.scaleY = isDown ? -1 : 1;
    banner.getComponent(Sprite)!.frame = isDown ? 'UI/ZJM_18' : 'UI/ZJM_20';
    this[side] = !isDown;
    roll(banner, goal, instant);
    if (side === 'right') roll(button, { y: isDown ? -300 : -434 }, instant);
  },

  /** Hangs the shown buttons below each other, and tells where the banner then belongs. */
  placeLeft(isDown: boolean, instant: boolean): Point {
    this.hideActivityNode();
    const buttons = this.leftBanner.children.filter(({ name }) => name !== 'pow');
    const shown = hang(buttons, -275, BUTTON_STEP);
    // On short phones a full banner shrinks: its pull would hang behind exploration's signpost.
    const { width, height } = stage.size;
    const scale = width < NARROW ? Math.min(1, (height - SIGNPOST) / (BUTTON_STEP * shown + PULL)) : 1;
    // Each button takes the cloth down by more than its height. Its upper one stays level with that of the other banner.
    const y = scale * (110 + (100 - BUTTON_STEP) * shown) - 140;
    roll(this.leftNail, isDown ? { y, scale } : { y: 0, scale: 1 }, instant);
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
export function roll(node: Node, goal: Partial<Point & Size & { scale: number }>, instant: boolean): void {
  stopTweens(node);
  if (instant) Object.assign(node, goal);
  else tween(node).to(0.5, goal, 'quadInOut').start();
}

/** While the activity of a button lasts, the button counts down. */
export function isActivityOpen(button: Node): boolean {
  const time = button.search('label_activityTime')!.getComponent(Label)!;
  return ActivitysMgr.hasOpenActivityOrBindLabel(button.name, time);
}
