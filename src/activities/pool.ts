/** The pool of the thunder trial: its elements, and those that are alike in one place. */
import { cfgMgr } from '../core/cfgMgr';
import type { RewardEntry } from '../core/records';
import type { Id } from '../net/routes/records';

export interface PoolElement {
  key: string;
  /** Its place in the pool, from 0 */
  place: number;
  /** What it is, as rewards are shown */
  reward: RewardEntry;
  /** Drawn already */
  over: boolean;
}

export function readPool(drawList: Id[] = []): PoolElement[] {
  const drawn = new Set(drawList.map(String));
  const elements = cfgMgr.getData('towerEquipSettings').drawPoolElements.Settings;
  return Object.entries(elements).map(([key, reward], place) => ({ key, place, reward, over: drawn.has(key) }));
}

/** Those with the same id, in the order in which each first lies there */
export function groupPool(pool: PoolElement[]): PoolElement[][] {
  const groups = new Map<string, PoolElement[]>();
  for (const element of pool) {
    const id = String(element.reward.ID);
    groups.set(id, [...(groups.get(id) ?? []), element]);
  }
  return [...groups.values()];
}
