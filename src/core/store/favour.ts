/** How factions stand to a player, by their favour: 0 at war, 1 hostile, 2 neutral, 3 friendly, 4 allied. */
import type { FactionRow } from './factionRows';
import type { FactionRecord } from './playerData';

/** Only a great event makes war or an alliance; from then on half the favour is enough on that side. */
export function getFavourState(
  { FavoRange }: FactionRow,
  favour: number,
  { active, native }: FactionRecord['relationsFlag'][string] = { active: false, native: false },
): number {
  const thresholds = FavoRange.FavosValue.map((threshold) =>
    (threshold < 0 ? native : active) ? Math.floor(threshold / 2) : threshold,
  );
  return getfavoState(thresholds, favour, active, native);
}

/** The state that a favour reaches among rising thresholds, of which those at `low` and `high` need their flag. */
export function getfavoState(
  thresholds: number[],
  favour: number,
  active: boolean,
  native: boolean,
  low = 0,
  high = 4,
): number {
  if (favour < 0) {
    if (native && favour <= thresholds[low]) return low;
    let state = low + 1;
    while (favour > thresholds[state]) state++;
    return state;
  }
  if (active && favour >= thresholds[high]) return high;
  let state = high - 1;
  while (favour < thresholds[state]) state--;
  return state;
}
