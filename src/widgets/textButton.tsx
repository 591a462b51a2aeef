import { audioMgr } from '../core/audioMgr';
import { Button, Component, type Tags, use } from '../engine';
import { onButton } from './captions';
import { type Words, wordsOf } from './words';

/** Lets a button be heard. */
export class ClickSound extends Component {
  sound = 'SE006';

  override onLoad(): void {
    this.getComponent(Button)!.onClick.add(() => audioMgr.playOneShot(this.sound));
  }
}

interface Attributes extends Omit<Tags['button'], 'children' | 'with'> {
  text: Words;
  /** The field that gets the label, for texts that change. */
  bindLabel?: string;
  /** Of the characters */
  size?: number;
  /** Of the text's rim, to go with another picture */
  rim?: string;
  /** A small picture before the text */
  sign?: string;
  sound?: string;
}

/** Room for the sign */
const SIGN = 34;

/** The common button: golden, with its text in the middle. Longer texts get smaller. It bears the name of its method. */
export const TextButton = ({
  text,
  bindLabel,
  size = 32,
  rim = onButton.outline,
  sign,
  sound = 'SE006',
  width = 240,
  height = 80,
  ...rest
}: Attributes) => (
  <button
    name={rest.onClick}
    frame="UI/button"
    width={width}
    height={height}
    with={use(ClickSound, { sound })}
    {...rest}
  >
    {sign ? <sprite frame={sign} x={SIGN - width / 2} y={3} /> : null}
    <label
      {...wordsOf(text)}
      bind={bindLabel}
      size={size}
      {...onButton}
      outline={rim}
      width={width - 36 - (sign ? SIGN : 0)}
      height={height - 16}
      x={sign ? SIGN / 2 : 0}
      y={3}
      overflow="shrink"
    />
  </button>
);

/** The same in wood, for what is tapped less often. */
export const WoodButton = (attributes: Attributes) => (
  <TextButton frame="UI/buttonBrown" rim="#3E2817" size={28} height={72} {...attributes} />
);
