import { type Node, type Touch, tween } from '../engine';

const SMALLER = 0.9;
const SECONDS = 0.2;

interface Hold {
  /** The finger has rested for `holdTime` seconds */
  hold?(): void;
  holdTime?: number;
  /** The finger has left */
  lift?(): void;
  /** Whether the cell keeps the touch for itself now */
  keeps?(): boolean;
}

/** A cell gets smaller under a finger, and lets the list or button around it have the touch all the same. */
export function giveWay(node: Node, { hold, holdTime, lift, keeps }: Hold = {}): void {
  const pass = (touch: Touch) => {
    if (!keeps?.()) touch.pass();
  };
  const scaleTo = (scale: number) => (touch: Touch) => {
    pass(touch);
    tween(node).to(SECONDS, { scale }).start();
    if (scale === 1) lift?.();
  };
  const handlers = { start: scaleTo(SMALLER), move: pass, end: scaleTo(1), cancel: scaleTo(1) };
  node.onTouch(hold ? { ...handlers, hold, holdTime } : handlers);
}
