import { beforeEach, expect, it, vi } from 'vitest';
import { adMgr, PERMANENT_CARD, ScenarioID } from './adMgr';
import { managers } from './managers';
import { dataMgr } from './store/dataMgr';

const rewarded = vi.fn();
const unloaded = vi.fn();

beforeEach(() => vi.clearAllMocks());

it.each([
  [false, 0, '内测免广告'],
  [false, 1, '内测免广告'],
  [true, 1, '永久卡免广告'],
  [true, 0, undefined],
])('with ads %s and %i cards a player is told %s', (isShowAD, cards, notice) => {
  const show = vi.spyOn(managers.noticeMgr, 'show').mockImplementation(() => {});
  vi.spyOn(dataMgr, 'getPropNumById').mockImplementation((id) => (Number(id) === PERMANENT_CARD ? cards : 0));
  adMgr.init(isShowAD);
  adMgr.showAdInScenario({
    Scenario: ScenarioID.HIRE,
    onRewardCallBack: rewarded,
    loadFailCallBack: unloaded,
  });
  expect([rewarded.mock.calls.length, unloaded.mock.calls.length]).toEqual(notice ? [1, 0] : [0, 1]);
  expect(show.mock.lastCall?.[1]).toBe(notice);
  adMgr.init(false);
  vi.restoreAllMocks();
});
