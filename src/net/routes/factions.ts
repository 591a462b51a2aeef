/** Events and letters of the factions, and the vigour that the player buys for them. */
import type { Reply } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import { dataMgr } from '../../core/store/dataMgr';
import type { ServerMgr } from '../serverMgr';
import { getSpaceNotices, takeProps } from './props';

/** Where each part of an event's result is kept; what stands here nowhere is for the screens alone. */
const results: Record<string, (value: any) => void> = {
  upProps: (value) => dataMgr.refreshProps(value),
  addHeroes: (value) => dataMgr.addHeroes(value),
  addRunes: (value) => dataMgr.addRunes(value),
  relations: (value) => dataMgr.refreshRelations(value),
  knownedNPC: (value) => dataMgr.refreshKnownedNPC(value),
  relationsFlag: (value) => dataMgr.refreshRelationsFlag(value),
  twoLevelEvents: (value) => dataMgr.refreshTwoLevelEvents(value),
};

const eventResults = { ...results, addEquips: (value: any) => dataMgr.addEquips(value) };

const staticEventResults = {
  ...results,
  upProps: (counts: any) => {
    dataMgr.setTeamChangeData(getSpaceNotices(counts).at(-1));
    dataMgr.refreshProps(counts);
  },
};

function takeResults(report: object, writers: typeof results): void {
  for (const [part, value] of Object.entries(report)) writers[part]?.(value);
}

export const factions = methodsOf<ServerMgr>()({
  ask4NewEvent(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_ask4NewEvent', {}, success, failure, (reply) => {
      dataMgr.setEvent(reply.upInfo.events);
      dataMgr.setLastEventTime(reply.upInfo.lastEventTime);
    });
  },

  doEvent(eventID: string, eventIndex: number, resultIndex: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_doEvent', { eventID, eventIndex, resultIndex }, success, failure, (reply) => {
      dataMgr.setEvent(reply.events);
      takeResults(reply.report, eventResults);
    });
  },

  /** Settles an event that stands still; the reply then names the faction newly met, if any. */
  doStaticEvent(eventID: string, resultIndex: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_doStaticEvent', { eventID, resultIndex }, success, failure, (reply) => {
      dataMgr.setStaticvent(reply.staticEvents);
      reply.newNpc = dataMgr.judgeNewKnownedNPC(reply.report.knownedNPC);
      takeResults(reply.report, staticEventResults);
    });
  },

  dailyResetEvent(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_dailyResetEvent', {}, success, failure, (reply) => {
      dataMgr.setTodayRefreshTimes(reply.todayRefreshTimes);
      dataMgr.setEventsNextResetTime(reply.eventsNextResetTime);
    });
  },

  refreshEvents(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_refreshEvents', {}, success, failure, (reply) => {
      dataMgr.refreshProps(reply.upProps);
      dataMgr.setTodayRefreshTimes(reply.todayRefreshTimes);
      dataMgr.setEvent(reply.events);
    });
  },

  ask4Letter(letterID: string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_ask4Letter', { letterID }, success, failure, (reply) => {
      dataMgr.setNPCLetters(reply.NPCLetters);
      dataMgr.setLattterTimes(reply.letterTimes);
    });
  },

  /** Opens the next letter, with what it holds. */
  receiveLetter(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_receiveLetter', {}, success, failure, (reply) => {
      takeProps(reply);
      dataMgr.setNPCLetters(reply.NPCLetters);
    });
  },

  buyVigours(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_buyVigours', {}, success, failure, (reply) => {
      dataMgr.setTodayBuyVigourTimes(reply.todayBuyVigourTimes);
      takeProps(reply);
    });
  },

  getBasicEventsInfo(request: object, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_getBasicEventsInfo', request, success, failure);
  },
});
