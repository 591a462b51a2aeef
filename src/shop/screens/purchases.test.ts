import { beforeEach, expect, it, vi } from 'vitest';
import type { Player } from '../../../server/player';
import { hearNotices } from '../../../tests/support/notices';
import { all, enter, open, opened, pass, read, tap, until } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { cfgMgr } from '../../core/cfgMgr';
import { DIAMONDS } from '../../core/constants';
import { dataMgr } from '../../core/store/dataMgr';
import { serverMgr } from '../../net/serverMgr';

const notices = hearNotices();
const A_DAY = 86400_000;
let player: Served;

beforeEach(() => silence());

const has = (props: Record<number, number>) => (player: Player) => Object.assign(player.playerData.PropsBag, props);

/** Without the colours that are written between the words */
const text = () => read('panel_addPower').replace(/<[^>]+>/g, '');

it('sells vigour for diamonds until the player is full, and tells when it comes back', async () => {
  player = await enter({ advanced: true, change: has({ 9904: 250, [DIAMONDS]: 50 }) });
  await open('panel_addPower', { typeName: 'power' });
  expect(text()).toMatch(
    /体力补充.*消耗20钻石可兑换60体力.*下次恢复: 0[0-6]:\d\d 全部恢复: 1[01]:\d\d:\d\d.*每日 5:00 重置价格/,
  );
  await tap('panel_addPower/change');
  await opened('panel_award');
  expect([player.count(9904), player.count(DIAMONDS)]).toEqual([310, 30]);
  expect(read('panel_award')).not.toContain('钻石');
  await tap('panel_award/closeClick');
  await until(() => all('panel_award').length === 0);
  const later = Date.now() + 1000;
  vi.spyOn(Date, 'now').mockReturnValue(later);
  await tap('panel_addPower/change');
  expect(notices.at(-1)).toBe('钻石不足!');
  vi.restoreAllMocks();
  dataMgr.refreshProps({ 9904: 360 });
  await pass(1.1);
  expect([text().includes('体力已满'), all('panel_addPower/change')]).toEqual([true, []]);
});

it('sells gold by a ladder that begins anew each day', async () => {
  player = await enter({ advanced: true });
  await open('panel_addPower', { typeName: 'gold' });
  await until(() => player.player.playerData.diamond2Gold.nextRefreshTime > 0);
  expect(text()).toMatch(/金币补充 消耗10钻石可兑换10000金币 每日 0:00 重置价格/);
  await tap('panel_addPower/change');
  await opened('panel_award');
  expect(player.player.playerData.diamond2Gold.todayBuyTimes).toBe(1);
  expect(text()).toContain('消耗20钻石可兑换15000金币');
});

it('tells how far the points go, and pays for each mark once', async () => {
  player = await enter({ advanced: true, change: has({ 9930: 250 }) });
  await open('page_shopingDarkGold');
  const page = 'page_shopingDarkGold';
  expect(read(page)).toMatch(/当前已获得 250 积分 \/300 再获得50点数到下一阶段/);
  await tap(`${page}/item_darkGold`);
  await opened('panel_shopReward');
  expect(read('panel_shopReward')).toMatch(/x126 黑金 x60 进度点数/);
  await tap('panel_shopReward/close');
  await tap(`${page}/part1`);
  expect(read(`${page}/ladder`)).toMatch(/100.*领取.*300.*不可领取/);
  player.drop('rechargeHandle.gainAccrueRecharge');
  await pass(0.6);
  await tap(all(`${page}/item_shopIntegral/claim`)[0]!);
  await opened('panel_award');
  expect(player.player.playerData.gameRecharge!.acumRecord).toEqual([100]);
  await tap('panel_award/closeClick');
  await until(() => all('panel_award').length + all('flyToParent/item_prop').length === 0);
  const letters = player.count(9214);
  for (const mark of [0, 1]) await tap(all(`${page}/item_shopIntegral/claim`)[mark]!);
  await pass(0.3);
  expect([all('panel_award'), player.count(9214)]).toEqual([[], letters]);
});

it('shows what real money would buy, and sells nothing', async () => {
  const change = ({ playerData }: Player) => {
    const now = Date.now();
    Object.assign(playerData.gameRecharge!, {
      todayBuy: { gift_3: 2, gift_2: 2 },
      lastBuyTime: now,
      buyDiamond: { diamond_1: 1 },
    });
    // The server's clock may be ahead of the client's.
    const starTime = now + 5000;
    playerData.gameRecharge!.monthCard = { starTime, endTime: starTime + 30 * A_DAY, use2Time: now };
    Object.assign(playerData.PropsBag, { 9920: 0 });
  };
  player = await enter({ advanced: true, change });
  const before = structuredClone(player.player.playerData);
  await open('page_shopping');
  expect(read('page_shopping')).toMatch(/60钻石 6元 300钻石 30元 首冲翻倍/);
  await tap(all('page_shopping/item_shoppingGood')[1]!);
  expect(read('page_shopping/choice')).toMatch(/钻石x300\n钻石x300 30元/);
  await tap('page_shopping/buyChoice');
  await until(() => notices.length > 0);
  expect(notices).toEqual(['购买失败：未进行付款']);
  await tap('page_shopping/cancelChoice');

  await tap('page_shopping/tab1');
  await pass(0.6);
  expect(read('page_shopping')).toMatch(/体力加油包 限一次.*技能材料包 限两次.*符文碎片包 12元 已售空/);
  await tap(all('page_shopping/item_shoppingGood').at(-1)!);
  expect(notices.at(-1)).toBe('已售完');

  await tap('page_shopping/tab2');
  expect(read('page_shopping')).toMatch(/到期时间： 30天后过期.*已购买.*购买：90元/);
  await tap('page_shopping/btn_sellThirtyYuan');
  expect(notices.at(-1)).toBe('月卡未过期');
  await tap('page_shopping/btn_foreverAdFreeCard');
  await until(() => notices.at(-1) === '购买失败：未进行付款');
  expect(player.player.playerData.PropsBag).toEqual(before.PropsBag);
  expect(player.player.playerData.gameRecharge).toEqual(before.gameRecharge);
});

it('shows what was paid for', async () => {
  player = await enter({ advanced: true, change: has({ 9920: 0 }) });
  await open('page_shopping');
  const row = cfgMgr.getData('Recharge').diamond_2!;
  const upProps = { [DIAMONDS]: player.count(DIAMONDS) + 600 };
  const gameRecharge = { ...player.player.playerData.gameRecharge!, buyDiamond: { diamond_2: 1 } };
  vi.spyOn(serverMgr, 'buyDiamonds').mockImplementation((_id, success) => {
    dataMgr.refreshgameRecharge(gameRecharge);
    success?.({ upProps: dataMgr.judgePropChange(upProps)!, gameRecharge } as never);
  });
  await tap(all('page_shopping/item_shoppingGood')[1]!);
  await tap('page_shopping/buyChoice');
  await opened('panel_award');
  expect(read('panel_award')).toContain(`x${2 * row.Props[DIAMONDS]!}`);
  expect(read('page_shopping')).toMatch(/300钻石 30元 680钻石/);
  vi.restoreAllMocks();
});
