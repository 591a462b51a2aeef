/** Tasks in the morning, and the shaft that the pass's experience digs. */
import { bold, dab, eyes, flat, limb, line, placed, solid, turned } from './brush';
import { fade, mix, type Picture, palette, picture, rect, slices } from './draw';
import { hill, mountain, standing } from './landmarks';
import { rays } from './shine';
import { clouds, through } from './textures';

/**
 * Draws as SVG markup the pictures of a tasks page and of a ladder shaft that runs down through
 * levels of soil. The tables and `pickaxePicture` call the drawing functions while the module
 * loads, and hand the text they return to `picture`, together with the size it was drawn for;
 * `sheet` alone makes its picture itself, through `slices`. The functions are hoisted, but `ink`
 * and `RUNG` are constants that they read, so both must stay above the tables. Within a drawing
 * the order of the shapes is the order of painting: what comes later covers what came before.
 */
const ink = palette.outline;
/** From one rung of the shaft's ladder to the next */
const RUNG = 34;

/** A signpost before the village, whose boards are the buttons */
export const tasks: Record<string, Picture> = {
  dawn: picture(750, 500, dawn(), { density: 1 }),
  rooster: picture(840, 800, rooster(), { density: 1 }),
  post: picture(60, 420, post()),
  postSign: picture(290, 100, postSign('#b87f48', '#fff4dc')),
  postSignRed: picture(290, 100, postSign('#d8483a', '#ffd88a')),
  // Rows that can be claimed, and those of the spring; all others are `UI/panel`
  taskReady: sheet('#fff0b8', '#ffcf62', '#fffbe0'),
  taskSpring: sheet('#8e2a2c', '#661a22', '#e8a850'),
  taskSpringReady: sheet('#d8402e', '#a82424', '#ffe28a'),
};

/** Stands for the pass's experience wherever it is counted, and for tasks */
export const pickaxePicture = picture(100, 100, pickaxe());

/**
 * The sizes here repeat what the functions have as plain numbers in their paths, so a new size
 * needs new paths as well. Where one function serves several entries, they differ in colour, and
 * for the lit shaft in width.
 */
export const shaftPictures: Record<string, Picture> = {
  pit: picture(750, 470, pit(), { density: 1 }),
  mole: picture(800, 800, mole(), { density: 1 }),
  /** The ground that every level brings along; deeper ones are tinted darker */
  soil: picture(750, 170, soil(), { density: 1 }),
  turf: picture(750, 60, turf()),
  // A hollow for each column of rewards
  hollow: picture(330, 170, hollow('#5a4660', '#1e1628', true)),
  hollowOpen: picture(330, 170, hollow('#d8913a', '#ffe8a4')),
  hollowDone: picture(330, 170, hollow('#6e5648', '#3a2a28')),
  /** Tiled sideways, and turned to lead down */
  shaft: picture(RUNG, 56, shaft('#2c1e22', '#5a3c28', '#4a3226')),
  // The lit one is as long as the experience reaches, and stretched: 40 of it to 55, and 150 above all levels to 72.
  shaftLit: picture(25, 56, litShaft(25)),
  shaftLitHead: picture(71, 56, litShaft(71)),
  mark: picture(90, 90, mark('#4f9af0', '#2559a0')),
  markGrey: picture(90, 90, mark('#8b7d6c', '#5e5245')),
  markGreat: picture(130, 130, greatMark('#f2b32e')),
  markGreatGrey: picture(130, 130, greatMark('#9a8c7c')),
  board: picture(250, 104, board('#b87f48', '#ffe0a8')),
  boardGold: picture(250, 104, board('#e8a634', '#fff6cc')),
};

/** Morning over the village, seen from behind a sill. */
function dawn(): string {
  // The outline runs around its own origin, so the first two numbers of a row below say where a
  // cloud floats and the third how large it is.
  const cloud = 'M-70 14Q-92 10 -80 -8Q-72 -26 -46 -18Q-34 -44 -4 -36Q24 -46 38 -22Q70 -30 78 -6Q92 12 66 14Z';
  // The rays are shifted by 90 and -180, which brings their point 420, 420 to 510, 240, the middle
  // of both sun circles; move all three together. The path is stroked twice along one curve, 30
  // wide and then 22, which leaves a darker edge of 4 on either side. The id `sky` is used by
  // `pit` too, with other colours, so the two drawings can't share one SVG document.
  return `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#5fa6d6"/><stop offset=".42" stop-color="#ffe2a0"/>
    <stop offset=".7" stop-color="#ffb866"/></linearGradient><rect width="750" height="500" fill="url(#sky)"/>
    <g transform="translate(90 -180)">${rays(420, '#fff8d0', 22, 0.8)}</g>
    <circle cx="510" cy="240" r="150" fill="#fff4b8" fill-opacity=".4"/><circle cx="510" cy="240" r="116" fill="#fff6c4"/>
    ${[
      [96, 70, 0.9],
      [300, 40, 0.6],
      [676, 96, 0.8],
    ]
      .map(([x, y, size]) => placed(x!, y!, size!, dab(cloud, '#ffffff', 0.85)))
      .join('')}
    ${mountain(60, 330, 240, 120, '#b49ab8')}${mountain(240, 330, 190, 84, '#c4a8bc')}${mountain(720, 330, 230, 110, '#b49ab8')}
    ${hill(160, 366, 520, 70, '#b8c468')}${hill(610, 366, 560, 62, '#a8bc60')}
    ${solid('M-10 352Q180 318 380 356T760 342V510H-10Z', '#8fb458', { light: [0, 7], shade: 0.2 })}
    <path d="M300 510Q330 420 250 392T300 352" fill="none" stroke="#c8a468" stroke-width="30"/>
    <path d="M300 510Q330 420 250 392T300 352" fill="none" stroke="#ecd49c" stroke-width="22"/>
    ${standing([
      ['pine', 30, 372, 62],
      ['houseGold', 350, 380, 66],
      ['mill', 210, 376, 76],
      ['house', 112, 396, 74],
      ['oak', 18, 440, 80],
      ['sheep', 180, 444, 34],
      ['haystack', 360, 440, 46],
      ['goose', 232, 470, 34],
    ])}`;
}

/** Wakes everyone for the day's tasks, and would rather not. */
function rooster(): string {
  // The order holds the figure together: the beak covers the upper edge of the wattle, the mask
  // lies over comb and brow, and the last wing comes after the cup so that it seems to hold it.
  // Strap and handle are each two strokes on one path: 34 under 18, and 26 under 10, leave an edge
  // of 8 on both sides.
  return [
    limb('M560 760Q650 600 600 430Q700 470 720 590Q760 470 700 350Q830 420 820 620Q810 740 700 800H560Z', '#2f7a70'),
    line('M640 740Q740 640 716 560M700 770Q790 680 790 560', 8, '#1d5450'),
    limb('M120 800Q130 650 290 600H520Q660 650 690 800Z', '#f6ecd4'),
    // Comb
    limb(
      'M270 250Q210 150 270 110Q320 90 350 150Q350 40 420 40Q490 44 480 140Q540 70 590 120Q620 180 540 280Z',
      '#e2483a',
    ),
    limb(
      'M190 420Q176 220 390 208Q610 214 616 430Q620 560 690 700L610 690L590 770L520 706L470 790L410 716L350 790L300 710L220 760L230 670L140 690Q186 560 190 420Z',
      '#eda044',
    ),
    limb('M196 420Q186 230 390 216Q596 222 600 420Q596 600 400 616Q204 600 196 420Z', '#fbf2dc'),
    // Wattle
    limb('M222 560Q176 650 214 690Q262 712 282 640Q300 712 344 690Q384 650 336 560Z', '#e2483a', [-10, -12]),
    limb('M176 522Q240 600 348 574L350 530Z', '#c87a20', [-8, -8]),
    limb('M356 440Q230 416 92 520Q210 556 352 546Q392 490 356 440Z', '#f4b23a', [-10, -16]),
    line('M238 480h.1', 16),
    eyes('tired', 396, 396, 0.86),
    // A sleeping mask that he has pushed up
    line('M196 300Q400 210 606 306', 34),
    line('M196 300Q400 210 606 306', 18, '#2b4a7c'),
    limb(
      'M214 226Q390 140 560 226Q580 300 500 312Q430 316 392 276Q350 316 280 314Q206 306 214 226Z',
      '#4f7fc0',
      [-8, -12],
    ),
    line('M264 254q32 26 64 2M446 256q32 24 62 -4', 9, '#f4ecd4'),
    // Coffee
    limb('M500 664H668V770Q660 800 584 800Q508 800 500 770Z', '#f4f0e4', [-14, -6]),
    line('M668 690q60 0 52 42t-60 34', 26),
    line('M668 690q60 0 52 42t-60 34', 10, '#e4dcc8'),
    dab('M512 668H656V690Q584 704 512 690Z', '#5a3420'),
    flat('M552 724Q566 706 584 724Q602 706 616 724Q622 748 584 772Q546 748 552 724Z', '#e2483a', 6),
    limb('M470 800Q440 720 500 704Q560 706 566 744Q570 790 540 810Z', '#eda044', [-8, -10]),
    `<g opacity=".8">${line('M550 630q-22 -28 0 -54t0 -54M610 634q-22 -28 0 -54t0 -54', 13, '#ffffff')}</g>`,
  ].join('');
}

/** Stands in the grass before the village. */
function post(): string {
  // The post runs to 430 in a picture 420 high, so its lower outline falls outside and it seems to
  // go on into the ground.
  return bold('M18 14L30 2L42 14V430H18Z', '#8a5a34', [-5, 0]) + line('M26 60V120M34 180V260M26 300V380', 3, '#5f3c20');
}

/** Points left; its emblem lies at 67, 48, its name right of it. */
function postSign(colour: string, rim: string): string {
  // The grain is mixed from the board's own colour, so it suits the wooden sign and the red one
  // alike.
  return `${bold('M4 48L38 6H284V90H38Z', colour, [-4, -6])}
    <path d="M14 48L42 14H276V82H42Z" fill="none" stroke="${rim}" stroke-opacity=".55" stroke-width="2.500"/>
    ${line('M120 22H250M90 76H170', 2.5, mix(colour, ink, 0.3))}<circle cx="270" cy="20" r="4" fill="${ink}"/><circle cx="270" cy="76" r="4" fill="${ink}"/>`;
}

/** Digs the pass's shaft, one task after another. */
function pickaxe(): string {
  // Drawn upright and then turned as a whole around 50, 50, the middle of the picture. The handle
  // comes first, so that the head crosses it and the collar hides the joint.
  return turned(
    38,
    50,
    50,
    bold('M44 22H56V98H44Z', '#a8683a', [-3, 0]) +
      bold('M2 38Q50 -20 98 38L90 44Q50 12 10 44Z', '#c4d0de', [-2, -5]) +
      bold('M38 8H62V30H38Z', '#f0bc54', [-2, -3]),
  );
}

/** `UI/panel` in another colour ↔. */
function sheet(top: string, bottom: string, line: string): Picture {
  // Keeps the same distance from all four sides: an inset of 9 gives a square of 96 - 18 = 78.
  // Radii shrink as insets grow (1 and 20, 3 and 18, 9 and 13, 11 and 11), which keeps the borders
  // about evenly wide around the corners.
  const inner = (inset: number, radius: number, style: string) =>
    rect(inset, inset, 96 - 2 * inset, 96 - 2 * inset, radius, style);
  // Each square covers the middle of the one before, so 2 of the ink and 6 of the rim stay
  // visible. `line` is the colour passed in here and hides the imported brush of that name.
  const svg = `${fade('sheet', top, bottom)}${fade('rim', '#d88a2c', '#8a4e18')}${inner(1, 20, `fill="${ink}"`)}
    ${inner(3, 18, 'fill="url(#rim)"')}${inner(9, 13, `fill="url(#sheet)" stroke="${ink}" stroke-opacity=".55" stroke-width="2"`)}
    ${inner(11, 11, `fill="none" stroke="${line}" stroke-width="3"`)}`;
  // The 96 must agree with the side that `inner` reckons with. The innermost curve ends 11 + 11 =
  // 22 from the edge, which is less than the 30 given here.
  return slices(96, 30, svg);
}

/** The shaft's mouth at nightfall, with its winch. */
function pit(): string {
  // Fixed places, so the sky is the same on every run. None is lower than 170, above the second
  // colour stop at .4 of 470, which is 188.
  const stars = [
    [60, 60],
    [150, 30],
    [230, 90],
    [520, 36],
    [610, 96],
    [700, 50],
    [670, 170],
    [90, 160],
  ];
  // One half of the winch, drawn to the right of x = 0 and moved to the middle of the picture,
  // 375; a `side` of -1 mirrors it. The crossbeam starts at -10, so the two halves overlap by 20
  // and leave no gap between them.
  const leg = (side: number) =>
    `<g transform="translate(375 0) scale(${side} 1)">${bold('M176 0H200L262 420H234Z', '#8f5f38', [-5, 0])}${bold('M-10 200L206 190L208 214L-10 222Z', '#a5713f', [0, -5])}</g>`;
  // The glow is painted last, over legs, trees and grass, so that its light falls on them. It
  // fades to nothing at its rim, and shares its middle, 375, with the legs.
  return `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#2c3a78"/><stop offset=".4" stop-color="#8a5a94"/>
    <stop offset=".72" stop-color="#f09a6a"/></linearGradient><rect width="750" height="470" fill="url(#sky)"/>
    ${stars.map(([x, y]) => `<circle cx="${x}" cy="${y}" r="2.600" fill="#fff4d0"/>`).join('')}
    ${mountain(110, 372, 300, 150, '#6a5488')}${mountain(660, 372, 280, 130, '#6a5488')}
    <path d="M0 380H750V470H0Z" fill="#58704c"/>${hill(120, 396, 460, 60, '#58704c')}${hill(640, 396, 460, 66, '#4c6448')}
    ${standing([
      ['pineDark', 40, 392, 84],
      ['pineDark', 92, 398, 60],
      ['tent', 660, 398, 70],
      ['pineDark', 726, 396, 90],
    ])}
    ${leg(-1)}${leg(1)}
    <radialGradient id="glow"><stop stop-color="#ffd88a" stop-opacity=".75"/><stop offset="1" stop-color="#ffb040" stop-opacity="0"/></radialGradient>
    <circle cx="375" cy="280" r="240" fill="url(#glow)"/>`;
}

/** Sees nothing, finds everything. */
function mole(): string {
  const fur = '#6d5a78';
  // The helmet follows the eyes, and its brim follows the dome, whose lower edge it hides. The
  // lamp comes after the ridge line that runs down the helmet, and the paws come last, in front of
  // the body.
  return [
    limb('M110 800Q120 620 280 570H530Q690 620 700 800Z', fur),
    limb('M170 430Q170 210 390 200Q620 210 624 430Q620 640 400 660Q180 640 170 430Z', fur),
    dab('M250 560Q330 650 440 640Q560 620 600 500Q520 600 400 580Q310 570 250 560Z', '#8d7a98'),
    // Snout
    limb('M372 442Q250 420 150 500Q130 560 200 588Q300 620 388 572Q420 500 372 442Z', '#9c87a6', [-10, -14]),
    limb('M170 470Q110 470 108 520Q116 566 168 560Q214 548 208 504Q200 474 170 470Z', '#f08a98', [-8, -8]),
    line('M190 590Q270 640 370 600', 9),
    flat('M262 614L268 656L296 652L300 616ZM300 616L302 654L328 646L330 610Z', '#fffaf0', 7),
    line('M360 520L450 506M362 544L452 548', 6),
    eyes('squinting', 408, 418, 0.84),
    // Helmet and lamp
    limb('M158 330Q170 110 400 104Q630 110 640 330Q400 250 158 330Z', '#f0b040', [-20, -14]),
    limb('M120 340Q400 220 676 340Q690 384 640 380Q400 290 156 380Q106 384 120 340Z', '#f0b040', [-8, -10]),
    line('M400 106V262', 10, '#a8701c'),
    `<circle cx="316" cy="206" r="66" fill="#6a5a50" stroke="#000" stroke-width="10"/>
    <circle cx="310" cy="202" r="46" fill="#fff6c0" stroke="#000" stroke-width="8"/>`,
    // Paws
    limb('M96 800Q70 700 130 670Q200 660 240 720L250 800Z', '#f0a0a4', [-10, -12]),
    line('M120 740L112 690M160 730V676M200 740L212 694', 9),
    limb('M548 800Q556 700 620 676Q690 680 704 740L700 800Z', '#f0a0a4', [-10, -12]),
    line('M590 744L582 700M634 734V684M676 748L684 702', 9),
  ].join('');
}

/** Stones and roots. Its colour is light, for what tints it. */
function soil(): string {
  // Scattered by remainders instead of chance, so every run gives the same ground. For i = 4, x is
  // 788 % 740 = 48, y is 12 + 244 % 146 = 110, and the size is 0.6 + 3 * 0.14 = 1.02.
  const stones = Array.from({ length: 16 }, (_, i) => {
    // y stays between 12 and 157. The largest stone, of size 1.16, reaches 11.6 up and down, so
    // none is cut at the upper or lower edge, where the next level's ground may follow.
    const [x, y] = [(i * 197) % 740, 12 + ((i * 61) % 146)];
    const size = 0.6 + ((i * 7) % 5) * 0.14;
    // Every third stone is white and the others black, both faint enough to take on the colour of
    // the ground.
    return placed(x, y, size, dab('M-14 6L-8 -8L8 -10L16 2L8 10Z', i % 3 ? '#000000' : '#ffffff', 0.16));
  });
  // Read as an SVG colour matrix, the numbers give black with an opacity of 1.6 * red - 0.6: noise
  // below .375 vanishes, and .5 gives .2. The ground is 171 high, one more than the picture, so
  // that no seam shows at its lower edge.
  return `${clouds('dirt', '.02 .05', 4, 6, '0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 1.6 0 0 0 -.6')}
    <rect width="750" height="171" fill="#e8c8a8"/>${through('dirt', 750, 170, 0.3)}${stones.join('')}`;
}

/** Hangs over the ground's edge. */
function turf(): string {
  // Ten tufts, each 80 wide, from -10 to 790, so both ends lie beyond the 750 of the picture. The
  // control points hang at 42, 50 and 58 in turn, but a curve goes only halfway to them: the tufts
  // reach down to 34, 38 and 42.
  const edge = Array.from({ length: 10 }, (_, i) => `Q${80 * i + 30} ${42 + 8 * (i % 3)} ${80 * i + 70} 26`).join('');
  return solid(`M-10 8V26${edge}V8Z`, '#7fae4c', { light: [0, -8], rim: 4, ink });
}

/** For two rewards; deep ones grow crystals. */
function hollow(rock: string, depth: string, isDeep = false): string {
  const rim = 'M34 22Q70 4 120 10T230 8Q290 6 304 34Q318 70 306 110Q300 158 240 160T110 162Q40 166 26 128Q8 70 34 22Z';
  // Lies inside `rim` and is painted over it, so what remains between the two outlines is the wall
  // of rock. Change them together.
  const cave =
    'M46 34Q80 20 130 24T228 22Q280 22 290 46Q300 76 290 108Q284 144 236 146T112 148Q52 150 40 120Q26 72 46 34Z';
  // Added after the cave, so the crystals stand in front of its edge. Only the plain `hollow` asks
  // for them; the open and the done one have none.
  const gems = isDeep
    ? standing([
        ['crystalPurple', 298, 150, 30],
        ['crystal', 30, 150, 26],
      ])
    : '';
  return `${solid(rim, rock, { light: [-5, -6], rim: 4, ink })}<path d="${cave}" fill="${depth}" stroke="${ink}" stroke-width="3.500"/>${gems}`;
}

/**
 * Squeezes or widens one whole rung to the given width, to make up for the stretching described at
 * `shaftLit`. From 40 to 55, 25 becomes about 34.4; from 150 to 72, 71 becomes about 34.1. Both
 * come out close to `RUNG`, so the lit rungs keep the spacing of the dark ones. If `RUNG` changes,
 * 25 and 71 must change too.
 */
function litShaft(width: number): string {
  return `<g transform="scale(${width / RUNG} 1)">${shaft('#f6a83a', '#b8702c', '#fff0b0')}</g>`;
}

/** One rung of the ladder, lying. */
function shaft(depth: string, rail: string, rung: string): string {
  // The rails overrun the tile by 4 at both ends, so that their ends stay out of sight and tiles
  // join without a break.
  const rails = `M-4 8H${RUNG + 4}M-4 48H${RUNG + 4}`;
  // The rung is centred, from 13 to 21 of 34, which leaves 13 on either side and so 26 between
  // rungs of neighbouring tiles. The rails come after it and cover its ends at 12 and 44. Their
  // stroke of 6 over one of 12 leaves 3 of ink on each side.
  return `<rect y="4" width="${RUNG}" height="48" fill="${depth}"/>${rect(RUNG / 2 - 4, 12, 8, 32, 3, `fill="${rung}" stroke="${ink}" stroke-width="2.500"`)}
    <path d="${rails}" stroke="${ink}" stroke-width="12"/><path d="${rails}" stroke="${rail}" stroke-width="6"/>`;
}

/** Bears a level's number. */
function mark(top: string, bottom: string): string {
  // The first circle is the shadow: 5 lower and 1 larger than the disc, it shows only as a sickle
  // of about 4 at the bottom.
  return `${fade('disc', top, bottom)}<circle cx="45" cy="49" r="37" fill="#1c0f07"/><circle cx="45" cy="44" r="36" fill="url(#disc)" stroke="${ink}" stroke-width="4"/>
    <circle cx="45" cy="44" r="29" fill="none" stroke="#ffe0a0" stroke-width="4"/>`;
}

/** The same for every fifth level. */
function greatMark(colour: string): string {
  // A star of eight tips: 16 points, an eighth of π apart, lie in turn 60 and 46 from the middle,
  // 65, 65. Sine for x and minus cosine for y start at the top and go clockwise: i = 0 gives 65, 5
  // and i = 4 gives 125, 65. The count must stay even and fit the angle, or the outline won't
  // close evenly.
  const points = Array.from({ length: 16 }, (_, i) => {
    const reach = i % 2 ? 46 : 60;
    return `${65 + reach * Math.sin((i * Math.PI) / 8)} ${65 - reach * Math.cos((i * Math.PI) / 8)}`;
  });
  // The disc takes its colour from the star's, so the grey mark needs no second colour. Its radius
  // of 35 stays within the notches at 46.
  return `${bold(`M${points.join('L')}Z`, colour, [-4, -6])}<circle cx="65" cy="65" r="35" fill="${mix(colour, '#5a2a10', 0.55)}" stroke="${ink}" stroke-width="4"/>`;
}

/** Names a column or a place, on two short legs. */
function board(colour: string, rim: string): string {
  // The legs start at 70 and the board, painted after them, reaches down to 78, so their tops are
  // hidden behind it.
  return `${bold('M46 70H62V102H46ZM188 70H204V102H188Z', '#7a5030', [-3, 0])}${bold('M6 14H244L238 78H12Z', colour, [-4, -6])}
    <path d="M15 22H235L230 70H20Z" fill="none" stroke="${rim}" stroke-opacity=".7" stroke-width="2.500"/>`;
}
