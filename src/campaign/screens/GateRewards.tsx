import { PropState } from '../../core/constants';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import type { PropReward } from '../../items/prop/shown';
import { item_prop } from '../../items/screens/item_prop';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';

/** What one star wins, or the first victory. */
export class GateRewards extends Component {
  bg!: Sprite;
  tittle!: Label;
  props!: Node;
  claimed!: Node;

  init(tittle: string, props: PropReward[], isClaimed: boolean): void {
    this.node.width = 100 * (props.length + 1);
    this.bg.frame = isClaimed ? 'UI/XGJM_03' : 'UI/XGJM_04';
    this.tittle.text = tittle;
    this.tittle.node.color = isClaimed ? colors.ink : colors.faded;
    this.claimed.active = isClaimed;
    fill(this.props, item_prop, props, (cell, prop) => {
      cell.init(PropState.REWARD, 'prop', prop);
      cell.node.scale = 0.84;
      // There is no room for names; a finger that rests on a cell learns them.
      cell.nameLabel.text = '';
    });
  }
}

prefab(
  GateRewards,
  <node height={112}>
    <sprite bind="bg" pin="fill" />
    <label bind="tittle" {...onSheet.heading} width={64} height={80} overflow="shrink" pin={{ left: 14, centerY: 0 }} />
    <row bind="props" gap={7} pin={{ left: 84, centerY: 0 }} />
    <sprite bindNode="claimed" frame="UI/tick" pin={{ left: -8, top: -8 }} />
  </node>,
);
