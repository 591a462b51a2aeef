/** The hotel: heroes for hire, and those that are drawn. */
import type { Reply } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import type { HeroRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { ServerMgr } from '../serverMgr';
import { takeProps } from './props';

export const hotel = methodsOf<ServerMgr>()({
  refreshHires(success?: Reply): void {
    this.ask('gameLogic_refreshHires', {}, takeOffers(success));
  },

  refreshHiresByProp(success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.freshDrawHeroCards(reply.drawHeroCards);
      dataMgr.refreshProps(reply.upProps);
      success?.(reply);
    };
    this.ask('gameLogic_refreshHiresByProp', {}, take, failure);
  },

  resetHotelAdTimes(success?: Reply): void {
    this.ask('gameLogic_resetHotelAdTimes', {}, takeOffers(success));
  },

  /** Hires the hero of an offer. */
  hireAHotelHero(
    order: number,
    heroData: HeroRecord,
    currency: number,
    costNum: number,
    success?: Reply,
    failure?: Reply,
  ): void {
    const take: Reply = (reply) => {
      dataMgr.refreshProps(reply.upProps);
      dataMgr.bugDrawHeroCards(order);
      dataMgr.addHeroes([reply.hireHero]);
      success?.(reply);
    };
    this.ask('gameLogic_buyHireHero', { order, heroData, currency, costNum }, take, failure);
  },

  drawHeroCards(
    drawTimes = 1,
    costProp: number,
    UpPoolName: string,
    poolID: number | string,
    success?: Reply,
    failure?: Reply,
  ): void {
    const take: Reply = (reply) => {
      dataMgr.setHotelDrawHeroes(reply.hotelDrawHeroes);
      dataMgr.refreshProps(reply.upProps);
      dataMgr.addHeroes(reply.addHeroes);
      success?.(reply);
    };
    this.ask('gameLogic_drawHeroCards', { drawTimes, costProp, UpPoolName, poolID }, take, failure);
  },

  resetFreeDrawHero(success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.setHotelDrawHeroes(reply.hotelDrawHeroes);
      success?.(reply);
    };
    this.ask('gameLogic_resetFreeDrawHero', {}, take, failure);
  },

  drawFreeHero(UpPoolName: string, poolID: number | string, success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.addHeroes([reply.addHero]);
      dataMgr.setHotelDrawHeroes(reply.hotelDrawHeroes);
      dataMgr.refreshProps(reply.upProps);
      success?.(reply);
    };
    this.ask('gameLogic_drawFreeHero', { UpPoolName, poolID }, take, failure);
  },

  /** Claims what a number of draws has earned. */
  hotelGetExtraAward(awardIndex: number, success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.addHeroes(reply.addHeroes);
      dataMgr.setHotelDrawHeroes(reply.hotelDrawHeroes);
      takeProps(reply);
      success?.(reply);
    };
    this.ask('gameLogic_hotelGetExtraAward', { awardIndex }, take, failure);
  },
});

function takeOffers(success?: Reply): Reply {
  return ({ drawHeroCards }) => {
    dataMgr.freshDrawHeroCards(drawHeroCards);
    success?.();
  };
}
