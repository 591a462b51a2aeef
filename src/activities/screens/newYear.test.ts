/*
 * Plays the festival panel and its tree as a player would, by tapping nodes and waiting for
 * panels, and checks notices, counts and entries afterwards. Before each test the clock is set to
 * the middle of one festival day, a player enters, and the festival panel is opened with its data
 * loaded. The tests then move the clock or change the player's record to reach states that would
 * otherwise take days.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { A_DAY, dayBegins } from '../../../content/season';
import { hearNotices } from '../../../tests/support/notices';
import { all, appears, enter, opened, pass, see, tap, until } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { cfgMgr } from '../../core/cfgMgr';
import { gameScene } from '../../shell/gameScene';
import { LUCKY_CHARM } from '../../shop/mall';
import { ActivitysMgr } from '../ActivitysMgr';
import { panel_newYearActivitys } from './panel_newYearActivitys';
import { panel_newYearTree } from './panel_newYearTree';

let player: Served;
const notices = hearNotices();
/**
 * Looked up anew at each call, because a test may leave the panel and open it again.
 */
const festival = () => see('panel_newYearActivitys').getComponent(panel_newYearActivitys)!;
const tree = () => see('panel_newYearTree').getComponent(panel_newYearTree)!;

beforeEach(async () => {
  silence();
  // Only Date is faked. Timers stay real, so waits and animations still run.
  vi.useFakeTimers({ toFake: ['Date'], now: dayBegins(3) + A_DAY / 2 });
  player = await enter({ advanced: true });
  gameScene.clickBtn(see('btn_newYear'), 'activitys');
  await opened('panel_newYearActivitys');
  // The panel can be open before its data has arrived, and the tests read that data at once.
  await until(() => !!festival().serverData);
});
afterEach(() => {
  vi.useRealTimers();
});

it('keeps missed lanterns lit, and sends a beast home', async () => {
  // False marks a day that can still be claimed: on the third day these are days 1 to 3, while 4
  // to 7 are closed.
  expect(festival().signDays.map(({ isSign, noSign }) => isSign || noSign)).toEqual([
    false,
    false,
    false,
    true,
    true,
    true,
    true,
  ]);
  await tap('day4');
  expect(notices.at(-1)).toBe('现在还不能领取！');
  const charms = player.count(LUCKY_CHARM);
  await tap('day1');
  await opened('panel_award');
  expect(player.count(LUCKY_CHARM)).toBe(charms + 5);
  await tap('panel_award/closeClick');
  // The second tap has to meet a day already marked as signed, so the mark is awaited first.
  await until(() => festival().signDays[0]!.isSign);
  await tap('day1');
  expect(notices.at(-1)).toBe('已领取');

  await tap('challenge4');
  expect(notices.at(-1)).toBe('挑战未开启！');
  // The loss comes first: it must leave the beast open, or the second round could not tap
  // challenge2 again.
  for (const isWin of [false, true]) {
    await tap('challenge2');
    await opened('panel_challenge');
    ActivitysMgr.nowChallengeing();
    expect(ActivitysMgr.getActivityGateConfig(102)).toBe(cfgMgr.getData('springBattles')[102]);
    gameScene.clickBtn(undefined, 'main', false);
    ActivitysMgr.overBattle(isWin, 102);
    await opened('panel_newYearActivitys');
  }
  await opened('panel_award');
  // indexOf finds the first finished challenge, so 1 means that the second is over and the first
  // is not.
  expect(
    festival()
      .challenges.map(({ over }) => over)
      .indexOf(true),
  ).toBe(1);
});

it('a beast is no longer fought once the festival has ended', async () => {
  // With all locks lifted, only the date can be the reason for refusing the fight.
  festival().challenges = festival().challenges.map((challenge) => ({ ...challenge, lock: false }));
  vi.setSystemTime(dayBegins(16) + 1000);
  await tap('challenge1');
  expect([notices.at(-1), gameScene.nowPage]).toEqual(['活动已结束!', []]);
});

it('tasks that were opened from the tree never lead back there', async () => {
  await tap('showNewYearActivitysTreePanel');
  await opened('panel_newYearTree');
  await tap('showTask');
  await appears('pageParent/page_task');
  await pass(0.5);
  await tap('pageParent/page_task/clickReceiveAll');
  await opened('panel_award');
  await tap('panel_award/closeClick');
  await pass(0.5);
  expect(all('showNewYearPanel')).toEqual([]);
});

it('the first year of the tree ends with a talk, and its gifts change', async () => {
  await tap('showNewYearActivitysTreePanel');
  await opened('panel_newYearTree');
  // Finds the row by its entry's index, not by its place among the children; pick(2) taps the
  // third gift.
  const pick = (index: number) =>
    tap(
      tree()
        .list.content.children.find((node) => node.getComponent<any>('item_newYearRaward').data.index === index)!
        .search('itemClick')!,
    );
  player.player.playerData.PropsBag[LUCKY_CHARM] = 45;
  expect(tree().entries[2]!.cost).toBe(45);
  player.drop('taskshandler.getTreeRewards');
  await pick(2);
  await opened('panel_award');
  // 45 charms less the cost of 45 leave 0, and claiming index 2 moves point to 3. Hence index 1
  // counts as claimed below, and index 4 can't be paid for.
  expect([player.count(LUCKY_CHARM), tree().serverData.result.point]).toEqual([0, 3]);
  // Of vigour its own bar tells.
  const award: { propID: string }[] = see('panel_award').getComponent<any>('panel_award').award;
  expect(award.filter(({ propID }) => [LUCKY_CHARM, 9904].includes(Number(propID)))).toEqual([]);
  await tap('panel_award/closeClick');
  await pass(0.1);
  await pick(1);
  expect(notices.at(-1)).toBe('已领取！');
  await pick(4);
  expect(notices.at(-1)).toBe('吉符不够！');

  // The served record and the client's copies are both moved to point 9 with 15 charms, so that
  // the two sides agree that index 9 is next.
  Object.assign(player.player.notes.spring!, { point: 9 });
  player.player.playerData.PropsBag[LUCKY_CHARM] = 15;
  const { dataMgr } = await import('../../core/store/dataMgr');
  dataMgr.refreshProps({ [LUCKY_CHARM]: 15 });
  tree().serverData.result.point = 9;
  tree().refresh();
  tree().list.scrollToBottom();
  await pass(0.1);
  await pick(9);
  await opened('page_dialog');
  // The award must wait until the talk is over. A closed panel may still be in the scene, so only
  // active ones count.
  expect(all('panel_award').filter(({ active }) => active)).toEqual([]);
  see('page_dialog').getComponent<any>('page_dialog').callBack();
  await opened('panel_award');
  expect(tree().entries.every(({ isOne, isGet }) => !isOne && !isGet)).toBe(true);
});
