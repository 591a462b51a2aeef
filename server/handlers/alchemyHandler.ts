/** Three of a kind melted into one that is better. */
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

const PER_MERGE = 3;
const washes: Record<string, number> = Object.fromEntries(
  [9301, 9302, 9303, 9304, 9306, 9307, 9308, 9309].map((id) => [id, id + 1]),
);
const flowers: Record<string, number> = { 9311: 9312, 9312: 9313, 9313: 9316, 9316: 9317 };
const better: Record<string, Quality> = { N: 'R', R: 'SR', SR: 'SSR', SSR: 'UR' };

export const alchemyHandler: Family<'alchemyHandler'> = {
  mixAttriJZ: (player, record) => merge(player, record, washes),
  mixFlowers: (player, record) => merge(player, record, flowers),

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

function merge(player: Player, { propID, num }: { propID: Id; num: number }, results: Record<string, number>) {
  const result = entryAt(results, propID);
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
