/** A player of the local server to whose requests a test listens, without a connection. */
import { vi } from 'vitest';
import { addHero, heroIndex } from '../../server/bags';
import { answer } from '../../server/handlers';
import { judge } from '../../server/judges';
import { beginPlayer, type Context, computeFor, type Player } from '../../server/player';
import { Refusal } from '../../server/refusal';
import { Zone } from '../../server/zone';
import { heroMgr } from '../../src/core/models/heroMgr';
import type { HeroRecord } from '../../src/core/records';
import type { PropCounts } from '../../src/core/store/playerData';
import type { ReplyOf, RequestOf, RouteName } from '../../src/net/routes/route';

export const noon = new Date(2026, 5, 3, 12).getTime();

type Fields<Request> = { [Field in keyof Request]?: unknown };

export class AskingPlayer {
  readonly player: Player;
  /** What chance brings: the draws in turn, then halves */
  draws: number[] = [];
  readonly context: Context = {
    get now() {
      return Date.now();
    },
    random: () => this.draws.shift() ?? 0.5,
    push: vi.fn(),
    tell: vi.fn(),
    share: (name, begin) => this.zone.bring(name, begin).value,
    list: (beginning) => this.zone.list(beginning),
    hasPlayer: (playerId) => this.zone.hasPlayer(playerId),
    judge,
    replay: vi.fn(),
  };

  /** Every player comes at noon of one day. Several may share a zone. */
  constructor(
    isAdvanced = false,
    account = 'asker',
    readonly zone = new Zone('goose', () => {}),
  ) {
    vi.setSystemTime(noon);
    this.player = beginPlayer(account, isAdvanced, noon);
    computeFor(this.player, noon);
  }

  /** What the server answers; for a refusal its code. The fields may hold what no honest client sends. */
  ask<Name extends RouteName>(name: Name, request: Fields<RequestOf<Name>> = {}): ReplyOf<Name> {
    return this.askAnything(name, request);
  }

  /** The same for routes that a table of cases names, or that don't exist. */
  askAnything(name: string, request: object = {}): any {
    try {
      return answer(this.player, `gameLogic.${name}`, request, this.context);
    } catch (error) {
      if (error instanceof Refusal) return error.code;
      throw error;
    }
  }

  has(props: PropCounts): this {
    Object.assign(this.player.playerData.PropsBag, props);
    return this;
  }

  count(prop: number | string): number {
    return this.player.playerData.PropsBag[prop] ?? 0;
  }

  /** Gives the player a hero of plain rolls. */
  hero(id: number, more: { star?: number; level?: number; talents?: number[] } = {}): HeroRecord {
    const attris = { HP: 100, PATT: 100, MATT: 100, PDEF: 100, MDEF: 100, SPD: 100, LUCK: 100, pCTR: 100 };
    return addHero(
      this.player,
      heroMgr.getGivenHero({ GSID: String(id), star: 0, level: 1, talents: [], attris, ...more }),
    );
  }
}

export const posOf = (hero: HeroRecord): number => hero.b[heroIndex.bagPos];
