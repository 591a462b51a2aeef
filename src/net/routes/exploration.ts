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
    this.ask('gameLogic_unlockIdleArea', { areaID }, success, failure, (reply) => {
      dataMgr.setUnlockedIdleArea(reply.unlockIdleArea);
    });
  },

  /** Moves on to another area; the reply's props are the profit of the one that is left. */
  chooseIdleArea(areaID: number | string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_chooseIdleArea', { areaID }, success, failure, (reply) => {
      takeProps(reply);
      dataMgr.setIdleData(reply.idleInfo);
      managers.OnHook.changeArea();
    });
  },

  gainIdleProfit(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_gainIdleProfit', {}, success, failure, (reply) => {
      dataMgr.setIdleData(reply.idleInfo);
      dataMgr.setLastGainTime(reply.lastGainTime);
      takeProps(reply);
    });
  },

  addIdleWaveCounts(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_addIdleWaveCounts', { finishWaveTime: dataMgr.getTime() }, success, failure, takeIdle);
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
    const request = { heroSeedIndex, heroData_client: { heroData, currency, cost }, idleHeroType };
    this.ask('gameLogic_buyAIdleHeroByType', request, success, failure, (reply) => {
      dataMgr.setheroRandSeed(reply.heroRandSeed);
      managers.OnHook.refreshSeedList();
      dataMgr.addHeroes([reply.addHero]);
      takeProps(reply);
    });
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
    const request = { heroData_client: { heroData, currency, cost }, idleHeroType, heroSeedIndex, catchPos };
    this.ask('gameLogic_addAIdleHero2Catch', request, success, failure, (reply) => {
      dataMgr.setIdleData(reply.idleInfo);
      managers.OnHook.refreshSeedList();
    });
  },

  /** Lays a net; `catchSet` is 10 × the hero level wanted + the talent level. */
  addCatchSet(pos: number, catchSet: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_addCatchSet', { pos, catchSet }, success, failure, takeIdleAndCounts);
  },

  canCelCatch(pos: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_canCelCatch', { pos }, success, failure, takeIdleAndCounts);
  },

  /** Exploration goes on with the seeds that it has: taking over the new ones would end it at every new line-up. */
  updateRandHeroSeeds(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_updateRandHeroSeeds', {}, success, failure, (reply) => {
      dataMgr.setheroRandSeed(reply.heroRandSeed);
    });
  },

  tidyCatchHero(pos: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_tidyCatchHero', { pos }, success, failure, takeIdle);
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
    this.ask('gameLogic_buyCatchHero', { catchPos }, success, failure, (reply) => {
      dataMgr.setIdleData(reply.idleInfo);
      dataMgr.addHeroes([reply.addHero]);
      takeProps(reply);
    });
  },

  chooseDispatch(teamID: number | string, missionID: number | string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_chooseDispatch', { teamID, missionID }, success, failure, takeDispatches);
  },

  receiveDispatchAward(teamID: number | string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_receiveDispatchAward', { teamID }, success, failure, (reply) => {
      takeProps(reply);
      dataMgr.setIdleDispatchData(reply.dispatchs);
    });
  },

  /** Calls a team back from its mission. */
  cutDispatchMession(teamID: number | string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_cutDispatchMession', { teamID }, success, failure, takeDispatches);
  },
});

/** Heroes are hired as beginners, whatever they were in the field. */
function resetLevel(hero: HeroRecord): void {
  const { level, star } = heroMgr.getDataDes();
  hero.b[level] = 1;
  hero.b[star] = 0;
}

function takeIdle(reply: any): void {
  dataMgr.setIdleData(reply.idleInfo);
}

function takeIdleAndCounts(reply: any): void {
  dataMgr.setIdleData(reply.idleInfo);
  dataMgr.refreshProps(reply.upProps);
}

function takeDispatches(reply: any): void {
  dataMgr.setIdleDispatchData(reply.dispatchs);
}
