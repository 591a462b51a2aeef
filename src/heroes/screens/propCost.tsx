import { cfgMgr } from '../../core/cfgMgr';
import { LabelColor } from '../../core/constants';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { Component, type Label, prefab, type Sprite } from '../../engine';
import { propIcon } from '../../items/propIcon';
import { gameScene } from '../../shell/gameScene';
import { onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';

/** How much of a prop something costs, and how much the player has. A tap tells where more is to be found. */
export class propCost extends Component {
  icon!: Sprite;
  own!: Label;
  need!: Label;
  private prop = 0;

  /** Tells whether the player has enough. */
  init(prop: number, need: number): boolean {
    const own = dataMgr.getPropNumById(prop);
    const isEnough = own >= need;
    this.prop = prop;
    this.icon.frame = propIcon(prop);
    this.own.text = toolMgr.fixNum(own);
    this.own.node.color = isEnough ? LabelColor.enough : LabelColor.notEnough;
    this.need.text = `/${need}`;
    return isEnough;
  }

  clickDetail(): void {
    tellSource(this.prop);
  }
}

/** Tells where a prop is to be found. */
export function tellSource(prop: number): void {
  const { Name, Comesfrom } = cfgMgr.getData('Props')[prop]!;
  gameScene.openPanel('panel_tip', { tittle: Name, content: Comesfrom ?? '' });
}

prefab(
  propCost,
  <sprite frame="UI/inset" width={196} height={124} onClick="clickDetail">
    <sprite bind="icon" width={68} height={68} y={20} />
    <row y={-38}>
      <label bind="own" size={25} bold outline={colors.rim} outlineWidth={3} />
      <label bind="need" {...onSheet.text} />
    </row>
  </sprite>,
);
