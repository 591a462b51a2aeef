import { Component, clock, prefab, type Sprite } from '../engine';

const COUNT = 18;
const WIDTH = 750;
/** Over so many pixels they fade at the foot. */
const FADE = 90;

/** Snow, leaves or whatever else falls slowly through the air of a view. */
export class Drift extends Component {
  motes: Sprite[] = [];

  show(frame: string): void {
    for (const mote of this.motes) mote.frame = frame;
  }

  /** Each goes its own way, which only time decides. */
  override update(): void {
    const { width, height } = this.node;
    const { calm } = clock;
    this.motes.forEach(({ node }, i) => {
      const fallen = (calm * (18 + 7 * (i % 5)) + i * 211) % height;
      const sway = 26 * Math.sin(calm * 0.7 + i);
      node.y = height / 2 - fallen;
      node.opacity = 255 * Math.min(1, (height - fallen) / FADE);
      node.x = (((i * 293) % WIDTH) / WIDTH - 0.5) * width + sway;
      node.angle = 60 * Math.sin(calm * 0.9 + 2 * i);
    });
  }
}

prefab(
  Drift,
  <node>
    {Array.from({ length: COUNT }, (_, i) => (
      <sprite bind="motes" scale={0.4 + 0.13 * (i % 4)} />
    ))}
  </node>,
);
