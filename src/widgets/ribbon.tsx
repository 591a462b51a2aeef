import type { NodeAttributes } from '../engine';
import { colors } from './colors';
import { type Words, wordsOf } from './words';

interface Attributes extends NodeAttributes {
  text: Words;
  /** The field that gets the label, for texts that change. */
  bindLabel?: string;
}

/** A title on red cloth, for the upper edge of a sheet. */
export const Ribbon = ({ text, bindLabel, width = 380, height = 72, children, ...rest }: Attributes) => (
  <sprite frame="UI/ribbon" width={width} height={height} {...rest}>
    <label
      {...wordsOf(text)}
      bind={bindLabel}
      size={Math.round(0.47 * height)}
      bold
      color={colors.cream}
      outline="#5A1A12"
      outlineWidth={4}
      width={width - 76}
      height={0.65 * height}
      overflow="shrink"
      y={6}
    />
    {children}
  </sprite>
);
