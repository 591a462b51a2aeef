import { managers } from '../core/managers';
import { popIn } from './popIn';
import { Screen } from './screen';

/** A dialog. Its node "panel" pops in. */
export abstract class panel extends Screen {
  protected tellClosed(): void {
    managers.gameScene.closePanel(this.CLOSE_TYPE);
  }

  protected playShow(): void {
    const sheet = this.node.find('panel');
    if (sheet) popIn(sheet);
  }
}
