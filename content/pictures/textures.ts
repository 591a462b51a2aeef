/** What everything lies on: the wooden table, its rails, and paper. */
import { type Picture, picture } from './draw';

export const textures: Record<string, Picture> = {
  /** The table under all screens */
  table: picture(750, 1624, wood(750, 1624, 116, '#54371f', '#2c1b10', 3), { density: 1 }),
  /** Darkens the foot of a view, where texts begin */
  dusk: picture(32, 300, dusk(), { density: 1, border: [4, 0, 4, 0] }),
  /** Above a board, with a golden edge at its foot; and the shelf between board and table */
  beam: picture(750, 136, beam(), { density: 1, border: [0, 0, 0, 16] }),
  /** The camp's table below its shelf, where events are pinned */
  counter: picture(750, 376, wood(750, 376, 47, '#573a25', '#412b1c', 9, 0.35), { density: 1, repeats: true }),
  rail: picture(750, 52, rail(), { density: 1 }),
  /** The rim at both sides of a board, for wide windows */
  stile: picture(14, 64, stile(), { density: 1 }),
  /** A drawer that slides up from the foot of a screen */
  tray: picture(750, 700, tray(), { density: 1, border: [40, 50, 40, 20], sheet: 'tray' }),
};

/** Boards of one width, their grain along them; less of it is calmer under texts. */
export function wood(
  width: number,
  height: number,
  board: number,
  light: string,
  dark: string,
  seed: number,
  grain = 1,
): string {
  const rows = Array.from({ length: Math.ceil(height / board) }, (_, i) => i * board);
  const tones = rows.map((y, i) => {
    const tone = ((i * 37 + seed * 11) % 10) / 10;
    const [colour, opacity] = tone < 0.5 ? ['#000000', 0.32 * tone] : ['#ffd9a0', 0.07 * (tone - 0.4)];
    return `<rect y="${y}" width="${width}" height="${board}" fill="${colour}" fill-opacity="${opacity}"/>`;
  });
  const joints = rows.map(
    (y) => `<path d="M0 ${y}H${width}" stroke="#140b06" stroke-opacity=".75" stroke-width="4"/>
      <path d="M0 ${y + 3}H${width}" stroke="#ffcf90" stroke-opacity=".1" stroke-width="2"/>`,
  );
  return `${clouds('grain', '.004 .09', 4, seed, '0 0 0 0 .07 0 0 0 0 .04 0 0 0 0 .02 1.9 0 0 0 -.62')}
    ${clouds('fine', '.012 .5', 2, seed + 4, '0 0 0 0 1 0 0 0 0 .8 0 0 0 0 .5 0 1.2 0 0 -.62')}
    <linearGradient id="wood" x2="0" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${dark}"/></linearGradient>
    <rect width="${width}" height="${height}" fill="url(#wood)"/>${tones.join('')}
    ${through('grain', width, height, 0.62 * grain)}${through('fine', width, height, 0.35 * grain)}${joints.join('')}`;
}

function dusk(): string {
  return `<linearGradient id="dusk" x2="0" y2="1"><stop stop-color="#0d0906" stop-opacity="0"/>
    <stop offset="1" stop-color="#0d0906" stop-opacity=".9"/></linearGradient><rect width="32" height="300" fill="url(#dusk)"/>`;
}

function beam(): string {
  return `${wood(750, 136, 45, '#5a3b25', '#4b3020', 4, 0.35)}<rect y="124" width="750" height="12" fill="#140b06"/>
    <rect y="127" width="750" height="6" fill="#d9a45b"/><rect y="127" width="750" height="2" fill="#ffe0a0"/>`;
}

function rail(): string {
  return `${wood(750, 36, 36, '#b07a48', '#8f5f36', 5, 0.3)}<rect width="750" height="3" fill="#d8a468"/>
    <rect y="35" width="750" height="4" fill="#140b06"/><rect y="39" width="750" height="13" fill="#140b06" fill-opacity=".3"/>`;
}

function stile(): string {
  return `<rect width="14" height="64" fill="#140b06"/><rect x="3" width="8" height="64" fill="#9a6a40"/>
    <rect x="3" width="2" height="64" fill="#d8a468"/>`;
}

function tray(): string {
  const shape = 'M6 700V34Q6 6 34 6H716Q744 6 744 34V700Z';
  const rim = (colour: string, width: number) =>
    `<path d="${shape}" fill="none" stroke="${colour}" stroke-width="${width}"/>`;
  return `<clipPath id="shape"><path d="${shape}"/></clipPath><path d="${shape}" fill="#140b06" stroke="#140b06" stroke-width="12"/>
    <g clip-path="url(#shape)">${wood(750, 700, 190, '#6a462c', '#432b1b', 6, 0.35)}</g>${rim('#140b06', 7)}${rim('#c08a52', 3)}`;
}

/** Noise in one colour; `matrix` tells the colour and how much of the noise stays. */
export function clouds(id: string, frequency: string, octaves: number, seed: number, matrix: string): string {
  return `<filter id="${id}" x="0" y="0" width="1" height="1" color-interpolation-filters="sRGB">
    <feTurbulence type="fractalNoise" baseFrequency="${frequency}" numOctaves="${octaves}" seed="${seed}"/>
    <feColorMatrix values="${matrix}"/></filter>`;
}

/** The mask `even` for noise on a picture that repeats to both sides, or with `upwards` above itself: it fades at the ends. */
export function evenEnds(width: number, height: number, upwards = false): string {
  const ends = [0, 0.12, 0.88, 1].map((at, i) => `<stop offset="${at}" stop-color="${i % 3 ? '#fff' : '#000'}"/>`);
  return `<linearGradient id="ends" ${upwards ? 'x2="0" y2="1"' : ''}>${ends.join('')}</linearGradient>
    <mask id="even"><rect width="${width}" height="${height}" fill="url(#ends)"/></mask>`;
}

export function through(filter: string, width: number, height: number, opacity = 1): string {
  return `<rect width="${width}" height="${height}" filter="url(#${filter})" opacity="${opacity}"/>`;
}
