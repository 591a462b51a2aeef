/**
 * The lands as wide windows show them: what a phone shows 750 wide goes on to both edges. One picture of the ground and one
 * of what lies beyond it serve the camp, battles, and every page that stands before a land.
 */
import { stands } from './arena';
import { dab, ink, line, placed, solid, wrapped } from './brush';
import { fade, mix, type Picture, palette, picture, random, rect, sign } from './draw';
import { corners } from './duel';
import { type Ground, grounds, HEIGHT, type Land, litter, paint, repeated, WIDTH, way } from './ground';
import { hill, type Landmark, landmarks, mountain, standing } from './landmarks';
import { boat, heap, moonlit } from './road';
import { library } from './scribe';
import { wood } from './textures';
import { window } from './views';

const WIDE = 2400;
/** Beside the field */
const SIDE = (WIDE - WIDTH) / 2;
/** How far a lamp shines at most */
const LIGHT = 200;
/** Where the walls of rooms meet the floor, on which what is shown stands */
export const SKIRTING = 1010;

/** Wood as wide as what lies on it, at the head and at the foot of a window ↔ */
export const boards: Record<string, Picture> = {
  board: picture(790, 136, board(), { density: 1, border: [50, 20, 50, 40] }),
  bench: picture(790, 136, `<g transform="translate(0 136) scale(1 -1)">${board()}</g>`, {
    density: 1,
    border: [50, 40, 50, 20],
  }),
};

/** Rooms that fill the window; lists cover their right. */
export const rooms: Record<string, Picture> = {
  storeroom: picture(WIDE, 1334, storeroom(), { density: 1 }),
  bath: picture(WIDE, 1334, bathhouse(), { density: 1 }),
  arena: picture(WIDE, 1334, stands(WIDE, 1334, 1240), { density: 1 }),
  duel: picture(3200, 1334, corners(3200, 1334), { density: 0.8 }),
  study: picture(WIDE, 1334, library(WIDE, 1334), { density: 1 }),
  dawn: picture(3200, 1334, dawn(), { density: 0.8 }),
  victory: picture(3200, 1334, victory(), { density: 0.8 }),
  tavern: picture(WIDE, 1334, tavern(), { density: 1 }),
};

type Thing = [name: Landmark, x: number, y: number, size: number];

/** How a brook or a lane winds: its middle, how far it swings from there, and where it begins to */
type Course = [middle: number, swing: number, turn: number];

/** No land looks like another beside its field either. */
const courses: Record<Land, { brook?: Course; lane?: Course }> = {
  plains: { brook: [355, 70, 2], lane: [2020, 56, 5] },
  forest: { brook: [2040, 90, 0.6], lane: [430, 70, 3.4] },
  desert: { lane: [1960, 100, 1.2] },
  snow: { brook: [520, 40, 4.2], lane: [2130, 80, 2.2] },
  swamp: { brook: [330, 110, 1.5] },
  cave: { brook: [360, 70, 2.4] },
  diamonds: { brook: [2030, 80, 4.6] },
  volcano: { brook: [1980, 100, 2.8] },
  ruins: { brook: [2110, 60, 3.6], lane: [360, 40, 0.4] },
  castle: { brook: [610, 26, 1.6], lane: [2000, 34, 4] },
  shore: { brook: [1900, 110, 5.6] },
  night: { brook: [470, 100, 3], lane: [1930, 80, 0.2] },
};

/** What runs there: its bank, its bed, its light */
const brooks: Partial<Record<Land, [string, string, string]>> = {
  plains: ['#d9cf96', '#4c9fbe', '#8fd0de'],
  forest: ['#b9c088', '#3f8f9e', '#82c8c4'],
  castle: ['#cfc79a', '#4c93ba', '#93cbe0'],
  ruins: ['#cfc59c', '#5a9fb0', '#9fd4d8'],
  shore: ['#fdf2cc', '#4fb0cc', '#a4e2ea'],
  swamp: ['#8f9a58', '#5c9a8c', '#94c4ac'],
  snow: ['#ffffff', '#9fd0ea', '#e2f6ff'],
  cave: ['#4a3f60', '#3f78b8', '#7fc4f0'],
  diamonds: ['#33477c', '#3f9fdc', '#c4f4ff'],
  volcano: ['#2c181c', '#e0561c', '#ffc24a'],
  night: ['#4a5470', '#31487c', '#6a86c0'],
};

/** What people leave beside the way, besides trees and rocks */
const farms: Record<Land, Landmark[]> = {
  plains: ['field', 'sheep', 'fieldGreen', 'haystack', 'sheep', 'field', 'goose'],
  forest: ['mushroom', 'fieldGreen', 'mushroom', 'cart'],
  desert: ['bones', 'tent', 'cactus', 'coach', 'palm'],
  snow: ['rockWhite', 'haystack', 'sheep', 'crystal'],
  swamp: ['reeds', 'mushroom', 'bones', 'reeds', 'goose'],
  cave: ['ore', 'cart', 'lamp', 'crystalPurple', 'cart'],
  diamonds: ['diamond', 'cartOfDiamonds', 'lamp', 'crystal', 'cartOfDiamonds'],
  volcano: ['bones', 'ore', 'rockDark', 'cart'],
  ruins: ['rockWhite', 'sheep', 'pillar', 'fieldGreen', 'goose'],
  castle: ['field', 'haystack', 'coach', 'fieldGreen', 'sheep'],
  shore: ['reeds', 'tent', 'goose', 'cart', 'palm'],
  night: ['tombstone', 'lamp', 'tombstone', 'bones'],
};
const low: Partial<Record<Landmark, number>> = {
  field: 120,
  fieldGreen: 112,
  sheep: 34,
  goose: 36,
  haystack: 46,
  bones: 46,
  mushroom: 48,
  tombstone: 56,
  cart: 70,
  cartOfDiamonds: 70,
};

/** A horizon over the ground hides it down to the first and lets it show from the second: nothing may stand in between. */
const [HAZE, MEADOW] = [274, 330];

/** The ground of a camp or a battle; its middle is the field, as phones show it. It goes on above and beside itself. */
export function wideFloor(name: Land): Picture {
  const ground = grounds[name];
  const draw = random(name.length * 131 + ground.edge.length);
  const grass = litter({ ...ground, tufts: 3 * (ground.tufts ?? 0) }, draw, WIDE);
  const things = [...hedge(ground, draw), ...country(name, draw)]
    .filter(([, , y, size]) => y < HAZE || y - size > MEADOW)
    .filter(isInTheOpen);
  return picture(
    WIDE,
    HEIGHT,
    `${paint(ground, WIDE)}${light(ground)}${repeated(wrapped(grass, WIDE), 'grass')}${brook(name)}${lane(name)}${bridgesOf(
      name,
    )
      .map((y) => bridge(name, y))
      .join('')}<g transform="translate(${SIDE})">${way(ground)}</g>
    ${repeated(standing(things.flatMap(aroundEdge)))}`,
    { density: 1 },
  );
}

/** An animal right behind a house or a tree seems to stand on top of it. */
const isInTheOpen = ([thing, x, y]: Thing, _: number, all: Thing[]): boolean =>
  !['sheep', 'goose'].includes(thing) ||
  all.every(([, at, foot, size]) => foot <= y || foot - y > size || Math.abs(at - x) > 0.5 * size);

/** What crosses an edge, if only with its light, goes on at the other. */
const aroundEdge = ([thing, x, ...rest]: Thing): Thing[] =>
  [x - WIDE, x, x + WIDE].filter((at) => at > -LIGHT && at < WIDE + LIGHT).map((at) => [thing, at, ...rest]);

/** Most of it lies on the field, and some on the country beside it. */
function light({ lit, deep }: Ground): string {
  const at = (x: number, colour: string, opacity: number) =>
    `<stop offset="${x / WIDE}" stop-color="${colour}" stop-opacity="${opacity}"/>`;
  const half = [at(0, deep, 0.4), at(SIDE * 0.55, lit, 0.12), at(SIDE - 40, deep, 0.34), at(SIDE + 210, lit, 0.2)];
  const other = [
    at(WIDE - SIDE - 210, lit, 0.2),
    at(WIDE - SIDE + 40, deep, 0.34),
    at(WIDE - SIDE * 0.55, lit, 0.12),
    at(WIDE, deep, 0.4),
  ];
  return `<linearGradient id="clearing">${half.join('')}${at(WIDE / 2, lit, 0.5)}${other.join('')}</linearGradient>
    <rect width="${WIDE}" height="${HEIGHT}" fill="url(#clearing)"/>`;
}

/** A line that winds downwards and meets itself at the foot. Where there is none it lies far away. */
const winding =
  ([middle, swing, turn]: Course = [-9999, 0, 0]) =>
  (y: number): number =>
    middle + swing * (Math.sin((2 * Math.PI * y) / HEIGHT + turn) + 0.45 * Math.sin((4 * Math.PI * y) / HEIGHT + 1));

/** Two, with half of the way between them */
function bridgesOf(name: Land): number[] {
  const { brook } = courses[name];
  const first = brook && 180 + ((120 * brook[2]) % 500);
  return first ? [first, first + HEIGHT / 2] : [];
}

function along(at: (y: number) => number): string {
  const points = Array.from({ length: 41 }, (_, i) => -200 + 50 * i);
  return `M${points.map((y) => `${at(y).toFixed(1)} ${y}`).join('L')}`;
}

function brook(name: Land): string {
  const colours = brooks[name];
  if (!colours) return '';
  const [bank, bed, lit] = colours;
  const brookAt = winding(courses[name].brook);
  const steps = Array.from({ length: 57 }, (_, i) => -200 + 36 * i);
  const half = (y: number) => 27 + 8 * Math.sin((6 * Math.PI * y) / HEIGHT) + 4 * Math.sin((14 * Math.PI * y) / HEIGHT);
  const body = (more: number) => {
    const side = (turn: number) =>
      steps.map((y) => `${(brookAt(y) + turn * (half(y + turn * 90) + more)).toFixed(1)} ${y}`);
    return `M${[...side(-1), ...side(1).reverse()].join('L')}Z`;
  };
  const shine = (x: number, dashes: string) =>
    `<g transform="translate(${x})"><path d="${along(brookAt)}" fill="none" stroke="${lit}" stroke-width="4.500" stroke-linecap="round"
      stroke-dasharray="${dashes}"/></g>`;
  return [
    dab(body(15), mix(bed, '#142028', 0.6)),
    dab(body(12), bank),
    dab(body(4), mix(bed, '#142028', 0.3)),
    `<g transform="translate(2 3)">${dab(body(0), bed)}</g>`,
    shine(-12, '34 120 16 150'),
    shine(9, '0 70 22 146 40 42'),
  ].join('');
}

/** Planks over the brook */
function bridge(name: Land, y: number): string {
  const planks = Array.from({ length: 9 }, (_, i) =>
    solid(`M${-56 + 12.5 * i} -17h11v34h-11Z`, i % 2 ? '#b8824e' : '#a87444', { light: [-2, -3], rim: 2 }),
  );
  const rail = (at: number) => line(`M-58 ${at}H58`, 8, ink) + line(`M-58 ${at}H58`, 4, '#d8a468');
  return placed(winding(courses[name].brook)(y), y, 1, planks.join('') + rail(-19) + rail(17));
}

/** A smaller way, on which nobody fights */
function lane(name: Land): string {
  const course = courses[name].lane;
  if (!course) return '';
  const { deep, lit } = grounds[name];
  const path = along(winding(course));
  const tone = mix('#d8b87c', lit, 0.2);
  return `${line(path, 38, mix(deep, '#83705e', 0.3))}${line(path, 31, mix(tone, deep, 0.22))}${line(path, 21, tone)}`;
}

/** Along both edges of the field, close enough to hold it together */
function hedge({ edge }: Ground, draw: () => number): Thing[] {
  const steps = 15;
  return Array.from({ length: 2 * steps }, (_, i): Thing => {
    const [isRight, step] = [i % 2, Math.floor(i / 2)];
    const away = -8 - draw() * 56;
    return [
      edge[(2 * step + 3 * isRight) % edge.length],
      isRight ? WIDE - SIDE - away : SIDE + away,
      ((step + 0.6 * draw()) * HEIGHT) / steps,
      78 + draw() * 34,
    ];
  });
}

/** Hamlets, groves and fields on both sides, clear of brook and lane */
function country(name: Land, draw: () => number): Thing[] {
  const { edge, town } = grounds[name];
  const own = farms[name];
  const bridges = bridgesOf(name);
  const [brookAt, laneAt] = [winding(courses[name].brook), winding(courses[name].lane)];
  const found: Thing[] = [];
  const put = (thing: Landmark, x: number, y: number, size: number) => {
    const height = ((y % HEIGHT) + HEIGHT) % HEIGHT;
    const toField = Math.min(Math.abs(x - SIDE), Math.abs(x - WIDE + SIDE));
    const isFree =
      x > 20 &&
      x < WIDE - 20 &&
      (x < SIDE || x > WIDE - SIDE) &&
      toField > 62 + size * 0.3 &&
      Math.abs(brookAt(height - 10) - x) > 44 + size * 0.42 &&
      bridges.every((bridge) => Math.hypot(brookAt(bridge) - x, bridge - height + 30) > 130) &&
      Math.abs(laneAt(height - 10) - x) > 24 + size * 0.42 &&
      found.every(([, fx, fy, other]) => {
        const apart = (a: number, b: number, whole: number) => Math.min(Math.abs(a - b), whole - Math.abs(a - b));
        return Math.hypot(apart(fx, x, WIDE), 1.5 * apart(fy, height, HEIGHT)) > 0.42 * (size + other);
      });
    if (isFree) found.push([thing, x, height, size]);
    return isFree;
  };
  // Three hamlets a side; woods and farms between them
  for (let i = 0; i < 6; i++) {
    const x = i % 2 ? WIDE - SIDE * (0.3 + 0.34 * draw()) : SIDE * (0.3 + 0.34 * draw());
    const y = ((Math.floor(i / 2) + 0.25 * (i % 2) + 0.3 * draw()) * HEIGHT) / 3;
    for (let home = 0; home < 5; home++) {
      const turn = home * 1.26 + draw();
      put(town[home % town.length], x + 130 * Math.cos(turn), y + 70 * Math.sin(turn), 92 + 18 * draw());
    }
    for (const thing of own) put(thing, x + 420 * (draw() - 0.5), y + 250 * (draw() - 0.5), low[thing] ?? 80);
  }
  for (let grove = 0; grove < 44; grove++) {
    // Most stand at the window's edges.
    const away = SIDE * draw() ** 1.7;
    const [x, y] = [grove % 2 ? WIDE - away : away, draw() * HEIGHT];
    for (let i = 0; i < 9; i++) {
      put(edge[(grove + (i % 3)) % edge.length], x + 230 * (draw() - 0.5), y + 160 * (draw() - 0.5), 74 + 40 * draw());
    }
  }
  return found;
}

/** What lies beyond: mountains, hills and a town, and a sky that stretches upwards. */
export function wideHorizon(name: Land): Picture {
  const { sky, far, town, edge, base, lit, deep } = grounds[name];
  const draw = random(name.length * 77 + 5);
  const middle = WIDE / 2;
  const ridge = Array.from({ length: 15 }, (_, i) => {
    const x = (i + 0.2 + 0.6 * draw()) * (WIDE / 15);
    return mountain(x, 266, 190 + 130 * draw(), 70 + 78 * draw(), mix(far, sky[1], i % 2 ? 0.1 : 0.34));
  });
  const hills = [0.04, 0.2, 0.36, 0.5, 0.66, 0.8, 0.95].map((part, i) =>
    hill(part * WIDE, 332, 430 + 160 * draw(), 86 + 30 * draw(), i % 2 ? mix(deep, lit, 0.5) : mix(base, sky[1], 0.25)),
  );
  const places: [x: number, y: number, size: number][] = [
    [7, 322, 100],
    [-81, 334, 88],
    [95, 350, 92],
    [-153, 318, 76],
    [173, 318, 74],
  ];
  const homes = town.map((thing, i): Thing => [thing, middle + places[i][0], places[i][1], places[i][2]]);
  const villages = [-0.36, -0.21, 0.24, 0.4].flatMap((part, i) =>
    [0, 1, 2].map((home): Thing => {
      const x = middle + part * WIDE + 78 * (home - 1);
      return [town[(i + home) % town.length], x, 318 + 12 * ((home + i) % 3), 62 + 8 * ((home * 2 + i) % 3)];
    }),
  );
  const woods = Array.from({ length: 64 }, (_, i): Thing => {
    const x = (i + draw()) * (WIDE / 64);
    return [edge[i % edge.length], x, 322 + 34 * draw(), 60 + 30 * draw()];
  }).filter(([, x]) => [...homes, ...villages].every(([, home]) => Math.abs(home - x) > 58));
  const [brookAt, laneAt] = [winding(courses[name].brook), winding(courses[name].lane)];
  const isFree = ([, x, y, size]: Thing) =>
    Math.abs(brookAt(y) - x) > 44 + size * 0.42 && Math.abs(laneAt(y) - x) > 24 + size * 0.42;
  const meadow = mix(base, lit, 0.45);
  return picture(
    WIDE,
    430,
    `${fade('sky', ...sky)}<linearGradient id="fading" x2="0" y2="1"><stop offset=".74" stop-color="#fff"/>
    <stop offset=".88" stop-color="#fff" stop-opacity="0"/></linearGradient>
    <mask id="ends"><rect width="${WIDE}" height="370" fill="url(#fading)"/></mask>
    <g mask="url(#ends)"><rect width="${WIDE}" height="370" fill="url(#sky)"/>${ridge.join('')}${hills.join('')}
    ${dab(`M0 330Q${WIDE * 0.25} 312 ${middle} 322T${WIDE} 326V370H0Z`, meadow)}</g>
    ${standing([...[...woods, ...villages].filter(isFree), ...homes])}`,
    { density: 1, border: [0, 8, 0, 420] },
  );
}

const COAST_WIDTH = 1100;
const COAST_HEIGHT = 1185;
/** How far the shore lies from the picture's inner edge, at most */
const SHORE = 110;

/** The sea beside the world map: its shore covers the land's edge, and it goes on below itself. `side` is −1 for the left one. */
export function coast(side: -1 | 1): Picture {
  const draw = random(side * 17 + 60);
  const turn = (y: number, times: number, shift: number) =>
    Math.sin((2 * Math.PI * times * y) / COAST_HEIGHT + shift + side);
  // As if the land lay at the left
  const shore = (y: number) =>
    SHORE * 0.52 + 17 * turn(y, 2, 0) + 13 * turn(y, 5, 2) + 7 * turn(y, 11, 4) + 4 * turn(y, 23, 1);
  const steps = Array.from({ length: 96 }, (_, i) => -40 + (i * (COAST_HEIGHT + 80)) / 95);
  const edge = (away: number) => steps.map((y) => `${(shore(y) + away).toFixed(1)} ${y.toFixed(1)}`).join('L');
  const body = (away: number) => `M${COAST_WIDTH} -40L${edge(away)}L${COAST_WIDTH} ${COAST_HEIGHT + 40}Z`;
  const rings = [26, 48, 76, 110].map((away, i) =>
    line(`M${edge(away)}`, 3.4 - 0.6 * i, `rgba(224,246,244,${0.62 - 0.14 * i})`),
  );
  const place = (x: number) => (side < 0 ? COAST_WIDTH - x : x);
  const waves = Array.from({ length: 110 }, () => {
    const [x, y] = [170 + draw() * (COAST_WIDTH - 190), 20 + draw() * (COAST_HEIGHT - 40)];
    const bow = Array.from({ length: 2 + Math.floor(2 * draw()) }, () => 'q6 -8 13 0').join('');
    return `M${place(x).toFixed(0)} ${y.toFixed(0)}${bow}`;
  });
  const isles: [x: number, y: number, width: number, ground: string, things: Thing[], own?: string][] =
    side < 0
      ? [
          [
            470,
            210,
            190,
            '#93bf5c',
            [
              ['palm', -34, 4, 74],
              ['palm', 22, 14, 62],
              ['rock', 58, 10, 34],
            ],
          ],
          [
            330,
            760,
            150,
            '#a8b46a',
            [
              ['house', -18, 4, 52],
              ['oak', 30, 8, 54],
            ],
          ],
          [
            620,
            930,
            110,
            '#b8b4a8',
            [
              ['rockWhite', -12, 4, 48],
              ['rock', 22, 8, 38],
            ],
          ],
        ]
      : [
          [
            400,
            400,
            200,
            '#86b45c',
            [
              ['pine', -52, 2, 62],
              ['pine', -20, -6, 70],
              ['tent', 34, 12, 54],
            ],
          ],
          [
            600,
            1010,
            150,
            '#d9c68a',
            [
              ['palm', -20, 4, 70],
              ['reeds', 30, 8, 40],
            ],
          ],
        ];
  const islands = isles.map(([x, y, width, ground, things]) =>
    placed(
      place(x),
      y,
      1,
      `<ellipse cy="6" rx="${width * 0.66}" ry="${width * 0.27}" fill="none" stroke="#e0f6f4" stroke-opacity=".4" stroke-width="3"/>
      <ellipse cy="5" rx="${width * 0.56}" ry="${width * 0.21}" fill="#e8dca2" stroke="${ink}" stroke-width="2.500"/>
      <ellipse cy="2" rx="${width * 0.47}" ry="${width * 0.155}" fill="${ground}"/>${standing(things)}`,
    ),
  );
  const ships = (
    side < 0
      ? [
          [600, 700, 2.1],
          [300, 1060, 1.3],
          [860, 400, 1.8],
        ]
      : [
          [620, 190, 2.1],
          [310, 130, 1.4],
          [860, 800, 1.6],
        ]
  ).map(([x, y, size]) => placed(place(x), y, size, boat() + line('M-34 15q8 -5 16 0t16 0t16 0t16 0', 2.5, '#dff6f4')));
  return picture(
    COAST_WIDTH,
    COAST_HEIGHT,
    `<linearGradient id="sea" ${side < 0 ? 'x1="1" x2="0"' : ''}><stop offset=".04" stop-color="#86cdc8"/><stop offset=".14" stop-color="#5cb0c2"/>
    <stop offset=".4" stop-color="#3f92b4"/><stop offset="1" stop-color="#2f7099"/></linearGradient>
    <g ${side < 0 ? `transform="translate(${COAST_WIDTH}) scale(-1 1)"` : ''}>${dab(body(-13), '#7a6038', 0.5)}${dab(body(-10), '#f0dfa6')}
    ${dab(body(3), '#c9b377')}</g><clipPath id="water"><path d="${body(5)}" ${side < 0 ? `transform="translate(${COAST_WIDTH}) scale(-1 1)"` : ''}/></clipPath>
    <g clip-path="url(#water)"><rect width="${COAST_WIDTH}" height="${COAST_HEIGHT}" fill="url(#sea)"/>
    <g ${side < 0 ? `transform="translate(${COAST_WIDTH}) scale(-1 1)"` : ''}>${rings.join('')}</g>
    ${line(waves.join(''), 2.6, 'rgba(214,240,244,.5)')}</g>
    ${islands.join('')}${ships.join('')}${side < 0 ? serpent(place(520), 470) : compass(place(430), 690)}`,
    { density: 1 },
  );
}

/** Old maps have one. */
function serpent(x: number, y: number): string {
  const hump = (at: number, size: number) =>
    placed(
      at,
      0,
      size,
      solid('M-34 4Q-30 -46 0 -46Q30 -46 34 4H14Q12 -22 0 -22Q-12 -22 -14 4Z', '#5fae7c', { light: [-5, -4] }),
    );
  const head = solid('M-14 4Q-18 -44 -4 -62Q-34 -58 -40 -70Q-30 -92 0 -88Q26 -84 20 -48Q16 -20 16 4Z', '#5fae7c', {
    light: [-5, -4],
  });
  return placed(
    x,
    y,
    1.15,
    [
      placed(-78, 0, 1, head),
      hump(-8, 0.95),
      hump(58, 0.72),
      solid('M92 4Q98 -22 116 -30Q112 -14 126 -12Q112 -2 106 4Z', '#5fae7c', { light: [-3, -3] }),
      `<circle cx="-84" cy="-74" r="5" fill="#fff"/><circle cx="-85" cy="-74" r="2.500" fill="${ink}"/>`,
      line('M-108 7q8 -6 16 0t16 0M-42 7q8 -6 16 0t16 0t16 0M30 7q8 -6 16 0t16 0M88 7q8 -6 16 0t16 0', 3, '#dff6f4'),
    ].join(''),
  );
}

function compass(x: number, y: number): string {
  const ray = (angle: number, length: number, colours: [string, string]) =>
    `<g transform="rotate(${angle})"><path d="M0 ${-length}L${length * 0.13} ${-length * 0.13}L0 0Z" fill="${colours[0]}"/>
    <path d="M0 ${-length}L${-length * 0.13} ${-length * 0.13}L0 0Z" fill="${colours[1]}"/></g>`;
  const ring = (radius: number, width: number) =>
    `<circle r="${radius}" fill="none" stroke="#f4e6bc" stroke-opacity=".75" stroke-width="${width}"/>`;
  return placed(
    x,
    y,
    1,
    `${ring(92, 3)}${ring(82, 1.5)}${[45, 135, 225, 315].map((angle) => ray(angle, 76, ['#c9b377', '#efe0b0'])).join('')}
    ${[0, 90, 180, 270].map((angle) => ray(angle, 118, angle ? ['#a8804a', '#fbf0cd'] : ['#b23a2c', '#e8705a'])).join('')}
    <circle r="9" fill="#fbf0cd" stroke="${ink}" stroke-width="2.500"/>`,
  );
}

function board(): string {
  const shape = 'M4 -20V100Q4 128 34 128H756Q786 128 786 100V-20Z';
  const rim = (colour: string, width: number) =>
    `<path d="${shape}" fill="none" stroke="${colour}" stroke-width="${width}"/>`;
  return `<clipPath id="shape"><path d="${shape}"/></clipPath><path d="${shape}" transform="translate(0 5)" fill="#140b06" fill-opacity=".45"/>
    <g clip-path="url(#shape)">${wood(790, 136, 45, '#5a3b25', '#4b3020', 4, 0.35)}</g>${rim('#140b06', 9)}${rim('#d9a45b', 4)}`;
}

/** Boards that come nearer, and the skirting behind them */
export function floorboards(): string {
  const boards = [0, 34, 78, 134, 204, 290].map((down, i) => {
    const y = SKIRTING + down;
    const joints = [(i * 380 + 130) % 900, (i * 610 + 520) % 900, 1000 + ((i * 470) % 700), 1750 + ((i * 290) % 600)];
    return `${rect(0, y, WIDE, 120, 0, `fill="${['#7a5334', '#73492c', '#80573a'][i % 3]}"`)}${line(`M0 ${y}H${WIDE}`, 3.5, '#3a2414')}
      ${line(joints.map((x) => `M${x} ${y}v${[34, 44, 56, 70, 86, 60][i]}`).join(''), 3, '#3a2414')}`;
  });
  return `${boards.join('')}<rect y="${SKIRTING}" width="${WIDE}" height="26" fill="#140b06" fill-opacity=".3"/>
    ${rect(-5, SKIRTING - 34, WIDE + 10, 36, 0, `fill="#8a5c36" stroke="${palette.outline}" stroke-width="4"`)}${line(`M0 ${SKIRTING - 28}H${WIDE}`, 3, '#c99a64')}`;
}

type Stood = [shape: string, colour: string, size: number];

/** Light that falls on a wall at the left. Beyond the edge the room begins anew, and the light goes on there. */
function shone(gradient: string): string {
  const half = (x: number) =>
    `<rect x="-1000" width="${WIDE}" height="${SKIRTING}" transform="translate(${x})" fill="url(#${gradient})"/>`;
  return half(0) + half(WIDE);
}

/** A board on the wall with things on it */
function shelf(x: number, y: number, things: Stood[]): string {
  const step = 92;
  const stood = things.map(
    ([shape, colour, size], i) =>
      `<g transform="translate(${x + 12 + step * i + (step - size) / 2} ${y - size + 4})">${sign(shape, size, colour)}</g>`,
  );
  return `${stood.join('')}${rect(x, y, step * things.length + 24, 22, 5, `fill="#b07a48" stroke="${palette.outline}" stroke-width="4"`)}`;
}

/** Tiles, towels and all that one washes with. The tub stands at the left. */
function bathhouse(): string {
  const size = 75;
  const tiles = Array.from({ length: 14 * 33 }, (_, i) => {
    const [column, row] = [i % 33, Math.floor(i / 33)];
    const shade = ['#3f7f8c', '#3a7683', '#458896'][(i * 7 + row) % 3];
    const x = (column - (row % 2) / 2) * size;
    return rect(x + 3, row * size + 3, 69, 69, 10, `fill="${shade}" stroke="#2c5a66" stroke-width="3"`);
  });
  const towel = (x: number, y: number, colour: string) => {
    const cloth = solid(`M${x} ${y}h108v190q-28 10 -54 0t-54 0Z`, '#f6f2e6', {
      light: [-8, 0],
      rim: 4,
      ink: palette.outline,
    });
    return `${cloth}${line(`M${x + 4} ${y + 140}h100m-100 18h100`, 7, colour)}`;
  };
  const rail = (x: number, y: number, width: number) =>
    line(`M${x} ${y}h${width}`, 18, palette.outline) + line(`M${x + 2} ${y}h${width - 4}`, 10, '#c08a50');
  return `<rect width="${WIDE}" height="${SKIRTING}" fill="#275562"/>${tiles.join('')}
    <radialGradient id="steam" gradientUnits="userSpaceOnUse" cx="400" cy="620" r="1000"><stop stop-color="#e8fbff" stop-opacity=".34"/>
    <stop offset="1" stop-color="#0c2830" stop-opacity=".42"/></radialGradient>${shone('steam')}
    ${floorboards()}<g transform="translate(130 250) scale(1.1)">${window(0, 0)}</g>
    ${rail(560, 250, 200)}${towel(590, 250, '#e0604a')}
    ${shelf(812, 330, [
      ['soap', '#f0b8c8', 70],
      ['round-bottom-flask', '#8fd0a0', 84],
    ])}
    ${shelf(812, 500, [
      ['comb', '#e0b060', 70],
      ['perfume-bottle', '#f0d070', 80],
    ])}
    ${rail(1215, 250, 340)}${towel(1245, 250, '#4f90d0')}${towel(1405, 250, '#e0a040')}
    <g transform="translate(2238 290) scale(1.2)">${window(0, 0)}</g>`;
}

/** No room, but as wide as one: where the explorers rest before sunrise, with what they have found at the left */
function dawn(): string {
  const [width, foot] = [3200, 640];
  const stars = Array.from({ length: 250 }, (_, i) => `M${(i * 131.7 + 40) % width} ${(i * i * 17.3 + 12) % 470}h.1`);
  const moon = solid('M128 74A60 60 0 1 0 194 156A50 50 0 0 1 128 74Z', '#fff2c4', { light: [-3, -2], ink: '#d8b878' });
  const far = Array.from({ length: 12 }, (_, i) => mountain(270 * i + 60 * (i % 3), foot, 290, 120 + 26 * (i % 4)));
  const hills = [240, 860, 1490, 2160, 2790].map((x, i) => hill(x, foot + 30, 900, 90 + 12 * (i % 2), '#80ac7a'));
  const draw = random(404);
  const woods = Array.from({ length: 72 }, (_, i): Thing => {
    const x = ((i + draw()) * width) / 72;
    return ['pine', x, foot + 26 + 60 * draw(), 110 + 50 * draw()];
  }).filter(([, x]) => x < 60 || x > 740);
  // The board with the caught heroes hides a camp whole, or none of it.
  const y = foot + 160;
  const fires = [1250, 1830, 2240, 2850].map((x) => {
    return `<ellipse cx="${x}" cy="${y}" rx="250" ry="110" fill="url(#warm)"/>${moonlit(standing([['tent', x - 84, y + 12, 120]]), 0.34)}
      <g transform="translate(${x + 4} ${y - 44})">${sign('campfire', 66, '#ffb04a')}</g>`;
  });
  return `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#10163e"/><stop offset=".3" stop-color="#2a3a7c"/>
    <stop offset=".42" stop-color="#8a5f96"/><stop offset=".5" stop-color="#f2a272"/></linearGradient>
    <radialGradient id="warm"><stop stop-color="#ffd873" stop-opacity=".8"/><stop offset="1" stop-color="#e08030" stop-opacity="0"/></radialGradient>
    ${fade('meadow', '#3f6a5e', '#1b3440')}<rect width="${width}" height="1334" fill="url(#sky)"/>${line(stars.join(''), 3, '#fff4d8')}
    <g transform="translate(430 40)">${moon}</g>${moonlit(far.join('') + hills.join(''), 0.52)}
    <path d="M0 ${foot + 20}Q600 ${foot - 4} 1200 ${foot + 12}T2400 ${foot + 20}T${width} ${foot + 12}V1334H0Z" fill="url(#meadow)"/>
    ${moonlit(standing(woods), 0.42)}<ellipse cx="400" cy="960" rx="640" ry="290" fill="url(#warm)"/>${fires.join('')}
    ${moonlit(placed(150, 860, 2.1, landmarks.tent()), 0.16)}${placed(170, 1040, 1.3, heap(330, 92, 4))}${placed(640, 1040, 1.3, heap(330, 104, 8))}`;
}

/** The land of winners, who stand on a green before it */
function victory(): string {
  const [width, foot] = [3200, 899];
  const draw = random(815);
  const hills = Array.from({ length: 9 }, (_, i) =>
    hill(400 * i, foot + 34, 900, 110 + 40 * (i % 3), ['#a6cf86', '#98c67a', '#b2d692'][i % 3]),
  );
  const far = Array.from({ length: 12 }, (_, i) => mountain(290 * i + 40, foot, 330, 170 + 50 * (i % 3), '#a9c3cf'));
  const edge: Landmark[] = ['oak', 'pine', 'oak', 'house', 'oak', 'mill', 'pine'];
  const trees = Array.from(
    { length: 46 },
    (_, i): Thing => [edge[i % edge.length], ((i + draw()) * width) / 46, foot + 6 + 14 * draw(), 70 + 34 * draw()],
  );
  const tufts = Array.from({ length: 260 }, () => {
    const [x, y] = [Math.round(draw() * width), Math.round(foot + 40 + draw() * 390)];
    return `M${x} ${y}l-9 -12m9 12v-17m0 17l9 -12`;
  });
  return `${fade('sky', '#2a64a8', '#f2f6cf')}<rect width="${width}" height="${foot + 60}" fill="url(#sky)"/>${far.join('')}${hills.join('')}
    ${fade('grass', '#8fc958', '#a3d465')}<rect y="${foot}" width="${width}" height="${1334 - foot}" fill="url(#grass)"/>
    ${line(`M0 ${foot}H${width}`, 3, 'rgba(40,60,40,.5)')}<ellipse cx="1150" cy="1120" rx="720" ry="170" fill="#b4dc74"/>${standing(trees)}
    ${line(tufts.join(''), 3, '#6aa544')}`;
}

/** Where heroes are hired: dark boards, on which posters hang, lanterns, and what one drinks here */
function tavern(): string {
  const planks = Array.from({ length: 24 }, (_, i) => {
    const x = i * 100;
    return `${rect(x, 0, 100, SKIRTING, 0, `fill="${['#5c4033', '#543a2f', '#614538'][(i * 5) % 3]}"`)}${line(`M${x} 0V${SKIRTING}`, 4, '#2c1c16')}
      ${line(`M${x + 30} ${(i * 97) % 500}v${90 + ((i * 41) % 130)}M${x + 68} ${480 + ((i * 53) % 220)}v110`, 2.5, '#43302a')}`;
  });
  // Beyond the edge the room begins anew, and the light goes on there.
  const lantern = (
    x: number,
    y: number,
  ) => `${[x, x + WIDE].map((at) => `<circle cx="${at}" cy="${y + 60}" r="230" fill="url(#lantern)"/>`).join('')}
    ${line(`M${x} 146V${y + 12}`, 4, '#2c1c16')}<g transform="translate(${x - 48} ${y})">${sign('old-lantern', 96, '#ffc45a')}</g>`;
  const keg = (x: number, y: number) =>
    `<circle cx="${x}" cy="${y}" r="74" fill="#8f5f36" stroke="${palette.outline}" stroke-width="6"/>
    ${line(`M${x - 62} ${y - 22}H${x + 62}M${x - 70} ${y + 8}H${x + 70}M${x - 60} ${y + 38}H${x + 60}`, 3, '#5c3a20')}
    <circle cx="${x}" cy="${y}" r="66" fill="none" stroke="#b8824e" stroke-width="8"/>
    ${line(`M${x} ${y + 34}v22m-12 0h24`, 9, palette.outline)}${line(`M${x} ${y + 34}v22m-12 0h24`, 4, '#e0b060')}`;
  return `${planks.join('')}<radialGradient id="lantern"><stop stop-color="#ffcf70" stop-opacity=".55"/>
    <stop offset="1" stop-color="#ffb040" stop-opacity="0"/></radialGradient>
    <linearGradient id="dusk" x2="0" y2="1"><stop stop-color="#140a08" stop-opacity=".45"/><stop offset=".5" stop-color="#140a08" stop-opacity="0"/>
    </linearGradient><rect width="${WIDE}" height="${SKIRTING}" fill="url(#dusk)"/>${floorboards()}
    ${shelf(1470, 420, [
      ['beer-stein', '#e8b04a', 84],
      ['beer-stein', '#e8b04a', 84],
      ['wine-bottle', '#6aa86a', 92],
      ['square-bottle', '#c86a4a', 84],
      ['round-bottom-flask', '#8f7ad0', 80],
      ['honey-jar', '#f0c860', 76],
    ])}
    ${[2142, 2294].map((x) => keg(x, SKIRTING - 60)).join('')}${keg(2218, SKIRTING - 190)}
    ${rect(-5, 112, WIDE + 10, 38, 0, `fill="#7a5030" stroke="${palette.outline}" stroke-width="4"`)}${line(`M0 119H${WIDE}`, 3, '#c99a64')}
    ${lantern(1160, 220)}${lantern(2080, 220)}${lantern(90, 250)}`;
}

/** The whole room: shelves cover its right. */
function storeroom(): string {
  const planks = Array.from({ length: 27 }, (_, i) => {
    const shade = ['#4c6a50', '#46624b', '#506f54'][(i * 5) % 3];
    return `${rect(i * 90, 0, 90, SKIRTING, 0, `fill="${shade}"`)}${line(`M${i * 90} 0V${SKIRTING}`, 4, '#26382c')}
      ${line(`M${i * 90 + 26} ${(i * 97) % 500}v${90 + ((i * 41) % 130)}M${i * 90 + 62} ${480 + ((i * 53) % 220)}v110`, 2.5, '#3a5240')}`;
  });
  const hung: [shape: string, x: number, y: number, size: number, colour: string][] = [
    ['visored-helm', 366, 196, 92, '#b8c0d0'],
    ['bow-arrow', 458, 214, 92, '#c88a4a'],
    ['checked-shield', 552, 196, 98, '#5f94d8'],
    ['sausage', 646, 214, 86, '#d8805a'],
    ['broadsword', 740, 196, 104, '#c4ccdc'],
  ];
  return `${planks.join('')}
    <radialGradient id="warm" gradientUnits="userSpaceOnUse" cx="450" cy="640" r="1000" gradientTransform="translate(0 130) scale(1 .8)">
    <stop stop-color="#ffe9a0" stop-opacity=".42"/><stop offset=".5" stop-color="#c8c070" stop-opacity=".08"/><stop offset="1" stop-color="#0c1810" stop-opacity=".55"/></radialGradient>
    ${shone('warm')}${floorboards()}
    ${crate(700, SKIRTING + 150, 1.3)}${sack(560, SKIRTING + 168, 1.25)}
    ${hung.map(([shape, x, y, size, colour]) => `${line(`M${x} 146V${y + 10}`, 3, '#d8b070')}<g transform="translate(${x - size / 2} ${y})">${sign(shape, size, colour)}</g>`).join('')}
    <g transform="translate(190 330) scale(1.35)">${window(0, 0)}</g>
    ${fade('beam', '#9a6a40', '#6a4426')}${rect(-5, 112, WIDE + 10, 38, 0, `fill="url(#beam)" stroke="${palette.outline}" stroke-width="4"`)}
    ${line(`M0 119H${WIDE}`, 3, '#c99a64')}`;
}

function crate(x: number, y: number, size: number): string {
  const boards = [0, 1, 2].map((i) =>
    solid(`M-48 ${-30 * i}V${-30 * i - 29}H48V${-30 * i}Z`, i % 2 ? '#a8743f' : '#b5814a', {
      light: [-4, -4],
      rim: 3,
      ink: palette.outline,
    }),
  );
  const posts = [-48, 34].map((at) =>
    solid(`M${at} 2V-92h14V2Z`, '#8f5f36', { light: [-3, 0], rim: 3, ink: palette.outline }),
  );
  return `<g transform="translate(${x} ${y}) scale(${size})"><ellipse cx="10" rx="64" ry="10" fill="#140b06" fill-opacity=".35"/>${boards.join('')}${posts.join('')}</g>`;
}

function sack(x: number, y: number, size: number): string {
  const body = 'M-40 0Q-52 -40 -20 -62Q-26 -74 -14 -80H14Q26 -74 20 -62Q52 -40 40 0Q0 10 -40 0Z';
  return `<g transform="translate(${x} ${y}) scale(${size})"><ellipse cx="8" rx="54" ry="10" fill="#140b06" fill-opacity=".35"/>
    ${solid(body, '#d8bd8a', { light: [-7, -5], rim: 3, ink: palette.outline })}${line('M-21 -62Q0 -54 21 -62', 5, '#8a4a2a')}${line('M-18 -30Q-10 -20 -14 -8M16 -40Q10 -28 18 -18', 3, '#a88a5a')}</g>`;
}
