import { table } from '../../src/core/tables';
import { achievements, grow } from '../achievements';

/** What is reached everywhere else. */
export default table(
  'Achive_adventure',
  achievements({
    idleAreas: ['闲不住的脚', '解锁Aim个探索地区', grow([2, 4, 6, 8, 10], { 9902: 30, 9315: 1 })],
    recruits: ['酒馆常客', '招募英雄Aim次', grow([5, 20, 50, 100, 200, 400, 800], { 9213: 1, 9903: 5000 })],
    heroesMet: ['一面之缘', '结识Aim位不同的英雄', grow([10, 15, 25, 35, 45, 55, 65, 72], { 9902: 30, 9213: 1 })],
    runesMet: [
      '符文收藏家',
      '收集Aim枚不同的符文',
      {
        // The number of a rune is the seed that it comes from.
        4: { 821: 1104, 9124: 10 },
        12: { 822: 1112, 9124: 20 },
        24: { 823: 1124, 9125: 10 },
        36: { 824: 1136, 9125: 20 },
        48: { 825: 1148, 9126: 10 },
      },
    ],
    talentsMet: ['识才之眼', '见识Aim种不同的天赋', grow([5, 15, 30, 60, 100, 150], { 831: 1, 9301: 2 })],
    factionsMet: ['交游广阔', '结识Aim个势力', grow([1, 3, 5, 7, 9], { 9902: 30, 9903: 5000 })],
    storyChapters: ['行纪读者', '在行纪中读到第Aim章', grow([2, 3, 5, 8, 12, 16, 20], { 9902: 40, 9121: 1 })],
    endlessLayers: ['一路向下', '在一次无尽远征中通过Aim关', grow([10, 20, 40, 60, 80, 100], { 9932: 50, 9902: 40 })],
    arenaPoints: ['竞技新星', '竞技场积分达到Aim', grow([1200, 1500, 1800, 2100, 2400], { 9319: 1, 9902: 50 })],
    guests: ['呼朋引伴', '邀请Aim位好友', grow([1, 3, 5, 10], { 9214: 1, 9902: 50 })],
  }),
);
