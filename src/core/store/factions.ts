/** The factions of the world: their favour, the buffs that they grant, their letters and events. */
import { cfgMgr } from '../cfgMgr';
import { Constant } from '../constants';
import { managers } from '../managers';
import { methodsOf } from '../methods';
import type { DataMgr } from './dataMgr';
import type { FactionRecord, WarData } from './playerData';
import type { FactionBuffValue } from './rows';

/** Letters that wait: no more come until one is read. */
export const MOST_LETTERS = 10;
/** A letter that was asked for is not asked for again while the answer is on its way. */
const ANSWER_TIME = 5000;

export const factions = methodsOf<DataMgr>()({
  getNPCaEvents(): FactionRecord {
    return this.playerData.NPCaEvents;
  },

  getKnownedNPC(): FactionRecord['knownedNPC'] {
    return this.getNPCaEvents().knownedNPC;
  },

  refreshKnownedNPC(known: FactionRecord['knownedNPC']): void {
    this.getNPCaEvents().knownedNPC = known;
  },

  /** The newly met faction of a list that is about to replace the known one. */
  judgeNewKnownedNPC(list?: FactionRecord['knownedNPC'] | null): string | null {
    const known = this.getKnownedNPC();
    return list?.find((faction, i) => faction !== known[i]) ?? null;
  },

  getRelations(faction?: string): number {
    if (!faction) {
      console.error('ID错误');
      return 0;
    }
    return this.getNPCaEvents().relations[faction] ?? 0;
  },

  refreshRelations(relations?: FactionRecord['relations']): void {
    if (relations) this.getNPCaEvents().relations = relations;
  },

  getNPCEventsFlag(faction: string): FactionRecord['relationsFlag'][string] | undefined {
    return this.getNPCaEvents().relationsFlag[faction];
  },

  refreshRelationsFlag(flags?: FactionRecord['relationsFlag']): void {
    if (flags) this.getNPCaEvents().relationsFlag = flags;
  },

  refreshTwoLevelEvents(events?: FactionRecord['twoLevelEvents']): void {
    if (events) this.getNPCaEvents().twoLevelEvents = events;
  },

  getNPCBuff(faction: string): FactionRecord['buffs'][string] | undefined {
    return this.getNPCaEvents().buffs[faction];
  },

  /** Replaces the buffs of all factions. */
  setNPCBuff(buffs?: FactionRecord['buffs']): void {
    if (buffs) this.getNPCaEvents().buffs = buffs;
  },

  /** What a faction's buff gives at the player's level; null when the player doesn't hold it. */
  getPlayerOBuff(faction: string, buff: string): FactionBuffValue | null {
    const level = this.getNPCBuff(faction)?.[buff];
    if (level === undefined || level === null) return null;
    const value = cfgMgr.getData('OrganizeBuff')[buff]?.Values[level];
    if (!value) console.error(' organizeBuff Cfg is wrong ! buffID : ', buff);
    return value ?? null;
  },

  /** Those of the buffs that a known faction grants. */
  judgeCanshowBUff(buffs: string[]): string[] {
    return buffs.filter((buff) => this.getKnownedNPC().some((faction) => buff in (this.getNPCBuff(faction) ?? {})));
  },

  getNPCLetters(): FactionRecord['NPCLetters'] {
    return this.getNPCaEvents().NPCLetters;
  },

  setNPCLetters(letters?: FactionRecord['NPCLetters']): void {
    if (letters) this.getNPCaEvents().NPCLetters = letters;
  },

  getLetters(faction: string): FactionRecord['letters'][string] | undefined {
    return this.getNPCaEvents().letters[faction];
  },

  /** Replaces the letters of all factions. */
  setLetters(letters?: FactionRecord['letters']): void {
    if (letters) this.getNPCaEvents().letters = letters;
  },

  getLattterTimes(): FactionRecord['letterTimes'] {
    return this.getNPCaEvents().letterTimes;
  },

  setLattterTimes(times?: FactionRecord['letterTimes']): void {
    if (times) this.getNPCaEvents().letterTimes = times;
  },

  /** Asks the server for every letter that is due. */
  judgeNewNpcLetter(): void {
    const times = this.getLattterTimes();
    if (!times || this.getNPCLetters().length >= MOST_LETTERS) return;
    const rows = cfgMgr.getData('OrganizeLetter');
    const now = this.getTime();
    for (const [letter, sent] of Object.entries(times)) {
      const row = rows[letter];
      if (!row || now - sent < row.GapHour * Constant.A_HOUR_TIME) continue;
      if (!(letter in (this.getLetters(row.Organize) ?? {}))) continue;
      times[letter] = now + ANSWER_TIME;
      managers.serverMgr.ask4Letter(letter);
    }
  },

  getEventList(): FactionRecord['events'] {
    return this.getNPCaEvents().events;
  },

  setEvent(events: FactionRecord['events']): void {
    this.getNPCaEvents().events = events;
  },

  getStaticEventList(): FactionRecord['staticEvents'] {
    return this.getNPCaEvents().staticEvents;
  },

  setStaticvent(events: FactionRecord['staticEvents']): void {
    this.getNPCaEvents().staticEvents = events;
  },

  getTodayRefreshTimes(): number {
    return this.getNPCaEvents().todayRefreshTimes;
  },

  setTodayRefreshTimes(times: number): void {
    this.getNPCaEvents().todayRefreshTimes = times;
  },

  setEventsNextResetTime(time: number): void {
    this.getNPCaEvents().eventsNextResetTime = time;
  },

  setLastEventTime(time: number): void {
    this.getNPCaEvents().lastEventTime = time;
  },

  getTodayBuyVigourTimes(): number {
    return this.getNPCaEvents().todayBuyVigourTimes;
  },

  setTodayBuyVigourTimes(times: number): void {
    this.getNPCaEvents().todayBuyVigourTimes = times;
  },

  /** The record of friend duels. */
  getWarData(): WarData | undefined {
    return this.playerData.warData;
  },

  setWarData(record?: WarData): void {
    if (record) this.playerData.warData = record;
    else console.error('!!');
  },

  getWarPoint(): number {
    return this.playerData.warData?.warPoint ?? 0;
  },
});
