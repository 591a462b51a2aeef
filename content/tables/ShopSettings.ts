/*
 * Gathers the settings of the shop and its neighbours: exchange rates, refresh costs, avatars and
 * the keeper's lines. The lists of runes and talents are derived from the rune and hero tables, so
 * a rune set or common talent added there turns up here without an edit.
 */
import { type Quality, qualities } from '../../src/core/models/heroRows';
import { table } from '../../src/core/tables';
import { evenly } from '../weights';
import HeroSettings from './HeroSettings';
import Runes from './Runes';

const commonTalents = HeroSettings.HeroTalents.Settings;

/**
 * Pairs each common talent of the quality with the weight at the same index. The ids become object
 * keys, so a talent listed twice would keep just its last weight and the weights would no longer
 * be even.
 */
function melted(quality: Quality): Record<number, number> {
  const talents = commonTalents[quality];
  const weights = evenly(talents.length);
  return Object.fromEntries(talents.map((id, index) => [id, weights[index]]));
}

/**
 * `talentJZMix` covers R to UR, while `talent2Flower` takes the talents of every entry in
 * `qualities`. In `Diamond2Gold` the two lists are read against each other by position, 10
 * diamonds for 10000 gold at first and 100 for 50000 at the end, so they must keep the same
 * length. The refresh `costs` mix numbers with 'AD', so code that adds or compares them has to
 * handle the string.
 */
export default table('ShopSettings', {
  Runes: { Settings: { runeIDs: Object.values(Runes).map(({ GSID }) => GSID) } },
  Alchemy: {
    Settings: { talentJZMix: { R: melted('R'), SR: melted('SR'), SSR: melted('SSR'), UR: melted('UR') } },
  },
  talent2Flower: {
    Settings: { talent: qualities.flatMap((quality) => commonTalents[quality]) },
  },
  AvatarInfo: {
    Settings: {
      avatar: { default: 10101, common: [10101, 10103, 10121, 10132, 10201, 10301, 10601, 10701, 10722, 10921] },
      avatarFrame: { default: 1, special: [1, 2, 3, 4, 5] },
    },
  },
  Diamond2Gold: {
    Settings: {
      dailyReSetTime: 0,
      costDiamond: [10, 20, 20, 40, 40, 60, 80, 100],
      gainGold: [10000, 15000, 15000, 25000, 25000, 35000, 45000, 50000],
    },
  },
  DrawRefreshDrops: {
    Settings: { costs: [0, 'AD', 50, 50, 80, 80, 120, 120, 200], currency: 9902, dailyResetTime: 9, overCost: 300 },
  },
  StoreRefresh: { Settings: { costs: [10, 20, 30, 50, 80], overCost: 100 } },
  WatchAdAwards: { Settings: { awards: [20, 20, 30, 30, 50], addDiamond: 1, maxAddDiamond: 50 } },
  ShopWords: {
    Settings: {
      shopStore: [
        '随便看看！摸坏了也要买！',
        '今天的货比昨天好，昨天的货比今天便宜。',
        '别问哪来的，问就是祖传的。',
        '这件？这件只剩最后十件了！',
      ],
      buyGoods: ['好眼光！我刚才还舍不得卖呢。', '钱货两清，概不退换，下次再来！', '嘿嘿，又一位满意的客人。'],
      drawcard: ['翻一张！反正亏的又不是我。', '一等奖还在里面，我亲手放的。', '手气不好？那是还没翻够。'],
      drawcardbay: ['哎呀！这张我本来想留给自己的！', '恭喜恭喜，再来一张？', '看，我说过不骗人吧。'],
      captain: [
        '我的船上正缺人手，工钱好说。',
        '放心，他们会看到大海的。',
        '舍不得？那就多看两眼再签字。',
        '我从不问他们的过去，他们也不问我的航线。',
      ],
    },
  },
});
