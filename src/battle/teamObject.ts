/** One side of a battle: its heroes in three groups that take turns, its bonds, summons and reinforcements. */
import type { BuffRow } from '../buffs/buffRow';
import { BUFFEVENTS } from '../buffs/events';
import { cfgMgr } from '../core/cfgMgr';
import { Constant, summonedType } from '../core/constants';
import { exchangeSort } from '../core/exchangeSort';
import { managers } from '../core/managers';
import { countBonds } from '../core/models/bonds';
import { heroMgr } from '../core/models/heroMgr';
import { dataMgr } from '../core/store/dataMgr';
import type { WorkTag } from '../core/store/heroPower';
import { toolMgr } from '../core/toolMgr';
import type { battleMgr } from './battleMgr';
import { heroStatistics } from './battleStatistic';
import { judgeIsCanPutHeroNoPut } from './grid';
import { getNearestPlace } from './hero/geometry';
import { type HeroEntry, heroObject } from './heroObject';
import { BATTLE_LINE, HEROSTATE, SUBGROUPNUM, TEAMNAME } from './vocabulary';

/** A bond that works, with the value of the highest threshold that the team has reached; 0 when it has reached none */
interface BattleBond extends WorkTag {
  tagCount: number;
}

/** How an idle wave grows. */
export interface Reinforcements {
  /** Seconds between two batches */
  interTime: number;
  /** Heroes in a batch */
  interNum: number;
}

interface Spawn {
  mother: heroObject | null;
  /** What the new hero is set up from */
  heroData: HeroEntry;
  showType: summonedType;
}

/** These bonds work from the first hero on. */
const bondsWithoutThreshold = new Set(['Assassin', 'Summoner', 'Dragon']);
/** Teams whose enemies keep their hit points between battles, by their place among those of all waves. */
const teamsWithPlaces = new Set<TEAMNAME>([TEAMNAME.VEIN, TEAMNAME.ENDLESS, TEAMNAME.STROY]);
const CELL_TRIES = 10;

export class teamObject {
  private static readonly teamPool: teamObject[] = [];

  private teamName!: TEAMNAME;
  /** Slot in the battle's statistics */
  private index = 0;
  private battleMgr!: battleMgr;
  /** In the order in which they joined; the dead stay, summons leave at the end of a wave */
  private teamHeroes: heroObject[] = [];
  private subGroups: heroObject[][] = [];
  private teamLeader?: heroObject;
  /** Heroes whose bodies have not been collected */
  private survivor = 0;
  private firstLength = 0;
  private workTags: BattleBond[] = [];

  private enemiesData?: Reinforcements;
  /** Seed positions of the heroes still to come */
  private remainingEnemies: number[] = [];
  /** Frame of the last batch */
  private countTime = 0;

  static getTeamObject(): teamObject {
    return teamObject.teamPool.pop() ?? new teamObject();
  }

  static collectTeamObject(team: teamObject): void {
    if (!teamObject.teamPool.includes(team)) teamObject.teamPool.push(team);
  }

  initTeamObj(battle: battleMgr): void {
    this.battleMgr = battle;
    this.survivor = 0;
  }

  /** Sets heroes up from their records: a new team, or the next wave of one. */
  initTeam(records: HeroEntry[], subGroupNum: number, index: number, name: TEAMNAME, isNew: boolean): void {
    if (isNew) this.reset(subGroupNum, index, name);
    const heroes = records.map((record, i) => {
      if (teamsWithPlaces.has(name)) record.index = this.teamHeroes.length;
      // The tower keeps those of one wave.
      if (name === TEAMNAME.TOWER) record.index = i;
      const hero = this.makeHero(record, false);
      if (hero.isLeader || hero.isBoss) this.teamLeader = hero;
      if (name === TEAMNAME.PLAYER) this.battleMgr.juageTeamSpace(hero.getHeroSpace());
      this.join(hero, i % subGroupNum);
      if (!hero.getIsAlive()) console.log('死亡的英雄');
      return hero;
    });
    this.takePlaces(heroes);
    this.teamLeader ??= this.teamHeroes[0];
    this._countTag(this.teamHeroes);
    this.firstLength = this.teamHeroes.length;
  }

  private reset(subGroupNum: number, index: number, name: TEAMNAME): void {
    if (name === TEAMNAME.PLAYER) this.battleMgr.initTeamIsLegal();
    this.teamName = name;
    this.index = index;
    this.survivor = 0;
    this.teamHeroes = [];
    this.subGroups = Array.from({ length: subGroupNum }, () => []);
    this.teamLeader = undefined;
    this.countTime = 0;
    this.enemiesData = undefined;
    this.remainingEnemies = [];
  }

  private makeHero(record: HeroEntry, isCall: boolean): heroObject {
    const hero = heroObject.getHeroObject();
    const uID = this.battleMgr.getHeroUID();
    this.battleMgr.getBattleStatistic().addHeroStatistic(this.index, uID, new heroStatistics());
    hero.setIsCall(isCall);
    hero.initHero(record, this, uID, this.battleMgr.getView()?.addHero() ?? null);
    return hero;
  }

  /** Heroes that grew beyond the size of their kind come last: where their place has become too small they make way. */
  private takePlaces(heroes: heroObject[]): void {
    const hasGrown = (hero: heroObject) => hero.getHeroSize() > cfgMgr.getHeroesInofById(hero.getHeroId()).Size;
    for (const hero of heroes) if (!hasGrown(hero)) this.takePlace(hero);
    for (const hero of heroes.filter(hasGrown)) {
      const cell = getNearestPlace(hero.getHeroPos(), hero.getHeroSize(), this.battleMgr);
      if (cell) hero.startAt(cell);
      this.takePlace(hero);
    }
  }

  /** Where its square is taken already, a hero stands on the cells that it gets. */
  private takePlace(hero: heroObject): void {
    this.battleMgr.setHeroToMap(hero);
    this.battleMgr.setHeroToMap(hero, this.battleMgr.getBattleAssassinMap());
  }

  private join(hero: heroObject, group: number): void {
    this.subGroups[group]!.push(hero);
    this.teamHeroes.push(hero);
    this.survivor++;
  }

  /** The team's turn. */
  loop(frame: number): void {
    const group = this.subGroups[frame % SUBGROUPNUM]!;
    // Whoever joins this group meanwhile acts at once.
    for (let i = 0; i < group.length; i++) {
      group[i]!.doHeroUpdate(frame);
      this.judgeTeamLength();
    }
    this.judgeReinforcements(frame);
    this.judgeIsOver();
  }

  addSurvivor(delta: number): void {
    this.survivor += delta;
  }

  judgeIsOver(): void {
    if (this.survivor <= 0 && !this.remainingEnemies.length) this.battleMgr.battleOver(this);
  }

  // Bonds

  /** The tags of all living heroes, added up and measured against each bond's thresholds. */
  private _countTag(heroes: heroObject[]): void {
    const living = heroes.filter((hero) => hero.getIsAlive()).map((hero) => hero.getTags());
    const bonds = countBonds(living).filter(({ GSID, workCount }) => workCount || bondsWithoutThreshold.has(GSID));
    this.workTags = bonds.map((bond) => ({
      ...bond,
      tagCount: cfgMgr.getTagDataByName(bond.GSID)!.Layer![bond.workCount - 1] ?? 0,
    }));
    exchangeSort(this.workTags, ({ workCount }) => workCount);
  }

  /** The bonds take hold, and with them each living hero's hit points for the wave. */
  addTagsEffect(): void {
    for (let i = 0; i < this.teamHeroes.length; i++) {
      const hero = this.teamHeroes[i]!;
      if (!hero.getIsAlive()) continue;
      this.addTagBuffs(hero);
      hero.initBloodAndEnergy();
    }
  }

  private addTagBuffs(hero: heroObject): void {
    const tags = hero.getTags();
    for (const { GSID, tagCount } of this.workTags) {
      if (!(GSID in tags)) continue;
      const row = cfgMgr.getTagDataByName(GSID)!;
      hero.addTagBuff(hero, { ...(row as object as BuffRow), Effect: row.Effect?.[tagCount] });
    }
  }

  // Summons and reinforcements

  /** A summoned or arriving hero joins in the middle of a wave. */
  spwanHero({ mother, heroData, showType }: Spawn): heroObject {
    const hero = this.makeHero(heroData, true);
    hero.addMother(mother);
    this.takePlace(hero);
    this.join(hero, 0);
    hero.initAllBuff();
    this.addTagBuffs(hero);
    hero.initBloodAndEnergy();
    hero.summoned(showType);
    this.firstLength = this.teamHeroes.length;
    return hero;
  }

  /** Takes the summons out at the end of a wave, from the last to the first. */
  clearSummoned(): void {
    for (const hero of [...this.teamHeroes].reverse()) {
      if (!hero.getMother()) continue;
      hero.addMother(null);
      this.teamHeroes.splice(this.teamHeroes.indexOf(hero), 1);
      this.delHeroFromGroup(hero);
      // A collected body left the field and the count already; the dead and the rising did not.
      if (hero.heroState !== HEROSTATE.COLLECTRD) {
        this.addSurvivor(-1);
        this.battleMgr.delHeroFromMap(hero);
      }
      this.battleMgr.getBattleEvent().forget(hero);
      toolMgr.showTestLog(`${hero.getHeroName()}: 召唤物波次结束回收`);
      hero.recoverSelf();
    }
    this.firstLength = this.teamHeroes.length;
  }

  delHeroFromGroup(hero: heroObject): void {
    for (const group of this.subGroups) {
      const index = group.indexOf(hero);
      if (index >= 0) group.splice(index, 1);
    }
  }

  /** Tells the idle team who is still to come. */
  addSubsequentTeams(data: Reinforcements, seedPositions: number[]): void {
    this.enemiesData = data;
    this.remainingEnemies = [...seedPositions];
  }

  private judgeReinforcements(frame: number): void {
    if (!this.enemiesData || !this.remainingEnemies.length) return;
    const { interTime, interNum } = this.enemiesData;
    if (frame - this.countTime <= Constant.PerSecondFrame * interTime) return;
    this.countTime = frame;
    for (let i = 0; i < interNum && this.remainingEnemies.length; i++) this.reinforce(this.remainingEnemies[0]!);
  }

  /** Without a free cell the hero stays first in line. */
  private reinforce(seedPosition: number): void {
    const { OnHook } = managers;
    if (OnHook.juageSeedIndexIsIdle(seedPosition)) {
      this.remainingEnemies.shift();
      return;
    }
    const entry = OnHook.spwanOneHero(seedPosition, dataMgr.getIdleData().idleArea, OnHook.getIdleType());
    const place = heroMgr.getDataDes();
    entry.heroData.b[place.level] = OnHook.svbLevel;
    entry.heroData.b[place.star] = OnHook.svbStar;
    const cell = this.findFreeCell(cfgMgr.getHeroesInofById(entry.heroData.b[place.ID])!.Size);
    if (!cell) return;
    OnHook.addIdleSeed2List(seedPosition);
    this.spwanHero({ mother: null, heroData: { ...entry, ...cell }, showType: summonedType.fail });
    this.remainingEnemies.shift();
  }

  /** Idle battles are never replayed, so their newcomers land anywhere. */
  private findFreeCell(size: number): { x: number; y: number } | undefined {
    for (let i = 0; i < CELL_TRIES; i++) {
      const cell = { x: Math.ceil(Math.random() * BATTLE_LINE), y: Math.ceil(Math.random() * BATTLE_LINE) };
      if (judgeIsCanPutHeroNoPut(cell, size, this.battleMgr.getMap(), null)) return cell;
    }
    return undefined;
  }

  // Events that reach every living hero, those included that join while it is told

  beforeBattleEvent(): void {
    this.tellHeroes(BUFFEVENTS.beforeBattle);
  }

  startBattleEvent(): void {
    this.tellHeroes(BUFFEVENTS.startBattle);
  }

  afterBattleWin(): void {
    this.tellHeroes(BUFFEVENTS.afterBattleWin);
  }

  private tellHeroes(event: 'beforeBattle' | 'startBattle' | 'afterBattleWin'): void {
    for (let i = 0; i < this.teamHeroes.length; i++) {
      const hero = this.teamHeroes[i]!;
      if (hero.getIsAlive()) hero.getBuffMaster().calBuffOnEvent(event, { heroObject: hero });
    }
  }

  // Accessors

  getTeamHeroes(): heroObject[] {
    return this.teamHeroes;
  }

  getTeamLeader(): heroObject | undefined {
    return this.teamLeader;
  }

  getTeamName(): TEAMNAME {
    return this.teamName;
  }

  getBattleMgr(): battleMgr {
    return this.battleMgr;
  }

  /** The bonds that work, those with the highest level first. */
  getWorkTags(): BattleBond[] {
    return this.workTags;
  }

  clearTeamHeroes(): void {
    this.teamHeroes = [];
  }

  /** Nobody may join or leave but through the operations above. */
  judgeTeamLength(): void {
    if (this.teamHeroes.length !== this.firstLength) console.error('队伍人数变化');
  }

  recoverSelf(): void {
    for (const hero of this.teamHeroes) hero.recoverSelf();
    this.clearTeamHeroes();
    this.battleMgr = undefined!;
    this.subGroups = [];
    this.teamLeader = undefined;
    this.survivor = 0;
    this.workTags = [];
    teamObject.collectTeamObject(this);
  }
}
