/** Painted ground seen from above, one for each theme, and what lies beyond it. */
import { sparkles, wrapped } from './brush';
import { fade, mix, type Picture, picture, random } from './draw';
import { hill, type Landmark, mountain, standing } from './landmarks';
import type { ThemeName } from './scenes';
import { clouds, evenEnds, through } from './textures';

export interface Ground {
  base: string;
  lit: string;
  deep: string;
  /** Stands along both edges, where nobody fights */
  edge: Landmark[];
  /** What the way through the middle is made of */
  way?: 'path' | 'rails' | 'lava' | 'slabs';
  tufts?: number;
  /** Flat stones, and puddles */
  slabs?: boolean;
  pools?: string;
  /** Glitters in the rock */
  glints?: boolean;
  /** Behind the camp: the sky down to its edge, the mountains under it, and what stands before them, from the middle outwards */
  sky: [top: string, edge: string];
  far: string;
  town: Landmark[];
}

export const WIDTH = 750;
/** The picture goes on above itself, so that a battle may move along it. */
export const HEIGHT = 1600;
const MEETING = 300;

/** Also the mine of diamonds, which no place names */
export type Land = ThemeName | 'diamonds';

export const grounds: Record<Land, Ground> = {
  plains: {
    sky: ['#e4c88e', '#fbf0cd'],
    far: '#9a96a6',
    town: ['houseBlue', 'house', 'houseGold', 'mill', 'houseGold'],
    base: '#83b05e',
    lit: '#bcd480',
    deep: '#4f8452',
    way: 'path',
    tufts: 150,
    edge: ['oak', 'pine', 'rock', 'oak', 'pine'],
  },
  forest: {
    sky: ['#a9c8b0', '#eef2cc'],
    far: '#7f9a94',
    town: ['oldTree', 'pineDark', 'pine', 'oak', 'pineDark'],
    base: '#639a58',
    lit: '#9cc472',
    deep: '#356a4c',
    way: 'path',
    tufts: 110,
    edge: ['pineDark', 'pine', 'oak', 'pineDark', 'mushroom'],
  },
  desert: {
    sky: ['#e8a868', '#ffeebc'],
    far: '#c08058',
    town: ['tent', 'palm', 'pillar', 'palm', 'rockRed'],
    base: '#dcb874',
    lit: '#f6e0a4',
    deep: '#b58a50',
    way: 'path',
    slabs: true,
    edge: ['cactus', 'rockRed', 'bones', 'cactus', 'rockRed'],
  },
  snow: {
    sky: ['#8fb0d8', '#eef6ff'],
    far: '#8c9cb8',
    town: ['house', 'pineSnowy', 'houseBlue', 'pineSnowy', 'pineSnowy'],
    base: '#c3d8e8',
    lit: '#f6fbff',
    deep: '#8eacca',
    way: 'path',
    tufts: 40,
    edge: ['pineSnowy', 'rockWhite', 'pineSnowy', 'crystal', 'pineSnowy'],
  },
  swamp: {
    sky: ['#90a08c', '#dfe0ae'],
    far: '#6f7f70',
    town: ['house', 'bare', 'reeds', 'bare', 'bare'],
    base: '#788a54',
    lit: '#a6b26c',
    deep: '#47593e',
    pools: '#5c9a8c',
    tufts: 130,
    edge: ['bare', 'reeds', 'mushroom', 'reeds', 'bare'],
  },
  cave: {
    sky: ['#1b1626', '#3d3350'],
    far: '#5d5272',
    town: ['mineGate', 'ore', 'cart', 'stalagmite', 'stalagmite'],
    base: '#63587a',
    lit: '#8a7ba0',
    deep: '#3b3354',
    way: 'rails',
    slabs: true,
    edge: ['stalagmite', 'crystal', 'ore', 'stalagmite', 'crystalPurple', 'cart', 'lamp'],
  },
  diamonds: {
    sky: ['#141a3a', '#35548c'],
    far: '#506a9c',
    town: ['mineGate', 'diamond', 'cartOfDiamonds', 'diamond', 'crystal'],
    base: '#5873a6',
    lit: '#86b6de',
    deep: '#2e4174',
    way: 'rails',
    slabs: true,
    glints: true,
    edge: ['stalagmite', 'diamond', 'crystal', 'stalagmite', 'cartOfDiamonds', 'crystal', 'diamond'],
  },
  volcano: {
    sky: ['#4a2028', '#f08a4a'],
    far: '#5a3438',
    town: ['mineGate', 'bareDark', 'rockDark', 'bareDark', 'rockDark'],
    base: '#6e4c48',
    lit: '#9a6c5c',
    deep: '#3e272c',
    way: 'lava',
    slabs: true,
    edge: ['rockDark', 'bareDark', 'stalagmite', 'rockDark', 'ore'],
  },
  ruins: {
    sky: ['#a898b8', '#f6e2b8'],
    far: '#8f8a94',
    town: ['whiteGate', 'pillar', 'pillar', 'oak', 'pillar'],
    base: '#a9a58c',
    lit: '#d0cbac',
    deep: '#77786a',
    way: 'slabs',
    slabs: true,
    tufts: 60,
    edge: ['pillar', 'rock', 'oak', 'pillar', 'rockWhite'],
  },
  castle: {
    sky: ['#88a8d0', '#fbe8c4'],
    far: '#8c90a8',
    town: ['whiteGate', 'house', 'houseBlue', 'houseGold', 'oak'],
    base: '#9aa883',
    lit: '#c6cda2',
    deep: '#697a60',
    way: 'slabs',
    tufts: 90,
    edge: ['house', 'oak', 'houseBlue', 'oak', 'houseGold'],
  },
  shore: {
    sky: ['#78b8d8', '#fdf2d0'],
    far: '#8aa0a8',
    town: ['houseBlue', 'palm', 'house', 'palm', 'palm'],
    base: '#e3cd98',
    lit: '#f8edc6',
    deep: '#c0a56c',
    pools: '#5fb4cc',
    slabs: true,
    edge: ['palm', 'rock', 'palm', 'reeds', 'rockWhite'],
  },
  night: {
    sky: ['#1c2348', '#6c6a9c'],
    far: '#3f4668',
    town: ['house', 'tombstone', 'bareDark', 'tombstone', 'pineDark'],
    base: '#56607c',
    lit: '#8089a8',
    deep: '#333b58',
    way: 'path',
    tufts: 70,
    edge: ['bareDark', 'tombstone', 'pineDark', 'tombstone', 'rockDark'],
  },
};

/** Where heroes camp and fight, 750 units wide; on wider screens the table shows at its sides. */
export function floor(name: Land): Picture {
  const ground = grounds[name];
  const draw = random(name.length * 131 + ground.edge.length);
  return picture(WIDTH, HEIGHT, wash(ground) + way(ground) + repeated(litter(ground, draw) + edges(ground, draw)), {
    density: 1,
  });
}

/** Open grass, for boards: as wide as a floor, and as high. */
export function meadow(): string {
  return wash(grounds.plains) + litter(grounds.plains, random(5));
}

/** The same of any ground, with what stands there; it can be tiled. */
export function openLand(ground: Ground, things: [Landmark, number, number, number][]): string {
  // Its right half mirrors the left one, so that the paint meets itself at the sides too.
  const half = `<clipPath id="half"><rect width="${WIDTH / 2}" height="${HEIGHT}"/></clipPath>
    <g id="paint" clip-path="url(#half)">${paint(ground)}</g>
    <use href="#paint" transform="translate(${WIDTH} 0) scale(-1 1)"/>`;
  return half + repeated(wrapped(litter(ground, random(5)), WIDTH) + standing(things));
}

/** What lies beyond a camp: it closes the floor at its head, and has no ground of its own. Its sky stretches upwards. */
export function horizon(name: Land): Picture {
  const { sky, far, town, edge, base, lit, deep } = grounds[name];
  const places: [x: number, y: number, size: number][] = [
    [382, 322, 100],
    [294, 334, 88],
    [470, 350, 92],
    [222, 318, 76],
    [548, 318, 74],
  ];
  const sides = [22, 84, 148, 612, 674, 736].map((x, i): [Landmark, number, number, number] => {
    return [edge[i % edge.length], x, 330 + 14 * (i % 3), 84];
  });
  return picture(
    WIDTH,
    430,
    `${fade('sky', ...sky)}<linearGradient id="fading" x2="0" y2="1"><stop offset=".74" stop-color="#fff"/>
    <stop offset=".88" stop-color="#fff" stop-opacity="0"/></linearGradient>
    <mask id="ends"><rect width="${WIDTH}" height="370" fill="url(#fading)"/></mask>
    <g mask="url(#ends)"><rect width="${WIDTH}" height="370" fill="url(#sky)"/>
    ${mountain(206, 262, 230, 118, far)}${mountain(330, 262, 170, 74, far)}${mountain(560, 262, 260, 124, far)}
    ${hill(90, 326, 400, 104, mix(base, sky[1], 0.25))}${hill(690, 330, 380, 104, mix(deep, lit, 0.5))}
    ${hill(400, 330, 620, 96, mix(base, lit, 0.45))}<rect y="322" width="${WIDTH}" height="48" fill="${mix(base, lit, 0.45)}"/></g>
    ${standing([...town.map((thing, i): [Landmark, number, number, number] => [thing, ...places[i]]), ...sides])}`,
    { density: 1, border: [0, 8, 0, 420], sheet: `horizon-${name}` },
  );
}

/** A land in a small picture, as on cards and tabs; `seed` moves what stands there. */
export function scenery(width: number, height: number, name: ThemeName, seed: number): string {
  const { sky, far, town, edge, base, lit } = grounds[name];
  const draw = random(seed * 7 + 3);
  const [sun, side] = [width * (0.15 + 0.7 * draw()), draw() < 0.5 ? 1 : -1];
  const at = (part: number) => width * (0.5 + side * part);
  const size = height * 0.42;
  const foot = height * 0.86;
  return `${fade('air', ...sky)}<rect width="${width}" height="${height}" fill="url(#air)"/>
    <circle cx="${sun}" cy="${height * 0.24}" r="${height * 0.11}" fill="#fff6d0" fill-opacity=".9"/>
    ${mountain(at(0.3), height * 0.66, height * 0.9, height * 0.42, far)}${mountain(at(-0.1), height * 0.66, height * 0.6, height * 0.26, far)}
    ${hill(at(-0.3), height * 0.78, width * 0.9, height * 0.26, mix(base, sky[1], 0.25))}
    ${hill(at(0.2), height * 0.9, width * 1.5, height * 0.3, mix(base, lit, 0.4))}
    <rect y="${height * 0.89}" width="${width}" height="${height * 0.11}" fill="${mix(base, lit, 0.4)}"/>
    ${standing([
      [town[0], at(-0.24), foot, size * 1.15],
      [town[1], at(-0.06 - 0.1 * draw()), foot - height * 0.1, size * 0.8],
      [town[2], at(0.2 + 0.06 * draw()), foot - height * 0.04, size * 0.85],
      [edge[0], at(0.38), foot, size],
      [edge[1], at(-0.43), foot - height * 0.05, size],
    ])}`;
}

/** More light where heroes stand. */
function wash(ground: Ground): string {
  const { lit, deep } = ground;
  return `${paint(ground)}
    <linearGradient id="clearing"><stop stop-color="${deep}" stop-opacity=".55"/><stop offset=".22" stop-color="${lit}" stop-opacity=".1"/>
    <stop offset=".5" stop-color="${lit}" stop-opacity=".5"/><stop offset=".78" stop-color="${lit}" stop-opacity=".1"/>
    <stop offset="1" stop-color="${deep}" stop-opacity=".55"/></linearGradient>
    <rect width="${WIDTH}" height="${HEIGHT}" fill="url(#clearing)"/>`;
}

/**
 * It gathered in places. What would come under the foot shows through at the head, for tiles to meet without a seam; the
 * sides of wide ones stay plain for that.
 */
export function paint({ base, lit, deep }: Ground, width = WIDTH): string {
  const blot = (id: string, colour: string, frequency: string, strength: number, offset: number) => {
    const [red, green, blue] = [1, 3, 5].map((i) => Number.parseInt(colour.slice(i, i + 2), 16) / 255);
    const matrix = `0 0 0 0 ${red} 0 0 0 0 ${green} 0 0 0 0 ${blue} ${strength} 0 0 0 ${offset}`;
    return clouds(id, frequency, 3, 12 + id.length, matrix);
  };
  return `${blot('deep', deep, '.0065', 2.9, -1.15)}${blot('lit', lit, '.012', 2.9, -1.3)}
    <linearGradient id="ending" x2="0" y2="1"><stop stop-color="#fff"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></linearGradient>
    <mask id="head"><rect width="${width}" height="${MEETING}" fill="url(#ending)"/></mask>
    ${evenEnds(width, HEIGHT + MEETING)}<g id="dabs"><rect width="${width}" height="${HEIGHT + MEETING}" fill="${base}"/>
    <g ${width > WIDTH ? 'mask="url(#even)"' : ''}>${through('deep', width, HEIGHT + MEETING, 0.42)}${through('lit', width, HEIGHT + MEETING, 0.5)}</g></g>
    <g mask="url(#head)"><use href="#dabs" y="${-HEIGHT}"/></g>`;
}

/** The way winds, and meets itself at the foot. */
export function way({ way, far, deep, lit }: Ground): string {
  if (!way) return '';
  const turn = (y: number) => (2 * Math.PI * y) / HEIGHT;
  const places = Array.from({ length: 39 }, (_, i) => {
    const y = -160 + 50 * i;
    return `${Math.round(375 + 62 * Math.sin(turn(y)) + 34 * Math.sin(2 * turn(y) + 1))} ${y}`;
  });
  const path = `M${places.join('L')}`;
  const stroke = (colour: string, width: number, more = '') =>
    `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linejoin="round" ${more}/>`;
  if (way === 'rails') {
    // Sleepers, then two rails: a wide stroke whose middle is painted over
    return `<g opacity=".85">${stroke('#7a5438', 80, 'stroke-dasharray="12 20"')}${stroke('#1d1626', 52)}${stroke('#a8a2b8', 47)}
      ${stroke('#1d1626', 38)}${stroke(far, 35)}${stroke('#7a5438', 35, 'stroke-dasharray="12 20"')}</g>`;
  }
  const layers: Record<typeof way, string> = {
    path:
      stroke(mix(deep, '#83705e', 0.3), 78) +
      stroke(mix('#c9a468', lit, 0.1), 68) +
      stroke(mix('#e2c68c', lit, 0.1), 48),
    lava: stroke('#2c181c', 60) + stroke('#c8401c', 40) + stroke('#ff8a2a', 24) + stroke('#ffd860', 8),
    slabs:
      stroke(deep, 92) +
      stroke(mix(lit, '#e8e0d0', 0.5), 82) +
      stroke(mix(deep, lit, 0.5), 82, 'stroke-dasharray="3 37"') +
      stroke(mix(deep, lit, 0.5), 3),
  };
  // The noise roughens its edges, only sideways, so that it still meets itself.
  return `<filter id="rough" filterUnits="userSpaceOnUse" x="215" y="0" width="320" height="${HEIGHT}">
    <feTurbulence type="fractalNoise" baseFrequency=".035" numOctaves="3" seed="4" stitchTiles="stitch"/>
    <feColorMatrix values="1 0 0 0 0 0 0 0 0 .5 0 0 0 0 .5 0 0 0 0 1" result="noise"/>
    <feDisplacementMap in="SourceGraphic" in2="noise" scale="16" xChannelSelector="R" yChannelSelector="G"/></filter>
    <g filter="url(#rough)">${layers[way]}</g>`;
}

/** Grass and flowers, flat stones, puddles, and what glitters. */
export function litter(
  { tufts = 0, slabs, pools, glints, lit, deep }: Ground,
  draw: () => number,
  width = WIDTH,
): string {
  const somewhere = () => `translate(${Math.round(draw() * width)} ${Math.round(draw() * HEIGHT)})`;
  const stones = Array.from({ length: slabs ? 56 : 0 }, () => {
    const place = `${somewhere()} scale(${26 + draw() * 40})`;
    return `<path transform="${place}" d="M-1 0L-.5 -.5L.6 -.45L1 .1L.3 .5L-.6 .42Z" fill="#ffffff"
      fill-opacity="${0.03 + draw() * 0.05}" stroke="${deep}" stroke-opacity=".45" stroke-width=".05" stroke-linejoin="round"/>`;
  });
  const water = Array.from({ length: pools ? 7 : 0 }, (_, i) => {
    const place = `translate(${(i * 260 + 90 * draw()) % WIDTH} ${(i + 0.5 * draw()) * (HEIGHT / 7)}) scale(${0.7 + draw() * 0.6})`;
    return `<g transform="${place}"><ellipse rx="76" ry="34" fill="${pools}" stroke="${mix(deep, '#102030', 0.4)}" stroke-width="4"/>
      <path d="M-46 -6Q-20 -18 10 -12M-10 8Q14 2 40 8" fill="none" stroke="#ffffff" stroke-opacity=".55" stroke-width="4" stroke-linecap="round"/></g>`;
  });
  const blades = Array.from({ length: tufts }, (_, i) => {
    const at = `transform="${somewhere()} scale(${0.7 + draw() * 0.7})"`;
    if (i % 7 === 0) {
      return `<g ${at} stroke-linecap="round"><path d="M-4 0h.1M4 0h.1M0 -4h.1M0 4h.1" stroke="#fff7e0" stroke-width="7"/>
        <path d="M0 0h.1" stroke="#f0b030" stroke-width="5"/></g>`;
    }
    return `<path ${at} d="M-8 0Q-8 -8 -12 -13M-2 0Q-2 -10 -1 -17M4 0Q5 -8 10 -13" fill="none" stroke="${i % 2 ? deep : lit}"
      stroke-opacity=".75" stroke-width="3" stroke-linecap="round"/>`;
  });
  const lights = Array.from({ length: glints ? width / 15 : 0 }, () =>
    sparkles([draw() * width, draw() * HEIGHT, 5 + 9 * draw()]),
  );
  return [...stones, ...water, ...blades, ...lights].join('');
}

function edges({ edge }: Ground, draw: () => number): string {
  const steps = 13;
  return standing(
    Array.from({ length: 2 * steps }, (_, i) => {
      const [isRight, step] = [i % 2, Math.floor(i / 2)];
      const x = 8 + draw() * 48;
      const size = 80 + draw() * 32;
      return [
        edge[(2 * step + 3 * isRight) % edge.length],
        isRight ? WIDTH - x : x,
        ((step + 0.6 * draw()) * HEIGHT) / steps,
        size,
      ];
    }),
  );
}

/** What crosses the head or the foot goes on at the other end. */
export function repeated(drawing: string, id = 'all'): string {
  return `<g id="${id}">${drawing}</g><use href="#${id}" y="${-HEIGHT}"/><use href="#${id}" y="${HEIGHT}"/>`;
}
