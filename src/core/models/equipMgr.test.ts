/*
 * Runs the equipment manager on a small set of game tables, loaded anew before each test. The
 * cases cover charge ratios, who may wear a piece, fallback costs, copying and attribute keys.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { loadSmallGame } from '../../../tests/support/smallGame';
import { type EquipCopy, equipMgr } from './equipMgr';
import type { EquipRow, WearLimit } from './equipRows';
import { heroMgr } from './heroMgr';

beforeEach(() => {
  loadSmallGame();
  vi.spyOn(console, 'error').mockReturnValue();
});

const piece = (pow?: number, equipmentInfo: Partial<EquipRow> = {}) =>
  ({ bPos: 3, hPos: null, id: 61001, locked: 0, pow, equipmentInfo }) as EquipCopy;

// The wearer's full charge is 8 here, so 4 gives 0.5, 12 is capped at 1 and a missing charge
// counts as 0. Without a wearer 50 is full, so 25 gives 0.5.
it('charges a piece against the space of its wearer, or the highest charge', () => {
  const wearer = heroMgr.getRawHeroData('10001', 0, 1);
  const ratios = [piece(4), piece(12), piece()].map((equip) => equipMgr.judgeEquipRatio(equip, wearer));
  expect(ratios).toEqual([0.5, 1, 0]);
  expect(equipMgr.judgeEquipRatio(piece(25))).toBe(0.5);
});

// Both ends of a space range are exclusive: the hero's 12 passes [8, 20] but neither [12, 20] nor
// [8, 12]. Tags needs a match in every group, while one match in noTags refuses.
it.each<[Limit: WearLimit | undefined, fits: boolean]>([
  [undefined, true],
  [{ noTags: ['Demon|Tank'] }, false],
  [{ noTags: ['Demon'], space: [8, 20] }, true],
  [{ noTags: ['Orc'], space: [8, 20] }, false],
  [{ Tags: ['Orc|Human', 'Tank'] }, true],
  [{ Tags: ['Orc|Human', 'Magic'] }, false],
  [{ space: [12, 20] }, false],
  [{ space: [8, 12] }, false],
  [{ size: [3, 4] }, false],
  [{ size: [2, 3] }, true],
])('tells who may wear a piece: %j', (Limit, result) => {
  // The record and the row name different heroes, so the result shows which of them was judged.
  const slot = { heroData: heroMgr.getRawHeroData('10004', 0, 1), heroInof: heroMgr.heroes['10001'] };
  expect(equipMgr.canUpEquip(slot, piece(0, { Limit, LimitDescri: '仅兽人' }), true)).toEqual({
    result,
    msg: '仅兽人',
  });
});

it('goes by the row in the slot unless asked for the base row', () => {
  const slot = { heroData: heroMgr.getRawHeroData('10004', 0, 1), heroInof: heroMgr.heroes['10001'] };
  expect(equipMgr.canUpEquip(slot, piece(0, { Limit: { Tags: ['Human'] } })).result).toBe(true);
});

it('falls back on usual costs where settings are missing or 0', () => {
  expect(equipMgr.getchargeMaxLevel()).toBe(50);
  expect(equipMgr.getCostPropValueOneLv()).toBe(12);
  expect(equipMgr.getCutEquipCostGold()).toBe(5);
  expect([equipMgr.getCostProp(2), equipMgr.getCostProp(1)]).toEqual([9341, 9328]);
  expect(console.error).toHaveBeenCalledWith('配置读取失败,getCostProp');
});

it('copies a record without its row', () => {
  const target = piece(1, { Name: '短剑' });
  expect(equipMgr.copyEquipData({ ...piece(9), id: 61002 }, target)).toBe(target);
  // Only the record's five fields are assigned, so the target keeps its own row.
  expect(target).toMatchObject({ id: 61002, pow: 9, equipmentInfo: { Name: '短剑' } });
  expect(equipMgr.copyEquipData(piece(9))?.equipmentInfo).toBeNull();
  expect(equipMgr.copyEquipData(null)).toBeNull();
});

// The first letter is cut off before the lookup, so XpSPD is read as pSPD.
it('names attributes behind their prefix letter', () => {
  expect(['XpSPD', 'XFAR', 'Xnone'].map((key) => equipMgr.getAttributeTranslate(key))).toEqual([
    '攻速',
    '火属性抗性',
    '未配置翻译的属性',
  ]);
  expect(['XpSPD', 'XpPATT'].map((key) => equipMgr.getAttributeIsRatio(key))).toEqual([true, false]);
});
