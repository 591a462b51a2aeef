/** What the goblins' store and their lottery have in common. */
import { cfgMgr } from '../core/cfgMgr';
import { type Node, stopTweens, tween } from '../engine';

/** What shopkeepers say */
export const words = () => cfgMgr.getShopSettingCfg().ShopWords.Settings;

const DEPTH = 50;

/** Comes up from below. */
export function rise(node: Node, y = 0): void {
  stopTweens(node);
  Object.assign(node, { y: y - DEPTH, opacity: 0 });
  tween(node).to(0.5, { y, opacity: 255 }, 'quadOut').start();
}
