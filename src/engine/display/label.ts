import { type Color, toColor } from '../geometry';
import { observe } from '../observe';
import { Text, type TextLook, textDefaults } from './text';
import type { Piece } from './textBlock';

export interface LabelLook extends TextLook {
  bold?: boolean;
  italic?: boolean;
  underline?: boolean;
  /** The rim's colour; none when missing. */
  outline?: Color | null;
  outlineWidth?: number;
  /** A folder of pictures named by character code ("48" for "0") that draws the text in place of the game's type. */
  font?: string | null;
}

export interface Label extends Required<LabelLook> {}

/** A text in one style and in the node's colour. */
export class Label extends Text {
  protected pieces(): Piece[] {
    const { text, size, bold, italic, underline, outline, outlineWidth, font } = this;
    const rim = outline === null ? null : { color: toColor(outline), width: outlineWidth };
    return [{ text, style: { size, color: null, bold, italic, underline, outline: rim, font } }];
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
});
