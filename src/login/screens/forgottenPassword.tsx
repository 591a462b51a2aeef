import { notice } from '../../core/managers';
import { toolMgr } from '../../core/toolMgr';
import { type EditBox, type Label, type Node, prefab } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { httpServiceRequst } from '../../net/accountClient';
import { Field } from '../../widgets/field';
import { WoodButton } from '../../widgets/textButton';
import { AccountPanel } from './accountPanel';
import { type ButtonCode, CodeField, PhoneField } from './ButtonCode';
import { column, HolderFields, RetrievePage } from './retrievePage';

/** How a player proves that an account is his. */
enum Proof {
  PHONE,
  ID_CARD,
}

/** Gives an account a new password, after proof by its phone or by its holder's ID card. */
export class forgottenPassword extends AccountPanel {
  accountBox!: EditBox;
  byPhone!: Node;
  phoneBox!: EditBox;
  codeBox!: EditBox;
  codeButton!: ButtonCode;
  byIdCard!: Node;
  idCardBox!: EditBox;
  realNameBox!: EditBox;
  switchLabel!: Label;
  newPassword!: Node;
  passwordBox!: EditBox;
  passwordBox1!: EditBox;
  retrievePassswordType = Proof.PHONE;

  switchProof(): void {
    if (!this.accepts()) return;
    const isByPhone = this.retrievePassswordType === Proof.ID_CARD;
    this.retrievePassswordType = isByPhone ? Proof.PHONE : Proof.ID_CARD;
    this.byPhone.active = isByPhone;
    this.byIdCard.active = !isByPhone;
    this.switchLabel.text = isByPhone
      ? labelKit.text('panel_setting.findByIdCard')
      : labelKit.text('panel_setting.findByPhone');
  }

  /** Takes the proof. The service looks at it only when it gets the new password. */
  next(): void {
    const isByPhone = this.retrievePassswordType === Proof.PHONE;
    const isReady = this.accepts(
      [toolMgr.matchAccount(this.accountBox.text), '账号格式错误'],
      [isByPhone || toolMgr.matchIdCard(this.idCardBox.text), '身份证格式错误'],
      [isByPhone || this.realNameBox.text !== '', '真实姓名不能为空'],
      [!isByPhone || toolMgr.matchPhone(this.phoneBox.text), '手机号格式错误'],
      [!isByPhone || toolMgr.matchCode(this.codeBox.text), '验证码格式错误'],
    );
    if (!isReady) return;
    this.newPassword.active = true;
    this.spareSecondTap(this.newPassword);
  }

  changePassword(): void {
    const password = this.passwordBox.text;
    const isReady = this.accepts(
      [toolMgr.matchPassword(password), '密码格式错误'],
      [password === this.passwordBox1.text, '两次输入的密码不一致'],
    );
    if (!isReady) return;
    const isByPhone = this.retrievePassswordType === Proof.PHONE;
    const operation = isByPhone ? httpServiceRequst.updatePasswordBySendCode : httpServiceRequst.updatePassWordByIDCard;
    const proof = isByPhone
      ? { tel_num: this.phoneBox.text, send_code: this.codeBox.text }
      : { id_card: this.idCardBox.text, name: this.realNameBox.text };
    const changed = () => {
      notice('修改密码成功!');
      this.unlessLeft(() => this.newLoginScene.closeRetrievePanel());
      this.backToProof();
      this.back();
    };
    const account = this.accountBox.text;
    this.ask(operation, { ...proof, account, password }, changed, '修改密码失败!', () => this.backToProof());
  }

  back(): void {
    this.node.active = false;
  }

  backToProof(): void {
    this.newPassword.active = false;
  }
}

prefab(
  forgottenPassword,
  <node pin="fill">
    <RetrievePage hint={localized('panel_setting.fillIn')} onBack="back" onClick="next">
      <column gap={18} pin={{ top: 160, centerX: 0 }}>
        <Field
          column={column}
          caption={localized('panel_setting.lostAccount')}
          placeholder={localized('panel_setting.enterLostAccount')}
          bind="accountBox"
        />
        <column bind="byPhone" gap={18}>
          <PhoneField
            column={column}
            caption={localized('panel_setting.boundPhone')}
            placeholder={localized('panel_setting.enterBoundPhone')}
            bind="phoneBox"
            button="codeButton"
          />
          <CodeField
            column={column}
            caption={localized('panel_setting.findCode')}
            placeholder={localized('panel_setting.enterFindCode')}
            bind="codeBox"
            button="codeButton"
          />
        </column>
        <column bind="byIdCard" gap={18} active={false}>
          <HolderFields caption={localized('panel_setting.boundIdCard')} />
        </column>
      </column>
      <WoodButton
        text={localized('panel_setting.findByIdCard')}
        bindLabel="switchLabel"
        width={230}
        height={64}
        pin={{ top: 446, right: 50 }}
        onClick="switchProof"
      />
    </RetrievePage>
    <RetrievePage
      title={localized('panel_setting.changePassword')}
      hint={localized('panel_setting.fillIn')}
      text={localized('panel_setting.confirmPassword')}
      onBack="backToProof"
      onClick="changePassword"
      bindNode="newPassword"
      active={false}
    >
      <column gap={20} pin={{ top: 190, centerX: 0 }}>
        <Field
          column={column}
          caption={localized('panel_setting.newPassword')}
          placeholder={localized('panel_setting.enterNewPassword')}
          masked
          bind="passwordBox"
        />
        <Field
          column={column}
          caption={localized('panel_setting.repeatPassword')}
          placeholder={localized('panel_setting.enterAgain')}
          masked
          bind="passwordBox1"
        />
      </column>
    </RetrievePage>
  </node>,
);
