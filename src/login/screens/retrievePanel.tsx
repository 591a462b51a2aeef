import { type Node, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { AccountPanel } from './accountPanel';
import { forgottenAccount } from './forgottenAccount';
import { forgottenPassword } from './forgottenPassword';
import { FormButton } from './loginParts';
import { RetrievePage } from './retrievePage';

/** Helps players who have forgotten their account or its password. */
export class retrievePanel extends AccountPanel {
  account!: Node;
  password!: forgottenPassword;

  showAccount(): void {
    this.account.active = true;
  }

  showPassword(): void {
    this.password.node.active = true;
  }

  back(): void {
    this.newLoginScene.closeRetrievePanel();
  }
}

prefab(
  retrievePanel,
  <node pin="fill">
    <RetrievePage hint="" onBack="back">
      <column gap={36} y={10}>
        <FormButton text={localized('panel_setting.lostTheAccount')} width={380} height={100} onClick="showAccount" />
        <FormButton text={localized('panel_setting.lostThePassword')} width={380} height={100} onClick="showPassword" />
      </column>
    </RetrievePage>
    <prefab is={forgottenAccount} bindNode="account" active={false} />
    <prefab is={forgottenPassword} bind="password" active={false} />
  </node>,
);
