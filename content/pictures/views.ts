/** What lies behind the upper half of a screen, 750 wide; it may grow to cover wider windows. */
import { mapValues } from '../records';
import { line, solid } from './brush';
import { fade, type Picture, palette, picture, rect, sign } from './draw';
import { landscape, type ThemeName, themeOf, themes } from './scenes';

const ink = palette.outline;

export const views: Record<string, Picture> = {
  storeroom: picture(750, 720, storeroom(), { density: 1 }),
  bath: picture(750, 720, bath(), { density: 1 }),
};

/** The land that a hero's or a place's own words tell of, by id. */
export function lands(rows: Record<string, (string | undefined)[]>): Record<string, Picture> {
  const drawn = mapValues(themes, (_, name) =>
    picture(750, 760, landscape(750, 760, name as ThemeName, 5), { density: 1 }),
  );
  return mapValues(rows, (texts, id) => drawn[themeOf(id, ...texts)]);
}

const flake = picture(20, 20, '<circle cx="10" cy="10" r="8" fill="#ffffff"/>');
const leaf = picture(
  34,
  22,
  `<path d="M3 11Q14 -4 31 9Q18 25 3 11Z" fill="#c8cf5a" stroke="${ink}" stroke-opacity=".5" stroke-width="2"/>
    <path d="M3 11Q16 10 26 9" fill="none" stroke="#7d8a34" stroke-width="2"/>`,
);
const ember = picture(
  24,
  24,
  `<radialGradient id="g"><stop stop-color="#fff2b0"/><stop offset=".4" stop-color="#ff9a3a"/>
    <stop offset="1" stop-color="#ff5a1a" stop-opacity="0"/></radialGradient><circle cx="12" cy="12" r="12" fill="url(#g)"/>`,
);
const motes: Partial<Record<ThemeName, Picture>> = { snow: flake, volcano: ember, cave: ember, night: ember };

/** What falls through the air of each of these lands. */
export const airs = (rows: Record<string, (string | undefined)[]>): Record<string, Picture> =>
  mapValues(rows, (texts, id) => motes[themeOf(id, ...texts)] ?? leaf);

/** Green planks, a beam, and what hangs from it. */
function storeroom(): string {
  const planks = Array.from({ length: 10 }, (_, i) => {
    const shade = ['#4c6a50', '#46624b', '#506f54'][i % 3];
    return `${rect(i * 75, 0, 75, 720, 0, `fill="${shade}"`)}${line(`M${i * 75} 0V720`, 4, '#26382c')}
      ${line(`M${i * 75 + 22} ${(i * 97) % 300}v${60 + ((i * 41) % 90)}M${i * 75 + 50} ${380 + ((i * 53) % 120)}v70`, 2.5, '#3a5240')}`;
  });
  const hung: [shape: string, x: number, size: number, colour: string][] = [
    ['visored-helm', 344, 76, '#b8c0d0'],
    ['bow-arrow', 430, 76, '#c88a4a'],
    ['checked-shield', 508, 80, '#5f94d8'],
    ['sausage', 596, 72, '#d8805a'],
    ['broadsword', 680, 84, '#c4ccdc'],
  ];
  return `${planks.join('')}<radialGradient id="warm" cy=".62"><stop stop-color="#ffe9a0" stop-opacity=".38"/>
    <stop offset="1" stop-color="#0c1810" stop-opacity=".5"/></radialGradient><rect width="750" height="720" fill="url(#warm)"/>
    ${hung.map(([shape, x, size, colour]) => `${line(`M${x} 136V160`, 3, '#d8b070')}<g transform="translate(${x - size / 2} 152)">${sign(shape, size, colour)}</g>`).join('')}
    ${window(100, 206)}${fade('beam', '#9a6a40', '#6a4426')}${rect(-5, 110, 760, 30, 0, `fill="url(#beam)" stroke="${ink}" stroke-width="4"`)}
    ${line('M0 116H750', 3, '#c99a64')}`;
}

export function window(x: number, y: number): string {
  return `<circle cx="${x}" cy="${y}" r="70" fill="#bfe4e0" stroke="${ink}" stroke-width="18"/>
    <path d="M${x - 64} ${y + 26}Q${x} ${y - 4} ${x + 64} ${y + 26}Q${x + 40} ${y + 68} ${x} ${y + 68}T${x - 64} ${y + 26}Z" fill="#a8cc7a"/>
    <circle cx="${x - 26}" cy="${y - 28}" r="18" fill="#fff2b8"/>
    <circle cx="${x}" cy="${y}" r="70" fill="none" stroke="#b07a48" stroke-width="11"/>
    ${line(`M${x} ${y - 66}V${y + 66}M${x - 66} ${y}H${x + 66}`, 13, ink)}${line(`M${x} ${y - 66}V${y + 66}M${x - 66} ${y}H${x + 66}`, 7, '#b07a48')}`;
}

function bath(): string {
  const tiles = Array.from({ length: 10 * 12 }, (_, i) => {
    const [column, row] = [i % 12, Math.floor(i / 12)];
    const x = column * 74 - (row % 2) * 37 - 20;
    return rect(
      x,
      row * 76,
      68,
      70,
      10,
      `fill="${['#3f7f8c', '#3a7683', '#458896'][(i * 7 + row) % 3]}" stroke="#2c5a66" stroke-width="3"`,
    );
  });
  const towel = solid('M588 160H686V326Q660 336 636 326T588 326Z', '#f6f2e6', { light: [-8, 0], rim: 4, ink });
  return `<rect width="750" height="720" fill="#275562"/>${tiles.join('')}
    <radialGradient id="steam" cy=".6"><stop stop-color="#e8fbff" stop-opacity=".34"/><stop offset="1" stop-color="#0c2830" stop-opacity=".42"/>
    </radialGradient><rect width="750" height="720" fill="url(#steam)"/>
    ${line('M560 160H724', 16, ink)}${line('M562 160H722', 9, '#c08a50')}${towel}${line('M590 280H684M590 296H684', 6, '#e0604a')}`;
}
