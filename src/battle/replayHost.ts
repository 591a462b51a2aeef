/** Fights other players' battles again when the game server asks, unseen and at once, and reports how they end. */
import { cfgMgr } from '../core/cfgMgr';
import { EventType, eventMgr } from '../core/eventMgr';
import { managers, type ReplayReport } from '../core/managers';
import { dataMgr } from '../core/store/dataMgr';
import type { battleMgr } from './battleMgr';
import { replayEntry, UnseenBattle } from './fight';
import type { BattleEntry } from './host';
import { type BattleInfo, battleVerifyMgr, LAST_TEAM } from './replay';
import { BATTLETYPE, TEAMNAME } from './vocabulary';

/** An arena in which neither side falls is given up after so many rounds. */
const MAX_ROUNDS = 20;
const LOST = -1;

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
  [BATTLETYPE.GATE_BATTLE]: (info) => replayOne(info, countStars),
  [BATTLETYPE.TOWER_BATTLE]: (info) => replayOne(info),
  [BATTLETYPE.FORGE_BATTLE]: (info) => replayOne(info),
  [BATTLETYPE.SNOW_BATTLE]: (info) => replayOne(info),
  [BATTLETYPE.STROY_BATTLE]: replayRun,
  [BATTLETYPE.ENDLESS_BATTLE]: replayRun,
  [BATTLETYPE.TREE_BATTLE]: replayTree,
  [BATTLETYPE.PLAYERS_BATTLE]: replayArena,
};

const countStars = (battle: battleMgr): number => battle.getBatleStarState().reduce((sum, star) => sum + star, 2);

/** Fights one battle to its end and hands it over before its heroes go back to the pool. */
function finish<T>(entry: BattleEntry, read: (battle: battleMgr) => T): T | undefined {
  const unseen = new UnseenBattle(entry);
  if (!unseen.isReady) return undefined;
  unseen.run();
  const result = read(unseen.battle);
  unseen.battle.clearBattleObj();
  return result;
}

function replayOne(info: BattleInfo, won: (battle: battleMgr) => number = () => 1): ReplayReport | undefined {
  return finish(replayEntry(info), (battle) => [
    info.gateID,
    battle.getBattleRandomSeed(),
    battleVerifyMgr.getGroupID(),
    battleVerifyMgr.getOrderNum(),
    battle.getIsWin() ? won(battle) : LOST,
    battle.getBattleSeed(),
    info.battleType,
  ]);
}

/** A lost gate of the story or the endless run keeps its enemies as they are for the next attempt. */
function replayRun(info: BattleInfo): ReplayReport | undefined {
  const team = info.battleType === BATTLETYPE.STROY_BATTLE ? TEAMNAME.STROY : TEAMNAME.ENDLESS;
  return finish(replayEntry(info), (battle) => {
    const enemies = info.arenaEnemy ?? {};
    if (!battle.getIsWin()) enemies.info = { ...enemies.info, hpList: battle.countHpList(team, 1) };
    return [
      enemies.roomID,
      battle.getBattleRandomSeed(),
      battleVerifyMgr.getGroupID(),
      battleVerifyMgr.getOrderNum(),
      battle.getIsWin() ? 1 : LOST,
      battle.getBattleSeed(),
      info.battleType,
      enemies,
    ];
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

/** Three stars within the first limit of seconds, down to none beyond the last. */
function treeStars(seconds: number): number {
  const { starLevel } = cfgMgr.getData('dungeonSettings').treeDungeon.Settings;
  const reached = starLevel.findIndex((limit) => seconds <= limit);
  return reached < 0 ? 0 : 3 - reached;
}

/** Rounds until one side has no team left; whoever stands goes on as hurt as the round left it. */
function replayArena(info: BattleInfo): ReplayReport | undefined {
  let seed = info.battleID;
  for (let round = 0; round < MAX_ROUNDS; round++) {
    finish({ battleType: info.battleType, randomSeed: seed }, (battle) => {
      seed = battle.getBattleSeed();
      for (const side of sides) dataMgr.saveTowerTroopBlood(battle, side, battleVerifyMgr.getOrder(side), true);
    });
    sides.forEach(passDeadTeams);
    if (battleVerifyMgr.isOver()) {
      return [info.gateID, seed, null, null, battleVerifyMgr.judgeResult(), seed, info.battleType];
    }
  }
  return undefined;
}

const sides = [TEAMNAME.PLAYER, TEAMNAME.PLAYER2] as const;

function passDeadTeams(side: (typeof sides)[number]): void {
  const isUpAlive = () =>
    dataMgr.judgeLineUpIsAlive(
      dataMgr.getLineUp(BATTLETYPE.PLAYERS_BATTLE, side, battleVerifyMgr.getOrder(side), true),
    );
  while (battleVerifyMgr.getArenaBatleTeamIndex(side) <= LAST_TEAM && !isUpAlive())
    battleVerifyMgr.addArenaBatleTeamIndex(side);
}
