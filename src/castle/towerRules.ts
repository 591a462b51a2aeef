/** The tower's rules of the road, which the server checks too: which rooms can be reached, and what some buffs do at once. */
import { cfgMgr } from '../core/cfgMgr';
import { TOWERROOMSTATE } from '../core/constants';
import { fillIn, kindOf } from '../core/fillIn';
import { dataMgr } from '../core/store/dataMgr';
import type { RegionRoom } from '../exploration/regionRows';
import type { Gaps } from '../exploration/roads';

export type TowerRooms = Record<string, RegionRoom>;

export const EXITS = [0, 1, 2, 3];
export const TOWER_GAPS: Gaps = { turn: 70, shift: 35 };

export const roomsOf = (layer: number | string): TowerRooms => JSON.parse(cfgMgr.getData('Towers')[layer]!.Rooms);

/** Whether an exit of a room leads to one that has come so far. */
export function leadsTo(layer: number | string, room: RegionRoom, exit: number, least: TOWERROOMSTATE): boolean {
  return Object.keys(room[exit] ?? {}).some((id) => dataMgr.getRoomStateByID(layer, id) >= least);
}

/** Rooms show that have a door of their own, and those beside one that has come so far. */
export function isShown(
  layer: number | string,
  id: string,
  rooms = roomsOf(layer),
  least = TOWERROOMSTATE.todayPass,
): boolean {
  return isDoor(layer, id) || EXITS.some((exit) => leadsTo(layer, rooms[id]!, exit, least));
}

export const isDoor = (layer: number | string, id: string): boolean =>
  cfgMgr.getData('Towers')[layer]!.Enter.includes(Number(id));

const healing = ['B1001', 'B1008', 'B1009'];
const harm = 'B1002';

/** How many percent of their hit points all who stand gain by a buff, or lose; 0 for those that last. */
export function countRelief(buff: string): number {
  const { certainProb = 0 } = cfgMgr.getData('RoomBuff')[buff]?.Value ?? {};
  const amount = Math.floor(certainProb / 10);
  if (healing.includes(buff)) return amount;
  return buff === harm ? -amount : 0;
}

const harmful = ['B1005', 'B1006', 'B1007', 'B1013'];

/** Of those that last */
export const isHarmful = (buff: string): boolean => harmful.includes(buff);

/** The buff for whoever flees next; none once all are held. */
export function nextEscapeBuff(): string | undefined {
  const { escapeList } = cfgMgr.getData('TowerSettings').TowerEscape.Settings;
  const held = dataMgr.getTowerBuff() ?? {};
  return escapeList[escapeList.findLastIndex((buff) => buff in held) + 1];
}

/** What a buff does, in words with its numbers. */
export function describeRoomBuff(buff: string): string {
  const { Description = '', Value } = cfgMgr.getData('RoomBuff')[buff] ?? {};
  return fillIn(Description, Value, valueText);
}

const valueText = (key: string, value: number): string =>
  kindOf(key) === 'certainProb' ? `${Math.floor(value / 10)}%` : `${value}`;
