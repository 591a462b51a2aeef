/** The goblins' store and lottery, gold for diamonds, recharge and the dark-gold shop. */
import type { Reply } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import type { RuneRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type {
  DarkShop,
  GoblinDraws,
  GoblinStore,
  GoldPurchases,
  PropCounts,
  RechargeInfo,
} from '../../core/store/playerData';
import { toolMgr } from '../../core/toolMgr';
import type { ServerMgr } from '../serverMgr';
import { takeProps, takeRewards } from './props';
import type { Id, Rewards } from './records';
import { route } from './route';

interface Bought {
  report: { upProps?: PropCounts; addRune?: RuneRecord };
}

interface Recharged {
  upProps: PropCounts;
  gameRecharge: RechargeInfo;
}

interface Bundle {
  report: Rewards;
}

declare module './route' {
  interface Routes {
    goblinShopHandler: {
      refreshDrawTimes(): { drawData: GoblinDraws };
      shopStoreResetDaily(): { storeData: GoblinStore };
      shopStoreRefresh(): { upProps: PropCounts; storeData: GoblinStore };
      shopDrawRefresh(): { upProps: PropCounts; drawData: GoblinDraws };
      shopDrawAGood(request: { dropPos: number }): Bought & { drawData: GoblinDraws };
      watchDiamondAd(): { storeData: GoblinStore; upProps: PropCounts };
      buyStoreGood(request: { buyPos: number }): Bought & { storeData: GoblinStore };
      dailyResetDiamondBuy(): { diamond2Gold: GoldPurchases };
      diamondBuyGold(): { diamond2Gold: GoldPurchases; upProps: PropCounts };
    };
    rechargeHandle: {
      buyDiamonds(request: { rechargeId: Id }): Recharged;
      buyGiftPack(request: { giftPackId: Id }): Recharged;
      buyVIPCard(request: { VIPCardId: 'VIP_month' | 'VIP_forever' }): Recharged;
      gainDaiyMonthCard(request: { VIPCardId: 'monthCard' | 'monthCard_parr' }): { upProps: PropCounts };
      updateDarkGoldShop(): { darkShopInfo: DarkShop; report?: Rewards };
      updateRechargeData(): { gameRecharge: RechargeInfo };
      darkShopBuyVPack(request: { bundlePos: number; bundleID: Id }): Bundle & { darkShopInfo: DarkShop };
      darkShopBuyCommonPack(request: { bundleID: Id }): Bundle;
      darkShopBuyHeroPack(request: { heroPos: number; heroBundleID: Id }): Bundle & { darkShopInfo: DarkShop };
      gainAccrueRecharge(request: { acumPoint: number }): Bundle & { acumRecordInfo: number[] };
      testBuyAnyPack(request: { bundleID: Id }): Bundle;
    };
  }
}

export const shops = methodsOf<ServerMgr>()({
  refreshDrawTimes: route('gameLogic_refreshDrawTimes', [], (reply) => {
    dataMgr.setGoblinShopDraws(reply.drawData);
    return reply;
  }),

  shopStoreResetDaily: route('gameLogic_shopStoreResetDaily', [], (reply) => {
    dataMgr.setGoblinShopStore(reply.storeData);
    return reply;
  }),

  refreshShopStroe: route('gameLogic_shopStoreRefresh', [], (reply) => {
    dataMgr.refreshProps(reply.upProps);
    dataMgr.setGoblinShopStore(reply.storeData);
    return reply;
  }),

  shopDrawRefresh: route('gameLogic_shopDrawRefresh', [], (reply) => {
    dataMgr.refreshProps(reply.upProps);
    dataMgr.setGoblinShopDraws(reply.drawData);
    return reply;
  }),

  shopDrawAGood: route('gameLogic_shopDrawAGood', ['dropPos'], (reply) => {
    dataMgr.setGoblinShopDraws(reply.drawData);
    dataMgr.refreshProps(reply.report.upProps);
    addRune(reply);
    return reply;
  }),

  watchDiamondAd: route('gameLogic_watchDiamondAd', [], (reply) => {
    dataMgr.addWatchDiamondAdTimes(reply.storeData.adTodayWatch);
    dataMgr.setGoblinShopStore(reply.storeData);
    return takeProps(reply);
  }),

  /** Asks for nothing where no slot is named. */
  buyStoreGood(buyPos: number, success?: Reply, failure?: Reply): void {
    if (!Number.isFinite(buyPos)) {
      console.log('buyStoreGood: no slot', buyPos);
      return;
    }
    const take = (reply: Bought & { storeData: GoblinStore }) => {
      dataMgr.setGoblinShopStore(reply.storeData);
      const report = takeProps(reply.report);
      addRune(reply);
      success?.({ ...reply, report });
    };
    this.ask('gameLogic_buyStoreGood', { buyPos }, take, failure);
  },

  dailyResetDiamondBuy(success?: () => void): void {
    this.ask('gameLogic_dailyResetDiamondBuy', {}, (reply) => {
      dataMgr.refreshDiamond2Gold(reply.diamond2Gold);
      success?.();
    });
  },

  buyGold: route('gameLogic_diamondBuyGold', [], (reply) => {
    dataMgr.refreshDiamond2Gold(reply.diamond2Gold);
    return takeProps(reply);
  }),

  buyDiamonds: route('gameLogic_buyDiamonds', ['rechargeId'], takeRecharge),
  buyGiftPack: route('gameLogic_buyGiftPack', ['giftPackId'], takeRecharge),
  buyVIPCard: route('gameLogic_buyVIPCard', ['VIPCardId'], takeRecharge),
  /** Claims what a month card gives each day. */
  gainDaiyMonthCard: route('gameLogic_gainDaiyMonthCard', ['VIPCardId'], takeProps),

  /** Brings the dark-gold shop to a new day. */
  updateDarkGoldShop: route('gameLogic_updateDarkGoldShop', [], ({ darkShopInfo, report }) => {
    dataMgr.refreshDarkShopData(darkShopInfo);
    dataMgr.refreshProps(report?.upProps);
    return report;
  }),

  darkRefreshDoubleData: route('gameLogic_updateRechargeData', [], (reply) => {
    dataMgr.setDarkDoubleData(reply.gameRecharge.darkGoldDouble);
    return reply;
  }),

  darkShopBuyVPack: route('gameLogic_darkShopBuyVPack', ['bundlePos', 'bundleID'], takeBundle),
  darkShopBuyCommonPack: route('gameLogic_darkShopBuyCommonPack', ['bundleID'], ({ report }) => takeRewards(report)),
  darkShopBuyHeroPack: route('gameLogic_darkShopBuyHeroPack', ['heroPos', 'heroBundleID'], takeBundle),

  /** Claims a step of the points that purchases add up to. */
  gainAccrueRecharge: route('gameLogic_gainAccrueRecharge', ['acumPoint'], ({ acumRecordInfo, report }) => {
    dataMgr.setDarkShopAcumRecord(acumRecordInfo);
    return takeRewards(report);
  }),

  /** For developers */
  testBuyAnyPack(bundleID: Id): void {
    this.ask('gameLogic_testBuyAnyPack', { bundleID }, ({ report }) =>
      toolMgr.showReward(takeRewards(report), false, 'shopping'),
    );
  },
});

function addRune({ report }: Bought): void {
  if (report.addRune) dataMgr.addRunes([report.addRune]);
}

function takeRecharge(reply: Recharged) {
  const heard = takeProps(reply);
  dataMgr.refreshgameRecharge(reply.gameRecharge);
  return heard;
}

function takeBundle({ darkShopInfo, report }: Bundle & { darkShopInfo: DarkShop }) {
  dataMgr.refreshDarkShopData(darkShopInfo);
  return takeRewards(report);
}
