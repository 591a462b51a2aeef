/** A player's place at the game server: what his client asks for is done once, and wholly or not at all. */
import { CODES } from '../src/net/codes';
import type { Peer } from '../src/net/pomelo';
import { answer } from './handlers';
import { judge } from './judges';
import { type Context, contextOf, type Notes, type Player } from './player';
import { insist } from './refusal';
import type { ReplayBook } from './replays';
import type { WholeRecord } from './wholeRecord';
import type { Zone } from './zone';

/** Requests that a player may still ask for again after a lost connection */
const ANSWERS_KEPT = 30;

/** What decides how a request turns out */
type Course = Pick<Context, 'random' | 'judge'>;

export class Seat {
  constructor(
    readonly zone: Zone,
    readonly saved: WholeRecord<Player>,
    readonly replays: ReplayBook,
    private readonly paysNothing = false,
  ) {}

  answer(
    peer: Peer,
    route: string,
    record: unknown,
    id: number,
    course: Course = { random: Math.random, judge },
  ): object {
    const known = recall(this.saved.value.notes, peer.run, id);
    if (known) return known;

    const news: (() => void)[] = [];
    /** What the request has asked for, so that it finds its own changes there */
    const shared = new Map<string, WholeRecord<any>>();
    const reply = this.saved.change(
      (player, open) => {
        const context = contextOf({
          random: course.random,
          judge: course.judge,
          push: (...push) => news.push(() => peer.push(...push)),
          tell: (playerId, name, body, delay = 0) =>
            news.push(() => setTimeout(() => this.zone.tell(playerId, name, body), delay)),
          share: (name, begin) => {
            if (!shared.has(name)) shared.set(name, this.zone.bring(name, begin));
            return open(shared.get(name)!);
          },
          list: (beginning) => this.zone.list(beginning),
          hasPlayer: (playerId) => this.zone.hasPlayer(playerId),
          replays: this.replays,
          paysNothing: this.paysNothing,
        });
        return answer(player, route, record, context);
      },
      ({ notes }, reply) => note(notes, peer.run, id, reply),
    );
    // The reply goes first.
    setImmediate(() => {
      for (const tell of news) tell();
    });
    return reply;
  }
}

/** The reply to a request that comes again, since its first reply was lost with the line. */
function recall({ run, answered, forgotten }: Notes, askingRun: string, id: number): object | undefined {
  if (run !== askingRun) return undefined;
  const known = answered.find(([each]) => each === id);
  // One so old may have been done: the client starts from the player's newest record, and does without the reply.
  insist(known || id > forgotten, CODES.ERROR_NET_ERROR);
  return known?.[1];
}

function note(notes: Notes, run: string, id: number, reply: object): void {
  if (notes.run !== run) Object.assign(notes, { run, answered: [], forgotten: 0 });
  notes.answered.push([id, reply]);
  if (notes.answered.length > ANSWERS_KEPT) notes.forgotten = Math.max(notes.forgotten, notes.answered.shift()![0]);
}
