/** What the arena shows of others: the ladder, and recorded fights. */
import { describePlace, rankAll } from '../ladder';
import { findFight } from '../recordedFights';
import { insist } from '../refusal';
import { wholeNumber } from '../requests';
import type { Family } from './family';

const SHOWN = 100;

export const arenaMasterHandler: Family<'arenaMasterHandler'> = {
  getArenaRankingList: (_player, { star, end }, context) => ({
    rankingList: rankAll(context)
      .slice(0, SHOWN)
      .map(describePlace)
      .slice(wholeNumber(star, 0), wholeNumber(end, 0) + 1),
  }),

  /** The player's own fights, in the arena and with friends: their keys name them differently. */
  replayArenaBattle({ playerData, notes }, { battleKey }, context) {
    const isKnown = (record: { battleKey: string }) => record.battleKey === battleKey;
    const isArenas = notes.arena?.records.some(isKnown);
    insist(isArenas || playerData.warData?.warRecords?.some(isKnown));
    const [, first, second] = battleKey.split('|').map(Number);
    const id = isArenas ? { time: first, seed: second } : { seed: first, time: second };
    return { arenaBattle: JSON.stringify(findFight(context, id)) };
  },
};
