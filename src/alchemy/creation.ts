/** Runes made of three kinds of fragments: how many they promise, of which qualities, and what came of them. */
import { guideClick } from '../core/eventMgr';
import { methodsOf } from '../core/methods';
import { runeMgr } from '../core/models/runeMgr';
import type { PropChange, RuneRecord } from '../core/records';
import { dataMgr } from '../core/store/dataMgr';
import { sum } from '../core/sum';
import { languageMgr } from '../i18n/languageMgr';
import { serverMgr } from '../net/serverMgr';
import { FREE_PLACES } from './recipes';
import type { panel_alchemy } from './screens/panel_alchemy';

export const materials = [9124, 9125, 9126];
/** A recipe may lead so far beyond the limit. */
const BEYOND = 0.58;

/** What a recipe promises, by quality: parts of the whole */
function sharesOf(recipe: number[]): number[] {
  const { createRuneProb } = runeMgr.settings.MakeRune.Settings;
  const qualities = [...new Set(materials.flatMap((id) => Object.keys(createRuneProb[id]!)))];
  const expected = qualities.map((quality) =>
    sum(materials.map((id, i) => recipe[i]! * ((createRuneProb[id] as Record<string, number>)[quality] ?? 0))),
  );
  const total = sum(expected);
  return expected.map((count) => count / total);
}

const loadOf = (recipe: number[]): number =>
  runeMgr.countExpectedRunes(Object.fromEntries(materials.map((id, i) => [id, recipe[i]!])));

export const creation = methodsOf<panel_alchemy>()({
  openCreation(): void {
    this.composeCostList = [0, 0, 0];
    this.counter.counted = {
      isReady: () => true,
      canAdd: (step) => this.hasMaterial(step) && this.hasRoom(step),
      canTake: (step) => this.composeCostList[this.chooseIndex]! >= step,
      change: (by) => this.changeRecipe(by),
      most: () => this.fillRecipe(),
      least: () => this.changeRecipe(-this.composeCostList[this.chooseIndex]!),
    };
    this.makeTable.showOwned();
    this.chooseProp(0);
  },

  chooseProp(slot: number): void {
    this.chooseIndex = slot;
    this.refreshRecipe();
  },

  hasMaterial(step: number): boolean {
    const { chooseIndex } = this;
    return dataMgr.getPropNumById(materials[chooseIndex]!) >= this.composeCostList[chooseIndex]! + step;
  },

  hasRoom(step: number): boolean {
    const { maxNum } = runeMgr.settings.MakeRune.Settings;
    const more = this.composeCostList.with(this.chooseIndex, this.composeCostList[this.chooseIndex]! + step);
    return loadOf(more) < maxNum + BEYOND && loadOf(this.composeCostList) <= maxNum;
  },

  changeRecipe(by: number): void {
    const { chooseIndex, composeCostList } = this;
    this.composeCostList = composeCostList.with(chooseIndex, composeCostList[chooseIndex]! + by);
    this.refreshRecipe();
  },

  refreshRecipe(): void {
    const { composeCostList: recipe, chooseIndex } = this;
    const { maxNum } = runeMgr.settings.MakeRune.Settings;
    this.makeTable.showRecipe(recipe, chooseIndex);
    const loads = recipe.map((_, last) => loadOf(recipe.map((count, i) => (i <= last ? count : 0))));
    this.counter.show(loads.map((each) => each / maxNum));
    const load = loads.at(-1)!;
    const isFull = Math.floor(load) >= maxNum;
    const tips: string[] = languageMgr.getManyStateInfo('panel_alchemy', 'produceTime');
    this.makeTable.showLoad(load, maxNum, tips[load === 0 ? 0 : load < 1 ? 1 : isFull ? 3 : 2]!);
    this.rates.showShares(load > 0 ? sharesOf(recipe) : null);
    // In between the rates stay as they are.
    if (load < 1 || isFull) this.rates.show(load > 0);
  },

  /** One by one: a recipe that is beyond the limit takes nothing more. */
  fillRecipe(): void {
    const { chooseIndex } = this;
    while (this.hasMaterial(1) && this.hasRoom(1)) {
      this.composeCostList = this.composeCostList.with(chooseIndex, this.composeCostList[chooseIndex]! + 1);
    }
    this.refreshRecipe();
    guideClick();
  },

  createRunes(): void {
    if (dataMgr.getRuneBagMax() - dataMgr.getRuneTotalNum() <= FREE_PLACES) {
      this.notice('符文合成可能超过上限,请清理符文后重试!');
      return;
    }
    if (loadOf(this.composeCostList) < 1) {
      this.notice('合成材料不足');
      return;
    }
    if (!this.clickEnable) return;
    guideClick();
    const costs = materials.map((id, i) => [id, this.composeCostList[i]!] as const).filter(([, count]) => count > 0);
    this.ask<{ addRunes?: RuneRecord[]; extraRunes?: RuneRecord[]; upProps?: PropChange[] }>(
      (...answer) => serverMgr.createRunes(Object.fromEntries(costs), ...answer),
      ({ addRunes = [], extraRunes = [], upProps = [] }) => {
        this.composeCostList = [0, 0, 0];
        this.makeTable.showOwned();
        this.refreshRecipe();
        this.showRuneAward(addRunes, [...extraRunes, ...upProps.filter(({ num }) => num > 0)]);
      },
    );
  },
});
