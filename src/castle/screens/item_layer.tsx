import { cfgMgr } from '../../core/cfgMgr';
import { TOWERROOMSTATE } from '../../core/constants';
import { EventType, eventMgr } from '../../core/eventMgr';
import { notice } from '../../core/managers';
import { dataMgr } from '../../core/store/dataMgr';
import type { TowerLayerRow } from '../../core/store/rows';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { onPicture } from '../../widgets/captions';

const { oncePass } = TOWERROOMSTATE;

/** A layer of the tower: locked, open, or with the badge for its way up or for all its rooms. */
export class item_layer extends Component {
  glass!: Sprite;
  layerNumLabel!: Label;
  nodeLock!: Node;
  over!: Sprite;

  layerNum = 0;
  layerInof!: TowerLayerRow;

  init(layer: number): void {
    this.layerNum = layer;
    this.layerInof = cfgMgr.getData('Towers')[layer]!;
    this.layerNumLabel.text = `${layer}`;
    const rooms = dataMgr.getLayerRooms(layer);
    this.nodeLock.active = !rooms;
    this.glass.node.color = rooms ? '#FFFFFF' : '#8C8C9C';
    this.over.frame = rooms ? this.badge() : null;
  }

  private badge(): string | null {
    const rooms = dataMgr.getLayerRooms(this.layerNum)!;
    if (typeof rooms === 'number' || rooms.every((state) => state >= oncePass)) return 'UI/PT_011';
    const [wayUp] = Object.keys(this.layerInof.NextLayer);
    return wayUp && dataMgr.getRoomStateByID(this.layerNum, wayUp) >= oncePass ? 'UI/PT_010' : null;
  }

  click(): void {
    if (this.nodeLock.active) notice('此层未解锁');
    else eventMgr.dispatchEvent(EventType.ClickGate, 'tower', this.layerNum);
  }
}

prefab(
  item_layer,
  <node width={180} height={172}>
    <sprite bind="glass" frame="UI/layerGlass" />
    <label bind="layerNumLabel" {...onPicture.title} size={62} y={4} />
    <sprite bindNode="nodeLock" frame="UI/lock" x={42} y={-44} />
    <sprite bind="over" x={44} y={-42} />
  </node>,
);
