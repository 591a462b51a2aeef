import { faults } from './faults';
import type { Node } from './node';

/**
 * The border between the scene tree and what draws it.
 *
 * A renderer starts at `stage.root`. For every node that it wants to show it builds an object of its own, stores it in
 * `node.view` and reads the node: its place (`x`, `y`, `scaleX`, `scaleY`, `squeeze`, `angle`), its look (`opacity`, `color`,
 * `width`, `height`, `anchorX`, `anchorY`), what draws at it (`display`: a Sprite, Label, RichText, Box or Skeleton),
 * the `mask` that clips it, and its `children`, first to last from back to front. What a camera shows (`cameras`) it moves on
 * every frame: by `zoom`, away from the camera's world position.
 *
 * From then on a node with a view reports itself here when something about it changes, once a frame however often it
 * changes; a node that doesn't change costs nothing. Once a frame the renderer calls `changes.drain`. Hidden subtrees
 * need no view until they show, and a frame on which nothing that shows has changed isn't drawn. In a run without a
 * renderer no node has a view, and nothing is reported at all.
 */
export enum Change {
  /** Position, scale or angle. */
  Place = 1,
  /** Children came, went or traded places. */
  Children = 2,
  /** `active` or `opacity`. */
  Shown = 4,
  /** Colour, size, anchor, mask, or anything about the display component. */
  Look = 8,
  /** The node was destroyed; its view can go. Nothing else counts then. */
  Gone = 16,
}

class Changes {
  private nodes: (Node | undefined)[] = [];
  private count = 0;

  add(node: Node): void {
    this.nodes[this.count++] = node;
  }

  /** Hands over every node that changed since the last call, with its `Change` bits. */
  drain(each: (node: Node, change: number) => void): void {
    for (let i = 0; i < this.count; i++) {
      const node = this.nodes[i]!;
      const change = node.changed;
      node.changed = 0;
      this.nodes[i] = undefined;
      try {
        each(node, change);
      } catch (error) {
        faults.report(error);
      }
    }
    this.count = 0;
  }
}

export const changes = new Changes();
