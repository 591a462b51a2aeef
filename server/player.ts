/** A player as the game server keeps it: all that the client is sent, and what only the server knows. */
import type { BattleInfo } from '../src/battle/replay';
import { CURRENCY_ID, type Mail_State, TOWERROOMSTATE, VIGOUR_TIME } from '../src/core/constants';
import type { HeroRecord } from '../src/core/records';
import { dataMgr } from '../src/core/store/dataMgr';
import { forgetFuture } from '../src/core/store/future';
import type { EntryReply, PlayerData, TowerLayer, UsedHero } from '../src/core/store/playerData';
import type { PassNotes, SpringNotes, TrialNotes } from './activities';
import { advancedPlayer } from './advancedPlayer';
import type { ArenaNotes } from './arena';
import { VIGOUR, VIGOUR_CAP } from './bags';
import type { BattleReport } from './battles';
import type { DuelNotes } from './duels';
import type { Judge } from './judges';
import { FIRST_WAR_POINTS, newPlayer } from './newPlayer';
import type { ReplayBook } from './replays';
import { noteRank } from './strangers';
import type { TaskBook } from './tasks';

export type Player = EntryReply['player'] & { notes: Notes };

export interface Notes {
  /** The game run whose requests came last, and its latest changes by the id of their message */
  run: string;
  answered: [id: number, reply: object][];
  /** The latest change whose answer is not kept any more */
  forgotten: number;
  /** Until when vigour has been given back */
  vigourTime: number;
  /** Until when the waves of exploration are counted */
  waveTime: number;
  /** When the last of them was fought before the player's eyes */
  foughtTime?: number;
  /** The battle that the player has begun */
  battle?: OpenBattle;
  /** The tower's room whose enemies were beaten last */
  wonRoom?: string;
  /** The talks that were ended there since the teams set out, and the percentage of hit points that one may still regain */
  heardTalks?: number[];
  relief?: number;
  /** Until when the union's day, its boss's week and its shop are up to date */
  unionTime?: number;
  /** How far the player is with mails; those that stand here nowhere are new */
  mails?: Record<string, Mail_State>;
  /** The event that was played last, which doesn't come back at once */
  lastEvent?: string;
  /** By hero, how often he was sent into the story's battles, and how he was the last time */
  fielded?: Record<string, { times: number; hero: UsedHero }>;
  /** The highest level of the endless run: each gives a buff only once */
  runLevel?: number;
  /** Since he first came to the arena, and the duel that he has begun */
  arena?: ArenaNotes;
  duel?: DuelNotes;
  tasks?: TaskBook;
  /** In the activities, each of which begins anew with its time */
  pass?: PassNotes;
  trial?: TrialNotes;
  spring?: SpringNotes;
  /** The hero that was washed last, as it was before, and the talent book that was spent */
  washed?: { heroPos: number; before: Pick<HeroRecord, 'a' | 't'>; by: 'one' | 'all' | number };
}

export interface OpenBattle {
  /** Its start seed */
  battleID: number;
  kind: number;
  gateID: string | number;
  groupID: number;
  /** The tower's only team that fights */
  teamID?: number;
  /** Of a run: what it takes to fight the battle again, as all was when it began */
  info?: BattleInfo;
}

/** What a handler has at hand besides the player and the request. */
export interface Context {
  now: number;
  /** Whether what costs real money is given away, for tests */
  paysNothing?: boolean;
  /** From 0 up to 1, as `Math.random` */
  random(): number;
  /** Tells the player's client something unasked, once the change is saved */
  push(name: string, body: object): void;
  /** The same for any player of the zone who is here, at once or after some milliseconds */
  tell(playerId: string, name: string, body: object, delay?: number): void;
  /** A record that all players of the zone share. It changes together with the player, or not at all. */
  share<T>(name: string, begin: () => T): T;
  /** What all such records hold whose names begin so, only to be read */
  list<T>(beginning: string): T[];
  /** Whether somebody of that id plays in the zone */
  hasPlayer(playerId: string): boolean;
  /**
   * Tells how a battle ends. The request may be done again from its beginning once that is known: then it must come to the
   * same battle, by no other chance than `random`.
   */
  judge: Judge;
  /** Has a reported battle fought again by the player's client */
  replay(battleInfo: BattleInfo, report: BattleReport<number | string>): void;
}

interface Surroundings extends Omit<Context, 'now' | 'replay'> {
  /** Remembers which battles the client is to fight again */
  replays: ReplayBook;
  paysNothing: boolean;
}

/** For a request that comes now. */
export function contextOf({ replays, ...others }: Surroundings): Context {
  return {
    ...others,
    now: Date.now(),
    replay(battleInfo, { report }) {
      replays.expect(battleInfo.battleID, report);
      others.push('helpCal', { battleInfo });
    },
  };
}

export function beginPlayer(account: string, isAdvanced: boolean, now: number): Player {
  const { player } = (isAdvanced ? advancedPlayer : newPlayer)(account, account, now);
  return { ...player, notes: { run: '', answered: [], forgotten: 0, vigourTime: now, waveTime: now } };
}

/** Gives a player who was saved by an earlier game what he lacks. */
export function bringUpToDate(player: Player): void {
  const { playerData } = player;
  finishChapters(playerData);
  if (playerData.storyDungeon.topPass && !playerData.storyDungeon.myRank) noteRank(player);
  readyForTheArena(player);
  renewTower(playerData);
  // The union's board once hung empty.
  if (!playerData.loopD?.missions.length) delete playerData.loopD;
}

function finishChapters({ storyDungeon }: PlayerData): void {
  // Once a chapter could be read to its end without leading to the next, or being rewarded.
  const { topPass } = storyDungeon;
  if (!topPass || storyDungeon.chapterAwards.length > 0) return;
  const reached = Math.ceil(topPass / 100);
  Object.assign(storyDungeon, { todayPass: 100 * reached, topPass: 100 * reached });
  storyDungeon.chapterAwards = Array(reached).fill(0);
}

/**
 * Duels once began without any points, and a season without those that the player already had. Nor did the client know of an
 * opponent who was paid for, and asked for the price again.
 */
function readyForTheArena({ playerData, notes }: Player): void {
  const { newArenaInfo } = playerData;
  playerData.warData ??= { warPoint: FIRST_WAR_POINTS };
  if (!playerData.warData.warRecords?.length) playerData.warData.warPoint ||= FIRST_WAR_POINTS;
  newArenaInfo.seasonTopPoint ||= newArenaInfo.nowPoint;
  newArenaInfo.seasonTopDuan ||= newArenaInfo.nowDuan;
  if (notes.arena?.opponent) newArenaInfo.isPaid = true;
}

/** Before anybody counted the layers that were passed, the tower was built otherwise: no way may lead to its open battle now. */
function renewTower({ PropsBag, tower }: PlayerData): void {
  if (CURRENCY_ID.MIRROR_PROGRESS in PropsBag) return;
  const isPassed = (rooms: TowerLayer) => typeof rooms === 'number' || rooms.at(-1)! > TOWERROOMSTATE.noSeek;
  PropsBag[CURRENCY_ID.MIRROR_PROGRESS] = Object.values(tower.layers).filter(isPassed).length;
  tower.battleRoom = null;
}

/** A clock that was ahead has been set right: the player goes on from now. */
export function comeToNow({ playerData, notes }: Player, now: number): void {
  forgetFuture(playerData, now);
  notes.vigourTime = Math.min(notes.vigourTime, now);
  notes.waveTime = Math.min(notes.waveTime, now);
  if (notes.arena) notes.arena.seen = Math.min(notes.arena.seen, now);
}

/** What the player is sent at entry. */
export function describePlayer({ notes: _, ...player }: Player, now: number): EntryReply {
  return { player, serverTime: now };
}

/** Has the game's own store and models compute for this player. */
export function computeFor(player: Player, now: number): void {
  const { notes: _, ...known } = player;
  const { groups, exploreLineUp, tower: towerData, goblinShop } = player.playerData;
  Object.assign(dataMgr, known, { groups, exploreLineUp, towerData, goblinShop, serverDelTime: now - Date.now() });
}

/** Gives a point of vigour back every six minutes, up to the player's limit; tells whether any came. */
export function refillVigour({ playerData: { PropsBag }, notes }: Player, now: number): boolean {
  const points = Math.floor(now / VIGOUR_TIME) - Math.floor(notes.vigourTime / VIGOUR_TIME);
  if (points <= 0) return false;
  notes.vigourTime = now;
  const missing = PropsBag[VIGOUR_CAP] - PropsBag[VIGOUR];
  PropsBag[VIGOUR] += Math.max(0, Math.min(points, missing));
  return missing > 0;
}
