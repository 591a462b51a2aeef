import { beforeEach, expect, it, vi } from 'vitest';
import type { Player } from '../../../server/player';
import { hearNotices } from '../../../tests/support/notices';
import { all, drag, enter, open, opened, pass, read, see, tap, until } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { Constant, DIAMONDS } from '../../core/constants';
import { dataMgr } from '../../core/store/dataMgr';
import { CODES } from '../../net/codes';
import { serverMgr } from '../../net/serverMgr';
import { page_shop } from './page_shop';

const notices = hearNotices();
let player: Served;
let page: page_shop;

beforeEach(() => silence());

async function visit(change?: (player: Player) => void): Promise<void> {
  player = await enter({ advanced: true, change });
  await open('page_shop');
  await until(() => all('wares/item_prop').length === 9);
  page = see('page_shop').getComponent(page_shop)!;
  await until(() => page.clickEnable);
  await pass(0.5);
}

const has = (props: Record<string, number>) => (player: Player) => Object.assign(player.playerData.PropsBag, props);
const wares = () => all('wares/item_prop');
const store = () => player.player.playerData.goblinShop!.store!;
const closeAward = async () => {
  await opened('panel_award');
  await tap('panel_award/closeClick');
  await until(() => all('panel_award').length === 0);
  // What was won flies to its place.
  await until(() => all('flyToParent/item_prop').length === 0);
};

it('sells a thing once, and shows it as bought', async () => {
  await visit();
  const [good] = store().goods;
  const before = player.count(good!.propID);
  await tap(wares()[1]!);
  expect(read('BuyPanel')).toContain(`购买数量: ${good!.num} 价格: ${good!.price}`);
  await tap('BuyPanel/sure');
  await closeAward();
  expect(player.count(good!.propID) - before).toBe(good!.num);
  expect(page.storeCells.at(1).goodState).toBe(0);
  await tap(wares()[1]!);
  expect(all('BuyPanel')).toEqual([]);
});

it.each([
  ['道具不足', has({ [DIAMONDS]: 0, 9903: 0 })],
  ['符文已满,请清理符文', ({ runeBag }: Player) => Object.assign(runeBag, { maxNum: runeBag.runes.length })],
])('sells nothing: %s', async (notice, change) => {
  await visit(change);
  await tap(wares()[1]!);
  await tap('BuyPanel/sure');
  expect([notices, store().goodsStock[0]]).toEqual([[notice], 1]);
});

it('buys once and delivers once when the line drops', async () => {
  await visit();
  const [{ propID, num, price, currency }] = store().goods as [NonNullable<ReturnType<typeof store>['goods'][0]>];
  const [paid, got] = [player.count(currency), player.count(propID)];
  player.drop('goblinShopHandler.buyStoreGood');
  await tap(wares()[1]!);
  await tap('BuyPanel/sure');
  await closeAward();
  expect([paid - player.count(currency), player.count(propID) - got]).toEqual([price, num]);
  expect(dataMgr.getPropNumById(propID)).toBe(got + num);
});

it('goes on selling once the line was mended for something else', async () => {
  await visit();
  player.drop('achiveHandler.getAchiveData');
  await new Promise<unknown>((heard) => serverMgr.getAchiveData(heard));
  await tap(wares()[1]!);
  await tap('BuyPanel/sure');
  await closeAward();
  expect(store().goodsStock[0]).toBe(0);
});

it('sells nothing else than it has offered when the line is mended and other goods lie there', async () => {
  await visit();
  await tap(wares()[1]!);
  store().goods.reverse();
  player.drop('achiveHandler.getAchiveData');
  await new Promise<unknown>((heard) => serverMgr.getAchiveData(heard));
  await tap('BuyPanel/sure');
  await pass(0.5);
  expect(store().goodsStock).not.toContain(0);
});

it('fills the shelves anew for a price that climbs, not twice in a second', async () => {
  await visit();
  const before = store().goods;
  await tap('refreshStore');
  await until(() => store().storeRefreshTimes === 1);
  expect(store().goods).not.toEqual(before);
  const price = () => page.refreshPrice.text;
  await until(() => price() === `${dataMgr.getStoreRefreshPrice()}` || price() === '免费');
  await tap('refreshStore');
  expect(notices).toEqual(['刷新冷却1秒']);
  expect(store().storeRefreshTimes).toBe(1);
});

it('gives diamonds for ads and tells what the next one brings', async () => {
  await visit(has({ [DIAMONDS]: 100, 9921: 0, 9922: 0 }));
  expect(read('wares/item_prop')).toContain('x21');
  await tap('wares/item_prop');
  await closeAward();
  expect([player.count(DIAMONDS), notices.at(-1)]).toEqual([121, '下次观看广告可获得 [22] 钻石']);
  expect(read('wares/item_prop')).toContain('4/5');
});

it('draws lots until the diamonds are gone', async () => {
  await visit(has({ [DIAMONDS]: 50 }));
  await tap('page_shop/tab2');
  await until(() => page.clickEnable && all('lots/item_prop').length === 8);
  await pass(0.5);
  const lots = () => all('lots/item_prop');
  for (const lot of [0, 1, 2]) {
    await tap(lots()[lot]!);
    await closeAward();
  }
  await tap(lots()[3]!);
  const { drawsShow, todayDrawTimes } = player.player.playerData.goblinShop!.draws!;
  expect([notices.at(-1), todayDrawTimes, drawsShow.filter(Boolean).length]).toEqual(['钻石不足', 3, 3]);
  expect(page.drawCount.text).toBe('6');
  await tap('refreshDraw');
  await until(() => player.player.playerData.goblinShop!.draws!.drawsShow.every((lot) => !lot));
  await pass(0.6);
  await tap('refreshDraw');
  expect(notices.at(-1)).toMatch(/^刷新冷却\d秒$/);
});

it('draws one lot at a time, and spares an ad only for that one', async () => {
  await visit(has({ 9921: 1 }));
  await tap('page_shop/tab2');
  await until(() => page.clickEnable && all('lots/item_prop').length === 8);
  const lots = all('lots/item_prop');
  await tap(lots[0]!);
  await until(() => player.player.playerData.goblinShop!.draws!.todayDrawTimes === 1);
  await pass(0.1);
  await tap(lots[1]!);
  await closeAward();
  expect([player.player.playerData.goblinShop!.draws!.todayDrawTimes, notices]).toEqual([1, ['永久卡免广告']]);
});

it('draws on when the line is lost with a prize, and new lots lie there since', async () => {
  const aDay = { todayDrawTimes: 3, drawNextResetTime: Date.now() + Constant.A_HOUR_TIME };
  await visit(({ playerData }) => Object.assign(playerData.goblinShop!.draws!, aDay));
  await tap('page_shop/tab2');
  await until(() => page.clickEnable && all('lots/item_prop').length === 8);
  const draws = () => player.player.playerData.goblinShop!.draws!;
  player.hold('goblinShopHandler.shopDrawAGood');
  player.drop('goblinShopHandler.refreshDrawTimes');
  await tap(all('lots/item_prop')[0]!);
  draws().drawNextResetTime = dataMgr.getGoblinShop()!.draws!.drawNextResetTime = Date.now() - 1;
  await until(() => draws().drawNextResetTime > Date.now() && page.clickEnable);
  expect(page.drawDot.active).toBe(true);
  await pass(1);
  await tap(all('lots/item_prop')[1]!);
  await closeAward();
  expect(draws().drawsShow.findIndex(Boolean)).toBe(1);
});

it('changes tabs under a finger', async () => {
  await visit();
  await drag('wares/item_prop', { x: -300 });
  await pass(0.3);
  expect([page.isShop, page.strip.x]).toEqual([false, -750]);
  await drag('lots/item_prop', { x: 40 });
  await pass(0.3);
  expect([page.isShop, page.strip.x]).toEqual([false, -750]);
  await drag('lots/item_prop', { x: 400 });
  await pass(0.3);
  expect([page.isShop, page.strip.x]).toEqual([true, 0]);
});

it('has new goods when a day begins, and asks again after a minute where that fails', async () => {
  await visit();
  const { goods } = store();
  const now = Date.now();
  store().storeNextResetTime = dataMgr.getGoblinShopStore().storeNextResetTime = now - 10_000;
  player.refuse('goblinShopHandler.shopStoreResetDaily', CODES.NOT_OK);
  await pass(3);
  expect(store().goods).toEqual(goods);
  await tap(wares()[1]!);
  vi.spyOn(Date, 'now').mockImplementation(() => now + 2 * Constant.A_MIN_TIME);
  await pass(1.1);
  await until(() => store().storeNextResetTime > now);
  vi.restoreAllMocks();
  expect(store().goods).not.toEqual(goods);
  // Nobody is asked any more whether he wants what was there yesterday.
  await until(() => all('BuyPanel').length === 0);
});
