/** Reported battles that clients fight again: the same record must give the same battle, everywhere and every time. */
interface Report {
  battleID: number;
  report: { result: unknown; bEndSeed: number };
}

export class ReplayBook {
  private readonly expected = new Map<number, Report['report']>();

  expect({ battleID, report }: any): void {
    this.expected.set(battleID, report);
  }

  /** Notes whether the battle ended as it was reported. */
  compare({ battleID, report }: Report): void {
    const first = this.expected.get(battleID);
    if (!first) return;
    this.expected.delete(battleID);
    const isSame = first.result === report.result && first.bEndSeed === report.bEndSeed;
    if (isSame) console.log(`Battle ${battleID} came out the same again.`);
    else console.error(`Battle ${battleID} came out otherwise:`, first, 'then', report);
  }
}
