/** Purchases: cards and packs, the dark-gold shop, the goblin shop, gold for diamonds. */
import { cfgMgr } from '../cfgMgr';
import { Constant, CURRENCY_ID } from '../constants';
import { managers, type Reply } from '../managers';
import { methodsOf } from '../methods';
import { toolMgr } from '../toolMgr';
import type { DataMgr } from './dataMgr';
import type {
  DarkShop,
  GoblinDraws,
  GoblinShop,
  GoblinStore,
  GoldPurchases,
  MonthCard,
  RechargeInfo,
} from './playerData';

const A_DAY = Constant.A_DAAY_TIME;
/** Of the goblins' lottery */
export const LOTS = 8;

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

  /** In how many days a card ends; it still gives on the last, which is 0. Null for one that was never bought. */
  getCardDays(card?: MonthCard | null): number | null {
    if (!card?.starTime) return null;
    const { starTime, endTime = 0 } = card;
    const days = Math.ceil((endTime - starTime) / A_DAY);
    // A client whose clock is behind that of the server must not count a day more than there are.
    return Math.min(days, Math.ceil((starTime + days * A_DAY - this.getTime()) / A_DAY));
  },

  /** A card gives once a day, up to the day on which it ends. */
  isCardGiftDue(card?: MonthCard | null): boolean {
    return (this.getCardDays(card) ?? -1) >= 0 && toolMgr.dayStart(Date.now()) > card!.use2Time;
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

  /** What the next paid refresh of the store costs. Friends of the goblins pay the first price some times more. */
  getStoreRefreshPrice(): number {
    const { costs, overCost } = cfgMgr.getShopSettingCfg().StoreRefresh.Settings;
    const free = this.getPlayerOBuff('goblinTribe', 'OB102')?.value1 ?? 0;
    return costs[Math.max(0, (this.getGoblinShopStore().storeRefreshTimes ?? 0) - free)] ?? overCost;
  },

  /** What the next ad in the store brings; nothing once the day's ads are watched. Each makes those to come richer. */
  getAdAward(): { diamonds: number; award: number; growth: number; left: number; most: number } {
    const { awards, addDiamond, maxAddDiamond } = cfgMgr.getShopSettingCfg().WatchAdAwards.Settings;
    const watched = this.getGoblinShopStore().adTodayWatch ?? 0;
    const growth = Math.min((this.getWatchDiamondAdTimes() + 1) * addDiamond, maxAddDiamond);
    const factor = this.getPropNumById(CURRENCY_ID.DOUBLE_AD_DIAMOND) > 0 ? 2 : 1;
    const award = awards[watched] ?? 0;
    const diamonds = award && (award + growth) * factor;
    return { diamonds, award, growth, left: awards.length - watched, most: awards.length };
  },

  /** What the next draw costs: diamonds, or an ad */
  getDrawPrice(): number | 'AD' {
    const { costs, overCost, dailyResetTime } = cfgMgr.getShopSettingCfg().DrawRefreshDrops.Settings;
    const drawn = this.getGoblinShopDraws().todayDrawTimes ?? 0;
    return drawn >= dailyResetTime ? overCost : (costs[drawn] ?? overCost);
  },

  isDrawFree(): boolean {
    const { costs } = cfgMgr.getShopSettingCfg().DrawRefreshDrops.Settings;
    return costs[this.getGoblinShopDraws().todayDrawTimes ?? 0] === 0;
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

  /** What gold costs next, and how much there is for it: the last steps repeat. */
  getGoldOffer(): { price: number; gold: number } {
    const { costDiamond, gainGold } = cfgMgr.getShopSettingCfg().Diamond2Gold.Settings;
    const bought = this.getTodayBuyGoldTimes();
    return { price: costDiamond[bought] || costDiamond.at(-1)!, gold: gainGold[bought] || gainGold.at(-1)! };
  },

  /** What vigour costs next, and how much there is for it */
  getVigourOffer(): { price: number; vigour: number } {
    const { costDiamonds, overCost, gainVigours } = cfgMgr.getData('OrgEventSettings').buyVigours.Settings;
    return { price: costDiamonds[this.getNPCaEvents().todayBuyVigourTimes] || overCost, vigour: gainVigours };
  },

  refreshDiamond2Gold(record: GoldPurchases): void {
    this.playerData.diamond2Gold = record;
  },
});
