import type { Picture } from '../assets';
import type { SpriteLook } from '../display/sprite';
import { clamp, type Size } from '../geometry';
import type { Node } from '../node';

/** Triangles with places in the node's space (y downward) and in the atlas (0 to 1). */
export interface Cut {
  positions: Float32Array;
  uvs: Float32Array;
  indices: Uint32Array;
}

/** Corners of triangles: x, y from the node's upper left corner and x, y from the picture's, in design pixels. */
interface Shape {
  corners: number[];
  indices: number[];
}

/** A stretch along one axis: what lies from `from` to `to` in the node shows the picture from `start` to `end`. */
interface Band {
  from: number;
  to: number;
  start: number;
  end: number;
}

/**
 * Cuts a picture to the shape in which a sprite shows it: stretched between its borders, tiled, or filled in part.
 * `margin` adds as much around the node, where the picture goes on beyond its edge.
 */
export function cut(
  picture: Picture,
  atlas: Size,
  area: Pick<Node, 'width' | 'height' | 'anchorX' | 'anchorY'>,
  look: SpriteLook,
  margin = 0,
): Cut {
  const isRound = look.fill === 'clockwise' || look.fill === 'counterclockwise';
  return place(isRound ? sector(picture, area, look) : grid(picture, area, look, margin), picture, atlas, area);
}

function grid(
  picture: Picture,
  { width, height }: Size,
  { tiled, fill, amount = 1 }: SpriteLook,
  margin: number,
): Shape {
  const [left, top, right, bottom] = picture.border ?? [0, 0, 0, 0];
  let columns = tiled ? tiles(width, picture.width, picture.density) : bands(width, picture.width, left, right, margin);
  let rows = tiled
    ? tiles(height, picture.height, picture.density)
    : bands(height, picture.height, top, bottom, margin);
  if (fill === 'right') columns = crop(columns, 0, amount * width);
  if (fill === 'left') columns = crop(columns, (1 - amount) * width, width);
  if (fill === 'down') rows = crop(rows, 0, amount * height);
  if (fill === 'up') rows = crop(rows, (1 - amount) * height, height);

  const shape: Shape = { corners: [], indices: [] };
  for (const x of columns) {
    for (const y of rows) {
      const first = shape.corners.length / 4;
      shape.corners.push(x.from, y.from, x.start, y.start, x.to, y.from, x.end, y.start);
      shape.corners.push(x.to, y.to, x.end, y.end, x.from, y.to, x.start, y.end);
      shape.indices.push(first, first + 1, first + 2, first, first + 2, first + 3);
    }
  }
  return shape;
}

/** The outer bands keep the picture's own size, or shrink together where the node is too small for them. */
function bands(length: number, size: number, start: number, end: number, margin: number): Band[] {
  if (start + end === 0) {
    const beyond = (margin * size) / (length || 1);
    return [{ from: -margin, to: length + margin, start: -beyond, end: size + beyond }];
  }
  const shrunk = Math.min(1, length / (start + end));
  const [a, b] = [start * shrunk, length - end * shrunk];
  return [
    { from: -margin, to: a, start: -margin, end: start },
    { from: a, to: b, start, end: size - end },
    { from: b, to: length + margin, start: size - end, end: size + margin },
  ].filter((band) => band.to > band.from);
}

/** Each a pixel of the atlas short at both ends, where the picture would mix with what lies beside it in the atlas. */
function tiles(length: number, size: number, density = 1): Band[] {
  const rim = 1 / density;
  const tile = (_: unknown, i: number) => ({ from: i * size, to: (i + 1) * size, start: rim, end: size - rim });
  return crop(Array.from({ length: Math.ceil(length / size) }, tile), 0, length);
}

function crop(all: Band[], from: number, to: number): Band[] {
  return all
    .filter((band) => band.from < to && band.to > from)
    .map((band) => {
      const scale = (band.end - band.start) / (band.to - band.from);
      const [a, b] = [Math.max(band.from, from), Math.min(band.to, to)];
      return { from: a, to: b, start: band.start + (a - band.from) * scale, end: band.end - (band.to - b) * scale };
    });
}

/** A fan of triangles from the middle, beginning at the top. */
function sector(picture: Picture, { width, height }: Size, { fill, amount = 1 }: SpriteLook): Shape {
  const shape: Shape = { corners: [], indices: [] };
  const turn = clamp(amount, 0, 1);
  const add = (x: number, y: number) => {
    const across = fill === 'clockwise' ? x : 1 - x;
    shape.corners.push(across * width, y * height, across * picture.width, y * picture.height);
  };
  add(0.5, 0.5);
  for (const stop of [0, 1, 3, 5, 7, 8].map((eighth) => eighth / 8)) {
    add(...rim(Math.min(stop, turn)));
    if (stop >= turn) break;
  }
  for (let i = 2; i < shape.corners.length / 4; i++) shape.indices.push(0, i - 1, i);
  return shape;
}

/** The point of a unit square's edge at a part of a whole turn, clockwise from the top. */
function rim(turn: number): [x: number, y: number] {
  const x = Math.sin(turn * 2 * Math.PI);
  const y = -Math.cos(turn * 2 * Math.PI);
  const reach = 2 * Math.max(Math.abs(x), Math.abs(y));
  return [0.5 + x / reach, 0.5 + y / reach];
}

function place(
  { corners, indices }: Shape,
  { at, density = 1 }: Picture,
  atlas: Size,
  area: Pick<Node, 'width' | 'height' | 'anchorX' | 'anchorY'>,
): Cut {
  const count = corners.length / 4;
  const positions = new Float32Array(2 * count);
  const uvs = new Float32Array(2 * count);
  const left = area.anchorX * area.width;
  const top = (1 - area.anchorY) * area.height;
  for (let i = 0; i < count; i++) {
    positions[2 * i] = corners[4 * i]! - left;
    positions[2 * i + 1] = corners[4 * i + 1]! - top;
    uvs[2 * i] = (at[0] + corners[4 * i + 2]! * density) / atlas.width;
    uvs[2 * i + 1] = (at[1] + corners[4 * i + 3]! * density) / atlas.height;
  }
  return { positions, uvs, indices: new Uint32Array(indices) };
}
