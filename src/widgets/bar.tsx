import type { NodeAttributes } from '../engine';
import { onPicture } from './captions';

interface Attributes extends NodeAttributes {
  /** The picture that fills it */
  bar: string;
  /** The field that gets the text's label */
  bindText: string;
}

/** A bar that fills, and on it in words how far. `bind` hands over its ProgressBar. */
export const Bar = ({ bind, bindText, bar, width = 0, height = 36, ...rest }: Attributes) => (
  <node width={width} height={height} {...rest}>
    <progress bind={bind} frame="UI/track" bar={bar} width={width} height={height} />
    <label bind={bindText} {...onPicture.count} />
  </node>
);
