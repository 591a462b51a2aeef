/** The hall of the dwarf king, and the doors behind which he tries whoever comes. */
import type { Tables } from '../../src/core/tables';
import { dab, eyes, ink, line, placed, solid, twice } from './brush';
import { fade, mix, type Picture, picture, rect, sign } from './draw';
import { clouds, evenEnds, through } from './textures';
import { lookOf } from './words';

const skin = '#d8946c';
const beard = '#c25a2a';

/** Of his shoulders, which reach beyond a phone's edges */
const KING = 990;

export const trial: Record<string, Picture> = {
  /** Repeats to both sides */
  trialHall: picture(750, 1624, hall(), { density: 1 }),
  /** In front of his furnace; his beard flows down behind the doors */
  dwarfKing: picture(KING, 1624, `<g transform="translate(${(KING - 750) / 2} 62)">${throne()}</g>`, { density: 1 }),
  /** Over both: it is dark at his feet. */
  trialDusk: picture(
    16,
    812,
    `<linearGradient id="dusk" x2="0" y2="1"><stop offset=".42" stop-color="#1a0e1a" stop-opacity="0"/>
    <stop offset=".9" stop-color="#1a0e1a" stop-opacity=".8"/></linearGradient><rect width="16" height="812" fill="url(#dusk)"/>`,
    { density: 1, border: [4, 0, 4, 0] },
  ),
  /** Lies over the tablet's upper edge, one at each end */
  fist: picture(150, 110, fist()),
  tablet: picture(160, 120, tablet(), { border: [50, 40, 50, 40] }),
  doorChosen: picture(344, 596, doorLight(), { density: 1 }),
  /** Under the runes that a room may drop */
  runeLedge: picture(236, 96, runeLedge()),
};

/** A door for each room, with what its name tells of. Those of a layer show together. */
export function trialRooms(rows: Tables['RuneGates']): Record<string, Picture> {
  return Object.fromEntries(
    Object.entries(rows).map(([id, { Name, Icon }]) => {
      const sheet = `trial${id.slice(0, -2)}`;
      return [Icon, { ...door(...lookOf(id, Name)), density: 1.5, sheet }];
    }),
  );
}

function bold(path: string, colour: string, light: [number, number] = [-9, -8]): string {
  return solid(path, colour, { light, rim: 6, ink, shade: 0.34 });
}

function hall(): string {
  const slabs = Array.from({ length: 17 }, (_, i) => 32 + i * 96).map(
    (y, i) => `M0 ${y}H750M${i % 2 ? 120 : 250} ${y}v96M${i % 2 ? 420 : 560} ${y}v96`,
  );
  return `${fade('stone', '#5c4654', '#241a26')}${clouds('soot', '.01 .02', 4, 3, '0 0 0 0 .05 0 0 0 0 .02 0 0 0 0 .05 2.2 0 0 0 -1')}
    ${evenEnds(750, 1624)}<rect width="750" height="1624" fill="url(#stone)"/>
    <g mask="url(#even)">${through('soot', 750, 1624, 0.6)}</g>${line(slabs.join(''), 5, '#1a121c')}`;
}

function throne(): string {
  return [
    `<radialGradient id="fire" gradientUnits="userSpaceOnUse" cx="375" cy="270" r="390"><stop stop-color="#fff0a0"/>
    <stop offset=".25" stop-color="#ffb03a"/><stop offset=".6" stop-color="#d8502a"/><stop offset="1" stop-color="#6a1c24"/></radialGradient>
    <radialGradient id="warmth"><stop stop-color="#ff8a3a" stop-opacity=".55"/><stop offset="1" stop-color="#ff6a2a" stop-opacity="0"/></radialGradient>
    <ellipse cx="375" cy="330" rx="495" ry="560" fill="url(#warmth)"/>`,
    // The mouth of the furnace
    bold('M96 700V300Q104 60 375 52Q646 60 654 300V700Z', '#6a5a68', [-6, -10]),
    `<path d="M134 700V306Q144 98 375 92Q606 98 616 306V700Z" fill="url(#fire)" stroke="${ink}" stroke-width="6"/>`,
    line(
      'M98 330L134 334M104 232L142 250M146 140L176 168M236 78L252 110M375 54V92M514 78L498 110M604 140L574 168M646 232L608 250M652 330L616 334',
      5,
      ink,
    ),
    twice(flames()),
    twice(pillar()),
    king(),
  ].join('');
}

function flames(): string {
  return [
    dab('M140 520Q120 420 168 360Q170 400 190 410Q184 320 232 250Q236 320 262 350Q280 420 250 520Z', '#ff8a2a', 0.85),
    dab('M160 520Q150 450 186 410Q190 440 206 450Q206 390 232 340Q246 420 236 520Z', '#ffe070', 0.9),
  ].join('');
}

/** Its runes glow in the dark. */
function pillar(): string {
  const runes = [
    'M46 250V320M46 256L72 276M46 286L72 266',
    'M44 372L72 408L44 444M72 372V444',
    'M58 496V566M40 516L58 496L76 516M42 566H74',
  ];
  return [
    bold('M14 120H102V690H14Z', '#6f6274', [-12, 0]),
    bold('M0 92H116V140H0ZM0 640H116V700H0Z', '#85788a', [-8, -8]),
    line(runes.join(''), 15, '#1a2a44'),
    line(runes.join(''), 7, '#7fe8ff'),
  ].join('');
}

/** He has asked this question before. */
function king(): string {
  const side = [
    // Armour and fur
    bold('M-108 1640V720Q-90 452 130 432Q220 430 270 470L300 1640Z', '#56688c', [-12, -10]),
    line('M-82 1640V770Q-70 510 142 486Q190 476 236 494', 12, ink) +
      line('M-82 1640V770Q-70 510 142 486Q190 476 236 494', 6, '#f4b83c'),
    bold(
      'M116 470Q96 440 128 420Q124 384 166 384Q182 350 222 366L280 400L296 520Q262 536 244 512Q212 528 196 500Q162 514 152 486Q124 494 116 470Z',
      '#e9dcc8',
    ),
  ].join('');
  const jewel = (x: number, y: number, size: number, colour: string) =>
    line(`M${x} ${y}h.1`, size + 8, ink) +
    line(`M${x} ${y}h.1`, size, colour) +
    line(`M${x - 4} ${y - 5}h.1`, size / 4, '#ffffff');
  const strands = 'M226 470Q196 580 206 760M276 470Q250 590 262 800M330 470Q316 600 322 800';
  const half = [
    bold('M258 262Q226 246 224 286Q228 326 264 322Z', skin, [-4, -5]),
    line('M232 326h.1', 24, ink) + line('M232 326h.1', 15, '#f4b83c'),
  ].join('');
  const moustache = 'M378 392Q330 362 276 384Q224 412 176 388Q164 380 156 388Q164 440 226 452Q316 462 378 418Z';
  return [
    twice(side),
    // The beard
    bold(
      'M254 300Q250 380 214 452Q158 560 160 720L150 1560H600L590 720Q592 560 536 452Q500 380 496 300Q470 420 375 420Q280 420 254 300Z',
      beard,
      [-14, -6],
    ),
    twice(line(strands, 6, '#8a3418')),
    line(
      'M232 1180Q224 1350 230 1540M300 1180Q296 1350 300 1540M375 1180V1540M450 1180Q454 1350 450 1540M518 1180Q526 1350 520 1540',
      6,
      '#8a3418',
    ),
    twice(line('M250 520Q228 610 234 740M304 520Q288 620 294 760', 5, '#e88a4a')),
    twice(half),
    bold('M256 222Q256 150 375 150Q494 150 494 222V330Q480 410 375 412Q270 410 256 330Z', skin),
    dab('M276 340Q300 322 318 344Q312 366 290 364ZM474 340Q450 322 432 344Q438 366 460 364Z', '#e8684a', 0.5),
    eyes('grim', 378, 288, 0.62),
    // Brows like hedges
    twice(
      bold(
        'M364 268Q352 232 306 230Q262 226 240 268Q232 288 242 300Q262 276 284 280Q300 266 322 274Q344 268 364 268Z',
        '#d8703a',
        [-4, -6],
      ),
    ),
    bold('M338 318Q326 352 344 368Q375 384 406 368Q424 352 412 318Q375 296 338 318Z', '#d0785a', [-6, -6]),
    twice(bold(moustache, mix(beard, '#ffb070', 0.22), [-6, -8])),
    twice(line('M340 396Q280 404 220 424M350 414Q300 430 250 438', 5, '#8a3418')),
    // The crown, forged in one go
    bold('M238 204L214 84L284 138L312 50L375 122L438 50L466 138L536 84L512 204Q375 160 238 204Z', '#ffc53c', [-10, -6]),
    bold('M232 198Q375 154 518 198L524 244Q375 200 226 244Z', '#f0a830', [-4, -7]),
    jewel(375, 192, 38, '#e8443a'),
    jewel(294, 203, 26, '#4fb4f0'),
    jewel(456, 203, 26, '#4fb4f0'),
    line('M214 84h.1M312 50h.1M438 50h.1M536 84h.1', 26, ink) +
      line('M214 84h.1M312 50h.1M438 50h.1M536 84h.1', 17, '#fff0a8'),
  ].join('');
}

function fist(): string {
  const finger = (x: number) => bold(`M${x} 14Q${x + 16} -2 ${x + 31} 14V74Q${x + 16} 92 ${x} 74Z`, skin, [-4, -4]);
  return [finger(6), finger(39), finger(72), finger(105), bold('M70 52H106V68H70Z', '#f4b83c', [-2, -3])].join('');
}

/** Stone, with room for a few carved lines */
function tablet(): string {
  return [
    bold('M8 14L150 8L154 104L6 110Z', '#b8aeb0', [-4, -8]),
    `<path d="M20 26L140 21L143 94L19 98Z" fill="none" stroke="#80747c" stroke-width="4"/>`,
  ].join('');
}

/** A lit room behind an arch of stone, and in it what its name tells of */
function door(shape: string, colour: string): Picture {
  const inner = 'M34 472V140Q38 36 114 32Q190 36 194 140V472Z';
  const joints =
    'M4 220H34M4 302H34M4 384H34M194 220H224M194 302H224M194 384H224M12 124L38 132M216 124L190 132M46 46L66 66M182 46L162 66M114 6V32';
  const dark = (part: number) => mix(colour, '#1a0c24', part);
  return picture(
    228,
    480,
    [
      bold('M4 476V136Q10 8 114 4Q218 8 224 136V476Z', '#a596a8', [-7, -8]),
      line(joints, 4, '#4a3e4c'),
      `<radialGradient id="room" gradientUnits="userSpaceOnUse" cx="114" cy="190" r="240">
      <stop stop-color="${mix(colour, '#ffffff', 0.65)}"/><stop offset=".4" stop-color="${colour}"/><stop offset="1" stop-color="${dark(0.75)}"/></radialGradient>
      <clipPath id="in"><path d="${inner}"/></clipPath><g clip-path="url(#in)"><path d="${inner}" fill="url(#room)"/>`,
      dab('M30 388L80 308H148L198 388V476H30Z', dark(0.5)),
      line(
        'M80 308V60M148 308V60M80 308H148M30 388L80 308M198 388L148 308M114 308V476M56 346H172M30 392H198',
        3,
        dark(0.7),
      ),
      dab('M92 20L36 320H192L136 20Z', '#ffffff', 0.22),
      `<ellipse cx="114" cy="326" rx="66" ry="15" fill="#140a1c" fill-opacity=".45"/></g>`,
      placed(36, 160, 1.56, sign(shape, 100, mix(colour, '#fff6e0', 0.62))),
      `<path d="${inner}" fill="none" stroke="${ink}" stroke-width="6"/>`,
    ].join(''),
  );
}

/** Around the door that the player has chosen */
function doorLight(): string {
  const arch = 'M62 534V194Q68 66 172 62Q276 66 282 194V534Z';
  return `<filter id="soft" x="-.3" y="-.3" width="1.6" height="1.6"><feGaussianBlur stdDeviation="17"/></filter>
    <path d="${arch}" fill="none" stroke="#ffb83a" stroke-width="44" filter="url(#soft)"/>
    <path d="${arch}" fill="none" stroke="#ffc84a" stroke-width="13" stroke-linejoin="round"/>
    <path d="${arch}" fill="none" stroke="#fff4b8" stroke-width="5" stroke-linejoin="round"/>`;
}

function runeLedge(): string {
  return [
    bold('M4 6H232V91H4Z', '#8a7c8e', [-3, -7]),
    rect(14, 15, 208, 62, 10, 'fill="#241a2a" stroke="#8a7c90" stroke-width="3"'),
  ].join('');
}
