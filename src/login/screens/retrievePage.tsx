import type { Children, NodeAttributes } from '../../engine';
import { onSheet } from '../../widgets/captions';
import { Parchment } from '../../widgets/parchment';
import { TextButton, WoodButton } from '../../widgets/textButton';

interface Attributes extends NodeAttributes {
  title?: string;
  hint: string;
  /** The methods behind the two buttons; the first has none on a page that only shows something. */
  onClick?: string;
  onBack: string;
  text?: string;
  children: Children;
}

/** How wide the captions of the recovery pages are */
export const column = 228;

/** A page of the account recovery. All are equally large, since they lie on top of each other. */
export const RetrievePage = ({
  title = '账号找回',
  hint,
  onClick,
  onBack,
  text = '确定',
  children,
  ...rest
}: Attributes) => (
  <Parchment title={title} width={700} height={690} onSend={onClick} {...rest}>
    <label text={hint} {...onSheet.note} pin={{ top: 114, centerX: 0 }} />
    {children}
    <row gap={30} pin={{ bottom: 48, centerX: 0 }}>
      <WoodButton text="返回上级" width={220} height={84} onClick={onBack} />
      {onClick ? <TextButton text={text} width={260} height={84} onClick={onClick} /> : null}
    </row>
  </Parchment>
);
