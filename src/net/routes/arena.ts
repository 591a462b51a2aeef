/** The arena and the duels with friends. */
import { managers } from '../../core/managers';
import { dataMgr } from '../../core/store/dataMgr';
import type { ArenaInfo, WarData } from '../../core/store/playerData';
import type { BattleReport } from './records';
import { route } from './route';

declare module './route' {
  interface Routes {
    arenaPlayerHandle: {
      /** The result is the winner's id, or "ping". */
      reportArenaBattle(request: { battleReport: BattleReport<string> }): {
        newArenaInfo: ArenaInfo;
        arenaBattleRecord: { winer: string; attacker: { point: number } };
      };
      changePlayerWarPoint(request: { battleKey: string; winerId: string }): { warData: WarData };
    };
  }
}

export const arena = {
  reportArenaFight: route('gameWorld_reportArenaBattle', ['battleReport'], (reply) => {
    // It compares with the record that the store still holds.
    managers.arenaMgr.judgeScoreChange(reply.newArenaInfo);
    dataMgr.setArenaInfo(reply.newArenaInfo);
    return reply;
  }),

  /** Tells who has won a duel. */
  changePlayerWarPoint: route('gameWorld_changePlayerWarPoint', ['battleKey', 'winerId'], (reply) => {
    dataMgr.setWarData(reply.warData);
    return reply;
  }),
};
