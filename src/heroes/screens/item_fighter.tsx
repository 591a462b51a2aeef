import { resMgr } from '../../core/resMgr';
import { Component, grey, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';

/** A hero on his token, as he has left the battle. */
export class item_fighter extends Component {
  disc!: Sprite;
  face!: Sprite;
  crack!: Node;
  crown!: Node;

  init(hero: string, isAlive: boolean, isLeader: boolean): void {
    this.face.frame = resMgr.getHeroSpriteFrame(`hero${hero}`);
    this.disc.effect = this.face.effect = isAlive ? null : grey;
    this.crack.active = !isAlive;
    this.crown.active = isLeader;
  }

  /** Hops onto its place after a while. */
  hop(delay: number): void {
    const { node } = this;
    const { y } = node;
    stopTweens(node);
    node.opacity = 0;
    tween(node)
      .delay(delay)
      .set({ opacity: 255, y: y + 60 })
      .to(0.14, { y }, 'quadIn')
      .to(0.1, { y: y + 18 }, 'quadOut')
      .to(0.1, { y }, 'quadIn')
      .start();
  }
}

prefab(
  item_fighter,
  <node width={160} height={160}>
    <sprite bind="disc" frame="UI/diban1" />
    <sprite bind="face" scale={0.32} />
    <sprite bindNode="crack" frame="UI/tokenCrack" />
    <sprite bindNode="crown" frame="UI/diban4" y={-70} scale={1.3} />
  </node>,
);
