/** How much heroes count in the two runs, by the screens that show them there. */
import type { StoryChapterRow } from '../battle/gateRows';
import { cfgMgr } from '../core/cfgMgr';
import { heroMgr } from '../core/models/heroMgr';
import type { HeroRecord } from '../core/records';
import { dataMgr } from '../core/store/dataMgr';

const storyScreens = ['page_stroyHeroTroop', 'page_result'];
const endlessScreens = ['page_endlessHeroTroop', 'page_endlessresult'];

/** The run to which a screen belongs. */
export function runOf(screen: string): 'story' | 'endless' | undefined {
  if (storyScreens.includes(screen)) return 'story';
  return endlessScreens.includes(screen) ? 'endless' : undefined;
}

/** What the chapter that the player has reached allows. */
export function getStoryLimit(): StoryChapterRow['limit'] | undefined {
  const { todayPass = 0 } = dataMgr.getStoryData();
  return cfgMgr.getData('storyChapter')[Math.floor(todayPass / 100)]?.limit;
}

/** Gives a hero the star and level at which it fights in a screen's run. The record must be the screen's own copy. */
export function limitForRun({ b }: HeroRecord, screen: string): void {
  const run = runOf(screen);
  const { star, level } = heroMgr.getDataDes();
  if (run === 'endless') {
    const all = cfgMgr.getData('EndlessSettings').endlessDungeon.Settings;
    b[star] = all.star;
    b[level] = all.level;
  }
  const limit = run === 'story' && getStoryLimit();
  if (!limit) return;
  b[star] = Math.min(b[star], limit.star);
  b[level] = Math.min(b[level], limit.level);
}
