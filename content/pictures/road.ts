/** What one meets on the road: places, nets, talks and a night's loot. */
import { factions } from '../factions';
import { prefixed } from '../records';
import { dab, eyes, line, placed, solid, turned } from './brush';
import { emblem, fade, mix, type Picture, picture, random, rect } from './draw';
import { grounds } from './ground';
import { hill, type Landmark, landmarks, mountain, sails, standing } from './landmarks';
import type { ThemeName } from './scenes';
import { clouds, through } from './textures';

const ink = '#2a1a10';

interface Place {
  ground: string;
  things: [name: Landmark, x: number, y: number, size: number][];
  /** What only this place has */
  own?: string;
}

/** By id of `IdleArea`. The base has its middle at 0, 0 and a radius of 66. */
const places: Record<number, Place> = {
  101: {
    ground: '#9cc552',
    things: [
      ['houseBlue', -18, 6, 66],
      ['house', 24, 18, 52],
      ['goose', -30, 36, 30],
      ['oakLight', 46, -8, 46],
    ],
  },
  102: {
    ground: '#c9cc5c',
    things: [
      ['stillMill', -14, 8, 72],
      ['granary', 34, 0, 30],
    ],
    own: placed(22, 38, 0.62, stall()),
  },
  103: {
    ground: '#5f9a5c',
    things: [
      ['pineDark', -40, 6, 60],
      ['pineDark', 42, 2, 64],
      ['oldTree', 2, 26, 62],
      ['pineDark', -24, 44, 34],
    ],
  },
  104: {
    ground: '#a08c86',
    things: [
      ['mineGate', 0, 12, 46],
      ['cart', -10, 44, 36],
      ['crystal', 42, 34, 30],
    ],
  },
  105: { ground: '#7f9a5e', things: [['rock', -40, -10, 30]], own: pond() },
  106: {
    ground: '#dcae62',
    things: [
      ['rock', -32, -6, 52],
      ['tent', 14, 26, 62],
    ],
  },
  107: { ground: '#7cc4d4', things: [['rock', 36, 34, 30]], own: placed(-4, 14, 1.25, boat()) },
  108: {
    ground: '#e6eefa',
    things: [
      ['pineDark', -36, 10, 62],
      ['rockWhite', 20, 0, 60],
      ['pineDark', 40, 30, 44],
    ],
  },
  109: {
    ground: '#8a6a8c',
    things: [
      ['stalagmite', -22, 20, 58],
      ['crystalPurple', 26, 30, 50],
    ],
  },
  110: { ground: '#a8604a', things: [['ore', 30, 38, 36]], own: mountain(-4, 22, 104, 92, '#8a5a5c') },
};

export const road: Record<string, Picture> = {
  // A piece of terrain as on gaming tables: for rooms, and again for the panels
  ...prefixed('idleArea', places, terrain),
  /** Lies over a locked one at 80 %, so that it shimmers through */
  /** On the mill of area 102 */
  areaSails: picture(96, 96, placed(48, 48 + 82 * 0.72, 0.72, sails())),
  idleCover: picture(180, 200, cover()),
  net: picture(120, 120, placed(60, 112, 1, net())),
  /** Takes the colour of the talent tier, or of who was caught */
  netFlag: picture(40, 34, placed(20, 112, 1, flag())),
  /** Leads the map back to the explorers */
  place: picture(44, 44, emblem('position-marker', 44, '#ffd98a')),
  spider: picture(110, 160, placed(55, 125, 1, spider())),
  // Places for who is caught: free, taken, with a net in it, and not yet earned
  GJL_03: slot(placed(66, 130, 1.26, line(threads(), 2, '#46567c'))),
  GJL_09: slot(''),
  GJL_10: slot(''),
  GJL_12: slot(`<g transform="translate(34 40)">${emblem('padlock', 64, '#a8977c')}</g>`, '#2c2521'),
  /** The web of a net, as wide as the place */
  web: picture(112, 128, placed(56, 122, 1.28, line(threads(), 2.4, '#f4f8ff'))),
  /** Hold who was caught */
  ropes: picture(112, 40, line('M6 8Q56 30 106 12M6 26Q56 10 106 30M6 18Q40 34 106 22', 2.6, '#f4f8ff')),
  // Talks begin long before anybody looks at the roads.
  answer: picture(96, 112, answer(), { border: [24, 24, 24, 28], sheet: 'marks' }),
  caption: picture(120, 64, caption(), { border: [24, 20, 24, 20], sheet: 'marks' }),
  /** `eventBg` of talks, in the land of each faction */
  ...prefixed('event_', Object.fromEntries(Object.values(factions).map(({ land }) => [land, land])), outlook),
  /** That of the dragons; whoever speaks stands before the light */
  event_volcano: picture(750, 1624, hall(), { density: 1 }),
  awayScene: picture(750, 700, dawn(), { density: 1 }),
  /** Goes on beside it, mirrored */
  awayLand: picture(750, 700, dawn(false), { density: 1 }),
};

function terrain({ ground, things, own = '' }: Place): Picture {
  return picture(
    180,
    200,
    `<g transform="translate(90 112)"><ellipse cx="6" cy="16" rx="72" ry="68" fill="#120a06" fill-opacity=".35"/>
    <circle cy="9" r="66" fill="#6a4224" stroke="${ink}" stroke-width="3"/>
    <circle r="66" fill="#c08a52" stroke="${ink}" stroke-width="3"/>${line('M-59 -14A61 61 0 0 1 16 -59', 4, '#ffe2ae')}
    ${solid('M-56 0A56 56 0 1 1 56 0A56 56 0 1 1 -56 0Z', ground, { light: [-8, -8], shade: 0.2 })}
    ${standing(things)}${own}</g>`,
  );
}

function cover(): string {
  const torn = (radius: number, fill: string) =>
    `<circle cx="90" cy="104" r="${radius}" fill="${fill}" filter="url(#torn)"/>`;
  return `<filter id="torn" filterUnits="userSpaceOnUse" x="0" y="0" width="180" height="200">
    <feTurbulence type="fractalNoise" baseFrequency=".035" numOctaves="4" seed="104"/>
    <feDisplacementMap in="SourceGraphic" scale="34" xChannelSelector="R" yChannelSelector="G"/></filter>
    ${torn(82, '#f08a3a')}${torn(80, '#3a1c0c')}${torn(74, '#c99e62')}${torn(70, '#ead6a8')}`;
}

function stall(): string {
  const roof = 'M-48 -48L-40 -76H40L48 -48Q40 -38 32 -48T16 -48T0 -48T-16 -48T-32 -48T-48 -48Z';
  const fruit = ['#f0c040', '#e86a3a', '#8ac04a'].map(
    (colour, i) => `<circle cx="${21 * i - 22}" cy="-31" r="8" fill="${colour}" stroke="${ink}" stroke-width="2.500"/>`,
  );
  return [
    solid('M-40 0V-26H40V0Z', '#a8764a', { light: [-5, -3] }),
    line('M-36 -26V-58M36 -26V-58', 6, ink),
    solid(roof, '#fff4da', { light: [-3, -3] }),
    dab('M-32 -48L-27 -76H-13L-16 -48ZM0 -48V-76H13L16 -48ZM32 -48L27 -76H40L48 -48Z', '#d9503a'),
    ...fruit,
  ].join('');
}

/** Where frogs sing in time. */
export function pond(): string {
  const eye = (x: number) => `<circle cx="${x}" cy="-34" r="9" fill="#fff" stroke="${ink}" stroke-width="2.500"/>
    <circle cx="${x - 1}" cy="-34" r="3.500" fill="${ink}"/>`;
  const frog = solid('M-24 0Q-30 -26 -14 -30Q0 -36 14 -30Q30 -26 24 0Q0 8 -24 0Z', '#8fce4a', { light: [-4, -4] });
  return [
    solid('M-48 14Q-40 -14 0 -12Q44 -14 50 12Q40 42 0 42Q-40 42 -48 14Z', '#5fb0b8', { light: [-4, 5] }),
    solid('M-34 28Q-30 16 -8 18Q10 18 12 28Q4 38 -12 38Q-30 38 -34 28Z', '#4f8f4a', { light: [-3, -2] }),
    placed(-10, 28, 0.95, frog + eye(-12) + eye(12) + line('M-14 -14Q0 -4 14 -14', 2.5, ink)),
    line('M38 30V-34M46 32V-20M30 34V-18', 3, '#4a6b35'),
    line('M38 -34V-18M46 -20V-8M30 -18V-6', 8, '#8a5a34'),
  ].join('');
}

export function boat(): string {
  return [
    solid('M2 -4V-44L26 -8Z', '#fff4da', { light: [-3, 0] }),
    solid('M-3 -4V-38L-20 -8Z', '#e8604a', { light: [-3, 0] }),
    solid('M-26 0H26L18 14H-18Z', '#a8643a', { light: [-3, -4] }),
  ].join('');
}

/** Who was caught lies over the threads, 92 wide. */
function net(): string {
  return [
    solid('M-46 4L-42 -100H42L46 4H36L33 -90H-33L-36 4Z', '#a8764a', { light: [-3, 0] }),
    line(threads(), 5, '#33405a'),
    line(threads(), 2.6, '#f4f8ff'),
  ].join('');
}

/** Of a web, 84 wide around 0, -46 */
function threads(): string {
  const at = (spoke: number, radius: number) => {
    const angle = (spoke * Math.PI) / 4 + 0.2;
    return `${radius * Math.cos(angle)} ${radius * Math.sin(angle) * 0.92 - 46}`;
  };
  const spokes = Array.from({ length: 8 }, (_, i) => i);
  const rings = [14, 25, 36].map(
    (r) => `M${at(0, r)}${spokes.map((i) => `Q${at(i + 0.5, r * 0.8)} ${at(i + 1, r)}`).join('')}`,
  );
  return spokes.map((i) => `M0 -46L${at(i, 42)}`).join('') + rings.join('');
}

function slot(drawing: string, ground = '#222c46'): Picture {
  return picture(
    132,
    148,
    `${fade('rim', '#b8804a', '#6a4226')}${rect(1, 3, 130, 144, 18, `fill="${ink}"`)}
    ${rect(3, 3, 126, 139, 16, `fill="url(#rim)" stroke="${ink}" stroke-width="3"`)}
    ${rect(11, 11, 110, 123, 11, `fill="${ground}" stroke="${ink}" stroke-width="3"`)}
    ${drawing}`,
  );
}

function flag(): string {
  return solid('M-14 -106H14V-84L0 -92L-14 -84Z', '#ffffff', { light: [-3, -2], shade: 0.15 });
}

/** Keeps the nets, and isn't impressed. */
function spider(): string {
  const legs = 'M-16 -6Q-40 -30 -46 -4M-16 0Q-44 -14 -44 14M-14 8Q-36 4 -34 28';
  return [
    line('M0 -120V-20', 2.5, '#f4f0ff'),
    line(legs, 5, ink),
    `<g transform="scale(-1 1)">${line(legs, 5, ink)}</g>`,
    solid('M-24 2Q-26 -24 0 -26Q26 -24 24 2Q20 24 0 24Q-20 24 -24 2Z', '#6a5a8e', { light: [-5, -5], rim: 3 }),
    eyes('bored', 0, -2, 0.13),
    line('M-7 13Q0 17 8 12', 2.5, ink),
  ].join('');
}

/** Paper in a wooden tray. */
function answer(): string {
  return `${fade('paper', '#fdf4dc', '#ecd8aa')}${fade('tray', '#b8804a', '#6a4226')}
    ${rect(2, 8, 92, 102, 14, `fill="${ink}"`)}
    ${rect(2, 4, 92, 100, 14, `fill="url(#tray)" stroke="${ink}" stroke-width="3"`)}
    ${rect(9, 11, 78, 86, 11, 'fill="url(#paper)" stroke="#4a3020" stroke-width="2"')}`;
}

function caption(): string {
  return `${fade('paper', '#fbf0d4', '#e9d3a2')}<path d="M3 6L60 4L117 6L111 20L118 34L112 58L60 60L5 59L11 42L2 27Z"
    fill="url(#paper)" stroke="#4a3020" stroke-width="2.500" stroke-linejoin="round"/>`;
}

/** A mound of coins on the ground at 0, 0. */
export function heap(width: number, height: number, seed = 5): string {
  const draw = random(seed * 991);
  const top = (x: number) => -height * Math.exp(-((x / (width * 0.27)) ** 2));
  const ridge = Array.from({ length: 25 }, (_, i) => (i / 24 - 0.5) * width).map((x) => `L${x} ${top(x)}`);
  const coins = Array.from({ length: Math.round((width * height) / 180) }, () => {
    const x = (draw() - 0.5) * width;
    const tones = x < width * 0.1 ? ['#9a5c14', '#ffc53c', '#ffe07a'] : ['#6e3a14', '#d8902a', '#eeb048'];
    return { x, y: top(x) * (1 - draw() ** 1.3), tilt: (draw() - 0.5) * 70, flat: 0.35 + draw() * 0.6, tones };
  });
  const mound = `M${-width / 2} 0${ridge.join('')}Q0 ${Math.min(height * 0.3, 30)} ${-width / 2} 0Z`;
  return [
    solid(mound, '#e09a2c', { light: [-width * 0.05, -6], rim: 4, ink, shade: 0.4 }),
    ...coins
      .sort((a, b) => a.y - b.y)
      .map(
        ({ x, y, tilt, flat, tones: [edge, face, middle] }) =>
          `<g transform="translate(${x} ${y}) rotate(${tilt}) scale(1 ${flat})">
          <circle cy="4" r="13" fill="${edge}" stroke="${ink}" stroke-width="2"/>
          <circle r="13" fill="${face}" stroke="${ink}" stroke-width="2"/><circle r="8" fill="${middle}"/></g>`,
      ),
  ].join('');
}

function crown(): string {
  const body = 'M-44 0L-52 -54L-24 -30L0 -66L24 -30L52 -54L44 0Q0 14 -44 0Z';
  const beads = 'M-50 -56h.1M0 -68h.1M50 -56h.1';
  return solid(body, '#ffc93c', { light: [-5, -5], rim: 4 }) + line(beads, 19, ink) + line(beads, 12, '#e8503a');
}

function cup(): string {
  const handle = 'M26 -52Q52 -50 46 -30Q40 -16 22 -20';
  return [
    line(handle, 13, ink) + line(handle, 6, '#9a7a5a'),
    solid('M-30 -64H30L24 -4Q0 6 -24 -4Z', '#a88a68', { light: [-6, -3], rim: 4 }),
    line('M-6 -54L2 -44L-6 -34L0 -24', 3, ink),
    `<ellipse cy="-64" rx="30" ry="8" fill="#5a4028" stroke="${ink}" stroke-width="4"/>`,
  ].join('');
}

/** A cave that opens to the evening; its treasure climbs the walls. */
function hall(): string {
  const mouth = 'M40 1300V800C20 660 60 560 66 430S120 200 375 196S680 300 682 430S730 700 706 820V1300Z';
  const spike = (x: number, length: number) =>
    solid(`M${x - 40} -8L${x + 4} ${length}L${x + 40} -8Z`, '#54385a', { light: [-12, -4], rim: 4, ink: '#1c0f20' });
  return [
    `${fade('rock', '#54365a', '#24162c')}${clouds('grit', '.018 .012', 4, 8, '0 0 0 0 .08 0 0 0 0 .03 0 0 0 0 .1 2.4 0 0 0 -1.05')}
    <linearGradient id="evening" x2="0" y2="1"><stop offset=".1" stop-color="#5c2a52"/>
    <stop offset=".3" stop-color="#b8483e"/><stop offset=".5" stop-color="#f59a48"/>
    <stop offset=".62" stop-color="#ffe08a"/></linearGradient>
    <filter id="soft"><feGaussianBlur stdDeviation="9"/></filter>
    <rect width="750" height="1624" fill="url(#rock)"/>${through('grit', 750, 1624, 0.7)}
    <path d="${mouth}" fill="none" stroke="#ff9a58" stroke-width="20" filter="url(#soft)"/>
    <path d="${mouth}" fill="url(#evening)" stroke="#1c0f20" stroke-width="5"/>`,
    ...[30, 112, 206, 300, 470, 574, 664, 730].map((x, i) => spike(x, [150, 210, 120, 90, 110, 160, 240, 150][i])),
    placed(60, 1240, 1, heap(620, 470, 5)),
    placed(700, 1240, 1, heap(600, 430, 9)),
    placed(375, 1660, 1.6, heap(1500, 350, 3)),
    turned(-14, 98, 802, placed(98, 802, 1.15, crown())),
    turned(14, 680, 830, placed(680, 830, 1.1, cup())),
  ].join('');
}

/** A land at the height of one's eyes, in the haze of the day: whoever speaks stands on the road. */
function outlook(name: ThemeName): Picture {
  const { sky, far, town, edge, base, lit, deep } = grounds[name];
  const way = 'M330 818Q300 960 190 1160T40 1640H690Q640 1300 520 1120T392 816Z';
  return picture(
    750,
    1624,
    `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="${sky[0]}"/><stop offset=".5" stop-color="${sky[1]}"/>
    </linearGradient>${fade('meadow', lit, deep)}<filter id="soft"><feGaussianBlur stdDeviation="26"/></filter>
    <rect width="750" height="1624" fill="url(#sky)"/>
    <circle cx="520" cy="470" r="150" fill="#fff2c0" fill-opacity=".5" filter="url(#soft)"/>
    <circle cx="520" cy="470" r="78" fill="#fff6d8" fill-opacity=".9"/>
    ${mountain(120, 800, 420, 250, far)}${mountain(640, 800, 460, 300, far)}${mountain(380, 800, 300, 170, far)}
    ${hill(200, 850, 900, 120, mix(base, sky[1], 0.25))}${hill(640, 860, 800, 90, mix(base, lit, 0.4))}
    <path d="M0 830Q200 800 375 815T750 820V1624H0Z" fill="url(#meadow)"/>
    ${solid(way, mix(lit, '#e2c48a', 0.7), { light: [-8, 0], shade: 0.14 })}
    ${standing([
      [edge[0], 26, 850, 170],
      [town[0], 250, 850, 190],
      [town[1], 470, 850, 150],
      [town[2], 600, 880, 190],
      [edge[1], 720, 900, 220],
      [town[1], 110, 930, 230],
      [edge[2], 16, 1010, 240],
      [town[2], 668, 1040, 280],
      [edge[0], 40, 1250, 330],
    ])}
    <rect width="750" height="1624" fill="${sky[1]}" fill-opacity=".3"/>`,
    { density: 1, sheet: `event-${name}` },
  );
}

/** A drawing as it looks at night: the more, the higher `part` is. */
export function moonlit(drawing: string, part: number): string {
  return drawing.replace(/#[0-9a-f]{6}/gi, (colour) => mix(colour, '#1c2458', part));
}

/** Before sunrise the loot lights the camp. */
function dawn(isCamp = true): string {
  const stars = Array.from({ length: 70 }, (_, i) => `M${(i * 131.7 + 40) % 750} ${(i * i * 17.3 + 12) % 300}h.1`).join(
    '',
  );
  const moon = solid('M128 74A60 60 0 1 0 194 156A50 50 0 0 1 128 74Z', '#fff2c4', { light: [-3, -2], ink: '#d8b878' });
  const camp = [
    moonlit(placed(150, 452, 1.5, landmarks.tent()), 0.16),
    placed(176, 600, 1, heap(330, 92, 4)),
    placed(586, 600, 1, heap(330, 104, 8)),
  ];
  const far = mountain(110, 392, 260, 130) + mountain(640, 392, 300, 156) + hill(375, 418, 900, 60, '#80ac7a');
  return [
    `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#10163e"/><stop offset=".32" stop-color="#2a3a7c"/>
    <stop offset=".48" stop-color="#8a5f96"/><stop offset=".58" stop-color="#f2a272"/></linearGradient>
    <radialGradient id="warm"><stop stop-color="#ffd873"/><stop offset="1" stop-color="#e08030" stop-opacity="0"/>
    </radialGradient>${fade('meadow', '#3f6a5e', '#24404a')}
    <rect width="750" height="700" fill="url(#sky)"/>${line(stars, 3, '#fff4d8')}`,
    isCamp ? moon : '',
    moonlit(far, 0.52),
    `<path id="floor" d="M0 404Q200 388 375 398T750 400V700H0Z" fill="url(#meadow)"/><clipPath id="ground">
    <use href="#floor"/></clipPath><ellipse cx="375" cy="540" rx="440" ry="200" fill="url(#warm)" clip-path="url(#ground)"/>`,
    moonlit(
      standing([
        ['pine', 24, 440, 130],
        ['pine', 84, 420, 100],
        ['pine', 676, 418, 96],
        ['pine', 728, 440, 136],
      ]),
      0.42,
    ),
    ...(isCamp ? camp : []),
  ].join('');
}
