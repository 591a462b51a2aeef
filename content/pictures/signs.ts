/** Money, chests, notes, cards and cloth that lie on the table or hang from it. */
import { prefixed } from '../records';
import { dab, placed, solid } from './brush';
import { emblem, fade, glow, icon, lit, mix, type Picture, palette, picture, rect } from './draw';
import { hill, standing } from './landmarks';

/**
 * These three constants have to stand above `signs` and `cards`. Both tables draw their pictures
 * while the module loads; the functions below are hoisted by then, but a `const` further down
 * could not be read yet and the import would throw.
 */
const ink = palette.outline;
const gold = '#e9b04a';
/**
 * The light middle of the cloth, then its dark edges.
 */
const blue = ['#2f62a6', '#173460'];

/** What the camp shows. */
export const signs: Record<string, Picture> = {
  gem: picture(48, 48, placed(24, 24, 1.1, gem())),
  vigour: picture(48, 48, placed(24, 24, 1.1, bolt())),
  treasure: picture(260, 220, chest(true)),
  chest: picture(150, 150, placed(-3, 3, 0.6, chest(false))),
  chestOpen: picture(150, 150, placed(-3, 11, 0.6, chest(true))),
  signpost: picture(210, 160, signpost()),
  world: picture(160, 160, world()),
  pull: picture(96, 60, pull()),
  roll: picture(48, 48, roll()),
  question: picture(48, 48, question()),
  // Cloth that hangs from the camp's beam, rolled out and rolled up
  ZJM_18: picture(120, 120, pennant(), { border: [20, 10, 20, 60] }),
  ZJM_20: picture(120, 120, pennant(), { border: [20, 10, 20, 60] }),
  note: pinned(note('#f8ecd0', '#d8bb86')),
  noteGold: pinned(note('#ffe9a6', '#dfa63a')),
  noteRed: pinned(note('#f3c2a8', '#b8472f')),
  noteBlue: pinned(note('#d8e6f6', '#4f7fb8')),
  noteDark: pinned(note('#d6c0cc', '#6a3a5c')),
  noteEmpty: pinned(emptyNote()),
};

/** What is dealt, won and found elsewhere. */
export const cards: Record<string, Picture> = {
  treasureShut: picture(260, 220, chest(false)),
  bondPennant: picture(168, 84, bondPennant('#eab54e')),
  bondPennantStrong: picture(168, 84, bondPennant('#ea7f36')),
  cardBack: picture(208, 224, cardBack()),
  cardPaper: picture(750, 1624, cardPaper(), { density: 0.5 }),
  ...prefixed('card', palette.quality, card),
  boardCorner: picture(64, 64, corner()),
  resultWin: picture(680, 151, victory('#e0614a', '#8a2819')),
  resultLose: picture(680, 151, victory('#5f83b4', '#2a4468')),
  laurel: picture(375, 520, laurel()),
  /** Within the laurel, where no stars are to be won */
  trophy: picture(220, 220, emblem('trophy-cup', 220, '#ffc83a')),
  victoryLand: picture(750, 815, victoryLand(), { density: 1 }),
};

/**
 * One size and density for all notes, the empty one too, so that one can take another's place
 * without anything shifting.
 */
function pinned(svg: string): Picture {
  return picture(240, 210, svg, { density: 1.5 });
}

/**
 * Drawn around 0, 0, like the gem, the bolt and the ingot, so that `placed` can set it down and
 * scale it about its middle. The darker disc 2 lower shows as the coin's edge.
 */
export function coin(): string {
  return `<ellipse cx="2" cy="5" rx="19" ry="17" fill="#120a06" fill-opacity=".35"/>
    <circle r="18" cy="2" fill="#8f5612" stroke="${ink}" stroke-width="2.500"/>
    <circle r="18" fill="#f2b32e" stroke="${ink}" stroke-width="2.500"/>
    <circle r="12.500" fill="#ffd75e" stroke="#b87818" stroke-width="2"/>
    ${dab('M-5 5L4 -7L6 -5L-2 6Z', '#b87818')}${shine('M-13 -8A15.500 15.500 0 0 1 -2 -15', 3)}`;
}

/**
 * Three facets are laid over the base colour; what they leave free on the right is the shaded
 * side. With its outline it reaches 20.25 to each side, at 1.1 about 22.3, which just fits the 24
 * on each side of a 48 picture.
 */
export function gem(): string {
  return `<path d="M-11 -14H11L19 -4L0 17L-19 -4Z" fill="#3aa6e8" stroke="#0e2a48" stroke-width="2.500"
    stroke-linejoin="round"/>
    ${dab('M-11 -14L-7 -4H7L11 -14ZM-19 -4H-7L0 17Z', '#9fe4ff')}${dab('M-7 -4H7L0 17Z', '#5cc4f4')}`;
}

/**
 * It is 36 high without its outline, so about 40 at the 1.1 used for the 48 picture.
 */
export function bolt(): string {
  return `<path d="M5 -18L-12 4H-1L-6 18L13 -5H2Z" fill="#8fe84a" stroke="#16300a" stroke-width="3"
    stroke-linejoin="round"/>
    ${shine('M4 -14L-8 2', 2.5)}`;
}

/**
 * Front, top and side are separate paths that meet in shared corners, such as 7, -5, which belongs
 * to all three. Move such a corner in each of them.
 */
export function ingot(): string {
  return `<g stroke="${ink}" stroke-width="2" stroke-linejoin="round"><path d="M-19 12L-13 -5H7L13 12Z" fill="#b8782c"/>
    <path d="M-13 -5L-5 -13H13L7 -5Z" fill="#f2c868"/><path d="M7 -5L13 -13L20 3L13 12Z" fill="#7a4a1c"/></g>`;
}

/** Open it shows what it holds. */
function chest(isOpen: boolean): string {
  // The back row comes first, so the front row is painted over it. The lowest coins reach to about
  // y 141, but the chest's front begins at 116 and hides their lower parts, so that they seem to
  // lie inside.
  const coins = [
    [76, 110],
    [104, 98],
    [132, 92],
    [160, 100],
    [184, 112],
    [92, 122],
    [120, 114],
    [148, 114],
    [172, 124],
  ];
  // One path may hold both bands, as each call below does; they then get their light and outline
  // together.
  const iron = (path: string) => solid(path, gold, { light: [-2, -2], rim: 3, ink });
  // Its lower edge at 122 lies behind the front's upper band, which runs from 116 to 136.
  const lid = [
    solid('M36 122Q34 60 74 54H186Q226 60 224 122Z', '#b87232', { light: [-7, -9], rim: 4, ink }),
    iron('M72 122Q70 62 88 54H106Q90 62 92 122ZM168 122Q170 62 154 54H172Q190 62 188 122Z'),
  ];
  // From back to front: the raised lid, its dark hollow, the bands, the coins, and the gems on top
  // of them. Another order would bury the gems or lay iron over the coins.
  const inside = [
    solid('M46 110Q44 54 76 46H186Q216 54 214 110Z', '#a8662c', { light: [-6, -8], rim: 4, ink }),
    dab('M62 106Q62 66 84 62H176Q198 66 198 106Z', '#3a1f10'),
    iron('M82 112Q78 48 92 46H104Q94 50 96 112ZM164 112Q166 50 156 46H168Q182 50 178 112Z'),
    ...coins.map(([x, y]) => placed(x, y, 0.95, coin())),
    placed(116, 88, 0.9, gem()),
    placed(168, 92, 0.75, gem()),
  ];
  // The front is the same, open or shut, and comes after what lies behind it, with the lock last.
  // It spans 36 to 224, so its middle is 130, that of the 260 picture; in the small ones 130 × 0.6
  // - 3 gives 75, the middle of 150.
  return [
    ...(isOpen ? inside : lid),
    solid('M40 124H220L212 204H48Z', '#b87232', { light: [-7, -9], rim: 4, ink }),
    `<path d="M44 150H216M47 178H213" stroke="${ink}" stroke-opacity=".4" stroke-width="3"/>`,
    solid('M36 116H224V136H36Z', '#f0bc54', { light: [-3, -4], rim: 4, ink }),
    iron('M78 136H96V204H80ZM164 136H182L180 204H164Z'),
    solid('M112 122H148V158Q130 176 112 158Z', '#ffd66b', { light: [-4, -4], rim: 4, ink }),
    dab('M124 142a6 6 0 1 1 12 0l-3 2l2 12h-10l2 -12z', ink),
  ].join('');
}

function signpost(): string {
  // The post comes first, and its upper end at y 60 is hidden behind the board, which reaches down
  // to 92 at its lowest.
  return [
    solid('M66 60H82V156H66Z', '#7a4f2c', { light: [-4, 0], rim: 3, ink }),
    solid('M6 66L18 22H180L196 46L182 92H14Z', '#b87f48', { light: [-5, -7], rim: 3.5, ink }),
    '<path d="M24 36H60M112 80H172M30 78H80" stroke="#6a4020" stroke-opacity=".5" stroke-width="3" stroke-linecap="round"/>',
  ].join('');
}

/** The way to the map, in the middle of the camp's foot. */
function world(): string {
  // The land is drawn larger than the globe and cut by a circle of 53, just inside the outline of
  // the sea at 55. Without the clip its corner at 140, 134 would stick out over the rim. The dark
  // disc 8 lower gives the whole its thickness.
  return `${lit('rim', '#e5a544', 0.6)}<radialGradient id="sea" cy=".35"><stop stop-color="#8fd0e8"/>
    <stop offset="1" stop-color="#2f6f9e"/></radialGradient>
    <circle cx="80" cy="88" r="68" fill="#5f3413" stroke="${ink}" stroke-width="3"/>
    <circle cx="80" cy="80" r="68" fill="url(#rim)" stroke="${ink}" stroke-width="3"/>
    <circle cx="80" cy="80" r="55" fill="url(#sea)" stroke="${ink}" stroke-width="3"/>
    <clipPath id="globe"><circle cx="80" cy="80" r="53"/></clipPath><g clip-path="url(#globe)">
    ${solid('M24 74Q40 44 66 48Q84 34 104 44Q120 64 108 82Q90 88 84 104Q60 116 44 100Q24 94 24 74Z', '#a8c870')}
    ${solid('M104 100Q124 88 140 100V134H104Z', '#d8c070')}
    ${standing([
      ['pine', 52, 88, 34],
      ['pine', 68, 82, 30],
      ['house', 88, 70, 30],
    ])}
    <path d="M70 104q14 -10 26 4t24 -4" fill="none" stroke="#c9402c" stroke-width="4" stroke-dasharray="6 6"/></g>
    ${shine('M18 64A64 64 0 0 1 96 18', 4)}`;
}

/** Opens and closes the board of events. */
function pull(): string {
  return `<path d="M4 2H92L82 46Q48 62 14 46Z" fill="#a5713f" stroke="${ink}" stroke-width="3"/>
    <path d="M32 18L48 34L64 18" fill="none" stroke="#fff4dc" stroke-width="7" stroke-linecap="round"
    stroke-linejoin="round"/>`;
}

/** Rolls a pennant down; turned over it rolls it up again. */
function roll(): string {
  // The rings are centred at 24, 24, the middle of the picture, so turning it over moves nothing
  // but the arrow.
  return `<circle cx="24" cy="24" r="21" fill="#6a4527" stroke="${ink}" stroke-width="4"/>
    <circle cx="24" cy="24" r="18" fill="none" stroke="${gold}" stroke-width="3"/>
    <path d="M15 20L24 29L33 20" fill="none" stroke="#fff4dc" stroke-width="5" stroke-linecap="round" stroke-linejoin="round"/>`;
}

/**
 * The dot is a stroke half a unit long; its round ends make it 5 across.
 */
function question(): string {
  return `<circle cx="24" cy="24" r="21" fill="#f4dfb0" stroke="${ink}" stroke-width="3.500"/>
    <path d="M17 19Q18 12 25 12Q32 13 31 20Q30 24 24 26V30M24 36V36.500" fill="none" stroke="#5a3518"
    stroke-width="5" stroke-linecap="round"/>`;
}

/**
 * The sides are straight down to y 84, where the point begins, and the colours change only from
 * left to right. So the upper part can be drawn out in length without showing it.
 */
function pennant(): string {
  const cloth = `<linearGradient id="cloth"><stop stop-color="${blue[1]}"/>
    <stop offset=".3" stop-color="${blue[0]}"/><stop offset="1" stop-color="${blue[1]}"/></linearGradient>`;
  return `${cloth}<path d="M3 0V84L60 117L117 84V0Z" fill="url(#cloth)" stroke="${ink}" stroke-width="3"/>
    <path d="M9 0V80L60 109L111 80V0" fill="none" stroke="#e5b65c" stroke-width="3.500"/>`;
}

/**
 * The lower edge rises from 80 at the ends to 70 in the middle, and the pale hem follows it
 * inside. The hem is left open at the top, so no line runs across there.
 */
export function bondPennant(colour: string): string {
  return `<path d="M2 0H166V80L84 70L2 80Z" fill="${colour}" stroke="${ink}" stroke-width="3" stroke-linejoin="round"/>
    <path d="M8 0V72L84 63L160 72V0" fill="none" stroke="#fff0b8" stroke-opacity=".7" stroke-width="2"/>`;
}

/** An event's paper, pinned to the board; its picture lies at 20, 20 and is 200 × 104. */
function note(light: string, tone: string): string {
  // However ragged, the edge stays outside the picture's place, 20 to 220 across and 20 to 124
  // down: on the left it comes in to 13 at most, on the right to 228. Keep to that when changing
  // it.
  const sheet = 'M10 12L60 9L118 12L180 8L230 12L228 70L231 130L228 196L170 199L110 196L52 199L11 196L13 120L9 60Z';
  // `tone` colours the pin in full and the paper's second colour only in part, so that writing
  // stays readable on it.
  return `${fade('paper', light, mix(light, tone, 0.45))}
    <path d="${sheet}" fill="url(#paper)" stroke="#4a3020" stroke-width="2.500" stroke-linejoin="round"/>
    <circle cx="122" cy="16" r="10" fill="#120a06" fill-opacity=".35"/>
    <circle cx="120" cy="12" r="10" fill="${tone}" stroke="${ink}" stroke-width="3"/>
    <circle cx="117" cy="9" r="3" fill="#fff"/>`;
}

/**
 * Neither paper nor pin, just a dashed outline where a note would hang, about as large as the
 * sheet.
 */
function emptyNote(): string {
  return `<path d="M12 14H228V196H12Z" fill="#2a1a10" fill-opacity=".45" stroke="#c79a62" stroke-width="3"
    stroke-dasharray="12 9"/>
    ${icon('quill-ink', 120, 82, 92, '#e8c68c', 'fill-opacity=".75"')}`;
}

function cardBack(): string {
  // One ornament, mirrored into all four corners by a scale of 1 or -1. The points are the corners
  // of the inner frame: 19 + 170 = 189 and 19 + 186 = 205. The knob at 15, 15 lands at 34, 34 on
  // the upper left and at 174, 34 on the upper right.
  const corners = [
    [19, 19, 1, 1],
    [189, 19, -1, 1],
    [19, 205, 1, -1],
    [189, 205, -1, -1],
  ].map(
    ([x, y, right, down]) => `<g transform="translate(${x} ${y}) scale(${right} ${down})">
      <path d="M0 44Q34 40 44 0" fill="none" stroke="#d9a45b" stroke-width="2.500"/>
      <circle cx="15" cy="15" r="6" fill="#d9a45b"/></g>`,
  );
  // Rim and inner field have the same measures as in `card`, so back and face cover each other
  // exactly. The ids hold for this drawing alone: `card` and `world` have a `rim` of their own.
  return `${lit('rim', '#c98f35', 0.7)}${lit('back', '#2b4f7c')}
    ${rect(2, 2, 204, 220, 18, `fill="url(#rim)" stroke="${ink}" stroke-width="4"`)}
    ${rect(11, 11, 186, 202, 11, `fill="url(#back)" stroke="${ink}" stroke-width="3"`)}
    ${rect(19, 19, 170, 186, 6, 'fill="none" stroke="#d9a45b" stroke-width="2.5"')}${corners.join('')}
    <path d="M104 42L160 112L104 182L48 112Z" fill="#122040" fill-opacity=".6" stroke="#d9a45b" stroke-width="3"/>
    ${icon('quill-ink', 104, 112, 74, '#ffe0a0')}`;
}

/** A card's back as large as a phone, which burns away from a rare hero */
function cardPaper(): string {
  // The frame lies 30 inside every edge, and diamond and quill are centred at 375, 812, the middle
  // of the picture.
  return `${glow('back', '#3d6a9e', '#172c4c')}<rect width="750" height="1624" fill="url(#back)"/>
    ${rect(30, 30, 690, 1564, 30, 'fill="none" stroke="#d9a45b" stroke-width="6"')}
    <path d="M375 452L635 812L375 1172L115 812Z" fill="#122040" fill-opacity=".6" stroke="#d9a45b" stroke-width="8"/>
    ${icon('quill-ink', 375, 812, 270, '#ffe0a0')}`;
}

/** A drawn hero's card; the token lies on it, 154 wide at 27, 26. */
function card(colour: string): Picture {
  // Returns a finished picture, where its neighbours return only SVG, because `prefixed` puts its
  // result straight into the table. The colour fills the rim but barely tints the edge of the
  // face. The token ends at 27 + 154 = 181, which leaves 27 on the right as well.
  return picture(
    208,
    224,
    `${lit('rim', colour, 0.6)}<radialGradient id="face" cy=".42" r=".75"><stop stop-color="#fffaf0"/>
    <stop offset=".6" stop-color="#f3e3bf"/><stop offset="1" stop-color="${mix('#c9a064', colour, 0.2)}"/>
    </radialGradient>
    ${rect(2, 2, 204, 220, 18, `fill="url(#rim)" stroke="${ink}" stroke-width="4"`)}
    ${rect(11, 11, 186, 202, 11, `fill="url(#face)" stroke="${ink}" stroke-width="3"`)}
    ${rect(17, 17, 174, 190, 7, 'fill="none" stroke="#8a5c36" stroke-opacity=".55" stroke-width="2"')}`,
  );
}

/** Brass, turned by 90° for each corner of the board. */
function corner(): string {
  // Drawn for the upper left. Both arms are 60 long and nearly mirror each other across the
  // diagonal, so they still match the board's edges after each turn.
  return `${fade('brass', '#ffe9a8', '#b0701f')}
    <path d="M2 18Q2 2 18 2H62Q58 22 40 24Q24 26 24 40Q22 58 2 62Z" fill="url(#brass)" stroke="${ink}"
    stroke-width="3"/>
    <circle cx="17" cy="17" r="5" fill="#7a4a14"/><circle cx="16" cy="16" r="3.500" fill="#ffe9a8"/>`;
}

/** The ribbon under the stars of a result. */
function victory(colour: string, fold: string): string {
  // One end of the ribbon, its darker triangle being the fold. It is drawn before the cloth, which
  // covers it from 77 inwards.
  const end = `<path d="M6 47H128V147H6L40 97Z" fill="${fold}" stroke="${ink}" stroke-width="4"
  stroke-linejoin="round"/>
    <path d="M77 123L128 147V123Z" fill="${mix(fold, '#000000', 0.5)}" stroke="${ink}" stroke-width="3"/>`;
  // The right end is the left one mirrored: x becomes 680 - x, so 128 lands at 552. That 680 is
  // the picture's width, and the cloth from 77 to 603 is centred on it. The control point at -9
  // doesn't leave the picture, as the curve itself only rises to y 5.
  return `${lit('cloth', colour, 0.15)}${end}<g transform="translate(680) scale(-1 1)">${end}</g>
    <path d="M77 19Q340 -9 603 19V123Q340 96 77 123Z" fill="url(#cloth)" stroke="${ink}" stroke-width="4"/>
    <path d="M87 30Q340 4 593 30M87 112Q340 85 593 112" fill="none" stroke="#ffd88a" stroke-width="3"/>`;
}

/** Where the winners stand, under an open sky. */
function victoryLand(): string {
  // Remainders stand in for chance, so the picture is the same each time. Feet repeat after 3
  // trees and sizes after 4, the pair only after 12, so none of the 11 is like another. The first
  // stands at -10 and the last at 760, both cut by the picture's edge.
  const trees = Array.from({ length: 11 }, (_, i): Parameters<typeof standing>[0][number] => {
    return ['oak', -10 + i * 77, 564 + 5 * ((i * 2) % 3), 46 + 9 * ((i * 3) % 4)];
  });
  // Scattered by remainders as well: tuft 1 stands at 158, 656. The y stays between 596 and 805,
  // so no blade reaches above the grass. Each blade starts from the root again, which lets all
  // tufts share one path.
  const tufts = Array.from({ length: 34 }, (_, i) => {
    const [x, y] = [(i * i * 61 + i * 97) % 750, 596 + ((i * i * 17 + i * 43) % 210)];
    return `M${x} ${y}l-7 -9m7 9v-13m0 13l7 -9`;
  });
  // Painted from far to near. The grass begins at 562 and hides the feet of the hills at 590; the
  // pale ground is wider than the picture, so its ends never show.
  return `${fade('sky', '#2a64a8', '#f2f6cf')}<rect width="750" height="815" fill="url(#sky)"/>
    ${hill(150, 590, 560, 70, '#a6cf86')}${hill(610, 590, 600, 84, '#98c67a')}
    ${fade('grass', '#8fc958', '#a3d465')}<rect y="562" width="750" height="253" fill="url(#grass)"/>
    <path d="M0 562H750" stroke="${ink}" stroke-width="2.5" stroke-opacity=".5"/>
    <ellipse cx="375" cy="715" rx="400" ry="104" fill="#b4dc74"/>${standing(trees)}
    <path d="${tufts.join('')}" fill="none" stroke="#6aa544" stroke-width="2.5" stroke-linecap="round"/>`;
}

/** Its left half; the right one is mirrored. */
function laurel(): string {
  // The root lies at 0, 0 and the tip 74 above it, so a leaf turns and shrinks about the place
  // where it grows.
  const leaf = (angle: number, scale: number) => `<g transform="rotate(${angle}) scale(${scale})">
    <path d="M0 0Q-25 -30 0 -74Q25 -30 0 0Z" fill="#f2b843" stroke="${ink}" stroke-width="5" stroke-linejoin="round"/>
    ${dab('M0 -4Q20 -32 0 -70Z', '#c67f22')}</g>`;
  // Leaves sit on a circle of 218 around 375, 268, from 100° near the bottom, clockwise up the
  // left side to 243.5°. Turning a leaf by the angle - 180 would point it along the branch: the
  // pair spreads about 30° to either side of that, the larger leaf inwards. They shrink towards
  // the top, where a single leaf closes the branch.
  const leaves = Array.from({ length: 8 }, (_, i) => {
    const angle = 100 + i * 20.5;
    const [x, y] = [375 + 218 * Math.cos((angle * Math.PI) / 180), 268 + 218 * Math.sin((angle * Math.PI) / 180)];
    const tip = i === 7 ? leaf(angle - 178, 0.84) : '';
    const pair = leaf(angle - 148, 1.12 - i * 0.04) + leaf(angle - 210, 1.03 - i * 0.04);
    return `<g transform="translate(${x} ${y})">${pair}${tip}</g>`;
  });
  // Its ends are the first and last leaf's places, worked out and rounded: 375 + 218 × cos 100° is
  // 337. Change the circle or the angles above, and these numbers must follow.
  const branch = (colour: string, width: number) =>
    `<path d="M337 483A218 218 0 0 1 278 73" fill="none" stroke="${colour}" stroke-width="${width}"/>`;
  // The wider ink stroke below leaves an outline of 3 on each side of the brown one; the leaves
  // cover both.
  return branch(ink, 13) + branch('#b87420', 7) + leaves.join('');
}

/**
 * The width is in the drawing's own units, so it shrinks with a coin that is placed smaller.
 */
function shine(path: string, width: number): string {
  return `<path d="${path}" fill="none" stroke="#ffffff" stroke-opacity=".85" stroke-width="${width}"
    stroke-linecap="round"/>`;
}
