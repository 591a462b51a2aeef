import { table } from '../../src/core/tables';
import Heroes from './Heroes';
import HeroSettings from './HeroSettings';
import Runes from './Runes';
import Talents from './Talents';

const heroes = Object.values(Heroes);
const qualities = [...new Set(heroes.map(({ Quality }) => Quality))];

/** Without the digit that tells their grade; those of leaders have one grade. */
const families = [...new Set(Object.values(Talents).map(({ GSID }) => (GSID < 100 ? GSID : Math.floor(GSID / 10))))];
const special = Object.values(HeroSettings.SpecialTalents.Settings).map(({ quality: [talent] }) =>
  Math.floor(talent / 10),
);

/** What each find pays, and each milestone. A whole quality of heroes pays ten times as much as one of them. */
export const diamonds = { hero: { N: 5, R: 10, SR: 20, SSR: 50, UR: 100 }, runeSet: 50, talent: 5, milestone: 100 };

/** What the handbook lists, and the tips of the login scene. */
export default table('HandbookSettings', {
  HeroHandbook: {
    Settings: {
      Qualities: Object.fromEntries(
        qualities.map((quality) => [
          quality,
          heroes.filter(({ Quality }) => Quality === quality).map(({ GSID }) => GSID),
        ]),
      ),
    },
  },
  RuneHandbook: {
    Settings: { Runes: Object.values(Runes).map(({ GSID }) => GSID), PointArray: [4, 12, 24, 36, 48] },
  },
  TalentHandbook: { Settings: { PointArray: [10, 30, 60, 100, 150] } },
  TalentsShow: {
    Settings: {
      Talents: families.filter((family) => family > 99 && !special.includes(family)),
      Specail: special,
      LeaderTalents: families.filter((family) => family < 99),
    },
  },
  Tips: {
    Settings: {
      Content: [
        '前排的英雄先挨打：把护卫放在最前面。',
        '同一羁绊的英雄一起上阵，会获得额外的力量。',
        '队长天赋影响整支队伍，换一位队长也许就能过关。',
        '打不过的关卡，先给主力英雄升级，再看看符文。',
        '符文凑齐两件或四件同套，效果才会显现。',
        '离开游戏时，探索队伍仍会继续前进，记得回来领取奖励。',
        '敌人的首领倒下之前，别让治疗者离得太远。',
        '能量满了就会施放能量技能，能量回复越高，满得越快。',
        '势力的好感越高，他们送来的信里礼物就越多。',
        '沼泽里的鹅毛笔，写下的都是真事。',
      ],
    },
  },
});
