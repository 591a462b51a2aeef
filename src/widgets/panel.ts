import { managers } from '../core/managers';
import { fadeIn, popIn } from './popIn';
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

/** A dialog that fills the window. It fades in, for there is no sheet to pop onto what lies beneath. */
export abstract class FullPanel extends panel {
  protected override playShow(): void {
    fadeIn(this.node);
  }
}
