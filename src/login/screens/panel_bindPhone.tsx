import { type LoginAccountInfo, localStorageMgr } from '../../core/localStorageMgr';
import { notice } from '../../core/managers';
import { toolMgr } from '../../core/toolMgr';
import { type EditBox, type Node, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { httpServiceRequst } from '../../net/accountClient';
import { Field, IdCardField, PasswordField } from '../../widgets/field';
import { Parchment } from '../../widgets/parchment';
import { popIn } from '../../widgets/popIn';
import { Shade } from '../../widgets/shade';
import { TextButton, WoodButton } from '../../widgets/textButton';
import type { Words } from '../../widgets/words';
import { AccountPanel } from './accountPanel';
import { type ButtonCode, CodeField, PhoneField } from './ButtonCode';

enum Form {
  BIND,
  /** Changes the phone by codes to the old and to the new one */
  OLD_PHONE,
  /** The same when the old phone is gone */
  ID_CARD,
}

type Change = typeof httpServiceRequst.bindPhoneNumer;

/** Binds a phone to the player's account, or another in its place. */
export class panel_bindPhone extends AccountPanel {
  sheet!: Node;
  /** In the order of `Form` */
  forms: Node[] = [];

  passwordEditBox!: EditBox;
  phoneEditBox!: EditBox;
  codeEditBox!: EditBox;
  codeButton!: ButtonCode;

  phone1EditBox!: EditBox;
  code1EditBox!: EditBox;
  codeButton1!: ButtonCode;
  phone2EditBox!: EditBox;
  code2EditBox!: EditBox;
  codeButton2!: ButtonCode;

  idCardEditBox!: EditBox;
  nameEditBox!: EditBox;
  phone4EditBox!: EditBox;
  code4EditBox!: EditBox;
  codeButton4!: ButtonCode;

  private account!: LoginAccountInfo;

  override onEnable(): void {
    this.account = localStorageMgr.getLoginAccountInfo()!;
    this.showNode(toolMgr.matchPhone(this.account.phoneNumber ?? '') ? Form.OLD_PHONE : Form.BIND);
    popIn(this.sheet);
  }

  showNode(form: Form): void {
    this.forms.forEach((node, i) => {
      node.active = i === form;
    });
  }

  showOldPhoneNode(): void {
    if (this.accepts()) this.turnTo(Form.OLD_PHONE);
  }

  showIdCardNode(): void {
    if (this.accepts()) this.turnTo(Form.ID_CARD);
  }

  private turnTo(form: Form): void {
    this.showNode(form);
    this.spareSecondTap(this.forms[form]!);
  }

  bindPhone(): void {
    const password = this.passwordEditBox.text;
    const tel_num = this.phoneEditBox.text;
    const send_code = this.codeEditBox.text;
    const isReady = this.accepts(
      [toolMgr.matchPassword(password), '密码格式错误'],
      [toolMgr.matchPhone(tel_num), '手机号格式错误'],
      [toolMgr.matchCode(send_code), '验证码格式错误'],
    );
    if (isReady) this.change(httpServiceRequst.bindPhoneNumer, { password, tel_num, send_code }, tel_num);
  }

  changeBindOldPhone(): void {
    const [oldPhone, newPhone] = [this.phone1EditBox.text, this.phone2EditBox.text];
    const [oldCode, newCode] = [this.code1EditBox.text, this.code2EditBox.text];
    const isReady = this.accepts(
      [toolMgr.matchPhone(oldPhone) && toolMgr.matchPhone(newPhone), '手机号格式错误'],
      [toolMgr.matchCode(oldCode) && toolMgr.matchCode(newCode), '验证码格式错误'],
    );
    if (!isReady) return;
    const proofs = { tel_num_old: oldPhone, send_code_old: oldCode, tel_num_new: newPhone, send_code_new: newCode };
    this.change(httpServiceRequst.changePhoneNumer, proofs, newPhone);
  }

  changeBindPhoneByIdCard(): void {
    const id_card = this.idCardEditBox.text;
    const name = this.nameEditBox.text;
    const tel_num = this.phone4EditBox.text;
    const send_code = this.code4EditBox.text;
    const isReady = this.accepts(
      [toolMgr.matchIdCard(id_card), '身份证格式错误!'],
      [name !== '', '真实姓名不能为空!'],
      [toolMgr.matchPhone(tel_num), '手机号格式错误!'],
      [toolMgr.matchCode(send_code), '验证码格式错误!'],
    );
    if (isReady)
      this.change(httpServiceRequst.changePhoneNumerByIDCard, { id_card, name, tel_num, send_code }, tel_num);
  }

  close(): void {
    if (this.accepts()) this.node.active = false;
  }

  private change(operation: Change, proofs: object, phone: string): void {
    const { account, certificate } = this.account;
    const bound = () => {
      notice('绑定成功！');
      this.account.phoneNumber = phone;
      localStorageMgr.setLoginAccountInfo(this.account);
      this.node.active = false;
    };
    this.ask(operation, { ...proofs, account, certificate, token: 'string' }, bound, '绑定失败！');
  }
}

const line = { column: 170 };
const form = { gap: 18, pin: { top: 130, centerX: 0 } } as const;
const code = { ...line, placeholder: localized('panel_setting.enterCode') };

/** Changes the phone, or leads to the other form that does. */
const ChangeButtons = ({ other, onOther, onClick }: { other: Words; onOther: string; onClick: string }) => (
  <row gap={20}>
    <WoodButton text={other} width={290} height={84} onClick={onOther} />
    <TextButton text={localized('panel_setting.changePhone')} width={290} height={84} onClick={onClick} />
  </row>
);

prefab(
  panel_bindPhone,
  <node pin="fill">
    <Shade />
    <Parchment title={localized('panel_setting.bindPhone')} bindNode="sheet" width={690} height={740}>
      <column bind="forms" {...form} onSend="bindPhone">
        <PasswordField
          {...line}
          caption={localized('panel_setting.accountPassword')}
          placeholder={localized('panel_setting.enterOwnPassword')}
          bind="passwordEditBox"
        />
        <PhoneField
          {...line}
          caption={localized('panel_setting.phone')}
          placeholder={localized('panel_setting.enterPhone')}
          bind="phoneEditBox"
          button="codeButton"
        />
        <CodeField {...code} caption={localized('panel_setting.code')} bind="codeEditBox" button="codeButton" />
        <TextButton text={localized('panel_setting.bind')} width={320} height={88} onClick="bindPhone" />
      </column>
      <column bind="forms" {...form} onSend="changeBindOldPhone">
        <PhoneField
          {...line}
          caption={localized('panel_setting.oldPhone')}
          placeholder={localized('panel_setting.enterOldPhone')}
          bind="phone1EditBox"
          button="codeButton1"
        />
        <CodeField {...code} caption={localized('panel_setting.code')} bind="code1EditBox" button="codeButton1" />
        <PhoneField
          {...line}
          caption={localized('panel_setting.newPhone')}
          placeholder={localized('panel_setting.enterNewPhone')}
          bind="phone2EditBox"
          button="codeButton2"
        />
        <CodeField {...code} caption={localized('panel_setting.code')} bind="code2EditBox" button="codeButton2" />
        <ChangeButtons
          other={localized('panel_setting.lostPhone')}
          onOther="showIdCardNode"
          onClick="changeBindOldPhone"
        />
      </column>
      <column bind="forms" {...form} onSend="changeBindPhoneByIdCard">
        <IdCardField
          {...line}
          caption={localized('Login.passWord1')}
          placeholder={localized('panel_setting.enterBoundIdCard')}
          bind="idCardEditBox"
        />
        <Field
          {...line}
          caption={localized('panel_setting.name')}
          placeholder={localized('panel_setting.enterName')}
          bind="nameEditBox"
        />
        <PhoneField
          {...line}
          caption={localized('panel_setting.newPhone')}
          placeholder={localized('panel_setting.enterNewPhone')}
          bind="phone4EditBox"
          button="codeButton4"
        />
        <CodeField {...code} caption={localized('panel_setting.newCode')} bind="code4EditBox" button="codeButton4" />
        <ChangeButtons
          other={localized('panel_setting.useOldPhone')}
          onOther="showOldPhoneNode"
          onClick="changeBindPhoneByIdCard"
        />
      </column>
      <WoodButton text={localized('other.return1')} width={220} pin={{ bottom: 44, centerX: 0 }} onClick="close" />
    </Parchment>
  </node>,
);
