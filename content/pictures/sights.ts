/** What stands at each place of the world map, by id of `Maps`: about 100 high, its foot at 0, 0. */
import { dab, ink, line, placed, solid, turned } from './brush';
import { mix } from './draw';
import { type Landmark, landmarks, mountain, standing } from './landmarks';
import { boat, heap, pond } from './road';

/**
 * Each `draw` is a function, so building the table draws nothing; a drawing is made anew at each
 * call, as a bare piece of SVG without an `<svg>` around it.
 */
interface Sight {
  draw: () => string;
  /** Its sign on the parchment, while nobody has been there */
  icon: string;
  /** What stands around it, where that isn't just what grows on such ground */
  around?: Landmark[];
}

/**
 * Takes the tuples as separate arguments and hands them on as one list; each names a landmark, the
 * x and y of its foot, and its size.
 */
const stand = (...things: Parameters<typeof standing>[0]) => standing(things);
/** The same thing in another light */
const toned = (colour: string, part: number, drawing: string) =>
  drawing.replace(/#[0-9a-f]{6}/gi, (own) => (own === ink ? own : mix(own, colour, part)));
const gate = landmarks.whiteGate;

export const sights: Record<string, Sight> = {
  5010: {
    icon: 'goose',
    draw: () => village('goose'),
    around: ['oak', 'house', 'goose', 'oakLight', 'fieldGreen', 'goose', 'pine', 'sheep'],
  },
  5020: {
    icon: 'windmill',
    draw: () => stand(['stillMill', -14, 0, 92], ['house', 40, 4, 52]),
    around: ['oakLight', 'sheep', 'house', 'sheep', 'fieldGreen', 'oak', 'sheep', 'haystack', 'oakLight'],
  },
  5030: {
    icon: 'tree-face',
    draw: landmarks.oldTree,
    around: ['pineDark', 'pineDark', 'oak', 'pineDark', 'pine', 'mushroom'],
  },
  5040: {
    icon: 'barn',
    draw: landmarks.granary,
    around: ['field', 'oakLight', 'field', 'haystack', 'fieldGreen', 'house', 'field', 'houseGold'],
  },
  5051: { icon: 'stone-tower', draw: gate, around: ['oak', 'pillar', 'pine', 'rockWhite', 'pine', 'oakLight'] },
  5052: { icon: 'mine-wagon', draw: () => stand(['mineGate', 0, 0, 70], ['cart', 52, 10, 40]) },
  5061: { icon: 'canoe', draw: () => lake(placed(-10, -4, 1.3, boat()), stand(['reeds', 52, 6, 60])) },
  5062: { icon: 'frog', draw: () => placed(0, -36, 1.2, pond()) },
  5063: { icon: 'ringing-bell', draw: () => lake(bell()) },
  5071: { icon: 'camel', draw: () => stand(['rockRed', -26, -6, 96], ['cactus', 36, 2, 80]) },
  5072: { icon: 'ribcage', draw: () => stand(['bones', -8, 0, 150]) },
  5073: { icon: 'palm-tree', draw: () => lake(stand(['palm', -46, -8, 90], ['palm', 46, 6, 80])) },
  5081: { icon: 'sailboat', draw: () => lake(placed(-30, -12, 1.2, boat()), placed(34, 6, 1, boat())) },
  5082: { icon: 'lighthouse', draw: () => lake(lighthouse()) },
  5083: { icon: 'pirate-flag', draw: () => stand(['tent', -24, 0, 84]) + placed(42, 2, 1.2, boat()) },
  5084: { icon: 'anchor', draw: () => lake(turned(26, 0, 0, placed(-4, -6, 1.7, toned('#5c6474', 0.5, boat())))) },
  5091: {
    icon: 'castle',
    // The houses come later in the string than the gate and so are painted over it; their feet at
    // y 8 lie in front of the gate's, which is raised to -10.
    draw: () => placed(0, -10, 1.15, gate()) + stand(['house', -56, 8, 50], ['houseGold', 56, 8, 50]),
  },
  5102: {
    icon: 'thorny-vine',
    // Only the gate is toned: its six-digit colours go halfway to the green, while ink outlines
    // stay as they are. The bare trees are added after that and keep their own colours.
    draw: () => toned('#4f8a50', 0.5, gate()) + stand(['bare', -58, 6, 70], ['bare', 58, 6, 70]),
  },
  5104: { icon: 'moon', draw: () => toned('#a8c8f4', 0.45, landmarks.oldTree()) },
  5105: {
    icon: 'dead-wood',
    draw: () => stand(['bareDark', 0, 0, 115], ['mushroom', 44, 8, 56], ['mushroom', -42, 4, 44]),
  },
  5112: { icon: 'furnace', draw: () => toned('#8a3a24', 0.6, gate()) },
  5122: { icon: 'volcano', draw: volcano },
  5131: { icon: 'mountains', draw: () => mountain(-32, 0, 110, 104, '#8c9cb8') + mountain(38, 6, 96, 84, '#8c9cb8') },
  5132: { icon: 'igloo', draw: igloo },
  5133: { icon: 'coffin', draw: () => stand(['pillar', -46, 0, 84], ['crystal', 0, 4, 90], ['pillar', 46, 0, 84]) },
  5141: { icon: 'floating-platforms', draw: () => island(stand(['pillar', -16, 0, 50], ['oakLight', 20, 0, 46])) },
  5151: { icon: 'eclipse', draw: () => stand(['bareDark', -26, 0, 100], ['tombstone', 34, 6, 76]) },
  5152: { icon: 'silenced', draw: () => toned('#70748a', 0.65, village('house')) },
  5161: {
    icon: 'spiked-dragon-head',
    // The 0 must stay last, as the middle peak is painted over the two beside it. It is also
    // falsy, which picks its other numbers: -44 and 46 get y 2 and size 80, 0 gets y 8 and size
    // 112.
    draw: () => [-44, 46, 0].map((x) => mountain(x, x ? 2 : 8, 86, x ? 80 : 112, '#8a4a44')).join(''),
  },
  5162: { icon: 'nest-eggs', draw: () => heap(150, 76) },
  5171: { icon: 'mirror-mirror', draw: () => toned('#9a80e4', 0.45, gate()) },
  5172: {
    icon: 'pine-tree',
    // Trees that hang head down. The flip works first, then the shift by -58: a tree of 60 reaches
    // from 0 to 60 instead of -60, then from -58 to 2. `island` lifts that by 44, so its tip ends
    // at -42, in the grass, and its foot at -102 in the air.
    draw: () =>
      island(`<g transform="translate(0 -58) scale(1 -1)">${stand(['pine', -24, 0, 52], ['pineDark', 14, 0, 60])}</g>`),
  },
  5173: { icon: 'maze', draw: () => portal('#1a1424', '#3a3050') },
  5181: { icon: 'magic-portal', draw: () => portal('#5a2a9a', '#c08cff') },
  5182: {
    icon: 'rose',
    draw: () => toned('#5a1c34', 0.6, gate()) + stand(['bareDark', -60, 6, 66], ['mushroom', 58, 8, 48]),
  },
  5183: { icon: 'throne-king', draw: throne },
};

/**
 * Two houses at the back and the same `thing` twice before them, with feet at 12 and 14. Any
 * landmark will do: 'house' makes it four houses.
 */
function village(thing: Landmark): string {
  return stand(['houseBlue', -24, -10, 62], ['house', 28, -4, 66], [thing, -52, 12, 34], [thing, 2, 14, 34]);
}

/**
 * The things share the lake's origin and are joined after the water, so they lie on top of it.
 * Water reaches from -77 to 77 and from y -19 to 23; what should float needs its foot within that.
 */
export function lake(...things: string[]): string {
  return `<ellipse cy="2" rx="84" ry="26" fill="#e8dca2" stroke="${ink}" stroke-width="2.5"/>
    <ellipse cy="2" rx="77" ry="21" fill="#4fa4c2"/>${line('M-56 2q10 -5 22 0M14 14q12 -5 26 0M30 -8q8 -4 16 0', 3, '#dff6f4')}${things.join('')}`;
}

function bell(): string {
  return [
    solid('M-34 4Q-30 -14 -26 -44Q-22 -80 0 -82Q22 -80 26 -44Q30 -14 34 4Q0 16 -34 4Z', '#c8a04a', { light: [-8, -3] }),
    line('M-27 -22Q0 -14 27 -22', 3, ink),
    solid('M-7 -80V-92H7V-80Z', '#8a6a34', { light: [-2, 0] }),
  ].join('');
}

/**
 * The beams come first, so that the lamp, from -84 to -108, covers the point at y -100 where they
 * meet. The red bands follow the tower's slant, 19.5 wide to each side at y -22 and 13 at -84; a
 * new tower outline needs new bands.
 */
function lighthouse(): string {
  return [
    '<path d="M0 -100L-90 -122V-76ZM0 -100L90 -122V-76Z" fill="#ffe89a" fill-opacity=".5"/>',
    solid('M-22 4L-13 -84H13L22 4Q0 12 -22 4Z', '#fff6e4', { light: [-7, 0] }),
    dab('M-19.500 -22L-17 -46H17L19.500 -22ZM-14.500 -68L-13 -84H13L14.500 -68Z', '#d9503a', 0.9),
    solid('M-12 -84V-108H12V-84Z', '#ffd860', { light: [-3, 0] }),
    solid('M-17 -106L0 -126L17 -106Z', '#b5402c', { light: [-4, -2] }),
  ].join('');
}

/**
 * The lava begins with the same curve as the crater's rim, `M-24 -88Q0 -78 24 -88`. Change both
 * together, or a gap opens between them.
 */
function volcano(): string {
  return [
    solid('M-84 4L-24 -88Q0 -78 24 -88L84 4Q0 16 -84 4Z', '#7a4a48', { light: [-18, 0] }),
    solid('M-24 -88Q0 -78 24 -88L30 -76Q22 -50 14 -62Q8 -24 -2 -54Q-14 -40 -18 -62L-30 -76Z', '#ff8a2a', {
      light: [-3, -3],
    }),
    '<path d="M-8 -92Q-26 -112 -8 -124Q2 -140 18 -126Q34 -114 14 -104Q10 -96 6 -92Z" fill="#8a7a80" fill-opacity=".8"/>',
  ].join('');
}

/**
 * The door comes after the seams, because the lowest one runs right through it at about y -15.
 */
function igloo(): string {
  return [
    solid('M-56 4Q-56 -62 0 -64Q56 -62 56 4Q0 16 -56 4Z', '#eef6ff', { light: [-10, -6], shade: 0.2 }),
    line('M-50 -20Q0 -10 50 -20M-38 -42Q0 -34 38 -42M-16 -40V-16M22 -40V-18M0 -62V-40', 2.5, '#8ca4c0'),
    solid('M-20 10V-14Q0 -38 20 -14V10Z', '#33405c', { light: [0, 8], shade: 0.4 }),
  ].join('');
}

/** It hangs in the air, over its shadow. */
function island(things: string): string {
  // `things` have their foot at 0, 0 as elsewhere. Lifting them by 44 sets them on the grass,
  // which at x 0 spans about -51 to -32.
  return [
    '<ellipse cx="6" cy="4" rx="52" ry="10" fill="#0c1c18" fill-opacity=".3"/>',
    solid('M-62 -40L-30 -14L-8 -4L14 -14L62 -40Z', '#8a7468', { light: [-10, -3] }),
    solid('M-64 -40Q0 -62 64 -40Q0 -24 -64 -40Z', '#8fbf5a', { light: [-5, -4] }),
    placed(0, -44, 1, things),
  ].join('');
}

/**
 * The dark filling repeats the inner edge of the stone frame, so the two paths have to change
 * together. Both colours go into the SVG as they are.
 */
function portal(dark: string, light: string): string {
  return [
    solid('M-50 6V-50Q-46 -102 0 -104Q46 -102 50 -50V6H28V-46Q24 -78 0 -80Q-24 -78 -28 -46V6Z', '#7c7688', {
      light: [-7, -4],
    }),
    `<path d="M-28 6V-46Q-24 -78 0 -80Q24 -78 28 -46V6Z" fill="${dark}" stroke="${ink}" stroke-width="2.5"/>`,
    line('M0 -18Q-16 -22 -14 -38Q-8 -56 8 -50Q18 -42 10 -32Q2 -28 0 -36', 5, light),
  ].join('');
}

/**
 * The last line sets three knobs 2 above the points and the notch of the back: strokes only .1
 * long, which show as dots 9 across through their round ends.
 */
function throne(): string {
  return [
    solid('M-44 6V-30H-30V-96L-16 -112L0 -98L16 -112L30 -96V-30H44V6Z', '#5a4668', { light: [-8, -4] }),
    solid('M-20 -34V-84H20V-34Z', '#b8342c', { light: [-4, -4] }),
    solid('M-30 -14V-34H30V-14Z', '#d04a3a', { light: [-4, -4] }),
    line('M-16 -114h.1M16 -114h.1M0 -100h.1', 9, '#ffc93c'),
  ].join('');
}
