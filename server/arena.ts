/** A player's place in the arena: his fights there, what they change, and what ends with a day, a week and a season. */
import { Constant } from '../src/core/constants';
import { toolMgr } from '../src/core/toolMgr';
import type { ArenaBattleRecord, Opponent, Ranked } from '../src/net/routes/arena';
import {
  type Climber,
  climberOf,
  countStakes,
  defendersOf,
  divisionOf,
  findOpponent,
  headOf,
  isStranger,
  rankAll,
} from './ladder';
import type { Context, Player } from './player';
import {
  copyLegion,
  FIGHTS_KEPT,
  type FightId,
  findLegion,
  judgeFight,
  newFightId,
  recordFight,
} from './recordedFights';

/** What only the server knows of it */
export interface ArenaNotes {
  /** When the present day, week and season began */
  day: number;
  week: number;
  season: number;
  /** The best division of the present week */
  weekDuan: number;
  /** When he was there last */
  seen: number;
  /** The line-up group that fought last, which also defends his place */
  group?: number;
  records: ArenaBattleRecord[];
  /** Whom he has found and paid for */
  opponent?: Opponent;
  /** The fight that he has begun */
  fight?: { id: FightId; opponent: Ranked };
}

const { A_HOUR_TIME, A_DAAY_TIME } = Constant;
/** The longest that a week and a month last, with a change of the clock */
const A_WEEK = 7.5 * A_DAAY_TIME;
const A_MONTH = 31.5 * A_DAAY_TIME;
/** Somebody may attack in so long an absence. */
const ABSENCE = 8 * A_HOUR_TIME;
const ATTACK_CHANCE = 0.6;
const MOST_ATTACKS = 2;

/** The player asks something of the arena. A fight that he has left, or never reported, is lost. */
export function enterArena(player: Player, context: Context): ArenaNotes {
  const arena = (player.notes.arena ??= { day: 0, week: 0, season: 0, weekDuan: 0, seen: 0, records: [] });
  beginPeriods(player, arena, context.now);
  if (arena.fight) endFight(player, context, arena.fight.opponent.playerId);
  return arena;
}

/** Counts of a day begin anew. The best divisions of a week and of a season can be claimed once they are over. */
function beginPeriods({ playerData }: Player, arena: ArenaNotes, now: number): void {
  const info = playerData.newArenaInfo;
  const [day, week, season] = [toolMgr.dayStart(now), toolMgr.getMondayTime(), toolMgr.getMonthZeroTimen()];
  if (arena.day !== day) info.challengeTimes = info.reFindTimes = 0;
  // Who was away for the whole of it has kept his division.
  if (arena.week && arena.week !== week) {
    info.history.weekTopDuan = week - arena.week < A_WEEK ? arena.weekDuan : info.nowDuan;
  }
  if (arena.season && arena.season !== season) {
    info.history.seasonTopDuan = season - arena.season < A_MONTH ? info.seasonTopDuan : info.nowDuan;
    info.seasonTopPoint = info.nowPoint;
    info.seasonTopDuan = info.nowDuan;
    info.seasonTopRankIndex = info.nowRankIndex;
  }
  if (arena.week !== week) arena.weekDuan = info.nowDuan;
  Object.assign(arena, { day, week, season });
}

/** The fight that the player has begun is over, maybe on another day. */
export function endFight(player: Player, context: Context, winer: string): ArenaBattleRecord {
  const arena = player.notes.arena!;
  const { id, opponent } = arena.fight!;
  beginPeriods(player, arena, context.now);
  delete arena.fight;
  const record = makeRecord(id, describe(player), opponent, winer);
  // Who has never looked at the ladder isn't there yet.
  if (arena.seen) addPoints(climberOf(context, player.playerId), record.attacker.point);
  if (!isStranger(opponent)) {
    const other = climberOf(context, opponent.playerId);
    addPoints(other, record.defender.point);
    other.news.push(record);
  }
  takeRecord(player, record);
  findPlace(player, context);
  return record;
}

function addPoints(climber: Climber, points: number): void {
  climber.points = Math.max(0, climber.points + points);
}

/** Puts the player on the ladder as he is now, and tells him what has happened there since he came last. */
export function visitLadder(player: Player, context: Context): void {
  const { notes, playerData, playerId } = player;
  const arena = notes.arena!;
  const me = climberOf(context, playerId);
  if (arena.seen) beAttacked(player, context);
  if (context.now - arena.seen > A_HOUR_TIME) arena.seen = context.now;
  for (const record of me.news) takeRecord(player, record);
  arena.records = arena.records.filter(({ time }) => context.now - time <= FIGHTS_KEPT);
  const defending = findLegion(player, arena.group);
  if (defending) Object.assign(defendersOf(context, playerId), copyLegion(player, defending));
  Object.assign(me, {
    playerInfo: headOf(player),
    points: playerData.newArenaInfo.nowPoint,
    hasLegion: !!defending,
    news: [],
  });
  findPlace(player, context);
}

/** While a player is away others may come for his place. */
function beAttacked(player: Player, context: Context): void {
  const { now, random } = context;
  const { playerId, notes } = player;
  const me = climberOf(context, playerId);
  const { seen } = notes.arena!;
  const chances = Math.min(MOST_ATTACKS, Math.floor((now - seen) / ABSENCE));
  for (let i = 1; i <= chances; i++) {
    if (!me.hasLegion || me.points === 0 || random() >= ATTACK_CHANCE) continue;
    const { arenaTeam, ...attacker } = findOpponent(context, me.points, [playerId], isStranger);
    const id = newFightId({ ...context, now: Math.floor(seen + ((now - seen) * i) / (chances + 1)) });
    const fight = { attrackerTeam: arenaTeam!, defenderTeam: { ...defendersOf(context, playerId) } };
    recordFight(context, id, fight);
    const winer = judgeFight(context, fight, id, attacker.playerId, playerId);
    const record = makeRecord(id, attacker, describe(player, me.points), winer);
    me.points += record.defender.point;
    me.news.push(record);
  }
}

/** The player as others meet him on the ladder. */
function describe(player: Player, points = player.playerData.newArenaInfo.nowPoint): Ranked {
  const arenaInfo = { arenaPoint: points, duan: divisionOf(points) };
  return { playerId: player.playerId, playerInfo: headOf(player), arenaInfo };
}

function makeRecord({ seed, time }: FightId, attacker: Ranked, defender: Ranked, winer: string): ArenaBattleRecord {
  const [winner, loser] = winer === defender.playerId ? [defender, attacker] : [attacker, defender];
  const { won, lost } = countStakes(winner.arenaInfo.arenaPoint, loser.arenaInfo.arenaPoint);
  const pointOf = ({ playerId }: Ranked) => (winer === 'ping' ? 0 : winer === playerId ? won : lost);
  const fighter = (one: Ranked) => ({
    playerId: one.playerId,
    playerInfo: one.playerInfo,
    arenaInfo: { duan: one.arenaInfo.duan },
    point: pointOf(one),
  });
  const battleKey = [attacker.playerId, time, seed].join('|');
  return { battleKey, attacker: fighter(attacker), defender: fighter(defender), winer, time };
}

/** A fight comes to the player's records, with what it has changed for him. */
function takeRecord({ playerData, playerId, notes }: Player, record: ArenaBattleRecord): void {
  const info = playerData.newArenaInfo;
  const arena = notes.arena!;
  const { point } = record.attacker.playerId === playerId ? record.attacker : record.defender;
  info.nowPoint = Math.max(0, info.nowPoint + point);
  info.nowDuan = divisionOf(info.nowPoint);
  for (const best of ['seasonTop', 'top'] as const) {
    info[`${best}Point`] = Math.max(info[`${best}Point`], info.nowPoint);
    info[`${best}Duan`] = Math.max(info[`${best}Duan`], info.nowDuan);
  }
  arena.weekDuan = Math.max(arena.weekDuan, info.nowDuan);
  arena.records.unshift(record);
}

function findPlace({ playerData, playerId }: Player, context: Context): void {
  const info = playerData.newArenaInfo;
  const place = rankAll(context).findIndex((ranked) => ranked.playerId === playerId);
  info.nowRankIndex = place < 0 ? undefined : place;
  if (place < 0) return;
  info.seasonTopRankIndex = Math.min(info.seasonTopRankIndex ?? place, place);
  info.topRankIndex = Math.min(info.topRankIndex ?? place, place);
}
