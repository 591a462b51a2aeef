import type { RoomRow } from '../../src/battle/gateRows';
import { ROOMTYPE } from '../../src/core/constants';
import { table } from '../../src/core/tables';
import { band, type KinName } from '../gates/bands';
import { enemies } from '../gates/enemies';
import { byId } from '../records';

/** What lies in a room, by its sign on the plan of its layer. */
const kinds: Record<string, Pick<RoomRow, 'Type' | 'Icon' | 'Reward'>> = {
  '.': { Type: [ROOMTYPE.empty], Icon: 'campfire' },
  w: { Type: [ROOMTYPE.empty], Icon: 'water-splash', Reward: { addBuff: { B1001: 1 } } },
  s: { Type: [ROOMTYPE.battle], Icon: 'crossed-swords' },
  S: { Type: [ROOMTYPE.battle, ROOMTYPE.chest], Icon: 'horned-skull', Reward: { addBuff: { B1011: 1 } } },
  c: { Type: [ROOMTYPE.chest], Icon: 'locked-chest' },
  t: { Type: [ROOMTYPE.empty], Icon: 'spikes', Reward: { addBuff: { B1002: 1 } } },
  p: { Type: [ROOMTYPE.battle, ROOMTYPE.clearance], Icon: 'magic-portal' },
};

/**
 * Layer by layer: a sign for each room, or the number of the talk that waits there; who holds the others, and how strong
 * they are in the first and in the last room.
 */
const layers: [rooms: string, kin: KinName, power: [first: number, last: number]][] = [
  ['.sc1Stsp', 'goblins', [6000, 10000]],
  ['.s2tcsSwsp', 'spirits', [10000, 16000]],
  ['.s3ctSswscp', 'swarm', [16000, 28000]],
  ['.st4sScwsstScp', 'demons', [28000, 48000]],
  ['.s5ctswSscssp', 'machines', [48000, 80000]],
  ['.s6tscS7wsctSsp', 'dragons', [80000, 140000]],
];

function rows([signs, kin, [first, last]]: (typeof layers)[number], layer: number): RoomRow[] {
  return Array.from(signs).map((sign, index) => {
    const { Icon, ...kind } = kinds[sign] ?? { Type: [ROOMTYPE.talk], Icon: 'conversation', Event: Number(sign) };
    const power = first * (last / first) ** (index / (signs.length - 1));
    const small = band(kin, 24);
    const waves = { s: [band(kin, 44)], S: [small, band(kin, 56)], p: [small, small, band(kin, 60)] }[sign];
    return {
      GSID: 100 * (layer + 1) + index,
      Icon,
      mapIcon: [Icon],
      ...kind,
      ...(waves && { Enemy: enemies(waves, { power, star: Math.floor(layer / 2), skills: 1 + layer }) }),
    };
  });
}

export default table('Room', byId(layers.flatMap(rows)));
