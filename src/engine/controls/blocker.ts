import { Part } from '../component';
import { inRect, type Rect } from '../geometry';
import type { Touch, Wheel } from '../touch';

/** Keeps all touches on its node from what lies beneath, except those in the hole. */
export class Blocker extends Part {
  /** In the node's space. */
  hole: Rect | null = null;

  override onLoad(): void {
    const keep = (pointer: Touch | Wheel) => {
      if (this.hole && inRect(this.hole, pointer.at(this.node))) pointer.pass();
    };
    this.node.onTouch({ start: keep, move: keep, end: keep, wheel: keep });
  }
}
