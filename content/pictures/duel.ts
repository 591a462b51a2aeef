/** A duel between friends: the referee, his two corners, and everybody who has come to see it. */
import { bold, dab, line, placed, solid, tapered } from './brush';
import { fade, mix, type Picture, palette, picture, random } from './draw';
import { rays } from './shine';

const ink = palette.outline;
const gold = '#f0b848';
const blue = '#3f86d8';
const red = '#dc4a38';

export const duel: Record<string, Picture> = {
  corner: picture(1830, 1624, corners(1830, 1624), { density: 0.6 }),
  plateBlue: picture(290, 290, plate('#5a9edc'), { density: 1 }),
  plateRed: picture(290, 290, plate('#e06a58'), { density: 1 }),
  referee: picture(900, 960, referee(), { density: 1.5 }),
  /** He holds one on each side; their poles stand at 15, 232. */
  flagBlue: picture(130, 300, flag(blue), { density: 1.5 }),
  flagRed: picture(130, 300, flag(red), { density: 1.5 }),
  versus: picture(240, 200, versus()),
  stump: picture(300, 250, stump()),
  /** The front row, from behind; one of them speaks the group's note */
  audience: picture(750, 150, audience(), { density: 1.5 }),
  /** Bears a number, and what it counts; and the same board by itself ↔ */
  count: picture(560, 170, count()),
  roomSign: picture(160, 130, bold('M6 6H154V122H6Z', '#9a6438', [0, -7]), { border: [20, 20, 20, 20] }),
};

/** Two corners, two colours, and friends on both sides. */
export function corners(width: number, height: number): string {
  const draw = random(21);
  const middle = width / 2;
  const edge = `${middle + 35} 0L${middle - 35} 1000`;
  const reach = Math.max(1440, middle);
  const side = (
    colour: string,
    i: number,
  ) => `<clipPath id="side${i}"><path d="M${edge}H${i ? width : 0}V0Z"/></clipPath>
    <g clip-path="url(#side${i})"><rect width="${width}" height="1000" fill="${mix(colour, '#1a1440', 0.32)}"/>
    <g transform="translate(${middle - reach} ${530 - reach}) scale(${reach / 720})">${rays(720, mix(colour, '#ffffff', 0.35), 30, 0.75).replaceAll('light', `light${i}`)}</g></g>`;
  const seats = Math.ceil(width / 54) + 1;
  const crowd = [0, 1].flatMap((row) =>
    Array.from({ length: seats }, (_, i) => {
      const x = middle + (i - seats / 2 + (row % 2) / 2) * 54;
      const team = x < middle ? blue : red;
      const y = 640 + row * 44 + Math.abs(x - middle) * -0.05;
      return placed(x, y, 1.5, friend(draw, row ? team : mix(team, '#1a1440', 0.2)));
    }),
  );
  const half = Math.ceil(width / 106);
  const flags = Array.from({ length: 2 * half + 1 }, (_, i) => {
    const aside = (i - half) * 53;
    const y = 190 - 70 * (aside / 375) ** 2;
    return bold(`M${middle + aside - 19} ${y}h38l-19 42Z`, [gold, '#fff4dc', aside < 0 ? blue : red][i % 3]!, [-3, -3]);
  });
  const tracks = Array.from(
    { length: Math.round(width / 15) },
    () => `M${draw() * width} ${800 + draw() * (height - 824)}h${10 + draw() * 20}`,
  );
  const wave = (y: number, rise: number) => `M-10 ${y}Q${middle} ${y - rise} ${width + 10} ${y}`;
  return `${side(blue, 0)}${side(red, 1)}<path d="M${middle + 39} 0L${middle - 31} 1000H${middle - 39}L${middle + 31} 0Z" fill="#fff0c0"/>
    ${flags.join('')}${crowd.join('')}
    ${bold(`${wave(716, 26)}V790H-10Z`, '#a8703e', [0, -10])}
    ${line(wave(742, 26), 4, '#7a4a28')}
    ${solid(`${wave(776, 32)}V${height + 16}H-10Z`, '#efd49a', { light: [0, 10], rim: 5, ink, shade: 0.2 })}
    ${line(tracks.join(''), 5, '#dcbc7c')}
    <ellipse cx="${middle}" cy="1010" rx="330" ry="130" fill="none" stroke="#fff8e4" stroke-width="12"/><path d="M${middle} 880V1140" stroke="#fff8e4" stroke-width="12"/>`;
}

/** Behind a duellist's face */
function plate(colour: string): string {
  return `<rect x="6" y="6" width="278" height="278" rx="52" fill="${colour}" stroke="${ink}" stroke-width="7"/>
    <rect x="16" y="16" width="258" height="258" rx="44" fill="none" stroke="#fff" stroke-opacity=".35" stroke-width="6"/>`;
}

/** In the colours of whom he came for. */
function friend(draw: () => number, coat: string): string {
  const pick = (list: string[]) => list[Math.floor(draw() * list.length)]!;
  const skin = pick(['#f0c49a', '#c98a5c', '#8a5634', '#8fc04a', '#e8b088', '#a8b0c4']);
  const hair = pick(['#3a2a24', '#c9702c', '#e8d8a8', '#6a4a8a', '#7a7a84']);
  const part = (path: string, colour: string) =>
    `<path d="${path}" fill="${colour}" stroke="${ink}" stroke-width="2.500" stroke-linejoin="round"/>`;
  const arms = 'M-12 -2L-16 -28M12 -2L16 -28';
  return [
    draw() < 0.45 ? line(arms, 8.5, ink) + line(arms, 4.5, skin) : '',
    skin === '#8fc04a' ? part('M-8 -14L-21 -21L-9 -8ZM8 -14L21 -21L9 -8Z', skin) : '',
    part('M-15 44V10Q-14 -6 0 -6Q14 -6 15 10V44Z', coat),
    part('M-11 -15a11 11 0 1 1 22 0a11 11 0 1 1 -22 0Z', skin),
    line('M-4 -16v2M4 -16v2', 3, ink),
    draw() < 0.5 ? dab('M-4 -9Q0 -2 4 -9Z', ink) : line('M-3 -8h6', 2, ink),
    part('M-11 -17Q-10 -28 0 -28Q10 -28 11 -17Q0 -22 -11 -17Z', hair),
  ].join('');
}

/** Friends of both, seen from behind. */
function audience(): string {
  const ears = (path: string, colour: string) => bold(path, colour, [-3, -4]);
  const heads: [hair: string, more: string, over?: string][] = [
    ['#c9702c', ears('M-44 -50Q-84 -70 -80 -30Q-70 -16 -42 -28ZM44 -50Q84 -70 80 -30Q70 -16 42 -28Z', '#c9702c')],
    ['#8fc04a', ears('M-40 -40L-104 -66L-44 -10ZM40 -40L104 -66L44 -10Z', '#8fc04a')],
    ['#f4f0e6', ears('M-40 -66a20 20 0 1 1 24 -14ZM40 -66a20 20 0 1 0 -24 -14Z', '#3a3440')],
    ['#8a5634', '', 'M-56 -40Q-50 -104 0 -104Q50 -104 56 -40Q0 -58 -56 -40Z'],
    ['#6a4a8a', ears('M-18 -88Q0 -128 22 -88Z', '#6a4a8a')],
    ['#b0bccc', ears('M-48 -50L-44 -108L-10 -82ZM48 -50L44 -108L10 -82Z', '#b0bccc')],
  ];
  return heads
    .map(([hair, more, over], i) =>
      placed(
        77 + i * 121,
        118 + (i % 2) * 10,
        0.86,
        [
          bold('M-74 60Q-70 2 0 0Q70 2 74 60Z', i < 3 ? blue : red, [-8, -6]),
          more,
          bold('M-50 -36Q-50 -90 0 -90Q50 -90 50 -36Q48 14 0 16Q-48 14 -50 -36Z', hair, [-8, -8]),
          over ? bold(over, '#d8a040', [-6, -6]) : '',
        ].join(''),
      ),
    )
    .join('');
}

/** Blue for one, red for the other, and an eye on each. */
function referee(): string {
  const half = (colour: string) =>
    [
      bold(
        tapered(
          [
            [400, 560],
            [470, 640],
            [450, 740],
            [370, 780],
            [280, 750],
            [262, 680],
            [300, 640],
          ],
          54,
          18,
        ),
        colour,
        [-6, -7],
      ),
      bold(
        tapered(
          [
            [300, 480],
            [200, 520],
            [116, 496],
            [84, 420],
          ],
          58,
          40,
        ),
        colour,
        [-6, -6],
      ),
      bold(
        tapered(
          [
            [440, 480],
            [540, 520],
            [624, 496],
            [656, 420],
          ],
          58,
          40,
        ),
        colour,
        [-6, -6],
      ),
      bold('M250 640Q236 440 296 390H444Q504 440 490 640Q370 680 250 640Z', '#fff8e8', [-10, -6]),
      // Crest, cheeks, chin
      '<g transform="translate(0 48)">',
      bold(
        'M370 16Q412 30 432 92Q530 120 542 214Q538 300 464 346Q370 390 276 346Q202 300 198 214Q210 120 308 92Q328 30 370 16Z',
        colour,
        [-14, -12],
      ),
      dab('M238 292Q370 360 502 292Q480 352 370 370Q260 352 238 292Z', mix(colour, '#fff4c0', 0.45), 0.9),
      line('M370 34Q360 70 366 112M330 96Q350 84 366 86M410 96Q390 84 374 86', 5, mix(colour, ink, 0.45)),
      dab(
        'M324 150a11 11 0 1 1 .1 0M370 176a10 10 0 1 1 .1 0M416 150a11 11 0 1 1 .1 0M350 214a7 7 0 1 1 .1 0M392 214a7 7 0 1 1 .1 0',
        mix(colour, '#ffffff', 0.45),
        0.8,
      ),
      line('M232 276Q300 316 370 304Q440 316 508 276', 8, ink),
      '</g>',
    ].join('');
  const stripes = [266, 306, 346, 386, 426, 466].map((x) => `M${x} 360H${x + 18}V680H${x}Z`).join('');
  const eye = (side: number, lid: string) =>
    `<g transform="translate(${370 + side * 152} 244) scale(${side} 1)">
      ${bold('M-52 4Q-50 -56 6 -62Q66 -54 70 2Q62 58 4 62Q-48 54 -52 4Z', lid, [0, -6])}
      <circle cx="24" cy="4" r="36" fill="#fff" stroke="${ink}" stroke-width="6"/><circle cx="40" cy="18" r="14" fill="${ink}"/>
      <path d="M-14 -30Q20 -56 62 -24" fill="none" stroke="${ink}" stroke-width="9" stroke-linecap="round"/></g>`;
  const chair = [
    bold('M226 640H514V676H226Z', '#b87f48', [0, -6]),
    bold('M240 676H272L236 960H200ZM468 676H500L540 960H504Z', '#8f5f38', [-5, 0]),
    bold('M232 760H508V782H230ZM222 860H520V882H220Z', '#a5713f', [0, -5]),
  ].join('');
  return `<g transform="translate(80)"><clipPath id="left"><path d="M-80 0H370V960H-80Z"/></clipPath><clipPath id="right"><path d="M370 0H820V960H370Z"/></clipPath>
    ${chair}
    <g clip-path="url(#left)">${half('#4f96e4')}</g><g clip-path="url(#right)">${half('#e85a44')}</g>
    <clipPath id="shirt"><path d="M250 640Q236 440 296 402Q370 428 444 402Q504 440 490 640Q370 680 250 640Z"/></clipPath>
    <path d="${stripes}" fill="${ink}" clip-path="url(#shirt)"/>
    ${eye(-1, '#6aa8ec')}${eye(1, '#f07a5c')}
    ${line('M296 402Q370 500 444 402', 5, gold)}${bold('M346 448H398V476Q386 492 366 486Q348 482 346 462Z', gold, [-3, -4])}</g>`;
}

function flag(colour: string): string {
  return placed(
    15,
    232,
    1,
    line('M0 60V-210', 15, ink) +
      line('M0 58V-208', 7, '#c8904a') +
      bold('M4 -208Q44 -228 100 -200L82 -158L100 -116Q44 -142 4 -122Z', colour, [-4, -5]),
  );
}

/** Struck between the two. */
function versus(): string {
  const letters =
    'M22 40H66L84 112L104 40H146L104 164H62ZM216 66Q196 54 180 58Q168 64 184 74L204 84Q232 98 220 132Q204 166 164 162Q142 160 128 148L142 118Q164 132 180 128Q190 122 176 114L158 106Q130 90 142 60Q160 28 200 36Q216 38 228 46Z';
  return `<path d="${letters}" fill="${ink}" stroke="${ink}" stroke-width="26" stroke-linejoin="round"/>
    <path d="${letters}" fill="#fff4dc" stroke="#fff4dc" stroke-width="11" stroke-linejoin="round"/>
    ${fade('gilt', '#ffe27a', '#f08a24')}<path d="${letters}" fill="url(#gilt)" stroke="#a84a14" stroke-width="4" stroke-linejoin="round"/>`;
}

/** Where a duellist stands; its face bears name and points. */
function stump(): string {
  return [
    `<ellipse cx="156" cy="226" rx="140" ry="22" fill="#5a3a18" fill-opacity=".35"/>`,
    bold('M24 46L14 214Q150 252 286 214L276 46Z', '#b87f48', [-14, 0]),
    bold('M12 44Q12 8 150 6Q288 8 288 44Q288 78 150 82Q12 78 12 44Z', '#f0d09a', [-6, -6]),
    `<g fill="none" stroke="#b8864e" stroke-width="4"><ellipse cx="150" cy="43" rx="98" ry="24"/><ellipse cx="150" cy="43" rx="58" ry="13"/></g>`,
  ].join('');
}

/** The number's middle is at 90, 84. */
function count(): string {
  return [
    bold('M96 36H540L556 86L540 136H96Z', '#9a6438', [0, -7]),
    line('M190 56H470M230 118H520', 3, '#7a4a28'),
    `<circle cx="90" cy="90" r="78" fill="#7a2a14"/>`,
    bold('M12 84a78 78 0 1 1 156 0a78 78 0 1 1 -156 0Z', gold, [-5, -8]),
    `<circle cx="90" cy="84" r="60" fill="#d8483a" stroke="${ink}" stroke-width="5"/><circle cx="90" cy="84" r="52" fill="none" stroke="#ff9a7a" stroke-width="3"/>`,
  ].join('');
}
