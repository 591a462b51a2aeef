/*
 * Checks turns in degrees, counterclockwise positive, including both directions where y is 0.
 */
import { expect, it } from 'vitest';
import { toolMgr } from '../toolMgr';

it.each([
  [0, 1, 0],
  [1, 0, -90],
  [-1, 0, 90],
  [1, 1, -45],
  [0, -1, 180],
])('turns a picture that points up towards (%i, %i)', (x, y, degrees) => {
  expect(toolMgr.getRotation(x, y)).toBeCloseTo(degrees);
});
