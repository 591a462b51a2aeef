import type { HeroRecord } from '../../core/records';
import { Component, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { propIcon } from '../../items/propIcon';
import { item_heroHeadUI } from './item_heroHeadUI';

/** A place for a hero, or for a shard in its stead, that goes into a star. */
export class starSlot extends Component {
  content!: Node;
  head!: item_heroHeadUI;
  shard!: Sprite;
  plus!: Node;

  /** What a tap on the slot does, and one on the shard in it */
  onChoose = (): void => {};
  onTakeOut = (): void => {};

  show(hero: HeroRecord | null, shard: number | null): void {
    stopTweens(this.content);
    this.content.opacity = 255;
    this.plus.active = !hero && !shard;
    this.head.node.active = !!hero;
    if (hero) this.head.init(hero, 'panel_starUpChooseHero');
    this.shard.node.active = !!shard;
    if (shard) this.shard.frame = propIcon(shard);
  }

  fade(seconds: number): void {
    tween(this.content).to(seconds, { opacity: 0 }, 'quadOut').start();
  }
}

prefab(
  starSlot,
  <sprite frame="UI/slot" width={140} height={166} onClick="onChoose">
    <sprite bindNode="plus" frame="UI/plus" />
    <node bind="content" width={140} height={166}>
      <prefab is={item_heroHeadUI} bind="head" />
      <sprite bind="shard" width={104} height={104} onClick="onTakeOut" />
    </node>
  </sprite>,
);
