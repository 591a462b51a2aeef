import type { Quality } from '../../core/models/heroRows';
import { Component, prefab, type Sprite, stopTweens, tween } from '../../engine';

export const MOST_STARS = 5;

/** Seconds until a new star comes, in which it takes its place, and between those that jump */
const waitStartTime = 1.9;
const startTime = 1.55;
const fiveIntervalTime = 0.1;

/** How many stars a hero has, of those that it can have. */
export class HeroStars extends Component {
  stars: Sprite[] = [];

  show(count: number, quality: Quality): void {
    this.cancelCalls();
    this.stars.forEach((star, i) => {
      stopTweens(star.node);
      Object.assign(star.node, { y: 0, scale: 1, angle: 0, opacity: 255 });
      star.frame = i < count ? `UI/star${quality}` : 'UI/starUnLight';
    });
  }

  /** The last of them is new, and comes after a while. Once all are there they jump. */
  showNew(count: number, quality: Quality): void {
    this.show(count - 1, quality);
    this.after(waitStartTime, () => {
      this.show(count, quality);
      const { node } = this.stars[count - 1]!;
      Object.assign(node, { scale: 3.4, angle: -120, opacity: 0 });
      tween(node)
        .to(startTime / 3, { scale: 0.85, angle: 0, opacity: 255 }, 'quadIn')
        .to(startTime / 6, { scale: 1.25 }, 'quadOut')
        .to(startTime / 6, { scale: 1 }, 'smooth')
        .start();
      if (count === MOST_STARS) this.after(startTime, () => this.jump());
    });
  }

  private jump(): void {
    this.stars.forEach(({ node }, i) => {
      tween(node)
        .delay(fiveIntervalTime * i)
        .to(0.15, { y: 22 }, 'quadOut')
        .to(0.15, { y: 0 }, 'quadIn')
        .start();
    });
  }
}

prefab(
  HeroStars,
  <row gap={-4}>
    {Array.from({ length: MOST_STARS }, () => (
      <sprite bind="stars" frame="UI/starUnLight" />
    ))}
  </row>,
);
