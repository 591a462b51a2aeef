/** Whom a player meets in rankings: people who were there before him. */
import { cfgMgr } from '../src/core/cfgMgr';
import type { UsedHero } from '../src/core/store/playerData';
import type { StoryRank } from '../src/net/routes/runs';
import { heroIndex } from './bags';
import type { Player } from './player';

const names = [
  ...['灯塔看守人', '半瓶墨水', '第七只乌鸦', '白桦书记官', '不睡觉的猫', '桥下的哲学家', '旧靴子', '风车修理工'],
  ...['蓝莓酱大盗', '借书不还', '渡口老板娘', '会打呼的石头', '三月的雪', '面包师的女儿', '迷路的信鸽', '铁匠铺学徒'],
  ...['月亮欠我钱', '黄铜望远镜', '沉默的小号', '萝卜骑士', '雨天卖伞', '图书馆的幽灵', '纸船船长', '最后一块奶酪'],
  ...['钟楼守夜人', '爱唱歌的蘑菇', '迟到的邮差', '没有名字的马', '河湾渔夫', '初来乍到'],
];
/** Gates that the first has won, and what is left of them from one place to the next */
const MOST = 186;
const PACE = 0.87;
const HEROES = 5;

/** Those in the story ranking, from the first place. */
function storytellers(): StoryRank[] {
  const heroes = Object.keys(cfgMgr.getData('Heroes'));
  const { avatar, avatarFrame } = cfgMgr.getData('ShopSettings').AvatarInfo.Settings;
  return names.map((name, place) => {
    const gates = Math.ceil(MOST * PACE ** place);
    const chapter = Math.floor(gates / 10) + 1;
    return {
      userInfo: {
        name,
        avatar: String(avatar.common[place % avatar.common.length]),
        avatarFrame: String(avatarFrame.special[place % avatarFrame.special.length]),
      },
      topPass: 100 * chapter + (gates % 10),
      useHeroes: Array.from({ length: HEROES }, (_, i): UsedHero => {
        const id = heroes[(7 * place + 11 * i) % heroes.length]!;
        return [id, Math.min(5, Math.floor(chapter / 3)), Math.min(80, 12 + 4 * chapter), []];
      }),
    };
  });
}

/** The ranking with the player in it, once he has set out. Among equals he comes first. */
export function rankStory({ playerData: { userInfo, storyDungeon }, notes }: Player): StoryRank[] {
  const ranking = storytellers();
  const { topPass } = storyDungeon;
  if (!topPass) return ranking;
  const { name, avatar, avatarFrame } = userInfo!;
  const useHeroes = Object.values(notes.fielded ?? {})
    .sort((a, b) => b.times - a.times)
    .slice(0, HEROES)
    .map(({ hero }) => hero);
  ranking.splice(findPlace(topPass), 0, { userInfo: { name, avatar, avatarFrame }, topPass, useHeroes });
  return ranking;
}

const findPlace = (topPass: number): number => storytellers().filter((other) => other.topPass! > topPass).length;

/** To be called when the player has come farther, or has fought. */
export function noteRank(player: Player): void {
  const { storyDungeon } = player.playerData;
  const ranking = findPlace(storyDungeon.topPass!);
  storyDungeon.myRank = { ranking, useHeroes: rankStory(player)[ranking]!.useHeroes };
}

/** Remembers who was sent into battle, and how he was. */
export function noteFielded({ heroBag, notes }: Player, places: number[]): void {
  notes.fielded ??= {};
  for (const place of places) {
    const { b, t } = heroBag.heroes[place]!;
    const id = String(b[heroIndex.ID]);
    const times = (notes.fielded[id]?.times ?? 0) + 1;
    notes.fielded[id] = { times, hero: [id, b[heroIndex.star], b[heroIndex.level], [...t]] };
  }
}
