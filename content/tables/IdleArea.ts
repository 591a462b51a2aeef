import type { AreaHeroes, IdleAreaRow } from '../../src/core/models/heroRows';
import { table } from '../../src/core/tables';
import { heroes } from '../heroes';
import { mapValues } from '../records';
import { evenly } from '../weights';

interface Area {
  name: string;
  intro: string;
  floor: string;
  /** Map and gate that open it */
  after?: [map: number, gate: number];
  /** Its specialities */
  props: number[];
  heroes: number[];
  /** Enemies of a wave */
  wave: number;
}

const areas: Record<number, Area> = {
  101: {
    name: '鹅毛镇郊外',
    intro: '草丛里传来窸窣声，多半是兔子，少半是冒险家。',
    floor: 'grass',
    props: [9101, 9106],
    heroes: [10101, 10103, 10201, 10601, 10722, 10701, 10102, 10132, 10121],
    wave: 6,
  },
  102: {
    name: '风车集市',
    intro: '白天卖面粉，晚上卖别人的面粉。',
    floor: 'grass',
    after: [5020, 5],
    props: [9102, 9105],
    heroes: [10903, 11141, 10501, 10321, 10202, 10342, 10502, 10123],
    wave: 8,
  },
  103: {
    name: '低语林径',
    intro: '沿着树叶的窃窃私语走，能省下一半的路。',
    floor: 'forest',
    after: [5030, 6],
    props: [9103, 9120],
    heroes: [10701, 10722, 10132, 10303, 10602, 10622, 11003, 10642, 11001, 10641, 10251],
    wave: 10,
  },
  104: {
    name: '旧矿坑道',
    intro: '铁轨还在，矿车还在，推矿车的人不肯承认自己已经不在。',
    floor: 'cave',
    after: [5052, 6],
    props: [9121, 9328],
    heroes: [10501, 10632, 11131, 10502, 10803, 10731, 10702, 10802],
    wave: 10,
  },
  105: {
    name: '蛙鸣沼泽',
    intro: '水面平静得可疑，蛙声整齐得更可疑。',
    floor: 'swamp',
    after: [5062, 6],
    props: [9103, 9107],
    heroes: [10921, 10403, 10732, 10942, 10642, 10204, 10941, 10832],
    wave: 11,
  },
  106: {
    name: '赤砂荒原',
    intro: '风把脚印抹平，狼把它们重新踩出来。',
    floor: 'desert',
    after: [5071, 6],
    props: [9104, 9120],
    heroes: [10821, 10322, 10814, 10831, 10402, 10843, 10644, 10743],
    wave: 11,
  },
  107: {
    name: '走私者海湾',
    intro: '涨潮时是海，退潮时是黑市。',
    floor: 'shore',
    after: [5083, 6],
    props: [9105, 9315],
    heroes: [10903, 10732, 10321, 10104, 10342, 10502, 10143, 10233],
    wave: 12,
  },
  108: {
    name: '霜语隘口',
    intro: '在这里说的话要到春天才会化开。',
    floor: 'snow',
    after: [5131, 6],
    props: [9311, 9312],
    heroes: [10722, 10723, 10831, 10402, 10803, 10112, 10401],
    wave: 12,
  },
  109: {
    name: '朽根虫巢',
    intro: '墙壁是软的。请不要敲门。',
    floor: 'cave',
    after: [5105, 6],
    props: [9124, 9125],
    heroes: [10833, 10942, 10941, 11041, 10951, 10851],
    wave: 14,
  },
  110: {
    name: '龙脊山脉',
    intro: '山脊上的每一块岩石，都请先确认它没有在呼吸。',
    floor: 'lava',
    after: [5161, 6],
    props: [9121, 9126],
    heroes: [10821, 10904, 11002, 10901, 10842, 10302],
    wave: 14,
  },
};

function byQuality(ids: number[]): AreaHeroes {
  const found: AreaHeroes = {};
  for (const quality of ['N', 'R', 'SR', 'SSR'] as const) {
    const members = ids.filter((id) => heroes[id].quality === quality);
    if (members.length) found[quality] = { prob: evenly(members.length), heroes: members.map(String) };
  }
  return found;
}

function row({ name, intro, floor, after, props, heroes, wave }: Area, id: string): IdleAreaRow {
  return {
    Name: name,
    Intro: intro,
    Icon: `idleArea${id}`,
    Floor: floor,
    Lock: after ? { [after[0]]: after[1] } : {},
    Props: Object.fromEntries(props.map((prop) => [prop, 1])),
    Heroes: byQuality(heroes),
    Enemies: { totalNum: wave, first: Math.ceil(wave / 2), interTime: 8, interNum: 2 },
  };
}

export default table('IdleArea', mapValues(areas, row));
