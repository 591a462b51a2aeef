import { Component, type Node, prefab } from '../../engine';

const COUNT = 26;
const WIDTH = 640;
const RISE = 260;

/** Sparks that rise where paper burns on the world map. */
export class Embers extends Component {
  sparks: Node[] = [];
  private time = 0;

  override update(seconds: number): void {
    this.time += seconds;
    this.sparks.forEach((spark, i) => {
      const way = (this.time * (0.5 + 0.09 * (i % 5)) + i * 0.37) % 1;
      spark.x = ((i * 0.618) % 1) * WIDTH - WIDTH / 2 + 16 * Math.sin(3 * this.time + i);
      spark.y = RISE * way + 45 * (i % 4) - 150;
      spark.opacity = 255 * (1 - way);
    });
  }
}

prefab(
  Embers,
  <node>
    {Array.from({ length: COUNT }, (_, i) => (
      <sprite
        bindNode="sparks"
        frame="effect/ember"
        color={i % 3 ? '#F28A2E' : '#FFD45A'}
        scale={0.9 + 0.25 * (i % 4)}
      />
    ))}
  </node>,
);
