import { beforeEach, expect, it, vi } from 'vitest';
import type { Player } from '../../../server/player';
import { hearNotices } from '../../../tests/support/notices';
import { all, drag, enter, open, opened, pass, read, see, tap, until } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { cfgMgr } from '../../core/cfgMgr';
import { GameVersion } from '../../core/constants';
import { LocalStorageMgr, localStorageMgr } from '../../core/localStorageMgr';
import { dataMgr } from '../../core/store/dataMgr';
import type { Node } from '../../engine';
import { gameScene } from '../../shell/gameScene';
import { page_shoppingApp } from './page_shoppingApp';

const notices = hearNotices();
let player: Served;
let page: page_shoppingApp;

beforeEach(() => silence());

async function visit(change?: (player: Player) => void): Promise<void> {
  player = await enter({ advanced: true, change });
  // The main screen brings the mall up to date before it opens it.
  gameScene.clickBtn(undefined, 'shopping');
  await opened('page_shoppingApp');
  page = see('page_shoppingApp').getComponent(page_shoppingApp)!;
  await pass(0.3);
  await tap('page_shoppingApp/special');
}

const gold = () => player.count(9901);
const cards = () => all('page_shoppingApp/item_shopSmall');
const boxes = () => all('page_shoppingApp/item_shopHeroBundle');

async function buy(card: Node): Promise<void> {
  await tap(card);
  await opened('panel_shopReward');
  await tap('panel_shopReward/btnClick');
}

/** Each new hero introduces himself before the award can be closed. */
async function closeAward(heroes = 0): Promise<void> {
  await opened('panel_award');
  for (let met = 0; met < heroes; met++) {
    await opened('panel_recruitHero');
    await tap('panel_recruitHero/closeClick');
    await until(() => all('panel_recruitHero').length === 0 || met < heroes - 1);
  }
  await tap('panel_award/closeClick');
  await until(() => all('panel_award').length + all('flyToParent/item_prop').length === 0);
}

it('sells a special offer up to its limit; a line that drops changes nothing', async () => {
  await visit();
  const [id] = page.specialBundlesID;
  const { Price, SellLimit } = cfgMgr.getData('Bundles')[id!]!;
  expect(cards()).toHaveLength(6);
  const before = gold();
  player.drop('rechargeHandle.darkShopBuyVPack');
  for (let bought = 0; bought < SellLimit!; bought++) {
    await buy(cards()[0]!);
    await closeAward();
  }
  expect(before - gold()).toBe(Price * SellLimit!);
  expect(player.player.playerData.gameRecharge!.darkShop!.dayBuy[id!]).toBe(SellLimit);
  await tap(cards()[0]!);
  expect(notices.at(-1)).toBe('已售空');
});

it.each([
  ['黑金不足', ({ playerData }: Player) => Object.assign(playerData.PropsBag, { 9901: 10 })],
  ['当前背包中符文或英雄数量已满，无法购买', ({ heroBag }: Player) => Object.assign(heroBag, { maxNum: 1000 })],
])('sells no heroes: %s', async (notice, change) => {
  await visit(change);
  await tap('page_shoppingApp/hero');
  const before = gold();
  await buy(boxes()[0]!);
  expect([notices.at(-1), gold()]).toEqual([notice, before]);
});

it('takes less for each further box of a zone, and shuts those that are sold', async () => {
  await visit();
  await tap('page_shoppingApp/hero');
  const { heroBuy } = player.player.playerData.gameRecharge!.darkShop!;
  const prices = heroBuy.slice(0, 3).map((id) => cfgMgr.getData('Bundles')[id]!.Price);
  const paid: number[] = [];
  const told: string[] = [];
  for (const place of [0, 1, 2]) {
    const before = gold();
    await buy(boxes()[place]!);
    await closeAward(cfgMgr.getData('Bundles')[heroBuy[place]!]!.Content.length);
    paid.push(before - gold());
    told.push(page.zoneDiscounts[0]!.text);
  }
  expect(paid).toEqual([0, 1, 2].map((i) => Math.floor(prices[i]! * [1, 0.75, 0.7][i]!)));
  expect(told).toEqual(['(当前折扣:-25%)', '(当前折扣:-30%)', '(当前折扣:-30%)']);
  expect(read('page_shoppingApp/item_shopHeroBundle')).toMatch(/已售空.*-0%/);
  await tap(boxes()[2]!);
  expect(notices.at(-1)).toBe('已售空');
});

it('leads to more dark gold wherever a finger meets the sum', async () => {
  await visit();
  const plus = see('page_shoppingApp/openDarkGoldPanel').children[1]!;
  await tap(plus);
  await opened('page_shopingDarkGold');
});

it('turns its stage by itself, by arrows and under a finger', async () => {
  await visit();
  const shown = () => page.stage.recozoneData[page.stage.playing];
  const [first, second, ...others] = page.stage.recozoneData;
  await pass(4);
  expect(shown()).toBe(second);
  await tap('page_shoppingApp/clickLeft1');
  await pass(0.4);
  expect(shown()).toBe(first);
  await drag('page_shoppingApp/item_shopBig', { x: 200 });
  await pass(0.4);
  expect([shown(), all('panel_shopReward')]).toEqual([others.at(-1), []]);
  await tap('page_shoppingApp/item_shopBig');
  await opened('panel_shopReward');
});

it('tells on its stage too what is sold out', async () => {
  const change = ({ playerData }: Player) => Object.assign(playerData.gameRecharge!.darkShop!.monthBuy, { 20701: 3 });
  await visit(change);
  while (page.stage.recozoneData[page.stage.playing] !== 20701) await tap('page_shoppingApp/clickRight1');
  await pass(0.4);
  await buy(see('page_shoppingApp/item_shopBig'));
  expect(notices.at(-1)).toBe('已售空');
});

it('takes from the stage what has had its time', async () => {
  await visit();
  const before = page.stage.recozoneData.length;
  const { limitTime } = cfgMgr.getData('Bundles')[20402]!;
  expect(page.stage.recozoneData).toContain(20402);
  const end = limitTime!.endTime;
  limitTime!.endTime = Date.now() - 60_000;
  await pass(0.1);
  limitTime!.endTime = end;
  expect([page.stage.recozoneData.includes(20402), page.stage.recozoneData.length]).toEqual([false, before - 1]);
  expect(all('page_shoppingApp/StageLamp')).toHaveLength(before - 1);
});

it("brings other heroes at midnight, and takes yesterday's out of sight", async () => {
  await visit();
  await tap('page_shoppingApp/hero');
  await tap(boxes()[0]!);
  await opened('panel_shopReward');
  // Who it is lies over the bundle.
  await tap('panel_shopReward/item_prop');
  await opened('panel_recruitHero');
  const { heroBuy } = player.player.playerData.gameRecharge!.darkShop!;
  const tomorrow = Date.now() + 86400_000;
  vi.spyOn(Date, 'now').mockImplementation(() => tomorrow);
  await pass(0.2);
  await until(() => player.player.playerData.gameRecharge!.darkShop!.heroBuy.join() !== heroBuy.join());
  await until(() => all('panel_shopReward').length === 0);
  await tap('panel_recruitHero/closeClick');
  await until(() => gameScene.getNowPanel() === undefined);
  vi.restoreAllMocks();
});

it('sells the next pass to whoever plays on into its month', async () => {
  await visit(({ playerData }) => Object.assign(playerData.PropsBag, { 20501: 1 }));
  await tap('page_shoppingApp/proof');
  await tap(cards()[0]!);
  expect(notices.at(-1)).toBe('已售空');
  vi.setSystemTime(Date.now() + 31 * 86400_000);
  await until(() => player.count(20501) === 0);
  await tap('page_shoppingApp/proof');
  await buy(cards()[0]!);
  await closeAward();
  expect(player.count(20501)).toBe(1);
  vi.useRealTimers();
});

it('calls to what is new in each part, but not in the mainland', async () => {
  const dots = () => page.dots.map((dot) => dot.active);
  await visit();
  expect(dots()).toEqual([false, false, false]);
  dataMgr.setGameVersion(GameVersion.International);
  localStorageMgr.setshoppingApp(new LocalStorageMgr().getShoppingApp());
  page.onShow();
  expect(dots()).toEqual([true, true, true]);
  for (const tab of ['resident', 'proof', 'hero']) await tap(`page_shoppingApp/${tab}`);
  expect(dots()).toEqual([false, false, false]);
  dataMgr.setGameVersion(GameVersion.Mainland);
});

it('opens from a bundle of each kind', async () => {
  await visit();
  await open('panel_shopReward', {
    state: 'none',
    data: { Name: '黑金锭', Currencies: 'R', Content: [{ type: 'prop', ID: 9901, num: 126 }] },
    bundleID: 1,
    timeType: 'dark',
  });
  expect(read('panel_shopReward')).toContain('注意：进度点数不享受翻倍');
  expect(all('panel_shopReward/btnClick')).toEqual([]);
});
