import { table } from '../../src/core/tables';
import snowDungeon from './snowDungeon';
import storyChapter from './storyChapter';
import { veinPasses } from './Vein';

const chapters = Object.keys(storyChapter).length;

/** Flowers by layer, with how likely each is; the rarer ones grow higher up. */
const flowers = [9311, 9312, 9313, 9316, 9317, 9314];
const snowAward = (layer: number) =>
  Object.fromEntries(
    flowers
      .slice(0, 2 + Math.floor(layer / 3))
      .map((flower, rarity) => [flower, Math.round(1000 / 3 ** rarity) + 20 * layer]),
  );

export default table('dungeonSettings', {
  storyDungeon: {
    Settings: {
      cpCoe: 1.04,
      bossCoe: 1.2,
      costDiamond: [0, 20, 40, 80, 160],
      heroSpaceLimit: Array.from({ length: chapters }, (_, index) => 100 + 5 * index),
      maxchapter: chapters,
    },
  },
  treeDungeon: {
    Settings: {
      starLevel: [60, 90, 120],
      awardPoint: [3, 9, 18, 30, 45, 60],
      // Whoever has all stars is at the tier before the last.
      awards: [2, 4, 6, 8, 12, 12].map((count) => ({ 9111: count, 9112: count, 9113: count })),
      costVigours: 20,
      dailyTime: 10,
    },
  },
  goldVein: {
    Settings: { pass: veinPasses, layerGet: 3000, weekMax: 0, costPower: [2, 2, 3, 3, 4, 4, 5, 5, 6, 6] },
  },
  diamondVein: { Settings: { pass: veinPasses, layerGet: 5, weekMax: 300 } },
  snowDungeon: {
    Settings: {
      costVigour: snowDungeon.map((_, layer) => 10 + 2 * Math.floor(layer / 3)),
      dailyChallengeTimes: 5,
      layerAward: snowDungeon.map((_, layer) => snowAward(layer)),
    },
  },
  talentProbDes: {
    Settings: {
      prop: [0, 1, 60, 200, 500],
      des: ['无', '极低', '较低', '一般', '较高'],
      color: ['#ffffff', '#e93d30', '#df57f7', '#68d2e2', '#8ae85a'],
    },
  },
});
