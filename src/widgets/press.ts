import type { Call, Component } from '../engine';

interface Press {
  /** Seconds until a press is a long one, wherever the finger goes meanwhile */
  holdTime: number;
  /** Whether it can be held now */
  canHold(): boolean;
  hold(): void;
  /** A finger left that did not hold */
  tap(): void;
  /** The finger came, or left */
  shrink?(isPressed: boolean): void;
  /** Whether it also hears fingers on what lies on it */
  first?: boolean;
}

/** Tells taps on something that can be dragged from the long presses that pick it up. */
export function onPress(owner: Component, { holdTime, canHold, hold, tap, shrink, first }: Press): void {
  let waiting: Call | null = null;
  let wasHeld = false;
  const lift = () => {
    waiting?.cancel();
    waiting = null;
    shrink?.(false);
  };
  owner.node.onTouch({
    first,
    start() {
      wasHeld = false;
      waiting?.cancel();
      if (!canHold()) return;
      shrink?.(true);
      waiting = owner.after(holdTime, () => {
        // Under the finger it may have left, or come to rest for good.
        if (!owner.node.activeInHierarchy || !canHold()) return;
        wasHeld = true;
        hold();
      });
    },
    end() {
      lift();
      if (!wasHeld) tap();
    },
    cancel: lift,
  });
}
