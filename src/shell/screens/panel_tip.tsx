import { audioMgr } from '../../core/audioMgr';
import { type Label, type Node, prefab } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { Dialog } from '../../widgets/dialog';
import { Message } from '../../widgets/message';
import { panel } from '../../widgets/panel';
import { TextButton, WoodButton } from '../../widgets/textButton';

interface TipData {
  content: string;
  tittle?: string;
  /** Both come once the dialog has closed: this one after its confirm button, the other after any other way out. */
  sureCallBack?: () => void;
  cancelCallBack?: () => void;
}

/** Tells the player something, or asks him to confirm it. */
export class panel_tip extends panel {
  tittle!: Label;
  content!: Label;
  cancel!: Node;
  private data: TipData = { content: '' };

  override onShow(data: TipData): void {
    super.onShow(data);
    audioMgr.playOneShot('SE003');
    this.data = data;
    this.tittle.text = languageMgr.translate(data.tittle || labelKit.text('panel_tip.label_tip'));
    this.content.text = languageMgr.translate(data.content);
    this.cancel.active = !!data.cancelCallBack;
  }

  onSure(): void {
    super.onClose();
    this.data.sureCallBack?.();
  }

  override onClose(): void {
    super.onClose();
    audioMgr.playOneShot('SE004');
    this.data.cancelCallBack?.();
  }
}

prefab(
  panel_tip,
  <Dialog title={localized('panel_tip.label_tip')} bindTitle="tittle" width={600} height={420}>
    <Message bind="content" size={30} lineHeight={44} width={500} y={10} />
    <row gap={40} y={-140}>
      <WoodButton bindNode="cancel" text={localized('other.cancel')} width={200} height={80} onClick="closeClick" />
      <TextButton text={localized('Login.confirm')} width={200} onClick="onSure" />
    </row>
  </Dialog>,
);
