/** Three talent books of a quality become one of the next; the best fall apart into others. */

import { cfgMgr } from '../core/cfgMgr';
import { warn } from '../core/managers';
import { methodsOf } from '../core/methods';
import type { Quality } from '../core/models/heroRows';
import type { PropChange } from '../core/records';
import { dataMgr } from '../core/store/dataMgr';
import { languageMgr } from '../i18n/languageMgr';
import { item_storeHouse } from '../items/screens/item_storeHouse';
import { serverMgr } from '../net/serverMgr';
import type { panel_alchemy } from './screens/panel_alchemy';

const BEST = 'UR';
const EMPTY = [null, null, null];

const qualityOf = (id: number): Quality => cfgMgr.getData('Props')[id]!.Quality as Quality;

export const talents = methodsOf<panel_alchemy>()({
  openTalents(): void {
    this.useTalentProp = [...EMPTY];
    this.counter.counted = null;
    this.refreshTalentList(false);
    this.refreshTalentProp();
    this.showTalentWork(this.sortTalentType);
  },

  /** What is chosen already isn't offered again. */
  refreshTalentList(isRefresh: boolean): void {
    this.talentMenu.close();
    this.list.initList({
      prafab: item_storeHouse,
      listData: dataMgr.getTalentBook(this.sortTalentType, 'compose', this.useTalentProp),
      isRefresh,
      isAni: false,
      state: 'panel_alchemy_talent',
      chooseIndex: -1,
    });
  },

  switchSortTalentType(): void {
    this.talentMenu.toggle();
  },

  clickSortTalentQuality(quality: Quality | 'ALL'): void {
    this.sortTalentType = quality;
    this.talentMenu.show(quality);
    const chosen = this.useTalentProp.find((id) => id !== null);
    this.showTalentWork(chosen ? qualityOf(chosen) : quality);
    this.refreshTalentList(false);
  },

  clickAddTalentProp(id: number): void {
    const free = this.useTalentProp.indexOf(null);
    const first = this.useTalentProp.find((other) => other !== null);
    if (free < 0) this.notice('道具已满!!');
    else if (first && qualityOf(first) !== qualityOf(id)) warn('合成道具必须是相同品级!!');
    else {
      this.useTalentProp = this.useTalentProp.with(free, id);
      this.showTalentWork(qualityOf(id));
      this.refreshTalentProp();
      this.refreshTalentList(true);
    }
  },

  cliclDelTalent(slot: number): void {
    this.useTalentProp = this.useTalentProp.with(slot, null);
    this.refreshTalentProp();
    this.refreshTalentList(true);
    this.showTalentWork(this.sortTalentType);
  },

  refreshTalentProp(): void {
    this.mergeTable.showTalents(this.useTalentProp);
  },

  showTalentWork(quality: string): void {
    const isResolving = quality === BEST;
    this.composeLabel.text = languageMgr.getManyStateInfo('total', isResolving ? 'resolve' : 'compose');
    this.composeBtn.node.color = isResolving ? '#C76161' : '#FFFFFF';
  },

  mixTalentJZ(): void {
    this.talentMenu.close();
    const used = this.useTalentProp.filter((id) => id !== null);
    if (used.length < this.useTalentProp.length) {
      warn('请选择天赋!!');
      return;
    }
    const quality = qualityOf(used[0]!);
    const books: Record<number, number> = {};
    for (const id of used) books[id] = (books[id] ?? 0) + 1;
    this.ask<{ upProps?: PropChange[] }>(
      (...answer) =>
        quality === BEST ? serverMgr.URTalents2SSR(books, ...answer) : serverMgr.mixTalentJZ(books, quality, ...answer),
      ({ upProps }) => {
        this.useTalentProp = [...EMPTY];
        this.showComposAward(upProps);
        this.showTalentWork(this.sortTalentType);
        this.refreshTalentProp();
        this.refreshTalentList(false);
      },
    );
  },
});
