/** How factions stand to the player, as screens show it. */
import { cfgMgr } from '../core/cfgMgr';
import { FavoType } from '../core/constants';
import { dataMgr } from '../core/store/dataMgr';
import type { FactionRow } from '../core/store/factionRows';
import { getFavourState } from '../core/store/favour';
import { clamp } from '../engine';
import { labelKit } from '../i18n/labelKit';

const NEUTRAL = 2;

/** On which side a faction stands, and the name of that: unknown while the player hasn't met it. */
export function standingOf(faction: string): { type: FavoType; name: string } {
  const flags = dataMgr.getNPCEventsFlag(faction);
  if (!flags) return { type: FavoType.nor, name: labelKit.text('page_castle.unknown') };
  const row = cfgMgr.getData('Organize')[faction]!;
  const state = getFavourState(row, dataMgr.getRelations(faction), flags);
  const type = state < NEUTRAL ? FavoType.bad : state > NEUTRAL ? FavoType.good : FavoType.nor;
  return { type, name: row.Favo[state]!.name };
}

/** How far a favour has come between war and alliance, from 0 to 1. */
export function favourShare({ FavoRange }: Pick<FactionRow, 'FavoRange'>, favour: number): number {
  const [least, most] = [FavoRange.FavosValue[0]!, FavoRange.FavosValue.at(-1)!];
  return clamp((favour - least) / (most - least), 0, 1);
}

/** Factions without a story of their own keep their favour to themselves. */
export const isTold = (faction: string): boolean => !!cfgMgr.getData('Organize')[faction]?.Intro;
