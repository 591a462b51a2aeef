/** Rankings of all players of a server. */
import { wholeNumber } from '../requests';
import { rankStory } from '../strangers';
import type { Family } from './family';

export const worldMasterHandler: Family<'worldMasterHandler'> = {
  getStoryDunRanking(player, { rankStart, rankEnd }) {
    return { rankingList: rankStory(player).slice(wholeNumber(rankStart, 0), wholeNumber(rankEnd, 0) + 1) };
  },
};
