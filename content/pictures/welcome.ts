/** What waits for whoever comes back: the house of seven days, gifts, the golden goose among all deeds, and the post. */
import { beam, dab, eyes, flat, type Look, limb, line, placed, solid, turned } from './brush';
import { mix, type Picture, palette, picture, random, sign } from './draw';
import { barrel } from './goods';
import { mountain, standing } from './landmarks';
import { floorboards, SKIRTING } from './panoramas';
import { bust, type Person } from './people';
import { coin, gem } from './signs';

const ink = palette.outline;
const gold = '#f0bc54';
const WIDE = 2250;

/** Writes down his journeys, and brings something from each. */
const parr: Person = {
  seed: 'Parr the traveller',
  clothes: 'cloak',
  colour: '#3b5a8a',
  skin: '#c68a5e',
  hair: 'short04',
  hairColour: '#3a2a24',
  beard: true,
};

/** The sign-in: a house before the evening, which goes on mirrored to both sides */
export const inn: Record<string, Picture> = {
  evening: picture(1500, 1624, mirrored(evening()), { density: 0.8 }),
  inn: picture(880, 1624, placed(65, 0, 1, lodging()), { density: 1 }),
  innWindow: picture(220, 236, pane(true)),
  innWindowDark: picture(220, 236, pane(false)),
  /** One of two, drawn before a window for a moment */
  innCurtain: picture(
    72,
    166,
    solid('M2 2H70V150Q62 168 53 152Q44 168 36 152Q27 168 19 152Q10 168 2 150Z', '#e8644a', {
      light: [-5, -4],
      rim: 3,
      ink,
    }),
  ),
  look: picture(48, 48, lens()),
};

/** Gifts of the month. Each …Wall goes on beside its room. */
export const gifts: Record<string, Picture> = {
  giftRoom: picture(750, 800, giftRoom(), { density: 1 }),
  giftWall: picture(750, 800, giftRoom(false), { density: 1 }),
  giftBox: picture(620, 420, giftBox('#e8604a', '#8a3b3b', '#eab48c')),
  giftBoxParr: picture(620, 420, giftBox('#4f9a6a', '#3b5a8a', '#c68a5e')),
  giftCard: picture(560, 190, giftCard('#c8503c')),
  giftCardParr: picture(560, 190, giftCard('#3f6fa8')),
};

export const givers: Record<string, Picture> = {
  parr: picture(800, 800, bust(parr), { density: 0.75 }),
};

export const deedsHall: Record<string, Picture> = {
  deedsWall: picture(750, 560, deeds(), { density: 1 }),
  deedsNiche: picture(750, 560, niche(), { density: 1 }),
  goldenGoose: picture(300, 330, placed(0, 30, 1, goldenGoose())),
};

export const post: Record<string, Picture> = {
  loft: picture(750, 470, loft(), { density: 1 }),
  loftWall: picture(750, 470, loft(false), { density: 1 }),
  postman: picture(400, 400, placed(0, 0, 0.5, postman('bored'))),
  /** While there is no mail */
  postmanAsleep: picture(400, 400, placed(0, 0, 0.5, postman('asleep'))),
  // As sharp as a picture may be that shares the sheet of the rest
  letter: picture(720, 240, letter(), { border: [60, 90, 60, 60], density: 1.375 }),
  stamp: picture(130, 130, stamp()),
  /** Chests for guests: one that is still shut, and one whose gift was taken */
  grayBox: picture(88, 88, sign('locked-chest', 88, '#a89a8a')),
  YQM_07: picture(88, 88, sign('open-chest', 88, '#c8a070')),
  public: picture(80, 80, sign('ringing-bell', 80, '#f0b848')),
  person: picture(80, 80, sign('love-letter', 80, '#f0907a')),
};

/** Where pages of wide windows begin, from the left edge */
const BEGINNING = 24;

/**
 * For wide windows: the walls go on to both sides and down to a floor of boards, and meet the hall and the hatch that stand
 * before them at the left.
 */
export const welcomeRooms: Record<string, Picture> = {
  deeds: picture(WIDE, 1334, room(deeds(), [SKIRTING - 560, SKIRTING - 1120]), { density: 0.8 }),
  loft: picture(WIDE, 1334, room(loft(false, 8), [-50]) + sorting(866), { density: 0.8 }),
};

function room(wall: string, rows: number[]): string {
  const all = rows.flatMap((y) =>
    [-1, 0, 1, 2, 3].map((i) => placed(BEGINNING + 750 * i, y, 1, '<use href="#wall"/>')),
  );
  return `<defs><g id="wall">${wall}</g></defs>${all.join('')}${floorboards()}`;
}

/** Its middle is the picture itself, and each half goes on with the other way round. */
function mirrored(drawing: string): string {
  return `<defs><clipPath id="edge"><rect width="750" height="1624"/></clipPath><g id="once" clip-path="url(#edge)">${drawing}</g></defs><use href="#once" transform="translate(375)"/>
    <use href="#once" transform="translate(375) scale(-1 1)"/><use href="#once" transform="translate(1875) scale(-1 1)"/>`;
}

/** Sky and forest */
function evening(): string {
  const draw = random(77);
  const stars = Array.from({ length: 60 }, () => `M${draw() * 750} ${draw() * 460}h.1`).join('');
  const trees = Array.from({ length: 24 }, (_, i): Parameters<typeof standing>[0][number] => {
    const row = Math.floor(i / 8);
    return [
      i % 3 ? 'pineDark' : 'pine',
      // Of one behind the edge only the tips would show, twice.
      Math.min(750, (i % 8) * 107 + (row % 2) * 40),
      940 + row * 190 + (i % 2) * 26,
      160 + row * 40,
    ];
  });
  return [
    `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#141c4a"/><stop offset=".2" stop-color="#3a3f86"/>
    <stop offset=".36" stop-color="#a8648e"/><stop offset=".48" stop-color="#f6a878"/></linearGradient>
    <linearGradient id="grass" x2="0" y2="1"><stop stop-color="#5d7f4c"/><stop offset="1" stop-color="#2f4a3c"/></linearGradient>
    <rect width="750" height="1624" fill="url(#sky)"/>${line(stars, 3, '#fff4d8')}`,
    dab('M0 790Q375 750 750 790V1460H0Z', '#4a6a58'),
    standing(trees),
    `<path d="M-9 1440H759V1640H-9Z" fill="url(#grass)" stroke="${ink}" stroke-width="3"/>`,
    standing([
      ['oak', 120, 1520, 130],
      ['rock', 360, 1540, 70],
      ['oakLight', 610, 1530, 120],
    ]),
  ].join('');
}

/** The house under its moon */
function lodging(): string {
  return [
    `<linearGradient id="plaster" x2="0" y2="1"><stop stop-color="#f0d09a"/><stop offset="1" stop-color="#c08c62"/></linearGradient>
    <radialGradient id="lamp"><stop stop-color="#ffd98a" stop-opacity=".85"/><stop offset="1" stop-color="#ffb040" stop-opacity="0"/></radialGradient>
    <circle cx="626" cy="206" r="120" fill="url(#lamp)"/>
    <circle cx="626" cy="206" r="58" fill="#fff4cc" stroke="#e8c88a" stroke-width="3"/>`,
    dab('M600 180a12 12 0 1 0 .1 0M640 220a16 16 0 1 0 .1 0M644 176a7 7 0 1 0 .1 0', '#ecd49a', 0.8),
    house(),
    ground(),
  ].join('');
}

/** Roof, chimney and three floors. The six windows and the round one in the gable are filled by the screen. */
function house(): string {
  const bricks = [
    [204, 604],
    [232, 604],
    [218, 620],
    [246, 620],
    [520, 560],
    [534, 576],
    [506, 576],
    [360, 212],
    [346, 228],
    [374, 228],
    [588, 664],
    [616, 664],
    [602, 648],
  ].map(([x, y]) => solid(`M${x} ${y}h24v12h-24Z`, '#c8805a', { light: [-2, -2], rim: 2, ink: '#7a4a30' }));
  const timber = (path: string) => beam(path, '#6b432a', [-3, -3]);
  const tiles = (side: 1 | -1) =>
    Array.from({ length: 13 }, (_, i) => {
      const [x, y, right, down] = [375 + side * i * 33, 104 + i * 49, side * 33, 49];
      const tone = side < 0 ? ['#cf5f43', '#c2543a'] : ['#a8432f', '#9a3a2a'];
      return beam(
        `M${x} ${y}l${right} ${down}v60q${-right / 2} ${4 - down / 2} ${-right} ${-down}Z`,
        tone[i % 2],
        [-3, -6],
      );
    })
      .reverse()
      .join('');
  return [
    // Chimney and its smoke
    dab(
      'M140 300Q110 250 150 226Q130 180 172 168Q166 128 204 130Q214 160 190 184Q206 214 176 236Q190 270 162 300Z',
      '#e8dcf0',
      0.4,
    ),
    beam('M128 296H196V520H128Z', '#9a7a72', [-8, 0]),
    beam('M118 284H206V310H118Z', '#b8938a', [-4, -4]),
    // The house
    `<path d="M40 690H710V1450H40Z" fill="url(#plaster)" stroke="${ink}" stroke-width="4"/>`,
    `<path d="M375 140L745 700V712H5V700Z" fill="url(#plaster)" stroke="${ink}" stroke-width="4"/>`,
    timber('M120 640L236 450L252 462L142 640ZM630 640L514 450L498 462L608 640Z'),
    ...bricks,
    '<circle cx="375" cy="490" r="290" fill="url(#lamp)" opacity=".7"/>',
    tiles(1),
    tiles(-1),
    // Goose on the vane
    line('M375 108V66M345 88H405', 10, ink) + line('M375 108V66M345 88H405', 5, gold),
    placed(362, 70, 0.6, vane()),
    timber('M20 692H730V722H20Z'),
    timber('M40 976H710V1000H40Z'),
    timber('M40 722H62V1256H40ZM688 722H710V1256H688Z'),
    timber('M20 1254H730V1288H20Z'),
  ].join('');
}

/** Says where the wind comes from, whether it blows or not. */
function vane(): string {
  return solid(
    'M-50 -27Q-27 -50 7 -43Q23 -43 27 -63V-90Q30 -113 50 -107Q60 -103 82 -90L57 -86L47 -83V-43Q43 -3 -3 0Q-37 0 -50 -27Z',
    gold,
    { light: [-5, -6], rim: 6, ink },
  );
}

/** The door stands open, and somebody waits to be let in. */
function ground(): string {
  const stones = Array.from({ length: 26 }, (_, i) => {
    const [x, y] = [56 + (i % 13) * 51 + (i > 12 ? 22 : 0), 1304 + (i > 12 ? 70 : 0)];
    return (x > 262 && x < 450) || x > 668
      ? ''
      : beam(
          `M${x} ${y}h40q6 0 6 8v40q0 8 -8 8h-38q-8 0 -8 -8v-40q0 -8 8 -8Z`,
          i % 3 ? '#8d8494' : '#a0968f',
          [-4, -4],
        );
  });
  const cobbles = Array.from({ length: 34 }, (_, i) => {
    const row = Math.floor(i / 7);
    const wide = 34 + row * 11;
    const x = 375 + ((i % 7) - 3) * (wide + 5) + (row % 2 ? 16 : -10);
    const tone = mix(['#d8b488', '#c8a078', '#e0c498'][(i * 5) % 3], '#5a5470', 0.1 * row);
    return beam(
      `M${x - wide / 2} ${1478 + row * 31}q${wide / 2} -15 ${wide} 0q5 17 -8 21h${16 - wide}q-13 -4 -8 -21Z`,
      tone,
      [-3, -4],
    );
  });
  const lantern = (x: number) =>
    `<circle cx="${x}" cy="1350" r="120" fill="url(#lamp)"/>` +
    placed(
      x,
      1320,
      0.8,
      beam('M-24 8H24L16 66H-16Z', '#ffd25a') +
        dab('M-8 60Q-12 42 0 28Q12 42 8 60Z', '#fff6d0') +
        beam('M-30 -2H30V12H-30Z', '#7a4f2c'),
    );
  return [
    `<path d="M40 1288H710V1452H40Z" fill="#6f6674" stroke="${ink}" stroke-width="4"/>`,
    ...stones,
    '<ellipse cx="375" cy="1500" rx="300" ry="110" fill="url(#lamp)" opacity=".8"/>',
    solid('M250 1452H500L690 1640H60Z', '#8f8078', { light: [-6, 0], rim: 3, ink }),
    ...cobbles,
    beam('M284 1456V1370Q290 1296 375 1296Q460 1296 466 1370V1456Z', '#7a4f2c', [-5, -4]),
    `<path d="M302 1456V1374Q306 1314 375 1314Q444 1314 448 1374V1456Z" fill="#ffd98a" stroke="${ink}" stroke-width="4"/>`,
    dab('M330 1456V1392Q340 1340 375 1340Q412 1342 420 1392V1456Z', '#fff4c8', 0.8),
    lantern(244),
    lantern(506),
    standing([
      ['oak', 26, 1500, 120],
      ['oakLight', 728, 1506, 110],
      ['goose', 470, 1520, 62],
      ['reeds', 60, 1600, 70],
      ['mushroom', 690, 1592, 46],
    ]),
    placed(132, 1424, 0.42, barrel()),
    placed(566, 1424, 0.42, barrel()),
  ].join('');
}

/** One of the inn's windows, its room lit or still dark. */
function pane(isLit: boolean): string {
  const [near, far] = isLit ? ['#fff3c0', '#f0a044'] : ['#46548e', '#1c2450'];
  const shutter = (side: string) => beam(side, isLit ? '#4f8fa8' : '#3f6f8c', [-3, -2]);
  const curtain = isLit ? '#e8644a' : '#6a4a7c';
  const flowers = [34, 54, 76, 146, 168, 188].map((x, i) =>
    placed(
      x,
      196 - (i % 2) * 6,
      1,
      `<circle r="9" fill="${['#f4604c', '#ffd24a', '#f08ac0'][i % 3]}" stroke="${ink}" stroke-width="2.500"/><circle r="3" fill="#fff4c8"/>`,
    ),
  );
  return [
    `<radialGradient id="room" cy=".45" r=".7"><stop stop-color="${near}"/><stop offset="1" stop-color="${far}"/></radialGradient>`,
    shutter('M3 26L30 14V200L3 208Z'),
    shutter('M217 26L190 14V200L217 208Z'),
    line(
      'M9 54L24 49M9 84L24 81M9 114L24 113M9 144L24 145M9 174L24 177M211 54L196 49M211 84L196 81M211 114L196 113M211 144L196 145M211 174L196 177',
      3,
      '#24485a',
    ),
    beam('M28 8H192V204H28Z', '#a5713f', [-4, -4]),
    `<path d="M40 20H180V200H40Z" fill="url(#room)" stroke="${ink}" stroke-width="4"/>`,
    solid('M40 20H100Q92 60 40 84Z', curtain, { light: [-3, -4], rim: 3, ink }),
    solid('M180 20H120Q128 60 180 84Z', curtain, { light: [-3, -4], rim: 3, ink }),
    line('M24 206Q40 186 56 206T88 206M196 206Q180 186 164 206T132 206', 8, '#4f8a3c'),
    ...flowers,
    beam('M14 200H206L200 232H20Z', '#b87f48', [-4, -5]),
  ].join('');
}

/** Lets one look closer. */
function lens(): string {
  return [
    line('M31 31L42 42', 12, ink),
    line('M31 31L42 42', 6, '#c98a4a'),
    `<circle cx="20" cy="20" r="15" fill="#d8f4ff" stroke="${ink}" stroke-width="8"/>`,
    `<circle cx="20" cy="20" r="15" fill="none" stroke="${gold}" stroke-width="4"/>`,
    line('M12 18Q14 12 20 11', 3, '#ffffff'),
  ].join('');
}

/** The inn's bar in the morning; whoever gives stands before the window. */
function giftRoom(hasWindow = true): string {
  const boards = Array.from({ length: 10 }, (_, i) =>
    solid(`M${i * 75} 0h75v800h-75Z`, i % 2 ? '#8a5a3c' : '#94623f', { light: [-3, 0], rim: 2, ink: '#5a3822' }),
  );
  const wares: [shape: string, colour: string, x: number, y: number, size: number][] = [
    ['beer-stein', '#f0b04a', 62, 262, 92],
    ['wine-bottle', '#5f9a6a', 128, 256, 96],
    ['teapot', '#e8745a', 66, 452, 92],
    ['honeypot', '#f0b848', 136, 456, 80],
    ['cheese-wedge', '#ffd25a', 622, 266, 78],
    ['beer-stein', '#f0b04a', 692, 262, 92],
    ['candle-light', '#ffe9a8', 620, 448, 94],
    ['bread', '#e0a060', 690, 456, 84],
  ];
  const shelf = (x: number, y: number) =>
    dab(`M${x} ${y + 18}h176v20h-176Z`, '#120a06', 0.35) + beam(`M${x} ${y}h176v18h-176Z`);
  const view = [
    '<radialGradient id="sun"><stop stop-color="#fff0b0" stop-opacity=".95"/><stop offset="1" stop-color="#ffb84a" stop-opacity="0"/></radialGradient>',
    '<linearGradient id="morning" x2="0" y2="1"><stop stop-color="#8fd0ee"/><stop offset=".7" stop-color="#fff0c4"/></linearGradient>',
    '<clipPath id="arch"><path d="M176 640V290Q180 96 375 92Q570 96 574 290V640Z"/></clipPath>',
    beam('M148 660V290Q152 66 375 62Q598 66 602 290V660Z', '#b87f48', [-6, -6]),
    `<g clip-path="url(#arch)"><rect x="170" y="80" width="410" height="600" fill="url(#morning)"/>
    <circle cx="470" cy="250" r="190" fill="url(#sun)"/><circle cx="470" cy="250" r="46" fill="#fffbe4"/>
    ${mountain(250, 470, 260, 150, '#a39bc4')}${mountain(500, 470, 240, 120, '#b0a8ce')}
    ${dab('M170 450Q300 420 400 450T590 440V690H170Z', '#9cc868')}
    ${standing([
      ['mill', 236, 500, 110],
      ['oak', 540, 510, 90],
      ['house', 470, 486, 70],
    ])}</g>`,
    line('M176 640V290Q180 96 375 92Q570 96 574 290V640', 5, ink),
    '<circle cx="375" cy="330" r="420" fill="url(#sun)" opacity=".35"/>',
  ].join('');
  return [
    ...boards,
    hasWindow ? view : '',
    shelf(-10, 306),
    shelf(-10, 498),
    shelf(584, 306),
    shelf(584, 498),
    ...wares.map(([shape, colour, x, y, size]) => placed(x - size / 2, y - size / 2, 1, sign(shape, size, colour))),
  ].join('');
}

/** Held out by both hands, in the giver's sleeves. */
function giftBox(paper: string, sleeve: string, skin: string): string {
  const arm = [
    beam(
      'M196 4Q110 -2 70 84Q16 196 34 262Q56 326 124 310L152 286L132 226Q112 228 120 198Q136 150 206 124Z',
      sleeve,
      [-10, -10],
    ),
    beam('M112 222Q136 196 160 206L176 262Q160 300 130 306Q104 262 112 222Z', '#f3e6cc', [-6, -6]),
    beam(
      'M152 214Q190 190 218 214Q230 232 210 244Q230 250 222 268Q226 284 206 288Q200 304 178 296Q148 296 150 262Z',
      skin,
      [-5, -6],
    ),
  ].join('');
  const treasure: [x: number, y: number, scale: number][] = [
    [222, 128, 1.5],
    [398, 130, 1.5],
    [260, 104, 1.6],
    [362, 102, 1.6],
    [310, 116, 1.8],
  ];
  return [
    '<radialGradient id="glow"><stop stop-color="#fff4b8"/><stop offset="1" stop-color="#ffc84a" stop-opacity="0"/></radialGradient>',
    beam('M136 92H484V390H136Z', mix(sleeve, '#1a1030', 0.2), [-10, 0]),
    '<ellipse cx="310" cy="120" rx="210" ry="110" fill="url(#glow)"/>',
    beam('M180 150L160 112H460L440 150Z', mix(paper, '#1a1030', 0.6), [0, 0]),
    ...treasure.map(([x, y, scale]) => placed(x, y, scale, coin())),
    placed(284, 82, 1.7, gem()),
    placed(344, 78, 1.4, gem()),
    beam('M176 150H444L428 376Q310 396 192 376Z', paper, [-12, -8]),
    beam('M284 150H336L332 388H288Z', '#ffd66b', [-5, -4]),
    beam('M160 140H460V180H160Z', mix(paper, '#ffffff', 0.15), [-5, -6]),
    beam('M280 138H340V182H280Z', '#ffe08a', [-4, -4]),
    arm,
    `<g transform="translate(620 0) scale(-1 1)">${arm}</g>`,
  ].join('');
}

/** Where deeds are kept that somebody was proud of. */
function deeds(): string {
  const panels = Array.from({ length: 6 }, (_, i) =>
    beam(`M${i * 125 + 8} 20h109v470h-109Z`, i % 2 ? '#2f6668' : '#2b5e62', [-4, -4]),
  );
  const kept: [shape: string, colour: string, x: number, y: number, size: number][] = [
    ['dragon-head', '#e8745a', 62, 196, 96],
    ['rubber-boot', '#7ac0e8', 160, 200, 80],
    ['sword-in-stone', '#c4ccd8', 60, 372, 96],
    ['cheese-wedge', '#ffd25a', 160, 382, 76],
    ['big-egg', '#c8a0f0', 592, 200, 80],
    ['crown', '#ffcf4a', 690, 204, 88],
    ['potato', '#d8a060', 590, 384, 76],
    ['viking-helmet', '#c4ccd8', 688, 376, 92],
  ];
  const shelf = (x: number, y: number) =>
    dab(`M${x} ${y + 18}h222v18h-222Z`, '#0a1414', 0.4) + beam(`M${x} ${y}h222v18h-222Z`, '#b8803f');
  return [
    '<rect width="750" height="560" fill="#1f4448"/>',
    ...panels,
    shelf(-14, 240),
    shelf(-14, 420),
    shelf(542, 240),
    shelf(542, 420),
    ...kept.map(([shape, colour, x, y, size]) => placed(x - size / 2, y - size / 2, 1, sign(shape, size, colour))),
  ].join('');
}

/** In that wall, with a pedestal for the greatest of all */
function niche(): string {
  return [
    '<radialGradient id="spot"><stop stop-color="#fff2b8" stop-opacity=".95"/><stop offset="1" stop-color="#ffd070" stop-opacity="0"/></radialGradient>',
    '<linearGradient id="niche" x2="0" y2="1"><stop stop-color="#1c3c48"/><stop offset="1" stop-color="#3f7a78"/></linearGradient>',
    beam('M210 570V236Q216 40 375 36Q534 40 540 236V570Z', '#d8a04a', [-6, -6]),
    `<path d="M236 570V238Q242 66 375 62Q508 66 514 238V570Z" fill="url(#niche)" stroke="${ink}" stroke-width="4"/>`,
    dab('M330 62H420L514 470V560H236V470Z', '#fff0b0', 0.2),
    '<circle cx="375" cy="290" r="330" fill="url(#spot)" opacity=".6"/>',
    beam('M262 410H488V440H262Z', '#f4ead4', [-4, -5]),
    beam('M278 440H472V570H278Z', '#dccdb2', [-10, 0]),
  ].join('');
}

/** The first who ever came back. It bit three who tried to take the measurements. */
function goldenGoose(): string {
  const dark = '#b8741c';
  const body =
    'M22 196Q2 164 22 150Q52 176 96 160Q132 148 150 158Q170 130 160 84Q148 26 188 16Q226 12 226 44Q224 62 206 70Q214 120 212 158Q216 214 176 242Q120 270 72 242Q34 222 22 196Z';
  const crown =
    beam('M164 20L154 -16L174 -4L188 -26L202 -6L222 -18L216 18Q190 8 164 20Z', '#f4f0e4', [-3, -3]) +
    line('M154 -17v.1M188 -27v.1M222 -19v.1', 12, ink) +
    line('M154 -17v.1M188 -27v.1M222 -19v.1', 7, '#e8503a');
  return [
    line('M106 244L100 290H78M150 244L156 290H182', 15, ink) +
      line('M106 244L100 290H78M150 244L156 290H182', 7, '#e8882a'),
    beam(body, '#ffc93c', [-9, -9]),
    beam('M58 186Q104 160 166 184Q172 230 128 238Q80 234 58 186Z', '#ffe07a', [-6, -7]),
    line('M86 200Q118 214 150 202M100 220Q120 228 144 220', 4, dark),
    beam('M222 30L278 48L218 60Z', '#f08a2a', [-2, -5]),
    `<circle cx="200" cy="42" r="7" fill="${ink}"/>`,
    line('M186 26L210 34', 7, ink),
    crown,
    line('M152 120Q182 136 214 120', 16, ink) + line('M152 120Q182 136 214 120', 9, '#d8443a'),
    `<circle cx="186" cy="154" r="21" fill="#f4f0e4" stroke="${ink}" stroke-width="5"/>`,
    dab('M186 139l5 10l11 1l-8 8l2 11l-10 -6l-10 6l2 -11l-8 -8l11 -1Z', '#d8443a'),
    line('M40 190Q50 214 78 230M172 70Q164 40 180 30', 6, '#fff4c0'),
  ].join('');
}

/** Under the roof, where letters wait in pigeonholes. */
function loft(hasHatch = true, rows = 3): string {
  const draw = random(31);
  const holes = Array.from({ length: 7 * rows }, (_, i) => {
    const [x, y] = [(i % 7) * 107 + 4, Math.floor(i / 7) * 112 + 96];
    const letters = Array.from({ length: 1 + Math.floor(draw() * 4) }, (_, k) =>
      turned(
        draw() * 16 - 8,
        x + 50,
        y + 90,
        beam(
          `M${x + 18 + k * 16} ${y + 92 - 40 - draw() * 16}h26V${y + 98}h-26Z`,
          ['#fbeecb', '#cfe2f4', '#f6cdb8', '#f4dca0'][Math.floor(draw() * 4)],
          [-2, -3],
        ),
      ),
    );
    return `<path d="M${x} ${y}h99v104h-99Z" fill="#2a1a12" stroke="${ink}" stroke-width="4"/>${letters.join('')}${beam(`M${x - 4} ${y + 92}h107v14h-107Z`, '#b07a48', [-2, -4])}`;
  });
  const hatch = [
    '<linearGradient id="day" x2="0" y2="1"><stop stop-color="#6cb4e4"/><stop offset="1" stop-color="#e8f4e0"/></linearGradient>',
    '<radialGradient id="sun"><stop stop-color="#fff4c8" stop-opacity=".9"/><stop offset="1" stop-color="#ffe08a" stop-opacity="0"/></radialGradient>',
    beam('M186 480V250Q190 64 375 60Q560 64 564 250V480Z', '#b87f48', [-6, -6]),
    `<path d="M212 480V252Q216 92 375 88Q534 92 538 252V480Z" fill="url(#day)" stroke="${ink}" stroke-width="4"/>`,
    '<clipPath id="hatch"><path d="M214 480V252Q218 94 375 90Q532 94 536 252V480Z"/></clipPath>',
    `<g clip-path="url(#hatch)">${dab('M214 250a34 34 0 0 1 62 -10a28 28 0 0 1 50 16a20 20 0 0 1 0 36H214ZM470 180a28 28 0 0 1 50 -4a24 24 0 0 1 36 20v22h-90a20 20 0 0 1 4 -38Z', '#ffffff', 0.9)}
    ${dab('M200 400Q300 366 375 384T560 380V480H200Z', '#8fbc60')}</g>`,
    '<circle cx="375" cy="260" r="320" fill="url(#sun)" opacity=".5"/>',
  ].join('');
  return [
    `<rect width="750" height="${134 + 112 * rows}" fill="#6e4630"/>`,
    ...holes,
    hasHatch ? hatch : '',
    beam(hasHatch ? 'M-6 -6H756V84L375 26L-6 84Z' : 'M-6 -6H756V84H-6Z', '#8a5a3c', [-4, -6]),
  ].join('');
}

/** The postman's colleagues at their table: what lies there has waited for an hour, or for a year. */
function sorting(left: number): string {
  const top = 960;
  const looks: Look[] = ['tired', 'asleep', 'worried', 'sly'];
  const waiting: [shape: string, colour: string, size: number][] = [
    ['cardboard-box-closed', '#d8a060', 120],
    ['envelope', '#fbeecb', 82],
    ['quill-ink', '#7ab0e0', 92],
    ['love-letter', '#f0907a', 82],
    ['candle-light', '#ffe9a8', 92],
    ['tied-scroll', '#f4dca0', 86],
    ['cardboard-box', '#c8905a', 116],
  ];
  return [
    ...looks.map((look, i) => placed(left + 340 * i, top - 330, 0.42, postman(look))),
    dab(`M${left - 30} ${top + 200}h1430v24h-1430Z`, '#120a06', 0.3),
    ...Array.from({ length: 9 }, (_, i) => beam(`M${left + 150 * i} ${top}h150v210h-150Z`, '#8a5a38', [-4, 0])),
    ...Array.from({ length: 11 }, (_, i) => {
      const [shape, colour, size] = waiting[i % waiting.length]!;
      return placed(left + 6 + 122 * i, top - size * 0.94, 1, sign(shape, size, colour));
    }),
    beam(`M${left - 30} ${top}h1410v44h-1410Z`, '#b07a48', [0, -8]),
  ].join('');
}

/** Never late. Sometimes early, which is worse. 800 wide. */
function postman(look: Look): string {
  const blue = '#8fa6cc';
  return [
    limb('M190 800Q90 700 130 560Q180 470 280 520L290 800Z', mix(blue, '#2a3058', 0.25)),
    limb('M610 800Q710 700 670 560Q620 470 520 520L510 800Z', mix(blue, '#2a3058', 0.25)),
    limb('M230 800Q200 600 270 500H530Q600 600 570 800Z', '#c8d4e8'),
    limb(
      'M262 540Q250 470 280 420H520Q550 470 538 540L500 580L460 548L400 596L340 548L300 580Z',
      '#5fb89a',
      [-16, -16],
    ),
    limb('M240 350Q236 190 400 186Q564 190 560 350Q552 500 400 504Q248 500 240 350Z', blue),
    eyes(look, 400, 350, 0.95),
    flat('M340 424Q400 390 460 424L404 520Z', '#f2b43a', 9),
    flat('M352 424q22 -28 48 -6q26 -22 48 6q-24 14 -48 10q-24 4 -48 -10Z', '#fff6e4', 7),
    limb('M216 240Q200 70 400 60Q600 70 584 240Q400 180 216 240Z', '#c8443a', [-16, -14]),
    limb('M196 256Q400 170 604 256Q600 306 560 292Q400 226 240 292Q200 306 196 256Z', '#7a241e', [-8, -10]),
    limb('M344 110H456V184H344Z', '#fbeecb', [-6, -6]),
    line('M348 114L400 152L452 114', 9, '#000'),
    limb('M236 590L270 540L560 740L540 800H500Z', '#8a5a34', [-10, -10]),
    limb('M450 690H690V810H450Z', '#b8783f', [-14, -10]),
    turned(-8, 520, 660, limb('M480 600H580V700H480Z', '#fbeecb', [-8, -8])),
    turned(10, 620, 660, limb('M580 610H670V700H580Z', '#cfe2f4', [-8, -8])),
    limb('M440 684H700V744Q570 790 440 744Z', '#cf8f50', [-10, -10]),
    flat('M548 736H592V786H548Z', '#ffd66b', 8),
  ].join('');
}

/** Folded twice; airmail along its upper edge. ↔ */
function letter(): string {
  const edge = Array.from({ length: 18 }, (_, i) =>
    dab(`M${24 + i * 38} 22h22l-10 18h-22Z`, i % 2 ? '#4f7fb8' : '#d8503c'),
  );
  return [
    dab('M14 26H712V236H14Z', '#120a06', 0.4),
    beam('M8 12L360 8L712 12V228L360 232L8 228Z', '#fbf2da', [-4, -5]),
    ...edge,
  ].join('');
}

/** On letters from the guild. */
function stamp(): string {
  const teeth =
    Array.from({ length: 8 }, (_, i) => `M${8 + i * 13.4} 5v.1M${8 + i * 13.4} 125v.1`).join('') +
    Array.from({ length: 9 }, (_, i) => `M5 ${10 + i * 13.7}v.1M105 ${10 + i * 13.7}v.1`).join('');
  return [
    '<path d="M6 6H104V124H6Z" fill="#fffaf0" stroke="#b89868" stroke-width="2"/>',
    line(teeth, 7, '#fbf2da'),
    '<path d="M16 16H94V114H16Z" fill="#4f7fb8"/>',
    dab('M16 84Q50 70 94 86V114H16Z', '#7fb05a'),
    standing([['goose', 52, 98, 56]]),
    `<g opacity=".55">${line('M60 30a34 34 0 1 1 -.1 0M96 44q14 8 28 0M98 58q14 8 28 0M98 72q14 8 28 0', 3.5, '#3a2a3a')}</g>`,
  ].join('');
}

/** Stamped anew each day. */
function giftCard(colour: string): string {
  return [
    dab('M16 30H552V190H16Z', '#120a06', 0.3),
    beam('M24 8H536Q552 8 552 24V160Q552 176 536 176H24Q8 176 8 160V24Q8 8 24 8Z', '#fbeecb', [-4, -5]),
    beam('M24 8H156V176H24Q8 176 8 160V24Q8 8 24 8Z', colour, [-4, -5]),
    line('M176 26H534V158H176Z', 3, '#d9a45b'),
    line('M156 14V170', 4, '#fbeecb'),
  ].join('');
}
