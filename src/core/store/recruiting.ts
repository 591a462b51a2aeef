/** Heroes for hire with their prices, and the records of hiring and recruiting. */
import { cfgMgr } from '../cfgMgr';
import { DIAMONDS, SEEDTYPE } from '../constants';
import { methodsOf } from '../methods';
import { heroMgr } from '../models/heroMgr';
import type { HeroRecord, Maybe } from '../records';
import { drawByWeight } from '../seededPick';
import type { DataMgr } from './dataMgr';
import type { HireRecord, RecruitRecord, UpPoolRecords } from './playerData';

/** Draws after which the milestones of recruiting begin anew */
export const DRAW_CYCLE = 100;

/** Faction buffs that lower the price of heroes; the last only that of goblins. */
const discounts = [
  { faction: 'theocracy', buff: 'OB104' },
  { faction: 'theocracy', buff: 'OB120' },
  { faction: 'goblinTribe', buff: 'OB126', tag: 'Goblin' },
];

export interface HireOffer {
  heroData: HeroRecord;
  heroPrice: number;
  /** Prop id */
  currency: number;
  /** Its place in the hire list */
  order: number;
}

export const recruiting = methodsOf<DataMgr>()({
  /** The heroes for hire, made from the server's seeds; null where one was bought. */
  getHireHerosData(): Maybe<HireOffer>[] {
    return this.getHireHeros().map((seeds, order) => {
      if (!seeds) return null;
      const heroData = heroMgr.getAHireHero(seeds);
      const currency = drawCurrency(heroData);
      const price = heroMgr.calHeroPrice(heroData, currency) * (1 - this.getHireDiscount(heroData));
      return { heroData, heroPrice: Math.floor(price), currency, order };
    });
  },

  /** The best of the player's discounts, as a fraction. */
  getHireDiscount(hero: HeroRecord): number {
    return Math.max(
      0,
      ...discounts
        .filter(({ tag }) => !tag || heroMgr.isHeroHaveTag(hero, tag))
        .map(({ faction, buff }) => this.getPlayerOBuff(faction, buff)?.prob1 ?? 0),
    );
  },

  getHireHeros(): HireRecord['hireHerosRand'] {
    return this.playerData.drawHeroCards.hireHerosRand;
  },

  /** Marks an offer as bought. */
  bugDrawHeroCards(order: number): void {
    this.getHireHeros()[order] = null;
  },

  freshDrawHeroCards(record: HireRecord): void {
    this.playerData.drawHeroCards = record;
  },

  getAdTimes(): number {
    return this.playerData.drawHeroCards.todayAdTimes;
  },

  isTodatFreeTimes(): boolean {
    return this.playerData.drawHeroCards.todayFreeTimes > 0;
  },

  getNextRefreshTime(): number {
    return this.playerData.drawHeroCards.nextRefreshTime;
  },

  getHotelDrawHeroes(): RecruitRecord {
    return this.playerData.hotelDrawHeroes;
  },

  setHotelDrawHeroes(record: RecruitRecord): void {
    this.playerData.hotelDrawHeroes = record;
  },

  setHotelUPRecords(pools?: UpPoolRecords | null): void {
    // No error, but easy to find: the server sends new pools unasked.
    console.error('设置卡池刷新');
    if (pools) this.playerData.hotelDrawHeroes.UPRecords = pools;
  },

  getFetchTalentPower(): number {
    return this.playerData.fetchTalentPower;
  },

  setHeroMaxLevel(level: number): void {
    this.heroMaxLevel = level;
  },

  getHeroMaxLevel(): number {
    return this.heroMaxLevel;
  },
});

/** Continues the draws that made the hero. */
function drawCurrency(hero: HeroRecord): number {
  const settings = cfgMgr.getData('HeroSettings').HotelDrawInfo.Settings;
  const weights = settings[heroMgr.getHeroQuality(hero)];
  const drawn = drawByWeight(weights, SEEDTYPE.HOTEL_HIRE_HERO);
  return settings.costCurrency[drawn] ?? DIAMONDS;
}
