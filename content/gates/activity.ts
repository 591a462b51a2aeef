/** Challenges of the time-limited activities. */
import type { ActivityGateRow } from '../../src/battle/gateRows';
import { byId } from '../records';
import { band, type KinName } from './bands';
import { enemies } from './enemies';

const DAY = 86400000;

interface ActivityDay {
  kin: KinName;
  floor: string;
  /** Enemies have the level of the player's heroes: only their number makes them stronger. */
  space: number;
  reward: [prop: number, count: number];
}

/** One more challenge opens each day; all stay open until the activity ends. */
export function challenges(
  first: number,
  start: string,
  days: number,
  sketches: ActivityDay[],
): Record<string, ActivityGateRow> {
  const startTime = Date.parse(start);
  const rows = sketches.map(({ kin, floor, space, reward: [ID, num] }, day) => ({
    GSID: first + day,
    Enemies: enemies([band(kin, space)], { power: 1 }),
    Floor: floor,
    Rewards: [{ type: 'prop', ID, num }],
    Time: { startTime: startTime + day * DAY, endTime: startTime + days * DAY },
    type: 1 + day,
  }));
  return byId(rows);
}
