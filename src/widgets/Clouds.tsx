import { Component, type Node, prefab, stage, stopTweens, tween } from '../engine';

const SECONDS = 0.6;
/** How far from the middle the banks meet, and how far beyond the window they wait. */
const GATHERED = 330;
const OUTSIDE = 700;
/** The widest window that they close over at their own size. */
const COVERED = 1500;

/** Two banks of clouds that close over the screen while one scene gives way to another. */
export class Clouds extends Component {
  banks!: Node;
  left!: Node;
  right!: Node;
  haze!: Node;
  /** Keeps taps away from what is about to change */
  cloudCover!: Node;

  gather(gathered?: () => void): void {
    this.place(false);
    this.move(true, gathered);
  }

  /** Covers the screen at once. */
  cover(): void {
    this.place(true);
    this.cloudCover.active = true;
  }

  /** Covers the screen at once and lets it come out again. */
  part(parted?: () => void): void {
    this.place(true);
    this.move(false, parted);
  }

  /** Lets the screen out again, also while they still gather. */
  hide(): void {
    this.move(false);
  }

  private place(isGathered: boolean): void {
    this.node.active = true;
    this.banks.scale = Math.max(1, stage.size.width / COVERED);
    this.right.x = this.distance(isGathered);
    this.left.x = -this.right.x;
    this.haze.opacity = isGathered ? 255 : 0;
  }

  private move(isGathering: boolean, done?: () => void): void {
    for (const node of [this.left, this.right, this.haze]) stopTweens(node);
    this.cloudCover.active = isGathering;
    const x = this.distance(isGathering);
    tween(this.left).to(SECONDS, { x: -x }, 'cubicOut').start();
    tween(this.right).to(SECONDS, { x }, 'cubicOut').start();
    tween(this.haze)
      .to(SECONDS, { opacity: isGathering ? 255 : 0 })
      .call(() => {
        this.node.active = isGathering;
        done?.();
      })
      .start();
  }

  private distance(isGathered: boolean): number {
    return isGathered ? GATHERED : stage.size.width / 2 / this.banks.scale + OUTSIDE;
  }
}

prefab(
  Clouds,
  <node pin="fill">
    <node bind="cloudCover" pin="fill" block />
    <box bindNode="haze" color="#E6DDEA" pin="fill" />
    <node bind="banks">
      <sprite bindNode="left" frame="UI/clouds" anchorX={0.45} scaleX={-1} />
      <sprite bindNode="right" frame="UI/clouds" anchorX={0.45} />
    </node>
  </node>,
);
