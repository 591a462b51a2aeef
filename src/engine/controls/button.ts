import { Callbacks } from '../callbacks';
import { Part } from '../component';
import { grey } from '../display/effects';
import { Sprite } from '../display/sprite';
import { type Tween, tween } from '../motion/tween';
import type { Node } from '../node';
import type { Touch } from '../touch';

/** So many pixels in all a large button shrinks at most under a finger. */
const YIELD = 24;
/** What is larger fills the window: its edges must not show. */
const LARGEST = 1000;

/** Something to tap. Its callbacks get the node that was pressed. */
export class Button extends Part {
  readonly onClick = new Callbacks<Node>();
  /** Called when the finger has rested for `holdTime` seconds; such a touch is no click any more. */
  readonly onHold = new Callbacks<Node>();
  holdTime = 0.5;
  /** The size while a finger is on it. Once the finger leaves, it springs back by half as much too far. */
  pressedScale = 0.92;
  private off = false;
  private isPressed = false;
  private spring: Tween | null = null;

  /** A disabled button is grey and does nothing, but still keeps touches from what lies beneath it. */
  get disabled(): boolean {
    return this.off;
  }

  set disabled(disabled: boolean) {
    this.off = disabled;
    if (!this.loaded) return;
    const sprite = this.getComponent(Sprite);
    if (sprite) sprite.effect = disabled ? grey : null;
  }

  /** How large it shows. Screens that stop the motions of its node leave this one be. */
  get size(): number {
    return this.node.squeeze;
  }

  set size(size: number) {
    this.node.squeeze = size;
  }

  override onLoad(): void {
    if (this.off) this.disabled = true;
    const isOff = () => this.off;
    this.node.onTouch({
      get cursor() {
        return isOff() ? 'default' : 'pointer';
      },
      start: () => this.press(),
      end: (touch) => this.release(touch),
      cancel: () => this.lift(),
      hold: () => this.hold(),
      holdTime: this.holdTime,
    });
  }

  override onDisable(): void {
    this.isPressed = false;
    this.spring?.stop();
    this.size = 1;
  }

  private get pressedSize(): number {
    const longest = Math.max(this.node.width, this.node.height);
    return longest < LARGEST ? Math.max(this.pressedScale, 1 - YIELD / longest) : 1;
  }

  private press(): void {
    if (this.off) return;
    this.isPressed = true;
    this.spring?.stop();
    this.size = this.pressedSize;
  }

  private release(touch: Touch): void {
    const wasPressed = this.isPressed;
    this.lift();
    const wasHold = touch.held && !this.onHold.isEmpty;
    if (wasPressed && !this.off && !wasHold) this.onClick.call(this.node);
  }

  private hold(): void {
    if (!this.off) this.onHold.call(this.node);
  }

  private lift(): void {
    if (!this.isPressed) return;
    this.isPressed = false;
    this.spring = tween<Button>(this)
      .to(0.07, { size: 1 + (1 - this.pressedSize) / 2 }, 'quadOut')
      .to(0.1, { size: 1 }, 'smooth')
      .start();
  }
}
