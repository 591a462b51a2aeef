/** Events that factions bring to the main screen, their letters, and vigour for sale. */
import { cfgMgr } from '../../src/core/cfgMgr';
import { Constant } from '../../src/core/constants';
import type { Maybe } from '../../src/core/records';
import { dataMgr } from '../../src/core/store/dataMgr';
import type { EventRow, StaticEventRow } from '../../src/core/store/factionRows';
import { MOST_LETTERS } from '../../src/core/store/factions';
import { getFavourState } from '../../src/core/store/favour';
import type { PropCounts } from '../../src/core/store/playerData';
import { toolMgr } from '../../src/core/toolMgr';
import { CODES } from '../../src/net/codes';
import { afterCost, countOf, DIAMONDS, GOLD, gain, grant, spend, VIGOUR, VIGOUR_CAP } from '../bags';
import { pickKey } from '../chances';
import { changeFavour, moveGreatEvent } from '../factions';
import type { Context, Player } from '../player';
import { insist } from '../refusal';
import { entryAt, wholeNumber } from '../requests';
import type { Family } from './family';
import { isPassed } from './mapGatesHandler';

const SLOTS = 3;
const EVENT_GAP = Constant.A_MIN_TIME;

export const organizeEventHandle: Family<'organizeEventHandle'> = {
  /** A free slot gets an event each minute. */
  ask4NewEvent(player, _record, { now, random }) {
    const { NPCaEvents } = player.playerData;
    insist(now - NPCaEvents.lastEventTime >= EVENT_GAP);
    const held = NPCaEvents.events.filter((event) => event !== null);
    if (held.length < SLOTS) held.push(drawEvent(player, held, random));
    NPCaEvents.events = inSlots(held);
    NPCaEvents.lastEventTime = now;
    return { upInfo: { events: NPCaEvents.events, lastEventTime: now } };
  },

  doEvent(player, { eventID, eventIndex, resultIndex }, context) {
    const { NPCaEvents } = player.playerData;
    const event = entryAt(cfgMgr.getData('NewEvent'), eventID);
    insist(event.Awards[wholeNumber(resultIndex, 0)]);
    insist(String(NPCaEvents.events[wholeNumber(eventIndex, 0)]) === String(eventID));
    const spent = spend(player, { [VIGOUR]: event.Cost });
    NPCaEvents.events = inSlots(NPCaEvents.events.filter((_, slot) => slot !== eventIndex));
    player.notes.lastEvent = String(eventID);
    const report = afterCost(spent, settle(player, event, resultIndex, context));
    return { events: NPCaEvents.events, report };
  },

  /** Played once, when its gates are passed. */
  doStaticEvent(player, { eventID, resultIndex }, context) {
    const { NPCaEvents } = player.playerData;
    const event = entryAt(cfgMgr.getData('StaticEvents'), eventID);
    insist(event.Awards[wholeNumber(resultIndex, 0)] && !NPCaEvents.staticEvents.includes(String(eventID)));
    insist(Object.entries(event.Timing).every((gate) => isPassed(player, gate)));
    NPCaEvents.staticEvents.push(String(eventID));
    return { staticEvents: NPCaEvents.staticEvents, report: settle(player, event, resultIndex, context) };
  },

  dailyResetEvent(player, _record, { now }) {
    beginEventDay(player, now);
    const { todayRefreshTimes, todayBuyVigourTimes, eventsNextResetTime } = player.playerData.NPCaEvents;
    return { todayRefreshTimes, todayBuyVigourTimes, eventsNextResetTime };
  },

  refreshEvents(player, _record, { random }) {
    const { NPCaEvents } = player.playerData;
    const { costs, dailyReSetTime } = cfgMgr.getData('OrgEventSettings').eventDailyRefresh.Settings;
    insist(NPCaEvents.todayRefreshTimes < dailyReSetTime, CODES.NOT_OK);
    const cost = costs[NPCaEvents.todayRefreshTimes];
    const upProps = spend(player, { [DIAMONDS]: cost === 'AD' ? 0 : cost });
    NPCaEvents.todayRefreshTimes++;
    const events: string[] = [];
    while (events.length < SLOTS) events.push(drawEvent(player, events, random));
    NPCaEvents.events = events;
    return { upProps, todayRefreshTimes: NPCaEvents.todayRefreshTimes, events: NPCaEvents.events };
  },

  /**
   * A letter comes once its faction has waited long enough and the box has room. The client asks for all that are due at
   * once, and again while answers are under way: what may not come yet changes nothing.
   */
  ask4Letter({ playerData: { NPCaEvents } }, { letterID }, { now }) {
    const { NPCLetters, letters, letterTimes = {} } = NPCaEvents;
    const { Organize, GapHour } = entryAt(cfgMgr.getData('OrganizeLetter'), letterID);
    const level = letters[Organize]?.[letterID];
    insist(level);
    const isDue = now - letterTimes[letterID] >= GapHour * Constant.A_HOUR_TIME;
    if (isDue && NPCLetters.length < MOST_LETTERS) {
      NPCLetters.push({ ID: String(letterID), level });
      letterTimes[letterID] = now;
    }
    return { NPCLetters, letterTimes };
  },

  /** Opens the oldest letter; something is always folded into it. */
  receiveLetter(player) {
    const { NPCLetters } = player.playerData.NPCaEvents;
    const letterInfo = NPCLetters.shift();
    insist(letterInfo);
    const upProps = gain(player, { [GOLD]: 2000 * letterInfo.level, [DIAMONDS]: 5 * letterInfo.level });
    return { NPCLetters, letterInfo, upProps };
  },

  buyVigours(player) {
    const { NPCaEvents } = player.playerData;
    const { price, vigour } = dataMgr.getVigourOffer();
    insist(countOf(player, VIGOUR) < countOf(player, VIGOUR_CAP));
    const spent = spend(player, { [DIAMONDS]: price });
    NPCaEvents.todayBuyVigourTimes++;
    return {
      todayBuyVigourTimes: NPCaEvents.todayBuyVigourTimes,
      upProps: { ...spent, ...gain(player, { [VIGOUR]: vigour }) },
    };
  },

  getBasicEventsInfo({ playerData }) {
    const { twoLevelEvents, relations } = playerData.NPCaEvents;
    return { data: { twoLevelEvents, relations } };
  },
};

/** Every morning the refreshes and the prices of vigour begin anew. */
export function beginEventDay({ playerData: { NPCaEvents } }: Player, now: number): void {
  if (now < NPCaEvents.eventsNextResetTime) return;
  const { dailyReSetTime } = cfgMgr.getData('OrgEventSettings').eventDailyRefresh.Settings;
  const morning = toolMgr.dayStart(now) + dailyReSetTime * Constant.A_HOUR_TIME;
  const eventsNextResetTime = now < morning ? morning : morning + Constant.A_DAAY_TIME;
  Object.assign(NPCaEvents, { todayRefreshTimes: 0, todayBuyVigourTimes: 0, eventsNextResetTime });
}

/** Events stand close together from the first slot on: the client asks for another while the last one is free. */
const inSlots = (events: Maybe<string>[]): Maybe<string>[] =>
  [...events.filter((event) => event !== null), ...Array(SLOTS).fill(null)].slice(0, SLOTS);

/** A great event that waits comes first. The factions of all maps that are open bring the others. */
function drawEvent({ playerData, notes }: Player, held: string[], random: Context['random']): string {
  const { relations, relationsFlag, twoLevelEvents } = playerData.NPCaEvents;
  const step = Object.values(twoLevelEvents).find((event) => event && !held.includes(String(event)));
  if (step) return String(step);
  const maps = Object.keys(playerData.mapRecords).map((map) => cfgMgr.getData('Maps')[map]);
  const odds: Record<string, number> = {};
  for (const faction of new Set(maps.flatMap(({ MainForce }) => MainForce))) {
    const row = cfgMgr.getData('Organize')[faction];
    const state = getFavourState(row, relations[faction] ?? 0, relationsFlag[faction]);
    const { eventGather, eventGatherProb } = row.Favo[state];
    eventGather.forEach((gather, i) => {
      const events = cfgMgr
        .getData('EventGather')
        [gather].Events.filter((event) => !held.includes(event) && event !== notes.lastEvent);
      for (const event of events) odds[event] = eventGatherProb[i] / events.length;
    });
  }
  return pickKey(odds, random);
}

interface EventReport {
  upProps: PropCounts;
  [more: string]: unknown;
}

/** Gives what a result of an event gives. */
function settle(player: Player, event: EventRow | StaticEventRow, result: number, context: Context): EventReport {
  const { NPCaEvents } = player.playerData;
  const { GSID, Force = '', Awards } = event;
  const { favo = {}, progress } = Awards[result];
  const step = NPCaEvents.twoLevelEvents[Force] ?? 0;
  if (progress && step === GSID) moveGreatEvent(NPCaEvents, Force, progress);
  changeFavour(player, favo, context);
  const { relations, relationsFlag, knownedNPC, twoLevelEvents } = NPCaEvents;
  return {
    ...grant(player, Awards[result]),
    relations,
    relationsFlag,
    knownedNPC,
    // The client tells the player whenever it gets this.
    ...((twoLevelEvents[Force] ?? 0) !== step && { twoLevelEvents }),
  };
}
