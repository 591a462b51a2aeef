/** What people want of the adventurers' union, as they have written it, and whom they ask for. */
import { type Quality, qualities } from '../src/core/models/heroRows';
import type { ConditionRow } from '../src/union/unionRows';
import Tags from './tables/Tags';

type Tag = keyof typeof Tags & string;

export interface Commission {
  grade: 'S' | 'A' | 'B' | 'C' | 'D';
  hours: number;
  name: string;
  intro: string;
  /** What waits at the end of the road: an icon, and its colour there */
  sign: [icon: string, colour: string];
  /** Ids of the conditions */
  asks: number[];
}

/** Every condition that is asked anywhere. Its id tells the test and its numbers, so that posted ones stay what they are. */
export const conditions: Record<number, ConditionRow> = {};

function condition(id: number, Quest: ConditionRow['Quest'], Intro: string): number {
  conditions[id] = { Quest, Intro };
  return id;
}

const star = (num: number, least: number) =>
  condition(1000 + 10 * least + num, { star: least, num }, `${num}名${least}星以上的英雄`);
const quality = (num: number, Quality: Quality) =>
  condition(2000 + 10 * qualities.indexOf(Quality) + num, { Quality, num }, `${num}名${Quality}级英雄`);
const tag = (num: number, tags: Tag) =>
  condition(3000 + 10 * Object.keys(Tags).indexOf(tags) + num, { tags, num }, `${num}名${Tags[tags]!.Name}`);
const level = (num: number, least: number) =>
  condition(4000 + 10 * least + num, { level: least, num }, `${num}名${least}级以上的英雄`);

const letters = (
  grade: Commission['grade'],
  hours: number,
  ...written: [name: string, intro: string, sign: Commission['sign'], ...asks: number[]][]
): Commission[] => written.map(([name, intro, sign, ...asks]) => ({ grade, hours, name, intro, sign, asks }));

/** Errands for anybody, then for those who have been around, and last for legends. The number of each is its place here: new ones go to the end. */
export const commissions: Commission[] = [
  ...letters(
    'D',
    1,
    [
      '替面包师遛鹅',
      '每天两圈，不许抄近路。它认得近路，也认得想抄近路的人。',
      ['goose', '#f4f0e4'],
      level(1, 10),
      tag(1, 'Human'),
      quality(1, 'N'),
    ],
    [
      '叫醒守钟人',
      '钟已经三天没响。守钟人睡得很香，全镇都迟到了。',
      ['ringing-bell', '#f0b848'],
      level(2, 10),
      tag(1, 'Warrior'),
      level(3, 15),
    ],
    [
      '寻找左脚的靴子',
      '右脚那只很想念它。找到时请别惊动靴子里的住户。',
      ['rubber-boot', '#7ac0e8'],
      level(2, 15),
      quality(1, 'R'),
      tag(1, 'Archer'),
    ],
    [
      '陪老船长下棋',
      '只许输，不许输得太明显。棋盘在船上，船在水下。',
      ['chess-pawn', '#e8d8b0'],
      level(1, 15),
      tag(1, 'Magic'),
      quality(2, 'R'),
    ],
    [
      '给井打个招呼',
      '村里的井最近总是先开口。请去一位有礼貌的。',
      ['well', '#b8a898'],
      tag(1, 'Auxiliary'),
      level(2, 15),
      level(3, 20),
    ],
    [
      '数清羊群',
      '前三位数羊人都睡着了。羊说它们也没数清。',
      ['sheep', '#f4f0e4'],
      level(2, 10),
      quality(2, 'N'),
      tag(1, 'Wild'),
    ],
    [
      '送还一把梯子',
      '借了十一年，月亮来催过两次。',
      ['ladder', '#c89860'],
      level(3, 10),
      tag(1, 'Tank'),
      quality(1, 'SR'),
    ],
  ),
  ...letters(
    'C',
    2,
    [
      '清理酒窖的老鼠',
      '它们开了家更好的酒馆，正在抢生意。',
      ['rat', '#b8a8a0'],
      level(3, 15),
      tag(1, 'Assassin'),
      quality(2, 'R'),
    ],
    [
      '护送一车西瓜',
      '山贼不足为惧，可怕的是坡。',
      ['watermelon', '#6fae4a'],
      level(3, 20),
      tag(1, 'Tank'),
      quality(1, 'SR'),
    ],
    [
      '修好风车',
      '风车没坏，是风坏了。请带上会讲道理的人。',
      ['windmill', '#e8d8b0'],
      tag(1, 'Magic'),
      level(3, 20),
      tag(1, 'Dwarves'),
    ],
    [
      '追回会飞的扫帚',
      '它不是被偷的，是离家出走。',
      ['magic-broom', '#d8a060'],
      tag(1, 'Elf'),
      level(2, 25),
      quality(2, 'SR'),
    ],
    [
      '劝桥洞里的巨魔搬家',
      '新桥已经看好了，朝南，两个桥墩。',
      ['troll', '#8fb86a'],
      level(4, 15),
      tag(2, 'Warrior'),
      level(1, 30),
    ],
    [
      '为蘑菇人伴奏',
      '他们一年只唱一次，一次唱一年。',
      ['mushrooms', '#e8745a'],
      tag(2, 'Auxiliary'),
      level(3, 20),
      tag(1, 'Spirit'),
    ],
    [
      '寻找失眠的原因',
      '委托人说每晚都有人在床下叹气。床下的人说原因在床上。',
      ['candle-light', '#ffe9a8'],
      level(2, 25),
      tag(1, 'Human'),
      quality(3, 'R'),
    ],
  ),
  ...letters(
    'B',
    3,
    [
      '给稻草人当保镖',
      '乌鸦雇了律师。稻草人雇了你们。',
      ['scarecrow', '#d8b060'],
      level(3, 25),
      tag(2, 'Archer'),
      quality(2, 'SR'),
    ],
    [
      '丈量一座会动的山',
      '请趁它睡着。它睡着时会翻身，翻身时请跑。',
      ['mountaintop', '#a8a0b8'],
      level(4, 20),
      star(1, 2),
      tag(2, 'Tank'),
    ],
    [
      '取回沉在湖底的王冠',
      '湖说那是嫁妆，不还。',
      ['crown', '#ffcf4a'],
      tag(2, 'Magic'),
      level(3, 30),
      quality(1, 'SSR'),
    ],
    [
      '调停狼群与牧羊人',
      '狼群带了证人，是一只羊。',
      ['wolf-head', '#a8b0b8'],
      tag(1, 'Wolfs'),
      level(3, 25),
      tag(2, 'Wild'),
    ],
    [
      '押送会说话的宝箱',
      '它一路都在报价。请雇耳朵不好的。',
      ['mimic-chest', '#e8b060'],
      level(5, 20),
      tag(1, 'Goblin'),
      star(2, 2),
    ],
    [
      '替幽灵写回忆录',
      '他记得很清楚，就是不肯说自己死了。',
      ['ghost', '#c8c0f0'],
      tag(2, 'Auxiliary'),
      quality(2, 'SR'),
      level(2, 35),
    ],
    [
      '参加矮人的拔河赛',
      '对手是一条隧道。隧道目前领先。',
      ['rope-coil', '#d8a868'],
      tag(1, 'Dwarves'),
      level(4, 25),
      star(3, 2),
    ],
  ),
  ...letters(
    'A',
    4,
    [
      '寻找搬走的桥',
      '三天前桥还在河上。如今河还在，桥留了张字条：“出门走走。”',
      ['stone-bridge', '#d8c8b0'],
      quality(2, 'SSR'),
      level(3, 30),
      tag(1, 'Auxiliary'),
    ],
    [
      '归还偷来的月光',
      '整整两桶。委托人只求别问是谁偷的。',
      ['moon', '#fff0b8'],
      level(4, 30),
      tag(2, 'Elf'),
      star(2, 3),
    ],
    [
      '驯服图书馆的旋风',
      '它只看了开头，想知道结局，于是翻遍了所有的书。',
      ['tornado', '#b0d8e0'],
      tag(3, 'Magic'),
      level(3, 35),
      quality(3, 'SR'),
    ],
    [
      '与狐狸谈判',
      '上一队人回来时很高兴，直到发现自己没穿鞋。',
      ['fox', '#f09a4a'],
      tag(2, 'Assassin'),
      level(4, 30),
      quality(2, 'SSR'),
    ],
    [
      '护送冬天过境',
      '它答应只待一周，行李却有十四车。',
      ['snowflake-2', '#a8dcf4'],
      level(5, 30),
      tag(2, 'Knight'),
      star(1, 4),
    ],
    [
      '代替勇者上班',
      '勇者请了病假。魔王那边已经打过招呼。',
      ['broadsword', '#c8d0dc'],
      tag(2, 'Warrior'),
      star(3, 3),
      level(2, 45),
    ],
  ),
  ...letters(
    'S',
    8,
    [
      '护送一枚龙蛋',
      '蛋很安静。蛋的母亲不是。请务必走在蛋的前面。',
      ['dragon-head', '#e8745a'],
      level(4, 40),
      tag(1, 'Dragon'),
      quality(3, 'SSR'),
    ],
    [
      '替国王取回影子',
      '影子在南方海滩晒太阳，拒绝回信。',
      ['shadow-follower', '#8a78b0'],
      tag(2, 'Demon'),
      level(5, 40),
      quality(1, 'UR'),
    ],
    [
      '填平世界的尽头',
      '总有人掉下去。掉下去的人也总在寄明信片。',
      ['falling', '#7ac0e8'],
      star(3, 4),
      level(6, 40),
      tag(2, 'Spirit'),
    ],
    [
      '为巨人补一颗牙',
      '牙医带了梯子、铁镐和遗书。现在缺的是保镖。',
      ['tooth', '#fbf4e0'],
      tag(2, 'Tank'),
      level(3, 50),
      quality(2, 'UR'),
    ],
    [
      '说服末日改期',
      '原定下周二。那天是集市，谁都没空。',
      ['sands-of-time', '#e0b060'],
      level(4, 50),
      star(2, 5),
      tag(2, 'Summoner'),
    ],
    [
      '找到故事的作者',
      '我们有几个问题，还有几处错字。',
      ['quill-ink', '#c8a0ff'],
      quality(4, 'SSR'),
      level(6, 45),
      star(1, 5),
    ],
  ),
];
