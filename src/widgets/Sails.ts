import { Component, clock } from '../engine';

const SECONDS = 8;

/** Those of a mill turn as long as they show. */
export class Sails extends Component {
  override update(): void {
    this.node.angle = (-360 * clock.calm) / SECONDS;
  }
}
