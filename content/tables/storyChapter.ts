import type { StoryChapterRow } from '../../src/battle/gateRows';
import { table } from '../../src/core/tables';
import { toChineseNumber } from '../../src/core/tools/text';
import { given } from '../givenHero';
import { heroes } from '../heroes';

/** Names of the chapters, where they are set, and who comes out of the book when they are read for the first time. */
const chapters: [name: string, floor: string, hero?: string][] = [
  ['第一行字', 'grass'],
  ['不请自来的旁白', 'grass'],
  ['会说话的井', 'forest', '净泉祭司艾莉亚'],
  ['三个谎与一匹马', 'grass'],
  ['渡口的账本', 'swamp'],
  ['没有影子的正午', 'desert'],
  ['女巫的学徒期', 'forest', '急咏者菲菲'],
  ['空信封', 'stone'],
  ['第九位客人', 'stone'],
  ['海在敲门', 'shore', '迷雾之灵'],
  ['倒着写的地图', 'cave'],
  ['龙的睡前故事', 'lava', '炉心火龙'],
  ['雪中的标点', 'snow'],
  ['借来的名字', 'waste'],
  ['被划掉的国王', 'stone', '梦魇'],
  ['虫子吃剩的半页', 'cave'],
  ['作者的朋友们', 'forest'],
  ['火漆与灰', 'lava'],
  ['最后一滴墨', 'waste'],
  ['羽毛笔', 'snow', '镜中魔影'],
];

const POWER = 4000;
const GROWTH = 1.43;
const GATES = 10;

/** Each chapter has a topic and a buff of its own. */
function row([name, Floor, hero]: (typeof chapters)[number], index: number): StoryChapterRow {
  const chapter = index + 1;
  return {
    Chapter: `第${toChineseNumber(chapter)}章`,
    name,
    Icon: `storyChapter${chapter}`,
    Floor,
    BasicG: Math.round(POWER * GROWTH ** index),
    limit: { level: 12 + 3 * chapter, star: Math.floor(chapter / 4), runeLimit: Math.min(100, 10 + 5 * chapter) },
    topic: { topicID: `st${chapter}`, buff: `s${String(chapter).padStart(3, '0')}` },
    passGateRewards: Array.from({ length: GATES }, (_, gate) => ({
      9119: (100 + 10 * gate) * chapter,
      9903: (300 + 30 * gate) * chapter,
    })),
    passRewards: {
      props: { 9902: 50 + 10 * chapter, 9121: chapter },
      heroes: hero ? [{ data: given(idOf(hero), Math.floor(chapter / 7), chapter, 105) }] : [],
    },
  };
}

const idOf = (name: string): string => Object.keys(heroes).find((id) => heroes[id]!.name === name)!;

export default table(
  'storyChapter',
  Object.fromEntries(chapters.map((chapter, index) => [index + 1, row(chapter, index)])),
);
