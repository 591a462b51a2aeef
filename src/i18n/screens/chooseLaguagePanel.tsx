import { Component, type Node, prefab } from '../../engine';
import { colors } from '../../widgets/colors';
import { Parchment } from '../../widgets/parchment';
import { popIn } from '../../widgets/popIn';
import { Shade } from '../../widgets/shade';
import { TextButton } from '../../widgets/textButton';

/** The login scene's own language panel: before the login there is only one. */
export class chooseLaguagePanel extends Component {
  sheet!: Node;

  override onEnable(): void {
    popIn(this.sheet);
  }

  sureLaguage(): void {
    this.node.active = false;
  }
}

prefab(
  chooseLaguagePanel,
  <node pin="fill">
    <Shade />
    <Parchment title="选择语言" bindNode="sheet" width={520} height={400}>
      <sprite frame="UI/sheet" width={400} height={84} y={10}>
        <label text="简体中文" size={30} color={colors.ink} />
        <sprite frame="UI/tick" x={160} />
      </sprite>
      <TextButton text="确 认" width={260} pin={{ bottom: 46, centerX: 0 }} onClick="sureLaguage" />
    </Parchment>
  </node>,
);
