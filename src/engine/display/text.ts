import type { Point } from '../geometry';
import { type Settler, settleLater } from '../settle';
import { Display } from './display';
import { type Align, type Piece, type Setting, setText, type TextBlock, type TextStyle } from './textBlock';

export interface TextLook {
  text?: string;
  /** Of the characters. */
  size?: number;
  /** From line to line; 0 gives each line what it needs. */
  lineHeight?: number;
  align?: Align;
  valign?: 'top' | 'middle' | 'bottom';
  /**
   * What becomes of text that is larger than its node. `none`: it sticks out. `wrap`: it breaks at the node's width, and
   * the node grows in height. `shrink`: it breaks and gets smaller until all of it fits. `clamp`: it breaks, and the
   * lines that don't fit are left out. A node without a width or height of its own takes the text's.
   */
  overflow?: 'none' | 'wrap' | 'shrink' | 'clamp';
}

export const textDefaults: Required<TextLook> = {
  text: '',
  size: 24,
  lineHeight: 0,
  align: 'center',
  valign: 'middle',
  overflow: 'none',
};

export interface Text extends Required<TextLook> {}

/** What labels and rich texts have in common: text that is set into their node's area. */
export abstract class Text extends Display implements Settler {
  private laid: TextBlock = { runs: [], width: 0, height: 0 };

  /** The text in its styles. */
  protected abstract pieces(): Piece[];

  /** The text as it is to be drawn. */
  get block(): TextBlock {
    this.settle();
    return this.laid;
  }

  /** Where the block's upper left corner lies in the node's space. */
  get corner(): Point {
    const { node, block, align, valign } = this;
    const left = align === 'left' ? 0 : (node.width - block.width) / (align === 'right' ? 1 : 2);
    const top = valign === 'top' ? 0 : (node.height - block.height) / (valign === 'bottom' ? 1 : 2);
    return { x: left - node.anchorX * node.width, y: (1 - node.anchorY) * node.height - top };
  }

  override changed(): void {
    super.changed();
    if (!this.loaded || this.node.settler === this) return;
    this.node.settler = this;
    settleLater(this);
    this.node.parent?.layout?.invalidate();
  }

  override resized(): void {
    if (this.overflow !== 'none') this.changed();
  }

  settle(): void {
    const { node } = this;
    if (node.settler !== this) return;
    node.settler = null;
    this.laid = this.fit(
      this.overflow !== 'none' && node.ownWidth ? node.width : Number.POSITIVE_INFINITY,
      (this.overflow === 'shrink' || this.overflow === 'clamp') && node.ownHeight
        ? node.height
        : Number.POSITIVE_INFINITY,
    );
    node.fitTo(this.laid.width, this.laid.height);
    // Growing to the text's own size is no reason to set it again.
    node.settler = null;
  }

  protected fit(width: number, height: number): TextBlock {
    const whole = this.at(1, width);
    const { block } = whole;
    if (this.overflow === 'shrink' && !fits(whole, width, height)) return this.shrink(width, height);
    if (this.overflow === 'clamp') return { ...block, runs: block.runs.filter((run) => run.y <= height) };
    return block;
  }

  /** The largest size at which all fits, to a twentieth. */
  private shrink(width: number, height: number): TextBlock {
    for (let scale = 0.95; scale > 0.1; scale -= 0.05) {
      const smaller = this.at(scale, width);
      if (fits(smaller, width, height)) return smaller.block;
    }
    return this.at(0.1, width).block;
  }

  private at(scale: number, width: number) {
    const pieces = this.pieces().map(({ text, style }) => ({ text, style: scaled(style, scale) }));
    return setText(pieces, width, this.lineHeight * scale, this.align);
  }
}

/** Where there is room for several lines, a mark at the end of one may stick out. */
function fits({ block, lines, brokenWord, hanging }: Setting, width: number, height: number): boolean {
  const isTall = height >= (2 * block.height) / lines;
  return block.height <= height && block.width - (isTall ? hanging : 0) <= width && !brokenWord;
}

function scaled(style: TextStyle, scale: number): TextStyle {
  if (scale === 1) return style;
  const outline = style.outline && { ...style.outline, width: style.outline.width * scale };
  return { ...style, size: style.size * scale, outline };
}
