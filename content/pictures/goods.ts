/** What lies in the storehouse, 100 wide, and on what. */
import { mapValues } from '../records';
import { dab, line, placed, solid, turned } from './brush';
import { fade, icon, mix, type Picture, palette, picture, rect, sign, slices, together } from './draw';
import { charmDrawing } from './newYear';
import { bolt, coin, gem, ingot } from './signs';
import { thunderGoods } from './thunder';

const ink = palette.outline;
const brass = '#f0bc54';
const { N, R, SR, SSR, UR } = palette.quality;
const grades = [N, R, SR, SSR, UR];

/** What the camp's head counts */
const purses: Record<string, string> = {
  9901: money(ingot()),
  9902: money(gem()),
  9903: money(coin()),
  9904: money(bolt()),
};

const goods: Record<string, string> = {
  ...numbered(
    811,
    [...grades].reverse().map((colour) => sign('meeple', 100, colour)),
  ),
  ...numbered(
    821,
    grades.map((colour) => sign('rune-stone', 100, colour)),
  ),
  9914: seed(),
  9915: money(coin()),
  831: casket('#7a5ac8', 'crystal-growth', '#e0c8ff'),
  832: casket('#4f7fb8', 'rune-stone', '#a8e8ff'),
  833: casket('#c8504a', 'rune-stone', '#ffe08a'),
  834: tome('#5f9a6a', 'shaking-hands', '#f4e8b8'),
  835: pouch('#c98a4a'),
  ...numbered(9101, [
    tome('#c8503c', 'crossed-swords'),
    tome('#5a9440', 'bow-arrow'),
    tome('#7a58c0', 'wizard-staff'),
    tome('#3f78b8', 'checked-shield'),
    tome('#5a5468', 'cloak-dagger'),
    tome('#b8862c', 'mounted-knight'),
    tome('#3c9a84', 'healing'),
  ]),
  ...numbered(9111, [R, SR, SSR].map(rolled)),
  9119: seed(),
  9120: breachStone(),
  9121: starStone(),
  ...numbered(9124, ['#a8b0c0', '#7ac8f0', '#ffc84a'].map(shard)),
  9213: innSign(),
  9214: letter(),
  ...numbered(9219, grades.map(soul)),
  ...numbered(9301, grades.map(scroll)),
  ...numbered(
    9306,
    grades.map((colour) => tome(mix(colour, '#5a3a28', 0.45), 'drop', mix(colour, '#ffffff', 0.6))),
  ),
  ...numbered(9311, ['#7ad0b0', '#5aa0f0', '#b078f0', '#f4f4ff'].map(flower)),
  9316: flower('#ffc83a'),
  9317: flower('#f0604a'),
  ...numbered(9328, [ore('#8ae0c0')]),
  ...numbered(9341, [ore('#ff8a4a'), ore('#9a6aff')]),
  9329: charmDrawing,
  ...thunderGoods,
};

/** What the storehouse and the bath are built of. */
export const furniture: Record<string, Picture> = {
  // Each cell brings its piece of the shelf along
  shelf: picture(178, 204, shelf(178, 128, 76)),
  shelfLow: picture(142, 176, shelf(142, 140, 36)),
  shelfLabel: picture(
    170,
    54,
    `<path d="M3 3L168 2L166 51L4 52Z" fill="#f4e4bc" stroke="#4a2c18" stroke-width="2.500"/>
    <path d="M10 10v.1M160 9v.1" stroke="#7a4a1c" stroke-width="6" stroke-linecap="round"/>`,
  ),
  barrel: picture(220, 200, barrel()),
  /** Covers the foot of a `hero…` at scale 0.755 that lies 24 right of it and 259 above it */
  tub: picture(520, 340, tub()),
  /** Fits every head: 175 right of the tub, 240 above it */
  foamCap: picture(170, 90, foam([40, 60, 20, 68, 46, 25, 100, 42, 26, 128, 56, 20, 84, 66, 20])),
  duck: picture(84, 76, duck()),
  soapBubble: picture(72, 72, soapBubble()),
  /** Takes the colour of a gain or a loss */
  trend: picture(36, 40, part('M18 4L33 21H25V36H11V21H3Z', '#ffffff', [0, 0])),
  /** Under an attribute that was washed well ↔ */
  washed: slices(64, 20, washed()),
};

/** Take the place of the pictures that the table's words suggest. */
export const goodsPictures: Record<string, Picture> = {
  ...mapValues(goods, (drawing) => picture(100, 100, drawing)),
  ...together(
    'camp',
    mapValues(purses, (drawing) => picture(100, 100, drawing)),
  ),
  /** Under a quarter of a rune set's picture */
  runeBg: picture(
    100,
    100,
    `${fade('stone', '#7a7490', '#3d3850')}${rect(4, 4, 92, 92, 16, `fill="url(#stone)" stroke="${ink}" stroke-width="5"`)}
    ${rect(12, 12, 76, 76, 10, 'fill="none" stroke="#a8a2c0" stroke-width="2.5"')}`,
  ),
};

function money(drawing: string): string {
  return placed(50, 50, 2.3, drawing);
}

function numbered(first: number, drawings: string[]): Record<string, string> {
  return Object.fromEntries(drawings.map((drawing, i) => [first + i, drawing]));
}

function part(path: string, colour: string, light: [number, number] = [-4, -4]): string {
  return solid(path, colour, { light, rim: 3.5, ink });
}

function shine(path: string, width = 3): string {
  return `<g opacity=".75">${line(path, width, '#ffffff')}</g>`;
}

function casket(colour: string, shape: string, light: string): string {
  return [
    part('M12 46Q12 18 34 16H66Q88 18 88 46Z', colour, [-5, -6]),
    part('M10 46H90L86 91H14Z', mix(colour, '#2a1430', 0.15), [-5, -4]),
    part('M18 46L20 91H14L10 46ZM82 46L80 91H86L90 46Z', brass, [-1, -1]),
    part('M8 41H92V51H8Z', brass, [-2, -3]),
    `<circle cx="50" cy="62" r="21" fill="${ink}"/><circle cx="50" cy="62" r="17.500" fill="#2b2440"/>`,
    `<circle cx="50" cy="62" r="17.500" fill="none" stroke="${brass}" stroke-width="3"/>`,
    icon(shape, 50, 62, 25, light),
    shine('M20 34Q22 24 34 22'),
  ].join('');
}

/** A closed book; its emblem tells whom it teaches. */
function tome(colour: string, shape: string, light = '#ffe6a0'): string {
  return turned(
    -5,
    50,
    50,
    [
      part('M22 78H84V92H26Q16 92 16 84Z', '#f6e6bf', [-2, -3]),
      line('M24 83H83M25 87.500H83', 1.5, '#a98d60'),
      part('M16 84V18Q16 8 26 8H84V78H26Q17 78 16 84Z', colour, [-5, -5]),
      dab('M20 79V18Q20 12 27 11V76Z', '#1a0c14', 0.3),
      `<path d="M34 16H77V71H34Z" fill="none" stroke="${light}" stroke-opacity=".6" stroke-width="2"/>`,
      icon(shape, 55.5, 43.5, 36, ink, `stroke="${ink}" stroke-width="50" stroke-linejoin="round"`),
      icon(shape, 55.5, 43.5, 36, light),
      part('M72 8H84V20ZM72 78H84V66Z', brass, [-1, -1]),
    ].join(''),
  );
}

function pouch(colour: string): string {
  return [
    part('M33 36Q8 52 10 74Q12 91 46 91T84 74Q86 52 61 36Z', colour, [-7, -6]),
    part('M30 37Q22 20 32 13Q40 20 47 13Q56 20 64 13Q72 22 64 37Q47 43 30 37Z', mix(colour, '#ffffff', 0.15)),
    line('M29 37Q47 45 65 37', 6, ink),
    line('M29 37Q47 45 65 37', 3, '#e8504a'),
    placed(47, 66, 0.72, coin()),
    placed(72, 83, 0.56, coin()),
    placed(88, 85, 0.45, coin()),
  ].join('');
}

function seed(): string {
  const glass = (x: number) =>
    `<circle cx="${x}" cy="64" r="11" fill="#fff" stroke="${ink}" stroke-width="3.500"/><circle cx="${x + 2}" cy="65" r="4" fill="${ink}"/>`;
  return [
    part('M50 42Q42 20 15 19Q20 43 50 42Z', '#7cc24a'),
    part('M50 42Q50 12 82 7Q84 36 50 42Z', '#98d65a'),
    part('M50 38Q84 42 82 66Q80 91 50 91T18 66Q16 42 50 38Z', '#c88a4c', [-6, -6]),
    line('M48 63H53', 3.5, ink),
    glass(37),
    glass(64),
    line('M43 82Q50 86 58 81', 3, ink),
  ].join('');
}

function breachStone(): string {
  const crack = 'M52 16L44 38L60 50L46 66L54 90';
  return [
    part('M12 74L20 36L44 13L76 22L90 56L80 87L32 91Z', '#8c93a8', [-8, -7]),
    line(crack, 10, ink),
    line(crack, 6, '#ff9a2e'),
    line(crack, 2.5, '#fff3b0'),
    line('M60 50L78 46M44 38L28 42', 3.5, '#ff9a2e'),
  ].join('');
}

function starStone(): string {
  const star = 'M50 6L62 36L94 39L70 60L78 92L50 75L22 92L30 60L6 39L38 36Z';
  return [
    part(star, '#58b8f4', [-5, -5]),
    dab('M50 6L62 36L50 52ZM94 39L70 60L50 52ZM78 92L50 75V52ZM22 92L30 60L50 52ZM6 39L38 36L50 52Z', '#ffffff', 0.42),
    `<circle cx="50" cy="52" r="7" fill="#fffbe0"/>`,
  ].join('');
}

function shard(colour: string): string {
  const glyph = 'M50 26V74M50 46L34 32M50 46L66 32M38 74H62';
  return [
    part('M26 14L66 8L86 42L72 88L30 91L12 52Z', mix(colour, '#5a5470', 0.55), [-7, -6]),
    line(glyph, 10, ink),
    line(glyph, 5, mix(colour, '#ffffff', 0.35)),
    shine('M22 44L30 22'),
  ].join('');
}

/** Rolled up and tied. */
function rolled(colour: string): string {
  return turned(
    -38,
    50,
    52,
    [
      part('M10 36H90V68H10Z', '#f0dcae', [-1, -8]),
      part('M4 34Q4 30 10 30H16V74H10Q4 74 4 70ZM96 34Q96 30 90 30H84V74H90Q96 74 96 70Z', '#a8683a', [-2, -4]),
      part('M40 32H60V72H40Z', colour, [-2, -5]),
      part('M46 70L36 92L48 86L54 94L58 70Z', colour, [-2, -2]),
    ].join(''),
  );
}

/** Five states: torn, old, new, with golden rods, and holy. */
function scroll(colour: string, state: number): string {
  const paper = ['#d8c398', '#e2cb98', '#f4e4bc', '#ffedb4', '#fff8e2'][state];
  const rod = ['#8a6a4a', '#9a6a40', '#b87a42', brass, brass][state];
  const foot = state ? 'M22 20H78V82H22Z' : 'M22 20H78V74L68 68L60 80L50 71L38 84L32 76L22 82Z';
  const bar = (y: number) =>
    part(`M14 ${y}H86V${y + 13}H14Z`, mix(paper, '#8a5a2e', 0.18), [0, -4]) +
    part(`M6 ${y - 1}H15V${y + 14}H6ZM85 ${y - 1}H94V${y + 14}H85Z`, rod, [-1, -4]);
  return [
    part(foot, paper, [-4, -3]),
    line('M32 34H68M32 43H64M32 52H68', 3, '#a07c4c'),
    bar(9),
    state ? bar(79) : '',
    `<circle cx="62" cy="64" r="13.500" fill="${mix(colour, '#2a1020', 0.3)}" stroke="${ink}" stroke-width="3.500"/>`,
    `<circle cx="61" cy="63" r="9.500" fill="${colour}"/>`,
    icon('drop', 61, 63, 13, '#ffffff'),
  ].join('');
}

/** Whoever it was, he is curious. */
function soul(colour: string): string {
  return [
    part('M40 20V30Q14 38 14 62Q14 91 50 91T86 62Q86 38 60 30V20Z', '#cfe6ee', [-6, -6]),
    dab('M30 78Q24 46 50 42Q76 46 70 78L62 71L56 80L50 72L43 80L37 72Z', mix(colour, '#ffffff', 0.25)),
    `<circle cx="43" cy="58" r="4.500" fill="${ink}"/><circle cx="58" cy="58" r="4.500" fill="${ink}"/>`,
    `<ellipse cx="50.500" cy="68" rx="3" ry="4" fill="${ink}"/>`,
    part('M36 9H64V24H36Z', '#b87a48', [-3, -3]),
    shine('M23 62Q23 47 33 41', 4),
  ].join('');
}

/** Grows under snow. */
function flower(colour: string): string {
  const petal = part('M50 40Q34 24 50 4Q66 24 50 40Z', colour, [-3, -2]);
  return [
    line('M50 40Q46 70 52 92', 8, ink),
    line('M50 40Q46 70 52 92', 4, '#6aa04a'),
    part('M50 82Q30 84 22 66Q44 62 50 82Z', '#7cb458', [-2, -3]),
    part('M50 88Q72 88 80 70Q56 66 50 88Z', '#7cb458', [-2, -3]),
    ...[36, 108, 180, 252, 324].map((angle) => turned(angle, 50, 40, petal)),
    `<circle cx="50" cy="40" r="9" fill="#fff2b0" stroke="${ink}" stroke-width="3.500"/>`,
  ].join('');
}

function ore(colour: string): string {
  return [
    part('M24 84L14 44L28 28L42 46L44 84Z', colour, [-6, -2]),
    part('M58 84L62 40L78 30L90 50L80 84Z', mix(colour, '#ffffff', 0.12), [-6, -2]),
    part('M34 88L32 28L50 7L68 28L66 88Z', mix(colour, '#ffffff', 0.25), [-9, -2]),
    part('M8 91L18 76L40 80L60 76L84 78L93 91Z', '#7a7488', [-3, -3]),
  ].join('');
}

function letter(): string {
  return turned(
    -6,
    50,
    54,
    [
      part('M8 24H92V86H8Z', '#f8ecd0', [-4, -4]),
      line('M10 84L40 56M90 84L60 56', 3, '#b89868'),
      part('M8 24H92L50 62Z', '#fff8e4', [-1, -4]),
      `<circle cx="50" cy="58" r="14" fill="#c83a30" stroke="${ink}" stroke-width="3.500"/>`,
      icon('hearts', 50, 59, 17, '#ffc0a8'),
    ].join(''),
  );
}

function innSign(): string {
  return [
    line('M26 4V26M74 4V26', 4, ink),
    part('M10 24H90V78Q50 100 10 78Z', '#b87842', [-5, -5]),
    line('M16 44H30M70 62H84M18 66H28', 2.5, '#7a4a26'),
    placed(29, 34, 0.43, part('M10 20H76V96H10Z', '#f4b43a', [-10, -4]) + line('M78 36Q104 40 78 76', 11, ink)),
    placed(29, 30, 0.43, part('M4 34Q-4 12 20 14Q32 -4 50 10Q84 4 82 34Q60 42 44 34Q24 44 4 34Z', '#fffaf0', [-4, -6])),
  ].join('');
}

/** A hero's four stones form one disc; `direction` tells the quarter, the colour its stars. */
export function runeStone(direction: 1 | 2 | 3 | 4, colour: string): Picture {
  const angle = [0, 90, 270, 180][direction - 1];
  const layer = (path: string, stroke: string, width: number, fill: string, down = 0) =>
    `<g transform="translate(0 ${down})" fill="${fill}" stroke="${stroke}" stroke-width="${width}"
    stroke-linejoin="round">${turned(angle, 50, 50, `<path d="${path}"/>`)}</g>`;
  const edge = 'M94 94H6V68Q6 6 68 6H94Z';
  return picture(
    100,
    106,
    `<radialGradient id="stone" cx=".38" cy=".3" r=".8"><stop stop-color="${mix(colour, '#b8b4c8', 0.5)}"/>
    <stop offset="1" stop-color="${mix(colour, '#3a3450', 0.7)}"/></radialGradient>
    ${layer(edge, ink, 9, ink, 6)}${layer(edge, ink, 9, ink)}${layer(edge, colour, 4, 'url(#stone)')}
    ${layer('M86 86H14V68Q14 14 68 14H86Z', mix(colour, '#1a1226', 0.6), 2.5, 'none')}`,
  );
}

/**
 * A set's picture lies over its four stones, and each shows one quarter of it. So the emblem stands in every quarter, and
 * the ring in the middle closes when all four come together.
 */
export function runeEmblem(shape: string, colour: string): Picture {
  const carved = (x: number, y: number) =>
    icon(shape, x + 2.5, y + 3.5, 70, ink, 'fill-opacity=".75"') + icon(shape, x, y, 70, mix(colour, '#ffffff', 0.8));
  const ring = (stroke: string, width: number) =>
    `<circle cx="100" cy="100" r="17" fill="none" stroke="${stroke}" stroke-width="${width}"/>`;
  const emblems = [52, 148].flatMap((x) => [52, 148].map((y) => carved(x, y)));
  return picture(200, 200, emblems.join('') + ring(ink, 8) + ring('#ffe08a', 4), { density: 1 });
}

/** What one stone shows of its set's picture. */
export function runeQuarter({ svg }: Picture, direction: number): Picture {
  const [x, y] = [-100 * ((direction - 1) % 2), direction > 2 ? -100 : 0];
  return picture(100, 100, `<g transform="translate(${x} ${y})">${svg}</g>`, { density: 1.5 });
}

function shelf(width: number, room: number, front: number): string {
  const across = (...heights: number[]) => heights.map((y) => `M0 ${y}H${width}`).join('');
  return [
    fade('back', '#1d100a', '#5a3a24') + fade('front', '#b87f4a', '#7d5130'),
    rect(0, 0, width, room, 0, 'fill="url(#back)"') + rect(0, room, width, front, 0, 'fill="url(#front)"'),
    rect(0, room, width, 12, 0, 'fill="#dba76c"') + line(across(room * 0.35, room * 0.7), 3, '#24140c'),
    line(across(room, room + 12, room + front), 3, ink),
  ].join('');
}

export function barrel(): string {
  return [
    part('M18 20Q110 -4 202 20L214 110Q214 150 196 190H24Q6 150 6 110Z', '#a86c38', [-14, -4]),
    line('M62 16Q48 100 64 190M110 10V190M158 16Q172 100 156 190', 3.5, '#6b4020'),
    part('M9 70Q110 94 211 70L214 96Q110 120 6 96Z', '#8c90a4'),
    part('M12 18Q110 48 208 18Q110 -12 12 18Z', '#d09a5c'),
  ].join('');
}

function tub(): string {
  const edge = [64, 78, 26, 96, 96, 30, 136, 100, 34, 182, 108, 30, 226, 112, 32, 272, 112, 30, 318, 108, 34];
  return [
    foam([...edge, 362, 100, 30, 404, 94, 32, 446, 80, 26, 156, 78, 22, 344, 78, 24, 300, 92, 22]),
    part('M22 74Q260 182 498 74L462 290Q260 350 58 290Z', '#b4763e', [-20, -6]),
    line('M92 106Q88 220 104 304M168 122Q164 240 174 318M260 128V324', 4, '#734623'),
    line('M352 122Q356 240 346 318M428 106Q432 220 416 304', 4, '#734623'),
    part('M32 138Q260 246 488 138L484 164Q260 274 36 164Z', '#9aa0b4'),
    part('M18 66Q260 176 502 66L504 88Q260 202 16 88Z', '#d8a060'),
  ].join('');
}

function duck(): string {
  return [
    part('M8 38Q4 68 36 70Q70 72 74 46Q60 52 46 40Q24 30 8 38Z', '#ffd23e', [-3, -5]),
    part('M36 22A17 17 0 1 1 70 24Q66 40 52 40Q38 38 36 22Z', '#ffd23e', [-3, -4]),
    part('M68 18L82 24L67 30Z', '#f08a2a', [-1, -2]),
    line('M22 50Q34 62 48 54', 3.5, '#c88a1c'),
    `<circle cx="58" cy="18" r="3.500" fill="${ink}"/>`,
  ].join('');
}

function soapBubble(): string {
  return `<radialGradient id="film"><stop offset=".5" stop-color="#d8f6ff" stop-opacity=".25"/>
    <stop offset="1" stop-color="#eafcff" stop-opacity=".7"/></radialGradient>
    <circle cx="36" cy="36" r="33" fill="url(#film)" stroke="#f4feff" stroke-width="3"/>${shine('M16 28Q20 16 32 13', 5)}`;
}

function washed(): string {
  return `${fade('g', '#fff0a8', '#f4c860')}${rect(2.5, 2.5, 59, 59, 13, `fill="url(#g)" stroke="#8a4a14" stroke-width="5"`)}
    ${rect(5.5, 5.5, 53, 53, 10, 'fill="none" stroke="#ffe48a" stroke-width="2"')}`;
}

/** Puffs, each by its middle and radius; one rim runs around all. */
function foam(puffs: number[]): string {
  const puff = (i: number, wider: number, up: number) =>
    `<circle cx="${puffs[i] - up}" cy="${puffs[i + 1] - up}" r="${puffs[i + 2] + wider}"/>`;
  const starts = puffs.flatMap((_, i) => (i % 3 ? [] : i));
  const layer = (colour: string, wider: number, up = 0) =>
    `<g fill="${colour}">${starts.map((i) => puff(i, wider, up)).join('')}</g>`;
  return layer(ink, 4) + layer('#bfe0ee', 0) + layer('#ffffff', -3, 2);
}
