/** The slope on which the snow thorns flower, and who it is. */
import { dab, eyes, ink, line, placed, solid, twice } from './brush';
import { fade, type Picture, picture, rect, slices } from './draw';
import { goodsPictures } from './goods';
import { standing } from './landmarks';

const SLOPE = 1130;

export const slope: Record<string, Picture> = {
  /** Repeats to both sides; on a sheet of its own nothing mixes into its edges. So it is with the snow below. */
  aurora: picture(750, 716, aurora(), { density: 1, sheet: 'aurora' }),
  /** Whoever picks flowers here had better be quiet. The slope reaches beyond a phone's edges. */
  snowSlope: picture(SLOPE, 716, `<g transform="translate(${(SLOPE - 750) / 2} 18)">${sleepingSlope()}</g>`, {
    density: 1,
  }),
  /** Grows from his nose as he breathes: its left edge lies 418 right in a phone's width, its middle 486 down */
  sleepBubble: picture(
    96,
    96,
    `<circle cx="48" cy="48" r="44" fill="#e8fbff" fill-opacity=".5" stroke="#ffffff" stroke-width="4"/>${line('M22 32Q28 18 42 14', 6, '#ffffff')}`,
  ),
  /** Lies over the foot of the slope, and repeats to both sides */
  snowField: picture(750, 1000, snowField(), { density: 1, sheet: 'snowField' }),
  snowflake: picture(20, 20, line('M10 10h.1', 18, '#ffffff')),
  /** Layers that are open, and those still under snow ↔ */
  XS_07: slices(64, 20, ice('#7cc4f0', '#3a78b8', '#e8f8ff')),
  layerFrozen: slices(64, 20, ice('#9fb4cc', '#7f98b6', '#c8d8e8')),
  /** Hollow in the snow in which the layers lie ↔ */
  iceWell: slices(
    80,
    28,
    rect(3, 3, 74, 74, 20, 'fill="#5f86b0" fill-opacity=".42" stroke="#ffffff" stroke-width="5"'),
  ),
};

/** A closed shape through these points, with a tuft of fur between each two; `out` tells how far they stand out. */
function fur(points: [x: number, y: number][], out: number): string {
  const middleX = points.reduce((sum, [x]) => sum + x, 0) / points.length;
  const middleY = points.reduce((sum, [, y]) => sum + y, 0) / points.length;
  const tufts = points.map(([x, y], i) => {
    const [nextX, nextY] = points[(i + 1) % points.length]!;
    const [halfX, halfY] = [(x + nextX) / 2, (y + nextY) / 2];
    const away = Math.hypot(halfX - middleX, halfY - middleY);
    const tipX = halfX + ((halfX - middleX) / away) * out + (nextX - x) * 0.2;
    const tipY = halfY + ((halfY - middleY) / away) * out + (nextY - y) * 0.2;
    return `Q${x + (tipX - x) * 0.3} ${y + (tipY - y) * 0.9} ${tipX} ${tipY}Q${nextX + (tipX - nextX) * 0.5} ${nextY + (tipY - nextY) * 0.3} ${nextX} ${nextY}`;
  });
  return `M${points[0]!.join(' ')}${tufts.join('')}Z`;
}

function around(x: number, y: number, width: number, height: number, count: number): [number, number][] {
  return Array.from({ length: count }, (_, i) => {
    const angle = (i / count) * 2 * Math.PI;
    return [x + width * Math.cos(angle), y + height * Math.sin(angle)];
  });
}

/** He turned over a hundred years ago; people still tell of it. */
function sleepingSlope(): string {
  const snow = (path: string, colour = '#ffffff') => solid(path, colour, { light: [-6, -8], rim: 5, ink, shade: 0.16 });
  const wool = (path: string) => solid(path, '#d3e4f4', { light: [-16, -14], rim: 6, ink, shade: 0.3 });
  const bloom = (id: number, x: number, y: number, size: number) =>
    `<circle cx="${x}" cy="${y - size * 0.5}" r="${size * 0.72}" fill="url(#bloom)"/>${placed(x - size / 2, y - size, size / 100, goodsPictures[id]!.svg)}`;
  const horn = [
    solid('M196 292Q92 268 76 156Q78 92 116 84Q112 150 156 184Q200 214 250 226Z', '#b89c80', {
      light: [-8, -8],
      rim: 6,
      ink,
    }),
    line('M92 190L124 164M116 232L152 196M156 262L188 216', 5, '#7a604c'),
  ].join('');
  const arm = [
    wool(
      fur(
        [
          [-150, 720],
          [-80, 610],
          [40, 560],
          [130, 540],
          [220, 556],
          [310, 580],
          [372, 612],
          [380, 700],
          [200, 760],
          [-150, 760],
        ],
        16,
      ),
    ),
    solid(
      'M262 640Q262 596 300 598Q318 590 330 606Q352 600 360 622Q376 628 370 656Q366 690 316 690Q262 690 262 640Z',
      '#7fa2cc',
      { light: [-6, -7], rim: 6, ink },
    ),
    line('M306 606Q300 622 308 634M336 610Q330 626 338 638', 5, ink),
  ].join('');
  return [
    `<radialGradient id="bloom"><stop stop-color="#fff6b8" stop-opacity=".9"/><stop offset="1" stop-color="#ffd860" stop-opacity="0"/></radialGradient>`,
    snow('M-180 716Q-150 420 -30 376Q30 330 90 360L140 420L210 716Z', '#a8c4e4'),
    snow('M930 716Q900 400 780 350Q720 320 660 350L600 430L560 716Z', '#a8c4e4'),
    standing([
      ['pineSnowy', 34, 420, 84],
      ['pineSnowy', 84, 452, 66],
      ['pineSnowy', 714, 410, 92],
      ['pineSnowy', 668, 446, 64],
    ]),
    twice(horn),
    wool(fur(around(375, 420, 262, 214, 30), 24)),
    // The face
    solid(
      'M212 420Q206 316 296 312Q350 312 375 350Q400 312 454 312Q544 316 538 420Q536 566 375 572Q214 566 212 420Z',
      '#8db0d8',
      { light: [-10, -12], rim: 6, ink },
    ),
    eyes('asleep', 380, 398, 0.92),
    line('M296 494Q338 536 375 506Q412 536 454 494', 8, ink),
    solid('M316 514L326 486L340 522ZM434 514L424 486L410 522Z', '#ffffff', { light: [-2, -2], rim: 5, ink }),
    solid('M326 440Q375 416 424 440Q424 482 375 492Q326 482 326 440Z', '#3a4668', { light: [-7, -8], rim: 6, ink }),
    line('M348 448Q358 440 370 440', 7, '#a8bcdc'),
    // What fell on him while he slept
    snow(
      'M140 330Q150 232 262 196Q375 158 488 196Q600 232 610 330Q584 300 554 330Q530 286 492 306Q462 262 420 288Q376 258 334 290Q296 264 262 306Q222 284 198 330Q170 302 140 330Z',
      '#eef6ff',
    ),
    line('M196 268q26 -22 52 -26M470 226q30 6 52 24M320 210q30 -8 60 -6', 5, '#a8c4e0'),
    standing([
      ['pineSnowy', 222, 250, 82],
      ['pineSnowy', 262, 230, 104],
      ['tent', 474, 238, 92],
      ['pineSnowy', 556, 276, 78],
    ]),
    bloom(9316, 366, 236, 118),
    bloom(9311, 312, 250, 66),
    bloom(9313, 420, 252, 62),
    twice(arm),
    bloom(9312, 92, 598, 84),
    bloom(9317, 664, 600, 78),
    bloom(9311, 30, 622, 60),
  ].join('');
}

function aurora(): string {
  return `<linearGradient id="night" x2="0" y2="1"><stop stop-color="#14245a"/><stop offset=".45" stop-color="#3f6cb0"/>
    <stop offset=".8" stop-color="#a8d4ec"/></linearGradient>
    <linearGradient id="aurora" x2="0" y2="1"><stop stop-color="#7affc8" stop-opacity="0"/><stop offset=".75" stop-color="#7affc8" stop-opacity=".6"/>
    <stop offset="1" stop-color="#c8a0ff" stop-opacity=".1"/></linearGradient><rect width="750" height="716" fill="url(#night)"/>
    <path d="M0 60Q120 10 260 70T520 60C600 13 640 108 750 60V200Q640 250 500 190T240 210C180 250 110 150 0 200Z" fill="url(#aurora)"/>
    <path d="M0 130Q160 200 330 140C450 98 620 73 750 130V260Q600 320 420 240T0 260Z" fill="url(#aurora)"/>${stars()}`;
}

function stars(): string {
  const dots = Array.from(
    { length: 44 },
    (_, i) => `M${(i * i * 37 + i * 91) % 750} ${(i * i * 53 + i * 67) % 260}h.1`,
  );
  return line(dots.join(''), 4, '#ffffff');
}

/** A cell of ice, lit from above */
function ice(middle: string, edge: string, rim: string): string {
  return `${fade('g', middle, edge)}${rect(2, 2, 60, 60, 13, `fill="url(#g)" stroke="#1e3a66" stroke-width="3"`)}
    ${rect(5.5, 5.5, 53, 53, 10, `fill="none" stroke="${rim}" stroke-opacity=".8" stroke-width="3"`)}`;
}

function snowField(): string {
  const drift = (y: number, colour: string) => dab(`M0 ${y}Q150 ${y - 44} 330 ${y - 6}T750 ${y}V1000H0Z`, colour);
  const edge = 'M0 34Q150 -10 330 28T750 34';
  return `${fade('field', '#d3e4f4', '#a9c6e2')}<path d="${edge}V1000H0Z" fill="url(#field)"/>${line(edge, 7, '#eef6ff')}
    ${drift(240, '#e2effa')}${drift(470, '#cfe1f3')}${drift(720, '#b4cee8')}`;
}
