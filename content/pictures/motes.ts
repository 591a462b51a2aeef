/** What the effects of a battle are put together from: each kind throws its own. */
import type { EffectSign } from '../../src/battle/effectNames';
import { mapValues, prefixed } from '../records';
import { dab, solid } from './brush';
import { icon, mix, type Picture, palette, picture } from './draw';

/** The sign over a hero's head, and its colour */
const signs: Record<EffectSign, [icon: string, colour: string]> = {
  stun: ['knocked-out-stars', '#ffe04a'],
  fear: ['terror', '#b48cff'],
  confusion: ['spiral-arrow', '#ff9ae0'],
  silence: ['silenced', '#c8d0dc'],
  blind: ['sight-disabled', '#a8a0b0'],
  slow: ['snail', '#9ac0d8'],
  weak: ['broken-arrow', '#d0a890'],
  curse: ['cursed-star', '#c070e0'],
  wound: ['drop', '#ff4a3a'],
  target: ['on-target', '#ff6a4a'],
  rage: ['enrage', '#ff5a3a'],
  haste: ['wingfoot', '#8af06a'],
  strong: ['biceps', '#ffb04a'],
  guard: ['shield', '#8ac0ff'],
  luck: ['clover', '#6fe08a'],
};

const rim = '#3d0c10';

/** Four layers of one flame. All rims lie under all bodies, these under all hearts: so many flames melt into one fire. */
const flame: [path: string, colour: string][] = [
  [
    'M0 56Q-46 48 -42 4Q-40 -16 -28 -34Q-24 -12 -14 -10Q-22 -60 12 -96Q8 -50 26 -32Q46 -10 42 14Q38 52 0 56Z',
    '#8e1a16',
  ],
  ['M0 54Q-42 46 -38 6Q-36 -10 -27 -24Q-22 -6 -12 -4Q-20 -50 11 -86Q8 -48 24 -28Q42 -8 38 14Q36 48 0 54Z', '#ef5a1c'],
  ['M0 48Q-30 42 -28 12Q-22 16 -12 10Q-12 -26 8 -56Q8 -24 20 -12Q32 6 28 20Q24 44 0 48Z', '#ffa52a'],
  ['M0 42Q-18 38 -16 20Q-4 16 3 -16Q20 10 16 26Q12 40 0 42Z', '#fff0a0'],
];

/**
 * Built while the module loads, so rim, flame and signs have to stay above. The place in flame
 * gives the name, flame0 to flame3, and the first alone gets the rim. As signs is keyed by
 * EffectSign, a new effect there does not compile until it has an icon and a colour here.
 */
export const motes: Record<string, Picture> = {
  ...Object.fromEntries(
    flame.map(([path, colour], layer) => [`flame${layer}`, picture(110, 180, lick(path, colour, layer === 0))]),
  ),
  frostGround: picture(220, 180, frostGround()),
  frostSpike: picture(60, 100, solid('M10 92L34 6L52 96Z', '#a8e6ff', { light: [-9, 0], ink: '#1f5f9a', rim: 3 })),
  arrow: picture(260, 44, arrow()),
  impact: picture(120, 120, impact()),
  spark: picture(24, 24, dab('M12 1Q13 11 23 12Q13 13 12 23Q11 13 1 12Q11 11 12 1Z', '#fff4c8')),
  slash: picture(180, 130, slash()),
  bolt: picture(80, 170, shape('M46 4L12 88L36 84L24 166L70 66L44 72L62 4Z', '#fff27a', '#5a4a10')),
  swirl: picture(130, 90, swirl()),
  rock: picture(56, 52, shape('M6 34L14 12L34 4L50 18L48 40L26 48Z', '#b08a5e', '#3a2614')),
  plus: picture(44, 44, shape('M16 4H28V16H40V28H28V40H16V28H4V16H16Z', '#6ef07a', '#14501e')),
  bubble: picture(44, 44, ball(44, '#8ae04a')),
  skull: picture(
    56,
    56,
    icon('death-skull', 28, 28, 44, '#d8f0a0', 'stroke="#2a4a14" stroke-width="40" paint-order="stroke"'),
  ),
  ...mapValues(
    { orbMagic: '#c48cff', orbDark: '#6a3a9a', orbLight: '#ffe88a', orbHeal: '#7af08a', orbFire: '#ffb040' },
    (colour) => picture(64, 64, ball(64, colour)),
  ),
  /** These take any colour. */
  light: picture(128, 128, light()),
  shaft: picture(64, 100, shaft()),
  dome: picture(200, 200, dome()),
  /** Around the whole screen */
  whiteHot: picture(376, 668, whiteHot(), { density: 0.5 }),
  ...prefixed('sign_', signs, ([shape, colour]) =>
    picture(56, 56, icon(shape, 28, 28, 44, colour, 'stroke="#21160f" stroke-width="56" paint-order="stroke"')),
  ),
};

function shape(path: string, colour: string, ink: string): string {
  return solid(path, colour, { light: [-4, -4], rim: 4, ink });
}

/** One layer of a flame; the first has the rim. */
function lick(path: string, colour: string, hasRim: boolean): string {
  const outline = hasRim ? `stroke="${rim}" stroke-width="16" stroke-linejoin="round"` : '';
  // Every layer gets the same shift, so the four lie exactly over each other when drawn at one
  // spot. The paths stay within 46 of the middle, 9 to 101 after the shift, and half the rim's 16
  // brings that to 1 and 109 in a picture 110 wide. A wider rim would be cut.
  return `<path transform="translate(55 112)" d="${path}" fill="${colour}" ${outline}/>`;
}

function frostGround(): string {
  const ice = 'M14 120L50 56L40 20L110 30L174 14L176 70L214 116L166 140L150 176L100 160L48 174Z';
  return solid(ice, '#d9f6ff', { light: [-6, -8], ink: '#3f8fc8', rim: 4, shade: 0.12 });
}

/** With the trail that it leaves; points right. */
function arrow(): string {
  // The trail widens from a point at 6 to a height of 18 at x 156, growing from clear to nearly
  // opaque, and ends beneath the feathers. Two strokes make the shaft, the wider one leaving a
  // dark rim of 2.75 around the other.
  return `<linearGradient id="trail"><stop stop-color="#d8ffb0" stop-opacity="0"/>
    <stop offset="1" stop-color="#f4ffd8" stop-opacity=".95"/></linearGradient>
    <path d="M6 22L156 13V31Z" fill="url(#trail)"/>
    <path d="M134 22H222" stroke="${palette.outline}" stroke-width="11" stroke-linecap="round"/>
    <path d="M134 22H222" stroke="#d8a060" stroke-width="5.500" stroke-linecap="round"/>
    <g stroke="${palette.outline}" stroke-width="3.500" stroke-linejoin="round">
    <path d="M122 9L146 22L122 35L154 33L162 22L154 11Z" fill="#7ccf5a"/>
    <path d="M216 10L246 22L216 34L223 22Z" fill="#e8f0f8"/></g>`;
}

function impact(): string {
  const points = Array.from({ length: 20 }, (_, i) => {
    // Points follow every 18 degrees, odd ones at 27 from the middle, even ones at 46, 51 or 56,
    // so the spikes look uneven yet are the same each time. The longest reaches 116, or 118 with
    // its stroke, inside the 120.
    const [angle, reach] = [(i * Math.PI) / 10, i % 2 ? 27 : 46 + (i % 3) * 5];
    return `${60 + Math.cos(angle) * reach} ${60 + Math.sin(angle) * reach}`;
  });
  const star = `M${points.join('L')}Z`;
  // The inner star is the same path at .58. Scaling pulls it towards 0, 0, and a shift of 60 ×
  // .42, about 25, brings its centre back to the middle.
  return `<path d="${star}" fill="#ffb52e" stroke="#5a1c0a" stroke-width="4" stroke-linejoin="round"/>
    <path transform="translate(25 25) scale(.58)" d="${star}" fill="#fffbe0"/>`;
}

function ball(size: number, colour: string): string {
  const middle = size / 2;
  const radius = middle - 4;
  // A circle as two half arcs, since solid takes a path. For size 64 the radius is 28 and the ball
  // spans 4 to 60, which leaves room for its rim.
  const circle = (scale: number) => {
    const r = radius * scale;
    return `M${middle - r} ${middle}a${r} ${r} 0 1 1 ${2 * r} 0a${r} ${r} 0 1 1 ${-2 * r} 0Z`;
  };
  const ink = mix(colour, '#100818', 0.75);
  const shine = `<ellipse cx="${size * 0.36}" cy="${size * 0.32}" rx="${size * 0.12}" ry="${size * 0.08}" fill="#fff" fill-opacity=".85"/>`;
  return solid(circle(1), colour, { light: [-size / 10, -size / 10], rim: 3, ink }) + shine;
}

/** Bends over whatever it strikes; the edge leads. */
function slash(): string {
  const blade = 'M8 116Q30 14 90 14T172 116Q146 56 90 54T8 116Z';
  // The blade is a crescent 40 thick at the middle, between y 14 and 54, and runs out to a point
  // at both ends. The white one lies higher within it, so that the bluish body shows mainly along
  // the inner side.
  return `${dab(blade, '#5a7a9a', 0.9)}
    <path d="${blade}" fill="none" stroke="#22344a" stroke-width="5" stroke-linejoin="round"/>
    ${dab('M20 96Q42 22 90 20T160 96Q138 46 90 42T20 96Z', '#ffffff')}`;
}

function swirl(): string {
  const gusts = 'M8 30Q60 2 96 22T84 48Q70 50 70 38M8 62Q58 44 102 58T90 82Q78 82 80 72';
  const line = (colour: string, width: number) =>
    `<path d="${gusts}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round"/>`;
  return line('#1e5a50', 12) + line('#c8fff0', 6);
}

function light(): string {
  // Pure white that differs in opacity alone: multiplied by a tint it gives exactly that tint. It
  // fades to nothing at the circle's edge, so no border shows.
  return `<radialGradient id="light"><stop stop-color="#fff"/><stop offset=".4" stop-color="#fff" stop-opacity=".5"/>
    <stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient><circle cx="64" cy="64" r="64" fill="url(#light)"/>`;
}

function shaft(): string {
  // Two lists are read side by side, opacity and offset. They must be equally long, or an offset
  // would come out as undefined.
  const stops = [0, 0.5, 1, 0.5, 0].map((part, i) => {
    return `<stop offset="${[0.02, 0.3, 0.5, 0.7, 0.98][i]}" stop-color="#fff" stop-opacity="${part}"/>`;
  });
  // The beam fades across through its own gradient and along its length through the mask, where
  // black hides and white shows: the first and last 10 of its 100 units fade out. Setting x2 to 0
  // and y2 to 1 turns the mask's gradient upright.
  return `<linearGradient id="shaft">${stops.join('')}</linearGradient><linearGradient id="ends" x2="0" y2="1">
    <stop stop-color="#000"/><stop offset=".1" stop-color="#fff"/><stop offset=".9" stop-color="#fff"/><stop offset="1" stop-color="#000"/>
    </linearGradient><mask id="soft"><rect width="64" height="100" fill="url(#ends)"/></mask>
    <rect width="64" height="100" fill="url(#shaft)" mask="url(#soft)"/>`;
}

function dome(): string {
  // Up to half the radius the opacity stays at .08, so what is inside remains visible. It peaks at
  // 95 of 100 and drops to nothing in the last 5, which makes a bright shell with a soft outer
  // edge.
  return `<radialGradient id="dome"><stop offset=".5" stop-color="#fff" stop-opacity=".08"/>
    <stop offset=".88" stop-color="#fff" stop-opacity=".45"/><stop offset=".95" stop-color="#fff" stop-opacity=".95"/>
    <stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient><circle cx="100" cy="100" r="100" fill="url(#dome)"/>
    <path d="M40 70Q56 36 92 26" fill="none" stroke="#fff" stroke-width="9" stroke-linecap="round" stroke-opacity=".9"/>`;
}

function whiteHot(): string {
  // The radius is .72 of the box in both directions, so the glow is an ellipse shaped like the
  // screen. The middle of a side lies at .5 / .72, about .69, with an opacity near .17; a corner
  // lies at .707 / .72, about .98, with nearly .9. Within .62 it is clear, so the fight stays
  // visible.
  const stops = [
    [0.62, '#ff6a1a', 0],
    [0.84, '#ff8a2a', 0.5],
    [1, '#fff0c0', 0.95],
  ].map(([offset, colour, opacity]) => `<stop offset="${offset}" stop-color="${colour}" stop-opacity="${opacity}"/>`);
  return `<radialGradient id="heat" r=".72">${stops.join('')}</radialGradient><rect width="376" height="668" fill="url(#heat)"/>`;
}
