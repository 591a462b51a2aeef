import { notice, warn } from '../../core/managers';
import { toolMgr } from '../../core/toolMgr';
import { Button, Component, EditBox, type Label, type Node, prefab } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { httpServiceRequst } from '../../net/accountClient';
import { colors } from '../../widgets/colors';
import { Field, type FieldAttributes } from '../../widgets/field';

/** Seconds until another code can be asked for */
const WAIT = 60;

/** Has a code sent to a phone, and counts down until it may do so again. */
export class ButtonCode extends Component {
  /** The box with the phone's number */
  phone!: Node;
  label!: Label;
  codeCountdown = 0;
  /** By the device's clock: the countdown goes on while nobody sees it. */
  private acquireTime = 0;

  override onEnable(): void {
    if (this.acquireTime === 0) return;
    const elapsed = toolMgr.since(this.acquireTime) / 1000;
    this.codeCountdown = elapsed > WAIT ? 0 : WAIT - Math.floor(elapsed);
  }

  override update(seconds: number): void {
    this.codeCountdown = Math.max(0, this.codeCountdown - seconds);
    this.showCountdown();
  }

  acquireLoginCode(): void {
    const { text } = this.phone.getComponent(EditBox)!;
    if (!toolMgr.matchPhone(text)) {
      warn('请输入正确的手机号');
      return;
    }
    this.codeCountdown = WAIT;
    this.acquireTime = Date.now();
    this.showCountdown();
    httpServiceRequst.sendCode(
      { tel_num: text },
      () => notice('获取验证码成功'),
      (_reply, refusal) => warn(refusal || '获取验证码失败!'),
    );
  }

  private showCountdown(): void {
    const isWaiting = this.codeCountdown > 0;
    this.getComponent(Button)!.disabled = isWaiting;
    this.label.text = isWaiting ? String(Math.floor(this.codeCountdown)) : labelKit.text('panel_setting.getCode');
  }
}

prefab(
  ButtonCode,
  <button frame="UI/buttonGreen" width={130} height={72} onClick="acquireLoginCode">
    <label
      bind="label"
      with={localized('panel_setting.getCode')}
      size={28}
      bold
      color={colors.cream}
      outline="#33401F"
      outlineWidth={3}
      width={112}
      height={56}
      overflow="shrink"
      y={3}
    />
  </button>,
);

interface Attributes extends FieldAttributes {
  /** The field of the form that gets the button, one for each pair of phone and code */
  button: string;
}

/** Contacts copy a number with blanks or hyphens in it. */
const digits = { allowed: /\d/ };

/** The box for the phone that gets the code. */
export const PhoneField = ({ button, ...field }: Attributes) => (
  <Field keyboard="phone" {...digits} bindNode={`${button}.phone`} {...field} />
);

/** The box for the code, with its button. */
export const CodeField = ({ button, ...field }: Attributes) => (
  <Field keyboard="number" {...digits} endWidth={142} {...field}>
    <prefab is={ButtonCode} bind={button} pin={{ right: 0, centerY: 0 }} />
  </Field>
);
