/*
 * Holds the numbers that govern runes: their main and extra attributes, the experience they need,
 * how they are made, and the costs, gates and stories of the rune dungeon. Most lists run by star,
 * with one star at index 0. The main values are written once and shared by all four positions, and
 * the experience curves are computed by `strength` while the settings object is being built. The
 * gate table takes its ids from `towerGates` here.
 */
import type { MainValue, RuneAttri, RuneSettings } from '../../src/core/models/runeRows';
import { table } from '../../src/core/tables';

/** Main values by star: at the start, and gained with each level. */
const main: Record<RuneAttri, MainValue> = {
  HP: { ori: [40, 80, 160, 280, 450], add: [8, 16, 32, 56, 90] },
  PATT: { ori: [4, 8, 16, 28, 45], add: [1, 2, 3, 6, 9] },
  MATT: { ori: [4, 8, 16, 28, 45], add: [1, 2, 3, 6, 9] },
  PDEF: { ori: [10, 16, 24, 36, 50], add: [1, 2, 3, 4, 6] },
  MDEF: { ori: [10, 16, 24, 36, 50], add: [1, 2, 3, 4, 6] },
  SPD: { ori: [5, 8, 12, 18, 25], add: [1, 1, 1, 2, 2] },
  LUCK: { ori: [5, 8, 12, 18, 25], add: [1, 1, 1, 2, 2] },
  pCTR: { ori: [10, 16, 24, 36, 50], add: [1, 2, 2, 3, 4] },
  pCTD: { ori: [30, 50, 75, 110, 150], add: [3, 5, 7, 10, 14] },
};

/**
 * In `mainAttriRand` and `oriExtraNum` the weights of each entry add up to 10000, as 2000 + 4000 +
 * 4000 do for position 1; keep that sum when changing one. `createRuneProb` uses shares of one
 * instead, and its rows add up to 0.3, 0.4 and 0.5. Spreading `main` copies references, so the
 * four positions hold the same value objects and a change to one at run time would show in all.
 * `towerGates` comes out as 101 to 105, then 201 to 205, up to 505.
 */
const settings: RuneSettings = {
  runePos: {
    Settings: {
      1: { mainAttriRand: { HP: 2000, PATT: 4000, MATT: 4000 }, ...main },
      2: { mainAttriRand: { HP: 5000, PDEF: 2500, MDEF: 2500 }, ...main },
      3: { mainAttriRand: { SPD: 3000, LUCK: 3000, PDEF: 2000, MDEF: 2000 }, ...main },
      4: { mainAttriRand: { pCTR: 2500, pCTD: 2500, HP: 2000, PATT: 1500, MATT: 1500 }, ...main },
    },
  },
  oriExtraNum: {
    Settings: {
      1: [8000, 2000],
      2: [5000, 4000, 1000],
      3: [2000, 5000, 2500, 500],
      4: [500, 3000, 4500, 2000],
      5: [100, 1400, 4500, 4000],
    },
  },
  posExtraAttris: {
    Settings: {
      1: { attriKey: ['HP', 'PATT', 'MATT', 'SPD', 'LUCK', 'pCTR', 'pCTD'] },
      2: { attriKey: ['HP', 'PDEF', 'MDEF', 'SPD', 'LUCK'] },
      3: { attriKey: ['HP', 'PATT', 'MATT', 'PDEF', 'MDEF', 'SPD', 'LUCK'] },
      4: { attriKey: ['HP', 'PATT', 'MATT', 'PDEF', 'MDEF', 'pCTR', 'pCTD'] },
    },
  },
  extraAttriValue: {
    Settings: {
      HP: [30, 55, 100, 170, 260],
      PATT: [3, 6, 10, 17, 26],
      MATT: [3, 6, 10, 17, 26],
      PDEF: [4, 7, 11, 16, 24],
      MDEF: [4, 7, 11, 16, 24],
      SPD: [2, 3, 5, 8, 12],
      LUCK: [2, 3, 5, 8, 12],
      pCTR: [4, 7, 11, 16, 24],
      pCTD: [10, 18, 28, 42, 60],
    },
  },
  addExtra: { Settings: { addExtraLevel: [0, 3, 6, 9, 12, 15] } },
  runeStrength: {
    Settings: { 1: strength(10), 2: strength(25), 3: strength(60), 4: strength(140), 5: strength(300) },
  },
  runeStarExp: {
    Settings: { 1: 20, 2: 60, 3: 180, 4: 540, 5: 1600, disRateEXP: 0.8, expCostGoldRate: 5 },
  },
  MakeRune: {
    Settings: {
      createRuneProb: {
        9124: { N: 0.2, R: 0.08, SR: 0.02, SSR: 0, UR: 0 },
        9125: { N: 0.05, R: 0.2, SR: 0.12, SSR: 0.03, UR: 0 },
        9126: { N: 0, R: 0.05, SR: 0.25, SSR: 0.15, UR: 0.05 },
      },
      maxNum: 10,
    },
  },
  RuneDungeon: {
    Settings: {
      baseCost: 10,
      vigourCosts: [10, 20, 30, 60],
      layerMission: 5,
      refreshCost: { 9902: 20 },
      towerGates: [1, 2, 3, 4, 5].map((layer) => [1, 2, 3, 4, 5].map((room) => layer * 100 + room)),
    },
  },
  RuneDungeonStory: {
    Settings: {
      stories: [
        '第一层的石门上刻着一行字：把灯留下。没有人照做，灯也没有人还。',
        '第二层的墙壁是温热的。向导说那是地火，然后加快了脚步。',
        '第三层到处是抄写符文的案台，墨还没有干。',
        '第四层没有回声。你说出口的话，会在回去的路上听见。',
        '第五层的门都通向制符人的工坊。他抬起头，问现在是哪一年。',
      ],
    },
  },
};

/** Experience from each of the fifteen levels to the next. */
function strength(first: number): number[] {
  // The first step costs exactly `first`, since the factor is 1 at level 0. For `first` = 10 the
  // next costs 10 * 1.35 ** 1.6, rounded to 16, and the fifteenth 10 * 5.9 ** 1.6, rounded to 171.
  // This has to stay a function declaration: `settings` calls it further up, where a const would
  // not be initialised yet.
  return Array.from({ length: 15 }, (_, level) => Math.round(first * (1 + 0.35 * level) ** 1.6));
}

export default table('RuneSettings', settings);
