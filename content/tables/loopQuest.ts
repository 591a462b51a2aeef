import { table } from '../../src/core/tables';
import { commissions } from '../commissions';

export default table(
  'loopQuest',
  Object.fromEntries(
    commissions.map(({ grade, hours, name, intro, asks }, i) => [
      i + 1,
      { Name: name, Intro: intro, Q: grade, ASK: asks, costT: 3600 * hours },
    ]),
  ),
);
