import { cfgMgr } from '../../core/cfgMgr';
import { FavoType } from '../../core/constants';
import { dataMgr } from '../../core/store/dataMgr';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { onSheet, onWood } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { favourShare, standingOf } from '../favours';

const WIDTH = 310;
export const favourColors = {
  [FavoType.bad]: '#FF7A62',
  [FavoType.nor]: colors.cream,
  [FavoType.good]: '#8FE04A',
} as const;

/** How a faction stands to the player, and how that has just changed. */
export class FavourBar extends Component {
  icon!: Sprite;
  nameLabel!: Label;
  stateLabel!: Label;
  favourLabel!: Label;
  bar!: Node;
  changeNode!: Node;
  arrow!: Node;
  changeLabel!: Label;

  init(faction: string, change = 0): void {
    const row = cfgMgr.getData('Organize')[faction]!;
    const favour = dataMgr.getRelations(faction);
    this.bar.width = WIDTH * favourShare(row, favour);
    this.icon.frame = `force/${row.Icon}`;
    this.nameLabel.text = row.Name;
    this.favourLabel.text = `${favour}`;

    this.changeNode.active = change !== 0;
    this.arrow.angle = change > 0 ? 90 : -90;
    this.arrow.color = change > 0 ? '#FFFFFF' : '#FF0000';
    this.changeLabel.text = `${change}`;

    const { type, name } = standingOf(faction);
    this.stateLabel.text = name;
    this.stateLabel.node.color = favourColors[type];
  }
}

prefab(
  FavourBar,
  <row gap={14}>
    <sprite frame="UI/plate" width={412} height={70}>
      <sprite bind="icon" width={76} height={76} pin={{ left: -2, centerY: 0 }} />
      <label bind="nameLabel" {...onWood.text} bold pin={{ left: 84, top: 5 }} />
      <label bind="favourLabel" {...onWood.text} bold pin={{ right: 14, top: 5 }} />
      <label bind="stateLabel" size={23} bold width={114} height={30} overflow="shrink" pin={{ right: 78, top: 7 }} />
      <sprite frame="UI/track" width={WIDTH + 8} height={22} pin={{ left: 82, bottom: 8 }}>
        <sprite bindNode="bar" frame="UI/fillGold" height={16} anchorX={0} x={-WIDTH / 2} />
      </sprite>
    </sprite>
    <row bind="changeNode" gap={4}>
      <sprite bindNode="arrow" frame="UI/arrow" width={40} height={40} />
      <label bind="changeLabel" {...onSheet.name} />
    </row>
  </row>,
);
