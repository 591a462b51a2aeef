/** What the battles of the story run and the endless run have in common. */
import type { battleMgr } from '../battle/battleMgr';
import { TEAMNAME } from '../core/battleKinds';
import { dataMgr } from '../core/store/dataMgr';
import type { BeatenEnemy, Roster } from '../core/store/playerData';
import { getBattleReport } from '../fights/battleReport';
import type { BattleReport } from '../net/routes/records';

export const NOBODY_LEFT = '出征队伍已溃灭!';

export const isAnybodyLeft = (heroes: Roster = {}): boolean => Object.values(heroes).some((hp) => hp > 0);

/** The heroes go on as hurt as they are, and so do the enemies whom they couldn't beat: the run's record keeps them. */
export function reportRun(battle: battleMgr, side: TEAMNAME, enemyInfo: BeatenEnemy = {}): BattleReport {
  const team = dataMgr.getOrderNum();
  dataMgr.saveTowerTroopBlood(battle, TEAMNAME.PLAYER, team);
  if (!battle.getIsWin()) enemyInfo.info = { ...enemyInfo.info, hpList: battle.countHpList(side, 1) };
  const heroes: Roster = {};
  for (const { pos, hp } of dataMgr.getLineUp(battle.getBattleType(), 1, team)?.heroes ?? []) heroes[pos] = hp!;
  return getBattleReport(battle, enemyInfo.roomID!, { groupID: 1, heroes, enemyInfo });
}
