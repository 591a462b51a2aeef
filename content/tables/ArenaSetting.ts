import { CURRENCY_ID, DIAMONDS } from '../../src/core/constants';
import { table } from '../../src/core/tables';

const { GOLD, HERO_EXP } = CURRENCY_ID;
const TICKET = 9319;

/** The divisions by their numbers, with the points that each asks for */
const divisions: Record<number, [name: string, points: number]> = {
  3: ['橡木新枝', 100],
  4: ['赤铜之狼', 400],
  5: ['白银狮鹫', 800],
  6: ['黄金雄狮', 1200],
  7: ['翡翠飞鹰', 1600],
  8: ['蓝晶独角', 2000],
  9: ['红玉巨龙', 2500],
};
/** Weeks and seasons pay from here on. */
const FIRST_PAID = 4;

const numbers = Object.keys(divisions).map(Number);

const byDivision = <T>(first: number, make: (steps: number) => T) => ({
  Settings: Object.fromEntries(
    numbers.filter((division) => division >= first).map((division) => [division, make(division - first + 1)]),
  ) as Record<number, T>,
});

export default table('ArenaSetting', {
  /** After a minute, when lasting longer begins to cost life */
  arenaWhiteHot: { Settings: { startTime: 3600 } },
  arenaDuanName: { Settings: Object.fromEntries(numbers.map((division) => [division, divisions[division]![0]])) },
  arenaRanking: { Settings: Object.fromEntries(numbers.map((division) => [division, [divisions[division]![1]]])) },
  arenaChallengeCost: { Settings: { cost: [20, 20, 30, 30, 40, 40, 60, 60, 80, 100], reFindTimes: 3 } },
  weekDuanReward: byDivision(FIRST_PAID, (step) => ({
    [TICKET]: 1 + Math.floor(step / 2),
    [DIAMONDS]: 30 * step,
    [GOLD]: 10000 * step,
  })),
  seasonDuanReward: byDivision(FIRST_PAID, (step) => ({
    [TICKET]: 2 + step,
    [DIAMONDS]: 100 * step,
    [HERO_EXP]: 20000 * step,
  })),
  historyDuanRewards: byDivision(numbers[0]!, (step) => ({ [TICKET]: 1 + step, [DIAMONDS]: 50 * step })),
});
