/** The climb of three teams through a gate of the world tree: which gate, whose turn it is, and how long they have fought. */
import { BATTLETYPE } from '../core/battleKinds';
import { managers } from '../core/managers';
import { dataMgr } from '../core/store/dataMgr';

const KIND = BATTLETYPE.TREE_BATTLE;

class TreeMgr {
  private challengeIndex = 0;
  private batleTeamIndex = 0;
  private battleTime = 0;
  /** Of the first team's battle, once the run has begun */
  private randomSeed!: number;

  /** At each login; a run that was left goes on as it was. */
  init(): void {
    this.battleTime = 0;
  }

  /** The gate, from 0 */
  setChallengeIndex(gate: number): void {
    this.challengeIndex = gate;
  }

  getChallengeIndex(): number {
    return this.challengeIndex;
  }

  resetBatleTeamIndex(): void {
    this.batleTeamIndex = 0;
  }

  addBatleTeamIndex(): void {
    this.batleTeamIndex++;
  }

  getBatleTeamIndex(): number {
    return this.batleTeamIndex;
  }

  /** Number of the team whose turn it is. */
  getBatleOrder(): number {
    return dataMgr.getTeam(KIND, dataMgr.getEditTeamsNum(KIND)).order[this.batleTeamIndex]!;
  }

  resetBattleTime(): void {
    this.battleTime = 0;
  }

  addBattleTime(seconds: number): void {
    this.battleTime += seconds;
  }

  getBattleTime(): number {
    return this.battleTime;
  }

  setBattleRandomSeed(seed: number): void {
    this.randomSeed = seed;
  }

  getBattleRandomSeed(): number {
    return this.randomSeed;
  }
}

export const treeMgr = new TreeMgr();
managers.treeMgr = treeMgr;
