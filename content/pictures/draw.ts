/** The strokes that all pictures share. A picture is SVG text in units of the design; colours are those of the palette. */
import { createRequire } from 'node:module';
import type { Quality } from '../../src/core/models/heroRows';
import { mapValues } from '../records';

export interface Picture {
  width: number;
  height: number;
  svg: string;
  /** Nine-slice: what stays unstretched at the left, top, right and bottom */
  border?: [left: number, top: number, right: number, bottom: number];
  /** Pixels for one unit; 2 where it is missing */
  density?: number;
  /** Goes on beside itself where it is tiled: its edges keep their colours on a sheet that others share. */
  repeats?: boolean;
  /** Pictures that show at the same time lie on the same sheets; without a name these are those of the folder. */
  sheet?: string;
}

export const palette = {
  ink: '#21160f',
  /** Around what lies on sheets and tables */
  outline: '#1c0f07',
  wood: '#4a3020',
  woodLight: '#8a5c36',
  gold: '#d9a45b',
  cream: '#f6e3bb',
  quality: { N: '#58D630', R: '#339CFF', SR: '#A957FF', SSR: '#FFE23B', UR: '#FD4242' } satisfies Record<
    Quality,
    string
  >,
};

const set = createRequire(import.meta.url)('@iconify-json/game-icons/icons.json') as {
  icons: Record<string, { body: string }>;
  aliases: Record<string, { parent: string }>;
};

export function picture(width: number, height: number, svg: string, more: Partial<Picture> = {}): Picture {
  return { width, height, svg, ...more };
}

/** Pictures that mostly show together, but for those that name a sheet themselves. */
export const together = (sheet: string, pictures: Record<string, Picture>): Record<string, Picture> =>
  mapValues(pictures, (own) => ({ sheet, ...own }));

/** A picture whose middle stretches, with the same unstretched border on every side. */
export function slices(size: number, border: number, svg: string): Picture {
  return picture(size, size, svg, { border: [border, border, border, border] });
}

export const hasIcon = (name: string): boolean => name in set.icons || name in set.aliases;

/** The outline of an icon of the game-icons set, in a square of `size` whose middle is at x, y. */
export function icon(name: string, x: number, y: number, size: number, fill: string, more = ''): string {
  const { body } = set.icons[set.aliases[name]?.parent ?? name] ?? missingIcon(name);
  const scale = size / 512;
  const shape = body.replaceAll('fill="currentColor"', '');
  return `<g transform="translate(${x - size / 2} ${y - size / 2}) scale(${scale})" fill="${fill}" ${more}>${shape}</g>`;
}

/** An icon that stands out on parchment as well as on dark wood: lit from above, with a dark rim. */
export function emblem(name: string, size: number, colour: string): string {
  const rim = `stroke="${palette.ink}" stroke-width="${(512 / size) * Math.max(5, size * 0.035)}" stroke-linejoin="round"`;
  const inner = size * 0.88;
  return `${lit('lit', colour)}
    ${icon(name, size / 2, size / 2, inner, palette.ink, rim)}${icon(name, size / 2, size / 2, inner, 'url(#lit)')}`;
}

/** An icon in the manner of the creatures, for buttons and things: closed, with a dark rim and light from the upper left. */
export function sign(name: string, size: number, colour: string): string {
  const dark = mix(colour, '#2a1020', 0.55);
  const rim = (tone: string, width: number) => `stroke="${tone}" stroke-width="${width}" stroke-linejoin="round"`;
  return `<g transform="scale(${size / 100})">
    ${icon(name, 50, 50, 86, palette.outline, rim(palette.outline, 44))}${icon(name, 50, 50, 86, dark, rim(dark, 14))}
    <mask id="${name}"><rect width="100" height="100"/>${icon(name, 50, 50, 86, '#fff')}</mask>
    <g mask="url(#${name})"><rect width="100" height="100" fill="${mix(colour, '#2a1020', 0.2)}"/>
    ${icon(name, 47.5, 47, 86, colour)}${icon(name, 44.5, 43, 86, mix(colour, '#ffffff', 0.5), 'fill-opacity=".55"')}</g></g>`;
}

/** A gradient from a lighter to a darker tone of one colour, top to bottom. */
export function lit(id: string, colour: string, spread = 0.35): string {
  return fade(id, mix(colour, '#ffffff', spread), mix(colour, '#2a1020', spread * 0.8));
}

export function fade(id: string, top: string, bottom: string): string {
  return `<linearGradient id="${id}" x2="0" y2="1"><stop stop-color="${top}"/><stop offset="1" stop-color="${bottom}"/></linearGradient>`;
}

export function glow(id: string, middle: string, edge: string): string {
  return `<radialGradient id="${id}" cy=".42" r=".72"><stop stop-color="${middle}"/><stop offset="1" stop-color="${edge}"/></radialGradient>`;
}

export function rect(x: number, y: number, width: number, height: number, radius: number, style: string): string {
  return `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" ${style}/>`;
}

/** `part` of the second colour over the first. */
export function mix(first: string, second: string, part: number): string {
  const channel = (colour: string, i: number) => Number.parseInt(colour.slice(1 + 2 * i, 3 + 2 * i), 16);
  const mixed = [0, 1, 2].map((i) => Math.round(channel(first, i) * (1 - part) + channel(second, i) * part));
  return `#${mixed.map((value) => value.toString(16).padStart(2, '0')).join('')}`;
}

/** Draws the same on every machine. */
export function random(seed: number): () => number {
  let state = seed % 233280;
  return () => {
    state = (state * 9301 + 49297) % 233280;
    return state / 233280;
  };
}

/** A number that a text always gives, to pick and draw by. */
export const seedOf = (text: string): number => [...text].reduce((sum, letter) => sum + letter.charCodeAt(0), 0);

function missingIcon(name: string): never {
  throw new Error(`The icon set has no "${name}"`);
}
