/** The seeded draws of a hero's talents. The server draws alike: the order of the draws and their slots must hold. */
import { SEEDTYPE } from '../constants';
import { methodsOf } from '../methods';
import type { HeroRecord, Maybe } from '../records';
import { drawByWeight } from '../seededPick';
import { toolMgr } from '../toolMgr';
import type { HeroMgr } from './heroMgr';
import type { Quality, TalentOdds } from './heroRows';

const MAX_TALENTS = 6;

/** A talent's id is its family times ten plus the digit of its grade. */
const gradeDigits: Record<Quality, number> = { N: 1, R: 2, SR: 3, SSR: 4, UR: 5 };
const familyOf = (talent: number): number => Math.floor(talent / 10);

/** The general draws take their slot from the number of talents wanted, not from the caller. */
const generalSlots = [SEEDTYPE.IDLE_NEW_1, SEEDTYPE.IDLE_NEW_2, SEEDTYPE.IDLE_NEW_3];

export const heroTalents = methodsOf<HeroMgr>()({
  getTalentNum(slot: SEEDTYPE): number {
    const { TalentNumProbs } = this.settings.HeroTalents.Settings;
    return Math.max(0, drawByWeight(TalentNumProbs, slot));
  },

  /** Extends a talent list by up to `count` general talents; an empty list may first get a leader or special talent. */
  getRandomTalents(
    hero: HeroRecord,
    count: number,
    talents: Maybe<number>[],
    odds?: TalentOdds,
    slot: SEEDTYPE = SEEDTYPE.defult,
  ): Maybe<number>[] {
    if (talents.length === 0) talents.push(...this.drawRareTalents(hero, slot));
    const pools = this.settings.HeroTalents.Settings;
    const { QualityProb, QualityName } = odds ?? pools;
    const generalSlot = generalSlots[count % 3];
    for (let pass = 0; pass < count && talents.length < MAX_TALENTS; pass++) {
      const grade = drawByWeight(QualityProb, generalSlot);
      if (grade < 0) continue;
      const pool = pools[QualityName[grade]];
      const start = Math.floor(toolMgr.seededRandom(generalSlot) * pool.length);
      const talent = [...pool.slice(start), ...pool.slice(0, start)].find((id) => !this.checkSameTalent(talents, id));
      if (talent !== undefined) talents.push(talent);
    }
    return talents;
  },

  /** Perhaps a leader talent, and perhaps one talent of each special kind that suits the hero's quality. */
  drawRareTalents(hero: HeroRecord, slot: SEEDTYPE): number[] {
    const { totalProb, prob, leaderTalents } = this.settings.LeaderTalents.Settings;
    const talents: number[] = [];
    if (toolMgr.seededRandom(slot) * totalProb < prob) {
      talents.push(leaderTalents[Math.floor(toolMgr.seededRandom(slot) * leaderTalents.length)]);
    }
    for (const special of Object.values(this.settings.SpecialTalents.Settings)) {
      if (!special.limit.includes(this.getHeroQuality(hero))) continue;
      if (toolMgr.seededRandom(slot) * totalProb >= special.prob) continue;
      const index = drawByWeight(special.qualityProb, slot, totalProb);
      if (index >= 0) talents.push(special.quality[index]);
    }
    return talents;
  },

  randHeroTalents(hero: HeroRecord, odds: TalentOdds, slot: SEEDTYPE): void {
    const count = this.getTalentNum(slot);
    this.setHeroTalents(hero, this.getRandomTalents(hero, count, [], odds, slot));
  },

  /** Whether the list holds a talent of the same family, whatever its grade. */
  checkSameTalent(talents: Maybe<number>[], talent: number): boolean {
    return talents.some((id) => id !== null && familyOf(id) === familyOf(talent));
  },

  /** Tops the hero up to `least` talents and raises the first low ones until `certain` of them have the quality. */
  adjustHeroTalents(
    hero: HeroRecord,
    least: number,
    certain: number,
    quality: Quality,
    odds: TalentOdds,
    slot: SEEDTYPE,
  ): void {
    least = Math.min(least, MAX_TALENTS);
    const missing = least - this.getHeroTanlentNum(hero);
    if (missing > 0) this.getRandomTalents(hero, missing, hero.t, odds, slot);

    const digit = gradeDigits[quality] ?? 1;
    if (!(quality in gradeDigits)) console.error('Unknown talent quality:', quality);
    const isLower = (talent: Maybe<number>): talent is number => talent !== null && talent % 10 < digit;
    const enough = hero.t.filter((talent) => talent !== null && !isLower(talent)).length;
    let toRaise = Math.min(certain, least) - enough;
    hero.t = hero.t.map((talent) => (isLower(talent) && toRaise-- > 0 ? familyOf(talent) * 10 + digit : talent));
  },
});
