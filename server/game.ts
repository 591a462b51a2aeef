/** The gate and the game servers behind it, for all who are connected. */
import { Constant } from '../src/core/constants';
import { attempt } from '../src/engine/faults';
import { CODES } from '../src/net/codes';
import type { Peer, PeerServer } from '../src/net/pomelo';
import { RouteRule } from '../src/net/routeRule';
import type { AccountService } from './accounts';
import { VIGOUR } from './bags';
import { SavedRecord } from './files';
import { beginDraws, getUpPools } from './handlers/callHeroesHotel';
import { exploreAlone } from './handlers/idleHandle';
import { beginEventDay } from './handlers/organizeEventHandle';
import { beginMallDay } from './handlers/rechargeHandle';
import type { LineLogin } from './lineLogin';
import { beginPlayer, bringUpToDate, comeToNow, describePlayer, refillVigour } from './player';
import { Errand, Referee } from './referee';
import { insist, replyOf } from './refusal';
import { ReplayBook, type ReplayListener } from './replays';
import { SavedZone } from './savedZone';
import { Seat } from './seat';
import { beginUnionDay } from './union';

/** Zone → its name in the server list */
export type Zones = Record<string, string>;

const FULL_HOUSE = 100;

export class GameServer implements PeerServer {
  readonly heartbeat = 60;
  private readonly seats = new Map<Peer, Seat>();
  private readonly openZones = new Map<string, SavedZone>();
  private readonly referee = new Referee();
  /** Players whose requests wait for a verdict */
  private readonly awaited = new Map<Peer, Promise<unknown>>();

  constructor(
    private readonly accounts: AccountService,
    private readonly lineLogin: LineLogin,
    private readonly folder: string,
    private readonly zones: Zones,
    private readonly address: { host: string; port: string },
    private readonly tellReplay: ReplayListener,
    private readonly paysNothing = false,
  ) {
    for (const zone of Object.keys(zones)) this.openZones.set(zone, this.openZone(zone));
  }

  /**
   * What a player asks while a battle of his is being judged waits for the verdict, and nobody else does. He doesn't enter
   * anew sooner, either: what the battle brings would be lost.
   */
  answer(peer: Peer, route: string, record: any, id: number): Promise<object> | object {
    const others = route === RouteRule.connectorHandler_EntryGame ? this.linesToLeave(record) : [];
    return this.inTurn([peer, ...others], () => {
      const errand = new Errand(this.referee);
      const answered = errand.run((): object => {
        const reply = replyOf(() => this.decide(peer, route, record, id, errand));
        // It holds the player's own records, which the next request may change before it is sent.
        return JSON.parse(JSON.stringify(reply));
      });
      if (answered instanceof Promise) {
        const goOn = () => this.awaited.delete(peer);
        this.awaited.set(peer, answered.then(goOn, goOn));
      }
      return answered;
    });
  }

  private inTurn<T>(peers: Peer[], act: () => T | Promise<T>): T | Promise<T> {
    const awaited = peers.map((peer) => this.awaited.get(peer)).find(Boolean);
    return awaited ? awaited.then(() => this.inTurn(peers, act)) : act();
  }

  /** Where whoever enters still sits */
  private linesToLeave({ certificate, zone }: any): Peer[] {
    const holder = this.accounts.getHolder(String(certificate));
    return holder ? this.linesOf(holder.account, zone) : [];
  }

  /** Where a player sits in a zone */
  private linesOf(playerId: string, zone: string): Peer[] {
    const seats = [...this.seats].filter(
      ([, seat]) => seat.zone.name === zone && seat.saved.value.playerId === playerId,
    );
    return seats.map(([peer]) => peer);
  }

  /** Takes the outcome of a battle that a client was given to replay. */
  take(peer: Peer, route: string, { battleReport }: any): void {
    if (route === RouteRule.gameLogic_notifyHelpCal) this.seats.get(peer)?.replays.compare(battleReport);
  }

  left(peer: Peer): void {
    this.inTurn([peer], () => this.seats.delete(peer));
  }

  close(): void {
    this.referee.close();
  }

  /** Gives players back the vigour that is due to them, and new pools each week. Who can't be written down gets it the next time. */
  refill(now: number): void {
    const pools = getUpPools(now);
    for (const [peer, { saved }] of this.seats) {
      try {
        const refilled = saved.change((player) => {
          comeToNow(player, now);
          return refillVigour(player, now);
        });
        if (refilled) {
          peer.push('upVigour', { [VIGOUR]: saved.value.playerData.PropsBag[VIGOUR] });
        }
        if (saved.value.playerData.hotelDrawHeroes.UPRecords?.UP_1?.ID === pools.UP_1?.ID) continue;
        saved.change(({ playerData }) => (playerData.hotelDrawHeroes.UPRecords = pools));
        peer.push('updateUPPool', pools);
      } catch (error) {
        console.error(`${saved.value.playerId} gets no vigour:`, error);
      }
    }
  }

  /** A server that runs for long does from time to time what each start does. */
  forgetFights(): void {
    for (const zone of this.openZones.values()) attempt(() => zone.forgetFights());
  }

  private decide(peer: Peer, route: string, record: any, id: number, errand: Errand): object {
    if (route === RouteRule.gateHander_EntryGame) return this.listServers(record);
    if (route === RouteRule.connectorHandler_EntryGame) return this.enter(peer, record);
    const ofAccount = this.lineLogin.answer(peer, route, record);
    if (ofAccount) return ofAccount;

    const seat = this.seats.get(peer);
    insist(seat, CODES.ERROR_LOGIN_WRONG);
    return seat.answer(peer, route, record, id, errand);
  }

  private listServers({ version, certificate }: any): object {
    insist(version >= Constant.GAME_VERSION, CODES.FAIL);
    insist(this.accounts.getHolder(String(certificate)), CODES.ERROR_LOGIN_WRONG);
    const players = [...this.seats.values()];
    return {
      serverList: Object.entries(this.zones).map(([zone, name]) => ({
        zone,
        name,
        ...this.address,
        playersNum: (100 * players.filter((seat) => seat.zone.name === zone).length) / FULL_HOUSE,
      })),
    };
  }

  private enter(peer: Peer, { certificate, zone }: any): object {
    const account = this.accounts.enter(String(certificate));
    insist(account, CODES.ERROR_LOGIN_WRONG);
    const shared = this.openZones.get(zone);
    insist(shared, CODES.NOT_OK);
    const now = Date.now();
    this.clearSeat(peer, account.account, zone);

    const saved = new SavedRecord(shared.pathOf(account.account), () =>
      beginPlayer(account.account, !!account.isAdvanced, now),
    );
    saved.change((player) => {
      bringUpToDate(player);
      comeToNow(player, now);
      refillVigour(player, now);
      exploreAlone(player, now);
      beginEventDay(player, now);
      beginMallDay(player, { now, random: Math.random });
      beginUnionDay(player, now);
      beginDraws(player, now);
      player.playerData.hotelDrawHeroes.UPRecords = getUpPools(now);
    });
    this.seats.set(peer, new Seat(shared, saved, new ReplayBook(this.tellReplay), this.paysNothing));
    return describePlayer(saved.value, now);
  }

  private openZone(name: string): SavedZone {
    return new SavedZone(name, this.folder, (playerId, ...push) => {
      for (const peer of this.linesOf(playerId, name)) peer.push(...push);
    });
  }

  /** A player sits at one place. Who enters from elsewhere takes it; a new line of the same game just replaces the old. */
  private clearSeat(peer: Peer, playerId: string, zone: string): void {
    for (const other of this.linesOf(playerId, zone)) {
      if (other === peer) continue;
      this.seats.delete(other);
      if (other.run === peer.run) other.end();
      else other.kick('entered from elsewhere');
    }
    this.seats.delete(peer);
  }
}
