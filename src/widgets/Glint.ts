import { Component, stopTweens, tween } from '../engine';

const SECONDS = 0.4;
const BETWEEN = 1.3;

/** For a spark on gold and gems: it lights up for a moment, at one of its spots after another. */
export class Glint extends Component {
  spots = [[0, 0]];
  private next = 0;

  override onLoad(): void {
    this.node.scale = 0;
    this.every(BETWEEN, () => this.shine());
  }

  private shine(): void {
    const { node, spots } = this;
    const [x, y] = spots[this.next++ % spots.length]!;
    stopTweens(node);
    Object.assign(node, { x, y, scale: 0 });
    tween(node)
      .to(SECONDS / 2, { scale: 1 }, 'quadOut')
      .to(SECONDS / 2, { scale: 0 }, 'quadIn')
      .start();
  }
}
