import { expect, it, vi } from 'vitest';
import { appears, enter, read, tap, until } from '../../../tests/support/playing';
import { EventType, eventMgr } from '../../core/eventMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../gameScene';

const HOUR = 3600000;
const DAY = 24 * HOUR;
/** Noon, here and on the server */
const NOW = new Date(2026, 4, 20, 12).getTime();

it('claims the daily gift of one month card at a time, up to its last day', async () => {
  await enter();
  vi.spyOn(dataMgr, 'getTime').mockReturnValue(NOW);
  vi.spyOn(Date, 'now').mockReturnValue(NOW);
  const opened = vi.spyOn(gameScene, 'openPanel').mockImplementation(() => {});
  const goOn = vi.spyOn(gameScene, 'loginStepCallBack').mockImplementation(() => {});
  const claim = vi.spyOn(serverMgr, 'gainDaiyMonthCard').mockImplementation(() => {});

  const card = (daysLeft: number, lastTaken: number) => ({
    starTime: NOW + (daysLeft - 30) * DAY,
    endTime: NOW + daysLeft * DAY,
    use2Time: lastTaken,
  });
  const [due, taken, over] = [card(3, NOW - DAY), card(3, NOW - HOUR), card(-2, NOW - 9 * DAY)];
  const asked = (monthCard?: object, monthCard_parr?: object) => {
    claim.mockClear();
    Object.assign(dataMgr.playerData.gameRecharge!, { monthCard, monthCard_parr });
    return [gameScene.checkMonthCardReward(), claim.mock.calls[0]?.[0]];
  };
  expect(asked()).toEqual([false, undefined]);
  expect(asked(taken, over)).toEqual([false, undefined]);
  expect(asked(taken, due)).toEqual([true, 'monthCard_parr']);
  expect(asked(due, due)).toEqual([true, 'monthCard']);

  const [, success, failure] = claim.mock.calls[0]!;
  success!({ upProps: [] } as never);
  expect(opened).toHaveBeenCalledWith('panel_monthReward', { award: [], state: 'monthCard' });
  expect(goOn).not.toHaveBeenCalled();
  failure!({} as never);
  expect(goOn).toHaveBeenCalled();
});

it.each([
  ['nobody without offences', [], true, undefined],
  ['after a first one', [DAY - 1], true, /^发现您的行为/],
  ['for one day only', [DAY], true, undefined],
  ['and turns away after a second', [3 * DAY, DAY], false, /^游戏账号数据异常,无法登录/],
  ['for a day', [3 * DAY, DAY + 1], true, undefined],
])('warns cheats: %s', async (_, ages, mayGoOn, warning) => {
  await enter();
  vi.spyOn(dataMgr, 'getTime').mockReturnValue(NOW);
  dataMgr.playerData.cheatRecord = ages.map((age) => ({ time: NOW - age }));
  const opened = vi.spyOn(gameScene, 'openPanel').mockImplementation(() => {});
  expect(gameScene.judgeCheat()).toBe(mayGoOn);
  const record = opened.mock.calls[0]?.[1] as { content: string } | undefined;
  if (warning) expect(record?.content).toMatch(warning);
  else expect(record).toBeUndefined();
});

it('stops the game of a player who is caught, and leads him to the login once he has read why', async () => {
  await enter();
  const leave = vi.spyOn(serverMgr, 'backLogin').mockImplementation(() => {});
  eventMgr.dispatchEvent(EventType.youCheating, 'youCheating');
  await appears('panel_cheatWarn');
  gameScene.closeAllPagePanel();
  expect(read('panel_cheatWarn')).toContain('秒后可关闭');
  await until(() => read('panel_cheatWarn').includes('确定'));
  expect(leave).not.toHaveBeenCalled();
  await tap('panel_cheatWarn/closeClick');
  expect(leave).toHaveBeenCalledOnce();
});
