/** Whom a player meets in rankings, and fights in the arena: a hundred people who were there before him. */
import { cfgMgr } from '../src/core/cfgMgr';
import type { UsedHero, UserInfo } from '../src/core/store/playerData';
import type { StoryRank } from '../src/net/routes/runs';
import { heroIndex } from './bags';
import type { Player } from './player';

/** The first of them also play the story. */
export const names = [
  ...['灯塔看守人', '半瓶墨水', '第七只乌鸦', '白桦书记官', '不睡觉的猫', '桥下的哲学家', '旧靴子', '风车修理工'],
  ...['蓝莓酱大盗', '借书不还', '渡口老板娘', '会打呼的石头', '三月的雪', '面包师的女儿', '迷路的信鸽', '铁匠铺学徒'],
  ...['月亮欠我钱', '黄铜望远镜', '沉默的小号', '萝卜骑士', '雨天卖伞', '图书馆的幽灵', '纸船船长', '最后一块奶酪'],
  ...['钟楼守夜人', '爱唱歌的蘑菇', '迟到的邮差', '没有名字的马', '河湾渔夫', '初来乍到', '云上不打烊', '阿滚的师父'],
  ...['芦苇里的风', '打盹的将军', '两只左手套', '瓶中信', '独木桥', '酸葡萄园主', '稻草人先生', '烤栗子摊'],
  ...['北坡的羊', '第十三把椅子', '扫帚骑手', '铜纽扣', '老磨坊', '夜里的面包', '慢吞吞伯爵', '一盏油灯'],
  ...['偷懒的园丁', '石桥下的鱼', '红围巾', '算错账的人', '吹笛子的熊', '空鸟笼', '远房表哥', '下雨就回家'],
  ...['会飞的扫把', '樱桃核', '打补丁的帆', '半个月亮', '丢了剑的骑士', '胡椒商人', '猫头鹰先生', '木腿水手'],
  ...['守林人', '羽毛与墨', '南瓜马车', '最后一班船', '冬天的蚂蚁', '井底望天', '三寸铁钉', '不吃鱼的鹭'],
  ...['城墙上的草', '咸鱼翻身记', '一封没寄的信', '铃兰谷主', '黑麦酒', '赶鹅的小孩', '倒着走的人', '锅盖当盾牌'],
  ...['雪地里的脚印', '大钟没响', '画地图的人', '陶罐修补匠', '迷路专家', '茶凉了', '第一次来', '路过看看'],
  ...['新来的学徒', '剑还没开刃', '我只是观众', '走错门了', '借来的盾牌', '午睡到傍晚', '鞋带又松了', '帽子太大'],
  ...['数星星的狗', '糖霜城堡', '邻居家的龙', '别问我路'],
];
/** Gates that the first has won, and what is left of them from one place to the next */
const MOST = 186;
const PACE = 0.87;
const HEROES = 5;
const STORYTELLERS = 30;

/** How another player is known: each of these people always wears the same face and frame. */
export function meetStranger(number: number): Pick<UserInfo, 'name' | 'avatar' | 'avatarFrame'> {
  const { avatar, avatarFrame } = cfgMgr.getData('ShopSettings').AvatarInfo.Settings;
  return {
    name: names[number],
    avatar: String(avatar.common[number % avatar.common.length]),
    avatarFrame: String(avatarFrame.special[number % avatarFrame.special.length]),
  };
}

/** Those in the story ranking, from the first place. */
function storytellers(): StoryRank[] {
  const heroes = Object.keys(cfgMgr.getData('Heroes'));
  return Array.from({ length: STORYTELLERS }, (_, place) => {
    const gates = Math.ceil(MOST * PACE ** place);
    const chapter = Math.floor(gates / 10) + 1;
    return {
      userInfo: meetStranger(place),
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
