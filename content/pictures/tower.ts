/** The mirror world: its night, the rooms that lie in it, and what waits there. */
import { dab, drawn, ink, line, type Part, placed, solid, turned } from './brush';
import { fade, icon, mix, type Picture, palette, picture, rect, slices } from './draw';
import { hill, type Landmark, mountain, standing } from './landmarks';

/** What waits in a room. The foot is at 0, 0; behind fire and portal lies `glow`, tinted. */
const waiting: Record<string, Part[]> = {
  campfire: [
    [
      '#ff7a24',
      'M0 -2Q-26 -6 -22 -30Q-20 -40 -12 -46Q-10 -36 -6 -34Q-8 -54 8 -68Q6 -50 16 -40Q28 -24 20 -10Q14 -2 0 -2Z',
    ],
    ['#ffe070', 'M0 -4Q-14 -8 -11 -22Q-4 -22 2 -44Q4 -30 12 -20Q14 -6 0 -4Z', 0],
    ['#8a5a34', 'M-30 -8L26 4L28 -4L-27 -16Z'],
    ['#a06a3c', 'M30 -8L-26 4L-28 -4L27 -16Z'],
  ],
  'water-splash': [
    ['#a8b0bc', 'M-30 -24Q0 -46 30 -24V-2Q0 12 -30 -2Z'],
    ['#3fa8d8', 'M-23 -25Q0 -36 23 -25Q0 -14 -23 -25Z'],
    ['#5cc8f0', 'M0 -74Q-14 -52 -12 -42Q-8 -30 0 -30Q10 -30 12 -42Q13 -52 0 -74Z'],
  ],
  'horned-skull': [
    ['#f0d9a0', 'M-20 -46Q-42 -46 -40 -76Q-30 -60 -14 -60ZM20 -46Q42 -46 40 -76Q30 -60 14 -60Z'],
    ['#fff4e0', 'M-24 -34Q-26 -64 0 -65Q26 -64 24 -34Q24 -24 14 -22V-6H-14V-22Q-24 -24 -24 -34Z'],
    ['#4a1420', 'M-17 -40Q-4 -42 -5 -30Q-12 -22 -18 -30ZM17 -40Q4 -42 5 -30Q12 -22 18 -30Z', 0],
    ['#ff5a3a', 'M-11 -33h.1M11 -33h.1', 6],
    [ink, 'M-5 -16V-8M5 -16V-8M0 -26V-22', 3],
  ],
  'locked-chest': [
    ['#b06c30', 'M-32 -32Q-32 -56 -18 -58H18Q32 -56 32 -32Z'],
    ['#c47e3a', 'M-32 -32H32V0H-32Z'],
    ['#f4c050', 'M-34 -36H34V-27H-34ZM-24 -58H-15V0H-24ZM15 -58H24V0H15Z'],
    ['#ffe08a', 'M-8 -38H8V-20Q0 -12 -8 -20Z'],
    [ink, 'M0 -30V-24', 5],
  ],
  spikes: [
    ['#5a4a48', 'M-38 -26H38V4H-38Z'],
    ['#d3dae4', 'M-34 -14L-26 -52L-18 -14ZM-8 -14L0 -52L8 -14ZM18 -14L26 -52L34 -14Z'],
    ['#d3dae4', 'M-21 0L-13 -38L-5 0ZM5 0L13 -38L21 0Z'],
  ],
  'magic-portal': [
    ['#b8b0cc', 'M-34 2V-44A34 34 0 0 1 34 -44V2Z'],
    ['#5a4ae0', 'M-20 2V-42A20 22 0 0 1 20 -42V2Z'],
    ['#8ff0ff', 'M-12 2V-38A12 15 0 0 1 12 -38V2Z', 0],
    ['#ffffff', 'M-8 -16Q-12 -42 2 -42Q12 -40 8 -28Q2 -22 0 -30', 3],
  ],
  conversation: [
    ['#fff6e0', 'M-36 -68H30Q38 -68 38 -60V-34Q38 -26 30 -26H-6L-20 -8V-26H-30Q-38 -26 -38 -34V-60Q-38 -68 -30 -68Z'],
    ['#a8642c', 'M-18 -47h.1M0 -47h.1M18 -47h.1', 10],
  ],
};

/**
 * Drawn upright with the tip at -86 and the grip ending at -6, just above the 0, 0 it is turned
 * about. It is kept apart from `waiting` because its room shows it twice, leaning both ways,
 * whereas a `waiting` entry is drawn once and upright.
 */
const sword: Part[] = [
  ['#dfe8f2', 'M-5 -30V-76L0 -86L5 -76V-30Z'],
  ['#8a4a2c', 'M-4 -26H4V-6H-4Z'],
  ['#f0b848', 'M-13 -32H13V-25H-13Z'],
];

/** Floors of the six chambers: stone, ground, joints, their colour, and what stands on the wall. */
const floors: [wall: string, ground: string, joints: string, colour: string, corner: Landmark][] = [
  ['#b9b2a6', '#8f98a6', 'M-50 1H50M-50 27H50M-18 -23V1M22 -23V1M-34 1V27M4 1V27M34 1V27', '#6f7886', 'rock'],
  ['#c2a684', '#a8713f', 'M-50 -3H50M-50 13H50M-50 29H50M-20 -3V13M20 13V29', '#7d4f2a', 'goose'],
  ['#b4a9b4', '#a8382e', 'M-38 -14H38V38H-38Z', '#f0c060', 'crystalPurple'],
  ['#a9b09a', '#7da05a', 'M-38 3q2 -9 4 -12M-34 3q4 -6 8 -8M28 31q2 -9 4 -12M32 31q4 -6 8 -8', '#4f7a3c', 'pine'],
  ['#a6b2bd', '#4f86a8', 'M-50 4H50M-50 26H50M-25 -22V48M0 -22V48M25 -22V48', '#7fb4cc', 'crystal'],
  ['#c4b6a0', '#d8c49a', 'M-50 -20L16 48M-16 -20L50 48M16 -20L-50 48M50 -20L-16 48', '#a08058', 'oak'],
];

/** What rooms are on the small map. Those of portals, guards and traps are tinted by their names. */
const mapSigns: Record<string, string> = {
  PT_026: 'campfire',
  PT_027: 'magic-portal',
  PT_028: 'crossed-swords',
  PT_029: 'locked-chest',
  PT_030: 'horned-skull',
  PT_031: 'spikes',
  PT_032: 'conversation',
  PT_033: 'open-treasure-chest',
};

/**
 * Returns a new object and leaves the given one alone: `{ campfire: p }` with 'room-' becomes `{
 * 'room-campfire': p }`.
 */
const prefixed = (prefix: string, drawings: Record<string, Picture>) =>
  Object.fromEntries(Object.entries(drawings).map(([name, drawing]) => [prefix + name, drawing]));

/**
 * All of these are built while the module loads, so the constants they use (`floors`, `waiting`,
 * `sword`, `mapSigns`, `prefixed`) must stand above; the drawing functions are hoisted and may
 * follow. A new row in `floors` adds both a `house` and a `below` picture, and a new entry in
 * `waiting` adds a `room-` picture. A key given twice keeps its last picture. The crossed swords
 * have their feet at about x 72 and 24 and lean 38 degrees inwards, so that they cross over the
 * middle at 48.
 */
export const tower: Record<string, Picture> = {
  ...Object.fromEntries(floors.map((_, i) => [`house${i}`, picture(168, 168, chamber(i))])),
  ...Object.fromEntries(floors.map((_, i) => [`below${i}`, reflection(i)])),
  ...prefixed(
    'room-',
    Object.fromEntries(
      Object.entries(waiting).map(([name, parts]) => [name, picture(96, 96, placed(48, 82, 1, drawn(parts, 2.5)))]),
    ),
  ),
  'room-crossed-swords': picture(
    96,
    96,
    [-38, 38].map((angle) => placed(48 - angle * 0.63, 86, 1, turned(angle, 0, 0, drawn(sword, 2.5)))).join(''),
  ),
  hook_1: tick('#7fd84a'),
  hook_2: tick('#c9c2b8'),
  /** Repeated along a way, upwards; a larger one lies in the wall where it begins */
  slab: picture(44, 24, drawn([['#e6d3a6', 'M4 3L22 1L40 4L39 20L20 22L5 21Z']], 2.5)),
  // A corner with arms right and up, a T with its stem up, a crossing
  road_2: joint('ru'),
  road_3: joint('lru'),
  road_4: joint('lrud'),
  ...Object.fromEntries(
    Object.entries(mapSigns).map(([name, shape]) => [name, picture(48, 48, icon(shape, 24, 24, 44, '#ffffff'))]),
  ),
  /** Around the small map and the large one ↔ */
  mapFrame: slices(96, 30, mapFrame()),
  mapTile: slices(40, 14, rect(2, 2, 36, 36, 9, `fill="#34508c" stroke="#0e1838" stroke-width="3"`)),
  mapTileChosen: slices(
    52,
    18,
    rect(4, 4, 44, 44, 12, `fill="none" stroke="${palette.outline}" stroke-width="8"`) +
      rect(4, 4, 44, 44, 12, 'fill="none" stroke="#ffd86a" stroke-width="4.5"'),
  ),
  magnifier: picture(
    64,
    64,
    drawn([
      ['#f0b848', 'M12 56L30 36', 13],
      ['#7a4a22', 'M12 56L24 43', 8],
    ]) +
      line('M40 25h.1', 38, ink) +
      line('M40 25h.1', 31, '#f0b848') +
      line('M40 25h.1', 22, '#bfe6f6') +
      line('M34 22Q36 17 41 17', 4, '#ffffff'),
  ),
  pennantGood: pennant('#4a9a3c'),
  pennantBad: pennant('#b83c34'),
  team_1: badge('M32 18V46'),
  team_2: badge('M25 18V46M39 18V46'),
  team_3: badge('M20 18V46M32 18V46M44 18V46'),
  team_all: badge('M32 17V47M18 32H46M22 22L42 42M42 22L22 42'),
  /** The way up is found; every room is passed */
  PT_010: medal('#b8c4d4'),
  PT_011: medal('#ffc53c'),
  layerGlass: picture(168, 168, glassDisc()),
  /** In any colour */
  healthFill: slices(24, 11, `${fade('g', '#ffffff', '#b4b4b4')}${rect(0, 0, 24, 24, 11, 'fill="url(#g)"')}`),
  moon: picture(
    130,
    140,
    `<g transform="translate(-555 -870)">${dab('M560 936A60 60 0 0 1 680 936Q680 950 676 960Q620 948 564 960ZM568 968Q620 956 672 968L666 976H574ZM592 986H648V992H592ZM606 1000H634V1005H606Z', '#fff3c4')}
    ${line('M598 914h.1M642 938h.1', 22, '#ecd79a')}</g>`,
  ),
  /** Points up, in any colour */
  buffArrow: picture(40, 44, solid('M20 3L37 21H28V41H12V21H3Z', '#ffffff', { light: [-3, -3], rim: 3 })),
};

/** Above and below what phones show there is more for a map that is drawn along. */
const NIGHT = { width: 1500, top: -200, height: 1934 };

/**
 * Taken from the parameter of `standing`, so the lists below stay in step with it. `mirrorCard`
 * relies on the order name, x, y, size.
 */
type Things = Parameters<typeof standing>[0];

/** The lands in the glass, by their pictures in `TowerTheme`: the light of their nights, and what stands there */
const lands: Record<string, [light: string, dark: string, things: Things]> = {
  Town: [
    '#4478ac',
    '#182a5c',
    [
      ['house', 300, 196, 84],
      ['whiteGate', 404, 206, 108],
      ['pine', 726, 216, 112],
      ['houseBlue', 1010, 208, 92],
      ['mill', 1190, 212, 110],
      ['pine', 1330, 214, 90],
    ],
  ],
  Forest: [
    '#3c8a92',
    '#122c4c',
    [
      ['oldTree', 210, 208, 128],
      ['pine', 330, 212, 104],
      ['pineDark', 60, 206, 96],
      ['bare', 470, 208, 100],
      ['oldTree', 960, 210, 112],
      ['pine', 760, 214, 110],
      ['pineDark', 1160, 212, 120],
      ['pine', 1360, 208, 90],
    ],
  ],
  Court: [
    '#6a5cae',
    '#241a50',
    [
      ['pillar', 250, 206, 116],
      ['whiteGate', 372, 210, 124],
      ['pillar', 494, 206, 116],
      ['bareDark', 660, 212, 110],
      ['pillar', 900, 206, 100],
      ['crystalPurple', 1040, 212, 92],
      ['pillar', 1180, 206, 116],
      ['tombstone', 1350, 212, 80],
    ],
  ],
};

/** They repeat to both sides. */
export const mirrors = Object.fromEntries(
  Object.entries(lands).map(([name, land]) => [`tower${name}`, mirror(...land)]),
);

/**
 * Made from the same `lands` as `mirrors`, so a new land gets its wide picture and its card
 * together. Each entry is spread into the arguments, which ties the order light, dark, things to
 * the parameters of both functions.
 */
export const mirrorCards = Object.fromEntries(
  Object.entries(lands).map(([name, land]) => [`towerCard${name}`, mirrorCard(...land)]),
);

/** A box of stone whose back wall shows its face. A way begins 70 from the middle. */
function chamber(i: number): string {
  // `i` must be an index of `floors`; beyond its end there is no row to take apart and this
  // throws.
  const [wall, ground, joints, colour, corner] = floors[i];
  // The darker stone is derived from `wall`, so a new wall colour in `floors` carries through to
  // the side, the joints and the back wall.
  const shade = (part: number) => mix(wall, '#1a1030', part);
  const outline = `stroke="${ink}" stroke-width="3"`;
  // Later shapes cover earlier ones, so the order builds the depth: shadow, the side 10 units
  // lower than the face, the face, its joints, then the floor cut to the rounded pit. The back
  // wall takes the upper 27 units of the pit, from -49 to -22, and the dark strip below it and
  // along the left is the shadow the walls throw inside. The pit's outline comes after the clipped
  // group so that it keeps its full width, and the corner piece comes last, unclipped, so that it
  // can rise above the wall.
  return `<g transform="translate(84 84)">
    <clipPath id="pit"><rect x="-50" y="-49" width="100" height="97" rx="6"/></clipPath>
    ${rect(-60, -42, 134, 122, 18, 'fill="#060a18" fill-opacity=".35"')}
    ${rect(-64, -52, 128, 122, 15, `fill="${shade(0.62)}" ${outline}`)}${rect(-64, -62, 128, 122, 15, `fill="${wall}" ${outline}`)}
    ${rect(-61, -59, 122, 116, 12, `fill="none" stroke="${mix(wall, '#ffffff', 0.45)}" stroke-width="3"`)}
    ${line('M-64 -30H-50M-64 8H-50M50 -12H64M50 26H64M-30 48V60M12 48V60M-20 -62V-50M24 -62V-50', 2, shade(0.5))}
    <g clip-path="url(#pit)"><rect x="-50" y="-49" width="100" height="97" fill="${ground}"/>${line(joints, 3, colour)}
    <rect x="-50" y="-49" width="100" height="27" fill="${shade(0.42)}"/>
    ${line('M-50 -36H50M-30 -49V-36M6 -49V-36M36 -49V-36M-12 -36V-22M24 -36V-22', 2, shade(0.62))}
    ${dab('M-50 -22H50V-14H-40V48H-50Z', '#0a0818', 0.32)}</g>
    ${rect(-50, -49, 100, 97, 6, `fill="none" ${outline}`)}${standing([[corner, -47, -37, 42]])}</g>`;
}

/** The same room in the glass: only what is next to it can be made out. */
function reflection(i: number): Picture {
  // The flip sends y to 152 - y. The lower edge of the stone's face, at 84 + 60 = 144 in the room,
  // lands at 8, and the foot of its side, at 154, falls just over the upper edge, so the
  // reflection joins the room without a gap. The mask sits on the outer group, outside the flip;
  // on the inner one the fade from 0.42 to nothing would be turned over too.
  return picture(
    168,
    64,
    `<linearGradient id="depth" x2="0" y2="1"><stop stop-color="#fff" stop-opacity=".42"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></linearGradient>
    <mask id="glass"><rect width="168" height="64" fill="url(#depth)"/></mask>
    <g mask="url(#glass)"><g transform="translate(0 152) scale(1 -1)">${chamber(i)}</g></g>`,
  );
}

function tick(colour: string): Picture {
  const path = 'M10 22L19 31L35 11';
  // The same stroke twice: the wide dark one leaves a rim of (17 - 8) / 2 = 4.5 on each side of
  // the coloured one. Half of 17 also fits between the path and the picture's left and right
  // edges.
  return picture(44, 44, line(path, 17, ink) + line(path, 8, colour));
}

/** Where ways meet: a broad stone, and a step on each side that leads on */
function joint(arms: string): Picture {
  // Each step keeps to its own side of the 70 unit square and ends just short of the middle stone,
  // so any set of arms can be combined without overlap.
  const steps: Record<string, string> = {
    u: 'M20 2L50 3L48 13L22 13Z',
    d: 'M21 57L49 56L51 67L19 68Z',
    l: 'M2 21L13 20L12 50L3 49Z',
    r: 'M57 20L68 22L67 49L58 50Z',
  };
  // One stone for each letter: 'lru' gives three. The order of the letters doesn't change the
  // look, but a letter without an entry in `steps` would give a part without a path.
  const stones: Part[] = Array.from(arms, (arm) => ['#e6d3a6', steps[arm]]);
  return picture(
    70,
    70,
    drawn([...stones, ['#e6d3a6', 'M16 17Q35 13 53 16Q57 35 54 53Q35 57 17 54Q13 35 16 17Z']], 2.5),
  );
}

/** A hand mirror without its handle */
function glassDisc(): string {
  // Full discs, not hollow rings; what shows as a ring is the part the next smaller disc leaves
  // uncovered.
  const ring = (radius: number, fill: string) => `<circle cx="84" cy="84" r="${radius}" fill="${fill}"/>`;
  // Must go from large to small, or a larger disc would hide the ones before it. The radii 78, 74,
  // 61 and 58 leave 4 of outline, 13 of brass and 3 of outline around the glass.
  return `${fade('brass', '#ffe29a', '#b0702a')}${fade('glass', '#5f9ad0', '#22406e')}
    ${ring(78, palette.outline)}${ring(74, 'url(#brass)')}${ring(61, palette.outline)}${ring(58, 'url(#glass)')}
    ${dab('M44 74Q50 46 78 38L66 66Z', '#ffffff', 0.35)}`;
}

function medal(colour: string): Picture {
  // The ribbon comes first so that the disc covers its upper end. Only the disc takes `colour`;
  // ribbon and star are the same on every medal.
  return picture(
    72,
    84,
    drawn(
      [
        ['#b83c34', 'M18 44L10 80L25 72L36 82L47 72L62 80L54 44Z'],
        [colour, 'M36 4Q68 6 67 36Q64 66 36 66Q8 66 5 36Q4 6 36 4Z'],
        ['#ffffff', 'M36 16L42 30L57 31L45 40L49 55L36 47L23 55L27 40L15 31L30 30Z', 0],
      ],
      4,
    ),
  );
}

/** A shield with the number of a team */
function badge(strokes: string): Picture {
  // The marks are open lines that enclose nothing, so they show only through their width of 7. New
  // marks need to stay about 4 units further inside the shield than they are meant to look, for
  // half that width.
  return picture(
    64,
    72,
    drawn(
      [
        ['#3f6fb4', 'M5 6Q32 -2 59 6V38Q56 60 32 69Q8 60 5 38Z'],
        ['#fff4dc', strokes, 7],
      ],
      4,
    ),
  );
}

function mapFrame(): string {
  // Three filled boxes, each smaller than the last, leave the outline and the brass as borders.
  // The largest corner ends 1 + 18 = 19 units in, within the 30 that `mapFrame` hands to `slices`;
  // keep it below that if the radius grows.
  return `${fade('night', '#22376e', '#121d44')}${fade('brass', '#ffe29a', '#b0702a')}
    ${rect(1, 1, 94, 94, 18, `fill="${palette.outline}"`)}${rect(3.5, 3.5, 89, 89, 16, 'fill="url(#brass)"')}
    ${rect(9, 9, 78, 78, 11, `fill="url(#night)" stroke="${palette.outline}" stroke-width="3"`)}`;
}

/** Hangs from a beam. */
function pennant(colour: string): Picture {
  const cloth = 'M3 0H83V98L43 122L3 98Z';
  // Cloth and trim both start at y 0, the picture's upper edge, and the trim is left open there,
  // so no gold line runs along the beam.
  return picture(
    86,
    126,
    `${solid(cloth, colour, { light: [-8, -8], rim: 4 })}${line('M9 0V95L43 115L77 95V0', 3, '#f0c060')}`,
  );
}

/** The land hangs upside down in the glass, in the colours of the night; only its windows glow. */
function mirror(light: string, dark: string, things: Things): Picture {
  const { width, top, height } = NIGHT;
  // The remainder cycles the last measure through 150, 170 and 190, so neighbouring peaks differ.
  const peaks = [90, 330, 640, 900, 1130, 1380].map((x, i) => mountain(x, 190, 300, 150 + 20 * (i % 3)));
  // Mountains, then hills, then things, so that each stands in front of what lies further off. The
  // hills at 0 and 1500 have the same measures and are cut by opposite edges, which lets the
  // ground run on where the picture repeats.
  const land = [...peaks, ...[0, 750, 1500].map((x) => hill(x, 216, 900, 84, '#8eb272')), standing(things)].join('');
  // Recolours the finished drawing as text. Only colours written with six digits are found, so a
  // short one such as #fff would keep its daylight tone. The window colour is compared exactly, in
  // lower case; written otherwise it would be dimmed like the rest.
  const night = land.replace(/#[0-9a-f]{6}/gi, (tone) =>
    tone === '#ffd777' ? '#ffe28a' : mix(tone, mix(light, dark, 0.5), 0.6),
  );
  // Scattered by a fixed formula instead of chance, so the sky is the same at each build. For `i`
  // = 1 it gives x 37 + 91 = 128 and y -200 + 53 + 197 = 50. The remainders keep every star inside
  // the picture, and the tiny `h.1` gives the line something to draw as a dot.
  const stars = Array.from(
    { length: 140 },
    (_, i) => `M${(i * i * 37 + i * 91) % width} ${top + ((i * i * 53 + i * 197) % height)}h.1`,
  );
  // Bands of light 110 wide that rise at 45 degrees, since they go as far sideways as up. That is
  // further than the width, so each has a copy one width to the left: the band from 0 leaves on
  // the right at y 1734 - 1500 = 234, and its copy enters on the left at the same height.
  const streaks = [0, 620].flatMap((x) =>
    [0, -width].map(
      (shift) => `M${x + shift} ${top + height}L${x + shift + height} ${top}h110L${x + shift + 110} ${top + height}Z`,
    ),
  );
  const area = `x="0" y="${top}" width="${width}" height="${height}"`;
  // The outer shift of 200 brings `top` to the picture's upper edge. The flip sends y to 356 - y,
  // so the foot of the hills at 216 hangs from 140, and the strip of ground above reaches down to
  // 144 to overlap it. Stars come last and so also lie over the land.
  return picture(
    width,
    height,
    `<g transform="translate(0 ${-top})">${fade('night', light, dark)}<rect ${area} fill="url(#night)"/>
    <rect y="${top}" width="${width}" height="${144 - top}" fill="${mix('#8eb272', mix(light, dark, 0.5), 0.66)}"/>
    ${dab(streaks.join(''), '#eaf8ff', 0.07)}<g transform="translate(0 356) scale(1 -1)">${night}</g>
    ${line(stars.join(''), 5, '#e4f2ff')}</g>`,
    { density: 0.75 },
  );
}

/** A land by day, with its night below */
function mirrorCard(light: string, dark: string, things: Things): Picture {
  const [width, shore] = [572, 230];
  // The card is only 572 wide, so things from x 560 on are left out, and the rest are enlarged and
  // moved towards the shore. In Town the house goes from y 196 and size 84 to 210 and 109.2, and
  // the pine at 726 is dropped. `things` itself stays as it was, since `mirror` uses the same
  // list.
  const nearby = things
    .filter(([, x]) => x < 560)
    .map(([name, x, y, size]): Things[number] => [name, x, y + 14, 1.3 * size]);
  const land = [
    ...[80, 300, 500].map((x, i) => mountain(x, 200, 280, 130 + 24 * i)),
    hill(286, shore, 760, 74, '#8eb272'),
    standing(nearby),
  ].join('');
  // The same recolouring as in `mirror`, with a darker night mixed in more strongly, made from a
  // copy so that `land` keeps its daylight colours.
  const night = land.replace(/#[0-9a-f]{6}/gi, (tone) =>
    tone === '#ffd777' ? '#ffe28a' : mix(tone, mix(light, dark, 0.6), 0.66),
  );
  // The flip sends y to 460 - y, which leaves the shore at 230 in place, so the night hangs
  // exactly from the foot of the day. The water is drawn after the day's land and hides whatever
  // reaches below the shore, and the bright line at the end covers the seam. The clip rounds the
  // corners and cuts the hill, which is wider than the card.
  return picture(
    width,
    428,
    `<clipPath id="card">${rect(0, 0, width, 428, 10, '')}</clipPath><g clip-path="url(#card)">
    ${fade('day', mix(light, '#ffffff', 0.35), '#ffe6b8')}<rect width="${width}" height="${shore}" fill="url(#day)"/>${land}
    ${fade('deep', mix(light, dark, 0.3), dark)}<rect y="${shore}" width="${width}" height="200" fill="url(#deep)"/>
    <g transform="translate(0 ${2 * shore}) scale(1 -1)">${night}</g>${line(`M0 ${shore}H${width}`, 4, '#eaf8ff')}</g>`,
    { density: 1.5 },
  );
}
