/** Fights battles that nobody watches, from a record of both sides to the end, as fast as the machine can. */
import { cfgMgr } from '../core/cfgMgr';
import { type GateData, zipTool } from '../core/gateData';
import { battleMgr } from './battleMgr';
import type { heroStatistics } from './battleStatistic';
import { type BattleEntry, gateDataOf, setUpBattle, setUpNextWave } from './host';
import { type ArenaTeams, endRound } from './outcome';
import { type BattleInfo, battleVerifyMgr } from './replay';
import type { BattleHost } from './view';
import { BATTLESTATES, BATTLETYPE, type TEAMNAME } from './vocabulary';

/** A series in which neither side falls is given up after so many rounds. */
const MAX_ROUNDS = 20;

export interface Fought {
  isWin: boolean;
  /** Of a campaign gate */
  stars: number[];
  /** State of the battle's generator at the end, by which two clients know that they fought the same battle */
  bEndSeed: number;
  /** Frames of the last wave */
  frames: number;
  heroes: FoughtHero[];
}

interface FoughtHero {
  team: TEAMNAME;
  id: string;
  /** Hit-point rate, 0 for the fallen */
  hp: number;
  statistics: heroStatistics;
}

/**
 * Fights one battle. The gate named in the record says against whom, unless enemies are given; null without any.
 * An arena fight or a world-tree run is a series: this fights the round of the teams that are up first.
 */
export function fight(info: BattleInfo, enemies?: GateData): Fought | null {
  battleVerifyMgr.setbattleInfo(info);
  return fightOut(replayEntry(info), summary, enemies) ?? null;
}

/**
 * Fights a whole series of two players' legions, round by round, until one side has no team left. Their line-ups keep what
 * the rounds have cost them.
 */
export function fightLegions(info: BattleInfo): { winer: string; bEndSeed: number } | undefined {
  battleVerifyMgr.setbattleInfo(info);
  let randomSeed = info.battleID;
  for (let round = 0; round < MAX_ROUNDS; round++) {
    fightOut({ battleType: info.battleType, randomSeed }, (battle) => {
      randomSeed = battle.getBattleSeed();
      endRound(battle, legions, true);
    });
    if (battleVerifyMgr.isOver()) return { winer: battleVerifyMgr.judgeResult()!, bEndSeed: randomSeed };
  }
  return undefined;
}

const legions: ArenaTeams = {
  getOrder: (side) => battleVerifyMgr.getOrder(side),
  getBatleTeamIndex: (side) => battleVerifyMgr.getArenaBatleTeamIndex(side),
  addBatleTeamIndex: (side) => battleVerifyMgr.addArenaBatleTeamIndex(side),
};

/** Fights one battle to its end and hands it over before its heroes go back to the pool; nothing without anybody to fight. */
export function fightOut<T>(entry: BattleEntry, read: (battle: battleMgr) => T, enemies?: GateData): T | undefined {
  const unseen = new UnseenBattle(entry, enemies);
  if (!unseen.isReady) return undefined;
  unseen.run();
  const result = read(unseen.battle);
  unseen.battle.clearBattleObj();
  return result;
}

function summary(battle: battleMgr): Fought {
  return {
    isWin: battle.getIsWin(),
    stars: battle.getBatleStarState(),
    bEndSeed: battle.getBattleSeed(),
    frames: battle.getTotleCalTimes(),
    heroes: battle.getAllHeroes().map((hero) => ({
      team: hero.getTeam()!.getTeamName(),
      id: hero.getHeroId(),
      hp: hero.getIsAlive() ? hero.getHeroHPRate() : 0,
      statistics: battle.getBattleStatistic().getStatisticByUID(hero.getHeroUID())!,
    })),
  };
}

/** A battle of the record that `battleVerifyMgr` holds. Its waves follow each other at once. */
export class UnseenBattle implements BattleHost {
  readonly battle = new battleMgr();
  /** Whether there is somebody to fight */
  readonly isReady: boolean;
  isOver = false;
  private isWaveDue = true;

  constructor(entry: BattleEntry, enemies = gateDataOf(entry, true)) {
    this.battle.initBattle(this, 0, entry.battleType);
    this.battle.setBattleVerify();
    this.isReady = setUpBattle(this.battle, entry, enemies);
    if (this.isReady) this.battle.showHeroToBatle(this.battle.getStartBattleWaveCount());
  }

  /** Runs on for so many frames, or to the end. */
  run(frames = Number.POSITIVE_INFINITY): this {
    for (let i = 0; i < frames && !this.isOver; i++) {
      if (this.isWaveDue) this.startWave();
      this.battle.loop();
    }
    return this;
  }

  private startWave(): void {
    this.isWaveDue = false;
    if (this.battle.getBattleWaveCount() > this.battle.getStartBattleWaveCount()) setUpNextWave(this.battle);
    this.battle.beforeBattleEvent();
    this.battle.startBattle();
    this.battle.setBattleMgrState(BATTLESTATES.WORKING);
  }

  nextWave(): void {
    this.isWaveDue = true;
  }

  showResult(): void {
    this.isOver = true;
  }

  delay(_milliseconds: number, then: () => void): void {
    then();
  }
}

/** How a battle's record names its gate, by kind. */
export function replayEntry(info: BattleInfo): BattleEntry {
  const { battleType, battleID, gateID, arenaEnemy } = info;
  const entry: BattleEntry = { battleType, randomSeed: battleID, gateNum: gateID };
  switch (battleType) {
    case BATTLETYPE.GATE_BATTLE:
      return { ...entry, ...campaignGate(String(gateID)) };
    case BATTLETYPE.STROY_BATTLE:
      return {
        ...entry,
        mapID: Math.floor(Number(gateID) / 100),
        gateNum: (Number(gateID) % 100) + 1,
        gateConfig: cfgMgr.getData('storyGates')[arenaEnemy?.roomID],
      };
    case BATTLETYPE.ENDLESS_BATTLE:
      return { ...entry, gateNum: arenaEnemy?.roomID };
    default:
      return entry;
  }
}

/** From a map's id and, behind a bar, the number of a gate counted over all difficulties. */
function campaignGate(gateID: string): Partial<BattleEntry> {
  const [mapID, number] = gateID.split('|');
  const gates = cfgMgr.getData('Maps')[mapID!]?.GateNum ?? Number.POSITIVE_INFINITY;
  const gateNum = Number(number) % gates;
  const row = cfgMgr.getData(`Gates${Number(mapID)}`)?.[gateNum];
  return { mapID, gateNum, diff: Math.floor(Number(number) / gates), gateConfig: zipTool.fixGateData(row?.Enemies) };
}
