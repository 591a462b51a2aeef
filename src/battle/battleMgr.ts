/** One battle from its seed to its result: the teams, the grids, the skills in flight and the battle's own generator. */
import { isDuel } from '../core/battleKinds';
import { cfgMgr } from '../core/cfgMgr';
import { Constant, MAP_DIFFCULTY_STATES } from '../core/constants';
import type { GateData } from '../core/gateData';
import { managers, onHookState } from '../core/managers';
import { withMethods } from '../core/methods';
import { dataMgr } from '../core/store/dataMgr';
import { countLastingRate, MAX_TEAM_SPACE } from '../core/store/lineUpSaving';
import { toolMgr } from '../core/toolMgr';
import { nextSeed, SEED_RANGE } from '../core/tools/seeds';
import { battleEvent } from './battleEvent';
import { battleStatistic } from './battleStatistic';
import type { RoomRow } from './gateRows';
import { getStartPosBySize, gridMethods, judgeIsCanPutHeroNoPut, newGrid } from './grid';
import type { heroObject } from './heroObject';
import { battleVerifyMgr } from './replay';
import { setupMethods } from './setup';
import type { skillObject } from './skillObject';
import type { teamObject } from './teamObject';
import type { BattleHost, BattleView } from './view';
import { BATTLE_LINE, BATTLE_ROW, BATTLEMAXTIME, BATTLESTATES, BATTLETYPE, SUBGROUPNUM, TEAMNAME } from './vocabulary';

const { PerSecondFrame } = Constant;
/** Fight this well for the first star, and this quickly for the second. */
const STAR_LEADER_HP = 20;
const STAR_FRAMES = 60 * PerSecondFrame;

export class battleMgr extends withMethods(gridMethods, setupMethods) {
  static readonly getStartPosBySize = getStartPosBySize;
  static readonly judgeIsCanPutHeroNoPut = judgeIsCanPutHeroNoPut;

  battleType!: BATTLETYPE;
  battleId = 0;
  gameBattle!: BattleHost;
  /** Fought without being shown, from the records of the replay */
  battleVerify = false;
  battleMgrState = BATTLESTATES.STOP;
  diff = MAP_DIFFCULTY_STATES.EASY;
  speed = 1;
  /** Frames of the current wave */
  totleCalTimes = 0;

  battleRandomSeed = 9999;
  battleSeed = 0;
  private sideSeed = 0;

  battleWaveCount = 1;
  curWaveCount = 1;
  startBattleWaveCount = 1;
  gateConfig?: GateData;
  roomConfig?: RoomRow;
  /** How much stronger or weaker a story battle makes its enemies */
  storyBattleAdd?: number;

  teamsArray: teamObject[] = [];
  battleMap = newGrid();
  battleAssassinMap = newGrid();
  readonly battleRow = BATTLE_ROW;
  readonly battleLine = BATTLE_LINE;
  private uid = 10000;
  private teamSpace = 0;
  private isCleared = false;

  private readonly subUpdate_skill: skillObject[][] = Array.from({ length: SUBGROUPNUM }, () => []);
  private subUpdate_time = 0;

  readonly battleEvent = new battleEvent();
  readonly battleStatistic = new battleStatistic();
  isWin?: boolean;
  starState = [0, 0, 0];
  private readonly audio = new Map<string, number>();

  /** Every battle has a manager of its own. */
  initBattle(host: BattleHost, battleId: number, kind: BATTLETYPE): void {
    this.gameBattle = host;
    this.battleId = battleId;
    this.battleType = kind;
  }

  /** Runs as many ticks as the speed. */
  loop(): void {
    for (let i = 0; i < this.speed; i++) if (!this.tick()) return;
  }

  /** One frame; answers false when it ended the wave. */
  private tick(): boolean {
    if (this.battleMgrState === BATTLESTATES.WORKING) {
      if (toolMgr.showDetails) toolMgr.showTestLog(`${this.battleSeed} frame ${this.totleCalTimes}`);
      this.judgeWhiteHot();
      // The report reads the generator and the hit points later, so nobody may act once the battle has ended.
      for (let i = 0; i < this.teamsArray.length; i++) {
        this.teamsArray[i]!.loop(this.totleCalTimes);
        if (this.isStopState()) return false;
      }
      this.updateSkills();
      this.totleCalTimes++;
    }
    if (this.totleCalTimes > BATTLEMAXTIME * PerSecondFrame) this.battleOver(this.getTeamByName(TEAMNAME.PLAYER)!);
    return true;
  }

  /** A skill that leaves its group during its turn lets the next one miss this turn; one that joins still has its own. */
  private updateSkills(): void {
    const group = this.subUpdate_skill[this.totleCalTimes % SUBGROUPNUM]!;
    for (let i = 0; i < group.length; i++) {
      const skill = group[i]!;
      if (skill.getData()) skill.doSkillUpdate(this.totleCalTimes);
      else {
        group.splice(i, 1);
        console.error('skill without data', skill, this.teamsArray, this.getAllHeroes());
      }
    }
  }

  private judgeWhiteHot(): void {
    const view = this.getView();
    if (view && this.isDuel() && this.totleCalTimes >= cfgMgr.getData('ArenaSetting').arenaWhiteHot.Settings.startTime)
      view.setWhiteHot(true);
  }

  /** A team is beaten, or the time is up: ends the wave, and the battle unless another wave waits for the winner. */
  battleOver(loser: teamObject): void {
    if (this.isStopState()) return;
    this.setBattleMgrState(BATTLESTATES.STOP);
    this.getOtherTeam(loser)?.afterBattleWin();
    console.debug('bendSeed: ', this.battleSeed);
    this.clearSummoned();
    this.isWin = loser.getTeamName() !== TEAMNAME.PLAYER && this.getTeamIsLegal();
    if (this.battleType === BATTLETYPE.TREE_BATTLE) this.addTreeTime();
    if (this.isWin && this.curWaveCount < this.battleWaveCount) this.callNextWave();
    else this.endBattle();
  }

  private callNextWave(): void {
    const wave = ++this.curWaveCount;
    this.clearSkillObj();
    this.gameBattle.delay(500, () => {
      // The player may have left it meanwhile.
      if (!this.isCleared) this.gameBattle.nextWave(wave);
    });
  }

  private endBattle(): void {
    this.battleStatistic.gameOverCount();
    if (this.battleType === BATTLETYPE.VEIN_BATTLE) this.keepVeinHitPoints();
    else if (this.battleType === BATTLETYPE.GATE_BATTLE) this.countBattleStar();
    else if (this.battleType === BATTLETYPE.IDLE_BATTLE) this.endIdleWave();
    this.gameBattle.showResult();
  }

  private addTreeTime(): void {
    const seconds = Math.floor(this.totleCalTimes / PerSecondFrame);
    this.recordsOf(managers.treeMgr).addBattleTime(seconds);
  }

  /** A vein's heroes and, after a defeat, its enemies go into the next attempt as they are. */
  private keepVeinHitPoints(): void {
    dataMgr.saveTowerTroopBlood(this, TEAMNAME.PLAYER, dataMgr.getOrderNum(this.battleVerify), this.battleVerify);
    if (!this.isWin && !this.battleVerify) managers.veinMgr.setHpList({ hpList: this.countHpList(TEAMNAME.VEIN) });
  }

  /** Hit-point rates of a team in its order, 0 for the dead; whoever lives counts with the least at least. */
  countHpList(name: TEAMNAME, least = 0): number[] {
    const heroes = this.getTeamByName(name)?.getTeamHeroes() ?? [];
    return heroes.map((hero) => (hero.getIsAlive() ? Math.max(countLastingRate(hero), least) : 0));
  }

  private endIdleWave(): void {
    const { OnHook } = managers;
    if (this.isWin) {
      this.getView()?.allFlyToBox();
      OnHook.refreshIdleTime(this.totleCalTimes / PerSecondFrame);
    } else {
      OnHook.battleFailSetTime();
      this.getView()?.allFlyToDisPear();
    }
    this.gameBattle.delay(500, () => {
      this.clearBattleObj();
      OnHook.setOnHookState(onHookState.BATTLEEND);
      OnHook.setBattleOver(true);
    });
  }

  private countBattleStar(): void {
    const team = this.getTeamByName(TEAMNAME.PLAYER)!;
    const stars = [
      (team.getTeamLeader()?.getHeroHPRate() ?? 0) >= STAR_LEADER_HP,
      this.isWin && this.totleCalTimes < STAR_FRAMES,
      team.getTeamHeroes().every((hero) => hero.getIsAlive()),
    ];
    this.starState = stars.map(Number);
  }

  // State and accessors

  setBattleVerify(): void {
    this.battleVerify = true;
  }

  getBattleVerify(): boolean {
    return this.battleVerify;
  }

  /** What the store holds of the player's progress in the battle's mode. */
  getRecords(): typeof battleVerifyMgr | typeof dataMgr {
    return this.recordsOf(dataMgr);
  }

  /** What some manager holds of it. A replay brings all such records along. */
  recordsOf<Manager>(manager: Manager): typeof battleVerifyMgr | Manager {
    return this.battleVerify ? battleVerifyMgr : manager;
  }

  setBattleMgrState(state: BATTLESTATES): void {
    this.battleMgrState = state;
  }

  isWorkIngState(): boolean {
    return this.battleMgrState === BATTLESTATES.WORKING;
  }

  isStopState(): boolean {
    return this.battleMgrState === BATTLESTATES.STOP;
  }

  isPauseState(): boolean {
    return this.battleMgrState === BATTLESTATES.PAUSE;
  }

  isPrepareState(): boolean {
    return this.battleMgrState === BATTLESTATES.PREPARE;
  }

  getSpeed(): number {
    return this.speed;
  }

  setSpeed(ticks: number): void {
    this.speed = ticks;
  }

  getTotleCalTimes(): number {
    return this.totleCalTimes;
  }

  refreshTotleCalTimes(): void {
    this.totleCalTimes = 0;
  }

  /** The wave being fought, not their number. */
  getBattleWaveCount(): number {
    return this.curWaveCount;
  }

  getStartBattleWaveCount(): number {
    return this.startBattleWaveCount;
  }

  getIsWin(): boolean {
    return this.isWin === true;
  }

  getBatleStarState(): number[] {
    return this.starState;
  }

  getBattleType(): BATTLETYPE {
    return this.battleType;
  }

  /** Arena rounds and friend duels, fought between two players' teams. */
  isDuel(): boolean {
    return isDuel(this.battleType);
  }

  getDiff(): MAP_DIFFCULTY_STATES {
    return this.diff;
  }

  setDiff(diff: MAP_DIFFCULTY_STATES): void {
    this.diff = diff;
  }

  getStoryBattleAdd(): number | undefined {
    return this.storyBattleAdd;
  }

  getGateConfig(): Partial<GateData> {
    return this.gateConfig ?? {};
  }

  getRoomConfig(): Partial<RoomRow> {
    return this.roomConfig ?? {};
  }

  getBattleEvent(): battleEvent {
    return this.battleEvent;
  }

  getBattleStatistic(): battleStatistic {
    return this.battleStatistic;
  }

  getGameBattle(): BattleHost {
    return this.gameBattle;
  }

  /** None in a battle that nobody watches. */
  getView(): BattleView | undefined {
    return this.battleVerify ? undefined : this.gameBattle.view;
  }

  /** The first hero of a battle gets 10001. */
  getHeroUID(): number {
    return ++this.uid;
  }

  // Teams

  addTeam(team: teamObject): void {
    this.teamsArray.push(team);
  }

  getTeamByName(name: TEAMNAME): teamObject | undefined {
    return this.teamsArray.find((team) => team.getTeamName() === name);
  }

  getOtherTeam(team: teamObject): teamObject | undefined {
    return this.teamsArray.find((other) => other !== team);
  }

  getAllHeroes(): heroObject[] {
    return this.teamsArray.flatMap((team) => team.getTeamHeroes());
  }

  beforeBattleEvent(): void {
    for (const team of this.teamsArray) team.beforeBattleEvent();
  }

  startBattle(): void {
    for (const team of this.teamsArray) team.startBattleEvent();
  }

  clearSummoned(): void {
    for (const team of this.teamsArray) team.clearSummoned();
  }

  /** The player's heroes return to where they began, for the next wave. */
  setHeroBack(): void {
    this.battleMap = newGrid();
    this.battleAssassinMap = newGrid();
    for (const hero of this.getTeamByName(TEAMNAME.PLAYER)?.getTeamHeroes() ?? []) hero.setHeroBack();
  }

  /** Gives everything back to the free lists, once: other battles may hold it afterwards. */
  clearBattleObj(): void {
    if (this.isCleared) return;
    this.isCleared = true;
    for (const team of this.teamsArray) team.recoverSelf();
    this.clearSkillObj();
  }

  /** The space that the player's team takes up decides at the end whether it may win. */
  initTeamIsLegal(): void {
    this.teamSpace = 0;
  }

  juageTeamSpace(space: number): void {
    this.teamSpace += space;
  }

  getTeamIsLegal(): boolean {
    const isFree = this.battleType === BATTLETYPE.IDLE_BATTLE || this.battleType === BATTLETYPE.ENDLESS_BATTLE;
    return isFree || this.teamSpace <= MAX_TEAM_SPACE;
  }

  // Skills in flight

  addSkillObject(skill: skillObject): void {
    this.subUpdate_skill[this.subUpdate_time % SUBGROUPNUM]!.push(skill);
    this.subUpdate_time++;
  }

  delSkillObject(skill: skillObject): void {
    for (const group of this.subUpdate_skill) {
      const index = group.indexOf(skill);
      if (index >= 0) {
        group.splice(index, 1);
        return;
      }
    }
  }

  clearSkillObj(): void {
    for (const group of this.subUpdate_skill) {
      for (const skill of [...group].reverse()) skill.recoverSelf();
      group.length = 0;
    }
  }

  // The generator: all that replays must draw alike draws from here, in the order in which the battle reaches it

  setBattleSeed(seed: number): void {
    this.battleSeed = seed;
  }

  getBattleSeed(): number {
    return this.battleSeed;
  }

  /** The start seed, from which the second generator sets out too. */
  setBattleRandomSeed(seed: number): void {
    this.battleRandomSeed = seed;
    this.sideSeed = seed;
  }

  /** The start seed, for the report. */
  getBattleRandomSeed(): number {
    return this.battleRandomSeed;
  }

  /** Bound, since buffs hand it on. The label names the draw where somebody traces a battle. */
  seededRandom = (label: string, min?: number, max?: number): number => {
    const low = min || 0;
    const high = max || 1;
    if (high < low) {
      console.error('Wrong Method Use! max: %d, min: %d', high, low);
      return undefined as never;
    }
    if (toolMgr.showDetails) toolMgr.showTestLog(`${this.battleSeed} | ${label}`);
    this.battleSeed = nextSeed(this.battleSeed);
    return low + (this.battleSeed / SEED_RANGE) * (high - low);
  };

  /** A second generator from the same start, for picks that must not move the first one but come out alike in a replay. */
  sideRandom = (): number => {
    this.sideSeed = nextSeed(this.sideSeed);
    return this.sideSeed / SEED_RANGE;
  };

  // Sounds

  /** Starts a sound at most once in a frame. */
  playSkillShot(sound: string, loop = false): void {
    const view = this.getView();
    if (!view || this.judgeAudioTheSame(sound)) return;
    this.audio.set(sound, this.totleCalTimes);
    view.playSound(sound, loop, 0.7);
  }

  judgeAudioTheSame(sound: string): boolean {
    return this.audio.get(sound) === this.totleCalTimes;
  }
}
