import { qualities } from '../../src/core/models/heroRows';
import { table } from '../../src/core/tables';

export default table('IdleSetting', {
  ReserveHero: { Settings: { num: 5 } },
  CatchHero: {
    Settings: {
      catchAim: {
        11: { cost: 1 },
        12: { cost: 2 },
        13: { cost: 5 },
        14: { cost: 10 },
        21: { cost: 3 },
        22: { cost: 5 },
        23: { cost: 10 },
        24: { cost: 20 },
        31: { cost: 10 },
        32: { cost: 15 },
        33: { cost: 25 },
        34: { cost: 40 },
      },
      catchSells: [0, 10, 30, 60, 120],
    },
  },
  NewIdleCatchHero: {
    Settings: {
      totalProb: 10000,
      onLineHeroQuality: {
        1: { prob: [6500, 2800, 650, 50], quality: ['N', 'R', 'SR', 'SSR'] },
        2: { prob: [4000, 3700, 2000, 300], quality: ['N', 'R', 'SR', 'SSR'] },
      },
      idleHeroType: {
        1: {
          prob: [2500, 3800, 2300, 1000, 330, 60, 10],
          TalentNumProbs: [5000, 3500, 1200, 300],
          QualityProb: [6500, 2500, 800, 180, 20],
          QualityName: qualities,
        },
        2: {
          prob: [1000, 2600, 3000, 2200, 900, 240, 60],
          TalentNumProbs: [2000, 3500, 2700, 1300, 400, 100],
          QualityProb: [4000, 3200, 1900, 750, 150],
          QualityName: qualities,
        },
      },
      outLineHeroCurrency: {
        N: [1000, 9000],
        R: [3000, 7000],
        SR: [7000, 3000],
        SSR: [9500, 500],
        currencyType: [9902, 9903],
      },
    },
  },
  IdleBaseDrop: {
    Settings: {
      idleExp: { base: 55, teamPower: 1, mainProgress: 0.02, mirrorProgress: 4 },
      idleGold: { base: 35, teamPower: 0.5, mainProgress: 0.01 },
      idleCommond: { base: 0.05, mirrorProgress: 0.002 },
      idleSpecial: { base: 0.08, teamPower: 0.02, mirrorProgress: 0.002 },
    },
  },
});
