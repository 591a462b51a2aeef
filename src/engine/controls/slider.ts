import { Callbacks } from '../callbacks';
import { Part } from '../component';
import { clamp } from '../geometry';
import type { Touch } from '../touch';
import { showPart } from './progressBar';

/** A value from 0 to 1 to be dragged. Its child "handle" marks the value, its child "bar" fills up to it. */
export class Slider extends Part {
  readonly onChange = new Callbacks<number>();
  private at = 0;

  get value(): number {
    return this.at;
  }

  set value(value: number) {
    this.at = clamp(value, 0, 1);
    this.show();
  }

  override onLoad(): void {
    this.show();
    const drag = (touch: Touch) => this.drag(touch);
    this.node.onTouch({ start: drag, move: drag });
  }

  private drag(touch: Touch): void {
    const { node } = this;
    const before = this.at;
    this.value = touch.at(node).x / node.width + node.anchorX;
    if (this.at !== before) this.onChange.call(this.at);
  }

  private show(): void {
    if (!this.loaded) return;
    const { node } = this;
    showPart(node, this.at);
    const handle = node.find('handle');
    if (handle) handle.x = (this.at - node.anchorX) * node.width;
  }
}
