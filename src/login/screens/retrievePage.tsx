import type { Children, NodeAttributes } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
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
