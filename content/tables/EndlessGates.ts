import { table } from '../../src/core/tables';
import { band, type KinName } from '../gates/bands';
import { enemies } from '../gates/enemies';

const kins: KinName[] = ['soldiers', 'goblins', 'spirits', 'wolves', 'frost', 'church', 'swarm', 'demons'];
/** Floors of ten layers each */
const FLOORS = 10;
const POWER = 60000;
const GROWTH = 1.6;

/** Ids are floor × 100 + number; the ninth layer's rooms end in 9 and hold a boss's band. */
function rooms(floor: number): [id: number, row: { Enemy: string }][] {
  const strength = { power: POWER * GROWTH ** (floor - 1), star: Math.min(5, 2 + Math.floor(floor / 3)), skills: 3 };
  return Array.from({ length: 9 }, (_, index) => {
    const isBoss = index === 8;
    const wave = band(kins[(floor + index) % kins.length], isBoss ? 76 : 44 + 3 * index);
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
