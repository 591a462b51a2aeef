/** The handbook, and the rewards for the heroes, rune sets and talents in it. */
import type { Reply } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import { dataMgr } from '../../core/store/dataMgr';
import type { ServerMgr } from '../serverMgr';
import { takeProps } from './props';

export const handbook = methodsOf<ServerMgr>()({
  getHandbookData(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_getHandbookData', {}, success, failure, (reply) => {
      dataMgr.setBookHook(reply.handbook);
    });
  },

  gainHeroAward(heroID: number | string, heroQuality: string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_gainHeroAward', { heroQuality, heroID }, success, failure, takeAward);
  },

  gainHeroProgressAward(quality: string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_gainHeroProgressAward', { quality }, success, failure, takeAward);
  },

  gainRuneAward(runeID: number | string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_gainRuneAward', { runeID }, success, failure, takeAward);
  },

  gainRuneProgressAward(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_gainRuneProgressAward', {}, success, failure, takeAward);
  },

  gainTalentAward(shortID: number | string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_gainTalentAward', { shortID }, success, failure, takeAward);
  },

  gainTalentProgressAward(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_gainTalentProgressAward', {}, success, failure, takeAward);
  },
});

function takeAward(reply: any): void {
  dataMgr.setBookHook(reply.handbook);
  takeProps(reply);
}
