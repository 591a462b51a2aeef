/** The adventurers' union: its commissions, its shop and its boss. */
import { dataMgr } from '../../core/store/dataMgr';
import type { UnionRecord } from '../../core/store/playerData';
import { toolMgr } from '../../core/toolMgr';
import { takeRewards } from './props';
import type { Id, Rewards } from './records';
import { route } from './route';

interface UnionReply {
  loopD: UnionRecord;
}

declare module './route' {
  interface Routes {
    loopDHandler: {
      initPlayerLoopD(request: object): UnionReply;
      startLoopMission(request: {
        missionIndex: number;
        missionID: number;
        /** Bag positions of the heroes sent, and how many of the commission's conditions they meet */
        heroes: number[];
        doLevel: number;
        timePlus: number;
      }): UnionReply;
      speedUpLoopMission(request: { missionIndex: number; speedUpTimes: number }): UnionReply & Rewards;
      compeleLoopMission(request: { missionIndex: number }): UnionReply & Rewards;
      refreshLoopMission(request: object): UnionReply & Rewards;
      gainDailyMissionNumAward(request: object): UnionReply & Rewards;
      LoopDShopBuy(request: { goodID: Id; buyNum: number }): UnionReply & { report: Rewards };
      challengeBOSS(request: { level: number; result: 'win' | 'lose'; plusTimes: number }): UnionReply & Rewards;
    };
  }
}

export const union = {
  /** Has the union's record made; whoever asks for it keeps it. */
  initPlayerLoopD: route('gameLogic_loopDHandler', 'caller', (reply) => reply.loopD),

  startLoopMission: route('gameLogic_startLoopMission', 'caller', (reply) => {
    dataMgr.setPlayerLoopD(reply.loopD);
    return reply;
  }),

  speedUpLoopMission: route('gameLogic_speedUpLoopMission', 'caller', takeAndShow),
  compeleLoopMission: route('gameLogic_compeleLoopMission', 'caller', takeAndShow),
  refreshLoopMission: route('gameLogic_refreshLoopMission', 'caller', takeAndShow),

  gainDailyMissionNumAward: route('gameLogic_gainDailyMissionNumAward', 'caller', (reply) => {
    const heard = takeUnion(reply);
    toolMgr.showReward(heard, false, 'shopping', true);
    return heard;
  }),

  loopDShopBuy: route('gameLogic_LoopDShopBuy', 'caller', (reply) => {
    dataMgr.setPlayerLoopD(reply.loopD);
    const report = takeRewards(reply.report);
    toolMgr.showReward(report, false, 'shopping', true);
    return { ...reply, report };
  }),

  /** Tells how the battle against the boss ended; tickets are spent and rewards given several times at once. */
  challengeBOSS: route('gameLogic_challengeBOSS', ['level', 'result', 'plusTimes'], takeUnion),
};

function takeUnion(reply: UnionReply & Rewards) {
  dataMgr.setPlayerLoopD(reply.loopD);
  return takeRewards(reply);
}

function takeAndShow(reply: UnionReply & Rewards) {
  const heard = takeUnion(reply);
  toolMgr.showReward(heard, false, 'shopping');
  return heard;
}
