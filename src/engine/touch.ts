import type { Point } from './geometry';
import type { Node } from './node';

/**
 * What a node does about touches. A touch goes to the topmost node under the finger that listens, and no further,
 * unless a handler calls `touch.pass()`: then that one event also reaches the next listener beneath. A node that heard a
 * touch start hears of it until it ends: `end` when the finger leaves the screen over the node, `cancel` when it does so
 * elsewhere or when another node takes the touch. A node that listens with no handlers at all simply blocks what lies
 * beneath it.
 */
export interface TouchHandlers {
  start?(touch: Touch): void;
  move?(touch: Touch): void;
  end?(touch: Touch): void;
  cancel?(touch: Touch): void;
  /** The finger has rested for `holdTime` seconds (0.5 when missing). */
  hold?(touch: Touch): void;
  holdTime?: number;
  wheel?(wheel: Wheel): void;
  /**
   * Hears each event before the nodes that lie within this one, and lets it pass by itself. `touch.take()` then keeps
   * the touch from them: so a list scrolls under a finger that came down on one of its buttons.
   */
  first?: boolean;
  /** How a mouse looks over the node. */
  readonly cursor?: 'pointer' | 'text' | 'default';
}

/** A finger that moves less far taps. */
const TAP_SLOP = 12;

export interface TouchListener {
  node: Node;
  handlers: TouchHandlers;
}

export function listen(node: Node, handlers: TouchHandlers): () => void {
  const listener: TouchListener = { node, handlers };
  node.touchListeners = [...(node.touchListeners ?? []), listener];
  return () => {
    node.touchListeners = node.touchListeners?.filter((other) => other !== listener) ?? null;
  };
}

/** Something that points at the screen, in design pixels from its middle. */
class Pointer implements Point {
  passed = false;

  constructor(
    public x: number,
    public y: number,
  ) {}

  /** Lets the listener beneath have this event too. */
  pass(): void {
    this.passed = true;
  }

  /** The place in a node's own space. */
  at(node: Node): Point {
    return node.fromScreen(this);
  }
}

/** One finger, or the mouse with its button down, from start to end. */
export class Touch extends Pointer {
  readonly startX: number;
  readonly startY: number;
  /** Movement since the last event. */
  deltaX = 0;
  deltaY = 0;
  /** A `hold` has come for this touch. */
  held = false;
  taker: TouchListener | null = null;
  current: TouchListener | null = null;

  constructor(
    readonly id: number,
    point: Point,
  ) {
    super(point.x, point.y);
    this.startX = point.x;
    this.startY = point.y;
  }

  moveTo(point: Point): void {
    this.deltaX = point.x - this.x;
    this.deltaY = point.y - this.y;
    this.x = point.x;
    this.y = point.y;
  }

  /** How far the finger is from where it came down */
  get way(): number {
    return Math.hypot(this.x - this.startX, this.y - this.startY);
  }

  /** From here on only the node whose handler calls this hears of the touch; for all others it is cancelled. */
  take(): void {
    this.taker = this.current;
  }

  get isTap(): boolean {
    return !this.taker && this.way < TAP_SLOP;
  }

  /** For what a finger draws along by the buttons that lie on it: takes the touch once it is no tap, and tells so. */
  draws(): boolean {
    if (this.isTap) return false;
    this.take();
    return true;
  }
}

/** One turn of the mouse wheel; a positive amount turns away from the player. */
export class Wheel extends Pointer {
  constructor(
    point: Point,
    readonly amount: number,
  ) {
    super(point.x, point.y);
  }
}
