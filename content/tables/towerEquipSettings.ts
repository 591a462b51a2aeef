import type { DrawPoolElement } from '../../src/activities/activityRows';
import { table } from '../../src/core/tables';
import { contentOf, type Gift } from '../gifts';

/** How often each thing lies in the pool, and how likely each of them is, in ten-thousandths */
const pool: [count: number, odds: number, gift: Gift][] = [
  [1, 40, { 雷罚魔女莫甘: 1 }],
  [1, 60, { 引雷之针: 1 }],
  [1, 100, { 雷光装备箱: 1 }],
  [2, 100, { SSR级英雄灵魂: 1 }],
  [2, 200, { 钻石: 300 }],
  [2, 200, { 艾丽卡的介绍信: 5 }],
  [2, 200, { 符文匣: 1 }],
  [3, 250, { 星辉石: 10 }],
  [3, 250, { 金雪荆花: 1 }],
  [4, 350, { 炽热矿晶: 10 }],
  [4, 450, { 粗糙符文碎片: 20 }],
  [5, 740, { 金币: 50000 }],
];

const elements = pool.flatMap(([count, odds, gift]) =>
  Array.from({ length: count }, () => ({ odds, element: contentOf(gift)[0] as DrawPoolElement })),
);

export default table('towerEquipSettings', {
  drawPoolElements: { Settings: Object.fromEntries(elements.map(({ element }, i) => [i + 1, element])) },
  drawPoolProbs: { Settings: Object.fromEntries(elements.map(({ odds }, i) => [i + 1, odds])) },
  drawPoolSettings: {
    Settings: {
      drawCostPropID: { 9901: 60, 9933: 1 },
      drawPoolGain: { type: 'prop', ID: 9934, num: 10 },
      refreshDrawPoolCost: 100,
    },
  },
});
