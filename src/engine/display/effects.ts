import type { Color, Rect } from '../geometry';

/**
 * What may be done to a sprite's pixels. An effect is plain data, shared by as many sprites as wear it; the renderer
 * reads the effects in use anew on every frame, so that their numbers can be tweened or written at will.
 */
export type Effect = Grey | Flash | Disc | Silhouette | Burn | Hole | Outline;

interface Grey {
  readonly kind: 'grey';
}

/** So bright that little more than dark lines can be made out. */
interface Flash {
  readonly kind: 'flash';
}

/** Only a disc around the middle shows, fainter towards its edge: `radius` 0 shows nothing, 1 reaches the corners. */
interface Disc {
  readonly kind: 'disc';
  radius: number;
}

/** One colour in the picture's shape. */
interface Silhouette {
  readonly kind: 'silhouette';
  color: Color;
}

/** Burns away where the noise picture is darker than `threshold` (0 to 1), behind a dark and a red edge. */
interface Burn {
  readonly kind: 'burn';
  noise: string;
  threshold: number;
}

/** Leaves out a rectangle, in the node's space. */
export interface Hole {
  readonly kind: 'hole';
  rect: Rect;
}

/** A coloured rim that swells and fades once every `period` seconds. */
export interface Outline {
  readonly kind: 'outline';
  color: Color;
  width: number;
  period: number;
  /** Shows nothing but the rim. */
  hollow: boolean;
}

export const grey: Grey = { kind: 'grey' };
export const flash: Flash = { kind: 'flash' };
export const disc = (radius = 0): Disc => ({ kind: 'disc', radius });
export const silhouette = (color: Color = 0): Silhouette => ({ kind: 'silhouette', color });
export const burn = (noise: string, threshold = 0): Burn => ({ kind: 'burn', noise, threshold });
export const hole = (rect: Rect): Hole => ({ kind: 'hole', rect });
export const outline = (color: Color, width = 4, period = 1, hollow = false): Outline => {
  return { kind: 'outline', color, width, period, hollow };
};
