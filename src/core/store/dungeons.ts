/** The adventurers' union, the side dungeons and the arena. */
import { BATTLETYPE } from '../battleKinds';
import { cfgMgr } from '../cfgMgr';
import { Constant } from '../constants';
import { methodsOf } from '../methods';
import { heroMgr } from '../models/heroMgr';
import { runeMgr } from '../models/runeMgr';
import type { HeroRecord, RuneRecord } from '../records';
import { toolMgr } from '../toolMgr';
import type { DataMgr } from './dataMgr';
import type {
  ArenaInfo,
  RuneDungeonRecord,
  SnowRecord,
  TreeRecord,
  UnionMission,
  UnionRecord,
  VeinRecord,
} from './playerData';

const A_WEEK = 7 * Constant.A_DAAY_TIME;

export const dungeons = methodsOf<DataMgr>()({
  /** Whether the player has been at the union: all that follows needs its record. */
  juageInitPlayerLoopD(): boolean {
    return !!this.playerData.loopD;
  },

  setPlayerLoopD(record?: UnionRecord): void {
    this.playerData.loopD = record;
  },

  getLoopDTimeRecord(): UnionRecord['timeRecord'] {
    return this.playerData.loopD!.timeRecord;
  },

  getLoopDBossLevel(): number {
    return this.playerData.loopD!.BOSSLevel;
  },

  getLoopDMissions(): UnionMission[] {
    return this.playerData.loopD!.missions;
  },

  getLoopDailyDo(): number {
    return this.playerData.loopD!.dailyDo;
  },

  getLoopReTimes(): number {
    return this.playerData.loopD!.reTimes;
  },

  getLoopDailyGain(): number {
    return this.playerData.loopD!.dailyGain;
  },

  /** Index of this week's boss. */
  getLoopDBossLoop(): number {
    return this.getBossOfWeek(0);
  },

  /** Index of next week's boss. */
  getPreLoopDBossLoop(): number {
    return this.getBossOfWeek(1);
  },

  getBossOfWeek(weeksAhead: number): number {
    const bosses = cfgMgr.getData('LoopSettings').loopBoss.Settings.BOSS;
    return (Math.floor(this.getLoopDTimeRecord().week / A_WEEK) + weeksAhead) % bosses.length;
  },

  /** Bag positions of all heroes that are away on missions. */
  getLoopDMissionsByHero(): number[] {
    return this.playerData.loopD?.missions.flatMap(({ heroes }) => heroes ?? []) ?? [];
  },

  /** What was bought in the union's shop. */
  getLoopshopRecord(): { id: string; now: number }[] {
    return Object.values(this.playerData.loopD!.shopRecord).flatMap((goods) =>
      Object.entries(goods).map(([id, now]) => ({ id, now })),
    );
  },

  getTreeData(): TreeRecord {
    return this.playerData.treeDungeon;
  },

  setTreeData(record?: TreeRecord): void {
    if (record) this.playerData.treeDungeon = record;
  },

  getVeinDungeon(): VeinRecord {
    return this.playerData.veinDungeon;
  },

  setVeinDungeon(record?: VeinRecord): void {
    if (record) this.playerData.veinDungeon = record;
  },

  getRuneDungeon(): RuneDungeonRecord {
    return this.playerData.runeDungeon;
  },

  setRuneDungeon(record?: RuneDungeonRecord): void {
    if (record) this.playerData.runeDungeon = record;
  },

  getSnowDungeon(): SnowRecord {
    return this.playerData.snowDungeon;
  },

  setSnowDungeon(record?: SnowRecord): void {
    if (record) this.playerData.snowDungeon = record;
  },

  getArenaInfo(): ArenaInfo {
    return this.playerData.newArenaInfo;
  },

  setArenaInfo(info?: ArenaInfo): void {
    if (info) this.playerData.newArenaInfo = info;
  },

  /**
   * Packs the first team of group 5 with only the heroes and runes that it needs, and tells whether the text is as long
   * as the given one; without one the answer is yes.
   */
  judgeArenaTroop(text?: string, replay?: boolean): boolean {
    const slots = this.getLineUp(BATTLETYPE.GATE_BATTLE, 5, 1, replay)?.heroes ?? [];
    const runeBag: RuneRecord[] = [];
    const heroBag = slots.map(({ pos }, i) => packHero(this, pos, i, runeBag));
    const lineUp = { heroes: slots.map(({ x, y }, pos) => ({ x, y, pos })) };
    const troop = JSON.stringify({ lineUp, heroBag, runeBag });
    console.log('*>>>*', troop.length, text?.length, '*<<<*');
    return !text || troop.length === text.length;
  },
});

/** A copy of a bag's hero for its new place; its runes move along into a bag of their own. */
function packHero(store: DataMgr, pos: number, place: number, runes: RuneRecord[]): HeroRecord {
  const hero = toolMgr.clone(store.heroBag.heroes[pos]!);
  hero.b[heroMgr.getDataDes().bagPos] = place;
  const { bagPos, heroPos } = runeMgr.getDataDes();
  hero.r = hero.r.map((slot) => {
    const worn = typeof slot === 'number' && store.runeBag.runes[slot];
    if (!worn) return slot;
    const rune = toolMgr.clone(worn);
    rune.b[bagPos] = runes.length;
    rune.b[heroPos] = place;
    runes.push(rune);
    return runes.length - 1;
  });
  return hero;
}
