import { Component, type Easing, type Node, prefab, stopTweens, tween } from '../../engine';

/** The glimmer of a rare talent: a light and a ring run out from it again and again, for as long as they show. */
export class item_talentLight extends Component {
  telentAni!: Node;
  round!: Node;

  override onEnable(): void {
    pulse(this.telentAni, 10, 'linear');
    pulse(this.round, 12, 'quadOut');
  }

  override onDisable(): void {
    for (const part of this.node.children) stopTweens(part);
  }
}

function pulse(part: Node, size: number, easing: Easing): void {
  tween(part)
    .to(0.5, { scale: 1, opacity: 0 }, easing)
    .to(0.5, { scale: 3, opacity: 255 }, easing)
    .to(2, { scale: size, opacity: 0 }, easing)
    .forever()
    .start();
}

prefab(
  item_talentLight,
  <node>
    <sprite bindNode="telentAni" frame="effect/light" width={9} height={9} />
    <sprite bindNode="round" frame="effect/dome" width={9} height={9} />
  </node>,
);
