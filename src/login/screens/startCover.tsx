import {
  Component,
  type Label,
  type Node,
  type ProgressBar,
  platform,
  prefab,
  type Sprite,
  stopTweens,
  tween,
} from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { loginSettings } from '../../net/settings';
import { Backdrop } from '../../widgets/backdrop';
import { onWood } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { boot, isLoaded } from './boot';
import { OpeningBar, showLand, Title } from './opening';

const FULL = 100;
/** Percent per second */
const PACE = 10;
/** Beyond this the bar waits for what the game needs, and then jumps on. */
const HOLD = 80;
const NEARLY = 90;

/** Loads the game behind its title and a bar that tells how far it has come. Nothing here needs a picture. */
export class startCover extends Component {
  backdrop!: Sprite;
  logo!: Node;
  versionLabel!: Label;
  progress!: Node;
  bar!: ProgressBar;
  percent!: Label;
  failure!: Node;
  loadPress = 0;
  /** Called once, when the game can begin */
  finished = (): void => {};
  private hasJumped = false;

  override start(): void {
    this.versionLabel.text = loginSettings.version;
    tween(this.logo).to(3, { opacity: 255 }).start();
    boot(() => this.fail()).catch((error) => {
      console.error(error);
      this.fail();
    });
  }

  override update(seconds: number): void {
    if (this.isFull || this.failure.active) return;
    this.advance(seconds);
    this.percent.text = `${Math.floor(this.loadPress)}%`;
    this.bar.value = Math.round(this.loadPress) / FULL;
    if (!this.isFull) return;
    stopTweens(this.logo);
    tween(this.logo).to(0.5, { opacity: 0 }).start();
    this.finished();
  }

  get isFull(): boolean {
    return this.loadPress === FULL;
  }

  hideProgress(): void {
    this.progress.active = false;
  }

  retry(): void {
    platform.restart();
  }

  private advance(seconds: number): void {
    const isReady = isLoaded();
    // It comes after what the login waits for, and before all that is needed later.
    if (isReady && !this.hasJumped) showLand(this.backdrop);
    if (isReady && !this.hasJumped && this.loadPress < NEARLY) this.loadPress = NEARLY;
    else if (isReady || this.loadPress <= HOLD) this.loadPress = Math.min(FULL, this.loadPress + PACE * seconds);
    this.hasJumped ||= isReady;
  }

  private fail(): void {
    this.hideProgress();
    this.failure.active = true;
  }
}

prefab(
  startCover,
  <node pin="fill">
    <Backdrop bind="backdrop" opacity={0} />
    <Title bindNode="logo" />
    <label bind="versionLabel" {...onWood.small} opacity={150} pin={{ left: 24, top: 20 }} />
    <node bind="progress" width={560} height={90} pin={{ centerX: 0, bottom: 130 }}>
      <label
        bind="percent"
        text="0%"
        size={28}
        bold
        color={colors.cream}
        outline={colors.rim}
        outlineWidth={3}
        y={34}
      />
      <OpeningBar bind="bar" y={-10} />
    </node>
    <box bindNode="failure" width={600} height={230} radius={18} color="#2B211C" border="#8A5C36" active={false}>
      <label with={localized('panel_setting.noStart')} size={30} color={colors.cream} y={50} />
      <box width={220} height={72} radius={16} color="#D9862A" border={colors.gold} y={-48} onClick="retry">
        <label with={localized('panel_setting.tryAgain')} size={32} bold color="#FFFFFF" />
      </box>
    </box>
  </node>,
);
