import { Graphics } from 'pixi.js';
import type { Box } from '../display/box';
import { toColor } from '../geometry';
import type { Drawing } from './drawing';

/** Draws a box: a rectangle with round corners and a rim. */
export class BoxDrawing implements Drawing {
  private readonly shape = new Graphics();

  constructor(readonly display: Box) {}

  update(): Graphics {
    const { node, radius, border, borderWidth } = this.display;
    const { width, height } = node;
    const [left, top] = [-node.anchorX * width, (node.anchorY - 1) * height];
    this.shape.clear().roundRect(left, top, width, height, radius).fill(node.color);
    if (border !== null) this.shape.stroke({ color: toColor(border), width: borderWidth, alignment: 1 });
    return this.shape;
  }

  destroy(): void {
    this.shape.destroy();
  }
}
