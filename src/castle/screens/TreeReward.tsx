import type { PropCounts } from '../../core/store/playerData';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { onSheet } from '../../widgets/captions';
import { showProps } from './showProps';

/** What the first victory at a gate of the tree wins, or a star. */
export class TreeReward extends Component {
  kuang!: Sprite;
  title!: Label;
  right!: Node;
  props!: Node;

  init(title: string, props: PropCounts, isReached: boolean): void {
    this.title.text = title;
    this.kuang.frame = isReached ? 'UI/XGJM_03' : 'UI/XGJM_04';
    this.right.active = isReached;
    showProps(this.props, props);
  }
}

prefab(
  TreeReward,
  <sprite bind="kuang" width={690} height={144}>
    <label bind="title" {...onSheet.heading} width={160} height={40} overflow="shrink" pin={{ left: 24, centerY: 0 }} />
    <node width={2} height={96} frame="UI/light" color="#CFB383" pin={{ left: 204, centerY: 0 }} />
    <row bind="props" gap={26} scale={0.86} pin={{ left: 236, top: 10 }} />
    <sprite bindNode="right" frame="UI/tick" pin={{ right: 20, centerY: 0 }} />
  </sprite>,
);
