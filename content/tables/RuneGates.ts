/*
 * Builds the gates of the dwarf king's trial, one row for each id in the rune settings. The
 * position of an id in those nested lists, not its digits, picks the room from `layers`, the
 * strength of the guards and the odds of the awards. The rune sets on offer come from the rune
 * table, so a set added there shifts which sets the gates award.
 */
import type { RuneGateRow } from '../../src/battle/gateRows';
import { table } from '../../src/core/tables';
import { band, type KinName } from '../gates/bands';
import { enemies } from '../gates/enemies';
import RuneSettings from './RuneSettings';
import Runes from './Runes';

/** Rooms of each layer of the dwarf king's trial, with those who guard them. */
const layers: [name: string, kin: KinName][][] = [
  [
    ['点灯厅', 'dwarves'],
    ['空仓库', 'goblins'],
    ['坍塌的楼梯', 'spirits'],
    ['守门人的小屋', 'soldiers'],
    ['旧账房', 'machines'],
  ],
  [
    ['温热的墙', 'dragons'],
    ['蒸汽管廊', 'machines'],
    ['矿工浴室', 'dwarves'],
    ['地火裂隙', 'demons'],
    ['发芽的石柱', 'swarm'],
  ],
  [
    ['抄写室', 'church'],
    ['未干的墨池', 'spirits'],
    ['禁书库', 'demons'],
    ['校对人的走廊', 'elves'],
    ['符纸晾晒间', 'frost'],
  ],
  [
    ['无声大厅', 'frost'],
    ['回声的坟墓', 'demons'],
    ['失聪者的礼拜堂', 'church'],
    ['停摆的钟室', 'machines'],
    ['低语井', 'swarm'],
  ],
  [
    ['工坊前厅', 'dwarves'],
    ['淬火池', 'dragons'],
    ['试剑场', 'soldiers'],
    ['王座的背面', 'wolves'],
    ['制符人的门', 'machines'],
  ],
];

const POWER = 14000;
/** From layer to layer */
const GROWTH = 2.2;
/** Odds of runes of one to five stars */
const odds = [
  [7000, 2500, 500, 0, 0],
  [4500, 4000, 1400, 100, 0],
  [2000, 4500, 3000, 500, 0],
  [500, 3000, 4800, 1600, 100],
  [0, 1500, 5000, 3000, 500],
];

const sets = Object.values(Runes).map(({ GSID }) => GSID);

/**
 * `layer` and `room` count from zero. Gate 203 is layer 1, room 2: its three award types start at
 * 1 + 2 * 2 = 5, so with the twelve sets in order of id the steps give places 5, 10 and 13 % 12 =
 * 1, which are 4006, 4011 and 4002. The steps 0, 5 and 8 stay distinct with twelve sets; another
 * number of sets could make two of them meet.
 */
function row(id: number, layer: number, room: number): RuneGateRow {
  const [Name, kin] = layers[layer][room];
  // Power climbs within a layer and again between layers: the last room of the first has 14000 *
  // 1.4 = 19600, the first room of the second 14000 * 2.2 = 30800. With more than twelve rooms in
  // a layer the last would outgrow the start of the next.
  const strength = { power: POWER * GROWTH ** layer * (1 + room / 10), star: layer, skills: 2 + layer };
  return {
    Name,
    Icon: `runeGate${id}`,
    Enemies: enemies([band(kin, 32), band(kin, 64)], strength),
    Awards: {
      runeType: [0, 5, 8].map((step) => sets[(layer + 2 * room + step) % sets.length]),
      runeStar: [1, 2, 3, 4, 5],
      starProb: odds[layer],
    },
  };
}

/**
 * Must not reach beyond `layers` in either direction: an id without a room there makes `row` throw
 * while the module loads.
 */
const ids = RuneSettings.RuneDungeon.Settings.towerGates;

export default table(
  'RuneGates',
  Object.fromEntries(ids.flatMap((rooms, layer) => rooms.map((id, room) => [id, row(id, layer, room)]))),
);
