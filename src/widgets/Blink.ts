import { Component, clock } from '../engine';

const EVERY = 4;
const SHUT = 0.15;

/** For a picture of shut eyes, which lies over the open ones: it shows for a moment every few seconds. */
export class Blink extends Component {
  override update(): void {
    this.node.opacity = clock.calm % EVERY < SHUT ? 255 : 0;
  }
}
