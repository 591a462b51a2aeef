/** The endless run. */
import type { Reply } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import type { ServerMgr } from '../serverMgr';

export const runs = methodsOf<ServerMgr>()({
  /** Has the record of the endless run made; whoever asks for it keeps it. */
  initEndlessDungeon(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_initEndlessDungeon', {}, ({ endlessDungeon }) => success?.(endlessDungeon), failure);
  },
});
