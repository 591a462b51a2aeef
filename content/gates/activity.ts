/** Challenges of the time-limited activities. */
import type { ActivityGateRow } from '../../src/battle/gateRows';
import type { RewardEntry } from '../../src/core/records';
import { byId } from '../records';
import { A_DAY, type Days, windowOf } from '../season';
import { band, type KinName } from './bands';
import { enemies } from './enemies';

interface ActivityDay {
  kin: KinName;
  floor: string;
  /** Enemies have the level of the player's heroes: only their number makes them stronger. */
  space: number;
  rewards: RewardEntry[];
  /** A stage shows once all of the one before are won. */
  stage?: number;
}

/** They open a few each day, from the first day on; all stay open until the festival ends. */
export function challenges(
  first: number,
  festival: Days,
  perDay: number,
  sketches: ActivityDay[],
): Record<string, ActivityGateRow> {
  const { startTime, endTime } = windowOf(festival);
  const rows = sketches.map(({ kin, floor, space, rewards, stage = 1 }, i) => ({
    GSID: first + i,
    Enemies: enemies([band(kin, space)], { power: 1 }),
    Floor: floor,
    Rewards: rewards,
    Time: { startTime: startTime + Math.floor(i / perDay) * A_DAY, endTime },
    type: stage,
  }));
  return byId(rows);
}
