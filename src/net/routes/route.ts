/**
 * What the game's servers are asked and what they answer, told once for client, server and tests. Each part of the game
 * tells its routes by handler and method, and makes of each a method of `serverMgr`.
 */
import type { Asked, Reply } from '../../core/managers';
import type { RouteKey, RouteRule } from '../routeRule';

// biome-ignore lint/suspicious/noEmptyInterface: every part of the game adds its handlers by declaration merging
export interface Routes {}

export type Handler = keyof Routes;

/** Every route as "handler.method" */
export type RouteName = { [H in Handler]: `${H}.${keyof Routes[H] & string}` }[Handler];

type RouteOf<Name extends string> = Name extends `${infer H extends Handler}.${infer Method}`
  ? Extract<Routes[H][Method & keyof Routes[H]], (request: any) => object>
  : never;

/** Nothing stands for an empty record. */
export type RequestOf<Name extends string> =
  Parameters<RouteOf<Name>> extends [infer Request extends object] ? Request : object;
export type ReplyOf<Name extends string> = ReturnType<RouteOf<Name>>;

/** The keys of `RouteRule` whose routes are told, and which these are */
export type Key = { [K in RouteKey]: Named<K> extends never ? never : K }[RouteKey];
export type Named<K extends RouteKey> = (typeof RouteRule)[K] extends `${string}.${infer Name extends RouteName}`
  ? Name
  : never;

/** What a method needs of `serverMgr` */
export interface Asker {
  ask<K extends Key>(
    key: K,
    request: RequestOf<Named<K>>,
    success?: (reply: ReplyOf<Named<K>>) => void,
    failure?: Reply,
  ): void;
}

/** What makes a request: its fields in the order of the arguments, a function of them, or the caller alone. */
type Maker<Request> = readonly (keyof Request)[] | ((...args: any[]) => Request) | 'caller';

type ArgumentsOf<Request, Made> = Made extends readonly PropertyKey[]
  ? { -readonly [I in keyof Made]: Request[Made[I] & keyof Request] }
  : Made extends (...args: infer Arguments) => unknown
    ? Arguments
    : [request: Request];

/**
 * Makes the method of `serverMgr` that asks a route. It takes what the request is made of, then a callback for success
 * and one for failure.
 * @param made tells how the request is made; the arguments of a function can't have defaults
 * @param take writes the reply into the player's store and gives what the caller hears, if anything; else that is the
 *   reply itself
 */
export function route<K extends Key, const Made extends Maker<RequestOf<Named<K>>>, Heard = ReplyOf<Named<K>>>(
  key: K,
  made: Made,
  take: (reply: ReplyOf<Named<K>>, request: RequestOf<Named<K>>) => Heard = (reply) => reply as Heard,
) {
  type Request = RequestOf<Named<K>>;
  type Arguments = [...ArgumentsOf<Request, Made>, success?: (heard: Heard) => void, failure?: Reply];
  const maker: Maker<Request> = made;
  const count = maker === 'caller' ? 1 : maker.length;
  const make = (args: unknown[]): Request => {
    if (maker === 'caller') return args[0] as Request;
    if (typeof maker === 'function') return maker(...args);
    return Object.fromEntries(maker.map((field, i) => [field, args[i]])) as Request;
  };

  return function (this: Asker, ...args: Arguments): Asked<Heard> {
    const request = make(args.slice(0, count));
    const [success, failure] = args.slice(count) as [((heard: Heard) => void)?, Reply?];
    const hear = (reply: ReplyOf<Named<K>>) => {
      const heard = take(reply, request);
      if (heard === undefined) (success as (() => void) | undefined)?.();
      else success?.(heard);
    };
    this.ask(key, request, hear, failure);
  };
}
