import { expect, test } from 'vitest';
import { type Clip, clipSeconds, play } from './synth';
import { RATE } from './voices';

const loudness = (samples: Float32Array, from: number, to: number) =>
  Math.max(...samples.subarray(from * RATE, to * RATE).map(Math.abs));

test('notes follow each other, and a short sound dies away', () => {
  const clip: Clip = { unit: 0.1, volume: 0.5, parts: [{ voice: 'flute', notes: '-*3 A4*2' }] };
  const [left] = play(clip);
  expect(left).toHaveLength(Math.round(clipSeconds(clip) * RATE));
  expect(loudness(left, 0, 0.3)).toBe(0);
  expect(loudness(left, 0.3, 0.5)).toBeCloseTo(0.5, 2);
  expect(loudness(left, 0.99, 1)).toBeLessThan(0.01);
});

test('the end of a loop rings on over its start', () => {
  const notes = '-*14 A4*2';
  const [once] = play({ unit: 0.1, parts: [{ voice: 'bell', notes }] });
  const [loop] = play({ unit: 0.1, loop: true, parts: [{ voice: 'bell', notes }] });
  expect(loudness(once, 0, 0.5)).toBe(0);
  expect(loudness(loop, 0, 0.5)).toBeGreaterThan(0.01);
  expect(clipSeconds({ unit: 0.1, loop: true, parts: [{ voice: 'bell', notes }] })).toBeCloseTo(1.6);
});

test('a misspelt note is told', () => {
  expect(() => play({ unit: 0.1, parts: [{ voice: 'lute', notes: 'H4' }] })).toThrow('"H4" is no note');
});
