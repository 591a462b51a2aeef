import { notice, noticeType } from '../../core/managers';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { Component, type EditBox, type Node, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { onSheet } from '../../widgets/captions';
import { Dialog } from '../../widgets/dialog';
import { Entry } from '../../widgets/field';
import { popIn } from '../../widgets/popIn';
import { TextButton } from '../../widgets/textButton';

/** Places that heroes of a gift may need in the bag */
const ROOM = 15;
/** Milliseconds that a refused code makes the player wait */
const COOL_DOWN = 10000;

/** Takes a code and gives what it is worth. */
export class giftCode extends Component {
  sheet!: Node;
  giftEditBox!: EditBox;
  /** When a code was last refused */
  private failGiftTime = 0;
  private isAsking = false;

  onShow(): void {
    this.node.active = true;
    this.giftEditBox.text = '';
    popIn(this.sheet);
  }

  closeGift(): void {
    this.node.active = false;
  }

  gainGiftCode(): void {
    const code = toolMgr.RemoveSpacesString(this.giftEditBox.text);
    const since = toolMgr.since(this.failGiftTime, dataMgr.getTime());
    if (dataMgr.getAllHeroNum() + ROOM >= dataMgr.getMaxHeroNum()) {
      notice('英雄仓库容量快不足了，请先清理仓库，避免领取英雄错误!');
    } else if (since < COOL_DOWN) notice(`刷新冷却${Math.floor((COOL_DOWN - since) / 1000)}秒`, noticeType.LOG);
    else if (!code || dataMgr.judgeGiftCode(code)) notice('此礼包码已领取!');
    else if (!this.isAsking) {
      this.isAsking = true;
      const success = ({ report }: { report: object }) => {
        this.isAsking = false;
        toolMgr.showReward(report);
      };
      serverMgr.gainGiftCode(code, success, () => {
        this.isAsking = false;
        this.failGiftTime = dataMgr.getTime();
        notice('礼包码不存在!');
      });
    }
  }
}

prefab(
  giftCode,
  <Dialog
    title={localized('panel_setting.giftIntro')}
    bindNode="sheet"
    width={600}
    height={540}
    onSend="gainGiftCode"
    onClose="closeGift"
  >
    <Entry bind="giftEditBox" pin={{ top: 130, centerX: 0 }} placeholder={localized('panel_setting.editBox1')} />
    <label with={localized('panel_setting.title1')} {...onSheet.heading} pin={{ top: 234, centerX: 0 }} />
    <label
      with={localized('panel_setting.words')}
      {...onSheet.text}
      lineHeight={38}
      align="left"
      pin={{ top: 280, centerX: 0 }}
    />
    <TextButton text={localized('other.yes')} width={240} pin={{ bottom: 44, centerX: 0 }} onClick="gainGiftCode" />
  </Dialog>,
);
