/** What waits to be shown on the main screen: maps that opened, team space won, features unlocked. */
import { cfgMgr } from '../cfgMgr';
import { MAP_GATE_STATES } from '../constants';
import { managers } from '../managers';
import { methodsOf } from '../methods';
import type { DataMgr, Notice } from './dataMgr';

export const notices = methodsOf<DataMgr>()({
  getLockMapChangeData(): string[] {
    return this.lockMapChangeData;
  },

  addLockMapChangeData(map?: string): void {
    if (map) this.lockMapChangeData.push(map);
  },

  /** Drops the oldest. */
  delLockMapChangeData(): void {
    this.lockMapChangeData.shift();
  },

  clearLockMapChangeData(): void {
    this.lockMapChangeData = [];
  },

  setTeamChangeData(notice?: Notice | null): void {
    if (notice) this.teamChangeData.push(notice);
  },

  /** Shows all notices that wait, and tells whether there were any. */
  judgeTeamChange(): boolean {
    const paramList = this.teamChangeData;
    if (paramList.length === 0) return false;
    this.teamChangeData = [];
    managers.gameScene.openPanel('panel_openShow', { paramList });
    return true;
  },

  /** Queues a notice for each feature that has opened and was not announced yet, and tells whether there were any. */
  openNoticeData(): boolean {
    const announced = this.getNewPlayerGuiding();
    const opened = Object.entries(cfgMgr.getData('NewPlayerInit').chapterUnlock.Settings).filter(
      ([feature, [map, gate]]) =>
        !announced[feature.slice(0, 3)] && this.getMapeRecordByID(map)[gate - 1] >= MAP_GATE_STATES.PASS,
    );
    for (const [type] of opened) this.setTeamChangeData({ type, newkeyG3: type.slice(0, 3) });
    return opened.length > 0;
  },
});
