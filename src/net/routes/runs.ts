/** The endless run. */
import type { EndlessRecord } from '../../core/store/playerData';
import { route } from './route';

declare module './route' {
  interface Routes {
    endlessDHandler: {
      initEndlessDungeon(): { endlessDungeon: EndlessRecord };
    };
  }
}

export const runs = {
  /** Has the record of the endless run made; whoever asks for it keeps it. */
  initEndlessDungeon: route('gameLogic_initEndlessDungeon', [], (reply) => reply.endlessDungeon),
};
