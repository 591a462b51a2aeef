/** Counting by taps, and faster and faster by a finger that rests on plus or minus. */
import { audioMgr } from '../core/audioMgr';
import { guideClick } from '../core/eventMgr';
import { methodsOf } from '../core/methods';
import type { panel_alchemy } from './screens/panel_alchemy';

/** Milliseconds from one step to the next, and how far each goes */
const STEP_TIME = 150;
const steps = [1, 1, 1, 1, 5, 10];
const LAST_STEP = 10;

/** What the buttons of a tab count */
export interface Counted {
  /** Whether anything is chosen that can be counted */
  isReady(): boolean;
  /** Whether there is room for so many more, or fewer */
  canAdd(step: number): boolean;
  canTake(step: number): boolean;
  /** Also draws the new count */
  change(by: number): void;
  most(): void;
  least(): void;
}

export const holding = methodsOf<panel_alchemy>()({
  clickAddUp(): void {
    this.beginTouch(1);
  },

  clickDelUp(): void {
    this.beginTouch(-1);
  },

  clickAddUpEnd(): void {
    this.endTouch(1);
    if (this.counted?.isReady()) guideClick();
  },

  clickDelUpEnd(): void {
    this.endTouch(-1);
  },

  clickAddUpCancel(): void {
    this.forgetTouch();
  },

  clickDelUpCancel(): void {
    this.forgetTouch();
  },

  beginTouch(direction: 1 | -1): void {
    this.forgetTouch();
    this.continueType = direction;
    this.iskeepTouch = this.canGo(direction, 1);
  },

  /** A finger that has not waited for a step makes one. */
  endTouch(direction: 1 | -1): void {
    audioMgr.playOneShot('SE006');
    if (!this.isInToContinue && this.canGo(direction, 1)) this.counted!.change(direction);
    this.forgetTouch();
  },

  forgetTouch(): void {
    this.iskeepTouch = this.isInToContinue = false;
    this.iskeepTouchTime = this.keepTime = 0;
  },

  canGo(direction: 1 | -1, step: number): boolean {
    const { counted } = this;
    return !!counted && (direction > 0 ? counted.canAdd(step) : counted.canTake(step));
  },

  keepCounting(milliseconds: number): void {
    if (!this.iskeepTouch) return;
    this.iskeepTouchTime += milliseconds;
    if (this.iskeepTouchTime <= STEP_TIME) return;
    this.iskeepTouchTime -= STEP_TIME;
    this.isInToContinue = true;
    this.keepTime++;
    const direction = this.continueType;
    const step = [steps[this.keepTime] ?? LAST_STEP, 1].find((each) => this.canGo(direction, each));
    if (step) this.counted!.change(direction * step);
    else this.iskeepTouch = false;
  },
});
