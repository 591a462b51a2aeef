import { cfgMgr } from '../core/cfgMgr';
import { CURRENCY_ID, propType } from '../core/constants';
import { qualities } from '../core/models/heroRows';
import type { RewardEntry } from '../core/records';
import { resMgr } from '../core/resMgr';

interface ContentPicture {
  frame?: string;
  kind: 'prop' | 'rune' | 'hero';
  /** Of a rune nobody knows yet: the plate that tells its quality */
  plate?: string;
}

/** A whole heap, where there is room for one */
const HEAP = 'UI/9903_1';

/** What a card shows of a bundle: the first thing in it. */
export function contentPicture({ type, ID, star, data }: RewardEntry, isLarge = false): ContentPicture {
  if (type === 'random' || type === 'runeSuit' || type === 'runeHalfSuit') {
    const frame = type === 'random' ? 'UI/randomD' : 'UI/randomSuit';
    return { kind: 'rune', frame, plate: `UI/shop${qualities[star - 1]}` };
  }
  if (type === 'certainHero') return { kind: 'hero', frame: resMgr.getHeroSpriteFrame(`hero${data.GSID}`) };
  if (type === 'equip') return { kind: 'prop', frame: `equips/${cfgMgr.getData('equips')[ID]?.Icon}` };
  const row = cfgMgr.getData('Props')[ID];
  if (row?.Type === propType.randomRune) return { kind: 'rune', frame: 'runes/rune1', plate: `UI/shop${row.Quality}` };
  if (isLarge && Number(ID) === CURRENCY_ID.GOLD) return { kind: 'prop', frame: HEAP };
  return { kind: 'prop', frame: resMgr.getPropSpriteFrame(row?.Icon ?? ID) };
}
