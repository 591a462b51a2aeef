/** What the game server is told of a battle that the player has watched: each kind has its route, and its own things to tell. */
import type { battleMgr } from '../battle/battleMgr';
import { LOST, leftInRoom, resultOf, treeStars } from '../battle/outcome';
import { LAST_TEAM } from '../battle/replay';
import { BATTLETYPE, TEAMNAME } from '../core/battleKinds';
import { cfgMgr } from '../core/cfgMgr';
import { localStorageMgr } from '../core/localStorageMgr';
import { managers, type Reply } from '../core/managers';
import { dataMgr } from '../core/store/dataMgr';
import { gateIndex } from '../core/store/mapProgress';
import type { BeatenEnemy, Roster } from '../core/store/playerData';
import type { BattleReport, Id } from '../net/routes/records';
import { serverMgr } from '../net/serverMgr';
import { gameScene } from '../shell/gameScene';

/** A battle that is over, and where it was fought: a campaign map with the gate's index, or the row of a dungeon's table. */
export interface EndedBattle {
  battleMgrObj: battleMgr;
  mapID?: Id;
  gateNum?: Id;
}

/** Tells the server, and hears what it answers. */
type Report = (success: Reply, failure: Reply) => void;

/**
 * The report that is due for a battle; none where the server needn't know, or knows already. It is made once, since that
 * also writes down how hurt the heroes of a run are now.
 */
export function reportOf(ended: EndedBattle): Report | undefined {
  return reports[ended.battleMgrObj.getBattleType()]?.(ended);
}

const reports: Partial<Record<BATTLETYPE, (ended: EndedBattle) => Report | undefined>> = {
  [BATTLETYPE.GATE_BATTLE]: ({ battleMgrObj, mapID, gateNum }) => {
    const report = getBattleReport(battleMgrObj, `${mapID}|${gateIndex(mapID!, Number(gateNum))}`);
    return (success, failure) => {
      const heard: Reply = (rewards) => {
        // The way to the next map may be free now.
        gameScene.askOpenMap();
        success(rewards);
      };
      serverMgr.reportGateBattle(report, heard, failure);
    };
  },
  [BATTLETYPE.TOWER_BATTLE]: reportTower,
  [BATTLETYPE.STROY_BATTLE]: ({ battleMgrObj }) => {
    const report = reportRun(battleMgrObj, TEAMNAME.STROY, managers.stroyMgr.getEnemyInfo());
    return (...answer) => serverMgr.reportStoryBattle(report, ...answer);
  },
  [BATTLETYPE.ENDLESS_BATTLE]: ({ battleMgrObj }) => {
    const report = reportRun(battleMgrObj, TEAMNAME.ENDLESS, managers.endLessMgr.getEnemyInfo());
    return (...answer) => serverMgr.reportEndlessDBattle(report, ...answer);
  },
  [BATTLETYPE.TREE_BATTLE]: reportTree,
  [BATTLETYPE.FORGE_BATTLE]: ({ battleMgrObj, gateNum }) => {
    const report = getBattleReport(battleMgrObj, gateNum!);
    const { vigourCosts } = cfgMgr.getData('RuneSettings').RuneDungeon.Settings;
    const cost = vigourCosts[Number(localStorageMgr.getItem('costPowerIndex'))];
    return (...answer) => serverMgr.runeDungeonResult(report, battleMgrObj.getIsWin() ? cost : undefined, ...answer);
  },
  [BATTLETYPE.SNOW_BATTLE]: ({ battleMgrObj, gateNum }) => {
    const report = getBattleReport(battleMgrObj, gateNum!);
    return (...answer) => serverMgr.snowBattleResult(report, ...answer);
  },
  [BATTLETYPE.VEIN_BATTLE]: ({ battleMgrObj }) =>
    battleMgrObj.getIsWin() ? (...answer) => managers.veinMgr.veinReportResult(...answer) : undefined,
  [BATTLETYPE.PLAYERS_BATTLE]: ({ battleMgrObj }) => {
    const { arenaMgr } = managers;
    if (arenaMgr.getInRecord()) return undefined;
    const report = getBattleReport(battleMgrObj, 1, { groupID: 1, result: arenaMgr.judgeResult() });
    return (...answer) => serverMgr.reportArenaFight(report, ...answer);
  },
  [BATTLETYPE.CONTRACT_BATTLE]: () => {
    const { arenaMgr } = managers;
    if (arenaMgr.getInRecord()) return undefined;
    const { battleKey } = arenaMgr.getWarContractInfo();
    return (...answer) => serverMgr.changePlayerWarPoint(battleKey, arenaMgr.judgeContractWarResult(), ...answer);
  },
  [BATTLETYPE.LOOP_BATTLE]: ({ battleMgrObj }) => {
    const { adUnionMgr } = managers;
    const result = battleMgrObj.getIsWin() ? 'win' : 'lose';
    return (...answer) =>
      serverMgr.challengeBOSS(adUnionMgr.getNowBossID() % 10, result, adUnionMgr.changeTimes, ...answer);
  },
};

/** The heroes go on as hurt as they are, and so do the enemies whom they couldn't beat. */
function reportTower({ battleMgrObj, gateNum }: EndedBattle): Report {
  const team = dataMgr.getOrderNum();
  dataMgr.saveTowerTroopBlood(battleMgrObj, TEAMNAME.PLAYER, team);
  const { heroes } = dataMgr.getLineUp(BATTLETYPE.TOWER_BATTLE, 1, team)!;
  const enemies = battleMgrObj.getIsWin() ? null : leftInRoom(battleMgrObj);
  const report = getBattleReport(battleMgrObj, gateNum!, { battleTeam: team });
  return (...answer) => serverMgr.reportTowerBattle(report, heroes, enemies, ...answer);
}

/** Likewise in the story run and the endless run, whose records keep the enemies. */
function reportRun(battle: battleMgr, side: TEAMNAME, enemyInfo: BeatenEnemy = {}): BattleReport {
  const kind = battle.getBattleType();
  const team = dataMgr.getOrderNum();
  dataMgr.saveTowerTroopBlood(battle, TEAMNAME.PLAYER, team);
  if (!battle.getIsWin()) enemyInfo.info = { ...enemyInfo.info, hpList: battle.countHpList(side, 1) };
  const heroes: Roster = {};
  for (const { pos, hp } of dataMgr.getLineUp(kind, 1, team)?.heroes ?? []) heroes[pos] = hp!;
  return getBattleReport(battle, enemyInfo.roomID!, { groupID: 1, heroes, enemyInfo });
}

/** The three teams are one challenge: it is reported when the last has won or one has lost, unless it was done better before. */
function reportTree({ battleMgrObj }: EndedBattle): Report | undefined {
  const { treeMgr } = managers;
  const isWin = battleMgrObj.getIsWin();
  if (isWin && treeMgr.getBatleTeamIndex() < LAST_TEAM) return undefined;
  const gate = treeMgr.getChallengeIndex();
  const result = isWin ? treeStars(treeMgr.getBattleTime()) : LOST;
  const best = dataMgr.getTreeData().gateStars[gate] ?? LOST;
  if (best > result) return undefined;
  const report = getBattleReport(battleMgrObj, gate, { result, battleID: treeMgr.getBattleRandomSeed() });
  return (...answer) => serverMgr.treeDungeonBattle(report, ...answer);
}

interface Told<Result> extends Partial<Omit<BattleReport, 'report'>> {
  result?: Result;
}

/** The record by which the server can have the battle fought again. */
function getBattleReport<Result = number>(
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
