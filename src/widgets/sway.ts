import { Component, clock } from '../engine';

/** Sways to both sides like what hangs, for as long as it shows. */
export class Sway extends Component {
  degrees = 1;
  /** There and back */
  seconds = 3;

  /** Neighbours don't keep step. */
  override update(): void {
    const { node, degrees, seconds } = this;
    node.angle = degrees * Math.sin((2 * Math.PI * clock.calm) / seconds + node.x);
  }
}
