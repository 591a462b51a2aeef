import { cfgMgr } from '../core/cfgMgr';
import { resMgr } from '../core/resMgr';

/** A prop's picture, which several props may share. */
export const propIcon = (prop: number | string): string | undefined =>
  resMgr.getPropSpriteFrame(cfgMgr.getData('Props')[prop]?.Icon ?? prop);
