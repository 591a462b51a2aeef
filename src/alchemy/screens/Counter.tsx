import { Component, type Node, type ProgressBar, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { WoodButton } from '../../widgets/textButton';

const BAR = 336;
const DIM = 153;
const bars = ['UI/fillPurple', 'UI/fillBlue', 'UI/fillGreen'];

type Touched = 'clickAddUp' | 'clickDelUp';
/** The dialog counts; it also hears how long a finger rests. */
export type Hands = Record<Touched | `${Touched}End` | `${Touched}Cancel` | 'btnMax' | 'btnMin', () => void>;

/** Minus and plus with a bar between them, and beside them the least and the most. */
export class Counter extends Component {
  less!: Node;
  more!: Node;
  least!: Node;
  most!: Node;
  /** Over each other: the longest lies lowest. */
  layers: ProgressBar[] = [];
  btnMin = (): void => {};
  btnMax = (): void => {};

  listen(hands: Hands): void {
    const hear = (node: Node, name: Touched) =>
      node.onTouch({
        start: () => {
          node.scale = 0.92;
          hands[name]();
        },
        end: () => {
          node.scale = 1;
          hands[`${name}End`]();
        },
        cancel: () => {
          node.scale = 1;
          hands[`${name}Cancel`]();
        },
      });
    hear(this.more, 'clickAddUp');
    hear(this.less, 'clickDelUp');
    this.btnMin = () => hands.btnMin();
    this.btnMax = () => hands.btnMax();
  }

  /** What would change nothing is dim, but hears taps all the same. */
  dim(isLeast: boolean, isMost: boolean): void {
    for (const node of [this.less, this.least]) node.opacity = isLeast ? DIM : 255;
    for (const node of [this.more, this.most]) node.opacity = isMost ? DIM : 255;
  }

  /** @param parts of the bar, each with those before it */
  fillBar(parts: number[]): void {
    this.layers.forEach((layer, i) => {
      layer.value = parts[this.layers.length - 1 - i] ?? 0;
    });
  }
}

prefab(
  Counter,
  <row gap={10}>
    <WoodButton
      bindNode="least"
      text={localized('panel_alchemy.single')}
      onClick="btnMin"
      width={88}
      height={60}
      size={24}
    />
    <sprite bindNode="less" frame="UI/minus" width={56} height={56} reach={14} />
    <sprite frame="UI/track" width={BAR} height={32}>
      {bars.map((bar) => (
        <progress bind="layers" bar={bar} width={BAR} height={32} />
      ))}
    </sprite>
    <sprite bindNode="more" frame="UI/plus" width={56} height={56} reach={14} />
    <WoodButton
      bindNode="most"
      text={localized('panel_alchemy.max')}
      onClick="btnMax"
      width={88}
      height={60}
      size={24}
    />
  </row>,
);
