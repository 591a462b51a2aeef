/** What factions do for a player, in words. */
import { cfgMgr } from '../core/cfgMgr';
import type { FavoType } from '../core/constants';
import { fillIn } from '../core/fillIn';
import type { FactionBuffRow } from '../core/store/rows';
import { toolMgr } from '../core/toolMgr';
import { sideOf } from '../events/favours';

export interface TellableBuff {
  row: FactionBuffRow;
  /** With the numbers of its level */
  text: string;
  /** Above 0 something rises by it, below 0 something falls. */
  up: number;
}

/** Those of a record of levels that the game knows */
export function tellBuffs(levels: Record<string, number> = {}): TellableBuff[] {
  return Object.entries(levels).flatMap(([buff, level]) => {
    const row = cfgMgr.getData('OrganizeBuff')[buff];
    if (!row) {
      console.error('BUFFID ERROR', buff);
      return [];
    }
    const { up = 0, ...values } = row.Values[level] ?? {};
    return [{ row, text: fillIn(row.Describe, values, toolMgr.buffkeyTypeToValue), up }];
  });
}

/** How a faction stands to the player: below, at or above the neutral state. */
export function getOrganizeFavoType(faction: string): FavoType {
  if (!faction) console.error('ID错误');
  return sideOf(faction);
}
