import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { hearNotices } from '../../tests/support/notices';
import { loadTables } from '../../tests/support/tables';
import { cfgMgr } from '../core/cfgMgr';
import { Constant } from '../core/constants';
import { managers } from '../core/managers';
import { dataMgr } from '../core/store/dataMgr';
import type { Label } from '../engine';
import { serverMgr } from '../net/serverMgr';
import { ActivitysMgr, CountDownLabel } from './ActivitysMgr';
import { rangeOf } from './activityTime';

const { A_DAAY_TIME: A_DAY } = Constant;
const notices = hearNotices();
const label = { text: '' } as Label;
const at = (time: number) => vi.spyOn(dataMgr, 'getTime').mockReturnValue(time);
const openPage = vi.fn();
const openPanel = vi.fn();
const judgeBanner = vi.fn();

beforeAll(loadTables);
beforeEach(() => {
  managers.gameScene = { ...managers.gameScene, openPage, openPanel, judgeBanner };
  for (const spy of [openPage, openPanel, judgeBanner]) spy.mockReset();
  Object.assign(ActivitysMgr, { countDownLabels: {}, challengeingName: '', nowChallengeAcitivityName: '' });
});

it.each([
  [14 * A_DAY, '14天00时'],
  [A_DAY - 1000, '23:59:59'],
  [3661000, '01:01:01'],
  [90000, '00:01:30'],
  [0, '00:00:00'],
])('%i milliseconds read %s', (left, text) => {
  new CountDownLabel(left, label);
  expect(label.text).toBe(text);
});

it('an activity is on strictly between its first day and the end of its last', () => {
  const { start, end } = rangeOf(cfgMgr.getData('activeSettings').towerEquip.Settings.activeTimeRange!);
  const isOn = (time: number) => {
    at(time);
    return ActivitysMgr.hasOpenActivityOrBindLabel('btn_summonActivity', label);
  };
  expect([start, start + 1, end - 1, end].map(isOn)).toEqual([false, true, true, false]);
  expect(ActivitysMgr.hasOpenActivityOrBindLabel('btn_other', label)).toBe(false);
});

it('countdowns end together, and the banner is laid out once', () => {
  const shown = [1000, 500, 1500].map((left, i) => {
    const text = { text: '' } as Label;
    ActivitysMgr.countDownLabels[i] = new CountDownLabel(left, text);
    return text;
  });
  ActivitysMgr.update(0.5);
  expect(judgeBanner).not.toHaveBeenCalled();
  ActivitysMgr.update(1);
  expect(Object.keys(ActivitysMgr.countDownLabels)).toEqual(['0', '2']);
  expect(shown[0]!.text).toBe('00:00:00');
  ActivitysMgr.update(1);
  expect(ActivitysMgr.countDownLabels).toEqual({});
  expect(judgeBanner).toHaveBeenCalledTimes(2);
});

it('the last choice is fought, and no other begins until its battle is over', () => {
  vi.spyOn(serverMgr, 'getActivityBaseInfo').mockImplementation(({ activity }, success) =>
    success?.({ code: 200, result: { activity } } as never),
  );
  ActivitysMgr.showChallengePanel('towerEquip', 1);
  ActivitysMgr.showChallengePanel('spring', 101);
  expect(ActivitysMgr.getActivityGateConfig(101)).toBe(cfgMgr.getData('springBattles')[101]);
  ActivitysMgr.nowChallengeing();
  ActivitysMgr.showChallengePanel('towerEquip', 2);
  expect(openPanel).toHaveBeenCalledTimes(2);
  ActivitysMgr.overBattle(false, '');
  expect(notices.at(-1)).toBe('战斗失败');
  expect(openPage.mock.lastCall!.slice(0, 2)).toEqual([
    'panel_newYearActivitys',
    { code: 200, result: { activity: 'spring' } },
  ]);
  // A battle of no activity brings nothing.
  const claim = vi.spyOn(serverMgr, 'getActiveBattleReward');
  ActivitysMgr.overBattle(true, 1);
  expect(claim).not.toHaveBeenCalled();
});
