/** Events and letters of the factions, and the vigour that the player buys for them. */
import { dataMgr } from '../../core/store/dataMgr';
import type { FactionRecord, PropCounts } from '../../core/store/playerData';
import { getSpaceNotices, takeProps } from './props';
import type { Id, Rewards } from './records';
import { route } from './route';

type EventReport = Rewards &
  Partial<Pick<FactionRecord, 'relations' | 'relationsFlag' | 'knownedNPC' | 'twoLevelEvents'>>;

declare module './route' {
  interface Routes {
    organizeEventHandle: {
      ask4NewEvent(): { upInfo: Pick<FactionRecord, 'events' | 'lastEventTime'> };
      doEvent(request: { eventID: Id; eventIndex: number; resultIndex: number }): {
        events: FactionRecord['events'];
        report: EventReport;
      };
      doStaticEvent(request: { eventID: Id; resultIndex: number }): {
        staticEvents: string[];
        report: EventReport;
      };
      dailyResetEvent(): Pick<FactionRecord, 'todayRefreshTimes' | 'eventsNextResetTime'> &
        Partial<Pick<FactionRecord, 'todayBuyVigourTimes'>>;
      refreshEvents(): Pick<FactionRecord, 'todayRefreshTimes' | 'events'> &
        Partial<Pick<FactionRecord, 'eventsNextResetTime'>> & { upProps: PropCounts };
      ask4Letter(request: { letterID: string }): Pick<FactionRecord, 'NPCLetters' | 'letterTimes'>;
      receiveLetter(): {
        NPCLetters: FactionRecord['NPCLetters'];
        letterInfo: FactionRecord['NPCLetters'][number];
        upProps: PropCounts;
      };
      buyVigours(): { todayBuyVigourTimes: number; upProps: PropCounts };
      getBasicEventsInfo(request: object): { data: Pick<FactionRecord, 'twoLevelEvents' | 'relations'> };
    };
  }
}

/** Where each part of an event's result is kept; what stands here nowhere is for the screens alone. */
const results: Record<string, (value: any) => void> = {
  upProps: (value) => dataMgr.refreshProps(value),
  addHeroes: (value) => dataMgr.addHeroes(value),
  addRunes: (value) => dataMgr.addRunes(value),
  addEquips: (value) => dataMgr.addEquips(value),
  relations: (value) => dataMgr.refreshRelations(value),
  knownedNPC: (value) => dataMgr.refreshKnownedNPC(value),
  relationsFlag: (value) => dataMgr.refreshRelationsFlag(value),
  twoLevelEvents: (value) => dataMgr.refreshTwoLevelEvents(value),
};

const staticEventResults = {
  ...results,
  upProps: (counts: any) => {
    dataMgr.setTeamChangeData(getSpaceNotices(counts).at(-1));
    dataMgr.refreshProps(counts);
  },
};

export const factions = {
  ask4NewEvent: route('gameLogic_ask4NewEvent', [], (reply) => {
    dataMgr.setEvent(reply.upInfo.events);
    dataMgr.setLastEventTime(reply.upInfo.lastEventTime);
    return reply;
  }),

  doEvent: route('gameLogic_doEvent', ['eventID', 'eventIndex', 'resultIndex'], (reply) => {
    dataMgr.setEvent(reply.events);
    takeResults(reply.report, results);
    return reply;
  }),

  /** Settles an event that stands still; the caller also hears of the faction newly met, if any. */
  doStaticEvent: route('gameLogic_doStaticEvent', ['eventID', 'resultIndex'], (reply) => {
    dataMgr.setStaticvent(reply.staticEvents);
    const newNpc = dataMgr.judgeNewKnownedNPC(reply.report.knownedNPC);
    takeResults(reply.report, staticEventResults);
    return { ...reply, newNpc };
  }),

  dailyResetEvent: route('gameLogic_dailyResetEvent', [], (reply) => {
    dataMgr.setTodayRefreshTimes(reply.todayRefreshTimes);
    dataMgr.setEventsNextResetTime(reply.eventsNextResetTime);
    if (reply.todayBuyVigourTimes !== undefined) dataMgr.setTodayBuyVigourTimes(reply.todayBuyVigourTimes);
    return reply;
  }),

  refreshEvents: route('gameLogic_refreshEvents', [], (reply) => {
    dataMgr.refreshProps(reply.upProps);
    dataMgr.setTodayRefreshTimes(reply.todayRefreshTimes);
    dataMgr.setEvent(reply.events);
    return reply;
  }),

  ask4Letter: route('gameLogic_ask4Letter', ['letterID'], (reply) => {
    dataMgr.setNPCLetters(reply.NPCLetters);
    dataMgr.setLattterTimes(reply.letterTimes);
    return reply;
  }),

  /** Opens the next letter, with what it holds. */
  receiveLetter: route('gameLogic_receiveLetter', [], (reply) => {
    const heard = takeProps(reply);
    dataMgr.setNPCLetters(reply.NPCLetters);
    return heard;
  }),

  buyVigours: route('gameLogic_buyVigours', [], (reply) => {
    dataMgr.setTodayBuyVigourTimes(reply.todayBuyVigourTimes);
    return takeProps(reply);
  }),

  getBasicEventsInfo: route('gameLogic_getBasicEventsInfo', 'caller'),
};

function takeResults(report: object, writers: typeof results): void {
  for (const [part, value] of Object.entries(report)) writers[part]?.(value);
}
