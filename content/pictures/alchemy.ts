/** What lies on the alchemist's table. */
import { drawn, ink, line, type Part } from './brush';
import { fade, mix, type Picture, picture } from './draw';

export const alchemy: Record<string, Picture> = {
  circle: picture(620, 620, circle()),
  flask: flask('#e8503c'),
  flaskGreen: flask('#7fc83c'),
  candle: picture(
    90,
    160,
    drawn(
      [
        ['#f8ecd0', 'M28 62Q45 56 62 62V134H28Z'],
        ['#d59a35', 'M10 130H80Q78 152 45 152Q12 152 10 130Z'],
        ['#ffa02c', 'M45 54Q30 46 36 30Q42 24 44 8Q58 28 56 40Q54 52 45 54Z'],
        ['#fff4b8', 'M45 50Q38 46 42 34Q50 40 48 48Z', 0],
      ],
      4,
    ),
  ),
  /** Light that runs from a socket to the middle, its head at the right */
  stream: picture(
    150,
    40,
    `<filter id="soft" x="-.1" y="-1" width="1.2" height="3"><feGaussianBlur stdDeviation="5"/></filter>
    <rect x="14" y="11" width="122" height="18" fill="#ff9c2a" filter="url(#soft)"/>${line('M14 20H136', 6, '#ffb84a')}${line('M14 20H136', 3, '#fff4c8')}`,
  ),
  socket: picture(
    88,
    88,
    line('M44 46h.1', 84, ink) + line('M44 44h.1', 78, '#c98f35') + line('M44 44h.1', 62, '#2a1a18'),
  ),
};

/** Ten sockets lie 251 from its middle. */
function circle(): string {
  const at = (i: number) => `${310 + 206 * Math.sin(i * 0.62832)} ${310 - 206 * Math.cos(i * 0.62832)}`;
  const star = [0, 1].map((from) => `M${[0, 4, 8, 2, 6].map((i) => at(i + from)).join('L')}Z`).join('');
  const ring = (radius: number, width: number, colour: string) =>
    `<circle cx="310" cy="310" r="${radius}" fill="none" stroke="${colour}" stroke-width="${width}"/>`;
  return `${fade('brass', '#ffe9a8', '#a8651f')}<circle cx="310" cy="310" r="300" fill="#1a0f14" fill-opacity=".5"/>
    ${ring(296, 16, ink)}${ring(296, 10, 'url(#brass)')}${ring(206, 11, ink)}${ring(206, 5, 'url(#brass)')}
    ${line(star, 10, ink)}${line(star, 4.5, '#d59a35')}`;
}

function flask(colour: string): Picture {
  const parts: Part[] = [
    ['#d8ecf2', 'M42 12H68V58Q104 80 100 114Q96 142 55 144Q14 142 10 114Q6 80 42 58Z'],
    [colour, 'M12 96Q34 86 55 94T98 96Q106 138 55 141Q4 138 12 96Z', 0],
    [mix(colour, '#ffffff', 0.5), 'M38 112h.1M66 104h.1M56 124h.1', 11],
    ['#ffffff', 'M24 108Q22 90 36 78', 6],
    ['#b87a44', 'M38 4H72V20H38Z'],
  ];
  return picture(110, 150, drawn(parts, 4));
}
