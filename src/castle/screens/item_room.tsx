import type { RoomRow } from '../../battle/gateRows';
import { TOWERROOMSTATE } from '../../core/constants';
import { Component, type Node, prefab, type Sprite } from '../../engine';

const HOUSES = 6;
/** The wall ends where roads begin. */
const SIZE = 1.12;

/** A room of the tower on the map that the player walks. */
export class item_room extends Component {
  house!: Sprite;
  below!: Sprite;
  /** Nobody has passed it today. */
  rim!: Node;
  roomIcon!: Sprite;
  pass!: Sprite;
  /** Steps out of the room, by its exits */
  stairs: Node[] = [];
  tapped = (): void => {};

  /** Every room is furnished anew when its layer is entered. */
  furnish(): void {
    const number = Math.floor(HOUSES * Math.random());
    this.house.frame = `UI/house${number}`;
    this.below.frame = `UI/below${number}`;
  }

  init({ Icon }: RoomRow, state: TOWERROOMSTATE, hasStairs: (exit: number) => boolean): void {
    this.roomIcon.frame = `UI/${Icon}`;
    this.rim.active = state !== TOWERROOMSTATE.todayPass;
    showPass(this.pass, state);
    this.stairs.forEach((stair, exit) => {
      stair.active = hasStairs(exit);
    });
  }
}

/** Green for rooms passed today, grey for those of earlier days */
export function showPass(mark: Sprite, state: TOWERROOMSTATE): void {
  mark.node.active = state !== TOWERROOMSTATE.noSeek;
  mark.frame = state === TOWERROOMSTATE.todayPass ? 'UI/hook_1' : 'UI/hook_2';
}

const steps = [
  { name: 'stairs0', x: -66, angle: 90 },
  { name: 'stairs1', y: 64, angle: 0 },
  { name: 'stairs2', x: 66, angle: 90 },
  { name: 'stairs3', y: -72, angle: 0 },
];

prefab(
  item_room,
  <node width={140} height={140} onClick="tapped">
    <sprite bind="below" scale={SIZE} y={-104} />
    <sprite bindNode="rim" frame="UI/halo" width={236} height={236} y={-4} />
    <sprite bind="house" scale={SIZE} />
    <sprite bind="roomIcon" y={2} />
    {steps.map((step) => (
      <sprite bindNode="stairs" frame="UI/slab" scaleX={1.12} scaleY={1.15} {...step} />
    ))}
    <sprite bind="pass" x={60} y={58} />
  </node>,
);
