/** What heroes are born with or learn. The levels of a talent differ only in the numbers of its rows. */
import { type BuffHandler, eachLevel } from '../../handler';
import { enduring, lastStand } from './enduring';
import { leaders } from './leaders';
import { striking } from './striking';

export const talents: Record<string, BuffHandler> = {
  ...leaders,
  ...eachLevel([0, 1, 2, 3, 4, 5], { ...striking, ...enduring }),
  ...eachLevel([0, 4, 5], { T2020: lastStand }),
};
