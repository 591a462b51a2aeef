import { type Call, clock } from './clock';
import { attempt } from './faults';
import type { Point } from './geometry';
import type { Node } from './node';
import { stage } from './stage';
import { Touch, type TouchHandlers, type TouchListener, Wheel } from './touch';

/** A finger that moves less far than this still rests. */
const HOLD_SLOP = 10;

type Phase = 'start' | 'move' | 'end' | 'cancel' | 'hold';

/** A touch under way, with those who follow it, topmost first. */
interface Followed {
  touch: Touch;
  followers: TouchListener[];
  holds: Call[];
}

/** Takes the platform's touches, in window pixels from the upper left corner, to the nodes that they mean. */
class Touches {
  private readonly running = new Map<number, Followed>();
  private screenHandlers: TouchHandlers[] = [];

  /** The fingers that are down now. */
  get down(): Touch[] {
    return [...this.running.values()].map(({ touch }) => touch);
  }

  /** For what a finger carries about: gives the last that came down on a node, or anywhere, and takes all others away. */
  keepOne(node: Node): Touch | undefined {
    const followed = [...this.running.values()];
    const onNode = followed.findLast(({ followers }) => followers.some((each) => each.node === node));
    const kept = (onNode ?? followed.at(-1))?.touch;
    for (const { touch } of followed) if (touch !== kept) this.cancel(touch.id);
    return kept;
  }

  /** Listens to the whole screen, beneath all nodes: for each event that no node kept. */
  onScreen(handlers: TouchHandlers): () => void {
    this.screenHandlers.push(handlers);
    return () => {
      this.screenHandlers = this.screenHandlers.filter((other) => other !== handlers);
    };
  }

  /** Gives the nodes that heard of it, topmost first; the last one kept it. */
  start(id: number, windowX: number, windowY: number): Node[] {
    this.cancel(id);
    const touch = new Touch(id, stage.fromWindow(windowX, windowY));
    const followed: Followed = { touch, followers: [], holds: [] };
    this.running.set(id, followed);
    const kept = listenersAt(touch).some((listener) => {
      followed.followers.push(listener);
      this.waitForHold(followed, listener);
      return this.keeps(listener, 'start', touch);
    });
    const heard = followed.followers.map(({ node }) => node);
    if (!kept) this.tellScreen('start', touch);
    this.settleTaker(followed);
    return heard;
  }

  move(id: number, windowX: number, windowY: number): void {
    const followed = this.running.get(id);
    if (!followed) return;
    const { touch } = followed;
    touch.moveTo(stage.fromWindow(windowX, windowY));
    if (touch.way > HOLD_SLOP) stopHolds(followed);
    const kept = followed.followers.some((listener) => this.keeps(listener, 'move', touch));
    if (!kept) this.tellScreen('move', touch);
    this.settleTaker(followed);
  }

  /** Tells whether it was a tap. */
  end(id: number, windowX: number, windowY: number): boolean {
    const followed = this.running.get(id);
    if (!followed) return false;
    const { touch, followers } = followed;
    touch.moveTo(stage.fromWindow(windowX, windowY));
    this.running.delete(id);
    stopHolds(followed);
    let kept = false;
    for (const listener of followers) {
      if (!kept && isUnder(listener.node, touch)) kept = this.keeps(listener, 'end', touch);
      else this.keeps(listener, 'cancel', touch);
    }
    if (!kept) this.tellScreen('end', touch);
    return touch.isTap;
  }

  /** The platform took the touch away, or the game lost the screen. */
  cancel(id: number): void {
    const followed = this.running.get(id);
    if (!followed) return;
    this.running.delete(id);
    stopHolds(followed);
    for (const listener of followed.followers) this.keeps(listener, 'cancel', followed.touch);
    this.tellScreen('cancel', followed.touch);
  }

  wheel(windowX: number, windowY: number, amount: number): void {
    const wheel = new Wheel(stage.fromWindow(windowX, windowY), amount);
    for (const { handlers } of listenersAt(wheel)) {
      if (!handlers.wheel && Object.keys(handlers).length > 0) continue;
      wheel.passed = false;
      attempt(() => handlers.wheel?.(wheel));
      if (!wheel.passed) return;
    }
    for (const handlers of this.screenHandlers) attempt(() => handlers.wheel?.(wheel));
  }

  /** How a mouse looks at a point of the window. */
  cursorAt(windowX: number, windowY: number): string {
    const listeners = listenersAt(stage.fromWindow(windowX, windowY));
    return listeners.find(({ handlers }) => !handlers.first)?.handlers.cursor ?? 'default';
  }

  /** Tells one listener; true when the event goes no further. */
  private keeps(listener: TouchListener, phase: Phase, touch: Touch): boolean {
    const { node, handlers } = listener;
    if (!node.isValid || (!node.activeInHierarchy && phase !== 'cancel')) return false;
    touch.passed = handlers.first === true && touch.taker !== listener;
    touch.current = listener;
    attempt(() => handlers[phase]?.(touch));
    return !touch.passed || touch.taker === listener;
  }

  private tellScreen(phase: Phase, touch: Touch): void {
    for (const handlers of this.screenHandlers) attempt(() => handlers[phase]?.(touch));
  }

  private settleTaker(followed: Followed): void {
    const { touch, followers } = followed;
    const { taker } = touch;
    if (!taker || followers.every((listener) => listener === taker)) return;
    followed.followers = [taker];
    stopHolds(followed);
    for (const listener of followers) if (listener !== taker) this.keeps(listener, 'cancel', touch);
  }

  private waitForHold(followed: Followed, listener: TouchListener): void {
    const { hold, holdTime = 0.5 } = listener.handlers;
    if (!hold) return;
    const call = clock.after(
      holdTime,
      () => {
        followed.touch.held = true;
        this.keeps(listener, 'hold', followed.touch);
        this.settleTaker(followed);
      },
      listener.node,
    );
    followed.holds.push(call);
  }
}

export const touches = new Touches();

function stopHolds(followed: Followed): void {
  for (const call of followed.holds) call.cancel();
  followed.holds.length = 0;
}

/** Everyone who listens at a point of the screen, in the order in which they hear of it. */
function listenersAt(point: Point): TouchListener[] {
  const found: TouchListener[] = [];
  collect(stage.root, point, found);
  return found;
}

function collect(node: Node, outer: Point, found: TouchListener[]): void {
  if (!node.active || node.deaf || node.scaleX === 0 || node.scaleY === 0) return;
  const point = { x: outer.x, y: outer.y };
  node.camera?.fromScreen(point);
  node.enter(point);
  if (node.mask && !node.covers(point)) return;
  const within = found.length;
  for (let i = node.children.length - 1; i >= 0; i--) collect(node.children[i]!, point, found);
  if (!node.touchListeners || !node.covers(point, node.reach)) return;
  for (const listener of node.touchListeners) {
    if (listener.handlers.first) found.splice(within, 0, listener);
    else found.push(listener);
  }
}

function isUnder(node: Node, touch: Touch): boolean {
  return node.activeInHierarchy && node.covers(touch.at(node), node.reach);
}
