/*
 * Turns the story scenes met between the gates into event rows. Each sketch in `story` holds a
 * name, the gate it follows, a place and a dialogue; `row` derives the background, the faction and
 * the awards from these, and its caller adds the timing. The spring scene goes through the same
 * `row` but brings its own timing and an empty award list, and joins the others in the export.
 */
import type { StaticEventRow } from '../../src/core/store/factionRows';
import { table } from '../../src/core/tables';
import { type Dialogue, steps } from '../dialogues';
import { type Faction, factions } from '../factions';
import { awardOf, type Gift } from '../gifts';
import type { ThemeName } from '../pictures/scenes';
import { mapValues } from '../records';

/**
 * The key of a sketch in `story` becomes its `GSID`, so it is not repeated inside. `after` is
 * split by the export into a single entry of `Timing`: [5010, 1] becomes { 5010: 1 }.
 */
interface StorySketch {
  name: string;
  /** Played once this gate is passed */
  after: [map: number, gate: number];
  /** A faction, at whose home it happens, or just a place */
  at: Faction | ThemeName;
  /**
   * Plain strings are told one after another. Each dialogue here closes either with one `end` or
   * with an `ask` whose answers each lead to an `end` of their own, and the gift stands in that
   * `end`. Scene 7001 asks one question with two answers, so it has two gifts: 好感 100 with 金币
   * 3000, or 好感 100 with 钻石 20.
   */
  told: Dialogue<Gift>;
}

/** The story between the gates: whom one meets on the road, and who writes it all down. */
const story: Record<number, StorySketch> = {
  7001: {
    name: '登记姓名',
    after: [5010, 1],
    at: 'adventurers',
    told: [
      '工会柜台后坐着一位女士，面前摊着一本厚厚的名册。',
      '艾丽卡：名字、特长、最怕的东西。最后一项可以留空。',
      '你提起柜台上的鹅毛笔，它却自己写下了你的名字。',
      '艾丽卡：奇怪，这支笔三天前才从沼泽里捡来。',
      {
        ask: {
          在最后一项写上鹅: ['鹅毛笔抖了一下，像是在笑。', { end: { 好感: 100, 金币: 3000 } }],
          把最后一项留空: ['笔停了很久，自己画了一个问号。', { end: { 好感: 100, 钻石: 20 } }],
        },
      },
    ],
  },
  7002: {
    name: '介绍信',
    after: [5010, 5],
    at: 'adventurers',
    told: [
      '托比气喘吁吁地追上你，手里举着一封信。',
      '托比：艾丽卡小姐说，队伍人太少的话，掉进坑里都没人知道。',
      '信上写着几位酒馆常客的名字，墨迹还没有干。',
      { end: { 好感: 40, 艾丽卡的介绍信: 1, 蛛网: 1 } },
    ],
  },
  7003: {
    name: '半价的路',
    after: [5020, 3],
    at: 'goblinTribe',
    told: [
      '风车底下有人朝你招手，个子很矮，笑容很大。',
      '吱吱：前面有两条路。一条收费，一条半价。半价的那条少一半。',
      {
        ask: {
          走收费的路: ['路很好走，因为它本来就是你来时的那条。', { end: { 好感: 100, 金币: 3000 } }],
          走半价的路: ['路在一半的地方断了，断口下藏着他们的宝贝。', { end: { 好感: 60, 符文匣: 1 } }],
        },
      },
    ],
  },
  7004: {
    name: '林中的说书人',
    after: [5020, 10],
    at: 'forest',
    told: [
      '林边坐着一位诗人，正在唱你今天早上才做过的事。',
      '莉瑞尔：别这么看我，歌词是捡来的。字迹很新，还沾着沼泽的水。',
      '她递给你一页纸，纸上的最后一句是，然后你读到了这一句。',
      {
        ask: {
          问她后面是什么: ['莉瑞尔：后面是空白。这可是最好的结局。', { end: { 酒馆水牌: 1, 钻石: 20 } }],
          把纸还给她: ['她把纸折成小船，放进了溪水里。', { end: { 金币: 5000 } }],
        },
      },
    ],
  },
  7005: {
    name: '先分肉',
    after: [5030, 4],
    at: 'subhuman',
    told: [
      '一群兽人围住你，每人手里都拿着刀，中间是一头烤鹿。',
      '莫卡：客人先分肉，敌人先报名。你饿不饿？',
      {
        ask: {
          坐下吃肉: ['鹿肉很香，没有人再问你的名字。', { end: { 好感: 120, 体力: 20 } }],
          报上名字: ['他们很失望，只好陪你打了一架，再一起吃肉。', { end: { 好感: 60, 战士心得: 5 } }],
        },
      },
    ],
  },
  7006: {
    name: '照过来的光',
    after: [5040, 6],
    at: 'theocracy',
    told: [
      '麦田中央立着一座小教堂，窗子里的光一直跟着你走。',
      '路加：别紧张，它只是好奇。它说你身上有一行没写完的字。',
      '安妮：我帮您擦过了，擦不掉！',
      {
        ask: {
          问写的是什么: ['路加眯起眼睛，只认出了两个字，当心。', { end: { 好感: 100, 蓝雪荆花: 1 } }],
          请他们为你祈祷: ['安妮念错了三处，光却暖了一些。', { end: { 好感: 120, 金币: 5000 } }],
        },
      },
    ],
  },
  7007: {
    name: '关着的最深处',
    after: [5052, 4],
    at: 'dwarves',
    told: [
      '矿道尽头是一扇门，门上挂着十一把锁。',
      '索恩：里面什么也没有。所以才要锁好，免得有人进去看见什么也没有。',
      {
        ask: {
          相信他: ['他愣了一下，说你是头一个。', { end: { 好感: 140, 荧光矿晶: 3 } }],
          敲敲门听回声: ['门里传来划纸的沙沙声，索恩说那是老鼠。', { end: { 好感: 60, 粗糙符文碎片: 10 } }],
        },
      },
    ],
  },
  7008: {
    name: '点到你的名字',
    after: [5084, 4],
    at: 'undead',
    told: [
      '夜里的沉船一条条亮起灯，有人在甲板上念名单。',
      '水手长：下一个。咦，这个名字是今天才添上的，墨还是湿的。',
      {
        ask: {
          说写错了: ['他蘸着海水把它擦掉，说欠你一次。', { end: { 好感: 120, 钻石: 30 } }],
          问是谁添的: ['他指了指天上，又指了指你的笔。', { end: { 好感: 80, 精致符文碎片: 10 } }],
        },
      },
    ],
  },
  7009: {
    name: '没有墙的宫殿',
    after: [5102, 4],
    at: 'elves',
    told: [
      '荆棘在你面前排成两列，像是在等你先说话。',
      '艾瑟琳：它们问你是来作客，还是来写结局的。',
      {
        ask: {
          来作客: ['荆棘收起了刺，还给你指了厨房的方向。', { end: { 好感: 140, 体力: 20 } }],
          我也想知道: ['艾瑟琳笑了，九十年来头一次有人答对。', { end: { 好感: 100, 紫雪荆花: 1 } }],
        },
      },
    ],
  },
  7010: {
    name: '山翻了个身',
    after: [5161, 6],
    at: 'dragons',
    told: [
      '脚下的山脊起伏了一下，睁开了一只眼睛。',
      '奥索：你踩在我的地图上。没关系，它每百年都要重画。',
      '它看见了你行囊里的鹅毛笔，眼睛眯成一条线。',
      {
        ask: {
          把笔借给它: ['它画了一条新的河，又小心地把笔还给你。', { end: { 好感: 160, 炽热矿晶: 3 } }],
          把笔藏好: ['奥索：聪明。我们龙从不碰那种东西，贵得要命。', { end: { 好感: 100, 金币: 20000 } }],
        },
      },
    ],
  },
  7011: {
    name: '多出来的脚步声',
    after: [5173, 6],
    at: 'demons',
    told: [
      '你停下来，身后的脚步声又走了三步才停。',
      '魔影：抱歉，我踩错拍子了。你走路的样子很难学。',
      '维克多：军令上说要放你过去。落款的笔迹，和你的很像。',
      {
        ask: {
          看看那张军令: ['纸上的墨迹一见到你就散开了。', { end: { 好感: 120, 金雪荆花: 1 } }],
          继续往前走: ['这一次，脚步声整齐多了。', { end: { 好感: 80, 钻石: 50 } }],
        },
      },
    ],
  },
  7012: {
    name: '还没干的笔',
    after: [5183, 30],
    at: 'swamp',
    told: [
      '王座空着，地上躺着一支鹅毛笔，和你的那支一模一样。',
      '它们滚到一起，写下了同一句话，故事到这里就是真的了。',
      '莉瑞尔：终于赶上了！快告诉我，最后一句是什么？',
      {
        ask: {
          把笔交给她: ['她唱了一整夜，每座城都听见了自己的那一句。', { end: { 钻石: 200, 冒险家工会: 100 } }],
          把笔放回沼泽: ['水面合拢，一只鹅从芦苇里抬起了头。', { end: { 钻石: 200, 艾丽卡的介绍信: 3 } }],
        },
      },
    ],
  },
};

/** Played when the spring tree has borne its first fruits, whatever gates are passed. */
const SPRING: StaticEventRow = {
  ...row(7917, '树下的第一年', 'forest', [
    '最后一枚果子落下，树影里走出一只踏着云的麒麟。',
    '它绕着树走了一圈，枝头又冒出了新芽。',
    '阿滚：它说明年的果子更甜。其实它没说，是我猜的。',
    { end: {} },
  ]),
  Awards: [],
  Timing: { spring: 1 },
};

/**
 * Leaves `Timing` out because its two callers time their scenes differently, by a map and gate or
 * by the spring tree. It must stay a function declaration: `SPRING` calls it while the module
 * loads, before this point is reached, and a const would throw there.
 */
function row(
  GSID: number,
  Name: string,
  at: Faction | ThemeName,
  told: Dialogue<Gift>,
): Omit<StaticEventRow, 'Timing'> {
  // `at` may name a faction or a place, and a key of `factions` counts as a faction. A place that
  // shared its name with a faction would therefore be taken for the faction, and get its land as
  // background and its name as `Force`.
  const Force = at in factions ? (at as Faction) : undefined;
  // Splits off the gifts, which still have to be turned into awards, from the remaining fields,
  // which go into the row as they are.
  const { results, ...scene } = steps(told);
  // For a place that is no key of `factions`, `Force` is undefined; spreading that adds nothing,
  // so the row has no such key at all, and a place 'swamp' gives the background event_swamp. For a
  // faction the background follows its `land` instead, so several factions with one land share a
  // picture. `Awards` keeps the order of `results`, and each gift is converted together with the
  // faction, which is undefined for a mere place.
  return {
    GSID,
    Name,
    ...(Force && { Force }),
    eventBg: `event_${Force ? factions[Force].land : at}`,
    ...scene,
    Awards: results.map((gift) => awardOf(gift, Force)),
  };
}

/**
 * The ids come in as string keys and are made numbers for `GSID`. The spring scene is written last
 * under its own id, 7917, so a story scene given that number would be replaced by it.
 */
export default table('StaticEvents', {
  ...mapValues(story, ({ name, after: [map, gate], at, told }, id) => ({
    ...row(Number(id), name, at, told),
    Timing: { [map]: gate },
  })),
  [SPRING.GSID]: SPRING,
});
