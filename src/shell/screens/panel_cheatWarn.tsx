import { audioMgr } from '../../core/audioMgr';
import { type Label, type Node, prefab } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { Dialog } from '../../widgets/dialog';
import { Message } from '../../widgets/message';
import { panel } from '../../widgets/panel';
import { TextButton } from '../../widgets/textButton';

interface CheatWarnData {
  content: string;
  tittle?: string;
  callBack?: () => void;
}

/** Seconds for which the player must read */
const WAIT = 5;

/** Warns a player whose account shows that he has cheated. */
export class panel_cheatWarn extends panel {
  tittle!: Label;
  content!: Label;
  timeLabel!: Label;
  desTimeLabel!: Node;
  confirm!: Node;
  private wait = 0;
  private callBack?: () => void;

  override onShow({ content, tittle, callBack }: CheatWarnData): void {
    super.onShow();
    audioMgr.playOneShot('SE003');
    this.wait = WAIT;
    this.tittle.text = tittle ?? languageMgr.getManyStateInfo('panel_cheatWarn', 'time')[0];
    this.content.text = languageMgr.translate(content);
    this.callBack = callBack;
    this.refresh();
  }

  override update(seconds: number): void {
    if (this.wait <= 0) return;
    this.wait = Math.max(0, this.wait - seconds);
    this.refresh();
  }

  override closeClick(): void {
    if (this.wait > 0) return;
    super.closeClick();
    audioMgr.playOneShot('SE004');
    this.callBack?.();
  }

  private refresh(): void {
    const isOver = this.wait === 0;
    this.timeLabel.text = isOver ? '' : `${this.wait.toFixed(2)}${labelKit.text('panel_cheatWarn.des')}`;
    this.desTimeLabel.active = this.confirm.active = isOver;
  }
}

prefab(
  panel_cheatWarn,
  <Dialog title={localized('panel_cheatWarn.tip')} bindTitle="tittle" width={600} height={440}>
    <Message bind="content" width={500} y={20} />
    <label bind="timeLabel" {...onSheet.note} color={colors.red} y={-140} />
    <label bindNode="desTimeLabel" with={localized('panel_cheatWarn.obey')} {...onSheet.small} y={-84} />
    <TextButton bindNode="confirm" text={localized('other.sure')} width={200} y={-146} onClick="closeClick" />
  </Dialog>,
);
