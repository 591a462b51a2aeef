import { type Label, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { httpServiceRequst } from '../../net/accountClient';
import { onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { Parchment } from '../../widgets/parchment';
import { type Words, wordsOf } from '../../widgets/words';
import { AccountPanel } from './accountPanel';
import { FormButton } from './loginParts';

/** Shows a new account with its password, for the player to keep, and logs in with it. */
export class accountSavePanel extends AccountPanel {
  account!: Label;
  password!: Label;

  showData({ account, password }: { account: string; password: string }): void {
    this.account.text = account;
    this.password.text = password;
  }

  login(): void {
    if (!this.accepts()) return;
    const login = { account: this.account.text, password: this.password.text };
    this.logIn(httpServiceRequst.login, login, '异常，请联系客服！');
  }
}

const Line = ({ caption, bind }: { caption: Words; bind: string }) => (
  <sprite frame="UI/inset" width={560} height={76}>
    <row gap={16} pin={{ left: 24, centerY: 0 }}>
      <label {...wordsOf(caption)} {...onSheet.note} />
      <label bind={bind} {...onSheet.name} align="left" width={320} height={60} overflow="shrink" />
    </row>
  </sprite>
);

prefab(
  accountSavePanel,
  <node pin="fill">
    <Parchment title={localized('Login.saveAccount')} width={660} height={540}>
      <column gap={20} pin={{ top: 130, centerX: 0 }}>
        <Line caption={localized('panel_setting.accountName')} bind="account" />
        <Line caption={localized('panel_setting.accountPassword')} bind="password" />
      </column>
      <label
        with={localized('panel_setting.keepPicture')}
        {...onSheet.small}
        color={colors.red}
        width={560}
        height={60}
        overflow="shrink"
        pin={{ top: 308, centerX: 0 }}
      />
      <FormButton text={localized('Login.sure')} width={300} pin={{ bottom: 52, centerX: 0 }} onClick="login" />
    </Parchment>
  </node>,
);
