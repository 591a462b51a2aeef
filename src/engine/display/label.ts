import { type Color, toColor } from '../geometry';
import { observe } from '../observe';
import { Text, type TextLook, textDefaults } from './text';
import type { Piece, TextBlock } from './textBlock';

export interface LabelLook extends TextLook {
  bold?: boolean;
  italic?: boolean;
  underline?: boolean;
  /** The rim's colour; none when missing. */
  outline?: Color | null;
  outlineWidth?: number;
  /** A folder of pictures named by character code ("48" for "0") that draws the text in place of the game's type. */
  font?: string | null;
  /** What is still to be written after the text: it has its place in the lines, but doesn't show yet. */
  rest?: string;
}

export interface Label extends Required<LabelLook> {}

/** A text in one style and in the node's colour. */
export class Label extends Text {
  /** Shows a text up to a character, as one who writes it: where each one stands is certain from the first on. */
  write(text: string, end: number): void {
    this.text = text.slice(0, end);
    this.rest = text.slice(end);
  }

  protected pieces(): Piece[] {
    const { text, rest, size, bold, italic, underline, outline, outlineWidth, font } = this;
    const rim = outline === null ? null : { color: toColor(outline), width: outlineWidth };
    return [{ text: text + rest, style: { size, color: null, bold, italic, underline, outline: rim, font } }];
  }

  protected override fit(width: number, height: number): TextBlock {
    const block = super.fit(width, height);
    if (!this.rest) return block;
    let left = this.text.replaceAll('\n', '').length;
    const runs = block.runs.flatMap((run) => {
      const text = run.text.slice(0, left);
      left -= text.length;
      return text ? [{ ...run, text }] : [];
    });
    return { ...block, runs };
  }
}

observe<LabelLook>(Label, {
  ...textDefaults,
  bold: false,
  italic: false,
  underline: false,
  outline: null,
  outlineWidth: 2,
  font: null,
  rest: '',
});
