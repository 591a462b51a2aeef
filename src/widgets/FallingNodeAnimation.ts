import { Component, type Node, tween } from '../engine';

/** The part of a streak's way in which it grows, and in which it is gone */
const GROWING = 0.2;
const FLYING = 0.5;
const LINES = 0.6;
const LINE_HEIGHT = 2;

/** Lines and squares that fly off both edges of an area towards its middle, without end. */
export class FallingNodeAnimation extends Component {
  animationParents!: Node;
  /** What each of them is a copy of */
  animationCopyNode!: Node;
  maxNum = 10;
  /** Seconds until one starts, at most; and for its run, by chance and always */
  delayLimit = 1;
  runTime = 1;
  runBaseTime = 1;
  /** The most pixels of a side */
  size = 50;
  private ready: Node[] = [];
  private time = 0;

  init(): void {
    while (this.ready.length < this.maxNum) this.ready.push(this.animationCopyNode.clone());
  }

  /** Sends all on their way that aren't yet. */
  play(): void {
    for (const streak of this.ready.splice(0)) {
      const size = this.size * Math.random();
      streak.active = false;
      streak.parent = this.animationParents;
      streak.width = size;
      streak.height = Math.random() < LINES ? LINE_HEIGHT : size;
      this.after(this.delayLimit * Math.random(), () => this.fly(streak));
    }
  }

  override update(seconds: number): void {
    this.time += seconds;
    if (this.time <= 1) return;
    this.time -= 1;
    this.play();
  }

  private fly(streak: Node): void {
    const { width, height } = this.animationParents;
    const seconds = this.runTime * Math.random() + this.runBaseTime;
    const side = Math.random() < 0.5 ? -1 : 1;
    streak.position = { x: (side * width) / 2, y: (Math.random() - 0.5) * height };
    streak.scale = 0.5;
    streak.opacity = 255;
    streak.active = true;
    tween(streak)
      .to(GROWING * seconds, { scale: 1 })
      .to((FLYING - GROWING) * seconds, { scale: 0 }, 'quadOut')
      .calm()
      .start();
    const fade = (_: Node, progress: number) => (streak.opacity = 255 * Math.max(0, 1 - 2 * progress));
    tween(streak)
      .to(FLYING * seconds, { x: 0 }, { easing: 'quadOut', onUpdate: fade })
      .call(() => this.land(streak))
      .calm()
      .start();
  }

  private land(streak: Node): void {
    streak.parent = null;
    this.ready.push(streak);
  }
}
