import type { LoginAccountInfo } from '../../core/localStorageMgr';
import { notice, warn } from '../../core/managers';
import { toolMgr } from '../../core/toolMgr';
import { type EditBox, prefab } from '../../engine';
import { httpServiceRequst } from '../../net/accountClient';
import { onSheet } from '../../widgets/captions';
import { Field, IdCardField } from '../../widgets/field';
import { Parchment } from '../../widgets/parchment';
import { TextButton, WoodButton } from '../../widgets/textButton';
import { AccountPanel } from './accountPanel';

/** Binds the player's ID card, without which nobody may play; nor may minors. */
export class realNamePanel extends AccountPanel {
  idCardEditBox!: EditBox;
  realNameEditBox!: EditBox;
  data!: LoginAccountInfo;

  setData(info: LoginAccountInfo): void {
    this.data = info;
  }

  bindIdCard(): void {
    if (!this.accepts()) return;
    const { data } = this;
    const id_card = this.idCardEditBox.text;
    if (!toolMgr.comFireIdAge(id_card)) {
      notice('未成年无法进行游戏');
      return;
    }
    const { account, certificate } = data;
    const bound = () => {
      data.IDCard = id_card;
      this.newLoginScene.realNameOver(data);
      warn('身份证绑定成功!');
    };
    const body = { id_card, name: this.realNameEditBox.text, account, certificate };
    this.ask(httpServiceRequst.bindIDcard, body, bound, '身份证绑定失败!');
  }

  exit(): void {
    this.newLoginScene.exitGame();
  }
}

prefab(
  realNamePanel,
  <node pin="fill">
    <Parchment title="实名认证" width={690} height={650} onSend="bindIdCard">
      <label
        text="根据国家新闻出版署《关于防止未成年沉迷网络游戏的通知》要求,所有网络游戏均需进行实名认证."
        {...onSheet.note}
        lineHeight={38}
        align="left"
        width={600}
        overflow="wrap"
        pin={{ top: 122, centerX: 0 }}
      />
      <column gap={20} pin={{ top: 240, centerX: 0 }}>
        <Field column={160} caption="姓名:" placeholder="请输入正确的名字" bind="realNameEditBox" />
        <IdCardField column={160} caption="身份证号 :" placeholder="请输入正确的身份证号" bind="idCardEditBox" />
      </column>
      <row gap={30} pin={{ bottom: 56, centerX: 0 }}>
        <WoodButton text="退出游戏" width={230} height={88} onClick="exit" />
        <TextButton text="确认" width={270} height={88} onClick="bindIdCard" />
      </row>
    </Parchment>
  </node>,
);
