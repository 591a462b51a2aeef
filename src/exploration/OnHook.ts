/**
 * Idle exploration: the player's team fights wave after wave of wild heroes in the camp. Nets catch some of the beaten.
 * Every wild hero grows from three seeds of the server's list, which can thus sell it.
 */

import { cellIndex, getStartPosBySize, judgeIsCanPutHeroNoPut } from '../battle/grid';
import type { Cell } from '../battle/vocabulary';
import { BATTLETYPE } from '../core/battleKinds';
import { cfgMgr } from '../core/cfgMgr';
import { Constant } from '../core/constants';
import { EventType, eventMgr } from '../core/eventMgr';
import { type IdleHeroEntry, type IdleWave, managers, onHookState } from '../core/managers';
import type { CatchNet } from '../core/models/heroGeneration';
import { heroMgr } from '../core/models/heroMgr';
import type { FieldType, IdleAreaRow } from '../core/models/heroRows';
import type { LineUpSlot } from '../core/records';
import { resMgr } from '../core/resMgr';
import { isNet } from '../core/store/catchSlots';
import { dataMgr } from '../core/store/dataMgr';
import { SEEDS_OF_HERO, WAVE_SECONDS } from '../core/store/idle';
import { labelKit } from '../i18n/labelKit';
import { serverMgr } from '../net/serverMgr';
import { guideMgr } from '../shell/guideMgr';

declare module '../core/eventMgr' {
  interface Events {
    'refreshHireHeroPanel.refreshHireHeroPanel': null;
  }
}

const FIELD_LINE = 14;
const CELL_TRIES = 100;
/** Seconds until seeds that did not come are asked for again */
const SEEDS_RETRY = 3;

interface SlotNet extends CatchNet<IdleHeroEntry> {
  /** Of its catch slot */
  index: number;
  time: number;
}

class Exploration {
  /** Average level and star of the team, which the wild heroes share */
  svbLevel = 1;
  svbStar = 0;
  /** Seconds that a wave takes in this area */
  idleTime = WAVE_SECONDS;

  private onHookState = onHookState.PAUSE;
  /** Exploration begins. */
  private idleUpdateCb = (): void => {};
  /** Seconds since the last tick, and since the last wave was reported */
  private time = 0;
  private countTime = 0;
  /** When the last wave came; a beaten team waits less */
  private lastBattleTime = 0;
  /** A wave has ended and is not yet reported */
  private battleOver = false;
  private isIdleLinUpChange = false;
  private seedsRetry = 0;

  /** The seeds that are used up: the next wave waits for others. */
  private heroRandSeeds: number[] = [];
  private idleSeedIndex = 0;
  /** Where the seeds of those on the field stand in the list */
  private idleSeedsList: number[] = [];
  private idleGoodNum = 0;
  /** The field while a wave is laid out */
  private idleMap: unknown[] = [];

  /** Seeds of the heroes bought from the field: nobody gets the same hero twice */
  private seedList: number[][] = [];
  private offlineFitHero: SlotNet[] = [];
  private isCatch = false;
  /**
   * What the server has been told and not yet answered: a wave, and by its slot what each net has caught. The server knows
   * a caught hero by his seeds: others are asked for only when all catches are answered.
   */
  private unanswered = { wave: false, nets: new Map<number, () => void>() };

  /** Prepares exploration when the player enters the main screen. */
  init(idleUpdateCb: () => void): void {
    this.idleUpdateCb = idleUpdateCb;
    this.lastBattleTime = 0;
    this.battleOver = false;
    this.seedsRetry = 0;
    this.heroRandSeeds = [];
    this.unanswered = { wave: false, nets: new Map() };
    this.resetSaveSeedList();
    for (const bought of dataMgr.getIdleData().boughtHeroes ?? []) this.addSaveSeedList(this.getServerIdleSeed(bought));
    this.initCatch();
    const area = this.getArea();
    if (area) managers.camp.changeMainFloor(area.Floor);
    this.setOnHookState(onHookState.PAUSE);
  }

  /** Has the pictures of the team come before its first wave. */
  bringTeam(): void {
    const bag = dataMgr.getOriHeroBag(BATTLETYPE.IDLE_BATTLE);
    resMgr.bringHeroes(this.getTeam().flatMap(({ pos }) => bag[pos]?.b[heroMgr.getDataDes().ID] ?? []));
  }

  update(dt: number): void {
    if (this.onHookState === onHookState.READY) this.judgeOfflineHero_new(this.idleUpdateCb);
    else if (this.onHookState === onHookState.BATTLEEND) this.awaitWave(dt);
    if (this.seedsRetry > 0) {
      this.seedsRetry -= dt;
      if (this.seedsRetry <= 0) this.updateRandHeroSeeds();
    }
    this.countTime += dt;
  }

  setOnHookState(state: onHookState): void {
    this.onHookState = state;
  }

  judgeOfflineHero_new(begun: () => void): void {
    this.setOnHookState(onHookState.BATTLEEND);
    begun();
  }

  // Waves

  /** Starts the next wave when its time has come, or says what it waits for. */
  loop(): void {
    const now = dataMgr.getTime();
    // Where the clock was put back, the wait begins anew.
    this.lastBattleTime = Math.min(this.lastBattleTime, now);
    const left = WAVE_SECONDS - Math.floor((now - this.lastBattleTime) / Constant.A_SEC_TIME);
    if (left >= 0) say(`${labelKit.text('page_onHook.nextWave')}${left}${labelKit.text('page_battleResult.moveTime')}`);
    else if (!this.getArea()) say('请先选择挂机地区');
    else if (this.getTeam().length === 0) say('探索阵容尚未配置，无法开启探索');
    else if (!this.judgeHeroRandSeedsChange()) say('下一波敌人还在准备中!!');
    else {
      this.resetIdleSeed();
      this.lastBattleTime = dataMgr.getTime();
      this.startNewWave();
    }
  }

  startNewWave(): void {
    const { Enemies } = this.getArea()!;
    this.battleOver = false;
    const wave = this.spwanOneWave(Enemies.first, Enemies.totalNum)!;
    this.setOnHookState(onHookState.WORKING);
    managers.camp.initIdleBattle(wave, Enemies);
  }

  /** The first heroes with their cells, and the seeds of those who come later. A crowded field takes fewer. */
  spwanOneWave(first: number, totalNum: number): IdleWave | undefined {
    const team = this.getTeam();
    if (team.length === 0) return undefined;
    this.countAverages(team);
    this.idleMap = [...Constant.IDLEAREA];
    const wave: IdleWave = { first: [], total: [] };
    let next: IdleHeroEntry | undefined;
    for (let tries = 0; tries < CELL_TRIES && wave.first.length + wave.total.length < totalNum; tries++) {
      const cell = { x: drawLine(), y: drawLine() };
      if (Constant.IDLEAREA[cellIndex(cell.x, cell.y)]) continue;
      if (wave.first.length === first) {
        wave.total.push(this.getIdleSeedIndex());
        continue;
      }
      next ??= this.makeNextHero();
      if (!this.putOnField(next, cell)) continue;
      wave.first.push(next);
      next = undefined;
    }
    return wave;
  }

  /** Has the countdown to the next wave show so many seconds. */
  battleFailSetTime(seconds = 4): void {
    this.lastBattleTime = dataMgr.getTime() - (WAVE_SECONDS - seconds) * Constant.A_SEC_TIME;
  }

  setBattleOver(over: boolean): void {
    this.battleOver = over;
  }

  refreshIdleTime(seconds: number): void {
    this.idleTime = Math.max(WAVE_SECONDS, seconds);
  }

  changeArea(): void {
    const { idleArea, unlockedIdleArea } = dataMgr.getIdleData();
    this.idleTime = unlockedIdleArea[idleArea];
  }

  getIsIdleLinUpChange(): boolean {
    return this.isIdleLinUpChange;
  }

  setIsIdleLinUpChange(changed: boolean): void {
    this.isIdleLinUpChange = changed;
  }

  private awaitWave(dt: number): void {
    this.time += dt;
    if (this.time < 1) return;
    this.time -= 1;
    this.loop();
    const { wave, nets } = this.unanswered;
    if (this.battleOver && this.countTime > WAVE_SECONDS && !wave && nets.size === 0) this.reportWave();
  }

  private reportWave(): void {
    const { unanswered } = this;
    unanswered.wave = true;
    const reported = () => {
      unanswered.wave = false;
      // It has brought the enemies that a new team waits for.
      this.seedsRetry = 0;
      this.countTime = 0;
      this.battleOver = false;
    };
    serverMgr.addIdleWaveCounts(reported, () => {
      unanswered.wave = false;
    });
  }

  private getArea(): IdleAreaRow | undefined {
    return cfgMgr.getData('IdleArea')[dataMgr.getIdleData().idleArea];
  }

  private getTeam(): LineUpSlot[] {
    return dataMgr.getLineUp(BATTLETYPE.IDLE_BATTLE, 1)?.heroes ?? [];
  }

  /** Whoever has left the bag counts for nothing, but counts. */
  private countAverages(team: LineUpSlot[]): void {
    const { level, star } = heroMgr.getDataDes();
    const bag = dataMgr.getOriHeroBag(BATTLETYPE.IDLE_BATTLE);
    const average = (index: number) =>
      Math.floor(team.reduce((sum, { pos }) => sum + (bag[pos]?.b[index] ?? 0), 0) / team.length);
    this.svbLevel = average(level);
    this.svbStar = average(star);
  }

  private putOnField(hero: IdleHeroEntry, cell: Cell): boolean {
    const { b } = hero.heroData;
    const { ID, level, star } = heroMgr.getDataDes();
    const size = cfgMgr.getHeroesInofById(b[ID]).Size;
    if (!judgeIsCanPutHeroNoPut(cell, size, this.idleMap, null)) return false;
    this.setHeroToMap(hero, cell, size);
    this.addIdleSeed2List(hero.heroSeedIndex);
    b[level] = this.svbLevel;
    b[star] = this.svbStar;
    Object.assign(hero, cell);
    return true;
  }

  setHeroToMap(hero: IdleHeroEntry, cell: Cell, size: number): void {
    for (const { x, y } of getStartPosBySize(cell, size)) this.idleMap[cellIndex(x, y)] = hero;
  }

  // Wild heroes and their seeds

  spwanOneHero(heroSeedIndex: number, area: number, idleHeroType: number): IdleHeroEntry {
    const seedArry = this.getServerIdleSeed(heroSeedIndex);
    const row = cfgMgr.getData('IdleArea')[area];
    const hero = heroMgr.getAOnlineIdleHero_new(row, idleHeroType as FieldType, seedArry);
    return { ...hero, seedArry, x: 1, y: 1, idleHeroType, heroSeedIndex };
  }

  getServerIdleSeed(index: number): number[] {
    return dataMgr.getIdleSeedList().slice(index, index + SEEDS_OF_HERO);
  }

  /** Takes the seeds of one hero; a short list begins anew. */
  getIdleSeedIndex(): number {
    const index = this.idleSeedIndex;
    this.idleSeedIndex = (index + SEEDS_OF_HERO) % dataMgr.getIdleSeedList().length;
    return index;
  }

  /** Heroes of type 2 are better; a wave whose budget of them is spent still brings no others. */
  getIdleType(): number {
    if (this.idleGoodNum <= 0) return 2;
    const type = Math.round(Math.random() + 1.3);
    if (type === 2) this.idleGoodNum--;
    return type;
  }

  resetIdleSeed(): void {
    this.idleSeedsList = [];
    this.idleSeedIndex = 0;
    this.idleGoodNum = dataMgr.getGoodHeroNum();
    this.refreshSeedList();
  }

  /** The seeds that the server has sent count as used. */
  refreshSeedList(): void {
    this.heroRandSeeds = [...dataMgr.getIdleSeedList()];
  }

  judgeHeroRandSeedsChange(): boolean {
    return dataMgr.getIdleSeedList().some((seed, i) => seed !== this.heroRandSeeds[i]);
  }

  /** A new team meets new heroes: asks for their seeds until they come. */
  updateRandHeroSeeds(): void {
    const retry = () => {
      this.seedsRetry = SEEDS_RETRY;
    };
    this.seedsRetry = 0;
    if (this.unanswered.nets.size > 0) retry();
    else serverMgr.updateRandHeroSeeds(undefined, retry);
  }

  addIdleSeed2List(index: number): void {
    this.idleSeedsList.push(index);
  }

  delIdleSeed2List(index: number): void {
    const found = this.idleSeedsList.indexOf(index);
    if (found >= 0) this.idleSeedsList.splice(found, 1);
  }

  /** Whether the hero of these seeds is on the field. */
  juageSeedIndexIsIdle(index: number): boolean {
    return this.idleSeedsList.includes(index);
  }

  private makeNextHero(): IdleHeroEntry {
    return this.spwanOneHero(this.getIdleSeedIndex(), dataMgr.getIdleData().idleArea, this.getIdleType());
  }

  // Nets

  /** How many heroes the catch slots hold. */
  get reserveHero(): { num: number } {
    return cfgMgr.getData('IdleSetting').ReserveHero.Settings;
  }

  /** Reads which slots have nets. One that has just caught somebody, as the server will confirm, takes nobody else. */
  initCatch(): void {
    const { catchHeroes } = dataMgr.getIdleData();
    this.offlineFitHero = catchHeroes!.flatMap((slot, index) => {
      return isNet(slot) ? [{ ...slot, index, isCatch: this.unanswered.nets.has(index) }] : [];
    });
  }

  /** A beaten hero goes into the first net that takes it. */
  addHeroes2Panel(hero: IdleHeroEntry): void {
    this.initCatch();
    if (!heroMgr.fliterOnHookHero(hero, this.offlineFitHero)) return;
    this.loginUpdateIdle(hero, () => {
      eventMgr.dispatchEvent(EventType.refreshHireHeroPanel, EventType.refreshHireHeroPanel);
    });
  }

  loginUpdateIdle(hero: IdleHeroEntry, caught: () => void): void {
    const net = this.offlineFitHero.find(({ idleHero }) => idleHero === hero);
    if (!this.isCatch || !net) return;
    this.isCatch = false;
    const { heroData, currency, cost, idleHeroType, heroSeedIndex } = hero;
    const { nets } = this.unanswered;
    const report = [heroData, currency, cost, idleHeroType, heroSeedIndex, net.index] as const;
    const tellNext = () => {
      nets.delete(net.index);
      const [next] = nets.values();
      next?.();
    };
    const confirmed = () => {
      tellNext();
      caught();
    };
    nets.set(net.index, () => serverMgr.addAIdleHero2Catch(...report, confirmed, tellNext));
    // One after another: of several that wait for a line only the last would be answered.
    if (nets.size === 1) nets.get(net.index)!();
  }

  setIsCatch(caught: boolean): void {
    this.isCatch = caught;
  }

  /** False for the seeds of a hero that was bought. */
  judgeSaveSeedList(seeds: number[]): boolean {
    return !this.seedList.some((saved) => saved.every((seed, i) => seed === seeds[i]));
  }

  addSaveSeedList(seeds: number[]): void {
    this.seedList.push([...seeds]);
  }

  resetSaveSeedList(): void {
    this.seedList = [];
  }

  /** In the tutorial a new net catches somebody at once. */
  guideCatchHero(): void {
    if (guideMgr.getIsInGuiding() && this.getArea()) this.addHeroes2Panel(this.makeNextHero());
  }
}

const drawLine = (): number => Math.ceil(FIELD_LINE * Math.random());

function say(text: string): void {
  eventMgr.dispatchEvent(EventType.Asserts, 'refreshMainBattleLabel', text);
}

export const OnHook = new Exploration();
