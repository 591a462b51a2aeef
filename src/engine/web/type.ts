import type { Run, TextStyle } from '../display/textBlock';

/** The game's type, by language: one and the same character looks different in each of these. */
const families: Record<string, string> = {
  'zh-Hans': '"Noto Sans SC", "Noto Sans CJK SC", "PingFang SC", "Microsoft YaHei", "Source Han Sans SC"',
  'zh-Hant': '"Noto Sans TC", "Noto Sans CJK TC", "PingFang TC", "Microsoft JhengHei", "Source Han Sans TC"',
  ja: '"Noto Sans JP", "Noto Sans CJK JP", "Hiragino Sans", "Yu Gothic", "Meiryo", "Source Han Sans"',
  ko: '"Noto Sans KR", "Noto Sans CJK KR", "Apple SD Gothic Neo", "Malgun Gothic", "Source Han Sans K"',
};
const common = `${families['zh-Hans']}, sans-serif`;
/** In which labels are drawn and the player types */
let family = common;

const measuring = document.createElement('canvas').getContext('2d')!;

export function fontOf(size: number, bold: boolean, italic = false): string {
  return `${italic ? 'italic ' : ''}${bold ? 700 : 400} ${size}px ${family}`;
}

const widths = new Map<string, number>();

/** Takes the fonts of a language first; what they lack comes from those of the others. */
export function useLetters(language: string): void {
  document.documentElement.lang = language;
  family = language in families ? `${families[language]}, ${common}` : common;
  widths.clear();
}

/** Width of one character at the size 100. */
export function measureCharacter(character: string, bold: boolean): number {
  const key = bold ? `*${character}` : character;
  let width = widths.get(key);
  if (width === undefined) {
    measuring.font = fontOf(100, bold);
    width = measuring.measureText(character).width;
    widths.set(key, width);
  }
  return width;
}

/**
 * In Korean the first blank that a font sets decides how wide all of them are. Beside other letters than Korean ones it is
 * wider than it was measured, and the ends of texts would be cut off.
 */
function takeFont(context: OffscreenCanvasRenderingContext2D, { size, bold, italic }: TextStyle): void {
  context.font = fontOf(size, bold, italic);
  context.measureText('가 가');
}

/** Draws runs of text, rims first, so that no rim covers a neighbour. */
export function drawRuns(context: OffscreenCanvasRenderingContext2D, runs: Run[], color: number): void {
  // Widths are those of single characters.
  context.fontKerning = 'none';
  context.lineJoin = 'round';
  for (const { text, style, x, y } of runs) {
    if (!style.outline) continue;
    takeFont(context, style);
    context.strokeStyle = toCss(style.outline.color);
    context.lineWidth = 2 * style.outline.width;
    context.strokeText(text, x, y);
  }
  for (const { text, style, x, y, width } of runs) {
    takeFont(context, style);
    context.fillStyle = toCss(style.color ?? color);
    context.fillText(text, x, y);
    if (style.underline) context.fillRect(x, y + style.size * 0.12, width, Math.max(1, style.size / 16));
  }
}

export const toCss = (color: number) => `#${color.toString(16).padStart(6, '0')}`;
