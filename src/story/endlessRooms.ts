/** Which rooms the endless run has passed, to which it may go on, and on which floor they lie. */
import { cfgMgr } from '../core/cfgMgr';
import type { EndlessRoomNode } from '../core/store/playerData';
import { STAGES } from './chapters';

export interface RoomState {
  /** A road leads there, and nobody has gone another way */
  isCantouch: boolean;
  isPass: boolean;
}

/** The state of a room of the floor's map, by its index. */
export function juageState(map: EndlessRoomNode[], index: number): RoomState {
  const { l, r } = map[index]!;
  const isLinked = l === 0 || map.some((room) => room.l === l - 1 && room.r && room.n?.includes(index));
  const isLeft = map.some((room, i) => room.l === l && room.r && i !== index);
  return { isCantouch: isLinked && !isLeft, isPass: !!r };
}

export const isOpen = ({ isCantouch, isPass }: RoomState): boolean => isCantouch && !isPass;

/** The floor of a run's room, both counted from 1. Behind the last floor comes the same again. */
export const floorOf = (room: number): number =>
  Math.min(Math.ceil(room / STAGES), cfgMgr.getData('EndlessSettings').dungeonExp.Settings.Normal.length);
