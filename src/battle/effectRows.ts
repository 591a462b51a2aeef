/** Rows of the tables that strengthen whole teams: the story and endless runs, their bosses, and the union's boss. */
import type { BuffRow } from '../buffs/buffRow';

/** Attributes by key; the keys are those of `hero/effectKeys`. */
type Changes = Record<string, number>;

/** How players come to know an effect before a battle. */
interface Told {
  /** Names the keys of the row's numbers where their values are to stand */
  Description: string;
  Icon: string;
}

/** Works on every enemy of a story chapter. */
export interface StoryBuffRow extends Omit<BuffRow, 'Value'>, Told {
  /** A number, or one for every two gates */
  Value: Record<string, number | number[]>;
}

/** Works on the heroes of a story chapter. */
export interface StoryTopicRow extends BuffRow, Told {
  /** 0 and 1 work in battle */
  Trigger: number;
  /** Whom it works on: 0 the player's heroes, 1 the enemies, 2 both */
  Scope: 0 | 1 | 2;
}

/** Chosen during a story run. The last digit of its id is its quality, 1 to 5. */
export interface PlayerBuffRow extends Omit<BuffRow, 'Handle'>, Told {
  Attri?: Changes;
  /** Rows without `Skill` only change attributes, and need none */
  Handle?: string;
  /** 1 works at a single gate only: the third, sixth or ninth, by its place among those chosen */
  Fun: number;
}

/** Gained during an endless run. */
export interface EndlessBuffRow extends Omit<BuffRow, 'Handle' | 'Type'>, Told {
  /** 8 is over as soon as it happened, and never listed among what a run has gathered */
  Type?: BuffRow['Type'] | 8;
  Attri?: Changes;
  Handle?: string;
}

/** An event of the endless run. The server carries out the keys of `Attri` that no hero has. */
export interface EndlessEventRow extends EndlessBuffRow {
  /** What the player may choose to do */
  reveal: string;
  /** What comes of it */
  Stages: string[];
}

type Levels = Record<string, number | number[]>;

/** Learnt for all endless runs. Lists hold a number for each level, from 0. */
export interface EndlessTechRow extends Omit<BuffRow, 'Handle' | 'Skill'>, Told {
  Attri?: Levels;
  Skill?: Levels;
  /** What the game server does about it */
  ServerHandle?: Levels;
  Handle?: string;
  /** Price of each level */
  UpExp: number[];
}

/** Told by its `Intro`. */
export interface BossBuffRow extends Omit<BuffRow, 'Handle'> {
  Icon: string;
  Attri?: Changes;
  Handle?: string;
  /** Whom it works on: 0 the player's heroes, 1 the enemies, 2 both */
  Fun: 0 | 1 | 2;
}

/** The union's boss. Its `size` and `addTag` change the heroes themselves. */
export interface UnionBossBuffRow extends BuffRow {
  Attri?: { size?: number; addTag?: Record<string, number>; [key: string]: any };
}

declare module '../core/tables' {
  interface Tables {
    storyBuffs: Record<string, StoryBuffRow>;
    storyTopics: Record<string, StoryTopicRow>;
    playerBuffs: Record<string, PlayerBuffRow>;
    EndlessTech: Record<string, EndlessTechRow>;
    EndlessBuff: Record<string, EndlessBuffRow>;
    EndlessEvent: Record<string, EndlessEventRow>;
    BossBuff: Record<string, BossBuffRow>;
    loopBossBuff: Record<string, UnionBossBuffRow>;
  }
}
