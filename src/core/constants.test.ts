import { expect, it } from 'vitest';
import { Constant } from './constants';

it('hides props in lists, and all but diamonds, gold and four cards in rewards', () => {
  const { NoShowProp, NoShowAwardProp } = Constant;
  expect(Object.keys(NoShowProp)).toHaveLength(216);
  expect(Object.keys(NoShowProp).filter((id) => !(id in NoShowAwardProp))).toEqual([
    '9902',
    '9903',
    '9919',
    '9920',
    '9921',
    '9922',
  ]);
});

it('marks the block of the exploration team on both grids', () => {
  const marked = (grid: number[]) => grid.flatMap((cell, i) => (cell ? [i] : []));
  expect(marked(Constant.IDLETROOPAREA)).toHaveLength(48);
  expect(marked(Constant.IDLETROOPAREA)[0]).toBe(17);
  expect(marked(Constant.IDLEAREA)).toHaveLength(48);
  expect(marked(Constant.IDLEAREA)[0]).toBe(4 * 14 + 3);
});
