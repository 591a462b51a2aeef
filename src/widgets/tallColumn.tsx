import { type NodeAttributes, use, Widget } from '../engine';
import { isWide } from './place';

const WIDTH = 750;
export const LEAST_HEIGHT = 1624;

/**
 * What a column needs in a wide window, where it has a half for itself: so much height, moved so far from the middle. It keeps
 * as far `apart` from the window's middle as there is room.
 */
interface Half {
  height: number;
  y?: number;
  apart?: number;
}

/** Sees to it that a column is as tall as it needs, by making it smaller in low windows. */
export class Fitting extends Widget {
  least = LEAST_HEIGHT;

  override align(): void {
    const { width, height } = this.node.parent ?? {};
    if (!width || !height) return;
    if (isWide()) this.alignWide(width, height);
    else this.fit(WIDTH, Math.min(1, height / this.least), 0);
  }

  protected alignWide(_width: number, height: number): void {
    this.fit(WIDTH, Math.min(1, height / this.least), 0);
  }

  /** Takes all the height that there is, if not told otherwise. */
  protected fit(width: number, scale: number, x: number, y = 0, height = this.node.parent!.height / scale): void {
    Object.assign(this.node, { scale, enlarged: scale, x, y, width, height });
  }
}

class InHalf extends Fitting {
  side = 0;
  half?: Half;

  protected override alignWide(width: number, height: number): void {
    const { half, side } = this;
    const scale = Math.min(half ? width / 2 / WIDTH : 1, height / (half?.height ?? this.least));
    const apart = Math.min(half?.apart ?? 0, width / 2 - WIDTH * scale);
    this.fit(WIDTH, scale, side * ((WIDTH * scale) / 2 + apart), (half?.y ?? 0) * scale);
  }
}

export interface ColumnAttributes extends NodeAttributes {
  /** Of its height on phones */
  least?: number;
}

/**
 * A screen as tall phones show it, 750 wide. Lower windows show all of it smaller. In wide ones it moves to its `side`, −1 or
 * 1, and leaves the other half to its fellow, which on a phone lies over it; with a `half` it grows there.
 */
export const TallColumn = ({
  side = 0,
  least = LEAST_HEIGHT,
  half,
  ...rest
}: ColumnAttributes & { side?: number; half?: Half }) => <node with={use(InHalf, { side, least, half })} {...rest} />;
