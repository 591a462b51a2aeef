/** All that an `item_prop` can show. */
import type { PropState, propType } from '../../core/constants';
import type { HeroRecord, RewardEntry, RuneRecord } from '../../core/records';
import type { GoblinDraws, StoreGoods } from '../../core/store/playerData';
import { languageMgr } from '../../i18n/languageMgr';

/** A prop as a reward. `num` may be a text such as "?". */
export interface PropReward {
  propID: number | string;
  num: number | string;
  param?: StoreGoods['param'];
  /** A note on its chance */
  probData?: { des: string; color: string };
  /** Was taken already */
  picked?: boolean;
}

export type Prize = NonNullable<GoblinDraws['drawsShow'][number]>;

/** A lot that nobody has drawn yet, with a price or a word in its place. */
export interface CoveredLot {
  index: number;
  state: 1;
  name: string;
  price: number | 'AD';
  currency: number;
}

export interface ShoppingReward {
  num: number;
  /** A quality's letter */
  quality: string;
  type: propType;
}

/** What a cell can show: where it stands, what it shows, and the record of that. */
export type Shown =
  | [state: PropState.REWARD, kind: 'prop', record: PropReward]
  | [state: PropState.REWARD, kind: 'hero', record: HeroRecord & { picked?: boolean }]
  | [state: PropState.REWARD, kind: 'rune', record: RuneRecord]
  | [state: PropState.REWARD, kind: 'equip', record: { id: number | string }]
  | [state: PropState.GOODS, kind: 'ad', record?: unknown]
  | [state: PropState.GOODS, kind: 'goods', record: StoreGoods]
  | [state: PropState.DRAWS, kind: 'draw', record: (Prize & { state?: 0 }) | CoveredLot]
  | [state: PropState.ACHIEVEMENT, kind: string, record: { propID: number | string; num: number }]
  | [state: PropState.Mail, kind: string, annex: RewardEntry]
  | [state: PropState.SHOPPING, kind: 'prop', record: ShoppingReward]
  | [state: PropState.TalentBook, kind: string, record?: unknown];

/** The words that it needs, by their key */
export const propTexts = (key: string): string[] => languageMgr.getManyStateInfo('item_prop', key);
