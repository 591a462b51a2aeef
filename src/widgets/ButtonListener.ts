import { Callbacks, Component, type Node } from '../engine';

/** Tells taps from long presses, which it repeats for as long as the finger rests: for counts that go up and down. */
export class ButtonListener extends Component {
  readonly onClick = new Callbacks<Node>();
  readonly onLongClick = new Callbacks<Node>();
  /** Seconds after which a press is long, and between its repeats */
  longClcikTime = 1;
  callbackInterval = 0.5;
  private held = -1;
  private sinceRepeat = 0;

  override onLoad(): void {
    const release = () => {
      if (this.held >= 0 && this.held <= this.longClcikTime) this.onClick.call(this.node);
      this.held = -1;
    };
    this.node.onTouch({
      start: () => {
        this.held = 0;
        this.sinceRepeat = 0;
      },
      end: release,
      cancel: release,
    });
  }

  override update(seconds: number): void {
    if (this.held < 0) return;
    const isLong = this.held > this.longClcikTime;
    this.held += seconds;
    if (!isLong) return;
    this.sinceRepeat += seconds;
    if (this.sinceRepeat <= this.callbackInterval) return;
    this.sinceRepeat = 0;
    this.onLongClick.call(this.node);
  }
}
