/** The handbook of the heroes, rune sets and talents that the player has had. */
import { HANDBOOK_STATES } from '../constants';
import { methodsOf } from '../methods';
import type { Quality } from '../models/heroRows';
import type { DataMgr } from './dataMgr';
import type { Handbook } from './playerData';

const OWN = String(HANDBOOK_STATES.OWN);

export const handbook = methodsOf<DataMgr>()({
  setBookHook(record?: Handbook): void {
    if (record) this.playerData.handbook = record;
  },

  /** Marks a hero's reward as taken. */
  setHeroBookHook(hero: number | string, quality: Quality): void {
    const states = this.playerData.handbook.heroes.heroQua[quality];
    if (states?.[hero]) states[hero] = HANDBOOK_STATES.GAIN;
  },

  getHeroBookHookByID(hero: number | string): HANDBOOK_STATES {
    const qualities = Object.values(this.playerData.handbook.heroes.heroQua);
    return qualities.find((states) => states[hero])?.[hero] ?? HANDBOOK_STATES.LOCKED;
  },

  /** Whether a hero's reward waits to be taken; likewise below for rune sets, which need all slots, and talents. */
  getHeroBookHookGain(): boolean {
    const qualities = Object.values(this.playerData.handbook.heroes.heroQua);
    return qualities.some((states) => Object.values(states).includes(HANDBOOK_STATES.OWN));
  },

  getHeroBookHookByQuality(quality: Quality): number {
    return this.playerData.handbook.heroes.quaPoint[quality] ?? 0;
  },

  getHeroBookHookProgressByQuality(quality: Quality): number {
    return this.playerData.handbook.heroes.quaProgress[quality] ?? 0;
  },

  /** The state of a rune set, one digit per slot. */
  getRuneBookHookByID(set: number | string): string {
    return String(this.playerData.handbook.runes.runes[set] ?? '1111');
  },

  getRuneBookHookGain(): boolean {
    return Object.values(this.playerData.handbook.runes.runes).some((state) => String(state) === OWN.repeat(4));
  },

  getRuneBookHookPoint(): number {
    return this.playerData.handbook.runes.runesPoint ?? 0;
  },

  getRuneBookHookProgress(): number {
    return this.playerData.handbook.runes.runesProgress ?? 0;
  },

  /** The state of a talent family, one digit per quality. */
  getTalentBookHookByID(family: number | string): string {
    return String(this.playerData.handbook.talents.talents[family] ?? '11111');
  },

  getTalentBookHookGain(): boolean {
    return Object.values(this.playerData.handbook.talents.talents).some((state) => String(state).includes(OWN));
  },

  getTalentBookHookPoint(): number {
    return this.playerData.handbook.talents.talentsPoint ?? 0;
  },

  getTalentBookHookProgress(): number {
    return this.playerData.handbook.talents.talentsProgress ?? 0;
  },
});
