import { page } from '../../widgets/page';
import { ActivitysMgr } from '../ActivitysMgr';

/** A page that closes with its activity. */
export abstract class ActivityPage extends page {
  override onEnable(): void {
    ActivitysMgr.addActivityPage(this.node.name, this);
  }
}
