import { Component, type Node, stopTweens, tween } from '../engine';

/** Runs a text through its window when it is more than twice as wide. */
export class Marquee extends Component {
  textNode!: Node;
  parentsNode!: Node;
  /** A pass takes half the text's width through this many seconds. */
  speed = 50;

  stratMarquee(): void {
    this.stopMarquee();
    const { textNode } = this;
    const half = textNode.width / 2;
    const window = this.parentsNode.width;
    textNode.x = half > window ? window / 2 : -half / 2;
    if (half <= window) return;
    tween(textNode)
      .to(half / this.speed, { x: -half - window / 2 })
      .set({ x: window / 2 })
      .forever()
      .start();
  }

  stopMarquee(): void {
    stopTweens(this.textNode);
  }
}
