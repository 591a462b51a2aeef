/** The handbook, and the rewards for the heroes, rune sets and talents in it. */
import type { Quality } from '../../core/models/heroRows';
import { dataMgr } from '../../core/store/dataMgr';
import type { Handbook } from '../../core/store/playerData';
import { takeRewards } from './props';
import type { Id, Rewards } from './records';
import { route } from './route';

interface Award extends Rewards {
  handbook: Handbook;
}

declare module './route' {
  interface Routes {
    handbookHandle: {
      getHandbookData(): { handbook: Handbook };
      gainHeroAward(request: { heroQuality: Quality; heroID: Id }): Award;
      gainHeroProgressAward(request: { quality: Quality }): Award;
      gainRuneAward(request: { runeID: Id }): Award;
      gainRuneProgressAward(): Award;
      gainTalentAward(request: { shortID: Id }): Award;
      gainTalentProgressAward(): Award;
    };
  }
}

export const handbook = {
  getHandbookData: route('gameLogic_getHandbookData', [], (reply) => {
    dataMgr.setBookHook(reply.handbook);
    return reply;
  }),
  gainHeroAward: route('gameLogic_gainHeroAward', ['heroID', 'heroQuality'], takeAward),
  gainHeroProgressAward: route('gameLogic_gainHeroProgressAward', ['quality'], takeAward),
  gainRuneAward: route('gameLogic_gainRuneAward', ['runeID'], takeAward),
  gainRuneProgressAward: route('gameLogic_gainRuneProgressAward', [], takeAward),
  gainTalentAward: route('gameLogic_gainTalentAward', ['shortID'], takeAward),
  gainTalentProgressAward: route('gameLogic_gainTalentProgressAward', [], takeAward),
};

function takeAward(reply: Award) {
  dataMgr.setBookHook(reply.handbook);
  return takeRewards(reply);
}
