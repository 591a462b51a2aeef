import { Component, type Label, ProgressBar, prefab, use } from '../../engine';
import { colors } from '../../shell/colors';
import { isLoaded } from './boot';

const FULL = 100;
/** Per second */
const SPEED = 10;
/** Beyond this it waits for what the game needs, and then jumps on. */
const HOLD = 80;
const NEARLY = 90;

/** Shows how far the start has come. */
export class loadBar extends Component {
  bar!: ProgressBar;
  percent!: Label;
  loadPress = 0;
  private hasJumped = false;
  /** Called once, when the game can begin */
  finished = (): void => {};

  override update(seconds: number): void {
    this.percent.text = `${Math.floor(this.loadPress)}%`;
    this.bar.value = Math.round(this.loadPress) / FULL;
    if (this.loadPress === FULL) return;
    const isReady = isLoaded();
    if (isReady && !this.hasJumped && this.loadPress < NEARLY) this.loadPress = NEARLY;
    else if (isReady || this.loadPress <= HOLD) this.loadPress = Math.min(FULL, this.loadPress + SPEED * seconds);
    this.hasJumped ||= isReady;
    if (this.loadPress === FULL) this.finished();
  }
}

prefab(
  loadBar,
  <node width={560} height={90}>
    <label bind="percent" text="0%" size={28} bold color={colors.cream} outline="#21160F" outlineWidth={3} y={34} />
    <box
      width={560}
      height={30}
      radius={15}
      color="#241913"
      border="#8A5C36"
      borderWidth={3}
      y={-10}
      with={use(ProgressBar, { bind: 'bar' })}
    >
      <box name="bar" height={18} radius={9} color="#F0A63A" />
    </box>
  </node>,
);
