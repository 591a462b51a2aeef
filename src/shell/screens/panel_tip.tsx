import { audioMgr } from '../../core/audioMgr';
import { type Label, type Node, prefab } from '../../engine';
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
    this.tittle.text = data.tittle || '提示';
    this.content.text = data.content;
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
  <Dialog title="提示" bindTitle="tittle" width={600} height={420}>
    <Message bind="content" size={30} lineHeight={44} width={500} y={10} />
    <row gap={40} y={-140}>
      <WoodButton bindNode="cancel" text="取消" width={200} height={80} onClick="closeClick" />
      <TextButton text="确认" width={200} onClick="onSure" />
    </row>
  </Dialog>,
);
