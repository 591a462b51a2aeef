import { resMgr } from '../core/resMgr';
import { Component, type Label, prefab, type Sprite, type Tags, use } from '../engine';
import { onButton } from './captions';
import { ClickSound } from './textButton';
import { type Words, wordsOf } from './words';

/** What a button keeps free at its sides */
const EDGE = 18;

/** What a tap on a button costs: the picture of a prop, and how much of it. */
export class Price extends Component {
  icon!: Sprite;
  amount!: Label;

  /** Without a prop only the text shows: "免费". */
  show(amount: number | string, prop?: number | string | null): void {
    this.icon.frame = (prop && resMgr.getPropSpriteFrame(prop)) || null;
    this.icon.node.active = !!prop;
    this.amount.text = `${amount}`;
    this.fit();
  }

  /** Beside a text: both get smaller where they are too wide for their button. */
  private fit(): void {
    const line = this.node.parent;
    if (line?.layout) line.scale = Math.min(1, (line.parent!.width - 2 * EDGE) / line.width);
  }
}

prefab(
  Price,
  <row gap={8}>
    <sprite bind="icon" width={42} height={42} />
    <label bind="amount" {...onButton} size={32} />
  </row>,
);

interface Attributes extends Omit<Tags['button'], 'children' | 'with'> {
  text?: Words;
  sound?: string;
  /** The price stands beneath the text instead of beside it. */
  isHigh?: boolean;
}

/** A golden button that tells what it costs. `bind` hands over its Price, `bindNode` the button. */
export const PriceButton = ({ text, bind, sound = 'SE006', isHigh = false, ...rest }: Attributes) => (
  <button name={rest.onClick} frame="UI/button" width={260} height={84} with={use(ClickSound, { sound })} {...rest}>
    {isHigh ? (
      <node y={3}>
        <label {...wordsOf(text!)} {...onButton} size={36} y={22} />
        <prefab is={Price} bind={bind} y={-22} />
      </node>
    ) : (
      <row gap={14} y={3}>
        {text ? <label {...wordsOf(text)} {...onButton} size={36} /> : null}
        <prefab is={Price} bind={bind} />
      </row>
    )}
  </button>
);
