/** Purchases: cards and packs, the dark-gold shop, the goblin shop, gold for diamonds. */
import { managers, type Reply } from '../managers';
import { methodsOf } from '../methods';
import { toolMgr } from '../toolMgr';
import type { DataMgr } from './dataMgr';
import type { DarkShop, GoblinDraws, GoblinShop, GoblinStore, GoldPurchases, RechargeInfo } from './playerData';

export const shops = methodsOf<DataMgr>()({
  refreshgameRecharge(record?: RechargeInfo): void {
    this.playerData.gameRecharge = record;
  },

  getTodayBuy(): RechargeInfo['todayBuy'] | null {
    return this.playerData.gameRecharge?.todayBuy ?? null;
  },

  getlastBuyTime(): number | null {
    return this.playerData.gameRecharge?.lastBuyTime ?? null;
  },

  getBuyMonthCard(): RechargeInfo['monthCard'] | null {
    return this.playerData.gameRecharge?.monthCard ?? null;
  },

  getBuyMonthCardParr(): RechargeInfo['monthCard_parr'] | null {
    return this.playerData.gameRecharge?.monthCard_parr ?? null;
  },

  /** When the card's daily reward was last taken; likewise below for the second card. */
  getMonthCardTodayRewardState(): number | undefined {
    return this.getBuyMonthCard()?.use2Time;
  },

  getMonthCard_ParrTodayRewardState(): number {
    return this.getBuyMonthCardParr()?.use2Time ?? 0;
  },

  getBuyDiamond(): RechargeInfo['buyDiamond'] | undefined {
    return this.playerData.gameRecharge?.buyDiamond;
  },

  getRechargeRecord(): Record<string, unknown> {
    return this.playerData.RechargeRecord;
  },

  getDarkShopData(): DarkShop | undefined {
    return this.playerData.gameRecharge?.darkShop;
  },

  refreshDarkShopData(record?: DarkShop): void {
    if (record && this.playerData.gameRecharge) this.playerData.gameRecharge.darkShop = record;
  },

  /** Brings the dark-gold shop up to date when a day has begun since. */
  judgeRefreshDark(success?: Reply, failure?: Reply, unchanged?: Reply): void {
    const today = toolMgr.dayStart(this.getTime());
    if (this.getDarkShopData()?.day === today) unchanged?.();
    else managers.serverMgr.updateDarkGoldShop(success, failure);
  },

  getDarkShopAcumRecord(): number[] | undefined {
    return this.playerData.gameRecharge?.acumRecord;
  },

  setDarkShopAcumRecord(marks?: number[]): void {
    if (marks && this.playerData.gameRecharge) this.playerData.gameRecharge.acumRecord = marks;
  },

  getDarkShopDouble(): RechargeInfo['darkGoldDouble'] | undefined {
    return this.playerData.gameRecharge?.darkGoldDouble;
  },

  setDarkDoubleData(counts: RechargeInfo['darkGoldDouble']): void {
    if (this.playerData.gameRecharge) this.playerData.gameRecharge.darkGoldDouble = counts;
  },

  getGoblinShopStore(): Partial<GoblinStore> {
    return this.getGoblinShop()?.store ?? {};
  },

  getGoblinShopDraws(): Partial<GoblinDraws> {
    return this.getGoblinShop()?.draws ?? {};
  },

  setGoblinShopStore(store?: GoblinStore): void {
    this.makeGoblinShop().store = store;
  },

  setGoblinShopDraws(draws?: GoblinDraws): void {
    this.makeGoblinShop().draws = draws;
  },

  getGoblinShop(): GoblinShop | undefined {
    if (!this.goblinShop) console.error('没有商店信息??');
    return this.goblinShop;
  },

  /** The shop's record, made when the player's first visit brings it. */
  makeGoblinShop(): GoblinShop {
    this.goblinShop ??= this.playerData.goblinShop = {};
    return this.goblinShop;
  },

  getTodayBuyGoldTimes(): number {
    return this.playerData.diamond2Gold.todayBuyTimes;
  },

  getNextRefreshGoldTime(): number {
    return this.playerData.diamond2Gold.nextRefreshTime;
  },

  refreshDiamond2Gold(record: GoldPurchases): void {
    this.playerData.diamond2Gold = record;
  },
});
