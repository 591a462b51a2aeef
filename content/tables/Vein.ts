import { table } from '../../src/core/tables';
import { band, type KinName } from '../gates/bands';
import { enemies } from '../gates/enemies';

/** Ten layers with a choice of three passes each; ids are layer × 10 + pass. */
const LAYERS = 10;
const passes: KinName[][] = [
  ['goblins', 'dwarves', 'swarm'],
  ['machines', 'spirits', 'dwarves'],
];

export const veinPasses = Array.from({ length: LAYERS }, (_, layer) =>
  passes[0].map((_, pass) => 10 * (layer + 1) + pass),
);

/** Enemies of a vein are trained as the player's heroes are: only their number makes them stronger. */
const row = (layer: number, pass: number) => ({
  Enemy: enemies([band(passes[layer % passes.length][pass], 26 + 6 * layer)], { power: 1 }),
});

export default table(
  'Vein',
  Object.fromEntries(veinPasses.flatMap((ids, layer) => ids.map((id, pass) => [id, row(layer, pass)]))),
);
