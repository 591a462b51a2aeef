import type { LoginAccountInfo } from '../../core/localStorageMgr';
import { notice, warn } from '../../core/managers';
import { toolMgr } from '../../core/toolMgr';
import { type EditBox, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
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
      this.unlessLeft(() => this.newLoginScene.realNameOver(data));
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
    <Parchment title={localized('panel_setting.realNameTitle')} width={690} height={650} onSend="bindIdCard">
      <label
        with={localized('panel_setting.realNameRule')}
        {...onSheet.note}
        lineHeight={38}
        align="left"
        width={600}
        overflow="wrap"
        pin={{ top: 122, centerX: 0 }}
      />
      <column gap={20} pin={{ top: 240, centerX: 0 }}>
        <Field
          column={160}
          caption={localized('panel_setting.yourName')}
          placeholder={localized('panel_setting.enterYourName')}
          bind="realNameEditBox"
        />
        <IdCardField
          column={160}
          caption={localized('panel_setting.yourIdCard')}
          placeholder={localized('panel_setting.enterYourIdCard')}
          bind="idCardEditBox"
        />
      </column>
      <row gap={30} pin={{ bottom: 56, centerX: 0 }}>
        <WoodButton text={localized('Login.cancelGame')} width={230} height={88} onClick="exit" />
        <TextButton text={localized('Login.confirm')} width={270} height={88} onClick="bindIdCard" />
      </row>
    </Parchment>
  </node>,
);
