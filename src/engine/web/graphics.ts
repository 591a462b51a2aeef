import type { TextureSource } from 'pixi.js';

/** What drawings need to know of the renderer, which keeps it up to date. */
export const graphics = {
  /** Pixels of the screen for one of the design, in which texts are drawn */
  density: 1,
  /** Pixels that a side of a picture may have. Browsers that tell pages little of the machine allow fewer than it can. */
  longest: 4096,
  /**
   * Puts a picture into the graphics memory at once, after which nobody needs its pixels any more. One that lies there
   * counts as seen.
   */
  upload(_source: TextureSource): void {},
};
