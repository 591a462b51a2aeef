/** Heroes in lists, teams, and the board on which they are placed. */
import { prefixed } from '../records';
import { fade, glow, icon, mix, type Picture, palette, picture, rect, slices } from './draw';
import { meadow } from './ground';
import { bondPennant } from './signs';
import { tokens } from './token';

const { ink, quality } = palette;

export const troops: Record<string, Picture> = {
  ...prefixed('heroKuang', quality, cell),
  /** Who leads; and the space that a team takes, white to be tinted */
  crown: picture(44, 36, crown()),
  space: picture(30, 36, icon('person', 15, 18, 34, '#ffffff')),

  // Teams above the board, and in rows; the wider ones are chosen
  ZRYH_06: plate('#a4967a', '#8f8168', '#b6a88c', 3),
  ZRYH_07: plate('#fff6e0', '#efe2c4', '#e8932c', 4),
  ZRYH_16: plate('#dccba4', '#c4b088', '#9a8058', 3),
  ZRYH_17: plate('#fff6e0', '#efdfbc', '#e8932c', 5),

  /** A bond that does not work yet, and one that could not work better */
  bondNone: slices(
    40,
    14,
    rect(1.5, 1.5, 37, 37, 9, 'fill="#1d1410" fill-opacity=".8" stroke="#5c4a3c" stroke-width="2"'),
  ),
  bondPennantFull: picture(168, 84, bondPennant('#e25a44')),

  troopBoard: picture(700, 400, board(), { density: 1.5 }),
  /** Lies over the cells where explorers can't stand */
  troopArea: picture(700, 400, area(), { density: 1 }),
};

/** A hero's card: his token lies on it, 102 wide, above the line with his level and talents. */
function cell(colour: string): Picture {
  const ground = mix(colour, '#100a12', 0.6);
  return picture(
    132,
    159,
    `${glow('ground', mix(colour, '#1a1016', 0.58), mix(ground, '#000000', 0.25))}
    <clipPath id="card">${rect(3, 3, 126, 153, 11, '')}</clipPath>
    <g clip-path="url(#card)"><rect width="132" height="159" fill="url(#ground)"/>
    <rect y="126" width="132" height="33" fill="#0c0807" fill-opacity=".84"/></g>
    <g transform="translate(2 3) scale(.64)">${tokens.diban1.svg}</g>
    ${rect(2.5, 2.5, 127, 154, 11.5, `fill="none" stroke="${ink}" stroke-width="5"`)}
    ${rect(2.5, 2.5, 127, 154, 11.5, `fill="none" stroke="${colour}" stroke-width="3.2"`)}`,
  );
}

function crown(): string {
  return `${fade('gold', '#ffe7a0', '#d98a2a')}
    <path d="M8 30L3 11L13 19L15 6L22 17L29 6L31 19L41 11L36 30Z" fill="url(#gold)" stroke="${ink}" stroke-width="3"
    stroke-linejoin="round"/><path d="M9 27H35" stroke="#a8641c" stroke-width="3"/>
    ${[
      [3, 10],
      [15, 5],
      [29, 5],
      [41, 10],
    ]
      .map(([x, y]) => `<circle cx="${x}" cy="${y}" r="2.800" fill="#ffe7a0" stroke="${ink}" stroke-width="1.500"/>`)
      .join('')}`;
}

function plate(top: string, bottom: string, rim: string, width: number): Picture {
  const side = 72 - 9 - width;
  const at = 4.5 + width / 2;
  return slices(
    72,
    24,
    `${fade('g', top, bottom)}${rect(at, at + 1.5, side, side, 12, `fill="${ink}" fill-opacity=".45"`)}
    ${rect(at, at - 1, side, side, 12, `fill="url(#g)" stroke="${rim}" stroke-width="${width}"`)}`,
  );
}

/** 14 × 8 cells of 50. */
function board(): string {
  const across = Array.from({ length: 7 }, (_, i) => `M0 ${50 * (i + 1)}H700`);
  const down = Array.from({ length: 13 }, (_, i) => `M${50 * (i + 1)} 0V400`);
  return `${meadow()}<rect width="700" height="400" fill="#1c3a1c" fill-opacity=".16"/>
    <filter id="soft" x="-20%" y="-20%" width="140%" height="140%"><feGaussianBlur stdDeviation="5"/></filter>
    <g filter="url(#soft)"><path d="M-20 300C160 230 260 300 400 240S580 160 720 190" fill="none" stroke="#dcc890"
    stroke-opacity=".6" stroke-width="32"/><ellipse cx="610" cy="56" rx="56" ry="26" fill="#4f9fd0"/></g>
    <ellipse cx="604" cy="49" rx="38" ry="13" fill="#9fd4ee" fill-opacity=".5"/>
    <radialGradient id="edge" r=".75"><stop offset=".6" stop-opacity="0"/><stop offset="1" stop-opacity=".4"/></radialGradient>
    <rect width="700" height="400" fill="url(#edge)"/>
    <path d="${across.join('')}${down.join('')}" stroke="#fffbe6" stroke-opacity=".17" stroke-width="2"/>`;
}

function area(): string {
  return `<path d="M0 0H700V400H0ZM150 50V350H550V50Z" fill="#16240f" fill-opacity=".42"/>
    <rect x="150" y="50" width="400" height="300" fill="none" stroke="#fff3c0" stroke-opacity=".7" stroke-width="3"
    stroke-dasharray="14 11"/>`;
}
