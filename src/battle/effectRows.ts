/** Rows of the tables that strengthen whole teams: the story and endless runs, their bosses, and the union's boss. */
import type { BuffRow } from '../buffs/buffRow';

/** Attributes by key; the keys are those of `hero/effectKeys`. */
type Changes = Record<string, number>;

/** Works on every hero of a story chapter. */
export interface StoryBuffRow extends Omit<BuffRow, 'Value'> {
  /** A number, or one for every two gates */
  Value: Record<string, number | number[]>;
}

export interface StoryTopicRow extends BuffRow {
  /** 0 and 1 work in battle */
  Trigger: number;
  /** Whom it works on: 0 the player's heroes, 1 the enemies, 2 both */
  Scope: 0 | 1 | 2;
}

/** Chosen during a story run. The last digit of its id is its quality, 1 to 5. */
export interface PlayerBuffRow extends Omit<BuffRow, 'Handle'> {
  /** Names the keys of `Attri` and `Skill` where their values are to stand */
  Description: string;
  Icon: string;
  Attri?: Changes;
  /** Rows without `Skill` only change attributes, and need none */
  Handle?: string;
  /** 1 works at a single gate only: the third, sixth or ninth, by its place among those chosen */
  Fun: number;
}

/** Gained during an endless run. */
export interface EndlessBuffRow extends BuffRow {
  Attri?: Changes;
}

/** Learnt for all endless runs. Lists hold a number for each level, from 0. */
export interface EndlessTechRow extends Omit<BuffRow, 'Skill'> {
  Attri?: Record<string, number | number[]>;
  Skill?: Record<string, number | number[]>;
}

export interface BossBuffRow extends BuffRow {
  Attri?: Changes;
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
    EndlessEvent: Record<string, EndlessBuffRow>;
    BossBuff: Record<string, BossBuffRow>;
    loopBossBuff: Record<string, UnionBossBuffRow>;
  }
}
