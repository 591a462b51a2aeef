/** How strong heroes and their runes are in the two runs, by the screens that show them there. */
import type { StoryChapterRow } from '../battle/gateRows';
import { limitRune } from '../battle/hero/entry';
import { cfgMgr } from '../core/cfgMgr';
import { heroMgr } from '../core/models/heroMgr';
import type { HeroRecord, Maybe, RuneRecord } from '../core/records';
import { dataMgr } from '../core/store/dataMgr';
import { toolMgr } from '../core/toolMgr';

const storyScreens = ['page_stroyHeroTroop', 'page_result'];
const endlessScreens = ['page_endlessHeroTroop', 'page_endlessresult'];

/** The run to which a screen belongs. */
export function runOf(screen: string): 'story' | 'endless' | undefined {
  if (storyScreens.includes(screen)) return 'story';
  return endlessScreens.includes(screen) ? 'endless' : undefined;
}

/** What the chapter that the player has reached allows. */
function getStoryLimit(): StoryChapterRow['limit'] | undefined {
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

/** A copy of a rune in a bag; in the story run it is only as strong as the chapter allows. */
export function copyRune(bag: Maybe<RuneRecord>[], place: number, isInStory: boolean): Maybe<RuneRecord> {
  const rune = toolMgr.clone(bag[place] ?? null);
  const limit = isInStory && getStoryLimit();
  if (rune && limit) limitRune(rune, limit.runeLimit / 100);
  return rune;
}
