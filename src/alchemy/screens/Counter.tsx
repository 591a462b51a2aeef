import { audioMgr } from '../../core/audioMgr';
import { guideClick } from '../../core/eventMgr';
import { Component, type Node, type ProgressBar, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { WoodButton } from '../../widgets/textButton';

const BAR = 336;
const DIM = 153;
const bars = ['UI/fillPurple', 'UI/fillBlue', 'UI/fillGreen'];

/** Milliseconds from one step to the next while a finger rests on plus or minus, and how far each goes */
const STEP_TIME = 150;
const steps = [1, 1, 1, 1, 5, 10];
const LAST_STEP = 10;
const PRESSED = 0.92;

/** What is counted */
export interface Counted {
  /** Whether anything is chosen that can be counted */
  isReady(): boolean;
  /** Whether there is room for so many more, or fewer */
  canAdd(step: number): boolean;
  canTake(step: number): boolean;
  /** Also draws the new count */
  change(by: number): void;
  most(): void;
  least(): void;
}

/**
 * Minus and plus with a bar between them, and beside them the least and the most. It counts by taps, and faster and faster
 * under a finger that rests.
 */
export class Counter extends Component {
  less!: Node;
  more!: Node;
  least!: Node;
  most!: Node;
  /** Over each other: the longest lies lowest. */
  layers: ProgressBar[] = [];
  counted: Counted | null = null;
  /** Where the resting finger counts to, since when it waits for the next step, and the steps that it has made */
  private continueType: 1 | -1 = 1;
  private iskeepTouch = false;
  private iskeepTouchTime = 0;
  private keepTime = 0;

  override onLoad(): void {
    this.hear(this.more, 'clickAddUp');
    this.hear(this.less, 'clickDelUp');
  }

  private hear(node: Node, finger: 'clickAddUp' | 'clickDelUp'): void {
    node.onTouch({
      start: () => {
        node.scale = PRESSED;
        this[finger]();
      },
      end: () => {
        node.scale = 1;
        this[`${finger}End`]();
      },
      cancel: () => {
        node.scale = 1;
        this[`${finger}Cancel`]();
      },
    });
  }

  clickAddUp(): void {
    this.press(1);
  }

  clickAddUpEnd(): void {
    this.release(1);
    if (this.counted?.isReady()) guideClick();
  }

  clickAddUpCancel(): void {
    this.forget();
  }

  clickDelUp(): void {
    this.press(-1);
  }

  clickDelUpEnd(): void {
    this.release(-1);
  }

  clickDelUpCancel(): void {
    this.forget();
  }

  private press(direction: 1 | -1): void {
    this.forget();
    this.continueType = direction;
    this.iskeepTouch = this.canGo(direction, 1);
  }

  /** A finger that has not waited for a step makes one. */
  private release(direction: 1 | -1): void {
    audioMgr.playOneShot('SE006');
    if (this.keepTime === 0 && this.canGo(direction, 1)) this.counted!.change(direction);
    this.forget();
  }

  forget(): void {
    this.iskeepTouch = false;
    this.iskeepTouchTime = this.keepTime = 0;
  }

  private canGo(direction: 1 | -1, step: number): boolean {
    const { counted } = this;
    return !!counted && (direction > 0 ? counted.canAdd(step) : counted.canTake(step));
  }

  override update(seconds: number): void {
    if (!this.iskeepTouch) return;
    this.iskeepTouchTime += 1000 * seconds;
    if (this.iskeepTouchTime <= STEP_TIME) return;
    this.iskeepTouchTime -= STEP_TIME;
    this.keepTime++;
    const direction = this.continueType;
    const step = [steps[this.keepTime] ?? LAST_STEP, 1].find((each) => this.canGo(direction, each));
    if (step) this.counted!.change(direction * step);
    else this.iskeepTouch = false;
  }

  btnMin(): void {
    this.counted?.least();
  }

  btnMax(): void {
    this.counted?.most();
  }

  /**
   * Shows how far it has come. What would change nothing is dim, but hears taps all the same.
   * @param parts of the bar, each with those before it
   */
  show(parts: number[]): void {
    for (const node of [this.less, this.least]) node.opacity = this.canGo(-1, 1) ? 255 : DIM;
    for (const node of [this.more, this.most]) node.opacity = this.canGo(1, 1) ? 255 : DIM;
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
