/** Letters and numbers drawn as strokes, so that a build needs no font. */
import { icon, type Picture, palette, picture, rect } from './draw';

/** Each in a box 10 wide and 14 high */
const strokes: Record<string, string> = {
  N: 'M0 14V0L10 14V0',
  R: 'M0 14V0H5Q10 0 10 4T5 8H0M5 8L10 14',
  S: 'M9.5 2.4Q8 0 5 0Q.5 0 .5 3.6Q.5 6.6 5 7Q10 7.4 10 10.6Q10 14 5 14Q1.5 14 0 11.4',
  U: 'M0 0V9Q0 14 5 14Q10 14 10 9V0',
  T: 'M0 0H10M5 0V14',
  M: 'M0 14V0L5 8L10 0V14',
  I: 'M5 0V14',
  0: 'M5 0Q10 0 10 7T5 14T0 7T5 0Z',
  1: 'M2 3L6.5 0V14',
  2: 'M.3 3.5Q1 0 5 0T9.7 4Q9.7 7.5 0 14H10',
  3: 'M.5 1.5Q3 0 5 0Q9.3 0 9.3 3.5T4 6.8Q10 6.8 10 10.5T5 14Q2 14 0 12.2',
  4: 'M7.5 14V0L0 10H10',
  5: 'M9 0H1.5L1 6Q3 5 5 5Q10 5 10 9.5T5 14Q1.8 14 0 12',
  6: 'M8.5 0Q0 3 0 9.5Q0 14 5 14T10 9.6T5 5.4Q1 5.4 .2 8.5',
  7: 'M0 0H10L3.5 14',
  8: 'M5 0Q9 0 9 3.3T5 6.7T1 3.3T5 0ZM5 6.7Q10 6.7 10 10.4T5 14T0 10.4T5 6.7Z',
  9: 'M1.5 14Q10 11 10 4.5Q10 0 5 0T0 4.4T5 8.6Q9 8.6 9.8 5.5',
};

/** A word with a dark rim around its middle x, y; `scale` 1 makes letters 14 high. */
export function word(text: string, x: number, y: number, scale: number, colour: string): string {
  const start = x - ((text.length * 15 - 5) / 2) * scale;
  const paths = [...text].map((letter, i) => {
    const place = `translate(${start + i * 15 * scale} ${y - 7 * scale}) scale(${scale})`;
    return `<path transform="${place}" d="${strokes[letter]}"/>`;
  });
  const layer = (stroke: string, width: number) =>
    `<g fill="none" stroke="${stroke}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round">${paths.join('')}</g>`;
  return layer(palette.ink, 7) + layer(colour, 3.4);
}

/**
 * The characters of the numbers over a battle, by character code: white, to take any colour. Beside the figures they
 * hold marks for critical hits, the elements, invincible heroes, misses and heals.
 */
export function battleNumbers(): Record<string, Picture> {
  const marks: Record<string, string> = {
    ':': 'striking-splinter',
    ';': 'flame',
    '<': 'sun',
    '=': 'snowflake-2',
    '>': 'whirlwind',
    '?': 'poison-bottle',
    '@': 'stone-block',
    A: 'lightning-trio',
    B: 'death-skull',
    C: 'vibrating-shield',
    E: 'health-normal',
  };
  const pictures: Record<string, Picture> = { [code('D')]: picture(120, 90, word('MISS', 60, 45, 1.8, '#ffffff')) };
  // Under a critical hit
  pictures.line = picture(
    40,
    12,
    `${rect(0, 0, 40, 12, 0, `fill="${palette.ink}"`)}${rect(0, 4, 40, 4, 0, 'fill="#ffffff"')}`,
  );
  for (const figure of '0123456789') pictures[code(figure)] = picture(50, 60, word(figure, 25, 30, 2.8, '#ffffff'));
  for (const [character, shape] of Object.entries(marks)) {
    const rim = `stroke="${palette.ink}" stroke-width="60" stroke-linejoin="round"`;
    pictures[code(character)] = picture(
      58,
      60,
      icon(shape, 29, 30, 46, palette.ink, rim) + icon(shape, 29, 30, 46, '#ffffff'),
    );
  }
  return pictures;
}

const code = (character: string) => String(character.charCodeAt(0));
