import type { heroObject } from '../../battle/heroObject';
import type { buffObject } from '../../buffs/buffObject';
import { BUFFTYPE, type BuffRow } from '../../buffs/buffRow';
import { resMgr } from '../../core/resMgr';
import { Component, type Label, prefab, type Sprite } from '../../engine';
import { gameScene } from '../../shell/gameScene';
import { onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { buffTimeText } from '../buffTime';
import type { BuffInfo } from './panel_buffInfo';

/** One buff of a hero in battle, as it was when the chip was made. A tap tells what it does. */
export class item_heroBuff extends Component {
  icon!: Sprite;
  label_name!: Label;
  label_layer!: Label;
  label_time!: Label;

  skillData!: BuffRow;
  buffTime = 0;
  layer = 0;
  param: Record<string, any> = {};
  buffOnwer!: heroObject;

  init(buff: buffObject): void {
    this.skillData = buff.getData();
    this.buffTime = buff.getBuffLastTimes();
    this.layer = buff.getLayer();
    this.param = { ...buff.getParam() };
    this.buffOnwer = buff.getBuffOnwer();
    this.label_name.text = this.skillData.Name;
    this.label_layer.text = this.layer ? String(this.layer) : '';
    this.label_time.text = buff.getType() === BUFFTYPE.STATIC ? '' : buffTimeText(this.buffTime);
    this.showIcon(this.skillData);
  }

  openBUff(): void {
    const { skillData, buffTime, layer, param, buffOnwer } = this;
    const info: BuffInfo = { skillData, buffTime, layer, buffParam: param, buffOnwer };
    gameScene.openPanel('panel_buffInfo', info);
  }

  private showIcon(row: BuffRow): void {
    this.icon.frame = null;
    resMgr.getBuffSpriteFrame(`buffIcon/${row.GSID}`, (_error, frame) => {
      // Chips are used again for other buffs.
      if (this.isValid && this.skillData === row) this.icon.frame = frame ?? `skill/${row.GSID}`;
    });
  }
}

prefab(
  item_heroBuff,
  <button frame="UI/sheet" width={210} height={64} onClick="openBUff">
    <sprite bind="icon" width={48} height={48} x={-75} />
    <label
      bind="label_layer"
      size={20}
      bold
      color={colors.cream}
      outline={colors.ink}
      outlineWidth={3}
      align="right"
      width={48}
      height={26}
      overflow="shrink"
      x={-75}
      y={-14}
    />
    <label
      bind="label_name"
      {...onSheet.small}
      color={colors.ink}
      align="left"
      width={138}
      height={28}
      overflow="shrink"
      pin={{ left: 62, top: 6 }}
    />
    <label bind="label_time" size={18} color={colors.faded} pin={{ left: 62, bottom: 7 }} />
  </button>,
);
