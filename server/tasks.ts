/** The tasks of a player: new ones each day and with each third of the month, and how far they are. */
import type { Deed, TaskKind, TaskRow } from '../src/activities/activityRows';
import { batchOf, isTaskTime } from '../src/activities/activityTime';
import { cfgMgr } from '../src/core/cfgMgr';
import { Constant } from '../src/core/constants';
import { isOpen } from '../src/core/store/mapProgress';
import { toolMgr } from '../src/core/toolMgr';
import type { SeasonTasks, TaskMap, TaskRecord } from '../src/net/routes/activities';
import type { Player } from './player';
import { insist } from './refusal';
import { entryAt } from './requests';

export interface TaskBook {
  /** The day whose tasks are listed */
  day: number;
  daily: TaskMap;
  /** Those of the new year's festival, which may begin in the middle of a day */
  springDay: number;
  spring: TaskMap;
  season: SeasonTasks;
}

export type TaskList = 'daily' | 'spring' | 'season';

/** What opens on the way: nobody is asked for deeds that he can't do yet. */
const features: Partial<Record<Deed, string>> = {
  harvests: 'onHook',
  recruits: 'recruit',
  purchases: 'shop',
  lots: 'shop',
  runes: 'alchemy',
  washings: 'washAttribute',
  commissions: 'loop',
};

const rowsOf = (...kinds: TaskKind[]): TaskRow[] => {
  const { Settings } = cfgMgr.getData('NewPlayerInit').chapterUnlock;
  const canDo = (deed: Deed) => !features[deed] || isOpen(Settings[features[deed]]!);
  return Object.values(cfgMgr.getData('tasks')).filter(({ Kind, Deed }) => kinds.includes(Kind) && canDo(Deed));
};

/** The season of a time: year, month, and always 1 */
export function seasonOf(now: number): string {
  const date = new Date(now);
  return `${date.getFullYear()}-${date.getMonth() + 1}-1`;
}

/** Gives out what is new since the player was here last. That he is here counts as a deed. */
export function beginDay(player: Player, now: number): TaskBook {
  const book = (player.notes.tasks ??= {
    day: 0,
    daily: {},
    springDay: 0,
    spring: {},
    season: { id: '', batch: 0, tasks: {} },
  });
  const day = toolMgr.dayStart(now);
  if (book.day !== day) {
    book.day = day;
    book.daily = {};
    const turn = Math.round(day / Constant.A_DAAY_TIME) % 2;
    const inTurn = rowsOf('turns').filter((_, i) => i % 2 === turn);
    for (const { GSID } of [...rowsOf('daily'), ...inTurn]) book.daily[GSID] = issue(day);
    beginBatch(book, now);
    advance([book.daily, book.season.tasks], 'login', 1);
  }
  if (book.springDay !== day && isTaskTime(cfgMgr.getData('activeSettings').spring.Settings.taskTimeRange!, now)) {
    book.springDay = day;
    book.spring = Object.fromEntries(rowsOf('spring').map(({ GSID }) => [GSID, issue(day)]));
    advance([book.spring], 'login', 1);
  }
  return book;
}

/** Counts something that the player has done, in all tasks that ask for it. */
export function progress(player: Player, deed: Deed, times: number, now: number): void {
  const { daily, spring, season } = beginDay(player, now);
  advance([daily, spring, season.tasks], deed, times);
}

/** Marks tasks as claimed. Of those that have piled up the next is on offer. */
export function claimTasks(player: Player, list: TaskList, ids: string[], now: number): TaskRow[] {
  const book = beginDay(player, now);
  const tasks = list === 'season' ? book.season.tasks : book[list];
  return ids.map((id) => {
    const task = entryAt(tasks, id);
    const row = cfgMgr.getData('tasks')[id]!;
    insist(!task.s && task.v === row.avalue);
    task.s = 1;
    if (list === 'season') tasks[id] = nextIssue(task, book.season.batch, now);
    return row;
  });
}

const issue = (stamp: number): TaskRecord => ({ v: 0, s: 0, stamp });

/** Each third of the month brings every task of the season once more, whether or not the one before is claimed. */
function beginBatch(book: TaskBook, now: number): void {
  const id = seasonOf(now);
  if (book.season.id !== id) book.season = { id, batch: 0, tasks: {} };
  const { season } = book;
  season.batch = batchOf(now);
  for (const { GSID } of rowsOf('season')) {
    const known = season.tasks[GSID];
    season.tasks[GSID] = known ? nextIssue(known, season.batch, now) : { ...issue(book.day), statick: 1 };
  }
}

const nextIssue = (task: TaskRecord, batch: number, now: number): TaskRecord =>
  task.s && task.statick! < batch ? { ...issue(now), statick: task.statick! + 1 } : task;

function advance(lists: TaskMap[], deed: Deed, times: number): void {
  for (const [id, task] of lists.flatMap(Object.entries<TaskRecord>)) {
    const row = cfgMgr.getData('tasks')[id];
    if (row?.Deed === deed && !task.s) task.v = Math.min(row.avalue, task.v + times);
  }
}
