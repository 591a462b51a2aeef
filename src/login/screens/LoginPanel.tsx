import { toolMgr } from '../../core/toolMgr';
import { type EditBox, type Label, type Node, prefab } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { httpServiceRequst } from '../../net/accountClient';
import { Parchment } from '../../widgets/parchment';
import { WoodButton } from '../../widgets/textButton';
import { AccountPanel } from './accountPanel';
import { type ButtonCode, CodeField, PhoneField } from './ButtonCode';
import { AccountFields, FormButton } from './loginParts';

/** How the player proves who he is. The account service numbers the two the other way round. */
export enum LoginType {
  phnoeLogin,
  Login,
}

/** Logs the player in by phone and code, or by account and password. */
export class LoginPanel extends AccountPanel {
  phnoeLoginNode!: Node;
  phoneEditBox!: EditBox;
  codeEditBox!: EditBox;
  codeButton!: ButtonCode;
  LoginNode!: Node;
  accountEditBox!: EditBox;
  passwordEditBox!: EditBox;
  switchLabel!: Label;
  loginType = LoginType.phnoeLogin;

  override start(): void {
    this.showLoginNode();
  }

  showLoginNode(): void {
    const isByPhone = this.loginType === LoginType.phnoeLogin;
    this.phnoeLoginNode.active = isByPhone;
    this.LoginNode.active = !isByPhone;
    this.switchLabel.text = isByPhone
      ? labelKit.text('panel_setting.byPassword')
      : labelKit.text('panel_setting.byPhone');
  }

  switchLoginType(): void {
    if (!this.accepts()) return;
    this.loginType = this.loginType === LoginType.phnoeLogin ? LoginType.Login : LoginType.phnoeLogin;
    this.showLoginNode();
  }

  /** Asks for the password of an account that the player has found again. */
  enterAccount(account: string): void {
    this.loginType = LoginType.Login;
    this.showLoginNode();
    this.accountEditBox.text = account;
  }

  /** Whoever registers or has forgotten his password needn't type his phone again. */
  handOnPhone(phone: string): void {
    const { registerPanel, retrievePanel } = this.newLoginScene;
    registerPanel.registerAccount.text = retrievePanel.password.phoneBox.text = phone;
  }

  retrieve(): void {
    if (this.accepts()) this.newLoginScene.showRetrievePanel();
  }

  register(): void {
    if (this.accepts()) this.newLoginScene.showRegisterPanel();
  }

  login(): void {
    if (this.loginType === LoginType.Login) this.loginByPassword();
    else this.loginByPhone();
  }

  private loginByPassword(): void {
    const account = this.accountEditBox.text;
    const password = this.passwordEditBox.text;
    const isValid = toolMgr.matchAccount(account) && toolMgr.matchPassword(password);
    if (!this.accepts([isValid, '账号或密码格式错误！'])) return;
    this.logIn(httpServiceRequst.login, { account, password }, '登录失败：账号或密码错误');
  }

  private loginByPhone(): void {
    const tel_num = this.phoneEditBox.text;
    const send_code = this.codeEditBox.text;
    const isValid = toolMgr.matchPhone(tel_num) && toolMgr.matchCode(send_code);
    if (!this.accepts([isValid, '手机号或验证码格式错误！'])) return;
    this.logIn(httpServiceRequst.loginBySendCode, { tel_num, send_code, token: 'string' }, '登录失败');
  }
}

prefab(
  LoginPanel,
  <node pin="fill">
    <Parchment title="Quillmoor" width={690} height={570} onSend="login">
      <column bind="phnoeLoginNode" gap={20} pin={{ top: 130, centerX: 0 }}>
        <PhoneField
          caption={localized('panel_setting.loginPhone')}
          placeholder={localized('panel_setting.enterPhone')}
          bind="phoneEditBox"
          button="codeButton"
          onChange="handOnPhone"
        />
        <CodeField
          caption={localized('panel_setting.loginCode')}
          placeholder={localized('panel_setting.enterCode')}
          bind="codeEditBox"
          button="codeButton"
        />
      </column>
      <column bind="LoginNode" gap={20} pin={{ top: 130, centerX: 0 }} active={false}>
        <AccountFields />
      </column>
      <FormButton text={localized('panel_setting.logIn')} pin={{ top: 330, centerX: 0 }} onClick="login" />
      <row gap={15} pin={{ bottom: 44, centerX: 0 }}>
        <WoodButton
          text={localized('panel_setting.byPassword')}
          bindLabel="switchLabel"
          width={190}
          onClick="switchLoginType"
        />
        <WoodButton text={localized('panel_setting.findAccount')} width={190} onClick="retrieve" />
        <WoodButton text={localized('panel_setting.phoneRegister')} width={190} onClick="register" />
      </row>
    </Parchment>
  </node>,
);
