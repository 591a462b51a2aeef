/** The adventurers' union: its hall with all that hangs there, seals of commissions, and the road that a squad takes. */
import { commissions } from '../commissions';
import { beam, dab, line, placed, solid, turned, wrapped } from './brush';
import { panda, rhino } from './creatures/beasts';
import { dwarfMiner, goblinHunter, orcDrummer } from './creatures/folk';
import { icon, mix, type Picture, palette, picture, sign, slices } from './draw';
import { hill, mountain, standing } from './landmarks';
import { bust } from './people';
import { clouds, through } from './textures';

const ink = palette.outline;
const WIDE = 2400;
const HIGH = 1334;
const BOARD = 75;
const grades = { S: '#e0483a', A: '#e8a82c', B: '#a060e0', C: '#3f8fe0', D: '#6aa84a' };

export const guild: Record<string, Picture> = {
  hall: picture(
    750,
    1624,
    hall(
      750,
      1624,
      1130,
      [129, 621],
      [
        ['minotaur', '#b8785a', 130, 740],
        ['crossed-axes', '#f0c868', 375, 730],
        ['dragon-head', '#6aa87a', 620, 740],
      ],
    ),
    { density: 1 },
  ),
  bounty: picture(210, 300, bounty()),
  warrant: slices(120, 40, warrant()),
  nail: picture(
    28,
    28,
    `<circle cx="14" cy="14" r="11" fill="#e0483a" stroke="${ink}" stroke-width="3.500"/><circle cx="10" cy="10" r="3.500" fill="#ffb0a0"/>`,
  ),
  notices: picture(244, 280, notices()),
  hatch: picture(240, 340, hatch()),
  ...Object.fromEntries(
    Object.entries(grades).map(([letter, colour]) => [`grade${letter}`, picture(100, 100, seal(letter, colour))]),
  ),
  condition: slices(
    48,
    16,
    `<rect x="2" y="2" width="44" height="44" rx="10" fill="#d8ecb0" stroke="#7fae4a" stroke-width="3"/>`,
  ),
  squadPlace: picture(132, 132, squadPlace()),
  squadPlus: picture(56, 56, line('M28 6V50M6 28H50', 12, ink) + line('M28 6V50M6 28H50', 7, '#fff6dc')),
  markLit: picture(42, 42, mark('#ffc83c', '#fff0b0')),
  markUnlit: picture(42, 42, mark('#3a2a20', '#54402f')),
  journey: picture(702, 640, journey(), { density: 1 }),
};

/** On these letters and deeds are written too. */
export const papers: Record<string, Picture> = {
  commission: slices(72, 24, card('#f7e9c8', '#5a3a24')),
  commissionBest: slices(72, 24, card('#ffe9a0', '#a06a24')),
};

/** In wide windows the hall goes on to both sides. */
export const guildRooms: Record<string, Picture> = {
  guild: picture(
    WIDE,
    HIGH,
    hall(
      WIDE,
      HIGH,
      960,
      [80, 720, 1330, 1970],
      [
        ['minotaur', '#b8785a', 1010, 420],
        ['crossed-axes', '#f0c868', 1330, 400],
        ['dragon-head', '#6aa87a', 1650, 420],
        ['sea-serpent', '#5f94b8', 1970, 400],
      ],
      company(830, 960),
    ),
    { density: 1 },
  ),
};

/** What each commission is about: as it stands at the end of the road, and as a stain on the paper it is written on */
export const errands: Record<string, Picture> = Object.fromEntries(
  commissions.flatMap(({ sign: [shape, colour] }, i) => [
    [`${i + 1}`, picture(130, 130, sign(shape, 130, colour))],
    [`stain${i + 1}`, picture(100, 100, icon(shape, 50, 50, 92, '#ffffff'), { density: 1 })],
  ]),
);

type Trophy = [shape: string, colour: string, x: number, y: number];

/** The union's wall, with what was brought home, and a long table before it. */
function hall(width: number, height: number, table: number, lamps: number[], trophies: Trophy[], guests = ''): string {
  const boards = Array.from({ length: Math.ceil(width / BOARD) }, (_, i) =>
    solid(`M${i * BOARD} 0h${BOARD}V${height}h-${BOARD}Z`, mix('#7a4e34', '#000000', 0.06 * (i % 2)), {
      light: [-3, 0],
      rim: 2,
      ink: mix('#7a4e34', palette.ink, 0.6),
    }),
  );
  const lamp = [
    beam('M-24 50H24L16 98H-16Z', '#ffd25a'),
    dab('M-8 92Q-12 74 0 60Q12 74 8 92Z', '#fff6d0'),
    beam('M-30 40H30V54H-30Z', '#7a4f2c'),
  ].join('');
  return [
    `<radialGradient id="lamp"><stop stop-color="#ffd08a" stop-opacity=".7"/>
    <stop offset="1" stop-color="#ffb040" stop-opacity="0"/></radialGradient>`,
    ...boards,
    wrapped(lamps.map((x) => `<circle cx="${x}" cy="80" r="300" fill="url(#lamp)"/>`).join(''), width),
    ...lamps.map((x) => placed(x, 0, 1, lamp)),
    beam(`M-6 -6H${width + 6}V36H-6Z`),
    ...trophies.map(([shape, colour, x, y]) =>
      placed(x, y, 1, plaque() + placed(-66, -70, 1, sign(shape, 132, colour))),
    ),
    floor(width, height, table + 170),
    guests,
    longTable(width, table),
  ].join('');
}

/** Squads between two commissions, who sit behind the table and have stories to tell */
function company(left: number, table: number): string {
  const size = 0.4;
  const guests = [
    orcDrummer(),
    bust({ seed: 'Hanne of the long way', clothes: 'cloak', colour: '#3b5a8a', hair: 'long16', hairColour: '#cb6820' }),
    panda(),
    dwarfMiner(),
    goblinHunter(),
    rhino(),
  ];
  return guests.map((guest, i) => placed(left + 250 * i, table - 790 * size, size, guest)).join('');
}

function plaque(): string {
  return (
    dab('M-78 -90H96V60L8 126L-78 60Z', '#120a06', 0.3) + beam('M-86 -96H86V52L0 116L-86 52Z', '#8f5f36', [-5, -6])
  );
}

function floor(width: number, height: number, top: number): string {
  const joints = Array.from(
    { length: Math.ceil(width / 150) },
    (_, i) => `M${i * 150 + 40} ${top}l-30 ${height - top}`,
  );
  return [
    `<path d="M0 ${top}H${width}V${height}H0Z" fill="#5c3c28"/>`,
    line(joints.join(''), 3, '#3a2416'),
    beam(`M-6 ${top - 20}H${width + 6}V${top}H-6Z`, '#8a5a38', [0, -4]),
  ].join('');
}

/** Whoever came back last has left something on it. */
function longTable(width: number, top: number): string {
  const left: [shape: string, colour: string, size: number][] = [
    ['beer-stein', '#f0b04a', 96],
    ['treasure-map', '#f0dcae', 104],
    ['candle-light', '#ffe9a8', 92],
    ['roast-chicken', '#d88a4a', 104],
    ['beer-stein', '#f0b04a', 96],
    ['rolling-dices', '#f4ead4', 84],
    ['bread', '#e0a060', 92],
    ['viking-helmet', '#c4ccd8', 96],
    ['cheese-wedge', '#ffd25a', 84],
  ];
  const gap = 122;
  const things = Array.from({ length: Math.floor(width / gap) }, (_, i) => {
    const [shape, colour, size] = left[i % left.length]!;
    return placed(14 + i * gap, top - size * 0.94, 1, sign(shape, size, colour));
  });
  const legs = Array.from({ length: Math.ceil(width / 500) + 1 }, (_, i) => {
    const x = 90 + i * 570;
    return beam(`M${x - 24} ${top + 30}H${x + 24}L${x + 34} ${top + 260}H${x - 34}Z`, '#7a4f2c', [-6, 0]);
  });
  return [
    dab(`M0 ${top + 40}H${width}V${top + 92}H0Z`, '#120a06', 0.35),
    ...legs,
    beam(`M-6 ${top}H${width + 6}V${top + 44}H-6Z`, '#b07a48', [0, -8]),
    ...things,
    beam(`M-6 ${top + 236}H${width + 6}V${top + 268}H-6Z`, '#9a6a3e', [0, -6]),
    dab(`M0 ${top + 272}H${width}V${top + 300}H0Z`, '#120a06', 0.3),
  ].join('');
}

/** Who is wanted: his portrait is nailed on it. */
function bounty(): string {
  return [
    dab('M14 20L206 16L200 296L18 298Z', '#120a06', 0.4),
    beam(
      'M8 12L48 16L96 10L150 14L202 9L198 90L201 170L196 286L150 290L104 285L60 291L12 288L9 200L12 110Z',
      '#f2e0b4',
    ),
    line('M34 232H176M50 254H160', 6, '#b89a6a'),
    `<circle cx="105" cy="18" r="11" fill="#e0483a" stroke="${ink}" stroke-width="3.500"/><circle cx="101" cy="14" r="3.500" fill="#ffb0a0"/>`,
  ].join('');
}

/** The same as large as it is needed ↔ */
function warrant(): string {
  return [
    dab('M10 12H118V118H10Z', '#120a06', 0.35),
    beam('M5 8L30 4L60 7L90 4L114 8L112 40L115 70L111 112L90 109L60 113L30 110L6 112L4 70L8 40Z', '#f2e0b4', [-3, -4]),
  ].join('');
}

/** Where commissions hang, one over the other */
function notices(): string {
  const notes: [x: number, y: number, angle: number, colour: string][] = [
    [60, 62, -6, '#fbf2da'],
    [128, 54, 4, '#f8dc94'],
    [188, 76, -3, '#fbf2da'],
    [50, 132, 5, '#f6c4a4'],
    [118, 126, -5, '#fbf2da'],
    [72, 204, 3, '#fbf2da'],
    [140, 200, -4, '#cfe2f4'],
    [196, 168, 6, '#f8dc94'],
  ];
  const note = (colour: string, i: number) =>
    [
      beam('M-27 -34H27V34H-27Z', colour, [-2, -3]),
      line(`M-17 -14H17M-17 -2H17M-17 10H${i % 2 ? 4 : 12}`, 4, '#a88a64'),
      `<circle cy="-32" r="7" fill="#e0483a" stroke="${ink}" stroke-width="3"/>`,
    ].join('');
  return [
    dab('M10 12H242V280H10Z', '#120a06', 0.35),
    beam('M4 4H236V272H4Z', '#b07a48', [-5, -6]),
    `<rect x="20" y="20" width="200" height="236" fill="#8a5c38" stroke="${ink}" stroke-width="4"/>`,
    ...notes.map(([x, y, angle, colour], i) => placed(x, y, 1, turned(angle, 0, 0, note(colour, i)))),
  ].join('');
}

/** She knows what everybody owes. */
function hatch(): string {
  const keeper = bust({
    seed: 'Marta behind the hatch',
    clothes: 'tunic',
    colour: '#3f7a54',
    skin: '#f0c4a0',
    hair: 'long09',
    hairColour: '#b8402c',
  });
  const arch = 'M24 286V120Q28 26 120 22Q212 26 216 120V286Z';
  return [
    '<radialGradient id="inside" cy=".4" r=".7"><stop stop-color="#ffd890"/><stop offset="1" stop-color="#8a5430"/></radialGradient>',
    beam('M6 290V118Q12 8 120 4Q228 8 234 118V290Z', '#b87f48', [-5, -6]),
    `<path d="${arch}" fill="url(#inside)" stroke="${ink}" stroke-width="4"/>`,
    `<clipPath id="arch"><path d="${arch}"/></clipPath><g clip-path="url(#arch)">${placed(22, 84, 0.25, keeper)}</g>`,
    placed(166, 212, 0.72, sign('beer-stein', 100, '#f0b04a')),
    placed(18, 228, 0.62, sign('medal', 100, '#ffc860')),
    beam('M0 280H240V338H0Z', '#a5713f', [-4, -6]),
    beam('M-4 274H244V292H-4Z', '#c89058', [-3, -4]),
  ].join('');
}

/** A sheet on a board ↔ */
function card(paper: string, rim: string): string {
  return `<rect x="2" y="2" width="68" height="68" rx="16" fill="${rim}" stroke="${ink}" stroke-width="3"/>
    <rect x="8" y="8" width="56" height="56" rx="10" fill="${paper}" stroke="${mix(rim, '#000000', 0.3)}" stroke-width="2"/>`;
}

/** Room for one more on the road */
function squadPlace(): string {
  return `<circle cx="66" cy="66" r="56" fill="#5c3a20" fill-opacity=".6" stroke="#fff6dc" stroke-width="5"
    stroke-dasharray="16 11" stroke-linecap="round"/>`;
}

function mark(colour: string, light: string): string {
  return `<circle cx="21" cy="21" r="18" fill="${colour}" stroke="${ink}" stroke-width="3.500"/>
    <path d="M10 19Q12 10 21 9" fill="none" stroke="${light}" stroke-width="4" stroke-linecap="round"/>`;
}

/** Wax with a commission's grade. */
function seal(letter: string, colour: string): string {
  const shapes: Record<string, string> = {
    S: 'M9.500 2.400Q8 0 5 0Q.5 0 .5 3.600Q.5 6.600 5 7Q10 7.400 10 10.600Q10 14 5 14Q1.500 14 0 11.400',
    A: 'M0 14L5 0L10 14M2 9H8',
    B: 'M0 7H5Q9 7 9 3.500T5 0H0V14H5Q10 14 10 10.500T5 7',
    C: 'M9.600 2.600Q8 0 5.400 0Q0 0 0 7T5.400 14Q8.400 14 10 11.200',
    D: 'M0 0H4Q10 0 10 7T4 14H0Z',
  };
  const drops = Array.from({ length: 12 }, (_, i) => {
    const at = (part: number, reach: number) =>
      `${50 + Math.cos((part * Math.PI) / 6) * reach} ${50 + Math.sin((part * Math.PI) / 6) * reach}`;
    return `Q${at(i + 0.5, i % 3 ? 51 : 55)} ${at(i + 1, 44)}`;
  });
  const written = placed(
    34,
    27,
    3.2,
    line(shapes[letter]!, 5.4, mix(colour, '#1a1030', 0.75)) + line(shapes[letter]!, 2.8, '#fff6dc'),
  );
  return `${beam(`M94 50${drops.join('')}Z`, colour)}
    <circle cx="50" cy="50" r="33" fill="${mix(colour, '#1a1030', 0.25)}" stroke="${mix(colour, '#ffffff', 0.4)}"
    stroke-width="3"/>${written}`;
}

/** From the hall, out of sight at the lower left, to where the work is: there stands what the commission is about. */
function journey(): string {
  const road =
    'M-30 590C40 590 50 520 130 528S250 560 346 544S470 500 560 516C720 540 720 330 572 336S460 368 356 354S240 318 140 330C-20 350 10 180 150 200C260 216 320 232 420 200';
  return [
    '<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#7cc0e4"/><stop offset="1" stop-color="#fbf0cd"/></linearGradient>',
    '<rect width="702" height="160" fill="url(#sky)"/>',
    mountain(90, 122, 210, 90, '#a39bb4'),
    mountain(250, 122, 180, 66, '#b0a8be'),
    mountain(640, 122, 220, 98, '#938aa6'),
    hill(540, 150, 460, 56, '#98bc64'),
    meadow('M0 112Q180 84 360 124T702 128V640H0Z'),
    line(road, 78, '#5f8640'),
    line(road, 68, '#c9a468'),
    line(road, 52, '#e6cb90'),
    `<path d="${road}" fill="none" stroke="#c09a62" stroke-width="4" stroke-dasharray="12 34"/>`,
    standing([
      ['oak', 40, 190, 58],
      ['pine', 300, 172, 50],
      ['pineDark', 610, 190, 74],
      ['pineDark', 664, 214, 84],
      ['oakLight', 250, 268, 48],
      ['rock', 520, 262, 34],
      ['mill', 246, 452, 74],
      ['haystack', 420, 448, 36],
      ['sheep', 474, 432, 26],
      ['house', 40, 456, 82],
      ['oak', 676, 440, 60],
      ['pine', 664, 622, 78],
      ['oakLight', 230, 626, 46],
      ['goose', 450, 622, 30],
    ]),
  ].join('');
}

function meadow(shape: string): string {
  return `${clouds('deep', '.0075', 4, 12, '0 0 0 0 .29 0 0 0 0 .5 0 0 0 0 .3 2.900 0 0 0 -1.150')}
    ${clouds('lit', '.013', 4, 7, '0 0 0 0 .76 0 0 0 0 .84 0 0 0 0 .5 2.900 0 0 0 -1.300')}
    <clipPath id="meadow"><path d="${shape}"/></clipPath>
    <g clip-path="url(#meadow)"><rect width="702" height="640" fill="#88b45f"/>
    ${through('deep', 702, 640, 0.42)}${through('lit', 702, 640, 0.5)}</g>
    <path d="${shape}" fill="none" stroke="#2a2118" stroke-width="2.500"/>`;
}
