/** Heroes that a hero calls into the battle. */
import type { summonedType } from '../../core/constants';
import { methodsOf } from '../../core/methods';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { toolMgr } from '../../core/toolMgr';
import type { heroObject } from '../heroObject';
import { type Cell, TEAMNAME } from '../vocabulary';
import type { HeroEntry } from './entry';

export const summoning = methodsOf<heroObject>()({
  /** What a summon is set up from: its mother's own record under another id. */
  getSummonHeroData(id: string | number, keepRunes: boolean): HeroEntry {
    const entry = { ...toolMgr.clone(this.oriData), isLeader: false, isBOSS: false };
    if ('ID' in entry) return { ...entry, ID: String(id), runes: keepRunes ? entry.runes : {} };
    const record = 'heroData' in entry ? entry.heroData : entry;
    const { ID, runeFix } = heroMgr.getDataDes();
    record.b[ID] = id;
    if (!keepRunes) record.r = [];
    const team = this.team!.getTeamName();
    if (team !== TEAMNAME.PLAYER && team !== TEAMNAME.PLAYER2) return entry;
    record.e = [];
    if (keepRunes) record.b[runeFix] = this.getRunesTaught(record);
    return entry;
  },

  /** A part of what a summoner knows of runes, measured by what its summon can learn. */
  getRunesTaught(summon: HeroRecord): number {
    const share = this.buffMaster.getBuff('Summoner')?.getParam().runeFix ?? 0;
    const learnt = this.heroData.b[heroMgr.getDataDes().runeFix] / heroMgr.getHeroRuneMaxExp(this.heroData);
    return Math.floor(((learnt * share) / 1000) * heroMgr.getHeroRuneMaxExp(summon));
  },

  /** Calls a hero onto the field; buffs may change its record first. */
  summon(entry: HeroEntry, place: Cell, showType: summonedType): heroObject {
    const heroData = { ...toolMgr.clone(entry), ...place };
    this.buffMaster.calBuffOnEvent('beforeSummoning', { heroData });
    return this.team!.spwanHero({ mother: this, heroData, showType });
  },

  setIsCall(isCall: boolean): void {
    this.isCall = isCall;
  },

  getIsCall(): boolean {
    return this.isCall;
  },

  addMother(mother: heroObject | null): void {
    this.mother = mother;
  },

  getMother(): heroObject | null {
    return this.mother;
  },

  /** Shows how the summon appears, from its mother's place where it has one. */
  summoned(kind: summonedType): void {
    if (this.getIsAlive()) this.getItemCom()?.summoned(kind, (this.mother ?? this).heroVec);
  },
});
