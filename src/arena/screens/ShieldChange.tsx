import { audioMgr } from '../../core/audioMgr';
import { Animation, type Clip, Component, type Node, prefab, type Sprite, tween, use } from '../../engine';
import { Sparks } from '../../widgets/Sparks';
import { shieldOf } from '../division';

const WAY = 150;
const BREATH = 1.2;

/** The old shield leaves the way from which the new one comes. */
const change = (way: 1 | -1): Clip => ({
  seconds: 1.4,
  tracks: {
    old: {
      y: [
        [0.5, 0],
        [0.9, -WAY * way, 'quadIn'],
      ],
      opacity: [
        [0.5, 255],
        [0.9, 0],
      ],
    },
    now: {
      y: [
        [0.7, WAY * way],
        [1.2, 0, 'quadOut'],
      ],
      opacity: [
        [0.7, 0],
        [1, 255],
      ],
      scale: [
        [1.2, 1],
        [1.3, 1.15],
        [1.4, 1],
      ],
    },
  },
  marks: way === 1 ? [{ at: 1.2, call: 'celebrate' }] : [],
});

const clips = { upShow: change(1), downShow: change(-1) };

/** A player's shield, and how it gives way to that of another division. */
export class ShieldChange extends Component {
  animation!: Animation;
  glow!: Node;
  nowIcon!: Sprite;
  oldIcon!: Sprite;
  sparks!: Sparks;

  override start(): void {
    tween(this.glow)
      .to(BREATH, { opacity: 120 }, 'smooth')
      .to(BREATH, { opacity: 220 }, 'smooth')
      .calm()
      .forever()
      .start();
  }

  /** @param changeLevel how many divisions he has risen or fallen: the old shield shows until `play` */
  show(division: number, changeLevel: number): void {
    this.animation.stop();
    this.nowIcon.frame = shieldOf(division);
    this.oldIcon.frame = shieldOf(division - changeLevel);
    this.oldIcon.node.active = changeLevel !== 0;
    Object.assign(this.nowIcon.node, { opacity: changeLevel ? 0 : 255, y: 0, scale: 1 });
    Object.assign(this.oldIcon.node, { opacity: 255, y: 0 });
  }

  play(clip: keyof typeof clips): void {
    this.animation.play(clip);
  }

  celebrate(): void {
    audioMgr.playOneShot('SE040');
    this.sparks.burst(this.node.worldPosition);
  }
}

prefab(
  ShieldChange,
  <node width={240} height={220} with={use(Animation, { bind: 'animation', clips })}>
    <sprite bindNode="glow" frame="UI/glow" glow width={420} height={420} />
    <sprite bind="oldIcon" name="old" />
    <sprite bind="nowIcon" name="now" />
    <prefab is={Sparks} bind="sparks" />
  </node>,
);
