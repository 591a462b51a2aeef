/**
 * The routes of one handler of the game server, by method. What they return goes out with the code of success. A client
 * may send anything: what a handler relies on it checks first.
 */
import type { ReplyOf, RequestOf, Routes } from '../../src/net/routes/route';
import type { Context, Player } from '../player';

export type Handler<Request = any, Reply = object> = (player: Player, request: Request, context: Context) => Reply;

/** Routes that `serverMgr` has, but no screen asks: this server doesn't answer them. */
type Unasked =
  | 'arenaMasterHandler.getLastSeasonRank'
  | 'arenaPlayerHandle.getLastSeasonRankAwards'
  | 'arenaPlayerHandle.replayWarBattle';

export type Family<H extends keyof Routes> = {
  [M in keyof Routes[H] & string as `${H}.${M}` extends Unasked ? never : M]: Handler<
    RequestOf<`${H}.${M}`>,
    ReplyOf<`${H}.${M}`>
  >;
};

/** Every handler that answers anything. */
export type Families = { [H in keyof Routes as keyof Family<H> extends never ? never : H]: Family<H> };
