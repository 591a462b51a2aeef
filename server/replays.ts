/** Reported battles that clients fight again: the same record must give the same battle, everywhere and every time. */
import type { BattleReport } from './battles';

type Outcome = BattleReport['report'];

/** Hears how a battle came out at first and again. */
export type ReplayListener = (isSame: boolean, battleID: number, first: Outcome, again: Outcome) => void;

export class ReplayBook {
  private readonly expected = new Map<number, Outcome>();

  constructor(private readonly tell: ReplayListener) {}

  expect({ battleID, report }: BattleReport): void {
    this.expected.set(battleID, report);
  }

  compare({ battleID, report }: BattleReport): void {
    const first = this.expected.get(battleID);
    if (!first) return;
    this.expected.delete(battleID);
    const isSame = first.result === report.result && first.bEndSeed === report.bEndSeed;
    this.tell(isSame, battleID, first, report);
  }
}
