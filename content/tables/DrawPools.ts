import { table } from '../../src/core/tables';
import { contentOf } from '../gifts';

/** Surprises: each weight belongs to the thing at the same place. */
export default table('DrawPools', {
  1: {
    Name: '年兽的口袋',
    Icon: 'yearPocket',
    Intro: '它一年才下山一次，口袋里什么都有。',
    Probs: [20, 40, 40],
    Contents: contentOf({ 艾丽卡的介绍信: 2, 钻石: 200, 星辉石: 5 }),
  },
  2: {
    Name: '不死鸟的巢',
    Icon: 'yearNest',
    Intro: '枝头最高处的巢。里面的住户每年都说这是最后一年。',
    Probs: [10, 30, 60],
    Contents: contentOf({ 不死鸟: 1, SSR级英雄灵魂: 1, 星辉石: 10 }),
  },
});
