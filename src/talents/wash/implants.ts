/** Talents that are given to a hero, to make his best: beside the others, or in another one's place. */
import { methodsOf } from '../../core/methods';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { toolMgr } from '../../core/toolMgr';
import { serverMgr } from '../../net/serverMgr';
import type { page_washAttribute } from '../screens/page_washAttribute';
import {
  familyOf,
  isLeaderTalent,
  judgeWashTalentState,
  MOST_TALENTS,
  pointsOf,
  refuseImplant,
  refuseReplacement,
  TalentWashState,
  WashTab,
} from './rules';

/**
 * These methods run with the page as `this`, so the choice, the step and the talent panel they use
 * are the page's own state.
 */
export const implants = methodsOf<page_washAttribute>()({
  implant(hero: HeroRecord, book: number): void {
    const refusal = refuseImplant(hero, book);
    // Looks for a talent that the book would raise: 1015 finds 1012, as both belong to family
    // 1010. Empty places are skipped.
    const samePos = hero.t.findIndex((talent) => talent && familyOf(talent) === familyOf(book));
    if (refusal) this.showTips(refusal);
    else if (samePos < 0) this.sendImplant(hero, book);
    else {
      const warning = '使用相同的天赋时原先的天赋会被剔除，并且依旧有可能再顶替掉一个其他天赋,是否确认洗练?';
      this.showTips(
        warning,
        () => this.sendImplant(hero, book, samePos),
        () => {},
      );
    }
  },

  // `samePos` is passed only when the player has agreed to lose the weaker talent of the same
  // family.
  sendImplant(hero: HeroRecord, book: number, samePos?: number): void {
    // Keeps the old list, which the comparison needs after `Object.assign` has put the server's
    // data into the hero.
    let before = hero.t;
    this.startWash(
      (...answer) => serverMgr.giveHeroNewTalent(heroMgr.getHeroBagPos(hero), book, ...answer),
      ({ heroData }) => {
        Object.assign(hero, heroData);
        const talents = hero.t;
        // Six talents with 1012 among them, given 1015, are still six afterwards. Without 1012 the
        // old list has five, so the change is judged as an addition in the last place and not as a
        // replacement.
        if (talents.length === MOST_TALENTS && samePos !== undefined) {
          // It made room by itself: nobody was pushed out.
          before = before.filter((_, index) => index !== samePos);
          // Draws a copy with the shortened list, so the hero's record keeps its new talents.
          this.talents.refreshTalentPanel({ ...hero, t: before });
        }
        const wash = judgeWashTalentState(book, before, talents);
        this.addIndex = wash.addIndex;
        this.refreshPropIcon();
        // `changeCap` alone is not enough: a leader's book that pushed a plain talent out of a
        // full hero gives it too. The old list must also have held a leader.
        const isNewLeader =
          wash.state === TalentWashState.changeCap && before.some((old) => old && isLeaderTalent(old));
        const done = () => this.goTo('result');
        if (isNewLeader) {
          this.talents.showAtOnce(wash, talents, () => {
            done();
            this.weithdrawCostBg.active = true;
          });
        } else this.talents.showTalentRandom(wash, talents, done);
      },
    );
  },

  chooseChangeTalent(index: number): void {
    const { chooseToogle, step, showHeroData, choosePropID } = this;
    if (chooseToogle !== WashTab.replace || step !== 'ready') return;
    // Compares points and not qualities, so two qualities worth the same points may be exchanged.
    if (pointsOf(showHeroData!.t[index]!) !== pointsOf(choosePropID!)) {
      this.notice('必须要选择同评级天赋');
      return;
    }
    // The redraw comes first, and the choice is stored and marked on the refreshed panel.
    this.refreshPanel();
    this.chooseIndex = index;
    this.talents.choose(index);
  },

  replace(hero: HeroRecord, book: number): void {
    const { chooseIndex } = this;
    const refusal = refuseReplacement(hero, book, chooseIndex);
    // With no place chosen `refusal` is always set, so the null check serves to narrow the type
    // for the request below.
    if (refusal || chooseIndex === null) {
      this.showTips(refusal!);
      return;
    }
    const before = hero.t;
    this.startWash(
      (...answer) => serverMgr.replaceHeroTalent(heroMgr.getHeroBagPos(hero), chooseIndex, book, ...answer),
      (report) => {
        // The request used the local copy of the index, so the page's choice can be cleared here.
        this.chooseIndex = null;
        this.goTo('ready');
        Object.assign(hero, report.upHeroes[0]);
        toolMgr.showReward({ upProps: report.upProps }, false);
        // The list keeps its length here, so a plain book shows where the old talent vanished:
        // 1075 in place of 1025 at index 1 gives 1. A leader's book shows where it now stands.
        const wash = judgeWashTalentState(book, before, hero.t);
        this.addIndex = wash.addIndex;
        this.refreshPropIcon();
        this.talents.showChange(wash, hero.t);
      },
    );
  },
});
