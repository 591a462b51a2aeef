/** What exchange shops have in common: their wares, and how they sell them. */
import type { RewardEntry } from '../core/records';
import type { Screen } from '../widgets/screen';

/** What an exchange shop sells, as its table tells. */
export interface ExchangeRow {
  GSID: number;
  Name: string;
  /** What one unit gives; the first entry is the one shown */
  Content: RewardEntry[];
  /** Prop → price of one unit; there is one */
  Price: Record<string, number>;
  /** Over what the limit runs: 1 the account, 2 the day, 3 the week, 4 the month; the union also has 5, for none */
  BundleType: number;
  SellLimit: number | string;
}

/** The same as the player finds it in the shop. */
export interface PurchaseGoods extends ExchangeRow {
  isLimit?: boolean;
  /** How many units he may still buy; not 0 for goods without a limit */
  serverData: { nowSell: number };
  /** What he has decided on */
  buyInfo?: { buyTimes: number };
}

/** Asks how many units the player wants. `buy` gets the goods with what he has decided on. */
export function sellGoods(shop: Screen, data: PurchaseGoods, buy: (goods: PurchaseGoods) => void): void {
  if (!shop.clickEnable) return;
  if (data.serverData.nowSell === 0) shop.notice('已售空！');
  else shop.openPanel('panel_confirmPurchaseDialog', { callback: buy, data, parents: shop });
}

declare module '../core/tables' {
  interface Tables {
    EndlessExchange: Record<string, ExchangeRow>;
  }
}
