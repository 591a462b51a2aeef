/** Three books or flowers of a kind become one of the next. */
import { guideClick } from '../core/eventMgr';
import { methodsOf } from '../core/methods';
import type { PropChange } from '../core/records';
import { dataMgr } from '../core/store/dataMgr';
import { item_storeHouse } from '../items/screens/item_storeHouse';
import { serverMgr } from '../net/serverMgr';
import { nextBooks, nextFlowers, PER_MERGE } from './recipes';
import type { panel_alchemy } from './screens/panel_alchemy';

export interface Merge {
  /** What each kind becomes, in the order of the list */
  kinds: Map<number, number>;
  state: 'panel_alchemy_attri' | 'panel_alchemy_flower';
  route: 'mixAttriJZ' | 'mixFlowers';
}

export const merges = {
  books: {
    kinds: nextBooks,
    state: 'panel_alchemy_attri',
    route: 'mixAttriJZ',
  },
  flowers: {
    kinds: nextFlowers,
    state: 'panel_alchemy_flower',
    route: 'mixFlowers',
  },
} satisfies Record<string, Merge>;

export const merging = methodsOf<panel_alchemy>()({
  openMerge(merge: Merge): void {
    this.merge = merge;
    this.counter.counted = {
      isReady: () => this.mergeID !== null,
      canAdd: (step) => this.mergeID !== null && this.ownedToMerge() >= PER_MERGE * (this.mergeNum + step),
      canTake: (step) => this.mergeID !== null && this.mergeNum > step,
      change: (by) => this.setMergeNum(this.mergeNum + by),
      most: () => this.mergeMost(),
      least: () => this.mergeLeast(),
    };
    this.refreshMergeList(false);
    this.chooseMerge(null);
  },

  refreshMergeList(isRefresh: boolean): void {
    const { kinds, state } = this.merge;
    const listData = [...kinds.keys()].map((id) => ({ id, num: dataMgr.getPropNumById(id) }));
    const known = this.list.listData as typeof listData;
    const chooseIndex = isRefresh ? known.findIndex(({ id }) => id === this.mergeID) : -1;
    this.list.initList({ prafab: item_storeHouse, listData, isRefresh, isAni: false, state, chooseIndex });
  },

  ownedToMerge(): number {
    return this.mergeID === null ? 0 : dataMgr.getPropNumById(this.mergeID);
  },

  chooseMerge(id: number | null): void {
    this.mergeID = id;
    this.mergeTable.showKinds(id, id && this.merge.kinds.get(id)!);
    this.setMergeNum(id === null ? 0 : 1);
  },

  setMergeNum(num: number): void {
    this.mergeNum = num;
    const owned = this.ownedToMerge();
    this.mergeTable.showCount(num, owned);
    this.counter.show([owned ? Math.min(PER_MERGE * num, owned) / owned : 0]);
  },

  /** As many as there are, or a single one */
  mergeMost(): void {
    if (this.mergeID === null) return;
    this.setMergeNum(Math.max(1, Math.floor(this.ownedToMerge() / PER_MERGE)));
    guideClick();
  },

  mergeLeast(): void {
    if (this.mergeID !== null) this.setMergeNum(1);
  },

  mixAttriJZ(): void {
    this.mix();
  },

  mixFlowerJZ(): void {
    this.mix();
  },

  mix(): void {
    const id = this.mergeID;
    if (id === null || this.ownedToMerge() < PER_MERGE) {
      this.notice('合成道具不足!');
      return;
    }
    this.ask<{ upProps?: PropChange[] }>(
      (...answer) => serverMgr[this.merge.route](id, PER_MERGE * this.mergeNum, ...answer),
      ({ upProps }) => {
        this.showComposAward(upProps);
        this.refreshMergeList(true);
        this.chooseMerge(id);
      },
    );
  },
});
