import type { Container } from 'pixi.js';
import type { Display } from '../display/display';

/** What a display component draws at its node. */
export interface Drawing {
  readonly display: Display;
  /** Takes over how the component and its node look now, and gives what shows it; null shows nothing. */
  update(): Container | null;
  destroy(): void;
}
