/** What the game server is told of a battle that the player has watched. */
import type { battleMgr } from '../battle/battleMgr';
import { resultOf } from '../battle/outcome';
import { dataMgr } from '../core/store/dataMgr';
import type { BattleReport, Id } from '../net/routes/records';

interface Told<Result> extends Partial<Omit<BattleReport, 'report'>> {
  result?: Result;
}

/** The record by which the server can have the battle fought again. */
export function getBattleReport<Result = number>(
  battle: battleMgr,
  gateID: Id,
  { result = resultOf(battle) as Result, ...more }: Told<Result> = {},
): BattleReport<Result> {
  const battleType = battle.getBattleType();
  return {
    playerId: dataMgr.getPlayerID(),
    caler: dataMgr.getPlayerID(),
    battleType,
    battleID: battle.getBattleRandomSeed(),
    groupID: dataMgr.getEditTeamsNum(battleType),
    gateID,
    battleTeam: null,
    heroes: null,
    enemyInfo: null,
    ...more,
    report: { result, bEndSeed: battle.getBattleSeed() },
  };
}
