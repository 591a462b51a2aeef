/**
 * How each kind of battle begins: its seed, its waves, the player's team and the first enemies; then the enemies of
 * later waves, and how heroes come onto the field. A replay reads its own records in place of the player's.
 */
import { cfgMgr } from '../core/cfgMgr';
import type { GateData } from '../core/gateData';
import { type IdleWave, managers } from '../core/managers';
import { methodsOf } from '../core/methods';
import { heroMgr } from '../core/models/heroMgr';
import type { HeroRecord, LineUpSlot, LineUpTeam } from '../core/records';
import { dataMgr } from '../core/store/dataMgr';
import { toolMgr } from '../core/toolMgr';
import { wholePower } from '../core/wholePower';
import type { battleMgr } from './battleMgr';
import type { RoomRow, StoryChapterRow } from './gateRows';
import type { HeroEntry, heroObject } from './heroObject';
import type { Side } from './replay';
import { type Reinforcements, teamObject } from './teamObject';
import { BATTLE_LINE, BATTLETYPE, type Cell, SUBGROUPNUM, TEAMNAME } from './vocabulary';

/** A hero of a line-up as its team sets it up: a copy of its record, with its place on the field. */
interface PlacedHero extends HeroRecord {
  x: number;
  y: number;
  /** Hit-point rate to start with */
  hp: number;
  isLeader?: boolean;
}

const enemyTeams: Record<BATTLETYPE, TEAMNAME> = {
  [BATTLETYPE.IDLE_BATTLE]: TEAMNAME.IDLE,
  [BATTLETYPE.GATE_BATTLE]: TEAMNAME.GATE,
  [BATTLETYPE.SNOW_BATTLE]: TEAMNAME.GATE,
  [BATTLETYPE.FORGE_BATTLE]: TEAMNAME.GATE,
  [BATTLETYPE.VEIN_BATTLE]: TEAMNAME.VEIN,
  [BATTLETYPE.TREE_BATTLE]: TEAMNAME.GATE,
  [BATTLETYPE.TOWER_BATTLE]: TEAMNAME.TOWER,
  [BATTLETYPE.PLAYERS_BATTLE]: TEAMNAME.PLAYER2,
  [BATTLETYPE.STROY_BATTLE]: TEAMNAME.STROY,
  [BATTLETYPE.ENDLESS_BATTLE]: TEAMNAME.ENDLESS,
  [BATTLETYPE.ORGANIZE_BATTLE]: TEAMNAME.GATE,
  [BATTLETYPE.ACTIVE_BATTLE]: TEAMNAME.VEIN,
  [BATTLETYPE.CONTRACT_BATTLE]: TEAMNAME.PLAYER2,
  [BATTLETYPE.LOOP_BATTLE]: TEAMNAME.UNION,
  [BATTLETYPE.GATE_TEST]: TEAMNAME.GATE,
};

/** Kinds in which heroes start as hurt as their last battle left them. */
const keepsHitPoints = new Set([
  BATTLETYPE.STROY_BATTLE,
  BATTLETYPE.ENDLESS_BATTLE,
  BATTLETYPE.VEIN_BATTLE,
  BATTLETYPE.ACTIVE_BATTLE,
  BATTLETYPE.TOWER_BATTLE,
  BATTLETYPE.PLAYERS_BATTLE,
  BATTLETYPE.CONTRACT_BATTLE,
]);

/** Rows of the field before the line-up's first */
const TEAM_ROW = 10;
const IDLE_TEAM_ROW = 3;
/** Where the other side's squares are reflected */
const DUEL_MIRROR_ROW = 32;
const RUN_MIRROR_ROW = 30;
const LAST_STORY_GATE = 9;

export const setupMethods = methodsOf<battleMgr>()({
  // Set-ups by kind

  /** Campaign, snow, rune and faction battles, the world tree, activities, the union's boss and the test battle. */
  initGateBattle(data: GateData, seed: number): void {
    this.startFrom(seed, data);
    this.initBattleMgr_troop();
    this.initBattleMgrEnemy(data.enemies[this.curWaveCount] ?? []);
  },

  initVeinBattle(data: GateData, seed: number): void {
    if (!this.battleVerify) managers.veinMgr.initHpList(data.enemies[1] ?? []);
    this.initGateBattle(data, seed);
  },

  /** A room that was left in the middle goes on with the wave that it had reached. */
  initTowerBattle(row: RoomRow, data: GateData, seed: number): void {
    this.roomConfig = row;
    const record = this.getRecords().getRoomRecord(row.GSID);
    this.startBattleWaveCount = record?.wave ?? 1;
    this.curWaveCount = this.startBattleWaveCount;
    this.initGateBattle(data, seed);
  },

  /** The enemies are as strong as the run's gate asks; without any the player fights a mirror of the own team. */
  initStroyBattle(data: GateData | undefined, seed: number): void {
    const gate = this.getTodayPass() % 10;
    const { cpCoe, bossCoe } = cfgMgr.getData('dungeonSettings').storyDungeon.Settings;
    const { BasicG } = this.getStoryChapter();
    const power = Math.floor(BasicG * wholePower(cpCoe, gate) * (gate === LAST_STORY_GATE ? bossCoe : 1));
    this.storyBattleAdd = data?.GCV ? power / data.GCV : 1;
    this.initEndlessBattle(data, seed);
  },

  initEndlessBattle(data: GateData | undefined, seed: number): void {
    this.startFrom(seed, data);
    this.initBattleMgr_troop();
    this.initBattleMgrEnemy(data ? (data.enemies[1] ?? []) : this.initStoryCopyEnemyLineUp());
  },

  /** An arena round or a friend duel. */
  initPlayerBattle(seed: number): void {
    this.startFrom(seed);
    this.initPlayerBattleMgr_troop(TEAMNAME.PLAYER);
    this.initPlayerBattleMgr_troop(TEAMNAME.PLAYER2);
  },

  initIdleBattle(wave: IdleWave, reinforcements: Reinforcements, seed: number): void {
    this.startFrom(seed);
    this.initBattleMgr_troop();
    this.initBattleMgrEnemy(wave.first).addSubsequentTeams(reinforcements, wave.total);
  },

  startFrom(seed: number, data?: GateData): void {
    this.setBattleRandomSeed(seed);
    this.setBattleSeed(seed);
    this.gateConfig = data;
    this.battleWaveCount = data?.waveNum ?? 1;
  },

  /** The enemies of the wave that has come up join those who fell before them. */
  nextWaveGateBattle(): void {
    const team = this.getTeamByName(this.getEnemyTeamName())!;
    team.initTeamObj(this);
    team.initTeam(this.gateConfig!.enemies[this.curWaveCount] ?? [], SUBGROUPNUM, 1, team.getTeamName(), false);
  },

  // Teams

  initBattleMgr_troop(): void {
    const { battleType, battleVerify } = this;
    const lineUp = this.getOwnLineUp();
    if (battleType === BATTLETYPE.VEIN_BATTLE || battleType === BATTLETYPE.ACTIVE_BATTLE) {
      const bag = dataMgr.getOriHeroBag(battleType, TEAMNAME.PLAYER, battleVerify);
      managers.veinMgr.countAverageSkilllevel(lineUp, bag);
    }
    const firstRow = battleType === BATTLETYPE.IDLE_BATTLE ? IDLE_TEAM_ROW : TEAM_ROW;
    const heroes = this.placeHeroes(lineUp, TEAMNAME.PLAYER, (slot) => ({ x: slot.x, y: slot.y + firstRow }));
    for (const hero of heroes) this.fitToMode(hero);
    this.makeTeam(heroes, TEAMNAME.PLAYER, 0);
  },

  initPlayerBattleMgr_troop(side: Side): void {
    const order = this.recordsOf(managers.arenaMgr).getOrder(side);
    const lineUp = dataMgr.getLineUp(this.battleType, side, order, this.battleVerify);
    const heroes = this.placeHeroes(lineUp, side, (slot, hero) =>
      side === TEAMNAME.PLAYER ? { x: slot.x, y: slot.y + TEAM_ROW } : this.mirrored(slot, hero, side, DUEL_MIRROR_ROW),
    );
    this.makeTeam(heroes, side, 0);
  },

  initBattleMgrEnemy(records: HeroEntry[]): teamObject {
    return this.makeTeam(records, this.getEnemyTeamName(), 1);
  },

  makeTeam(records: HeroEntry[], name: TEAMNAME, statisticSlot: number): teamObject {
    const team = teamObject.getTeamObject();
    team.initTeamObj(this);
    team.initTeam(records, SUBGROUPNUM, statisticSlot, name, true);
    this.addTeam(team);
    return team;
  },

  /** The player's own team once more, unhurt, on the other side. */
  initStoryCopyEnemyLineUp(): PlacedHero[] {
    const heroes = this.placeHeroes(this.getOwnLineUp(), TEAMNAME.PLAYER, (slot, hero) =>
      this.mirrored(slot, hero, TEAMNAME.PLAYER, RUN_MIRROR_ROW),
    );
    return heroes.map((hero) => ({ ...hero, hp: 100, isLeader: false }));
  },

  getOwnLineUp(): LineUpTeam | undefined {
    const { battleType, battleVerify } = this;
    const team =
      battleType === BATTLETYPE.TREE_BATTLE
        ? this.recordsOf(managers.treeMgr).getBatleOrder()
        : dataMgr.getOrderNum(battleVerify);
    return dataMgr.getLineUp(battleType, dataMgr.getEditTeamsNum(battleType, battleVerify), team, battleVerify);
  },

  /** Copies of the heroes that a line-up names; slots whose hero is gone are passed over. */
  placeHeroes(
    lineUp: LineUpTeam | undefined,
    side: TEAMNAME,
    place: (slot: LineUpSlot, hero: HeroRecord) => Cell,
  ): PlacedHero[] {
    const { battleType, battleVerify } = this;
    const bag = dataMgr.getOriHeroBag(battleType, side, battleVerify);
    const guests =
      battleType === BATTLETYPE.ENDLESS_BATTLE ? this.recordsOf(managers.endLessMgr).getEventHeroesBag() : {};
    return (lineUp?.heroes ?? []).flatMap((slot, i) => {
      const hero = bag[slot.pos] ?? guests[slot.pos];
      if (!hero) return [];
      const hp = keepsHitPoints.has(battleType) && typeof slot.hp === 'number' ? slot.hp : 100;
      return [Object.assign(toolMgr.clone(hero), place(slot, hero), { hp, isLeader: i === 0 })];
    });
  },

  /** The cell of a slot on the other side of the field: the square's reflection in a point between the teams. */
  mirrored(slot: LineUpSlot, hero: HeroRecord, side: TEAMNAME, row: number): Cell {
    const id = hero.b[heroMgr.getDataDes().ID];
    const { Size } = dataMgr.getEquipHeroInfo(hero, id, this.battleType, side, this.battleVerify);
    return { x: BATTLE_LINE - slot.x - (Size - 2), y: row - slot.y - (Size - 2) };
  },

  /** Some modes fight with their own levels, or without runes. */
  fitToMode(hero: PlacedHero): void {
    const { star, level } = heroMgr.getDataDes();
    switch (this.battleType) {
      case BATTLETYPE.IDLE_BATTLE:
        hero.r = [];
        break;
      case BATTLETYPE.STROY_BATTLE: {
        const { limit } = this.getStoryChapter();
        hero.b[star] = Math.min(hero.b[star], limit.star);
        hero.b[level] = Math.min(hero.b[level], limit.level);
        break;
      }
      case BATTLETYPE.ENDLESS_BATTLE: {
        const run = cfgMgr.getData('EndlessSettings').endlessDungeon.Settings;
        hero.b[star] = run.star;
        hero.b[level] = run.level;
        break;
      }
      case BATTLETYPE.VEIN_BATTLE:
      case BATTLETYPE.ACTIVE_BATTLE: {
        const { veinMgr } = managers;
        hero.b[star] = veinMgr.getAverageStarlevel();
        hero.b[level] = veinMgr.getAverageHerolevel();
        hero.s = hero.s.map(() => veinMgr.getAverageSkilllevel());
        break;
      }
    }
  },

  getEnemyTeamName(): TEAMNAME {
    return enemyTeams[this.battleType];
  },

  /** Chapter × 100 + gate of the story run. */
  getTodayPass(): number {
    return this.getRecords().getStoryData().todayPass ?? 0;
  },

  getStoryChapter(): StoryChapterRow {
    return cfgMgr.getData('storyChapter')[Math.floor(this.getTodayPass() / 100)]!;
  },

  // Coming onto the field

  /** Every living hero gets its buffs, the player's first; then the bonds take hold. */
  showHeroToBatle(wave: number): void {
    const own = this.getTeamByName(TEAMNAME.PLAYER)!.getTeamHeroes();
    const other = this.getTeamByName(this.getEnemyTeamName())!.getTeamHeroes();
    const isFirst = wave === this.startBattleWaveCount;
    if (isFirst && (this.battleType === BATTLETYPE.ENDLESS_BATTLE || this.battleType === BATTLETYPE.STROY_BATTLE)) {
      this.heroFallOnlyShow(own);
      this.heroFallOnlyShow(other);
    } else {
      this.heroFallShow(own, isFirst ? 0.5 : 1.5, isFirst);
      this.heroFallShow(other, 1.5, isFirst);
    }
    for (const team of this.teamsArray) team.addTagsEffect();
  },

  heroFallShow(heroes: heroObject[], delay: number, isFirstWave: boolean): void {
    for (const hero of heroes.filter((hero) => hero.getIsAlive())) {
      if (!isFirstWave) hero.setHeroGoBack();
      hero.initAllBuff();
      hero.setHeroItemShow(delay + Math.random());
    }
  },

  heroFallOnlyShow(heroes: heroObject[]): void {
    for (const hero of heroes.filter((hero) => hero.getIsAlive())) {
      hero.initAllBuff();
      hero.setHeroItemOnlyShow();
    }
  },
});
