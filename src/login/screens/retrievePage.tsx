import type { Children, NodeAttributes } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { Field, IdCardField } from '../../widgets/field';
import { Parchment } from '../../widgets/parchment';
import { TextButton, WoodButton } from '../../widgets/textButton';
import { type Words, wordsOf } from '../../widgets/words';

interface Attributes extends NodeAttributes {
  title?: Words;
  hint: Words;
  /** The methods behind the two buttons; the first has none on a page that only shows something. */
  onClick?: string;
  onBack: string;
  text?: Words;
  children: Children;
}

/** How wide the captions of the recovery pages are */
export const column = 228;

/** A page of the account recovery. All are equally large, since they lie on top of each other. */
export const RetrievePage = ({
  title = localized('panel_setting.find'),
  hint,
  onClick,
  onBack,
  text = localized('Login.sure'),
  children,
  ...rest
}: Attributes) => (
  <Parchment title={title} width={700} height={690} onSend={onClick} {...rest}>
    <label {...wordsOf(hint)} {...onSheet.note} pin={{ top: 114, centerX: 0 }} />
    {children}
    <row gap={30} pin={{ bottom: 48, centerX: 0 }}>
      <WoodButton text={localized('panel_setting.goBack')} width={220} height={84} onClick={onBack} />
      {onClick ? <TextButton text={text} width={260} height={84} onClick={onClick} /> : null}
    </row>
  </Parchment>
);

/** Whose account it is, by the ID card that is bound to it */
export const HolderFields = ({ caption }: { caption: Words }) => (
  <>
    <IdCardField
      column={column}
      caption={caption}
      placeholder={localized('panel_setting.enterIdCard')}
      bind="idCardBox"
    />
    <Field
      column={column}
      caption={localized('panel_setting.realName')}
      placeholder={localized('panel_setting.enterRealName')}
      bind="realNameBox"
    />
  </>
);
