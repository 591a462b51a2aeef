import { cfgMgr } from '../core/cfgMgr';
import { notice } from '../core/managers';
import { isOpen } from '../core/store/mapProgress';
import { gameScene } from '../shell/gameScene';

/** Opens the page on which heroes are sold, or tells how far the player must come for it. */
export function openHeroSale(): void {
  const unlock = cfgMgr.getData('NewPlayerInit').chapterUnlock.Settings.empireSell!;
  if (isOpen(unlock)) gameScene.openPage('page_empireSell');
  else notice(unlock[4]);
}
