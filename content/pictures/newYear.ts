/** The new year's festival: an old tree in blossom, its lanterns, and the beast that comes down from the hills. */
import { bold, type Circle, dab, eyes, flat, limb, line, placed, puff, solid, wrapped } from './brush';
import { creatures } from './creatures';
import { fade, mix, type Picture, palette, picture, rect, sign } from './draw';
import { mountain, standing } from './landmarks';

const ink = palette.outline;

export const newYearPictures: Record<string, Picture> = {
  festive: picture(750, 920, festive(), { density: 1 }),
  petal: picture(
    30,
    26,
    `<path d="M3 15Q10 0 27 8Q24 24 3 15Z" fill="#ffd8e0" stroke="#a83a5a" stroke-opacity=".6" stroke-width="2"/>`,
  ),
  nian: picture(800, 800, nian(), { density: 1 }),
  dayOpen: picture(124, 176, lantern('#ff6a3a', '#fffbe0')),
  dayShut: picture(124, 176, lantern('#c83c3c', '#e8a070')),
  dayDone: picture(124, 176, lantern('#7a3444', '#a87068')),
  year: picture(236, 186, year('#c83a30', '#8a2024', '#e8a850', '#f6c860')),
  yearOpen: picture(236, 186, year('#ffdc7a', '#f0a030', '#fff4c0', '#e0402e')),
  lookAt: picture(44, 44, sign('magnifying-glass', 44, '#fff0c8')),
  yearShut: picture(236, 186, year('#5c3040', '#3a1c2c', '#8a5a5a', '#7a4a50')),
};

export const newYearRooms: Record<string, Picture> = { festive: picture(750, 920, festive(true), { density: 1 }) };

/** The crown lies over the list; each gift brings its branch and its piece of the trunk. */
export const luckyTree: Record<string, Picture> = {
  newYearNight: picture(750, 1624, newYearNight(), { density: 1 }),
  crown: picture(1080, 470, placed(165, 0, 1, crown()), { density: 1 }),
  bough: picture(750, 186, bough()),
  bole: picture(160, 190, bole()),
};

/** What rewards hold that nobody knows yet: the beast's pocket, and the nest in the tree's top */
export const surprises: Record<string, Picture> = {
  yearPocket: picture(100, 100, pocket()),
  yearNest: picture(100, 100, nest()),
};

/** Hung on the tree it pays for a gift. */
export const charmDrawing = charm();

/**
 * New year's eve: the old tree is in blossom, against all advice. Wide windows show where it repeats: there each thing goes on
 * by itself, so that the same one stands in front on both sides.
 */
function festive(isWide = false): string {
  const goOn = (things: string[]) => (isWide ? things : [things.join('')]).map((thing) => wrapped(thing, 750)).join('');
  const trunk =
    'M318 880Q344 800 330 660Q322 560 250 470L284 440Q340 500 356 540Q360 470 350 400H408Q404 470 412 536Q440 490 496 436L528 468Q450 560 438 660Q426 800 470 880Q420 860 394 890Q366 860 318 880Z';
  return `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#241c50"/><stop offset=".5" stop-color="#7a2f5c"/>
    <stop offset=".82" stop-color="#f08a58"/></linearGradient><rect width="750" height="920" fill="url(#sky)"/>
    ${wrapped(firework(80, 510, 74, '#ffd45a') + firework(664, 486, 88, '#7ae8d0'), 750)}
    ${firework(180, 610, 46, '#ff8ab0')}${firework(560, 620, 40, '#ffd45a')}
    ${goOn([mountain(70, 760, 300, 130, '#6a3a6a'), mountain(690, 760, 290, 120, '#6a3a6a')])}
    ${solid('M-10 737Q160 700 360 742T760 737V930H-10Z', '#e8e0f4', { light: [0, 9], shade: 0.25, rim: 3 })}
    ${wrapped(
      standing([
        ['house', 52, 772, 92],
        ['houseGold', 138, 752, 66],
        ['pineSnowy', 214, 768, 74],
        ['pineSnowy', 560, 764, 70],
        ['houseBlue', 628, 752, 66],
        ['house', 706, 776, 92],
      ]),
      750,
    )}
    ${solid(trunk, '#8a5a44', { light: [-9, 0], rim: 5, ink })}${line('M372 850Q384 760 372 660M400 800Q402 700 396 600M356 640Q352 590 330 556', 5, '#5f3a30')}
    ${goOn(clumps())}`;
}

/** Comes down from the hills once a year. It was only ever hungry. */
function nian(): string {
  const fur = '#e2543c';
  const mane = '#f6b840';
  return [
    limb('M90 800Q110 640 280 590H530Q710 640 720 800Z', fur),
    limb(
      'M180 560L70 590L120 480L30 430L130 380L70 270L190 280L190 160L290 220L350 110L420 210L520 120L550 230L670 180L650 300L770 310L690 400L780 480L670 510L700 620L580 600Q400 700 180 560Z',
      mane,
    ),
    limb('M176 440Q170 250 390 236Q624 244 628 440Q626 640 400 660Q180 640 176 440Z', fur),
    // Horn
    limb('M330 250Q330 120 400 40Q460 130 464 250Q396 276 330 250Z', '#fff0c4', [-14, -8]),
    line('M346 196Q396 214 452 196M360 146Q398 160 438 146', 8),
    eyes('moved', 388, 400, 1.02),
    limb('M236 548Q230 470 320 462Q420 462 424 540Q420 640 324 648Q240 640 236 548Z', '#fff0d0', [-10, -12]),
    flat('M276 500Q276 474 320 472Q364 474 362 500Q346 530 320 532Q290 530 276 500Z', '#3a2030', 8),
    line('M320 532V566M320 566Q290 600 264 576M320 566Q352 600 384 572', 9),
    flat('M280 590L290 620L306 596ZM336 596L350 620L362 588Z', '#ffffff', 6),
    dab('M470 520a44 30 0 1 0 88 0a44 30 0 1 0 -88 0Z', '#ff9a8a', 0.8),
    line('M560 330Q600 350 600 400M590 300Q640 330 640 390', 10, '#f6b840'),
  ].join('');
}

/** A day of the sign-in, and the number of a gift of the tree. Both lie at its middle. */
function lantern(colour: string, light: string): string {
  return `${line('M62 0V22', 5, ink)}${bold('M8 88Q8 34 62 34Q116 34 116 88Q116 142 62 142Q8 142 8 88Z', colour, [-8, -7])}
    ${line('M34 40Q18 88 34 136M90 40Q106 88 90 136', 3, mix(colour, ink, 0.4))}
    <radialGradient id="flame"><stop stop-color="${light}"/><stop offset=".7" stop-color="${light}" stop-opacity=".75"/><stop offset="1" stop-color="${light}" stop-opacity="0"/></radialGradient>
    <circle cx="62" cy="88" r="48" fill="url(#flame)"/>${bold('M38 22H86V40H38ZM38 136H86V152H38Z', '#f6c04a', [-2, -4])}
    ${line('M50 152V172M62 152V176M74 152V172', 4, '#f6c04a')}`;
}

/** A challenge of the spring: its number on red paper, its prize right of it. */
function year(top: string, bottom: string, rim: string, paper: string): string {
  return `${fade('g', top, bottom)}${rect(3, 5, 230, 178, 18, `fill="${ink}"`)}${rect(3, 3, 230, 174, 18, `fill="url(#g)" stroke="${ink}" stroke-width="4"`)}
    ${rect(10, 10, 216, 160, 12, `fill="none" stroke="${rim}" stroke-width="3"`)}
    ${bold('M66 34L118 90L66 146L14 90Z', paper, [-4, -5])}<path d="M66 48L105 90L66 132L27 90Z" fill="none" stroke="${rim}" stroke-opacity=".8" stroke-width="2.500"/>`;
}

/** The sky behind the lucky tree. */
function newYearNight(): string {
  const fireworks = [
    firework(660, 560, 90, '#7ae8d0'),
    firework(300, 640, 60, '#ffd45a'),
    firework(560, 960, 80, '#ff8ab0'),
    firework(250, 1180, 70, '#ffd45a'),
    firework(690, 1300, 60, '#7ae8d0'),
  ];
  return `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#241c50"/><stop offset=".55" stop-color="#6a2c5c"/>
    <stop offset="1" stop-color="#e8785a"/></linearGradient><rect width="750" height="1624" fill="url(#sky)"/>
    ${wrapped(fireworks.join(''), 750)}`;
}

function crown(): string {
  return clumps().join('');
}

/** Eight of blossom, the farther ones darker. */
function clumps(): string[] {
  const places: [x: number, y: number, size: number, colour: string][] = [
    [190, 110, 1.25, '#d8648a'],
    [560, 100, 1.25, '#d8648a'],
    [376, 130, 1.3, '#e87a9a'],
    [40, 250, 1.15, '#ee8aa6'],
    [712, 250, 1.15, '#ee8aa6'],
    [214, 300, 1.1, '#f7a4b8'],
    [540, 300, 1.1, '#f7a4b8'],
    [376, 346, 1, '#fbb8c6'],
  ];
  return places.map(([x, y, size, colour], i) => {
    const shape: Circle[] = [
      [-92, 16, 62],
      [-44, -34, 72],
      [32, -44, 76],
      [96, 6, 62],
      [36, 40, 72],
      [-34, 44, 70],
    ];
    const flowers = Array.from({ length: 11 }, (_, n) => {
      const angle = n * 2.4 + i;
      const reach = 26 + 29 * Math.sqrt(n);
      return blossom(
        Math.cos(angle) * reach * 1.2,
        Math.sin(angle) * reach * 0.74,
        0.95 + ((n * 5) % 4) * 0.16,
        ['#fff0f2', '#ffd0da', '#ffffff'][n % 3],
      );
    });
    return placed(x, y, size, puff(`clump${i}`, shape, colour, 6) + flowers.join(''));
  });
}

/** Gifts hang from it, 40 below. */
function bough(): string {
  const wood = 'M130 30Q260 66 400 44T700 40L716 50Q560 70 420 64T140 84Z';
  const twig = (x: number, y: number, size: number) =>
    blossom(x, y, size) + blossom(x + 22 * size, y - 16 * size, size * 0.8, '#ffffff');
  const drawing = `${solid(wood, '#8a5a44', { light: [0, -5], rim: 4.5, ink })}${twig(690, 44, 1.6)}${twig(640, 34, 1.1)}${twig(196, 42, 1.2)}${twig(430, 36, 1.1)}`;
  return placed(0, 8, 1, drawing);
}

/** The trunk, tiled downwards. */
function bole(): string {
  return `<rect x="14" width="132" height="190" fill="#6a4034"/><rect x="18" width="104" height="190" fill="#8a5a44"/>
    ${line('M50 0Q40 60 52 110T46 190M92 0Q100 50 88 100T96 190', 5, '#6a4034')}${line('M16 0V190M144 0V190', 5, ink)}`;
}

/** Red paper that hangs on a branch, and hopes. */
function charm(): string {
  return [
    line('M50 18Q38 2 50 2Q62 2 50 18', 7, ink),
    line('M50 18Q38 2 50 2Q62 2 50 18', 3, '#f6c04a'),
    bold('M26 18H74V70L50 84L26 70Z', '#e2483a', [-4, -4]),
    '<path d="M32 24H68V66L50 76L32 66Z" fill="none" stroke="#ffd25a" stroke-width="3"/>',
    `<circle cx="50" cy="46" r="13.500" fill="#ffd25a" stroke="${ink}" stroke-width="3"/><path d="M46 42H54V50H46Z" fill="${ink}"/>`,
    line('M44 82V96M50 85V98M56 82V96', 6, ink),
    line('M44 82V95M50 85V97M56 82V95', 2.5, '#f6c04a'),
  ].join('');
}

/** Fourteen beams and a glow. */
function firework(x: number, y: number, reach: number, colour: string): string {
  const beams = Array.from({ length: 14 }, (_, i) => {
    const angle = (i * Math.PI) / 7;
    const at = (part: number) => `${x + Math.cos(angle) * reach * part} ${y + Math.sin(angle) * reach * part}`;
    return `M${at(0.34)}L${at(i % 2 ? 0.74 : 1)}`;
  });
  return `<circle cx="${x}" cy="${y}" r="${reach * 1.1}" fill="${colour}" fill-opacity=".14"/>${line(beams.join(''), 5, colour)}
    <circle cx="${x}" cy="${y}" r="5" fill="#fff"/>`;
}

/** Five petals. */
function blossom(x: number, y: number, size: number, colour = '#ffd8e0'): string {
  const petals = Array.from(
    { length: 5 },
    (_, i) => `<ellipse cx="0" cy="-9" rx="6.500" ry="8.500" transform="rotate(${i * 72})"/>`,
  );
  return placed(
    x,
    y,
    size,
    `<g fill="${colour}" stroke="#a83a5a" stroke-width="1.800">${petals.join('')}</g><circle r="4" fill="#ffcf4a"/>`,
  );
}

/** Sewn by the beast itself */
function pocket(): string {
  return `${bold('M16 38Q50 26 84 38Q98 92 50 94Q2 92 16 38Z', '#c83a30', [-5, -6])}${bold('M14 26H86L82 46H18Z', '#f6b840', [-3, -4])}
    ${line('M30 58h10M34 53v10M60 74h10M65 69v10', 4, '#ffd88a')}`;
}

/** Somebody lives there. */
function nest(): string {
  return `<g transform="translate(6 -6) scale(.11)">${creatures[10801]!()}</g>
    ${bold('M6 66Q50 84 94 66Q90 96 50 96Q10 96 6 66Z', '#8a5a34', [-4, -4])}${line('M18 78L40 86M34 76L66 88M58 80L84 74', 3.5, '#5f3c20')}`;
}
