/** The goblin's stall with his lottery, the theatre that the dark-gold mall is, and the captain's deck. */
import { beam, dab, eyes, flat, limb, line, placed, solid, turned } from './brush';
import { icon, mix, type Picture, palette, picture, sign } from './draw';
import { floorboards } from './panoramas';
import { bust } from './people';
import { boat } from './road';
import { coin, gem, ingot } from './signs';

const ink = palette.outline;
const gold = '#f0bc54';
const WIDE = 2400;
const HIGH = 1334;
const AWNING = 'M0 -4H75V84Q75 120 37.500 120Q0 120 0 84Z';

/** The shops of those who want gold and diamonds */
export const stalls: Record<string, Picture> = {
  stall: picture(750, 560, stall(), { density: 1 }),
  deck: picture(750, 560, deck(750, 560), { density: 1 }),
  /** How both go on at the sides of a tablet, tiled */
  stallSide: picture(150, 560, wall('#6e4630', 560, 150) + strip(0, '#c8443a') + strip(1, '#f8ecd0'), { density: 1 }),
  deckSide: picture(150, 560, deck(150, 560, false), { density: 1 }),
  lottery: picture(64, 64, sign('card-random', 64, '#8fc04a')),
  /** What can be had for an ad */
  wareAd: picture(222, 276, ware('#dff2ff', '#a8d8f4', '#3f8fc8')),
  lotBack: picture(216, 272, lotBack()),
  /** Prize 1 to 5, in the colours of `UI/prize…` */
  ...Object.fromEntries(
    ['#ff6a4a', '#ffb040', '#b070ff', '#4aa8ff', '#78c850'].map((colour, i) => [
      `lot${i + 1}`,
      picture(216, 272, lot(colour, '#fbf0d6')),
    ]),
  ),
};

/** Who keeps them, as `force/…` */
export const shopkeepers: Record<string, Picture> = {
  10011: picture(800, 800, placed(62, 118, 0.86, trader()), { density: 0.75 }),
  captain: picture(800, 800, captain(), { density: 0.75 }),
};

/** What real money would buy: six heaps of diamonds, and six gifts */
export const recharge: Record<string, Picture> = Object.fromEntries(
  ['#e8604a', '#6fae4a', '#9a62d0', '#4f8fd0', '#e0a03a', '#4fa8a0'].flatMap((colour, i) => [
    [`diamonds${i + 1}`, picture(160, 140, gems(i + 1))],
    [`gift${i + 1}`, picture(140, 140, sign('present', 140, colour))],
  ]),
);

/** What is behind the shops in wide windows */
export const shopRooms: Record<string, Picture> = {
  stall: picture(WIDE, HIGH, wideStall(), { density: 1 }),
  deck: picture(WIDE, HIGH, deck(WIDE, HIGH), { density: 1 }),
  theatre: picture(WIDE, HIGH, wideTheatre(), { density: 1 }),
};

export const theatre: Record<string, Picture> = {
  theatreAwning: picture(750, 130, awning()),
  velvet: picture(750, 1600, cloth(750, 1600), { density: 0.6 }),
  monthCard: picture(560, 190, monthCard('#c8503c', 'calendar')),
  foreverCard: picture(560, 190, monthCard('#3f6fa8', 'infinity')),
  bulbs: picture(220, 170, bulbs()),
  cord: picture(12, 80, line('M6 -4V84', 11, ink) + line('M6 -4V84', 5, gold)),
  shopSign: picture(100, 83, shopSign(), { border: [26, 26, 26, 26] }),
  stage: picture(710, 400, stage()),
  stageLamp: picture(22, 22, `<circle cx="11" cy="11" r="8.500" fill="#fff2c8" stroke="${ink}" stroke-width="3"/>`),
  curtains: picture(710, 400, curtains(true)),
  curtainsShut: picture(710, 400, curtains(false)),
  '9903_1': picture(76, 76, heap()),
  ...Object.fromEntries([1, 2, 3, 4, 5, 6].map((rows) => [`darkGold${rows}`, picture(150, 130, ingots(rows))])),
  /** Backgrounds by type: 1 to 3, all others, spring */
  ...Object.fromEntries(
    ['#4f8fd0', '#5fa04a', '#9a62d0', '#c08a4a', '#d8503c'].map((colour, i) => [`bundle${i + 1}`, bundle(colour)]),
  ),
  fresh: picture(96, 64, fresh()),
  box: picture(226, 346, box(true)),
  boxShut: picture(226, 346, box(false)),
  boxRail: picture(226, 112, railing()),
  cornice: picture(100, 64, cornice(), { border: [10, 0, 10, 0] }),
  step: picture(120, 48, step(), { border: [20, 10, 20, 10] }),
};

/** `force/10011`, who keeps the shop: one gold tooth, and a price on his hat. Feet at the counter's edge. */
function trader(): string {
  const skin = '#93bf4c';
  const inner = mix(skin, '#d8604a', 0.45);
  return [
    limb('M70 800Q80 640 270 610H500Q700 640 730 800Z', '#7a3f68'),
    limb('M300 610L385 800L470 610Q384 660 300 610Z', '#f4e4c0', [-10, -10]),
    limb('M200 640Q280 590 330 612L372 800H300Q290 700 200 640Z', '#e0a83a', [-8, -10]),
    limb('M566 640Q490 590 440 612L398 800H470Q480 700 566 640Z', '#e0a83a', [-8, -10]),
    limb('M190 400Q80 300 -60 330Q0 500 190 530Z', skin),
    dab('M160 424Q80 360 0 370Q50 470 166 492Z', inner),
    limb('M584 400Q690 290 840 310Q790 490 596 530Z', skin),
    dab('M614 424Q700 350 780 352Q730 460 616 492Z', inner),
    line('M-48 440a38 38 0 1 1 76 0a38 38 0 1 1 -76 0Z', 30),
    line('M-48 440a38 38 0 1 1 76 0a38 38 0 1 1 -76 0Z', 13, '#ffcf4a'),
    limb('M150 430Q140 240 380 226Q630 236 626 430Q640 560 530 636Q450 690 350 680Q170 640 150 430Z', skin),
    flat('M240 560Q390 640 560 520Q560 640 420 654Q280 660 240 560Z', '#6e1c2c', 9),
    flat('M286 582L300 616L330 600ZM352 606L372 640L396 610ZM486 574L510 604L530 548Z', '#fffaf0', 6),
    flat('M418 604L440 646L466 588Z', '#ffcf3a', 6),
    eyes('sly', 384, 426, 1),
    limb('M330 450Q210 460 96 566Q150 640 306 590Q388 560 376 490Z', mix(skin, '#e08a5a', 0.22), [-10, -16]),
    hat(),
    limb('M34 800Q26 740 62 736Q76 716 96 732Q120 718 132 740Q166 750 154 800Z', skin, [-8, -10]),
    flat('M50 616H142L179 662L96 754L13 662Z', '#6cd0f8', 9),
    dab('M50 620L66 662H126L142 620ZM20 662H66L96 748Z', '#c4f0ff'),
  ].join('');
}

function hat(): string {
  return [
    limb('M224 270Q250 130 200 -10Q370 -70 560 -20Q520 130 560 270Q390 210 224 270Z', '#4a3a78', [-20, -16]),
    limb('M226 196Q390 140 548 196L560 272Q390 210 222 272Z', '#e2553c', [-8, -10]),
    limb('M96 300Q380 190 680 300Q690 348 640 346Q380 270 140 346Q88 346 96 300Z', '#4a3a78', [-12, -12]),
    turned(
      12,
      520,
      130,
      limb('M470 96L500 70H590V190H500L470 164Z', '#fff0c4', [-8, -8]) +
        line('M520 160L566 100M522 110h.1M562 150h.1', 12, '#c8402c'),
    ),
  ].join('');
}

/** In command of a ship that always has room for one more. */
function captain(): string {
  const man = bust({
    seed: 'The captain',
    clothes: 'cloak',
    colour: '#2f4a78',
    skin: '#d89a6a',
    hair: 'long16',
    hairColour: '#3a2a2a',
    beard: true,
  });
  return [
    man,
    limb('M120 250Q90 120 210 96Q380 10 540 92Q680 110 650 250Q400 150 120 250Z', '#24365c', [-16, -14]),
    line('M124 246Q400 148 646 246', 26),
    line('M124 246Q400 148 646 246', 12, '#f0c050'),
    icon('anchor', 385, 134, 92, '#f0c050'),
    limb('M430 640L640 590L650 640L470 690Z', '#c88a4a', [-6, -8]),
    flat('M640 576L712 560L724 640L652 652Z', '#f4e4c0', 8),
  ].join('');
}

/** The rail of his ship, and the sea that waits behind it. */
function deck(width: number, height: number, isBusy = true): string {
  const sea = height * 0.5;
  const rail = Math.min(height - 80, sea + 260);
  const each = (gap: number, draw: (x: number, i: number) => string) =>
    Array.from({ length: Math.ceil(width / gap) + 1 }, (_, i) => draw(i * gap, i)).join('');
  return [
    '<linearGradient id="air" x2="0" y2="1"><stop stop-color="#5fa8d8"/><stop offset="1" stop-color="#fbe8bc"/></linearGradient>',
    `<rect width="${width}" height="${sea + 4}" fill="url(#air)"/>`,
    isBusy ? each(430, (x, i) => placed(x + 60, 90 + (i % 3) * 44, 1 + (i % 2) * 0.4, cloud())) : '',
    `<linearGradient id="sea" x2="0" y2="1"><stop stop-color="#4fa4c4"/><stop offset="1" stop-color="#2c6f98"/></linearGradient>`,
    `<rect x="-6" y="${sea}" width="${width + 12}" height="${height - sea}" fill="url(#sea)" stroke="${ink}" stroke-width="3"/>`,
    each(150, (x, i) => line(`M${x} ${sea + 30 + (i % 4) * 26}q12 -7 24 0t24 0`, 3, '#c4e8ee')),
    isBusy ? each(480, (x, i) => placed(x + 110, sea + 14 + (i % 2) * 24, 1.1 + (i % 2) * 0.5, boat())) : '',
    each(150, (x) => beam(`M${x} ${rail - 108}H${x + 26}V${rail}H${x}Z`, '#a5713f')),
    beam(`M-6 ${rail - 132}H${width + 6}V${rail - 102}H-6Z`, '#c08a50'),
    `<rect y="${rail}" width="${width}" height="${height - rail}" fill="#7a4f30"/>`,
    each(75, (x, i) => dab(`M${x} ${rail}h75v${height - rail}h-75Z`, i % 2 ? '#8a5a38' : '#7a4f30')),
    each(75, (x) => line(`M${x} ${rail}V${height}`, 3, '#4a2e1a')),
    line(`M0 ${rail}H${width}`, 5, ink),
  ].join('');
}

function cloud(): string {
  return dab('M0 40a26 26 0 0 1 40 -26a34 34 0 0 1 62 -4a24 24 0 0 1 38 22q4 10 -4 10H8Q0 42 0 40Z', '#ffffff', 0.85);
}

/** The stall goes on to both sides of its keeper. */
function wideStall(): string {
  const wares: [name: string, colour: string, x: number, y: number, size: number][] = [
    ['crystal-ball', '#a87ae8', 70, 330, 84],
    ['round-bottom-flask', '#6fd08a', 150, 330, 72],
    ['candle-skull', '#efe4cc', 70, 560, 88],
    ['teapot', '#e8745a', 150, 566, 70],
    ['magic-lamp', '#f0b848', 640, 560, 84],
    ['viking-helmet', '#c4ccd8', 730, 556, 88],
  ];
  const strips = Array.from({ length: WIDE / 75 }, (_, i) => strip(i, i % 2 ? '#f8ecd0' : '#c8443a'));
  return [
    wall('#6e4630', HIGH, WIDE),
    light(400, 560, 620),
    light(1500, 500, 900),
    shelf(-4, 370, 210),
    shelf(-4, 604, 210),
    shelf(590, 604, 200),
    ...wares.map(([name, colour, x, y, size]) =>
      placed(x - size / 2, y - size / 2, size / 100, sign(name, 100, colour)),
    ),
    beam(`M-6 1120H${WIDE + 6}V1150H-6Z`, '#b8824a'),
    `<rect y="1150" width="${WIDE}" height="190" fill="#3a2416"/>`,
    ...strips,
  ].join('');
}

/** Velvet walls, bulbs and the awning over the entrance */
function wideTheatre(): string {
  const strips = Array.from({ length: WIDE / 75 }, (_, i) =>
    placed(i * 75, 0, 1, beam(AWNING, i % 2 ? '#f8ecd0' : '#3f78c0')),
  );
  return cloth(WIDE, HIGH) + strips.join('') + floorboards();
}

function strip(i: number, colour: string): string {
  return placed(i * 75, 0, 1, beam('M0 0H75V64Q75 98 37.500 98Q0 98 0 64Z', colour));
}

function shelf(x: number, y: number, width: number): string {
  return (
    dab(`M${x} ${y + 16}H${x + width}V${y + 34}H${x}Z`, '#120a06', 0.35) +
    beam(`M${x} ${y}H${x + width}V${y + 16}H${x}Z`)
  );
}

/** A card of the store, as `UI/sheet` but in another colour */
function ware(top: string, bottom: string, rim: string): string {
  return `<linearGradient id="face" x2="0" y2="1"><stop stop-color="${top}"/><stop offset="1" stop-color="${bottom}"/></linearGradient>
    <rect x="1.500" y="1.500" width="219" height="273" rx="12" fill="url(#face)" stroke="${rim}" stroke-width="3"/>`;
}

/** An awning, and shelves with his grandfather's things. */
function stall(): string {
  const wares: [name: string, colour: string, x: number, y: number, size: number][] = [
    ['crystal-ball', '#a87ae8', 46, 214, 76],
    ['round-bottom-flask', '#6fd08a', 116, 214, 66],
    ['candle-skull', '#efe4cc', 40, 356, 80],
    ['teapot', '#e8745a', 108, 364, 62],
    ['magic-lamp', '#f0b848', 540, 360, 80],
    ['viking-helmet', '#c4ccd8', 626, 358, 84],
    ['secret-book', '#c8503c', 706, 356, 72],
  ];
  const awning = Array.from({ length: 10 }, (_, i) => strip(i, i % 2 ? '#f8ecd0' : '#c8443a'));
  return [
    wall('#6e4630', 560),
    light(375, 300, 375),
    shelf(5, 250, 150),
    shelf(5, 396, 142),
    shelf(484, 396, 261),
    ...wares.map(([name, colour, x, y, size]) =>
      placed(x - size / 2, y - size / 2, size / 100, sign(name, 100, colour)),
    ),
    ...awning,
  ].join('');
}

/** A card of the lottery: on its face lie the prize's ribbon and the prize. */
function lot(rim: string, face: string): string {
  return `${beam('M20 3H196Q213 3 213 20V252Q213 269 196 269H20Q3 269 3 252V20Q3 3 20 3Z', rim)}
    <rect x="13" y="13" width="190" height="246" rx="10" fill="${face}" stroke="${ink}" stroke-width="3"/>`;
}

function lotBack(): string {
  const coin = (y: number, radius: number, colour: string) =>
    `<circle cx="108" cy="${y}" r="${radius}" fill="${colour}" stroke="${ink}" stroke-width="3.500"/>`;
  return `${lot('#e0a83a', '#3f7a4a')}
    ${line('M19 54L54 19M19 114L114 19M19 174L174 19M26 227L197 56M60 253L197 116M120 253L197 176', 9, '#5a9254')}
    <rect x="22" y="22" width="172" height="228" rx="6" fill="none" stroke="#f0c868" stroke-width="3"/>
    ${coin(113, 62, '#8f5612')}${coin(107, 62, '#f2b32e')}${coin(107, 50, '#ffd75e')}
    ${icon('goblin-head', 108, 106, 76, '#9a6414')}`;
}

function wall(colour: string, height: number, width = 750): string {
  const boards = Array.from({ length: width / 75 }, (_, i) =>
    solid(`M${i * 75} 0H${i * 75 + 75}V${height}H${i * 75}Z`, mix(colour, '#000000', 0.06 * (i % 2)), {
      light: [-3, 0],
      rim: 2,
      ink: mix(colour, palette.ink, 0.6),
    }),
  );
  return boards.join('');
}

/** Lamplight on a wall. */
function light(x: number, y: number, radius: number): string {
  return `<radialGradient id="lamp${x}"><stop stop-color="#ffd08a" stop-opacity=".7"/>
    <stop offset="1" stop-color="#ffb040" stop-opacity="0"/></radialGradient>
    <circle cx="${x}" cy="${y}" r="${radius}" fill="url(#lamp${x})"/>`;
}

/** A card for one bundle, its name in the upper band ↔ */
function bundle(colour: string): Picture {
  return picture(
    100,
    160,
    `${dab('M6 14H98V159H6Z', '#120a06', 0.4)}${beam('M16 3H84Q97 3 97 16V140Q97 153 84 153H16Q3 153 3 140V16Q3 3 16 3Z', colour, [-3, -4])}
    <path d="M11 50H89V138Q89 145 82 145H18Q11 145 11 138Z" fill="#fbf0d6" stroke="${ink}" stroke-width="2.500"/>`,
    { border: [24, 56, 24, 24] },
  );
}

/** Tiled in wide windows */
function awning(): string {
  return Array.from({ length: 10 }, (_, i) => placed(i * 75, 0, 1, beam(AWNING, i % 2 ? '#f8ecd0' : '#3f78c0'))).join(
    '',
  );
}

/** Hang at both sides of the signs, there mirrored. */
function bulbs(): string {
  const lamp = (x: number, y: number, colour: string) =>
    `<circle cx="${x}" cy="${y + 14}" r="30" fill="url(#bulb)"/>` +
    placed(
      x,
      y,
      1,
      beam('M-7 -6H7V4H-7Z', '#7a4f2c', [-1, -1]) + beam('M-8 4Q-17 14 -9 25Q0 33 9 25Q17 14 8 4Z', colour, [-3, -4]),
    );
  const first = 'M-6 6Q40 96 120 84T226 -6';
  const second = 'M-6 88Q44 160 112 126T200 20';
  return [
    '<radialGradient id="bulb"><stop stop-color="#ffe9a0" stop-opacity=".8"/><stop offset="1" stop-color="#ffc050" stop-opacity="0"/></radialGradient>',
    line(`${first}${second}`, 5, ink),
    lamp(24, 46, '#ffd25a'),
    lamp(74, 78, '#ff8a6a'),
    lamp(128, 82, '#8fd8f0'),
    lamp(178, 50, '#ffd25a'),
    lamp(36, 124, '#a8e07a'),
    lamp(96, 134, '#ffd25a'),
  ].join('');
}

/** Hangs from the awning by two `cord`s and takes the colour of its state ↔ */
function shopSign(): string {
  return [
    beam('M16 3H84L97 16V64L84 79H16L3 64V16Z', '#fff6e0', [-4, -5]),
    '<path d="M19 11H81L89 19V61L81 69H19L11 61V19Z" fill="none" stroke="#d9b070" stroke-width="2.500"/>',
  ].join('');
}

/** One bundle at a time has its performance. */
function stage(): string {
  return [
    '<radialGradient id="air" cy=".5" r=".7"><stop stop-color="#6a4fa0"/><stop offset="1" stop-color="#1c1640"/></radialGradient>',
    beam('M20 4H690Q706 4 706 20V380Q706 396 690 396H20Q4 396 4 380V20Q4 4 20 4Z', '#d8a04a', [-4, -5]),
    `<rect x="22" y="24" width="666" height="354" fill="url(#air)" stroke="${ink}" stroke-width="4"/>`,
    dab('M300 24H410L560 330H150Z', '#fff2b8', 0.22),
    beam('M22 306H688V378H22Z', '#a8683a', [0, 6]),
    line('M150 310L110 376M262 310L246 376M355 310V376M448 310L464 376M560 310L600 376', 3, '#6b3f20'),
    '<ellipse cx="355" cy="330" rx="190" ry="26" fill="#fff0b0" fill-opacity=".45"/>',
  ].join('');
}

/** They hang before whatever plays, and stay. After the last piece they are closed. */
function curtains(isOpen: boolean): string {
  const drape = isOpen
    ? beam('M22 30H190Q170 190 92 262Q80 320 96 372H22Z', '#c8383a', [-12, -4]) +
      line('M52 34V368M86 34Q90 180 62 280M122 34Q120 160 78 262M158 34Q146 130 100 226', 5, '#7a1c24') +
      line('M74 262Q92 274 104 254', 12, ink) +
      line('M74 262Q92 274 104 254', 6, gold)
    : beam('M22 30H358V372H22Z', '#c8383a', [-12, -4]) +
      line('M60 34V368M104 34V368M148 34V368M192 34V368M236 34V368M280 34V368M324 34V368', 5, '#7a1c24');
  const lamps = [48, 92, 618, 662].map((x) =>
    placed(x, 374, 1, `<circle r="20" fill="url(#foot)"/>${beam('M-12 10Q-12 -10 0 -10T12 10Z', '#ffe08a', [-2, -2])}`),
  );
  const swags = Array.from({ length: 6 }, (_, i) =>
    placed(22 + i * 111, 26, 1, beam('M0 0H111Q104 60 55.500 62Q7 60 0 0Z', i % 2 ? '#d8484a' : '#c8383a', [-5, -6])),
  );
  return [
    '<radialGradient id="foot"><stop stop-color="#fff0a8"/><stop offset="1" stop-color="#ffb840" stop-opacity="0"/></radialGradient>',
    drape,
    `<g transform="translate(710 0) scale(-1 1)">${drape}</g>`,
    ...swags,
    ...lamps,
  ].join('');
}

function gems(count: number): string {
  const places = [
    [80, 74],
    [46, 96],
    [114, 96],
    [80, 106],
    [54, 60],
    [108, 60],
  ];
  const size = count === 1 ? 2.6 : 1.9;
  return places
    .slice(0, count)
    .sort((a, b) => a[1] - b[1])
    .map(([x, y]) => placed(x, y, size, gem()))
    .join('');
}

/** Stacked higher for each pack */
function ingots(rows: number): string {
  const wide = Math.ceil(rows / 2) + 1;
  const high = Math.floor(rows / 2) + 1;
  const size = 3.4 / Math.max(wide, high + 0.6);
  const stack = Array.from({ length: high }, (_, row) =>
    Array.from({ length: Math.max(1, wide - row) }, (_, i) => {
      const x = 75 + (i - (wide - row - 1) / 2) * 38 * size;
      return placed(x, 112 - 14 * size - row * 22 * size, size, ingot());
    }).join(''),
  );
  return stack.join('');
}

/** A heap of gold, larger than the coin that stands for it elsewhere */
function heap(): string {
  const coins = [
    [12, 58],
    [30, 60],
    [48, 60],
    [64, 57],
    [22, 46],
    [40, 47],
    [56, 45],
    [32, 34],
    [48, 33],
    [40, 22],
  ];
  return coins.map(([x, y]) => placed(x, y, 0.56, coin())).join('');
}

/** A box of the theatre. Who sits there can be had; then the curtain falls. */
function box(isOpen: boolean): string {
  const drape = 'M20 262V110Q24 30 96 22Q84 110 40 160L34 262Z';
  return [
    '<radialGradient id="seat" cy=".5" r=".75"><stop stop-color="#ffd07a"/><stop offset="1" stop-color="#7a3428"/></radialGradient>',
    beam('M4 344V108Q10 6 113 4Q216 6 222 108V344Z', '#d8a04a', [-5, -5]),
    `<path d="M20 264V110Q26 22 113 20Q200 22 206 110V264Z" fill="url(#seat)" stroke="${ink}" stroke-width="4"/>`,
    isOpen
      ? beam(drape, '#c8383a', [-6, -4]) +
        `<g transform="translate(226 0) scale(-1 1)">${beam(drape, '#b02c34', [6, -4])}</g>`
      : beam('M20 262V110Q24 22 113 20Q202 22 206 110V262Z', '#b8343a', [-8, -6]) +
        line('M50 60V258M82 30V258M113 22V258M144 30V258M176 60V258', 5, '#7a1c24'),
  ].join('');
}

/** Its rail, before whoever sits there; bears name and price. */
function railing(): string {
  return [
    beam('M2 2H224V18H2Z', '#fbeecb', [-3, -4]),
    beam('M8 18H218V110H8Z', '#7a2430', [-4, -5]),
    line('M18 28H208V100H18Z', 3, gold),
  ].join('');
}

/** The theatre's walls */
function cloth(width: number, height: number): string {
  return `<pattern id="cloth" width="150" height="200" patternUnits="userSpaceOnUse">${velvet()}</pattern>
    <rect width="${width}" height="${height}" fill="url(#cloth)"/>`;
}

function velvet(): string {
  const diamonds = [0, 75, 150].flatMap((x) =>
    [0, 100, 200].map((y) => `M${x} ${y - 40}L${x + 26} ${y}L${x} ${y + 40}L${x - 26} ${y}Z`),
  );
  const between = [37.5, 112.5].flatMap((x) =>
    [50, 150].map((y) => `M${x} ${y - 40}L${x + 26} ${y}L${x} ${y + 40}L${x - 26} ${y}Z`),
  );
  return `<rect width="150" height="200" fill="#54202e"/>${dab(diamonds.join(''), '#642a38')}${dab(between.join(''), '#4a1a28')}`;
}

/** Tells a zone's discount; takes the colour of its step. ↔ */
function step(): string {
  return solid('M3 3H117L108 24L117 45H3L12 24Z', '#ffffff', { light: [-3, -4], rim: 3.5, ink, shade: 0.2 });
}

/** Between the floors of the theatre. ↔ */
function cornice(): string {
  return (
    beam('M-4 3H104V20H-4Z', '#f0c060', [0, -5]) +
    beam('M-4 20H104V52H-4Z', '#8a5a2c', [0, -4]) +
    beam('M-4 52H104V62H-4Z', '#d8a04a', [0, -3])
  );
}

/** Nobody has seen this yet. */
function fresh(): string {
  const points = Array.from({ length: 24 }, (_, i) => {
    const [angle, reach] = [(i * Math.PI) / 12, i % 2 ? 0.76 : 1];
    return `${48 + 45 * reach * Math.cos(angle)} ${32 + 29 * reach * Math.sin(angle)}`;
  });
  return (
    beam(`M${points.join('L')}Z`, '#ffd23e', [-2, -3]) +
    line('M24 40V24L35 40V24M42 24V40M42 24H52M42 32H50M42 40H52M58 24L62 40L67 28L72 40L76 24', 4.5, '#a8281c')
  );
}

/** Stamped anew each day. */
function monthCard(colour: string, shape: string): string {
  return [
    dab('M16 30H552V190H16Z', '#120a06', 0.3),
    beam('M24 8H536Q552 8 552 24V160Q552 176 536 176H24Q8 176 8 160V24Q8 8 24 8Z', '#fbeecb', [-4, -5]),
    beam('M24 8H156V176H24Q8 176 8 160V24Q8 8 24 8Z', colour, [-4, -5]),
    line('M176 26H534V158H176Z', 3, '#d9a45b'),
    line('M156 14V170', 4, '#fbeecb'),
    placed(34, 44, 0.96, sign(shape, 100, '#ffe2a0')),
  ].join('');
}
