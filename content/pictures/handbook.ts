/** The book of all that the player has met: its cover, its bookmarks, and what stands where nothing is known yet. */
import { line } from './brush';
import { fade, mix, type Picture, palette, picture, rect } from './draw';
import { type Landmark, landmarks, sketched } from './landmarks';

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
