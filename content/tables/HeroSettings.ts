import { type HeroSettings, type Quality, qualities, type TalentQuality } from '../../src/core/models/heroRows';
import { table } from '../../src/core/tables';
import { heroes } from '../heroes';
import { days, wholeMonth } from '../season';
import Talents from './Talents';

const byQuality = <T>(of: (quality: Quality, index: number) => T): Record<Quality, T> =>
  Object.fromEntries(qualities.map((quality, index) => [quality, of(quality, index)])) as Record<Quality, T>;

/** Heroes that only others call into battle can't be recruited. */
const called = ['10731', '10833', '10951'];
const recruits = byQuality((quality) =>
  Object.keys(heroes).filter((id) => heroes[id].quality === quality && !called.includes(id)),
);

/** Talents that any hero may be born with. 1211 promises no more than every hero has. */
const commonTalents = byQuality((quality) =>
  Object.values(Talents)
    .filter(({ GSID, Quality }) => Quality === quality && GSID > 1000 && GSID < 2000 && GSID !== 1211)
    .map(({ GSID }) => GSID),
);

/** What the captain may add when he buys heroes, and for how many diamonds' worth of them he surely would */
export const luckySales = { 9305: 20000, 9310: 40000 };

const settings: HeroSettings = {
  HeroAttriQuality: {
    Settings: {
      AttriQualities: [
        { quality: 'D', range: [60, 80], probValue: 1500 },
        { quality: 'C', range: [80, 95], probValue: 3000 },
        { quality: 'B', range: [95, 105], probValue: 2800 },
        { quality: 'A', range: [105, 115], probValue: 1700 },
        { quality: 'S', range: [115, 125], probValue: 750 },
        { quality: 'SS', range: [125, 135], probValue: 200 },
        { quality: 'SSS', range: [135, 150], probValue: 50 },
      ],
    },
  },
  HeroLevelDEF: { Settings: [0, 40, 80, 120, 165, 210, 260, 310, 360] },
  HeroStars: {
    Settings: {
      0: { promote: 1000, DEFpromote: 1000, upCostHero: 1 },
      1: { promote: 1150, DEFpromote: 1060, upCostHero: 1 },
      2: { promote: 1320, DEFpromote: 1120, upCostHero: 2 },
      3: { promote: 1520, DEFpromote: 1190, upCostHero: 2 },
      4: { promote: 1750, DEFpromote: 1260, upCostHero: 3 },
      5: { promote: 2000, DEFpromote: 1340 },
      ...byQuality((_, index) =>
        [1, 2, 4, 7, 12].map((step) => ({ 9903: 200 * step * (index + 1), 9121: step * (index + 1) })),
      ),
    },
  },
  HeroRuneFix: {
    Settings: { OriUp: 0.3, C_fix: 100, C_rune: 20, Rate: 1, propExp: { 9905: 1, 9124: 10, 9125: 40, 9126: 150 } },
  },
  HeroPrice: {
    Settings: {
      HeroQualityBase: { N: 20, R: 45, SR: 110, SSR: 300, UR: 900 },
      HeroQualityAdd: { N: 20, R: 45, SR: 110, SSR: 300, UR: 900 },
      AttriQualityFix: { D: 0.4, C: 0.7, B: 1, A: 1.4, S: 2, SS: 3, SSS: 5 },
      TalentQualityFix: { N: 0.03, R: 0.08, SR: 0.2, SSR: 0.5, UR: 1, T: 0.4 },
      TalentNumFix: [1, 1, 1.05, 1.1, 1.2, 1.35, 1.5],
      goldMultiple: 100,
    },
  },
  HeroSkills: {
    Settings: {
      0: { class: [1, 2, 4, 7, 11], type: [1, 2, 3, 5, 8] },
      1: { class: [2, 4, 7, 11, 16], type: [1, 2, 4, 7, 11] },
      2: { class: [2, 4, 7, 11, 16], type: [1, 2, 4, 7, 11] },
      classProp: {
        Warrior: 9101,
        Archer: 9102,
        Magic: 9103,
        Tank: 9104,
        Assassin: 9105,
        Knight: 9106,
        Auxiliary: 9107,
      },
      typeProp: [9111, 9112, 9113],
      costGold: {
        0: { goldID: 9903, costs: [100, 250, 600, 1200, 2500] },
        1: { goldID: 9903, costs: [150, 400, 900, 1800, 3600] },
        2: { goldID: 9903, costs: [150, 400, 900, 1800, 3600] },
      },
    },
  },
  ResetHeroCost: { Settings: { heroLevels: [1, 20, 40, 60], resetCost: [0, 50, 100, 200] } },

  HeroTalents: {
    Settings: {
      TalentNumProbs: [3000, 3500, 2000, 1000, 400, 100],
      QualityProb: [5000, 2800, 1400, 650, 150],
      QualityName: qualities,
      ...commonTalents,
    },
  },
  HeroTalentsHotel: { Settings: { QualityProb: [3500, 3200, 2100, 950, 250], QualityName: qualities } },
  LeaderTalents: {
    Settings: { totalProb: 10000, prob: 800, leaderTalents: [10, 11, 12, 13, 14, 15, 16, 17, 18, 19] },
  },
  SpecialTalents: {
    Settings: {
      humbleBirth: { limit: ['N', 'R'], prob: 200, qualityProb: [7000, 3000], quality: [2014, 2015] },
      lastStand: { limit: ['SR', 'SSR', 'UR'], prob: 100, qualityProb: [8000, 2000], quality: [2024, 2025] },
    },
  },
  TalentPoints: { Settings: { N: 1, R: 2, SR: 4, SSR: 15, UR: 25, T: 25 } },

  HotelHireHero: {
    Settings: [
      { hireHeroProb: [3800, 3400, 2000, 700, 100], hireHeroQuality: qualities },
      { hireHeroProb: [3000, 3400, 2400, 1000, 200], hireHeroQuality: qualities },
      // Beginners are told that they meet only these two.
      { hireHeroProb: [6000, 4000], hireHeroQuality: ['N', 'R'] },
    ],
  },
  HotelDrawHeroes: {
    Settings: {
      ...recruits,
      aDrawCost: { 9902: 200 },
      tenDrawCost: { 9902: 900 },
      draw: [0, 1, 2, 3, 4, 5].map((level) => ({
        drawHeroProb: [50 + 10 * level, 250 + 20 * level, 1700 + 50 * level, 4000, 4000 - 80 * level],
        drawHeroQuality: ['UR', 'SSR', 'SR', 'R', 'N'],
      })),
    },
  },
  HotelDrawInfo: {
    Settings: {
      N: [2000, 8000],
      R: [4000, 6000],
      SR: [7000, 3000],
      SSR: [9000, 1000],
      UR: [10000, 0],
      costCurrency: [9902, 9903],
      HireHeroQuality: 'C',
      HireHeroLeastTalents: 2,
      HireHeroCertainNum: 1,
      HireHeroCertainQuality: 'SR',
    },
  },
  NewDrawHeroes: {
    Settings: {
      ...byQuality((quality) => ({ heroes: recruits[quality], probs: recruits[quality].map(() => 100) })),
      FreeDrawGapHour: 22,
      extraAward: {
        drawProgress: [10, 20, 30, 50, 70, 100],
        awards: [
          { ID: 9214, num: 1 },
          { ID: 9120, num: 50 },
          { ID: 9214, num: 2 },
          { ID: 9902, num: 300 },
          { ID: 813, num: 1 },
          { ID: 812, num: 1 },
        ],
      },
    },
  },
  NewUPDrawHeroes: {
    Settings: {
      UPChance: 500,
      UP_1: [
        { name: '霜与焰', pic: 'poolFrost', type: 'UP_1', upHeroes: ['10112', '10143'] },
        { name: '星落之夜', pic: 'poolStar', type: 'UP_1', upHeroes: ['10302', '10401'] },
        { name: '审判日', pic: 'poolJudge', type: 'UP_1', upHeroes: ['10233', '10251'] },
      ],
      UP_2: [
        { name: '大地回响', pic: 'poolEarth', type: 'UP_2', upHeroes: ['10643', '10802'] },
        { name: '虫巢与炉火', pic: 'poolHive', type: 'UP_2', upHeroes: ['10842', '10851'] },
        { name: '醉卧机关城', pic: 'poolEngine', type: 'UP_2', upHeroes: ['10702', '10743'] },
      ],
    },
  },
  UPDrawHeroes: { Settings: { nor: { name: '酒馆招募', pic: 'poolInn', bg: 'table', type: 'comond' } } },

  HeroRandAttri: {
    Settings: {
      costGold: 2000,
      rebackCostSingle: 10000,
      rebackCostTotal: 50000,
      singleAttri: washes(9301),
      allAttris: washes(9306),
    },
  },
  FetchHeroTalent: {
    Settings: {
      fetchCost: { N: 1000, R: 3000, SR: 10000, SSR: 40000, UR: 100000, T: 100000 },
      fetchUse: { N: 9311, R: 9312, SR: 9313, SSR: 9316, UR: 9317, T: 9317, all: 9314 },
    },
  },
  GiveHeroTalent: {
    Settings: {
      rebackTalent: forTalents([10, 20, 50, 150, 300, 300], (cost) => ({ base: cost, add: cost / 10 })),
      favorableReback: 0.5,
      favorableRebackTime: days(1, 7),
    },
  },
  HeroRollback: {
    Settings: {
      rollbackMark: 75,
      rollbackTime: wholeMonth,
      heroRollbackPlayer: ['10112', '10242', '10341'],
      talentrollback: [1354, 1355, 1424, 1425],
      permutationMark: 50,
      permutationValue: forTalents([20, 50, 150, 500, 1000, 1000], (cost) => cost),
      replaceFavorable: 0.8,
      replaceFavorableTime: days(1, 7),
    },
  },
  CaptainSellHero: { Settings: { exRate: { 9119: 40, 9120: 0.2, 9902: 0.1, 9903: 30 } } },
};

/** Five scrolls or tomes from an id on; each gives three grades, better ones better grades. */
function washes(first: number): HeroSettings['HeroRandAttri']['Settings']['singleAttri'] {
  const grades = ['D', 'C', 'B', 'A', 'S', 'SS', 'SSS'];
  const odds = [6000, 3000, 1000];
  return Object.fromEntries(
    qualities.map((_, index) => [
      first + index,
      Object.fromEntries(odds.map((odd, step) => [grades[index + step], odd])),
    ]),
  );
}

function forTalents<T>(costs: number[], of: (cost: number) => T): Record<TalentQuality, T> {
  return { ...byQuality((_, index) => of(costs[index])), T: of(costs[5]) };
}

export default table('HeroSettings', settings);
