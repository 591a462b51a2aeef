import { type NodeAttributes, use, Widget } from '../engine';

const WIDTH = 750;
export const LEAST_HEIGHT = 1624;

/** What a column needs in a wide window, where it has a half for itself: so much height, moved so far from the middle. */
interface Half {
  height: number;
  y?: number;
}

/** Sees to it that a column is as tall as it needs, by making it smaller in low windows. */
class Fitting extends Widget {
  side = 0;
  least = LEAST_HEIGHT;
  half?: Half;

  override align(): void {
    const { node } = this;
    const { width, height } = node.parent ?? {};
    if (!width || !height) return;
    const isWide = width >= 2 * WIDTH;
    const half = isWide ? this.half : undefined;
    const scale = Math.min(half ? width / 2 / WIDTH : 1, height / (half?.height ?? this.least));
    node.scale = scale;
    node.height = height / scale;
    node.x = isWide ? (this.side * WIDTH * scale) / 2 : 0;
    node.y = (half?.y ?? 0) * scale;
  }
}

interface Attributes extends NodeAttributes {
  side?: number;
  /** Of its height on phones */
  least?: number;
  half?: Half;
}

/**
 * A screen as tall phones show it, 750 wide. Lower windows show all of it smaller. In wide ones it moves to its `side`, −1 or
 * 1, and leaves the other half to its fellow, which on a phone lies over it; with a `half` it grows there.
 */
export const TallColumn = ({ side = 0, least = LEAST_HEIGHT, half, ...rest }: Attributes) => (
  <node width={WIDTH} with={use(Fitting, { side, least, half })} {...rest} />
);
