/** How far a player is in each activity. A festival that comes again begins anew. */
import type { ActivityName, DateRange } from '../src/activities/activityRows';
import { isInRange, rangeOf, SIGN_DAYS } from '../src/activities/activityTime';
import { cfgMgr } from '../src/core/cfgMgr';
import { Constant } from '../src/core/constants';
import { toolMgr } from '../src/core/toolMgr';
import { CODES } from '../src/net/codes';
import type { ActivityBase } from '../src/net/routes/activities';
import type { Id } from '../src/net/routes/records';
import { countOf } from './bags';
import { beginMallDay } from './handlers/rechargeHandle';
import type { Context, Player } from './player';
import { insist } from './refusal';
import { seasonOf } from './tasks';

export interface PassNotes {
  /** The season */
  id: string;
  value: number;
  /** Levels whose free and whose paid rewards are claimed */
  point1: number;
  point2: number;
}

export interface TrialNotes {
  /** The first day of the festival to which this belongs */
  since: string;
  battle: Id[];
  /** Goods → how many were bought, and since when they count */
  bought: Record<string, { count: number; since: number }>;
  drawList: string[];
}

export interface SpringNotes {
  since: string;
  battle: Id[];
  /** Days of the sign-in that are claimed, from 1 */
  signed: number[];
  point: number;
  pointTime: number;
}

const PASS = 20501;

const settingsOf = (activity: ActivityName) => cfgMgr.getData('activeSettings')[activity].Settings;

/** Turns down what comes outside of its time: the client then closes the activity's pages. */
export function insistIsOn(range: DateRange | undefined, now: number): asserts range {
  insist(range && isInRange(range, now), CODES.NOT_OK);
}

export function passOf({ notes }: Player, now: number): PassNotes {
  const id = seasonOf(now);
  if (notes.pass?.id !== id) notes.pass = { id, value: 0, point1: 0, point2: 0 };
  return notes.pass;
}

export function trialOf({ notes }: Player, now: number): TrialNotes {
  const { activeTimeRange } = settingsOf('towerEquip');
  insistIsOn(activeTimeRange, now);
  const [since] = activeTimeRange;
  if (notes.trial?.since !== since) notes.trial = { since, battle: [], bought: {}, drawList: [] };
  return notes.trial;
}

export function springOf({ notes }: Player, now: number): SpringNotes {
  const { activeTimeRange } = settingsOf('spring');
  insistIsOn(activeTimeRange, now);
  const [since] = activeTimeRange;
  if (notes.spring?.since !== since) notes.spring = { since, battle: [], signed: [], point: 0, pointTime: 1 };
  return notes.spring;
}

/** Whether the player has bought this month's pass in the mall */
export function hasPaidPass(player: Player, context: Context): boolean {
  beginMallDay(player, context);
  return countOf(player, PASS) > 0;
}

/** A new day of the sign-in opens each day, until all do. */
export function countOpenDays(now: number): number {
  const { signInTimeRange } = settingsOf('spring');
  if (!signInTimeRange || !isInRange(signInTimeRange, now)) return 0;
  const passed = (now - rangeOf(signInTimeRange).start) / Constant.A_DAAY_TIME;
  return Math.min(SIGN_DAYS, Math.ceil(passed));
}

/** How many of each good were bought in the time over which its limit runs */
export function countExchanged({ bought }: TrialNotes): Record<string, number> {
  const begun = [0, 0, toolMgr.dayStart(Date.now()), toolMgr.getWeekZeroTime(), toolMgr.getMonthZeroTimen()];
  const rows = cfgMgr.getData('activeExchange');
  const running = Object.entries(bought).filter(([id, { since }]) => since >= begun[rows[id]?.BundleType ?? 1]!);
  return Object.fromEntries(running.map(([id, { count }]) => [id, count]));
}

/** What the client is told of an activity. */
export function describe(player: Player, activity: string, context: Context): ActivityBase {
  const { now } = context;
  switch (activity) {
    case 'battlePass': {
      const pass = passOf(player, now);
      return { ...pass, rechargeId: hasPaidPass(player, context) ? pass.id : '' };
    }
    case 'towerEquip': {
      const trial = trialOf(player, now);
      return { battle: trial.battle, exchange: countExchanged(trial), drawList: trial.drawList };
    }
    case 'spring': {
      const { battle, signed, point, pointTime } = springOf(player, now);
      return { battle, signTime: { time: countOpenDays(now), curstatus: signed }, point, pointTime };
    }
    default:
      return insist(false) as never;
  }
}
