/** The books of both runs: covers, pages with scenes that stand up from them, the road of a chapter, and cards to choose. */
import type { StoryChapterRow } from '../../src/battle/gateRows';
import { mapValues } from '../records';
import { eyes, line, paperRim, placed, solid } from './brush';
import { fade, glow, icon, lit, mix, type Picture, palette, picture, rect, sign, slices } from './draw';
import { grounds } from './ground';
import { hill, mountain, sketched, standing } from './landmarks';
import { themeOf } from './scenes';
import { clouds, through } from './textures';

const { ink, gold } = palette;

/** A book as it lies on the table, and how much smaller its closed cover is drawn: it grows out of a button. */
const BOOK = { width: 734, height: 1284, small: 3.4 };

export const books: Record<string, Picture> = {
  /** Open books; a `leaf` lies on them, 22 from the edge ↔ */
  bookStory: slices(120, 30, book('#9a4a34', '#4f1f18')),
  bookEndless: slices(120, 30, book('#7a5cc0', '#2c1f58')),
  coverStory: slices(120, 40, closed('#a8503a', '#6a2a20')),
  coverEndless: slices(120, 40, closed('#6a4cb0', '#3a2878')),
  leaf: slices(320, 40, leaf()),
  /** Faint drawings at the foot of a leaf */
  sketches: picture(690, 250, sketches(), { density: 1 }),
  /** On the road of ten gates */
  stopWon: picture(88, 88, stop('#f0b53c', '#8a5018')),
  stopNext: picture(88, 88, stop('#4f93dc', '#1f4a86')),
  stopAhead: picture(88, 88, stop('#d3c19a', '#94805c')),
  /** The road itself, walked and ahead ↔ */
  roadWon: picture(34, 34, road('#e8b440', '#a8741c'), { border: [2, 10, 2, 10] }),
  roadAhead: picture(24, 10, '<circle cx="12" cy="5" r="4" fill="#a88a5c"/>'),
  /** Behind the first three of a ranking */
  rank_0: medal('#f0b53c', '#8a5018'),
  rank_1: medal('#c8ccd8', '#666c80'),
  rank_2: medal('#d08a58', '#7a4420'),
  /** Around the small picture of a chapter, and around the chosen one ↔ */
  page: slices(64, 18, page('#21160f', 3)),
  infinity: picture(64, 64, sign('infinity', 64, '#f6ddb0')),
  pageChosen: slices(64, 18, page('#e8a22c', 6)),
};

/** Covers, by the names under which the main scene knows them too */
export const covers: Record<string, Picture> = {
  WJMS_24: cover('#a8503a', '#6a2a20', 'quill-ink'),
  PEXJ_52: cover('#6a4cb0', '#3a2878', 'infinity'),
};

export const endlessScene = picture(700, 480, scene('magic-portal', '#7ad0f0', 'night', ''), {
  density: 1,
  sheet: 'endlessScene',
});

/** What belongs to the choice of a buff: cards of each quality, the ribbon across the table, and where the chosen card goes */
export const boons: Record<string, Picture> = {
  ...mapValues(
    Object.fromEntries(Object.entries(palette.quality).map(([letter, colour]) => [`boon${letter}`, colour])),
    (colour) => picture(224, 352, card(colour)),
  ),
  boonPlace: picture(
    220,
    348,
    rect(
      3,
      3,
      214,
      342,
      18,
      'fill="#000" fill-opacity=".22" stroke="#b08050" stroke-width="3" stroke-dasharray="12 8"',
    ),
  ),
  photoCorner: picture(64, 64, photoCorner()),
  /** Over the eyes of the well that speaks, when it blinks */
  wellAsleep: picture(110, 58, wellAsleep()),
  redLine: picture(750, 60, redLine()),
};

/** What each chapter speaks of, and in what colour it is cut out */
const things: [icon: string, colour: string][] = [
  ['quill-ink', '#f3ead2'],
  ['megaphone', '#e0604a'],
  ['well', ''],
  ['trojan-horse', '#b8824e'],
  ['secret-book', '#c86a4a'],
  ['sun', '#ffc23c'],
  ['cauldron', '#8a78b8'],
  ['envelope', '#f6e6c0'],
  ['wine-glass', '#d85a6a'],
  ['wooden-door', '#b8824e'],
  ['treasure-map', '#ecd49c'],
  ['dragon-head', '#d8583c'],
  ['snowman', '#f4f8ff'],
  ['domino-mask', '#c05a8a'],
  ['crown', '#ffc83c'],
  ['caterpillar', '#9cc44c'],
  ['three-friends', '#e8b070'],
  ['wax-seal', '#d23a2a'],
  ['drop', '#5a6ab8'],
  ['feather', '#fff4dc'],
];

/** Each chapter's picture, which stands up from the page. Small cards show its middle. */
export function chapterPictures(chapters: Record<string, StoryChapterRow> = {}): Record<string, Picture> {
  const drawn = Object.entries(chapters).map(([chapter, { Icon, Floor, name }]) => {
    const [thing, colour] = things[(Number(chapter) - 1) % things.length]!;
    return [Icon, picture(700, 480, scene(thing, colour, Floor, name), { density: 1, sheet: Icon })];
  });
  return Object.fromEntries(drawn);
}

/** Three sheets, each cut out with a rim of paper, and in the middle the thing itself. */
function scene(thing: string, colour: string, floor: string, name: string): string {
  const { sky, far, base, lit: light, deep, edge } = grounds[themeOf(floor, name)];
  const [a, b, c] = [edge[0]!, edge[1]!, edge[2]!];
  const back = [
    mountain(150, 300, 260, 130, far),
    mountain(560, 300, 300, 150, far),
    hill(120, 340, 460, 140, mix(base, sky[1], 0.4)),
    hill(560, 340, 520, 116, mix(base, sky[1], 0.3)),
    standing([
      [b, 64, 246, 92],
      [a, 132, 226, 96],
      [b, 620, 254, 92],
      [a, 556, 262, 78],
    ]),
  ].join('');
  const front = [
    solid('M-20 330Q120 270 300 310T720 290V520H-20Z', mix(base, light, 0.35), { light: [0, -10] }),
    `<g fill="none" stroke-linecap="round"><path d="M340 520C320 430 430 410 380 372" stroke="${mix(deep, '#5a4020', 0.5)}" stroke-width="66"/>
    <path d="M340 520C320 430 430 410 380 372" stroke="${mix(light, '#ecd49c', 0.7)}" stroke-width="58"/></g>`,
    standing([
      [c, 62, 372, 132],
      [b, 150, 356, 126],
      [a, 656, 378, 140],
      ['rock', 224, 420, 40],
      ['rock', 570, 446, 46],
    ]),
  ].join('');
  const object = thing === 'well' ? placed(350, 398, 1.36, well()) : placed(222, 132, 1, sign(thing, 256, colour));
  return `${paperRim()}${fade('sky', mix(sky[0], '#3f8fae', 0.45), sky[1])}<clipPath id="page">${rect(0, 0, 700, 480, 14, '')}</clipPath>
    <g clip-path="url(#page)"><rect width="700" height="480" fill="url(#sky)"/>
    <circle cx="520" cy="104" r="74" fill="#fff6cc" fill-opacity=".35"/><circle cx="520" cy="104" r="46" fill="#fff6d2"/>
    <g filter="url(#cut)">${back}</g><g filter="url(#cut)">${front}</g>
    <ellipse cx="362" cy="398" rx="150" ry="20" fill="#0c1c18" fill-opacity=".25"/><g filter="url(#cut)">${object}</g></g>`;
}

/** It speaks. Its foot is at 0, 0; 200 high. */
function well(): string {
  const stones = ['M-66 -36h44M-6 -36h40M46 -36h20M-50 -14h36M4 -14h44', 'M-22 -58v22M30 -58v22M-40 -36v22M16 -36v22'];
  return [
    solid('M-64 -66V-170H-50V-66ZM50 -66V-170H64V-66Z', '#a8764a', { light: [-4, 0], rim: 3.5 }),
    solid('M-72 -62Q-78 -20 -64 -2Q0 16 64 -2Q78 -20 72 -62Z', '#b9b4ae', { light: [-12, -4], rim: 3.5 }),
    `<path d="${stones.join('')}" stroke="${ink}" stroke-opacity=".35" stroke-width="3" stroke-linecap="round"/>`,
    `<path d="M0 -160V-112" stroke="${ink}" stroke-width="5"/>`,
    `<ellipse cy="-64" rx="76" ry="24" fill="#d6d1c8" stroke="${ink}" stroke-width="3.500"/>
    <ellipse cy="-62" rx="58" ry="15" fill="#1c2430" stroke="${ink}" stroke-width="3"/>
    <path d="M-40 -54Q0 -70 40 -54Q0 -44 -40 -54Z" fill="#5aa8c8"/>`,
    solid('M-17 -114H17L13 -84Q0 -78 -13 -84Z', '#a8764a', { light: [-4, 0], rim: 3.5 }),
    solid('M-92 -160L-58 -214H58L92 -160Q0 -146 -92 -160Z', '#b5533c', { light: [-9, -6], rim: 3.5 }),
    placed(0, -17, 0.22, eyes('friendly', 0, 0, 1)),
  ].join('');
}

function wellAsleep(): string {
  return `<rect x="4" y="4" width="102" height="50" rx="18" fill="#b9b4ae"/>${line('M18 32Q32 44 46 32M64 32Q78 44 92 32', 5, ink)}`;
}

function book(light: string, dark: string): string {
  return `${fade('cover', light, dark)}${rect(3, 3, 114, 114, 22, `fill="url(#cover)" stroke="${ink}" stroke-width="5"`)}
    ${rect(12, 12, 96, 96, 12, `fill="#cdb282" stroke="${ink}" stroke-width="3"`)}
    <path d="M18 101H102M18 96H102" stroke="#8a6a40" stroke-width="2"/>`;
}

function closed(light: string, dark: string): string {
  return `${fade('cover', light, dark)}${rect(3, 3, 114, 114, 22, `fill="url(#cover)" stroke="${ink}" stroke-width="5"`)}
    ${rect(16, 16, 88, 88, 12, `fill="none" stroke="${gold}" stroke-width="4"`)}`;
}

function leaf(): string {
  return `${fade('leaf', '#f8ecce', '#ecd9ad')}${rect(0, 0, 320, 320, 12, 'fill="url(#leaf)"')}
    ${clouds('stains', '.014', 4, 5, '0 0 0 0 .55 0 0 0 0 .36 0 0 0 0 .14 1.5 0 0 0 -.62')}
    <clipPath id="within">${rect(2, 2, 316, 316, 11, '')}</clipPath><g clip-path="url(#within)">${through('stains', 320, 320, 0.24)}</g>
    ${rect(1, 1, 318, 318, 12, 'fill="none" stroke="#8a6a40" stroke-opacity=".6" stroke-width="2"')}`;
}

function sketches(): string {
  const drawn = standing([
    ['pine', 60, 170, 120],
    ['pine', 104, 200, 96],
    ['oak', 164, 214, 92],
    ['house', 596, 200, 112],
    ['sheep', 520, 214, 44],
    ['mill', 660, 150, 96],
  ]);
  return `<g opacity=".5">${sketched(drawn)}</g>`;
}

/** Closed, as it lies under the other: what it is about stands in gold at its head. */
function cover(light: string, dark: string, about: string): Picture {
  const { width, height, small } = BOOK;
  const star = (x: number, y: number, size: number) =>
    `<path transform="translate(${x} ${y}) scale(${size})" d="M0 -10Q1 -1 10 0Q1 1 0 10Q-1 1 -10 0Q-1 -1 0 -10Z" fill="#fff0c0"/>`;
  const corner = (transform: string) =>
    `<path transform="${transform}" d="M6 24Q6 6 24 6H86L6 86Z" fill="${gold}" stroke="${ink}" stroke-width="4"/>`;
  const drawing = `${fade('cover', light, dark)}${rect(4, 4, width - 8, height - 8, 26, `fill="url(#cover)" stroke="${ink}" stroke-width="7"`)}
    ${rect(24, 24, width - 48, height - 48, 14, `fill="none" stroke="${gold}" stroke-width="4"`)}
    ${corner(`translate(${width} 0) scale(-1 1)`)}${corner('')}${corner(`translate(0 ${height}) scale(1 -1)`)}${corner(`translate(${width} ${height}) scale(-1 -1)`)}
    ${glow('shine', '#fff0c0', light)}<circle cx="${width / 2}" cy="560" r="230" fill="url(#shine)" fill-opacity=".22"/>
    ${icon(about, width / 2, 560, 300, ink, `stroke="${ink}" stroke-width="26"`)}${icon(about, width / 2, 560, 300, '#ffd98a')}
    ${star(150, 210, 2)}${star(600, 300, 1.6)}${star(130, 900, 1.5)}${star(590, 860, 2.2)}${star(367, 1060, 1.4)}`;
  return picture(width / small, height / small, `<g transform="scale(${1 / small})">${drawing}</g>`, {
    density: small,
    sheet: about,
  });
}

function stop(face: string, rim: string): string {
  return `<ellipse cx="46" cy="52" rx="36" ry="34" fill="#120a06" fill-opacity=".35"/>
    <circle cx="44" cy="46" r="35" fill="${rim}" stroke="${ink}" stroke-width="3"/>
    <circle cx="44" cy="42" r="35" fill="${face}" stroke="${ink}" stroke-width="3"/>
    <circle cx="44" cy="42" r="28" fill="none" stroke="${mix(face, '#fff8e0', 0.55)}" stroke-width="3"/>`;
}

function medal(face: string, rim: string): Picture {
  return picture(
    92,
    92,
    `${icon('laurel-crown', 46, 46, 90, rim, `stroke="${ink}" stroke-width="22"`)}${icon('laurel-crown', 46, 46, 90, face)}
    <circle cx="46" cy="46" r="25" fill="${rim}" stroke="${ink}" stroke-width="3"/><circle cx="46" cy="44" r="21" fill="${mix(face, '#40200c', 0.35)}"/>`,
  );
}

function road(light: string, dark: string): string {
  return `<rect width="34" height="34" fill="${dark}"/><rect y="3" width="34" height="28" fill="${light}"/>
    <rect y="3" width="34" height="5" fill="${mix(light, '#fff8e0', 0.5)}"/>`;
}

function page(rim: string, width: number): string {
  return `${rect(2, 5, 60, 57, 12, 'fill="#120a06" fill-opacity=".4"')}
    ${rect(width / 2 + 1, width / 2 + 1, 62 - width, 60 - width, 11, `fill="#fbf1d8" stroke="${rim}" stroke-width="${width}"`)}`;
}

/** Its upper half is for what it is about, the lower for its words. */
function card(colour: string): string {
  return `${lit('rim', colour, 0.6)}${fade('paper', '#fbf1d8', '#e6d0a2')}
    ${rect(2, 2, 220, 348, 20, `fill="url(#rim)" stroke="${ink}" stroke-width="4"`)}
    ${rect(11, 11, 202, 330, 13, `fill="url(#paper)" stroke="${ink}" stroke-width="3"`)}`;
}

function photoCorner(): string {
  return `<path d="M4 4H58L4 58Z" fill="#8a3a2a" stroke="${ink}" stroke-width="4" stroke-linejoin="round"/>
    <path d="M12 12H40L12 40Z" fill="none" stroke="#e9b04a" stroke-width="3"/>`;
}

/** A silk ribbon with a seam of gold. */
function redLine(): string {
  const stroke = (colour: string, width: number, y = 0, more = '') =>
    `<path d="M-10 30Q90 14 190 28T380 28T570 28T760 26" transform="translate(0 ${y})" stroke="${colour}" stroke-width="${width}" ${more}/>`;
  return `<g fill="none">${stroke('#3a0a08', 24)}${stroke('#d2321f', 18)}${stroke('#ff7a5a', 4, -4)}
    ${stroke('#ffc86a', 2, 5, 'stroke-dasharray="10 7"')}</g>`;
}
