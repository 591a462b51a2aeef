import type { RoomRow } from '../../src/battle/gateRows';
import { ROOMTYPE } from '../../src/core/constants';
import type { PropCounts } from '../../src/core/store/playerData';
import { table } from '../../src/core/tables';
import { band, type KinName } from '../gates/bands';
import { enemies } from '../gates/enemies';
import { byId } from '../records';

const { empty, battle, chest, clearance } = ROOMTYPE;

/** What a room of the first layer pays at its first passage, by what is in it; the n-th layer pays n times as much */
export const spoils: Partial<Record<ROOMTYPE, PropCounts>> = {
  [battle]: { 9903: 1000, 9119: 500 },
  [chest]: { 9121: 1, 9303: 1 },
};

type Kind = Pick<RoomRow, 'Type' | 'Icon' | 'mapIcon' | 'Reward' | 'SoundEffects'>;

/** What lies in a room, by its sign on the plan of its layer. Signs on the small map are tinted by their names. */
const kinds: Record<string, Kind> = {
  '.': { Type: [empty], Icon: 'room-campfire', mapIcon: ['PT_026'], SoundEffects: 'ASE004' },
  w: {
    Type: [empty],
    Icon: 'room-water-splash',
    mapIcon: ['PT_032'],
    Reward: { addBuff: { B1001: 1 } },
    SoundEffects: 'ASE015',
  },
  s: { Type: [battle], Icon: 'room-crossed-swords', mapIcon: ['PT_028'], SoundEffects: 'ASE001' },
  S: {
    Type: [battle, chest],
    Icon: 'room-horned-skull',
    mapIcon: ['PT_030'],
    Reward: { addBuff: { B1011: 1 } },
    SoundEffects: 'ASE005',
  },
  c: { Type: [chest], Icon: 'room-locked-chest', mapIcon: ['PT_029', 'PT_033'], SoundEffects: 'SE044' },
  t: {
    Type: [empty],
    Icon: 'room-spikes',
    mapIcon: ['PT_031'],
    Reward: { addBuff: { B1002: 1 } },
    SoundEffects: 'ASE012',
  },
  // Those who stand before a portal, and who sits on the throne at the end
  g: { Type: [battle], Icon: 'room-horned-skull', mapIcon: ['PT_030'], SoundEffects: 'ASE005' },
  B: { Type: [battle, chest], Icon: 'room-horned-skull', mapIcon: ['PT_030'], SoundEffects: 'ASE005' },
  p: { Type: [clearance], Icon: 'room-magic-portal', mapIcon: ['PT_027'], SoundEffects: 'ASE019' },
};
const talk: Kind = { Type: [ROOMTYPE.talk], Icon: 'room-conversation', mapIcon: ['PT_032'], SoundEffects: 'SE026' };

/**
 * Layer by layer: a sign for each room, or the number of the talk that waits there; who holds the others, and how strong
 * they are in the first and in the last room.
 */
const layers: [rooms: string, kin: KinName, power: [first: number, last: number]][] = [
  ['.sc1Stgp', 'church', [6000, 10000]],
  ['.s2ctsSwgp', 'soldiers', [10000, 16000]],
  ['.s3scSwtsgp', 'frost', [16000, 28000]],
  ['.stS4sscwcsSgp', 'goblins', [28000, 48000]],
  ['.s5S.tcswSsgp', 'machines', [48000, 80000]],
  ['.s6stscwsS7csgB', 'dragons', [80000, 140000]],
];

function rows([signs, kin, [first, last]]: (typeof layers)[number], layer: number): RoomRow[] {
  return Array.from(signs).map((sign, index) => {
    const power = first * (last / first) ** (index / (signs.length - 1));
    const small = band(kin, 24);
    const guards = [small, small, band(kin, 60)];
    const waves = { s: [band(kin, 44)], S: [small, band(kin, 56)], g: guards, B: guards }[sign];
    return {
      GSID: 100 * (layer + 1) + index,
      ...(kinds[sign] ?? { ...talk, Event: Number(sign) }),
      ...(waves && { Enemy: enemies(waves, { power, star: Math.floor(layer / 2), skills: 1 + layer }) }),
    };
  });
}

export default table('Room', byId(layers.flatMap(rows)));
