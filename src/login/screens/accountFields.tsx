/** Lines that the forms of both logins share. What one of them needs besides is added to each line. */
import { localized } from '../../i18n/localizedLabel';
import { Field, type FieldAttributes, PasswordField } from '../../widgets/field';

type More = Pick<FieldAttributes, 'column' | 'onChange'>;

/** Account and password of a player who comes back */
export const AccountFields = (more: More) => (
  <>
    <Field
      caption={localized('panel_setting.loginAccount')}
      placeholder={localized('panel_setting.enterAccount')}
      bind="accountEditBox"
      {...more}
    />
    <PasswordField
      caption={localized('panel_setting.loginPassword')}
      placeholder={localized('panel_setting.enterPassword')}
      bind="passwordEditBox"
      {...more}
    />
  </>
);

/** A new account's password, typed twice */
export const NewPasswordFields = (more: More) => (
  <>
    <Field
      caption={localized('panel_setting.registerPassword')}
      placeholder={localized('panel_setting.enterPassword')}
      masked
      bind="registerPassword"
      {...more}
    />
    <Field
      caption={localized('panel_setting.registerAgain')}
      placeholder={localized('panel_setting.enterPassword')}
      masked
      bind="registerPassword1"
      {...more}
    />
  </>
);
