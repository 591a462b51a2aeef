/**
 * The scribe of the endless run, who keeps its techniques as books on his shelves: `study` behind him, `scribe` himself,
 * `quill` and `quillBlue` with which he writes, `scribeArm` that brings a chosen book; `techWall` (tiled downwards) and `techShelf` for the rows, `tech_1` to `tech_4` for the
 * books by their levels, and the tabs that hang over his arms.
 */
import { along, bold, dab, eyes, line, type Point, placed, tapered, turned } from './brush';
import { fade, mix, type Picture, palette, picture, random, rect, together } from './draw';

const ink = palette.outline;
const gold = '#f0b848';
const octopus = '#f07a5c';

export const scribe: Record<string, Picture> = together('scribe', {
  study: picture(750, 640, study(), { density: 1 }),
  scribe: picture(750, 640, drawScribe(), { density: 1.5 }),
  quill: picture(150, 260, placed(72, 136, 0.94, turned(24, 0, 0, feather('#fff4dc')))),
  quillBlue: picture(150, 260, placed(76, 118, 0.8, turned(196, 0, 0, feather('#8ad0f0')))),
  scribeArm: picture(330, 260, bringing()),
  techWall: picture(750, 180, shelfBack(), { density: 1, repeats: true }),
  techShelf: picture(750, 52, shelf()),
  // Not learnt or on the first level, then the second, the third, and the last
  tech_1: picture(120, 138, volume('#8f8474')),
  tech_2: picture(120, 138, volume('#5f9a46')),
  tech_3: picture(120, 138, volume('#3f7fc4')),
  tech_4: picture(120, 138, volume('#8a56c8')),
  techTab: picture(190, 132, bookmark('#6a5490', '#a890d0')),
  techTabChosen: picture(190, 132, bookmark('#d8483a', '#ffd88a')),
});

/** His library, as wide as the window: what others have written stands behind him. */
export function library(width: number, height: number): string {
  const floors = Array.from({ length: Math.ceil(height / 138) }, (_, i) => 112 + 138 * i);
  const isDesk = (x: number, floor: number) =>
    floor > DESK.y && floor < DESK.y + 640 && x > DESK.x + 200 && x < DESK.x + 530;
  return `<rect width="${width}" height="${height}" fill="#2c1d48"/>${shelves(width, floors, isDesk)}
    <g transform="translate(${DESK.x} ${DESK.y})">${alcove()}</g>`;
}

/** Where he sits in wide windows */
const DESK = { x: 24, y: 276 };

/** Night over the ink, and more books than anybody has read. */
function study(): string {
  return `<rect width="750" height="640" fill="#2c1d48"/>${shelves(750, [112, 250, 388], (x) => x > 236 && x < 500)}${alcove()}`;
}

/** The window over his desk, and his lamp */
function alcove(): string {
  const stars = [
    [330, 90],
    [420, 70],
    [300, 190],
    [446, 230],
    [380, 130],
    [352, 260],
  ];
  return `<radialGradient id="lamplight"><stop stop-color="#ffb85a" stop-opacity=".62"/><stop offset="1" stop-color="#ff9a40" stop-opacity="0"/></radialGradient>
    <circle cx="375" cy="330" r="420" fill="url(#lamplight)"/>
    <path d="M220 470V190A155 166 0 0 1 530 190V470Z" fill="#6a4468" stroke="#140c26" stroke-width="5"/>
    <linearGradient id="sky" x2="0" y2="1"><stop stop-color="#243a86"/><stop offset="1" stop-color="#8a6ac8"/></linearGradient>
    <path d="M240 470V192A135 146 0 0 1 510 192V470Z" fill="url(#sky)" stroke="#140c26" stroke-width="5"/>
    ${stars.map(([x, y]) => `<circle cx="${x}" cy="${y}" r="3" fill="#fff4d0"/>`).join('')}`;
}

/** Rows of books by their floors, but where something else stands. */
function shelves(width: number, floors: number[], isTaken: (x: number, floor: number) => boolean): string {
  const draw = random(11);
  const spines = ['#c8503c', '#3f7fa8', '#d8a040', '#5f8a58', '#7a58b0', '#a8683a', '#4a5a90'];
  const rows = floors.map((floor) => {
    const row: string[] = [];
    for (let x = 6; x < width - 6; ) {
      const [thick, high] = [16 + draw() * 20, 74 + draw() * 34];
      const colour = mix(spines[Math.floor(draw() * spines.length)]!, '#2a1c50', 0.42);
      if (!isTaken(x, floor) && draw() > 0.06)
        row.push(`<rect x="${x}" y="${floor - high}" width="${thick}" height="${high}" rx="3" fill="${colour}" stroke="#140c26" stroke-width="3"/>
          <path d="M${x + 3} ${floor - high + 14}h${thick - 6}M${x + 3} ${floor - 16}h${thick - 6}" stroke="${mix(colour, '#ffe0a0', 0.45)}" stroke-width="3"/>`);
      x += thick + 1;
    }
    return `${row.join('')}<path d="M0 ${floor}H${width}V${floor + 16}H0Z" fill="#5c3c62" stroke="#140c26" stroke-width="4"/>`;
  });
  return rows.join('');
}

/** Writes everything down, eight things at a time, and brings the ink himself. */
function drawScribe(): string {
  const arm = (points: Point[], from = 66, to = 20) =>
    bold(tapered(points, from, to), octopus, [-7, -9]) + suckers(points, from, to);
  const book = [
    bold('M0 -8Q-46 -34 -92 -14V66Q-46 46 0 70Q46 46 92 66V-14Q46 -34 0 -8Z', '#fff6dc', [-3, -3]),
    line(
      'M0 -6V68M-76 6Q-46 -6 -16 10M-76 26Q-46 14 -16 30M-76 46Q-46 34 -16 50M16 10Q46 -6 76 6M16 30Q46 14 60 22',
      4.5,
      '#8a6a48',
    ),
  ].join('');
  return [
    // Behind him
    arm(
      [
        [300, 420],
        [196, 442],
        [112, 380],
        [92, 280],
        [142, 232],
      ],
      62,
      24,
    ),
    arm(
      [
        [450, 420],
        [554, 442],
        [640, 380],
        [660, 290],
        [612, 238],
      ],
      62,
      24,
    ),
    placed(
      600,
      196,
      1,
      [
        bold('M-20 -52H20V-34Q58 -22 56 14Q52 50 0 52Q-52 50 -56 14Q-58 -22 -20 -34Z', '#9ad0e8', [-8, -6]),
        dab('M-50 4Q0 -10 50 4Q54 44 0 46Q-54 44 -50 4Z', '#2a2060'),
        bold('M-27 -66H27V-48H-27Z', '#c89058', [-3, -3]),
        line('M-36 -8Q-44 2 -42 18', 7, '#ffffff'),
      ].join(''),
    ),
    arm(
      [
        [300, 400],
        [214, 500],
        [110, 520],
        [44, 470],
        [66, 410],
        [112, 424],
      ],
      70,
      20,
    ),
    placed(86, 372, 0.86, turned(-10, 0, 0, book)),
    arm(
      [
        [450, 400],
        [540, 500],
        [640, 520],
        [708, 470],
        [690, 412],
        [650, 420],
      ],
      70,
      20,
    ),
    arm(
      [
        [340, 390],
        [318, 500],
        [282, 560],
        [296, 612],
        [338, 604],
      ],
      78,
      18,
    ),
    arm(
      [
        [410, 390],
        [432, 500],
        [470, 560],
        [456, 612],
        [414, 604],
      ],
      78,
      18,
    ),
    // Head
    bold(
      'M375 52Q232 46 212 196Q208 268 252 322Q266 352 248 404Q282 452 312 428Q344 462 375 432Q406 462 438 428Q468 452 502 404Q484 352 498 322Q542 268 538 196Q518 46 375 52Z',
      octopus,
      [-18, -16],
    ),
    dab(
      'M282 120a20 15 0 1 1 .1 0M334 92a13 10 0 1 1 .1 0M452 104a22 16 0 1 1 .1 0M500 168a13 16 0 1 1 .1 0M252 190a12 17 0 1 1 .1 0',
      '#ffc49a',
      0.85,
    ),
    eyes('squinting', 370, 262, 0.72),
    // Spectacles on a nose that isn't there
    `<g fill="#fff" fill-opacity=".16" stroke="${ink}" stroke-width="13"><circle cx="310" cy="264" r="52"/><circle cx="436" cy="258" r="58"/></g>
    <g fill="none" stroke="${gold}" stroke-width="7"><circle cx="310" cy="264" r="52"/><circle cx="436" cy="258" r="58"/></g>`,
    line('M362 256Q370 246 378 254', 13),
    line('M362 256Q370 246 378 254', 7, gold),
    bold('M352 346Q376 332 402 344Q406 372 378 376Q350 372 352 346Z', '#a83a44', [-2, -4]),
    dab('M462 330a9 9 0 1 1 .1 0M480 350a6 6 0 1 1 .1 0M454 356a5 5 0 1 1 .1 0', '#2a2050'),
  ].join('');
}

function feather(colour: string): string {
  return (
    bold('M0 60Q-44 -20 -14 -118Q46 -70 26 10Q18 40 0 60Z', colour, [-6, -4]) +
    line('M-12 -110Q8 -20 -2 96', 5, ink) +
    line('M-8 -60L-24 -50M-4 -24L-26 -12M4 -50L24 -60M4 -16L26 -24', 3.5, mix(colour, ink, 0.4))
  );
}

/** An arm around a book, whose middle is at 178, 60. */
function bringing(): string {
  const points: Point[] = [
    [-30, 190],
    [50, 224],
    [150, 226],
    [236, 206],
    [262, 150],
    [234, 122],
  ];
  return bold(tapered(points, 58, 20), octopus, [-6, -8]) + suckers(points, 58, 20);
}

/** Between the shelves. */
function shelfBack(): string {
  return `${fade('back', '#35234f', '#291a40')}<rect width="750" height="180" fill="url(#back)"/>
    <path d="M188 0V180M375 0V180M562 0V180" stroke="#1a1030" stroke-width="4"/><path d="M0 0H750V26H0Z" fill="#140c26" fill-opacity=".45"/>`;
}

/** Its face bears the names of what stands on it. */
function shelf(): string {
  return `<path d="M0 44H750V52H0Z" fill="#0c0618" fill-opacity=".6"/>${bold('M-10 3H760V46H-10Z', '#7a5468', [0, -6])}
    <path d="M0 8H750" stroke="#c89a9a" stroke-opacity=".6" stroke-width="2.500"/>`;
}

/** A technique: the picture of its title lies at 66, 55 and is 70 wide, its level below. */
function volume(cover: string): string {
  const light = mix(cover, '#fff0c0', 0.55);
  return [
    bold('M14 122H114V134H14Q4 132 14 122Z', '#f4e4bc', [0, -3]),
    bold('M16 4H114V124H16Q4 124 4 114V16Q4 4 16 4Z', cover, [-4, -5]),
    dab('M6 16Q6 6 16 6H20V122H16Q6 122 6 114Z', mix(cover, '#1a1030', 0.4)),
    `<path d="M6 22H20M6 30H20M6 98H20M6 106H20" stroke="${light}" stroke-width="3"/>`,
    rect(24, 10, 84, 108, 6, `fill="none" stroke="${light}" stroke-width="2.500"`),
  ].join('');
}

/** Hangs over one of the scribe's arms. */
function bookmark(cloth: string, seam: string): string {
  return `${bold('M8 22Q95 -8 182 22V126L95 102L8 126Z', cloth, [-5, -6])}
    <path d="M8 22Q95 -8 182 22V44Q95 14 8 44Z" fill="#ffffff" fill-opacity=".2"/>
    <path d="M18 50V110L95 89L172 110V50" fill="none" stroke="${seam}" stroke-width="3.500" stroke-dasharray="9 6"/>`;
}

/** On the inner side of an arm. */
function suckers(points: Point[], from: number, to: number): string {
  const curve = along(points);
  return curve
    .map(([x, y, nx, ny], i) => {
      if (i % 3 !== 2 || i < 5) return '';
      const width = from + ((to - from) * i) / (curve.length - 1);
      return `<circle cx="${Math.round(x - nx * width * 0.2)}" cy="${Math.round(y - ny * width * 0.2)}" r="${(width * 0.13).toFixed(1)}" fill="#ffd0b0" stroke="#a8443c" stroke-width="2.500"/>`;
    })
    .join('');
}
