/** The routes of one handler of the game server, by method. What they return goes out with the code of success. */
import type { Context, Player } from '../player';

type Handler = (player: Player, record: any, context: Context) => object;
export type Family = Record<string, Handler>;
