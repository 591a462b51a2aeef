/** The adventurers' union of one player: six commissions on its board, its day, and the boss's week. */
import { cfgMgr } from '../src/core/cfgMgr';
import { Constant } from '../src/core/constants';
import type { UnionMission, UnionRecord } from '../src/core/store/playerData';
import { toolMgr } from '../src/core/toolMgr';
import { CODES } from '../src/net/codes';
import { BOARD } from '../src/union/unionRows';
import { pick, pickKey } from './chances';
import type { Context, Player } from './player';
import { insist } from './refusal';

/** How often each grade is posted, and of those that a player can count on */
const common: Record<string, number> = { S: 4, A: 12, B: 24, C: 30, D: 30 };
const sure: Record<string, number> = { S: 1, A: 3 };

/** By the kind of a ware's limit, when it can be bought anew; what is limited for good has no such time. */
const renewals: Record<number, () => number> = {
  2: () => toolMgr.dayStart(Date.now()),
  3: () => toolMgr.getWeekZeroTime(),
  4: () => toolMgr.getMonthZeroTimen(),
};

export function unionOf({ playerData }: Player): UnionRecord {
  insist(playerData.loopD, CODES.NOT_OK);
  return playerData.loopD;
}

/** The first visit: everything is posted anew. */
export function foundUnion(player: Player, context: Pick<Context, 'now' | 'random'>): UnionRecord {
  const record: UnionRecord = {
    missions: [],
    dailyDo: 0,
    dailyGain: 0,
    reTimes: 0,
    timeRecord: { week: toolMgr.getMondayTime(), day: toolMgr.dayStart(context.now) },
    BOSSLevel: 0,
    shopRecord: {},
  };
  for (let place = 0; place < BOARD; place++) post(record, place, context.random);
  player.notes.unionTime = context.now;
  return (player.playerData.loopD = record);
}

/** Forgets what was done in a day, or against the boss of a week, that is over. Whoever was never there has nothing to forget. */
export function beginUnionDay({ playerData, notes }: Player, now: number): void {
  const record = playerData.loopD;
  if (!record) return;
  const before = notes.unionTime ?? 0;
  const day = toolMgr.dayStart(now);
  if (before < day) record.dailyDo = record.dailyGain = 0;
  for (const [kind, begin] of Object.entries(renewals)) if (before < begin()) delete record.shopRecord[kind];
  const week = toolMgr.getMondayTime();
  // By an hour it may be off where clocks were changed meanwhile.
  if (week - record.timeRecord.week > Constant.A_DAAY_TIME) record.BOSSLevel = 0;
  Object.assign(record.timeRecord, { week, day });
  notes.unionTime = now;
}

/** Posts another commission at a place of the board, other than all that hang there. */
export function post({ missions }: UnionRecord, place: number, random: Context['random'], isSure = false): void {
  const posted = new Set(missions.map(({ ID }) => ID));
  const waiting = Object.entries(cfgMgr.getData('loopQuest')).filter(([id]) => !posted.has(Number(id)));
  const grade = pickKey(isSure ? sure : common, random);
  const fitting = waiting.filter(([, { Q }]) => Q === grade);
  const [ID, { Q, ASK, costT }] = pick(fitting.length > 0 ? fitting : waiting, random);
  missions[place] = { ID: Number(ID), Q, ASK: [...ASK], costT };
}

export const endOf = ({ startT = 0, costT }: UnionMission): number => startT + 1000 * costT;
