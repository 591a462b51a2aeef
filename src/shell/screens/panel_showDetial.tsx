import { resMgr } from '../../core/resMgr';
import { clamp, type Node, type Point, prefab, stage } from '../../engine';
import { panel } from '../../widgets/panel';
import { Shade } from '../../widgets/shade';

/** Between the card and the window's edge */
const MARGIN = 16;

/** Shows a card with the details of something, until the player taps beside it. */
export class panel_showDetial extends panel {
  host!: Node;

  override onShow({ node, pos }: { node: Node; pos: Point }): void {
    super.onShow();
    resMgr.putItem(this.host.children[0]);
    node.parent = this.host;
    const reach = Math.max(0, (stage.size.height - node.height) / 2 - MARGIN);
    node.position = { x: pos.x, y: clamp(pos.y, -reach, reach) };
  }
}

prefab(
  panel_showDetial,
  <node pin="fill">
    <Shade onClick="closeClick" />
    <node bind="host" />
  </node>,
);
