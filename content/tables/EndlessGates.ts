import { table } from '../../src/core/tables';
import { band, type KinName } from '../gates/bands';
import { enemies } from '../gates/enemies';

/** So many floors of the endless run have rooms of their own. Who passes the last of them meets it again. */
export const FLOORS = 20;

const kins: KinName[] = ['soldiers', 'goblins', 'spirits', 'wolves', 'frost', 'church', 'swarm', 'demons'];
const sets = [4001, 4007, 4003, 4009, 4002, 4005];
/** Strength of body, arms and mind, hide, and a shield at the start */
const families = [1000, 1010, 1020, 1030, 1040, 1150];
const POWER = 40000;
const GROWTH = 1.75;
/** From here on nobody can grow any more: they come better armed, and there are more of them. */
const GROWN_UP = 6;
/** The field holds no more. */
const MOST = 150;

const between = (low: number, high: number, value: number): number => Math.max(low, Math.min(high, Math.floor(value)));

/** Ids are floor × 100 + number; the last room of a floor is its boss's. */
function rooms(floor: number): [id: number, row: { Enemy: string }][] {
  const beyond = Math.max(0, floor - GROWN_UP);
  const quality = between(1, 5, floor / 2 - 1);
  const strength = {
    power: POWER * GROWTH ** (floor - 1),
    star: between(2, 5, 2 + floor / 3),
    skills: between(3, 6, 2 + floor / 2),
    talents: families.slice(0, Math.max(0, floor - 3)).map((family) => family + quality),
    runes: floor > 3 ? ([sets[floor % sets.length], quality] as [number, number]) : undefined,
    areElite: beyond > 0,
  };
  return Array.from({ length: 9 }, (_, index) => {
    const isBoss = index === 8;
    const space = Math.min(MOST, (isBoss ? 76 : 44 + 3 * index) + 8 * beyond);
    const wave = band(kins[(floor + index) % kins.length], space);
    return [
      100 * floor + index + 1,
      { Enemy: enemies([wave], { ...strength, power: strength.power * (isBoss ? 1.5 : 1) }) },
    ];
  });
}

export default table(
  'EndlessGates',
  Object.fromEntries(Array.from({ length: FLOORS }, (_, index) => rooms(index + 1)).flat()),
);
