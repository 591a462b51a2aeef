/** The arena and the duels with friends. */
import { managers } from '../../core/managers';
import { dataMgr } from '../../core/store/dataMgr';
import type { ArenaInfo, Legion, PropCounts, UserInfo, WarData } from '../../core/store/playerData';
import { takeProps } from './props';
import type { BattleReport, OpenedBattle } from './records';
import { route } from './route';

export type Head = [name: string, avatar: string, avatarFrame: string];

/** A duelling room in which somebody always waits */
export const OPEN_ROOM = '1000';

/** A place on the ladder, from 0; nobody has one without points. */
export interface Ranked {
  playerId: string;
  playerInfo: Head;
  arenaInfo: { arenaPoint: number; duan: number; arenaRanking?: number };
}

export interface Opponent extends Ranked {
  arenaTeam?: Legion;
}

export interface Fighter {
  playerId: string;
  arenaInfo: { duan: number };
  playerInfo: Head;
  /** Won or lost in the battle */
  point: number;
}

export interface ArenaBattleRecord {
  /** Its third part, after "|", is the battle's seed. */
  battleKey: string;
  attacker: Fighter;
  defender: Fighter;
  /** The winner's id, or "ping" */
  winer: string;
  time: number;
}

export interface Duellist {
  playerId: string;
  playerInfo: Omit<UserInfo, 'reNameTimes'>;
  warPoint: number;
}

export interface Duel {
  attacker: Duellist;
  defender: Duellist;
  attrackerTeam: Legion;
  defenderTeam: Legion;
  /** The battle's seed */
  time: number;
  battleKey: string;
}

interface Claimed {
  newArenaInfo: ArenaInfo;
  upProps?: PropCounts;
}

interface WarReply {
  warData: WarData;
}

declare module './route' {
  interface Routes {
    arenaPlayerHandle: {
      updateArenaInfo(): Claimed & { arenaRecords: ArenaBattleRecord[] };
      findArenaEnemy(): Partial<Claimed> & { enemyData: Opponent };
      reFreshArenaEnemy(request: { nowPlayerId: string }): { arenaData: Opponent; newArenaInfo: ArenaInfo };
      startArenaBattle(request: { groupID: number }): OpenedBattle;
      reportArenaBattle(request: { battleReport: BattleReport<string> }): {
        newArenaInfo: ArenaInfo;
        arenaBattleRecord: ArenaBattleRecord;
      };
      getHistoryArenaAwards(): Claimed;
      getLastWeekAwards(): Claimed;
      getLastSeasonAwards(): Claimed;
      getLastSeasonRankAwards(request: { battleResults: Record<string, unknown> }): Claimed;
      createAWarRoom(request: { groupID: number }): WarReply;
      closeAWarRoom(request: { warRoomID: string }): WarReply;
      findWar2Battle(request: { groupID: number; warRoomID: string }): Partial<WarReply> & { warContractInfo: Duel };
      receiveWarBattle(): WarReply & { warContractInfo?: Duel };
      changePlayerWarPoint(request: { battleKey: string; winerId: string }): WarReply;
      replayWarBattle(request: { groupID: number }): object;
    };
    arenaMasterHandler: {
      /** Places count from 0; both are included. */
      getArenaRankingList(request: { star: number; end: number }): { rankingList: Ranked[] };
      getLastSeasonRank(request: { playerId: string }): object;
      /** The battle comes as JSON: the teams of both sides. */
      replayArenaBattle(request: { battleKey: string }): { arenaBattle: string };
    };
  }
}

export const arena = {
  updateArenaInfo: route('gameWorld_updateArenaInfo', [], (reply) => {
    takeResult(reply);
    managers.arenaMgr.setArenaRecord(reply.arenaRecords);
    dataMgr.refreshProps(reply.upProps);
    return reply;
  }),

  findArenaEnemy: route('gameWorld_findArenaEnemy', [], (reply) => {
    dataMgr.refreshProps(reply.upProps);
    managers.arenaMgr.setArenaData(reply.enemyData);
    if (reply.newArenaInfo) dataMgr.setArenaInfo(reply.newArenaInfo);
    return reply;
  }),

  /** Looks for another opponent than the present one. */
  reFreshArenaEnemy: route('gameWorld_reFreshArenaEnemy', ['nowPlayerId'], (reply) => {
    managers.arenaMgr.setArenaData(reply.arenaData);
    dataMgr.setArenaInfo(reply.newArenaInfo);
    return reply;
  }),

  starArenaBattle: route('gameWorld_startArenaBattle', ['groupID']),

  reportArenaFight: route('gameWorld_reportArenaBattle', ['battleReport'], (reply) => {
    takeResult(reply);
    return reply;
  }),

  getHistoryArenaAwards: route('gameWorld_getHistoryArenaAwards', [], takeClaimed),
  getLastWeekAwards: route('gameWorld_getLastWeekAwards', [], takeClaimed),
  getLastSeasonAwards: route('gameWorld_getLastSeasonAwards', [], takeClaimed),
  getgetLastSeasonRankAwardsLastSeasonAwards: route(
    'gameWorld_getLastSeasonRankAwards',
    (result: string, value: unknown) => ({ battleResults: { [result]: value } }),
    takeClaimed,
  ),

  createAWarRoom: route('gameWorld_createAWarRoom', ['groupID'], takeWar),
  closeAWarRoom: route('gameWorld_closeAWarRoom', ['warRoomID'], takeWar),
  /** Joins a friend's room. */
  findWar2Battle: route('gameWorld_findWar2Battle', ['groupID', 'warRoomID'], (reply) => {
    if (reply.warData) dataMgr.setWarData(reply.warData);
    return reply;
  }),
  /** Takes the duel for which somebody has joined the player's own room. */
  receiveWarBattle: route('gameWorld_receiveWarBattle', [], takeWar),
  /** Tells who has won a duel. */
  changePlayerWarPoint: route('gameWorld_changePlayerWarPoint', ['battleKey', 'winerId'], takeWar),
  replayWarBattle: route('gameWorld_replayWarBattle', ['groupID']),

  getArenaRankingList: route('arena_getArenaRankingList', ['star', 'end'], (reply) => reply.rankingList),
  arena_getLastSeasonRank: route('arena_getLastSeasonRank', ['playerId']),
  arena_replayArenaBattle: route('arena_replayArenaBattle', ['battleKey']),
};

/** The manager compares with the record that the store still holds. */
function takeResult({ newArenaInfo }: Partial<Claimed>): void {
  if (!newArenaInfo) return;
  managers.arenaMgr.judgeScoreChange(newArenaInfo);
  dataMgr.setArenaInfo(newArenaInfo);
}

function takeClaimed(reply: Claimed) {
  dataMgr.setArenaInfo(reply.newArenaInfo);
  return takeProps(reply);
}

function takeWar<R extends WarReply>(reply: R): R {
  dataMgr.setWarData(reply.warData);
  return reply;
}
