import type { LabelKey } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { colors } from '../../widgets/colors';
import { Hourglass } from '../../widgets/Hourglass';
import { Message } from '../../widgets/message';

/** Asks the player to wait, with the text of a key. */
export const WaitingSheet = ({ text }: { text: LabelKey }) => (
  <sprite frame="UI/panelDark" width={460} height={250}>
    <Hourglass y={48} />
    <Message lineHeight={40} color={colors.cream} width={400} height={90} y={-52} with={localized(text)} />
  </sprite>
);
