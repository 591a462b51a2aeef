/** The trial of thunder: its judge, the cards of his challenges, and the jar of souls. */
import { bold, type Circle, eyes, flat, type Look, line, placed, puff, solid, wrapped } from './brush';
import { creatures } from './creatures';
import { fade, mix, type Picture, palette, picture, random, rect, sign } from './draw';
import { mountain } from './landmarks';

const ink = palette.outline;
const spark = '#ffe45a';
const { quality } = palette;

/** Who leads the enemies of a challenge: machines, wolves, spirits, demons, dwarves, dragons */
const leaders = [10702, 10813, 10642, 10832, 10501, 10842];

/** Each carries a prize of its colour out of the jar. */
const souls = { N: 'asleep', R: 'friendly', SR: 'sly', SSR: 'amazed', UR: 'moved' } satisfies Record<string, Look>;

export const thunderPictures: Record<string, Picture> = {
  storm: picture(750, 1624, storm(), { density: 1, sheet: 'storm' }),
  thunder: picture(800, 560, thunder(), { density: 1.5 }),
  strike: picture(160, 260, strike()),
  impact: picture(240, 150, impact()),
  trial: trial('#7a88c4'),
  trialChosen: trial('#ffd24a', true),
  trialLate: trial('#c8784a'),
  trialLateChosen: trial('#ff9a5a', true),
  ...Object.fromEntries(leaders.map((id, i) => [`leader${i}`, picture(336, 330, leader(id), { density: 1.5 })])),
  duel: picture(290, 84, duel()),
  passed: picture(150, 150, passed()),
  vault: picture(200, 180, vault()),
  jar: picture(360, 430, jar(), { density: 1.5 }),
  jarLid: picture(180, 110, jarLid()),
};

/** What shows where something is drawn */
export const jarPictures: Record<string, Picture> = {
  ...Object.fromEntries(
    Object.entries(souls).map(([letter, look]) => [
      `soul${letter}`,
      picture(130, 170, placed(65, 100, 1, soul(quality[letter as keyof typeof souls], look))),
    ]),
  ),
  arcs: picture(720, 330, arcs(), { density: 1.5 }),
  pool: picture(160, 160, pool(), { border: [50, 50, 50, 50] }),
  lot: picture(160, 196, lot()),
};

/** What it pays in, by the props' ids */
export const thunderGoods: Record<number, string> = {
  9933: thunderStone(),
  9934: thunderCoin(),
  9935: placed(0, 3, 0.5, vault()),
};

/** Rain, peaks, and wet ground before them. */
function storm(): string {
  /** Goes on over both edges, where the next tile begins. */
  const bank = (id: string, y: number, colour: string, offset: number) => {
    const circles = Array.from(
      { length: 7 },
      (_, i): Circle => [i * 107 + offset, y + ((i * 37) % 40), 78 + ((i * 53) % 34)],
    );
    const tiled = [-750, 0, 750].flatMap((by) => circles.map(([x, ...more]): Circle => [x + by, ...more]));
    return puff(id, tiled, colour, 5);
  };
  const draw = random(7);
  const rain = Array.from({ length: 110 }, () => `M${draw() * 780} ${150 + draw() * 1300}l-9 34`).join('');
  const puddles = [
    [150, 1470, 120],
    [590, 1480, 130],
    [380, 1390, 70],
    [40, 1330, 60],
    [700, 1350, 70],
  ].map(
    ([x, y, reach]) =>
      `<ellipse cx="${x}" cy="${y}" rx="${reach}" ry="${reach! / 6}" fill="#8fa4ec" fill-opacity=".35"/>`,
  );
  // Each by itself: on both sides of an edge the same one stands in front.
  const peaks = [
    mountain(90, 1190, 420, 420, '#4a5490'),
    mountain(690, 1190, 400, 380, '#4a5490'),
    mountain(380, 1190, 420, 260, '#5c68a8'),
  ];
  return `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#141a3e"/><stop offset=".4" stop-color="#35407e"/>
    <stop offset=".72" stop-color="#6f7fc4"/></linearGradient><rect width="750" height="1624" fill="url(#sky)"/>
    ${peaks.map((peak) => wrapped(peak, 750)).join('')}
    ${bank('low', 1180, '#5a66ac', 0)}
    ${solid('M-10 1236H0C125 1236 220 1200 375 1200S625 1236 750 1236H760V1640H-10Z', '#4c5888', { light: [0, 10], rim: 4, ink })}
    ${wrapped(puddles.join(''), 750)}${bank('high', 60, '#3c478c', -20)}<path d="${rain}" stroke="#c8d4ff" stroke-opacity=".3" stroke-width="3" stroke-linecap="round"/>`;
}

/** The trial's judge. Nobody has ever asked him twice to calm down. */
function thunder(): string {
  const fist = (x: number, y: number, side: number) =>
    `${placed(x, y, 1, `<g transform="scale(${side} 1)">${bold('M-6 -120L44 -120L20 -50L56 -50L-30 90L-6 -8L-40 -8Z', spark, [-6, -4])}</g>`)}
    ${puff(
      `fist${x}`,
      [
        [x - 26, y, 34],
        [x + 20, y - 8, 36],
        [x, y + 22, 32],
      ],
      '#8f9ce6',
      8,
    )}`;
  const body: Circle[] = [
    [130, 330, 84],
    [220, 220, 110],
    [350, 150, 124],
    [500, 170, 116],
    [610, 250, 100],
    [680, 340, 78],
    [240, 390, 96],
    [400, 410, 104],
    [560, 390, 92],
    [400, 290, 150],
  ];
  return `${puff('storm', body, '#8f9ce6')}
    ${line('M196 168q34 -40 84 -30M470 96q54 -20 92 22M610 330q40 -6 56 24M150 330q-20 -30 4 -58', 9, '#5c68b4')}
    ${eyes('angry', 396, 268, 1.25, '#fffbd0')}
    ${flat('M266 388Q330 350 400 352T540 388Q560 470 474 484Q400 496 330 484Q246 468 266 388Z', '#2a1a4a', 10)}
    ${flat('M282 386Q330 362 400 362T524 386L506 412L476 392L448 416L418 396L388 416L360 394L330 414L304 392Z', '#ffffff', 7)}
    ${fist(96, 420, 1)}${fist(712, 420, -1)}`;
}

/** From his mouth to whoever is next. */
function strike(): string {
  const bolt = 'M64 0H108L86 84H132L74 168L104 168L58 260L62 186L30 186L70 104H34Z';
  return `<filter id="soft" x="-60%" y="-40%" width="220%" height="180%"><feGaussianBlur stdDeviation="12"/></filter>
    <path d="${bolt}" fill="#ffe45a" filter="url(#soft)"/><path d="${bolt}" fill="#fff6b8" stroke="${ink}" stroke-width="5" stroke-linejoin="round"/>`;
}

/** Where it strikes. */
function impact(): string {
  const points = Array.from({ length: 18 }, (_, i) => {
    const angle = (i * Math.PI) / 9;
    const reach = i % 2 ? 34 : [64, 92, 60, 74, 100, 70, 60, 90, 74][i / 2]!;
    return `${120 + Math.cos(angle) * reach * 1.1} ${75 + Math.sin(angle) * reach * 0.66}`;
  });
  return `<path d="M${points.join('L')}Z" fill="${spark}" stroke="${ink}" stroke-width="4" stroke-linejoin="round"/>
    <path transform="translate(54 34) scale(.55)" d="M${points.join('L')}Z" fill="#fffdf0"/>`;
}

/** A challenge's card; its picture lies at 24, 24. */
function trial(rim: string, isChosen = false): Picture {
  const corner = bold('M4 4H84L62 24H24V62L4 84Z', mix(rim, '#ffffff', 0.25), [-2, -3]);
  const corners = [
    [0, 0, 1, 1],
    [384, 0, -1, 1],
    [0, 600, 1, -1],
    [384, 600, -1, -1],
  ].map(([x, y, right, down]) => `<g transform="translate(${x} ${y}) scale(${right} ${down})">${corner}</g>`);
  const svg = `${fade('rim', mix(rim, '#ffffff', 0.3), mix(rim, '#1a1030', 0.35))}${fade('face', isChosen ? '#3c4a94' : '#2c3568', '#171c40')}
    ${rect(3, 3, 378, 594, 26, `fill="url(#rim)" stroke="${ink}" stroke-width="5"`)}
    ${rect(17, 17, 350, 566, 14, `fill="url(#face)" stroke="${ink}" stroke-width="5"`)}${corners.join('')}`;
  return picture(384, 600, svg, { density: 1.5 });
}

/** A bust before a charged sky. */
function leader(id: number): string {
  return `<radialGradient id="air" cy=".4"><stop stop-color="#a8b8ff"/><stop offset="1" stop-color="#2a3474"/></radialGradient>
    <clipPath id="window">${rect(0, 0, 336, 330, 8, '')}</clipPath>
    <filter id="lit" x="-20%" y="-20%" width="140%" height="140%"><feDropShadow dx="0" dy="0" stdDeviation="16" flood-color="#fff2a0"/></filter>
    <g clip-path="url(#window)"><rect width="336" height="330" fill="url(#air)"/>
    <g filter="url(#lit)"><g transform="translate(-8 -14) scale(.44)">${creatures[id]!()}</g></g></g>
    ${rect(0, 0, 336, 330, 8, `fill="none" stroke="${ink}" stroke-width="6"`)}`;
}

/** Lies on the chosen card: tapped once more, it begins. */
function duel(): string {
  return `${fade('g', '#ffb84a', '#c8731c')}${rect(3, 7, 284, 74, 20, `fill="#5a2f10"`)}${rect(3, 3, 284, 70, 18, `fill="url(#g)" stroke="${ink}" stroke-width="4"`)}
    ${rect(9, 9, 272, 58, 13, 'fill="none" stroke="#ffe6a0" stroke-width="3"')}<g transform="translate(109 2)">${sign('crossed-swords', 72, '#fff4dc')}</g>`;
}

/** Stamped on a challenge that is won. */
function passed(): string {
  return `<circle cx="75" cy="75" r="64" fill="#2c7a3c" stroke="${ink}" stroke-width="5"/><circle cx="75" cy="75" r="53" fill="none" stroke="#d8f0a0" stroke-width="4"/>
    ${line('M46 76L67 98L106 50', 24, ink)}${line('M46 76L67 98L106 50', 13, '#f4ffd8')}`;
}

/** Pays in thunder, and takes it. */
function vault(): string {
  const iron = (path: string) => solid(path, '#f0bc54', { light: [-2, -2], rim: 3.5, ink });
  return [
    bold('M20 82Q20 26 60 22H140Q180 26 180 82Z', '#6a7ac0', [-7, -8]),
    iron('M42 82Q42 30 62 22H78Q62 32 62 82ZM138 82Q138 32 122 22H138Q158 30 158 82Z'),
    bold('M14 82H186L178 172H22Z', '#6a7ac0', [-7, -8]),
    iron('M10 76H190V96H10ZM42 96H62V172H44ZM138 96H158L156 172H138Z'),
    bold('M72 70H128V126Q100 146 72 126Z', '#2c3568', [-3, -3]),
    `<path d="M106 76L84 108H98L92 132L116 98H102Z" fill="${spark}" stroke="${ink}" stroke-width="3" stroke-linejoin="round"/>`,
  ].join('');
}

/** What thunder leaves behind when it has passed. */
function soul(colour: string, look: Look): string {
  return (
    bold(
      'M-50 50Q-64 -10 -34 -36L-40 -74L-10 -50L6 -92L22 -50L48 -72L40 -30Q64 -6 50 52L30 36L14 58L-4 38L-22 58L-34 38Z',
      colour,
      [-7, -7],
    ) + eyes(look, 0, -4, 0.32)
  );
}

/** Souls like it in there. The lid lies on its neck, 160 above the middle. */
function jar(): string {
  const glass = 'M112 92V128Q24 160 24 262Q24 392 180 392T336 262Q336 160 248 128V92Z';
  return `<radialGradient id="charge" cy=".6"><stop stop-color="#fffbd0"/><stop offset=".5" stop-color="#8fb4ff"/><stop offset="1" stop-color="#3c50b4"/></radialGradient>
    ${bold('M70 372H290L312 426H48Z', '#b8743c', [-5, -6])}
    <path d="${glass}" fill="url(#charge)" stroke="${ink}" stroke-width="7"/>
    ${placed(180, 214, 0.86, soul('#a8ec7a', 'moved'))}${placed(98, 262, 0.84, soul('#8ff0d8', 'amazed'))}
    ${placed(262, 266, 0.84, soul('#d0a0ff', 'sly'))}${placed(146, 330, 0.82, soul('#ff9ab0', 'friendly'))}
    ${placed(224, 334, 0.8, soul('#a8d8ff', 'asleep'))}
    <path d="M52 250Q54 190 104 164" fill="none" stroke="#fff" stroke-opacity=".9" stroke-width="13" stroke-linecap="round"/>
    <path d="M50 290v6" stroke="#fff" stroke-opacity=".9" stroke-width="13" stroke-linecap="round"/>
    <ellipse cx="180" cy="94" rx="74" ry="15" fill="#fffbd0" stroke="${ink}" stroke-width="6"/>`;
}

/** Flies off when somebody draws. */
function jarLid(): string {
  return `${bold('M6 74H174V106H6Z', '#d8924a', [-4, -5])}${bold('M30 44H150V76H30Z', '#8a6a58', [-5, -5])}
    ${line('M90 44V16', 14, ink)}${line('M90 44V16', 7, '#f0bc54')}<circle cx="90" cy="18" r="15" fill="${spark}" stroke="${ink}" stroke-width="5"/>`;
}

/** Jump from the neck, whose middle is at 360, 40. */
function arcs(): string {
  const way =
    'M360 40L300 62L286 34L214 84L196 58L120 128L108 104L30 190M214 84L180 132L150 128L110 196M300 62L268 112';
  const both = (width: number, colour: string) =>
    `${line(way, width, colour)}<g transform="translate(720) scale(-1 1)">${line(way, width, colour)}</g>`;
  return `<filter id="soft" x="-20%" y="-20%" width="140%" height="140%"><feGaussianBlur stdDeviation="9"/></filter>
    <g filter="url(#soft)">${both(16, '#ffe45a')}</g>${both(12, ink)}${both(6.5, '#fff6b0')}`;
}

/** Copper around storm-blue, where the pool is laid out ↔. */
function pool(): string {
  const bolt = (x: number, y: number) =>
    `<circle cx="${x}" cy="${y}" r="6" fill="#ffe0a8" stroke="${ink}" stroke-width="3"/>`;
  return `${fade('rim', '#e0a060', '#8a4e2c')}${fade('face', '#232b5c', '#161b40')}${rect(3, 3, 154, 154, 28, `fill="url(#rim)" stroke="${ink}" stroke-width="5"`)}
    ${rect(19, 19, 122, 122, 16, `fill="url(#face)" stroke="${ink}" stroke-width="4"`)}${[
      [20, 20],
      [140, 20],
      [20, 140],
      [140, 140],
    ]
      .map(([x, y]) => bolt(x!, y!))
      .join('')}`;
}

/** One place of the pool; what is left of it stands at its foot. */
function lot(): string {
  return `${fade('g', '#4a58a4', '#28326c')}${rect(3, 3, 154, 190, 18, `fill="url(#g)" stroke="${ink}" stroke-width="4"`)}
    ${rect(8, 8, 144, 180, 13, 'fill="none" stroke="#9fb0f4" stroke-opacity=".7" stroke-width="2.500"')}${rect(24, 148, 112, 36, 16, `fill="#12173a" fill-opacity=".75"`)}`;
}

/** Held to the ear it still rumbles. */
function thunderStone(): string {
  return `${bold('M12 70L10 36L36 10L74 14L92 46L80 84L34 92Z', '#8090dc', [-7, -7])}
    <path d="M56 18L30 54H46L38 84L70 44H53L64 20Z" fill="${spark}" stroke="${ink}" stroke-width="3.500" stroke-linejoin="round"/>`;
}

/** Tingles on the tongue. */
function thunderCoin(): string {
  return `<circle cx="50" cy="55" r="41" fill="#6a7488" stroke="${ink}" stroke-width="4"/><circle cx="50" cy="49" r="41" fill="#c4cedc" stroke="${ink}" stroke-width="4"/>
    <circle cx="50" cy="49" r="30" fill="#e8eef6" stroke="#8a94a8" stroke-width="3"/>
    <path d="M56 24L36 52H48L42 76L66 44H53L60 26Z" fill="#4a6ad0" stroke="${ink}" stroke-width="2.500" stroke-linejoin="round"/>`;
}
