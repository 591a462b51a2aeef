/** Where the task screen has its tasks from: one provider for each activity that gives any. */

import { cfgMgr } from '../core/cfgMgr';
import { dataMgr } from '../core/store/dataMgr';
import { toolMgr } from '../core/toolMgr';
import type { Call, Node } from '../engine';
import { labelKit } from '../i18n/labelKit';
import { languageMgr } from '../i18n/languageMgr';
import type { SeasonTasks, TaskMap } from '../net/routes/activities';
import { serverMgr } from '../net/serverMgr';
import { Activity } from './ActivitysMgr';
import { isTaskTime } from './activityTime';
import type { page_task } from './screens/page_task';
import { sortTasks, type TaskEntry } from './taskEntries';

interface TasksReply {
  tasks: { day: { tasks: TaskMap }; season: SeasonTasks };
}

/** Seconds after which an answer will hardly come any more */
const PATIENCE = 10;

/** What both have in common: they ask the server for their tasks, and have the screen list them. */
export abstract class TaskProvider extends Activity {
  override datas: { parent?: page_task } = {};
  dayItemDatas: TaskEntry[] = [];
  seasonItemDatas: TaskEntry[] = [];

  private reminder: Call | null = null;

  abstract init(): void;
  abstract initServerData(reply: TasksReply): void;

  /** All activities ask at once, and of questions of one kind a lost line keeps only the last: the others come again. */
  refreshData(): void {
    this.dayItemDatas = [];
    this.seasonItemDatas = [];
    this.reminder?.cancel();
    this.reminder = this.after(PATIENCE, () => this.refreshData());
    const take = (reply: TasksReply) => {
      this.reminder?.cancel();
      if (this.isValid) this.initServerData(reply);
    };
    serverMgr.getTasksInfo({ activity: this.activityName }, take, () => this.reminder?.cancel());
  }

  sort(entries: TaskEntry[]): TaskEntry[] {
    return sortTasks(entries);
  }

  showTasks(): void {
    this.datas.parent!.refresh();
  }

  override getTasks(kind: 'day' | 'season'): TaskEntry[] {
    return { day: this.dayItemDatas, season: this.seasonItemDatas }[kind] ?? [];
  }

  protected read(tasks: TaskMap, key: string, type: 'day' | 'season'): TaskEntry[] {
    const entries = this.sort(this.datas.parent!.initTasks(tasks, key, true));
    entries.forEach((entry, index) => Object.assign(entry, { index, type }));
    return entries;
  }
}

export class page_battlePassTasksActivity extends TaskProvider {
  init(): void {
    this.activityName = 'battlePass';
    this.refreshData();
  }

  initServerData(reply: TasksReply): void {
    const { day, season } = reply.tasks;
    this.dayItemDatas = this.read(day.tasks, 'tasks_day', 'day');
    this.seasonItemDatas = this.read(season.tasks, 'tasks_season', 'season');
    this.showTasks();
    this.setTipLabel(reply);
  }

  /** Until the next third of the month brings tasks, or the season ends */
  setTipLabel({ tasks: { season } }: TasksReply): void {
    const [year, month] = season.id.split('-').map(Number);
    const today = new Date(dataMgr.getTime()).getDate();
    const batch = Number(season.batch);
    const isLast = batch === 3;
    const end = isLast ? toolMgr.getDaysOfMonth(new Date(year!, month! - 1).getTime()) : 10 * batch;
    const days = end - today + 1;
    const [color, size] = isLast && days < 3 ? ['#FF0000', 40] : ['#E0E0E0', 25];
    const grey = (text: string) => `<color=#E0E0E0>${text}</color>`;
    this.datas.parent!.tipRichText.text =
      grey(languageMgr.withBlank(labelKit.text(`page_battlePass.${isLast ? 'seasonEnd' : 'Label1'}`))) +
      `<color=${color}><size=${size}>${languageMgr.withBlank(`${days}`)}</size></color>` +
      grey(labelKit.text('page_battlePass.Label2'));
  }
}

export class page_springTasksActivity extends TaskProvider {
  /** Leads to the lucky tree */
  newYearTreeNode!: Node;

  init(): void {
    this.activityName = 'spring';
    this.refreshData();
    this.initUI();
  }

  initUI(): void {
    try {
      const { only, taskTimeRange } = cfgMgr.getData('activeSettings').spring.Settings;
      this.isOnly = !!only;
      this.setNewYearTreeNodeActive(isTaskTime(taskTimeRange!));
    } catch (error) {
      console.error(error);
      this.setNewYearTreeNodeActive(false);
    }
  }

  setNewYearTreeNodeActive(isShown: boolean): void {
    this.newYearTreeNode.active = isShown;
  }

  initServerData({ tasks }: TasksReply): void {
    this.dayItemDatas = this.read(tasks.day.tasks, 'spring_tasks_day', 'day');
    this.showTasks();
  }

  override sort(entries: TaskEntry[]): TaskEntry[] {
    return sortTasks(entries, true);
  }
}
