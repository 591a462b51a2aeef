import { type NodeAttributes, use, Widget } from '../engine';

const WIDTH = 750;
const LEAST_HEIGHT = 1624;

/** Sees to it that a column is as tall as it needs, by making it smaller in low windows. */
class Fitting extends Widget {
  side = 0;

  override align(): void {
    const { node } = this;
    const { width, height } = node.parent ?? {};
    if (!width || !height) return;
    const scale = Math.min(1, height / LEAST_HEIGHT);
    node.scale = scale;
    node.height = height / scale;
    node.x = width >= 2 * WIDTH ? (this.side * WIDTH * scale) / 2 : 0;
  }
}

/**
 * A screen as tall phones show it, 750 wide. Lower windows show all of it smaller. In wide ones it moves to its `side`, −1 or
 * 1, and leaves the other half to its fellow, which on a phone lies over it.
 */
export const TallColumn = ({ side = 0, ...rest }: NodeAttributes & { side?: number }) => (
  <node width={WIDTH} with={use(Fitting, { side })} {...rest} />
);
