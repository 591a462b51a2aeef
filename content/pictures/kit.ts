/**
 * The interface kit: what every screen is built from, all in the folder `UI`. Sizes are those of the design; what
 * stretches is marked ↔. `npm run pictures` draws everything with its name.
 *
 * - Grounds: `table` (under whole screens ↔), `beam` (head of a screen) and `rail` (shelf between board and table ↔), `counter`
 *   (calmer boards below it, tiled), `footer` ↔, `tray` (wooden drawer that slides up from the foot ↔), `shade`, `light` ↔
 * - Papers ↔: `panel` (parchment in a wooden frame), `panelDark`, `sheet` (white card, also a drop-down box), `inset`
 *   (field on parchment), `toast`, `toastLight`, `bubble` with `bubbleTip`
 * - On wood ↔: `plate` (dark, for marks and numbers), `plaque` (brown with a rim: names, values, menus), `well` (hollow
 *   that lists lie in), `slot`, `gate`, `gateChosen`, `gateLocked` (cells), `chosen` (golden rim around any cell), `clock`
 * - Boards: `frame` (thick, with `boardCorner` on its corners), `frameThin` ↔. Within lie `floor/…`, 750 wide and tiled
 *   upwards, `horizon/…` of the same name over its head in a camp
 * - Buttons ↔: `button` (golden: what the thumb came for), `buttonBrown` (all others), `buttonGreen` (free, yes), `buttonRed`,
 *   `buttonGrey` (not now), `buttonPressed`, `round`, `roundGold`, `close`, `back`, `plus`, `minus`, `question`, `pull`, `roll`,
 *   `tab`, `tabChosen`; `halo` shines behind the one that matters
 * - Bars ↔: `track` with `fillGold` … `fillPurple`, `knob`
 * - Hung up: `bondPennant`, `bondPennantStrong`, `ribbon`, `ribbonBlue`, `ribbonPaper` (titles ↔), `resultWin`,
 *   `resultLose`, `laurel` (a result), `discount`
 * - Heroes (`token.ts`): `diban1` (our disc), `diban2` (theirs), `diban4` (leader), `diban3` (boss), `tokenCrack`, under or
 *   over `hero/hero…`, all 200 wide; `card` + quality, `cardBack` (recruiting)
 * - Marks: `star` + quality, `starLight`, `starUnLight`, `quality` + quality, `PEXJ_` + quality (seal), `redDot`, `tick`, `lock`,
 *   `unlock`, `arrow`, `arrowDown`, `number` and `numberGrey` (round, behind a figure), `glow`, `divider`, lamps
 * - Money and things: `gem`, `vigour`, `treasure`, `signpost`, `world`; `note`, `noteGold`, `noteRed`,
 *   `noteBlue`, `noteDark`, `noteEmpty` (pinned events)
 * - Button signs, in two tones: `signs` in `marks.ts`; roads of region maps: `track_1` (tiled upwards) to `track_4`
 *
 * Beyond `UI`: `view/…` lies behind the upper half of a screen, by id of a hero or map, or `storeroom` or `bath`,
 * and `air/…` falls before it (`views.ts`); `map/…` is the world map (`worldMap.ts`); `effect/rays`, `ring`, `spark`, `ember`
 * and `confetti` celebrate and take any colour (`shine.ts`).
 */
import { emblem, fade, glow, icon, lit, mix, type Picture, palette, picture, rect, slices } from './draw';
import { clouds, through } from './textures';

const { ink, woodLight, gold, cream } = palette;

/** Some screens ask for these by names of their own. */
const golden = button('#f0a63a', '#c8731c', '#ffd88a');
const brown = button('#8d6444', '#5f4029', '#b98a5f');
const green = button('#7dbb48', '#4c8a2b', '#bfe58a');
const closedTab = tab('#6a4c35', '#4a3322', '#8a6a4c');
const openTab = tab('#f7ebcf', '#efdfbe', '#ffffff');

export const kit: Record<string, Picture> = {
  // Panels and plates stretch.
  panel: slices(320, 30, panel('#f7ebcf', '#e8d4ab', 320) + stains(320)),
  panelDark: slices(96, 30, panel('#43322a', '#2b211c')),
  sheet: slices(48, 16, rect(1, 1, 46, 46, 12, `fill="#fbf3de" stroke="#cfb383" stroke-width="2"`)),
  inset: slices(48, 16, rect(1, 1, 46, 46, 12, `fill="#dcc597" stroke="#bd9c66" stroke-width="2"`)),
  slot: slices(64, 20, slot('#57483e', '#352921', '#6b5645')),
  gate: slices(64, 20, slot('#54443a', '#33271f', '#c8a06a')),
  gateChosen: slices(64, 20, slot('#a8642c', '#6e3c18', '#f0c070')),
  gateLocked: slices(64, 20, slot('#2c2622', '#1e1a17', '#5c5148')),
  chosen: slices(80, 28, chosen()),
  halo: slices(150, 70, halo()),
  plaque: slices(
    48,
    18,
    rect(1.5, 1.5, 45, 45, 10, 'fill="#5a463c" fill-opacity=".94" stroke="#a87c50" stroke-width="2.5"'),
  ),
  well: slices(48, 18, well()),
  frame: slices(112, 40, frame(26)),
  frameThin: slices(64, 26, frame(10, 64)),
  clock: picture(260, 128, clock()),
  plate: slices(32, 12, rect(0, 0, 32, 32, 10, `fill="${ink}" fill-opacity=".6"`)),
  shade: slices(8, 2, rect(0, 0, 8, 8, 0, `fill="#0d0906"`)),
  light: slices(8, 2, rect(0, 0, 8, 8, 0, `fill="#ffffff"`)),
  footer: picture(96, 100, footer(), { border: [20, 20, 20, 20] }),
  ribbon: picture(200, 64, ribbon('#c9503c', '#93301f'), { border: [60, 20, 60, 20] }),
  ribbonBlue: picture(200, 64, ribbon('#5f83b4', '#33527f'), { border: [60, 20, 60, 20] }),
  ribbonPaper: picture(200, 64, ribbon('#fbeecb', '#dcc08a'), { border: [60, 20, 60, 20] }),
  discount: picture(84, 40, discount()),
  purse: picture(64, 46, purse(), { border: [22, 20, 22, 20] }),
  toast: slices(40, 14, toast(ink, woodLight, 0.92)),
  toastLight: slices(40, 14, toast('#fbf3de', woodLight, 1)),
  bubble: slices(64, 22, rect(2, 2, 60, 60, 18, `fill="#fffaf0" stroke="${woodLight}" stroke-width="3"`)),
  bubbleTip: picture(30, 22, `<path d="M3 0L15 19L27 0" fill="#fffaf0" stroke="${woodLight}" stroke-width="3"/>`),

  // Buttons, as tall as a thumb
  button: golden,
  buttonPressed: button('#c8731c', '#d98526', '#b0621a'),
  buttonGrey: button('#9c9288', '#716860', '#c6beb4'),
  buttonBrown: brown,
  /** Closes a chest that held nothing */
  GJL_14: brown,
  buttonGreen: green,
  /** New events: for money, and free */
  ZJM_06: golden,
  ZJM_07: green,
  buttonRed: button('#e0614a', '#a83526', '#ffa48c'),
  tab: closedTab,
  tabChosen: openTab,
  round: picture(84, 84, disc('#5c4230', '#33241b')),
  roundGold: picture(84, 84, disc('#f0a63a', '#c8731c')),

  // Tabs of the battle statistics: the side shown, and the other
  resultSelf: openTab,
  resultEnemy: closedTab,

  // Bars: a track and what fills it
  track: slices(32, 13, rect(1, 1, 30, 30, 13, `fill="#241913" stroke="#6d5039" stroke-width="2"`)),
  fillGold: fill('#ffcf5c', '#e08a22'),
  fillGreen: fill('#a4e05a', '#4fa02c'),
  fillRed: fill('#ff8a70', '#cc3a2a'),
  fillBlue: fill('#8ad0ff', '#2f7fd0'),
  fillPurple: fill('#d0a0ff', '#8040d0'),
  knob: picture(44, 44, knob()),

  // Controls
  edit: slices(48, 16, rect(1, 1, 46, 46, 10, `fill="#fffaf0" stroke="#a87f50" stroke-width="2"`)),
  editFocus: slices(48, 16, rect(2, 2, 44, 44, 9, `fill="#ffffff" stroke="#e08a1e" stroke-width="4"`)),
  checkbox: picture(44, 44, checkbox()),
  checkboxOn: picture(44, 44, checkbox() + tick()),
  scrollbar: slices(12, 5, rect(2, 0, 8, 12, 4, `fill="${woodLight}" fill-opacity=".7"`)),

  // Marks
  close: picture(64, 64, `${disc('#d9573f', '#9c2f20', 64)}${strokes('M22 22L42 42M42 22L22 42')}`),
  back: picture(84, 84, `${disc('#5c4230', '#33241b')}${strokes('M50 24L32 42L50 60', 84)}`),
  /** Stands on a button before its text */
  leave: picture(24, 40, strokes('M18 9L7 20L18 31', 40, 5)),
  tick: picture(44, 44, tick()),
  redDot: picture(24, 24, redDot()),
  number: picture(
    44,
    44,
    `${disc('#4f9af0', '#2559a0', 44)}<circle cx="22" cy="22" r="18.5" fill="none" stroke="${gold}" stroke-width="3"/>`,
  ),
  passage: picture(48, 48, disc('#c9503c', '#93301f', 48)),
  numberGrey: picture(44, 44, disc('#8b7d6c', '#5e5245', 44)),
  glow: picture(128, 128, shining()),
  plus: picture(40, 40, `${disc('#7dbb48', '#4c8a2b', 40)}${strokes('M20 12V28M12 20H28', 40, 5)}`),
  minus: picture(40, 40, `${disc('#e0614a', '#a83526', 40)}${strokes('M12 20H28', 40, 5)}`),
  arrow: picture(40, 40, arrow()),
  arrowDown: picture(40, 40, `<g transform="rotate(90 20 20)">${arrow()}</g>`),
  /** Marks the corners of a field's cells, tiled */
  cell: picture(50, 50, `<path d="M25 21V29M21 25H29" stroke="#fff4dc" stroke-opacity=".5" stroke-width="1.600"/>`),
  divider: picture(64, 6, `<path d="M0 3H64" stroke="#b4935f" stroke-width="2"/>`, { border: [2, 0, 2, 0] }),
  lock: picture(64, 64, emblem('padlock', 64, '#d8c6a6')),
  unlock: picture(64, 64, emblem('padlock-open', 64, '#ffd66b')),
  eyeOpen: picture(48, 48, eye('M5 24Q24 5 43 24Q24 43 5 24Z') + pupil()),
  eyeClosed: picture(48, 48, eye('M6 20Q24 38 42 20M12 27L8 33M24 30V38M36 27L40 33')),
  lampGreen: picture(28, 28, lamp('#7cc043')),
  lampGold: picture(28, 28, lamp('#f0a63a')),
  lampRed: picture(28, 28, lamp('#e0503a')),
  lampGrey: picture(28, 28, lamp('#8b7f74')),

  // Covers the screen while one scene follows another; its edge lies at the left.
  clouds: picture(1180, 2320, bank(), { density: 0.5 }),
};

/** For the browser's tab and the phone's home screen. */
export const appIcon = picture(
  192,
  192,
  `${fade('g', '#8a4f6e', '#2b2350')}${rect(0, 0, 192, 192, 40, 'fill="url(#g)"')}${icon('quill-ink', 96, 96, 150, cream)}`,
);

function panel(top: string, bottom: string, size = 96): string {
  const inner = (inset: number, radius: number, style: string) =>
    rect(inset, inset, size - 2 * inset, size - 2 * inset, radius, style);
  return `${fade('sheet', top, bottom)}${fade('rim', '#8a5c36', '#5a3822')}
    ${inner(1, 20, `fill="${ink}"`)}${inner(3, 18, 'fill="url(#rim)"')}
    ${inner(9, 13, `fill="url(#sheet)" stroke="${ink}" stroke-opacity=".55" stroke-width="2"`)}
    ${inner(10.5, 11.5, `fill="none" stroke="${gold}" stroke-width="1.6"`)}`;
}

/** What a sheet of parchment has seen. */
function stains(size: number): string {
  return `${clouds('stains', '.014', 4, 5, '0 0 0 0 .55 0 0 0 0 .36 0 0 0 0 .14 1.5 0 0 0 -.62')}
    <clipPath id="within">${rect(12, 12, size - 24, size - 24, 11, '')}</clipPath>
    <g clip-path="url(#within)">${through('stains', size, size, 0.2)}</g>`;
}

function slot(middle: string, edge: string, rim: string): string {
  return `${glow('g', middle, edge)}${rect(1.5, 1.5, 61, 61, 12, `fill="url(#g)" stroke="${rim}" stroke-width="3"`)}`;
}

function footer(): string {
  return `${fade('g', '#2a221c', '#1b1511')}${rect(0, 0, 96, 100, 0, 'fill="url(#g)"')}${rect(0, 0, 96, 4, 0, `fill="${woodLight}"`)}`;
}

/** A title band with folded ends. */
function ribbon(top: string, bottom: string): string {
  const [end, fold] = [mix(bottom, '#000000', 0.25), mix(bottom, '#000000', 0.6)];
  const rim = `stroke="${ink}" stroke-width="2" stroke-linejoin="round"`;
  return `${fade('g', top, bottom)}
    <path d="M4 16H50V62H4L18 39Z" fill="${end}" ${rim}/><path d="M196 16H150V62H196L182 39Z" fill="${end}" ${rim}/>
    <path d="M26 54H50V62Z" fill="${fold}"/><path d="M174 54H150V62Z" fill="${fold}"/>
    ${rect(26, 3, 148, 51, 5, `fill="url(#g)" ${rim}`)}
    ${rect(31, 8, 138, 41, 3, `fill="none" stroke="#ffd08a" stroke-opacity=".7" stroke-width="2"`)}`;
}

function discount(): string {
  return `${fade('g', '#e8604a', '#c03a28')}<path d="M2 3H82V37H2L14 20Z" fill="url(#g)" stroke="${ink}" stroke-width="2.5"
    stroke-linejoin="round"/>`;
}

/** A rim of light, for whatever is chosen. */
function chosen(): string {
  const ring = (stroke: string, width: number) =>
    rect(9, 9, 62, 62, 15, `fill="none" stroke="${stroke}" stroke-width="${width}"`);
  return `<filter id="soft" x="-30%" y="-30%" width="160%" height="160%"><feGaussianBlur stdDeviation="3"/></filter>
    <g filter="url(#soft)">${ring('#ffc94a', 8)}</g>${ring('#ffe08a', 5)}`;
}

function halo(): string {
  return `<filter id="soft" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="13"/></filter>
    <g filter="url(#soft)">${rect(34, 34, 82, 82, 24, 'fill="#ffb83a"')}</g>`;
}

/** Deeper than the wood around it. */
function well(): string {
  return `${fade('g', '#0e0b09', '#1b1512')}${rect(1, 1, 46, 46, 13, 'fill="url(#g)" fill-opacity=".88"')}
    ${rect(1.5, 1.5, 45, 45, 12.5, 'fill="none" stroke="#8a5c36" stroke-opacity=".45" stroke-width="2"')}`;
}

/** The wooden rim of a board: nothing in the middle but the shadow that it throws. */
function frame(width: number, size = 112): string {
  const [edge, hole] = [size - width, size - 2 * width];
  const ring = `M4 0H${size - 4}Q${size} 0 ${size} 4V${size - 4}Q${size} ${size} ${size - 4} ${size}H4Q0 ${size} 0 ${size - 4}V4Q0 0 4 0Z
    M${width} ${width}V${edge}H${edge}V${width}Z`;
  const line = (inset: number, stroke: string, thick: number, opacity = 1) =>
    rect(
      inset,
      inset,
      size - 2 * inset,
      size - 2 * inset,
      3,
      `fill="none" stroke="${stroke}" stroke-width="${thick}" stroke-opacity="${opacity}"`,
    );
  return `${fade('rim', '#7a5130', '#4a2e1a')}
    ${[0.34, 0.2, 0.1].map((opacity, i) => line(width + 2 + 4 * i, '#120a06', 4, opacity)).join('')}
    <path d="${ring}" fill="url(#rim)" fill-rule="evenodd"/>${line(1.5, ink, 3)}${line(width - 1, ink, 4)}
    ${width > 20 ? line(width * 0.46, '#a87440', 2) : line(4, '#a87440', 1.6)}
    <g opacity="0">${rect(width, width, hole, hole, 0, '')}</g>`;
}

/** Hangs over the beam of a battle. */
function clock(): string {
  const plate = 'M4 0H256L242 104Q130 138 18 104Z';
  return `${fade('g', '#2a1b12', '#3a261a')}<path d="${plate}" fill="${ink}"/>
    <path d="M8 0H252L239 100Q130 132 21 100Z" fill="url(#g)" stroke="#e5b65c" stroke-width="4"/>`;
}

function purse(): string {
  return rect(1.5, 1.5, 61, 43, 21.5, `fill="#1f1914" stroke="${woodLight}" stroke-width="2.4"`);
}

function button(top: string, bottom: string, edge: string): Picture {
  return slices(
    84,
    26,
    `${fade('g', top, bottom)}
    ${rect(1, 5, 82, 78, 18, `fill="${mix(bottom, ink, 0.65)}"`)}
    ${rect(2.5, 2.5, 79, 74, 16, `fill="url(#g)" stroke="${mix(bottom, ink, 0.55)}" stroke-width="3"`)}
    ${rect(6, 6, 72, 67, 12.5, `fill="none" stroke="${edge}" stroke-opacity=".75" stroke-width="2.4"`)}`,
  );
}

/** Open at the foot, where it meets its panel. */
function tab(top: string, bottom: string, edge: string): Picture {
  return picture(
    72,
    64,
    `${fade('g', top, bottom)}<path d="M2 64V18Q2 2 18 2H54Q70 2 70 18V64Z" fill="url(#g)" stroke="${ink}" stroke-width="3"/>
      <path d="M6 64V20Q6 6 20 6H52Q66 6 66 20V64" fill="none" stroke="${edge}" stroke-opacity=".6" stroke-width="2"/>`,
    { border: [24, 24, 24, 10] },
  );
}

function disc(top: string, bottom: string, size = 84): string {
  const middle = size / 2;
  return `${fade('disc', top, bottom)}<circle cx="${middle}" cy="${middle}" r="${middle - 2}" fill="url(#disc)" stroke="${ink}" stroke-width="3"/>
    <circle cx="${middle}" cy="${middle}" r="${middle - 5}" fill="none" stroke="#fff" stroke-opacity=".28" stroke-width="2"/>`;
}

function toast(colour: string, rim: string, opacity: number): string {
  return rect(1.5, 1.5, 37, 37, 12, `fill="${colour}" fill-opacity="${opacity}" stroke="${rim}" stroke-width="2.5"`);
}

function fill(top: string, bottom: string): Picture {
  return slices(24, 11, `${fade('g', top, bottom)}${rect(0, 0, 24, 24, 11, 'fill="url(#g)"')}`);
}

function knob(): string {
  return `${lit('knob', gold)}<circle cx="22" cy="22" r="19" fill="url(#knob)" stroke="${ink}" stroke-width="3"/><circle cx="22" cy="22" r="8" fill="${cream}"/>`;
}

function checkbox(): string {
  return rect(3, 3, 38, 38, 8, `fill="#fffaf0" stroke="#a87f50" stroke-width="3"`);
}

function tick(): string {
  return `<path d="M11 22L19 31L34 12" fill="none" stroke="${ink}" stroke-width="10" stroke-linecap="round" stroke-linejoin="round"/>
    <path d="M11 22L19 31L34 12" fill="none" stroke="#7cc043" stroke-width="5.5" stroke-linecap="round" stroke-linejoin="round"/>`;
}

function strokes(path: string, size = 64, width = (size / 64) * 7): string {
  return `<path d="${path}" fill="none" stroke="${cream}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;
}

function redDot(): string {
  return `<circle cx="12" cy="12" r="9.5" fill="#f0402c" stroke="#fff4e4" stroke-width="3"/>`;
}

function shining(): string {
  return `<radialGradient id="halo"><stop stop-color="#fff3c0" stop-opacity=".9"/><stop offset="1" stop-color="#ffcf5c" stop-opacity="0"/></radialGradient>
    <circle cx="64" cy="64" r="64" fill="url(#halo)"/>`;
}

/** Points right. */
function arrow(): string {
  return `<path d="M12 6L30 20L12 34Z" fill="${gold}" stroke="${ink}" stroke-width="3" stroke-linejoin="round"/>`;
}

function eye(path: string): string {
  return `<path d="${path}" fill="none" stroke="#8a5a2e" stroke-width="4" stroke-linecap="round" stroke-linejoin="round"/>`;
}

function pupil(): string {
  return `<circle cx="24" cy="24" r="7" fill="#8a5a2e"/>`;
}

function lamp(colour: string): string {
  return `${lit('lamp', colour)}<circle cx="14" cy="14" r="11" fill="url(#lamp)" stroke="${ink}" stroke-opacity=".6" stroke-width="2.5"/>`;
}

/** A bank of clouds as one picture: were each its own, a phone would draw every point ten times. */
function bank(): string {
  const puffs = [
    [110, 250, 100],
    [210, 170, 120],
    [340, 140, 135],
    [460, 190, 115],
    [540, 260, 95],
    [400, 270, 125],
    [250, 280, 115],
  ];
  const circles = puffs.map(([x, y, radius]) => `<circle cx="${x - 320}" cy="${y - 200}" r="${radius}"/>`).join('');
  const clouds = Array.from({ length: 14 }, (_, i) => {
    const place = `${[384, 624, 494, 764][i % 4]} ${250 + 140 * i}`;
    return `<g transform="translate(${place}) scale(${i % 2 ? 1.3 : -1.2} 1.25)">${circles}</g>`;
  });
  return `<linearGradient id="puff" gradientUnits="userSpaceOnUse" y1="-200" x2="0" y2="200"><stop stop-color="#fffdf6"/>
    <stop offset="1" stop-color="#c9bcd8"/></linearGradient><g fill="url(#puff)">${clouds.join('')}</g>`;
}
