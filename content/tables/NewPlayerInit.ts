import type { PlacedHero, UnlockRow } from '../../src/core/store/rows';
import { table } from '../../src/core/tables';
import { given } from '../givenHero';
import Maps from './Maps';

const placed = (id: number, x: number, y: number, talents?: number[]): PlacedHero => ({
  ...given(id, 0, 1, 100, talents),
  x,
  y,
});

/** A feature opens with one gate; its button shows from another gate on. */
function unlock([map, gate]: [number, number], [shownMap, shownGate]: [number, number]): UnlockRow {
  const { Name, map: area } = Maps[map];
  return [map, gate, shownMap, shownGate, `通过${Name}第${gate}关后开启`, '', area];
}

export default table('NewPlayerInit', {
  chapterUnlock: {
    Settings: {
      onHook: unlock([5010, 3], [5010, 1]),
      recruit: unlock([5010, 5], [5010, 1]),
      shop: unlock([5010, 8], [5010, 3]),
      empireSell: unlock([5020, 2], [5010, 8]),
      talent: unlock([5020, 5], [5010, 8]),
      alchemy: unlock([5020, 8], [5020, 1]),
      washAttribute: unlock([5030, 3], [5020, 5]),
      tower: unlock([5030, 6], [5020, 10]),
      story: unlock([5030, 12], [5030, 1]),
      forge: unlock([5040, 4], [5030, 6]),
      arena: unlock([5040, 8], [5030, 12]),
      vein: unlock([5040, 12], [5040, 1]),
      snow: unlock([5040, 18], [5040, 4]),
      tree: unlock([5051, 6], [5040, 12]),
      loop: unlock([5052, 12], [5040, 24]),
    },
  },
  battleSpeed: {
    Settings: {
      5010: [2, '在鹅毛镇最后一关取得一颗星后可使用2倍速'],
      5030: [3, '在低语森林最后一关取得一颗星后可使用3倍速'],
    },
  },
  initOriTroop: {
    Settings: {
      human: [
        placed(10202, 7, 7, [10]),
        placed(10601, 4, 7),
        placed(10301, 10, 7),
        placed(10103, 5, 3),
        placed(10201, 9, 3),
      ],
      elf: [
        placed(11003, 7, 7, [11]),
        placed(10132, 3, 3),
        placed(10303, 6, 3),
        placed(10602, 9, 3),
        placed(10622, 12, 3),
      ],
      wild: [
        placed(10821, 6, 6, [12]),
        placed(10814, 10, 7),
        placed(10403, 4, 3),
        placed(10732, 7, 3),
        placed(10722, 10, 3),
      ],
      goblin: [
        placed(10342, 7, 3, [13]),
        placed(10903, 5, 7),
        placed(10903, 9, 7),
        placed(10322, 7, 5),
        placed(10321, 4, 3),
        placed(11141, 10, 3),
      ],
    },
  },
  initHeroes: { Settings: { heroes: [placed(10632, 7, 6), placed(10102, 7, 2)] } },
  initExploreHeroes: {
    Settings: {
      swordsman: placed(10101, 4, 6),
      archer: placed(10132, 4, 2),
      mage: placed(10723, 10, 2),
      raven: placed(10403, 10, 4),
      wolf: placed(10831, 10, 6),
    },
  },
  initUserName: { Settings: { resetNameCost: [0, 100, 200, 500] } },
  sevenDayRewards: {
    Settings: {
      rewards: [
        { type: 'prop', ID: 9902, num: 100 },
        { type: 'prop', ID: 9903, num: 20000 },
        { type: 'hero', ID: 'signIn2', num: 1 },
        { type: 'prop', ID: 9214, num: 2 },
        { type: 'prop', ID: 9315, num: 5 },
        { type: 'prop', ID: 9902, num: 300 },
        { type: 'hero', ID: 'signIn7', num: 1 },
      ],
    },
  },
  signIn2: { Settings: given(10121, 0, 10, 105, [1012, 1112]) },
  signIn7: { Settings: given(10301, 1, 20, 115, [1013, 1113, 1012]) },
  inviteCodeRewards: {
    Settings: {
      inviteRewards: Array.from({ length: 20 }, (_, step) => ({
        9902: 50 + 10 * step,
        ...(step % 5 === 4 ? { 9214: 1 + Math.floor(step / 5) } : {}),
      })),
      guestRewards: { 9902: 100, 9214: 1 },
    },
  },
  TeamNotice: {
    Settings: {
      1: { 0: '通过主线关卡可增加队伍人口', 60: '通过主线关卡可增加队伍人口', 100: '队伍人口已足够容纳大型英雄' },
      2: { 0: '体型越大的英雄占用的人口越多', 80: '试试让大型英雄站在前排' },
      3: { 0: '同族的英雄并肩作战会产生羁绊', 70: '人口充裕时可同时凑齐两种羁绊' },
    },
  },
});
