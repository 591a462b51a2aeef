/** Fights other players' battles again when the game server asks, unseen and at once, and reports how they end. */
import { EventType, eventMgr } from '../core/eventMgr';
import { managers, type ReplayReport } from '../core/managers';
import type { battleMgr } from './battleMgr';
import { replayEntry, UnseenBattle } from './fight';
import type { BattleEntry } from './host';
import { type ArenaTeams, endRound, LOST, resultOf, treeStars } from './outcome';
import { type BattleInfo, battleVerifyMgr } from './replay';
import { BATTLETYPE, TEAMNAME } from './vocabulary';

/** An arena in which neither side falls is given up after so many rounds. */
const MAX_ROUNDS = 20;

class ReplayHost {
  private isInVerify = false;

  /** Listens for battles to check; every login begins with an empty event bus. */
  start(): void {
    eventMgr.addEvent(EventType.battleVerify, 'battleVerify', this.replay);
  }

  /** Ignored while another battle is being replayed, and without the player's side. */
  readonly replay = (info?: BattleInfo | null): void => {
    if (this.isInVerify || !info?.selfTeam) return;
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

/** Fights one battle to its end and hands it over before its heroes go back to the pool. */
function finish<T>(entry: BattleEntry, read: (battle: battleMgr) => T): T | undefined {
  const unseen = new UnseenBattle(entry);
  if (!unseen.isReady) return undefined;
  unseen.run();
  const result = read(unseen.battle);
  unseen.battle.clearBattleObj();
  return result;
}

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
  return finish(replayEntry(info), (battle) => reportOf(battle, info.gateID));
}

/** A lost gate of the story or the endless run keeps its enemies as they are for the next attempt. */
function replayRun(info: BattleInfo): ReplayReport | undefined {
  const team = info.battleType === BATTLETYPE.STROY_BATTLE ? TEAMNAME.STROY : TEAMNAME.ENDLESS;
  return finish(replayEntry(info), (battle) => {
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
    last = finish(entry, (battle) => ({ isWin: battle.getIsWin(), seed: battle.getBattleSeed() }));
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

/** Rounds until one side has no team left. */
function replayArena(info: BattleInfo): ReplayReport | undefined {
  let seed = info.battleID;
  for (let round = 0; round < MAX_ROUNDS; round++) {
    finish({ battleType: info.battleType, randomSeed: seed }, (battle) => {
      seed = battle.getBattleSeed();
      endRound(battle, arenaTeams, true);
    });
    if (battleVerifyMgr.isOver()) {
      return [info.gateID, seed, null, null, battleVerifyMgr.judgeResult(), seed, info.battleType];
    }
  }
  return undefined;
}

const arenaTeams: ArenaTeams = {
  getOrder: (side) => battleVerifyMgr.getOrder(side),
  getBatleTeamIndex: (side) => battleVerifyMgr.getArenaBatleTeamIndex(side),
  addBatleTeamIndex: (side) => battleVerifyMgr.addArenaBatleTeamIndex(side),
};
