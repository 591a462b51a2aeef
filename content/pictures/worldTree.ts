/** The world tree, with its gates in the bark, and the sky around it. */
import { drawn, ink, line, type Part, placed, solid, wrapped } from './brush';
import { emblem, fade, mix, type Picture, picture } from './draw';
import { clouds, evenEnds, through } from './textures';

/**
 * Width of the trunk picture in its own units. The drawing keeps to coordinates from 0 to 750, so
 * it is shifted by (1160 - 750) / 2 = 205, which leaves equal room on both sides for the branches.
 * On the right the outermost crown is centred at 590 + 200 = 790 and reaches at most 90 * 1.7 =
 * 153 further, to 943, or 1148 after the shift. A branch that is longer or set further out needs a
 * larger width here, or the picture's edge cuts it.
 */
const TRUNK = 1160;

/**
 * Made once, when the module loads. The helpers below are function declarations and may be called
 * before they stand, but TRUNK is a const and has to stay above. Pictures that change state share
 * one shape: only the colour, or the flag for an open gate, differs, so they can replace each
 * other in the same place. The six steps go 28 to the left and 32 up each time, from 156, 179 to
 * 16, 19, which still lies inside 220 by 200.
 */
export const worldTree: Record<string, Picture> = {
  /** Repeats upwards. Its branches reach beyond a phone's edges. */
  trunk: picture(TRUNK, 1500, `<g transform="translate(${(TRUNK - 750) / 2})">${trunk()}</g>`, { density: 1 }),
  treeSky: picture(16, 812, sky(), { density: 1, border: [4, 0, 4, 0] }),
  /** Repeats in both directions */
  treeClouds: picture(1500, 1500, cloudBank(), { density: 0.66 }),
  /** Hang by their upper edge beside a gate */
  lantern: lantern('#ffe07a'),
  lanternOut: lantern('#7d7a80'),
  SJS_03: picture(300, 260, gate('#c98d4e', true)),
  SJS_17: picture(300, 260, gate('#8d7a66', false)),
  /** Up to a gate on the left; mirrored for the others */
  steps: picture(
    220,
    200,
    Array.from({ length: 6 }, (_, i) =>
      solid(`M${156 - i * 28} ${179 - i * 32}l56 -5l4 12l-56 6Z`, '#d8a468', { light: [-2, -4] }),
    ).join(''),
  ),
  /** Tells what a gate gives */
  gateScroll: picture(64, 64, emblem('scroll-unfurled', 64, '#ffd88a')),
  SJS_04: picture(150, 160, fruit('#ffc23a')),
  SJS_05: picture(150, 160, fruit('#9cc455')),
};

/**
 * One gradient from top to bottom in a strip only 16 wide, as the colour does not change sideways.
 * The rectangle has to keep the size given to the picture, 16 by 812.
 */
function sky(): string {
  // Offsets are fractions of the height and must rise: 0.45 lies at about 365 of 812. SVG moves a
  // stop that is lower than the one before it up to that one's offset.
  const tones = [
    [0, '#3f86b4'],
    [0.45, '#7cc4c0'],
    [0.75, '#d8e4a4'],
    [1, '#ffe9a8'],
  ];
  const stops = tones.map(([at, tone]) => `<stop offset="${at}" stop-color="${tone}"/>`);
  // By default a linear gradient runs from left to right. With x2 at 0 and y2 at 1 it runs
  // straight down the box of the rectangle that it fills.
  return `<linearGradient id="sky" x2="0" y2="1">${stops.join('')}</linearGradient><rect width="16" height="812" fill="url(#sky)"/>`;
}

function cloudBank(): string {
  // The cloud lies around its own origin, so that size scales it in place. It has a flat base at y
  // 60, drawn by the closing Z, and humps that rise to about -80.
  const puffs = 'M-150 60Q-168 4 -112 -4Q-104 -64 -44 -58Q-8 -102 40 -64Q92 -74 98 -18Q150 -14 146 60Z';
  // Centre x, centre y and size within a tile of 1500 by 1500. Some clouds cross an edge: the one
  // at 1420 with size 0.7 ends near 1420 + 146 * 0.7 = 1522. That is why all of them go through
  // wrapped before they make a tile.
  const places = [
    [415, 190, 1],
    [1065, 420, 1.1],
    [405, 800, 0.9],
    [1075, 1080, 1.15],
    [435, 1330, 0.8],
    [20, 330, 1.2],
    [180, 620, 0.7],
    [1340, 750, 0.8],
    [60, 1180, 1],
    [1420, 1400, 0.7],
    [1310, 130, 0.7],
  ];
  // One shape serves all places. Its fill refers to the gradient by the id puff, which has to be
  // the name given to fade below.
  const cloud = `<path d="${puffs}" fill="url(#puff)"/>`;
  // The 1500 given to wrapped is the side of the picture and must change with it. The places are
  // typed as plain lists of numbers, so the exclamation marks promise the compiler that each row
  // has its three entries.
  return (
    fade('puff', '#f6f6f8', '#bdb8da') +
    wrapped(places.map(([x, y, size]) => placed(x!, y!, size!, cloud)).join(''), 1500)
  );
}

/**
 * Lit and unlit lanterns differ in this colour alone. The cord starts near the upper edge in the
 * middle, x 17 of 34, so a lantern can be hung by the top centre of its picture.
 */
function lantern(light: string): Picture {
  return picture(
    34,
    52,
    drawn([
      [ink, 'M17 2V16', 5],
      [light, 'M6 16H28L25 42H9Z'],
    ]),
  );
}

/**
 * Draws one tile of bark, 750 by 1500, that continues when it is stacked. What touches the upper
 * or lower edge has to meet itself there; grooves, branches, toadstools and owl avoid the seam by
 * staying between the two.
 */
function trunk(): string {
  // The edges of the trunk without their starting points, as the clip path and the outline begin
  // them differently. The left one runs down from 172, 0 and the right one up from 578, 1500, so
  // that together they go once around. Each ends at the x where it began, 172 and 578; otherwise
  // the trunk would show a step at the seam.
  const [left, right] = ['C150 260 206 420 186 700S194 1240 172 1500', 'C560 1240 612 1060 586 760S606 260 578 0'];
  // Grooves stand 25 apart, from x 200 to 550. The remainders below scatter them without a random
  // number, so the picture comes out the same on each run.
  const grooves = Array.from({ length: 15 }, (_, i) => {
    // The sideways bends: a lies between -20 and 19, b between -18 and 17. For i = 1, x is 225, a
    // is 53 % 40 - 20 = -7 and b is 31 - 18 = 13.
    const [x, a, b] = [200 + i * 25, ((i * 53) % 40) - 20, ((i * 31) % 36) - 18];
    // Begins between 140 and 439 and ends between 1101 and 1360, so no groove reaches the seam.
    // For i = 1 it runs from 225, 351 through 238, 865 to 225, 1263.
    return `M${x} ${140 + ((i * 211) % 300)}C${x + a} ${400 + b} ${x - a} ${640 + a * 3} ${x + b} ${900 + a * 5}S${x + a} 1240 ${x} ${1360 - ((i * 97) % 260)}`;
  });
  // Listed from back to front: the rim of the hole, its dark inside, the bird, its closed eyes and
  // the beak. All of it lies around 0, 0 and is set into the bark at the end of the tile's markup.
  const owl: Part[] = [
    ['#8a5c38', 'M-44 4Q-46 -52 0 -54Q46 -52 44 4Q40 52 0 54Q-40 52 -44 4Z'],
    ['#2a1620', 'M-31 2Q-30 -38 0 -38Q30 -38 31 2Q28 42 0 42Q-28 42 -31 2Z'],
    ['#c9a074', 'M-24 34Q-28 -8 -20 -22L-10 -14H10L20 -22Q28 -8 24 34Q0 46 -24 34Z'],
    [ink, 'M-16 -1q5 6 10 0M6 -1q5 6 10 0', 3.5],
    ['#f0a030', 'M-4 4H4L0 12Z', 0],
  ];
  // The spots are strokes 0.1 long and 10 wide, which gives a dot without a path for each circle.
  // The cap is drawn once and placed twice, the second time smaller.
  const toadstool = drawn([
    ['#d8583c', 'M-40 0Q-40 -34 0 -36Q40 -34 40 0Q0 14 -40 0Z'],
    ['#fff0d0', 'M-18 -16h.1M6 -22h.1M22 -8h.1', 10],
  ]);
  // The order is the layering. Branches come first, so that the trunk covers their roots. Colour,
  // texture, grooves, toadstools and shade follow inside the clip path, which cuts them off at the
  // trunk's edges. Owl and outline come last and outside it, or the clip would take half the
  // outline's width. The outline is two open lines and not the closed clip shape, as a stroke
  // along the top and bottom would show as a bar at each repeat.
  return `${clouds('bark', '.05 .006', 4, 3, '0 0 0 0 .2 0 0 0 0 .1 0 0 0 0 .04 0 2.6 0 0 -1.05')}
    ${evenEnds(750, 1500, true)}<clipPath id="trunk"><path d="M172 0${left}H578${right}Z"/></clipPath>
    <linearGradient id="round"><stop stop-color="#ffe0a0" stop-opacity=".5"/><stop offset=".25" stop-color="#c08050" stop-opacity="0"/>
    <stop offset="1" stop-color="#2a1030" stop-opacity=".55"/></linearGradient>
    ${branch(186, 260, -1)}${branch(576, 560, 1)}${branch(176, 1010, -1)}${branch(590, 1280, 1)}
    <g clip-path="url(#trunk)"><rect width="750" height="1500" fill="#a87848"/>
    <g mask="url(#even)">${through('bark', 750, 1500, 0.55)}</g>${line(grooves.join(''), 5, '#7a5230')}
    ${placed(226, 880, 1, toadstool)}${placed(266, 914, 0.7, toadstool)}
    <rect x="160" width="440" height="1500" fill="url(#round)"/></g>
    ${placed(524, 700, 1, drawn(owl))}${line(`M172 0${left}M578 1500${right}`, 5, ink)}`;
}

/** Grows out of the trunk to one side. */
function branch(x: number, y: number, side: number): string {
  // Lies around its own origin like the leaves, so that the places below are simply where the
  // middle of each apple hangs.
  const apple = drawn([
    ['#e8503a', 'M0 -11Q-8 -18 -15 -11Q-21 5 -8 16Q0 19 8 16Q21 5 15 -11Q8 -18 0 -11Z'],
    [ink, 'M0 -11Q0 -18 5 -23', 3.5],
  ]);
  // The wood begins at x -30, inside the trunk, which is painted later and hides the blunt end.
  // Moving it outwards would open a gap at the bark.
  const wood = solid('M-30 60Q40 30 90 -40L120 -20Q80 70 -30 130Z', '#9a6c40', { light: [-4, -6], rim: 5 });
  // Everything is drawn for the right side; a side of -1 mirrors it about the root, so the crown
  // at 200 of the branch at 186 lands at -14. Apples come after the leaves, or the crowns would
  // cover them. Upwards a branch reaches at most 70 + 84 * 1.5 = 196 above its root, and downwards
  // 130 below it: from 64 for the first to 1410 for the last, clear of the seam.
  return `<g transform="translate(${x} ${y}) scale(${side} 1)">${wood}${placed(130, -70, 1.5, leaves('#5f9448'))}
    ${placed(200, 10, 1.7, leaves('#4f8444'))}${placed(90, 30, 1.1, leaves('#7fae4c'))}
    ${placed(120, 0, 1, apple)}${placed(62, 62, 1, apple)}${placed(176, -40, 1, apple)}</g>`;
}

/**
 * One crown for big and small foliage: branches use it at up to 1.7 times its size, gates at 0.4.
 * The strokes on it are mixed from its own colour and white, so a caller gives only one colour.
 */
function leaves(colour: string): string {
  const crown =
    'M-68 18Q-92 2 -74 -24Q-76 -56 -40 -54Q-22 -84 10 -70Q44 -82 58 -50Q90 -40 76 -8Q86 26 48 30Q24 52 -2 34Q-40 50 -68 18Z';
  return `${solid(crown, colour, { light: [-9, -10], rim: 3.5 })}
    ${line('M-46 -22q12 -14 24 -6M-4 -44q14 -12 26 0M22 -10q14 -10 24 2M-22 10q12 -10 24 0', 4, mix(colour, '#ffffff', 0.4))}`;
}

/** A door in the bark and its balcony. Open, it glows; closed, boards and ivy hold it. */
function gate(wood: string, open: boolean): string {
  // The opening is the same for both states, so the frame fits either. It is 50 wide to each side
  // and the frame's inner edge stands at 46, so the frame overlaps it by 4 and no gap shows
  // between them.
  const hole = 'M-50 50V-30Q-50 -84 0 -88Q50 -84 50 -30V50Z';
  // Open, three arches lie inside each other, 50, 34 and 18 to each side, brighter towards the
  // middle. Closed, the same hole is dark, with slanting boards over it and two strokes of ivy on
  // top.
  const door: Part[] = open
    ? [
        ['#d8702a', hole],
        ['#ffb83e', 'M-34 50V-20Q-30 -58 0 -60Q30 -58 34 -20V50Z', 0],
        ['#fff0a8', 'M-18 50V0Q-14 -24 0 -26Q14 -24 18 0V50Z', 0],
      ]
    : [
        ['#2a2430', hole],
        ['#7a6654', 'M-46 -44L46 -60V-36L-46 -20ZM-46 -8L46 -18V6L-46 16Z'],
        ['#5f8f52', 'M-48 40Q-20 10 -34 -24T-8 -80M46 44Q20 20 32 -10T14 -84', 8],
      ];
  // One closed path: up the outer arch, down to the sill, and back along the inner arch. It
  // therefore leaves the doorway free and does not paint over the door.
  const frame = 'M-64 54V-30Q-64 -104 0 -108Q64 -104 64 -30V54H46V-28Q46 -76 0 -80Q-46 -76 -46 -28V54Z';
  // Coordinates are around the doorway; the shift to 150, 116 fits them into 300 by 260, with the
  // balcony from x 16 to 284. The shadow lies at the back, then the door, the frame over its
  // edges, and the balcony over the lower end of both. The foliage is last and duller when the
  // gate is closed.
  return placed(
    150,
    116,
    1,
    `<ellipse cx="10" cy="92" rx="120" ry="20" fill="#1a0c18" fill-opacity=".35"/>${drawn(door)}
    ${drawn([
      [wood, frame],
      [ink, 'M-92 -34H-62M62 -34H92', 5],
      [wood, 'M-124 22H-112V54H-124ZM-84 22H-72V54H-84ZM72 22H84V54H72ZM112 22H124V54H112Z'],
      [wood, 'M-126 18H-62V28H-126ZM62 18H126V28H62ZM-134 50H134L126 74H-126Z'],
    ])}${placed(-58, -76, 0.42, leaves(open ? '#7fae4c' : '#5f7f58'))}${placed(60, -74, 0.4, leaves(open ? '#5f9448' : '#4f6f50'))}`,
  );
}

/** The tree's daily gift, golden when ripe. */
function fruit(colour: string): string {
  // The body is almost symmetrical about x 75, the middle of the 150 wide picture. Stalk and leaf
  // come after it so that they lie on top; the gloss is mixed from the body's own colour, so it
  // suits both the ripe and the green fruit.
  return drawn(
    [
      [colour, 'M75 44Q20 24 16 84Q16 138 60 144Q75 138 90 144Q134 138 134 84Q130 24 75 44Z'],
      [mix(colour, '#ffffff', 0.6), 'M36 70Q40 54 54 54', 10],
      [ink, 'M75 48Q72 28 84 12', 8],
      ['#6fae48', 'M84 30Q100 2 136 12Q126 42 84 30Z'],
    ],
    5,
  );
}
