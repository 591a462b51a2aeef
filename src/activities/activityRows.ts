/** Rows of the tables of time-limited activities. */
import type { RewardEntry } from '../core/records';
import type { Section } from '../core/tables';

/** Date texts of the first and the last day; tasks may have "-1" for a side without an end. */
export type DateRange = [first: string, last: string];

/** Which of its parts an activity has, and when */
export interface ActivitySettings {
  activeTimeRange?: DateRange;
  taskTimeRange?: DateRange;
  battleTimeRange?: DateRange;
  signInTimeRange?: DateRange;
  /** The last text is the tree's end itself. */
  treeTime?: DateRange;
  /** Its daily tasks show without those of others. */
  only?: boolean;
}

export type ActivityName = 'spring' | 'battlePass' | 'towerEquip';

export interface TaskRow {
  GSID: string;
  Taskname: string;
  /** "avalue" stands for the target */
  Intro: string;
  /** The target, for a task that counts once */
  avalue: number;
  /** Experience of the pass */
  ExpReward: number;
  /** What it brings: the first is shown. `Rewards` is the same, for those who claim all at once. */
  Reward?: RewardEntry[];
  Rewards?: RewardEntry[];
}

/** A level of a month's pass */
export interface PassRow {
  GSID: number;
  /** The experience that reaches it */
  progress: number;
  RewardFree?: RewardEntry[];
  RewardVIP?: RewardEntry[];
}

export interface TextRow {
  txt: string;
}

declare module '../core/tables' {
  interface Tables {
    activeSettings: Record<ActivityName, Section<ActivitySettings>>;
    tasks: Record<string, TaskRow>;
    /** One for each month: `pass2402` */
    [pass: `pass${number}`]: Record<string, PassRow>;
    Endlessactive: Record<string, TextRow>;
    Activities: Record<string, TextRow>;
  }
}
