import type { MapRow } from '../../src/battle/gateRows';
import { table } from '../../src/core/tables';
import { byId } from '../records';

interface MapSketch {
  name: string;
  gates: number;
  /** Opens once the last gate of any of these maps is passed */
  after?: number[];
  floor: string;
  /** Factions that live there */
  forces: string;
  intro: string;
}

/** The campaign, in the order in which the road leads through it. */
const campaign: Record<string, MapSketch> = {
  5010: {
    name: '鹅毛镇',
    gates: 8,
    floor: 'grass',
    forces: 'adventurers',
    intro: '工会的新人都从这里出发，镇口的告示牌总是贴满委托。',
  },
  5020: {
    name: '风车丘陵',
    gates: 10,
    after: [5010],
    floor: 'grass',
    forces: 'goblinTribe',
    intro: '风车日夜不停，哥布林也日夜不停地来偷面粉。',
  },
  5030: {
    name: '低语森林',
    gates: 12,
    after: [5020],
    floor: 'forest',
    forces: 'subhuman',
    intro: '树木会把听来的话传给下一棵，别在林中说秘密。',
  },
  5040: {
    name: '中部平原',
    gates: 24,
    after: [5030],
    floor: 'grass',
    forces: 'adventurers theocracy',
    intro: '王国的粮仓，也是每支军队都想踏过的地方。',
  },
  5051: {
    name: '白石驿道',
    gates: 12,
    after: [5040],
    floor: 'stone',
    forces: 'theocracy',
    intro: '朝圣者用脚步磨亮了这条通往圣城的路。',
  },
  5052: {
    name: '旧矿坑',
    gates: 12,
    after: [5040],
    floor: 'cave',
    forces: 'dwarves',
    intro: '矮人说矿脉已尽，却从不让外人下到最深一层。',
  },
  5061: {
    name: '芦苇渡口',
    gates: 14,
    after: [5051, 5052],
    floor: 'swamp',
    forces: 'adventurers',
    intro: '渡船只收两种船费：一枚银币，或一个没听过的故事。',
  },
  5062: {
    name: '蛙鸣沼泽',
    gates: 14,
    after: [5061],
    floor: 'swamp',
    forces: 'subhuman',
    intro: '蛙声停下的时候，就该拔腿跑了。',
  },
  5063: {
    name: '沉钟湖',
    gates: 16,
    after: [5061],
    floor: 'swamp',
    forces: 'theocracy',
    intro: '湖底的钟楼每逢满月仍会敲响。',
  },
  5071: {
    name: '赤砂荒原',
    gates: 16,
    after: [5062, 5063],
    floor: 'desert',
    forces: 'goblinTribe',
    intro: '商队在此用水换金子，从来不觉得亏。',
  },
  5072: {
    name: '兽骨峡谷',
    gates: 16,
    after: [5071],
    floor: 'desert',
    forces: 'subhuman',
    intro: '巨兽的肋骨撑起了整座集市的顶棚。',
  },
  5073: {
    name: '蜃影绿洲',
    gates: 18,
    after: [5071],
    floor: 'desert',
    forces: 'adventurers',
    intro: '十次有九次是幻象，第十次的枣子很甜。',
  },
  5081: {
    name: '河海交汇处',
    gates: 40,
    after: [5072, 5073],
    floor: 'shore',
    forces: 'adventurers theocracy goblinTribe',
    intro: '咸水与淡水在此相争，各方势力也是。',
  },
  5082: {
    name: '灯塔群岛',
    gates: 18,
    after: [5081],
    floor: 'shore',
    forces: 'adventurers',
    intro: '七座灯塔亮着六座，守塔人不肯谈第七座。',
  },
  5083: {
    name: '走私者海湾',
    gates: 18,
    after: [5081],
    floor: 'shore',
    forces: 'goblinTribe',
    intro: '潮水每退一次，海湾里就多一条没有名字的船。',
  },
  5084: {
    name: '沉船墓场',
    gates: 20,
    after: [5082, 5083],
    floor: 'shore',
    forces: 'undead',
    intro: '桅杆如林，夜里还能听见水手点名。',
  },
  5091: {
    name: '王都外城',
    gates: 20,
    after: [5081],
    floor: 'stone',
    forces: 'theocracy adventurers',
    intro: '城门朝四方敞开，只是每扇门收的税都不一样。',
  },
  5102: {
    name: '荆棘王庭',
    gates: 20,
    after: [5091],
    floor: 'forest',
    forces: 'elves',
    intro: '精灵的宫殿没有墙，只有不肯让路的荆棘。',
  },
  5104: {
    name: '月光林海',
    gates: 20,
    after: [5102],
    floor: 'forest',
    forces: 'elves',
    intro: '树冠之上另有一条路，只在月下看得见。',
  },
  5105: {
    name: '朽根深处',
    gates: 22,
    after: [5104],
    floor: 'cave',
    forces: 'undead',
    intro: '世界树最老的一条根在这里死去，又不肯腐烂。',
  },
  5112: {
    name: '熔炉要塞',
    gates: 22,
    after: [5105],
    floor: 'lava',
    forces: 'dwarves',
    intro: '炉火三百年未熄，铁匠们也三百年没睡好。',
  },
  5122: {
    name: '灰烬山道',
    gates: 22,
    after: [5112],
    floor: 'lava',
    forces: 'goblinTribe',
    intro: '落下的灰很暖，落脚的地方更暖。',
  },
  5131: {
    name: '霜语隘口',
    gates: 22,
    after: [5122],
    floor: 'snow',
    forces: 'subhuman',
    intro: '呼出的白气会结成字，读出来的都是警告。',
  },
  5132: {
    name: '长夜雪原',
    gates: 22,
    after: [5131],
    floor: 'snow',
    forces: 'subhuman',
    intro: '太阳一年来一次，每次都迟到。',
  },
  5133: {
    name: '冰棺神殿',
    gates: 24,
    after: [5131],
    floor: 'snow',
    forces: 'theocracy',
    intro: '沉睡的圣徒面带微笑，没人知道他们梦见了什么。',
  },
  5141: {
    name: '浮空台地',
    gates: 24,
    after: [5132, 5133],
    floor: 'stone',
    forces: 'elves',
    intro: '石头记得自己曾是云，于是飞了回去。',
  },
  5151: {
    name: '无星荒野',
    gates: 24,
    after: [5141],
    floor: 'waste',
    forces: 'undead',
    intro: '夜空在这里缺了一块，地上便多了一座湖。',
  },
  5152: {
    name: '失声之城',
    gates: 24,
    after: [5151],
    floor: 'stone',
    forces: 'undead',
    intro: '满城的人张着嘴，却只有风在说话。',
  },
  5161: {
    name: '龙脊山脉',
    gates: 26,
    after: [5152],
    floor: 'lava',
    forces: 'dragons',
    intro: '山峰每隔百年翻一次身，地图也跟着重画。',
  },
  5162: {
    name: '逆鳞之巢',
    gates: 26,
    after: [5161],
    floor: 'lava',
    forces: 'dragons',
    intro: '财宝堆得很高，高到看不见是谁在守。',
  },
  5171: {
    name: '镜中王国',
    gates: 26,
    after: [5162],
    floor: 'stone',
    forces: 'theocracy',
    intro: '一切都与外面相反，只有恐惧是一样的。',
  },
  5172: {
    name: '倒悬森林',
    gates: 26,
    after: [5171],
    floor: 'forest',
    forces: 'elves',
    intro: '果实向天上落，走路时请抓紧树根。',
  },
  5173: {
    name: '无底回廊',
    gates: 28,
    after: [5171],
    floor: 'cave',
    forces: 'demons',
    intro: '每拐一个弯，身后的脚步声就多一个。',
  },
  5181: {
    name: '深渊门前',
    gates: 28,
    after: [5172, 5173],
    floor: 'waste',
    forces: 'demons',
    intro: '门没有锁，因为从来没有人想出来。',
  },
  5182: {
    name: '魔王庭院',
    gates: 30,
    after: [5181],
    floor: 'waste',
    forces: 'demons',
    intro: '花开得很好，园丁是上一位勇者。',
  },
  5183: {
    name: '终末王座',
    gates: 30,
    after: [5182],
    floor: 'waste',
    forces: 'demons',
    intro: '王座空着，地上有一支还没干的羽毛笔。',
  },
};

/** 5052 is the second map of chapter 5. */
const chapterOf = (id: string): number => Number(`${Math.floor((Number(id) - 5000) / 10)}.${Number(id) % 10}`);

/** Where the road leads, from its first town upwards. */
const road = [
  [-90, 0],
  [170, 280],
  [-200, 340],
  [-20, 540],
  [-200, 760],
  [140, 760],
  [0, 1170],
  [-180, 1350],
  [160, 1350],
  [0, 1510],
  [-180, 1710],
  [160, 1710],
  [0, 1910],
  [-220, 2130],
  [220, 2130],
  [-150, 2350],
  [0, 2130],
  [120, 2350],
  [-150, 2550],
  [150, 2750],
  [-150, 2950],
  [150, 3150],
  [0, 3350],
  [-180, 3550],
  [160, 3550],
  [0, 3750],
  [-150, 3950],
  [150, 4150],
  [-150, 4350],
  [150, 4550],
  [0, 4750],
  [-180, 4950],
  [160, 4950],
  [0, 5150],
  [-150, 5350],
  [0, 5590],
];

/** The map has its zero in its middle, and shows less on a phone than the road is long. */
const placeOf = (index: number): [number, number] => {
  const [x, y] = road[index];
  return [Math.round(0.636 * x), Math.round(0.636 * (y - 2795))];
};

function row([id, { name, gates, after, floor, forces, intro }]: [string, MapSketch], index: number): MapRow {
  return {
    GSID: id,
    Name: name,
    GateNum: gates,
    Gates: `Gates${id}`,
    Floor: floor,
    MapIntro: intro,
    mapPassage: chapterOf(id),
    Icon: Number(id),
    map: `DT_${index + 1}`,
    Pos: placeOf(index),
    ...(after && { OpenCondition: Object.fromEntries(after.map((map) => [map, campaign[map].gates])) }),
    MainForce: forces.split(' '),
    diff: [1, 3, 10],
  };
}

export default table('Maps', byId(Object.entries(campaign).map(row)));
