/** How a dialog that has changed something tells the screen beneath it. */
import type { Built, PageName, PanelName, ScreenOf } from '../screens';
import { gameScene } from './gameScene';

/** The dialog in front, where it is the one of this name. */
export const frontPanel = <Name extends PanelName & Built>(name: Name): ScreenOf<Name> | null =>
  gameScene.getNowPanel()?.getComponent<ScreenOf<Name>>(name) ?? null;

export const frontPage = <Name extends PageName & Built>(name: Name): ScreenOf<Name> | null =>
  gameScene.getNowPage()?.getComponent<ScreenOf<Name>>(name) ?? null;
