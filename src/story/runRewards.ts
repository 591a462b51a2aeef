/** How the runs' pages show what came of a reply, and claim what finished chapters pay. */

import { notice } from '../core/managers';
import { dataMgr } from '../core/store/dataMgr';
import { toolMgr } from '../core/toolMgr';
import { clock } from '../engine';
import { labelKit } from '../i18n/labelKit';
import { serverMgr } from '../net/serverMgr';
import { gameScene } from '../shell/gameScene';
import type { Screen } from '../widgets/screen';
import { bestPass, chapterRow, readPass } from './chapters';

const FULL = '英雄仓库容量不足,无法自动领取章节奖励!';
const SETTLE = '结算后视为结束本次挑战，是否继续结算奖励';
const DELAY = 0.2;

/** What may come of an endless run */
const gains = ['upProps', 'addHeroes', 'addRunes', 'addHero', 'addEquips'];

/** Of a chapter that was read for the first time, or for 0 of the gates that were settled; then something follows. */
export function showStoryRewards(page: Screen, reply: object, chapter: number, next: () => void): void {
  const award = toolMgr.rewardsIn(reply);
  if (award.length === 0) {
    next();
    return;
  }
  const show = () => {
    if (!isOpen(page)) return;
    const type = chapter === 0 ? 'gate' : 'chapter';
    page.openPanel('panel_result', { type, award, isAni: true, chapter, closeCb: next });
  };
  clock.after(DELAY, () => gameScene.whenFree(show));
}

/** Of an endless run */
export function showEndlessRewards(page: Screen, report: object): void {
  const award = toolMgr.rewardsIn(report, gains);
  if (award.length > 0)
    page.openPanel('panel_result', {
      type: labelKit.text('page_storyDungeons.total'),
      award,
      isAni: true,
      closeCb: () => {},
    });
}

/** Ends the endless run that is under way, pays for it, and closes the page. */
export function settleEndless(page: Screen): void {
  const settle = () =>
    page.ask(
      (...answer) => serverMgr.gainEndlessD(...answer),
      ({ report }) => {
        showEndlessRewards(page, report);
        page.closeClick();
      },
      (reply) => console.log('结算失败', reply),
    );
  page.showTips(SETTLE, settle, () => page.setClickEnable(true));
}

/** Finished chapters that are still to be paid, each of which may bring a hero. The one that is being read doesn't count. */
export const countUnpaid = (): number =>
  dataMgr
    .getStoryData()
    .chapterAwards.slice(0, -1)
    .filter((state) => state === 0).length;

export const hasRoomFor = (heroes: number): boolean => dataMgr.getAllHeroNum() + heroes <= dataMgr.getMaxHeroNum();

/** Claims what finished chapters pay: the farthest, then all from the first, each once the dialog before has closed. */
export function claimChapters(page: Screen, claimed: () => void = () => {}): void {
  const record = dataMgr.getStoryData();
  const { chapter, won } = readPass(bestPass(record));
  const claimOthers = () => claimEarlier(page, claimed);
  const isDone = won === chapterRow(chapter)?.passGateRewards.length;
  if (!isDone || record.chapterAwards[chapter - 1] !== 0) claimOthers();
  else if (hasRoomFor(1)) claim(page, chapter, claimed, claimOthers);
  else notice(FULL);
}

function claimEarlier(page: Screen, claimed: () => void): void {
  const { chapterAwards, ...record } = dataMgr.getStoryData();
  const { chapter: farthest } = readPass(bestPass({ chapterAwards, ...record }));
  const due = chapterAwards.flatMap((state, i) => (state === 0 && i + 1 < farthest ? i + 1 : []));
  const claimNext = () => {
    const chapter = due.shift();
    if (!chapter) return;
    if (hasRoomFor(due.length + 1)) claim(page, chapter, claimed, claimNext);
    else notice(FULL);
  };
  claimNext();
}

function claim(page: Screen, chapter: number, claimed: () => void, next: () => void): void {
  const take = (report: object) => {
    if (!isOpen(page)) return;
    claimed();
    showStoryRewards(page, report, chapter, next);
  };
  serverMgr.gainChapterAwards(chapter, take);
}

function isOpen(page: Screen): boolean {
  const isThere = page.isValid && page.node.active;
  if (!isThere) console.log('界面已关闭');
  return isThere;
}
