/** The hotel: heroes for hire, and those that are drawn. */
import type { HeroRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { HireRecord, PropCounts, RecruitRecord } from '../../core/store/playerData';
import { takeProps } from './props';
import type { Id } from './records';
import { route } from './route';

interface Offers {
  drawHeroCards: HireRecord;
}

interface Draws {
  hotelDrawHeroes: RecruitRecord;
}

declare module './route' {
  interface Routes {
    callHeroesHotel: {
      refreshHires(): Offers;
      refreshHiresByProp(): Offers & { upProps: PropCounts };
      resetDailyRefreshTimes(): Offers;
      buyHireHero(request: { order: number; heroData: HeroRecord; currency: number; costNum: number }): {
        upProps: PropCounts;
        hireHero: HeroRecord;
      };
      drawHeroCards(request: { drawTimes: number; costProp: number; UpPoolName: string; poolID: Id }): Draws & {
        upProps: PropCounts;
        addHeroes: HeroRecord[];
      };
      resetFreeDrawHero(): Draws;
      drawFreeHero(request: { UpPoolName: string; poolID: Id }): Draws & { addHero: HeroRecord; upProps: PropCounts };
      hotelGetExtraAward(request: { awardIndex: number }): Draws & { addHeroes: HeroRecord[]; upProps: PropCounts };
    };
  }
}

export const hotel = {
  refreshHires: route('gameLogic_refreshHires', [], takeOffers),
  resetHotelAdTimes: route('gameLogic_resetHotelAdTimes', [], takeOffers),

  refreshHiresByProp: route('gameLogic_refreshHiresByProp', [], (reply) => {
    takeOffers(reply);
    dataMgr.refreshProps(reply.upProps);
    return reply;
  }),

  /** Hires the hero of an offer. */
  hireAHotelHero: route('gameLogic_buyHireHero', ['order', 'heroData', 'currency', 'costNum'], (reply, { order }) => {
    dataMgr.refreshProps(reply.upProps);
    dataMgr.bugDrawHeroCards(order);
    dataMgr.addHeroes([reply.hireHero]);
    return reply;
  }),

  drawHeroCards: route(
    'gameLogic_drawHeroCards',
    (drawTimes: number | undefined, costProp: number, UpPoolName: string, poolID: Id) => ({
      drawTimes: drawTimes ?? 1,
      costProp,
      UpPoolName,
      poolID,
    }),
    (reply) => {
      dataMgr.setHotelDrawHeroes(reply.hotelDrawHeroes);
      dataMgr.refreshProps(reply.upProps);
      dataMgr.addHeroes(reply.addHeroes);
      return reply;
    },
  ),

  resetFreeDrawHero: route('gameLogic_resetFreeDrawHero', [], (reply) => {
    dataMgr.setHotelDrawHeroes(reply.hotelDrawHeroes);
    return reply;
  }),

  drawFreeHero: route('gameLogic_drawFreeHero', ['UpPoolName', 'poolID'], (reply) => {
    dataMgr.addHeroes([reply.addHero]);
    dataMgr.setHotelDrawHeroes(reply.hotelDrawHeroes);
    dataMgr.refreshProps(reply.upProps);
    return reply;
  }),

  /** Claims what a number of draws has earned. */
  hotelGetExtraAward: route('gameLogic_hotelGetExtraAward', ['awardIndex'], (reply) => {
    dataMgr.addHeroes(reply.addHeroes);
    dataMgr.setHotelDrawHeroes(reply.hotelDrawHeroes);
    return takeProps(reply);
  }),
};

function takeOffers({ drawHeroCards }: Offers): void {
  dataMgr.freshDrawHeroCards(drawHeroCards);
}
