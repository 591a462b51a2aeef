/** How a page reaches the dialog that lies over it. */
import type { Built, PanelName, ScreenOf } from '../screens';
import { gameScene } from './gameScene';

/** The dialog in front, where it is the one of this name. */
export const frontPanel = <Name extends PanelName & Built>(name: Name): ScreenOf<Name> | null =>
  gameScene.getNowPanel()?.getComponent<ScreenOf<Name>>(name) ?? null;
