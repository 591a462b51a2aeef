import { PropState, propType } from '../core/constants';
import { heroMgr } from '../core/models/heroMgr';
import { qualities } from '../core/models/heroRows';
import type { RewardEntry } from '../core/records';
import type { item_prop } from '../items/screens/item_prop';

const surprises: Record<string, propType> = {
  random: propType.randomShopRune,
  runeSuit: propType.runeSuit,
  runeHalfSuit: propType.runeHalfSuit,
};

/** Shows one of the things that a bundle or a mark holds. Heroes tell more when they are tapped. */
export function showContent(cell: item_prop, { type, ID, num, star, data }: RewardEntry): void {
  if (type in surprises) {
    const record = { num: 1, quality: qualities[star - 1] ?? 'N', type: surprises[type]! };
    cell.init(PropState.SHOPPING, 'prop', record);
  } else if (type === 'certainHero') cell.init(PropState.REWARD, 'hero', heroMgr.getGivenHero(data));
  else if (type === 'equip') cell.init(PropState.REWARD, 'equip', { id: ID });
  else cell.init(PropState.REWARD, 'prop', { propID: ID, num });
}
