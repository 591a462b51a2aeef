/**
 * The endless run: what its screens, its battles and the game server compute alike from the run's record and its seed.
 * Each operation seeds the generator anew, so nothing depends on what was drawn before.
 */
import { makeEventHeroes } from '../battle/replay';
import { cfgMgr } from '../core/cfgMgr';
import { SEEDTYPE } from '../core/constants';
import { managers } from '../core/managers';
import type { EquipGain, HeroRecord, PropChange, RewardEntry } from '../core/records';
import { drawByWeight } from '../core/seededPick';
import { dataMgr } from '../core/store/dataMgr';
import type { BeatenEnemy } from '../core/store/playerData';
import { toolMgr } from '../core/toolMgr';
import { STAGES } from './chapters';
import { RunTeams } from './RunTeams';

/** Kinds of rooms, as the floors' maps name them. */
export enum ENDLESS_ROOM_TYPES {
  NORMAL = 1,
  ELITE,
  BOSS,
  /** Rest or search */
  ABAND_CAMP,
  /** One of three events, or none */
  CHAOS_SOURCE,
}

/** Runs that begin in a week */
export const RUNS_A_WEEK = 3;
/** The choice at a chaos source that leads away, after the three that bring something */
export const LEAVE = 4;
/** The type of events that are over as soon as they have happened */
export const MOMENT = 8;

/** What a room can bring, as reward cells show it. */
type RoomReward = (PropChange | EquipGain) & { picked: boolean };

const SLOT = SEEDTYPE.ENDLESSD_SEED;

/** From here on both one-time awards of a layer are out of reach. */
export const BOTH_PICKED = 111;

/** Techniques with a role of their own */
const MORE_SPACE = 3030;
const LONGER_LIST = 3032;

class EndLessMgr extends RunTeams {
  /** Story chapters whose pictures stand for the floors of this run */
  chapterList: string[] = [];
  /** Heroes that events brought, by the bag position under which line-ups name them */
  eventHeroesBag: Record<string, HeroRecord> = {};
  private newHeroID = '';

  /** After each login */
  init(): void {
    this.initTeams();
  }

  isUnderWay(): boolean {
    return (dataMgr.getEndlessData()?.nowLayer ?? null) !== null;
  }

  /** What waits in a room: the enemy's row, or the event that a choice (1 to 3) at a chaos source brings. */
  createRandRoomByType(layer: number, type: ENDLESS_ROOM_TYPES, seed: number, choice?: number): number | undefined {
    toolMgr.setSeed(SLOT, layer * seed * ((layer % STAGES) + 1));
    const rooms = cfgMgr.getData('EndlessRoom')[Math.ceil(layer / STAGES)];
    switch (type) {
      case ENDLESS_ROOM_TYPES.NORMAL:
      case ENDLESS_ROOM_TYPES.ELITE:
        return draw(rooms.Normal!);
      case ENDLESS_ROOM_TYPES.BOSS:
        return draw(rooms.BOSS!);
      case ENDLESS_ROOM_TYPES.ABAND_CAMP:
        return 0;
      case ENDLESS_ROOM_TYPES.CHAOS_SOURCE: {
        const { Eventprob, PlayerEvent } = cfgMgr.getData('EndlessSettings').EventSettings.Settings;
        const [weights, events] = [Eventprob[choice!], PlayerEvent[choice!]];
        if (weights && events) return events[Math.max(0, drawByWeight(weights, SLOT))];
        console.error(' wrong endless chaos_choose ! : ', choice);
        return undefined;
      }
      default:
        console.error('endlessD不存在的房间类型, roomType : ', type);
        return 0;
    }
  }

  /** Appends so many values of a pool that the list doesn't have yet, or all that there are. */
  addRandomNumToArray<T>(list: T[], pool: readonly T[], count: number, seed = dataMgr.getEndlessSeed()): void {
    toolMgr.setSeed(SLOT, seed);
    const target = list.length + count;
    const held = new Set(list);
    while (held.size < target && pool.some((value) => !held.has(value))) {
      const value = draw(pool);
      if (!held.has(value)) list.push(value);
      held.add(value);
    }
  }

  /** `BossBuff` ids of the boss of a layer's floor, by the seed of the run that is fought. */
  coutNowBuff(layer: number, seed?: number): number[] {
    const floor = Math.floor(layer / STAGES);
    const { BOSSrandbuffs, BOSSrandbuffsValue } = cfgMgr.getData('EndlessSettings').BossBuffs.Settings;
    const buffs = [...(cfgMgr.getData('EndlessRoom')[1000 + floor + 1]?.BOSSStaticBuffs ?? [])];
    const count = BOSSrandbuffsValue[floor];
    if (count) this.addRandomNumToArray(buffs, BOSSrandbuffs, count, seed);
    return buffs;
  }

  /** Draws the pictures of the floors. */
  countChapterList(): string[] {
    this.chapterList = [];
    const { MaxLevel } = cfgMgr.getData('EndlessSettings').dungeonExp.Settings;
    this.addRandomNumToArray(this.chapterList, Object.keys(cfgMgr.getData('storyChapter')), MaxLevel + 1);
    return this.chapterList;
  }

  getChapterList(): string[] {
    return this.chapterList;
  }

  /** The run's level, and how far it is from there to the next; behind the last level that distance is negative. */
  countLevelData() {
    const { UpExp, MaxLevel } = cfgMgr.getData('EndlessSettings').dungeonExp.Settings;
    const { nowExp = 0, newBuffNum } = dataMgr.getEndlessData() ?? {};
    const next = UpExp.findIndex((exp) => exp > nowExp);
    const nowLevel = next < 0 ? UpExp.length : next;
    const base = UpExp[nowLevel - 1] ?? 0;
    return {
      nowExp: nowExp - base,
      nowLavelMaxExp: (UpExp[nowLevel] ?? 0) - base,
      nowLevel,
      maxLevel: MaxLevel,
      showDot: !!newBuffNum,
    };
  }

  /** The same for players: how much there is of how much, and the share of it. */
  describeLevel(): { level: string; exp: string; share: number } {
    const { nowLevel, nowExp, nowLavelMaxExp } = this.countLevelData();
    const level = `${nowLevel}`;
    if (nowLavelMaxExp <= 0) return { level, exp: 'MAX', share: 1 };
    return { level, exp: `${nowExp}/${nowLavelMaxExp}`, share: Math.min(1, nowExp / nowLavelMaxExp) };
  }

  getTeamSpace(): number[] {
    const spaces = cfgMgr.getData('EndlessSettings').endlessDungeon.Settings.teamheroSpaceLimit;
    const level = Math.max(1, this.countLevelData().nowLevel);
    return [spaces[level - 1]! + this.getTechBonus(MORE_SPACE, 'PopulationCeiling')];
  }

  /** Of all heroes who set out. */
  getExpeditionSpace(): number {
    const { heroSpaceLimit } = cfgMgr.getData('EndlessSettings').endlessDungeon.Settings;
    return heroSpaceLimit + this.getTechBonus(LONGER_LIST, 'heroSpaceLimit');
  }

  /** What a technique adds at its level; nothing before it is learnt. */
  getTechBonus(id: number, key: string): number {
    const level = this.getTechLv(id);
    const byLevel = cfgMgr.getData('EndlessTech')[id]?.Attri?.[key];
    return (level && Array.isArray(byLevel) && byLevel[level]) || 0;
  }

  /** The row of a technique, of a buff or of an event's effect. */
  getBuffCfgData(id: number | string) {
    if (Number(id) < 3100) return cfgMgr.getData('EndlessTech')[id];
    if (Number(id) < 4000) return cfgMgr.getData('EndlessBuff')[id];
    if (Number(id) < 5000) return cfgMgr.getData('EndlessEvent')[id];
    return undefined;
  }

  getTechLv(id: number | string): number | undefined {
    return dataMgr.getEndLessTech()[id];
  }

  /** Whether the first one-time award of a layer is out of reach; likewise the second. */
  juageLayerPicked1(layer: number): boolean {
    return isPicked(getOnce(layer), 1);
  }

  juageLayerPicked2(layer: number): boolean {
    return isPicked(getOnce(layer), 10);
  }

  /** Whether the camp of this layer has been searched. */
  juageCanFindCamp(): boolean {
    return getOnce(dataMgr.getEndlessNowLayer()) !== 0;
  }

  countReward(common: RewardEntry[] | undefined, once: RewardEntry[] | undefined, picked: boolean): RoomReward[] {
    return [...(common ?? []).map((entry) => show(entry, false)), ...(once ?? []).map((entry) => show(entry, picked))];
  }

  /** Opens the screen of the room in progress. */
  intoRoom(): void {
    const type = dataMgr.getEndlessNowRoomData()?.t;
    switch (type) {
      case ENDLESS_ROOM_TYPES.NORMAL:
      case ENDLESS_ROOM_TYPES.ELITE:
      case ENDLESS_ROOM_TYPES.BOSS:
        managers.gameScene.openPage('page_stroyHeroTroop', { state: 'endless' });
        break;
      case ENDLESS_ROOM_TYPES.ABAND_CAMP:
      case ENDLESS_ROOM_TYPES.CHAOS_SOURCE:
        managers.gameScene.openPage('page_endlessEvent', { type });
    }
  }

  initEndlessHeroBag(): Record<string, HeroRecord> {
    this.eventHeroesBag = makeEventHeroes(dataMgr.getEndlessData()?.eventGetHeroes ?? {});
    return this.eventHeroesBag;
  }

  getEventHeroesBag(): Record<string, HeroRecord> {
    return this.eventHeroesBag;
  }

  /** The hero that the latest reply has brought, if any. */
  getnewHeroID(): string {
    return this.newHeroID;
  }

  setNewHeroID(id: string | null): void {
    this.newHeroID = id ?? '';
  }

  getEnemyInfo(): BeatenEnemy {
    const enemy = dataMgr.getEndlessData()?.enemyInfo;
    if (!enemy) console.error('enemyInfo is null');
    return enemy ?? {};
  }

  getEnemyInfoID(): number | undefined {
    return dataMgr.getEndlessData()?.enemyInfo?.roomID;
  }
}

export const endLessMgr = new EndLessMgr();
managers.endLessMgr = endLessMgr;

const draw = <T>(pool: readonly T[]): T => pool[Math.floor(toolMgr.seededRandom(SLOT) * pool.length)];

const getOnce = (layer: number): number => dataMgr.getEndlessData()?.once?.[layer] ?? 0;

/** Each one-time award of a layer has a digit of its own in the layer's flags. */
export const isPicked = (flags: number, digit: 1 | 10): boolean =>
  flags >= BOTH_PICKED || Math.floor(flags / digit) % 10 !== 0;

function show({ type, ID, num }: RewardEntry, picked: boolean): RoomReward {
  if (type === 'prop') return { propID: ID, type, num, picked };
  if (type === 'equip') return { id: Number(ID), type, num, picked };
  // An empty cell: rooms bring nothing else.
  return {} as RoomReward;
}
