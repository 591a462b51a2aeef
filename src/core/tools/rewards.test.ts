/*
 * Checks which parts of a reply reach the award dialog and whether rewards fit into the bags. A
 * spy takes the dialog's place, and the test sets bag counts and prop table itself. The spies are
 * restored, the prop table is not.
 */
import { expect, it, vi } from 'vitest';
import { heroAt } from '../../../tests/support/player';
import { cfgMgr } from '../cfgMgr';
import { managers } from '../managers';
import type { PropChange } from '../records';
import { dataMgr } from '../store/dataMgr';
import { toolMgr } from '../toolMgr';

it('shows what a reply gave, without hidden props', () => {
  const openPanel = vi.spyOn(managers.gameScene, 'openPanel').mockImplementation(() => {});
  // The changes of a bag name its props by text.
  const prop = (id: number, num: number): PropChange => ({ propID: `${id}`, num, type: 'prop' });
  toolMgr.showReward({ upProps: [prop(9904, 5), prop(9910, 1)], addHeroes: null });
  toolMgr.showReward(null);
  expect(openPanel).not.toHaveBeenCalled();
  // Spent props are left out here, which drops the -10; vigour, 9904, passes because of the
  // source.
  toolMgr.showReward({ upProps: [prop(9904, 5), prop(9902, -10), prop(9903, 8)] }, false, 'shopping');
  expect(openPanel).toHaveBeenLastCalledWith('panel_award', { award: [prop(9904, 5), prop(9903, 8)] });
  const addHero = heroAt(0, 10101);
  const reply = { addHero, other: [1], upProps: [prop(9902, -10)] };
  toolMgr.showReward(reply);
  // By default the -10 stays, and the field `other` is ignored.
  expect(openPanel).toHaveBeenLastCalledWith('panel_award', { award: [addHero, prop(9902, -10)] });
  openPanel.mockRestore();
});

it('knows whether rewards fit into the bags', () => {
  const counts = { getAllHeroNum: 8, getMaxHeroNum: 10, getRuneTotalNum: 0, getRuneBagMax: 8, getEquipTotalNum: 0 };
  for (const [name, count] of Object.entries({ ...counts, getEquipBagMax: 2 })) {
    vi.spyOn(dataMgr, name as 'getAllHeroNum').mockReturnValue(count);
  }
  Object.assign(cfgMgr.jsonData, { Props: { 5: { Type: 10 }, 6: { Type: 0 }, 7: { Type: 3 } } });
  const reward = (type: string, num: number, ID = 0) => ({ type, ID, num });
  // Two draws take 2 heroes, 8 runes and 2 equips, exactly what is free; one more rune, as below,
  // no longer fits.
  expect(toolMgr.juageCanBuyAnnexsNum([reward('drawPool', 2)])).toBe(true);
  expect(toolMgr.juageCanBuyAnnexsNum([reward('drawPool', 2), reward('prop', 9, 7)])).toBe(true);
  expect(toolMgr.juageCanBuyAnnexsNum({ a: reward('drawPool', 2), b: reward('prop', 1, 6) })).toBe(false);
  // Asked about one bag, true means overflow: 8 + 3 heroes exceed 10, while the runes are
  // untouched.
  expect(toolMgr.juageCanBuyAnnexsNum([reward('prop', 3, 5)], 1)).toBe(true);
  expect(toolMgr.juageCanBuyAnnexsNum([reward('prop', 3, 5)], 2)).toBe(false);
  vi.restoreAllMocks();
});
