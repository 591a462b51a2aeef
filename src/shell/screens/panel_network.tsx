import { Component, type Node, prefab, stopTweens, tween } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { colors } from '../../widgets/colors';
import { Message } from '../../widgets/message';

/** Seconds that an answer may take before the player is told to wait. */
const PATIENCE = 3;

/** Lies over the main scene while an answer of the server is awaited, and takes all touches. */
export class panel_network extends Component {
  contextNode!: Node;
  hourglass!: Node;
  private waited = 0;

  override onEnable(): void {
    this.waited = 0;
    this.contextNode.opacity = 0;
    stopTweens(this.hourglass);
    this.hourglass.angle = 0;
    tween(this.hourglass).delay(0.6).by(0.7, { angle: -180 }, 'smooth').forever().start();
  }

  override update(seconds: number): void {
    this.waited += seconds;
    if (this.waited >= PATIENCE) this.contextNode.opacity = 255;
  }
}

prefab(
  panel_network,
  <node pin="fill" block>
    <node bind="contextNode" pin="fill">
      <sprite frame="UI/shade" opacity={120} pin="fill" />
      <sprite frame="UI/panelDark" width={460} height={250}>
        <sprite bindNode="hourglass" frame="UI/time" y={48} />
        <Message
          lineHeight={40}
          color={colors.cream}
          width={400}
          height={90}
          y={-52}
          with={localized('panel_network.contentLabel')}
        />
      </sprite>
    </node>
  </node>,
);
