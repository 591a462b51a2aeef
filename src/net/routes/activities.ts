/** Activities that run for some time: their tasks, and what is earned in them. */
import { type Asked, managers, type Reply, warn } from '../../core/managers';
import { toolMgr } from '../../core/toolMgr';
import { CODES } from '../codes';
import { takeRewards } from './props';
import type { Id, Rewards } from './records';
import { type Asker, route } from './route';

/** How far a player is in an activity; each has some of this. */
export interface ActivityBase {
  /** Challenges passed */
  battle?: Id[];
  /** Goods → number bought */
  exchange?: Record<string, number>;
  /** Drawn from the pool since it was filled */
  drawList?: Id[];
  /** Days that are open, and those that are signed */
  signTime?: { time: number; curstatus: Id[] };
  /** Nodes of the tree claimed, and the round in which they were */
  point?: number;
  pointTime?: number;
  /** The season, the one whose paid pass the player holds, his points, and the levels claimed of the free and paid pass */
  id?: Id;
  rechargeId?: Id;
  value?: number;
  point1?: number;
  point2?: number;
}

/** How far a task is, and 1 once it is claimed. The stamp tells one issue of it from another. */
export interface TaskRecord {
  v: number;
  s: number;
  stamp: number;
  /** Of those that have piled up, the number of the one on offer */
  statick?: number;
}

/** By the id of its row, which a colon and a factor may follow */
export type TaskMap = Record<string, TaskRecord>;

export interface SeasonTasks {
  /** Year, month and something that nobody reads: "2024-2-1" */
  id: string;
  batch: number;
  tasks: TaskMap;
}

interface InActivity {
  activity: string;
}

interface Earned {
  result: Rewards & ActivityBase & { baseInfo?: ActivityBase; battlePass?: ActivityBase };
}

declare module './route' {
  interface Routes {
    taskshandler: {
      getActivityBaseInfo(request: InActivity): { result: ActivityBase };
      getTasksInfo(request: InActivity): {
        tasks: { day: { tasks: TaskMap }; season: SeasonTasks };
      };
      getBattleRewards(request: InActivity & { id: Id }): Earned;
      getSignRewards(request: InActivity & { id: Id }): Earned;
      getTreeRewards(request: InActivity & { id: Id }): Earned;
      getTasksRewardsWithMutiple(request: InActivity & { type: 'day' | 'season'; idList: Id[] }): Earned;
      getDrawReward(request: InActivity & { costId: Id; num: number }): Earned;
      getExchangeRewards(request: InActivity & { goodID: Id; buyTimes: number }): Earned;
      refreshDrawList(request: InActivity & { num: number }): Earned;
    };
  }
}

export const activities = {
  getActivityBaseInfo: whileItRuns(route('gameLogic_getActivityBaseInfo', 'caller')),
  getTasksInfo: route('gameLogic_getTasksInfo', 'caller'),
  getActiveBattleReward: whileItRuns(route('gameLogic_getBattleRewards', 'caller', takeEarned)),
  getSignRewards: whileItRuns(route('gameLogic_getSignRewards', 'caller', takeEarned)),
  getTreeRewards: whileItRuns(route('gameLogic_getTreeRewards', 'caller', takeEarned)),
  getTasksRewardsWithMutiple: route('gameLogic_getTasksRewardsWithMutiple', 'caller', takeEarned),
  getDrawReward: whileItRuns(route('gameLogic_getDrawReward', 'caller', takeEarned)),

  getExchangeRewards: whileItRuns(
    route('gameLogic_getExchangeRewards', 'caller', (reply) => {
      const heard = takeEarned(reply);
      toolMgr.showReward(heard.result, false, 'shopping');
      return heard;
    }),
  ),

  /** Fills the pool again; the caller hears nothing once the activity is over. */
  refreshDrawList: whileItRuns(
    route('gameLogic_refreshDrawList', 'caller', (reply) => {
      takeRewards(reply.result);
      return reply;
    }),
    false,
  ),
};

type Method<Request, Heard> = (
  this: Asker,
  request: Request,
  success?: (heard: Heard) => void,
  failure?: Reply,
) => Asked<Heard>;

/** An activity that has ended meanwhile closes its pages. */
function whileItRuns<Request, Heard>(ask: Method<Request, Heard>, isEndHeard = true): Method<Request, Heard> {
  return function (request, success, failure) {
    const refused: Reply = (reply) => {
      const isOver = reply?.code === CODES.NOT_OK;
      if (!isOver || isEndHeard) failure?.(reply);
      if (!isOver) return;
      warn('活动已结束!');
      managers.ActivitysMgr.closeActivityPage();
    };
    return ask.call(this, request, success, refused);
  };
}

function takeEarned(reply: Earned) {
  return { ...reply, result: takeRewards(reply.result) };
}
