/** How one view of the main screen gives way to another: behind clouds, or with a card that grows out of its button. */
import { localStorageMgr } from '../../core/localStorageMgr';
import { methodsOf } from '../../core/methods';
import { resMgr } from '../../core/resMgr';
import { type Node, type Point, tween } from '../../engine';
import type { GameScene } from '../gameScene';

const IN_FRONT = 201;
const CARD_SMALL = 0.14;
const CARD_LARGE = 3.4;

export const transitions = methodsOf<GameScene>()({
  /** Draws clouds over the screen, changes what is behind them, and lets them go. */
  changeStart(_button: Node | undefined, change: () => void): void {
    this.changeCallBack = change;
    this.isLeaving = true;
    this.nodeChangePanel.active = true;
    this.nodeChangePanel.siblingIndex = IN_FRONT;
    this.storySprite.node.active = false;
    this.clouds.gather(() => this.change());
  },

  /** The clouds cover everything, and so they do until what lies behind them has its pictures. */
  async change(): Promise<void> {
    this.isLeaving = false;
    if (this.changeCallBack) {
      this.changeCallBack();
      await this.bringPictures(this.node);
    }
    if (this.isValid) this.clouds.part(() => this.changeOver());
  },

  changeOver(): void {
    this.changeCallBack = null;
    this.nodeChangePanel.active = false;
  },

  /** The card of the run that was played last grows out of the story button. */
  changeStory(opened: () => void): void {
    const { x, y } = this.showStoryCard();
    const card = this.storySprite.node;
    Object.assign(card, { angle: 0, scale: CARD_SMALL, worldPosition: this.btnStoryIcon.worldPosition });
    tween(card).to(0.4, { x, y, scale: CARD_LARGE }, 'cubicOut').start();
    tween(card).to(0.1, { angle: 15 }, 'cubicOut').to(0.3, { angle: 0 }, 'cubicOut').start();
    this.after(0.55, () => {
      this.hideStoryCard();
      opened();
    });
  },

  /** And shrinks back into it. */
  changeStoryNull(): void {
    const position = this.showStoryCard();
    const card = this.storySprite.node;
    Object.assign(card, { angle: 0, scale: CARD_LARGE, position });
    const { x, y } = this.nodeChangePanel.toLocal(this.btnStoryIcon.worldPosition);
    tween(card).to(0.26, { x, y, scale: CARD_SMALL }, 'cubicOut').start();
    tween(card).delay(0.06).to(0.12, { angle: 15 }, 'cubicOut').to(0.06, { angle: 0 }, 'cubicOut').start();
    this.after(0.36, () => this.hideStoryCard());
  },

  /** Tells where the card lies when it is large. */
  showStoryCard(): Point {
    const isEndless = localStorageMgr.getParrClickState() === 'endless';
    this.nodeChangePanel.active = true;
    this.nodeChangePanel.siblingIndex = IN_FRONT;
    this.clouds.node.active = false;
    this.storySprite.node.active = true;
    resMgr.loadAssets(isEndless ? 'UI/PEXJ_52' : 'UI/WJMS_24', 'picture', (frame) => {
      if (this.storySprite.isValid) this.storySprite.frame = frame;
    });
    return { x: isEndless ? -40 : -110, y: -150 };
  },

  hideStoryCard(): void {
    this.storySprite.node.angle = 0;
    this.storySprite.node.active = false;
    this.nodeChangePanel.active = false;
  },
});
