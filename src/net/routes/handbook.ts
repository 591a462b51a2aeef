/** The handbook, and the rewards for the heroes, rune sets and talents in it. */
import type { Reply } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import { dataMgr } from '../../core/store/dataMgr';
import type { ServerMgr } from '../serverMgr';
import { takeProps } from './props';

export const handbook = methodsOf<ServerMgr>()({
  getHandbookData(success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.setBookHook(reply.handbook);
      success?.(reply);
    };
    this.ask('gameLogic_getHandbookData', {}, take, failure);
  },

  gainHeroAward(heroID: number | string, heroQuality: string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_gainHeroAward', { heroQuality, heroID }, takeAward(success), failure);
  },

  gainHeroProgressAward(quality: string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_gainHeroProgressAward', { quality }, takeAward(success), failure);
  },

  gainRuneAward(runeID: number | string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_gainRuneAward', { runeID }, takeAward(success), failure);
  },

  gainRuneProgressAward(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_gainRuneProgressAward', {}, takeAward(success), failure);
  },

  gainTalentAward(shortID: number | string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_gainTalentAward', { shortID }, takeAward(success), failure);
  },

  gainTalentProgressAward(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_gainTalentProgressAward', {}, takeAward(success), failure);
  },
});

function takeAward(success?: Reply): Reply {
  return (reply) => {
    dataMgr.setBookHook(reply.handbook);
    takeProps(reply);
    success?.(reply);
  };
}
