/** Shops and recharge. */
import { dataMgr } from '../../core/store/dataMgr';
import type { DarkShop } from '../../core/store/playerData';
import type { Rewards } from './records';
import { route } from './route';

declare module './route' {
  interface Routes {
    rechargeHandle: {
      updateDarkGoldShop(): { darkShopInfo: DarkShop; report?: Rewards };
    };
  }
}

export const shops = {
  /** Brings the dark-gold shop to a new day. */
  updateDarkGoldShop: route('gameLogic_updateDarkGoldShop', [], ({ darkShopInfo, report }) => {
    dataMgr.refreshDarkShopData(darkShopInfo);
    return report;
  }),
};
