/** The floors of the endless run: ten rows of rooms, linked so that every room can be reached and leads on. */
import type { EndlessRoomNode } from '../src/core/store/playerData';
import { ENDLESS_ROOM_TYPES } from '../src/story/endLessMgr';

const { NORMAL, ELITE, BOSS, ABAND_CAMP, CHAOS_SOURCE } = ENDLESS_ROOM_TYPES;

/** Rows with a choice; behind them come the camp and the boss */
const OPEN_ROWS = 8;
/** The rooms of a row are dealt from these, so that neighbours differ */
const deck = [NORMAL, NORMAL, ELITE, CHAOS_SOURCE];

export function buildFloor(random: () => number): EndlessRoomNode[] {
  const rows = Array.from({ length: OPEN_ROWS }, (_, row) => {
    const size = 2 + Math.floor(3 * random());
    // Nobody meets the strong before he has fought once.
    return row === 0 ? Array(size).fill(NORMAL) : shuffle(deck, random).slice(0, size);
  });
  rows.push([ABAND_CAMP], [BOSS]);

  const starts = rows.map((_, row) => rows.slice(0, row).flat().length);
  return rows.flatMap((types, l) => {
    const next = rows[l + 1];
    const roads = next && link(types.length, next.length, random);
    return types.map((t, i) => ({ l, t, ...(roads && { n: roads[i].map((room) => starts[l + 1] + room) }) }));
  });
}

/** For each room of a row those of the next row that it leads to. Roads never cross. */
function link(from: number, to: number, random: () => number): number[][] {
  const roads: number[][] = Array.from({ length: from }, () => []);
  let [i, k] = [0, 0];
  roads[0].push(0);
  while (i < from - 1 || k < to - 1) {
    // Whoever lags behind goes on; where both are level, the dice say whether the rooms share a neighbour.
    const lag = (i + 1) / from - (k + 1) / to;
    const both = i < from - 1 && k < to - 1 && random() < 0.5;
    if (both || k === to - 1 || (i < from - 1 && lag < 0)) i++;
    else k++;
    if (both) k++;
    roads[i].push(k);
  }
  return roads;
}

function shuffle<T>(list: readonly T[], random: () => number): T[] {
  const left = [...list];
  return list.map(() => left.splice(Math.floor(random() * left.length), 1)[0]);
}
