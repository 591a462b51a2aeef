/**
 * Who meets an endless run in rooms without a battle, each cut out of paper: the stranger with three offers at a chaos source
 * (`yuan`), and somebody who tries to get warm at a camp (`campGhost`).
 */
import { bold, dab, eyes, line, paperRim, placed, solid, turned } from './brush';
import { mix, type Picture, palette, picture } from './draw';
import { hill, standing } from './landmarks';
import { rays } from './shine';

const ink = palette.outline;
const WIDE = 2400;

/** Where he sells in wide windows */
export const strangerRooms: Record<string, Picture> = {
  source: picture(WIDE, 1334, wideSource(), { density: 0.8 }),
};

/** What the stranger offers, and the marks of his offers */
const cloths = { Red: '#e0503c', Gold: '#f2b53a', Blue: '#3fa0c8' };

export const strangers: Record<string, Picture> = {
  yuan: picture(750, 1160, source(), { density: 1, sheet: 'yuan' }),
  campGhost: picture(750, 1340, camp(), { density: 1, sheet: 'campGhost' }),
  stranger: picture(750, 910, stranger(), { density: 1.5, sheet: 'yuan' }),
  /** The blue one, while it blinks */
  offerAsleep: picture(150, 170, offer(cloths.Blue, 'asleep'), { sheet: 'yuan' }),
  ...Object.fromEntries(
    Object.entries(cloths).map(([name, colour]) => [
      `offer${name}`,
      picture(150, 170, offer(colour, name === 'Blue' && 'awake'), { sheet: 'yuan' }),
    ]),
  ),
};

/** The way to the source: all that stands up from the page, cut out of paper. */
function source(): string {
  return `${paperRim()}${chaosSky(750, 1160)}${glimmer()}${far()}${gap()}
    <g filter="url(#cut)">${ground('M-30 790Q160 720 375 730T790 790V1200H-30Z')}${steps()}</g>`;
}

/** The same for wide windows, where it lies at the left */
function wideSource(): string {
  const beside = [0, 1, 2, 3].map((i) => placed(24 + 750 * i, 140, 1, glimmer() + far()));
  return `${paperRim()}${chaosSky(WIDE, 1334)}${beside.join('')}${placed(24, 140, 1, gap())}
    <g filter="url(#cut)">${ground(`M-30 930Q200 860 600 870T${WIDE + 30} 920V1400H-30Z`)}${placed(24, 140, 1, steps())}</g>`;
}

function chaosSky(width: number, height: number): string {
  return `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#2b2468"/><stop offset=".36" stop-color="#6a3f98"/>
    <stop offset=".6" stop-color="#e07a98"/></linearGradient><rect width="${width}" height="${height}" fill="url(#sky)"/>`;
}

function glimmer(): string {
  const stars = Array.from({ length: 46 }, (_, i) => {
    const [x, y] = [(i * 271) % 750, (i * 163) % 620];
    return `<circle cx="${x}" cy="${y}" r="${1.6 + (i % 4) * 0.9}" fill="#fff4d8" fill-opacity="${0.45 + (i % 3) * 0.25}"/>`;
  });
  return stars.join('');
}

function far(): string {
  return `<g filter="url(#cut)">${hill(90, 790, 420, 250, '#8a6cb4')}${hill(660, 790, 440, 280, '#7c62ac')}
    ${standing([
      ['stalagmite', 60, 640, 160],
      ['stalagmite', 690, 650, 190],
      ['crystalPurple', 140, 690, 110],
    ])}</g>`;
}

function ground(shape: string): string {
  return solid(shape, '#9a86cc', { light: [0, -10], shade: 0.2 });
}

/** Where everything comes from, between its stones */
function gap(): string {
  const swirl = (turn: number, colour: string, width: number) =>
    turned(turn, 375, 430, line('M375 430Q520 330 560 470Q560 620 400 660Q190 660 140 470', width, colour));
  const stone = (angle: number, i: number) =>
    turned(
      angle,
      375,
      430,
      solid('M322 96L334 52Q375 40 418 54L428 98Q376 84 322 96Z', i % 2 ? '#8f80b8' : '#a495c8', {
        light: [-5, -5],
        rim: 5,
        ink,
      }),
    );
  return `<g transform="translate(-145 -90)">${rays(520, '#ffd8f0', 22, 0.5)}</g>
    <radialGradient id="hole"><stop stop-color="#fff6d8"/><stop offset=".3" stop-color="#8af0e4"/><stop offset=".72" stop-color="#3a8ad0"/>
    <stop offset="1" stop-color="#30308a"/></radialGradient>
    <g filter="url(#cut)" transform="translate(30 36) scale(.92)"><circle cx="375" cy="430" r="322" fill="url(#hole)" stroke="${ink}" stroke-width="6"/>
    ${[0, 60, 120, 180, 240, 300].map((turn, i) => swirl(turn, i % 2 ? '#8ae4f4' : '#d8fff4', i % 2 ? 9 : 16)).join('')}
    ${Array.from({ length: 20 }, (_, i) => stone(i * 18, i)).join('')}</g>`;
}

/** Slabs that lead to it, and what grows beside them */
function steps(): string {
  const slab = (x: number, y: number, size: number) =>
    placed(
      x,
      y,
      size,
      solid('M-100 0L-66 -26H60L104 -2L70 28H-60Z', '#b8a8dc', { light: [-6, -8], rim: 4 / size, ink }),
    );
  return `${slab(372, 800, 1.5)}${slab(420, 890, 1.9)}${slab(350, 1010, 2.3)}
    ${standing([
      ['crystal', 70, 840, 130],
      ['crystalPurple', 690, 850, 150],
      ['lamp', 640, 900, 120],
      ['rockDark', 110, 930, 60],
      ['crystalPurple', 40, 1000, 110],
      ['rockDark', 700, 1010, 80],
    ])}`;
}

/** The fire still burns: somebody is trying to get warm. */
function camp(): string {
  const stars = Array.from({ length: 50 }, (_, i) => {
    const [x, y] = [(i * 271) % 750, (i * 149) % 520];
    return `<circle cx="${x}" cy="${y}" r="${1.6 + (i % 4) * 0.8}" fill="#fff4d8" fill-opacity="${0.4 + (i % 3) * 0.25}"/>`;
  });
  const tent = [
    bold('M40 850L262 400L300 396L560 836L470 880Z', '#c8743c', [-14, -8]),
    bold('M40 850L262 400L400 870Z', '#eeb878', [-8, -6]),
    bold('M140 856L258 520L340 866Z', '#3a2438', [0, 0]),
    bold('M258 520L140 856L104 852Q196 700 258 520Z', '#d89a58', [-4, 0]),
    line('M268 402L252 350M288 400L310 346', 16, ink),
    line('M268 402L252 350M288 400L310 346', 8, '#a8703e'),
  ].join('');
  const ghost = [
    bold(
      'M530 520Q640 508 660 640Q668 760 690 880Q660 860 634 890Q604 862 574 894Q544 862 512 892Q486 866 458 882Q440 760 436 660Q440 532 530 520Z',
      '#dcecf8',
      [-12, -10],
    ),
    eyes('moved', 540, 626, 0.56),
    bold('M520 690Q544 676 566 692Q566 716 544 718Q520 714 520 690Z', '#4a5a80', [-2, -3]),
    dab('M470 678a18 12 0 1 1 .1 0M620 676a18 12 0 1 1 .1 0', '#f0a0b8', 0.6),
    // A nightcap against the cold
    bold(
      'M448 580Q470 486 560 480Q660 474 706 560Q690 590 668 566Q650 540 630 542L650 612Q546 570 448 602Z',
      '#4f6cc4',
      [-6, -8],
    ),
    bold('M684 570a22 22 0 1 1 44 0a22 22 0 1 1 -44 0Z', '#fff4dc', [-4, -4]),
    bold('M436 596Q546 548 660 600L654 630Q546 584 440 626Z', '#fff4dc', [-3, -4]),
    line('M470 796L330 690', 13, ink),
    line('M470 796L330 690', 6, '#a8703e'),
    bold('M296 640L346 652L336 706L288 692Z', '#fff8e8', [-5, -6]),
    dab('M292 686L336 700L334 706L288 692Z', '#c8843c'),
    bold('M452 770Q490 756 516 786Q520 818 484 822Q446 812 452 770Z', '#dcecf8', [-4, -5]),
  ].join('');
  const fire = [
    '<radialGradient id="warmth"><stop stop-color="#ffb850" stop-opacity=".85"/><stop offset="1" stop-color="#ff8a30" stop-opacity="0"/></radialGradient>',
    '<circle cx="300" cy="850" r="330" fill="url(#warmth)"/>',
    bold('M196 966L384 910L396 938L210 996Z', '#8a5a34', [-4, -6]),
    bold('M404 966L216 910L204 938L390 996Z', '#a06a3e', [-4, -6]),
    bold(
      'M300 720Q390 800 380 870Q376 944 300 948Q222 944 220 872Q218 820 260 790Q266 826 284 832Q272 770 300 720Z',
      '#f27a2c',
      [-8, -4],
    ),
    bold(
      'M306 800Q352 850 346 890Q340 936 300 938Q258 934 258 892Q260 860 284 846Q292 866 304 862Q298 830 306 800Z',
      '#ffcf4a',
      [-5, -3],
    ),
    dab('M302 870Q322 892 316 912Q300 930 284 912Q280 892 302 870Z', '#fff8d8'),
  ].join('');
  return `${paperRim()}<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#16245c"/><stop offset=".5" stop-color="#3f5a9a"/>
    <stop offset=".7" stop-color="#8a86b8"/></linearGradient><rect width="750" height="1340" fill="url(#sky)"/>${stars.join('')}
    <circle cx="590" cy="190" r="120" fill="#fff4c8" fill-opacity=".18"/><circle cx="590" cy="190" r="78" fill="#fff2c4"/>
    <g transform="translate(0 130)"><g filter="url(#cut)">${hill(120, 760, 520, 200, '#4a6a8a')}${hill(640, 760, 460, 240, '#42607e')}
    ${standing([
      ['pineDark', 50, 640, 210],
      ['pineDark', 150, 600, 170],
      ['pineDark', 700, 640, 230],
      ['pineDark', 440, 590, 150],
      ['pineDark', 590, 590, 170],
    ])}</g>
    <g filter="url(#cut)">${solid('M-30 770Q200 730 420 760T790 760V1260H-30Z', '#5f8a6a', { light: [0, -10], shade: 0.2 })}</g>
    <g transform="translate(-70 -100) scale(1.12)"><g filter="url(#cut)">${tent}</g><g filter="url(#cut)">${ghost}</g>${fire}</g>
    ${standing([
      ['rock', 60, 980, 70],
      ['mushroom', 676, 980, 60],
      ['mushroom', 718, 1010, 44],
    ])}</g>`;
}

/** Has three arms, and something for each choice. His hands are at 92, 652; 375, 718; 658, 652. */
function stranger(): string {
  const cloak = '#4b3a96';
  const lining = '#e0a040';
  const hand = (x: number, y: number) =>
    placed(
      x,
      y,
      1.06,
      bold('M-36 -44Q0 -54 36 -44L40 6Q38 34 24 32Q12 40 0 32Q-12 40 -24 32Q-38 34 -40 6Z', '#a8e4dc', [-6, -7]) +
        line('M-14 6V28M2 8V30M18 6V28', 4, ink),
    );
  const sleeve = [
    bold('M262 500Q150 470 66 528Q30 560 34 634Q96 660 156 634Q196 690 262 700Z', cloak, [-10, -12]),
    bold('M30 612Q94 644 160 612L164 640Q96 676 28 640Z', lining, [-4, -4]),
  ].join('');
  const stars = [
    [300, 280, 3],
    [452, 274, 4],
    [336, 250, 2.5],
    [420, 244, 2.5],
    [284, 410, 3],
    [462, 424, 3],
    [300, 446, 2.5],
    [440, 456, 2.5],
  ].map(([x, y, r]) => `<circle cx="${x}" cy="${y}" r="${r}" fill="#bfe8ff"/>`);
  const hat = [
    bold('M300 150L290 34Q376 14 460 34L450 150Z', '#2c2456', [-12, 0]),
    bold('M297 116L298 152Q376 168 452 152L453 116Q376 136 297 116Z', '#e0503c', [-6, 0]),
    bold('M226 146Q376 208 526 146Q540 170 500 180Q376 214 252 180Q212 170 226 146Z', '#2c2456', [-4, -6]),
  ].join('');
  const star = (x: number, y: number, size: number) =>
    placed(x, y, size, dab('M0 -14L4 -4L14 0L4 4L0 14L-4 4L-14 0L-4 -4Z', '#ffd878'));
  const drawing = [
    hand(92, 652),
    hand(658, 652),
    `<g>${sleeve}</g><g transform="translate(750) scale(-1 1)">${sleeve}</g>`,
    bold(
      'M250 480Q170 520 170 640Q170 760 140 870Q176 850 208 880Q240 846 276 888Q310 852 346 896Q380 856 414 892Q450 852 484 886Q516 846 548 878Q580 850 612 870Q580 760 580 640Q580 520 500 480Z',
      cloak,
      [-16, -8],
    ),
    line(
      'M232 640Q226 760 204 846M520 640Q526 760 548 846M300 790Q300 830 292 856M452 790Q452 830 462 856',
      5,
      '#33266e',
    ),
    ...[
      [214, 700, 1],
      [250, 800, 0.7],
      [196, 800, 0.8],
      [536, 700, 0.8],
      [500, 800, 1],
      [556, 790, 0.7],
      [268, 720, 0.6],
      [480, 730, 0.6],
    ].map(([x, y, size]) => star(x!, y!, size! * 1.2)),
    // A collar, as bright as his offers
    bold('M222 486Q375 590 528 486L554 548Q375 656 196 548Z', lining, [-6, -8]),
    bold(
      'M375 144Q232 160 206 350Q206 450 250 510Q375 574 500 510Q544 450 544 350Q518 160 375 144Z',
      cloak,
      [-16, -16],
    ),
    `<path d="M375 218Q262 226 256 356Q262 480 375 490Q488 480 494 356Q488 226 375 218Z" fill="#120c2c" stroke="${ink}" stroke-width="6"/>`,
    ...stars,
    eyes('sly', 369, 350, 0.66, '#ffe45a'),
    '<path d="M306 406Q375 472 446 400Q440 460 376 464Q318 460 306 406Z" fill="#ffe45a"/>',
    line('M330 424V452M352 436V462M376 440V464M400 436V462M424 422V450', 4, '#120c2c'),
    turned(-9, 375, 150, hat),
    // The third arm comes from where nobody has one
    hand(375, 718),
    bold('M306 594Q375 570 444 594L458 680Q375 712 292 680Z', cloak, [-8, -8]),
    bold('M288 664Q375 698 462 664L466 690Q375 728 284 690Z', lining, [-4, -4]),
    ...[
      [92, 560, 0.9],
      [140, 586, 0.6],
      [658, 560, 0.9],
      [610, 586, 0.6],
    ].map(([x, y, size]) => star(x!, y!, size! * 1.2)),
  ];
  return `${paperRim()}<g filter="url(#cut)">${drawing.join('')}</g>`;
}

/** Something in a cloth, held by its knot; one of them looks back. */
function offer(colour: string, eye: 'awake' | 'asleep' | false): string {
  return [
    bold('M60 44Q30 10 16 20Q14 40 52 56ZM90 44Q120 10 134 20Q136 40 98 56Z', colour, [-4, -4]),
    bold('M75 42Q108 46 126 84Q146 130 112 152Q75 170 38 152Q4 130 24 84Q42 46 75 42Z', colour, [-9, -8]),
    line('M62 60Q40 84 40 112M88 60Q112 84 112 116M75 62V84', 4, mix(colour, '#2a1020', 0.45)),
    bold('M56 40Q75 30 94 40Q98 54 86 60Q75 64 64 60Q52 54 56 40Z', mix(colour, '#ffffff', 0.2), [-3, -4]),
    eye === 'awake' && `<path d="M40 112Q75 88 112 112Q76 138 40 112Z" fill="${ink}"/>${eyes('amazed', 75, 112, 0.17)}`,
    eye === 'asleep' && line('M42 110Q75 132 110 110', 7, ink),
    !eye &&
      dab('M46 118a8 8 0 1 1 .1 0M76 134a8 8 0 1 1 .1 0M106 118a8 8 0 1 1 .1 0', mix(colour, '#fff8e0', 0.6), 0.8),
  ]
    .filter(Boolean)
    .join('');
}
