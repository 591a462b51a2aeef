import { type EventType, eventMgr, type KeyOf, type Listener } from '../core/eventMgr';
import { managers } from '../core/managers';
import { tween } from '../engine';
import { Screen } from './screen';

/** A screen that fills the window. What its node "panel" holds fades in. */
export abstract class page extends Screen {
  protected tellClosed(): void {
    managers.gameScene.closePage();
  }

  protected playShow(): void {
    const panel = this.node.find('panel');
    if (!panel) return;
    panel.opacity = 120;
    tween(panel).to(0.3, { opacity: 255 }).start();
  }

  removeEvent<N extends EventType, K extends KeyOf<N>>(type: N, key: K, listener: Listener<N, K>): void {
    eventMgr.removeEvent(type, key, listener);
  }

  closeAllPage(): void {
    managers.gameScene.closeAllPagePanel();
  }
}
