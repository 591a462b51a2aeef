/*
 * Turns a tagged string into pieces of text with one style each, which the base class breaks into
 * lines and places. The parser walks through the tags once, emitting the text between them in the
 * current style and keeping earlier styles on a stack.
 */
import { toColor } from '../geometry';
import { observe } from '../observe';
import { Text, type TextLook, textDefaults } from './text';
import type { Piece, TextStyle } from './textBlock';

export interface RichText extends Required<TextLook> {}

/**
 * A text with tags for colour, size, rim and line breaks, which may lie within each other:
 *
 *     <color=#FF0000><size=40>3</size></color> <outline color=#000000 width=2>days</outline><br/><b>…</b> <i>…</i> <u>…</u>
 *
 * Anything else between angle brackets is plain text. Text that players wrote goes through `plainText` first.
 */
export class RichText extends Text {
  protected pieces(): Piece[] {
    const base = {
      size: this.size,
      color: null,
      bold: false,
      italic: false,
      underline: false,
      outline: null,
      font: null,
    };
    return parseTags(this.text, base);
  }
}

observe<TextLook>(RichText, textDefaults);

/**
 * The word boundary keeps a longer name such as <bold> from being read as <b>.
 */
const TAG = /<(\/?)(color|size|outline|br|b|i|u)\b([^<>]*)>/g;
const ENTITIES: Record<string, string> = { '&lt;': '<', '&gt;': '>', '&amp;': '&' };

/** Keeps a text from being read as tags. */
export function plainText(text: string): string {
  // The ampersand comes first; otherwise it would escape those of the &lt; and &gt; just made.
  return text.replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/>/g, '&gt;');
}

function parseTags(source: string, base: TextStyle): Piece[] {
  const pieces: Piece[] = [];
  const open: { tag: string; style: TextStyle }[] = [];
  let style = base;
  let from = 0;
  const addText = (to: number) => {
    // Entities are decoded only after the tags are found, so an escaped "<b>" shows as text and is
    // never read as a tag.
    const text = source.slice(from, to).replace(/&(lt|gt|amp);/g, (entity) => ENTITIES[entity]!);
    if (text) pieces.push({ text, style });
  };
  for (const match of source.matchAll(TAG)) {
    const [whole, closing, tag, attributes] = match;
    addText(match.index);
    from = match.index + whole.length;
    if (tag === 'br') {
      pieces.push({ text: '\n', style });
    } else if (!closing) {
      open.push({ tag: tag!, style });
      style = { ...style, ...styleOf(tag!, attributes!) };
    } else if (open.at(-1)?.tag === tag) {
      style = open.pop()!.style;
    }
  }
  addText(source.length);
  return pieces;
}

function styleOf(tag: string, attributes: string): Partial<TextStyle> {
  // An empty name finds the value right after the tag's own name, as in <size=40>.
  const value = (name: string) => attributes.match(new RegExp(`${name}\\s*=\\s*["']?([^\\s"'/]+)`))?.[1];
  switch (tag) {
    case 'color':
      return { color: toColor(value('') ?? '#FFFFFF') };
    case 'size':
      // A missing, unreadable or zero size becomes 24.
      return { size: Number(value('')) || 24 };
    case 'outline':
      return { outline: { color: toColor(value('color') ?? '#000000'), width: Number(value('width') ?? 1) } };
    case 'b':
      return { bold: true };
    case 'i':
      return { italic: true };
    default:
      return { underline: true };
  }
}
