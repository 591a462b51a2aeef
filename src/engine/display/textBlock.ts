import { pictures } from '../assets';
import { platform } from '../platform';

/** Text broken into lines and placed, ready to be drawn. */
export interface TextBlock {
  runs: Run[];
  width: number;
  height: number;
}

/** A piece of text in one style on one line; x counts from the block's left edge, y from its top down to the baseline. */
export interface Run {
  text: string;
  style: TextStyle;
  x: number;
  y: number;
  width: number;
}

export interface TextStyle {
  size: number;
  /** 0xRRGGBB; null is the node's own colour. */
  color: number | null;
  bold: boolean;
  italic: boolean;
  underline: boolean;
  outline: { color: number; width: number } | null;
  /** The folder of pictures, named by character code, that draws the text in place of the game's type. */
  font: string | null;
}

export interface Piece {
  text: string;
  style: TextStyle;
}

export type Align = 'left' | 'center' | 'right';

/** Chinese and Japanese break anywhere, Korean between its words as others do. A no-break space holds words together. */
const WORDS = /\n|(?:[^\s\u2e80-\u312f\u3190-\uabff\uf900-\uffef]|\u00a0)+|./gsu;
/** What may not begin a line. */
const CLOSING = /^[\s，。、！？：；）】》」』”’…,.!?:;)\]%]/;
/** What may not end one. */
const OPENING = /[（「《【“‘(]$/;
/** What stays with the character before it. */
const SMALL = /^[·ーぁぃぅぇぉっゃゅょァィゥェォッャュョ]/;
/** What takes no room at the end of one. */
const BLANKS = /\s*$/;
const LINE_HEIGHT = 1.25;
/** How far the baseline lies beneath the top of a character's square. */
export const ASCENT = 0.85;

interface Line {
  runs: Run[];
  width: number;
  height: number;
  /** How far a closing mark sticks out */
  hanging: number;
}

const newLine = (height = 0): Line => ({ runs: [], width: 0, height, hanging: 0 });

export interface Setting {
  block: TextBlock;
  lines: number;
  /** A word had to be broken in the middle. */
  brokenWord: boolean;
  /** How much of the width is closing marks that stick out */
  hanging: number;
}

/**
 * Breaks text into lines no wider than `limit` and sets them. `lineHeight` 0 gives each line what its largest character
 * needs.
 */
export function setText(pieces: Piece[], limit: number, lineHeight: number, align: Align): Setting {
  const lines = [newLine()];
  let brokenWord = false;
  for (const { text, style } of pieces) {
    for (const word of text.match(WORDS) ?? []) {
      if (word === '\n') {
        lines.push(newLine(style.size * LINE_HEIGHT));
        continue;
      }
      const tooLong = textWidth(word, style) > limit;
      brokenWord ||= tooLong && word.length > 1;
      for (const part of tooLong ? word : [word]) append(lines, part, style, limit);
    }
  }
  const block = place(lines, lineHeight, align, limit);
  const hanging = block.width - Math.max(...lines.map((line) => line.width - line.hanging));
  return { block, lines: lines.length, brokenWord, hanging };
}

function append(lines: Line[], text: string, style: TextStyle, limit: number): void {
  const width = textWidth(text, style);
  let line = lines.at(-1)!;
  if (line.runs.length > 0 && line.width + width > limit && !CLOSING.test(text)) {
    const along = takeEnd(line, SMALL.test(text) ? /.$/u : OPENING);
    const end = line.runs.at(-1)!;
    line.width -= textWidth(end.text.match(BLANKS)![0], end.style);
    line = newLine();
    lines.push(line);
    if (along) append(lines, along.text, along.style, limit);
  }
  const last = line.runs.at(-1);
  if (last?.style === style) {
    last.text += text;
    last.width += width;
  } else {
    line.runs.push({ text, style, x: line.width, y: 0, width });
  }
  line.width += width;
  if (CLOSING.test(text) && text.trim()) line.hanging = Math.max(0, line.width - limit);
  line.height = Math.max(line.height, style.size * LINE_HEIGHT);
}

/** Takes a character off the end of a line that belongs to what follows. */
function takeEnd(line: Line, end: RegExp): Piece | undefined {
  const last = line.runs.at(-1)!;
  const [text] = last.text.match(end) ?? [];
  if (!text || last.text === text) return undefined;
  const width = textWidth(text, last.style);
  last.text = last.text.slice(0, -text.length);
  last.width -= width;
  line.width -= width;
  return { text, style: last.style };
}

function place(lines: Line[], lineHeight: number, align: Align, limit: number): TextBlock {
  const width = Math.max(...lines.map((line) => line.width));
  let top = 0;
  for (const line of lines) {
    const height = lineHeight || line.height;
    const largest = line.height / LINE_HEIGHT;
    // In the middle of a label stands what can be read: blanks before it and a mark that sticks out don't push it aside.
    const aside = align === 'center' && limit < Number.POSITIVE_INFINITY ? blanksBefore(line) - line.hanging : 0;
    const indent = align === 'left' ? 0 : (width - line.width - aside) / (align === 'right' ? 1 : 2);
    for (const run of line.runs) {
      run.x += indent;
      run.y = top + (height - largest) / 2 + largest * ASCENT;
    }
    top += height;
  }
  return { runs: lines.flatMap((line) => line.runs), width, height: top };
}

function blanksBefore({ runs: [first] }: Line): number {
  return first ? textWidth(first.text.match(/^ */)![0], first.style) : 0;
}

function textWidth(text: string, style: TextStyle): number {
  let width = 0;
  for (const character of text) width += characterWidth(character, style);
  return width;
}

function characterWidth(character: string, { size, bold, font }: TextStyle): number {
  if (font) {
    const picture = pictures.find(characterPicture(font, character));
    return picture ? (picture.width * size) / picture.height : 0;
  }
  return (platform.measureCharacter(character, bold) * size) / 100;
}

/** The picture that draws a character of a picture font. */
export function characterPicture(font: string, character: string): string {
  return `${font}/${character.codePointAt(0)}`;
}
