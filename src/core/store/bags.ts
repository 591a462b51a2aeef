/** Props with the changes that replies bring, and the bags of heroes, runes and equipment. */
import { BREACH_STONES, Constant, CURRENCY_ID, DIAMONDS, VIGOUR_CAP } from '../constants';
import { EventType, eventMgr } from '../eventMgr';
import { methodsOf } from '../methods';
import { heroMgr } from '../models/heroMgr';
import { runeMgr } from '../models/runeMgr';
import type { EquipRecord, HeroRecord, Maybe, PropChange, RuneRecord } from '../records';
import type { DataMgr } from './dataMgr';
import type { PropCounts } from './playerData';

/** Talents come as balls and as books. */
export const isTalentBall = (id: number): boolean => id < 100;
export const isTalentBook = (id: number): boolean => id > 1000 && id < 3000;

export interface PropEntry {
  id: string;
  num: number;
}

/** Puts records at their own places in a bag. Whoever shows what lies there has the same object, which tells the new state. */
function putAll<T extends object>(
  bag: Maybe<T>[],
  records: Maybe<T>[] | undefined | null,
  placeOf: (record: T) => number,
): void {
  for (const record of records ?? []) {
    if (!record) continue;
    const place = placeOf(record);
    bag[place] = renewed(bag[place], record);
  }
}

/** Takes a whole bag anew, as after a lost line, in the same way. */
export const renewAll = <T extends object>(bag: Maybe<T>[], records: Maybe<T>[]): Maybe<T>[] =>
  records.map((record, place) => record && renewed(bag[place], record));

/** The known record as the new one tells it. Fields that the new one lacks go too. */
function renewed<T extends object>(known: Maybe<T> | undefined, record: T): T {
  if (!known) return record;
  for (const field of Object.keys(known)) if (!(field in record)) delete known[field as keyof T];
  return Object.assign(known, record);
}

function emptyAll(bag: unknown[], places?: number[] | null): void {
  for (const place of places ?? []) bag[place] = null;
}

const countFilled = (bag: unknown[]): number => bag.filter(Boolean).length;

export const bags = methodsOf<DataMgr>()({
  getPropNumById(id: number | string): number {
    return this.playerData.PropsBag[id] || 0;
  },

  getGoldNum(): number {
    return this.getPropNumById(CURRENCY_ID.GOLD);
  },

  getDiamondNum(): number {
    return this.getPropNumById(DIAMONDS);
  },

  getPowerNum(): number {
    return this.getPropNumById(CURRENCY_ID.VIGOUR);
  },

  getMaxPower(): number {
    return Math.min(this.getPropNumById(VIGOUR_CAP), 360);
  },

  getBagExp(): number {
    return this.getPropNumById(CURRENCY_ID.HERO_EXP);
  },

  getBagBreachUp(): number {
    return this.getPropNumById(BREACH_STONES);
  },

  /** What new counts change. Asked while the bag still holds the old ones. */
  judgePropChange(counts?: PropCounts | null): PropChange[] | undefined {
    if (!counts) return undefined;
    return Object.entries(counts)
      .map(([id, num]): PropChange => ({ propID: id, type: 'prop', num: num - this.getPropNumById(id) }))
      .filter((change) => change.num !== 0);
  },

  /** Has the props of new counts as they were before, so that the player hears what the counts change. */
  recallProps(before?: PropCounts, counts?: PropCounts | null): void {
    if (before) for (const id of Object.keys(counts ?? {})) this.playerData.PropsBag[id] = before[id] ?? 0;
  },

  refreshProps(counts?: PropCounts | null): void {
    if (!counts) return;
    Object.assign(this.playerData.PropsBag, counts);
    this.refreshPropsBag();
  },

  /** Has every currency bar drawn again. */
  refreshPropsBag(): void {
    eventMgr.dispatchEvent(EventType.Asserts, 'refreshAsserts');
  },

  getStoreHouseShowProp(): PropEntry[] {
    return Object.entries(this.playerData.PropsBag)
      .map(([id, num]) => ({ id, num }))
      .filter(({ id, num }) => num > 0 && !Constant.NoShowProp[id] && Number(id) >= 30 && !isTalentBook(Number(id)));
  },

  addHeroes(heroes?: Maybe<HeroRecord>[] | null): void {
    const { bagPos } = heroMgr.getDataDes();
    putAll(this.heroBag.heroes, heroes, (hero) => hero.b[bagPos]);
  },

  /** Whether the player still has a hero whom a screen holds, be it by a copy of his record. */
  hasHero({ b }: HeroRecord): boolean {
    const { ID, bagPos } = heroMgr.getDataDes();
    return this.heroBag.heroes[b[bagPos]]?.b[ID] === b[ID];
  },

  /** Who leaves the bag leaves line-ups, runs and equipment too: the next hero in his place has not been chosen. */
  delHeroes(places?: number[] | null): void {
    emptyAll(this.heroBag.heroes, places);
    if (!places?.length) return;
    const { groups, exploreLineUp, playerData } = this;
    const teams = [groups, playerData.groups].flatMap((each) => Object.values(each).flatMap((group) => group.teams));
    for (const team of [...teams, exploreLineUp, playerData.exploreLineUp]) {
      if (team) team.heroes = team.heroes.filter(({ pos }) => !places.includes(pos));
    }
    for (const place of places) delete playerData.endlessDungeon?.heroes?.[place];
    for (const equip of this.equipBag.equips) if (equip && places.includes(equip.hPos!)) equip.hPos = null;
  },

  addRunes(runes?: Maybe<RuneRecord>[] | null): void {
    const { bagPos } = runeMgr.getDataDes();
    putAll(this.runeBag.runes, runes, (rune) => rune.b[bagPos]);
  },

  delRunes(places?: number[] | null): void {
    emptyAll(this.runeBag.runes, places);
  },

  addEquips(equips?: Maybe<EquipRecord>[] | null): void {
    putAll(this.equipBag.equips, equips, (equip) => equip.bPos!);
  },

  getMaxHeroNum(): number {
    return this.heroBag.maxNum;
  },

  getRuneBagMax(): number {
    return this.runeBag.maxNum;
  },

  getEquipBagMax(): number {
    return this.equipBag.maxNum;
  },

  getAllHeroNum(): number {
    return countFilled(this.heroBag.heroes);
  },

  getRuneTotalNum(): number {
    return countFilled(this.runeBag.runes);
  },

  getEquipTotalNum(): number {
    return countFilled(this.equipBag.equips);
  },
});
