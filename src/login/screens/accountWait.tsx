import { Component, type Node, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { httpTool } from '../../net/accountClient';
import { pomelo } from '../../net/pomelo';
import { colors } from '../../widgets/colors';
import { Hourglass } from '../../widgets/Hourglass';

/** Seconds that an answer may take before the player is told to wait. */
const PATIENCE = 0.8;

/** Shows that an answer is still awaited. Touches go through: the player may turn to something else. */
export class accountWait extends Component {
  sign!: Node;
  isAwaited = (): boolean => httpTool.awaited > 0 || pomelo.isAwaited;
  private waited = 0;

  override update(seconds: number): void {
    this.waited = this.isAwaited() ? this.waited + seconds : 0;
    this.sign.active = this.waited > PATIENCE;
  }
}

prefab(
  accountWait,
  <node>
    <sprite bindNode="sign" frame="UI/plate" width={300} height={84} active={false}>
      <row gap={14}>
        <Hourglass width={48} height={48} />
        <label with={localized('panel_setting.wait')} size={30} color={colors.cream} />
      </row>
    </sprite>
  </node>,
);
