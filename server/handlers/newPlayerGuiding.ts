/** What the player has been shown. */
import { insist } from '../refusal';
import type { Family } from './family';

const MOST_STEPS = 1000;

export const newPlayerGuiding: Family<'newPlayerGuiding'> = {
  /** Notes a step of the tutorial, or a notice that was shown. */
  recordPlayerGuiding({ playerData: { newPlayerGuiding: steps } }, { guidingID, value }) {
    insist(/^[\w|]{1,60}$/.test(guidingID) && Number.isInteger(value) && Object.keys(steps).length < MOST_STEPS);
    steps[guidingID] = value;
    return { newPlayerGuiding: steps };
  },
};
