import type { NodeAttributes, Tags } from '../../engine';
import { onPicture } from '../../widgets/captions';
import { type Words, wordsOf } from '../../widgets/words';
import type { Dot } from './redDots';

export interface FeatureAttributes extends NodeAttributes {
  icon: string;
  text: Words;
  /** The key that `clickBtn` gets; without a `name` the button goes by it. */
  opens: string;
  /** Shows while the feature has something new. */
  dot?: Dot;
}

/** A button of the main screen that leads to a feature: a picture with its name beneath. Children lie behind them. */
export const FeatureButton = ({ icon, text, opens, dot, children, ...rest }: FeatureAttributes) => (
  <button name={opens} width={118} height={88} onClick="clickBtn" data={opens} {...rest}>
    {children}
    <sprite name="iocn" frame={icon} width={56} height={56} y={14} />
    <Caption text={text} width={112} height={32} overflow="shrink" y={-28} />
    {dot ? <Mark dot={dot} x={34} y={36} /> : null}
  </button>
);

/** What stands on a picture of the main screen */
export const Caption = ({ text = '', ...look }: Omit<Tags['label'], 'text'> & { text?: Words }) => (
  <label {...onPicture.text} {...wordsOf(text)} size={24} bold {...look} />
);

/** A mark on what has something new */
export const Mark = ({ dot, ...place }: NodeAttributes & { dot: Dot }) => (
  <sprite bindNode={`dotList.${dot}`} frame="UI/redDot" active={false} {...place} />
);
