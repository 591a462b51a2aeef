import { Component, clock } from '../engine';

/** Turns its node evenly, for as long as it shows: rays behind a prize, the sails of a mill. */
export class Turning extends Component {
  /** Degrees a second, below 0 clockwise */
  pace = -9;

  override update(): void {
    this.node.angle = this.pace * clock.calm;
  }
}
