/**
 * The world map: a painting under sheets of parchment, which burn away where the player arrives. It is 860 wide and 4740
 * high and has its zero in the middle, as `Pos` of the table `Maps` counts; the plaque of a place covers its `Pos`.
 *
 * - `land1` (head) to `land5` (foot): the painting in strips, 948 high each
 * - `DT_1` …: the sheet over a place, as wide as the map, its middle as high as the place's `Pos`
 * - `DT_1_burnt` …: its scorched edge; these lie under all sheets
 * - `sails`: turn on the mill
 * - `parchment`: goes on beside the map, tiled
 * - `margin`: over the map's left side, where the painting runs out; turned over for the right one
 */
import type { MapRow } from '../../src/battle/gateRows';
import { placed } from './brush';
import { icon, mix, type Picture, picture, random, seedOf } from './draw';
import { grounds } from './ground';
import { hill, type Landmark, mountain, sails, sketched, standing } from './landmarks';
import { coast } from './panoramas';
import { type ThemeName, themeOf } from './scenes';
import { lake, sights } from './sights';
import { clouds, through } from './textures';

const WIDTH = 860;
const HEIGHT = 4740;
const STRIPS = 5;
/** How large a sight of 100 units stands on the map, and how far above its place */
const SIGHT = 0.78;
const MILL = 0.92 * SIGHT;
const ABOVE = 20;
/** Sheets overlap, or the land would shine through between their torn edges. */
const OVERLAP = 26;

type Point = [x: number, y: number];

interface Place extends MapRow {
  theme: ThemeName;
  at: Point;
  /** The corners of all that lies nearer to it than to any other */
  area: Point[];
  things: string;
}

export function worldMap(maps: Record<string, MapRow>): Record<string, Picture> {
  const places = Object.values(maps).map((row): Place => {
    const at: Point = [WIDTH / 2 + row.Pos[0], HEIGHT / 2 - row.Pos[1]];
    return { ...row, at, theme: themeOf(row.Floor, row.Name), area: [], things: '' };
  });
  const roads = roadsOf(places);
  for (const place of places) {
    place.area = areaOf(place, places);
    place.things = thingsAt(place, places, roads);
  }
  const pictures: Record<string, Picture> = {
    parchment: picture(600, 600, endless(600), { density: 0.8 }),
    sails: picture(96, 96, placed(48, 48 + 82 * MILL, MILL, sails())),
    margin: picture(160, 32, margin(), { density: 1 }),
    coastLeft: coast(-1),
    coastRight: coast(1),
  };
  const ground = land(places, roads) + foot(places);
  for (let i = 0; i < STRIPS; i++) {
    const from = (i * HEIGHT) / STRIPS;
    const near = places.filter(({ at }) => at[1] > from - 320 && at[1] < from + HEIGHT / STRIPS + 320);
    const view = ground + near.map((place) => place.things + sight(place)).join('') + (i ? '' : head(places));
    pictures[`land${i + 1}`] = picture(WIDTH, HEIGHT / STRIPS, `<g transform="translate(0 ${-from})">${view}</g>`, {
      density: 1.2,
    });
  }
  for (const place of places) {
    pictures[place.map] = sheet(place, places, roads);
    pictures[`${place.map}_burnt`] = burnt(place);
  }
  return pictures;
}

function sight({ GSID, at: [x, y] }: Place): string {
  return placed(x, y - ABOVE, SIGHT, sights[GSID].draw());
}

/** From each place to those that open it, as curves of points. */
function roadsOf(places: Place[]): Point[][] {
  return places.flatMap(({ OpenCondition, at: [x, y] }) =>
    Object.keys(OpenCondition ?? {}).map((id) => {
      const [fromX, fromY] = places.find(({ GSID }) => GSID === id)!.at;
      const bend = (x - fromX) * 0.3 + (x === fromX ? 40 : 0);
      return Array.from({ length: 13 }, (_, i): Point => {
        const way = i / 12;
        return [fromX + (x - fromX) * way + bend * Math.sin(2 * Math.PI * way) * 0.6, fromY + (y - fromY) * way];
      });
    }),
  );
}

/** The map's ends are never hidden: the road begins in open land, and the last sheet ends over its last place. */
function areaOf({ at: [x, y] }: Place, places: Place[]): Point[] {
  const heights = places.map(({ at }) => at[1]);
  const [top, bottom] = [Math.min(...heights) - 170, Math.max(...heights) + 130];
  let area: Point[] = [
    [-60, top],
    [WIDTH + 60, top],
    [WIDTH + 60, bottom],
    [-60, bottom],
  ];
  for (const { at } of places) {
    const [towardX, towardY] = [at[0] - x, at[1] - y];
    if (!towardX && !towardY) continue;
    const beyond = ([px, py]: Point) => (px - (x + at[0]) / 2) * towardX + (py - (y + at[1]) / 2) * towardY;
    area = area.flatMap((corner, i) => {
      const next = area[(i + 1) % area.length];
      const [here, there] = [beyond(corner), beyond(next)];
      const kept = here <= 0 ? [corner] : [];
      if (here * there >= 0) return kept;
      const part = here / (here - there);
      return [...kept, [corner[0] + (next[0] - corner[0]) * part, corner[1] + (next[1] - corner[1]) * part] as Point];
    });
  }
  return area;
}

/** Trees, fields, rocks and hills around a place, clear of roads, sights and plaques. */
function thingsAt({ theme, at, GSID }: Place, places: Place[], roads: Point[][]): string {
  const draw = random(seedOf(GSID) * 37 + Number(GSID));
  const { edge, base, lit } = grounds[theme];
  const { around = edge } = sights[GSID];
  const rivers = riversOf(places);
  const found: [Landmark, number, number, number][] = [];
  const hills: string[] = [];
  for (let i = 0; i < 160 && found.length < 34; i++) {
    const [x, y] = [at[0] + (draw() - 0.5) * 760, at[1] + (draw() - 0.5) * 300];
    const thing = around[found.length % around.length];
    const size = sizes[thing] ?? 34 + draw() * 14;
    const nearest = places.reduce((best, place) => (apart(place.at, [x, y]) < apart(best.at, [x, y]) ? place : best));
    const isFree =
      nearest.at === at &&
      rivers.every((river) => y < river - 46 || y > river + 60) &&
      places.every(({ at: [px, py] }) => Math.abs(px - x) > 92 || y < py - 112 || y > py + 62) &&
      roads.every((road) => road.every((point) => apart(point, [x, y - 8]) > Math.max(30, 0.7 * size))) &&
      found.every(([, fx, fy, other]) => apart([fx, fy], [x, y]) > 0.35 * (size + other));
    if (!isFree) continue;
    if (hills.length < 2 && i % 4 === 0) hills.push(hill(x, y, 100 + 40 * draw(), 34, mix(base, lit, 0.85)));
    found.push([thing, x, y, size]);
  }
  return hills.join('') + standing(found);
}

/** Of what is no tree and no rock */
const sizes: Partial<Record<Landmark, number>> = {
  field: 64,
  fieldGreen: 58,
  haystack: 22,
  sheep: 17,
  goose: 22,
  house: 50,
  houseGold: 50,
};

/** Where water crosses the land */
function riversOf(places: Place[]): number[] {
  const lowest = Math.max(...places.map(({ at }) => at[1]));
  return [0.072, 0.31, 0.62].map((part) => lowest - part * 3555);
}

const apart = ([ax, ay]: Point, [bx, by]: Point): number => Math.hypot(ax - bx, 1.4 * (ay - by));

function land(places: Place[], roads: Point[][]): string {
  const patches = places.map(({ theme, at: [x, y] }, i) => {
    const { base, lit } = grounds[theme];
    const colour = mix(mix(base, lit, 0.3), grounds.plains.lit, 0.2);
    return `<radialGradient id="patch${i}"><stop offset=".55" stop-color="${colour}"/>
      <stop offset="1" stop-color="${colour}" stop-opacity="0"/></radialGradient>
      <ellipse cx="${x}" cy="${y}" rx="560" ry="210" fill="url(#patch${i})"/>`;
  });
  return `${clouds('dabs', '.016 .05', 3, 6, '0 0 0 0 1 0 0 0 0 1 0 0 0 0 .8 1.6 0 0 0 -.72')}
    <rect width="${WIDTH}" height="${HEIGHT}" fill="${grounds.plains.base}"/>
    ${patches.join('')}${through('dabs', WIDTH, HEIGHT, 0.3)}
    ${riversOf(places).map(river).join('')}${strokes(roads.map(pathOf).join(''), pavement)}`;
}

function river(y: number): string {
  const path = `M-40 ${y}C120 ${y - 30} 180 ${y + 40} 300 ${y + 20}S480 ${y - 40} 600 ${y - 10}S760 ${y + 30} 900 ${y - 20}`;
  return strokes(path, [
    ['#2b4a52', 42],
    ['#e8dca2', 38],
    ['#3f95b4', 30],
    ['#66bdd2', 18],
    ['#dff6f4', 2.5, '22 38 10 50'],
  ]);
}

type Layers = [colour: string, width: number, dashes?: string][];

const pavement: Layers = [
  ['#7d6038', 17],
  ['#f0dca6', 12.5],
  ['#c79f62', 2.6, '2 10'],
];

const pathOf = (points: Point[]): string => `M${points.map(([x, y]) => `${x.toFixed(1)} ${y.toFixed(1)}`).join('L')}`;

function strokes(path: string, layers: Layers): string {
  return layers
    .map(
      ([colour, width, dashes]) =>
        `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"
        ${dashes ? `stroke-dasharray="${dashes}"` : ''}/>`,
    )
    .join('');
}

/** Where the road begins: a wood, fields, and geese. */
function foot(places: Place[]): string {
  const y = Math.max(...places.map(({ at }) => at[1]));
  const draw = random(11);
  const trees = Array.from({ length: 64 }, (_, i): [Landmark, number, number, number] => {
    const x = draw() * WIDTH;
    const kinds: Landmark[] = ['pine', 'oak', 'pineDark', 'oakLight'];
    return [kinds[i % 4], x, y + 250 + 330 * draw() - 130 * Math.cos((x / WIDTH) * 2 * Math.PI), 36 + 12 * draw()];
  });
  return (
    strokes(
      `M${WIDTH / 2 - 57} ${y}C${WIDTH / 2 - 120} ${y + 160} ${WIDTH / 2 + 90} ${y + 260} ${WIDTH / 2} ${HEIGHT}`,
      pavement,
    ) +
    placed(238, y + 300, 1, lake()) +
    standing([
      ...trees.filter(([, x, treeY]) => Math.abs(x - WIDTH / 2) > 70 && apart([238, y + 300], [x, treeY]) > 110),
      ['field', 300, y + 176, 64],
      ['fieldGreen', 236, y + 206, 64],
      ['house', 196, y + 168, 50],
      ['field', 530, y + 204, 70],
      ['field', 606, y + 226, 64],
      ['granary', 560, y + 166, 62],
      ['haystack', 626, y + 190, 24],
      ['sheep', 470, y + 150, 17],
      ['sheep', 500, y + 160, 17],
      ['goose', 214, y + 300, 24],
      ['goose', 252, y + 308, 24],
      ['goose', 328, y + 296, 24],
      ['goose', 342, y + 318, 24],
    ])
  );
}

/** Beyond the last place nobody has painted anything yet. */
function head(places: Place[]): string {
  const edge = Math.min(...places.map(({ at }) => at[1])) - 176 - OVERLAP;
  const area: Point[] = [
    [-60, -60],
    [WIDTH + 60, -60],
    [WIDTH + 60, edge],
    [-60, edge],
  ];
  const ridge = [70, 210, 330, 480, 610, 760].map((x, i) =>
    mountain(x, edge - 60 - 40 * (i % 3), 190, 110 + 30 * (i % 2)),
  );
  const paper = parchment(WIDTH, edge + 60) + sketched(ridge.join(''));
  return tear('headBurnt', area, OVERLAP, 0, edge + 80, null) + tear('head', area, OVERLAP, 0, edge + 80, paper);
}

/** The paper over a place: a sketch of what the land holds, and a sign where the place will be. */
function sheet(place: Place, places: Place[], roads: Point[][]): Picture {
  const [x, y] = place.at;
  const near = places.filter(({ at }) => Math.abs(at[1] - y) < 420);
  const sketches = sketched(near.map(({ things }) => things).join(''));
  const sign = `<circle cx="${x}" cy="${y}" r="34" fill="#ecd9ad" stroke="#94744a" stroke-width="2" stroke-dasharray="6 5"/>
    ${icon(sights[place.GSID].icon, x, y, 44, '#8a6a42')}`;
  const dots = strokes(roads.map(pathOf).join(''), [['#9a7a4c', 4, '1 11']]);
  return over(place, OVERLAP, placed(0, y - 400, 1, parchment(WIDTH, 800)) + sketches + dots + sign);
}

function burnt(place: Place): Picture {
  return { ...over(place, OVERLAP, null), density: 0.6 };
}

function parchment(width: number, height: number): string {
  return `${clouds('fibres', '.012 .02', 3, 9, '0 0 0 0 .48 0 0 0 0 .32 0 0 0 0 .14 0 1.5 0 0 -.56')}
    <rect width="${width}" height="${height}" fill="#e6d0a0"/>${through('fibres', width, height, 0.3)}`;
}

/** Parchment whose blots go on at the opposite edge. */
function endless(side: number): string {
  const next = random(7);
  const blots = Array.from({ length: 26 }, () => {
    const [x, y, rx, ry] = [next() * side, next() * side, 50 + 90 * next(), 24 + 40 * next()];
    return [-side, 0, side]
      .flatMap((dx) => [-side, 0, side].map((dy) => [x + dx, y + dy]))
      .map(([cx, cy]) => `<ellipse cx="${cx}" cy="${cy}" rx="${rx}" ry="${ry}" fill="url(#blot)"/>`);
  });
  return `<radialGradient id="blot"><stop stop-color="#9a7038" stop-opacity=".2"/>
    <stop offset="1" stop-color="#9a7038" stop-opacity="0"/></radialGradient>
    <rect width="${side}" height="${side}" fill="#e6d0a0"/>${blots.flat().join('')}`;
}

function margin(): string {
  const stops = [
    [0, 0],
    [0.2, 1],
    [0.3, 1],
    [0.6, 0.4],
    [1, 0],
  ].map(([place, opacity]) => `<stop offset="${place}" stop-color="#dfc896" stop-opacity="${opacity}"/>`);
  return `<linearGradient id="margin">${stops.join('')}</linearGradient><rect width="160" height="32" fill="url(#margin)"/>`;
}

/** As wide as the map, with the place at half its height. */
function over({ at: [, y], area }: Place, more: number, content: string | null): Picture {
  const half = Math.ceil(Math.max(...area.map((corner) => Math.abs(corner[1] - y)))) + 56;
  const svg = `<g transform="translate(0 ${half - y})">${tear('sheet', area, more, y - half, 2 * half, content)}</g>`;
  return picture(WIDTH, 2 * half, svg, { density: 0.8 });
}

/**
 * Paper that lies within an area and `more` around it, with a torn edge; `top` and `height` tell how much of the map it
 * takes. Without content it is what glows and smoulders around such a sheet.
 */
function tear(id: string, area: Point[], more: number, top: number, height: number, content: string | null): string {
  const bounds = `x="0" y="${top}" width="${WIDTH}" height="${height}"`;
  const shape = (colour: string, around: number) =>
    `<path d="${pathOf(area)}Z" fill="${colour}" stroke="${colour}" stroke-width="${2 * (more + around)}" stroke-linejoin="round"/>`;
  const torn = (shapes: string) => `<g filter="url(#${id}Edge)">${shapes}</g>`;
  // The area itself stays whole: the noise fetches nothing from beyond the map's own edges.
  const whole = `<path d="${pathOf(area)}Z" fill="#ffffff"/>`;
  return `<filter id="${id}Edge" filterUnits="userSpaceOnUse" ${bounds}>
    <feTurbulence type="fractalNoise" baseFrequency=".03" numOctaves="3" seed="4"/>
    <feDisplacementMap in="SourceGraphic" scale="44" xChannelSelector="R" yChannelSelector="G"/></filter>
    ${
      content === null
        ? torn(shape('#f07a2a', 12) + shape('#3a1c0c', 10))
        : `<mask id="${id}" maskUnits="userSpaceOnUse" ${bounds}>${whole}${torn(shape('#ffffff', 0))}</mask><g mask="url(#${id})">${content}</g>`
    }`;
}
