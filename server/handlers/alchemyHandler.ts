/** Three of a kind melted into one that is better. */
import { nextBooks, nextFlowers, PER_MERGE } from '../../src/alchemy/recipes';
import { cfgMgr } from '../../src/core/cfgMgr';
import type { Quality } from '../../src/core/models/heroRows';
import type { PropCounts } from '../../src/core/store/playerData';
import { sum } from '../../src/core/sum';
import type { Id } from '../../src/net/routes/records';
import { addUp, gain, spend } from '../bags';
import { pickKey } from '../chances';
import type { Context, Player } from '../player';
import { insist } from '../refusal';
import { counts, entryAt, wholeNumber } from '../requests';
import type { Family } from './family';

const better: Record<string, Quality> = { N: 'R', R: 'SR', SR: 'SSR', SSR: 'UR' };

export const alchemyHandler: Family<'alchemyHandler'> = {
  mixAttriJZ: (player, record) => merge(player, record, nextBooks),
  mixFlowers: (player, record) => merge(player, record, nextFlowers),

  /** Three books of one talent give its next grade, others one that chance picks. */
  mixTalentJZ(player, { useProps, propQuality }, { random }) {
    const quality = entryAt(better, propQuality);
    const books = readBooks(useProps, propQuality);
    const ids = Object.keys(books);
    const next = String(Number(ids[0]) + 1);
    const isNextKnown = ids.length === 1 && cfgMgr.getTelentByID(next)?.Quality === quality;
    const gained = isNextKnown ? next : drawBook(quality, random);
    return { upProps: { ...spend(player, books), ...gain(player, { [gained]: 1 }) } };
  },

  /** The best can't become better: three of them fall apart into three of the grade below. */
  URTalents2SSR(player, { useProps }, { random }) {
    const spent = spend(player, readBooks(useProps, 'UR'));
    const gained = Array.from({ length: PER_MERGE }, () => ({ [drawBook('SSR', random)]: 1 }));
    return { upProps: { ...spent, ...gain(player, addUp(...gained)) } };
  },
};

function merge(player: Player, { propID, num }: { propID: Id; num: number }, results: Map<number, number>) {
  const result = results.get(Number(propID));
  insist(result);
  insist(wholeNumber(num) % PER_MERGE === 0);
  const spent = spend(player, { [propID]: num });
  return { upProps: { ...spent, ...gain(player, { [result]: num / PER_MERGE }) } };
}

function readBooks(useProps: unknown, quality: Quality): PropCounts {
  const books = counts(useProps);
  insist(sum(Object.values(books)) === PER_MERGE);
  insist(Object.keys(books).every((id) => Number(id) > 1000 && cfgMgr.getTelentByID(id)?.Quality === quality));
  return books;
}

const drawBook = (quality: Quality, random: Context['random']): string =>
  pickKey(cfgMgr.getData('ShopSettings').Alchemy.Settings.talentJZMix[quality]!, random);
