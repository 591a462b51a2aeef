/** Fights other players' battles again when the game server asks, unseen and at once, and reports how they end. */
import { cfgMgr } from '../core/cfgMgr';
import { EventType, eventMgr } from '../core/eventMgr';
import { managers, type ReplayReport } from '../core/managers';
import type { battleMgr } from './battleMgr';
import { fightLegions, fightOut, replayEntry } from './fight';
import { LOST, resultOf, treeStars } from './outcome';
import { type BattleInfo, battleVerifyMgr } from './replay';
import { BATTLETYPE, TEAMNAME } from './vocabulary';

class ReplayHost {
  private isInVerify = false;

  /** Listens for battles to check; every login begins with an empty event bus. */
  start(): void {
    eventMgr.addEvent(EventType.battleVerify, 'battleVerify', this.replay);
  }

  /** Ignored while another battle is being replayed, and without the player's side. It waits for the enemies' tables. */
  readonly replay = (info?: BattleInfo | null): void => {
    if (this.isInVerify || !info?.selfTeam) return;
    const tables = info.battleType === BATTLETYPE.GATE_BATTLE ? `Gates${String(info.gateID).split('|')[0]}` : 'later';
    if (!cfgMgr.isHere(tables)) {
      cfgMgr.bring(tables).then(() => this.replay(info), console.error);
      return;
    }
    this.isInVerify = true;
    try {
      battleVerifyMgr.setbattleInfo(info);
      const report = series[info.battleType]?.(info);
      if (report) managers.serverMgr.notifyHelpCal(...report);
    } catch (error) {
      console.error('A battle could not be replayed:', error);
    } finally {
      this.isInVerify = false;
    }
  };
}

export const replayHost = new ReplayHost();

/** The kinds that can be replayed; nothing comes of a record that leads to no battle. */
const series: Partial<Record<BATTLETYPE, (info: BattleInfo) => ReplayReport | undefined>> = {
  [BATTLETYPE.GATE_BATTLE]: replayOne,
  [BATTLETYPE.TOWER_BATTLE]: replayOne,
  [BATTLETYPE.FORGE_BATTLE]: replayOne,
  [BATTLETYPE.SNOW_BATTLE]: replayOne,
  [BATTLETYPE.STROY_BATTLE]: replayRun,
  [BATTLETYPE.ENDLESS_BATTLE]: replayRun,
  [BATTLETYPE.TREE_BATTLE]: replayTree,
  [BATTLETYPE.PLAYERS_BATTLE]: replayArena,
};

/** What is told of a battle that was fought by itself. */
const reportOf = (battle: battleMgr, gateID: unknown, ...enemies: [] | [object]): ReplayReport => [
  gateID,
  battle.getBattleRandomSeed(),
  battleVerifyMgr.getGroupID(),
  battleVerifyMgr.getOrderNum(),
  resultOf(battle),
  battle.getBattleSeed(),
  battle.getBattleType(),
  ...enemies,
];

function replayOne(info: BattleInfo): ReplayReport | undefined {
  return fightOut(replayEntry(info), (battle) => reportOf(battle, info.gateID));
}

/** A lost gate of the story or the endless run keeps its enemies as they are for the next attempt. */
function replayRun(info: BattleInfo): ReplayReport | undefined {
  const team = info.battleType === BATTLETYPE.STROY_BATTLE ? TEAMNAME.STROY : TEAMNAME.ENDLESS;
  return fightOut(replayEntry(info), (battle) => {
    const enemies = info.arenaEnemy ?? {};
    if (!battle.getIsWin()) enemies.info = { ...enemies.info, hpList: battle.countHpList(team, 1) };
    return reportOf(battle, enemies.roomID, enemies);
  });
}

/** Three teams in turn, each going on with the generator of the one before; the first defeat ends it. */
function replayTree(info: BattleInfo): ReplayReport | undefined {
  let last: { isWin: boolean; seed: number } | undefined;
  for (;;) {
    const entry = { battleType: info.battleType, randomSeed: last?.seed ?? info.battleID };
    last = fightOut(entry, (battle) => ({ isWin: battle.getIsWin(), seed: battle.getBattleSeed() }));
    if (!last) return undefined;
    if (!last.isWin || battleVerifyMgr.isLastTreeTeam()) break;
    battleVerifyMgr.addBatleTeamIndex();
  }
  return [
    info.gateID,
    info.battleID,
    battleVerifyMgr.returnBattleTeam(),
    battleVerifyMgr.getOrderNum(),
    last.isWin ? treeStars(battleVerifyMgr.getBattleTime()) : LOST,
    last.seed,
    info.battleType,
  ];
}

/** The seed of its end stands for that of its last round: its first one is told as the gate. */
function replayArena(info: BattleInfo): ReplayReport | undefined {
  const fought = fightLegions(info);
  return fought && [info.gateID, fought.bEndSeed, null, null, fought.winer, fought.bEndSeed, info.battleType];
}
