/** The battle's detail log, a developer's tool: silent until `showDetails` is switched on by hand. */
export const battleDetails = {
  showDetails: false,
  isSaveBattelDetail: false,
  saveBattleDetail: false,
  battleDetailIndex: 1,
  battleDetailData: {} as Record<number, string>,
  showEffect: true,

  showTestLog(entry: unknown): void {
    if (!this.showDetails || !this.isSaveBattelDetail) return;
    if (this.saveBattleDetail) {
      this.battleDetailData[this.battleDetailIndex] = typeof entry === 'string' ? entry : JSON.stringify(entry);
    }
    this.battleDetailIndex++;
  },

  getIsSaveBattelDetail(): boolean {
    return this.isSaveBattelDetail;
  },

  setIsSaveBattelDetail(on: boolean): void {
    this.isSaveBattelDetail = on;
  },

  switchBattleDetail(on: boolean): void {
    this.saveBattleDetail = on;
  },

  resetbattleDetailIndex(): void {
    this.battleDetailIndex = 1;
  },

  /** Whether battle effects are shown. */
  getshowEffect(): boolean {
    return this.showEffect;
  },
};
