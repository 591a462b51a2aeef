/*
 * Checks the screen measures by resizing the stage, which the last call puts back to the design's
 * size.
 */
import { expect, it } from 'vitest';
import { stage } from '../../engine';
import { toolMgr } from '../toolMgr';

it('fits the design into windows of any shape', () => {
  const measure = (width: number, height: number) => {
    stage.resize(width, height);
    const { getRealRessolution, getScreenScale, getdefY } = toolMgr;
    return [getRealRessolution().width, getRealRessolution().height, getScreenScale().width, getdefY()];
  };
  const { width, height } = toolMgr.getDesignRessolution();
  expect(measure(width * 2, height * 2)).toEqual([width, height, 0.5, 0]);
  expect(measure(width, height + 100)).toEqual([width, height + 100, 1, 50]);
  // At double width the design's width shows just half its height, so the result is negative: a
  // quarter of the height.
  expect(measure(width * 2, height)).toEqual([width * 2, height, 1, (height / 2 - height) / 2]);
  measure(width, height);
});
