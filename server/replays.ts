/** Reported battles that clients fight again: the same record must give the same battle, everywhere and every time. */
import { BATTLETYPE } from '../src/core/battleKinds';
import type { BattleReport } from './battles';

type Outcome = BattleReport<number | string>['report'];

/** Hears how a battle came out at first and again. */
export type ReplayListener = (isSame: boolean, battleID: number, first: Outcome, again: Outcome) => void;

export class ReplayBook {
  private readonly expected = new Map<number, Outcome>();

  constructor(private readonly tell: ReplayListener) {}

  expect(battleID: number, report: Outcome): void {
    this.expected.set(battleID, report);
  }

  compare({ battleType, gateID, report, ...told }: BattleReport<number | string>): void {
    // Of several rounds only the last is told: such a fight names its first seed as its gate.
    const battleID = battleType === BATTLETYPE.PLAYERS_BATTLE ? Number(gateID) : told.battleID;
    const first = this.expected.get(battleID);
    if (!first) return;
    this.expected.delete(battleID);
    const isSame = first.result === report.result && first.bEndSeed === report.bEndSeed;
    this.tell(isSame, battleID, first, report);
  }
}
