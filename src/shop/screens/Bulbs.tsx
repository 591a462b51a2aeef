import { Component, clock, type Node, prefab } from '../../engine';

const SECONDS = 3;
/** Where the lamps hang on their string */
const lamps = [
  [-86, 25],
  [-36, -7],
  [18, -11],
  [68, 21],
  [-74, -53],
  [-14, -63],
] as const;

/** A string of coloured lamps that glimmer in turn */
export class Bulbs extends Component {
  glows: Node[] = [];

  override update(): void {
    this.glows.forEach((glow, i) => {
      const turn = clock.calm / SECONDS - i / lamps.length;
      glow.opacity = 95 + 95 * Math.sin(2 * Math.PI * turn);
    });
  }
}

prefab(
  Bulbs,
  <sprite frame="UI/bulbs">
    {lamps.map(([x, y]) => (
      <sprite bindNode="glows" frame="UI/glow" glow color="#FFD98A" width={76} height={76} x={x} y={y} />
    ))}
  </sprite>,
);
