/**
 * A floor of the endless run: bright stone under old paper, which burns away as far as the run has come, and on it the
 * rooms. `floorLand` and `floorPaper` can be tiled, `floorBurnt` sideways.
 *
 * - `room1` … `room5`: plates under the signs `endless/endlessType…`, which are white and take any colour; `roomAhead` for
 *   rooms that nobody can reach yet
 * - `walked`: the ring of ink around a room that was chosen; `roadMark`: one step of a road, white
 */
import { mapValues } from '../records';
import { ink, turned, wrapped } from './brush';
import { fade, icon, mix, type Picture, picture, random, sign, together } from './draw';
import { type Ground, litter, openLand, paint, repeated } from './ground';
import { type Landmark, mountain, sketched, standing } from './landmarks';

const WIDTH = 750;
const WIDE = 3000;
const HEIGHT = 1600;

const stone: Ground = {
  sky: ['#8a7ab8', '#e0d8f4'],
  far: '#8a7ab0',
  town: [],
  edge: ['stalagmite', 'crystalPurple', 'rockDark', 'crystal', 'lamp', 'stalagmite', 'crystalPurple', 'rockDark'],
  base: '#a99bc4',
  lit: '#d6cbea',
  deep: '#6f5d98',
  slabs: true,
};

export const floors: Record<string, Picture> = {
  floorLand: picture(WIDTH, HEIGHT, openLand(stone, beside(stone.edge, 3)), { density: 1, sheet: 'floorLand' }),
  floorPaper: picture(WIDTH, HEIGHT, paper(), { density: 1, sheet: 'floorPaper' }),
  ...together('floors', {
    floorBurnt: picture(WIDTH, 130, burnt(), { density: 1 }),
    room1: picture(132, 132, room('#8b8794', '#55515c')),
    room2: picture(132, 132, room('#a86ae0', '#5a2f8c', 6)),
    room3: picture(132, 132, room('#e0523c', '#7d1c18', 12)),
    room4: picture(132, 132, room('#e09a42', '#7a4a1c')),
    room5: picture(132, 132, room('#4fb4c8', '#1d5f7c')),
    roomAhead: picture(
      132,
      132,
      '<circle cx="66" cy="66" r="47" fill="#efdfb6" stroke="#94744a" stroke-width="3" stroke-dasharray="8 6"/>',
    ),
    /** Tells of the boss */
    bossBuff: picture(100, 100, sign('dragon-head', 100, '#f07a5c')),
    /** Around the room of which a dialog tells */
    roomMark: picture(170, 170, rings()),
    walked: picture(150, 150, walked()),
    roadMark: picture(16, 32, '<path d="M7 3Q13 3 13 10L14 24Q13 30 7 29Q2 28 3 21L2 9Q2 3 7 3Z" fill="#ffffff"/>'),
  }),
};

/** For wide windows, where the same things would come again within sight */
export const wideFloors: Record<string, Picture> = {
  floorLand: picture(WIDE, HEIGHT, wideLand(), { density: 0.8 }),
  floorPaper: picture(WIDE, HEIGHT, paper(WIDE), { density: 0.8 }),
};

function wideLand(): string {
  // Of an even number each would keep to its side.
  const things = beside(stone.edge.slice(1), 3, WIDE);
  return (
    paint(stone, WIDE) + repeated(wrapped(litter(stone, random(5), WIDE), WIDE), 'slabs') + repeated(standing(things))
  );
}

const kinds = {
  endlessType1: 'crossed-swords',
  endlessType2: 'horned-skull',
  endlessType3: 'dragon-head',
  endlessType4: 'campfire',
  endlessType5: 'magic-portal',
};

/** What waits in the rooms, by the name of their kind. */
export const roomSigns: Record<string, Picture> = mapValues(kinds, (name) =>
  picture(96, 96, icon(name, 48, 48, 90, '#ffffff')),
);

/** Rooms need 600 in the middle: things stand at both sides of that. They go on in the next tile. */
function beside(things: Landmark[], seed: number, width = WIDTH): [Landmark, number, number, number][] {
  const draw = random(seed);
  const count = width > WIDTH ? 96 : 22;
  return Array.from({ length: count }, (_, i): [Landmark, number, number, number][] => {
    const x = 4 + ((width - 662) / 2) * draw();
    const y = ((i + 0.7 * draw()) * HEIGHT) / count;
    const size = 64 + 50 * draw();
    const place = i % 2 ? width - x : x;
    const thing = things[(i * 5 + seed) % things.length]!;
    return [place, place - width, place + width].map((at) => [thing, at, y, size]);
  }).flat();
}

/** Old paper that remembers the land, with a few stains. */
function paper(width = WIDTH): string {
  const draw = random(17);
  const count = (21 * width) / WIDTH;
  const colours = ['#7fae6a', '#9a7038', '#7fb0c0', '#9a7038', '#e08a4a', '#9a7038', '#a88ac8'];
  const stains = Array.from({ length: count }, (_, i) => {
    const [x, y, rx, ry] = [width * draw(), ((i + draw()) * HEIGHT) / count, 110 + 90 * draw(), 60 + 50 * draw()];
    return [-width, 0, width].map(
      (dx) => `<ellipse cx="${x + dx}" cy="${y}" rx="${rx}" ry="${ry}" fill="url(#stain${i % colours.length})"/>`,
    );
  });
  const gradients = colours.map(
    (colour, i) => `<radialGradient id="stain${i}"><stop stop-color="${colour}" stop-opacity=".3"/>
      <stop offset="1" stop-color="${colour}" stop-opacity="0"/></radialGradient>`,
  );
  const ranges = [
    [104, 420],
    [640, 700],
    [96, 1180],
    [650, 1490],
    [1990, 250],
    [2510, 560],
    [2110, 1010],
    [2630, 1340],
  ].flatMap(([x, y]) =>
    [0, x! < width / 2 ? width : -width].map(
      (dx) => mountain(x! + dx, y!, 210, 116) + mountain(x! + dx + 70, y! + 8, 140, 70),
    ),
  );
  const things = beside(['pine', 'tent', 'oak', 'stalagmite', 'pine', 'crystal', 'rock'], 5, width);
  return `${gradients.join('')}<rect width="${width}" height="${HEIGHT}" fill="#e6d0a0"/>
    ${repeated(stains.flat().join('') + sketched(ranges.join('') + standing(things)))}`;
}

/** The paper's lower edge: torn, charred, and still glowing. The sheet ends behind the char. It meets itself at the sides. */
function burnt(): string {
  const wave = (x: number, shift: number) =>
    [3, 7, 13, 29].reduce((sum, turns, i) => {
      return sum + (9 / (i + 1)) * Math.sin((2 * Math.PI * turns * x) / WIDTH + i * 2.1 + shift);
    }, 0);
  const edge = (depth: number, shift = 0) =>
    Array.from({ length: 151 }, (_, i) => `${5 * i} ${(depth + wave(5 * i, shift)).toFixed(1)}`);
  const band = (top: string[], foot: string[], style: string) =>
    `<path d="M${top.join('L')}L${foot.toReversed().join('L')}Z" ${style}/>`;
  const [char, fire, ember] = [edge(70, 0.1), edge(75, 0.15), edge(80)];
  return [
    band(char, edge(98), 'fill="#140a1c" fill-opacity=".2"'),
    band(char, edge(89), 'fill="#140a1c" fill-opacity=".25"'),
    band(edge(32, 0.6), edge(44, 0.5), 'fill="#8a5a30" fill-opacity=".55"'),
    band(edge(38, 0.5), char, 'fill="#3a1a0c"'),
    band(char, fire, 'fill="#e2521c"'),
    band(fire, ember, 'fill="#ff9a2e"'),
  ].join('');
}

/** An ivory face in a rim whose colour tells the kind; the stronger the foe, the more thorns. */
function room(light: string, dark: string, thorns = 0): string {
  const thorn = `<path d="M54 22L66 3L78 22Z" fill="${mix(dark, '#ffffff', 0.2)}" stroke="${ink}" stroke-width="3" stroke-linejoin="round"/>`;
  return `${fade('rim', light, dark)}<radialGradient id="face" cy=".35"><stop stop-color="#fffaf0"/><stop offset="1" stop-color="#e9d6a8"/></radialGradient>
    <ellipse cx="69" cy="75" rx="48" ry="46" fill="#120a06" fill-opacity=".4"/>
    ${Array.from({ length: thorns }, (_, i) => turned((i * 360) / thorns, 66, 66, thorn)).join('')}
    <circle cx="66" cy="71" r="48" fill="${mix(dark, '#000000', 0.45)}" stroke="${ink}" stroke-width="3"/>
    <circle cx="66" cy="66" r="48" fill="url(#rim)" stroke="${ink}" stroke-width="3"/>
    <circle cx="66" cy="66" r="37" fill="url(#face)" stroke="${ink}" stroke-width="2.500"/>
    <path d="M24 56A43 43 0 0 1 58 24" fill="none" stroke="#fff" stroke-opacity=".65" stroke-width="4" stroke-linecap="round"/>`;
}

function rings(): string {
  return `<circle cx="85" cy="85" r="74" fill="none" stroke="#8a5a18" stroke-width="9"/>
    <circle cx="85" cy="85" r="74" fill="none" stroke="#ffe27a" stroke-width="5"/>
    <circle cx="85" cy="85" r="64" fill="none" stroke="#fff4c0" stroke-width="3"/>`;
}

function walked(): string {
  return `<path d="M118 34C92 4 36 10 18 50C2 92 34 138 78 136C122 134 146 92 132 54C126 38 112 24 94 20" fill="none"
    stroke="#ffffff" stroke-width="8" stroke-linecap="round"/>`;
}
