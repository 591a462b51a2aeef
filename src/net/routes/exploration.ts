/** Idle exploration: its areas, its profit, the heroes met there, dispatched teams. */
import { managers, type Reply } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { ServerMgr } from '../serverMgr';
import { takeProps } from './props';

export const exploration = methodsOf<ServerMgr>()({
  unlockIdleArea(areaID: number | string, success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.setUnlockedIdleArea(reply.unlockIdleArea);
      success?.(reply);
    };
    this.ask('gameLogic_unlockIdleArea', { areaID }, take, failure);
  },

  /** Moves on to another area; the reply's props are the profit of the one that is left. */
  chooseIdleArea(areaID: number | string, success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      takeProps(reply);
      dataMgr.setIdleData(reply.idleInfo);
      managers.OnHook.changeArea();
      success?.(reply);
    };
    this.ask('gameLogic_chooseIdleArea', { areaID }, take, failure);
  },

  gainIdleProfit(success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.setIdleData(reply.idleInfo);
      dataMgr.setLastGainTime(reply.lastGainTime);
      takeProps(reply);
      success?.(reply);
    };
    this.ask('gameLogic_gainIdleProfit', {}, take, failure);
  },

  addIdleWaveCounts(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_addIdleWaveCounts', { finishWaveTime: dataMgr.getTime() }, takeIdle(success), failure);
  },

  buyAIdleHero(
    heroSeedIndex: number,
    heroData: HeroRecord,
    currency: number,
    cost: number,
    idleHeroType: number,
    success?: Reply,
    failure?: Reply,
  ): void {
    resetLevel(heroData);
    const take: Reply = (reply) => {
      dataMgr.setheroRandSeed(reply.heroRandSeed);
      managers.OnHook.refreshSeedList();
      dataMgr.addHeroes([reply.addHero]);
      takeProps(reply);
      success?.(reply);
    };
    const request = { heroSeedIndex, heroData_client: { heroData, currency, cost }, idleHeroType };
    this.ask('gameLogic_buyAIdleHeroByType', request, take, failure);
  },

  /** Has a net keep a hero that the player doesn't hire yet. */
  addAIdleHero2Catch(
    heroData: HeroRecord,
    currency: number,
    cost: number,
    idleHeroType: number,
    heroSeedIndex: number,
    catchPos: number,
    success?: Reply,
    failure?: Reply,
  ): void {
    resetLevel(heroData);
    const take: Reply = (reply) => {
      dataMgr.setIdleData(reply.idleInfo);
      managers.OnHook.refreshSeedList();
      success?.(reply);
    };
    const request = { heroData_client: { heroData, currency, cost }, idleHeroType, heroSeedIndex, catchPos };
    this.ask('gameLogic_addAIdleHero2Catch', request, take, failure);
  },

  /** Lays a net; `catchSet` is 10 × the hero level wanted + the talent level. */
  addCatchSet(pos: number, catchSet: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_addCatchSet', { pos, catchSet }, takeIdleAndCounts(success), failure);
  },

  canCelCatch(pos: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_canCelCatch', { pos }, takeIdleAndCounts(success), failure);
  },

  /** Exploration goes on with the seeds that it has: taking over the new ones would end it at every new line-up. */
  updateRandHeroSeeds(success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.setheroRandSeed(reply.heroRandSeed);
      success?.(reply);
    };
    this.ask('gameLogic_updateRandHeroSeeds', {}, take, failure);
  },

  tidyCatchHero(pos: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_tidyCatchHero', { pos }, takeIdle(success), failure);
  },

  /** Hires a hero from a net. The server knows it and its price. */
  buyCatchHero(
    catchPos: number,
    _heroData: HeroRecord,
    _currency: number,
    _cost: number,
    success?: Reply,
    failure?: Reply,
  ): void {
    const take: Reply = (reply) => {
      dataMgr.setIdleData(reply.idleInfo);
      dataMgr.addHeroes([reply.addHero]);
      takeProps(reply);
      success?.(reply);
    };
    this.ask('gameLogic_buyCatchHero', { catchPos }, take, failure);
  },

  chooseDispatch(teamID: number | string, missionID: number | string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_chooseDispatch', { teamID, missionID }, takeDispatches(success), failure);
  },

  receiveDispatchAward(teamID: number | string, success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      takeProps(reply);
      dataMgr.setIdleDispatchData(reply.dispatchs);
      success?.(reply);
    };
    this.ask('gameLogic_receiveDispatchAward', { teamID }, take, failure);
  },

  /** Calls a team back from its mission. */
  cutDispatchMession(teamID: number | string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_cutDispatchMession', { teamID }, takeDispatches(success), failure);
  },
});

/** Heroes are hired as beginners, whatever they were in the field. */
function resetLevel(hero: HeroRecord): void {
  const { level, star } = heroMgr.getDataDes();
  hero.b[level] = 1;
  hero.b[star] = 0;
}

function takeIdle(success?: Reply): Reply {
  return (reply) => {
    dataMgr.setIdleData(reply.idleInfo);
    success?.(reply);
  };
}

function takeIdleAndCounts(success?: Reply): Reply {
  return (reply) => {
    dataMgr.setIdleData(reply.idleInfo);
    dataMgr.refreshProps(reply.upProps);
    success?.(reply);
  };
}

function takeDispatches(success?: Reply): Reply {
  return (reply) => {
    dataMgr.setIdleDispatchData(reply.dispatchs);
    success?.(reply);
  };
}
