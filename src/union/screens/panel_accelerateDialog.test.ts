import { beforeEach, expect, it, vi } from 'vitest';
import { hearNotices } from '../../../tests/support/notices';
import { all, enter, open, pass, read, see, tap } from '../../../tests/support/playing';
import { silence } from '../../../tests/support/silence';
import type { panel_accelerateDialog } from './panel_accelerateDialog';

const notices = hearNotices();
beforeEach(silence);

const bought = vi.fn();
async function sell(timeNow: number, diamonds: number): Promise<panel_accelerateDialog> {
  bought.mockClear();
  await enter({ change: ({ playerData }) => Object.assign(playerData.PropsBag, { 9902: diamonds }) });
  const callback = ({ buyInfo }: { buyInfo?: { buyTimes: number } }) => bought(buyInfo!.buyTimes);
  await open('panel_accelerateDialog', { timeNow, moneyId: '9902', accelerateTimeOne: 900, unitPrice: 5, callback });
  return see('panel_accelerateDialog').getComponent<panel_accelerateDialog>('panel_accelerateDialog')!;
}

it('sells no more time than is left, and none that the player can not pay', async () => {
  const dialog = await sell(1000, 7);
  for (let i = 0; i < 2; i++) dialog.onClickTouchAdd();
  expect([read('numLabel'), read('price'), notices]).toEqual(['00:30:00', '10/7', ['已到最大加速时间！']]);
  await tap('sureBuy');
  expect(notices.at(-1)).toBe('货币不足！');
  await tap('top');
  await tap('sureBuy');
  expect(bought).toHaveBeenCalledWith(1);
  await pass(0.2);
  expect(all('panel_accelerateDialog')).toEqual([]);
});

it('sells nothing once the time is over', async () => {
  await sell(1, 100);
  await pass(1.2);
  expect([read('timeLabel'), notices.at(-1)]).toEqual(['00:00:00', '已结束！']);
  await pass(2);
  expect(read('timeLabel')).toBe('00:00:00');
  await tap('sureBuy');
  await pass(0.2);
  expect([all('panel_accelerateDialog').length, bought.mock.calls.length]).toEqual([0, 0]);
});
