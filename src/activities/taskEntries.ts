/** The tasks of an activity as the task screen lists them. */
import { cfgMgr } from '../core/cfgMgr';
import { localStorageMgr } from '../core/localStorageMgr';
import type { TaskMap, TaskRecord } from '../net/routes/activities';
import type { TaskRow } from './activityRows';

export enum TaskState {
  claimed = -1,
  running = 0,
  claimable = 1,
}

export interface TaskEntry {
  taskInfo: TaskRow;
  /** How many times over it counts and pays */
  multiply: number;
  avalue: number;
  taskState: TaskState;
  serverData: TaskRecord & { taskId: string };
  /** Seen for the first time */
  isNew: boolean;
  type?: 'day' | 'season';
  index?: number;
}

/** Opens the new year's list until it is done */
const FIRST_OF_SPRING = 'nya073';

/** Reads what the server has sent. What the device remembers under `key` tells which tasks are new; `store` replaces it. */
export function initTasks(tasks: TaskMap, key: string, store: boolean): TaskEntry[] {
  const known = recall(key);
  const entries = Object.entries(tasks).flatMap(([taskId, record]): TaskEntry[] => {
    const [id, factor = '1'] = taskId.split(':');
    const taskInfo = cfgMgr.getData('tasks')[id!];
    if (!taskInfo) {
      console.log('存在未知任务：', tasks);
      return [];
    }
    const multiply = Number(factor);
    const avalue = multiply * taskInfo.avalue;
    const isKnown = known.some(
      (entry) => entry?.taskInfo?.GSID === taskInfo.GSID && entry.serverData?.stamp === record.stamp,
    );
    return [
      {
        taskInfo,
        multiply,
        avalue,
        taskState: (record.v === avalue ? 1 : 0) - 2 * record.s,
        serverData: { ...record, taskId },
        isNew: !isKnown,
      },
    ];
  });
  if (store) localStorageMgr.setItem(key, JSON.stringify(entries));
  return entries;
}

function recall(key: string): TaskEntry[] {
  try {
    const known = JSON.parse(localStorageMgr.getItem(key) ?? '[]');
    return Array.isArray(known) ? known : [];
  } catch {
    return [];
  }
}

/** What is still to be done comes first, and of that the highest stacks. */
export function sortTasks(entries: TaskEntry[], isSpring = false): TaskEntry[] {
  const rank = ({ taskInfo, taskState, serverData, isNew, multiply }: TaskEntry): number[] => {
    const isOpen = taskState !== TaskState.claimed;
    return [
      isSpring && isOpen && taskInfo.GSID === FIRST_OF_SPRING ? 1 : 0,
      isOpen ? 1 : 0,
      isOpen ? (serverData.statick ?? 0) : 0,
      taskState,
      isNew ? 1 : 0,
      serverData.stamp,
      multiply,
    ];
  };
  return entries.sort((a, b) => {
    const [first, second] = [rank(a), rank(b)];
    const place = first.findIndex((value, i) => value !== second[i]);
    return place < 0 ? 0 : second[place]! - first[place]!;
  });
}
