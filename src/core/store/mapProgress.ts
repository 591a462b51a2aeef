/** How far the player has come on the world map, and where its maps lie. */

import type { Point } from '../../engine';
import { cfgMgr } from '../cfgMgr';
import { type MAP_DIFFCULTY_STATES, MAP_GATE_STATES } from '../constants';
import { localStorageMgr } from '../localStorageMgr';
import { dataMgr } from './dataMgr';
import type { UnlockRow } from './rows';

/** In the order of the campaign: records list numbers upwards. */
export const reachedMaps = (): number[] => Object.keys(dataMgr.getMapeRecord()).map(Number);

/** Where a map lies on the land; the middle for one that has no place. */
export function placeOf(map: number): Point {
  const place = cfgMgr.getData('Maps')[map]?.Pos;
  return place?.length === 2 ? { x: place[0], y: place[1] } : { x: 0, y: 0 };
}

/** The place of a gate, counted from 0, in its map's record: that lists all gates once for each difficulty. */
export function gateIndex(map: number | string, gate: number): number {
  return gate + localStorageMgr.getLocal_mapDiffcultState() * cfgMgr.getData('Maps')[map]!.GateNum;
}

/** Whether the last gate of a map's chapter is passed. */
export function isChapterDone(map: number, chapter: MAP_DIFFCULTY_STATES): boolean {
  const row = cfgMgr.getData('Maps')[map];
  return !!row && (dataMgr.getMapeRecordByID(map)[(chapter + 1) * row.GateNum - 1] ?? 0) >= MAP_GATE_STATES.PASS;
}

/** Whether the player has passed a gate of a map's easy chapter. */
export const isPassed = (map: number, gate: number): boolean =>
  (dataMgr.getMapeRecord()[map]?.[gate - 1] ?? 0) >= MAP_GATE_STATES.PASS;

export const isOpen = ([map, gate]: UnlockRow): boolean => isPassed(map, gate);

/** Whether the button of a feature shows, open or not. */
export const isInSight = ([, , map, gate]: UnlockRow): boolean => isPassed(map, gate);
