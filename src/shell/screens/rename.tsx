import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { notice } from '../../core/managers';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { Component, type EditBox, type Label, type Node, prefab } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { onSheet } from '../../widgets/captions';
import { Dialog } from '../../widgets/dialog';
import { Entry } from '../../widgets/field';
import { popIn } from '../../widgets/popIn';
import { TextButton } from '../../widgets/textButton';

/** Widest name; Chinese characters count twice. */
const WIDEST = 16;

/** Gives the player another name: the first time free, then for diamonds. */
export class rename extends Component {
  sheet!: Node;
  nameEditBox!: EditBox;
  refreshNameBtnLabel!: Label;
  reNmaeCostNode!: Node;
  changed = (): void => {};
  private isAsking = false;

  onShow(): void {
    this.node.active = true;
    this.nameEditBox.text = '';
    this.isAsking = false;
    this.refreshCost();
    popIn(this.sheet);
  }

  closeRename(): void {
    this.node.active = false;
  }

  changeName(): void {
    audioMgr.playOneShot('SE006');
    const name = this.nameEditBox.text;
    if (toolMgr.textWidth(name) > WIDEST) notice('名字超过最大长度');
    else if (!name) notice('名字不能为空');
    else if (this.cost > dataMgr.getDiamondNum()) notice('钻石不足');
    else if (!this.isAsking) this.send(name);
  }

  private send(name: string): void {
    this.isAsking = true;
    const hear = (text: string) => {
      this.isAsking = false;
      notice(text);
    };
    const success = () => {
      hear('命名成功');
      // A second tap must not pay for the same name again.
      this.nameEditBox.text = '';
      this.refreshCost();
      this.changed();
    };
    serverMgr.resetPlayerName(name, success, () => hear('重新命名失败'));
  }

  private get cost(): number {
    const { resetNameCost } = cfgMgr.getData('NewPlayerInit').initUserName.Settings;
    return resetNameCost[Math.min(dataMgr.getUserInfo()?.reNameTimes ?? 0, resetNameCost.length - 1)]!;
  }

  private refreshCost(): void {
    this.reNmaeCostNode.active = this.cost !== 0;
    this.refreshNameBtnLabel.text = this.cost === 0 ? labelKit.text('panel_setting.firstFree') : `${this.cost}`;
  }
}

prefab(
  rename,
  <Dialog
    title={localized('panel_setting.rename')}
    bindNode="sheet"
    width={600}
    height={520}
    onSend="changeName"
    onClose="closeRename"
  >
    <Entry bind="nameEditBox" pin={{ top: 130, centerX: 0 }} placeholder={localized('panel_setting.editBox2')} />
    <row gap={8} pin={{ top: 224, centerX: 0 }}>
      <sprite bindNode="reNmaeCostNode" frame="prop/9902" width={36} height={36} />
      <label bind="refreshNameBtnLabel" {...onSheet.name} />
    </row>
    <label with={localized('panel_setting.notice')} {...onSheet.heading} pin={{ top: 276, centerX: 0 }} />
    <label
      with={localized('panel_setting.words1')}
      {...onSheet.small}
      lineHeight={30}
      width={520}
      height={60}
      overflow="shrink"
      pin={{ top: 314, centerX: 0 }}
    />
    <TextButton text={localized('other.yes')} width={240} pin={{ bottom: 44, centerX: 0 }} onClick="changeName" />
  </Dialog>,
);
