/** How factions stand to the player, as screens show it. */
import { cfgMgr } from '../core/cfgMgr';
import { FavoType } from '../core/constants';
import { dataMgr } from '../core/store/dataMgr';
import type { FactionRow } from '../core/store/factionRows';
import { getFavourState } from '../core/store/favour';
import { clamp } from '../engine';
import { labelKit } from '../i18n/labelKit';

const NEUTRAL = 2;

/** On which side a faction stands, and the name of that. */
export function standingOf(faction: string): { type: FavoType; name: string } {
  const state = stateOf(faction);
  const name = state === null ? labelKit.text('page_castle.unknown') : rowOf(faction).Favo[state]!.name;
  return { type: sideOf(faction), name };
}

export function sideOf(faction: string): FavoType {
  const state = stateOf(faction) ?? NEUTRAL;
  return state < NEUTRAL ? FavoType.bad : state > NEUTRAL ? FavoType.good : FavoType.nor;
}

/** From war to alliance; null while the player hasn't met the faction. */
function stateOf(faction: string): number | null {
  const flags = dataMgr.getNPCEventsFlag(faction);
  return flags ? getFavourState(rowOf(faction), dataMgr.getRelations(faction), flags) : null;
}

const rowOf = (faction: string): FactionRow => cfgMgr.getData('Organize')[faction]!;

/** How far a favour has come between war and alliance, from 0 to 1. */
export function favourShare({ FavoRange }: Pick<FactionRow, 'FavoRange'>, favour: number): number {
  const [least, most] = [FavoRange.FavosValue[0]!, FavoRange.FavosValue.at(-1)!];
  return clamp((favour - least) / (most - least), 0, 1);
}

/** Factions without a story of their own keep their favour to themselves. */
export const isTold = (faction: string): boolean => !!cfgMgr.getData('Organize')[faction]?.Intro;
