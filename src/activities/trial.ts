/** The challenges of the thunder trial: each stage shows once all of the one before are won. */
import type { ActivityGateRow } from '../battle/gateRows';
import type { Id } from '../net/routes/records';

/** The rows of the stage that the player is at; of the last one when he has won them all. */
export function getStage(table: Record<string, ActivityGateRow>, won: Id[] = []): ActivityGateRow[] {
  const last = Math.max(...Object.values(table).map(({ type = 0 }) => type));
  const rows = Object.values(table).filter(({ GSID }) => GSID);
  const isWon = ({ GSID }: ActivityGateRow) => won.some((id) => String(id) === String(GSID));
  for (let stage = 1; stage <= last; stage++) {
    const challenges = rows.filter(({ type }) => type === stage);
    if (!challenges.every(isWon)) return challenges;
  }
  return rows.filter(({ type }) => type === last);
}
