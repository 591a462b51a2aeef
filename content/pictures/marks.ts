/** Marks of quality, profession, bond, attribute, rank and room: what the screens know by name. */
import { qualities } from '../../src/core/models/heroRows';
import { mapValues } from '../records';
import { emblem, glow, icon, lit, mix, type Picture, palette, picture, rect, sign, slices, together } from './draw';
import { runeStone } from './goods';
import { word } from './letters';
import { rays } from './shine';

/** An icon of the set, and its colour. */
type Look = [icon: string, colour: string];

const { ink, cream, quality } = palette;

/**
 * The outer key is a group and the inner key a picture's name in it. The tables read here are
 * constants declared further down, so this must run after the module has been evaluated, not while
 * it is loading. Within UI, later spreads win: a name repeated in signs would replace one from
 * qualityMarks.
 */
export function marks(): Record<string, Record<string, Picture>> {
  return {
    UI: {
      ...together('kit', {
        ...qualityMarks(),
        ...mapValues(signs, ([shape, colour]) => picture(80, 80, sign(shape, 80, colour))),
      }),
      ...together('marks', { ...cards(), ...numbered() }),
    },
    profession: named(professions, 48),
    tag: {
      ...mapValues(tags, ([shape]) => white(shape)),
      ...Object.fromEntries(Object.entries(named(tags, 64)).map(([name, coloured]) => [`${name}W`, coloured])),
    },
    shuxin: named(attributes, 44),
    talent: talentParts(),
    runes: runeParts(),
    headKuang: mapValues(headFrames, headFrame),
    /** Where a faction's buff would stand */
    force: { SLBF_di1: picture(64, 64, noBuff()) },
  };
}

/** Drawn by colour, with a dark rim, so that they stand out on parchment and on wood. */
const named = (looks: Record<string, Look>, size: number): Record<string, Picture> =>
  mapValues(looks, ([shape, colour]) => picture(size, size, emblem(shape, size, colour)));

/**
 * The two digits appended to cream are a hex alpha, 44 being 68 of 255 or about 27 %. This needs
 * cream to be a plain six-digit hex colour; a named colour or one that has its alpha already would
 * give an invalid value.
 */
const noBuff = (): string =>
  `${rect(2, 2, 60, 60, 10, `fill="${ink}" fill-opacity=".5" stroke="${cream}" stroke-opacity=".3" stroke-width="3" stroke-dasharray="8 5"`)}
  ${icon('checked-shield', 32, 32, 34, `${cream}44`)}`;

/**
 * An entry here yields three pictures, since tags spreads this table too: Tank becomes Tank at 48
 * under profession, and under tag both Tank in white and TankW in colour.
 */
const professions: Record<string, Look> = {
  Warrior: ['crossed-swords', '#ff8a5c'],
  Archer: ['bow-arrow', '#9ad85a'],
  Magic: ['wizard-staff', '#b48cff'],
  Tank: ['checked-shield', '#8ab4e8'],
  Assassin: ['cloak-dagger', '#c0a0d8'],
  Knight: ['mounted-knight', '#e8c46a'],
  Auxiliary: ['healing', '#7fe0b0'],
  Summoner: ['magic-portal', '#6fd0e8'],
};

/**
 * The colour shows only in the pictures whose names end in W; the plain name is drawn white.
 * Professions come first, so a tag given the same key below would replace the profession's look in
 * this group, but not in the profession group.
 */
const tags: Record<string, Look> = {
  ...professions,
  Human: ['person', '#f0c890'],
  Goblin: ['goblin-head', '#9ccc5a'],
  Elf: ['woman-elf-face', '#8fe0a0'],
  Orc: ['orc-head', '#b8c060'],
  Demon: ['devil-mask', '#ff7a6a'],
  Dragon: ['dragon-head', '#ffa04a'],
  Spirit: ['spark-spirit', '#8ad8ff'],
  Wild: ['paw-print', '#d8a070'],
  Zerg: ['scarab-beetle', '#c890e0'],
  Wolfs: ['wolf-head', '#b0bccc'],
  Dwarves: ['dwarf-face', '#e0a060'],
  MaTech: ['gears', '#d8c070'],
  AlCre: ['bubbling-flask', '#80e0c0'],
  Auspicious: ['sun', '#ffd85a'],
  BountyHunter: ['wanted-reward', '#e8c88a'],
  Normal: ['plain-circle', '#d8d0c0'],
  Medium: ['rank-2', '#d8d0c0'],
  Large: ['rank-3', '#d8d0c0'],
};

const attributes: Record<string, Look> = {
  HP: ['hearts', '#ff6a5a'],
  PATT: ['broadsword', '#ffb05a'],
  MATT: ['crystal-wand', '#c08cff'],
  PDEF: ['shield', '#9ab8d8'],
  MDEF: ['magic-shield', '#7ac8ff'],
  SPD: ['running-shoe', '#8ae06a'],
  LUCK: ['clover', '#6fd88a'],
  pCTR: ['striking-splinter', '#ff8a6a'],
  pCTD: ['deadly-strike', '#ff5a5a'],
  ER: ['heart-plus', '#7fe0b0'],
  pHit: ['bullseye', '#ffc86a'],
};

/** Signs of rooms, places and doings, as the screens name them. */
const signs: Record<string, Look> = {
  troop: ['meeple-group', '#6fb0f0'],
  recruit: ['tavern-sign', '#e89a4a'],
  shop: ['shop', '#f07a5a'],
  onhook: ['compass', '#8fd0c0'],
  smallpot: ['cauldron', '#8fd07a'],
  ZS_1: ['scroll-quill', '#e8c890'],
  Tower_Quick: ['white-tower', '#c8c0e0'],
  Ship_Quick: ['drakkar', '#e0b080'],
  ZS_7: ['anvil', '#b8c0cc'],
  SJS_13: ['tree-face', '#8fcf70'],
  JJC_48: ['arena', '#f0b070'],
  DLG_13: ['gold-mine', '#ffd45a'],
  XS_08: ['snowflake-1', '#a8e0ff'],
  PEXJ_49: ['open-book', '#f0dcb0'],
  GHYX_YD_MX: ['crossed-axes', '#e8a070'],
  camp: ['camping-tent', '#f0cf90'],
  bag: ['backpack', '#c98a50'],
  castle: ['elven-castle', '#c8c4e0'],
  mail: ['envelope', '#f8e6c0'],
  friends: ['shaking-hands', '#f0c090'],
  handbook: ['book-cover', '#d8604a'],
  settings: ['cog', '#d8c8b0'],
  languages: ['wireframe-globe', '#f0cf90'],
  people: ['person', '#f0cf90'],
  refresh: ['clockwise-rotation', '#f0cf90'],
  filter: ['funnel', '#f0cf90'],
  broom: ['broom', '#f0cf90'],
  time: ['empty-hourglass', '#f0cf90'],
  ad: ['film-projector', '#f0cf90'],
  answerQuill: ['feather', '#c08a50'],
  gift: ['present', '#f2704e'],
  achievements: ['trophy', '#ffcc48'],
  thunder: ['lightning-storm', '#8fc4f4'],
  fallBack: ['backward-time', '#c8a0ff'],
  newYear: ['asian-lantern', '#f2704e'],
  fight: ['crossed-swords', '#ffd88a'],
  goals: ['archery-target', '#ffd88a'],
  pause: ['pause-button', '#f6e3bb'],
  resume: ['play-button', '#f6e3bb'],
  statistics: ['histogram', '#ffd88a'],
  canUnLock: ['padlock-open', '#ffd66b'],
  runeProGet: ['open-treasure-chest', '#ffd060'],
  runeProUnGet: ['locked-chest', '#a89a8a'],
  hook_1: ['check-mark', '#8fe05a'],
  hook_2: ['check-mark', '#b0a490'],
  random: ['perspective-dice-six-faces-random', '#c8a0ff'],
  randomD: ['rune-stone', '#b0a8c8'],
  randomSuit: ['stone-pile', '#c8a0ff'],
  '9903_1': ['coins-pile', '#ffd045'],
  team_all: ['meeple-army', '#f0c070'],
  team_1: ['rank-1', '#8ad0ff'],
};

/**
 * The keys become the pictures' names, so 1 to 6 must stay as they are, whatever the order of the
 * colours.
 */
const headFrames: Record<string, string> = {
  1: '#8a5c36',
  2: '#58b0d8',
  3: '#8fcf60',
  4: '#b070e8',
  5: '#e8b040',
  6: '#e85a48',
};

/**
 * T and the empty state have no place in the loop over qualities, so their pictures are written
 * out by hand: T gets a letter alone, and the lack of a quality gets a plate and the two plain
 * stars.
 */
function qualityMarks(): Record<string, Picture> {
  const pictures: Record<string, Picture> = {
    qualityT: picture(72, 36, word('T', 36, 18, 1.5, cream)),
    shopNone: slices(110, 24, cell('#8d7a66')),
    // As large as a hand on the screen of a result
    starUnLight: picture(51, 52, star('#5c4d42', '#7d6b5c'), { density: 4 }),
    starLight: picture(51, 52, star('#ffcf3c', '#fff0b0'), { density: 4 }),
  };
  // The names are put together from the letter, so a letter added to qualities brings six pictures
  // with it, and needs its colour in the palette.
  for (const letter of qualities) {
    const colour = quality[letter];
    pictures[`quality${letter}`] = picture(72, 36, word(letter, 36, 18, 1.5, colour));
    pictures[`shop${letter}`] = slices(110, 24, cell(colour));
    // Same plate as the shop's, but with a middle mixed from the quality's own colour instead of
    // the default greyish purple, and a darker edge.
    pictures[`ZB_equip_${letter}`] = slices(110, 24, cell(colour, 110, mix(colour, '#3a3040', 0.62), '#241d2c'));
    pictures[`star${letter}`] = picture(51, 52, star(colour, mix(colour, '#ffffff', 0.5)));
    pictures[`PEXJ_${letter}`] = picture(96, 96, `${seal(colour)}${word(letter, 48, 48, 1.4, colour)}`);
    pictures[`PEXJBG_${letter}`] = slices(110, 24, cell(colour, 110, mix(colour, '#2a2238', 0.7), '#1d1826'));
  }
  // Both names hold one and the same Picture object, so a change made to it through one name would
  // show under the other.
  pictures.PEXJBG_39 = pictures.shopNone;
  return pictures;
}

/** The plate under a thing: dark, lit in the middle, rimmed in its quality's colour. */
function cell(rim: string, size = 110, middle = '#5a5070', edge = '#2b2438'): string {
  // At size 110 the first rectangle ends at y 109 and the rimmed plate at 106, so 3 units of
  // shadow look out below. The rim, 5 wide around 3.5, covers 1 to 6; the faint dark line, 2 wide
  // around 7, covers 6 to 8 and so begins just where the rim ends. Change one width and the others
  // must follow.
  return `${glow('g', middle, edge)}
    ${rect(2, 6, size - 4, size - 7, 17, `fill="${ink}" fill-opacity=".7"`)}
    ${rect(3.5, 3.5, size - 7, size - 10, 15, `fill="url(#g)" stroke="${rim}" stroke-width="5"`)}
    ${rect(7, 7, size - 14, size - 17, 11, 'fill="none" stroke="#000" stroke-opacity=".35" stroke-width="2"')}`;
}

function star(colour: string, edge: string): string {
  const shape = 'M25.5 4L32 18.5L47.5 20L36 30.8L39.3 46.5L25.5 38.4L11.7 46.5L15 30.8L3.5 20L19 18.5Z';
  // The shape is drawn twice: first with a thick dark stroke, then with a thin bright one inside
  // it. Half of the 6 wide stroke lies outside the shape, so its tips at 3.5 and 47.5 reach .5 and
  // 50.5, just within a picture 51 wide. The round joins matter, as pointed ones would stick out
  // further and be cut off.
  return `${lit('s', colour)}<path d="${shape}" fill="url(#s)" stroke="${ink}" stroke-width="6" stroke-linejoin="round"/>
    <path d="${shape}" fill="url(#s)" stroke="${edge}" stroke-width="1.6" stroke-linejoin="round"/>`;
}

function seal(colour: string): string {
  return `${lit('seal', mix(colour, '#302838', 0.6))}<circle cx="48" cy="48" r="43" fill="url(#seal)" stroke="${ink}" stroke-width="4"/>
    <circle cx="48" cy="48" r="36" fill="none" stroke="${colour}" stroke-width="3" stroke-dasharray="5 6"/>`;
}

function white(shape: string): Picture {
  return picture(64, 64, icon(shape, 32, 32, 54, '#ffffff'));
}

/** Frames, tabs and plates that the screens switch by name. */
function cards(): Record<string, Picture> {
  // The gradient's id is fixed, and cell, fill and others use the same one. That works while a
  // picture holds a single such plate; two in one picture would both paint from one gradient.
  const board = (fill: string, rim: string) =>
    slices(
      64,
      20,
      `${lit('g', fill, 0.15)}${rect(2, 2, 60, 60, 13, `fill="url(#g)" stroke="${rim}" stroke-width="4"`)}`,
    );
  const wood = '#4a382c';
  // The numbers follow families, not the order of drawing: 1 to 3 share the wood and differ by
  // rim, 6 and 7 are violet, 9 and 10 red, while 5, 8 and 11 are rimless fills in gold, violet and
  // red.
  return {
    map_kuan1: board(wood, '#8d7a66'),
    map_kuan2: board(wood, '#c8a06a'),
    map_kuan3: board(wood, '#ffd45a'),
    map_kuan6: board('#3a3458', '#9a8ad0'),
    map_kuan7: board('#3a3458', '#d0a8ff'),
    map_kuan9: board('#58302c', '#d07a60'),
    map_kuan10: board('#58302c', '#ff8a60'),
    map_kuan5: fill('#ffd45a'),
    map_kuan8: fill('#b48cff'),
    map_kuan11: fill('#ff7a5a'),
    tip_yellow: board('#f6e8c4', '#8a6a3c'),
    tip_red: board('#a84a3a', '#5a2018'),
    ZJM_21: board('#4a3a2e', '#c8965a'),
    ZJM_22: board('#3a2d24', '#8a5c36'),
    playerBg: board('#2f62a6', '#8ab4e8'),
    npcBg: board('#fffaf0', '#b89868'),
  };
}

function fill(colour: string): Picture {
  // Corners of radius 11 on a side of 24 leave 2 straight units between them, which is the part
  // that can be drawn out without bending a corner.
  return slices(24, 11, `${lit('g', colour)}${rect(0, 0, 24, 24, 11, 'fill="url(#g)"')}`);
}

/** Families that the code numbers: prizes, roads and techniques. */
function numbered(): Record<string, Picture> {
  const pictures: Record<string, Picture> = {};
  // The place in the list makes the name: the first colour becomes prize1, the fifth prize5. A
  // colour put in between would shift the names after it.
  ['#ff6a4a', '#ffb040', '#b070ff', '#4aa8ff', '#78c850'].forEach((colour, i) => {
    pictures[`prize${i + 1}`] = picture(150, 44, prizeRibbon(colour));
  });
  ['#a89a8a', '#78c850', '#4aa8ff', '#b070ff'].forEach((colour, i) => {
    pictures[`tech_${i + 1}`] = slices(110, 24, cell(colour));
  });
  // A corner with arms right and up, a T with its stem up, a crossing; and what leads there: 1, tiled upwards
  const arms = { 2: 'M100 50H50V0', 3: 'M0 50H100M50 50V0', 4: 'M0 50H100M50 0V100' };
  // The arms run along the middle lines, 50 across and 50 down, out to the picture's edge. A road
  // 36 wide thus crosses an edge from 32 to 68, whichever piece it belongs to, and neighbours meet
  // without a step.
  for (const [count, path] of Object.entries(arms)) pictures[`track_${count}`] = picture(100, 100, track(path));
  // Dots repeat every 2 + 14 = 16 units, and 480 is 30 times 16, so the pattern goes on unbroken
  // from tile to tile. The path starts one period above and ends one below, so that the round ends
  // of dots at the seams are drawn too.
  pictures.track_1 = picture(36, 480, track('M18 -16V496'));
  return pictures;
}

/** The game lays its roads from pieces of these. */
function track(path: string): string {
  const layer = (colour: string, width: number, dashes = '') =>
    `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linejoin="round" ${dashes}/>`;
  // One path, stroked from wide to narrow: 36 under 29 leaves a rim of 3.5 on both sides, and the
  // dotted line lies on top.
  return `${layer('#6d5230', 36)}${layer('#ecd49c', 29)}${layer('#c79f62', 4, 'stroke-dasharray="2 14" stroke-linecap="round"')}`;
}

function prizeRibbon(colour: string): string {
  return `${lit('g', colour)}<path d="M2 4H148L134 22L148 40H2L16 22Z" fill="url(#g)" stroke="${ink}" stroke-width="3" stroke-linejoin="round"/>`;
}

/** A talent is a plate, a round frame in the quality's colour, and rays around the two best. */
function talentParts(): Record<string, Picture> {
  // T and E follow the spread, so these colours hold here even if the palette has its own for
  // them.
  const colours = { ...quality, T: '#ffb84a', E: '#8d8078' };
  const pictures: Record<string, Picture> = {};
  for (const [letter, colour] of Object.entries(colours)) {
    pictures[`${letter}Q`] = picture(96, 96, talentFrame(colour));
    // A radius of 18 on a height of 36 makes both ends full half circles.
    pictures[`${letter}L`] = picture(
      120,
      40,
      rect(2, 2, 116, 36, 18, `fill="${mix(colour, '#241c28', 0.7)}" stroke="${colour}" stroke-width="3"`),
      { border: [20, 18, 20, 18] },
    );
    // Rays are made for every letter in the table; which talents show them is not decided here.
    pictures[`${letter}K`] = picture(128, 128, rays(64, colour, 14, 1));
  }
  return pictures;
}

function talentFrame(colour: string): string {
  // The dark circle's stroke covers radii 42 to 46 and the coloured one 37.5 to 42.5. They overlap
  // by half a unit, so no gap shows between them.
  return `${glow('g', mix(colour, '#3a3148', 0.55), '#221b2c')}<circle cx="48" cy="48" r="44" fill="url(#g)" stroke="${ink}" stroke-width="4"/>
    <circle cx="48" cy="48" r="40" fill="none" stroke="${colour}" stroke-width="5"/>`;
}

/** A hero's four stones form a disc, each rimmed in the colour of its stars. */
function runeParts(): Record<string, Picture> {
  // The index is the number of stars: grey stands at 0 for none, and the first quality's colour at
  // 1. Dropping the grey would shift the colours by one star.
  const colours = ['#a89a8a', ...qualities.map((letter) => quality[letter])];
  const pictures: Record<string, Picture> = {
    runenull: picture(200, 200, icon('health-normal', 100, 100, 150, cream), { density: 1 }),
    rune1: picture(200, 200, sign('rune-stone', 200, '#c0b0e8'), { density: 1 }),
  };
  // Thanks to as const, quarter has the type 1 | 2 | 3 | 4 and not just number.
  for (const quarter of [1, 2, 3, 4] as const) {
    colours.forEach((colour, stars) => {
      pictures[`runeKuang_${quarter}_${stars}`] = runeStone(quarter, colour);
    });
  }
  return pictures;
}

function headFrame(colour: string): Picture {
  // Nothing is filled, so whatever lies behind shows through the middle. Both strokes follow the
  // same line: 8 wide over 12 wide leaves 2 of dark rim inside and outside. The wider one reaches
  // 6 beyond a rectangle from 6 to 124, which is exactly the picture's 0 to 130.
  return picture(
    130,
    130,
    `${lit('g', colour)}${rect(6, 6, 118, 118, 26, `fill="none" stroke="${ink}" stroke-width="12"`)}${rect(6, 6, 118, 118, 26, 'fill="none" stroke="url(#g)" stroke-width="8"')}`,
  );
}
