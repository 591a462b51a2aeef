import { Part } from '../component';
import { clamp } from '../geometry';
import type { Node } from '../node';

/** Shows a part of a whole, 0 to 1: its child "bar" is that part of the node's width. */
export class ProgressBar extends Part {
  private part = 0;

  get value(): number {
    return this.part;
  }

  set value(value: number) {
    this.part = clamp(value, 0, 1);
    if (this.loaded) showPart(this.node, this.part);
  }

  override onLoad(): void {
    showPart(this.node, this.part);
  }
}

/** Gives the child "bar" a part of its parent's width, from the left, with the margins that it has there. */
export function showPart(node: Node, part: number): void {
  const bar = node.find('bar');
  if (!bar) return;
  const margin = Math.max(0, (node.height - bar.height) / 2);
  bar.anchorX = 0;
  bar.x = margin - node.anchorX * node.width;
  bar.width = part * (node.width - 2 * margin);
}
