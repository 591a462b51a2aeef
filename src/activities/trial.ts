/** The challenges of the thunder trial: each stage shows once all of the one before are won. */
import type { ActivityGateRow } from '../battle/gateRows';
import type { Id } from '../net/routes/records';

/** A challenge as it stands now */
export interface Challenge extends ActivityGateRow {
  /** Its place in the whole table */
  index: number;
  /** Its time has passed. */
  isEnd: boolean;
  /** It is not its time. */
  lock: boolean;
  /** It is won. */
  over: boolean;
}

export function readChallenges(table: Record<string, ActivityGateRow>, won: Id[] = [], now: number): Challenge[] {
  return Object.values(table).flatMap((row, index) => {
    if (!row.GSID) return [];
    const { startTime, endTime } = row.Time;
    return [
      {
        ...row,
        index,
        isEnd: now > endTime,
        lock: !(startTime < now && now < endTime),
        over: won.some((id) => String(id) === String(row.GSID)),
      },
    ];
  });
}

/** Those of the stage that the player is at, and of the last one when he has won them all */
export function getStage(challenges: Challenge[]): Challenge[] {
  const last = Math.max(...challenges.map(({ type = 0 }) => type));
  for (let stage = 1; stage <= last; stage++) {
    const shown = challenges.filter(({ type }) => type === stage);
    if (shown.some(({ over }) => !over)) return shown;
  }
  return challenges.filter(({ type = 0 }) => type === last);
}
