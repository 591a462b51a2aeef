/**
 * The battle that is being fought again for the game server: whose it is, and all the data with which it was fought.
 * Line-ups, bags and modes of a replayed battle are read here, never from the player's own records.
 */
import { TEAMNAME } from '../core/battleKinds';
import { cfgMgr } from '../core/cfgMgr';
import { managers, type ReplayedTeams } from '../core/managers';
import { heroMgr } from '../core/models/heroMgr';
import type { HeroRecord } from '../core/records';
import { dataMgr } from '../core/store/dataMgr';
import type { BeatenEnemy } from '../core/store/playerData';
import type { BATTLETYPE } from './vocabulary';

/** A battle as the game server describes it. */
export interface BattleInfo {
  battleType: BATTLETYPE;
  /** The start seed */
  battleID: number;
  /** Names the gate, room or challenge in the way of each kind */
  gateID?: string | number;
  /** Whose battle it is, and in the arena against whom */
  playerId?: string;
  enemyID?: string;
  selfTeam: ReplayedSide;
  /** Arena: the other side; tower: the room records; story and endless run: the enemies as the last attempt left them */
  arenaEnemy?: any;
}

type ReplayedSide = ReplayedTeams['selfTeam'] & {
  /** Number of the line-up group */
  groupID?: number;
  /** Buffs that the story or the endless run has given: ids, or id to count */
  buffs?: any;
  tech?: Record<string, number>;
  eventBuffs?: Record<string, number>;
  eventGetHeroes?: Record<string, number>;
  nowLayer?: number;
};

export interface RoomRecord {
  /** The wave to go on from, and the hit-point rates of its enemies */
  wave: number;
  hpList: number[];
}

export interface ReplayedStory {
  buffs: (string | number)[];
  /** Chapter × 100 + gate */
  todayPass: number;
  enemyInfo?: BeatenEnemy;
}

type Side = TEAMNAME.PLAYER | TEAMNAME.PLAYER2;

const LAST_TEAM = 2;

class BattleVerifyMgr {
  private battleiInfo: BattleInfo | null = null;
  /** Place of the running team in its order */
  private battleindex = 0;
  private teamIndex: Record<Side, number> = { player: 0, player2: 0 };

  private batleTeamIndex = 0;
  private challengeIndex = 0;
  private battleTime = 0;
  private randomSeed = 0;

  private roomRecords: Record<string, RoomRecord> = {};
  private towerBuff: Record<string, number> | undefined;
  private storyData!: ReplayedStory;
  private gateNum = 0;
  private eventHeroesBag: Record<string, HeroRecord> = {};

  setbattleInfo(info: BattleInfo | null): void {
    this.battleiInfo = info;
    this.battleindex = 0;
  }

  getBattleInfo(): BattleInfo & ReplayedTeams {
    return this.battleiInfo as BattleInfo & ReplayedTeams;
  }

  getBattleInfoPlayerId(): string | undefined {
    return this.battleiInfo?.playerId;
  }

  getGroupID(): number | undefined {
    return this.getBattleInfo().selfTeam.groupID;
  }

  /** Index of the team that fights, where a battle has one. */
  getOrderNum(): number {
    return Number(this.getBattleInfo().selfTeam.order?.[this.battleindex]) || 1;
  }

  // Arena

  refreshTeamIndex(): void {
    this.teamIndex = { player: 0, player2: 0 };
  }

  getArenaBatleTeamIndex(side: Side): number {
    return this.teamIndex[side];
  }

  addArenaBatleTeamIndex(side: Side): void {
    this.teamIndex[side]++;
  }

  isOver(): boolean {
    return this.teamIndex.player > LAST_TEAM || this.teamIndex.player2 > LAST_TEAM;
  }

  getOrder(side: Side): number {
    const { order } = this.getArenaTeams(side);
    return order[Math.min(this.teamIndex[side], LAST_TEAM)]!;
  }

  /** The player with more teams alive, or a draw. */
  judgeResult(): string | undefined {
    const alive = (side: Side): number =>
      this.getArenaTeams(side).teams.filter((team) => dataMgr.judgeLineUpIsAlive(team)).length;
    const lead = alive(TEAMNAME.PLAYER) - alive(TEAMNAME.PLAYER2);
    if (!lead) return 'ping';
    return lead > 0 ? this.getBattleInfo().playerId : this.getBattleInfo().enemyID;
  }

  private getArenaTeams(side: Side) {
    const { selfTeam, arenaEnemy } = this.getBattleInfo();
    return (side === TEAMNAME.PLAYER ? selfTeam : arenaEnemy).teamLineUps as ReplayedSide['teamLineUps'];
  }

  // World tree

  /** Sets out on a challenge with the first of three teams. */
  startTree(challengeIndex: number, seed: number): void {
    this.challengeIndex = challengeIndex;
    this.batleTeamIndex = 0;
    this.battleTime = 0;
    this.randomSeed = seed;
  }

  getChallengeIndex(): number {
    return this.challengeIndex;
  }

  getBatleTeamIndex(): number {
    return this.batleTeamIndex;
  }

  addBatleTeamIndex(): void {
    this.batleTeamIndex++;
  }

  isLastTreeTeam(): boolean {
    return this.batleTeamIndex >= LAST_TEAM;
  }

  getBatleOrder(): number {
    return this.returnBattleTeam()[this.batleTeamIndex]!;
  }

  returnBattleTeam(): number[] {
    return this.getBattleInfo().selfTeam.order;
  }

  addBattleTime(seconds: number): void {
    this.battleTime += seconds;
  }

  getBattleTime(): number {
    return this.battleTime;
  }

  /** The seed of the first team's battle. */
  getBattleRandomSeed(): number {
    return this.randomSeed;
  }

  // Tower

  setRoomRecord(records?: Record<string, RoomRecord>): void {
    this.roomRecords = records ?? {};
  }

  getRoomRecord(room: string | number): RoomRecord | undefined {
    return this.roomRecords[room];
  }

  setTowerBuff(buffs?: Record<string, number>): void {
    this.towerBuff = buffs;
  }

  getTowerBuff(): Record<string, number> | undefined {
    return this.towerBuff;
  }

  // Story run

  setStoryData(story: ReplayedStory): void {
    this.storyData = story;
  }

  getStoryData(): ReplayedStory {
    return this.storyData;
  }

  getTodayPass(): number {
    return this.storyData.todayPass;
  }

  getEnemyInfo(): BeatenEnemy | undefined {
    return this.storyData.enemyInfo;
  }

  // Campaign

  /** Counts the gates of all difficulties. */
  setGateNum(gateNum: number): void {
    this.gateNum = gateNum;
  }

  getGateNum(): number {
    return this.gateNum;
  }

  // Endless run

  getEndLessTech(): Record<string, number> | undefined {
    return this.getBattleInfo().selfTeam.tech;
  }

  getEndLessBuffs(): Record<string, number> | undefined {
    return this.getBattleInfo().selfTeam.buffs;
  }

  getEndLessEventBuffs(): Record<string, number> | undefined {
    return this.getBattleInfo().selfTeam.eventBuffs;
  }

  getEndlessNowLayer(): number {
    return this.getBattleInfo().selfTeam.nowLayer ?? 0;
  }

  getEndlessEnemyInfo(): BeatenEnemy | undefined {
    return this.getBattleInfo().arenaEnemy;
  }

  /** Makes the heroes that events brought to the run. */
  initEndlessHeroBag(): void {
    this.eventHeroesBag = {};
    const rows = cfgMgr.getData('Eventhero');
    for (const key of Object.keys(this.getBattleInfo().selfTeam.eventGetHeroes ?? {})) {
      const { data } = rows[key]!.hero[0]!;
      const hero = heroMgr.getRawHeroData(data.GSID, data.star, data.level);
      hero.b[heroMgr.getDataDes().bagPos] = Number(key);
      this.eventHeroesBag[key] = heroMgr.getEventHero(hero, data);
    }
  }

  getEventHeroesBag(): Record<string, HeroRecord> {
    return this.eventHeroesBag;
  }
}

export const battleVerifyMgr = new BattleVerifyMgr();
managers.battleVerifyMgr = battleVerifyMgr;
