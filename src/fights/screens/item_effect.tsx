import type { EffectView } from '../../battle/view';
import { resMgr } from '../../core/resMgr';
import { toolMgr } from '../../core/toolMgr';
import { Component, type Point, prefab, Skeleton, type SkeletonData, type Tween, tween, use } from '../../engine';

type Scale = number | [x: number, y: number];

/** One effect of a battle: a figure that plays an animation until its maker ends it. */
export class item_effect extends Component implements EffectView {
  spine!: Skeleton;
  tween: Tween | null = null;
  /** Counts the uses: whoever held the node before may not end what it shows now. */
  index = 0;

  initEffectItem(sp: string, anim: string, loop = false, scale: Scale = 1, timeScale = 1, delay = 0): void {
    const index = ++this.index;
    this.tween?.stop();
    this.node.opacity = 255;
    this.node.angle = 0;
    this.setScale(scale);
    this.node.active = true;
    // Nothing of its last use shows while the new figure arrives.
    this.spine.node.active = false;
    const play = (data: SkeletonData) => {
      if (this.index !== index) return;
      this.spine.data = data;
      this.spine.timeScale = timeScale;
      this.spine.play(anim, loop);
      this.spine.node.active = true;
    };
    const load = () => resMgr.getEffect('skillEffect', sp, play);
    if (delay > 0) this.after(delay, load);
    else load();
  }

  /** What it shows points up until a direction turns it. */
  place(position: Point, direction?: Point, scale?: Scale): void {
    this.node.position = position;
    if (direction) this.node.angle = toolMgr.getRotation(direction.x, direction.y);
    if (scale !== undefined) this.setScale(scale);
  }

  private setScale(scale: Scale): void {
    [this.node.scaleX, this.node.scaleY] = typeof scale === 'number' ? [scale, scale] : scale;
  }

  /** Fades out. */
  effectOver(): void {
    this.tween = tween(this.node)
      .to(0.1, { opacity: 0 })
      .call(() => this.effectRecover())
      .start();
  }

  /** Is gone at once. */
  effectRecover(): void {
    this.index++;
    this.tween?.stop();
    this.node.active = false;
    resMgr.putItem(this.node);
  }
}

prefab(
  item_effect,
  <node>
    <node with={use(Skeleton, { bind: 'spine' })} />
  </node>,
);
