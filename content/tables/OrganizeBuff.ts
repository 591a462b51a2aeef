import type { FactionBuffRow, FactionBuffValue } from '../../src/core/store/rows';
import { table } from '../../src/core/tables';

/** What each level gives, from level 1 on. */
const levels = (values: FactionBuffValue[]): FactionBuffRow['Values'] =>
  Object.fromEntries(values.map((value, index) => [index + 1, value]));

/** More of a prop from exploration */
const finds = (propID1: number, ...shares: number[]) => levels(shares.map((prob1) => ({ up: 1, propID1, prob1 })));

const discounts = (...shares: number[]) => levels(shares.map((prob1) => ({ up: -1, prob1 })));

export default table('OrganizeBuff', {
  OB102: {
    Organize: 'goblinTribe',
    Icon: 'OB102',
    Intro: '哥布林老板认得你的脸，换货时不再斤斤计较。',
    Describe: '每日前value1次刷新商店不提高刷新费用。',
    Values: levels([1, 2, 3].map((value1) => ({ up: 1, value1 }))),
  },
  OB104: {
    Organize: 'theocracy',
    Icon: 'OB104',
    Intro: '教会为你写了推荐信，受雇的英雄愿意少收一些。',
    Describe: '雇佣英雄的价格降低prob1。',
    Values: discounts(0.05, 0.08, 0.12),
  },
  OB114: {
    Organize: 'subhuman',
    Icon: 'OB114',
    Intro: '兽人工匠把你当成自家人，打磨符文只收材料钱。',
    Describe: '强化符文花费的金币降低prob1。',
    Values: discounts(0.05, 0.1, 0.15),
  },
  OB117: {
    Organize: 'adventurers',
    Icon: 'OB117',
    Intro: '工会把好苗子的名单先给你过目。',
    Describe: '酒馆里更容易遇见高品级的英雄。',
    Values: levels([
      { up: 1, qArray: { SR: 0.1, SSR: 0.1 } },
      { up: 1, qArray: { SR: 0.2, SSR: 0.2 } },
      { up: 1, qArray: { SR: 0.3, SSR: 0.3, UR: 0.2 } },
    ]),
  },
  OB120: {
    Organize: 'theocracy',
    Icon: 'OB120',
    Intro: '圣城的祝福令旅人自愿追随你。',
    Describe: '雇佣英雄的价格降低prob1。',
    Values: discounts(0.15, 0.18, 0.22),
  },
  OB126: {
    Organize: 'goblinTribe',
    Icon: 'OB126',
    Intro: '部落长老发话：替你干活的哥布林不许坐地起价。',
    Describe: '雇佣哥布林的价格降低prob1。',
    Values: discounts(0.2, 0.3, 0.4),
  },
  OB127: {
    Organize: 'adventurers',
    Icon: 'OB127',
    Intro: '你的故事传进了每一间酒馆，慕名而来的人不少。',
    Describe: '酒馆里更容易遇见R级和SR级的英雄。',
    Values: levels([0.1, 0.15, 0.2].map((share) => ({ up: 1, qArray: { R: share, SR: share } }))),
  },
  OB131: {
    Organize: 'elves',
    Icon: 'OB131',
    Intro: '林中的风会替你的队伍指路，路上的见闻也就多了几分。',
    Describe: '探索获得的propID1提高prob1。',
    Values: finds(9119, 0.05, 0.1, 0.15),
  },
  OB132: {
    Organize: 'dwarves',
    Icon: 'OB132',
    Intro: '矮人在地图上替你标出了废弃的矿道，只标了值钱的。',
    Describe: '探索获得的propID1提高prob1。',
    Values: finds(9903, 0.05, 0.1, 0.15),
  },
  OB133: {
    Organize: 'undead',
    Icon: 'OB133',
    Intro: '亡者记得自己把东西埋在哪里，也不再需要它们。',
    Describe: '探索获得的propID1提高prob1。',
    Values: finds(9301, 0.2, 0.4, 0.6),
  },
  OB134: {
    Organize: 'dragons',
    Icon: 'OB134',
    Intro: '龙影掠过之处，强盗纷纷改行，商路也跟着通了。',
    Describe: '探索获得的propID1提高prob1。',
    Values: finds(9903, 0.1, 0.15, 0.2),
  },
  OB135: {
    Organize: 'demons',
    Icon: 'OB135',
    Intro: '小恶魔每晚来给队伍讲鬼故事，没有人敢打瞌睡。',
    Describe: '探索获得的propID1提高prob1。',
    Values: finds(9119, 0.1, 0.15, 0.2),
  },
});
