/** Fixed values and small enumerations that every room of the game reads. */
import { compose, idleDes, wash } from './helpTexts';

export enum ROOMTYPE {
  empty,
  talk,
  battle,
  chest,
  clearance,
  buff,
}

export enum TOWERROOMSTATE {
  /** Not visited */
  noSeek = 1,
  /** Passed on an earlier day */
  oncePass,
  todayPass,
}

/** A faction's favour band. */
export enum FavoType {
  bad,
  nor,
  good,
}

/** Prop ids with a name of their own. */
export const CURRENCY_ID = {
  HERO_EXP: 9119,
  GOLD: 9903,
  VIGOUR: 9904,
  RUNEFIX_EXP: 9905,
  HIRE_UPDATE_PROP: 9213,
  IDLE_HERO_EXP: 9914,
  IDLE_GOLD: 9915,
  MIRROR_PROGRESS: 9916,
  MAIN_PROGRESS: 9917,
  DOUBLE_AD_DIAMOND: 9922,
  TROOP_Yu_MAX_1: 9911,
  TROOP_YU_MAX_2: 9912,
  TROOP_YU_MAX_3: 9913,
  CATCH_HERO_COST: 9315,
};

/** The prop id of diamonds. */
export const DIAMONDS = 9902;
/** The prop id of the limit up to which vigour comes back by itself. */
export const VIGOUR_CAP = 9910;
/** The prop id of dark gold. */
export const DARK_GOLD = 9901;
/** The prop id of letters of introduction, each of which pays for a draw. */
export const LETTER = 9214;
/** The prop id of the stones with which heroes break through to higher levels. */
export const BREACH_STONES = 9120;
/** So many units of a ware are sold at once. */
export const MOST_UNITS = 99;
/** The prop id of the flower that copies a talent and leaves it where it was. */
export const WHITE_FLOWER = 9314;

const attriType: Record<string, string> = {
  HP: '生命',
  PATT: '武力',
  MATT: '魔力',
  SPD: '攻速',
  PDEF: '物理防御',
  MDEF: '魔法防御',
  LUCK: '幸运',
  pCTR: '暴击率',
  pCTD: '暴伤',
  ER: '能量回复',
  stealHP: '生命偷取',
  pHPRecover: '治疗加成',
  pConvert: '过量治疗转换护盾',
  pHit: '命中率',
  pDoge: '闪避率',
  PDEFB: '护甲无视',
  MDEFB: '魔抗无视',
  tScore: '天赋得分',
  PDEFBR: '护甲无视百分比',
  MDEFBR: '魔抗无视百分比',
  level: '等级',
  star: '星级',
  quality: '品级',
  atkRa: '造成伤害',
  redRa: '受到伤害',
  FAR: '火属性抗性',
  PAR: '毒属性抗性',
  LAR: '光属性抗性',
  DAR: '暗属性抗性',
  WAR: '风属性抗性',
  SAR: '土属性抗性',
  TAR: '雷属性抗性',
  IAR: '冰属性抗性',
  PHYAR: '物理减伤',
  addRange: '额外攻击距离',
  pRange: '射程倍率',
};

const AttriDes: Record<string, string> = {
  HP: '生命：影响英雄所拥有的血量。',
  PATT: '武力：影响英雄造成的物理伤害。',
  MATT: '魔力：影响英雄造成的魔法伤害。',
  PDEF: '物理防御：影响英雄所受到的物理伤害。',
  MDEF: '魔法防御：影响英雄所受到的魔法伤害。',
  SPD: '攻速：影响每秒回复的行动值，行动值满时可进行一次普攻。',
  LUCK: '幸运：影响概率性技能的触发概率高低。',
  pCTR: '暴击率：英雄进行任何行动，皆有概率造成额外效果。(不受幸运影响)',
};

/** Inclusive ranges of prop ids that neither lists nor reward displays show. */
const hiddenEverywhere = [
  [5010, 5010],
  [5020, 5020],
  [5030, 5030],
  [5040, 5040],
  [5051, 5052],
  [5061, 5063],
  [5071, 5073],
  [5081, 5084],
  [5091, 5091],
  [5104, 5105],
  [9904, 9904],
  [9910, 9917],
  [9924, 9929],
  [20001, 20018],
  [20101, 20111],
  [20201, 20218],
  [20301, 20305],
  [20401, 20414],
  [20501, 20505],
  [20601, 20632],
  [20701, 20705],
  [20801, 20810],
  [20901, 20910],
  [21401, 21416],
  [22601, 22632],
];

/** Diamonds, gold and four cards: never in the bag, but shown as rewards. */
const shownAsRewards = [
  [9902, 9903],
  [9919, 9922],
];

export const Constant = {
  A_DAAY_TIME: 86400000,
  A_HOUR_TIME: 3600000,
  A_MIN_TIME: 60000,
  A_SEC_TIME: 1000,

  /** Client version number that the servers check */
  GAME_VERSION: 1660,
  /** Battle frames per second of battle time */
  PerSecondFrame: 60,
  /** A hero's battle attribute `SPD` is cut to this */
  HERO_MAX_SPEED: 5000,
  /** A skill on a curve flies for `SKILLBEZIERTIME` × (`SKILLBEZIERTIME` / speed) */
  SKILLBEZIERTIME: 20,
  /** Battle frames from a hero's death until its body is removed */
  DispearCountdown: 120,
  /** Seconds a finger must rest before a long press starts */
  TouchTime: 0.2,
  /** Seconds of the fade-in of a tower room */
  SHOWROOMTIME: 0.5,
  /** Seconds between two characters of a text that is typed out */
  ShowLabelInteralTime: 0.05,
  /** First quality index (N 0, R 1, SR 2, SSR 3, UR 4) whose recruited card plays its special reveal */
  QualityAnimIndex: 2,

  CURRENCY_ID,
  MAIN_PROGRESS: 9917,
  /** The prop whose count gives a team its space: prop id → team number */
  troopSpace: { 9911: 1 } as Record<string, number>,
  /** Hero quality → common star-up material */
  commonProp: { N: 9219, R: 9220, SR: 9221, SSR: 9222, UR: 9223 } as Record<string, number>,
  /** What drops on the main screen, and how often in 10000 */
  fallPropProb: { prop: [CURRENCY_ID.GOLD, DIAMONDS], prob: [9000, 1000] },
  /** Props that the bag and the stores never list */
  NoShowProp: idSet([...hiddenEverywhere, ...shownAsRewards]),
  /** Props left out of reward displays */
  NoShowAwardProp: idSet(hiddenEverywhere),

  ROOMTYPE,
  TOWERROOMSTATE,
  FavoType,

  /** Attribute key → name */
  attriType,
  /** Attribute key → what the attribute does */
  AttriDes,
  /** By talent quality: N, R, SR, SSR, UR, leader talent, other */
  talentColor: ['#58D630', '#339CFF', '#A957FF', '#FFE23B', '#FD4242', '#555555', '#CDCEEB'],

  /** Scale of a token by the cells that its hero covers on each side */
  tokenScale: { 2: 0.62, 3: 0.95, 4: 1.26, 5: 1.52, 6: 1.9, 7: 2.18, 8: 2.43, 9: 2.76, 10: 3.1 } as Record<
    number,
    number
  >,

  /** 1 where the exploration team may stand on the line-up grid (14 × 8) */
  IDLETROOPAREA: gridMask(8, 2, 7),
  /** 1 where the exploration team's block lies on its field (14 × 14): no enemy appears there */
  IDLEAREA: gridMask(14, 5, 10),

  /** Code points beyond printable ASCII that text inputs keep */
  legalCharacters: new Set(Array.from('·‘’…、。【】！＂＃＄％＆＇（）＊，：；＜＞？＠＾｛', (c) => c.charCodeAt(0))),

  /** Gift codes: the letters that stand for each digit */
  g_numbet2Letter: ['QAZ', 'WSX', 'EDC', 'RFV', 'TGB', 'YHN', 'UJM', 'IK', 'OL', 'P'],

  compose,
  wash,
  idleDes,
};

function idSet(ranges: number[][]): Record<string, 1> {
  const ids: Record<string, 1> = {};
  for (const [first, last] of ranges) for (let id = first; id <= last; id++) ids[id] = 1;
  return ids;
}

/** A grid of 14 columns in which the columns 4 to 11 of some rows are marked. */
function gridMask(rows: number, firstMarked: number, lastMarked: number): number[] {
  return Array.from({ length: rows * 14 }, (_, i) => {
    const x = (i % 14) + 1;
    const y = Math.floor(i / 14) + 1;
    return y >= firstMarked && y <= lastMarked && x >= 4 && x <= 11 ? 1 : 0;
  });
}

/** State of a gate of a campaign map; passed from `PASS` up. */
export enum MAP_GATE_STATES {
  LOCKED,
  CHALLENGE,
  PASS,
  STAR_1,
  STAR_2,
  STAR_3,
}

export enum MAP_DIFFCULTY_STATES {
  EASY,
  ADVANCED,
  HELL,
}

/** Kind of an entry of a goods or reward list. */
export enum propType {
  randomRune = 0,
  rune = 4,
  runeSuit = 5,
  runeHalfSuit = 6,
  randomShopRune = 7,
  prop = 9,
  randomHero = 10,
  randomTalent = 88,
  noShow = 99,
  random = 100,
}

/** How a unit that a hero spawns enters the field. */
export enum summonedType {
  worm,
  fail,
  copy,
  call,
}

/** How far the game has loaded, and how far the player has come with the servers. */
export enum LoginState {
  ResLoad_ConnectLoginSever,
  ResLoad_ConnectLoginSeverFail,
  ResLoadFail_ConnectLoginSever,
  ResLoadFail_ConnectLoginSeverFail,
  ResLoad_ConnectGameSever,
  ResLoad_ConnectGameSeverFail,
  ResLoad_ConnectGameSeverNoResponse,
  low_Level,
}

export enum HANDBOOK_STATES {
  LOCKED = 1,
  OWN,
  /** Its reward is taken */
  GAIN,
}

/** Red-dot slots of the main screen. */
export enum dotIndex {
  atlas,
  mail,
  achievement,
  shop,
  recruit,
  force,
  onhook,
}

export enum Mail_State {
  /** Unread */
  RAW = 1,
  READ,
  DELETE,
}

/** The context in which a prop cell is drawn. */
export enum PropState {
  REWARD,
  GOODS,
  DRAWS,
  ACHIEVEMENT,
  Mail,
  TalentBook,
  SHOPPING,
}

/** Edition of the client. */
export enum GameVersion {
  Mainland,
  International,
  Other,
}

/** Slots of the shared seeded generator. */
export enum SEEDTYPE {
  hero,
  rune,
  HOTEL_HIRE_HERO,
  IDLE_TIME,
  runeDungeon,
  IDLE_NEW_1,
  IDLE_NEW_2,
  IDLE_NEW_3,
  IDLE_HERO_QUALITY,
  IDLE_HERO_ID,
  IDLE_HERO_ATTRI,
  IDLE_HERO_TALENT,
  IDLE_HERO_TALENT14,
  IDLE_HERO_TALENT25,
  IDLE_HERO_TALENT36,
  ENDLESSD_SEED,
  defult,
}

/** Colour of a cost label. */
export enum LabelColor {
  enough = '#3FD632',
  notEnough = '#D6323F',
}

/** Colour of an attribute's quality letter. */
export const QUALITYCOLOR: Record<string, string> = {
  D: '#83888E',
  C: '#1E961A',
  B: '#1351C8',
  A: '#C016E1',
  S: '#C99E13',
  SS: '#C86712',
  SSS: '#E11616',
};

/** Date patterns of `toolMgr.dateFormat`. */
export enum FormatsEnums {
  YMD = 'Y-m-d',
  YMDHIS = 'Y-m-d H:i:s',
  _YMD = 'Y年m月d日',
  _YMDHIS = 'Y年m月d日 H时i分',
}

export const DaySecond = Constant.A_DAAY_TIME;

/** A point of vigour comes back at every whole one of these. */
export const VIGOUR_TIME = 6 * Constant.A_MIN_TIME;

/** Screens that are hidden, not destroyed, when the screens are released. */
export const noDestroyPage = ['page_dialog', 'page_challengeLayer', 'panel_guide', 'panel_hero'];

/** Rate per second at which the burn threshold of a reveal rises from 0 to 1. */
export const yuzhiLimitSpeed = 0.4;

/** Contacts with the floor after which an item dropped on the main screen comes to rest. */
export const colliderCount = 5;
