import {
  assets,
  Component,
  instantiate,
  type Label,
  type Node,
  ProgressBar,
  platform,
  prefab,
  prefabs,
  type Sprite,
  tween,
  use,
} from '../engine';
import type { aboutUs } from './aboutUs';
import { Backdrop } from './backdrop';

/** How much of the way to where it should be the bar covers in a second. */
const PACE = 6;
/** Seconds that a game which could begin still waits for its last pictures and sounds. */
const PATIENCE = 10;

/** Covers the screen while the game loads. Since no picture is there yet, it also does without. */
export class startCover extends Component {
  backdrop!: Sprite;
  title!: Label;
  progress!: Node;
  bar!: ProgressBar;
  percent!: Label;
  failure!: Node;
  about!: Node;
  private loading: typeof import('./loading') | null = null;
  private waited = 0;
  private credits: aboutUs | null = null;

  override start(): void {
    tween(this.title.node).to(1, { opacity: 255 }).start();
    this.load().catch((error) => {
      console.error(error);
      this.fail();
    });
  }

  override update(seconds: number): void {
    const { loading, bar } = this;
    if (!loading || !this.progress.active) return;
    if (loading.isPlayable()) this.waited += seconds;
    const part = this.waited > PATIENCE ? 1 : loading.loadedPart();
    const step = Math.max(0, part - bar.value) * PACE * seconds;
    this.show(part === 1 && bar.value > 0.995 ? 1 : bar.value + step);
  }

  retry(): void {
    platform.restart();
  }

  async openAbout(): Promise<void> {
    if (!this.credits) {
      const node = instantiate(await prefabs.load('aboutUs'));
      node.parent = this.node;
      this.credits = node.getComponent<aboutUs>('aboutUs');
    }
    this.credits!.onShow();
  }

  private async load(): Promise<void> {
    await assets.open();
    this.showBackdrop().catch(console.error);
    this.loading = await import('./loading');
    await this.loading.load(() => this.fail());
  }

  private async showBackdrop(): Promise<void> {
    this.backdrop.frame = await assets.load('loadImages', 'background/cover', 'picture');
    tween(this.backdrop.node).to(0.6, { opacity: 255 }).start();
  }

  private show(part: number): void {
    this.bar.value = part;
    this.percent.text = `${Math.floor(part * 100)}%`;
    if (part < 1) return;
    this.progress.active = false;
    this.about.active = true;
  }

  private fail(): void {
    this.progress.active = false;
    this.failure.active = true;
  }
}

prefab(
  startCover,
  <node>
    <Backdrop bind="backdrop" opacity={0} />
    <label
      bind="title"
      text="Quillmoor"
      size={118}
      bold
      color="#FFE9BD"
      outline="#3A2138"
      outlineWidth={7}
      opacity={0}
      pin={{ centerX: 0, top: 190 }}
    />
    <node bind="progress" name="progress" width={560} height={90} pin={{ centerX: 0, bottom: 130 }}>
      <label bind="percent" text="0%" size={28} bold color="#FFE9BD" outline="#21160F" outlineWidth={3} y={34} />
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
    </node>
    <box
      bindNode="failure"
      name="failure"
      width={600}
      height={230}
      radius={18}
      color="#2B211C"
      border="#8A5C36"
      active={false}
    >
      <label text="加载失败，请检查网络后重试" size={30} color="#F6E3BB" y={50} />
      <box width={220} height={72} radius={16} color="#D9862A" border="#FFD88A" y={-48} name="retry" onClick="retry">
        <label text="重试" size={32} bold color="#FFFFFF" />
      </box>
    </box>
    <sprite
      bindNode="about"
      name="about"
      frame="UI/buttonBrown"
      width={220}
      height={76}
      pin={{ centerX: 0, bottom: 120 }}
      active={false}
      onClick="openAbout"
    >
      <label text="关于我们" size={30} color="#FFF4DC" />
    </sprite>
  </node>,
);
