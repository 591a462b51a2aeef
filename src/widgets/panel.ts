import { managers } from '../core/managers';
import { tween } from '../engine';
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
    const shade = this.node.find('shade');
    if (shade) {
      const { opacity } = shade;
      shade.opacity = 0;
      tween(shade).to(0.15, { opacity }, 'quadOut').start();
    }
    if (sheet) {
      sheet.opacity = 60;
      tween(sheet).to(0.1, { opacity: 255 }, 'quadOut').start();
    }
  }
}
