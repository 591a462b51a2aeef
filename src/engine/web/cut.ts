/** Cuts a picture to the shape in which a sprite shows it: stretched between its borders, tiled, or filled in part. */
import type { Picture } from '../assets';
import type { Fill, SpriteLook } from '../display/sprite';
import { clamp } from '../geometry';
import type { Node } from '../node';

/** Triangles with places in the node's space (y downward) and in the atlas (0 to 1). */
export interface Cut {
  positions: Float32Array;
  uvs: Float32Array;
  indices: Uint32Array;
}

export type Area = Pick<Node, 'width' | 'height' | 'anchorX' | 'anchorY'>;

/** A stretch along one axis: from a to b in the node shows from s to t of the picture, all in design pixels. */
interface Band {
  a: number;
  b: number;
  s: number;
  t: number;
}

/** `atlas` is the whole sheet's size, `grow` a margin around the node that shows what lies beyond the picture's edge. */
export function cut(
  picture: Picture,
  atlas: { width: number; height: number },
  area: Area,
  { tiled, fill, amount = 1 }: SpriteLook,
  grow = 0,
): Cut {
  const { width, height } = area;
  const corners: number[] = [];
  const indices: number[] = [];
  const corner = (x: number, y: number, s: number, t: number) => corners.push(x, y, s, t) / 4 - 1;

  if (fill === 'clockwise' || fill === 'counterclockwise') {
    const at = (x: number, y: number) => corner(x * width, y * height, x * picture.width, y * picture.height);
    const middle = at(0.5, 0.5);
    const rim = rimTo(clamp(amount, 0, 1)).map(([x, y]) => at(fill === 'clockwise' ? x : 1 - x, y));
    for (let i = 1; i < rim.length; i++) indices.push(middle, rim[i - 1]!, rim[i]!);
  } else {
    const [left, top, right, bottom] = picture.border ?? [0, 0, 0, 0];
    const columns = part(
      tiled ? tiles(width, picture.width) : bands(width, picture.width, left, right, grow),
      width,
      fill === 'left' || fill === 'right' ? fill : null,
      amount,
    );
    const rows = part(
      tiled ? tiles(height, picture.height) : bands(height, picture.height, top, bottom, grow),
      height,
      fill === 'up' || fill === 'down' ? fill : null,
      amount,
    );
    for (const x of columns) {
      for (const y of rows) {
        const first = corner(x.a, y.a, x.s, y.s);
        corner(x.b, y.a, x.t, y.s);
        corner(x.b, y.b, x.t, y.t);
        corner(x.a, y.b, x.s, y.t);
        indices.push(first, first + 1, first + 2, first, first + 2, first + 3);
      }
    }
  }
  return place(corners, indices, picture, atlas, area);
}
