import type { HeroLevelRow } from '../../src/core/models/heroRows';
import { table } from '../../src/core/tables';

const LEVELS = 80;

/** A level costs more the higher it is, and every tenth ends in a breach. */
function row(level: number): HeroLevelRow {
  const gained = level - 1;
  return {
    Promote: Math.round(1000 + 50 * gained + 0.5 * gained ** 2),
    UpExp: Math.round(5 * level ** 1.7),
    BreachUp: level % 10 === 0 && level < LEVELS ? level / 2 : 0,
  };
}

export default table(
  'HeroLevels',
  Array.from({ length: LEVELS }, (_, index) => row(index + 1)),
);
