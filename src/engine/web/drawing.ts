import type { Container } from 'pixi.js';
import type { Display } from '../display/display';
import type { Piece } from './pieces';

/** What a display component draws at its node. */
export interface Drawing {
  readonly display: Display;
  /**
   * Takes over how the component and its node look now, and gives what shows it: pieces, in another array whenever some come
   * or go, or an object of its own. Null shows nothing.
   */
  update(): Container | readonly Piece[] | null;
  destroy(): void;
}
