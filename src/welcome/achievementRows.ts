/** Rows of the achievements. */
import type { PropCounts } from '../core/store/playerData';

export interface AchievementRow {
  /** Also the game counter that it follows */
  GSID: string;
  Title: string;
  /** "Aim" stands for the number of the stage */
  Intro: string;
  /** By stage */
  Demand: number[];
  Award: PropCounts[];
}

declare module '../core/tables' {
  interface Tables {
    Achive_main: Record<string, AchievementRow>;
    Achive_adventure: Record<string, AchievementRow>;
  }
}
