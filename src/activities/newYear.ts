/** The new year's festival: the days of its sign-in, and the gifts that hang on the lucky tree. */
import { cfgMgr } from '../core/cfgMgr';
import type { RewardEntry } from '../core/records';
import { resMgr } from '../core/resMgr';
import type { ActivityBase } from '../net/routes/activities';
import type { TreeRow } from './activityRows';
import { SIGN_DAYS } from './activityTime';

export interface SignDayEntry {
  /** How many days are open */
  signsTime: number;
  /** Claimed, and not open yet */
  isSign: boolean;
  noSign: boolean;
  spriteFrame: string | null;
  award: RewardEntry | null;
}

export function readSignDays({ signTime }: ActivityBase): SignDayEntry[] {
  const { time = 0, curstatus = [] } = signTime ?? {};
  const rows = Object.values(cfgMgr.getData('springSignInAwards'));
  return Array.from({ length: SIGN_DAYS }, (_, i) => {
    const award = rows[i]?.Rewards[0] ?? null;
    return {
      signsTime: time,
      isSign: curstatus.some((day) => Number(day) === i + 1),
      noSign: time <= i,
      spriteFrame: (award && resMgr.getPropSpriteFrame(award.ID)) ?? null,
      award,
    };
  });
}

export interface TreeNodeEntry {
  index: number;
  /** The tree is in its first year. */
  isOne: boolean;
  isGet: boolean;
  /** Of this gift and all that still hang above it; of one that is gone 0 or less */
  cost: number;
  rewardFirst: RewardEntry[];
  rewardAfterFirst: RewardEntry[];
  data: TreeRow;
}

export function readTree({ point = 0, pointTime = 1 }: ActivityBase): TreeNodeEntry[] {
  return Object.values(cfgMgr.getData('springTreeAwards')).map((data, index) => ({
    index,
    isOne: pointTime === 1,
    isGet: point > index,
    cost: Object.values(data.cost)[0]! * (index - point + 1),
    rewardFirst: data.RewardFirst,
    rewardAfterFirst: data.RewardAfterFirst,
    data,
  }));
}

export const rewardsOf = ({ isOne, rewardFirst, rewardAfterFirst }: TreeNodeEntry): RewardEntry[] =>
  isOne ? rewardFirst : rewardAfterFirst;
