import type { RoomRow } from '../../battle/gateRows';
import { cfgMgr } from '../../core/cfgMgr';
import { Constant, type TOWERROOMSTATE } from '../../core/constants';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { Component, type ComponentType, clamp, type Node, type Point, prefab, stopTweens, tween } from '../../engine';
import { type Paving, Roads } from '../../exploration/screens/Roads';
import { takeCell } from '../../widgets/cells';
import { isShown, TOWER_GAPS, type TowerRooms } from '../towerRules';

const SECONDS = 0.3;
/** From the middle of the outermost rooms on a large map to the window's edge */
const EDGE = 60;

/** How a map of a layer is drawn: what its roads are of, and how a room shows. */
export interface Drawing<Cell extends Component> {
  cell: ComponentType<Cell>;
  paving: Paving;
  /** Rooms show beside those that have come so far. */
  least: TOWERROOMSTATE;
  /** For a room that has just come into sight */
  enter?(cell: Cell, id: string): void;
  show(cell: Cell, room: RoomRow, id: string): void;
}

/** A layer of the tower from above, in any size. */
export class TowerMap extends Component {
  /** Rooms and roads, which the player draws along */
  layer!: Node;
  roads!: Roads;
  roomParent!: Node;
  readonly roomItemData = new Map<string, Component>();

  /** Before another layer */
  clear(): void {
    resMgr.recoverNodeChildern(this.roomParent);
    this.roomItemData.clear();
    this.roads.clear();
  }

  /** Shows what there is to see now. What is new fades in. */
  show<Cell extends Component>(layer: number, rooms: TowerRooms, drawing: Drawing<Cell>): void {
    const { cell, least, paving } = drawing;
    for (const [id, { x, y }] of Object.entries(rooms)) {
      if (!isShown(layer, id, rooms, least)) continue;
      const piece = (this.roomItemData.get(id) as Cell | undefined) ?? takeCell(cell, this.roomParent);
      if (!this.roomItemData.has(id)) {
        piece.node.opacity = 0;
        tween(piece.node).to(Constant.SHOWROOMTIME, { opacity: 255 }).start();
        this.roomItemData.set(id, piece);
        drawing.enter?.(piece, id);
      }
      piece.node.position = { x, y };
      drawing.show(piece, cfgMgr.getData('Room')[id]!, id);
    }
    this.roads.paving = paving;
    this.roads.show(rooms, (id) => dataMgr.getRoomStateByID(layer, id) >= least, TOWER_GAPS);
  }

  /** Brings a room to the middle. */
  goback(id: string): void {
    const room = this.roomItemData.get(id);
    if (!room) return;
    const { layer } = this;
    const { x, y } = room.node;
    stopTweens(layer);
    tween(layer)
      .to(SECONDS, { x: -x * layer.scale, y: -y * layer.scale }, 'smooth')
      .start();
  }

  /** Moves all of it so that a window of this size shows as many rooms as it can. */
  fill(width: number, height: number): void {
    const { layer } = this;
    const rooms = [...this.roomItemData.values()];
    const shift = (axis: 'x' | 'y', size: number) => {
      const places = rooms.map(({ node }) => layer[axis] + node[axis] * layer.scale);
      const least = size / 2 - EDGE - Math.max(...places);
      const most = EDGE - size / 2 - Math.min(...places);
      return least < most ? clamp(0, least, most) : (least + most) / 2;
    };
    this.node.position = { x: shift('x', width), y: shift('y', height) };
  }

  /** A finger has moved so far, in the size of the main map. */
  draw({ x, y }: Point): void {
    const { layer } = this;
    stopTweens(layer);
    layer.position = { x: layer.x + x * layer.scale, y: layer.y + y * layer.scale };
  }
}

prefab(
  TowerMap,
  <node>
    <node bind="layer">
      <node bind="roomParent" />
      <prefab is={Roads} bind="roads" />
    </node>
  </node>,
);
