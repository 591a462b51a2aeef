import { pictures } from '../assets';
import { observe } from '../observe';
import { Display } from './display';
import type { Effect } from './effects';

/** Where a filled sprite grows to. */
export type Fill = 'right' | 'left' | 'up' | 'down' | 'clockwise' | 'counterclockwise';

export interface SpriteLook {
  /** The picture's name. Without a size of its own the node takes the picture's. A picture with borders stretches between them. */
  frame?: string | null;
  /** Repeats the picture over the node's area. */
  tiled?: boolean;
  /** Shows only the first `amount` (0 to 1) of the picture, growing that way; the round ones start at the top. */
  fill?: Fill | null;
  amount?: number;
  /** Adds its light to what lies beneath. */
  glow?: boolean;
  effect?: Effect | null;
}

export const spriteDefaults: Required<SpriteLook> = {
  frame: null,
  tiled: false,
  fill: null,
  amount: 1,
  glow: false,
  effect: null,
};

export interface Sprite extends Required<Omit<SpriteLook, 'frame'>> {
  get frame(): string | null;
  /** Also takes what a look-up gives that finds no picture. */
  set frame(frame: string | null | undefined);
}

/** A picture. */
export class Sprite extends Display {
  override changed(): void {
    super.changed();
    const picture = this.frame && this.loaded ? pictures.find(this.frame) : null;
    if (picture) this.node.fitTo(picture.width, picture.height);
  }
}

observe<SpriteLook>(Sprite, spriteDefaults);
