/*
 * Turns distances from a parent's edges or middle into a node's size and position. The node refers
 * to its widget from load until destruction, and enabling aligns it at once. Sizes are settled
 * before positions, which depend on them, and a null distance takes no part.
 */
import { Part } from '../component';

export interface Alignment {
  /** Distances from the parent's edges; two opposite ones stretch the node. */
  left?: number | null;
  right?: number | null;
  top?: number | null;
  bottom?: number | null;
  /** Distances from the parent's middle. */
  centerX?: number | null;
  centerY?: number | null;
}

/** Keeps its node in place within its parent, however large the window is. Switched off, it leaves the node alone. */
export class Widget extends Part implements Alignment {
  left: number | null = null;
  right: number | null = null;
  top: number | null = null;
  bottom: number | null = null;
  centerX: number | null = null;
  centerY: number | null = null;
  private aligning = false;

  override onLoad(): void {
    this.node.widget = this;
  }

  override onEnable(): void {
    this.align();
  }

  override onDestroy(): void {
    this.node.widget = null;
  }

  align(): void {
    const { node } = this;
    const { parent } = node;
    if (!parent || !this.enabled || this.aligning) return;
    this.aligning = true;
    const { left, right, top, bottom, centerX, centerY } = this;
    const edgeX = -parent.anchorX * parent.width;
    const edgeY = -parent.anchorY * parent.height;
    // A node's width is counted before its scale: in a parent of 750, distances 20 and 30 leave
    // 700, so a scale of 0.5 needs a width of 1400.
    if (left !== null && right !== null) node.width = (parent.width - left - right) / node.scaleX;
    if (top !== null && bottom !== null) node.height = (parent.height - top - bottom) / node.scaleY;
    const width = node.width * node.scaleX;
    const height = node.height * node.scaleY;
    // Left wins over right, and either over centerX. With both anchors at 0.5, the stretched node
    // above lands at -375 + 20 + 350 = -5.
    if (left !== null) node.x = edgeX + left + node.anchorX * width;
    else if (right !== null) node.x = edgeX + parent.width - right - (1 - node.anchorX) * width;
    else if (centerX !== null) node.x = edgeX + parent.width / 2 + centerX + (node.anchorX - 0.5) * width;
    if (bottom !== null) node.y = edgeY + bottom + node.anchorY * height;
    else if (top !== null) node.y = edgeY + parent.height - top - (1 - node.anchorY) * height;
    else if (centerY !== null) node.y = edgeY + parent.height / 2 + centerY + (node.anchorY - 0.5) * height;
    this.aligning = false;
  }
}
