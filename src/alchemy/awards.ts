/** What was made flies in face down and turns up, one by one, before the player can go on. */

import { audioMgr } from '../core/audioMgr';
import { PropState } from '../core/constants';
import { methodsOf } from '../core/methods';
import type { PropChange, RuneRecord } from '../core/records';
import { resMgr } from '../core/resMgr';
import { type Node, type Point, tween } from '../engine';
import { item_prop } from '../items/screens/item_prop';
import { item_rune } from '../items/screens/item_rune';
import { item_storeHouse } from '../items/screens/item_storeHouse';
import { takeCell } from '../widgets/cells';
import type { panel_alchemy } from './screens/panel_alchemy';

/** Seconds from one to the next, of a flight, and between what was asked for and what came besides */
const BETWEEN = 0.2;
const FLIGHT = 0.4;
const PAUSE = 0.5;
/** Where they come from, and how far below the first group the second lies */
const BELOW = -650;
const SECOND = 492;
const PLACE = { width: 128, height: 164, columns: 5 };

/** Up to five lie in the middle, more in rows of five. */
function placeOf(i: number, count: number): Point {
  const columns = Math.min(count, PLACE.columns);
  const column = i % columns;
  return { x: (column - (columns - 1) / 2) * PLACE.width, y: -PLACE.height * Math.floor(i / columns) };
}

/** A cell that can be turned up */
interface Card {
  node: Node;
  showCard(): void;
}

export const awards = methodsOf<panel_alchemy>()({
  prepareAward(): void {
    audioMgr.playOneShot('SE037');
    resMgr.recoverNodeChildern(this.awardArea);
    this.isInShowNorReward = this.isInShowExtrReward = true;
    this.isSkip = false;
    this.award.active = true;
  },

  /** The card flies to its place and turns up, if its group is still to be shown by then. */
  flyCard(card: Card, i: number, place: Point, mayGo: () => boolean, landed?: () => void): void {
    card.node.position = { x: 0, y: 4 * BELOW };
    this.after(BETWEEN * i, () => {
      if (!mayGo()) return;
      Object.assign(card.node, { x: 0, y: BELOW, scaleX: -0.5, scaleY: 0.5 });
      tween(card.node)
        .to(FLIGHT, { ...place, scaleX: -1, scaleY: 1 }, 'smooth')
        .call(() => {
          landed?.();
          audioMgr.playOneShot('SE023');
          card.showCard();
        })
        .start();
    });
  },

  showRuneAward(runes: RuneRecord[], extras: (RuneRecord | PropChange)[]): void {
    if (runes.length + extras.length === 0) return;
    this.prepareAward();
    runes.forEach((rune, i) => {
      const card = takeCell(item_rune, this.awardArea);
      card.init(rune, 'alchemy_nor');
      this.flyCard(card, i, placeOf(i, runes.length), () => this.isInShowNorReward);
    });
    this.after(BETWEEN * runes.length + PAUSE, () => {
      if (this.isSkip) return;
      this.isSkip = true;
      this.showExtrRune(extras);
    });
  },

  showExtrRune(extras: (RuneRecord | PropChange)[]): void {
    this.isInShowNorReward = false;
    this.isInShowExtrReward = true;
    extras.forEach((extra, i) => {
      const { x, y } = placeOf(i, extras.length);
      const card = 'b' in extra ? takeCell(item_rune, this.awardArea) : takeCell(item_prop, this.awardArea);
      if ('b' in extra) (card as item_rune).init(extra, 'alchemy_extr');
      else (card as item_prop).init(PropState.REWARD, 'prop', extra);
      this.flyCard(card, i, { x, y: y - SECOND }, () => this.isInShowExtrReward);
    });
    this.after(BETWEEN * extras.length, () => (this.isInShowExtrReward = false));
  },

  /** The props that a merge has brought */
  showComposAward(changes: PropChange[] = []): void {
    const gained = changes.filter(({ num }) => num > 0);
    if (gained.length === 0) return;
    this.prepareAward();
    gained.forEach(({ propID, num }, i) => {
      const card = takeCell(item_storeHouse, this.awardArea);
      card.init({ id: Number(propID), num }, 'showReward');
      card.hideUI();
      this.flyCard(
        card,
        i,
        placeOf(i, gained.length),
        () => this.isInShowNorReward,
        () => {
          this.isSkip = true;
          this.isInShowExtrReward = false;
        },
      );
    });
  },

  /** Not before all have been shown */
  closeRuneAward(): void {
    if (this.isInShowExtrReward) return;
    this.award.active = false;
    resMgr.recoverNodeChildern(this.awardArea);
  },
});
