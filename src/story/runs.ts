/** What the battles of the story run and the endless run have in common. */
import type { battleMgr } from '../battle/battleMgr';
import { TEAMNAME } from '../core/battleKinds';
import { dataMgr } from '../core/store/dataMgr';
import type { BeatenEnemy, Roster } from '../core/store/playerData';
import { getBattleReport } from '../fights/battleReport';
import type { Report } from '../fights/fight';
import type { BattleReport } from '../net/routes/records';

export const NOBODY_LEFT = '出征队伍已溃灭!';

export const isAnybodyLeft = (heroes: Roster = {}): boolean => Object.values(heroes).some((hp) => hp > 0);

/**
 * The heroes go on as hurt as they are, and so do the enemies whom they couldn't beat: the run's record keeps them. Where the
 * server refuses the report, the enemies are as they were.
 */
export function reportRun(
  battle: battleMgr,
  side: TEAMNAME,
  enemyInfo: BeatenEnemy = {},
  tell: (report: BattleReport, ...answer: Parameters<Report>) => void,
): Report {
  const team = dataMgr.getOrderNum();
  const { info } = enemyInfo;
  dataMgr.saveTowerTroopBlood(battle, TEAMNAME.PLAYER, team);
  if (!battle.getIsWin()) enemyInfo.info = { ...enemyInfo.info, hpList: battle.countHpList(side, 1) };
  const heroes: Roster = {};
  for (const { pos, hp } of dataMgr.getLineUp(battle.getBattleType(), 1, team)?.heroes ?? []) heroes[pos] = hp!;
  const report = getBattleReport(battle, enemyInfo.roomID!, { groupID: 1, heroes, enemyInfo });
  return (success, failure) =>
    tell(report, success, (reply) => {
      enemyInfo.info = info;
      failure(reply);
    });
}
