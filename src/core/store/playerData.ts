/**
 * All that the game server keeps of a player, as its entry reply sends it. Times are milliseconds: of the server's clock
 * where nothing else is said.
 */
import type { MAP_GATE_STATES, Mail_State, TOWERROOMSTATE } from '../constants';
import type { Quality } from '../models/heroRows';
import type { EquipRecord, HeroRecord, LineUpGroup, LineUpTeam, Maybe, RewardEntry, RuneRecord } from '../records';

/** What the entry into a game server answers. */
export interface EntryReply {
  player: {
    playerId: string;
    playerData: PlayerData;
    heroBag: HeroBag;
    runeBag: RuneBag;
    equipBag: EquipBag;
  };
  serverTime: number;
}

/** Bags are lists by bag position, null where a place is empty. */
export interface HeroBag {
  heroes: Maybe<HeroRecord>[];
  maxNum: number;
}

export interface RuneBag {
  runes: Maybe<RuneRecord>[];
  maxNum: number;
}

export interface EquipBag {
  equips: Maybe<EquipRecord>[];
  maxNum: number;
}

/** Prop id → count */
export type PropCounts = Record<string, number>;

/** Bag position → hit-point rate, 0 to 100 */
export type Roster = Record<string, number>;

export interface PlayerData {
  PropsBag: PropCounts;
  userInfo?: UserInfo;
  createTime: number;
  /** The first line-up has not been built yet */
  NEW_PLAYER?: boolean;
  /** Tutorial steps done and feature notices shown */
  newPlayerGuiding: Record<string, number>;
  cheatRecord?: { time: number }[];

  /** 1 to 5 hold one team, 6 to 10 three */
  groups: Record<string, LineUpGroup>;
  exploreLineUp: LineUpTeam;

  idle: IdleRecord;
  /** Map id → state of each gate, the easy difficulty's first */
  mapRecords: Record<string, MAP_GATE_STATES[]>;
  tower: TowerRecord;
  storyDungeon: StoryRecord;
  /** Asked for at entry when the player has none */
  endlessDungeon?: EndlessRecord;
  /** The adventurers' union; made at the first visit */
  loopD?: UnionRecord;
  treeDungeon: TreeRecord;
  veinDungeon: VeinRecord;
  runeDungeon: RuneDungeonRecord;
  snowDungeon: SnowRecord;
  newArenaInfo: ArenaInfo;
  /** Friend duels */
  warData?: WarData;

  drawHeroCards: HireRecord;
  hotelDrawHeroes: RecruitRecord;
  fetchTalentPower: number;

  NPCaEvents: FactionRecord;
  handbook: Handbook;

  gameRecharge?: RechargeInfo;
  RechargeRecord: Record<string, unknown>;
  goblinShop?: GoblinShop;
  diamond2Gold: GoldPurchases;

  inviteInfo: InviteInfo;
  /** Seven sign-in flags, 1 once signed */
  sevenDay: number[];
  /** Used gift codes */
  giftCode: Record<string, 1>;
  /** Achievement → stages claimed */
  achiveRecords: Record<string, number>;
  /** Game counter → value */
  gameRecords: Record<string, number>;
}

export interface UserInfo {
  name: string;
  /** Empty ids stand for the defaults */
  avatar?: string;
  avatarFrame?: string;
  reNameTimes: number;
}

export interface IdleRecord {
  idleArea: number;
  /** Area id → seconds that a wave takes there */
  unlockedIdleArea: Record<string, number>;
  /** Seeds of the heroes that roam the field, used in threes */
  heroRandSeeds: number[];
  /** Where the seeds of those stand that the player has bought from the field */
  boughtHeroes?: number[];
  /** Areas that the team has left since these heroes came: some of them may be from there */
  leftAreas?: number[];
  /** Good heroes that a wave may bring */
  goodHeroNum: number;
  /** Five slots: empty, a net, or the hero that it caught */
  catchHeroes?: Maybe<number | CatchNetSet | CaughtHero>[];
  /** Waves fought since the rewards were last collected */
  doIdleWaves: number;
  teamPower: number;
  lastGainTime?: number;
  /** How heroes have grown while the player was away */
  heroLevelExps?: HeroLevelExp[];
  /** By the line-up group that is away */
  dispatchs?: Record<string, Dispatch>;
  idleAim?: unknown;
  heroesAtPanel?: unknown;
  /** One seed per hour, in a ring of 30 */
  heroSeeds: number[];
  /** The newest hour of the ring, and when it was made */
  upIndex: number;
  upIndexTime: number;
  up2Time: number;
}

export interface HeroLevelExp {
  /** In the bag */
  pos: number;
  /** The level before, the experience held within it, and what came to it */
  oldL: number;
  oriExp: number;
  addExp: number;
}

/** A team sent to an area, since some time. */
export interface Dispatch {
  missionID: number;
  time: number;
}

export interface CatchNetSet {
  /** 10 × hero tier + talent tier */
  type: number;
  time: number;
}

export interface CaughtHero {
  heroData: HeroRecord;
  currency: number;
  cost: number;
}

/** Enemies as a lost battle left them. */
export interface BeatenEnemy {
  /** The enemy's row */
  roomID?: number;
  info?: { hpList: number[] };
}

export type UsedHero = [id: string, star: number, level: number, talents: HeroRecord['t']];

export interface StoryRecord {
  /** Chapter × 100 + gates won in it; absent before the first run */
  todayPass?: number;
  topPass?: number;
  /** Fixed when the run is entered; 0 is a hero that can't fight again */
  heroes?: Roster;
  /** Run buffs chosen, and those on offer */
  buffs: string[];
  newBuffs: string[];
  reBuffTimes: number;
  /** By chapter: 1 claimed, 0 to claim */
  chapterAwards: number[];
  enemyInfo?: BeatenEnemy;
  /** Place from 0, and who was sent into battle most */
  myRank?: { ranking?: number; useHeroes: UsedHero[] };
  lastEnterTime?: number;
  /** Equals `lastEnterTime` once the run is settled */
  lastAwardTime?: number;
}

export interface EndlessRoomNode {
  /** Row, from 0 */
  l: number;
  /** Kind of room */
  t: number;
  /** Passed */
  r?: number | boolean;
  /** Rooms of the next row that it leads to */
  n?: number[];
}

export interface EndlessRecord {
  towerMap?: EndlessRoomNode[];
  /** (floor − 1) × 10 + row; absent while no run is going */
  nowLayer?: number;
  /** Index in `towerMap` of the room in progress */
  nowRoomIndex?: number;
  towerSeed: number;
  heroes?: Roster;
  /** Heroes that events brought: event hero id → hit-point rate */
  eventGetHeroes?: Roster;
  tech: Record<string, number>;
  reTechTimes: number;
  towerBuffs: Record<string, number>;
  towerEventBuffs: Record<string, number>;
  pickBuffs: number[];
  newBuffNum: number;
  reBuffTimes: number;
  /** Layer → flags of its one-time awards */
  once: Record<string, number>;
  /** Kind of every room cleared */
  awardRecords: number[];
  nowExp: number;
  /** Runs begun this week */
  openTimes: number;
  weekTime: number;
  topLayer: number;
  enemyInfo?: BeatenEnemy;
}

/** The tower's only group of line-ups, and the bags that its slots refer to. */
export interface TowerLineUps {
  1: LineUpGroup;
  towerHeroBag: Maybe<HeroRecord>[];
  towerRuneBag: Maybe<RuneRecord>[];
  towerEquipBag: Maybe<EquipRecord>[];
}

/** State of each room of a layer; a plain number is a layer passed as a whole. */
export type TowerLayer = TOWERROOMSTATE[] | number;

export interface TowerRecord {
  towerLineUps: TowerLineUps;
  layers: Record<string, TowerLayer>;
  nowLayer: number;
  /** Room id → its enemies after a lost battle */
  roomRecord: Record<string, { wave: number; hpList: number[] }>;
  /** Room id and team, joined by "|", while a battle is open */
  battleRoom: Maybe<string>;
  /** By the device's clock */
  lastEnterTime: number;
}

export interface UnionMission {
  ID: number;
  /** Grade: S, A, B, C or D */
  Q: string;
  ASK: number[];
  /** Seconds */
  costT: number;
  startT?: number;
  /** Bag positions of the heroes away on it */
  heroes?: number[];
  /** Conditions that they meet */
  doL?: number;
  timePlus?: number;
}

export interface UnionRecord {
  missions: UnionMission[];
  dailyDo: number;
  dailyGain: number;
  reTimes: number;
  /** Start of the boss's week, and of the day that this record tells of */
  timeRecord: { week: number; day: number };
  BOSSLevel: number;
  /** Group → goods id → count bought */
  shopRecord: Record<string, Record<string, number>>;
}

export interface TreeRecord {
  /** Stars of each gate passed */
  gateStars: number[];
  totalStars: number;
  lastGainTime: number;
}

export interface VeinRecord {
  week0Time: number;
  /** This week's best layers, from 0; −1 for none */
  goldLayer: number;
  diamondLayer: number;
  /** Left of the week's allowance */
  diamonds: number;
}

export interface RuneDungeonRecord {
  nowLayer: number;
  /** Rooms passed on that layer */
  layerPass: number;
  roomSeed?: number;
}

export interface SnowRecord {
  /** Local midnight of the last daily reset */
  today0Time: number;
  nowLayer: number;
  todayChallenge: number;
}

/** Divisions (`Duan`), points and places in the arena; places count from 0. */
export interface ArenaInfo {
  nowPoint: number;
  nowDuan: number;
  nowRankIndex?: number;
  seasonTopPoint: number;
  seasonTopDuan: number;
  seasonTopRankIndex?: number;
  topPoint: number;
  topDuan: number;
  topRankIndex?: number;
  /** Division up to which the all-time reward is claimed */
  topDuanPro: number;
  history: { weekTopDuan: number; seasonTopDuan: number };
  challengeTimes: number;
  reFindTimes: number;
  /** Somebody who has been found waits: the next search costs nothing. */
  isPaid?: boolean;
}

export interface WarData {
  warPoint: number;
  /** Id of the room that the player holds open */
  warRoom?: Maybe<string>;
  warRecords?: { battleKey: string; winer?: string; time: number; enemyInfo: Omit<UserInfo, 'reNameTimes'> }[];
}

export interface HireRecord {
  /** Four seeds per offer; null once it was bought */
  hireHerosRand: Maybe<number[]>[];
  /** Refreshes left today: free, and paid with an ad */
  todayFreeTimes: number;
  todayAdTimes: number;
  nextRefreshTime: number;
}

export type UpPoolRecords = Record<'UP_1' | 'UP_2', { ID: string; index?: number }>;

export interface RecruitRecord {
  /** Place in the discount cycle of the single draw: 0 free, 1 half price */
  currentDrawTimes: number;
  lastFreeTime: number;
  drawTimes: number;
  /** 100 × finished cycles + the last milestone claimed */
  drawAwardProgress: number;
  /** Draws left until an SR and an SSR hero are certain */
  baodiSR: number;
  baodiSSR: number;
  UPRecords?: UpPoolRecords;
}

export interface FactionRecord {
  /** In the order met */
  knownedNPC: string[];
  /** Faction → buff id → level */
  buffs: Record<string, Record<string, number>>;
  /** Faction → favour */
  relations: Record<string, number>;
  relationsFlag: Record<string, { active: boolean; native: boolean }>;
  /** Faction → event id of its great event's present step, 0 for none */
  twoLevelEvents: Record<string, number>;
  /** Letters waiting to be opened */
  NPCLetters: { ID: string; level: number }[];
  /** Faction → letter id → state of the letters that it may send */
  letters: Record<string, Record<string, number>>;
  /** Letter id → when one was last sent */
  letterTimes?: Record<string, number>;
  /** Event of each slot on the main screen */
  events: Maybe<string>[];
  /** Static events already settled */
  staticEvents: string[];
  todayRefreshTimes: number;
  eventsNextResetTime: number;
  lastEventTime: number;
  todayBuyVigourTimes: number;
}

export interface Handbook {
  heroes: {
    /** Quality → hero id → `HANDBOOK_STATES` */
    heroQua: Partial<Record<Quality, Record<string, number>>>;
    quaPoint: Partial<Record<Quality, number>>;
    quaProgress: Partial<Record<Quality, number>>;
  };
  /** Rune set id → one state digit per slot */
  runes: { runes: Record<string, number>; runesPoint?: number; runesProgress?: number };
  /** Talent family → one state digit per quality, UR first */
  talents: { talents: Record<string, number>; talentsPoint?: number; talentsProgress?: number };
}

export interface MonthCard {
  starTime?: number;
  endTime?: number;
  /** When the daily reward was last taken */
  use2Time: number;
}

export interface DarkShop {
  /** Local midnight of the day that the record belongs to */
  day: number;
  /** Bundle id → number bought in the period */
  dayBuy: Record<string, number>;
  weekBuy: Record<string, number>;
  monthBuy: Record<string, number>;
  /** Nine hero bundles, three per zone, and whether each was bought */
  heroBuy: string[];
  heroBuyRecord: number[];
}

export interface RechargeInfo {
  todayBuy: Record<string, number>;
  lastBuyTime?: number;
  monthCard?: MonthCard;
  monthCard_parr?: MonthCard;
  /** Diamond packs bought before */
  buyDiamond: Record<string, number>;
  darkShop?: DarkShop;
  /** Point marks claimed */
  acumRecord: number[];
  /** Pack → the player's count of double contents */
  darkGoldDouble: Record<string, number>;
}

/** What a rune on sale is made from. */
export interface GoodsParam {
  direc?: number;
  star?: number;
  rand?: number;
}

export interface StoreGoods {
  propID: number;
  num: number;
  price: number;
  currency: number;
  /** Percent of the full price that is paid */
  discount: number;
  up?: number;
  param?: GoodsParam;
}

export interface GoblinStore {
  goods: Maybe<StoreGoods>[];
  /** How many of each the player may still buy */
  goodsStock: number[];
  storeRefreshTimes: number;
  storeNextResetTime: number;
  adTodayWatch: number;
}

export interface GoblinDraws {
  /** Null until the slot is drawn */
  drawsShow: Maybe<{ propID: number; num: number; quality: number; param?: GoodsParam }>[];
  todayDrawTimes: number;
  drawNextResetTime: number;
  drawQualities: number[];
}

export interface GoblinShop {
  store?: GoblinStore;
  draws?: GoblinDraws;
}

export interface GoldPurchases {
  todayBuyTimes: number;
  nextRefreshTime: number;
}

export interface InviteInfo {
  /** The player's own task as an invited player is reported */
  missionDone: boolean;
  /** The player has bound another's code */
  beInvited: boolean;
  /** Invited player → 1 once its step's reward is claimed */
  inviteOtherUsers: Record<string, number>;
}

export interface MailSummary {
  mailID: string;
  title: string;
  createTime: number;
  mailType: string;
  state: Mail_State;
}

export interface MailDetail {
  mailID: string;
  title: string;
  content: string;
  createTime: number;
  annexs: RewardEntry[];
}

/** A stored three-team line-up with the bags that its slots refer to. */
export interface Legion {
  teamLineUps: LineUpGroup;
  teamHeroBag: Maybe<HeroRecord>[];
  teamRuneBag: Maybe<RuneRecord>[];
  teamEquipBag?: Maybe<EquipRecord>[];
}

/** A run's own line-up: its only team stands under 1. */
export type RunLineUp = Record<number, LineUpTeam>;
