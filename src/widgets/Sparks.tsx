import { Component, type Node, type Point, prefab, stopTweens, tween } from '../engine';

const COUNT = 28;
const SECONDS = 0.7;

/** Fly out of what is rare: one of the first prizes, or the shield of a higher division. */
export class Sparks extends Component {
  sparks: Node[] = [];

  burst(at: Point): void {
    this.node.worldPosition = at;
    this.sparks.forEach((spark, i) => {
      // Neighbours never fly equally far.
      const angle = (2 * Math.PI * i) / COUNT;
      const way = 150 + 45 * ((i * 3) % 5);
      stopTweens(spark);
      Object.assign(spark, { active: true, x: 0, y: 0, scale: 2.4, opacity: 255 });
      tween(spark)
        .to(SECONDS, { x: way * Math.cos(angle), y: way * Math.sin(angle), scale: 0.8 }, 'quadOut')
        .set({ active: false })
        .start();
      tween(spark)
        .delay(SECONDS / 2)
        .to(SECONDS / 2, { opacity: 0 })
        .start();
    });
  }
}

prefab(
  Sparks,
  <node>
    {Array.from({ length: COUNT }, (_, i) => (
      <sprite bindNode="sparks" frame="effect/spark" color={i % 2 ? '#FFD45A' : '#FFFFFF'} active={false} />
    ))}
  </node>,
);
