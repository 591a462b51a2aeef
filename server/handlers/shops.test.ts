import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { cfgMgr } from '../../src/core/cfgMgr';
import { DIAMONDS } from '../../src/core/constants';
import { getSlotBundles } from '../../src/shop/mall';
import { AskingPlayer, noon } from '../../tests/support/asking';
import { loadTables } from '../../tests/support/tables';

const [DARK_GOLD, GOLD, POINTS] = [9901, 9903, 9930];
const A_DAY = 86400_000;
/** Refused: what no honest client sends, what costs too much, what is over */
const [UNBELIEVABLE, TOO_DEAR, NOT_OK] = [502, 1201, 2000];

let me: AskingPlayer;
beforeAll(loadTables);
beforeEach(() => {
  me = new AskingPlayer();
});

const price = (id: number) => cfgMgr.getData('Bundles')[id]!.Price;

it('sells what the goblins have, each thing once, until the money is gone', () => {
  const { goods } = me.ask('goblinShopHandler.shopStoreResetDaily').storeData;
  expect(goods).toHaveLength(8);
  expect(goods.every((good) => Number.isInteger(good!.price) && good!.price > 0)).toBe(true);
  const rune = goods.findIndex((good) => good!.param);
  const buy = (buyPos: unknown) => me.ask('goblinShopHandler.buyStoreGood', { buyPos });
  me.has({ [DIAMONDS]: goods[rune]!.price });
  const { report, storeData } = buy(rune);
  expect([report.upProps, storeData.goodsStock[rune]]).toEqual([{ [DIAMONDS]: 0 }, 0]);
  expect(me.player.runeBag.runes).toEqual([report.addRune]);
  expect([buy(rune), buy(rune - 1), buy(99), buy('0')]).toEqual([UNBELIEVABLE, TOO_DEAR, UNBELIEVABLE, UNBELIEVABLE]);
  // Nothing is sold to who has no room for another rune.
  me.has({ [GOLD]: 1e6 }).player.runeBag.maxNum = 1;
  expect(buy(0)).toBe(1202);
});

it('fills the store anew for more diamonds each time, and each day for nothing', () => {
  const refresh = () => {
    const before = me.count(DIAMONDS);
    me.ask('goblinShopHandler.shopStoreRefresh');
    return before - me.count(DIAMONDS);
  };
  me.has({ [DIAMONDS]: 1000 });
  expect(Array.from({ length: 7 }, refresh)).toEqual([10, 20, 30, 50, 80, 100, 100]);
  me.player.playerData.NPCaEvents.buffs = { goblinTribe: { OB102: 1 } };
  vi.setSystemTime(noon + A_DAY);
  const { storeData } = me.ask('goblinShopHandler.shopStoreResetDaily');
  expect(storeData).toMatchObject({ storeRefreshTimes: 0, adTodayWatch: 0 });
  const free = cfgMgr.getData('OrganizeBuff').OB102!.Values[1]!.value1!;
  expect(Array.from({ length: free + 2 }, refresh)).toEqual([...Array(free).fill(10), 10, 20]);
  // What is not due yet changes nothing.
  expect(me.ask('goblinShopHandler.shopStoreResetDaily').storeData.storeRefreshTimes).toBe(free + 2);
});

it('pays more for each ad, and nothing once the day is used up', () => {
  const watch = () => me.ask('goblinShopHandler.watchDiamondAd').upProps?.[DIAMONDS];
  me.has({ [DIAMONDS]: 0 });
  expect([watch(), watch(), watch(), watch(), watch(), watch()]).toEqual([21, 43, 76, 110, 165, undefined]);
  me.player.playerData.goblinShop!.store!.adTodayWatch = 0;
  me.has({ [DIAMONDS]: 0, 9922: 1 });
  expect(watch()).toBe(2 * (20 + 6));
});

it('holds eight lots, of which the best are dark gold and points', () => {
  const draw = (dropPos: number) => me.ask('goblinShopHandler.shopDrawAGood', { dropPos });
  me.ask('goblinShopHandler.refreshDrawTimes');
  me.has({ [DIAMONDS]: 600 });
  for (let lot = 0; lot < 8; lot++) expect(draw(lot)).toHaveProperty('report');
  const { drawsShow, todayDrawTimes } = me.player.playerData.goblinShop!.draws!;
  expect(drawsShow.map((lot) => lot!.quality).sort()).toEqual([1, 2, 3, 3, 4, 4, 5, 5]);
  expect([DARK_GOLD, POINTS]).toContain(drawsShow.find((lot) => lot!.quality === 1)!.propID);
  expect([todayDrawTimes, me.count(DIAMONDS), draw(0)]).toEqual([8, 100, UNBELIEVABLE]);
  me.ask('goblinShopHandler.shopDrawRefresh');
  expect(draw(0)).toBe(TOO_DEAR);
});

it('sells gold by the ladder of the day', () => {
  const buy = () => me.ask('goblinShopHandler.diamondBuyGold').upProps;
  me.has({ [DIAMONDS]: 40, [GOLD]: 0 });
  expect([buy(), buy()]).toEqual([
    { [DIAMONDS]: 30, [GOLD]: 10000 },
    { [DIAMONDS]: 10, [GOLD]: 25000 },
  ]);
  expect(me.ask('goblinShopHandler.diamondBuyGold')).toBe(TOO_DEAR);
  vi.setSystemTime(noon + A_DAY);
  expect(me.ask('goblinShopHandler.dailyResetDiamondBuy').diamond2Gold.todayBuyTimes).toBe(0);
  expect(buy()).toEqual({ [DIAMONDS]: 0, [GOLD]: 35000 });
});

it.each([
  ['a day', 1, 1],
  ['a week', 3, 4],
  ['a month', 5, 28],
])('sells what lies in a special place up to its limit for %s', (_time, bundlePos, days) => {
  const buy = (pos = bundlePos, bundleID = getSlotBundles()[bundlePos - 1]!) =>
    me.ask('rechargeHandle.darkShopBuyVPack', { bundlePos: pos, bundleID });
  const bundleID = getSlotBundles()[bundlePos - 1]!;
  const limit = cfgMgr.getData('Bundles')[bundleID]!.SellLimit!;
  expect(buy()).toBe(TOO_DEAR);
  me.has({ [DARK_GOLD]: 20000 });
  expect([buy(0), buy(bundlePos, 20701)]).toEqual([UNBELIEVABLE, UNBELIEVABLE]);
  for (let i = 0; i < limit; i++) expect(buy()).toHaveProperty('report');
  expect([me.count(DARK_GOLD), buy()]).toEqual([20000 - limit * price(bundleID), NOT_OK]);
  // The third of June is a Wednesday: its week ends with Saturday.
  vi.setSystemTime(noon + (days - 1) * A_DAY);
  if (days > 1) expect(buy()).toBe(NOT_OK);
  vi.setSystemTime(noon + days * A_DAY);
  expect(buy()).toHaveProperty('report');
});

it('sells other bundles by what the player owns, and never for real money', () => {
  const buy = (bundleID: unknown) => me.ask('rechargeHandle.darkShopBuyCommonPack', { bundleID });
  me.has({ [DARK_GOLD]: 20000 });
  expect(buy(20001).report.upProps).toMatchObject({ 20001: 1, [DARK_GOLD]: 20000 - 30, 9214: 2 });
  // The next one for newcomers takes its place.
  expect([buy(20001), buy(20003)]).toEqual([UNBELIEVABLE, UNBELIEVABLE]);
  expect(buy(20002)).toHaveProperty('report');
  const pass = [buy(20501), buy(20501)];
  expect([pass[0].report.upProps![20501], pass[1]]).toEqual([1, NOT_OK]);
  expect(Array.from({ length: 4 }, () => buy(20608)).map((answer) => 'report' in Object(answer))).toEqual([
    true,
    true,
    true,
    false,
  ]);
  expect([20703, 22601, 20201, 20901, 'constructor', undefined].map(buy)).toEqual(Array(6).fill(UNBELIEVABLE));
  vi.setSystemTime(noon + 30 * A_DAY);
  me.ask('rechargeHandle.updateDarkGoldShop');
  expect(buy(20501)).toHaveProperty('report');
});

it('sells heroes on the stage while they play there', () => {
  const buy = () => me.ask('rechargeHandle.darkShopBuyCommonPack', { bundleID: 20401 });
  me.has({ [DARK_GOLD]: 5000 });
  const { limitTime } = cfgMgr.getData('Bundles')[20401]!;
  vi.setSystemTime(limitTime!.startTime);
  expect(buy()).toBe(UNBELIEVABLE);
  vi.setSystemTime(limitTime!.startTime + 1);
  expect(buy().report.addHeroes!.map(({ b }) => b[0])).toEqual(['10841', '10842']);
  me.player.heroBag.maxNum = 3;
  expect(buy()).toBe(1202);
});

it('takes less for the second and third bundle of a hero zone, and has others the next day', () => {
  const { heroBuy } = me.ask('rechargeHandle.updateDarkGoldShop').darkShopInfo;
  expect(new Set(heroBuy).size).toBe(9);
  me.has({ [DARK_GOLD]: 9000 });
  const paid = (heroPos: number, heroBundleID = heroBuy[heroPos]) => {
    const before = me.count(DARK_GOLD);
    const answer = me.ask('rechargeHandle.darkShopBuyHeroPack', { heroPos, heroBundleID });
    return typeof answer === 'number' ? answer : before - me.count(DARK_GOLD);
  };
  const factors = [1, 0.75, 0.7];
  expect([4, 3, 5].map((pos) => paid(pos))).toEqual(
    [4, 3, 5].map((pos, i) => Math.floor(price(Number(heroBuy[pos])) * factors[i]!)),
  );
  expect(me.player.playerData.gameRecharge!.darkShop!.heroBuyRecord).toEqual([0, 0, 0, 2, 1, 3, 0, 0, 0]);
  expect([paid(4), paid(0, heroBuy[1]), paid(9)]).toEqual([UNBELIEVABLE, UNBELIEVABLE, UNBELIEVABLE]);
  expect(paid(0)).toBe(price(Number(heroBuy[0])));
  vi.setSystemTime(noon + A_DAY);
  expect(me.ask('rechargeHandle.updateDarkGoldShop').darkShopInfo.heroBuyRecord).toEqual(Array(9).fill(0));
});

it('pays for each mark of the points once', () => {
  const claim = (acumPoint: unknown) => me.ask('rechargeHandle.gainAccrueRecharge', { acumPoint });
  me.has({ [POINTS]: 600 });
  const { acumRecordInfo, report } = claim(600);
  expect([acumRecordInfo, report.addHeroes!.length]).toEqual([[600], 1]);
  expect([claim(600), claim(1000), claim(599)]).toEqual([UNBELIEVABLE, UNBELIEVABLE, UNBELIEVABLE]);
});

it('takes no real money, and gives nothing for it unless it was started so', () => {
  const asked = () => [
    me.ask('rechargeHandle.buyDiamonds', { rechargeId: 'diamond_1' }),
    me.ask('rechargeHandle.buyGiftPack', { giftPackId: 'gift_5' }),
    me.ask('rechargeHandle.buyVIPCard', { VIPCardId: 'VIP_month' }),
    me.ask('rechargeHandle.buyVIPCard', { VIPCardId: 'VIP_forever' }),
    me.ask('rechargeHandle.testBuyAnyPack', { bundleID: 20601 }),
  ];
  const before = structuredClone(me.player);
  expect(asked()).toEqual(Array(5).fill(UNBELIEVABLE));
  expect(me.player).toEqual(before);

  me.context.paysNothing = true;
  expect(asked().every((answer) => typeof answer === 'object')).toBe(true);
  // The first diamonds count double; a pack, a card that runs and one for good are not sold again.
  expect(me.count(DIAMONDS)).toBe(300 + 120 + 300);
  expect(asked().map((answer) => typeof answer)).toEqual(['object', 'number', 'number', 'number', 'object']);
  expect(me.count(DIAMONDS)).toBe(300 + 120 + 300 + 60);
});

it('counts packs by the day, whatever else was bought since', () => {
  me.context.paysNothing = true;
  const buy = () => typeof me.ask('rechargeHandle.buyGiftPack', { giftPackId: 'gift_5' }) === 'object';
  const buyAll = () => Array.from({ length: 9 }, buy).filter(Boolean).length;
  const limit = buyAll();
  expect([limit > 0, buy()]).toEqual([true, false]);
  vi.setSystemTime(noon + A_DAY);
  me.ask('rechargeHandle.buyDiamonds', { rechargeId: 'diamond_1' });
  expect(buyAll()).toBe(limit);
});

it('gives nothing twice on the day on which a month card is bought anew', () => {
  me.context.paysNothing = true;
  const renew = () => typeof me.ask('rechargeHandle.buyVIPCard', { VIPCardId: 'VIP_month' });
  const take = () => typeof me.ask('rechargeHandle.gainDaiyMonthCard', { VIPCardId: 'monthCard' });
  expect([renew(), take(), renew()]).toEqual(['object', 'object', 'number']);
  vi.setSystemTime(noon + 30 * A_DAY + 1000);
  expect([take(), renew(), take()]).toEqual(['object', 'object', 'number']);
});

it('gives the gift of a month card once a day, up to the day on which it ends', () => {
  const take = () => typeof me.ask('rechargeHandle.gainDaiyMonthCard', { VIPCardId: 'monthCard' }) === 'object';
  expect(take()).toBe(false);
  me.player.playerData.gameRecharge!.monthCard = { starTime: noon, endTime: noon + 30 * A_DAY, use2Time: 0 };
  expect([take(), take()]).toEqual([true, false]);
  vi.setSystemTime(noon + 30 * A_DAY + 1000);
  expect([take(), take()]).toEqual([true, false]);
  vi.setSystemTime(noon + 31 * A_DAY + 1000);
  expect(take()).toBe(false);
});

it('pays for heroes by their worth; with luck a scroll or a tome comes on top', () => {
  const sell = (...draws: number[]) => {
    const { b } = me.hero(10841);
    me.draws = draws;
    return Object.keys(me.ask('captainSellHeroHandle.sellHeroes', { sellHeroes: [b[1]] }).upProps!);
  };
  const paid = ['9119', '9120', '9902', '9903'];
  expect([sell(0, 0.99), sell(0.99, 0), sell()]).toEqual([
    [...paid.slice(0, 2), '9305', ...paid.slice(2)],
    [...paid.slice(0, 2), '9310', ...paid.slice(2)],
    paid,
  ]);
});
