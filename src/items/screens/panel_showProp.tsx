import { cfgMgr } from '../../core/cfgMgr';
import { WHITE_FLOWER } from '../../core/constants';
import { resMgr } from '../../core/resMgr';
import { toolMgr } from '../../core/toolMgr';
import { type Label, type Node, prefab, type RichText, type Sprite } from '../../engine';
import { Dialog } from '../../widgets/dialog';
import { Message } from '../../widgets/message';
import { panel } from '../../widgets/panel';

/** What the white flower does, which nobody should miss */
const KEYWORD = '复刻';
const LINE = 13;

/** Tells what a prop is. */
export class panel_showProp extends panel {
  nodePropIcon!: Sprite;
  labelPropName!: Label;
  labelDiscribe!: Label;
  /** Light words, on a dark plaque */
  desLabel!: RichText;
  plaque!: Node;

  override onShow({ propID }: { propID: number | string }): void {
    super.onShow();
    const row = cfgMgr.getData('Props')[propID];
    this.nodePropIcon.frame = row ? resMgr.getPropSpriteFrame(row.Icon) : null;
    this.labelPropName.text = row?.Name ?? '';
    this.labelDiscribe.text = row?.Intro ?? '';
    if (Number(propID) === WHITE_FLOWER && row) {
      toolMgr.richText(this.desLabel, row.Intro, LINE, KEYWORD, '#FF1137', '#E1D9C2', '#2C1C1A');
    }
    const isRich = Number(propID) === WHITE_FLOWER && toolMgr.getExistHighlighting();
    this.plaque.active = isRich;
    this.labelDiscribe.node.active = !isRich;
  }
}

prefab(
  panel_showProp,
  <Dialog title="" bindTitle="labelPropName" width={560} height={470} onClose="closeClick">
    <sprite frame="UI/shopNone" width={150} height={150} pin={{ top: 124, centerX: 0 }}>
      <sprite bind="nodePropIcon" width={116} height={116} y={3} />
    </sprite>
    <Message bind="labelDiscribe" width={460} height={140} pin={{ top: 292, centerX: 0 }} />
    <sprite bindNode="plaque" frame="UI/plaque" width={460} height={110} pin={{ top: 306, centerX: 0 }}>
      <rich bind="desLabel" size={28} lineHeight={42} />
    </sprite>
  </Dialog>,
);
