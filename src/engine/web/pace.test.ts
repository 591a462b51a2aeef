import { expect, it } from 'vitest';
import { Pace } from './pace';

it.each([24, 30, 40, 48, 50, 60, 72, 75, 90, 100, 120, 144, 165, 240])(
  'gives the game 60 frames a second on a screen that shows %s pictures',
  (pictures) => {
    const pace = new Pace(0);
    let frames = 0;
    for (let i = 1; i <= 10 * pictures; i++) frames += pace.framesAt((1000 * i) / pictures);
    expect(Math.abs(frames - 600)).toBeLessThanOrEqual(2);
  },
);

it('makes up for little of what a busy phone has missed', () => {
  const pace = new Pace(0);
  expect(pace.framesAt(5000)).toBe(3);
  expect(pace.framesAt(5017) + pace.framesAt(5033)).toBeLessThanOrEqual(3);
});
