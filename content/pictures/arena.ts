/** The arena: its seven divisions, its stands, the gate from which opponents come, and what lies on the sand. */
import { bold, dab, line, placed, solid, turned } from './brush';
import { fade, icon, mix, type Picture, palette, picture, random, sign } from './draw';

const ink = palette.outline;
const gold = '#f0b848';
const blue = '#3f86d8';
const red = '#dc4a38';

/** From the lowest division to the best; each adds something to the shield of the one before. */
const divisions: [metal: string, beast: string][] = [
  ['#a87848', 'tree-branch'],
  ['#cf8450', 'wolf-head'],
  ['#c4ccd8', 'griffin-symbol'],
  ['#f2bd48', 'lion'],
  ['#5cc8b4', 'eagle-emblem'],
  ['#5a98ec', 'unicorn'],
  ['#e4583e', 'dragon-head'],
];

export const arena: Record<string, Picture> = {
  ...Object.fromEntries(
    divisions.flatMap(([metal], level) => [
      [`DW_0${level}`, picture(240, 220, shield(level))],
      [`DW_0${level}B`, picture(240, 300, standard(metal))],
    ]),
  ),
  stands: picture(1830, 800, stands(1830, 800, 470), { density: 0.8 }),
  /** Hangs from the upper edge, with a sign and its name */
  pennant: picture(104, 166, pennant()),
  /** The gate's stones, the dark behind them, and its bars, which rise for whoever comes */
  gateway: picture(500, 470, gateway(), { density: 1.5 }),
  gateDark: picture(284, 380, gateDark()),
  portcullis: picture(284, 380, portcullis()),
  herald: picture(210, 220, herald()),
  arenaRules: picture(64, 64, sign('scroll-unfurled', 64, '#f0dcae')),
  arenaRanking: picture(64, 64, sign('trophy-cup', 64, '#ffc83a')),
  arenaRecords: picture(64, 64, sign('book-cover', 64, '#e0765a')),
  // Of recorded fights: how they ended, who began them, and the sign to watch them again
  fightWon: picture(72, 72, sign('laurel-crown', 72, '#ffc83a')),
  fightLost: picture(72, 72, sign('broken-shield', 72, '#9a9cae')),
  fightDrawn: picture(72, 72, sign('crossed-swords', 72, '#e0c89a')),
  fightAttack: picture(40, 40, sign('gladius', 40, '#e8c850')),
  fightDefence: picture(40, 40, sign('shield', 40, '#5a9ae4')),
  watch: picture(48, 48, icon('play-button', 24, 24, 40, '#fff4dc')),
  /** On the button that looks for another opponent */
  again: picture(40, 40, icon('clockwise-rotation', 20, 20, 38, '#fff4dc')),
  /** Paper in a wooden frame ↔ */
  gateCard: picture(96, 87, gateCard(), { border: [24, 24, 24, 24] }),
  /** Where a card can be held */
  grip: picture(30, 50, grip()),
  /** A team's card, and its small board */
  teamCard: picture(120, 147, teamCard(), { border: [40, 40, 40, 40] }),
  teamBoard: picture(248, 147, teamBoard()),
  /** Its upper 44 units hold the name, its face the numbers */
  pedestal: picture(232, 200, pedestal(), { border: [30, 54, 30, 24] }),
  chestWeek: picture(140, 120, chest('#b87232', '#b8bcc8')),
  chestWeekOpen: picture(140, 120, chest('#b87232', '#b8bcc8', true)),
  chestSeason: picture(140, 120, chest('#3f74b8', gold)),
  chestSeasonOpen: picture(140, 120, chest('#3f74b8', gold, true)),
  chestCareer: picture(140, 120, chest('#b8402f', gold)),
  chestCareerOpen: picture(140, 120, chest('#b8402f', gold, true)),
};

/** Swords from the third division on, wings from the fifth, a crown for the best. */
function shield(level: number): string {
  const [metal, beast] = divisions[level];
  const rim = level > 2 ? gold : mix(metal, '#2a1020', 0.35);
  const sword = turned(
    48,
    120,
    120,
    bold('M110 22L120 -2L130 22V176H110Z', '#dfe6ee', [-7, 0]) + bold('M92 176H148V192H92ZM112 192H128V222H112Z', gold),
  );
  const wing =
    bold('M72 156Q14 144 2 68Q24 84 38 80Q20 60 24 32Q48 62 80 62Z', level > 5 ? '#ffe6a8' : '#f4f0e6') +
    line('M26 96Q44 110 68 106M34 122Q50 132 70 128', 4, mix(metal, '#2a1020', 0.5));
  const outline = `stroke="${mix(metal, '#1a1030', 0.6)}" stroke-width="36" paint-order="stroke"`;
  return [
    level > 3 ? wing + mirrored(wing) : '',
    level > 1 ? sword + mirrored(sword) : '',
    bold('M120 34Q150 52 188 50Q196 150 120 206Q44 150 52 50Q90 52 120 34Z', rim),
    bold('M120 54Q146 68 173 67Q176 142 120 185Q64 142 67 67Q94 68 120 54Z', metal),
    dab('M120 54Q146 68 173 67Q176 142 120 185Z', mix(metal, '#1a1030', 0.5), 0.35),
    icon(beast, 120, 116, 82, '#fff4cc', outline),
    level > 5 ? bold('M78 44L70 4L98 22L120 -2L142 22L170 4L162 44Q120 54 78 44Z', gold) : '',
  ].join('');
}

/** The cloth behind a shield. */
function standard(metal: string): string {
  const knob = 'a13 13 0 1 1 26 0a13 13 0 1 1 -26 0Z';
  return [
    bold('M112 8H128V300H112Z', '#8a5a30', [-5, 0]),
    bold('M36 24H204V236L120 276L36 236Z', mix(metal, '#28305a', 0.5), [-14, 0]),
    `<path d="M48 26V228L120 262L192 228V26" fill="none" stroke="${gold}" stroke-width="5"/>`,
    bold('M22 14H218V32H22Z', '#b87f48', [-3, -4]),
    bold(`M10 23${knob}M204 23${knob}`, gold, [-3, -3]),
  ].join('');
}

/**
 * Four rows of spectators around the sand; what is nearer covers what is farther.
 * @param grown how much farther the ring reaches than a phone shows
 */
export function stands(width: number, height: number, grown: number): string {
  const draw = random(5);
  const middle = width / 2;
  const drop = (x: number, reach: number) => reach * 0.44 * (1 - Math.sqrt(1 - ((x - middle) / reach) ** 2));
  const ring = (reach: number, top: number) => {
    const foot = top + reach * 0.44;
    // It ends below the picture, and so does its outline.
    return `M${middle - reach} ${height + 20}V${foot}A${reach} ${reach * 0.44} 0 0 1 ${middle + reach} ${foot}V${height + 20}Z`;
  };
  const rows = ['#b08660', '#be946a', '#cca276', '#dab084'].map((stone, row) => {
    const [reach, top] = [640 + grown - row * 34, 158 + row * 46];
    const people = Array.from({ length: Math.ceil(width / 37.5) + 1 }, (_, i) => {
      const x = -8 + (i + (row % 2) / 2) * 37.5;
      return placed(x, top + 12 + drop(x, reach), 1.02 + 0.06 * row, spectator(draw));
    });
    return solid(ring(reach, top), stone, { light: [0, 9], rim: 3, ink, shade: 0.26 }) + people.join('');
  });
  const flags = [-149, -25].map((aside, i) => {
    const x = middle + aside;
    const cloth = 'M0 -74Q24 -84 50 -70L38 -56L50 -42Q24 -54 0 -44Z';
    const pole = line('M0 0V-80', 8, ink) + line('M0 0V-78', 3.5, '#c8904a');
    return placed(
      x,
      166 + drop(x, 640 + grown),
      1,
      pole + solid(cloth, i ? '#3f7fc4' : '#d8503c', { light: [-4, -5], ink }),
    );
  });
  const cloths = [-129, 129].map((aside) =>
    placed(
      middle + aside,
      362 + drop(middle + aside, 500 + grown),
      1,
      solid('M-22 0H22V30L0 42L-22 30Z', '#d8503c', { light: [-5, 0], rim: 3, ink }),
    ),
  );
  const tracks = Array.from(
    { length: Math.round((width * (height - 400)) / 7500) },
    () => `M${draw() * width} ${470 + draw() * (height - 480)}h${8 + draw() * 16}`,
  );
  return [
    `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#5fa8d8"/><stop offset=".4" stop-color="#fbeecb"/>
    </linearGradient><rect width="${width}" height="800" fill="url(#sky)"/>`,
    ...flags,
    ...rows,
    bold(ring(500 + grown, 346), '#a06c44', [0, 12]),
    ...cloths,
    solid(ring(486 + grown, 402), '#efd49a', { light: [6, 12], rim: 4, ink, shade: 0.22 }),
    line(tracks.join(''), 4, '#d8b87a'),
  ].join('');
}

function spectator(draw: () => number): string {
  const pick = (list: string[]) => list[Math.floor(draw() * list.length)];
  const coat = pick(['#c8503c', '#3f7fc4', '#e8b040', '#5f9448', '#8a5aa8', '#f0e4cc', '#4a6a8a']);
  const skin = pick(['#f0c49a', '#c98a5c', '#8a5634', '#8fc04a', '#e8b088', '#a8b0c4']);
  const hair = pick(['#3a2a24', '#c9702c', '#e8d8a8', '#6a4a8a', '#7a7a84']);
  const arms = 'M-10 -4L-15 -26M10 -4L15 -26';
  const part = (path: string, colour: string) =>
    `<path d="${path}" fill="${colour}" stroke="${ink}" stroke-width="2.500" stroke-linejoin="round"/>`;
  return [
    draw() < 0.3 ? line(arms, 8, ink) + line(arms, 4, skin) : '',
    skin === '#8fc04a' ? part('M-8 -14L-21 -21L-9 -8ZM8 -14L21 -21L9 -8Z', skin) : '',
    part('M-14 16Q-14 -6 0 -6Q14 -6 14 16Z', coat),
    part('M-10 -14a10 10 0 1 1 20 0a10 10 0 1 1 -20 0Z', skin),
    line('M-4 -15v2M4 -15v2', 3, ink),
    part('M-10 -16Q-9 -26 0 -26Q9 -26 10 -16Q0 -21 -10 -16Z', hair),
  ].join('');
}

function pedestal(): string {
  return bold('M14 44H218V196H14Z', '#cdbfa8', [-12, 0]) + bold('M4 4H228V48H4Z', '#efe4cc', [-6, -8]);
}

/** What can be claimed stands open, and glows. */
function chest(wood: string, iron: string, open = false): string {
  const band = (path: string) => solid(path, iron, { light: [-2, -2], rim: 3, ink });
  const coins = [44, 62, 80, 98, 54, 72, 88].map(
    (x, i) =>
      `<circle cx="${x}" cy="${[46, 38, 36, 46, 50, 48, 50][i]}" r="12" fill="#ffcf4a" stroke="${ink}" stroke-width="3"/>`,
  );
  const lid = open
    ? [
        bold('M18 46Q14 8 34 4H106Q126 8 122 46Z', wood),
        dab('M30 44Q28 16 42 14H98Q112 16 110 44Z', '#2a160c'),
        ...coins,
      ]
    : [
        bold('M12 56Q12 18 38 16H102Q128 18 128 56Z', wood),
        band('M28 56Q28 20 40 16H52Q42 22 42 56ZM98 56Q98 22 88 16H100Q112 20 112 56Z'),
      ];
  return [
    ...lid,
    bold('M14 54H126L121 112H19Z', wood),
    band('M10 50H130V64H10ZM28 64H42V112H30ZM98 64H112L110 112H98Z'),
    band('M58 52H82V78Q70 90 58 78Z'),
    dab('M66 64a4 4 0 1 1 8 0l-2 2l1 9h-6l1 -9z', ink),
  ].join('');
}

function mirrored(drawing: string): string {
  return `<g transform="translate(240) scale(-1 1)">${drawing}</g>`;
}

function gateDark(): string {
  return `${fade('dark', '#1c1024', '#5a3040')}<path d="M0 380V142A142 142 0 0 1 284 142V380Z" fill="url(#dark)"/>`;
}

/** Between torches */
/** The portcullis is up: somebody comes. */
function gateway(): string {
  const stone = (angle: number, i: number) =>
    turned(angle, 250, 232, bold('M216 10L284 10L274 76L226 76Z', i % 2 ? '#e4c490' : '#d4b07c', [-4, -5]));
  const block = (x: number, y: number, i: number) =>
    bold(`M${x} ${y}h72v58h-72Z`, i % 2 ? '#e4c490' : '#d4b07c', [-5, -5]);
  const torch = (x: number) =>
    placed(
      x,
      262,
      1,
      `<radialGradient id="fire"><stop stop-color="#ffc050" stop-opacity=".8"/><stop offset="1" stop-color="#ff9030" stop-opacity="0"/></radialGradient>
      <circle cy="-34" r="74" fill="url(#fire)"/>${bold('M-8 -6H8L5 52H-5Z', '#7a4a28', [-2, 0])}
      ${bold('M0 -76Q30 -44 20 -14Q0 -2 -20 -14Q-30 -40 -8 -50Q-2 -60 0 -76Z', '#ff9a38', [-3, -2])}${dab('M2 -46Q14 -28 6 -14Q-10 -12 -8 -26Q0 -32 2 -46Z', '#fff0a0')}`,
    );
  return `${bold('M34 470V232A216 216 0 0 1 466 232V470H392V232A142 142 0 0 0 108 232V470Z', '#96703f', [0, 0])}
    ${[0, 1, 2, 3].flatMap((i) => [block(40, 232 + i * 58, i), block(388, 232 + i * 58, i + 1)]).join('')}
    ${[-80, -60, -40, -20, 0, 20, 40, 60, 80].map(stone).join('')}
    ${torch(76)}${torch(424)}`;
}

function portcullis(): string {
  const bars = [32, 76, 120, 164, 208, 252].map((x) =>
    bold(`M${x - 7} 0H${x + 7}V340L${x} 364L${x - 7} 340Z`, '#8a8898', [-3, 0]),
  );
  const rungs = [60, 160, 260].map((y) => bold(`M-10 ${y}H294V${y + 16}H-10Z`, '#8a8898', [0, -4]));
  return bars.join('') + rungs.join('');
}

/** Announces whoever comes; looks right. */
function herald(): string {
  return [
    bold('M22 214Q20 130 66 122Q112 130 112 214Z', red, [-8, -6]),
    line('M66 140V206', 5, gold),
    bold('M34 84Q34 50 66 48Q98 50 98 84Q98 118 66 120Q34 118 34 84Z', '#f0c49a', [-6, -6]),
    bold('M28 74Q34 28 68 28Q104 32 104 72Q66 54 28 74Z', '#3f5a98', [-5, -5]),
    bold('M60 32Q30 0 14 14Q22 30 56 40Z', '#fff4dc', [-2, -3]),
    line('M80 82q8 -7 15 0', 5, ink),
    dab('M84 98a9 8 0 1 1 .1 0', '#e8845c', 0.7),
    bold('M98 96L168 66L196 34L204 96L172 84L102 106Z', gold, [-2, -5]),
    bold('M112 100L168 80L172 158L144 140L122 164Z', blue, [-4, -4]),
    bold('M82 120Q100 96 122 92L130 106Q112 120 98 142Z', red, [-3, -4]),
  ].join('');
}

function pennant(): string {
  return `${bold('M5 -10H99V128L52 160L5 128Z', '#2f5c9e', [-7, 0])}
    <path d="M15 -10V122L52 148L89 122V-10" fill="none" stroke="${gold}" stroke-width="4"/>`;
}

function gateCard(): string {
  return `<rect x="2" y="2" width="92" height="83" rx="14" fill="#efdcb0" stroke="#8a5a34" stroke-width="4"/>
    <rect x="7" y="7" width="82" height="73" rx="9" fill="none" stroke="#fff4d0" stroke-width="3"/>`;
}

function grip(): string {
  const dots = [8, 25, 42].flatMap((y) => [8, 22].map((x) => `<circle cx="${x}" cy="${y}" r="4.500"/>`));
  return `<g fill="#a8865a">${dots.join('')}</g>`;
}

/** Wood with paper on it */
function teamCard(): string {
  return `${bold('M4 16Q4 4 16 4H104Q116 4 116 16V131Q116 143 104 143H16Q4 143 4 131Z', '#8a5a34', [-4, -5])}
    <rect x="13" y="12" width="94" height="119" rx="8" fill="#efdcb0" stroke="#c8a468" stroke-width="3"/>`;
}

/** A meadow of 14 by 8 cells, each 17 wide */
function teamBoard(): string {
  const cells = [
    ...Array.from({ length: 13 }, (_, i) => `M${22 + 17 * i} 6V141`),
    ...Array.from({ length: 7 }, (_, i) => `M6 ${22 + 17 * i}H242`),
  ];
  return `<clipPath id="meadow"><rect x="3" y="3" width="242" height="141" rx="10"/></clipPath>
    <g clip-path="url(#meadow)"><rect width="248" height="147" fill="#7fae54"/>
    <path d="M0 96Q60 70 124 88T248 60V84Q190 84 124 108T0 118Z" fill="#d8c07c"/>
    <path d="${cells.join('')}" stroke="#fff" stroke-opacity=".13" stroke-width="1.500"/></g>
    <rect x="3" y="3" width="242" height="141" rx="10" fill="none" stroke="${gold}" stroke-width="4"/>`;
}
