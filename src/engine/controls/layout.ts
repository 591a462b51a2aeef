import { Part } from '../component';
import type { Node } from '../node';
import { observe } from '../observe';
import { type Settler, settleLater } from '../settle';

type Place = 'start' | 'center' | 'end';

export interface LayoutLook {
  /** Between neighbours. */
  gap?: number;
  /** Between lines, where it differs. */
  lineGap?: number | null;
  /** Around all of them: one number, or left, top, right and bottom. */
  padding?: number | readonly [number, number, number, number];
  /** Where they stand when there is more room than they need: along the line, and across it. */
  align?: Place;
  cross?: Place;
  /** How many fit in a line of a grid; otherwise as many as its width holds. */
  columns?: number;
}

interface Fields extends LayoutLook {
  kind?: 'row' | 'column' | 'grid';
}

export interface Layout extends Required<Fields> {}

/**
 * Sets the shown children of its node in a row, a column or a grid, in their order and with their scales. The node
 * takes the size that they need, except where it has one of its own. All is in place at the end of the frame, or as soon
 * as somebody asks for the node's size.
 */
export class Layout extends Part implements Settler {
  private waiting = false;
  private settling = false;

  override onLoad(): void {
    this.node.layout = this;
    this.waiting = false;
    this.invalidate();
  }

  override onDestroy(): void {
    this.node.layout = null;
  }

  changed(): void {
    if (this.loaded) this.invalidate();
  }

  /** Something came, went or changed its size. */
  invalidate(): void {
    if (this.waiting || this.settling) return;
    this.waiting = true;
    this.node.settler = this;
    settleLater(this);
    this.node.parent?.layout?.invalidate();
  }

  settle(): void {
    if (!this.waiting || this.settling) return;
    this.settling = true;
    this.node.settler = null;
    this.arrange();
    this.waiting = false;
    this.settling = false;
  }

  private arrange(): void {
    const { node, gap, lineGap } = this;
    const [left, top, right, bottom] = this.edges();
    const lines = this.lines(node.ownWidth ? node.width - left - right : Number.POSITIVE_INFINITY);
    const widths = lines.map((line) => sum(line.map(widthOf), gap));
    const heights = lines.map((line) => Math.max(...line.map(heightOf)));
    const width = Math.max(0, ...widths);
    const height = sum(heights, lineGap ?? gap);
    node.fitTo(width + left + right, height + top + bottom);

    const across = this.kind === 'column' ? this.cross : this.align;
    const down = this.kind === 'column' ? this.align : this.cross;
    const innerWidth = node.width - left - right;
    let y = (1 - node.anchorY) * node.height - top - room(down, node.height - top - bottom - height);
    lines.forEach((line, i) => {
      let x = left - node.anchorX * node.width + room(across, innerWidth - widths[i]!);
      for (const child of line) {
        const below = room(this.kind === 'column' ? 'start' : this.cross, heights[i]! - heightOf(child));
        child.x = x + child.anchorX * widthOf(child);
        child.y = y - below - (1 - child.anchorY) * heightOf(child);
        x += widthOf(child) + gap;
      }
      y -= heights[i]! + (lineGap ?? gap);
    });
  }

  private lines(width: number): Node[][] {
    const shown = this.node.children.filter((child) => child.active);
    if (this.kind === 'column') return shown.map((child) => [child]);
    if (this.kind === 'row') return shown.length > 0 ? [shown] : [];
    const lines: Node[][] = [];
    for (const child of shown) {
      const line = lines.at(-1);
      const full =
        line && (this.columns > 0 ? line.length >= this.columns : sum([...line, child].map(widthOf), this.gap) > width);
      if (!line || full) lines.push([child]);
      else line.push(child);
    }
    return lines;
  }

  private edges(): readonly [number, number, number, number] {
    const { padding } = this;
    return typeof padding === 'number' ? [padding, padding, padding, padding] : padding;
  }
}

observe<Fields>(Layout, {
  kind: 'row',
  gap: 0,
  lineGap: null,
  padding: 0,
  align: 'start',
  cross: 'center',
  columns: 0,
});

const widthOf = (node: Node) => node.width * Math.abs(node.scaleX);
const heightOf = (node: Node) => node.height * Math.abs(node.scaleY);
const sum = (sizes: number[], gap: number) =>
  sizes.reduce((total, size) => total + size + gap, sizes.length ? -gap : 0);
const room = (place: Place, spare: number) => (place === 'start' ? 0 : place === 'center' ? spare / 2 : spare);
