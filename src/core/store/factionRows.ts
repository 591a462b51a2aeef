/** Rows of the tables about factions, the people who speak for them, and the scenes that are played with them. */
import type { Section } from '../tables';
import type { PropCounts } from './playerData';
import type { GivenHero } from './rows';

export interface FactionRow {
  Name: string;
  Intro: string;
  /** Pictures below "force/": crest, head of the faction, home */
  Icon: string;
  Master: string;
  thumbnail: string;
  /** Five rising thresholds of favour; the middle one is 0 */
  FavoRange: { FavosValue: number[] };
  /** What goes with each threshold */
  Favo: FavourRow[];
  /** `NewEvent` ids of the great events that lead to alliance and to war, in order */
  friendlyevent: number[];
  hostileevent: number[];
}

export interface FavourRow {
  name: string;
  /** `OrganizeBuff` id → level */
  buffs?: Record<string, number>;
  /** Given once; only the first counts */
  equipment?: number[];
  /** `EventGather` ids, and how likely each is of 10000 */
  eventGather: string[];
  eventGatherProb: number[];
}

/** Whoever speaks in events, talks and letters. */
export interface PersonRow {
  GSID: number;
  Name: string;
  /** Portrait below "force/" */
  dialogPic: string;
  /** Faction, or "null" */
  Organize: string;
}

/** A step of a scene. The numbers of steps are places in `Stages`, from 0. */
export type Stage =
  | [narration: 1, text: string, next: number]
  | [line: 2, speaker: number, text: string, next: number]
  | [choice: 3, ...answers: number[]]
  | [result: 4, award: number]
  /** Each entry a weight and a step, joined by "*" */
  | [chance: 5, ...entries: string[]]
  /** An `OrganizeBattles` id, and the keys of `Event` for victory and defeat */
  | [battle: 8, enemies: number, won: string, lost: string];

interface SceneRow {
  GSID: number;
  Stages: Stage[];
  /** Answer → its words, and the step that follows */
  Choices: Record<string, [text: string, next: number]>;
}

/** A talk in a room of the tower. */
export interface TalkRow extends SceneRow {
  Awards: Record<string, { addbuffs?: Record<string, number> }>;
}

interface PlayedRow extends SceneRow {
  Name: string;
  /** Faction that it belongs to */
  Force?: string;
  /** Background below "UI/" */
  eventBg: string;
  Awards: EventAward[];
  /** Where the scene goes on after a battle */
  Event: Record<string, number>;
}

/** An event that the main screen offers. */
export interface EventRow extends PlayedRow {
  /** 2 golden, 3 alliance, 4 red, 5 hostility */
  Type: number;
  /** Vigour that it takes to play */
  Cost: number;
  /** 0 to 5 */
  Star: number;
  /** Frame in the atlas "UI/event" */
  Cover: string;
}

/** An event that is played once, when all gates of `Timing` are passed: map → gate. */
export interface StaticEventRow extends PlayedRow {
  Timing: Record<string, number>;
}

export interface EventAward {
  /** Faction → how its favour changes */
  favo?: Record<string, number>;
  addProps?: PropCounts;
  addInitHero?: GivenHero[];
  addEquip?: number[];
  /** Moves the faction's great event on, or back */
  progress?: 1 | -1;
}

export interface FactionSettings {
  /** Refreshes of the events a day, which is also the hour at which a new day begins for them; the price of each */
  eventDailyRefresh: Section<{ dailyReSetTime: number; costs: (0 | 'AD' | 100)[] }>;
  buyVigours: Section<{ costDiamonds: number[]; overCost: number; gainVigours: number }>;
  /** `OrganizeBuff` ids that a screen shows */
  buffShow: Section<Record<'onHook' | 'recruit' | 'shop' | 'Strengthen', string[]>>;
}

declare module '../tables' {
  interface Tables {
    Organize: Record<string, FactionRow>;
    OrgEventSettings: FactionSettings;
    NPC: Record<string, PersonRow>;
    EventGather: Record<string, { Events: string[] }>;
    NewEvent: Record<string, EventRow>;
    StaticEvents: Record<string, StaticEventRow>;
    Talk: Record<string, TalkRow>;
    /** Tips of the list of great events */
    GreatEvent: Record<string, { txt: string }>;
  }
}
