/** What bundles, goods and marks hold, as tables list it, handed to the player. */
import { cfgMgr } from '../src/core/cfgMgr';
import { MOST_UNITS } from '../src/core/constants';
import { heroMgr } from '../src/core/models/heroMgr';
import type { Quality } from '../src/core/models/heroRows';
import { runeMgr } from '../src/core/models/runeMgr';
import type { EquipRecord, HeroRecord, RewardEntry, RuneRecord } from '../src/core/records';
import type { PropCounts } from '../src/core/store/playerData';
import { CODES } from '../src/net/codes';
import type { ExchangeRow } from '../src/shop/purchaseGoods';
import { addEquip, addHero, addRune, addUp, afterCost, gain, makeRune, roomForRunes, spend, times } from './bags';
import { newSeed, pick, pickKey } from './chances';
import type { Context, Player } from './player';
import { insist } from './refusal';
import { wholeNumber } from './requests';

interface Things {
  props?: PropCounts;
  heroes?: HeroRecord[];
  runes?: RuneRecord[];
  equips?: EquipRecord[];
}

const several = <T>(count: number, make: (index: number) => T): T[] => Array.from({ length: count }, (_, i) => make(i));

/** Gives the contents of so many units. All of it must find room in the bags. */
export function deliver(player: Player, content: RewardEntry[], context: Context, units = 1) {
  const things = content
    .flatMap(open(context))
    .flatMap((entry) =>
      entry.type === 'prop'
        ? give(player, { ...entry, num: entry.num * units }, context)
        : several(units, () => give(player, entry, context)),
    );
  const addRunes = things.flatMap(({ runes = [] }) => runes);
  insist(addRunes.length === 0 || roomForRunes(player) >= 0, CODES.ERROR_HEROBAG_NOT_ENOUGH);
  return {
    upProps: gain(player, addUp(...things.map(({ props = {} }) => props))),
    addHeroes: things.flatMap(({ heroes = [] }) => heroes),
    addRunes,
    addEquips: things.flatMap(({ equips = [] }) => equips),
  };
}

/** Sells so many units of a ware as a client asks of an exchange shop. */
export function sell(player: Player, { Price, Content }: ExchangeRow, units: unknown, context: Context) {
  const count = wholeNumber(units);
  insist(count <= MOST_UNITS);
  return afterCost(spend(player, times(Price, count)), deliver(player, Content, context, count));
}

/** What draws itself a thing out of several gives that thing. */
const open =
  ({ random }: Context) =>
  (entry: RewardEntry): RewardEntry[] => {
    if (entry.type !== 'drawPool') return [entry];
    const { Probs, Contents } = cfgMgr.getData('DrawPools')[entry.ID]!;
    return several(entry.num, () => Contents[Number(pickKey(Object.fromEntries(Object.entries(Probs)), random))]!);
  };

function give(player: Player, { type, ID, num, star, direc, quality, data }: RewardEntry, context: Context): Things {
  const hero = (born: HeroRecord): Things => ({ heroes: [addHero(player, born)] });
  const runes = (count: number, stars: number, set?: number, direcs: number[] = []): Things => ({
    runes: several(count, (i) => addRune(player, makeRune(stars, context, set, direcs[i]))),
  });
  const someHero = (of: Quality) => heroMgr.getAAchiveHero(of, newSeed(context.random));
  const someSet = () => pick(runeMgr.RunesCfg.runeIDs, context.random);
  switch (type) {
    case 'prop': {
      // Some stand for a hero or a rune that nobody knows yet.
      const { heroQuality, runeStar } = cfgMgr.getData('Props')[ID]?.GoblinShop ?? {};
      if (heroQuality) return { heroes: several(num, () => addHero(player, someHero(heroQuality))) };
      return runeStar ? runes(num, runeStar) : { props: { [ID]: num } };
    }
    case 'certainHero':
      return hero(heroMgr.getGivenHero(data));
    case 'hero':
      return hero(ID === 'random' ? someHero(quality) : heroMgr.getRawHeroData(ID, 0, 1));
    case 'random':
      return runes(1, star);
    case 'rune':
      return runes(1, star, ID === 'random' ? undefined : Number(ID), direc === 'random' ? [] : [direc]);
    case 'runeHalfSuit':
      return runes(2, star, someSet(), context.random() < 0.5 ? [1, 2] : [3, 4]);
    case 'runeSuit':
      return runes(4, star, someSet(), [1, 2, 3, 4]);
    case 'equip':
      return { equips: several(num, () => addEquip(player, Number(ID))) };
    default:
      throw new Error(`Nothing of the type "${type}" can be given`);
  }
}
