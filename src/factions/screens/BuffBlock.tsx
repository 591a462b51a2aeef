import { cfgMgr } from '../../core/cfgMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { type TellableBuff, tellBuffs } from '../heldBuffs';

const ARROW = 0.58;

/** What one faction does for the player. */
export class BuffBlock extends Component {
  head!: Sprite;
  nameLabel!: Label;
  lines!: Node;

  init(faction: string): void {
    const { Master, Name } = cfgMgr.getData('Organize')[faction]!;
    this.head.frame = `force/${Master}`;
    this.nameLabel.text = Name;
    fill(this.lines, BuffLine, tellBuffs(dataMgr.getNPCBuff(faction)), (line, buff) => line.init(buff));
  }
}

class BuffLine extends Component {
  arrow!: Node;
  label!: Label;

  init({ text, up }: TellableBuff): void {
    this.arrow.active = up !== 0;
    this.arrow.scaleY = up < 0 ? -ARROW : ARROW;
    this.label.text = text;
  }
}

prefab(
  BuffLine,
  <row gap={10} height={36}>
    <sprite bindNode="arrow" frame="UI/buffArrow" color="#35AD00" scale={ARROW} />
    <label bind="label" {...onSheet.text} width={500} height={34} overflow="shrink" align="left" />
  </row>,
);

prefab(
  BuffBlock,
  <row frame="UI/sheet" width={666} gap={16} padding={[14, 12, 14, 14]} cross="start">
    <sprite bind="head" width={92} height={92} />
    <column gap={2} cross="start">
      <label bind="nameLabel" {...onSheet.heading} color={colors.faded} />
      <column bind="lines" cross="start" />
    </column>
  </row>,
);
