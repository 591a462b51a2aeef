import { CURRENCY_ID, DIAMONDS } from '../../src/core/constants';
import type { PropCounts } from '../../src/core/store/playerData';
import { table } from '../../src/core/tables';

const TICKET = 9536;
const BADGE = 9537;

/** Four bosses take weekly turns, each in three levels. */
const bosses = [101, 102, 103, 104].map((boss) => [1, 2, 3].map((level) => boss * 10 + level));

const byLevel = (prop: number, counts: number[]): Record<number, PropCounts> =>
  Object.fromEntries(counts.map((count, index) => [index + 1, { [prop]: count }]));

/** Rewards of a commission for one, two and three conditions met. */
const awards = (gold: number, badges: number, diamonds: number): Record<number, PropCounts> => ({
  1: { [CURRENCY_ID.GOLD]: gold },
  2: { [BADGE]: badges },
  3: { [DIAMONDS]: diamonds },
});

export default table('LoopSettings', {
  loopBoss: {
    Settings: {
      BOSS: bosses,
      loopEntrance: byLevel(TICKET, [1, 2, 3]),
      loopAward: byLevel(BADGE, [20, 45, 75]),
      loopBossAward: byLevel(BADGE, [60, 140, 240]),
    },
  },
  // Who hurries pays more than a commission brings, else its gold would buy ever more diamonds.
  loopSettings: { Settings: { advanceTime: 600, advance: 6, loopRefresh: 50 } },
  loopQuestAwards: {
    Settings: {
      S: awards(15000, 60, 60),
      A: awards(10000, 40, 40),
      B: awards(6000, 25, 25),
      C: awards(4000, 15, 15),
      D: awards(2500, 10, 10),
      Times: { S: 1, A: 2, B: 3, C: 4, D: 5 },
    },
  },
  loopAwards: { Settings: { 1: { [TICKET]: 1 }, 3: { [DIAMONDS]: 30 }, 5: { [TICKET]: 2 }, 8: { [DIAMONDS]: 80 } } },
});
