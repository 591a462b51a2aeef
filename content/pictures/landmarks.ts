/** What stands on painted ground: upright, as on old maps. */
import { dab, ink, placed, type Stroke, solid, sparkles, turned } from './brush';
import { mix } from './draw';

const trunk = '#7a5436';
const timber = '#a8764a';
const wall = '#f3e2bd';
const glass = '#ffd777';

/** Each has its foot at 0, 0 and is about 100 units high. */
export const landmarks = {
  // The arrow fixes the colour, so that the entry takes no arguments, which is how standing calls
  // it. The helpers are function declarations, so they may stand below this table.
  pine: () => pine('#3f7a55'),
  pineDark: () => pine('#2f6552'),
  oak: () => oak('#5f9448'),
  oakLight: () => oak('#86ab48'),
  house: () => house('#b5533c'),
  houseBlue: () => house('#4f7fa8'),
  houseGold: () => house('#c07a3a'),
  tent,
  rock: () => rock('#a9a79c'),
  rockWhite: () => rock('#eee6d6'),
  ore,
  stalagmite,
  crystal: () => crystal('#7fd4e8'),
  crystalPurple: () => crystal('#b884ee'),
  lamp,
  // The load ends at -54 and the cart's body begins at -56, so the two overlap by 2 units and no
  // gap shows between them.
  cart: () => cart(solid('M-44 -54Q-30 -86 0 -76Q30 -88 46 -54Z', '#ffcf4a', { light: [-5, -5] })),
  // The tips lie at -46, -44 and -52, below the cart's upper edge at -56, so the body painted
  // afterwards hides them and the stones seem to lie inside. The middle one comes last and so
  // stands in front of its neighbours.
  cartOfDiamonds: () =>
    cart(placed(-22, -46, 0.42, brilliant()) + placed(24, -44, 0.4, brilliant()) + placed(2, -52, 0.5, brilliant())),
  diamond,
  mineGate,
  // Both parts are drawn around the same axle at 0, -82 and join without an offset. The sails come
  // second so that they lie over the tower.
  mill: () => tower() + sails(),
  /** Its sails are a picture of their own. */
  stillMill: tower,
  granary,
  whiteGate,
  oldTree,
  field: () => field('#ecc04e'),
  fieldGreen: () => field('#a9c455'),
  haystack,
  sheep,
  goose,
  coach,
  pineSnowy: () => pine('#b9d3e2'),
  bare: () => bareTree('#7d6a5c'),
  bareDark: () => bareTree('#4a4658'),
  cactus,
  palm,
  pillar,
  tombstone,
  mushroom,
  reeds,
  rockDark: () => rock('#6f6570'),
  rockRed: () => rock('#b5714a'),
  bones,
} satisfies Record<string, () => string>;

/**
 * Follows the keys of the table by itself: `satisfies` checks the entries without widening the
 * keys to plain strings.
 */
export type Landmark = keyof typeof landmarks;

/** Things on the ground; what is further down stands in front. */
export function standing(things: [name: Landmark, x: number, y: number, size: number][]): string {
  // Sorting works in place, so a copy keeps the caller's list as it was. Later markup paints over
  // earlier, hence the smallest y comes first; things with equal y keep the order they were given
  // in. A size of 150 becomes a scale of 1.5.
  return [...things]
    .sort((a, b) => a[2] - b[2])
    .map(([name, x, y, size]) => placed(x, y, size / 100, landmarks[name]()))
    .join('');
}

/** The same drawing as a pale sketch on the parchment of unopened land. */
export function sketched(drawing: string): string {
  const paper = '#e6d0a0';
  // Only colours written as # and six hex digits are found; a named or three-digit colour would
  // keep its full strength. Ink must match exactly, letter case included, to get its own brown.
  // Names of halos survive, since a letter such as the r of "crystal" breaks the pattern after the
  // #.
  return drawing.replace(/#[0-9a-f]{6}/gi, (colour) => (colour === ink ? '#a98d60' : mix(colour, paper, 0.86)));
}

export function hill(x: number, y: number, width: number, height: number, colour: string): string {
  // T mirrors the control point of the first curve at the top, which makes the summit smooth. For
  // a hill at 100, 200, 200 wide and 50 high, the first control point is 40, 147.5 and the
  // mirrored one 160, 152.5. The path is left open so that it can also be drawn as a line.
  const ridge = `M${x - width / 2} ${y}Q${x - width * 0.3} ${y - height * 1.05} ${x} ${y - height}T${x + width / 2} ${y}`;
  const body = solid(`${ridge}Z`, colour, { light: [-width * 0.05, -height * 0.06], shade: 0.2, rim: 0 });
  // With the body's own rim at 0, only the open ridge is inked, and no line runs along the foot
  // where the hill meets the ground.
  return body + scratch(ridge, ink, 2.5, 0.9);
}

export function mountain(x: number, y: number, width: number, height: number, colour = '#9a96a6'): string {
  // Takes shares of the width from the middle and of the height from the foot; up is subtracted
  // because y grows downwards. With x 100, y 200, width 200 and height 100, at(-0.2, 0.62) gives
  // 60, 138.
  const at = (right: number, up: number) => `${x + width * right} ${y - height * up}`;
  const body = `M${at(-0.5, 0)}L${at(-0.2, 0.62)}L${at(0, 1)}L${at(0.24, 0.5)}L${at(0.5, 0)}Z`;
  // The outer corners follow the slopes of the body: 0.13 to the right, the slope has fallen to 1
  // - 0.5 × 0.13 / 0.24, about 0.73. Whoever moves the body's corners has to move these too.
  const snow = `M${at(-0.12, 0.76)}L${at(0, 1)}L${at(0.13, 0.73)}L${at(0.05, 0.66)}L${at(0, 0.74)}L${at(-0.06, 0.64)}Z`;
  return solid(body, colour, { light: [-width * 0.13, 0], shade: 0.32 }) + rimmed(snow, '#ffffff', 2);
}

function pine(colour: string): string {
  const tiers = ['M0 -66L-38 -14Q-18 -8 0 -13Q18 -8 38 -14Z', 'M0 -88L-30 -42Q-14 -37 0 -41Q14 -37 30 -42Z'];
  const top = 'M0 -108L-21 -68Q-10 -64 0 -67Q10 -64 21 -68Z';
  // Painted from the ground up, so that the lowest tier covers the head of the trunk and each
  // higher tier the one below. The tiers take 0, 0.1 and 0.2 of the yellow, in that order.
  return [
    shadow(42),
    solid('M-6 0V-18H6V0Z', trunk, { light: [-2, 0] }),
    ...[...tiers, top].map((tier, i) => solid(tier, mix(colour, '#e8e070', 0.1 * i), { light: [-9 + i, -4] })),
  ].join('');
}

function oak(colour: string): string {
  const crown =
    'M-34 -28Q-52 -36 -42 -54Q-48 -74 -26 -78Q-16 -100 6 -92Q30 -98 34 -76Q52 -68 42 -50Q46 -30 24 -30Q10 -20 -6 -28Q-22 -20 -34 -28Z';
  return [
    shadow(46),
    solid('M-7 0Q-4 -20 -8 -34H8Q4 -20 8 0Z', trunk, { light: [-3, 0] }),
    solid(crown, colour, { light: [-9, -9] }),
    scratch('M-24 -62q6 -8 14 -4M0 -76q8 -6 16 0M8 -50q8 -6 14 0', '#ffffff', 4, 0.35),
  ].join('');
}

function house(roof: string): string {
  // The roof must follow the wall and the chimney: it hides the wall's upper edge and the
  // chimney's slanted foot, leaving the chimney visible only from the ridge at -74 up to -84.
  return [
    shadow(50),
    solid('M-34 0V-36H34V0Z', wall, { light: [-8, 0] }),
    solid('M12 -66V-84H24V-54Z', '#8d7a70', { light: [-3, 0] }),
    solid('M-46 -32L-20 -74H26L46 -32Z', roof, { light: [-7, -5] }),
    scratch('M-36 -42H38M-28 -54H32M-34 -42l4 -12M-10 -42v-12M14 -42l-2 -12M-20 -54l3 -12M4 -54v-12'),
    rimmed('M-6 0V-18Q2 -28 10 -18V0Z', '#6b4427'),
    rimmed('M-26 -24h12v12h-12ZM17 -24h11v12h-11Z', glass),
  ].join('');
}

function tent(): string {
  return [
    shadow(55),
    solid('M-50 0L-6 -66L52 -6L30 4Z', '#d98a4a', { light: [-8, -4] }),
    solid('M-50 0L-6 -66L14 2Z', '#efc98e', { light: [-3, -2] }),
    rimmed('M-24 1L-7 -44L0 2Z', '#4a2d22'),
    rimmed('M-6 -66V-84L14 -77L-6 -71', '#3f7fd0'),
  ].join('');
}

function rock(colour: string): string {
  return [
    shadow(50),
    solid('M-46 0L-38 -30L-12 -48L18 -40L44 -14L40 0Z', colour, { light: [-9, -7] }),
    scratch('M-12 -48L-4 -24L18 -40M-4 -24L-10 0'),
  ].join('');
}

function ore(): string {
  return rock('#8a7fa0') + rimmed('M-22 -22l10 -9l12 6l-6 10zM10 -28l12 -4l6 10l-12 5z', '#ffcf4a');
}

function stalagmite(): string {
  return [
    shadow(52),
    solid('M-44 0Q-22 -30 -14 -96Q-4 -140 2 -140Q10 -130 16 -90Q24 -30 46 0Z', '#8d80a8', { light: [-11, -2] }),
    solid('M-60 4Q-50 -10 -46 -52Q-40 -66 -36 -50Q-30 -14 -18 4Z', '#7d7098', { light: [-6, -2] }),
  ].join('');
}

function crystal(colour: string): string {
  // The glow goes first to stay behind the stones, and the tall middle stone last to stand before
  // the two at its sides.
  return [
    halo('crystal', colour, 0, -30, 100, 0.55),
    solid('M-44 0L-54 -34L-38 -52L-20 -8Z', colour, { light: [-7, -3] }),
    solid('M12 0L34 -50L52 -40L44 0Z', mix(colour, '#7050c0', 0.3), { light: [-7, -3] }),
    solid('M-28 4L-22 -74L0 -100L20 -72L24 4Z', colour, { light: [-13, -3] }),
    scratch('M0 -100L-4 0', '#ffffff', 3, 0.6),
  ].join('');
}

/** Cut as in the goblins' dreams, its tip at 0, 0 */
function brilliant(): string {
  // Has no shadow of its own, because it is also used as a load in the cart. The pale facets and
  // the lines reuse the corners of the outline, so these three paths change together.
  return [
    solid('M-34 -80H34L52 -54L0 0L-52 -54Z', '#6cd0f8', { light: [-9, -4] }),
    dab('M-34 -80H-12L-28 -54H-52ZM-12 -80L0 -54H28L12 -80ZM-28 -54H0V0Z', '#e4fbff', 0.7),
    scratch('M-52 -54H52M-28 -54L0 0L28 -54M-28 -54L-12 -80L0 -54L12 -80L28 -54', '#1c5c9c'),
  ].join('');
}

/** Stuck in the ground, and glittering */
function diamond(): string {
  // The turn is around 0, 0, the tip of the stone, so the tip stays in place while the top leans
  // to the left. The rubble comes after the stone and buries the tip.
  return [
    halo('diamond', '#a8f0ff', 0, -50, 110, 0.6),
    `<g transform="rotate(-9)">${brilliant()}</g>`,
    solid('M-40 6L-32 -14L-10 -22L8 -12L24 -18L40 -4L36 8Z', '#5d6f9c', { light: [-6, -5] }),
    sparkles([-34, -84, 24], [38, -52, 15]),
  ].join('');
}

function lamp(): string {
  // The glow is centred on the lantern hanging at x 40, not on the post at 0.
  return [
    halo('lamp', '#ffa040', 40, -76, 200, 0.6),
    solid('M-8 0V-130H8V0Z', '#7a5030', { light: [-3, 0] }),
    `<path d="M0 -122H40V-104" fill="none" stroke="${ink}" stroke-width="7"/>`,
    solid('M24 -104H56L62 -52H18Z', '#ffd25a', { light: [-4, -3], rim: 4 }),
    dab('M34 -60Q30 -80 40 -92Q50 -78 46 -60Z', '#fff6d0'),
  ].join('');
}

function cart(load: string): string {
  const wheel = (x: number) =>
    `<circle cx="${x}" cy="-6" r="13" fill="#8f8a9a" stroke="${ink}" stroke-width="4"/>
    <circle cx="${x}" cy="-6" r="4" fill="${ink}"/>`;
  // The load goes between shadow and body, so that the cart's side covers its lower edge; the
  // wheels come last, over the body.
  return [
    shadow(66),
    load,
    solid('M-56 -56H58L46 -10H-44Z', '#8a6040', { light: [-8, -6], rim: 4 }),
    scratch('M-52 -42H54'),
    wheel(-26),
    wheel(28),
  ].join('');
}

function mineGate(): string {
  // The arch of the opening peaks at -88, behind the beam that spans -94 to -70, so the entrance
  // looks square. The posts likewise cover its sides at -52 and 52.
  return [
    solid('M-130 6L-116 -70L-70 -124L0 -142L76 -120L120 -64L134 6Z', '#8a7a88', { light: [-12, -10] }),
    rimmed('M-52 6V-64Q0 -112 52 -64V6Z', '#150f20', 4),
    solid('M-66 8V-76H-46V8ZM46 8V-76H66V8Z', timber, { light: [-5, 0] }),
    solid('M-80 -70L-74 -94H76L80 -70Z', timber, { light: [-4, -6] }),
  ].join('');
}

/** Of a mill, whose axle is 82 above its foot */
function tower(): string {
  return [
    shadow(46),
    solid('M-27 0L-17 -74H17L27 0Q0 8 -27 0Z', '#f0dfb8', { light: [-9, 0] }),
    solid('M-21 -72Q0 -116 21 -72Z', '#b5533c', { light: [-5, -4] }),
    rimmed('M-8 3V-20Q0 -30 8 -20V3Z', '#6d4426'),
  ].join('');
}

export function sails(): string {
  // One sail pointing straight up from the axle, 60 long, with its cloth to the right of the arm.
  const sail = rimmed('M0 -82V-142M2 -95H17V-140H2Z', '#fff4da') + scratch('M2 -110H17M2 -125H17');
  // Four turns 90 degrees apart, beginning at 22 so that the cross stands aslant. The hub is
  // painted last to cover the ends where the arms meet.
  return [
    ...[22, 112, 202, 292].map((angle) => turned(angle, 0, -82, sail)),
    `<circle cy="-82" r="5.500" fill="#d9a45b" stroke="${ink}" stroke-width="2.500"/>`,
  ].join('');
}

function granary(): string {
  return [
    placed(30, -5, 0.95, house('#a8452f')),
    solid('M-66 0V-66Q-42 -102 -18 -66V0Q-42 9 -66 0Z', '#efe0bc', { light: [-9, 0] }),
    solid('M-70 -62Q-42 -116 -14 -62Q-42 -52 -70 -62Z', '#c9713c', { light: [-6, -4] }),
    scratch('M-66 -40Q-42 -32 -18 -40M-66 -18Q-42 -10 -18 -18'),
  ].join('');
}

function whiteGate(): string {
  const merlons = 'M-66 -68V-94H-46V-84H-24V-94H-2V-84H20V-94H42V-84H50V-94H66V-68Z';
  const roof = (x: number) => solid(`M${x - 16} -90L${x} -142L${x + 16} -90Z`, '#4f86c0', { light: [-6, 0] });
  // The archway is part of the wall's outline, not a dark shape on top, so whatever lies behind
  // the gate shows through it.
  return [
    shadow(72),
    solid('M-60 0V-72H60V0H24V-28A24 26 0 0 0 -24 -28V0Z', '#f4efe2', { light: [-12, 0] }),
    solid(merlons, '#fffaf0', { light: [-4, -4] }),
    rimmed('M-48 -60h16v36l-8 -9l-8 9ZM33 -60h16v36l-8 -9l-8 9Z', '#3f7fc4'),
    roof(-56),
    roof(56),
  ].join('');
}

function bareTree(colour: string): string {
  return [
    shadow(44),
    solid(
      'M-9 0Q-4 -30 -8 -48L-36 -70L-32 -76L-8 -62L-14 -96L-6 -98L2 -66L22 -92L28 -88L12 -56L40 -66L42 -59L12 -40Q6 -20 12 0Z',
      colour,
      {
        light: [-4, -2],
      },
    ),
  ].join('');
}

function cactus(): string {
  return [
    shadow(40),
    solid(
      'M-12 0V-30H-30Q-42 -32 -42 -46V-62Q-36 -70 -30 -62V-46H-12V-92Q0 -108 12 -92V-34H28V-54Q34 -62 40 -54V-32Q40 -20 28 -20H12V0Z',
      '#6f9f4c',
      {
        light: [-5, -3],
      },
    ),
    scratch('M-2 -86v8M4 -68v8M-4 -50v8M3 -30v8M-36 -52v6M34 -44v6', '#f4f0c0', 3, 0.8),
  ].join('');
}

function palm(): string {
  const leaf = 'M0 -90Q20 -118 58 -92Q30 -96 4 -82Z';
  // The remainder picks the green: 205 and 25 leave 5 and get the darker one, while 160, -20 and
  // 90 leave zero and get the lighter. Changing an angle can therefore change a leaf's colour.
  return [
    shadow(46),
    solid('M-8 0Q2 -44 -6 -88H6Q14 -44 10 0Z', '#a87848', { light: [-3, 0] }),
    ...[160, 205, -20, 25, 90].map((angle) => turned(angle, 0, -88, rimmed(leaf, angle % 10 ? '#5f9a4c' : '#7db458'))),
    `<circle cx="-5" cy="-82" r="6" fill="#7a4a28" stroke="${ink}" stroke-width="2"/>`,
  ].join('');
}

function pillar(): string {
  return [
    shadow(40),
    solid('M-16 -4V-84L-6 -96L4 -86L16 -92V-4Z', '#e6dcc4', { light: [-7, 0] }),
    solid('M-26 4V-10H26V4Z', '#d0c4a8', { light: [-5, -3] }),
    scratch('M-6 -12V-80M6 -12V-78'),
  ].join('');
}

function tombstone(): string {
  return [
    shadow(38),
    solid('M-24 2V-44Q-22 -68 0 -70Q22 -68 24 -44V2Z', '#98a0b0', { light: [-7, -5] }),
    scratch('M0 -56V-26M-10 -46H10', ink, 5, 0.5),
  ].join('');
}

function mushroom(): string {
  // Each dot on the cap is an arc that ends 0.1 beside its start, since SVG draws nothing for an
  // arc that ends exactly where it began.
  return [
    shadow(34),
    solid('M-10 0Q-6 -18 -9 -34H9Q6 -18 10 0Z', '#f4e8cc', { light: [-4, 0] }),
    solid('M-38 -30Q-34 -68 0 -70Q34 -68 38 -30Q0 -22 -38 -30Z', '#c8503c', { light: [-8, -6] }),
    dab('M-20 -46a6 6 0 1 1 .1 0M4 -54a7 7 0 1 1 .1 0M22 -38a5 5 0 1 1 .1 0', '#fff4dc'),
  ].join('');
}

function reeds(): string {
  // Drawn twice, first 7 wide in ink, then 4 wide in green, which leaves a rim of 1.5 on either
  // side. The colour has to follow the ink.
  const stem = 'M-20 0Q-18 -40 -26 -66M-6 0Q-6 -50 -2 -84M8 0Q10 -40 20 -62M-12 0Q-20 -20 -34 -34M12 0Q22 -20 34 -30';
  // These start exactly at the tips of the three tall stems, so both paths must be moved together.
  const heads = 'M-26 -66v-16M-2 -84v-18M20 -62v-14';
  return (
    shadow(34) +
    scratch(stem, ink, 7, 1) +
    scratch(stem, '#8fa850', 4, 1) +
    scratch(heads, ink, 12, 1) +
    scratch(heads, '#9a6238', 7, 1)
  );
}

function bones(): string {
  // Rimmed like the reeds by two strokes: 12 wide in ink below 7 in bone colour leaves 2.5 on
  // either side.
  const ribs = 'M-34 0Q-44 -34 -18 -44M-14 0Q-24 -40 4 -50M8 0Q0 -38 24 -46';
  return (
    shadow(48) +
    scratch(ribs, ink, 12, 1) +
    scratch(ribs, '#f4ead0', 7, 1) +
    solid('M28 2Q22 -22 44 -26Q62 -22 58 0Q44 8 28 2Z', '#f4ead0', { light: [-4, -3] }) +
    dab('M38 -12a4 4 0 1 1 .1 0', ink)
  );
}

/** It whispers, and it sleeps. */
function oldTree(): string {
  // The enlarged oak comes first, so that the broader bole with the face covers its thin trunk.
  return [
    placed(0, -14, 1.5, oak('#3f8a63')),
    solid('M-36 4Q-14 -10 -15 -52H17Q14 -10 40 4Q16 -2 0 7Q-16 -2 -36 4Z', '#8a6040', { light: [-6, 0] }),
    scratch('M-10 -31q3.500 3.500 7 0M5 -31q3.500 3.500 7 0', ink, 3, 1),
    `<ellipse cx="1" cy="-14" rx="6" ry="8" fill="${ink}"/>`,
  ].join('');
}

function field(colour: string): string {
  // Eight rows 12 apart, from x -43 to 41. At 8 wide they leave gaps of 4 where the ground shows,
  // and their round ends reach -24 and 22, just inside its edges at -26 and 24.
  const rows = Array.from({ length: 8 }, (_, i) => {
    const tone = i % 2 ? colour : mix(colour, '#fff4b0', 0.3);
    return `<path d="M${-43 + i * 12} -20V18" stroke="${tone}" stroke-width="8" stroke-linecap="round"/>`;
  });
  const ground = rimmed('M-52 -26H50V24H-52Z', mix(colour, '#6a3d10', 0.2));
  // The slant moves the far edge to the right and the near edge to the left, so the field seems to
  // lie flat. It is centred near 0, 0 instead of standing on it.
  return `<g transform="skewX(-18)">${ground}${rows.join('')}</g>`;
}

function haystack(): string {
  const pile = 'M-50 0Q-50 -80 0 -85Q50 -80 50 0Q0 20 -50 0Z';
  return shadow(60) + solid(pile, '#efc75a', { rim: 6 }) + scratch('M-20 -50V-10M12 -60V-20', ink, 5);
}

function sheep(): string {
  return [
    shadow(50),
    `<path d="M-20 -30V0M24 -30V0" stroke="${ink}" stroke-width="10"/>`,
    solid('M-50 -46Q-56 -80 -20 -84Q10 -100 36 -80Q64 -66 48 -36Q20 -16 -20 -20Q-48 -22 -50 -46Z', '#fffaf0', {
      rim: 7,
    }),
    `<circle cx="-52" cy="-58" r="18" fill="${ink}"/>`,
  ].join('');
}

function goose(): string {
  const body =
    'M-50 -27Q-27 -50 7 -43Q23 -43 27 -63V-90Q30 -113 50 -107Q60 -103 57 -90L47 -83V-43Q43 -3 -3 0Q-37 0 -50 -27Z';
  return (
    rimmed('M56 -100L82 -90L56 -82Z', '#f0953a', 5) +
    solid(body, '#fffdf6', { rim: 6 }) +
    scratch('M-27 -27Q-3 -10 17 -30', ink, 5)
  );
}

function coach(): string {
  const wheel = (x: number) =>
    `<circle cx="${x}" cy="-14" r="18" fill="#d9a868" stroke="${ink}" stroke-width="5"/>
    <circle cx="${x}" cy="-14" r="5" fill="${ink}"/>`;
  return [
    shadow(70),
    solid('M-52 -20V-80Q-4 -104 42 -80V-20Z', '#c4573a', { rim: 5 }),
    rimmed('M-32 -76h26v26h-26ZM4 -76h26v26h-26Z', '#ffe9a8', 4),
    wheel(-30),
    wheel(24),
  ].join('');
}

function shadow(radius: number): string {
  // Shifted to the right by 0.35 of the radius, away from the light on the left: a radius of 50
  // reaches from -32.5 to 67.5. Without a cy it lies at height 0, the foot of the drawing, and it
  // has to be painted before what casts it.
  return `<ellipse cx="${radius * 0.35}" rx="${radius}" ry="${radius * 0.28}" fill="#0c1c18" fill-opacity=".28"/>`;
}

function rimmed(path: string, colour: string, rim: Stroke['rim'] = 2.5): string {
  return `<path d="${path}" fill="${colour}" stroke="${ink}" stroke-width="${rim}" stroke-linejoin="round"/>`;
}

function scratch(path: string, colour = ink, width = 2.5, opacity = 0.45): string {
  return `<path d="${path}" fill="none" stroke="${colour}" stroke-opacity="${opacity}" stroke-width="${width}"
    stroke-linecap="round"/>`;
}

function halo(id: string, colour: string, x: number, y: number, radius: number, opacity: number): string {
  // The colour is part of the name, so crystals of two colours on one page do not share a
  // gradient. The # is cut off, which also keeps sketched from changing the name along with the
  // colour.
  const name = `${id}${colour.slice(1)}`;
  return `<radialGradient id="${name}"><stop stop-color="${colour}" stop-opacity="${opacity}"/>
    <stop offset="1" stop-color="${colour}" stop-opacity="0"/></radialGradient>
    <circle cx="${x}" cy="${y}" r="${radius}" fill="url(#${name})"/>`;
}
