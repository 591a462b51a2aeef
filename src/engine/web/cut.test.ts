import { expect, it } from 'vitest';
import type { Picture } from '../assets';
import type { SpriteLook } from '../display/sprite';
import { cut } from './cut';

const atlas = { width: 100, height: 100 };
const plain: Picture = { name: 'plain', atlas: '', at: [20, 40, 40, 20], density: 2, width: 20, height: 10 };
const framed: Picture = { ...plain, border: [4, 2, 4, 2] };

/** Each rectangle as "left top right bottom" in the node → the same in the sheet's own pixels. */
function rectangles(picture: Picture, size: [number, number], look: SpriteLook = {}): string[] {
  const area = { width: size[0], height: size[1], anchorX: 0, anchorY: 1 };
  const { positions, uvs } = cut(picture, atlas, area, look);
  const corner = (values: Float32Array, i: number, scale: number) =>
    [values[i * 2]!, values[i * 2 + 1]!].map((value) => Math.round(value * scale * 100) / 100);
  return Array.from({ length: positions.length / 8 }, (_, i) =>
    [positions, uvs]
      .map((values, j) => [0, 2].flatMap((k) => corner(values, i * 4 + k, j ? 100 : 1)).join(' '))
      .join(' → '),
  );
}

it.each<[string, Picture, [number, number], SpriteLook, string[]]>([
  ['stretches', plain, [40, 40], {}, ['0 0 40 40 → 20 40 60 60']],
  ['grows to the right', plain, [40, 40], { fill: 'right', amount: 0.25 }, ['0 0 10 40 → 20 40 30 60']],
  ['grows upward', plain, [40, 40], { fill: 'up', amount: 0.25 }, ['0 30 40 40 → 20 55 60 60']],
  ['shows nothing of an empty bar', plain, [40, 40], { fill: 'left', amount: 0 }, []],
  [
    'repeats without what lies beside it in the atlas, and breaks off at the edge',
    plain,
    [30, 10],
    { tiled: true },
    ['0 0 20 10 → 21 41 59 59', '20 0 30 10 → 21 41 40 59'],
  ],
])('%s', (_, picture, size, look, expected) => {
  expect(rectangles(picture, size, look)).toEqual(expected);
});

it('keeps the borders of a framed picture, and shrinks them in a node too small for both', () => {
  const wide = rectangles(framed, [100, 50]);
  expect(wide).toHaveLength(9);
  expect(wide[0]).toBe('0 0 4 2 → 20 40 28 44');
  expect(wide[4]).toBe('4 2 96 48 → 28 44 52 56');
  expect(wide[8]).toBe('96 48 100 50 → 52 56 60 60');
  expect(rectangles(framed, [4, 50])[0]).toBe('0 0 2 2 → 20 40 28 44');
});

it('turns round from the top', () => {
  const area = { width: 20, height: 20, anchorX: 0.5, anchorY: 0.5 };
  const corners = (look: SpriteLook) => {
    const { positions } = cut(plain, atlas, area, look);
    return Array.from(
      { length: positions.length / 2 },
      (_, i) => `${Math.round(positions[2 * i]!)} ${Math.round(positions[2 * i + 1]!)}`,
    );
  };
  expect(corners({ fill: 'clockwise', amount: 0.25 })).toEqual(['0 0', '0 -10', '10 -10', '10 0']);
  expect(corners({ fill: 'counterclockwise', amount: 0.25 })).toEqual(['0 0', '0 -10', '-10 -10', '-10 0']);
  expect(corners({ fill: 'clockwise', amount: 1 }).at(-1)).toBe('0 -10');
});
