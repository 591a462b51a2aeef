/** Runes are fed to another rune, which grows by them: which are chosen, and what will come of it. */

import { audioMgr } from '../core/audioMgr';
import { BATTLETYPE, TEAMNAME } from '../core/battleKinds';
import { methodsOf } from '../core/methods';
import { runeMgr } from '../core/models/runeMgr';
import type { Direction, RuneStar } from '../core/models/runeRows';
import type { Maybe, RuneRecord } from '../core/records';
import { dataMgr } from '../core/store/dataMgr';
import { sum } from '../core/sum';
import { languageMgr } from '../i18n/languageMgr';
import { item_rune } from '../items/screens/item_rune';
import { serverMgr } from '../net/serverMgr';
import { MOST_FODDER } from './recipes';
import type { panel_alchemy } from './screens/panel_alchemy';

const TOO_MUCH = '超出最大经验';
const { bagPos, direc, star, level, exp } = runeMgr.getDataDes();

/** Experience from each level of a rune to the next */
const needsOf = ({ b }: RuneRecord): number[] => runeMgr.settings.runeStrength.Settings[b[star] as RuneStar];
const invested = (rune: RuneRecord): number => sum(needsOf(rune).slice(0, rune.b[level])) + Math.floor(rune.b[exp]);
const worthOf = (runes: RuneRecord[]): number => sum(runes.map((rune) => runeMgr.getRuneExp(rune)));

export const strengthening = methodsOf<panel_alchemy>()({
  openStrengthen(rune: RuneRecord): void {
    this.costList = [];
    this.addAttriNum = this.strengthenGold = 0;
    this.runeData = rune;
    this.runeTable.showRune(rune);
    this.refreshLevel(false);
    this.runeFilter.reset();
    this.refreshRuneList(false);
  },

  /** Runes that are locked or worn are never eaten, nor does a rune eat itself. */
  refreshRuneList(isRefresh: boolean): void {
    this.list.initList({
      prafab: item_rune,
      listData: this.runeFilter.getRunes(this.runeData),
      isRefresh,
      isAni: false,
      chooseIndex: 0,
      state: 'panel_alchemy',
    });
    this.markFodder();
  },

  /** The marks in the list follow the chosen runes, also those that a filter hides. */
  markFodder(): void {
    this.list.setMultipleChoiceList(this.fodder());
    this.list.refreshList();
  },

  fodder(): RuneRecord[] {
    const bag: Maybe<RuneRecord>[] = dataMgr.getRuneBag(BATTLETYPE.GATE_BATTLE, TEAMNAME.PLAYER);
    return this.costList.flatMap((pos) => bag[pos] ?? []);
  },

  /** A rune may lead beyond the last level, but none goes in after that. */
  addRune(rune: RuneRecord): void {
    this.closeAllStrengthRuneList();
    const pos: number = rune.b[bagPos];
    if (this.costList.includes(pos)) this.costList = this.costList.filter((other) => other !== pos);
    else {
      const isFull = invested(this.runeData) + worthOf(this.fodder()) >= sum(needsOf(this.runeData));
      if (isFull) this.notice(TOO_MUCH);
      if (isFull || this.costList.length === MOST_FODDER) {
        this.markFodder();
        return;
      }
      this.costList = [...this.costList, pos];
    }
    this.showFodder();
  },

  /** As many as it takes to the last level, beginning with those that the player has chosen */
  chooseFull(): void {
    const marked = this.list.chooseFull(MOST_FODDER, false) as RuneRecord[];
    if (marked.length === 0) return;
    const missing = sum(needsOf(this.runeData)) - invested(this.runeData);
    const enough = marked.findIndex((_, i) => worthOf(marked.slice(0, i + 1)) >= missing) + 1;
    this.costList = marked.slice(0, enough || marked.length).map(({ b }) => b[bagPos]);
    this.showFodder();
  },

  showFodder(): void {
    this.markFodder();
    this.refreshLevel(true);
  },

  /** Shows what the rune becomes, and gives its level. */
  refreshLevel(tells: boolean): number {
    const rune = this.runeData;
    const needs = needsOf(rune);
    const fodder = this.fodder();
    const gained = worthOf(fodder);
    this.calCostGolds();
    const before: number = rune.b[level];
    let after = before;
    let left = Math.floor(rune.b[exp]) + gained;
    while (after < needs.length && left >= needs[after]!) left -= needs[after++]!;
    this.isEnoughExp = tells && after === needs.length && left > 0;
    if (this.isEnoughExp) this.notice(TOO_MUCH);
    const { addExtraLevel } = runeMgr.settings.addExtra.Settings;
    this.addAttriNum = addExtraLevel.filter((extra) => extra > before && extra <= after).length;
    this.runeTable.showGrowth({
      level: after,
      gained,
      part: after === needs.length ? 1 : left / needs[after]!,
      need: needs[before],
      mainValue: this.getMainValue(after),
      extras: this.addAttriNum,
    });
    this.runeTable.showFodder(fodder);
    // The blank that such a text ends in comes after the colon.
    const chosen = languageMgr.getManyStateInfo('total', 'canChoose').replace(/ $/, '');
    this.chosenLabel.text = `${languageMgr.withBlank(`${chosen}:`)}${this.costList.length}/${MOST_FODDER}`;
    this.goldLabel.text = `${this.strengthenGold}`;
    return after;
  },

  getMainValue(atLevel: number): number {
    const { b } = this.runeData;
    const { ori, add } = runeMgr.runePosCfg[b[direc] as Direction][runeMgr.getRuneMainAttriKey(this.runeData)!]!;
    return ori[b[star] - 1]! + add[b[star] - 1]! * atLevel;
  },

  /** Only the stars of the fodder count; a faction knows how to do it for less. */
  calCostGolds(): void {
    const { expCostGoldRate, ...worth } = runeMgr.settings.runeStarExp.Settings;
    const base = sum(this.fodder().map(({ b }) => worth[b[star] as RuneStar] ?? 0));
    const discount = dataMgr.getPlayerOBuff('subhuman', 'OB114')?.prob1 ?? 0;
    this.strengthenGold = Math.round(base * expCostGoldRate * (1 - discount));
  },

  strengthRune(): void {
    this.closeAllStrengthRuneList();
    audioMgr.playOneShot('SE032');
    const rune = this.runeData;
    if (dataMgr.getGoldNum() < this.strengthenGold) this.notice('金币不足');
    else if (rune.b[level] === needsOf(rune).length) this.notice('该符文等级已升满');
    else if (this.costList.length === 0) this.notice('请选择强化材料');
    else
      this.ask<RuneRecord>(
        (...answer) => serverMgr.strengthRune(rune.b[bagPos], this.costList, this.strengthenGold, ...answer),
        (strengthened) => {
          this.runeData = strengthened;
          this.costList = [];
          this.runeTable.melt();
          this.refreshLevel(false);
          this.refreshRuneList(true);
        },
        '强化符文出错',
      );
  },
});
