import { resMgr } from '../../core/resMgr';
import { type Node, type Point, prefab } from '../../engine';
import { panel } from '../../widgets/panel';
import { Shade } from '../../widgets/shade';

/** Shows a card with the details of something, until the player taps beside it. */
export class panel_showDetial extends panel {
  host!: Node;

  override onShow({ node, pos }: { node: Node; pos: Point }): void {
    super.onShow();
    resMgr.putItem(this.host.children[0]);
    node.parent = this.host;
    node.position = pos;
  }
}

prefab(
  panel_showDetial,
  <node pin="fill">
    <Shade onClick="closeClick" />
    <node bind="host" />
  </node>,
);
