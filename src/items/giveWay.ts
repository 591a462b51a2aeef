import { type Node, type Touch, type TouchHandlers, tween } from '../engine';

const SMALLER = 0.9;
const SECONDS = 0.2;

/** A cell gets smaller under a finger, and lets the list or button around it have the touch all the same. */
export function giveWay(node: Node, { hold, holdTime, lift }: Hold = {}): void {
  const scaleTo = (scale: number, then?: () => void) => (touch: Touch) => {
    touch.pass();
    tween(node).to(SECONDS, { scale }).start();
    then?.();
  };
  const handlers: TouchHandlers = {
    start: scaleTo(SMALLER),
    move: (touch) => touch.pass(),
    end: scaleTo(1, lift),
    cancel: scaleTo(1, lift),
  };
  node.onTouch(hold ? { ...handlers, hold, holdTime } : handlers);
}

interface Hold {
  /** The finger has rested for `holdTime` seconds, or has left again */
  hold?(): void;
  holdTime?: number;
  lift?(): void;
}
