/**
 * The battle that is being fought again for the game server: whose it is, and all the data with which it was fought.
 * Line-ups, bags and modes of a replayed battle are read here, never from the player's own records.
 */
import { TEAMNAME } from '../core/battleKinds';
import { cfgMgr } from '../core/cfgMgr';
import { managers, type ReplayedTeams } from '../core/managers';
import { heroMgr } from '../core/models/heroMgr';
import type { HeroRecord, LineUpGroup, LineUpTeam } from '../core/records';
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
  towerSeed?: number;
};

export interface RoomRecord {
  /** The wave to go on from, and the hit-point rates of its enemies */
  wave: number;
  hpList: number[];
}

/** Of a duel */
export type Side = TEAMNAME.PLAYER | TEAMNAME.PLAYER2;

/** Arena and world tree are fought by three teams in turn. */
export const LAST_TEAM = 2;

class BattleVerifyMgr {
  private battleiInfo: BattleInfo | null = null;
  private eventHeroesBag: Record<string, HeroRecord> = {};
  /** Arena: the team that each side fights with now */
  private teamIndex: Record<Side, number> = { player: 0, player2: 0 };
  /** World tree: the team that fights now, and the whole seconds fought so far */
  private batleTeamIndex = 0;
  private battleTime = 0;

  /** Takes up a battle, before its first team fights. */
  setbattleInfo(info: BattleInfo): void {
    this.battleiInfo = info;
    this.eventHeroesBag = makeEventHeroes(info.selfTeam.eventGetHeroes ?? {});
    this.teamIndex = { player: 0, player2: 0 };
    this.batleTeamIndex = 0;
    this.battleTime = 0;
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
    return Number(this.getBattleInfo().selfTeam.order?.[0]) || 1;
  }

  // Arena

  addArenaBatleTeamIndex(side: Side): void {
    this.teamIndex[side]++;
  }

  getArenaBatleTeamIndex(side: Side): number {
    return this.teamIndex[side];
  }

  isOver(): boolean {
    return this.teamIndex.player > LAST_TEAM || this.teamIndex.player2 > LAST_TEAM;
  }

  getOrder(side: Side): number {
    return this.getArenaGroup(side).order[Math.min(this.teamIndex[side], LAST_TEAM)]!;
  }

  /** The player with more teams alive, or a draw. */
  judgeResult(): string | undefined {
    const countAlive = (side: Side): number =>
      this.getArenaGroup(side).teams.filter((team) => dataMgr.judgeLineUpIsAlive(team)).length;
    const lead = countAlive(TEAMNAME.PLAYER) - countAlive(TEAMNAME.PLAYER2);
    if (!lead) return 'ping';
    return lead > 0 ? this.getBattleInfo().playerId : this.getBattleInfo().enemyID;
  }

  private getArenaGroup(side: Side): LineUpGroup {
    const { selfTeam, arenaEnemy } = this.getBattleInfo();
    return (side === TEAMNAME.PLAYER ? selfTeam : arenaEnemy).teamLineUps;
  }

  // World tree

  getChallengeIndex(): number {
    return Number(this.getBattleInfo().gateID);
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

  // Tower

  getRoomRecord(room: string | number): RoomRecord | undefined {
    return this.getBattleInfo().arenaEnemy?.[room];
  }

  getTowerBuff(): Record<string, number> | undefined {
    const { teams } = this.getBattleInfo().selfTeam;
    const team = teams[this.getOrderNum() - 1] as (LineUpTeam & { buffs?: Record<string, number> }) | undefined;
    return team?.buffs;
  }

  // Story and endless run

  getStoryData(): { buffs: (string | number)[]; todayPass: number; enemyInfo?: BeatenEnemy } {
    const { selfTeam, gateID, arenaEnemy } = this.getBattleInfo();
    return { buffs: (selfTeam.buffs as any) ?? [], todayPass: Number(gateID), enemyInfo: arenaEnemy };
  }

  /** Chapter × 100 + gate. */
  getTodayPass(): number {
    return this.getStoryData().todayPass;
  }

  /** The enemies as the last attempt left them. */
  getEnemyInfo(): BeatenEnemy | undefined {
    return this.getBattleInfo().arenaEnemy;
  }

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

  getEndlessSeed(): number | undefined {
    return this.getBattleInfo().selfTeam.towerSeed;
  }

  /** Heroes that events brought to the run, by the bag position under which the line-up names them. */
  getEventHeroesBag(): Record<string, HeroRecord> {
    return this.eventHeroesBag;
  }
}

/** The heroes that events brought, by their ids. */
export function makeEventHeroes(found: Record<string, unknown>): Record<string, HeroRecord> {
  const heroes: Record<string, HeroRecord> = {};
  for (const key of Object.keys(found)) {
    const { data } = cfgMgr.getData('Eventhero')[key]!.hero[0]!;
    const hero = heroMgr.getRawHeroData(data.GSID, data.star, data.level);
    hero.b[heroMgr.getDataDes().bagPos] = Number(key);
    heroes[key] = heroMgr.getEventHero(hero, data);
  }
  return heroes;
}

export const battleVerifyMgr = new BattleVerifyMgr();
managers.battleVerifyMgr = battleVerifyMgr;
