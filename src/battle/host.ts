/** What every host of a battle does, on screen or not: from an entry record to teams on the field, wave by wave. */
import { cfgMgr } from '../core/cfgMgr';
import { type MAP_DIFFCULTY_STATES, SEEDTYPE } from '../core/constants';
import { type GateData, zipTool } from '../core/gateData';
import { managers } from '../core/managers';
import { toolMgr } from '../core/toolMgr';
import type { battleMgr } from './battleMgr';
import { battleVerifyMgr } from './replay';
import { BATTLETYPE } from './vocabulary';

/** What opens a battle. */
export interface BattleEntry {
  battleType: BATTLETYPE;
  /** The start seed; without one the battle draws its own */
  randomSeed?: number;
  /** Campaign map, or chapter of the story run */
  mapID?: string | number;
  /** The gate in its map, or the row of its dungeon's table */
  gateNum?: string | number;
  /** The enemies of a campaign gate; the gate's row in the story run, an activity or the union */
  gateConfig?: any;
  /** Row of the tower's theme */
  themeIndex?: string | number;
  diff?: MAP_DIFFCULTY_STATES;
}

/** The enemies that an entry leads to; null where they are missing, undefined where a run has its player fight a mirror. */
export function gateDataOf(entry: BattleEntry, isReplay: boolean): GateData | null | undefined {
  const { battleType, gateNum, gateConfig } = entry;
  const row = gateNum as string;
  switch (battleType) {
    case BATTLETYPE.GATE_BATTLE:
      return gateConfig;
    case BATTLETYPE.SNOW_BATTLE:
      return zipTool.fixGateData(cfgMgr.getData('snowDungeon')[Number(row)]?.Enemy);
    case BATTLETYPE.FORGE_BATTLE:
      return zipTool.fixGateData(cfgMgr.getData('RuneGates')[row]?.Enemies);
    case BATTLETYPE.ORGANIZE_BATTLE:
      return zipTool.fixGateData(cfgMgr.getData('OrganizeBattles')[row]?.Enemy);
    case BATTLETYPE.TOWER_BATTLE:
      return zipTool.fixGateData(cfgMgr.getData('Room')[row]?.Enemy);
    case BATTLETYPE.VEIN_BATTLE:
      return zipTool.fixGateData(cfgMgr.getData('Vein')[managers.veinMgr.getLayerPassId()]?.Enemy);
    case BATTLETYPE.TREE_BATTLE: {
      const tree = isReplay ? battleVerifyMgr : managers.treeMgr;
      const challenge = cfgMgr.getData('treeDungeon')[tree.getChallengeIndex()];
      return zipTool.fixGateData(challenge?.[`Enemies${tree.getBatleTeamIndex() + 1}` as 'Enemies1']);
    }
    case BATTLETYPE.ACTIVE_BATTLE:
      return zipTool.fixGateData(gateConfig?.Enemies);
    case BATTLETYPE.LOOP_BATTLE:
      return zipTool.fixGateData(gateConfig?.Enemy);
    case BATTLETYPE.STROY_BATTLE:
      return mirrorWithout(gateConfig?.Enemy);
    case BATTLETYPE.ENDLESS_BATTLE:
      return mirrorWithout(cfgMgr.getData('EndlessGates')[row]?.Enemy);
    case BATTLETYPE.GATE_TEST: {
      const test = cfgMgr.getData('test');
      return test ? { waveNum: 1, enemies: {}, ...test } : null;
    }
    default:
      return undefined;
  }
}

/** A damaged text is no reason to fight oneself. */
const mirrorWithout = (text?: string): GateData | null | undefined => (text ? zipTool.fixGateData(text) : undefined);

/** Builds both sides of a battle. Answers false, and builds nothing, without the enemies that its kind needs. */
export function setUpBattle(battle: battleMgr, entry: BattleEntry, enemies: GateData | null | undefined): boolean {
  const seed = entry.randomSeed || toolMgr.seededRandom(SEEDTYPE.defult, 1, 99999)!;
  if (battle.isDuel()) battle.initPlayerBattle(seed);
  else if (enemies === null) return false;
  else if (entry.battleType === BATTLETYPE.STROY_BATTLE) battle.initStroyBattle(enemies, seed);
  else if (entry.battleType === BATTLETYPE.ENDLESS_BATTLE) battle.initEndlessBattle(enemies, seed);
  else if (!enemies) return false;
  else if (entry.battleType === BATTLETYPE.VEIN_BATTLE) battle.initVeinBattle(enemies, seed);
  else if (entry.battleType === BATTLETYPE.TOWER_BATTLE) {
    battle.initTowerBattle(cfgMgr.getData('Room')[entry.gateNum!]!, enemies, seed);
  } else {
    if (entry.battleType === BATTLETYPE.GATE_BATTLE && entry.diff) battle.setDiff(entry.diff);
    battle.initGateBattle(enemies, seed);
  }
  return true;
}

/** The player's heroes go back to their places and face the next enemies. */
export function setUpNextWave(battle: battleMgr): void {
  battle.setHeroBack();
  battle.refreshTotleCalTimes();
  battle.nextWaveGateBattle();
  battle.showHeroToBatle(battle.getBattleWaveCount());
}
