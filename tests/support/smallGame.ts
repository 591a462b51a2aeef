import { cfgMgr } from '../../src/core/cfgMgr';
import { equipMgr } from '../../src/core/models/equipMgr';
import { heroMgr } from '../../src/core/models/heroMgr';
import {
  type HeroRow,
  type HeroSettings,
  type Quality,
  qualities,
  type TalentRow,
} from '../../src/core/models/heroRows';
import { runeMgr } from '../../src/core/models/runeMgr';
import type { MainValue } from '../../src/core/models/runeRows';
import { dataMgr } from '../../src/core/store/dataMgr';
import { toolMgr } from '../../src/core/toolMgr';

/**
 * A game of few heroes and round numbers, for records that tests know by heart: the sample game may change its numbers
 * at any time.
 */
export function loadSmallGame(): void {
  cfgMgr.takeTables(Object.entries(toolMgr.clone(tables)));
  for (const manager of [heroMgr, runeMgr, equipMgr]) manager.init();
  dataMgr.playerData = { PropsBag: { 9917: 100 }, NPCaEvents: { buffs: {} } } as any;
}

const hero = (GSID: string, Quality: Quality, Space: number, Tags: Record<string, number>): HeroRow => ({
  GSID,
  Name: GSID,
  Quality,
  Space,
  Size: 2,
  Tags,
  Profession: 'Warrior',
  bType: 1,
  Nskill: '',
  Eskill: '',
  Pskill: '',
  Intro: '',
  firstStory: '',
  Story: [],
  OriAttri: {
    HP: 1000,
    PATT: 100,
    MATT: 50,
    PDEF: 300,
    MDEF: 200,
    SPD: 500,
    LUCK: 200,
    pCTR: 100,
    pCTD: 1500,
    ER: 100,
    ESCost: 800,
  },
});

const heroes = [
  hero('10001', 'N', 8, { Human: 1, Warrior: 1 }),
  hero('10002', 'N', 4, { Goblin: 1, Archer: 0 }),
  hero('10003', 'R', 8, { Elf: 1, Magic: 1 }),
  hero('10004', 'SR', 12, { Orc: 1, Tank: 1 }),
  hero('10005', 'SSR', 16, { Dragon: 1 }),
  hero('10006', 'UR', 1, { Spirit: 1 }),
];

/** Families 101 to 108, one talent for each quality; roll talents; leaders; specials. */
const families = [101, 102, 103, 104, 105, 106, 107, 108];
const talents = [
  ...families.flatMap((family) => qualities.map((quality, index) => talent(family * 10 + index + 1, quality))),
  ...[80, 90, 100, 110].map((fixQuality, index) => talent(1212 + index, qualities[index + 1], { fixQuality })),
  ...Array.from({ length: 10 }, (_, index) => talent(10 + index, 'T')),
  talent(2014, 'SSR'),
];

function talent(GSID: number, Quality: TalentRow['Quality'], Attri = {}): TalentRow {
  return { GSID, Quality, Name: `${GSID}`, IconName: '', Description: '', Attri };
}

const pools = Object.fromEntries(
  qualities.map((quality, index) => [quality, families.map((family) => family * 10 + index + 1)]),
);

const settings = {
  HeroAttriQuality: {
    AttriQualities: [
      { quality: 'D', range: [60, 70], probValue: 10 },
      { quality: 'C', range: [70, 80], probValue: 20 },
      { quality: 'B', range: [80, 90], probValue: 30 },
      { quality: 'A', range: [90, 100], probValue: 20 },
      { quality: 'S', range: [100, 110], probValue: 10 },
      { quality: 'SS', range: [110, 120], probValue: 6 },
      { quality: 'SSS', range: [120, 130], probValue: 4 },
    ],
  },
  HeroLevelDEF: [0, 50, 100],
  HeroStars: [1000, 1100, 1250, 1450, 1700, 2000].map((promote, star) => ({ promote, DEFpromote: 1000 + 100 * star })),
  HeroRuneFix: { OriUp: 0.3, C_fix: 100, C_rune: 20, Rate: 2, propExp: {} },
  HeroPrice: {
    HeroQualityBase: { N: 10, R: 20, SR: 50, SSR: 150, UR: 500 },
    HeroQualityAdd: { N: 8, R: 16, SR: 40, SSR: 120, UR: 400 },
    AttriQualityFix: { D: 0.5, C: 0.8, B: 1, A: 1.5, S: 2, SS: 3, SSS: 5 },
    TalentQualityFix: { N: 0.1, R: 0.2, SR: 0.4, SSR: 0.8, UR: 1.5, T: 0.5 },
    TalentNumFix: [1, 1, 1.1, 1.2, 1.3, 1.4, 1.5],
    goldMultiple: 100,
  },
  HeroSkills: {},
  HeroTalents: {
    TalentNumProbs: [30, 30, 20, 10, 10],
    QualityProb: [40, 30, 20, 8, 2],
    QualityName: qualities,
    ...pools,
  },
  HeroTalentsHotel: { QualityProb: [20, 30, 30, 15, 5], QualityName: qualities },
  LeaderTalents: { totalProb: 10000, prob: 2000, leaderTalents: [10, 11, 12, 13, 14, 15, 16, 17, 18, 19] },
  SpecialTalents: { humble: { limit: ['N', 'R'], prob: 3000, qualityProb: [5000], quality: [2014] } },
  TalentPoints: { N: 1, R: 2, SR: 4, SSR: 15, UR: 25, T: 25 },
  HotelHireHero: [
    { hireHeroProb: [40, 30, 20, 10], hireHeroQuality: ['N', 'R', 'SR', 'SSR'] },
    { hireHeroProb: [100], hireHeroQuality: ['R'] },
    { hireHeroProb: [100], hireHeroQuality: ['N'] },
  ],
  HotelDrawHeroes: Object.fromEntries(
    qualities.map((quality) => [quality, heroes.filter((row) => row.Quality === quality).map(({ GSID }) => GSID)]),
  ),
  HotelDrawInfo: {
    HireHeroQuality: 'C',
    HireHeroLeastTalents: 2,
    HireHeroCertainNum: 1,
    HireHeroCertainQuality: 'SR',
  },
};

const main: MainValue = { ori: [10, 20, 30, 40, 50], add: [1, 2, 3, 4, 5] };

const runeSettings = {
  runePos: {
    1: { mainAttriRand: { PATT: 50, MATT: 50 }, PATT: main, MATT: main },
    2: { mainAttriRand: { HP: 60, PDEF: 40 }, HP: main, PDEF: main },
    3: { mainAttriRand: { SPD: 30, LUCK: 70 }, SPD: main, LUCK: main },
    4: { mainAttriRand: { pCTR: 50, pCTD: 50 }, pCTR: main },
  },
  oriExtraNum: { 1: [100], 2: [50, 50], 3: [20, 50, 30], 4: [0, 50, 50], 5: [0, 0, 50, 50] },
  posExtraAttris: Object.fromEntries([1, 2, 3, 4].map((direc) => [direc, { attriKey: ['HP', 'PATT', 'MATT', 'SPD'] }])),
  extraAttriValue: { HP: [10, 20, 30, 40, 50], PATT: [1, 2, 3, 4, 5], MATT: [1, 2, 3, 4, 5], SPD: [2, 4, 6, 8, 10] },
  addExtra: { addExtraLevel: [0, 3, 6, 9, 12, 15] },
  runeStrength: { 1: [10, 20, 30], 2: [10, 20, 30], 3: [10, 20, 30], 4: [10, 20, 30], 5: [10, 20, 30] },
  runeStarExp: { 1: 5, 2: 10, 3: 20, 4: 40, 5: 80, disRateEXP: 0.5, expCostGoldRate: 1 },
};

const sections = (content: Record<string, unknown>) =>
  Object.fromEntries(Object.entries(content).map(([name, Settings]) => [name, { Settings }]));

const tables = {
  Heroes: Object.fromEntries(heroes.map((row) => [row.GSID, row])),
  HeroLevels: Array.from({ length: 20 }, (_, index) => ({ Promote: 1000 + 100 * index, UpExp: 1, BreachUp: 0 })),
  HeroSettings: sections(settings) as unknown as HeroSettings,
  Talents: Object.fromEntries(talents.map((row) => [row.GSID, row])),
  RuneSettings: sections(runeSettings),
  ShopSettings: sections({ Runes: { runeIDs: [4001, 4002, 4003] } }),
  IdleSetting: sections({
    NewIdleCatchHero: {
      totalProb: 10000,
      onLineHeroQuality: {
        1: { prob: [9000], quality: ['N'] },
        2: { prob: [3000, 4000, 3000], quality: ['N', 'SR', 'UR'] },
      },
      idleHeroType: {
        1: { prob: [4000, 4000], TalentNumProbs: [10000], QualityProb: [100], QualityName: ['N'] },
        2: {
          prob: [1000, 2000, 3000, 2000, 1000, 600, 400],
          TalentNumProbs: [1000, 3000, 3000, 3000],
          QualityProb: [40, 30, 20, 10],
          QualityName: ['N', 'R', 'SR', 'SSR'],
        },
      },
      outLineHeroCurrency: { N: [2000, 6000], SR: [5000, 5000], currencyType: [9902, 9903] },
    },
  }),
  equipSettings: sections({
    equipCharge: { chargeMaxLevel: 0, costPropValue: 12, upEquipCostGold: 30 },
    chargeCostProp: { 2: 9341 },
  }),
};
