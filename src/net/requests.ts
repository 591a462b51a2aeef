/** Requests and what becomes of their replies. Without a line, or lost with one, they wait until there is a line again. */
import { Constant } from '../core/constants';
import { type Reply, warn } from '../core/managers';
import { methodsOf } from '../core/methods';
import { dataMgr } from '../core/store/dataMgr';
import type { PropCounts } from '../core/store/playerData';
import { toolMgr } from '../core/toolMgr';
import { attempt } from '../engine';
import { CODES, codeExplain } from './codes';
import { loadingNetwork } from './loadingNetwork';
import { pomelo } from './pomelo';
import { RouteRule } from './routeRule';
import type { Key, Named, ReplyOf, RequestOf } from './routes/route';
import type { ServerMgr } from './serverMgr';

export interface ServerRequest {
  route: string;
  paramentData: object;
  success?: Reply;
  fail?: Reply;
  /** Under which it went out; the server knows by it a request that comes again */
  id?: number;
  isRepeated?: boolean;
  /** What the player had when the line was lost. Once he has entered again his bag holds already what the reply gives. */
  propsBefore?: PropCounts;
}

const OPEN = 1;

/** Without them there is nothing to wait for: their failure is that of the login, or of an attempt to reconnect. */
const entries: string[] = [
  RouteRule.gateHander_EntryGame,
  RouteRule.connectorHandler_EntryGame,
  RouteRule.connectorHandler_login,
  RouteRule.connectorHandler_register,
  RouteRule.connectorHandler_bindIDCard,
];

/** Bodies that hold passwords and certificates, which no log may show. */
const isSecret = (route: string): boolean => /^(gate|connector)\./.test(route);

export const requests = methodsOf<ServerMgr>()({
  requestServer(request: ServerRequest): void {
    const { route, paramentData, id } = request;
    if (this.isDropping) return;
    loadingNetwork.show();
    const isEntry = entries.includes(route);
    // A line that is being mended takes no request before the player has entered again.
    const isOpen = pomelo.socket?.readyState === OPEN && (isEntry || this.reconnectionNum === 0);
    console.log('request:', route, isSecret(route) ? '' : paramentData);
    if (isOpen) request.id = pomelo.request(route, paramentData, (reply) => this.takeReply(request, reply), id);
    else if (isEntry) this.takeReply(request, { code: CODES.ERROR_NET_ERROR });
    else this.queueRequest(request);
  },

  /** Sends what the server doesn't answer. */
  notifyServer({ route, paramentData }: Pick<ServerRequest, 'route' | 'paramentData'>): void {
    pomelo.notify(route, paramentData);
  },

  /** Asks the route of a key of `RouteRule`. */
  ask<K extends Key>(
    key: K,
    paramentData: RequestOf<Named<K>>,
    success?: (reply: ReplyOf<Named<K>>) => void,
    fail?: Reply,
  ): void {
    this.requestServer({ route: RouteRule[key], paramentData, success, fail });
  },

  takeReply(request: ServerRequest, reply: any): void {
    const { route, success, fail } = request;
    const { code } = reply;
    console.log('reply:', route, isSecret(route) ? code : reply);
    const isFinal = entries.includes(route) || (request.isRepeated && !reply.isLost);
    if (code === CODES.ERROR_NET_ERROR && !isFinal) {
      this.queueRequest(request);
      return;
    }
    loadingNetwork.hide();
    if (code === CODES.OK) {
      const { report, result, upHeroData } = reply;
      for (const part of [reply, report, result, upHeroData]) dataMgr.recallProps(request.propsBefore, part?.upProps);
      success?.(reply);
    } else if (code === CODES.ERROR_SERVER_ERROR) {
      // The mail alone can fail without the game: the player stays.
      if (route === RouteRule.gameLogic_getAllMailsInfo) console.warn('no mails:', codeExplain(code));
      else this.backLogin();
      fail?.();
    } else {
      console.error('refused:', route, code);
      if (code === CODES.FAIL) this.isLeverLow = true;
      reply.str = codeExplain(code);
      if (code === CODES.ERROR_NOT_SAVED && !entries.includes(route)) this.sayUnsaved();
      fail?.(reply);
    }
  },

  /** The screens' own words don't tell why. What the game asks by itself doesn't say it again and again. */
  sayUnsaved(): void {
    if (toolMgr.since(this.saidUnsaved) < Constant.A_MIN_TIME) return;
    this.saidUnsaved = Date.now();
    warn(codeExplain(CODES.ERROR_NOT_SAVED));
  },

  /** Has a request wait for the next line. One of the same route that waits already gives up its place. */
  queueRequest(request: ServerRequest): void {
    if (this.isDropping) return;
    request.propsBefore ??= { ...dataMgr.playerData.PropsBag };
    this.reconnectionRoutesMap.set(request.route, request);
    if (this.isReconnection || !this.gameServerIsGame()) return;
    this.reconnection(
      () => this.repeatRequests(),
      () => this.failRequests(),
    );
  },

  /** The queue is empty before the first goes out, so that what is queued meanwhile stays. */
  repeatRequests(): void {
    for (const request of this.takeQueue()) this.requestServer(Object.assign(request, { isRepeated: true }));
  },

  /** Fails all that wait. What their callbacks ask for meanwhile is dropped. */
  failRequests(): void {
    loadingNetwork.hide();
    const wasDropping = this.isDropping;
    this.isDropping = true;
    for (const { fail } of this.takeQueue()) {
      attempt(() => fail?.({ code: CODES.ERROR_NET_ERROR, str: '503' }));
    }
    this.isDropping = wasDropping;
  },

  takeQueue(): ServerRequest[] {
    const queue = [...this.reconnectionRoutesMap.values()];
    this.reconnectionRoutesMap.clear();
    return queue;
  },
});
