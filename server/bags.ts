/** What a player owns, as handlers look it up, take from it and add to it. A request that asks for too much is refused. */
import { CURRENCY_ID } from '../src/core/constants';
import { heroMgr } from '../src/core/models/heroMgr';
import { runeMgr } from '../src/core/models/runeMgr';
import type { EquipRecord, HeroRecord, Maybe, RuneRecord } from '../src/core/records';
import type { EventAward } from '../src/core/store/factionRows';
import type { PropCounts } from '../src/core/store/playerData';
import { CODES } from '../src/net/codes';
import { newSeed, pick } from './chances';
import { noteHero, noteRune, noteTalents } from './collected';
import type { Context, Player } from './player';
import { insist } from './refusal';
import { wholeNumber } from './requests';

export { DIAMONDS, VIGOUR_CAP } from '../src/core/constants';
export const { GOLD, HERO_EXP, VIGOUR } = CURRENCY_ID;

export const heroIndex = heroMgr.getDataDes();
export const runeIndex = runeMgr.getDataDes();

// Props

export const countOf = ({ playerData }: Player, prop: number | string): number => playerData.PropsBag[prop] ?? 0;

/** Takes props and gives their new counts. */
export function spend(player: Player, cost: PropCounts): PropCounts {
  for (const [id, count] of Object.entries(cost)) insist(countOf(player, id) >= count, CODES.ERROR_PROP_NOT_ENOUGH);
  return gain(player, Object.fromEntries(Object.entries(cost).map(([id, count]) => [id, -count])));
}

/** Adds props and gives their new counts. */
export function gain(player: Player, props: PropCounts): PropCounts {
  const { PropsBag } = player.playerData;
  for (const [id, count] of Object.entries(props)) PropsBag[id] = countOf(player, id) + count;
  return Object.fromEntries(Object.keys(props).map((id) => [id, PropsBag[id]]));
}

export function addUp(...lists: PropCounts[]): PropCounts {
  const total: PropCounts = {};
  for (const [id, count] of lists.flatMap(Object.entries)) total[id] = (total[id] ?? 0) + count;
  return total;
}

/** All counts many times over, rounded down. */
export const times = (props: PropCounts, factor: number): PropCounts =>
  Object.fromEntries(Object.entries(props).map(([id, count]) => [id, Math.floor(count * factor)]));

/** What a player got for a price, in a reply. The newest counts hold: those after what he got. */
export const afterCost = <R extends { upProps?: PropCounts }>(spent: PropCounts, got: R) => ({
  ...got,
  upProps: { ...spent, ...got.upProps },
});

// Heroes

export function heroAt({ heroBag }: Player, pos: unknown): HeroRecord {
  const hero = heroBag.heroes[wholeNumber(pos, 0)];
  insist(hero);
  return hero;
}

/** Whether a hero was born like one that a client has met. */
export function areTwins(hero: HeroRecord, met?: HeroRecord): boolean {
  const birth = (born?: HeroRecord) => JSON.stringify([String(born?.b?.[heroIndex.ID]), born?.a, born?.t]);
  return birth(hero) === birth(met);
}

export const roomForHeroes = ({ heroBag }: Player): number => heroBag.maxNum - heroBag.heroes.filter(Boolean).length;

export function addHero(player: Player, hero: HeroRecord): HeroRecord {
  insist(roomForHeroes(player) > 0, CODES.ERROR_HEROBAG_NOT_ENOUGH);
  hero.b[heroIndex.bagPos] = putIntoBag(player.heroBag.heroes, hero);
  noteHero(player, hero);
  noteTalents(player, hero);
  return hero;
}

/** Whether a hero is on a mission: he comes back as he left, since his reward goes by what he is. */
export const isAway = ({ playerData }: Player, pos: number): boolean =>
  !!playerData.loopD?.missions.some(({ heroes }) => heroes?.includes(pos));

/** Refuses to give a hero away that is locked, on the story run or on a mission. */
export function insistIsFree(player: Player, hero: HeroRecord): void {
  const pos = hero.b[heroIndex.bagPos];
  insist(!hero.b[heroIndex.isLocked]);
  insist(!(pos in (player.playerData.storyDungeon.heroes ?? {})));
  insist(!isAway(player, pos));
}

/** Takes heroes out of the bag, all line-ups and the endless run, and gives the runes that they wore. Their equipment is free again. */
export function removeHeroes(player: Player, gone: HeroRecord[]): RuneRecord[] {
  const positions = new Set(gone.map((hero) => hero.b[heroIndex.bagPos]));
  forgetWashing(player, gone);
  for (const pos of positions) player.heroBag.heroes[pos] = null;
  const teams = Object.values(player.playerData.groups).flatMap((group) => group.teams);
  for (const team of [...teams, player.playerData.exploreLineUp]) {
    team.heroes = team.heroes.filter(({ pos }) => !positions.has(pos));
  }
  for (const pos of positions) delete player.playerData.endlessDungeon?.heroes?.[pos];
  for (const equip of player.equipBag.equips) if (equip && positions.has(equip.hPos)) equip.hPos = null;
  const runes = player.runeBag.runes.filter((rune) => rune && positions.has(rune.b[runeIndex.heroPos])) as RuneRecord[];
  for (const rune of runes) rune.b[runeIndex.heroPos] = null;
  return runes;
}

/** Once heroes have changed otherwise, or left, their latest washing can't be undone any more. */
export function forgetWashing({ notes }: Player, heroes: HeroRecord[]): void {
  if (heroes.some((hero) => hero.b[heroIndex.bagPos] === notes.washed?.heroPos)) delete notes.washed;
}

// Runes and equipment

export function runeAt({ runeBag }: Player, pos: unknown): RuneRecord {
  const rune = runeBag.runes[wholeNumber(pos, 0)];
  insist(rune);
  return rune;
}

export const roomForRunes = ({ runeBag }: Player): number => runeBag.maxNum - runeBag.runes.filter(Boolean).length;

export function addRune(player: Player, rune: RuneRecord): RuneRecord {
  rune.b[runeIndex.bagPos] = putIntoBag(player.runeBag.runes, rune);
  noteRune(player, rune);
  return rune;
}

/** A rune of a star; of any set and direction unless they are named. */
export function makeRune(star: number, { random }: Context, set?: number, direc?: number): RuneRecord {
  const { runeIDs } = runeMgr.RunesCfg;
  return runeMgr.getRune(
    set ?? pick(runeIDs, random),
    star,
    direc ?? 1 + Math.floor(4 * random()),
    undefined,
    newSeed(random),
  );
}

export function equipAt({ equipBag }: Player, pos: unknown): EquipRecord {
  const equip = equipBag.equips[wholeNumber(pos, 0)];
  insist(equip);
  return equip;
}

export function addEquip({ equipBag }: Player, id: number): EquipRecord {
  insist(equipBag.equips.filter(Boolean).length < equipBag.maxNum);
  const equip: EquipRecord = { bPos: null, hPos: null, id, locked: 0, pow: 0 };
  equip.bPos = putIntoBag(equipBag.equips, equip);
  return equip;
}

/** Gives all that a gift holds. */
export function grant(player: Player, { addProps = {}, addInitHero = [], addEquip: equips = [] }: EventAward) {
  return {
    upProps: gain(player, addProps),
    addHeroes: addInitHero.map((hero) => addHero(player, heroMgr.getGivenHero(hero))),
    addEquips: equips.map((id) => addEquip(player, id)),
  };
}

/** Puts something into the first empty place of a bag and tells which. */
function putIntoBag<T>(bag: Maybe<T>[], thing: T): number {
  const free = bag.findIndex((entry) => !entry);
  const place = free < 0 ? bag.length : free;
  bag[place] = thing;
  return place;
}
