/** Tables of parts of the game that the sample game may not have yet, and rows that only the server reads so far. */
import { cfgMgr } from '../src/core/cfgMgr';
import type { GivenHero } from '../src/core/store/rows';
import type { Section, TableName, Tables } from '../src/core/tables';
import { CODES } from '../src/net/codes';
import { insist } from './refusal';

/** A table, without which its part of the game is closed. */
export function openTable<N extends TableName>(name: N): Tables[N] {
  const table = cfgMgr.getData(name);
  insist(table, CODES.NOT_OK);
  return table;
}

interface EventRow {
  /** Vigour that it takes to play */
  Cost?: number;
  /** What each result gives */
  Awards: EventAward[];
}

export interface EventAward {
  /** Faction → how its favour changes */
  favo?: Record<string, number>;
  addProps?: Record<string, number>;
  addInitHero?: GivenHero[];
  addEquip?: number[];
}

declare module '../src/core/tables' {
  interface Tables {
    /** Talks in the tower's rooms, with what each result gives */
    Talk: Record<string, { Awards: Record<string, { addbuffs?: Record<string, number> }> }>;
    /** Events on the main screen; those that are played once wait for the gates of `Timing` */
    NewEvent: Record<string, EventRow>;
    StaticEvents: Record<string, EventRow & { Timing: Record<string, number> }>;
    OrgEventSettings: {
      eventDailyRefresh: Section<{ dailyReSetTime: number; costs: (number | 'AD')[] }>;
      buyVigours: Section<{ costDiamonds: number[]; overCost: number; gainVigours: number }>;
    };
  }
}
