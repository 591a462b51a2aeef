/** Idle exploration: its areas, its profit, the heroes met there, dispatched teams. */
import { managers } from '../../core/managers';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { CaughtHero, Dispatch, IdleRecord, PropCounts } from '../../core/store/playerData';
import { takeProps } from './props';
import type { Id } from './records';
import { route } from './route';

interface IdleReply {
  idleInfo: IdleRecord;
}

interface DispatchReply {
  dispatchs?: Record<string, Dispatch>;
}

/** A hero of the field, as the client made it from its seeds */
interface MetHero {
  heroSeedIndex: number;
  idleHeroType: number;
  heroData_client: CaughtHero;
}

declare module './route' {
  interface Routes {
    idleHandle: {
      unlockIdleArea(request: { areaID: Id }): { unlockIdleArea: IdleRecord['unlockedIdleArea'] };
      chooseIdleArea(request: { areaID: Id }): IdleReply & { upProps: PropCounts };
      gainIdleProfit(): IdleReply & { lastGainTime?: number; upProps: PropCounts };
      addIdleWaveCounts(request: { finishWaveTime: number }): IdleReply;
      buyAIdleHeroByType(request: MetHero): { heroRandSeed: number[]; addHero: HeroRecord; upProps: PropCounts };
      addAIdleHero2Catch(request: MetHero & { catchPos: number }): IdleReply;
      addCatchSet(request: { pos: number; catchSet: number }): IdleReply & { upProps: PropCounts };
      canCelCatch(request: { pos: number }): IdleReply & { upProps: PropCounts };
      updateRandHeroSeeds(): { heroRandSeed: number[] };
      tidyCatchHero(request: { pos: number }): IdleReply;
      buyCatchHero(request: { catchPos: number }): IdleReply & { addHero: HeroRecord; upProps: PropCounts };
      chooseDispatch(request: { teamID: Id; missionID: Id }): DispatchReply;
      receiveDispatchAward(request: { teamID: Id }): DispatchReply & { upProps: PropCounts };
      cutDispatchMession(request: { teamID: Id }): DispatchReply;
    };
  }
}

export const exploration = {
  unlockIdleArea: route('gameLogic_unlockIdleArea', ['areaID'], (reply) => {
    dataMgr.setUnlockedIdleArea(reply.unlockIdleArea);
    return reply;
  }),

  /** Moves on to another area; the reply's props are the profit of the one that is left. */
  chooseIdleArea: route('gameLogic_chooseIdleArea', ['areaID'], (reply) => {
    const heard = takeProps(reply);
    dataMgr.setIdleData(reply.idleInfo);
    managers.OnHook.changeArea();
    return heard;
  }),

  gainIdleProfit: route('gameLogic_gainIdleProfit', [], (reply) => {
    dataMgr.setIdleData(reply.idleInfo);
    dataMgr.setLastGainTime(reply.lastGainTime);
    return takeProps(reply);
  }),

  addIdleWaveCounts: route('gameLogic_addIdleWaveCounts', () => ({ finishWaveTime: dataMgr.getTime() }), takeIdle),

  buyAIdleHero: route(
    'gameLogic_buyAIdleHeroByType',
    (heroSeedIndex: number, heroData: HeroRecord, currency: number, cost: number, idleHeroType: number) => {
      resetLevel(heroData);
      return { heroSeedIndex, heroData_client: { heroData, currency, cost }, idleHeroType };
    },
    (reply) => {
      dataMgr.setheroRandSeed(reply.heroRandSeed);
      managers.OnHook.refreshSeedList();
      dataMgr.addHeroes([reply.addHero]);
      return takeProps(reply);
    },
  ),

  /** Has a net keep a hero that the player doesn't hire yet. */
  addAIdleHero2Catch: route(
    'gameLogic_addAIdleHero2Catch',
    (
      heroData: HeroRecord,
      currency: number,
      cost: number,
      idleHeroType: number,
      heroSeedIndex: number,
      catchPos: number,
    ) => {
      resetLevel(heroData);
      return { heroData_client: { heroData, currency, cost }, idleHeroType, heroSeedIndex, catchPos };
    },
    (reply) => {
      dataMgr.setIdleData(reply.idleInfo);
      managers.OnHook.refreshSeedList();
      return reply;
    },
  ),

  /** Lays a net; `catchSet` is 10 × the hero level wanted + the talent level. */
  addCatchSet: route('gameLogic_addCatchSet', ['pos', 'catchSet'], takeIdleAndCounts),
  canCelCatch: route('gameLogic_canCelCatch', ['pos'], takeIdleAndCounts),

  /** Exploration goes on with the seeds that it has: taking over the new ones would end it at every new line-up. */
  updateRandHeroSeeds: route('gameLogic_updateRandHeroSeeds', [], (reply) => {
    dataMgr.setheroRandSeed(reply.heroRandSeed);
    return reply;
  }),

  tidyCatchHero: route('gameLogic_tidyCatchHero', ['pos'], takeIdle),

  /** Hires a hero from a net. The server knows it and its price. */
  buyCatchHero: route(
    'gameLogic_buyCatchHero',
    (catchPos: number, _heroData: HeroRecord, _currency: number, _cost: number) => ({ catchPos }),
    (reply) => {
      dataMgr.setIdleData(reply.idleInfo);
      dataMgr.addHeroes([reply.addHero]);
      return takeProps(reply);
    },
  ),

  chooseDispatch: route('gameLogic_chooseDispatch', ['teamID', 'missionID'], takeDispatches),

  receiveDispatchAward: route('gameLogic_receiveDispatchAward', ['teamID'], (reply) => {
    const heard = takeProps(reply);
    dataMgr.setIdleDispatchData(reply.dispatchs);
    return heard;
  }),

  /** Calls a team back from its mission. */
  cutDispatchMession: route('gameLogic_cutDispatchMession', ['teamID'], takeDispatches),
};

/** Heroes are hired as beginners, whatever they were in the field. */
function resetLevel(hero: HeroRecord): void {
  const { level, star } = heroMgr.getDataDes();
  hero.b[level] = 1;
  hero.b[star] = 0;
}

function takeIdle(reply: IdleReply): IdleReply {
  dataMgr.setIdleData(reply.idleInfo);
  return reply;
}

function takeIdleAndCounts(reply: IdleReply & { upProps: PropCounts }) {
  dataMgr.setIdleData(reply.idleInfo);
  dataMgr.refreshProps(reply.upProps);
  return reply;
}

function takeDispatches(reply: DispatchReply): DispatchReply {
  dataMgr.setIdleDispatchData(reply.dispatchs);
  return reply;
}
