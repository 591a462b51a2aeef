import { Component, stopTweens, tween } from '../../engine';
import type { LabelKey } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { colors } from '../../widgets/colors';
import { Message } from '../../widgets/message';

/** Turns over again and again. */
class Hourglass extends Component {
  override onEnable(): void {
    stopTweens(this.node);
    this.node.angle = 0;
    tween(this.node).delay(0.6).by(0.7, { angle: -180 }, 'smooth').forever().start();
  }
}

/** Asks the player to wait, with the text of a key. */
export const WaitingSheet = ({ text }: { text: LabelKey }) => (
  <sprite frame="UI/panelDark" width={460} height={250}>
    <sprite frame="UI/time" y={48} with={Hourglass} />
    <Message lineHeight={40} color={colors.cream} width={400} height={90} y={-52} with={localized(text)} />
  </sprite>
);
