/** The tables that say whom one fights where. */
import type { GateData } from '../core/gateData';
import type { RewardEntry } from '../core/records';
import type { GivenHero } from '../core/store/rows';
import type { Section } from '../core/tables';

/** Prop id to count */
type Props = Record<string, number>;

/** A gate of a campaign map; its rewards by difficulty, 1 to 3. */
export interface GateRow {
  Intro: string | null;
  /** Packed enemies, as in all fields of this name and of `Enemy` below */
  Enemies: string;
  StarConditions?: string | string[] | number | null;
  EXP?: number | null;
  Star1: Record<string, Props>;
  Star2: Record<string, Props>;
  Star3: Record<string, Props>;
  FirstPass: Record<string, Props>;
  boss?: number | null;
}

export interface MapRow {
  GSID: string;
  Name: string;
  /** Gates per difficulty */
  GateNum: number;
  /** Name of the map's gate table */
  Gates: string;
  Floor: string;
  MapIntro: string;
  /** Chapter label, such as 5.1 */
  mapPassage: number;
  Icon: number;
  /** Its area on the world map, and its button there */
  map: string;
  Pos: [number, number];
  /** Any one of these gates opens the map: map id to gate number. The first map is open from the start. */
  OpenCondition?: Record<string, number>;
  /** Factions shown as emblems */
  MainForce: string[];
  diff?: number[];
  Fog?: number[] | null;
}

/** One of the lands of the mirror world. */
export interface TowerThemeRow {
  Name: string;
  /** Layers in the order in which they are shown */
  Layer: number[];
  /** Pictures below "UI/", "background/" and "floor/" */
  Icon: string;
  map: string;
  Floor: string;
}

/** A room of the tower. */
export interface RoomRow {
  /** Layer, and the room's place in it with two digits */
  GSID: string | number;
  Type: number[];
  Enemy?: string;
  Event?: number;
  Icon: string;
  mapIcon: string[];
  Reward?: { addBuff?: Record<string, number>; [more: string]: any };
  SoundEffects?: string;
}

/** A room of the rune dungeon. */
export interface RuneGateRow {
  Name: string;
  Enemies: string;
  Icon: string;
  Awards: { runeType: number[]; runeStar: number[]; starProb: number[] };
}

/** Three battles in a row, one for each team. */
interface TreeGateRow {
  Enemies1: string;
  Enemies2: string;
  Enemies3: string;
  FirstPass: Props;
  Star1: Props;
  Star2: Props;
  Star3: Props;
}

/** A challenge of a time-limited activity. */
export interface ActivityGateRow {
  GSID: number;
  Enemies: string;
  Floor: string;
  Rewards: RewardEntry[];
  Time: { startTime: number; endTime: number };
  type?: number;
}

export interface UnionGateRow {
  Enemy: string;
  Floor: string;
  bossID: number;
  /** `loopBossBuff` ids */
  buffList: number[];
  txt: string;
}

export interface StoryChapterRow {
  Chapter: string;
  name: string;
  Icon: string;
  Floor: string;
  /** Combat value of the chapter's first gate */
  BasicG: number;
  /** What of the player's heroes counts at most; of runes in percent */
  limit: { level: number; star: number; runeLimit: number };
  topic: { topicID: number | string; buff: number | string };
  passGateRewards: Props[];
  passRewards: { props: Props; heroes: { data: GivenHero }[] };
}

interface DungeonSettings {
  storyDungeon: Section<{
    /** Growth of the enemies' combat value by gate, and once more for the last */
    cpCoe: number;
    bossCoe: number;
    costDiamond: number[];
    heroSpaceLimit: number[];
    maxchapter: number;
  }>;
  treeDungeon: Section<{
    /** Seconds within which a run earns three, two and one stars */
    starLevel: number[];
    awardPoint: number[];
    awards: Props[];
    costVigours: number;
    dailyTime: number;
  }>;
  goldVein: Section<VeinSettings>;
  diamondVein: Section<VeinSettings>;
  snowDungeon: Section<{ costVigour: number[]; dailyChallengeTimes: number; layerAward: Props[] }>;
  talentProbDes: Section<{ prop: number[]; des: string[]; color: string[] }>;
}

interface VeinSettings {
  /** `Vein` ids of each layer */
  pass: (number | string)[][];
  layerGet: number;
  weekMax: number;
  costPower?: number[];
}

interface EndlessSettings {
  endlessDungeon: Section<{
    /** At which every hero of the player fights */
    star: number;
    level: number;
    heroSpaceLimit: number;
    /** By run level, from 1 */
    teamheroSpaceLimit: number[];
    TechnologyReset: number[];
    topPass: [number, string];
    lock: [number, string];
  }>;
  /** What of the enemies' runes counts, in percent by floor; the last entry stays */
  CombatPower: Section<{ runeLimit: number[] }>;
  /** Battle floor by kind of room, below "floor/" */
  Floor: Section<Record<EndlessRoomKind, string>>;
  dungeonExp: Section<
    /** What a room gives, by floor */
    Record<EndlessRoomKind, number[]> & {
      MaxLevel: number;
      /** Experience at which each run level begins, from 0 */
      UpExp: number[];
    }
  >;
  /** By choice at a chaos source, from 1: events and their weights */
  EventSettings: Section<{ Eventprob: Record<number, number[]>; PlayerEvent: Record<number, number[]> }>;
  /** `BossBuff` ids to draw from, and how many a boss gets, by floor */
  BossBuffs: Section<{ BOSSrandbuffs: number[]; BOSSrandbuffsValue: number[] }>;
  /** What rooms give each time */
  EliteCommondAwards: FloorAwards;
  BOSSCommondAwards: FloorAwards;
  /** What a boss and a camp give once in a player's life, each in two parts */
  BOSSNoceAwards_1: FloorAwards;
  BOSSNoceAwards_2: FloorAwards;
  RestNoceAwards_1: FloorAwards;
  RestNoceAwards_2: FloorAwards;
  /** Told before a room is entered; the last two after a choice at the camp */
  endlesstext: Section<Record<EndlessRoomKind | 'Rest' | 'Event' | 'RestExplore' | 'RestRecover', string>>;
  /** Hit points that a night at the camp gives back, in percent */
  camp: Section<{ rest: number }>;
  /** `EndlessTech` ids of both tabs */
  BuffRegion: Section<Record<1 | 2, number[]>>;
  /** Diamonds for each new offer of buffs */
  endlessDBuff: Section<{ refreshBuffCost: number[] }>;
}

/** By floor, from 0 as `EndlessRoom` */
type FloorAwards = Section<Record<number, RewardEntry[]>>;

/** One floor's rooms by 0 and up; what strengthens the floor's boss by 1000 and the floor. */
interface EndlessRoomRow {
  /** `EndlessGates` ids */
  Normal?: number[];
  BOSS?: number[];
  /** `BossBuff` ids */
  BOSSStaticBuffs?: number[];
}

export type EndlessRoomKind = 'Normal' | 'Elite' | 'BOSS';

interface ArenaSetting {
  /** Frame of a round from which the arena glows */
  arenaWhiteHot: Section<{ startTime: number }>;
  /** Names of the divisions */
  arenaDuanName: Section<Record<number, string>>;
  /** What they ask for: points first */
  arenaRanking: Section<Record<number, number[]>>;
  /** What the best division of a week, of a season and of all time is worth */
  weekDuanReward: Section<Record<number, Props>>;
  seasonDuanReward: Section<Record<number, Props>>;
  historyDuanRewards: Section<Record<number, Props>>;
  /** Diamonds for each challenge of a day, and how often another opponent may be asked for */
  arenaChallengeCost: Section<{ cost: number[]; reFindTimes: number }>;
}

declare module '../core/tables' {
  interface Tables {
    [gates: `Gates${number}`]: GateRow[];
    Maps: Record<string, MapRow>;
    TowerTheme: Record<string, TowerThemeRow>;
    Room: Record<string, RoomRow>;
    RuneGates: Record<string, RuneGateRow>;
    snowDungeon: { Enemy: string }[];
    treeDungeon: TreeGateRow[];
    Vein: Record<string, { Enemy: string }>;
    OrganizeBattles: Record<string, { Enemy: string; Floor: string }>;
    LoopGates: Record<string, UnionGateRow>;
    storyGates: Record<string, { Enemy?: string }>;
    EndlessGates: Record<string, { Enemy: string }>;
    EndlessRoom: Record<string, EndlessRoomRow>;
    EndlessDungeon: Record<string, { txt: string }>;
    towerEquipBattles: Record<string, ActivityGateRow>;
    springBattles: Record<string, ActivityGateRow>;
    /** The test battle, unpacked */
    test: Partial<GateData>;
    storyChapter: Record<string, StoryChapterRow>;
    dungeonSettings: DungeonSettings;
    EndlessSettings: EndlessSettings;
    ArenaSetting: ArenaSetting;
  }
}
