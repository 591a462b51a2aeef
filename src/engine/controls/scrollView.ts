import { Part } from '../component';
import { clamp, type Point } from '../geometry';
import { stopTweens, tween } from '../motion/tween';
import type { Node } from '../node';
import type { Touch, Wheel } from '../touch';

/** A finger must go this far before it scrolls; until then it may still tap. */
const SLOP = 10;
/** How much of its speed a thrown content keeps after a second. */
const KEPT_SPEED = 0.03;
/** How much of the way back to its edge is left after a second. */
const LEFT_WAY = 1e-6;
const STILL = 5;

type Axis = 'x' | 'y';

/**
 * A window onto its first child, which may be larger; fingers and the wheel move it. A locked one is `enabled = false`.
 * The content hangs from its upper edge (anchorY 1), or from its left one (anchorX 0) where it scrolls sideways, so that
 * it stays in place as it grows.
 *
 * Its children "barX" and "barY" are the handles of scroll bars: they get their length and place along the view's lower
 * and right edge, and hide while all fits.
 */
export class ScrollView extends Part {
  horizontal = false;
  vertical = true;
  /** Whether it runs on when the finger lets go, and whether it may be pulled past its edges. */
  inertia = true;
  bounce = true;

  private dragging = false;
  private moved!: Point;
  private speed!: Point;
  /** Where the content's first edges met the window's when it was last placed */
  private starts!: Point;

  get content(): Node {
    const content = this.node.children[0];
    if (!content) throw new Error(`The scroll view ${this.node.path} has nothing to scroll`);
    return content;
  }

  /** How far the content is scrolled from its upper left corner. */
  get offset(): Point {
    const { content } = this;
    return { x: this.range('x').start - content.x, y: content.y - this.range('y').start };
  }

  /** The offset at the other end. */
  get maxOffset(): Point {
    const x = this.range('x');
    const y = this.range('y');
    return { x: x.start - x.end, y: y.end - y.start };
  }

  scrollTo(offset: Partial<Point>, seconds = 0): void {
    this.keepPlace();
    const { content, maxOffset } = this;
    const place = content.position;
    if (this.horizontal && offset.x !== undefined) place.x = this.range('x').start - clamp(offset.x, 0, maxOffset.x);
    if (this.vertical && offset.y !== undefined) place.y = this.range('y').start + clamp(offset.y, 0, maxOffset.y);
    this.halt();
    if (seconds > 0) tween(content).to(seconds, place, 'quadOut').start();
    else content.position = place;
  }

  scrollToStart(seconds = 0): void {
    this.scrollTo({ x: 0, y: 0 }, seconds);
  }

  scrollToEnd(seconds = 0): void {
    this.scrollTo(this.maxOffset, seconds);
  }

  /** Stops any motion where it is. */
  halt(): void {
    stopTweens(this.content);
    this.speed.x = 0;
    this.speed.y = 0;
  }

  override onLoad(): void {
    this.moved = { x: 0, y: 0 };
    this.speed = { x: 0, y: 0 };
    if (this.horizontal) this.content.anchorX = 0;
    if (this.vertical) this.content.anchorY = 1;
    this.starts = { x: this.range('x').start, y: this.range('y').start };
    this.scrollToStart();
    this.node.onTouch({
      first: true,
      start: () => this.enabled && this.halt(),
      move: (touch) => this.drag(touch),
      end: () => this.release(),
      cancel: () => this.release(),
    });
    // Keeps touches of its gaps from what lies beneath, and lets a list within it have the wheel first.
    this.node.onTouch({ wheel: (wheel) => this.turn(wheel) });
  }

  override update(seconds: number): void {
    this.keepPlace();
    if (this.horizontal) this.follow('x', seconds);
    if (this.vertical) this.follow('y', seconds);
    this.showBar('barX', 'x');
    this.showBar('barY', 'y');
  }

  /** What is seen stays in sight when the window becomes larger or smaller. */
  private keepPlace(): void {
    const { content, starts } = this;
    for (const axis of ['x', 'y'] as const) {
      const { start } = this.range(axis);
      if (axis === 'x' ? this.horizontal : this.vertical) content[axis] += start - starts[axis];
      starts[axis] = start;
    }
  }

  private drag(touch: Touch): void {
    if (!this.enabled) return;
    const x = this.horizontal ? touch.x - touch.startX : 0;
    const y = this.vertical ? touch.y - touch.startY : 0;
    if (!this.dragging && Math.max(Math.abs(x), Math.abs(y)) < SLOP) return;
    if (!this.dragging) touch.take();
    this.dragging = true;
    if (this.horizontal) this.pull('x', touch.deltaX);
    if (this.vertical) this.pull('y', touch.deltaY);
  }

  private pull(axis: Axis, distance: number): void {
    const { content } = this;
    const outside = this.beyond(axis) !== 0;
    const to = content[axis] + (outside ? distance / 2 : distance);
    content[axis] = this.bounce ? to : this.within(axis, to);
    this.moved[axis] += distance;
  }

  private release(): void {
    this.dragging = false;
    if (!this.inertia) this.halt();
  }

  private turn(wheel: Wheel): void {
    if (!this.enabled) return;
    this.halt();
    const { content } = this;
    // Towards the player the list goes on: its content up, or to the left.
    if (this.vertical) content.y = this.within('y', content.y - wheel.amount);
    else content.x = this.within('x', content.x + wheel.amount);
  }

  private follow(axis: Axis, seconds: number): void {
    if (this.dragging) this.measureSpeed(axis, seconds);
    else this.runOn(axis, seconds);
  }

  private measureSpeed(axis: Axis, seconds: number): void {
    // Browsers may give two frames the same time.
    if (seconds === 0) return;
    this.speed[axis] += (this.moved[axis] / seconds - this.speed[axis]) / 2;
    this.moved[axis] = 0;
  }

  private runOn(axis: Axis, seconds: number): void {
    const { content, speed } = this;
    const beyond = this.beyond(axis);
    if (beyond !== 0) {
      speed[axis] = 0;
      content[axis] -= Math.abs(beyond) < 1 ? beyond : beyond * (1 - LEFT_WAY ** seconds);
    } else if (speed[axis] !== 0) {
      const to = content[axis] + speed[axis] * seconds;
      content[axis] = this.bounce ? to : this.within(axis, to);
      speed[axis] *= KEPT_SPEED ** seconds;
      if (Math.abs(speed[axis]) < STILL) speed[axis] = 0;
    }
  }

  /** How far the content has left the places that it may rest at. */
  private beyond(axis: Axis): number {
    return this.content[axis] - this.within(axis, this.content[axis]);
  }

  private within(axis: Axis, at: number): number {
    const { start, end } = this.range(axis);
    return clamp(at, Math.min(start, end), Math.max(start, end));
  }

  /** Where the content stands when its left or upper edges meet the window's, and when its right or lower ones do. */
  private range(axis: Axis): { start: number; end: number } {
    const { node, content } = this;
    if (axis === 'x') {
      const start = content.anchorX * content.width - node.anchorX * node.width;
      return { start, end: start - Math.max(0, content.width - node.width) };
    }
    const start = (1 - node.anchorY) * node.height - (1 - content.anchorY) * content.height;
    return { start, end: start + Math.max(0, content.height - node.height) };
  }

  private showBar(name: string, axis: Axis): void {
    const bar = this.node.find(name);
    if (!bar) return;
    const side = axis === 'x' ? 'width' : 'height';
    const window = this.node[side];
    const whole = this.content[side];
    bar.active = whole > window;
    if (!bar.active) return;
    const length = (window * window) / whole;
    const done = clamp(this.offset[axis] / this.maxOffset[axis], 0, 1);
    bar[side] = length;
    const middle = length / 2 + done * (window - length);
    const { anchorX, anchorY, width, height } = this.node;
    if (axis === 'x') bar.position = { x: middle - anchorX * width, y: bar.height / 2 - anchorY * height };
    else bar.position = { x: (1 - anchorX) * width - bar.width / 2, y: (1 - anchorY) * height - middle };
  }
}
