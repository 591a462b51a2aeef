/** Shops and recharge. */
import type { Reply } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import { dataMgr } from '../../core/store/dataMgr';
import type { ServerMgr } from '../serverMgr';

export const shops = methodsOf<ServerMgr>()({
  /** Brings the dark-gold shop to a new day. */
  updateDarkGoldShop(success?: Reply, failure?: Reply): void {
    const take: Reply = ({ darkShopInfo, report }) => {
      dataMgr.refreshDarkShopData(darkShopInfo);
      success?.(report);
    };
    this.ask('gameLogic_updateDarkGoldShop', {}, take, failure);
  },
});
