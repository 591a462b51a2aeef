/** Which rooms of an endless floor a run has passed, and to which it may go on. */
import type { EndlessRoomNode } from '../core/store/playerData';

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
