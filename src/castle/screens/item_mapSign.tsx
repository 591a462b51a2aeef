import type { RoomRow } from '../../battle/gateRows';
import { TOWERROOMSTATE } from '../../core/constants';
import { Component, type Node, prefab, type Sprite } from '../../engine';
import { showPass } from './item_room';

const tints: Record<string, string> = { PT_027: '#56F1FE', PT_030: '#F76557', PT_031: '#F76557' };

/** Of a room's sign on the small map */
export const tintOf = (sign: string): string => tints[sign] ?? '#FFFFFF';

/** A room on the small map of a layer and on the large one. */
export class item_mapSign extends Component {
  roomIcon!: Sprite;
  pass!: Sprite;
  /** The teams are here. */
  kuang!: Node;

  init({ mapIcon }: RoomRow, state: TOWERROOMSTATE): void {
    const sign = (state !== TOWERROOMSTATE.noSeek && mapIcon[1]) || mapIcon[0]!;
    this.roomIcon.frame = `UI/${sign}`;
    this.roomIcon.node.color = tintOf(sign);
    showPass(this.pass, state);
  }
}

prefab(
  item_mapSign,
  <sprite frame="UI/mapTile" width={150} height={150}>
    <sprite bind="roomIcon" scale={2.3} />
    <sprite bindNode="kuang" frame="UI/mapTileChosen" width={190} height={190} active={false} />
    <sprite bind="pass" scale={1.5} x={62} y={60} />
  </sprite>,
);
