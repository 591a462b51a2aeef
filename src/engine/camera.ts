import { Change } from './changes';
import { Part } from './component';
import type { Point } from './geometry';
import type { Node } from './node';
import { stage } from './stage';

/** All cameras that show something. The renderer reads them on every frame and moves what they show. */
export const cameras = new Set<Camera>();

/**
 * A view onto part of the scene from where the camera's own node stands. World positions of what it shows don't depend
 * on it; `toScreen` and `fromScreen` lead from one to the other. What it shows stands beneath parents without place,
 * scale or angle of their own.
 */
export class Camera extends Part {
  /** Half the height that it sees, in world pixels: the smaller, the nearer. */
  height = stage.design.height / 2;
  /** So much nearer than `height` tells */
  near = 1;
  private shown: Node | null = null;

  get shows(): Node | null {
    return this.shown;
  }

  set shows(node: Node | null) {
    if (this.shown) {
      this.shown.camera = null;
      this.shown.mark(Change.Place);
    }
    this.shown = node;
    if (node) {
      node.camera = this;
      cameras.add(this);
    }
  }

  override onDestroy(): void {
    this.shows = null;
    cameras.delete(this);
  }

  /** Screen pixels for one of the world's. */
  get zoom(): number {
    return (this.near * stage.size.height) / 2 / this.height;
  }

  /** So much finer than elsewhere are texts that it shows. In steps: zooming seldom has them written anew. */
  get fineness(): number {
    return Math.max(1, Math.round(4 * this.zoom) / 4);
  }

  /** Takes a point of the world to the place on the screen where it shows. */
  toScreen(point: Point): void {
    const eye = this.node.worldPosition;
    point.x = (point.x - eye.x) * this.zoom;
    point.y = (point.y - eye.y) * this.zoom;
  }

  /** Takes a point of the screen to the place in the world that shows there. */
  fromScreen(point: Point): void {
    const eye = this.node.worldPosition;
    point.x = eye.x + point.x / this.zoom;
    point.y = eye.y + point.y / this.zoom;
  }
}
