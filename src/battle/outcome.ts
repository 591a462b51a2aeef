/** What came of a battle, as the game server is told and as a series of battles goes on from it, on screen and in replays. */
import { isDuel } from '../core/battleKinds';
import { cfgMgr } from '../core/cfgMgr';
import { dataMgr } from '../core/store/dataMgr';
import type { battleMgr } from './battleMgr';
import { LAST_TEAM, type RoomRecord, type Side } from './replay';
import { BATTLETYPE, TEAMNAME } from './vocabulary';

export const LOST = -1;
/** A gate passed without a star; each star counts one more. */
const PASSED = 2;

/** Of all kinds but the world tree and the arena, whose results come of several battles. */
export function resultOf(battle: battleMgr): number {
  if (!battle.getIsWin()) return LOST;
  if (battle.getBattleType() !== BATTLETYPE.GATE_BATTLE) return 1;
  return battle.getBatleStarState().reduce((sum, star) => sum + star, PASSED);
}

/** Of a run through the world tree: three stars within the first limit of seconds, down to none beyond the last. */
export function treeStars(seconds: number): number {
  const { starLevel } = cfgMgr.getData('dungeonSettings').treeDungeon.Settings;
  const reached = starLevel.findIndex((limit) => seconds <= limit);
  return reached < 0 ? 0 : 3 - reached;
}

/** Where the next attempt at a lost room of the tower begins, and how hurt the enemies of that wave are. */
export function leftInRoom(battle: battleMgr): RoomRecord {
  const wave = battle.getBattleWaveCount();
  const { enemies = {} } = battle.getGateConfig();
  let beaten = 0;
  for (let i = battle.getStartBattleWaveCount(); i < wave; i++) beaten += enemies[i]?.length ?? 0;
  return { wave, hpList: battle.countHpList(TEAMNAME.TOWER, 1).slice(beaten) };
}

/** The teams that two players send against each other, one after another. */
export interface ArenaTeams {
  /** Number of the line-up with which a side fights now */
  getOrder(side: Side): number;
  /** How many teams of a side have been beaten */
  getBatleTeamIndex(side: Side): number;
  addBatleTeamIndex(side: Side): void;
}

const sides = [TEAMNAME.PLAYER, TEAMNAME.PLAYER2] as const;

/** After a round whoever stands goes on as hurt as the round left it; sides without anybody left send their next team. */
export function endRound(battle: battleMgr, teams: ArenaTeams, isReplay = false): void {
  const kind = battle.getBattleType();
  if (!isDuel(kind)) return;
  for (const side of sides) dataMgr.saveTowerTroopBlood(battle, side, teams.getOrder(side), isReplay);
  const isUpAlive = (side: Side) =>
    dataMgr.judgeLineUpIsAlive(dataMgr.getLineUp(kind, side, teams.getOrder(side), isReplay));
  for (const side of sides) {
    while (teams.getBatleTeamIndex(side) <= LAST_TEAM && !isUpAlive(side)) teams.addBatleTeamIndex(side);
  }
}
