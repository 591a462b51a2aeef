import type { heroObject } from '../../battle/heroObject';
import type { BuffRow } from '../../buffs/buffRow';
import { Constant } from '../../core/constants';
import { toolMgr } from '../../core/toolMgr';
import { type Label, type Node, prefab } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { Dialog } from '../../widgets/dialog';
import { Message } from '../../widgets/message';
import { panel } from '../../widgets/panel';
import { TextButton } from '../../widgets/textButton';
import { buffTimeText } from '../buffTime';
import { damageKinds } from '../skillTexts';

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

  /** Each name of a number gives its first place in the text to that number. */
  refreshSkillDes({ Intro = '', Value, param }: BuffRow): void {
    let text = Intro;
    const insert = (values: object | null | undefined, show: (key: string, value: any) => unknown) => {
      for (const [key, value] of Object.entries(values ?? {})) text = text.replace(key, () => String(show(key, value)));
    };
    insert(Value, (key, value) => this.getSkilNumFix(key, value));
    insert(this.buffParam, (key, value) => this.getSkilNumFix(key, value));
    insert(param?.attri, (_key, value) => value);
    this.label_content.text = text;
  }

  getSkilNumFix(key: string, value: number): string | number {
    const kind = toolMgr.getTypeString(key) ?? '';
    if (damageKinds.includes(kind)) return Number(value).toFixed(1);
    switch (kind) {
      case 'certainProb':
      case 'pHit':
        return `${(value / 10).toFixed(2)}%`;
      case 'calProb':
        return `${((this.buffOnwer?.getLuckFixCalProb(value) ?? value) / 10).toFixed(2)}%`;
      case 'calTime':
      case 'totalTime':
        return (value / Constant.PerSecondFrame).toFixed(2);
      case 'calHp':
        return `${(value * 100).toFixed(2)}%`;
      default:
        return value;
    }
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
