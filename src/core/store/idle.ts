/** Idle exploration, and how far the campaign's maps are open. */
import { Constant, type MAP_GATE_STATES, SEEDTYPE } from '../constants';
import { methodsOf } from '../methods';
import { toolMgr } from '../toolMgr';
import type { DataMgr } from './dataMgr';
import type { IdleRecord, PlayerData } from './playerData';

/** The fewest seconds of a wave */
export const WAVE_SECONDS = 30;
/** A wild hero is made of so many seeds that follow each other. */
export const SEEDS_OF_HERO = 3;

const AN_HOUR = Constant.A_HOUR_TIME;
/** The parts of an hour, and the parts of those, that each have a seed of their own. */
const THREE_MINUTES = 3 * Constant.A_MIN_TIME;
const FIVE_SECONDS = 5 * Constant.A_SEC_TIME;
const PARTS_OF_HOUR = 20;
const HOURS_KEPT = 30;

/** The hour, part and sub-part that name an idle hero's seed, joined by "|". */
const readSeedIndex = (text: string): number[] => text.split('|').map(Number);

export const idle = methodsOf<DataMgr>()({
  getIdleData(): IdleRecord {
    const record = this.playerData.idle;
    record.catchHeroes ??= [null, null, null, null, null];
    return record;
  },

  setIdleData(record?: IdleRecord): void {
    if (record) this.playerData.idle = record;
  },

  getGoodHeroNum(): number {
    return this.playerData.idle.goodHeroNum;
  },

  getIdleSeedList(): number[] {
    return this.playerData.idle.heroRandSeeds;
  },

  setheroRandSeed(seeds?: number[]): void {
    if (seeds) this.playerData.idle.heroRandSeeds = seeds;
  },

  getUnlockedIdleArea(): IdleRecord['unlockedIdleArea'] {
    return this.playerData.idle.unlockedIdleArea;
  },

  setUnlockedIdleArea(areas?: IdleRecord['unlockedIdleArea']): void {
    if (areas) this.playerData.idle.unlockedIdleArea = areas;
  },

  getIdleDispatchData(): IdleRecord['dispatchs'] {
    return this.playerData.idle.dispatchs;
  },

  setIdleDispatchData(record?: IdleRecord['dispatchs']): void {
    if (record) this.playerData.idle.dispatchs = record;
  },

  setIdleDataTeamPower(power?: number): void {
    this.playerData.idle.teamPower = power || 0;
  },

  setLastGainTime(time?: number): void {
    if (time) this.playerData.idle.lastGainTime = time;
  },

  setIdleAim(aim?: IdleRecord['idleAim']): void {
    if (aim) this.playerData.idle.idleAim = aim;
  },

  setHeroesAtPanel(heroes?: IdleRecord['heroesAtPanel']): void {
    if (heroes) this.playerData.idle.heroesAtPanel = heroes;
  },

  getUpIndex(): number {
    return this.playerData.idle.upIndex;
  },

  /** The seed of an idle hero: its hour's seed gives one to each part, which gives one to each sub-part. */
  getSeedByIndex(text: string): number {
    const [hour, part, subPart] = readSeedIndex(text);
    const slot = SEEDTYPE.IDLE_TIME;
    toolMgr.setSeed(slot, this.playerData.idle.heroSeeds[hour]);
    const partSeeds = Array.from({ length: PARTS_OF_HOUR }, () => toolMgr.highSeededRandom(slot));
    toolMgr.setSeed(slot, partSeeds[part]);
    for (let i = 0; i < subPart; i++) toolMgr.highSeededRandom(slot);
    return toolMgr.highSeededRandom(slot);
  },

  /** When an idle hero appeared, never later than now. */
  getBornTime(text: string): number {
    const [hour, part, subPart] = readSeedIndex(text);
    const { upIndex, upIndexTime } = this.playerData.idle;
    const hoursBack = upIndex >= hour ? upIndex - hour : upIndex + HOURS_KEPT - hour;
    const born = upIndexTime - AN_HOUR * hoursBack + part * THREE_MINUTES + subPart * FIVE_SECONDS;
    const now = this.getTime();
    if (now >= born) return born;
    console.log('刚出生???');
    return now;
  },

  /** Whole hours from the last update of the seeds to the hour that now runs. */
  getNowOneSeedIndexDisNum(): number {
    const hourStart = Math.floor(this.getTime() / AN_HOUR) * AN_HOUR;
    return Math.max(0, Math.floor((hourStart - this.playerData.idle.up2Time) / AN_HOUR));
  },

  /** The part of the hour that now runs. */
  getNowSecondSeedIndex(): number {
    return Math.floor((this.getTime() % AN_HOUR) / THREE_MINUTES);
  },

  /** The sub-part that now runs, by the device's clock. */
  getNowThirdSeedIndex(): number {
    return Math.floor((Date.now() % THREE_MINUTES) / FIVE_SECONDS);
  },

  getMapeRecord(): PlayerData['mapRecords'] {
    return this.playerData.mapRecords;
  },

  getMapeRecordByID(map: number | string): MAP_GATE_STATES[] {
    return this.playerData.mapRecords[map] ?? [];
  },

  addMapsRecord(maps?: PlayerData['mapRecords'] | null): void {
    Object.assign(this.playerData.mapRecords, maps);
  },
});
