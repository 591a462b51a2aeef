/** How far the story run has come. Progress is a number: chapter × 100 + gates won in it. */
import type { StoryChapterRow } from '../battle/gateRows';
import { cfgMgr } from '../core/cfgMgr';
import type { StoryRecord } from '../core/store/playerData';

/** Gates of a story chapter, and rooms of an endless floor */
export const STAGES = 10;
/** Where a player stands who has never set out */
const FIRST_PASS = 100;

export interface Progress {
  chapter: number;
  /** Gates, from 0 to all `STAGES` */
  won: number;
}

export const lastChapter = (): number => cfgMgr.getData('dungeonSettings').storyDungeon.Settings.maxchapter;
export const chapterRow = (chapter: number): StoryChapterRow | undefined => cfgMgr.getData('storyChapter')[chapter];

export const readPass = (pass = FIRST_PASS): Progress => ({ chapter: Math.floor(pass / 100), won: pass % 100 });

/** Beyond the last chapter everything is won. */
export function readCapped(pass?: number): Progress {
  const progress = readPass(pass);
  const last = lastChapter();
  return progress.chapter > last ? { chapter: last, won: STAGES } : progress;
}

/** The farthest that the player has ever come */
export const bestPass = ({ todayPass = FIRST_PASS, topPass = 0 }: StoryRecord): number => Math.max(todayPass, topPass);

/** What a settlement pays: the ten gates that end where the run stands now, whether they were won in it or not. */
export function settledGates(todayPass?: number): StoryChapterRow['passGateRewards'] {
  const { chapter, won } = readCapped(todayPass);
  const rewards = (each: number) => chapterRow(each)?.passGateRewards ?? [];
  return [...rewards(chapter - 1).slice(won), ...rewards(chapter).slice(0, won)];
}
