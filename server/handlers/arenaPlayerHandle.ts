/** The arena: whom a player meets there, what fights and divisions bring him, and his duels with friends. */
import { nextChallenge, settings } from '../../src/arena/challenge';
import { cfgMgr } from '../../src/core/cfgMgr';
import type { PropCounts } from '../../src/core/store/playerData';
import type { Ranked } from '../../src/net/routes/arena';
import { endFight, enterArena, visitLadder } from '../arena';
import { addUp, gain, spend } from '../bags';
import { closeRoom, forfeitDuel, joinRoom, meetGuest, openRoom, settleDuel } from '../duels';
import { findOpponent } from '../ladder';
import type { Player } from '../player';
import { describeFight, findFight, judgeFight, newFightId, readLegion, recordFight } from '../recordedFights';
import { insist } from '../refusal';
import type { Family } from './family';

/** Divisions of weeks and seasons pay from the next one on. */
const UNPAID = 3;

export const arenaPlayerHandle: Family<'arenaPlayerHandle'> = {
  updateArenaInfo(player, _request, context) {
    const arena = enterArena(player, context);
    visitLadder(player, context);
    return { newArenaInfo: player.playerData.newArenaInfo, arenaRecords: arena.records, upProps: {} };
  },

  /** Whoever was found stays until the fight begins: he is paid for once. */
  findArenaEnemy(player, _request, context) {
    const arena = enterArena(player, context);
    const { newArenaInfo } = player.playerData;
    const { isLeft, prop, count } = nextChallenge();
    insist(isLeft);
    const upProps = arena.opponent ? {} : spend(player, { [prop]: count });
    arena.opponent ??= findOpponent(context, newArenaInfo.nowPoint, [player.playerId]);
    newArenaInfo.isPaid = true;
    return { upProps, enemyData: arena.opponent, newArenaInfo };
  },

  reFreshArenaEnemy(player, { nowPlayerId }, context) {
    const arena = enterArena(player, context);
    const { newArenaInfo } = player.playerData;
    insist(arena.opponent?.playerId === nowPlayerId && newArenaInfo.reFindTimes < settings().reFindTimes);
    newArenaInfo.reFindTimes++;
    arena.opponent = findOpponent(context, newArenaInfo.nowPoint, [player.playerId, nowPlayerId]);
    return { arenaData: arena.opponent, newArenaInfo };
  },

  startArenaBattle(player, { groupID }, context) {
    const arena = enterArena(player, context);
    insist(arena.opponent && nextChallenge().isLeft);
    const { arenaTeam, ...opponent } = arena.opponent;
    const id = newFightId(context);
    recordFight(context, id, { attrackerTeam: readLegion(player, groupID), defenderTeam: arenaTeam! });
    delete arena.opponent;
    Object.assign(arena, { group: groupID, fight: { id, opponent: opponent satisfies Ranked } });
    const { newArenaInfo } = player.playerData;
    newArenaInfo.isPaid = false;
    newArenaInfo.challengeTimes++;
    return { battleID: id.seed };
  },

  /** Nobody is believed who says that he hasn't lost: the server fights it again. */
  reportArenaBattle(player, { battleReport }, context) {
    const { fight } = player.notes.arena ?? {};
    const result = battleReport?.report?.result;
    insist(fight);
    const { id, opponent } = fight;
    insist([player.playerId, opponent.playerId, 'ping'].includes(result));
    const fought = [findFight(context, id), id, player.playerId, opponent.playerId] as const;
    context.replay(describeFight(...fought), battleReport);
    const winer = result === opponent.playerId ? result : judgeFight(context, ...fought);
    const arenaBattleRecord = endFight(player, context, winer);
    return { newArenaInfo: player.playerData.newArenaInfo, arenaBattleRecord };
  },

  /** All divisions that the player has reached for the first time */
  getHistoryArenaAwards(player) {
    const info = player.playerData.newArenaInfo;
    insist(info.topDuanPro !== info.topDuan);
    const { historyDuanRewards } = cfgMgr.getData('ArenaSetting');
    const reached = Object.entries(historyDuanRewards.Settings).filter(
      ([division]) => Number(division) > info.topDuanPro && Number(division) <= info.topDuan,
    );
    info.topDuanPro = info.topDuan;
    return claim(player, addUp(...reached.map(([, reward]) => reward)));
  },

  getLastWeekAwards: (player) => claimPast(player, 'week'),
  getLastSeasonAwards: (player) => claimPast(player, 'season'),

  createAWarRoom(player, { groupID }, context) {
    forfeitDuel(player, context);
    openRoom(player, context, groupID);
    return { warData: player.playerData.warData! };
  },

  closeAWarRoom(player, { warRoomID }, context) {
    closeRoom(player, context, warRoomID);
    return { warData: player.playerData.warData! };
  },

  findWar2Battle(player, { groupID, warRoomID }, context) {
    forfeitDuel(player, context);
    const warContractInfo = joinRoom(player, context, groupID, warRoomID);
    return { warData: player.playerData.warData!, warContractInfo };
  },

  /** Refused while nobody has joined: the client then waits on. */
  receiveWarBattle(player, _request, context) {
    const warContractInfo = meetGuest(player, context);
    return { warData: player.playerData.warData!, warContractInfo };
  },

  changePlayerWarPoint(player, { battleKey, winerId }, context) {
    settleDuel(player, context, battleKey, winerId);
    return { warData: player.playerData.warData! };
  },
};

/** The reward of a time that is over, by its best division */
function claimPast(player: Player, time: 'week' | 'season') {
  const { history } = player.playerData.newArenaInfo;
  const division = history[`${time}TopDuan`];
  insist(division > UNPAID);
  history[`${time}TopDuan`] = 0;
  return claim(player, cfgMgr.getData('ArenaSetting')[`${time}DuanReward`].Settings[division]);
}

const claim = (player: Player, reward: PropCounts) => ({
  newArenaInfo: player.playerData.newArenaInfo,
  upProps: gain(player, reward),
});
