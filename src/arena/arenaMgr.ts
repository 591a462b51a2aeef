/**
 * What the arena's screens, battles between two players and their results share: the opponent found, both legions with
 * how far each has come, the ladder's pages, and the fights of the last weeks.
 */
import { LAST_TEAM } from '../battle/replay';
import { BATTLETYPE, TEAMNAME } from '../core/battleKinds';
import { managers, type Reply } from '../core/managers';
import type { EquipRecord, HeroRecord, LineUpGroup, Maybe, RuneRecord } from '../core/records';
import { dataMgr } from '../core/store/dataMgr';
import type { ArenaInfo, Legion } from '../core/store/playerData';
import type { ArenaBattleRecord, Duel, Opponent, Ranked } from '../net/routes/arena';
import { serverMgr } from '../net/serverMgr';

const KIND = BATTLETYPE.PLAYERS_BATTLE;
const TEAMS = [1, 2, 3];
/** Stands for the winner where nobody has won. */
export const DRAW = 'ping';
/** The ladder shows its first hundred. */
const PAGE = 10;
const LAST_PAGE = 9;
const PAGES_KEPT = 3000;
/** Below it nobody has a division. Its first shield shows when it is won or lost, not when one goes on from there. */
const FIRST_DIVISION = 3;

/** How a recorded fight ended, and whether the player attacked in it */
interface KnownEnd {
  winer: string;
  isAttack: boolean;
}

const emptyLegion = (): Legion => ({
  teamHeroBag: [],
  teamRuneBag: [],
  teamLineUps: { order: [...TEAMS], teams: TEAMS.map((index) => ({ index, heroes: [] })) },
});

class ArenaMgr {
  private arenaData?: Opponent;
  /** Of the side `PLAYER2` */
  private arenaTeam = emptyLegion();
  private teamHeroBag?: Maybe<HeroRecord>[];
  private teamRuneBag?: Maybe<RuneRecord>[];
  private teamEquipBag?: Maybe<EquipRecord>[];
  /** Of the side `PLAYER`, whose bags are the player's own but in duels and in recorded fights */
  private selfTeam = emptyLegion().teamLineUps;
  private teamSelfHeroBag: Maybe<HeroRecord>[] = [];
  private teamSelfRuneBag: Maybe<RuneRecord>[] = [];
  private teamSelfEquipBag: Maybe<EquipRecord>[] = [];
  private inRecord = false;
  private knownEnd?: KnownEnd;
  /** Teams of each side that are used up */
  private player1TeamIndex = 0;
  private player2TeamIndex = 0;
  private roundList: unknown[] = [];
  private changeScore = 0;
  private isChangeLevel = 0;
  private rankData = new Map<number, Ranked[]>();
  private refreshRankTime = 0;
  private arenaRecords: ArenaBattleRecord[] = [];
  private arenaDetailRecords = new Map<string, string>();
  private warContractInfo?: Duel;

  /** At each start of the main scene */
  init(): void {
    this.initScoreChange();
  }

  /** Fetches what the arena's home shows. */
  loginArena(success: Reply, failure: Reply): void {
    serverMgr.updateArenaInfo(
      () => success(),
      () => failure(),
    );
  }

  // The opponent

  setArenaData(opponent?: Opponent): void {
    if (opponent) this.arenaData = opponent;
    if (!this.arenaData) return;
    this.arenaData.arenaTeam ??= emptyLegion();
    this.fieldOpponent(this.arenaData.arenaTeam);
  }

  clearAarenaData(): void {
    this.arenaData = undefined;
  }

  isHaveArenaData(): boolean {
    return !!this.arenaData;
  }

  getArenaInfo(): Opponent['arenaInfo'] {
    return this.arenaData!.arenaInfo;
  }

  getPlayerInfo(): Opponent['playerInfo'] {
    return this.arenaData!.playerInfo;
  }

  getPlayerId(): string {
    return this.arenaData?.playerId ?? DRAW;
  }

  // Both legions

  /** Puts a whole legion on the side `PLAYER2`. A bag that it lacks is empty. */
  fieldOpponent(legion: Legion): void {
    this.setArenaTeam(legion);
    this.setTeamHeroBag(legion.teamHeroBag ?? []);
    this.setTeamRuneBag(legion.teamRuneBag ?? []);
    this.setTeamEquipBag(legion.teamEquipBag ?? []);
  }

  /** The same on the side `PLAYER`, for fights in which that isn't the player with what he has now. */
  fieldSelf(legion: Legion): void {
    this.setSelfTeam(legion.teamLineUps);
    this.setSelfTeamHeroBag(legion.teamHeroBag ?? []);
    this.setSelfTeamRuneBag(legion.teamRuneBag ?? []);
    this.setSelfTeamEquipBag(legion.teamEquipBag ?? []);
  }

  /** Both sides begin with their first teams. Of a recorded fight the end is known. */
  beginRounds(knownEnd?: KnownEnd): void {
    this.setInRecord(!!knownEnd);
    this.knownEnd = knownEnd;
    this.refreshTeamIndex();
    this.resetRoundList();
  }

  setSelfTeam(group: LineUpGroup): void {
    this.selfTeam = group;
  }

  getSelfTeam(): LineUpGroup {
    return this.selfTeam;
  }

  setSelfTeamHeroBag(bag?: Maybe<HeroRecord>[]): void {
    if (bag) this.teamSelfHeroBag = bag;
  }

  setSelfTeamRuneBag(bag?: Maybe<RuneRecord>[]): void {
    if (bag) this.teamSelfRuneBag = bag;
  }

  setSelfTeamEquipBag(bag?: Maybe<EquipRecord>[]): void {
    if (bag) this.teamSelfEquipBag = bag;
  }

  getSelfTeamHeroBag(): Maybe<HeroRecord>[] {
    return this.teamSelfHeroBag;
  }

  getSelfTeamRuneBag(): Maybe<RuneRecord>[] {
    return this.teamSelfRuneBag;
  }

  getSelfTeamEquipBag(): Maybe<EquipRecord>[] {
    return this.teamSelfEquipBag;
  }

  setArenaTeam(legion?: Legion): void {
    if (legion) this.arenaTeam = legion;
  }

  getArenaTeam(): Legion {
    return this.arenaTeam;
  }

  setTeamHeroBag(bag?: Maybe<HeroRecord>[]): void {
    if (bag) this.teamHeroBag = bag;
  }

  setTeamRuneBag(bag?: Maybe<RuneRecord>[]): void {
    if (bag) this.teamRuneBag = bag;
  }

  setTeamEquipBag(bag?: Maybe<EquipRecord>[]): void {
    if (bag) this.teamEquipBag = bag;
  }

  getTeamHeroBag(): Maybe<HeroRecord>[] {
    return this.teamHeroBag ?? [];
  }

  getTeamRuneBag(): Maybe<RuneRecord>[] {
    return this.teamRuneBag ?? [];
  }

  getTeamEquipBag(): Maybe<EquipRecord>[] {
    return this.teamEquipBag ?? [];
  }

  setInRecord(inRecord: boolean): void {
    this.inRecord = inRecord;
    this.knownEnd = undefined;
  }

  getInRecord(): boolean {
    return this.inRecord;
  }

  getKnownEnd(): KnownEnd | undefined {
    return this.knownEnd;
  }

  setWarContractInfo(duel: Duel): void {
    this.warContractInfo = duel;
  }

  getWarContractInfo(): Duel {
    return this.warContractInfo!;
  }

  // Rounds

  refreshTeamIndex(): void {
    this.player1TeamIndex = this.player2TeamIndex = 0;
  }

  /** Number of the line-up with which a side fights now */
  getOrder(side: TEAMNAME.PLAYER | TEAMNAME.PLAYER2): number;
  getOrder(side: string): number | undefined;
  getOrder(side: string): number | undefined {
    if (side !== TEAMNAME.PLAYER && side !== TEAMNAME.PLAYER2) return undefined;
    return dataMgr.getTeam(KIND, side).order[Math.min(this.getBatleTeamIndex(side), LAST_TEAM)];
  }

  addBatleTeamIndex(side: string): void {
    if (side === TEAMNAME.PLAYER) this.player1TeamIndex++;
    else this.player2TeamIndex++;
  }

  getBatleTeamIndex(side: string): number {
    return side === TEAMNAME.PLAYER ? this.player1TeamIndex : this.player2TeamIndex;
  }

  isOver(): boolean {
    return this.player1TeamIndex > LAST_TEAM || this.player2TeamIndex > LAST_TEAM;
  }

  addRoundList(battle?: unknown): void {
    if (battle) this.roundList.push(battle);
  }

  getRoundList(): any[] {
    return this.roundList;
  }

  resetRoundList(): void {
    this.roundList = [];
  }

  // Results

  judgeResult(): string {
    const lead = countAlive(TEAMNAME.PLAYER) - countAlive(TEAMNAME.PLAYER2);
    if (lead === 0) return DRAW;
    return lead > 0 ? dataMgr.getPlayerID() : this.getPlayerId();
  }

  /** Who opened the room wins a tie. */
  judgeContractWarResult(): string {
    const { attacker, defender } = this.getWarContractInfo();
    return (countAlive(TEAMNAME.PLAYER) > countAlive(TEAMNAME.PLAYER2) ? attacker : defender).playerId;
  }

  judgeScoreChange({ nowPoint, nowDuan }: ArenaInfo): void {
    const before = dataMgr.getArenaInfo();
    this.changeScore = nowPoint - before.nowPoint;
    const sum = nowDuan + before.nowDuan;
    const isShown = sum >= 2 * FIRST_DIVISION || Math.abs(sum) === FIRST_DIVISION;
    this.isChangeLevel = isShown ? nowDuan - before.nowDuan : 0;
  }

  getChangeData(): { num: number; changeLevel: number } {
    return { num: this.changeScore, changeLevel: this.isChangeLevel };
  }

  initScoreChange(): void {
    this.changeScore = this.isChangeLevel = 0;
  }

  // The ladder

  /** Hands over the rows of a page, and fetches the next one ahead. Should that fail, `failure` hears it after them. */
  getRankData(page: number, success: (rows: Ranked[]) => void, failure: () => void): void {
    const known = this.rankData.get(page);
    if (known) {
      success(known);
      const next = page + 1;
      if (next < LAST_PAGE && !this.rankData.has(next)) {
        const keep = (rows: Ranked[]) => {
          this.rankData.set(next, rows.slice(0, PAGE));
          this.rankData.set(next + 1, rows.slice(PAGE, 2 * PAGE));
        };
        this.fetchRanks(next, keep, failure);
      }
    } else if (page <= LAST_PAGE) {
      const take = (rows: Ranked[]) => {
        if (rows.length > PAGE) this.rankData.set(page + 1, rows.slice(PAGE, 2 * PAGE));
        const shown = rows.slice(0, PAGE);
        this.rankData.set(page, shown);
        success(shown);
      };
      this.fetchRanks(page, take, failure);
    }
  }

  /** Asks for a page and the one after it. */
  private fetchRanks(page: number, success: (rows: Ranked[]) => void, failure: () => void): void {
    const first = PAGE * page;
    const count = page < LAST_PAGE ? 2 * PAGE : PAGE;
    serverMgr.getArenaRankingList(first, first + count - 1, success, () => failure());
  }

  clearRankData(): void {
    const now = dataMgr.getTime();
    const left = this.refreshRankTime - now;
    if (left >= 0 && left <= PAGES_KEPT) return;
    this.refreshRankTime = now + PAGES_KEPT;
    this.rankData.clear();
  }

  // Fights of the last weeks

  setArenaRecord(records?: ArenaBattleRecord[]): void {
    if (records) this.arenaRecords = records;
  }

  getArenaRecord(): ArenaBattleRecord[] {
    return this.arenaRecords;
  }

  /** Keeps the text of a recorded fight until the game ends. */
  setArenaDetailRecord(battleKey: string, text?: string): void {
    if (text) this.arenaDetailRecords.set(battleKey, text);
  }

  getArenaDetailRecord(battleKey: string): string {
    return this.arenaDetailRecords.get(battleKey) ?? '';
  }
}

const countAlive = (side: TEAMNAME): number =>
  TEAMS.filter((index) => dataMgr.judgeLineUpIsAlive(dataMgr.getLineUp(KIND, side, index))).length;

export const arenaMgr = new ArenaMgr();
managers.arenaMgr = arenaMgr;
