/** What both logins are made of. What a form needs besides is added to each of its lines. */
import type { Children } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { Field, type FieldAttributes, PasswordField } from '../../widgets/field';
import { IconButton } from '../../widgets/iconButton';
import { TextButton } from '../../widgets/textButton';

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

/** The large button that leads on from a sheet */
export const FormButton = (attributes: Parameters<typeof TextButton>[0]) => (
  <TextButton size={36} width={320} height={92} {...attributes} />
);

/** The buttons in the upper corner, which come when the game has loaded */
export const CornerButtons = ({ children }: { children?: Children }) => (
  <row gap={4} pin={{ right: 8, top: 24 }}>
    <IconButton
      bindNode="btnClickChangePlayer"
      icon="UI/people"
      text={localized('panel_setting.changeUser')}
      active={false}
      onClick="showChangePanel"
    />
    <IconButton
      bindNode="btnClickChangeLaguage"
      icon="UI/languages"
      text={localized('Login.changeLanguage')}
      active={false}
      onClick="showLaguage"
    />
    {children}
  </row>
);
