/** The token: a carved disc, and who stands on it. */
import { turned } from './brush';
import { icon, type Picture, picture, rect } from './draw';

type Side = 'ours' | 'theirs';

const ink = '#17110f';

/** From the lit to the dark end; the edge is the disc's thickness. */
const sides = {
  ours: {
    metal: ['#ffe9a8', '#dfa040', '#8a5018'],
    enamel: ['#58a4ee', '#1f5098'],
    bowl: ['#c4e2f2', '#6d9cc4', '#34587f'],
    edge: '#5f3413',
  },
  theirs: {
    metal: ['#b4b0ba', '#6b6570', '#332e36'],
    enamel: ['#e65a40', '#7d1c18'],
    bowl: ['#cf917a', '#7d4440', '#3d1d22'],
    edge: '#1f191d',
  },
};

/** 200 units wide; the disc has its middle in the picture's and a radius of 80. */
export const tokens: Record<string, Picture> = {
  diban1: picture(200, 200, disc('ours')),
  diban2: picture(200, 200, disc('theirs')),
  /** Over the token of a fallen hero, which turns grey */
  tokenCrack: picture(200, 200, crack()),
  /** Lies over the foot and over the bars that move there, and rounds their ends */
  tokenBarRim: picture(160, 34, barRim()),
  /** Takes the colour of a talent */
  talentDot: picture(16, 16, `<circle cx="8" cy="8" r="6.5" fill="#ffffff" stroke="${ink}" stroke-width="3"/>`),
  /** The same for a column that fills from below */
  gaugeRim: picture(24, 176, gaugeRim()),
  barFill: picture(8, 8, rect(0, 0, 8, 8, 0, 'fill="#ffffff"')),
  diban4: picture(48, 48, badge('queen-crown', '#2a4f8a', '#ffd45a')),
  diban3: picture(48, 48, badge('horned-skull', '#6e1a16', '#ff9a7a')),
};

/** The picture `hero…`. Battles scale it by 0.32, and then it fits a token at scale 1. */
export function tokenHero(bust: string): Picture {
  return picture(625, 625, `<g transform="scale(3.125)">${figure(bust)}</g>`, { density: 0.64 });
}

/** A bust of 800 units on its token: the bowl cuts it at the foot, above it stands free. */
function figure(bust: string): string {
  const scale = 0.212;
  return `<clipPath id="cut"><path d="M41 100C34 84 0 60 -10 0V-20H210V0C200 60 166 84 159 100A59 59 0 0 1 41 100Z"/>
    </clipPath>
    <filter id="cast" x="-20%" y="-20%" width="140%" height="140%">
    <feDropShadow dx="3" dy="4" stdDeviation="2.5" flood-color="#120a06" flood-opacity=".5"/></filter>
    <linearGradient id="foot" x2="0" y2="1"><stop offset=".6" stop-color="#120a20" stop-opacity="0"/>
    <stop offset="1" stop-color="#120a20" stop-opacity=".3"/></linearGradient>
    <g clip-path="url(#cut)"><g filter="url(#cast)">
    <g transform="translate(${100 - 400 * scale} ${160 - 772 * scale}) scale(${scale})">${bust}</g></g>
    <circle cx="100" cy="100" r="59" fill="url(#foot)"/></g>`;
}

/** Wood or iron, metal, enamel, metal, and the bowl. Shape tells the sides apart where colour can't. */
function disc(side: Side): string {
  const { metal, enamel, bowl, edge } = sides[side];
  const ring = (radius: number, width: number, fill: string) =>
    `<circle cx="100" cy="100" r="${radius}" fill="none" stroke="${fill}" stroke-width="${width}"/>`;
  return `${ramp('metal', metal)}${ramp('enamel', enamel)}${ramp('inner', [...metal].reverse())}
    <radialGradient id="bowl" cy=".36" r=".72">${stops(bowl)}</radialGradient>
    <filter id="soft" x="-30%" y="-30%" width="160%" height="160%"><feGaussianBlur stdDeviation="5"/></filter>
    <ellipse cx="104" cy="112" rx="80" ry="78" fill="#120a06" fill-opacity=".5" filter="url(#soft)"/>
    ${side === 'theirs' ? spikes() : ''}
    <circle cx="100" cy="107" r="80" fill="${edge}" stroke="${ink}" stroke-width="3"/>
    <circle cx="100" cy="100" r="80" fill="url(#metal)" stroke="${ink}" stroke-width="3"/>
    ${ring(68.5, 11, 'url(#enamel)')}${ring(61.5, 4, 'url(#inner)')}
    <path d="M24 86A77.500 77.500 0 0 1 130 28.500" fill="none" stroke="#fff"
    stroke-opacity="${side === 'ours' ? 0.75 : 0.4}" stroke-width="3" stroke-linecap="round"/>
    ${side === 'ours' ? diamonds() : rivets()}
    <circle cx="100" cy="100" r="59.500" fill="url(#bowl)" stroke="${ink}" stroke-width="2.500"/>
    <path d="M42 100A58 58 0 0 1 158 100A59 50 0 0 0 42 100Z" fill="#120a06" fill-opacity=".35"/>`;
}

function diamonds(): string {
  const diamond =
    '<path d="M100 22l7.500 9.500l-7.500 9.500l-7.500 -9.500z" fill="#ffeeb4" stroke="#7a4a16" stroke-width="2"/>';
  return [0, 90, 180, 270].map((angle) => turned(angle, 100, 100, diamond)).join('');
}

function rivets(): string {
  const rivet = `<circle cx="100" cy="31.500" r="4.600" fill="#dcd6de" stroke="#241a1c" stroke-width="2"/>`;
  return Array.from({ length: 8 }, (_, i) => turned(i * 45, 100, 100, rivet)).join('');
}

function spikes(): string {
  const spike = `<path d="M87 26L100 8L113 26Z" fill="#5c5660" stroke="${ink}" stroke-width="3"
  stroke-linejoin="round"/>`;
  return [45, 135, 225, 315].map((angle) => turned(angle, 100, 100, spike)).join('');
}

function crack(): string {
  const path = 'M128 10L104 58L122 68L92 112L110 120L84 170M122 68L150 82M92 112L62 106';
  const line = (colour: string, width: number) =>
    `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linejoin="round"/>`;
  return line(ink, 9) + line('#ffd9a0', 3);
}

function barRim(): string {
  const hole = (x: number, y: number, width: number, radius: number) => {
    const side = width - 2 * radius;
    return `M${x + radius} ${y}h${side}a${radius} ${radius} 0 0 1 0 ${2 * radius}h${-side}a${radius} ${radius} 0 0 1 0 ${-2 * radius}Z`;
  };
  const plate = 'M13 0H147A13 13 0 0 1 160 13V21A13 13 0 0 1 147 34H13A13 13 0 0 1 0 21V13A13 13 0 0 1 13 0Z';
  return `<path d="${plate}${hole(5, 5, 150, 7.5)}${hole(9, 23, 142, 3.5)}" fill="${ink}" fill-rule="evenodd"/>
    <path d="M14 8.500H146" stroke="#fff" stroke-opacity=".45" stroke-width="3" stroke-linecap="round"/>`;
}

function gaugeRim(): string {
  const outside = 'M12 0A12 12 0 0 1 24 12V164A12 12 0 0 1 0 164V12A12 12 0 0 1 12 0Z';
  return `<path d="${outside}M12 6A5 5 0 0 1 17 11V165A5 5 0 0 1 7 165V11A5 5 0 0 1 12 6Z" fill="${ink}" fill-rule="evenodd"/>`;
}

function badge(shape: string, ground: string, rim: string): string {
  return `<circle cx="24" cy="24" r="21" fill="${ground}" stroke="${ink}" stroke-width="3"/>
    <circle cx="24" cy="24" r="17.500" fill="none" stroke="${rim}"
    stroke-width="2"/>${icon(shape, 24, 24, 27, '#ffe8c0')}`;
}

function ramp(id: string, colours: string[]): string {
  return `<linearGradient id="${id}" x1=".2" x2=".8" y2="1">${stops(colours)}</linearGradient>`;
}

function stops(colours: string[]): string {
  return colours.map((colour, i) => `<stop offset="${i / (colours.length - 1)}" stop-color="${colour}"/>`).join('');
}
