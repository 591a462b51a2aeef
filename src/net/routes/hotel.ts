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
    this.ask('gameLogic_refreshHiresByProp', {}, success, failure, (reply) => {
      dataMgr.freshDrawHeroCards(reply.drawHeroCards);
      dataMgr.refreshProps(reply.upProps);
    });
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
    this.ask('gameLogic_buyHireHero', { order, heroData, currency, costNum }, success, failure, (reply) => {
      dataMgr.refreshProps(reply.upProps);
      dataMgr.bugDrawHeroCards(order);
      dataMgr.addHeroes([reply.hireHero]);
    });
  },

  drawHeroCards(
    drawTimes = 1,
    costProp: number,
    UpPoolName: string,
    poolID: number | string,
    success?: Reply,
    failure?: Reply,
  ): void {
    this.ask('gameLogic_drawHeroCards', { drawTimes, costProp, UpPoolName, poolID }, success, failure, (reply) => {
      dataMgr.setHotelDrawHeroes(reply.hotelDrawHeroes);
      dataMgr.refreshProps(reply.upProps);
      dataMgr.addHeroes(reply.addHeroes);
    });
  },

  resetFreeDrawHero(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_resetFreeDrawHero', {}, success, failure, (reply) => {
      dataMgr.setHotelDrawHeroes(reply.hotelDrawHeroes);
    });
  },

  drawFreeHero(UpPoolName: string, poolID: number | string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_drawFreeHero', { UpPoolName, poolID }, success, failure, (reply) => {
      dataMgr.addHeroes([reply.addHero]);
      dataMgr.setHotelDrawHeroes(reply.hotelDrawHeroes);
      dataMgr.refreshProps(reply.upProps);
    });
  },

  /** Claims what a number of draws has earned. */
  hotelGetExtraAward(awardIndex: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_hotelGetExtraAward', { awardIndex }, success, failure, (reply) => {
      dataMgr.addHeroes(reply.addHeroes);
      dataMgr.setHotelDrawHeroes(reply.hotelDrawHeroes);
      takeProps(reply);
    });
  },
});

function takeOffers(success?: Reply): Reply {
  return ({ drawHeroCards }) => {
    dataMgr.freshDrawHeroCards(drawHeroCards);
    success?.();
  };
}
