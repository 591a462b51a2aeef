/** The book of all that the player has met: its cover, its bookmarks, and what stands where nothing is known yet. */
import { line } from './brush';
import { fade, mix, type Picture, palette, picture, rect } from './draw';
import { hill, type Landmark, landmarks, mountain, sketched, standing } from './landmarks';

const ink = palette.outline;

export const handbook: Record<string, Picture> = {
  /** Paper lies in it, 22 from the edge; `boardCorner` goes on each of its corners */
  book: picture(160, 160, book('#3a70b8', '#1d4478'), { border: [44, 44, 44, 44] }),
  /** Between the pages of the open book */
  fold: picture(80, 40, fold(), { border: [0, 10, 0, 10] }),
  bookmark: picture(164, 116, bookmark('#6a4c35', '#b98a5f', 116)),
  bookmarkChosen: picture(164, 136, bookmark('#c9503c', '#ffd88a', 136)),
  /** Under the shadow of a hero whom one has yet to meet */
  hollow: picture(
    110,
    110,
    '<circle cx="55" cy="55" r="50" fill="#cdb27e" fill-opacity=".6" stroke="#8a6a40" stroke-width="3" stroke-dasharray="6 6"/>',
  ),
  ...Object.fromEntries(
    (['tent', 'oak', 'mill', 'house', 'pine'] satisfies Landmark[]).map((name, i) => [
      `sketch${i + 1}`,
      picture(150, 176, `<g transform="translate(66 156)">${sketched(landmarks[name]())}</g>`),
    ]),
  ),
};

/** The land that its owner has explored, at the foot of the open book: low where the heroes reach down, high beside them */
export const explored: Picture = picture(2768, 600, land(), { density: 1 });

function land(): string {
  const peaks = [760, 960, 1190, 1420, 1650, 1900, 2130, 2360, 2600];
  const mountains = peaks.map((x, i) => mountain(x, 430, 340, [210, 300, 250, 330, 260, 350, 280, 220, 260][i]!));
  const hills = [180, 620, 1060, 1560, 2040, 2520].map((x, i) => hill(x, 470, 720, 70 + 24 * (i % 3), '#a6cf86'));
  const things = standing([
    ...[70, 128, 214, 300, 352].map((x, i): Thing => [i % 2 ? 'oak' : 'pine', x, 440 + 14 * (i % 3), 76 + 8 * (i % 3)]),
    ...[1000, 1062, 1118, 1188, 1250].map((x, i): Thing => ['pine', x, 492 + 12 * (i % 2), 84 + 10 * (i % 3)]),
    ...[1890, 1944, 2006, 2064].map((x, i): Thing => [i % 2 ? 'pine' : 'oak', x, 506 + 10 * (i % 2), 88 + 8 * (i % 3)]),
    ['tent', 470, 540, 96],
    ['mill', 660, 480, 150],
    ['house', 772, 520, 104],
    ['house', 862, 498, 88],
    ['sheep', 570, 572, 46],
    ['whiteGate', 1560, 500, 150],
    ['house', 1700, 530, 96],
    ['coach', 1262, 560, 84],
    ['oldTree', 2230, 520, 130],
    ['tent', 2380, 552, 92],
    ['oak', 2560, 500, 104],
    ['oak', 2640, 524, 92],
  ]);
  const way = 'M40 576Q250 544 460 576T880 576T1300 576T1720 576T2140 576T2560 576T2730 560';
  // What lies far off has neither foot nor end.
  const stop = (at: number, light: number) => `<stop offset="${at}" stop-color="#fff" stop-opacity="${light}"/>`;
  return `<linearGradient id="foot" x2="0" y2="1">${stop(0.66, 1)}${stop(0.78, 0)}</linearGradient>
    <linearGradient id="sides">${stop(0, 0)}${stop(0.05, 1)}${stop(0.95, 1)}${stop(1, 0)}</linearGradient>
    <mask id="far"><rect width="2768" height="600" fill="url(#foot)"/></mask>
    <mask id="within"><rect width="2768" height="600" fill="url(#sides)"/></mask>
    <g opacity=".55"><g mask="url(#within)"><g mask="url(#far)">${sketched(mountains.join('') + hills.join(''))}</g></g>${sketched(things)}
    <path d="${way}" fill="none" stroke="#a98d60" stroke-width="6" stroke-dasharray="18 16" stroke-linecap="round"/></g>`;
}

type Thing = [name: Landmark, x: number, y: number, size: number];

function book(light: string, dark: string): string {
  return `${fade('cover', light, dark)}${rect(3, 3, 154, 154, 14, `fill="url(#cover)" stroke="${ink}" stroke-width="5"`)}
    ${rect(9, 9, 142, 142, 10, 'fill="none" stroke="#e5b65c" stroke-width="3"')}
    ${rect(18, 18, 124, 124, 6, `fill="#cdb282" stroke="${ink}" stroke-width="3"`)}
    ${rect(23, 21, 114, 118, 5, 'fill="#f2e2ba" stroke="#a98a58" stroke-width="1.5"')}`;
}

function fold(): string {
  const shade = (at: number, opacity: number) =>
    `<stop offset="${at}" stop-color="#7a5c30" stop-opacity="${opacity}"/>`;
  return `<linearGradient id="fold">${shade(0, 0)}${shade(0.5, 0.75)}${shade(1, 0)}</linearGradient>
    ${rect(0, 0, 80, 40, 0, 'fill="url(#fold)"')}`;
}

/** Hangs out of the book's foot. */
function bookmark(colour: string, trim: string, height: number): string {
  return `${fade('cloth', mix(colour, '#000000', 0.3), colour)}
    <path d="M2 -4V${height - 3}L82 ${height - 20}L162 ${height - 3}V-4Z" fill="url(#cloth)" stroke="${ink}" stroke-width="4"/>
    ${line(`M9 -4V${height - 15}L82 ${height - 29}L155 ${height - 15}V-4`, 2.5, trim)}`;
}
