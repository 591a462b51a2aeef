import { beforeEach, describe, expect, it, vi } from 'vitest';
import { hearNotices } from '../../../tests/support/notices';
import { all, appears, enter, open, pass, read, see, tap, until } from '../../../tests/support/playing';
import { silence } from '../../../tests/support/silence';
import { CURRENCY_ID, DIAMONDS } from '../../core/constants';
import { dataMgr } from '../../core/store/dataMgr';
import type { FactionRecord } from '../../core/store/playerData';
import { languageCodes } from '../../i18n/labelKit';
import { languageMgr } from '../../i18n/languageMgr';
import { serverMgr } from '../../net/serverMgr';

const notices = hearNotices();

beforeEach(silence);

/** A player whose board is like this; times are seconds from now. */
async function enterWith(
  { last = -10, reset = 3600, ...record }: Partial<FactionRecord> & { last?: number; reset?: number },
  props: Record<string, number> = {},
) {
  return enter({
    advanced: true,
    change: ({ playerData }) => {
      Object.assign(playerData.NPCaEvents, record, {
        lastEventTime: Date.now() + 1000 * last,
        eventsNextResetTime: Date.now() + 1000 * reset,
      });
      Object.assign(playerData.PropsBag, props);
    },
  });
}

const events = () => all('random_event/item_event').length;

it.each<[string, (string | null)[], number | null]>([
  ['beside two events', ['1001', '1002', null], 250],
  ['in the middle beside one', ['1001', null, null], 0],
  ['not at all on a full board', ['1001', '1002', '1003'], null],
  ['not even when another slot is free', ['1001', null, '1003'], null],
])('the time until the next event shows %s', async (_, held, x) => {
  await enterWith({ events: held, last: -20 });
  await until(() => events() === held.filter(Boolean).length);
  const [time] = all('random_event/eventTime');
  expect(time?.x ?? null).toBe(x);
  if (time) expect(read('random_event/eventTime')).toMatch(/^(40|3\d)S$/);
});

it.each([
  ['a minute', -50],
  ['a night', -30000],
])('a free slot asks for an event after %s, once, and again some seconds after a refusal', async (_, last) => {
  const ask = vi.spyOn(serverMgr, 'ask4NewEvent');
  const player = await enterWith({ events: ['1001', '1002', '1003'], last });
  for (const record of [dataMgr.getNPCaEvents(), player.player.playerData.NPCaEvents])
    record.events = ['1001', null, null];
  player.refuse('organizeEventHandle.ask4NewEvent');
  const start = Date.now();
  const now = vi.spyOn(Date, 'now');
  const later = (seconds: number) => now.mockReturnValue(start + 1000 * seconds);
  later(12);
  await pass(1.1);
  await until(() => ask.mock.calls.length === 1);
  await pass(2.2);
  expect(ask).toHaveBeenCalledTimes(1);
  later(20);
  await pass(1.1);
  await until(() => events() === 2);
  await pass(2.2);
  expect(ask).toHaveBeenCalledTimes(2);
});

it('a clock that is put back holds up neither events nor the new day', async () => {
  const player = await enterWith({ events: ['1001', null, null], todayRefreshTimes: 5 });
  const start = Date.now();
  const now = vi.spyOn(Date, 'now').mockReturnValue(start + 1000);
  await pass(1.1);
  for (const record of [dataMgr.getNPCaEvents(), player.player.playerData.NPCaEvents])
    record.eventsNextResetTime = start + 3600_000;
  const earlier = start - 30 * 24 * 3600_000 - performance.now();
  now.mockImplementation(() => earlier + performance.now());
  await pass(1.1);
  expect(read('random_event/eventTime')).toBe('60S');
  await appears('refreshEvent');
  expect(read('timesLabel')).toBe('5/5');
});

it('a new day that the server knows nothing of yet is asked for now and then, not at once again', async () => {
  const ask = vi.spyOn(serverMgr, 'dailyResetEvent');
  await enterWith({ events: ['1001', '1002', '1003'], reset: 1000 });
  dataMgr.serverDelTime += 1_001_000;
  await pass(2.5);
  expect(ask).toHaveBeenCalledTimes(1);
});

it('a new day brings new refreshes', async () => {
  await enterWith({ todayRefreshTimes: 5, reset: 1000 });
  expect([all('refreshEvent'), read('resetLabel')]).toEqual([[], expect.stringMatching(/^00:16:\d\d$/)]);
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 1_001_000);
  await pass(1.1);
  await appears('refreshEvent');
  expect([read('timesLabel'), all('resetLabel')]).toEqual(['5/5', []]);
});

describe('other events come', () => {
  it.each<[string, number, Record<string, number>, string, string[], number]>([
    ['for nothing at first', 0, {}, '免费刷新', [], 0],
    ['for an ad', 1, { 9921: 0 }, '广告刷新', ['内测免广告'], 0],
    ['without the ad for those who own the card', 1, { 9921: 1 }, '广告刷新', ['永久卡免广告'], 0],
    ['for diamonds', 3, {}, '100', [], 100],
  ])('%s', async (_, todayRefreshTimes, props, price, said, cost) => {
    const player = await enterWith({ events: [null, null, null], todayRefreshTimes }, { [DIAMONDS]: 500, ...props });
    expect(read('refreshEvent')).toBe(price);
    await tap('refreshEvent');
    await until(() => events() === 3);
    expect([notices, player.count(DIAMONDS)]).toEqual([said, 500 - cost]);
    expect(read('timesLabel')).toBe(`${4 - todayRefreshTimes}/5`);
  });

  it('while those that will go can no longer be played', async () => {
    const player = await enterWith({ events: ['1001', '1002', '1003'], todayRefreshTimes: 0 });
    await until(() => events() === 3);
    const arrive = player.hold('organizeEventHandle.refreshEvents');
    await tap('refreshEvent');
    // Another answer takes the sign of waiting away.
    serverMgr.getAllMailsInfo();
    await until(() => all('panel_network').length === 0);
    await tap(see('item_event'));
    await pass(0.5);
    expect(all('page_dialog')).toEqual([]);
    arrive();
    await pass(0.5);
    await tap(see('item_event'));
    await appears('page_dialog');
  });

  it('not without the diamonds', async () => {
    await enterWith({ events: [null, null, null], todayRefreshTimes: 3 }, { [DIAMONDS]: 99 });
    await tap('refreshEvent');
    expect(notices).toEqual(['钻石不足刷新事件']);
  });
});

it('an event is played by those who have the vigour for it', async () => {
  await enterWith({ events: ['1002', null, null] }, { [CURRENCY_ID.VIGOUR]: 4 });
  await until(() => events() === 1);
  await tap(see('item_event'));
  expect([notices, all('page_dialog')]).toEqual([['当前体力不足'], []]);
});

it('another language is heard of on the board, too', async () => {
  await enterWith({});
  await open('panel_tabLanguage');
  await tap(all('item_language')[languageCodes.indexOf('en')]!);
  await tap('panel_tabLanguage/clickSure');
  await pass(1.1);
  expect(read('refreshEvent')).toBe('Free');
  languageMgr.setLanguage('zn');
});
