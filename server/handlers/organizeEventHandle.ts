/** Events that factions bring to the main screen, their letters, and vigour for sale. */
import { cfgMgr } from '../../src/core/cfgMgr';
import { Constant, MAP_GATE_STATES } from '../../src/core/constants';
import type { Maybe } from '../../src/core/records';
import type { FactionRecord, PropCounts } from '../../src/core/store/playerData';
import { toolMgr } from '../../src/core/toolMgr';
import { CODES } from '../../src/net/codes';
import { addEquip, addHero, countOf, DIAMONDS, GOLD, gain, pick, spend, VIGOUR, wholeNumber } from '../bags';
import type { Context, Player } from '../player';
import { insist } from '../refusal';
import { type EventAward, openTable } from '../tables';
import type { Family } from './family';
import { makeGivenHero } from './settingHandle';

const SLOTS = 3;
const EVENT_GAP = Constant.A_MIN_TIME;
const MOST_LETTERS = 10;
const VIGOUR_CAP = 9910;

export const organizeEventHandle: Family = {
  /** A free slot gets an event each minute. */
  ask4NewEvent({ playerData: { NPCaEvents } }, _record, { now, random }) {
    insist(now - NPCaEvents.lastEventTime >= EVENT_GAP);
    const slots = fillSlots(NPCaEvents);
    const free = slots.indexOf(null);
    if (free >= 0) slots[free] = drawEvent(slots, random);
    NPCaEvents.lastEventTime = now;
    return { upInfo: { events: slots, lastEventTime: now } };
  },

  doEvent(player, { eventID, eventIndex, resultIndex }) {
    const { NPCaEvents } = player.playerData;
    const event = openTable('NewEvent')[eventID];
    insist(event && String(NPCaEvents.events[wholeNumber(eventIndex, 0)]) === String(eventID));
    const spent = spend(player, { [VIGOUR]: event.Cost ?? 0 });
    NPCaEvents.events[eventIndex] = null;
    const report = grant(player, event.Awards[resultIndex]);
    return { events: NPCaEvents.events, report: { ...report, upProps: { ...spent, ...report.upProps } } };
  },

  /** Played once, when its gates are passed. */
  doStaticEvent(player, { eventID, resultIndex }) {
    const { NPCaEvents, mapRecords } = player.playerData;
    const event = openTable('StaticEvents')[eventID];
    insist(event && !NPCaEvents.staticEvents.includes(String(eventID)));
    for (const [map, gate] of Object.entries(event.Timing)) {
      insist(mapRecords[map]?.[gate - 1] >= MAP_GATE_STATES.PASS);
    }
    NPCaEvents.staticEvents.push(String(eventID));
    return { staticEvents: NPCaEvents.staticEvents, report: grant(player, event.Awards[resultIndex]) };
  },

  dailyResetEvent(player, _record, { now }) {
    beginEventDay(player, now);
    const { todayRefreshTimes, eventsNextResetTime } = player.playerData.NPCaEvents;
    return { todayRefreshTimes, eventsNextResetTime };
  },

  refreshEvents(player, _record, { random }) {
    const { NPCaEvents } = player.playerData;
    const { costs, dailyReSetTime } = openTable('OrgEventSettings').eventDailyRefresh.Settings;
    insist(NPCaEvents.todayRefreshTimes < dailyReSetTime, CODES.NOT_OK);
    const cost = costs[NPCaEvents.todayRefreshTimes];
    const upProps = spend(player, { [DIAMONDS]: cost === 'AD' ? 0 : cost });
    NPCaEvents.todayRefreshTimes++;
    NPCaEvents.events = Array(SLOTS).fill(null);
    NPCaEvents.events.forEach((_, slot, slots) => (slots[slot] = drawEvent(slots, random)));
    return { upProps, todayRefreshTimes: NPCaEvents.todayRefreshTimes, events: NPCaEvents.events };
  },

  /** A letter comes once its faction may send it and has waited long enough. */
  ask4Letter({ playerData: { NPCaEvents } }, { letterID }, { now }) {
    const { NPCLetters, letters, letterTimes = {} } = NPCaEvents;
    const row = cfgMgr.getData('OrganizeLetter')[letterID];
    const level = row && letters[row.Organize]?.[letterID];
    insist(level && NPCLetters.length < MOST_LETTERS);
    insist(now - letterTimes[letterID] >= row.GapHour * Constant.A_HOUR_TIME);
    NPCLetters.push({ ID: String(letterID), level });
    letterTimes[letterID] = now;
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
    const { costDiamonds, overCost, gainVigours } = openTable('OrgEventSettings').buyVigours.Settings;
    insist(countOf(player, VIGOUR) < countOf(player, VIGOUR_CAP));
    const spent = spend(player, { [DIAMONDS]: costDiamonds[NPCaEvents.todayBuyVigourTimes] || overCost });
    NPCaEvents.todayBuyVigourTimes++;
    return {
      todayBuyVigourTimes: NPCaEvents.todayBuyVigourTimes,
      upProps: { ...spent, ...gain(player, { [VIGOUR]: gainVigours }) },
    };
  },

  getBasicEventsInfo({
    playerData: {
      NPCaEvents: { twoLevelEvents, relations },
    },
  }) {
    return { data: { twoLevelEvents, relations } };
  },
};

/**
 * Every midnight the refreshes and the prices of vigour begin anew. The client asks for the refreshes; of the prices it
 * learns when it enters.
 */
export function beginEventDay({ playerData: { NPCaEvents } }: Player, now: number): void {
  if (now < NPCaEvents.eventsNextResetTime) return;
  const eventsNextResetTime = toolMgr.dayStart(now) + Constant.A_DAAY_TIME;
  Object.assign(NPCaEvents, { todayRefreshTimes: 0, todayBuyVigourTimes: 0, eventsNextResetTime });
}

function fillSlots(record: FactionRecord): FactionRecord['events'] {
  record.events = Array.from({ length: SLOTS }, (_, slot) => record.events[slot] ?? null);
  return record.events;
}

/** An event that doesn't wait in another slot already, if there is one. */
function drawEvent(slots: FactionRecord['events'], random: Context['random']): Maybe<string> {
  const free = Object.keys(cfgMgr.getData('NewEvent') ?? {}).filter((id) => !slots.includes(id));
  return pick(free, random) ?? null;
}

interface EventReport {
  upProps: PropCounts;
  [more: string]: unknown;
}

function grant(player: Player, award?: EventAward): EventReport {
  insist(award);
  const { NPCaEvents } = player.playerData;
  const { favo = {}, addProps = {}, addInitHero = [], addEquip: equips = [] } = award;
  for (const [faction, change] of Object.entries(favo)) {
    NPCaEvents.relations[faction] = (NPCaEvents.relations[faction] ?? 0) + change;
    NPCaEvents.relationsFlag[faction] ??= { active: false, native: false };
    if (!NPCaEvents.knownedNPC.includes(faction)) NPCaEvents.knownedNPC.push(faction);
  }
  const { relations, relationsFlag, knownedNPC } = NPCaEvents;
  return {
    upProps: gain(player, addProps),
    addHeroes: addInitHero.map((hero) => addHero(player, makeGivenHero(hero))),
    addEquips: equips.map((id) => addEquip(player, id)),
    relations,
    relationsFlag,
    knownedNPC,
  };
}
