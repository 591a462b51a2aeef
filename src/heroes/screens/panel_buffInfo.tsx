import type { heroObject } from '../../battle/heroObject';
import type { BuffRow } from '../../buffs/buffRow';
import { fillIn, kindOf, type WriteValue } from '../../core/fillIn';
import { type Label, type Node, prefab } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { Dialog } from '../../widgets/dialog';
import { Message } from '../../widgets/message';
import { panel } from '../../widgets/panel';
import { TextButton } from '../../widgets/textButton';
import { buffTimeText } from '../buffTime';
import { damageKinds, skillValue } from '../skillTexts';

/** A buff as it was at one moment. */
export interface BuffInfo {
  skillData: BuffRow;
  /** Frames left; not a number where none are kept */
  buffTime: number;
  layer: number;
  /** What the buff keeps while it runs; its numbers belong into the description */
  buffParam?: Record<string, any>;
  buffOnwer?: heroObject;
}

/** Tells what a buff does to its hero, and for how long. */
export class panel_buffInfo extends panel {
  labelName!: Label;
  label_content!: Label;
  timeNode!: Node;
  label_time!: Label;
  layerNode!: Node;
  label_Layer!: Label;
  private buffParam: Record<string, any> | undefined;
  private buffOnwer: heroObject | undefined;

  override onShow(info: BuffInfo): void {
    super.onShow(info);
    const { skillData, buffTime, layer } = info;
    this.buffParam = info.buffParam;
    this.buffOnwer = info.buffOnwer;
    this.labelName.text = skillData.Name;
    this.refreshSkillDes(skillData);
    this.timeNode.active = !!buffTime;
    this.label_time.text = `${labelKit.text('panel_buffInfo.timeLeft')}${buffTimeText(buffTime)}`;
    this.layerNode.active = layer !== 0;
    this.label_Layer.text = layer ? `${labelKit.text('panel_buffInfo.layers')}${layer}` : '';
  }

  refreshSkillDes({ Intro = '', Value, param }: BuffRow): void {
    const write: WriteValue = (key, value) => this.getSkilNumFix(key, value);
    const text = fillIn(fillIn(Intro, Value, write), this.buffParam, write);
    this.label_content.text = fillIn(text, param?.attri, (_key, value) => value);
  }

  /** As in the descriptions of skills, but that damage is no share here. */
  getSkilNumFix(key: string, value: number): string | number {
    const kind = kindOf(key);
    if (damageKinds.includes(kind)) return Number(value).toFixed(1);
    if (kind === 'pHit') return skillValue('certainProb', value);
    const now = kind === 'calProb' ? this.buffOnwer?.getLuckFixCalProb(value) : undefined;
    return skillValue(key, now ?? value);
  }
}

prefab(
  panel_buffInfo,
  <Dialog title="" bindTitle="labelName" width={560} height={460}>
    <Message bind="label_content" width={460} y={30} />
    <row gap={50} y={-70}>
      <node bind="timeNode" width={200} height={36}>
        <label bind="label_time" {...onSheet.note} with={localized('panel_buffInfo.time')} />
      </node>
      <node bind="layerNode" width={200} height={36}>
        <label bind="label_Layer" {...onSheet.note} with={localized('panel_buffInfo.layer')} />
      </node>
    </row>
    <TextButton text={localized('other.close')} width={200} y={-158} onClick="closeClick" />
  </Dialog>,
);
