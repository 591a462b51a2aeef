import { table } from '../../src/core/tables';
import { band, type KinName } from '../gates/bands';
import { enemies } from '../gates/enemies';

const GATES = 20;
const POWER = 16000;
const GROWTH = 1.25;
const dwellers: KinName[] = ['elves', 'spirits', 'wolves', 'swarm', 'goblins', 'frost', 'demons'];

/** Three battles for each gate, one for each team. */
export default table(
  'treeDungeon',
  Array.from({ length: GATES }, (_, gate) => {
    const strength = { power: POWER * GROWTH ** gate, star: Math.floor(gate / 5), skills: 2 + Math.floor(gate / 5) };
    const [Enemies1, Enemies2, Enemies3] = [0, 1, 2].map((team) =>
      enemies([band(dwellers[(gate + 2 * team) % dwellers.length], 60)], strength),
    );
    return {
      Enemies1,
      Enemies2,
      Enemies3,
      FirstPass: { 9902: 50, 9903: 5000 + 1000 * gate },
      Star1: { 9111: 2 + Math.floor(gate / 4) },
      Star2: { 9112: 2 + Math.floor(gate / 4) },
      Star3: { 9113: 2 + Math.floor(gate / 4) },
    };
  }),
);
