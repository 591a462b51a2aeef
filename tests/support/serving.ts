/**
 * The game server within the game's own process, for one player who needs no login: the client's real line leads to the
 * server's real handlers. The tables must be loaded.
 */
import { getUpPools } from '../../server/handlers/callHeroesHotel';
import { beginPlayer, computeFor, describePlayer, type Player } from '../../server/player';
import { replyOf } from '../../server/refusal';
import { ReplayBook } from '../../server/replays';
import { Seat } from '../../server/seat';
import { WholeRecord } from '../../server/wholeRecord';
import { Zone } from '../../server/zone';
import { DataMgr, dataMgr } from '../../src/core/store/dataMgr';
import { CODES } from '../../src/net/codes';
import { Peer, type PeerServer } from '../../src/net/pomelo';
import { RouteRule } from '../../src/net/routeRule';
import type { RouteName } from '../../src/net/routes/route';
import { serverMgr } from '../../src/net/serverMgr';
import { acceptSockets } from './sockets';

export interface Sample {
  /** One who has everything, instead of a new one */
  advanced?: boolean;
  /** Changes the player before he enters */
  change?(player: Player): void;
}

/** What becomes of the next request of a route. */
type Fate = (decide: () => object, peer: Peer) => Promise<object> | object;

export class Served implements PeerServer {
  readonly heartbeat = 0;
  /** For each battle that the client was given to fight again: whether it came out as reported */
  readonly replayed: boolean[] = [];
  /** What he shares with others */
  readonly zone = new Zone('goose', (playerId, ...push) => {
    if (playerId === this.player.playerId) this.peer?.push(...push);
  });
  private readonly seat: Seat;
  private peer?: Peer;
  private readonly fates = new Map<string, Fate>();
  /** The store as the server's own process would have it */
  private store: object = { ...new DataMgr(), heroMaxLevel: dataMgr.heroMaxLevel };

  constructor({ advanced = false, change }: Sample = {}) {
    const player = this.aside(() => {
      const player = beginPlayer('羽毛笔', advanced, Date.now());
      computeFor(player, Date.now());
      player.playerData.hotelDrawHeroes.UPRecords = getUpPools(Date.now());
      change?.(player);
      return player;
    });
    const replays = new ReplayBook((isSame) => this.replayed.push(isSame));
    this.seat = new Seat(this.zone, new WholeRecord(player), replays);
  }

  /** What the server knows of the player. A refused request puts it back into new records. */
  get player(): Player {
    return this.seat.saved.value;
  }

  /** Opens the client's line to this server and enters. */
  async enter(): Promise<this> {
    acceptSockets((socket) => {
      this.peer = new Peer(socket, this);
    });
    serverMgr.onEvent();
    const info = { account: this.player.playerId, serverInfo: { zone: 'goose', host: '127.0.0.1', port: 0 } };
    serverMgr._connectData = info;
    await new Promise<void>((done, failed) => serverMgr.connectGameServer('test', info, done, failed));
    return this;
  }

  /** How much of a prop the player has, as the server counts it. */
  count(prop: number | string): number {
    return this.player.playerData.PropsBag[prop] ?? 0;
  }

  /** The next reply of a route, "heroCultivate.resetHero", is late: it waits for the call of what this gives. */
  hold(route: RouteName): () => void {
    let release = (): void => {};
    const released = new Promise<void>((done) => (release = done));
    this.fates.set(route, (decide) => {
      const reply = decide();
      return released.then(() => reply);
    });
    return release;
  }

  /** The line drops when the next request of a route has been done: its reply is lost. */
  drop(route: RouteName): void {
    this.fates.set(route, (decide, peer) => {
      decide();
      peer.end();
      return {};
    });
  }

  /** The next request of a route is refused. */
  refuse(route: RouteName, code: number = CODES.FAIL): void {
    this.fates.set(route, () => ({ code }));
  }

  answer(peer: Peer, route: string, record: object, id: number): Promise<object> | object {
    if (route === RouteRule.connectorHandler_EntryGame) {
      return structuredClone({ code: CODES.OK, ...describePlayer(this.player, Date.now()) });
    }
    const name = route.slice(route.indexOf('.') + 1);
    const fate = this.fates.get(name);
    this.fates.delete(name);
    const decide = () => this.aside(() => structuredClone(replyOf(() => this.seat.answer(peer, route, record, id))));
    return fate ? fate(decide, peer) : decide();
  }

  take(_peer: Peer, _route: string, { battleReport }: any): void {
    if (battleReport) this.seat.replays.compare(battleReport);
  }

  left(): void {}

  /** Client and server both compute with the game's one store, so each finds its own in it. */
  private aside<T>(work: () => T): T {
    const clients = { ...dataMgr };
    Object.assign(dataMgr, this.store);
    try {
      return work();
    } finally {
      this.store = { ...dataMgr };
      Object.assign(dataMgr, clients);
    }
  }
}

/** Enters the game: `const player = await enter({ advanced: true })`. */
export const enter = (sample: Sample = {}): Promise<Served> => new Served(sample).enter();
