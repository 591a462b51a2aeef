/** Rewards: showing what a reply of the server gave, and whether more would fit into the bags. */
import { cfgMgr } from '../cfgMgr';
import { Constant, CURRENCY_ID } from '../constants';
import { managers } from '../managers';
import type { Gains, PropChange, Reward, RewardEntry } from '../records';
import { dataMgr } from '../store/dataMgr';

/**
 * Opens the award dialog with all that a reply brings. `showNonPositive` keeps props that were spent; the source "shopping"
 * shows vigour, which is hidden elsewhere.
 */
export function showReward(reply?: Gains | null, showNonPositive = true, source?: string, showHidden = false): void {
  const isShown = ({ propID, num }: PropChange) =>
    (showHidden ||
      !Constant.NoShowAwardProp[propID] ||
      (Number(propID) === CURRENCY_ID.VIGOUR && source === 'shopping')) &&
    (showNonPositive || num > 0);
  const award = Object.entries(reply ?? {}).flatMap(([field, value]): Reward[] => {
    if (!value) return [];
    if (field === 'upProps') return value.filter(isShown);
    return ['addHeroes', 'addHero', 'addRunes', 'addEquips'].includes(field) ? value : [];
  });
  if (award.length > 0) managers.gameScene.openPanel('panel_award', { award });
}

/** What some fields of a reply bring, in its own order. Other than `showReward` it leaves nothing out. */
export const rewardsIn = (reply: object, fields = ['upProps', 'addHeroes', 'addRunes']): Reward[] =>
  Object.entries(reply).flatMap(([field, value]) => (fields.includes(field) && value ? value : []));

/** Places that rewards take in the bags of heroes, runes and equipment. */
type Places = [heroes: number, runes: number, equips: number];

/**
 * Whether all rewards fit into the bags. Asked about one bag (1 heroes, 2 runes, 3 equipment) it answers the opposite:
 * whether that bag would overflow.
 */
export function juageCanBuyAnnexsNum(rewards: RewardEntry[] | Record<string, RewardEntry>, bag?: number): boolean {
  const needed: Places = [0, 0, 0];
  for (const reward of Object.values(rewards)) {
    for (const [i, places] of placesOf(reward).entries()) needed[i] += places;
  }
  const overflows = [
    dataMgr.getAllHeroNum() + needed[0] > dataMgr.getMaxHeroNum(),
    dataMgr.getRuneTotalNum() + needed[1] > dataMgr.getRuneBagMax(),
    dataMgr.getEquipTotalNum() + needed[2] > dataMgr.getEquipBagMax(),
  ];
  return overflows[(bag ?? 0) - 1] ?? !overflows.includes(true);
}

function placesOf({ type, ID, num }: RewardEntry): Places {
  switch (type) {
    case 'prop': {
      const kind = cfgMgr.getData('Props')[ID]?.Type;
      return [kind === 10 ? num : 0, kind === 0 ? num : 0, 0];
    }
    case 'hero':
    case 'certainHero':
      return [1, 0, 0];
    case 'randHero':
      return [num, 0, 0];
    case 'rune':
      return [0, 1, 0];
    case 'runeHalfSuit':
      return [0, 2, 0];
    case 'runeSuit':
      return [0, 4, 0];
    case 'drawPool':
      return [num, 4 * num, num];
    case 'equip':
      return [0, 0, 1];
    default:
      return [0, 0, 0];
  }
}
