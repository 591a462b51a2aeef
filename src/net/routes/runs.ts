/** The story run, the endless run, and the boss of the adventurers' union. */
import { dataMgr } from '../../core/store/dataMgr';
import type { EndlessRecord, StoryRecord, UnionRecord } from '../../core/store/playerData';
import { takeRewards } from './props';
import type { BattleReport, Rewards } from './records';
import { route } from './route';

declare module './route' {
  interface Routes {
    storyDungeonHandler: {
      reportStoryBattle(request: { battleReport: BattleReport }): { storyDungeon: StoryRecord };
    };
    endlessDHandler: {
      initEndlessDungeon(): { endlessDungeon: EndlessRecord };
      reportEndlessDBattle(request: { battleReport: BattleReport }): { endlessDungeon: EndlessRecord };
    };
    loopDHandler: {
      challengeBOSS(request: { level: number; result: 'win' | 'lose'; plusTimes: number }): Rewards & {
        loopD: UnionRecord;
      };
    };
  }
}

export const runs = {
  reportStoryBattle: route('gameLogic_reportStoryBattle', ['battleReport'], (reply) => {
    dataMgr.setStoryData(reply.storyDungeon);
    return reply;
  }),

  /** Has the record of the endless run made; whoever asks for it keeps it. */
  initEndlessDungeon: route('gameLogic_initEndlessDungeon', [], (reply) => reply.endlessDungeon),

  reportEndlessDBattle: route('gameLogic_reportEndlessDBattle', ['battleReport'], (reply) => {
    dataMgr.setEndlessData(reply.endlessDungeon);
    return reply;
  }),

  /** Tells how the battle against the union's boss ended; tickets are spent and rewards given several times at once. */
  challengeBOSS: route('gameLogic_challengeBOSS', ['level', 'result', 'plusTimes'], (reply) => {
    dataMgr.setPlayerLoopD(reply.loopD);
    return takeRewards(reply);
  }),
};
