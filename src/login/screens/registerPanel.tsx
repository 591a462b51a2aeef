import { toolMgr } from '../../core/toolMgr';
import { type EditBox, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { httpServiceRequst } from '../../net/accountClient';
import { onSheet } from '../../widgets/captions';
import { Parchment } from '../../widgets/parchment';
import { AccountPanel } from './accountPanel';
import { type ButtonCode, CodeField, PhoneField } from './ButtonCode';
import { FormButton, NewPasswordFields } from './loginParts';

/** Makes an account for a phone. */
export class registerPanel extends AccountPanel {
  registerAccount!: EditBox;
  registerPassword!: EditBox;
  registerPassword1!: EditBox;
  registercode!: EditBox;
  codeButton!: ButtonCode;

  btnRegister(): void {
    const tel_num = this.registerAccount.text;
    const password = this.registerPassword.text;
    const send_code = this.registercode.text;
    const isReady = this.accepts(
      [toolMgr.matchPhone(tel_num), '手机号格式错误'],
      [toolMgr.matchPassword(password), '密码格式错误'],
      [password === this.registerPassword1.text, '两次输入的密码不一致'],
      [toolMgr.matchCode(send_code), '请输入验证码'],
    );
    if (!isReady) return;
    const register = { tel_num, send_code, password };
    this.ask(
      httpServiceRequst.register,
      register,
      (account) => this.newLoginScene.showAccountSavePanel(account),
      '注册失败',
    );
  }

  back(): void {
    this.newLoginScene.closeRegisterPanel();
  }
}

const line = { column: 186 };

prefab(
  registerPanel,
  <node pin="fill">
    <Parchment
      title={localized('panel_setting.phoneRegister')}
      width={690}
      height={800}
      onClose="back"
      onSend="btnRegister"
    >
      <column gap={20} pin={{ top: 130, centerX: 0 }}>
        <PhoneField
          {...line}
          caption={localized('panel_setting.registerPhone')}
          placeholder={localized('panel_setting.enterPhone')}
          bind="registerAccount"
          button="codeButton"
        />
        <NewPasswordFields {...line} />
        <CodeField
          {...line}
          caption={localized('panel_setting.registerCode')}
          placeholder={localized('panel_setting.enterCode')}
          bind="registercode"
          button="codeButton"
        />
      </column>
      <label
        with={localized('panel_setting.registerRules')}
        {...onSheet.small}
        lineHeight={34}
        width={630}
        height={102}
        overflow="shrink"
        pin={{ top: 499, centerX: 0 }}
      />
      <FormButton text={localized('panel_setting.register')} pin={{ bottom: 60, centerX: 0 }} onClick="btnRegister" />
    </Parchment>
  </node>,
);
