import { type EventType, eventMgr, type KeyOf, type Listener } from '../core/eventMgr';
import { managers } from '../core/managers';
import { fadeIn } from './popIn';
import { Screen } from './screen';
import { Fitting } from './tallColumn';

/** A screen that fills the window. What its node "panel" holds fades in, and with it the columns beside it. */
export abstract class page extends Screen {
  protected tellClosed(): void {
    managers.gameScene.closePage();
  }

  protected playShow(): void {
    const panel = this.node.find('panel');
    if (!panel) return;
    for (const part of this.node.children) if (part === panel || part.widget instanceof Fitting) fadeIn(part, 0.3);
  }

  removeEvent<N extends EventType, K extends KeyOf<N>>(type: N, key: K, listener: Listener<N, K>): void {
    eventMgr.removeEvent(type, key, listener);
  }

  closeAllPage(): void {
    managers.gameScene.closeAllPagePanel();
  }
}
