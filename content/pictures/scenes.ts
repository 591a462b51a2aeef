/** Landscapes: hills under a sky, for cards and covers. */
import { fade, icon, mix, type Picture, picture, random, seedOf } from './draw';

interface Theme {
  /** Words that place names hold */
  words: RegExp;
  sky: [top: string, horizon: string];
  ground: string;
  /** Icons that stand on the hills */
  trees: string[];
  night?: boolean;
  /** Under ground: rock above instead of a sky */
  roof?: boolean;
}

export const themes = {
  plains: {
    words: /平原|草原|荒原|原野|田|plain|grass/i,
    sky: ['#6fa8d0', '#f3e2b0'],
    ground: '#4a6b45',
    trees: ['oak', 'windmill', 'birch-trees'],
  },
  forest: {
    words: /森|林|树|forest|wood/i,
    sky: ['#5d8f9a', '#dfe8b8'],
    ground: '#35553d',
    trees: ['pine-tree', 'pine-tree', 'oak'],
  },
  desert: {
    words: /沙|荒漠|戈壁|desert|sand/i,
    sky: ['#d98a5a', '#ffe2a0'],
    ground: '#a8804a',
    trees: ['cactus', 'palm-tree', 'great-pyramid'],
  },
  snow: {
    words: /雪|冰|霜|寒|snow|ice/i,
    sky: ['#6a86b8', '#e6eefa'],
    ground: '#8fa6bd',
    trees: ['pine-tree', 'pine-tree', 'igloo'],
  },
  swamp: {
    words: /沼|泽|雾|毒|swamp|bog/i,
    sky: ['#4d5f62', '#b8c08a'],
    ground: '#4a5638',
    trees: ['dead-wood', 'willow-tree', 'evil-tree'],
  },
  cave: {
    words: /洞|矿|窟|地下|深渊|cave|mine/i,
    sky: ['#1d1a2b', '#5a4a6a'],
    ground: '#413a4c',
    trees: ['stalagtite', 'crystal-growth', 'stone-pile'],
    roof: true,
  },
  volcano: {
    words: /火|熔|焰|炎|volcano|lava/i,
    sky: ['#3a1a22', '#e8703a'],
    ground: '#5a3a34',
    trees: ['dead-wood', 'stone-pile', 'dead-wood'],
    night: true,
  },
  ruins: {
    words: /遗迹|废墟|神殿|神庙|古|塔|ruin|temple|tower|stone/i,
    sky: ['#7a6a9a', '#f2cfa0'],
    ground: '#6a6658',
    trees: ['ancient-columns', 'ancient-ruins', 'obelisk'],
  },
  castle: {
    words: /城|堡|王都|王国|要塞|镇|村|竞技|castle|town|arena/i,
    sky: ['#5a7ab0', '#f6d8a8'],
    ground: '#6e6a62',
    trees: ['stone-tower', 'family-house', 'oak'],
  },
  shore: {
    words: /海|港|岸|湖|岛|河|sea|shore|port/i,
    sky: ['#4a90b8', '#ffe8c0'],
    ground: '#b09a68',
    trees: ['palm-tree', 'hut', 'lighthouse'],
  },
  night: {
    words: /夜|影|墓|幽|亡|冥|night|shadow|waste/i,
    sky: ['#141a38', '#5a5488'],
    ground: '#363c50',
    trees: ['graveyard', 'dead-wood', 'pine-tree'],
    night: true,
  },
} satisfies Record<string, Theme>;

export type ThemeName = keyof typeof themes;

/** The theme that a place's name or description tells, or one that its id picks. */
export function themeOf(id: string, ...texts: (string | undefined)[]): ThemeName {
  const names = Object.keys(themes) as ThemeName[];
  for (const text of [id, ...texts]) {
    const found = text && names.find((name) => name === text || themes[name].words.test(text));
    if (found) return found;
  }
  return names[seedOf(id) % names.length];
}

/** Three ranges of hills, the nearest with what grows there. */
export function landscape(width: number, height: number, name: ThemeName, seed = name.length): string {
  const theme: Theme = themes[name];
  const draw = random(seed * 7919 + width);
  const [top, horizon] = theme.sky;
  const light = theme.night ? '#dfe4ff' : '#fff4cc';
  const sunX = width * (0.2 + 0.6 * draw());
  const sun = `<circle cx="${sunX}" cy="${height * 0.27}" r="${height * 0.15}" fill="${light}" fill-opacity=".22"/>
    <circle cx="${sunX}" cy="${height * 0.27}" r="${height * 0.09}" fill="${light}" fill-opacity=".9"/>`;
  const parts = [
    fade('sky', top, horizon),
    `<rect width="${width}" height="${height}" fill="url(#sky)"/>`,
    theme.night ? stars(width, height * 0.5, draw) : '',
    theme.roof
      ? `<path d="${outline(hills(height * 0.08, draw), width, height * 0.22, 0)}" fill="${theme.ground}"/>`
      : sun,
  ];
  for (const [depth, haze] of [0.62, 0.34, 0].entries()) {
    const level = height * (0.5 + depth * 0.15);
    const colour = mix(mix(theme.ground, '#000000', 0.12 * depth), horizon, haze);
    const ridge = hills(height * 0.09, draw);
    parts.push(plants(theme, width, height * (0.13 + 0.07 * depth), level, ridge, mix(colour, '#000000', 0.22), draw));
    parts.push(`<path d="${outline(ridge, width, level, height)}" fill="${colour}"/>`);
  }
  return parts.join('');
}

/** The start-up cover: a castle over the valley at dusk, wide enough for any window. A phone shows its middle. */
export function cover(): Picture {
  const [width, height] = [2600, 1700];
  const middleX = width / 2;
  const draw = random(20);
  const dusk = ['#1b1d3e', '#3f3564', '#8a4f6e', '#e08a5c', '#ffd08a'];
  const stops = dusk
    .map((colour, i) => `<stop offset="${[0, 0.25, 0.45, 0.6, 0.7][i]}" stop-color="${colour}"/>`)
    .join('');
  const far = hills(70, draw, 25);
  const middle = hills(60, draw, 25);
  const near = hills(50, draw, 25);
  const pines = (count: number, level: number, size: number, colour: string) =>
    Array.from({ length: count }, (_, i) => {
      const tall = size * (0.7 + 0.6 * draw());
      return icon('pine-tree', ((i + draw()) * width) / count, level - tall * 0.36 + draw() * 40, tall, colour);
    }).join('');
  return picture(
    width,
    height,
    `<linearGradient id="dusk" x2="0" y2="1">${stops}</linearGradient><rect width="${width}" height="${height}" fill="url(#dusk)"/>
    ${[1, 2, 3].map(() => stars(width, 700, draw)).join('')}
    <circle cx="${middleX}" cy="905" r="330" fill="#ffe6b0" fill-opacity=".16"/><circle cx="${middleX}" cy="905" r="215" fill="#fff0c8" fill-opacity=".75"/>
    <path d="${outline(far, width, 1050, height)}" fill="#8d5570"/>
    <g transform="translate(${middleX - 450})"><path d="M80 1240Q280 1050 450 1052T820 1240V1300H80Z" fill="#3a2850"/>${castle()}</g>
    <path d="${outline(middle, width, 1150, height)}" fill="#4f3560"/>${pines(46, 1215, 120, '#35264c')}
    <path d="${outline(middle, width, 1235, height)}" fill="#35264c"/>${pines(32, 1345, 190, '#221a36')}
    <path d="${outline(near, width, 1370, height)}" fill="#221a36"/>${pines(20, 1560, 300, '#140f22')}
    <path d="${outline(near, width, 1570, height)}" fill="#140f22"/>`,
    { density: 1 },
  );
}

/** Smoke in all shades of grey, by which things burn away: the dark places go first. */
export function noise(): Picture {
  const contrast = '<feFuncR type="linear" slope="2.4" intercept="-0.7"/>';
  return picture(
    256,
    256,
    `<filter id="smoke" x="0" y="0" width="1" height="1" color-interpolation-filters="sRGB">
    <feTurbulence type="fractalNoise" baseFrequency=".025" numOctaves="3" seed="7" stitchTiles="stitch"/>
    <feColorMatrix values="1 0 0 0 0 1 0 0 0 0 1 0 0 0 0 0 0 0 0 1"/>
    <feComponentTransfer>${['R', 'G', 'B'].map((channel) => contrast.replace('R', channel)).join('')}</feComponentTransfer>
    </filter><rect width="256" height="256" filter="url(#smoke)"/>`,
    { density: 1 },
  );
}

/** Towers with pointed roofs and lit windows, on the hill in the middle of the cover. */
function castle(): string {
  const towers = [
    [330, 44, 900],
    [386, 54, 800],
    [450, 66, 690],
    [516, 50, 830],
    [572, 42, 920],
  ];
  const walls = towers.map(([x, width, top]) => {
    const [left, right] = [x - width / 2, x + width / 2];
    return `M${left} 1090V${top}H${right}V1090ZM${left - 9} ${top}L${x} ${top - width * 1.9}L${right + 9} ${top}Z`;
  });
  const windows = towers.map(
    ([x, , top]) => `M${x - 5} ${top + 50}V${top + 30}A5 5 0 0 1 ${x + 5} ${top + 30}V${top + 50}Z`,
  );
  return `<path d="M318 1090V965H582V1090Z${walls.join('')}" fill="#3a2850"/><path d="${windows.join('')}" fill="#ffd98a"/>
    <path d="M428 1062V1015A22 22 0 0 1 472 1015V1062Z" fill="#ffc070"/>`;
}

/** Heights of a smooth ridge at so many places from left to right. */
function hills(rise: number, draw: () => number, places = 9): number[] {
  return Array.from({ length: places }, () => (draw() - 0.5) * 2 * rise);
}

function outline(ridge: number[], width: number, level: number, bottom: number): string {
  const step = width / (ridge.length - 1);
  const curve = ridge.slice(1).map((rise, i) => {
    const [from, to] = [(i + 0.5) * step, (i + 1) * step];
    return `C${from} ${level + ridge[i]} ${from} ${level + rise} ${to} ${level + rise}`;
  });
  return `M0 ${level + ridge[0]}${curve.join('')}V${bottom}H0Z`;
}

function plants(
  theme: Theme,
  width: number,
  size: number,
  level: number,
  ridge: number[],
  colour: string,
  draw: () => number,
): string {
  const count = Math.round((width / size) * 0.9);
  return Array.from({ length: count }, (_, i) => {
    const place = (i + draw()) / count;
    const tall = size * (0.7 + 0.5 * draw());
    const ground = level + ridge[Math.round(place * (ridge.length - 1))];
    return icon(
      theme.trees[Math.floor(draw() * theme.trees.length)],
      place * width,
      ground - tall * 0.36,
      tall,
      colour,
    );
  }).join('');
}

function stars(width: number, height: number, draw: () => number): string {
  return Array.from({ length: 60 }, () => {
    const [x, y, size] = [draw() * width, draw() * height, 0.8 + draw() * 1.8];
    return `<circle cx="${x}" cy="${y}" r="${size}" fill="#fff" fill-opacity="${0.3 + draw() * 0.6}"/>`;
  }).join('');
}
