import { type Node, type Touch, touches } from '../engine';

/** Carries things about on a screen under the finger that picked them up. Until it lets go, others do nothing. */
export class Hand {
  private finger?: Touch;

  constructor(screen: Node, move: (touch: Touch) => void, drop: (touch: Touch) => void) {
    const end = (touch: Touch) => {
      if (touch !== this.finger) return;
      touch.take();
      this.finger = undefined;
      drop(touch);
    };
    screen.onTouch({
      first: true,
      start: (touch) => this.finger && touch.take(),
      move: (touch) => {
        if (touch !== this.finger) return;
        touch.take();
        move(touch);
      },
      end,
      cancel: end,
    });
  }

  /** The finger that rests on a node picks something up. */
  take(source: Node): Touch | undefined {
    this.finger = touches.keepOne(source);
    return this.finger;
  }
}
