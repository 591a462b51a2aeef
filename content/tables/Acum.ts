import { table } from '../../src/core/tables';
import { contentOf, type Gift } from '../gifts';

const marks: [point: number, gift: Gift][] = [
  [100, { 艾丽卡的介绍信: 1, 金币: 20000 }],
  [300, { 艾丽卡的介绍信: 3, 星辉石: 5 }],
  [600, { 掌旗官薇拉: 1, 突破石: 50 }],
  [1000, { 随机四星符文: 2, 星辉石: 10 }],
  [1500, { 醉拳熊猫阿滚: 1, 知识种子: 50000 }],
  [2200, { 单属性洗练卷轴·圣: 2, 艾丽卡的介绍信: 5 }],
  [3000, { 随机五星符文: 1, SSR级英雄灵魂: 1 }],
  [4000, { 赤雪荆花: 3, 星辉石: 30 }],
  [5500, { 不死鸟: 1, 艾丽卡的介绍信: 10 }],
  [7500, { UR级英雄灵魂: 2, 暗雪荆花: 1, 全属性洗练书卷·圣: 2 }],
];

export default table(
  'Acum',
  marks.map(([point, gift]) => ({ point, Contents: contentOf(gift) })),
);
