import { prefab, Sprite } from '../../engine';
import { Turning } from '../../widgets/Turning';

const MILL = 'UI/idleArea102';

/** Lies on an area's picture. Where that shows the mill, its sails turn. */
export class AreaSails extends Turning {
  override pace = -45;

  override update(): void {
    const isThere = this.node.parent!.getComponent(Sprite)!.frame === MILL;
    this.node.opacity = isThere ? 255 : 0;
    if (isThere) super.update();
  }
}

prefab(AreaSails, <sprite frame="UI/areaSails" x={-14} y={39} />);
