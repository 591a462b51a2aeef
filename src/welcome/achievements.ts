/** How far the player is with the achievements of one kind. */
import { cfgMgr } from '../core/cfgMgr';
import { dataMgr } from '../core/store/dataMgr';
import type { PropCounts } from '../core/store/playerData';
import type { AchievementRow } from './achievementRows';

export enum AchievementState {
  claimedAll = -1,
  underWay,
  reached,
}

export interface Achievement extends Omit<AchievementRow, 'Award'> {
  /** Of the stage that shows */
  Award: PropCounts;
  jindu: number;
  aim: number;
  progerss: number;
  state: AchievementState;
}

export type Kind = '1' | '2' | '3';

/** Nobody has written the third yet. */
const tables = { 1: 'Achive_main', 2: 'Achive_adventure' } as const;

export const rowOf = (name: string): AchievementRow | undefined =>
  cfgMgr.getData('Achive_main')[name] ?? cfgMgr.getData('Achive_adventure')[name];

export function listAchievements(kind: Kind): Achievement[] {
  const rows = kind === '3' ? {} : cfgMgr.getData(tables[kind]);
  return Object.entries(rows)
    .filter(([name]) => name !== 'null')
    .map(([name, row]) => entryOf(name, row));
}

function entryOf(name: string, row: AchievementRow): Achievement {
  const claimed = dataMgr.getAchiveRecords()[name] || 0;
  const stage = Math.min(claimed, row.Demand.length - 1);
  const aim = row.Demand[stage]!;
  const progerss = dataMgr.getGameRecords()[name] || 0;
  const state =
    claimed >= row.Demand.length
      ? AchievementState.claimedAll
      : progerss >= aim
        ? AchievementState.reached
        : AchievementState.underWay;
  return { ...row, Award: row.Award[stage]!, jindu: stage, aim, progerss, state };
}

/** Whether the stage after the one that shows is passed as well. */
export function isNextPassed({ GSID, jindu, progerss }: Achievement): boolean {
  const next = rowOf(GSID)?.Demand[jindu + 1];
  return next !== undefined && progerss > next;
}

/** In place: those that can be claimed first, then those under way. Each time the equal ones turn around. */
export function sortAll(list: Achievement[]): Achievement[] {
  for (let p = 0; p < list.length - 1; p++) {
    for (let q = p + 1; q < list.length; q++) {
      if (list[q]!.state >= list[p]!.state) [list[p], list[q]] = [list[q]!, list[p]!];
    }
  }
  return list;
}

export function pickFinished(list: Achievement[]): Achievement[] {
  const finished: Achievement[] = [];
  for (const entry of list) {
    if (entry.state === AchievementState.reached) finished.unshift(entry);
    else if (entry.state === AchievementState.claimedAll) finished.push(entry);
  }
  return finished;
}
