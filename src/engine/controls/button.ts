import { Callbacks } from '../callbacks';
import { Part } from '../component';
import { grey } from '../display/effects';
import { Sprite } from '../display/sprite';
import type { Node } from '../node';
import type { Touch } from '../touch';

/** Something to tap. Its callbacks get the node that was pressed. */
export class Button extends Part {
  readonly onClick = new Callbacks<Node>();
  /** Called when the finger has rested for `holdTime` seconds; such a touch is no click any more. */
  readonly onHold = new Callbacks<Node>();
  holdTime = 0.5;
  /** The size while a finger is on it. */
  pressedScale = 0.95;
  private off = false;
  private rest: { scaleX: number; scaleY: number } | null = null;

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
    this.lift();
  }

  private press(): void {
    if (this.off || this.rest) return;
    const { scaleX, scaleY } = this.node;
    this.rest = { scaleX, scaleY };
    this.node.scaleX = scaleX * this.pressedScale;
    this.node.scaleY = scaleY * this.pressedScale;
  }

  private release(touch: Touch): void {
    const pressed = this.rest !== null;
    this.lift();
    const wasHold = touch.held && !this.onHold.isEmpty;
    if (pressed && !this.off && !wasHold) this.onClick.call(this.node);
  }

  private hold(): void {
    if (!this.off) this.onHold.call(this.node);
  }

  /** Back to the size before, unless something else has changed it meanwhile. */
  private lift(): void {
    const { node, rest } = this;
    this.rest = null;
    if (rest && node.scaleX === rest.scaleX * this.pressedScale) Object.assign(node, rest);
  }
}
